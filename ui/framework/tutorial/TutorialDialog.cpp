#include "ui/framework/tutorial/TutorialDialog.h"

#include "engine/object/Describe.h"
#include "engine/ui/Label.h"
#include "ui/framework/animation/ValueAnimations.h"
#include "ui/framework/tutorial/TutorialFactory.h"

namespace Wrenkit::UI {

using engine::Handle;
using engine::SceneObject;
using engine::Vector3;

void TutorialDialogMsg::SetText(const std::string& text) {
    if (message) message->setText(text);
}

void TutorialDialog::ShowMessage(const Tutorial& step, const TutorialTarget& target,
                                 const std::string& text) {
    if (step.IsShowArrow()) ShowArrow(step, target);
    if (step.IsShowMessage() && !text.empty()) ShowMessageDialog(step, target, text);
}

void TutorialDialog::HideMessage() {
    if (showDialog) showDialog->object().setActive(false);
    if (showArrow) showArrow->setActive(false);
    showDialog = nullptr;
    showArrow = nullptr;
}

void TutorialDialog::ShowArrow(const Tutorial& step, const TutorialTarget& target) {
    const float halfWidth = target.rect.width / 2, halfHeight = target.rect.height / 2;
    Vector3 offset;  // from the middle of the widget to its edge
    switch (step.GetArrowPosition()) {
        case ArrowPosition::Right:
            showArrow = ArrowR, offset.x = -halfWidth;
            break;
        case ArrowPosition::Left:
            showArrow = ArrowL, offset.x = halfWidth;
            break;
        case ArrowPosition::Up:
            showArrow = ArrowU, offset.y = -halfHeight;
            break;
        case ArrowPosition::Down:
            showArrow = ArrowD, offset.y = halfHeight;
            break;
        default:
            break;  // the arrow of an earlier message, if it is still shown
    }
    if (!showArrow) return;
    showArrow->setPosition(target.object->position() + offset);
    showArrow->setActive(true);

    const Vector3 farthest = showArrow->localPosition() + offset.normalized() * ArrowAnimDistance;
    const auto animation = showArrow->getOrAdd<AnimationControl>();
    animation->ResetAll();
    animation->Add(TransformAnimation::Position(std::make_unique<SceneTransform>(showArrow), farthest,
                                                {ArrowAnimationTime, SinFunctionAnimation()}));
    animation->SetLoopMode(true);
    animation->Play();
}

Handle<TutorialDialogMsg> TutorialDialog::GetDialog(MessagePosition position) const {
    switch (position) {
        case MessagePosition::RightTop:
            return RDialog;
        case MessagePosition::LeftTop:
            return LDialog;
        case MessagePosition::RightBottom:
            return RBDialog;
        case MessagePosition::LeftBottom:
            return LBDialog;
        default:
            return nullptr;
    }
}

void TutorialDialog::ShowMessageDialog(const Tutorial& step, const TutorialTarget& target,
                                       const std::string& text) {
    const MessagePosition position = step.GetMessagePosition();
    showDialog = GetDialog(position);
    if (!showDialog) return;
    const bool isRight = position == MessagePosition::RightTop || position == MessagePosition::RightBottom;
    const bool isAbove = position == MessagePosition::RightTop || position == MessagePosition::LeftTop;
    const Vector3 shift = {target.rect.width / (isRight ? 4 : -4), target.rect.height / (isAbove ? 2 : -2),
                           0};
    SceneObject& box = showDialog->object();
    box.setActive(true);
    box.setPosition(target.object->position());
    box.setLocalPosition(box.localPosition() + shift);
    showDialog->SetText(text);
    if (!AnimationIn) return;
    AnimationIn->ResetAll();
    AnimationIn->Play();
}

DESCRIBE(TutorialDialogMsg, engine::Component) {
    FIELDS(message);
}
DESCRIBE(TutorialDialog, engine::Component) {
    FIELDS(RDialog, LDialog, RBDialog, LBDialog, ArrowL, ArrowR, ArrowU, ArrowD, AnimationIn,
           ArrowAnimationTime, ArrowAnimDistance);
}

}  // namespace Wrenkit::UI
