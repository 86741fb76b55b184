// What the headers of this folder promise and nobody has written yet.
#include "config/offers/ConfigPromotionPacks.h"
#include "config/passes/RaidPassReward.h"
#include "engine/base/Log.h"
#include "engine/object/Describe.h"
#include "meta/passes/EventID.h"
#include "meta/passes/PassSystem.h"
#include "meta/passes/competition/Competitions.h"

namespace QProject {

// Supplies a whole function body, braces included, so a definition that uses it takes no semicolon
// and the next one may follow on the same line. It hands the name to UNBUILT and then runs the
// answer. Functions that return nothing leave the answer empty, which is why their calls end in a
// bare comma.
#define NOT_YET(what, answer) \
    {                         \
        UNBUILT(what);        \
        answer;               \
    }

// --- Passes -----------------------------------------------------------------------------------------------

int UserPassData::GetMultipliedCardCount(int card) const NOT_YET("GetMultipliedCardCount", return card)

    bool& UserRaidPassData::done_CheckDataEvent() {
    // The flag lives with the event's run state in PassSystem and not in the player's data. A
    // reference is returned, so callers can set it as well as read it.
    return PassSystem::Run(EventID::BATTLEPASS_RAIDBOSS).done_CheckDataEvent;
}
// These four raid pass methods only report their names. They leave EXP, tiers and claimed rewards
// as they were, so a caller must not count on a reward having been given.
void UserRaidPassData::CheckDataEvent(const QueryEventResponse&)
    NOT_YET("UserRaidPassData.CheckDataEvent", ) void UserRaidPassData::IncreaseEXP(int)
        NOT_YET("UserRaidPassData.IncreaseEXP", ) void UserRaidPassData::ClaimReward(int, int, const Vector3&)
            NOT_YET("UserRaidPassData.ClaimReward", ) void UserRaidPassData::ClaimLoopReward(std::string_view,
                                                                                             int, int, int)
                NOT_YET("UserRaidPassData.ClaimLoopReward", ) void UserRaidPassData::SaveDataPass() {
    // Saving does work here: it hands over the event's ID, and PassSystem does the rest.
    PassSystem::SaveData(EventID::BATTLEPASS_RAIDBOSS);
}

// The answer 4 makes seasons 1 to 4 the custom ones for whoever asks. IncreaseEXP has a plain
// empty body, so unlike its neighbours it drops the EXP without a report.
int UserDailyPassData::FINAL_CUSTOM_SEASON()
    NOT_YET("FINAL_CUSTOM_SEASON", return 4) void UserDailyPassData::CheckDataEvent()
        NOT_YET("UserDailyPassData.CheckDataEvent", ) void UserDailyPassData::IncreaseEXP(int) {}
// Reports and returns; no tier is marked as taken.
void UserDailyPassData::ClaimReward(int, int, const Vector3&)
    NOT_YET("UserDailyPassData.ClaimReward", ) void UserDailyPassData::SaveDataPass() {
    PassSystem::SaveData(EventID::BATTLEPASS_DAILY);
}
// The skin queries answer with empty lists, an empty string or false. Callers therefore see a
// season without skins, and a skin that is neither known from earlier seasons nor part of the
// present one.
void UserDailyPassData::CheckNewSeason() NOT_YET(
    "UserDailyPassData.CheckNewSeason", ) List<std::string> UserDailyPassData::GetAllSkinsOfSeason(int)
    NOT_YET("GetAllSkinsOfSeason",
            return {}) List<std::string> UserDailyPassData::GetNotOwnedSkinsOfSeason(int)
        NOT_YET("GetNotOwnedSkinsOfSeason",
                return {}) std::string UserDailyPassData::GetGunSkinOfSeasonAtSlot(int, int, int)
            NOT_YET("GetGunSkinOfSeasonAtSlot",
                    return {}) List<std::string> UserDailyPassData::FindLoopSkins() const
    NOT_YET("FindLoopSkins", return {}) bool UserDailyPassData::IsGunSkinAppeared(std::string_view)
        NOT_YET("IsGunSkinAppeared",
                return false) bool UserDailyPassData::IsGunSkinOfCurrentSeason(std::string_view)
            NOT_YET("IsGunSkinOfCurrentSeason", return false)

