/*
 * Offers a fallen player another life and carries out the choice. Outside the team raid the panel
 * runs its own count-down, and when that ends the battle is lost. In the raid it mirrors the wait
 * kept by the player object. A purchase goes through ReSpawn, which makes sure that the player is
 * still down, stops the clock, takes the gold and only then revives. The clock flag and the
 * session's flag for frozen zombies are cleared together there, and are set again together if the
 * gold didn't suffice.
 */
#include "flow/battle/ReviveUI.h"

#include <algorithm>

#include "battle/Gameplay.h"
#include "battle/hud/raid/ReviveRaidbossUI.h"
#include "battle/player/PlayerController.h"
#include "battle/player/RaidbossPlayerInfo.h"
#include "battle/scene/objects/BeaconManager.h"
#include "core/TimeScaleManager.h"
#include "core/definitions/GameState.h"
#include "core/definitions/QDefine.h"
#include "core/definitions/TradeFeature.h"
#include "core/system/AdFreeOffer.h"
#include "core/system/FeatureState.h"
#include "core/system/QSystem.h"
#include "core/system/SystemState.h"
#include "core/util/QUtil.h"
#include "data/Player.h"
#include "data/UserData.h"
#include "data/economy/Money.h"
#include "engine/base/Format.h"
#include "engine/base/Text.h"
#include "engine/object/Describe.h"
#include "engine/object/SceneObject.h"
#include "engine/ui/Box.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "meta/offers/ServerConfigManager.h"
#include "services/ads/AdsController.h"
#include "services/analytics/TrackingManager.h"
#include "ui/dialogs/QMessageBox.h"
#include "ui/navigation/GUIManager.h"
#include "zombies/bosses/RaidBossController.h"

