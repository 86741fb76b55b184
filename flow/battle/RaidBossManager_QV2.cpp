/*
 * Runs the raid boss mode: which boss is on offer and for how long, the plays left, the damage and
 * milestones of a battle, the pay, the raid pass and the bundles needed. All of it works on one
 * shared State and on today's raid in the system state, both filled by Init(), which has to come
 * before anything that reads the raid. The record lives in State and is copied as JSON into the
 * user data by WriteRecord(); Save() also stores the game. In battle, SetUpMileStone() sets the
 * size of a milestone, CountDamage() adds the hits up, and SaveHighestDamage() keeps the result.
 */
#include "flow/battle/RaidBossManager_QV2.h"

#include <algorithm>

#include "config/ConfigManager.h"
#include "config/missions/ConfigLoadScene.h"
#include "config/passes/ConfigRaidPass.h"
#include "config/raidboss/ConfigRaidboss.h"
#include "config/weapons/ConfigWeapon.h"
#include "core/CDebug.h"
#include "core/definitions/QDefine.h"
#include "core/system/QSystem.h"
#include "core/system/SystemState.h"
#include "core/util/QUtil.h"
#include "data/OneSave.h"
#include "data/Player.h"
#include "data/UserData.h"
#include "data/economy/Tickets.h"
#include "engine/base/Log.h"
#include "engine/base/Text.h"
#include "engine/object/Describe.h"
#include "engine/object/SceneObject.h"
#include "engine/object/ValueTypes.h"
#include "engine/settings/Settings.h"
#include "engine/time/Clock.h"
#include "flow/farm/PopUpSweep.h"
#include "flow/raid/RaidBoss_QV2_View.h"
#include "flow/tower/ModeBundles.h"
#include "meta/offers/ServerConfigManager.h"
#include "meta/passes/EventID.h"
#include "meta/passes/PassSystem.h"
#include "net/bundles/DownloadManager.h"
#include "net/commands/Replies.h"
#include "net/commands/ServerCommands.h"
#include "ui/navigation/GUIManager.h"
#include "zombies/RovivuBase.h"

