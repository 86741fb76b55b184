/*
 * Shows the line of one tech and animates it. ShowEffect clears what an earlier showing left
 * behind, then starts either CountDown, which lasts as long as `timer`, or the short Glow.
 * HideEffectDelay ends a line early and switches its object off. For certain icons, frame halts
 * the tweens of Timed while the gun reloads.
 */
#include "battle/hud/panels/TechEffectCtrl.h"

#include "battle/player/PlayerController.h"
#include "battle/weapons/GunController.h"
#include "battle/weapons/GunTypes.h"
#include "battle/weapons/ammunition/HandleKey.h"
#include "core/system/QSystem.h"
#include "core/system/SystemState.h"
#include "engine/base/Easing.h"
#include "engine/object/Describe.h"
#include "engine/tween/Tween.h"
#include "engine/ui/Box.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "engine/ui/UiTweens.h"
#include "ui/widgets/rewards/TechItemDisplayUGUI.h"

namespace QProject {

void TechEffectCtrl::SetItem(const std::string& icon, int rarity, int level) {
    constexpr int kNoSlot = -1;
    _techItem->SetItem(icon, rarity, kNoSlot, 0, level);
    _glow->color = TechItemDisplayUGUI::rarityColorGlow(rarity);
    // Set anew with each item, so a line that is reused for another icon does not keep the pause.
    _checkPauseWhenReload = icon == "tech_1_1" || icon == "tech_2_1";
}

void TechEffectCtrl::ShowEffect(const std::string& value, float timer, bool showtimer, bool ispersistant) {
    object().setActive(false);  // ends a fade that would switch it off
    object().setActive(true);
    for (const Handle<Object>& part : Timed()) tweensOf(part).stop();
    // Glow fades the alpha of _glow itself, which Timed leaves out.
    tweensOf(_glow).stop();
    // If the gun is reloading just now, the next frame notices the difference and pauses the new
    // tweens too.
    _isPause = false;
    _canvasGroup->alpha = 1;
    _glow->setAlpha(1);
    _lbValue->setText(value);
    _timer->setFillAmount(0);
    _mask->setSize(kSize);
    showtimer ? CountDown(timer) : Glow(ispersistant);
}

void TechEffectCtrl::CountDown(float timer) {
    constexpr float kSweep = 1;  // seconds
    // With a `timer` of 10, after 5 seconds _timer is half full and _mask is 20 of 40 high.
    tweenFill(_timer, 1, timer).ease(Easing::Linear);
    tweenSize(_mask, {kSize.x, 0}, timer).ease(Easing::Linear);
    _glowRect->setSize({0, kSize.y});
    tweenSize(_glowRect, kSize, kSweep).ease(Easing::OutCirc);
    FadeAway(timer);
}

void TechEffectCtrl::Glow(bool ispersistant) {
    constexpr float kSeconds = 2, kFirstWidth = 100;
    _glowRect->setSize({kFirstWidth, kSize.y});
    tweenSize(_glowRect, kSize, kSeconds).ease(Easing::OutCirc);
    tweenAlpha(_glow, 0, kSeconds);
    // A persistent line loses only its glow and stays until HideEffect.
    if (!ispersistant) FadeAway(kSeconds);
}

void TechEffectCtrl::FadeAway(float time) {
    // InCubic keeps the line readable for long: at half of `time` its alpha is still 1 - 0.125 =
    // 0.875.
    tweenAlpha(_canvasGroup, 0, time).ease(Easing::InCubic);
}

Routine TechEffectCtrl::HideEffectDelay() {
    constexpr float kFade = 0.25f;
    // A FadeAway still running would work on the same alpha as the new fade.
    tweensOf(_canvasGroup).stop();
    tweenAlpha(_canvasGroup, 0, kFade);
    co_await seconds(kFade);
    object().setActive(false);
}

void TechEffectCtrl::frame() {
    if (!_checkPauseWhenReload) return;
    const Handle<PlayerController> player = QSystem::instance()->state.player;
    const bool isReloading = player && player->gun && player->gun->handStatus == TwoHandStatus::Reloading;
    // Acts only when reloading begins or ends, not in each frame between.
    if (isReloading == _isPause) return;
    _isPause = isReloading;
    for (const Handle<Object>& part : Timed()) _isPause ? tweensOf(part).pause() : tweensOf(part).resume();
}

DESCRIBE(TechEffectCtrl, Component) {
    FIELDS(_canvasGroup, _techItem, _lbValue, _timer, _mask, _glow, _glowRect);
}

}  // namespace QProject
