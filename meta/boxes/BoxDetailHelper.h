#pragma once

#include <string>

#include "core/Game.h"
#include "engine/drawing/Sprite.h"

namespace QProject {

/// Texts for the popups that tell about a box or a skin.
class BoxDetailHelper {
public:
    struct Info {
        std::string name, description, spriteName;
        Handle<SpriteAtlas> atlas;
    };
    /// No box has texts of its own any more; the atlas is the event's.
    static Info GetInfo(int boxId, bool local);
    /// A coloured line for each `colour:textId` of "FF0000:10;00FF00:11". What is no such pair is left out.
    static std::string GetSkinDetail(std::string_view detailID);
};

}  // namespace QProject
