/*
 * Turns three whole-number parts into the fill of a bar and, unless `_simpleUI` is set, keeps a
 * glow running over it. `Init` clears the bar and starts the fill, whose last step calls
 * `PlayAnim`; that one calls itself again at the end of each round until `ResetData` stops it.
 * Both sequences are members so that a reset can reach them. The colours saved in `created` let a
 * reset undo a glow that was cut off halfway.
 */
#include "meta/weapons/WeaponStatsCtrl.h"

#include <algorithm>
#include <cmath>

#include "battle/hud/Shown.h"
#include "core/util/NumberExtensions.h"
#include "engine/base/Format.h"
#include "engine/drawing/ParticleSystem.h"
#include "engine/object/Describe.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "engine/ui/UiTweens.h"

namespace QProject {

void WeaponStatsCtrl::created() {
    if (_upgradeFx) _startColorOfUpgradeFx = _upgradeFx->color;
    if (_maxFx) _startColorOfMaxFx = _maxFx->color;
    if (_upgradeText) _startColorOfUpgradeText = _upgradeText->color;
}

// Empties the bar, so an `Init` made before the component is enabled loses its fill and its
// movement.
void WeaponStatsCtrl::enabled() {
    ResetData();
}

void WeaponStatsCtrl::ResetData() {
    _initSequence.stop();
    _statSequence.stop();
    _base->setFillAmount(0);
    SetShown(_max, false);
    SetShown(_maxFx, false);
    SetShown(_lightFx, false);
    if (_maxFx) _maxFx->color = _startColorOfMaxFx;
    if (_upgradeText) _upgradeText->color = _startColorOfUpgradeText;
    // Only `_upgradeFx` is touched below this line; resets of other parts belong above it.
    if (!_upgradeFx) return;
    _upgradeFx->setFillAmount(0);
    _upgradeFx->color = _startColorOfUpgradeFx;
}

void WeaponStatsCtrl::Init(const std::string& name, const List<int>& parts, float delay, double value,
                           float buff, double skinBuff) {
    constexpr int kParts = 3;
    if (parts.size() != kParts) return;
    ResetData();
    _statName->setText(name);
    if (_upgradeText) _upgradeText->setText(ValueText(value, buff, skinBuff));

    // Nothing is open beyond the next upgrades, even if those aren't bought yet: {3, 2, 0} already
    // shows `_max` in place of `_base`.
    const bool isMax = parts[2] == 0;
    SetShown(_base, !isMax);
    SetShown(_max, isMax);
    // The floor of 1 prevents a division by zero for {0, 0, 0}. For {2, 1, 2} the whole is 5, so
    // `has` is 0.4 and `gets` is 0.6.
    const float whole = std::max(float(parts[0] + parts[1] + parts[2]), 1.0f);
    const float has = float(parts[0]) / whole, gets = float(parts[0] + parts[1]) / whole;
    if (parLineEffect) parLineEffect->lifetime = has;
    if (_simpleUI) {
        _base->setFillAmount(has);
        if (_max) _max->setFillAmount(1);
        return;
    }
    // `ResetData` hides `_max` but leaves its fill, so it is emptied here before it grows.
    if (_max) _max->setFillAmount(0);
    _initSequence = Sequence(this).wait(delay).append(tweenFill(_base, has, _animSpeed));
    if (_max) _initSequence.join(tweenFill(_max, 1, _animSpeed));
    if (_upgradeFx) _initSequence.join(tweenFill(_upgradeFx, gets, _animSpeed));
    _initSequence.call([this, isMax] { PlayAnim(isMax); });
}

std::string WeaponStatsCtrl::ValueText(double value, float buff, double skinBuff) {
    // What is measured, such as seconds, needs its decimal while it is small.
    const bool isMeasured = value < 10 && value != std::trunc(value);
    // The raw value decides the format, before the buff: 4.5 with a buff of 0.2 gives "5.4".
    const auto amount = [isMeasured](double number) {
        return isMeasured ? toText(number, "0.#")
                          : DoubleExtensions::ConvertNumericOutBattleWithOutDot(number);
    };
    // Without a value the text starts empty, but a skin buff is still written.
    std::string text = value == kNoValue ? "" : amount(value * (1 + double(buff)));
    if (skinBuff > 0) {
        text +=
            format("<color=#A0EF06> +{0}</color>", skinBuff < 1 ? toText(skinBuff, "N1") : amount(skinBuff));
    }
    return text;
}

/// A light runs along the bar, then the value, the coming part and the mark of the end glow in turn.
void WeaponStatsCtrl::PlayAnim(bool isMax) {
    SetShown(_maxFx, isMax);
    if (_simpleUI) return;
    _statSequence = Sequence(this);
    const auto glow = [this](const Handle<Graphic>& graphic, const Color& color, float seconds) {
        // Two loops there and back end on the colour they began with, so the next round can read
        // its colours from the graphics again.
        if (graphic) _statSequence.append(tweenColor(graphic, color, seconds).loops(2, Loop::BackAndForth));
    };
    if (_lightFx) {
        const float filled =
            isMax ? 1 : _base->fillAmount();  // beyond it the bar would look fuller than it is
        SetShown(_lightFx, true);
        _lightFx->object().setLocalScale({0, 1, 1});
        _lightFx->setAlpha(1);
        _statSequence.append(tweenScale(_lightFx->object(), {filled, kSame, kSame}, _animSpeed));
        // The fade starts late and outlasts the growth: with `_animSpeed` 1 the light is full
        // length after 1 second and gone after 1.75.
        _statSequence.join(
            tweenAlpha(_lightFx, 0, 1.5f * _animSpeed).delay(0.25f * _animSpeed).ease(Easing::InQuad));
    }
    glow(_upgradeText, Color::white(), 0.5f * _animSpeed);
    _statSequence.wait(2 * _animSpeed);
    if (_upgradeFx) glow(_upgradeFx, _upgradeFx->color.withAlpha(0.5f), 0.5f * _animSpeed);
    _statSequence.wait(0.25f * _animSpeed);
    if (_maxFx) glow(_maxFx, _maxFx->color.withAlpha(1), _animSpeed / 3);
    _statSequence.wait(3 * _animSpeed).call([this, isMax] { PlayAnim(isMax); });
}

DESCRIBE(WeaponStatsCtrl, Component) {
    FIELDS(_simpleUI, _base, _max, _lightFx, _upgradeFx, _maxFx, _upgradeText, _statName, _animSpeed,
           parLineEffect);
}

}  // namespace QProject
