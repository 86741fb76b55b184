/*
 * Fills the bars and counters shown during a battle: the player's health, shield and ammunition,
 * the progress of the mission, bosses, the beacon and the money of the farm. UpdateUserInterface
 * looks at change flags on the player and his gun and refreshes the matching part, while other
 * methods are told the new values by their callers. Boss bars are copies of a template, made when
 * a boss is first reported and kept in bossHps. The order of that list is also their order down
 * the screen, so adding and removing must keep list and positions in step.
 */
#include <algorithm>
#include <cmath>

#include "battle/Gameplay.h"
#include "battle/hud/MainUIEvent.h"
#include "battle/hud/Shown.h"
#include "battle/hud/gauges/BeaconHpBar.h"
#include "battle/hud/gauges/BossHP.h"
#include "battle/player/PlayerController.h"
#include "battle/weapons/GunController.h"
#include "config/ConfigManager.h"
#include "config/missions/ConfigBattle.h"
#include "config/missions/ConfigMission.h"
#include "config/weapons/ConfigWeapon.h"
#include "core/TimeScaleManager.h"
#include "core/definitions/GUNID.h"
#include "core/sound/SoundManager.h"
#include "core/system/QSystem.h"
#include "core/system/SystemState.h"
#include "core/util/QUtil.h"
#include "data/UserData.h"
#include "data/weapons/Armour.h"
#include "engine/base/Numbers.h"
#include "engine/object/World.h"
#include "engine/sound/SoundSource.h"
#include "engine/tween/TweenComponent.h"
#include "engine/ui/AtlasImage.h"
#include "engine/ui/Bar.h"
#include "engine/ui/Box.h"
#include "engine/ui/Control.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "flow/battle/FarmModeManager.h"
#include "ui/navigation/GUIManager.h"
#include "zombies/RovivuBase.h"