namespace QProject {

namespace {

bool IsTeamRaid() {
    return QSystem::instance()->missiontype() == MissionType::RaidBoss;
}

/// None while the player lives, and once the battle is decided.
Handle<PlayerController> FallenPlayer() {
    // Being dead isn't enough: once the game has ended this answers none, so a late click can
    // neither take gold nor revive.
    const QSystem& system = *QSystem::instance();
    const Handle<PlayerController> player = system.state.player;
    return player && player->isDead() && !system.IsGameEnd() ? player : nullptr;
}

}  // namespace

// --- What is shown ----------------------------------------------------------------------------------------

void ReviveUI::started() {
    // Must come before CalculateRevive, which writes this price to the labels. Pay charges the
    // same stored value, so the player pays what was shown.
    price = ServerConfigManager::battleRespawnPrice();
    CalculateRevive();
    isUsingAdsRevive = false;
    curShow = deadCound;
    UpdateReviveSupport();
    const bool needsNoAd = QSystem::instance()->adFree.IsSubscriptionAdsOffer();
    if (const Handle<SceneObject> icon = goBtnVideo->findDeep("VideoIcon"))
        icon->component<Image>()->setSprite(GUIManager::GetSpriteBase(needsNoAd ? "check" : "img_ic_video"));
    // The ordinary offer is set up first in either case, because the raid's panel takes its price
    // text from the label filled above.
    if (!IsTeamRaid()) return;
    normalUI->setActive(false);
    raidbossUI->Show(isRaidbossPause);
}

void ReviveUI::CalculateRevive() {
    priceSP->setText(QUtil::GetStringFormatNum(price));
    raidbossUI->UpdatePrice(priceSP->text());
}

/// A grenade, or some seconds in which nothing hurts.
void ReviveUI::UpdateReviveSupport() {
    constexpr float kSecondsX = -48;
    const bool hasGrenade = ServerConfigManager::isReSpawnUsingGrenades();
    grenadeIcon->setSprite(GUIManager::GetSpriteBase(hasGrenade ? "ItemGra" : "HealthRestore"));
    // Returns before the label is moved: only the text in seconds needs the other place. Its
    // height is kept from the template.
    if (hasGrenade) return grenadeLb->setText("1");
    const int immortal =
        IsTeamRaid() ? int(QDefine::RaidBossShieldTime) : ServerConfigManager::respawnTimeImmortal();
    grenadeLb->object().setLocalPosition({kSecondsX, grenadeLb->object().localPosition().y, 0});
    grenadeLb->setText(format("{0}s", immortal));
}

// --- The count-down ---------------------------------------------------------------------------------------

float ReviveUI::GetTotalTime() const {
    // Without an info for the raid player the panel's own timeAlive serves as the total, so the
    // bar still has something to be measured against.
    const Shared<RaidbossPlayerInfo> info = IsTeamRaid() ? RaidbossPlayerInfo::Of(0) : nullptr;
    return info ? info->RespawnTime : timeAlive;
}

/// In the raid the player's own wait is counted, and its end loses nothing.
void ReviveUI::frame() {
    // The order matters: a paused raid shows nothing new, a raid copies the player's clock, and
    // only the ordinary offer goes on to subtract time and to lose.
    if (isRaidbossPause) return;
    if (IsTeamRaid()) {
        const Handle<PlayerController> player = FallenPlayer();
        if (!player) return;
        currTime = player->respawnCountdownTime;
        return ShowTimeLeft();
    }
    if (!isCheckAutoDie) return;
    // Scaled time is used, so the offer runs slower or faster with the game's own time scale.
    currTime -= TimeScaleManager::ScaleDeltaTime();
    ShowTimeLeft();
    if (currTime > 0) return;
    // This also clears isCheckAutoDie, so the next frame returns early and the battle is lost just
    // once. The message box goes too, as a question still open would have no point any more.
    CancleClick();
    QMessageBox::Hide();
}

void ReviveUI::ShowTimeLeft() {
    const float total = GetTotalTime();
    // With 9.4 of 10 seconds left the share is 0.94, the bar is about 610 of 649 wide and the
    // label reads 10. The last fraction of a second reads 1, not 0. The clamp keeps the bar within
    // its frame, and a total of 0 gives an empty bar instead of a division by zero.
    const float share = total > 0 ? std::clamp(currTime / total, 0.0f, 1.0f) : 0;
    lbTime->setText(toText(int(currTime) + 1));
    timeBack->box().setWidth(share * maxWid);
    raidbossUI->UpdateCountdown(lbTime->text(), share);
}

// --- Another life -----------------------------------------------------------------------------------------

void ReviveUI::OkClick() {
    ReSpawn(!IsTeamRaid() && ServerConfigManager::isReSpawnUsingGrenades(), false);
}

void ReviveUI::VideoClick() {
    // Once set, the flag stays until started() runs again, even if the network is lost before a
    // later click.
    isUsingAdsRevive = isUsingAdsRevive || QSystem::instance()->isNetworkAvailable();
    AdsController::WatchForReward(SEGMENT_ID::RESPAWN, {});
}

/// A second click buys nothing.
void ReviveUI::ReSpawn(bool isUseGrenades, bool isFree) {
    const Handle<PlayerController> player = FallenPlayer();
    // Checked before anything is paid: after the first purchase the player is no longer among the
    // fallen, so a repeated click ends here.
    if (!player) return;
    // Stopped before Pay, so that the time can't run out behind the message about missing gold.
    // Closing that message outside the raid starts it again.
    isCheckAutoDie = isNeedPauseZB() = false;
    if (!isFree && !Pay()) return;

    const QSystem& system = *QSystem::instance();
    Gameplay& battle = *Gameplay::instance();
    if (system.missiontype() == MissionType::Endless) {
        const int wave = battle.GetCurrentWave() + 1;
        isFree ? TrackingManager::RecordCrtWaveRespawnByAds(wave)
               : TrackingManager::RecordCrtWaveRespawnByGold(wave);
    }
    // Outside the raid the frozen zombies are released before the player stands up. The raid never
    // stopped for the fall, so there a purchase only ends the wait.
    if (!IsTeamRaid()) {
        ResumeAllRovivu();
        player->Revive(isUseGrenades);
    } else if (!isFree) {
        reviveCounter += 1;
        player->Respawn(true);
    }
    battle.reviveInBattle += 1;
    if (system.state.SubMissionType == SubMissionType::Pylon) BeaconManager::Revive();
}

bool ReviveUI::Pay() {
    constexpr int kTextTitle = 5262, kTextNoGold = 8003;
    QSystem& system = *QSystem::instance();
    // The exact amount is enough: 10 gold at a price of 10 leaves 0.
    if (User().payMoney >= price) {
        system.money.AddPayMoney(-price, TradeFeature::Respawn);
        if (system.features.isSpentGoldSuccess) TrackingManager::ReviveIncrease();
        return true;
    }
    // Runs later, when the player closes the box, while Pay has already answered false. The panel
    // may be gone by then, hence the handle instead of a plain pointer; in that case only the box
    // is closed.
    const auto countOn = [self = Handle<ReviveUI>(this)] {
        // Nothing thaws the zombies of a raid, which goes on without the player.
        if (self && !IsTeamRaid()) self->isCheckAutoDie = isNeedPauseZB() = true;
        QMessageBox::Hide();
    };
    QMessageBox::Show(QMessageType::OKBtnOnly, QUtil::GetString(kTextTitle), QUtil::GetString(kTextNoGold),
                      countOn, {}, {});
    return false;
}

void ReviveUI::PauseAllRovivu() {
    if (const Handle<Gameplay> battle = Gameplay::instance()) battle->PauseAllRovivu();
}

void ReviveUI::ResumeAllRovivu() {
    if (const Handle<Gameplay> battle = Gameplay::instance()) battle->ResumeAllRovivu();
}

// --- Giving up --------------------------------------------------------------------------------------------

void ReviveUI::CancleClick() {
    if (IsTeamRaid()) return;
    // Cleared before Lose, so that frame() can't give up a second time. Raising deadCound makes it
    // differ from curShow, which keeps the count from the start.
    isCheckAutoDie = false;
    deadCound += 1;
    if (const Handle<Gameplay> battle = Gameplay::instance()) battle->Lose();
}

void ReviveUI::SurrenderClick() {
    constexpr int kTextSurrender = 8028;
    // In the team raid CancleClick returns at once, so only the call to RaidBossController has an
    // effect there. That call doesn't depend on the panel and is made even if the panel is gone.
    const auto surrender = [self = Handle<ReviveUI>(this)] {
        if (self) self->CancleClick();
        RaidBossController::Surrender();
    };
    QMessageBox::Show(QMessageType::Question, "Confirm", QUtil::GetString(kTextSurrender), surrender,
                      QMessageBox::Hide, {});
}

DESCRIBE(ReviveUI, Component) {
    FIELDS(normalUI, raidbossUI, priceSP, lbTime, lbRemaining, timeBack, maxWid, goBtnOk, goBtnCancel,
           goBtnVideo, grenadeIcon, grenadeLb, timeAlive);
    OPERATIONS(OkClick, VideoClick, CancleClick, SurrenderClick, BackClick);
}

}  // namespace QProject
