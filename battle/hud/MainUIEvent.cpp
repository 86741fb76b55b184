/*
 * Runs the life of the battle screen: started() gathers the shooters and gives the screen its
 * first look, and frame() then takes aim, bars, firing, trails, rage and countdown in a fixed
 * order. Other methods hide the controls, change their sides for the left hand, and move the
 * camera when the player falls. Much hangs on playerCtrl, which may be empty and is checked before
 * use. Whether controllUI is active tells the view of a fallen player and the hidden arms when the
 * fall is over.
 */
#include "battle/hud/MainUIEvent.h"

#include "battle/Gameplay.h"
#include "battle/effects/ParticleEffects.h"
#include "battle/hud/FireBtnEvent.h"
#include "battle/hud/Shown.h"
#include "battle/hud/aim/AutoAimPanel.h"
#include "battle/hud/aim/AutoTargetCrosshair.h"
#include "battle/hud/aim/TargetPanel.h"
#include "battle/hud/feedback/MainUIEndMissionAnimation.h"
#include "battle/hud/gauges/BeaconHpBar.h"
#include "battle/hud/gauges/BossHP.h"
#include "battle/hud/panels/PerkIngameView.h"
#include "battle/hud/panels/SkillButtonUI.h"
#include "battle/items/BattleItemManager.h"
#include "battle/player/BotController.h"
#include "battle/player/PlayerController.h"
#include "battle/scene/CutSceneManager.h"
#include "battle/weapons/GunController.h"
#include "core/TimeScaleManager.h"
#include "core/system/QSystem.h"
#include "core/system/SystemState.h"
#include "data/UserData.h"
#include "engine/base/Numbers.h"
#include "engine/drawing/Renderer.h"
#include "engine/input/Input.h"
#include "engine/object/Describe.h"
#include "engine/object/World.h"
#include "engine/sound/SoundSource.h"
#include "engine/time/Clock.h"
#include "engine/tween/TweenComponent.h"
#include "engine/ui/AtlasImage.h"
#include "engine/ui/Bar.h"
#include "engine/ui/Box.h"
#include "engine/ui/Control.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "engine/ui/PointerTrigger.h"
#include "flow/battle/FarmModeManager.h"
#include "flow/battle/PauseGameUI.h"
#include "flow/battle/RaidBossManager_QV2.h"
#include "services/platform/BackHWMine.h"
#include "skills/EffectPoolManager.h"
#include "skills/HologramSkill.h"
#include "ui/navigation/GUIManager.h"
#include "zombies/effects/RovivuEffect.h"

