#pragma once

#include <string>

#include "core/Game.h"
#include "engine/object/Component.h"

namespace QProject {

/// Plays the film of a gun's skin. Stands on the cards of rewards and packs.
class SkinPreviewButton : public Component {
public:
    std::string picName;  ///< of the gun
    int skinIndex = 0;

    void SetSkin(std::string gun, int index);
    void OnShowPreviewVideo() { Play(picName, skinIndex); }

    static void Play(const std::string& gun, int index);
};

}  // namespace QProject
