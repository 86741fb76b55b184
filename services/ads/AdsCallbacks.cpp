/*
 * Pays out what a watched ad stands for, and keeps a claim on the device while the ad runs.
 * Opening an ad stores its place and freezes the boosters. Completing it counts the ad, clears the
 * place, grants by a switch over the place and runs the caller's callback a frame later. Closing
 * clears the place as well and lets the boosters go on. The claim is stored text, so it outlasts
 * the game, while the callbacks and the doubled flags are session state.
 */
#include "services/ads/AdsCallbacks.h"

#include "battle/items/BattleItemManager.h"
#include "config/missions/ConfigBattle.h"
#include "config/rewards/ConfigGiftReward.h"
#include "core/CDebug.h"
#include "core/GameDirector.h"
#include "core/Query.h"
#include "core/definitions/ESTForm.h"
#include "data/OneSave.h"
#include "data/Player.h"
#include "data/PlayerPrefs.h"
#include "data/UserData.h"
#include "engine/base/Format.h"
#include "engine/base/Numbers.h"
#include "engine/object/Describe.h"
#include "engine/object/World.h"
#include "engine/routine/Timers.h"
#include "engine/session/Session.h"
#include "flow/battle/ControlResult.h"
#include "flow/battle/FarmModeManager.h"
#include "flow/battle/MissionInfoView.h"
#include "flow/battle/Popup_ReviveView.h"
#include "flow/battle/RaidBossManager_QV2.h"
#include "flow/raid/RaidBoss_QV2_View.h"
#include "meta/daily/DailyBonusGui.h"
#include "meta/gifts/BoxGachaManager.h"
#include "meta/liveops/ELOWheelOfFortuneController.h"
#include "meta/liveops/EventLiveOpsController.h"
#include "meta/quests/DailyQuestManager.h"
#include "meta/quests/QuestManager.h"
#include "meta/quests/screen/DailyQuestPanel.h"
#include "meta/shorttime/EventShortTimeController.h"
#include "meta/shorttime/EventShortTimeEnergyController.h"
#include "meta/supply/SupplyBox.h"
#include "meta/wheels/LuckySpinner.h"
#include "meta/wheels/LuckyWheel.h"
#include "services/ads/AdsRemoteConfig.h"
#include "ui/navigation/GUIManager.h"

