#pragma once

#include <string_view>

#include "core/Game.h"
#include "engine/object/Component.h"

namespace QProject {

/// Shows and hides the screens.
class GUIManager : public Component {
public:
    bool IsGUIReady() const;
    /// By the name of its template: "Screen_WeaponShopView".
    static void ShowView(std::string_view screen);
    /// The pictures of the world map are still on their way.
    static bool IsLoadingLobbyAtlas();
};

}  // namespace QProject
