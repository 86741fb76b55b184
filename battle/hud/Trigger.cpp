/*
 * Turns the player's input in battle into shots, turns, reloads and changes of guns, and keeps the
 * crosshair in step with the gun. A press only sets a flag in the player's firingData;
 * UpdatePlayerFireData later sees it and calls FireBtnOnClick once the wait between shots is over.
 * Bots go through the same methods, so many steps ask IsMain first. BtnChangeGunOnClick clears
 * _changeGunDone, which blocks the trigger until GunUp or UpdatePlayerFireData sets it again,
 * while pressed remembers a button held in the meantime.
 */
#include <algorithm>
#include <array>
#include <cmath>

#include "battle/Gameplay.h"
#include "battle/bot/PlayerAutoPlay.h"
#include "battle/hud/MainUIEvent.h"
#include "battle/hud/Shown.h"
#include "battle/hud/aim/AutoAimPanel.h"
#include "battle/hud/aim/AutoTargetCrosshair.h"
#include "battle/hud/aim/TargetPanel.h"
#include "battle/hud/developer/GunHUD.h"
#include "battle/player/CameraAnim.h"
#include "battle/player/InputManager.h"
#include "battle/player/PlayerController.h"
#include "battle/scene/CutSceneManager.h"
#include "battle/weapons/GunController.h"
#include "battle/weapons/special/BrokenThorController.h"
#include "config/ConfigManager.h"
#include "config/missions/ConfigBattle.h"
#include "config/positions/ConfigPlayerPosition.h"
#include "core/CDebug.h"
#include "core/TimeScaleManager.h"
#include "core/definitions/GUNID.h"
#include "core/sound/SoundManager.h"
#include "core/system/QSystem.h"
#include "core/system/SystemState.h"
#include "data/UserData.h"
#include "data/economy/Items.h"
#include "data/weapons/Armour.h"
#include "engine/base/Format.h"
#include "engine/base/Log.h"
#include "engine/ui/Image.h"
#include "engine/ui/Pointer.h"
#include "meta/quests/DailyQuestManager.h"
#include "zombies/RovivuBase.h"

