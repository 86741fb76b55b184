#pragma once

#include <string>

#include "engine/object/Component.h"
#include "ui/framework/tutorial/Tutorial.h"

namespace engine {
class Label;
}

namespace Wrenkit::UI {

class AnimationControl;
struct TutorialTarget;

/// A box with a text.
class TutorialDialogMsg : public engine::Component {
public:
    engine::Handle<engine::Label> message;
    virtual void SetText(const std::string& text);
};

/// Speaks of a widget: a box for each corner and an arrow for each side, of which a step shows one.
class TutorialDialog : public engine::Component {
public:
    // Set in the template.
    engine::Handle<TutorialDialogMsg> RDialog, LDialog, RBDialog, LBDialog;  ///< right, left, and below
    engine::Handle<engine::SceneObject> ArrowL, ArrowR, ArrowU, ArrowD;
    engine::Handle<AnimationControl> AnimationIn;  ///< of the box
    float ArrowAnimationTime = 0.5f;               ///< seconds for a swing out and back
    float ArrowAnimDistance = 30;

    void ShowMessage(const Tutorial& step, const TutorialTarget& target, const std::string& text);
    void HideMessage();

protected:
    virtual engine::Handle<TutorialDialogMsg> GetDialog(MessagePosition position) const;  ///< or none
    virtual void ShowArrow(const Tutorial& step, const TutorialTarget& target);
    virtual void ShowMessageDialog(const Tutorial& step, const TutorialTarget& target,
                                   const std::string& text);

private:
    engine::Handle<TutorialDialogMsg> showDialog;
    engine::Handle<engine::SceneObject> showArrow;
};

}  // namespace Wrenkit::UI