namespace QProject {

// The kind of a noted reward is stored by these names, so renaming one makes a claim that was
// stored under the old name unreadable.
DESCRIBE_ENUM(eTypeLuckyGift, GameMoney, PayMoney, Card, Boost, Event, Piece, FarmModeTicket, RaidBossTicket,
              None, BoosterDamage, BoosterAmmo, BoosterCash, GunModule, BoxGacha, ESTEnergy, ELO_SUP_Reward,
              Boost_Toxic, Boost_Explosive, Boost_Penetrating, Boost_Toxic_Time, Boost_Explosive_Time,
              Boost_Penetrating_Time, Consumable_CryoCapsule, Consumable_FragGrenade, Consumable_Painkiller,
              Boost_Combo, Consumable_Combo, WeaponSkin);

namespace {

// Clearing a claim touches only the place. The kind, value and text stay as the last CacheReward
// left them, so they alone don't mean that a reward is owed.
constexpr Stored<std::string> kStoredPlace{"ads_pending"};
constexpr Stored<std::string> kStoredKind{"cache_rewarded_ads_type"};

/// None for an empty text, and for one that names nothing.
template <class Enum>
std::optional<Enum> StoredName(const Stored<std::string>& stored) {
    // The description reads into a 64-bit number whatever the size of the enum, and the cast
    // happens only once the text was recognised.
    std::int64_t value = 0;
    if (!enumOf<Enum>().read(stored.Get(), value, false)) return {};
    return Enum(value);
}

struct AdRequests {
    OrderedMap<SEGMENT_ID, std::function<void()>> callbacks;
};

}  // namespace

// --- What is stored ---------------------------------------------------------------------------------------

std::optional<SEGMENT_ID> AdsCallbacks::AdsPending() {
    return StoredName<SEGMENT_ID>(kStoredPlace);
}

// Given no place, it withdraws the claim.
void AdsCallbacks::SetAdsPending(std::optional<SEGMENT_ID> place) {
    kStoredPlace = toText(place);
    // Saved at once, because a game that ends during the ad has no later chance to write.
    PlayerPrefs::Save();
}

// Doesn't save by itself. It has to run before SetAdsPending, whose save then takes the reward to
// the device together with the place.
void AdsCallbacks::CacheReward(const AdReward& reward) {
    kStoredKind = enumName(reward.type);
    CacheRewardedAdsValue = reward.value;
    CacheRewardedAdsStrValue = reward.text;
}

std::optional<eTypeLuckyGift> AdsCallbacks::CacheRewardedAdsType() {
    return StoredName<eTypeLuckyGift>(kStoredKind);
}

// Holds one callback per place, so a second request for the same place replaces the first.
OrderedMap<SEGMENT_ID, std::function<void()>>& AdsCallbacks::Callback() {
    return sessionState<AdRequests>().callbacks;
}

AdsCallbacks::Doubled& AdsCallbacks::doubled() {
    return sessionState<Doubled>();
}

// --- The course of an ad ----------------------------------------------------------------------------------

void AdsCallbacks::OnRewardedAdsOpened(SEGMENT_ID segmentId, bool isSuccess) {
    if (!isSuccess) return;
    SetAdsPending(segmentId);
    // The freeze and the backup here are the first halves of two pairs. OnAdsClosed ends them with
    // ExtendBoosterTime and ExtendFreeBoost, so a change to one side needs its counterpart.
    BoosterManager::FreezeBoosterTime();
    BattleItemManager::BackupFreeBoost();
}

void AdsCallbacks::OnAdsClosed(SEGMENT_ID /*segId*/) {
    // Also reached when the ad was closed before its end. Without this the next start would offer
    // a reward that wasn't earned. After a completed ad the place is already empty and nothing
    // changes.
    SetAdsPending({});
    BoosterManager::ExtendBoosterTime();
    BattleItemManager::ExtendFreeBoost();
}

// Runs for shown ads and for payouts without one, so whatever is counted here counts both. The
// callback must be registered before the call, as it is looked up at the end.
void AdsCallbacks::OnRewardedVideoAdsCompleted(SEGMENT_ID segId) {
    ELOWheelOfFortuneController::Counter(DailyQuestType::PlayVideo);
    DailyQuestManager::Counter(DailyQuestType::PlayVideo, 1);
    AdsRemoteConfig& flow = AdsController::adsRemoteConfig();
    // The place alone tells the two kinds apart: INTERSTITIAL raises the count of ads without a
    // reward, and other places raise that of rewarded ads.
    segId == SEGMENT_ID::INTERSTITIAL ? flow.CountShowInterstitialAds() : flow.CountShowRewardedAds();
    EventLiveOpsController::Save();
    guarded("the reward of an ad", [&] {
        const OneSave oneSave;
        // Cleared before the grant, so that a grant that throws halfway isn't offered again in
        // full at the next start.
        SetAdsPending({});
        Grant(segId);
    });

    if (!Callback().contains(segId)) return;
    // Copied before the entry is removed, since a reference into the map would dangle. The entry
    // goes before the callback runs, so a callback that asks for the same place again registers a
    // fresh one that nothing here wipes.
    const std::function<void()> callback = Callback().at(segId);
    Callback().remove(segId);
    // An empty function is allowed, being the default of the requests, and calling it would throw.
    if (callback) after(kNoOwner, nextFrame(), callback);
}

// --- The grants -------------------------------------------------------------------------------------------

void AdsCallbacks::Grant(SEGMENT_ID segId) {
    using enum SEGMENT_ID;
    // The event variant of a place shares the grant of the plain one. A new place needs a case
    // here, even if its callback does all the work, or it ends up in the log below.
    switch (segId) {
        case failed_battle:
        case failed_battle_event:
            return OnFailBattleRewarded();
        case battle_result_x2_ca:
        case battle_result_x2_event:
            return OnWinGameRewarded();
        case reward_support_fr_cago:
        case reward_support_fr_event:
            return OnSupplyBoxOpen();
        case reward_spinner_fr:
        case reward_spinner_fr_event:
            return OnLuckySpinnerRewarded();
        case reward_open_box_gacha:
        case reward_open_box_gacha_event:
            return OnOpenGachaBox();
        case raid_boss:
            return OnFireRaidBossByAds();
        case raid_boss_sweep:
            return OnSweepRaidBossByAds();
        case daily_quest_double_reward:
            return OnDoubleRewardDailyQuest();
        case daily_login_double_reward:
            return OnReclaimRewardDailyLogin();
        case farm_mode:
            return FarmModeManager::OnClickStartBattleByAds();
        case farm_mode_sweep:
            return OnSweepHijackByAds();
        case est_energy_refill:
            return EventShortTimeEnergyController::Instance()->OnAdsRewarded();
        case elo_sup_reward:
            return EventLiveOpsController::OnEndWatchAds();
        case revive:
            return OnRevive();
        case free_boost_missioninfo:
        case free_cash_shopbank:
        case free_skin_in_weapon_shop:
        case SPIN_1:
        case SPIN_2:
        case SPIN_3:
            return;  // by their callbacks
        // Nothing is granted, but the ad has been counted and the caller still runs the callback.
        default:
            CDebug::Log(format("Please handle Segment {0}", segId));
    }
}

void AdsCallbacks::OnWinGameRewarded() {
    if (const Handle<ControlResult> result = ControlResult::Instance()) result->DoubleReward();
    // Set even if the result screen is gone, so the flags say that the ad was paid for, not that a
    // screen showed it.
    doubled() = {true, true};
    QuestManager::Counter(QuestType::VideoX2Reward, 0);
}

void AdsCallbacks::OnFailBattleRewarded() {
    if (const Handle<ControlResult> result = ControlResult::Instance())
        result->GiveRewardVideoAdsFailedBattle();
    QuestManager::Counter(QuestType::VideoX2Reward, 0);
}

void AdsCallbacks::OnRevive() {
    // Without an open popup there is nobody to revive and the call does nothing.
    if (const Handle<Popup_ReviveView> popup = world().first<Popup_ReviveView>()) popup->ReviveAndClose();
}

void AdsCallbacks::OnLuckySpinnerRewarded() {
    // During the Bosses event the spin belongs to the event's wheel, which is told by an action
    // event. Otherwise the LuckySpinner turns, if there is one.
    if (EventShortTimeController::IsInSpecialSpace() &&
        EventShortTimeController::Instance()->EventForm() == ESTForm::Bosses) {
        GameDirector::Events().HandleEvent(LuckyWheelActionEvent(Query::Create("SpinAfterAdsWatched")));
    } else if (const Handle<LuckySpinner> spinner = LuckySpinner::Instance()) {
        spinner->Spin(true, false);
    }
}

void AdsCallbacks::OnSupplyBoxOpen() {
    SupplyBox::Instance()->OnWatchAdsDone();
}

void AdsCallbacks::OnOpenGachaBox() {
    BoxGachaManager::OpenGachaBox();
}

void AdsCallbacks::OnFireRaidBossByAds() {
    // The screen does the rest, so nothing happens once it has been left.
    if (const auto screen = RaidBoss_QV2_View::Instance()) screen->OnAdWatched();
}

void AdsCallbacks::OnSweepRaidBossByAds() {
    RaidBossManager_QV2::OnShowPopUpSweep(RaidBossManager_QV2::Payment::Ad);
}

void AdsCallbacks::OnDoubleRewardDailyQuest() {
    DailyQuestPanel::OnAdWatched();
}

void AdsCallbacks::OnReclaimRewardDailyLogin() {
    DailyBonusGui::OnAdWatched();
}

/// The farm's battle pays without being fought.
void AdsCallbacks::OnSweepHijackByAds() {
    FarmModeManager::Sweep(FarmModeManager::Payment::Ad);
    // Comes after the sweep, so that a mission screen that is still open is drawn with the
    // outcome.
    if (const Handle<MissionInfoView> screen = MissionInfoView::instance()) screen->PreRender();
}

}  // namespace QProject
