/*
 * Keeps the farm mode's daily plays, membership and level in one stored record, and runs its
 * battles and sweeps from it. Methods change the record through the reference that
 * UserFarmModeData returns, and Save writes it out. NextPayment tells how a play would be paid. A
 * sweep is charged at once, while a battle is charged in DoneMission and only when won.
 */
#include "flow/battle/FarmModeManager.h"

#include <algorithm>

#include "config/ConfigManager.h"
#include "config/missions/ConfigBattle.h"
#include "config/missions/ConfigFarmMode.h"
#include "config/zombies/ConfigRovivu.h"
#include "core/definitions/GameState.h"
#include "core/system/QSystem.h"
#include "core/system/SystemState.h"
#include "data/MissionList.h"
#include "data/OneSave.h"
#include "data/Player.h"
#include "data/PlayerPrefs.h"
#include "data/Stored.h"
#include "data/UserData.h"
#include "data/economy/Tickets.h"
#include "engine/base/Numbers.h"
#include "engine/object/Describe.h"
#include "engine/settings/Settings.h"
#include "engine/time/Clock.h"
#include "flow/farm/PopUpSweep.h"
#include "flow/map/ControlMapHelper.h"
#include "meta/offers/ServerConfigManager.h"
#include "meta/quests/DailyQuestManager.h"
#include "services/analytics/TrackingManager.h"
#include "zombies/kinds/special/RovivuHumvee.h"