                bool& UserSeasonPassData::done_CheckDataEvent() {
    // Each event has a flag of its own, so a check done for the season pass says nothing about the
    // raid pass.
    return PassSystem::Run(EventID::BATTLEPASS_SEASONPASS).done_CheckDataEvent;
}
// As with the raid pass, these report and change nothing. ClaimLoopReward overrides a base version
// that takes off EXP and counts the claim, so here neither happens.
void UserSeasonPassData::CheckDataEvent()
    NOT_YET("UserSeasonPassData.CheckDataEvent", ) void UserSeasonPassData::IncreaseEXP(int) NOT_YET(
        "UserSeasonPassData.IncreaseEXP", ) void UserSeasonPassData::ClaimReward(int, int, const Vector3&)
        NOT_YET("UserSeasonPassData.ClaimReward", ) void UserSeasonPassData::ClaimLoopReward(std::string_view,
                                                                                             int, int, int)
            NOT_YET("ClaimLoopReward", ) void UserSeasonPassData::SaveDataPass() {
    PassSystem::SaveData(EventID::BATTLEPASS_SEASONPASS);
}
// The gold chest figures and the remaining time rate are all 0, so callers must not divide by
// them. GetNextSeasonId and GetSeasonIdOK both answer one more than lastSeasonId: after season 6
// both say 7. The other answers amount to no active pack, no complete set of skins and nothing
// left unclaimed.
void UserSeasonPassData::IncreaseScore(int)
    NOT_YET("UserSeasonPassData.IncreaseScore", ) int UserSeasonPassData::GoldChestEXPPerMilestone()
        NOT_YET("GoldChestEXPPerMilestone", return 0) int UserSeasonPassData::GoldChestTotalMilestone()
            NOT_YET("GoldChestTotalMilestone", return 0) int UserSeasonPassData::GoldChestGoldPerMilestone()
                NOT_YET("GoldChestGoldPerMilestone",
                        return 0) void UserSeasonPassData::CheckGoldCheatIncrease()
                    NOT_YET("CheckGoldCheatIncrease", ) float UserSeasonPassData::GetRemainTimeRate() const
    NOT_YET("GetRemainTimeRate", return 0) void UserSeasonPassData::InitSkinReward()
        NOT_YET("UserSeasonPassData.InitSkinReward", ) bool UserSeasonPassData::IsOwnedAllSkin()
            NOT_YET("IsOwnedAllSkin", return false) int UserSeasonPassData::GetNextSeasonId() const
    NOT_YET("GetNextSeasonId", return lastSeasonId + 1) int UserSeasonPassData::GetSeasonIdOK()
        NOT_YET("GetSeasonIdOK",
                return lastSeasonId + 1) bool UserSeasonPassData::IsActiveSeasonPassPack() const
    NOT_YET("IsActiveSeasonPassPack", return false) bool UserSeasonPassData::OwnedAllSkinInSeasonPack() const
    NOT_YET("OwnedAllSkinInSeasonPack", return false)
        OrderedMap<std::string, RaidPassReward> UserSeasonPassData::GetUnclaimRewards() const
    NOT_YET("GetUnclaimRewards", return {}) bool UserSeasonPassData::GiveUnclaimReward()
        NOT_YET("GiveUnclaimReward", return false)

            bool& UserHeadShotMasterData::done_CheckDataEvent() {
    // The same pattern again, with the headshot event's own run state.
    return PassSystem::Run(EventID::BATTLEPASS_HEADSHOT_MASTER).done_CheckDataEvent;
}
// The ClaimReward with three arguments is the one inherited from the pass base. The overload that
// takes only a tier is defined further down.
void UserHeadShotMasterData::CheckDataEvent()
    NOT_YET("UserHeadShotMasterData.CheckDataEvent", ) void UserHeadShotMasterData::IncreaseEXP(int)
        NOT_YET("UserHeadShotMasterData.IncreaseEXP", ) void UserHeadShotMasterData::ClaimReward(
            int, int, const Vector3&)
            NOT_YET("UserHeadShotMasterData.ClaimReward", ) void UserHeadShotMasterData::ClaimLoopReward(
                std::string_view, int, int, int)
                NOT_YET("ClaimLoopReward", ) void UserHeadShotMasterData::SaveDataPass() {
    PassSystem::SaveData(EventID::BATTLEPASS_HEADSHOT_MASTER);
}
// IsClaimReward answers true for whatever tier is asked, so each tier looks as if it had been
// claimed already and a caller that tests it first offers nothing. The PassSystem calls after it
// grant and sell nothing, and their text and list answers are empty.
void UserHeadShotMasterData::IncreaseScore(int)
    NOT_YET("UserHeadShotMasterData.IncreaseScore", ) bool UserHeadShotMasterData::IsClaimReward(int) const
    NOT_YET("IsClaimReward", return true) void UserHeadShotMasterData::ClaimReward(int)
        NOT_YET("UserHeadShotMasterData.ClaimReward", )

            void PassSystem::GivePassReward(std::string_view, int, std::string_view, const Vector3&)
                NOT_YET("PassSystem.GivePassReward", ) void PassSystem::ClaimReward(EventID, int, int,
                                                                                    const Vector3&)
                    NOT_YET("PassSystem.ClaimReward", ) void PassSystem::BuyPass(PassPremiumType, EventID)
                        NOT_YET("PassSystem.BuyPass", ) void PassSystem::BuyRaidPassTier(EventID)
                            NOT_YET("PassSystem.BuyRaidPassTier", ) std::string
    PassSystem::RewardsToString(const List<RaidPassReward>&)
        NOT_YET("PassSystem.RewardsToString", return {}) std::string
    PassSystem::GetCurrentDailyPassEndSeasonSkinPackSKU() NOT_YET("EndSeasonSkinPackSKU", return {})
        List<Shared<ConfigPromotionPacksItemsRecord>> PassSystem::GetCurrentDailyPassEndSeasonSkinPackItems()
            NOT_YET("EndSeasonSkinPackItems", return {})

                DESCRIBE(UserRaidPassData) {}
// The four descriptions name no fields.
DESCRIBE(UserDailyPassData) {}
DESCRIBE(UserSeasonPassData) {}
DESCRIBE(UserHeadShotMasterData) {}

}  // namespace QProject