namespace QProject {

namespace {

constexpr int kPointsPerMark = 100;  // of the shield
constexpr float kBossSpacing = 70;
constexpr int kFramesToFlash = 10;

// A whole of 0 or less gives 0 instead of a division by zero. The result has no upper limit, so a
// part larger than the whole gives more than 1.
float ShareOf(double part, double whole) {
    return whole > 0 ? float(part / whole) : 0;
}

}  // namespace

// --- The player -------------------------------------------------------------------------------------------

void MainUIEvent::ActivePlayerBar(bool active) {
    if (!NewHPBar) return;
    SetShown(playerBars, active);
    // Values are filled in when the bars are shown, because they may have changed while hidden.
    if (!active || !playerCtrl) return;
    UpdatePlayerHpBar();
    UpdatePlayerShieldBar();
}

// Needs playerCtrl to be set; callers have to see to that.
void MainUIEvent::UpdatePlayerHpBar() {
    if (NewHPBar) NewHPBar->setValue(ShareOf(playerCtrl->curHP(), playerCtrl->maxHP()));
}

void MainUIEvent::UpdatePlayerShieldBar() {
    if (!NewShieldBar) return;
    const double most = playerCtrl->MaxShield, now = playerCtrl->CurShield();
    SetShown(NewShieldBar, most > 0);
    NewShieldBar->setValue(ShareOf(now, most));
    // Marks stand between full hundreds, none at the end of the bar. A shield of 250 gets 2, at
    // 100 and 200; one of 300 also gets 2, and one of 100 none.
    const int marks = most > kPointsPerMark ? int(std::ceil(most / kPointsPerMark)) - 1 : 0;
    PlaceMarks(ListSymbol, marks, ShareOf(kPointsPerMark, most));
    // Follows PlaceMarks, which switches on every mark in use; this then hides those that the
    // shield no longer exceeds. With 150 left, the mark at 100 stays and the one at 200 goes. The
    // test of the size covers an empty list, to which PlaceMarks adds nothing.
    for (int i = 0; i < marks && i < ListSymbol.size(); ++i)
        ListSymbol[i]->object().setActive(now > (i + 1) * kPointsPerMark);
}

// The first entry is both a mark and the template for the others. Boxes are added as needed and
// afterwards hidden rather than removed, so a smaller shield can reuse them.
void MainUIEvent::PlaceMarks(List<Handle<Box>>& marks, int count, float distance) {
    const Handle<Box> first = marks.empty() ? nullptr : marks.first();
    if (!first) return;
    while (marks.size() < count)
        marks.add(world().copy(&first->object(), first->object().parent())->component<Box>());
    for (int i = 0; i < marks.size(); ++i) {
        marks[i]->object().setActive(i < count);
        // With a parent 200 wide and a distance of 0.4, the marks stand at 80 and 160.
        marks[i]->setAnchoredX(first->parentBox()->width() * distance * float(i + 1));
    }
}

void MainUIEvent::ForceShowDangerWarning(bool show) {
    // At once: somebody who gets free may keep his health for long.
    if (std::exchange(forceShowDangerWarning, show) != show && playerCtrl) UpdateHealth();
}

// Each flag is cleared before its handler runs, so one that is set again meanwhile is kept for the
// next call.
void MainUIEvent::UpdateUserInterface() {
    if (playerCtrl->isChangeHP) {
        playerCtrl->isChangeHP = false;
        UpdateHealth();
    }
    if (playerCtrl->gun && playerCtrl->gun->isChangeBulletNum) {
        playerCtrl->gun->isChangeBulletNum = false;
        UpdateAmmunition();
    }
    if (QSystem::instance()->missiontype() == MissionType::AR) UpdateResetButton();
}

/// For a player who has walked out of the room.
void MainUIEvent::UpdateResetButton() {
    constexpr float kRoom = 50;
    const Handle<Gameplay> battle = Gameplay::instance();
    // Measured from the origin, height included, not from where the player began.
    const bool isFar = playerCtrl->object().position().length() > kRoom;
    SetShown(btnResetAR,
             isFar && battle &&
                 !ConfigManager::instance().configARMission()->IsBonusWave(battle->currWaveBattle + 1));
}

void MainUIEvent::UpdateHealth() {
    constexpr float kLow = 0.3f;
    UpdatePlayerHpBar();
    UpdatePlayerShieldBar();
    const float health = ShareOf(playerCtrl->curHP(), playerCtrl->maxHP());
    // The limit itself counts as low: 30 of 100 warns, 31 does not unless the warning is forced. A
    // maximum of 0 gives a share of 0 and so warns too.
    const bool isLow = health <= kLow || forceShowDangerWarning;
    const Handle<Gameplay> battle = Gameplay::instance();
    if (battle) battle->isPlayerLowHP = isLow;
    const bool isGrowing = battle && battle->specialMissionType == SpecialMissionType::OVER_NURTURED;
    SetShown(imgLowHP, isLow);
    SetShown(tweenLowHPTip, isLow && !isGrowing);  // it speaks of bleeding
    if (!isLow) {
        // Reset before being switched off, so that no blink is left standing halfway. The return
        // also skips the sound and the tweens below.
        for (const Handle<TweenComponent>& blink : tweenColorList) {
            blink->reset();
            blink->setEnabled(false);
        }
        return;
    }
    SoundManager::UpdateSoundHPPlayer(health);
    for (const Handle<TweenComponent>& blink : tweenColorList) {
        blink->setEnabled(true);
        blink->playForward();
        blink->reset();
    }
    // Entry 1 is for health that is really low, entry 0 for a warning that is forced while health
    // is above the limit.
    if (imgLowHP && sprLowHP.size() > 1) imgLowHP->spriteName = sprLowHP[health <= kLow ? 1 : 0];
    if (imgLowHP) playTweens(imgLowHP->object());
    if (tweenLowHPTip) playTweens(*tweenLowHPTip);
}

void MainUIEvent::UpdateAmmunition() {
    const Handle<GunController> gun = playerCtrl->gun;
    SetShown(DoubleClipSizeEffect, gun->IsAddClipSize());
    SetShown(DoubleDamageEffect, gun->IsAddDamage());
    SetShown(DoubleCritChangeEffect, gun->IsAddCritChange());
    SetShown(AddCritDamageEffect, gun->IsAddCritDamage());
    if (bulletNum) {
        bulletNum->color = gun->IsAddClipSize() ? ColorDoubleClipSize : Color::white();
        const std::string right = std::to_string(gun->curBullet());
        // A double gun shows two numbers, the left one first.
        bulletNum->setText(gun->isDoubleGun() ? std::to_string(gun->curBulletLeft()) + "  " + right : right);
    }
    const Handle<QSystem> system = QSystem::instance();
    // Goes on only when the stock holds nothing for this gun and the gun itself reports no bullet
    // left.
    if (system->armour.GetCurBulletGun(gun->gunID) > 0 || !gun->HasNoBulletLeft()) return;
    switch (system->missiontype()) {
        case MissionType::Trial:
        case MissionType::TrialSpecialGun:
        case MissionType::TrialSkin:
        case MissionType::CrossbowEventTrialTarget:
        case MissionType::CrossbowEventTrialRovivu:
            // Trials hand out one more clip and load it at once, so the gun can be tried on
            // without buying.
            system->armour.AddBulletGun(gun->gunID, gun->clipSize);
            gun->DoReload();
            break;
        default:
            // Elsewhere the purchase takes the same way as a press of the button, provided the
            // user has switched it on and some bullets can be bought.
            if (system->userData.isAutoBuyAmmo && system->armour.CheckCanBuySomeBullet(gun->gunID))
                BtnBulletOnClick();
    }
}

void MainUIEvent::UpdatePicGun(int gunId) {
    const Shared<ItemConfig> gun = ConfigManager::instance().configItem()->GetConfigByID(gunId);
    // An unknown gun leaves the earlier picture and number as they are.
    if (!gun) return;
    SetShown(bulletNum, gun->idItem != GUNID::BrokenThor);
    if (gunPicIngame) GUIManager::LoadSpriteGunOrSkin(gunPicIngame, gun->picName);
}

// --- The mission ------------------------------------------------------------------------------------------

void MainUIEvent::SetProgressVisible(bool value) {
    const Handle<QSystem> system = QSystem::instance();
    const bool isFarm = system->missiontype() == MissionType::FarmMode;
    SetShown(cashPos_FarmMode, isFarm);
    if (isFarm && txt_CashValue_FarmMode) txt_CashValue_FarmMode->setText("0");
    const Handle<Gameplay> battle = Gameplay::instance();
    // Without a battle the goal is taken to be ClearTheMap, so progress can be shown before one
    // exists.
    const ChallengeType goal = battle ? battle->challengeChecker.challengeType : ChallengeType::ClearTheMap;
    const bool countsKills =
        goal == ChallengeType::ClearTheMap || goal == ChallengeType::KillRovivuAsMostAsPossible;
    const bool hasScore = system->missiontype() == MissionType::AR;  // in the same place
    const bool isShown = value && countsKills && !isFarm && !hasScore && !system->IsBeaconMode();
    SetShown(missionProgress, isShown);
    SetShown(rovivuLeft, isShown);
    if (!isFarm) SetShown(boss, false);
    // The bar climbs from zero again, whatever it showed before.
    valueCurrentRovivuDestroyed = 0;
}

// The bar runs after the true number of kills instead of jumping to it, and its knob flashes once
// it has caught up. Nothing moves while the bar is hidden or after the game has ended.
void MainUIEvent::UpdateMissionProgress() {
    constexpr float kSecondsForAll = 5;
    const Handle<Gameplay> battle = Gameplay::instance();
    if (!battle || !missionProgress || !missionProgress->object().isActive() ||
        QSystem::instance()->state.isGameEnded)
        return;
    const int total = battle->totalRovivu, killed = battle->currentRovivuDestroyed;
    const Handle<Graphic> thumb =
        missionProgress->knob ? missionProgress->knob->object().component<Graphic>() : nullptr;
    if (valueCurrentRovivuDestroyed < float(killed)) {
        // The speed would fill the whole bar in 5 seconds: with 50 to destroy it gains 10 a
        // second, so 5 kills take half a second to show.
        const float step = float(total) / kSecondsForAll * TimeScaleManager::ScaleDeltaTime();
        valueCurrentRovivuDestroyed = std::min(valueCurrentRovivuDestroyed + step, float(killed));
        // Set back to 20 in each frame of the climb, which leaves the knob white. Afterwards it
        // runs down, and the knob is red from 14 to 10 and again from 4 to 0: two flashes of five
        // frames.
        totalFrameToFlash = 2 * kFramesToFlash;
    } else {
        // Also lets the bar fall at once if the number of kills has become smaller.
        valueCurrentRovivuDestroyed = float(killed);
    }
    const bool isFlashing = totalFrameToFlash > 0;
    if (isFlashing) --totalFrameToFlash;
    const bool isRed = isFlashing && totalFrameToFlash % kFramesToFlash < kFramesToFlash / 2;
    if (thumb) thumb->color = isRed ? Color{1, 0, 0} : Color::white();
    if (total > 0) missionProgress->setValue(valueCurrentRovivuDestroyed / float(total));
    // Kills beyond the total show as 0 left, not as a negative number. The text is set only when
    // that number changes.
    const int left = std::max(total - killed, 0);
    if (left == rovivuLeftShown || !rovivuLeft) return;
    rovivuLeftShown = left;
    rovivuLeft->setText(std::to_string(left));
}

void MainUIEvent::RelaxGame() {
    SetShown(missionProgress, false);
    SetShown(rovivuLeft, false);
    SetShown(boss, false);
}

void MainUIEvent::PlusTimeGift(float seconds) {
    // Gives time back by lowering currentTimeGift, but not below 0: with 5 seconds, 12 becomes 7,
    // while 3 becomes 0 and the other 2 are lost.
    currentTimeGift = std::max(currentTimeGift - seconds, 0.0f);
}

// --- Bosses -----------------------------------------------------------------------------------------------

int MainUIEvent::GetHPBossMul() {
    constexpr int kUsual = 10, kFirstBattles = 100, kBattlesPerStep = 50, kStep = 5;
    const Handle<QSystem> system = QSystem::instance();
    if (system->missiontype() == MissionType::RaidBoss) return kUsual;
    if (system->missiontype() == MissionType::Extreme) return 1;
    const int battle = system->state.curBattleIDSelect;
    if (battle <= kFirstBattles) return kUsual;
    // Rounds up to whole steps of 50 battles: 101 to 150 give 15, and 151 to 200 give 20.
    return (battle - kFirstBattles + kBattlesPerStep - 1) / kBattlesPerStep * kStep + kUsual;
}

Handle<BossHP> MainUIEvent::FindBossHP(const Handle<RovivuBase>& zombie) const {
    for (const Handle<BossHP>& bar : bossHps) {
        if (bar && bar->boss == zombie) return bar;
    }
    return nullptr;
}

Handle<SceneObject> MainUIEvent::bossHP() {
    const Handle<BossHP> first = bossHps.empty() ? nullptr : bossHps.first();
    return first && first->bossHP ? &first->bossHP->object() : nullptr;
}

// A boss without a bar counts as full, here and in GetCurBossRatio.
float MainUIEvent::GetOldBossRatio(const Handle<RovivuBase>& zombie) const {
    const Handle<BossHP> bar = FindBossHP(zombie);
    return bar ? bar->oldBossRatio : 1;
}
float MainUIEvent::GetCurBossRatio(const Handle<RovivuBase>& zombie) const {
    const Handle<BossHP> bar = FindBossHP(zombie);
    return bar ? bar->curBossRatio : 1;
}

void MainUIEvent::ShowBossHp(bool active) {
    SetShown(boss, active);
}

/// The template stays hidden, so that there is one for whatever boss comes.
Handle<BossHP> MainUIEvent::AddNewBossHP(const Handle<RovivuBase>& zombie) {
    const MissionType mission = QSystem::instance()->missiontype();
    Handle<BossHP> original = mission == MissionType::RaidBoss_QV2 ? bossHP_RaidBoss_QV2
                              : mission == MissionType::FarmMode   ? bossHP_FarmMode
                                                                   : nullptr;
    // A mission whose own template is absent from the scene uses the common one.
    if (!original) original = oldBarGroup;
    if (!original) return nullptr;
    original->object().setActive(false);
    const Handle<SceneObject> copy = world().copy(&original->object(), original->object().parent());
    // Each bar stands 70 below the one before. The new one is not yet in bossHps, so the first
    // copy keeps the template's place and the third stands 140 lower.
    copy->setLocalPosition(copy->localPosition() - Vector3{0, kBossSpacing * float(bossHps.size()), 0});
    copy->setActive(true);
    const Handle<BossHP> bar = copy->component<BossHP>();
    bar->bossHpMul = GetHPBossMul();
    bar->SetBoss(zombie);
    // Bars copied from the common template do without this step; those of the two special missions
    // need it after SetBoss.
    if (original != oldBarGroup) bar->SetupHP();
    bossHps.add(bar);
    return bar;
}

void MainUIEvent::UpdateBossHeathBar(const Handle<RovivuBase>& zombie, bool isStart) {
    if (!zombie || zombie->GetRovivuType() == RovivuModel::BossSurgeon)
        return;  // it has three bars of its own
    Handle<BossHP> bar = FindBossHP(zombie);
    // The first report of a boss makes its bar, so nobody has to register one beforehand.
    if (!bar) bar = AddNewBossHP(zombie);
    if (bar) bar->UpdateBossHeathBar(isStart);
}

void MainUIEvent::RemoveBossHp(const Handle<RovivuBase>& zombie) {
    const Handle<BossHP> bar = FindBossHP(zombie);
    if (!bar) return;
    // Bars behind the removed one in the list move up by one place. With bars at 0, -70 and -140,
    // removing the second brings the third to -70, and the next new one again fits at -140. The
    // flag changes after the move, so the removed bar itself stays put.
    bool isAbove = true;
    for (const Handle<BossHP>& other : bossHps) {
        if (!isAbove && other)
            other->object().setLocalPosition(other->object().localPosition() + Vector3{0, kBossSpacing, 0});
        if (other == bar) isAbove = false;
    }
    // Taken off the list before its object is destroyed, so bossHps keeps no entry for it.
    bossHps.remove(bar);
    destroy(Handle<SceneObject>(bar->object()));
}

void MainUIEvent::UpdateBossArmorBar() {
    // Only the first boss has its armour refreshed here, and none while the triple bar is on.
    if (!isShowTripleBar && !bossHps.empty() && bossHps.first()) bossHps.first()->UpdateBossArmorBar();
}

void MainUIEvent::ShowTripleBarProgress(bool active) {
    isShowTripleBar = active;
    // The group is shown for either value; only ProgressGroupObj follows the argument.
    SetShown(boss, true);
    SetShown(ProgressGroupObj, active);
}

void MainUIEvent::NameTripleBar(const std::string& name) {
    if (const Handle<Label> label = ProgressGroupObj ? ProgressGroupObj->componentBelow<Label>() : nullptr)
        label->setText(name);
}

void MainUIEvent::UpdateTripleBar(TripleBarType bar, double currentHp, double totalHp, double oldHp,
                                  bool isStart) {
    const double health = std::max(currentHp, 0.0);
    // Compared after the limit at 0, so further hits on a part already at 0 change nothing. A
    // start is let through even with equal values, to fill the bar for the first time.
    if (!isShowTripleBar || (health == oldHp && !isStart)) return;
    const Handle<ProgressBar>& shown = bar == TripleBarType::Sub1   ? SubProgress1
                                       : bar == TripleBarType::Sub2 ? SubProgress2
                                                                    : MainProgress;
    if (shown) shown->setValue(ShareOf(health, totalHp));
}

void MainUIEvent::ShowBeaconBar(bool isShow) {
    // Compares the object's own switch first, so repeated calls with the same value do nothing.
    if (beaconHpBar && beaconHpBar->object().isActiveSelf() != isShow) SetShown(beaconHpBar, isShow);
}

void MainUIEvent::UpdateBeaconArmorBar(const Shared<Protector>& protector) {
    if (beaconHpBar) beaconHpBar->UpdateBeaconArmorBar(protector);
}

/// Where it begins, the beacon takes the place of a boss.
void MainUIEvent::UpdateBeaconProgress(float current, float total, float old, bool isStart) {
    // The comma puts both calls under the condition. Later reports leave visibility alone and
    // change just the values.
    if (isStart) ShowBossHp(false), ShowBeaconBar(true);
    if (beaconHpBar) beaconHpBar->UpdateBeaconProgress(current, total, old, isStart);
}

void MainUIEvent::UpdateBeaconHpBar(double currentHp, double totalHp, double oldHp, bool isStart) {
    if (isStart) ShowBossHp(false), ShowBeaconBar(true);
    if (beaconHpBar) beaconHpBar->UpdateBossHeathBarV2(currentHp, totalHp, oldHp, isStart);
}

// --- The farm, and a closer look --------------------------------------------------------------------------

void MainUIEvent::UpdateCashFarmMode(float percentHP) {
    constexpr float kCountSeconds = 0.15f;
    const Shared<BattleConfig> battle = FarmModeManager::GetCurBattleConfig();
    if (!battle || !txt_CashValue_FarmMode) return;
    const auto all =
        std::int64_t(roundEven(double(battle->gamemoney) * FarmModeManager::FARMMODE_REWARD_MULTIPLY(), 2));
    // percentHP is a share from 0 to 1 of the health left, and the money grows as it falls: of
    // 1000 with 0.25 left, 750 is earned.
    const std::int64_t earned = all - std::int64_t(float(all) * percentHP);
    if (farmModeCashSoundEffect && QSystem::instance()->userData.isEnableSoundEffect())
        farmModeCashSoundEffect->play();
    if (uiParticle_FarmModeCash) playTweens(uiParticle_FarmModeCash->object());
    const Handle<SceneObject> text = txt_CashValue_FarmMode->object();
    // Ends a count that is still running, so that two do not write to the same label.
    tweenText_Cash.finishOrStop();
    // Sets the scale back to one at the end, so that kicks in quick succession cannot leave the
    // text enlarged. The label may be gone by then, hence the test.
    kickScale(text, Vector3::one() * 1.15f, kCountSeconds).onEnd([text] {
        if (text) text->setLocalScale(Vector3::one());
    });
    // Each step stores the amount shown in totalMoney, and the next count starts from there.
    tweenText_Cash = tweenBetween(Handle<MainUIEvent>(this), double(totalMoney), double(earned),
                                  kCountSeconds, [this](double money) {
                                      totalMoney = std::int64_t(money);
                                      txt_CashValue_FarmMode->setText(QUtil::GetStringFormatNum(totalMoney));
                                  });
}

void MainUIEvent::ShowZoomInRovivu(bool isZoomIn, const std::string& description) {
    constexpr float kTypingSeconds = 0.5f;
    // Hidden first in either direction; it comes back once the whole description has been typed
    // out.
    SetShown(btn_StopZoomIn, false);
    SetShown(mainUI, !isZoomIn);
    SetShown(zoomInUI, isZoomIn);
    if (!zoomIn_Desc) return;
    zoomIn_Desc->setText("");
    if (!isZoomIn) return;
    // Runs in real time, so a slowed game does not slow the typing. The callbacks hold handles of
    // their own to the label and the button.
    tweenText(zoomIn_Desc, description, kTypingSeconds,
              [label = zoomIn_Desc](const std::string& text) { label->setText(text); })
        .ease(Easing::Linear)
        .realTime()
        .onComplete([button = btn_StopZoomIn] { SetShown(button, true); });
}

}  // namespace QProject
