/*
 * Stages the end of a battle on the HUD. RunSlowMotion hides the controls, slows the clock in
 * steps and starts the banner, while PlayAnimEndMission can also be called by itself and picks
 * sound, text and colour from the stored outcome. Two flags hold the state: isEndSlowMotion tells
 * others that the sequence runs, and isSlow records that this screen changed the clock.
 * EndSlowMotion clears both, whether the routine finishes or the screen is disabled first.
 */
#include "battle/hud/feedback/MainUIEndMissionAnimation.h"

#include "battle/hud/MainUIEvent.h"
#include "battle/hud/Shown.h"
#include "core/definitions/EffectID.h"
#include "core/sound/SoundManager.h"
#include "core/system/QSystem.h"
#include "core/system/SystemState.h"
#include "core/texts/ResourceStringController.h"
#include "engine/object/Describe.h"
#include "engine/time/Clock.h"
#include "engine/tween/Sequence.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "flow/battle/ControlResult.h"

namespace QProject {

void MainUIEndMissionAnimation::SetDefault() {
    for (const Handle<SceneObject>& thing : lst_DisableGO) SetShown(thing, true);
    SetShown(img_OverLay, false);
    SetShown(img_BGEndMission, false);
    SetShown(txt_EndMissionText, false);
    SetShown(btnSpeedUp, false);
}

// --- After a win ------------------------------------------------------------------------------------------

void MainUIEndMissionAnimation::SlowMotionEndMission() {
    start(RunSlowMotion());
}

Routine MainUIEndMissionAnimation::RunSlowMotion() {
    for (const Handle<SceneObject>& thing : lst_DisableGO) SetShown(thing, false);
    const Handle<QSystem> system = QSystem::instance();
    if (const Handle<MainUIEvent> hud = MainUIEvent::instance())
        hud->SimulateFireButtonFressed(false, system->state.player);
    // Set before the first wait, so the result is held back during the part at normal speed as
    // well.
    isEndSlowMotion = true;
    co_await seconds(0.5f);
    isSlow = true;
    clock().setTimeScale(0.25f);
    co_await seconds(0.5f);
    // The battle counts as ended only here, after the slowest stretch and just before the banner.
    system->state.isGameEnded = true;
    clock().setTimeScale(0.5f);
    PlayAnimEndMission();
    SetShown(btnSpeedUp, true);
    co_await seconds(1.5f);
    EndSlowMotion();
}

void MainUIEndMissionAnimation::EndSlowMotion() {
    // Only a clock slowed by this screen is reset. After the routine's own end the flag is false,
    // so a later disabling doesn't touch a time scale set by someone else.
    if (isSlow) clock().setTimeScale(1);  // the battle may have stopped waiting before
    isSlow = isEndSlowMotion = false;
}

/// The routine ends with the screen, and nobody may wait for it any longer.
void MainUIEndMissionAnimation::disabled() {
    EndSlowMotion();
}

void MainUIEndMissionAnimation::OnSpeedUpAnimation() {
    ControlResult::OnClickSpeedUp();
}

// --- The banner -------------------------------------------------------------------------------------------

int MainUIEndMissionAnimation::TextOfOutcome(bool isWin) const {
    switch (QSystem::instance()->missiontype()) {
        case MissionType::Normal:
        case MissionType::EventShortTime:
            return isWin ? 8013 : 101905;
        case MissionType::Extreme:
            return isWin ? 101908 : 101906;
        case MissionType::RaidBoss_QV2:
            return isWin ? 101909 : 101907;
        case MissionType::FarmMode:
            return isWin ? 102274 : 102275;
        default:
            return 0;
    }
}

void MainUIEndMissionAnimation::PlayAnimEndMission() {
    const bool isWin = QSystem::instance()->state.isWin;
    SoundManager::PlayAudio2D(isWin ? EffectID::P_Winner : EffectID::P_Defeat);
    SetShown(crosshair, false);
    SetShown(img_OverLay, true);
    SetShown(txt_EndMissionText, false);
    // Sound, crosshair and overlay are dealt with above, so they work even on a screen without a
    // banner.
    if (!img_BGEndMission || !txt_EndMissionText) return;
    // With 0, both text and colours stay as they are.
    if (const int text = TextOfOutcome(isWin)) {
        txt_EndMissionText->setText(ResourceStringController::GetLocalizedString(text));
        txt_EndMissionText->color = img_BGEndMission->color = isWin ? colorCompleteMission : colorFailMission;
    }

    // A line that opens, and the words that strike it.
    const Handle<SceneObject> band = &img_BGEndMission->object(), words = &txt_EndMissionText->object();
    band->setActive(true);
    // Starts with no width and a twentieth of the height; the first tween opens the line sideways,
    // the second one upwards.
    band->setLocalScale({0, 0.05f, 1});
    // Captures by value, since the sequence calls it after this method has returned. On a win the
    // words appear at four times their size and shrink to 1; on a defeat they appear at full size
    // and are kicked.
    const auto hit = [=] {
        words->setActive(true);
        words->setLocalScale(isWin ? Vector3{4, 4, 1} : Vector3::one());
    };
    // An earlier banner still playing would move the same objects.
    banner.stop();
    // Runs in real time because the clock may be slowed to 0.5 by now. The words strike after 0.25
    // + 0.15 + 0.15 + 0.15 = 0.7 seconds, and the shake of the band follows them.
    banner = Sequence(this)
                 .append(tweenScale(band, {1, kSame, kSame}, 0.25f))
                 .wait(0.15f)
                 .append(tweenScale(band, {kSame, 1, kSame}, 0.15f))
                 .wait(0.15f)
                 .call(hit)
                 .append(isWin ? tweenScale(words, 1, 0.1f).ease(Easing::InExpo)
                               : kickScale(words, {1.5f, 1.5f, 1.5f}, 0.15f, 10, 0))
                 .wait(0.05f)
                 .append(shakePosition(band, {0, 50, 0}, 0.25f, 25, 0))
                 .realTime();
}

DESCRIBE(MainUIEndMissionAnimation, Component) {
    FIELDS(img_BGEndMission, txt_EndMissionText, colorCompleteMission, colorFailMission, img_OverLay,
           lst_DisableGO, crosshair, btnSpeedUp);
    OPERATIONS(OnSpeedUpAnimation);
}

}  // namespace QProject
