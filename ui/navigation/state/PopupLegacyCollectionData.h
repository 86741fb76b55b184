#pragma once

#include "core/Game.h"

namespace QProject {

/// Skins of the legacy collection.
struct PopupLegacyCollectionData {
    std::string title;
    List<int> listSkinId;
};

}  // namespace QProject
