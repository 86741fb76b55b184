/*
 * Keeps the number of bullets in the clips, stored by gunID, and carries a gun through its reload.
 * CheckAndReload, for an empty clip, or DoReload leads to StartReload, which checks clip, stock
 * and hands before DoReloadAnim asks for the hand movement. ReloadDone later brings the hands to
 * idle, and FinishReload then fills the clip and renews the cards that last for one clip. If the
 * hands are busy when the clip runs empty, the AutoReloadStart routine tries again until they are
 * free.
 */
#include <algorithm>
#include <utility>

#include "battle/Gameplay.h"
#include "battle/hud/MainUIEvent.h"
#include "battle/player/CameraAnim.h"
#include "battle/player/PlayerController.h"
#include "battle/weapons/GunAnimEvent.h"
#include "battle/weapons/GunController.h"
#include "config/cards/ConfigCard.h"
#include "core/definitions/GUNID.h"
#include "core/sound/SoundManager.h"
#include "core/system/QSystem.h"
#include "core/system/SystemState.h"
#include "data/UserData.h"
#include "data/weapons/Armour.h"
#include "engine/animation/ClipPlayer.h"
#include "meta/cards/CardSystemController.h"
#include "meta/cards/CardSystemIngame.h"
#include "meta/cards/effects/ClipCards.h"
#include "meta/events/BuyArrowUI.h"
#include "meta/quests/AchievementV2Manager.h"

