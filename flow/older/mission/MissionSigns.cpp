// What the older mission panel says about a mission.

#include <algorithm>
#include <iterator>

#include "config/ConfigManager.h"
#include "config/missions/ConfigBattle.h"
#include "config/missions/ConfigChallengeMode.h"
#include "config/missions/ConfigMission.h"
#include "config/zombies/ConfigRovivu.h"
#include "core/definitions/GameState.h"
#include "core/definitions/RovivuModel.h"
#include "core/system/QSystem.h"
#include "core/util/QUtil.h"
#include "engine/base/Format.h"
#include "flow/older/mission/ControlMission.h"
#include "zombies/RovivuBase.h"

namespace QProject {

namespace {

// Ties a kind of zombie to the name of the picture that ShowWarning sets.
struct ZombieSign {
    RovivuModel kind;
    const char* picture;
};

// Two kinds share the picture "QUEEN". Names are compared with their case: the troll is "TROLL" as
// a boss and "Troll" among the zombies, and GetRovivuName renames only the first.
constexpr ZombieSign kBosses[] = {
    {RovivuModel::Rocky, "ROCKY"},         {RovivuModel::Troll, "TROLL"},
    {RovivuModel::Butcher, "BUTCHER"},     {RovivuModel::Chief, "CHIEF"},
    {RovivuModel::Queen, "QUEEN"},         {RovivuModel::Sailor, "SAILOR"},
    {RovivuModel::BossSurgeon, "SURGEON"}, {RovivuModel::Queen2024, "QUEEN"},
};
// The spelling matters, since GetRovivuName looks for the same text: "Bommer" has to be changed in
// both places or not at all.
constexpr ZombieSign kZombies[] = {
    {RovivuModel::Hedgehog, "Hedgehog"},
    {RovivuModel::CrawlCeiling, "spider"},
    {RovivuModel::Dog, "Dog"},
    {RovivuModel::Desmodus, "Desmodus"},
    {RovivuModel::Crocodile, "Crocodile"},
    {RovivuModel::Boomer, "Bommer"},
    {RovivuModel::Troll, "Troll"},
    {RovivuModel::Scientist, "Scientist"},
};

/// Empty for a kind that is no special one.
template <std::size_t Size>
std::string SignOf(const Shared<RovivuRecord>& zombie, const ZombieSign (&signs)[Size]) {
    // An id without a record is treated like a kind without a sign, so callers need not test for
    // it.
    if (!zombie) return {};
    const auto* sign = std::ranges::find(signs, RovivuModel(zombie->rovivuType), &ZombieSign::kind);
    return sign == std::end(signs) ? std::string() : sign->picture;
}

}  // namespace

std::string ControlMission::GetPicZBShow(const BattleConfig& battle) {
    QSystem& system = *QSystem::instance();
    const auto zombies = system.GetConfigRovivu();
    // A boss with a sign stands alone, and its name is returned without a separator. With a bossID
    // of 0, or a boss that is not in kBosses, the zombies of the mission are listed instead.
    if (battle.bossID != 0) {
        const std::string boss = SignOf(zombies->GetRovivuRecord(battle.bossID), kBosses);
        if (!boss.empty()) return boss;
    }
    // The sniper mode has a mission table of its own; otherwise SpawnV2 of the battle picks the
    // table.
    const bool isSniper = system.missiontype() == MissionType::Sniper;
    const auto missions =
        isSniper ? Tables().configMissionSniper() : Tables().GetConfigMission(battle.SpawnV2);
    const auto rows = missions ? missions->GetConfigByMission(battle.missionID) : nullptr;
    List<std::string> pictures;
    // Without a table or rows the loop does not run and the list stays empty, which makes
    // ShowWarning hide the warning.
    for (int i = 0; rows && i < rows->size(); ++i) {
        const std::string picture = SignOf(zombies->GetRovivuRecord((*rows)[i]->IDRovivu), kZombies);
        // Each picture enters once, in the order of its first row. Rows of dog, dog and spider
        // give "Dog;spider;", so ShowWarning draws between kinds, however many rows a kind has.
        if (!picture.empty() && !pictures.contains(picture)) pictures.add(picture);
    }
    std::string list;
    for (const std::string& picture : pictures) list += picture + ";";
    return list;
}

std::string ControlMission::GetRovivuName(const std::string& picture) {
    constexpr struct {
        const char *picture, *name;
    } kNames[] = {
        {"TROLL", "Armster"}, {"CHIEF", "CHIEF ROVIVU"}, {"Bommer", "Bomber"}, {"Desmodus", "Bat zombie"}};
    // Only pictures whose name differs from the text on screen are listed; the rest are returned
    // as they came.
    for (const auto& [named, name] : kNames) {
        if (picture == named) return name;
    }
    return picture;
}

std::string ControlMission::Difficulty(int difficultInfo) {
    constexpr struct {
        const char *color, *name;
    } kDifficulties[] = {{"", ""},           {"FFFF00", "EASY"}, {"FFBF00", "MEDIUM"},
                         {"FF7F00", "HARD"}, {"FF4000", "HELL"}, {"FF0000", "RIP"}};
    // Entry 0 is a blank stand-by, so 1 to 5 are the known values. For 3 the result is
    // "[9F9F9F]Difficulty [FF7F00]HARD"; for 0 or 6 it ends after the word "Difficulty" and a
    // space.
    const bool isKnown = difficultInfo > 0 && difficultInfo < int(std::size(kDifficulties));
    const auto& [color, name] = kDifficulties[isKnown ? difficultInfo : 0];
    return isKnown ? format("[9F9F9F]Difficulty [{0}]{1}", color, name) : "[9F9F9F]Difficulty ";
}

std::string ControlMission::GetBattleChallengeDes(const BattleConfig& battle) {
    // The numbers are those that the challenge table holds in challengetype, so they must not be
    // renumbered.
    enum Kind { Sniper = 1, Count = 2, CountOfKind = 3, Combo = 4, Headshots = 5, Victims = 6 };
    const auto challenge = Tables().configChallengeMission()->GetConfigByID(battle.ChallengeId);
    // A battle whose ChallengeId has no row gets an empty text.
    if (!challenge) return {};
    switch (challenge->challengetype) {
        case Sniper:
            // The sentence is shown only while the sniper mode is on; in other modes this
            // challenge stays without a text.
            return QSystem::instance()->missiontype() == MissionType::Sniper ? QUtil::GetString(5317) : "";
        case Count:
            return QUtil::ParseString(5318, challenge->count);
        case CountOfKind:
            // Takes two values, first the count and then the translated name of the zombie kind.
            return QUtil::ParseString(
                5322, challenge->count,
                QUtil::GetString(RovivuBase::GetStringNameId(RovivuModel(challenge->rovivu))));
        case Combo:
            return QUtil::ParseString(2101, challenge->count);
        case Headshots:
            return QUtil::ParseString(5501, challenge->count);
        case Victims:
            // Takes the name of the victims where most of the others take the count.
            return QUtil::ParseString(5500, QUtil::GetString(challenge->victimenameid));
        default:
            return {};
    }
}

}  // namespace QProject