namespace QProject {

Handle<MainUIEvent> MainUIEvent::instance() {
    return world().first<MainUIEvent>();
}

// --- Start ------------------------------------------------------------------------------------------------

void MainUIEvent::enabled() {
    // Paired with disabled(): without the removal there, a screen that is switched on again would
    // be registered twice.
    PauseGameUI::OnShowUI().add(this, &MainUIEvent::OnShowUI);
}

void MainUIEvent::disabled() {
    PauseGameUI::OnShowUI().remove(this, &MainUIEvent::OnShowUI);
}

void MainUIEvent::started() {
    SystemState& state = QSystem::instance()->state;
    playerCtrl = state.player;
    particleEffects = ParticleEffects::instance();
    CountingTimeGift = true;
    if (playerCtrl) {
        if (playerCtrl->gun) playerCtrl->gun->SetTT();
        playerCtrl->firingData.isFireBtnPressed = false;
        playerCtrl->firingData.SetEnd();  // the first press fires at once
    }
    // The list belongs to QSystem, not to this screen, so it may still hold earlier players. The
    // one on this device goes in first. Holograms stay out, because frame() walks
    // HologramSkill::bots() beside this list and would handle them twice.
    state.players.clear();
    if (playerCtrl) state.players.add(playerCtrl);
    for (const Handle<BotController>& bot : world().all<BotController>()) {
        if (!bot->isHologram) state.players.add(bot);
    }
    for (const Handle<PlayerController>& player : state.players) {
        if (player->autoAimManager) player->autoAimManager->Clear();
    }
    for (const std::string& effect : {effectBehitVenom, effectBehitToad}) {
        constexpr int kCopies = 5;
        if (!effect.empty()) EffectPoolManager::InitOneTime(effect, kCopies);
    }
    if (aimArea) aimArea->dragged.add(this, &MainUIEvent::OnAimDrag);
    SetShown(btnChangeGun, CanChangeGun());
    const bool isInRoom = QSystem::instance()->missiontype() == MissionType::AR;
    SetShown(btnFireAR, isInRoom);
    if (isInRoom) HideObjsForARBattle();
    for (const Handle<SceneObject>& hidden :
         {cashPos_FarmMode, HealthEffect, autoAimPanel, HowlEffect, reloadPanel, tweenLowHPTip, boss,
          zoomInUI, ProgressGroupObj, btnResetAR, targetCrosshairParent, DetectPlaneCountdown})
        SetShown(hidden, false);
    SetShown(ScanningProgress, false);
    for (const Handle<AutoAimPanel>& mark : {hitRovivuPanel, killRovivuPanel, hitShieldPanel})
        SetShown(mark, false);
    SetShown(imgLowHP, false);
    SetShown(txt_HowlTime, false);
    // UpdateCountDown() brings it back with its first number, so it stays away in modes that have
    // no time.
    SetShown(countDown, false);
    ActiveHowlSkillGroup(false);
    ActivePlayerBar(false);
    for (const Handle<SceneObject>& effect : immortalEfx) SetShown(effect, false);
    SetShown(cheatPanel, state.isUseCheat);
    ShowBoosts();
    // Gives each type an entry that UpdateConsumableButtons() can look up. The loop counts through
    // the numbers of the enum, so a type placed after Painkiller would need a new upper end.
    for (int type = 0; type <= int(ConsumableType::Painkiller); ++type)
        deactiveConsumableBtnTime.set(ConsumableType(type), 0);
    RefreshConsumableBtns();
}

void MainUIEvent::ShowBoosts() {
    // Rounded before the cast, which alone would cut 28.99 down to 28. A boost that rounds to 0
    // percent isn't shown at all.
    currentAngerRate = int(roundEven(BattleItemManager::GetAngerBoostPowerBuff() * 100));
    SetShown(boostAnger, currentAngerRate > 0);
    if (boostAngerRate) boostAngerRate->setText(std::to_string(currentAngerRate) + "%");
    SetShown(boostToxic, BattleItemManager::IsBoostActive(BoostType::Toxic));
    SetShown(boostExplosive, BattleItemManager::IsBoostActive(BoostType::Explosive));
    SetShown(boostPenetrating, BattleItemManager::IsBoostActive(BoostType::Penetrating));
}

// --- Every frame ------------------------------------------------------------------------------------------

void MainUIEvent::frame() {
    const Handle<QSystem> system = QSystem::instance();
    const MissionType mission = system->missiontype();
    const float delta = TimeScaleManager::ScaleDeltaTime();
    if (backHWMine) backHWMine->setEnabled(system->state.isGameStarted);
    if (mission != MissionType::Endless && mission != MissionType::AR) UpdateMissionProgress();
    // Walks by index, asks for the size in each round and holds its own handle, so a step may add
    // to or shorten a list without leaving a broken iterator.
    const auto forPlayersAndDecoys = [&](auto step) {  // a decoy that isn't shown is paused
        for (const auto* players : {&system->state.players, &HologramSkill::bots()}) {
            for (int i = 0; i < players->size(); ++i) {
                const Handle<PlayerController> player = (*players)[i];
                if (player && !player->isPaused) step(player);
            }
        }
    };
    // Aim is brought up to date for all shooters before UpdatePlayerFireData() runs for the first
    // of them, so no shot is worked out with another one's aim still a frame behind.
    forPlayersAndDecoys([](const Handle<PlayerController>& player) {
        if (player->autoAimManager) player->autoAimManager->UpdateAutoAim();
    });
    if (mission == MissionType::AR) UpdateTargetCrosshairForFirstARWave();
    if (playerCtrl) UpdateUserInterface();
    forPlayersAndDecoys([this](const Handle<PlayerController>& player) {
        if (player->gun && !player->gun->IsStopShoting) UpdatePlayerFireData(player);
    });
    // Trails wait for their frame: with frameDrawBullet at 120, those noted in frame 119 stay in
    // the list until 120. They are then drawn from the last to the first and forgotten, so that
    // none is drawn twice.
    if (clock().frameNumber() >= frameDrawBullet && !listPointTrail.empty()) {
        for (int i = listPointTrail.size() - 1; i >= 0; --i) DrawBullwtDelay(listPointTrail[i], curSizeTrail);
        listPointTrail.clear();
    }
    RovivuEffect::Update();
    bulletindex = 0;
    if (mission != MissionType::RaidBoss) {
        UpdateCheckRovivuDeadAtOneShot();
        UpdateCheckRovivuDeadAtOneSkill();
    }
    if (system->state.isGameStarted && !CutSceneManager::isPlayingCutScene() && !blockHowl) {
        UpdateHowlBar();
        UpdateHowlSkill();
    }
    UpdateCountDown();
    UpdateDeathView();
    UpdateConsumableButtons(delta);
}

/// Seconds that are left in the modes with a time.
void MainUIEvent::UpdateCountDown() {
    const Handle<QSystem> system = QSystem::instance();
    const MissionType mission = system->missiontype();
    const bool isFarm = mission == MissionType::FarmMode;
    if (!txt_CountDown || (!isFarm && mission != MissionType::RaidBoss_QV2) || system->IsGameEnd()) return;
    // The cast cuts fractions off: 59.9 shows as 59, and the last second as 0.
    const int left = int(isFarm ? FarmModeManager::farmMode_CountDownTime()
                                : RaidBossManager_QV2::raidBoss_TimeCountDown());
    // The text is written once per whole second, not in every frame. secondsShown begins at -1, so
    // even a first value of 0 counts as new and brings the panel up.
    if (left == secondsShown) return;
    secondsShown = left;
    SetShown(countDown, true);
    txt_CountDown->setText(std::to_string(left));
}

void MainUIEvent::UpdateConsumableButtons(float delta) {
    const auto update = [&](ConsumableType type, const Handle<Button>& button) {
        // A button is touched only while its time runs. With 0.01 left and a delta of 0.016 the
        // rest becomes -0.006, the button works again, and from the next frame on its state is
        // left to others.
        float& left = deactiveConsumableBtnTime.at(type);
        if (left <= 0) return;
        left -= delta;
        if (button) button->interactable = left <= 0;
    };
    // Before started() has filled the map there is no entry for at() to find.
    if (deactiveConsumableBtnTime.empty()) return;
    update(ConsumableType::FragGrenade, consumableGrenade_Btn);
    update(ConsumableType::CryoCapsule, consumableCapsule_Btn);
    update(ConsumableType::Painkiller, consumablePainkiller_Btn);
}

// --- The whole screen -------------------------------------------------------------------------------------

void MainUIEvent::Show() {
    _isShow = true;
    valueCurrentRovivuDestroyed = 0;
    QSystem::instance()->state.isHoldPauseButton = false;
    // While the object is off, no routine is started and this call leaves the controls on their
    // side.
    if (object().isActive()) start(ApplyHand());
    SetShown(pauseBtn, true);
}

Routine MainUIEvent::ApplyHand() {
    // The setting is read after the wait, so a change made later in the same frame still counts.
    co_await endOfFrame();
    CheckChangeControl(QSystem::instance()->userData.isControlRightHand);
}

void MainUIEvent::Hide() {
    _isShow = false;
    SetShown(pauseBtn, false);
}

void MainUIEvent::VisibleAll(bool visible) {
    // Scaled to nothing instead of switched off: the object stays active, so frame() and the link
    // to the pause screen go on.
    object().setLocalScale(visible ? Vector3::one() : Vector3());
    GUIManager::SetActivePersistent("Top_HUD_InGameView", visible);
}

/// The screen is laid out for the right hand; for the left one its controls change sides.
void MainUIEvent::CheckChangeControl(bool rightHand) {
    // Mirror() works as a toggle, and a second pass would put the controls back. It may therefore
    // run only when the hand has really changed.
    if (rightHand == isRightHand) return;
    isRightHand = rightHand;
    for (const Handle<SceneObject>& control : anchorsRightControl) Mirror(control);
    for (const Handle<SceneObject>& control : anchorsLeftControl) Mirror(control);
    Mirror(cashPos_FarmMode);
    // The perks stand on the side opposite to the playing hand.
    if (perkView) rightHand ? perkView->SetPositionLeft() : perkView->SetPositionRight();
}

void MainUIEvent::Mirror(const Handle<SceneObject>& control) {
    Box* box = control ? control->box() : nullptr;
    if (!box) return;
    // All three are copied before the first change, because the new minimum comes from the old
    // maximum. A control with anchors from 0.75 to 1, pivot 1 and place -40 ends with anchors from
    // 0 to 0.25, pivot 0 and place 40.
    const Vector2 low = box->anchorMin(), high = box->anchorMax(), place = box->anchoredPosition();
    box->setAnchorMin({1 - high.x, low.y});
    box->setAnchorMax({1 - low.x, high.y});
    box->setPivot({1 - box->pivot().x, box->pivot().y});
    box->setAnchoredPosition({-place.x, place.y});
}

/// Only what was there comes back: not every gun has a scope, nor every player a rage or a hologram.
void MainUIEvent::SetControlEnable(bool enable) {
    areControlsHidden = !enable;
    if (enable) {
        for (const Handle<SceneObject>& control : hiddenControls) SetShown(control, true);
        return hiddenControls.clear();
    }
    for (const auto* side : {&anchorsLeftControl, &anchorsRightControl}) {
        for (const Handle<SceneObject>& control : *side) {
            // What is already off isn't noted, so it stays off later. For the same reason hiding
            // twice does no harm to the list: the second pass finds nothing active and adds
            // nothing.
            if (!control || !control->isActiveSelf()) continue;
            control->setActive(false);
            hiddenControls.add(control);
        }
    }
}

/// While all are hidden, it only counts for their return.
void MainUIEvent::ShowControl(const Handle<SceneObject>& control, bool isShown) {
    if (!control) return;
    // Taken out in any case: a control that is now unwanted must not return with the others, and
    // one that is asked for twice must not be listed twice.
    hiddenControls.remove(control);
    if (isShown && areControlsHidden) hiddenControls.add(control);
    control->setActive(isShown && !areControlsHidden);
}

void MainUIEvent::HideObjsToCaptureUI() {
    for (const Handle<SceneObject>& thing : _hideObjsWhenCaptureUI) SetShown(thing, false);
}

void MainUIEvent::ShowObjsWhenCompleteCaptureUI() {
    for (const Handle<SceneObject>& thing : _hideObjsWhenCaptureUI) SetShown(thing, true);
}

void MainUIEvent::ToggleReloadBtn(bool shown) {
    // Goes through ShowControl(), so a call while the controls are hidden takes effect when they
    // return.
    ShowControl(btnReload, shown);
}

void MainUIEvent::OnShowUI(bool pauseScreenShown) {
    const Handle<GunController> gun = playerCtrl ? playerCtrl->gun : nullptr;
    // Without a gun there is no telling which sight to show or hide.
    if (!gun) return;
    pauseScreenShown ? HideTargetPanel(0, gun, 0) : ShowTargetPanel(0, gun);
}

// --- The player has fallen --------------------------------------------------------------------------------

namespace {

/// Seen from behind, the arms would float in the air. Only their meshes go: the gun's clips must play on.
Routine HideArmsUntilShown(Handle<SceneObject> arms, Handle<SceneObject> controls, float delay) {
    List<Handle<Renderer>> meshes = arms->componentsBelow<Renderer>(Include::Inactive);
    // Meshes that were off before are dropped from the list, or the end of this routine would
    // switch them on too.
    meshes.removeWhere([](const Handle<Renderer>& mesh) { return !mesh->isEnabled(); });
    for (const Handle<Renderer>& mesh : meshes) mesh->setEnabled(false);
    while (controls && !controls->isActiveSelf()) co_await nextFrame();
    // The caller passes the time that the camera needs for its way back, so the arms appear when
    // it has arrived. Meshes may vanish during the wait, hence the check below.
    co_await seconds(delay);
    for (const Handle<Renderer>& mesh : meshes) {
        if (mesh) mesh->setEnabled(true);
    }
}

}  // namespace

void MainUIEvent::ToggleDead(bool on, bool hidePlayer, const Handle<SceneObject>& killer) {
    constexpr float kStepBack = 3.5f;
    constexpr float kBackSeconds = 0.5f;
    // Comes before the rest, since HideArmsUntilShown() waits for these controls to be active and
    // would end its wait at once if they still were.
    SetShown(controllUI, !on);
    const Handle<Camera> camera = playerCtrl ? playerCtrl->mainCamera : nullptr;
    if (on) {
        // playerCamPos also marks that the camera has stepped back. Without this check a second
        // call during the same fall would note the moved place as the old one and step back
        // another 3.5.
        if (hidePlayer && camera && !playerCamPos) {
            playerCamPos = camera->object().localPosition();
            camera->object().move({0, 0, -kStepBack});
            if (playerCtrl->hand) start(HideArmsUntilShown(playerCtrl->hand, controllUI, kBackSeconds));
        }
        // Lets go of the trigger for a player who falls while firing.
        OnFireBtnPressEvent(false, playerCtrl);
    } else if (playerCamPos && camera) {
        // Only z is brought back; kSame leaves x and y as they are. The stored place is given up
        // at once, so that the next fall notes a new one.
        moveZCamTween = tweenLocalPosition(&camera->object(), {kSame, kSame, playerCamPos->z}, kBackSeconds);
        playerCamPos.reset();
    }
    // Stopped on rising as well as on falling, or a turn that is still under way would set
    // targetToLook for a player who is up again.
    lookingAtKiller.stop();
    targetToLook = nullptr;
    if (on && killer && playerCtrl) lookingAtKiller = start(LookAtKiller(killer));
}

Routine MainUIEvent::LookAtKiller(Handle<SceneObject> killer) {
    constexpr float kTurnSeconds = 1;
    co_await seconds(1);
    // Either may have gone during the second of waiting.
    if (!killer || !playerCtrl) co_return;
    const Quaternion from = playerCtrl->object().rotation();
    const Quaternion to = Quaternion::lookRotation(killer->position() - playerCtrl->object().position());
    // Both ends of the turn are fixed before it begins, so a killer who walks on is followed only
    // afterwards. After 0.25 seconds the player has made a quarter of the turn.
    for (float time = 0; time < kTurnSeconds && playerCtrl; time += TimeScaleManager::ScaleDeltaTime()) {
        const Quaternion facing = slerp(from, to, time / kTurnSeconds);
        playerCtrl->object().setRotation(facing);
        playerCtrl->destinationRot = facing;  // else the player turns back
        co_await nextFrame();
    }
    // Set last, so that UpdateDeathView() takes over when the turn is done and doesn't pull
    // against it. If the killer has vanished by now, the handle is empty and the view stays.
    targetToLook = killer;
}

void MainUIEvent::UpdateDeathView() {
    // Active controls end the following even if something other than ToggleDead(), which clears
    // targetToLook, has shown them.
    if (!targetToLook || !playerCtrl || !controllUI || controllUI->isActiveSelf()) return;
    const Vector3 way = targetToLook->position() - playerCtrl->object().position();
    // Only the goal is set here, and it is worked out anew in each frame because the killer may
    // move.
    playerCtrl->destinationRot = Quaternion::lookRotation(way);
}

DESCRIBE(MainUIEvent, Component) {
    FIELDS(beeBulletCrosshair, brokenThorArrows, smokingHorizonArrows, brokenThorOverheat);
    FIELDS(aimArea, playerBars, NewHPBar, NewShieldBar, ListSymbol, imgLowHP, tweenLowHPTip, bulletNum,
           ColorDoubleClipSize, DoubleDamageEffect, DoubleCritChangeEffect, AddCritDamageEffect, gunPicIngame,
           btnChangeGun, btnReload, reloadPanel, pauseBtn, controllUI, mainUI, zoomInUI, reloadImg,
           reloadMarks, btn_StopZoomIn, zoomIn_Desc, targetPanel, autoAimPanel, immortalEfx, HealthEffect,
           hitRovivuPanel, killRovivuPanel, hitShieldPanel, targetCrosshairParent, targetCrosshairTemplate,
           TargetAutoAim, missionProgress, rovivuLeft, boss, oldBarGroup, bossHP_RaidBoss_QV2,
           bossHP_FarmMode, ProgressGroupObj, MainProgress, SubProgress1, SubProgress2, beaconHpBar,
           countDown, txt_CountDown, cashPos_FarmMode, txt_CashValue_FarmMode, boostAnger, boostToxic,
           boostExplosive, boostPenetrating, boostAngerRate, consumableGrenade_Quantity,
           consumableCapsule_Quantity, consumablePainkiller_Quantity, consumableGrenade_Btn,
           consumableCapsule_Btn, consumablePainkiller_Btn, howlGroup, HowlProgressBar, HowlButton,
           HowlEffect, txt_HowlTime, blockHowl, RaidBossMulText, endMissionAnim, anchorsRightControl,
           anchorsLeftControl, _hideObjsWhenCaptureUI, effectBehitVenom, effectBehitToad);
    FIELDS(perkView, hologramBtnUI, cheatPanel, backHWMine, sprLowHP, tweenColorList, DoubleClipSizeEffect,
           uiParticle_FarmModeCash, farmModeCashSoundEffect);
    FIELDS(btnFireAR, btnResetAR, ObjsToHideInARBattle, ScanningProgress, ScanningText, DetectPlaneCountdown,
           detectPlaneMinutes, detectPlaneSeconds);
    OPERATIONS(BtnHologramOnClick, ResetBtnOnClick, SwitchBtnFor360Map, SwitchBtnFor360MapV2);
    OPERATIONS(ReloadBtnOnClick, BtnBulletOnClick, BtnChangeGunOnClick, SwitchBtnOnClick, IGMBtnOnClick,
               OnClick_Grenade, OnClick_Capsule, OnClick_Painkiller, BtnHowlOnClick, UseFireSpAb, UseNovaSpAb,
               UseLightningSpAb, BtnCaptureOnClick, OnClickStopZoomIn, BtnZoom, OnClick);
}

}  // namespace QProject
