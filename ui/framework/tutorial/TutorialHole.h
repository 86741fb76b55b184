#pragma once

#include "engine/math/Color.h"
#include "engine/object/Component.h"
#include "ui/framework/animation/AnimationControl.h"

namespace engine {
class Image;
}

namespace Wrenkit::UI {

/// Darkens the screen around a widget. How it does that is the template's affair; this lays its `Hole` over
/// the widget.
class TutorialHole : public engine::Component {
public:
    using Wait = engine::Shared<IAnimationWait>;

    // Set in the template; the animations may be missing.
    engine::Handle<engine::SceneObject> Hole;
    engine::Handle<AnimationControl> showAnim, hideAnim;
    engine::Handle<engine::Image> backgroundImage;

    Wait PlayFocusAnim(engine::Handle<engine::SceneObject> target);
    Wait HideAnimation();
    void Hide() { object().setActive(false); }  ///< at once
    void SetHoleOutsideObject(engine::Handle<engine::SceneObject> target);

    void created() override;
    void frame() override;

private:
    Wait Play(engine::Handle<AnimationControl> animation);

    engine::Handle<AnimationControl> currentAnim;
    bool targetActive = false;
    engine::Color backgroundDefaultColor;  ///< animations may leave another one
};

}  // namespace Wrenkit::UI