namespace QProject {

// The lst_ fields run side by side: the same position in each belongs to the same boss. An entry
// must therefore not be removed or moved in one list alone.
DESCRIBE(RaidBossSaveData_QV2) {
    FIELDS(configId, current_RaidBoss_Id, current_RaidBoss_mileStone, raidBoss_Limit_Perday,
           raidBoss_Limit_Ads_Perday, raidBoss_StartTimeTicks, timeGenerateNewBoss, current_Boss_Index,
           lst_Boss_Id, lst_Highest_Damage, lst_LastBattle_Damage, lst_BossMileStone);
}
using ClaimedRaidRewards = RaidBossManager_QV2::ClaimedRewards;
DESCRIBE(ClaimedRaidRewards) {
    FIELDS(Item1, Item2);
}

namespace {

// Claims already stored are found under this name, so changing it would lose them.
constexpr StoredRecord<List<ClaimedRaidRewards>> kClaimedRaidRewards{"raidpass_listclaimed_reward"};

// Returns a reference, so assigning to the call replaces the raid in the system state. It is null
// until a raid has been found or generated.
Shared<RaidbossRecord>& TodaysRaid() {
    return QSystem::instance()->state.raidbossInfo;
}

// Only grows a list: 3 entries against a size of 5 gain two zeros, while a longer list stays as it
// is.
template <class Number>
void FillWithZeros(List<Number>& numbers, int size) {
    while (numbers.size() < size) numbers.add(0);
}

}  // namespace

// The second time is copied from the first, which relies on the start time being declared earlier
// in the class. As both are the present moment, a new record's boss is due for replacement
// straight away.
RaidBossSaveData_QV2::RaidBossSaveData_QV2()
    : raidBoss_StartTimeTicks(clock().now().ticks()), timeGenerateNewBoss(raidBoss_StartTimeTicks) {}

std::string RaidBossSaveData_QV2::ToJsonString() const {
    return toJsonText(*this);
}

// --- The record -------------------------------------------------------------------------------------------

void RaidBossManager_QV2::Init() {
    State& raid = Instance();
    ReadRecord();
    // The record keeps only the id; the raid's data come fresh from the table on each start.
    TodaysRaid() = Tables().configRaidboss()->GetRecordById(raid.record.configId);
    if (!TodaysRaid()) GenerateNewBoss(false);  // a new player, or a boss that has left the table
    // Still null only if the table is empty. The State then keeps its former index and damages.
    if (!TodaysRaid()) return;
    // Must come before the lookups below: it makes sure the boss has a position and that each list
    // reaches that far.
    AddEntriesOfBoss();
    raid.indexCurrentBoss = raid.record.lst_Boss_Id.indexOf(TodaysRaid()->bossId);
    raid.highestDamage = raid.record.lst_Highest_Damage[raid.indexCurrentBoss];
    raid.lastBattleDamage = raid.record.lst_LastBattle_Damage[raid.indexCurrentBoss];
}

/// A text that can't be read must not close the raid for good.
void RaidBossManager_QV2::ReadRecord() {
    std::optional<RaidBossSaveData_QV2> stored;
    guarded("the record of the raids",
            [&] { stored = fromJsonText<RaidBossSaveData_QV2>(User().raidBoss_SaveData_QV2); });
    // A failed reading leaves `stored` empty and a new record takes over. The text in the user
    // data is not replaced until the next WriteRecord().
    Instance().record = stored.value_or(RaidBossSaveData_QV2());
}

// Changes the user data in memory only. Callers that need the record to last call Save(), or leave
// the storing to a later save of the game.
void RaidBossManager_QV2::WriteRecord() {
    User().raidBoss_SaveData_QV2 = Instance().record.ToJsonString();
}

void RaidBossManager_QV2::Save() {
    WriteRecord();
    QSystem::instance()->SaveGameLocal();
}

/// Older records lack the milestones.
void RaidBossManager_QV2::AddEntriesOfBoss() {
    RaidBossSaveData_QV2& record = Instance().record;
    // Needs a raid to be set. New bosses go to the end, so positions handed out earlier remain
    // valid.
    const std::int64_t boss = TodaysRaid()->bossId;
    if (!record.lst_Boss_Id.contains(boss)) record.lst_Boss_Id.add(boss);
    FillWithZeros(record.lst_Highest_Damage, record.lst_Boss_Id.size());
    FillWithZeros(record.lst_LastBattle_Damage, record.lst_Boss_Id.size());
    FillWithZeros(record.lst_BossMileStone, record.lst_Boss_Id.size());
}

// --- The boss of the day ----------------------------------------------------------------------------------

void RaidBossManager_QV2::GenerateNewBoss(bool refreshView) {
    const Shared<ConfigRaidboss> raids = Tables().configRaidboss();
    if (raids->isEmpty()) return log::error("The table of raids is empty");
    RaidBossSaveData_QV2& record = Instance().record;
    // Holds the raid to offer next, not the present one, and as a reference it writes straight
    // into the record. With 4 raids and a value of 3, raid 3 is offered and 0 is noted for next
    // time.
    int& next = record.current_Boss_Index;
    // The table may have become shorter since the record was stored.
    if (next < 0 || next >= raids->count()) next = 0;
    TodaysRaid() = raids->GetBossByIndexConfig(next);
    next = (next + 1) % raids->count();

    const Date now = ServerConfigManager::Now();
    // Midnight after the present day by the server's clock: a boss generated at 15:00 lasts nine
    // hours. It is set before Offer(), which saves the record.
    record.timeGenerateNewBoss = now.date().ticks() + Span::kPerDay;
    Offer(QDefine::RAIDBOSS_QV2_LIMIT_PLAY_PERDAY);
    // Init() passes false, as it is only loading the data a view would show.
    if (refreshView) GUIManager::RefreshView(RaidBoss_QV2_View::kScreen);
}

void RaidBossManager_QV2::GenerateBossByIndex(int index) {
    // Offer() reads today's raid and saves the whole record, so both have to be loaded first.
    Init();
    if (!TodaysRaid()) return;
    const int last = Tables().configRaidboss()->count() - 1;
    Instance().record.current_Boss_Index = index >= 0 && index < last ? index : 0;
    Offer(TodaysRaid()->limitPerDay);
    GUIManager::RefreshView(RaidBoss_QV2_View::kScreen);
}

// Writes today's raid into the record as freshly begun, so the raid must be set beforehand. Plays
// by the daily limit and plays by advertisement both start from the same number.
void RaidBossManager_QV2::Offer(int plays) {
    RaidBossSaveData_QV2& record = Instance().record;
    record.configId = TodaysRaid()->id;
    record.current_RaidBoss_Id = TodaysRaid()->bossId;
    record.current_RaidBoss_mileStone = 0;
    record.raidBoss_StartTimeTicks = ServerConfigManager::Now().ticks();
    record.raidBoss_Limit_Perday = record.raidBoss_Limit_Ads_Perday = plays;
    AddEntriesOfBoss();
    ResetMileStones();
    Save();
}

std::int64_t RaidBossManager_QV2::GetCurrentRemainTime_RaidBoss() {
    const std::int64_t left = Instance().record.timeGenerateNewBoss - ServerConfigManager::Now().ticks();
    // Asking for the time is also what replaces an expired boss. The call that does so still
    // returns the old value of zero or less; the next call gives the new boss's time.
    if (left <= 0) GenerateNewBoss(true);
    return left;
}

std::optional<SceneID> RaidBossManager_QV2::CurrentScene() {
    return TodaysRaid() ? std::optional(TodaysRaid()->scene) : std::nullopt;
}

int RaidBossManager_QV2::GetMileStoneCurrentBoss() {
    const List<int>& best = Instance().record.lst_BossMileStone;
    // A position beyond the list, as before any raid was recorded, counts as no milestone.
    return indexCurrentBoss() < best.size() ? best[indexCurrentBoss()] : 0;
}

// --- Plays ------------------------------------------------------------------------------------------------

void RaidBossManager_QV2::SpendPlay(Payment payment, float destroyTime) {
    RaidBossSaveData_QV2& record = Instance().record;
    const bool isAny = payment == Payment::Any;
    // Any takes a daily play first, then a ticket, and an advertisement play last. With 2 daily
    // plays left it leaves 1; with none left and a ticket in hand, the ticket goes. Another
    // payment goes straight to the advertisement count. No count is held at zero here, so the
    // caller must have made sure that a play is left.
    if (isAny && record.raidBoss_Limit_Perday >= 1) {
        record.raidBoss_Limit_Perday -= 1;
    } else if (!isAny || User().raidBossTicket < 1) {
        record.raidBoss_Limit_Ads_Perday -= 1;
    } else {
        QSystem::instance()->tickets.AddRaidBossTicket(-1, false, destroyTime);
    }
}

void RaidBossManager_QV2::StartRaidBossMission(Payment payment) {
    constexpr float kTicketTextSeconds = 0.5f;
    // ResetMileStones() does not touch the total, so it is cleared separately here.
    Instance().totalDamage = 0;
    startCountDown() = false;
    QSystem::instance()->state.playedRaidBoss = true;
    SpendPlay(payment, kTicketTextSeconds);
    ResetMileStones();
    // The spent play is stored at the start, so leaving the battle early does not give it back.
    Save();
}

/// What the popup owes and the play that paid for it are stored together.
void RaidBossManager_QV2::OnShowPopUpSweep(Payment payment) {
    constexpr int kTextTitle = 101909;
    constexpr float kTicketTextSeconds = 2;
    {
        // Lives until the closing brace, so the debt, the spent play and the pass progress fall
        // under it, and it is gone before the popup opens.
        const OneSave oneSave;
        // Pays for the best milestone reached with this boss, since no battle is fought. The
        // fraction of the sum is cut off.
        PopUpSweep::Owe(int(CalculateCashReward(true)), true, kTextTitle);
        SpendPlay(payment, kTicketTextSeconds);
        // SpendPlay() changes only the record in memory; without this line the save inside
        // IncreaseRaidPassEXP() would store the old count.
        WriteRecord();
        IncreaseRaidPassEXP();
    }
    PopUpSweep::ShowOwed();
    if (action_SweepComplete()) action_SweepComplete()();
}

void RaidBossManager_QV2::CheatAddLimitPerDay(int limitAmount) {
    Init();  // or an empty record would take the stored one's place
    Instance().record.raidBoss_Limit_Perday += limitAmount;
    Save();
}

void RaidBossManager_QV2::CheatAddLimitAdsPerDay(int limitAmount) {
    Init();
    Instance().record.raidBoss_Limit_Ads_Perday += limitAmount;
    Save();
}

// --- The battle -------------------------------------------------------------------------------------------

void RaidBossManager_QV2::ResetMileStones() {
    State& raid = Instance();
    // A milestone size of 0 means that it is not known yet. CountDamage() and MileStonePercent()
    // both test for that.
    raid.current_Damage_MileStone = raid.damage_PerMilestone = 0;
    raid.bossMilestone_inBattle = 0;
    // Reads today's raid without a check, so callers must have one set.
    raid.raidBoss_TimeCountDown = TodaysRaid()->battleTime;
}

float RaidBossManager_QV2::RaidbossRatio() {
    const float whole = TodaysRaid() ? TodaysRaid()->battleTime : 0;
    // 30 seconds left of 120 give 0.25. Without a raid or a battle time the answer is 1, which
    // also avoids dividing by zero.
    return whole > 0 ? raidBoss_TimeCountDown() / whole : 1;
}

void RaidBossManager_QV2::SetUpMileStone(double damageMileStone, const Handle<RovivuBase>& raidBoss) {
    Instance().current_Damage_MileStone = damageMileStone;
    Instance()._currentRaidBoss = raidBoss;  // the last battle's may still lie in its pool
}

/// Until the bar has said how much a milestone is, no hit is one.
void RaidBossManager_QV2::CountDamage(double damage) {
    if (QSystem::instance()->state.isGameEnded) return;  // it has been paid
    State& raid = Instance();
    // The total grows even before the size of a milestone is known; only the progress towards one
    // has to wait.
    raid.totalDamage += damage;
    if (raid.current_Damage_MileStone <= 0) return;
    raid.damage_PerMilestone += damage;
    // With a milestone of 1000, hits of 600 and 700 reach it at 1300. The 300 left over are not
    // carried on, so one hit brings at most one milestone, but the total keeps all 1300.
    if (raid.damage_PerMilestone >= raid.current_Damage_MileStone) IncreaseMilesTone();
}

void RaidBossManager_QV2::IncreaseMilesTone() {
    State& raid = Instance();
    raid.damage_PerMilestone = 0;
    // Raised first and then copied, so the battle's counter and the record agree.
    raid.record.current_RaidBoss_mileStone = ++raid.bossMilestone_inBattle;
    // Only the user data are updated, which spares a full save in the middle of the fight.
    WriteRecord();
    // The boss may be gone by now; the milestone counts all the same, and listeners are told in
    // either case.
    if (raid._currentRaidBoss) raid._currentRaidBoss->ResetHP();
    raid.action_ResetBossHP.raise();
}

float RaidBossManager_QV2::MileStonePercent() {
    return current_Damage_MileStone() > 0 ? float(damage_PerMilestone() / current_Damage_MileStone()) : 0;
}

// --- The pay ----------------------------------------------------------------------------------------------

void RaidBossManager_QV2::SaveHighestDamage(double damage, int mileStone) {
    State& raid = Instance();
    const int boss = raid.indexCurrentBoss;
    if (boss >= raid.record.lst_Boss_Id.size()) return;  // no raid has begun
    // The best damage and the best milestone only rise, and each on its own, so they may stem from
    // different battles. The last damage is overwritten: 500 after a best of 800 leaves 800 and
    // 500.
    raid.record.lst_Highest_Damage[boss] = std::max(raid.record.lst_Highest_Damage[boss], damage);
    raid.record.lst_BossMileStone[boss] = std::max(raid.record.lst_BossMileStone[boss], mileStone);
    raid.record.lst_LastBattle_Damage[boss] = damage;
    WriteRecord();
}

Shared<ConfigRewardScaleRaidBossRecord> RaidBossManager_QV2::GetRaidBossRewardScale() {
    const auto raid = Tables().configRaidboss()->GetRaidBossRecordById(Instance().record.current_RaidBoss_Id);
    // An unknown boss gets a default record instead of null, because CalculateCashReward() reads
    // the result unchecked.
    if (!raid) return Shared<ConfigRewardScaleRaidBossRecord>::make();
    return Tables().configRewardScaleRaidboss()->GetRaidBossRewardScaleRewardById(raid->rewardScaleId);
}

/// Each milestone pays `cashRatio` percent of `cashStart` more than the one before.
float RaidBossManager_QV2::CalculateCashReward(bool getCurrentMileStone) {
    constexpr float kPercent = 100;
    // True asks for the best milestone ever reached with this boss, as a sweep does; false for
    // those of the running battle.
    const int reached = getCurrentMileStone ? GetMileStoneCurrentBoss() : bossMilestone_inBattle();
    const Shared<ConfigRewardScaleRaidBossRecord> scale = GetRaidBossRewardScale();
    float sum = 0;
    // Step 0 is paid as well, at one `cashRatio` below `cashStart`. With a base of 100, a start of
    // 50, a ratio of 10 and 2 milestones, the steps are 45, 50 and 55, and the whole is 250.
    for (int i = 0; i <= reached; ++i)
        sum += float(scale->cashStart) * (1 + float(scale->cashRatio) / kPercent * float(i - 1));
    return float(scale->cashBase) + sum;
}

Shared<ConfigRaidBossBoxGachaRecord> RaidBossManager_QV2::CalculateBoxGachaReward() {
    return Tables().configRaidBossBoxGacha()->GetConfigByMilestone(bossMilestone_inBattle());
}

// --- The raid pass ----------------------------------------------------------------------------------------

void RaidBossManager_QV2::IncreaseRaidPassEXP() {
    QSystem& system = *QSystem::instance();
    system.state.isGameResourceChanged = true;
    // The open raid screen, if there is one, is told that the gain is still to be shown.
    if (const auto screen = RaidBoss_QV2_View::Instance()) screen->WaitingShowEffectEXPIncrease = true;
    PassSystem::RaidPassData().IncreaseEXP();
    // The pass data are handed over before the game is saved, so that the save includes the gain.
    PassSystem::SaveData(EventID::BATTLEPASS_RAIDBOSS);
    system.SaveGame();
}

bool RaidBossManager_QV2::CanGetRaidPassEvent() {
    // The reply is handled later in the callback, so the false returned below says nothing about
    // the event. Its effect is the reset at the end of the callback.
    QueryEventCommand(toText(EventID::BATTLEPASS_RAIDBOSS))
        .SendCommand([](int code, const QueryEventResponse& reply) {
            // On a failure the known start time stays, and the pass goes on as before.
            if (code != kServerAnswered || reply.retCode != kServerAgrees)
                return CDebug::LogError("--->Failed Get RaidPass Event From Server!!!!");
            Date told;
            // A time that can't be read counts as 0.
            const std::int64_t start = Date::tryParse(reply.startTime, told, Span()) ? told.ticks() : 0;
            // Stores the new start and compares it with the former one in a single step. The same
            // start means the same season, and nothing is reset; a different one reloads the raid
            // and resets the pass.
            if (std::exchange(PassSystem::RaidPassData().startTimeInTick, start) == start) return;
            Init();
            OnResetRaidPassEvent();
        });
    return false;
}

List<ClaimedRaidRewards> RaidBossManager_QV2::LstClaimed_RewardPass() {
    // With nothing stored yet, each row of the pass gets an empty entry, so callers can index by
    // row: 30 rows give 30 entries. That list is not stored until SetLstClaimed_RewardPass() is
    // called.
    if (!kClaimedRaidRewards->empty()) return *kClaimedRaidRewards;
    return List<ClaimedRewards>::filled(Tables().configRaidPass()->count(), {});
}

void RaidBossManager_QV2::SetLstClaimed_RewardPass(const List<ClaimedRewards>& claimed) {
    kClaimedRaidRewards.Set(claimed);
}

// --- Bundles ----------------------------------------------------------------------------------------------

List<std::string> RaidBossManager_QV2::MissingWithGuns(List<std::string> bosses) {
    for (const int id : User().EquipedItems().values()) {
        // An id of 0 is an empty slot, and built-in guns need no bundle.
        if (id == 0 || ModeBundles::IsBuiltInGun(id)) continue;
        if (const auto gun = Tables().configItem()->GetConfigByID(id))
            bosses.add(QUtil::AntiSpace(gun->picName));
    }
    // Drops what is already there, bosses and guns alike. The list came in by value, so the
    // caller's is not affected.
    bosses.removeWhere(std::not_fn(ModeBundles::IsMissing));
    return bosses;
}

List<std::string> RaidBossManager_QV2::GetRovivuToDownload() {
    // The bosses' bundles are listed by hand, unlike the scenes, which are read from the raid
    // table. A boss with a new bundle has to be added here.
    return MissingWithGuns(
        {"Z_Rocky2022", "Z_Chief", "Z_Chief2023", "Z_Sailor2022", "Z_Queen", "Z_Queen2024"});
}

List<std::string> RaidBossManager_QV2::GetSceneToDownload() {
    List<std::string> scenes;
    for (const Shared<RaidbossRecord>& raid : Tables().configRaidboss()->records) {
        const auto scene = Tables().ConfigLoadScene()->GetConfigBySceneID(raid->sceneId);
        // A raid whose scene has no row in the scene table adds nothing.
        if (scene) ModeBundles::AddIfMissing(scenes, scene->BundleName);
    }
    return scenes;
}

List<std::string> RaidBossManager_QV2::GetListBundleNames() {
    List<std::string> names;
    for (const List<std::string>& half : {GetRovivuToDownload(), GetSceneToDownload()}) {
        for (const std::string& name : half) {
            // Two equipped guns may share a picture and so a bundle; each name is taken once. The
            // cards' names are appended afterwards without this test.
            if (!names.contains(name)) names.add(name);
        }
    }
    names.addRange(ModeBundles::OfCards());
    return names;
}

bool RaidBossManager_QV2::HasAllBundles() {
    // With an empty list this is true: nothing is needed, so nothing is lacking.
    return std::ranges::all_of(GetListBundleNames(), DownloadManager::IsBundleCached);
}

}  // namespace QProject
