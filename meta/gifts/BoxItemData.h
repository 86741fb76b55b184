#pragma once

#include "core/Game.h"

namespace QProject {

enum class CardRarity : std::int32_t;

/// A box of cards that is shown or opened.
struct BoxItemData {
    int boxId = 0;
    std::string boxImage, boxName;
    OrderedMap<CardRarity, int> dicGuarantee;  ///< certain cards, from common to legendary
};

}  // namespace QProject
