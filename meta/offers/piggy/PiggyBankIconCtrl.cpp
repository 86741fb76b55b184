/*
 * Keeps the piggy bank button pulsing and draws the state its owner hands it; it reads no bank
 * itself. Init must come once, as each call adds another click handler and another set of tweens,
 * while SetStatus and SetAmount may be called at will.
 */
#include "meta/offers/piggy/PiggyBankIconCtrl.h"

#include <functional>
#include <utility>

#include "engine/base/Easing.h"
#include "engine/math/Color.h"
#include "engine/object/Component.h"
#include "engine/object/Describe.h"
#include "engine/object/SceneObject.h"
#include "engine/tween/Tween.h"
#include "engine/ui/Control.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "engine/ui/UiTweens.h"
#include "meta/offers/piggy/PiggyBankDisplay.h"

namespace QProject {

void PiggyBankIconCtrl::Init(std::function<void()> onClick) {
    constexpr float kSeconds = 0.75f, kLargest = 1.2f;
    constexpr Color kYellow = {1, 0.92156863f, 0.015686275f, 1};
    const auto pulse = [](Tween tween) { tween.ease(Easing::Linear).loops(-1, Loop::BackAndForth); };
    _button->clicked.add(std::move(onClick));
    pulse(tweenScale(object(), kLargest, kSeconds));
    // Both icons get the colour tween, whichever is showing, so a later SetStatus can swap them
    // without starting a tween.
    for (const auto& icon : {_goIcon, _goIconFull})
        pulse(tweenColor(icon->component<Image>(), kYellow, kSeconds));
}

void PiggyBankIconCtrl::SetStatus(bool isFull) {
    PiggyBankDisplay::ShowFullOrNot(isFull, {_goIcon, _goBG}, {_goIconFull, _goBGFull});
}

void PiggyBankIconCtrl::SetAmount(const std::string& text) {
    _amount->setText(text);
}

DESCRIBE(PiggyBankIconCtrl, Component) {
    FIELDS(_goIcon, _goIconFull, _goBG, _goBGFull, _amount, _button);
}

}  // namespace QProject
