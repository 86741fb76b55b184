/*
 * Setting a text only stores it and raises a version count, and the next frame starts one flip,
 * however many texts came in between. The first half turns the target edge-on, where the old and
 * new text can be swapped unseen, and the second half turns it back flat. With type NONE the label
 * is written at once.
 */
#include "ui/widgets/effects/TextChangeEffect.h"

#include <string>
#include <utility>

#include "engine/object/Describe.h"

namespace QProject {

bool TextChangeEffect::FindLabel() {
    if (!lb) lb = object().component<Label>();
    return bool(lb);
}

void TextChangeEffect::SetText(std::string value) {
    _text = std::move(value);
    if (myType != TextChangeEffectType::NONE) {
        ++ver;
    } else if (FindLabel()) {
        lb->setText(_text);
    }
}

void TextChangeEffect::frame() {
    // The exchange notes the version as seen, so this passes once for each batch of changes.
    if (std::exchange(checkVer, ver) == ver) return;
    tween2.finish();
    tween1.stop();
    TurnAway();
}

Vector3 TextChangeEffect::EdgeOn() const {
    if (myType == TextChangeEffectType::DirY) return {0, 90, 0};
    return myType == TextChangeEffectType::DirZ ? Vector3{0, 0, 90} : Vector3{90, 0, 0};
}

void TextChangeEffect::TurnAway() {
    callAfter(this, timeChange, [this] { targetOB->setLocalRotation(Quaternion::identity()); });
    if (!FindLabel() || lb->text() == _text) return;
    tween1 = tweenLocalRotation(targetOB, EdgeOn(), timeChange / 2)
                 .ease(Easing::Linear)
                 .endsWith(this)
                 .onComplete([this] { TurnBack(); });
}

void TextChangeEffect::TurnBack() {
    if (!FindLabel()) return;
    tween2.finish();
    // The second half starts from the opposite edge, for DirY from -90 to 0 after 0 to 90, so the
    // turn goes on in one direction.
    targetOB->setLocalEulerAngles(EdgeOn() * -1.0f);
    lb->setText(_text);
    tween2 = tweenLocalRotation(targetOB, {}, timeChange / 2).ease(Easing::Linear);
}

DESCRIBE_ENUM(TextChangeEffectType, DirX, DirY, DirZ, NONE);

DESCRIBE(TextChangeEffect, Component) {
    FIELDS(myType, timeChange, targetOB, lb);
}

}  // namespace QProject