namespace QProject {

DESCRIBE(UserFarmModeData) {
    FIELDS(tickTime_RestartLimit, current_LimitPlay, current_LimitPlay_Ads, currentMission, highestDamage,
           timeStartMembership);
}

namespace {

constexpr StoredRecord<UserFarmModeData> kFarmRecord{FarmModeManager::FARMMODE_PREF_KEY};

std::int64_t NextServerMidnight() {
    return ServerConfigManager::Now().date().addDays(1).ticks();
}

// At least 1 even for an empty table, because std::clamp needs an upper bound that isn't below the
// lower one.
int FarmLevels() {
    return std::max(Tables().configBattleFarmMode()->count(), 1);
}

}  // namespace

// --- The record -------------------------------------------------------------------------------------------

UserFarmModeData& FarmModeManager::UserFarmModeData() {
    const std::string text = PlayerPrefs::GetString(FARMMODE_PREF_KEY);
    if (text.empty() || text == "null") {
        // The type needs its namespace here, as the method of the same name hides it. The plays
        // are set without FreePlaysPerDay: that asks for the membership, which reads this record
        // and would come back here without end while none is stored.
        QProject::UserFarmModeData fresh;
        fresh.tickTime_RestartLimit = NextServerMidnight();
        fresh.current_LimitPlay = fresh.current_LimitPlay_Ads = FARMMODE_MAX_LIMIT_PERDAYS;
        kFarmRecord.Set(fresh);
    }
    return *kFarmRecord;
}

void FarmModeManager::Save() {
    kFarmRecord.Save();
    QSystem::instance()->SaveGameLocal();
}

// Free plays go first, then tickets, and an ad is offered only when both are used up.
FarmModeManager::Payment FarmModeManager::NextPayment() {
    if (UserFarmModeData().current_LimitPlay >= 1) return Payment::FreePlay;
    if (User().hijackTicket >= 1) return Payment::Ticket;
    return UserFarmModeData().current_LimitPlay_Ads >= 1 ? Payment::Ad : Payment::None;
}

// Members get one more free play; the plays for ads stay the same.
int FarmModeManager::FreePlaysPerDay() {
    return FARMMODE_MAX_LIMIT_PERDAYS + (MembershipRemainTime() ? 1 : 0);
}

// The counts are set, not added to, so plays left over from the day before are lost. Moving the
// time on also makes IsNewDay false again.
void FarmModeManager::GenerateNewLimit() {
    auto& record = UserFarmModeData();
    record.current_LimitPlay = FreePlaysPerDay();
    record.current_LimitPlay_Ads = FARMMODE_MAX_LIMIT_PERDAYS;
    record.tickTime_RestartLimit = NextServerMidnight();
    Save();
}

Span FarmModeManager::UntilRenewal() {
    return Span(UserFarmModeData().tickTime_RestartLimit - ServerConfigManager::Now().ticks());
}

// Without the server's time no day counts as new, and the old limits stay in force.
bool FarmModeManager::IsNewDay() {
    return ServerConfigManager::HaveServerTime() && UntilRenewal() <= Span();
}

// Ordinary play uses this too: enrolling, ads and sweeps. A negative limit takes plays away, and
// nothing stops the count at zero, so the caller has to know that one is left.
void FarmModeManager::CheatAddLimitPerDay(int limit, bool adLimit) {
    auto& record = UserFarmModeData();
    (adLimit ? record.current_LimitPlay_Ads : record.current_LimitPlay) += limit;
    Save();
}

void FarmModeManager::CheatAddLevel(int level) {
    UserFarmModeData().currentMission = std::clamp(level, 1, FarmLevels());
    Save();
}

// --- Members ----------------------------------------------------------------------------------------------

std::optional<Span> FarmModeManager::MembershipRemainTime() {
    const std::optional<Date> start = UserFarmModeData().timeStartMembership;
    if (!start) return {};
    const Span left = start->addDays(MEMBERSHIP_DAYS) - ServerConfigManager::Now();
    return left > Span() ? std::optional(left) : std::nullopt;
}

void FarmModeManager::EnrollMembership() {
    if (MembershipRemainTime()) return;
    UserFarmModeData().timeStartMembership = ServerConfigManager::Now();
    // The extra play is given for today right away, since FreePlaysPerDay is applied only at the
    // next renewal. The call also saves the start time set above.
    CheatAddLimitPerDay(1, false);
}

float FarmModeManager::FARMMODE_REWARD_MULTIPLY() {
    return FARMMODE_REWARD_MULTIPLY_BASE + (MembershipRemainTime() ? FARMMODE_REWARD_MULTIPLY_BONUS : 0);
}

float FarmModeManager::FARMMODE_GAMECOUNTDOWN() {
    return FARMMODE_GAMECOUNTDOWN_BASE + (MembershipRemainTime() ? FARMMODE_GAMECOUNTDOWN_BONUS : 0);
}

// --- The level --------------------------------------------------------------------------------------------

Shared<BattleConfig> FarmModeManager::GetCurBattleConfig() {
    // This is the level picked for play, not the one reached in the record.
    const int level = std::clamp(QSystem::instance()->state.current_FarmModeMission, 1, FarmLevels());
    const auto row = Tables().configBattleFarmMode()->GetRecordById(level);
    const auto mission =
        row ? QSystem::instance()->missions.GetMainMissionBattleConfigById(row->battleInfoId) : nullptr;
    if (!mission) return nullptr;
    // A copy, so that the boss and places set below don't change the mission shared with the
    // campaign.
    const auto battle = Shared<BattleConfig>::make(*mission);
    battle->bossID = row->bossId;
    battle->SpawnV2 = 1;
    battle->idPosition = row->idPosition;
    battle->PlayerPos = row->playerPositionId;  // the scene takes its light by it
    return battle;
}

int FarmModeManager::CashTimes(float multiplier) {
    const Shared<BattleConfig> battle = GetCurBattleConfig();
    // The multiplier is a float, so 15 times 1.1 comes out a little above 16.5. Rounding to two
    // places first brings back 16.5, which then goes to the even 16 instead of 17.
    return battle ? toInt(roundEven(roundEven(double(battle->gamemoney) * multiplier, 2))) : 0;
}

ModeBundles FarmModeManager::GetBundlesToDownload() {
    ModeBundles missing;
    // Scenes are gathered for all levels, not only for the picked one.
    for (const auto& row : Tables().configBattleFarmMode()->records)
        ModeBundles::AddIfMissing(missing.scenes, ModeBundles::SceneAt(row->idPosition));
    ModeBundles::AddIfMissing(missing.zombies,
                              Tables().configRovivu()->GetBundleName(int(RovivuModel::Humvee_1)));
    missing.AddCarriedGuns();
    return missing;
}

/// What it costs and what it brings go to the disk together.
void FarmModeManager::Sweep(Payment payment) {
    constexpr int kTextTitle = 101927;
    int cash = CashTimes(FARMMODE_REWARD_MULTIPLY());
    // Leaves before anything is taken when there is no cash to give or no way to pay.
    if (cash <= 0 || payment == Payment::None) return;
    {
        // Lives until the end of this block, so it is gone before the popup opens.
        const OneSave oneSave;
        Booster* booster = User().BoosterManager.DicBooster().find(BoosterType::Cash);
        if (booster && booster->RemainItems >= 1) {
            // The booster adds its share on top, cut down to whole cash: 0.5 of 1235 adds 617. One
            // item is used up for each sweep.
            cash += int(booster->Value * float(cash));
            booster->RemainItems -= 1;
            User().BoosterManager.Save();
        }
        PopUpSweep::Owe(cash, false, kTextTitle);
        if (payment == Payment::Ticket) {
            QSystem::instance()->tickets.AddHijackTicket(-1, false);
            Save();
        } else {
            // A sweep for an ad takes from the ad plays directly, without turning one into a free
            // play first.
            CheatAddLimitPerDay(-1, payment == Payment::Ad);
        }
    }
    PopUpSweep::ShowOwed();
}

// --- Its battle -------------------------------------------------------------------------------------------

void FarmModeManager::OnClickStartBattle_FarmMode() {
    // Nothing is charged here, and without a battle for the level nothing is changed at all.
    const Shared<BattleConfig> battle = GetCurBattleConfig();
    if (!battle) return;
    QSystem& system = *QSystem::instance();
    DailyQuestManager::Counter(DailyQuestType::PlayHijack);
    system.SetMissiontype(MissionType::FarmMode);  // the screen may have closed during an ad
    system.state.playedFarmMode = true;
    system.state.AllZbTypeInBattle = {RovivuModel(Tables().configRovivu()->GetRovivuType(battle->bossID))};
    SetTimeFarmMode();
    ControlMapHelper::ShowBattleNotification();
    TrackingManager::SetFirstPlayData(TrackingManager::FirstPlayType::load_into_mission,
                                      clock().now().ticks());
}

// Turns an ad play into a free one, which DoneMission takes after a win. After a loss it stays, so
// the player can try again without another ad.
void FarmModeManager::OnClickStartBattleByAds() {
    UserFarmModeData().current_LimitPlay_Ads -= 1;
    CheatAddLimitPerDay(1, false);
    OnClickStartBattle_FarmMode();
}

double FarmModeManager::DamageDealt() {
    const Handle<RovivuHumvee> vehicle = RovivuHumvee::HumveeOnMap();
    // The last hit may push the health below zero; counting that as zero keeps the damage within
    // the total. With 1000 in total and -50 left it is 1000.
    return vehicle ? vehicle->totalHP - std::max(vehicle->curTotalHP(), 0.0) : 0;
}

double FarmModeManager::ShareDestroyed() {
    const Handle<RovivuHumvee> vehicle = RovivuHumvee::HumveeOnMap();
    return vehicle && vehicle->totalHP > 0 ? DamageDealt() / vehicle->totalHP : 0;
}

void FarmModeManager::DoneMission(bool isWin) {
    QSystem& system = *QSystem::instance();
    auto& record = UserFarmModeData();
    // Kept after a loss too. The vehicle must still be on the map here, or the damage reads as
    // zero.
    record.highestDamage = std::max(record.highestDamage, DamageDealt());
    if (isWin) {
        // Same order as in NextPayment: a ticket goes only when no free play is left.
        if (record.current_LimitPlay < 1) {
            system.tickets.AddHijackTicket(-1, true);
        } else {
            record.current_LimitPlay -= 1;
        }
        // Winning an earlier level again doesn't move the record: with 5 reached, a win at 3
        // leaves 5 and a win at 5 makes it 6. At the last level it stays there.
        if (system.state.current_FarmModeMission >= record.currentMission)
            record.currentMission = std::min(record.currentMission + 1, FarmLevels());
    }
    Save();
}

}  // namespace QProject
