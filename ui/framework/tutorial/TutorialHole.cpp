/*
 * Lays a hole over a target widget and switches the whole object on and off around the template's
 * show and hide animations. Both PlayFocusAnim and HideAnimation hand back a wait for the
 * animation they start, or null when the template has none and there is nothing to wait for. The
 * flag targetActive tells the per-frame check which of the two was asked for last.
 */
#include "ui/framework/tutorial/TutorialHole.h"

#include "engine/object/Describe.h"
#include "engine/ui/Image.h"
#include "ui/framework/UIUtilities.h"

namespace Wrenkit::UI {

using engine::Handle;
using engine::SceneObject;

namespace {

/// One of the template's animations; when it is gone, it is over.
class TemplateAnimation : public IAnimationWait {
public:
    explicit TemplateAnimation(Handle<AnimationControl> control) : animation(control) {}
    bool IsStop() const override { return !IsPlaying(); }
    bool IsPlaying() const override { return animation && animation->IsPlaying(); }
    bool IsFinish() const override { return !IsPlaying(); }

private:
    Handle<AnimationControl> animation;
};

}  // namespace

void TutorialHole::created() {
    if (backgroundImage) backgroundDefaultColor = backgroundImage->color;
}

TutorialHole::Wait TutorialHole::Play(Handle<AnimationControl> animation) {
    currentAnim = animation;
    animation->Play();
    return engine::Shared<TemplateAnimation>::make(animation);
}

TutorialHole::Wait TutorialHole::PlayFocusAnim(Handle<SceneObject> target) {
    object().setActive(true);
    targetActive = true;
    SetHoleOutsideObject(target);
    if (!showAnim) return nullptr;
    if (backgroundImage) backgroundImage->color = backgroundDefaultColor;
    return Play(showAnim);
}

TutorialHole::Wait TutorialHole::HideAnimation() {
    targetActive = false;
    if (hideAnim) return Play(hideAnim);
    Hide();
    return nullptr;
}

void TutorialHole::SetHoleOutsideObject(Handle<SceneObject> target) {
    if (target && Hole) UIUtilities::CopyRectTransform(*target->box(), *Hole->box());
}

void TutorialHole::frame() {
    // The object goes off by itself once the hide animation has ended. After PlayFocusAnim the
    // flag is true, so a show animation that has ended leaves the hole up.
    if (currentAnim && !currentAnim->IsPlaying() && !targetActive) Hide();
}

DESCRIBE(TutorialHole, engine::Component) {
    FIELDS(Hole, showAnim, hideAnim, backgroundImage);
}

}  // namespace Wrenkit::UI
