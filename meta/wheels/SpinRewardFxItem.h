#pragma once

#include "core/Game.h"
#include "engine/object/Component.h"
#include "engine/ui/Image.h"

namespace QProject {

/// Marks a slot of the mystery spin: a frame, and a flash that goes out.
class SpinRewardFxItem : public Component {
public:
    // Set in the template.
    Handle<SceneObject> HighlightPos;
    Handle<Image> EffSprite;
    float DurationEff = 1.5f;  ///< seconds of the flash

    void ActiveHighlightEff(bool isActive);
    void FakeSelectEff(bool isActive);  ///< the frame alone
    void DisableEff() { EffSprite->setAlpha(0); }
};

}  // namespace QProject