namespace QProject {

namespace {

/// Nothing else may happen to the gun meanwhile.
bool IsOccupied(const PlayerController& player) {
    return player.IsActiveSkillExplosiveTouch() || (player.gun && player.gun->isUltimateShooting);
}

}  // namespace

// --- The trigger ------------------------------------------------------------------------------------------

void MainUIEvent::OnFireBtnPressEvent(bool isPressed, const Handle<PlayerController>& player) {
    // Stored before the checks below, so a press during a change of guns isn't lost: GunUp hands
    // it in again.
    if (!player || player->IsMain()) pressed = isPressed;  // a bot's trigger must not fire the player's gun
    const Handle<GunController> gun = player ? player->gun : nullptr;
    if (!gun || !_changeGunDone) return;
    // Letting go is ignored while this skill is active; a press still goes through.
    if (!isPressed && player->IsActiveSkillExplosiveTouch()) return;
    if (!player->IsMain() && !gun->mcAnimator) return;
    const List<Handle<RovivuBase>>& bosses = QSystem::instance()->state.listBosses;
    // Once the first boss is dead, even a press ends in StopShotting below. An empty list counts
    // as a boss that lives.
    const bool isBossDead = !bosses.empty() && bosses.first() && bosses.first()->isDead();
    if (!isBossDead) {
        if (isPressed) {
            player->firingData.isFireBtnPressed = true;
            return;
        }
        tmpGunType = gun->CurrentGunType();
        // A bot holds the trigger until the next shot is due.
        const bool isBot = !player->IsMain() || PlayerAutoPlay::ofMainPlayer()->isAutoPlayBattle;
        // Leaves isFireBtnPressed set, so UpdatePlayerFireData can still fire the shot that is
        // due.
        if (isBot && !player->firingData.IsEnd() && player->autoPlay && player->autoPlay->HoldsTrigger())
            return;
    }
    player->firingData.isFireBtnPressed = false;
    gun->StopShotting();
}

// Moves the firing of one player on by a step. The player must exist and hold a gun, as neither is
// checked here.
void MainUIEvent::UpdatePlayerFireData(const Handle<PlayerController>& player) {
    const Handle<GunController> gun = player->gun;
    if (!_changeGunDone && player->IsMain()) {
        // The old gun is still on its way down. After that the crosshair comes back and the
        // trigger works again.
        if (gun->handStatus == TwoHandStatus::TakeGunDownChangeGun) return;
        ShowTargetPanel(0, gun);
        _changeGunDone = true;
    }
    FiringData& firing = player->firingData;
    // Stands before the checks of trigger and hands, so the wait between shots also runs while the
    // trigger is up or the gun reloads.
    firing.UpdateCountFireRate(player);
    if (!firing.isFireBtnPressed || gun->handStatus == TwoHandStatus::BringGunUp ||
        gun->handStatus == TwoHandStatus::Reloading || gun->handStatus == TwoHandStatus::Summon)
        return;
    const bool isBeamOn = gun->brokenThor && gun->brokenThor->isActive;
    if (gun->canHoldFire && !gun->isShoot3Steps && isBeamOn) firing.SetEnd();  // it shoots in every frame
    if (!firing.IsEnd()) return;
    // Guns that shoot in three steps pass false and other guns that can hold fire pass true. A gun
    // with neither trait gets no shot from here.
    if (gun->isShoot3Steps || gun->canHoldFire) FireBtnOnClick(!gun->isShoot3Steps, player);
}

// Passes a row of checks before it fires. A shot that is refused leaves firingData as it was, so
// the wait doesn't start anew and the next step can try again.
void MainUIEvent::FireBtnOnClick(bool isFirstTime, const Handle<PlayerController>& player) {
    const Handle<GunController> gun = player ? player->gun : nullptr;
    if (!gun) return;
    // Only a bot needs a target; the main player may shoot at nothing.
    const bool hasNoTarget = !player->IsMain() && !(player->autoPlay && player->autoPlay->HasTarget());
    if (QSystem::instance()->state.isGameEnded || hasNoTarget) return gun->StopShotting();
    if (player->SkipsShot(TimeScaleManager::ScaleDeltaTime())) return;
    if (!gun->GunCanFire()) {
        // Bots get no reload and no empty click from here.
        if (player->IsMain()) CannotFireAction();
        return;
    }
    if (moveZCamTween.isActive()) return;
    // Starts the wait for the next shot, now that nothing can refuse this one.
    player->firingData.Reset();
    gun->SetTT();
    player->Fire(isFirstTime);
}

// With bullets left for this gun the clip must be empty or unready, so a reload is tried; with
// none left there is the empty click, but only from idle hands so it doesn't sound over another
// movement.
void MainUIEvent::CannotFireAction() {
    const Handle<QSystem> system = QSystem::instance();
    const Handle<GunController> gun = playerCtrl ? playerCtrl->gun : nullptr;
    if (!gun || gun->isUltimateShooting || system->missiontype() == MissionType::CrossbowEventTrialBullseye)
        return;
    if (system->armour.GetCurBulletGun(gun->gunID) > 0) {
        gun->CheckAndReload();
    } else if (gun->handStatus == TwoHandStatus::Idle) {
        SoundManager::GunBulletEmpty(gun);
    }
}

void MainUIEvent::SimulateFireBtnOnClick() {
    if (playerCtrl) playerCtrl->SimulateFire();
}

void MainUIEvent::StopGunAnimation() {
    if (playerCtrl && playerCtrl->gun) playerCtrl->gun->StopShotting();
}

// Deals a shot that didn't come from the player's gun. other_damage and hitSource carry the damage
// and its source to the methods that work out the hits, so they have to be set before the call;
// hitSource is cleared right after it, so that later shots aren't credited to this shooter.
void MainUIEvent::FireDoneEventByOther(const Handle<PlayerController>& player,
                                       const Handle<SceneObject>& shooter, const Vector3& targetPoint,
                                       double damage, GunType shotType,
                                       const Handle<IDealDamage>& dameDealer) {
    const GameState state = QSystem::instance()->gameCurState();
    if (state != GameState::GAME_STATE_ACTION_PHRASE && state != GameState::GAME_STATE_IGM) return;
    if (!shooter) return;
    other_damage = damage;
    hitSource = shooter;
    ForgetHits();
    Shot shot;
    shot.player = player;
    shot.fromPoint = shooter->position();
    shot.toPoint = targetPoint;
    shot.fromGun = false;
    shot.dameDealer = dameDealer;
    shotType == GunType::ShotGun ? DroneFireDoneShotgun(shot) : FireDoneNormal(shot);
    hitSource = nullptr;
    const Handle<Gameplay> battle = Gameplay::instance();
    if (!battle) return;
    // Nothing in this method sets the flag, so it is read after the shot is dealt. One call adds
    // at most one to the count.
    if (shot.isHitFastCollider) battle->numberOfShootedAmmoOnRovivu += 1;
    battle->IsShoted = true;
}

// --- Aim --------------------------------------------------------------------------------------------------

void MainUIEvent::OnAimDrag(const PointerEvent& event) {
    if (playerCtrl) playerCtrl->NewUpdateCamera(event.movement, SmoothType::SMOOTH_TYPE_NORMAL);
}

void MainUIEvent::BtnZoom() {
    if (playerCtrl && playerCtrl->gun) playerCtrl->gun->SniperZoom();
}

// Takes degrees and sets the other two angles to 0. Like Yaw, it needs playerCtrl, which
// SwitchBtnOnClick checks before any turn.
void MainUIEvent::TurnTo(float yaw) {
    playerCtrl->SetPlayerRotation(Quaternion::euler(0, yaw, 0));
}

float MainUIEvent::Yaw() const {
    return playerCtrl->object().eulerAngles().y;
}

// Picks the way to turn: a fixed round of angles for RailRoad and raid bosses, only the front for
// battles with one direction, and otherwise the three directions set for the scene and the
// player's place in it.
void MainUIEvent::SwitchBtnOnClick() {
    if (!playerCtrl || playerCtrl->IsActiveSkillExplosiveTouch()) return;
    const Handle<QSystem> system = QSystem::instance();
    if (system->state.curSceneID == SceneID::RailRoad || system->missiontype() == MissionType::RaidBoss)
        return SwitchBtnFor360MapV2();
    constexpr int kOneDirection = 2;
    const float yaw = Yaw();
    const Shared<BattleConfig> battle = system->GetConfigByID(system->state.curBattleIDSelect);
    if (battle && battle->SpawnV2 == kOneDirection) {
        if (yaw != 0) TurnTo(0);
        return;
    }
    const auto place = ConfigManager::instance().configPlayerPos()->GetConfigBySceneId(
        int(system->state.curSceneID), system->GetPlayerPosIndex());
    if (!place) return;
    // A finger changes sides. The key also leads back to the front between them.
    if (InputManager::UsesMouse()) return SwitchBtnFor3Dir({place->SwitchL, place->SwitchM, place->SwitchR});
    // Directions of a scene may go on beyond 360 degrees.
    const float left = place->SwitchL, middle = place->SwitchM, right = place->SwitchR;
    // Lifts the yaw into the same range as the directions. With 300, 360 and 420, a yaw of 30 is
    // below 420 - 360 and becomes 390, which is right of the middle, so the player turns to 300.
    const bool isBeyond = (right >= 360 && yaw < right - 360) || (right > 360 && left < 360 && yaw < 180);
    const float turned = isBeyond ? yaw + 360 : yaw;
    CDebug::Log(format(" config.SwitchL {0}  ___ {1}", left, right));
    // Exactly in the middle neither line turns the player.
    if (turned > middle) TurnTo(left);
    if (turned < middle) TurnTo(right);
}

// The yaw is read once, so the first turn can't set off the second.
void MainUIEvent::SwitchBtnFor2Dir(const TurnDirections& directions) {
    const float yaw = Yaw();
    if (yaw > directions.M) TurnTo(directions.L);
    if (yaw < directions.M) TurnTo(directions.R);
}

/// From the middle to either side in turn, and back to it.
void MainUIEvent::SwitchBtnFor3Dir(const TurnDirections& directions) {
    constexpr float kInTheMiddle = 2.5f;
    const auto [left, middle, right] = directions;
    // Brings the yaw to within 180 degrees of the middle, so the comparisons work across 0: with
    // the middle at 360, a yaw of 10 becomes 370.
    const float yaw = middle + deltaAngle(middle, Yaw());
    if (std::abs(yaw - middle) <= kInTheMiddle) return TurnTo(isRotateLeft ? left : right);
    const bool isAtRight = yaw >= (middle + right) / 2;
    // Nearer to the middle than to a side, but not in it: goes on to the side it already leans to.
    // With 0, 90 and 180, a yaw of 80 leads to 0 and one of 100 to 180.
    if (!isAtRight && yaw > (left + middle) / 2) return TurnTo(yaw < middle ? left : right);
    // Remembers the side it comes from, so the next turn from the middle goes to the other one:
    // 180, 90, 0, 90, 180.
    isRotateLeft = isAtRight;
    TurnTo(middle);
}

void MainUIEvent::SwitchBtnFor360Map() {
    constexpr float kQuarter = 90;
    const float yaw = Yaw();
    // Ahead means less than 90 degrees from 0 on either side; at exactly 90 or 270 the player
    // turns to 0.
    const bool looksAhead = yaw < kQuarter || yaw > 360 - kQuarter;
    TurnTo(looksAhead ? 180 : 0);
}

namespace {
// Has to stay in rising order, since both searches below are binary.
constexpr std::array config360Angle = {0, 106, 180, 235};
}

void MainUIEvent::SwitchBtnFor360MapV2() {
    TurnTo(float(config360Angle[std::size_t(GetIndexForLeftRotate(Yaw()))]));
}

// Finds the next angle to the left, at least 15 degrees away so that a tiny turn is skipped. From
// 180 it searches below 165 and gives 106; from 120 it skips 106 and gives 0. From 0 the search
// wraps to 345 and gives 235.
int MainUIEvent::GetIndexForLeftRotate(float yaw) {
    constexpr int kNearlyThere = 15;
    int from = int(yaw) - kNearlyThere;
    if (from < 1) from += 360;
    const auto notBelow = std::ranges::lower_bound(config360Angle, from);
    return std::max(int(notBelow - config360Angle.begin()) - 1, 0);
}

// Finds the first angle above the yaw: 106 leads to 180, and beyond 235 it wraps to index 0.
int MainUIEvent::GetIndexForRightRotate(float yaw) {
    const auto above = std::ranges::upper_bound(config360Angle, int(yaw) % 360);
    return above == config360Angle.end() ? 0 : int(above - config360Angle.begin());
}

// --- Bullets ----------------------------------------------------------------------------------------------

bool MainUIEvent::Reload() {
    const Handle<GunController> gun = playerCtrl ? playerCtrl->gun : nullptr;
    if (!gun) return false;
    const Handle<QSystem> system = QSystem::instance();
    // Buys when the bullets left don't exceed one clip: with a clip of 30, at 30 but not at 31.
    // This stands before IsOccupied, so bullets are bought even if the reload is then refused.
    if (gun->clipSize >= system->armour.GetCurBulletGun(gun->gunID) && system->userData.isAutoBuyAmmo &&
        system->armour.CheckCanBuySomeBullet(gun->gunID))
        BtnBulletOnClick();
    if (IsOccupied(*playerCtrl)) return false;
    gun->SetupNormalReload();
    gun->DoReload();
    return true;
}

void MainUIEvent::ReloadBtnOnClick() {
    if (Reload()) CDebug::Log("reload ReloadBtnOnClick");
}

void MainUIEvent::AutoPlayReloadBtnOnClick() {
    Reload();
}

void MainUIEvent::OnReleaseReload() {
    CDebug::Log("reload release");
}

// Compares the count before and after, so the quest counters and the reload follow only when
// bullets really came in.
void MainUIEvent::BtnBulletOnClick() {
    const Handle<GunController> gun = playerCtrl ? playerCtrl->gun : nullptr;
    if (!gun || gun->Is(GunType::BrokenThor)) return;
    const Handle<QSystem> system = QSystem::instance();
    const int before = system->armour.GetCurBulletGun(gun->gunID);
    system->armour.BuySomeBullet(gun->gunID);
    if (system->armour.GetCurBulletGun(gun->gunID) == before) return;  // there is nothing to buy for this gun
    DailyQuestManager::Counter(DailyQuestType::BuyBulletInBattle, 1);
    DailyQuestManager::BattleShots().BoughtBullets = true;
    gun->isChangeBulletNum = true;
    gun->CheckAndReload();
}

// --- Change of guns ---------------------------------------------------------------------------------------

bool MainUIEvent::CanChangeGun() {
    const Handle<QSystem> system = QSystem::instance();
    switch (system->missiontype()) {
        case MissionType::Trial:
        case MissionType::TrialSpecialGun:
        case MissionType::TrialSkin:
        case MissionType::Challenge:
        case MissionType::CrossbowEventTrialTarget:
        case MissionType::CrossbowEventTrialRovivu:
        case MissionType::CrossbowEventTrialBullseye:
        case MissionType::Extreme:
            return false;
        default:
            // With a single item equipped there is nothing to change to.
            return system->userData.EquipedItems().size() > 1;
    }
}

void MainUIEvent::BtnChangeGunOnClick() {
    if (!playerCtrl || !playerCtrl->gun || IsOccupied(*playerCtrl) || !CanChangeGun()) return;
    // A refused change leaves the howl running and the trigger working, because both are touched
    // only afterwards.
    if (!playerCtrl->gun->ChangeGun()) return;
    StopHowl();
    _changeGunDone = false;
}

// The order matters: ChangeGun reads hasHowlDamage, and OnFireBtnPressEvent would return early if
// _changeGunDone were still false.
void MainUIEvent::GunUp(const Handle<PlayerController>& player) {
    _changeGunDone = true;
    hasHowlDamage = player && player->gun && player->gun->skin.hasHowlDamage;
    ChangeGun(player);
    OnFireBtnPressEvent(pressed, player);  // a button that is still held fires on
}

void MainUIEvent::ChangeGun(const Handle<PlayerController>& player) {
    if (!player || !player->gun) return;
    ActiveHowlSkillGroup(hasHowlDamage && !blockHowl);
    // Runs after hasHowlDamage is known for the new gun: without the skill the charge is dropped,
    // and a charge that is running keeps its share.
    RenewHowl();
    if (player->gun->IsBlasterGun()) player->gun->BlasterPlaySoundIdle(true);
    if (player->cameraAnim) player->cameraAnim->Stop(false);
    if (gunHUD) gunHUD->OnGunChange();
}

// --- The crosshair ----------------------------------------------------------------------------------------

void MainUIEvent::ShowTargetPanel(float delay, const Handle<GunController>& gun) {
    if (object().isActive()) ChangeTargetPanel(true, delay, gun, 0);
}

// Unlike ShowTargetPanel this also works while the screen is inactive. A time above 0 fills the
// reload ring for that long.
void MainUIEvent::HideTargetPanel(float delay, const Handle<GunController>& gun, float time) {
    ChangeTargetPanel(false, delay, gun, time);
}

void MainUIEvent::ChangeTargetPanel(bool shown, float delay, const Handle<GunController>& gun, float time) {
    const Handle<Gameplay> battle = Gameplay::instance();
    // Once the battle is won or lost, the crosshair stays as it is.
    if (!gun || QSystem::instance()->state.isWin || (battle && battle->Showlosegame)) return;
    // Without a delay the change is done before the call returns.
    delay > 0 ? void(start(SetTargetPanelAfter(shown, delay, gun, time))) : SetTargetPanel(shown, *gun, time);
}

// Takes the gun's Handle by value, since a reference might not outlast the wait, and checks it
// again afterwards.
Routine MainUIEvent::SetTargetPanelAfter(bool shown, float delay, Handle<GunController> gun, float time) {
    co_await seconds(delay);
    if (gun) SetTargetPanel(shown, *gun, time);
}

void MainUIEvent::SetTargetPanel(bool shown, GunController& gun, float time) {
    const Handle<PlayerController> player = gun.playerController;
    // Stands before the check for the main player because the line belongs to each gun, not to the
    // screen.
    SetShown(gun.directionLineForCrossbow,
             shown && gun.gunID == GUNID::Crossbow001 && !CutSceneManager::isPlayingCutScene());
    if (!player || !player->IsMain()) return;  // there is one crosshair, and it isn't that of team-mates
    if (shown) {
        UpdateGunTypeForPlayer(player);
        UpdateTaget(&gun);
        // The crosshair and the reload ring exclude each other, so showing one stops and hides the
        // other.
        reloadTweener.stop();
        SetShown(reloadPanel, false);
        return;
    }
    if (targetPanel) targetPanel->DisableAll();
    SetShown(autoAimPanel, false);
    if (time > 0) ReloadCrosshairAnim(time);
}

// Divides the ring by the bullets of a clip, within limits: a clip of 30 gives 30 parts and 29
// marks, a clip of 100 gives 40 parts, and a clip of 1 or no gun gives 5.
Tween MainUIEvent::ReloadCrosshairAnim(float time) {
    constexpr int kFewest = 5, kMost = 40;
    const Handle<GunController> gun = playerCtrl ? playerCtrl->gun : nullptr;
    const int parts = std::clamp(gun ? gun->clipSize : 0, kFewest, kMost);
    PlaceMarks(reloadMarks, parts - 1, 1 / float(parts));
    SetShown(reloadPanel, true);
    reloadTweener.stop();
    if (reloadImg) {
        reloadImg->setFillAmount(0);
        reloadTweener =
            tweenValue(reloadImg, &Image::fillAmount, &Image::setFillAmount, 1, time).ease(Easing::InSine);
    }
    return reloadTweener;
}

void MainUIEvent::UpdateGunTypeForPlayer(const Handle<PlayerController>& player) {
    if (!player || !player->IsMain() || !targetPanel) return;
    // Falls back on the default gun when the player's gun has no config, and changes nothing if
    // that is missing too.
    Shared<UpgradeWeaponRecord> gun = player->gun ? player->gun->gunConfig : nullptr;
    if (!gun) gun = QSystem::instance()->items.GetDefaultGun();
    if (!gun) return;
    const GunType type = GunType(gun->gunType);
    SetShown(autoAimPanel, type == GunType::AutoAim);
    // The auto-aim panel takes the place of the ordinary crosshair, so the two are never set up
    // together here.
    if (type == GunType::AutoAim) return targetPanel->DisableAll();
    const bool isBlaster = type == GunType::Blaster;
    targetPanel->SetTypeTarget(gun, isBlaster, isBlaster ? eTypeTarget::Crosshair : eTypeTarget::FiveUp);
    if (isBlaster) targetPanel->ActiveSpecialBorder(true);
    if (type != GunType::RocketLauncher && player->autoAimManager) player->autoAimManager->VisibleAllTarget();
}

void MainUIEvent::UpdateTaget(const Handle<GunController>& gun) {
    constexpr float kRadius = 3.5f;  // on the screen
    if (!gun || QSystem::instance()->state.curSceneID == SceneID::Map) return;
    const float radius = gun->curRadius * kRadius;
    // A radius that isn't a number is logged and goes no further, so the crosshair keeps its last
    // size.
    if (std::isnan(radius)) {
        log::error(format("Wrong calculation !!! {0} : {1} : {2} : {3}", gun->curAccuracy, gun->minAccuracy,
                          gun->maxAccuracy, gun->curRadius));
        return;
    }
    if (!targetPanel || !gun->playerController || !gun->playerController->IsMain()) return;
    // The sign tells the panel that the beam is on: a curRadius of 10 gives 35, or -35 with the
    // beam.
    targetPanel->UpdateAccuracy(gun->brokenThor && gun->brokenThor->isActive ? -radius : radius);
}

}  // namespace QProject
