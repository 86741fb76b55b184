/*
 * Fills the level-up panel with the old level beside the new one, zooms it in and sweeps a glow
 * over it again and again. Show activates the object, fills both columns and starts the animation;
 * frame then runs the sweeps by real time, until disabled stops them and calls the onHide that
 * Show has stored.
 */
#include "meta/supply/BoosterLevelUp.h"

#include "config/ConfigManager.h"
#include "config/boxes/ConfigSupplyBox.h"
#include "core/definitions/EffectID.h"
#include "core/sound/SoundManager.h"
#include "core/util/QUtil.h"
#include "engine/base/Format.h"
#include "engine/object/Describe.h"
#include "engine/object/SceneObject.h"
#include "engine/time/Clock.h"
#include "engine/tween/Sequence.h"
#include "engine/ui/UiTweens.h"
#include "meta/supply/BoosterKind.h"
#include "ui/navigation/GUIManager.h"

namespace QProject {

void BoosterLevelUp::Show(BoosterType boosterType, int lv, const std::function<void()>& onShow,
                          std::function<void()> onHide) {
    const BoosterKind kind = BoosterKind::Of(boosterType);
    object().setActive(true);
    txtHeader->setText(QUtil::GetString(kind.textLevelUp));
    for (const int side : {0, 1}) {
        // lv is the new level: 4 puts 3 on side 0 and 4 on side 1. Both need a row in the table,
        // where a Value of 0.25 reads +25%.
        const int level = lv - 1 + side;
        imgBooster[side]->setSprite(GUIManager::GetSpriteBase(kind.sprite));
        txtLv[side]->setText(format("Lv.{0}", level));
        txtBoosterValue[side]->setText(
            format("+{0:0.##}%",
                   Tables().configSupplyBox()->GetConfigByBoosterType(boosterType, level)->Value * 100));
    }
    Appear();
    if (onShow) onShow();
    _onHide = std::move(onHide);
}

void BoosterLevelUp::Appear() {
    constexpr float kUntilSound = 0.1f, kZoomSeconds = 0.25f, kFadeSeconds = 0.15f;
    object().setLocalScale({});
    const Sequence all(this);
    all.append(tweenScale(object(), 1, kZoomSeconds).ease(Easing::OutBack));
    all.callAt(kUntilSound, [] { SoundManager::PlayAudio2D(EffectID::N_LevelUp_Booster); });
    // Each group is hidden at once but fades in at its turn after the zoom, so the whole takes
    // 0.25 + 3 * 0.15 = 0.7 seconds.
    for (const Handle<CanvasGroup>& group : {groupPreLv, groupNextLv, btnOK}) {
        group->alpha = 0;
        all.append(tweenAlpha(group, 1, kFadeSeconds));
    }
}

void BoosterLevelUp::enabled() {
    // This lies one pause ahead and frame adds another, so with 0.65 the first sweep starts after
    // 1.3 seconds, and later ones 0.65 after the last has ended.
    glowTime = clock().realTime() + glowDeltaTime;
}

void BoosterLevelUp::frame() {
    constexpr float kSweepSeconds = 0.75f;
    if (tweenGlow.isActive() || clock().realTime() <= glowTime + glowDeltaTime) return;
    imgGlow->setLocalPosition(glowMotion[0]->localPosition());
    tweenGlow = tweenLocalPosition(imgGlow, glowMotion[1]->localPosition(), kSweepSeconds).onComplete([this] {
        glowTime = clock().realTime();
    });
}

void BoosterLevelUp::disabled() {
    tweenGlow.stop();
    if (imgGlow && glowMotion[0]) imgGlow->setLocalPosition(glowMotion[0]->localPosition());
    // Emptied before the call, so the callback runs at most once for a Show, and one that calls
    // Show again does not lose its new onHide.
    if (const auto hidden = std::exchange(_onHide, {})) hidden();
}

DESCRIBE(BoosterLevelUp, Component) {
    FIELDS(groupPreLv, groupNextLv, btnOK, txtHeader, imgBooster, txtLv, txtBoosterValue, imgGlow, glowMotion,
           glowDeltaTime);
}

}  // namespace QProject