namespace QProject {

namespace {

constexpr float kRetryReload = 0.1f;  ///< seconds

/// The hands do something that a reload has to wait for.
bool AreBusy(TwoHandStatus hands) {
    return hands == TwoHandStatus::Reloading || hands == TwoHandStatus::TakeGunDownThrowGrenades ||
           hands == TwoHandStatus::TakeGunDownThrowCapsule ||
           hands == TwoHandStatus::TakeGunDownUsePainkiller || hands == TwoHandStatus::Summon;
}

/// Each bullet costs health.
bool IsCursed() {
    const Handle<Gameplay> battle = Gameplay::instance();
    return battle && battle->specialMissionType == SpecialMissionType::THE_CURSED_BOND;
}

// The entry has to go along with the card: tests such as IsAddDamage ask only whether the gun has
// an entry, not what it holds.
template <class Card>
void EndCard(OrderedMap<int, Handle<Card>>& active, int gun) {
    if (const Handle<Card> card = active.get(gun)) card->Despawn();
    active.remove(gun);
}

template <class Card>
void EndShownCard(OrderedMap<int, Handle<Card>>& active, int gun, CardStat stat) {
    if (active.get(gun)) CardSystemIngame::HideSmallCard(stat, true);
    EndCard(active, gun);
}

/// None when the player has no such card, or when it isn't its turn.
template <class Card>
Handle<Card> StartCard(OrderedMap<int, Handle<Card>>& active, int gun, CardStat stat,
                       const Handle<PlayerController>& player) {
    const Handle<Card> card = CardSystemController::ActiveCard(stat, player).template as<Card>();
    // No entry is made without a card, so the matching bonus stays off for this clip.
    if (card) active.set(gun, card);
    return card;
}

}  // namespace

// --- The clip ---------------------------------------------------------------------------------------------

void GunController::SetCurBullet(int count) {
    dicCurBullet.set(gunID, count);
    isChangeBulletNum = true;
    // In this mission shots are paid for in health, so a full clip restores the main player's
    // health to its maximum. Only a count of exactly clipSize does this; a partly filled clip
    // heals nothing.
    if (IsCursed() && count == clipSize && IsMains()) playerController->SetCurHP(playerController->maxHP());
}

void GunController::SetCurBulletLeft(int count) {
    dicCurBulletLeftGun.set(gunID, count);
    isChangeBulletNum = true;
}

/// Cards put more into a clip than it holds.
bool GunController::IsFullBullets() const {
    return curBullet() >= clipSize && (!isDoubleGun() || curBulletLeft() >= clipSize);
}

// A gun of type BrokenThor never counts as empty here, so neither the automatic reload nor its
// waiting routine acts on it.
bool GunController::HasNoBulletLeft() const {
    return IsEmptyBullets() && !Is(GunType::BrokenThor);
}

void GunController::ResetBullets() {
    SetBullets(clipSize);
}

void GunController::SetBullets(int count) {
    SetCurBullet(count);
    if (isDoubleGun()) SetCurBulletLeft(count);
}

// Leaves at least one bullet: a clip of 30 at rate 0.5 gets 15, but a clip of 6 at rate 0.1 would
// round down to 0 and gets 1.
void GunController::ApplyTheCursedBondEffect(double rate) {
    SetBullets(std::max(int(clipSize * rate), 1));
}

// A full load costs the whole of the health: with 600 health and two clips of 30, each bullet
// costs 10. The lower bound of 1 keeps a clip size of 0 from dividing by zero.
double GunController::decreaseHPByBullet() const {
    if (!IsCursed()) return 0;
    const int bullets = isDoubleGun() ? 2 * clipSize : clipSize;
    return playerController->maxHP() / std::max(bullets, 1);
}

int GunController::Stock() const {
    return QSystem::instance()->armour.GetCurBulletGun(gunID);
}

void GunController::ReAddBullet() {
    for (const auto& [gun, bullets] : dicCurBullet) QSystem::instance()->armour.AddBulletGun(gun, bullets);
}

// --- Reloading starts -------------------------------------------------------------------------------------

void GunController::DoReload() {
    StartReload(true);
}

// isHeard decides only whether an empty stock makes a sound; the conditions for the reload are the
// same either way.
void GunController::StartReload(bool isHeard) {
    const Handle<QSystem> system = QSystem::instance();
    const bool isBullseye = system->missiontype() == MissionType::CrossbowEventTrialBullseye;
    if (isEndBattle || isUltimateShooting || IsFullBullets() || (isBullseye && BuyArrowUI::isShowing()))
        return;
    // Stock matters for the main player alone; others reload without any. The empty click is also
    // held back while the game is paused.
    if (Stock() <= 0 && IsMains()) {
        const bool isPaused =
            system->gameCurState() == GameState::GAME_STATE_IGM || system->state.isSoftPauseGame;
        if (isHeard && !isPaused) SoundManager::GunEmptyReload(this);
        return;
    }
    // The bee shows its last shot before it reloads, unless the player has asked for the reload.
    const bool isFree = IsShooting() || handStatus == TwoHandStatus::SniperZoomIn;
    if (isFree && (!Is(GunType::Bee) || normalReload)) {
        DoReloadAnim();
    } else if (handStatus == TwoHandStatus::Idle && std::exchange(doLastShotAnim, false)) {
        // The flag is cleared only if the hands are idle, since the test stops before the exchange
        // otherwise. A bee still showing its last shot therefore keeps it for the next call.
        DoReloadAnim();
    }
}

void GunController::DoReloadAnim() {
    if (IsMains()) AchievementV2Manager::Counter(Achievement2Type::Reload);
    // A zoomed gun has to leave the zoom first. isZoomReload marks this zoom-out as the start of a
    // reload.
    if (isZoomIn) {
        isZoomReload = true;
        Request(TwoHandStatus::SniperZoomOut);
    } else {
        Request(TwoHandStatus::Reloading);
    }
    PlayReloadSound();
    if (!playerController || !playerController->IsRelatingToMain()) return;
    // Kills are counted from one reload to the next, so the count begins again here.
    if (const Handle<Gameplay> battle = Gameplay::instance()) battle->CountZBDeadAtOneReload = 0;
}

void GunController::CheckAndReload() {
    if (!HasNoBulletLeft() || (IsMains() && Stock() <= 0) || !object().isActive()) return;
    if (gunID == GUNID::BrokenThor) return FillClip();
    if (AreBusy(handStatus)) {
        // One waiting routine is enough; without the check, repeated calls would start a new one
        // each time.
        if (!autoReload.isRunning()) autoReload = start(AutoReloadStart(kRetryReload));
        return;
    }
    if (IsMains() && gunCamAnim && gunCamAnim->IsPlayingAnim("AnimCamShot"))
        PlayCamAnimation(GunAnimIdx::AnimCamShotEnd);
    // Bought before the reload is asked for, so that the new bullets can already be in stock when
    // the clip is filled.
    BuyBullets();
    // The bee gets one more ShootStart instead of a reload. The flag set here is what lets
    // StartReload go ahead once the hands are idle, or lets a second call of this method reach
    // DoReload.
    if (Is(GunType::Bee) && !doLastShotAnim) {
        Request(TwoHandStatus::ShootStart);
        doLastShotAnim = true;
    } else {
        DoReload();
    }
}

/// When the stock runs low and the player wants it bought by itself.
void GunController::BuyBullets() {
    const Handle<QSystem> system = QSystem::instance();
    const Handle<MainUIEvent> screen = MainUIEvent::instance();
    // The purchase looks at the empty clip again.
    if (isBuyingBullets || !screen || !IsMains() || !system->userData.isAutoBuyAmmo) return;
    // With a clip of 30, a stock of 29 leads to a purchase and one of 30 doesn't.
    if (Stock() >= clipSize || !system->armour.CheckCanBuySomeBullet(gunID)) return;
    isBuyingBullets = true;
    screen->BtnBulletOnClick();
    isBuyingBullets = false;
}

// Polls every 0.1 seconds while the hands are busy. The loop also ends when the clip has been
// filled or the stock is gone in the meantime, so both are tested again before the reload.
Routine GunController::AutoReloadStart(float time) {
    co_await seconds(time);
    while (HasNoBulletLeft() && Stock() > 0 && AreBusy(handStatus)) co_await seconds(kRetryReload);
    if (HasNoBulletLeft() && Stock() > 0) DoReload();
}

// For the main player this is the length of the hand's reload animation, 0 if that clip is absent.
// Others, and a gun without hand animation, count as 2 seconds.
float GunController::GetReloadTime() const {
    constexpr float kOfOthers = 2;
    if (!IsMains()) return kOfOthers;
    if (gunID == GUNID::BrokenThor) return 0;
    if (!handAnimation) return kOfOthers;
    const Handle<ClipState> clip = handAnimation->state(ClipName(GunAnimIdx::HandReload));
    return clip ? clip->length() : 0;
}

// --- Reloading ends ---------------------------------------------------------------------------------------

void GunController::ReloadDone() {
    constexpr float kHandsSettle = 0.2f;
    // The clip isn't filled here but in the callback, so cards and ammo change only through the
    // move to idle.
    SetStatusAndPlayAni({TwoHandStatus::Idle, kHandsSettle, [this] { FinishReload(); }});
}

/// The supply has no end: a full clip stays in stock.
void GunController::FillClip() {
    const Handle<QSystem> system = QSystem::instance();
    SetBullets(std::min(clipSize, system->armour.ReloadAmmo(curBullet(), clipSize, gunID)));
    // Stock is read anew after ReloadAmmo has worked on it, and the difference brings it to one
    // clip: with clipSize 30, a stock of 12 gets 18 more and a stock of 90 loses 60.
    system->armour.AddBulletGun(gunID, clipSize - Stock());
}

// Trials and guns of other players just get a full clip, with no stock or clip cards involved.
void GunController::FinishReload() {
    const MissionType mission = QSystem::instance()->missiontype();
    const bool isTrial = mission == MissionType::Trial || mission == MissionType::TrialSkin ||
                         mission == MissionType::TrialSpecialGun;
    if (IsMains() && !isTrial) {
        // The order counts. RenewCards multiplies the bullets that FillClip has put in, and
        // ReCalculateClipSize adds its extra afterwards, so the extra isn't multiplied: a clip of
        // 30, doubled to 60, with 6 more makes 66.
        FillClip();
        RenewCards();
        ReCalculateGunFireRate();
        ReCalculateGunPower();
        ReCalculateClipSize();
        ReCalculateFatal();
    } else {
        ResetBullets();
    }
    if (CardSystemController::ActiveCard(CardStat::BodyShield, playerController) && playerController)
        playerController->ActiveCardShieldUpImmediate();
    if (const Handle<MainUIEvent> screen = MainUIEvent::instance()) {
        screen->ShowTargetPanel(0, this);
        if (screen->reloadPanel) screen->reloadPanel->setActive(false);
    }
    if (!gunAnim) return;
    gunAnim->SetActiveMagEffect(true);
    gunAnim->SetActiveFX(true);
}

void GunController::RenewFirstShotCards() {
    if (DicIsPowerFirstBullet.contains(gunID))
        CardSystemIngame::HideSmallCard(CardStat::PowerFirstBullet, true);
    ActivatePowerFirstBullet();

    // The old card is ended before a new one is asked for, so a gun never holds two, and holds
    // none if no card comes up.
    EndShownCard(DicIsIceBullet, gunID, CardStat::IceBullet);
    StartCard(DicIsIceBullet, gunID, CardStat::IceBullet, playerController);
}

/// Cards that work for one clip.
void GunController::RenewCards() {
    // Hands back the new card or null. The multipliers below are written only for a new card; an
    // old value left behind has no effect, because its use depends on the entry in the table.
    const auto renew = [this](OrderedMap<int, Handle<CardActivity>>& active, CardStat stat) {
        EndShownCard(active, gunID, stat);
        return StartCard(active, gunID, stat, playerController);
    };
    // An awaken value of 0 doubles, 1 triples.
    const auto factor = [](CardStat stat) { return CardSystemController::ActiveCardAwaken(stat) + 2; };
    if (renew(dicIsAddClipSize, CardStat::DoubleClipSize)) {
        multiplyClipSize = factor(CardStat::DoubleClipSize);
        // Both clips of a double gun are set from the right one's count, which FillClip has just
        // made equal to the left's.
        SetBullets(int(multiplyClipSize * curBullet()));
    }
    if (renew(dicIsAddDamage, CardStat::DoubleDamageInClipSize))
        multiplyDamage = factor(CardStat::DoubleDamageInClipSize);
    if (renew(dicIsAddCritChange, CardStat::DoubleCritChangeInClipSize))
        multiplyCritChange = factor(CardStat::DoubleCritChangeInClipSize);
    if (const auto card = renew(dicIsAddCritDamage, CardStat::AddCritDamageInClipSize)) {
        const double awaken = CardSystemController::ActiveCardAwaken(CardStat::AddCritDamageInClipSize);
        // Output0 is a percentage. With 50 and an awaken value of 1 this gives 1, and RollKind
        // then multiplies a critical hit by 3 instead of 2.
        addCritDamage = card->Output0 * 0.01 * (awaken + 1);
    }

    RenewFirstShotCards();
    if (IsIceBullet()) CardSystemController::ActiveCardAwaken(CardStat::IceBullet);
    for (const CardStat stat : {CardStat::PushNearByRovivuAway, CardStat::GravityField, CardStat::FireWall})
        CardSystemController::ActiveCard(stat, playerController);
}

}  // namespace QProject
