/*
 * Runs the season pass on top of UserTimedPassData: it picks the season, prepares its skins and
 * adds a gold chest that fills from EXP after the last tier. A season is worth running only while
 * it has a skin that the player lacks, so the choice skips completed ones. BeginSeason sets the
 * season's own fields first and then hands over to StartSeason, which clears the shared ones and
 * saves. From the last tier on, CountEXP turns EXP into chest milestones, and the chest's gold
 * joins the unclaimed rewards at the end.
 */
#include <utility>

#include "config/ConfigManager.h"
#include "config/passes/ConfigEventDefine.h"
#include "config/passes/ConfigSeasonPass.h"
#include "config/passes/ConfigSeasonPassSkinReward.h"
#include "config/passes/PassTables.h"
#include "config/skins/ConfigSkinForSale.h"
#include "config/skins/ConfigWeaponSkin.h"
#include "core/system/QSystem.h"
#include "data/MissionList.h"
#include "data/weapons/OwnedSkins.h"
#include "engine/base/Date.h"
#include "engine/base/Format.h"
#include "engine/object/Describe.h"
#include "meta/passes/PassSystem.h"
#include "meta/passes/TimedEvent.h"

namespace QProject {

namespace {

// Without a definition each number reads as 0. The chest then has no milestones, so
// CheckGoldCheatIncrease returns at once.
int SeasonPassDefine(int SeasonPassDefineRecord::*number) {
    const auto define = TimedEvent::Of(EventID::BATTLEPASS_SEASONPASS).Define();
    return define ? (*define).*number : 0;
}

/// The player has all four skins of the season, those for sale included.
bool HasAllSkins(const SeasonPassSkinRewardRecord& season) {
    const QSystem& system = *QSystem::instance();
    return system.skins.HaveSkin(season.picname, season.skinindex) &&
           system.skins.HaveSkin(season.picname2, season.skinindex2) &&
           system.skins.HaveSkin(season.picname3, season.skinindex3) &&
           system.skins.HaveSkin(season.picname4, season.skinindex4);
}

/// The first season from there on with a skin that the player lacks; none when all are complete.
std::optional<int> FindOpenSeason(int first) {
    const auto seasons = Tables().configSeasonPassSkinReward();
    // Tries as many numbers as the table has rows, beginning at first: with 12 rows and first 5 it
    // asks for 5 to 16. Numbers for which GetRecord finds nothing are passed over.
    for (int season = first; season < first + seasons->count(); ++season) {
        const auto skins = seasons->GetRecord(season);
        if (skins && !HasAllSkins(*skins)) return season;
    }
    return {};
}

}  // namespace

bool& UserSeasonPassData::done_CheckDataEvent() {
    return PassSystem::Run(EventID::BATTLEPASS_SEASONPASS).done_CheckDataEvent;
}
// The shared code in UserTimedPassData reaches its event and its tier table through Event and
// Tiers, so these two tie it to the season pass.
const TimedEvent& UserSeasonPassData::Event() const {
    return TimedEvent::Of(EventID::BATTLEPASS_SEASONPASS);
}
Shared<ConfigSeasonPass> UserSeasonPassData::Tiers() const {
    return Tables().configSeasonPass();
}

// --- Its season -------------------------------------------------------------------------------------------

void UserSeasonPassData::CheckDataEvent() {
    // The event is given two things: how to begin a season, and whether any season is left with a
    // skin to win.
    Event().Check([this](bool greets) { BeginSeason(greets); }, [] { return !IsOwnedAllSkin(); });
}

// The order matters: InitSkinReward and the name for the statistics both read seasonId, and
// StartSeason saves the record, so everything of the new season has to be set before it.
void UserSeasonPassData::BeginSeason(bool greets) {
    configName = Tables().configSeasonPassByMaxMission()->GetConfigNameByMaxMission(
        QSystem::instance()->missions.GetHighestMissionID());
    passTier = 1;
    seasonId = GetSeasonIdOK();
    goldChestLevel = 0;
    InitSkinReward();
    // Both show the season's skins.
    Tables().Empty("_configPromotionPacksItems");
    // Emptied ahead of StartSeason, which asks Tiers for the number of tiers to lay out claim
    // marks for.
    Tables().Empty("_configSeasonPass");
    StartSeason(format("SeasonPassS{0}", seasonId), greets);
}

// Needs the new seasonId. Beside each of the two skins it keeps the gold that stands in for it.
void UserSeasonPassData::InitSkinReward() {
    std::tie(skinReward, skinReward2) = Tables().configSeasonPassSkinReward()->GetSkinReward(seasonId);
    const QSystem& system = *QSystem::instance();
    skinRewardToGold = system.skins.GoldInsteadOf(skinReward);
    skinRewardToGold2 = system.skins.GoldInsteadOf(skinReward2);
}

bool UserSeasonPassData::IsOwnedAllSkin() {
    // Looks for one incomplete season and negates the result, so an empty table counts as all
    // owned.
    const auto isOpen = [](const auto& season) { return !HasAllSkins(*season); };
    return !Tables().configSeasonPassSkinReward()->records.find(isOpen);
}

int UserSeasonPassData::GetNextSeasonId() const {
    // When no season is open, it simply moves on to the following number, so there is a result in
    // any case.
    return FindOpenSeason(lastSeasonId + 1).value_or(lastSeasonId + 1);
}

// Not a plain query: it moves lastSeasonId to just before the chosen season. If lastSeasonId is 3
// and season 4 is complete, it returns 5 and stores 4. From then on lastSeasonId + 1 is the
// running season, which OwnedAllSkinInSeasonPack relies on.
int UserSeasonPassData::GetSeasonIdOK() {
    const int season = GetNextSeasonId();
    lastSeasonId = season - 1;
    return season;
}

float UserSeasonPassData::GetRemainTimeRate() const {
    // The share of the season that is left, in whole minutes: 2520 of 10080 minutes give 0.25.
    // durationInMinutes must not be 0.
    return float(Span(PassSystem::RemainTime_SeasonPass()).wholeMinutes()) / float(durationInMinutes);
}

bool UserSeasonPassData::IsActiveSeasonPassPack() const {
    // The pack needs a begun season with time left and a second skin to offer.
    return startTimeInTick >= 1 && PassSystem::RemainTime_SeasonPass() >= 1 && !skinReward2.empty();
}

bool UserSeasonPassData::OwnedAllSkinInSeasonPack() const {
    const auto season = Tables().configSeasonPassSkinReward()->GetRecord(lastSeasonId + 1);
    const QSystem& system = *QSystem::instance();
    // Only the third and fourth skins count here, unlike in HasAllSkins. A season without a row
    // counts as not owned.
    return season && system.skins.isOwnedGunSkin(season->picname3, season->skinindex3) &&
           system.skins.isOwnedGunSkin(season->picname4, season->skinindex4);
}

// --- The gold chest, after the last tier ------------------------------------------------------------------

int UserSeasonPassData::GoldChestEXPPerMilestone() const {
    return SeasonPassDefine(&SeasonPassDefineRecord::goldChest_ExpPerMilestone);
}
int UserSeasonPassData::GoldChestTotalMilestone() const {
    return SeasonPassDefine(&SeasonPassDefineRecord::goldChest_NumOfMilestone);
}
int UserSeasonPassData::GoldChestGoldPerMilestone() const {
    return SeasonPassDefine(&SeasonPassDefineRecord::goldChest_GoldPerMilestone);
}

int UserSeasonPassData::NeededEXP() const {
    if (!IsAtLastTier()) return UserTimedPassData::NeededEXP();
    // After the last tier a chest milestone takes the place of the next tier's EXP. The 0 of a
    // complete pass tells NextStep to discard the points that remain.
    return IsComplete() ? 0 : GoldChestEXPPerMilestone();
}

void UserSeasonPassData::CountEXP(int exp) {
    // The base class counts first, because this very gain may reach the last tier. It has also
    // saved by then, so a change to the chest needs the second save below.
    UserTimedPassData::CountEXP(exp);
    if (!IsAtLastTier()) return;
    CheckGoldCheatIncrease();
    SaveDataPass();
}

void UserSeasonPassData::CheckGoldCheatIncrease() {
    // Fills one milestone per call at most. With 100 EXP per milestone and 130 at hand, the level
    // rises by 1 and 30 EXP stay; with 250 at hand, 150 stay for the next call. A full chest
    // leaves currentEXP untouched.
    if (goldChestLevel >= GoldChestTotalMilestone() || currentEXP < GoldChestEXPPerMilestone()) return;
    currentEXP -= GoldChestEXPPerMilestone();
    goldChestLevel += 1;
    // Assigned, not added up: it holds the gold of the latest milestone only.
    PassSystem::goldChestAmountAdd() = GoldChestGoldPerMilestone();
}

// --- What was never claimed -------------------------------------------------------------------------------

List<RaidPassReward> UserSeasonPassData::UnclaimedRewards() const {
    List<RaidPassReward> rewards = UserTimedPassData::UnclaimedRewards();
    // The chest belongs to owners of the pass and needs at least one filled milestone.
    const bool hasChest = startTimeInTick != 0 && HasPass() && goldChestLevel >= 1;
    if (hasChest) rewards.add({"Gold", CurrentGoldChestAmount(), {}, {}});
    return rewards;
}

bool UserSeasonPassData::GiveUnclaimReward() {
    // The claim marks do not cover the chest, and goldChestLevel stays as it is, so without this
    // flag a second call would pay the gold again. It is set before the base class runs, whose
    // save then includes it.
    return !std::exchange(claimAllReward, true) && UserTimedPassData::GiveUnclaimReward();
}

DESCRIBE(UserSeasonPassData, UserTimedPassData) {
    FIELDS(goldChestLevel, claimAllReward, skinReward, skinRewardToGold, skinReward2, skinRewardToGold2,
           isBoughtSkinPack);
    // For who reads the record elsewhere.
    property("CurrentGoldChestAmount", &Self::CurrentGoldChestAmount, &Self::FollowsFromTable).neverRead();
    property("GoldChestEXPPerMilestone", &Self::GoldChestEXPPerMilestone, &Self::FollowsFromTable)
        .neverRead();
    property("GoldChestTotalMilestone", &Self::GoldChestTotalMilestone, &Self::FollowsFromTable).neverRead();
    property("GoldChestGoldPerMilestone", &Self::GoldChestGoldPerMilestone, &Self::FollowsFromTable)
        .neverRead();
}

}  // namespace QProject
