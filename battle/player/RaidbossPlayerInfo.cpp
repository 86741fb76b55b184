/*
 * Keeps the score of a raid team and ranks its players by it. Damage and kills are turned into
 * weighted points on one player, and CheckPointAndRank then announces that player's total, sorts
 * the whole team and tells those whose rank has changed. The team lives in the session state as a
 * map by id and a ranking list that share the same player objects, and Join and Leave keep the two
 * in step.
 */
#include "battle/player/RaidbossPlayerInfo.h"

#include <algorithm>
#include <limits>

#include "core/definitions/QDefine.h"
#include "core/system/QSystem.h"
#include "zombies/RovivuBase.h"
#include "zombies/equipment/Equipment.h"
#include "zombies/equipment/RovivuEquipment.h"

namespace QProject {

namespace {

struct RaidTeam {
    OrderedMap<int, Shared<RaidbossPlayerInfo>> byId;
    List<Shared<RaidbossPlayerInfo>> ranking;
};

// A piece that is missing or not worn counts as None and brings 0, as does a kind not named here.
float PointsOfPiece(bool isWorn, const Handle<Equipment>& piece) {
    switch (isWorn && piece ? piece->equipmentType : EquipmentType::None) {
        case EquipmentType::ImmortalHat:
        case EquipmentType::ImmortalShied:
            return 200;
        case EquipmentType::MetalHat:
        case EquipmentType::MetalShield:
        case EquipmentType::EnergyShield:
            return 100;
        case EquipmentType::NormalHat:
        case EquipmentType::WoodenShield:
            return 50;
        default:
            return 0;
    }
}

}  // namespace

// --- The team ---------------------------------------------------------------------------------------------

OrderedMap<int, Shared<RaidbossPlayerInfo>>& RaidbossPlayerInfo::raidbossPlayerInfos() {
    return sessionState<RaidTeam>().byId;
}

List<Shared<RaidbossPlayerInfo>>& RaidbossPlayerInfo::raidbossPlayerInfoList() {
    return sessionState<RaidTeam>().ranking;
}

// Leaving first keeps an id from standing twice in the ranking. The newcomer goes to the end of it
// and gets a rank at the next CheckPointAndRank.
void RaidbossPlayerInfo::Join(const Shared<RaidbossPlayerInfo>& player) {
    Leave(player->playerId);
    raidbossPlayerInfos().set(player->playerId, player);
    raidbossPlayerInfoList().add(player);
}

void RaidbossPlayerInfo::Leave(int playerId) {
    // The list comes first, since Of finds the player through the map; after removal from the map
    // the list entry could no longer be found.
    raidbossPlayerInfoList().remove(Of(playerId));
    raidbossPlayerInfos().remove(playerId);
}

// --- Points -----------------------------------------------------------------------------------------------

void RaidbossPlayerInfo::ResetStat() {
    dead = revive = 0;
    bossDam = servantDam = killPoint = RespawnTime = 0;
    killBoss = false;
    reward = nullptr;
    // No position in the ranking equals this value, so the next CheckPointAndRank announces a rank
    // to the player even if it is the old one.
    rank = std::numeric_limits<int>::min();
}

// 1000 damage brings 400 points on the boss and 350 on a servant. Damage to servants without a
// living boss brings none, though the total is still announced.
void RaidbossPlayerInfo::CalcDam(double damage, bool isBoss) {
    const Handle<RovivuBase> boss = QSystem::instance()->boss();
    if (isBoss) {
        bossDam += damage * BossDmgPercentage;
    } else if (boss && !boss->isDead()) {
        servantDam += damage * ServantDmgPercentage;
    }
    CheckPointAndRank();
}

void RaidbossPlayerInfo::CalKill(RovivuModel kind, const Handle<RovivuEquipment>& equipment) {
    // A kill with a metal hat gives (100 + 150) * 0.25, or 62.5 points.
    killPoint += (GetEquipmentPoint(equipment) + GetRovivuPoint(kind)) * KillScorePercentage;
    CheckPointAndRank();
}

void RaidbossPlayerInfo::CalKill(const Handle<RovivuEquipment>& equipment) {
    killPoint += GetEquipmentPoint(equipment) * KillScorePercentage;
    CheckPointAndRank();
}

/// The hat, and only without one that counts the shield.
float RaidbossPlayerInfo::GetEquipmentPoint(const Handle<RovivuEquipment>& equipment) {
    if (!equipment) return 0;
    const float hat = PointsOfPiece(equipment->hasHat, equipment->HatEquip);
    // The pieces aren't added up: a metal hat with an immortal shield gives 100, not 300.
    return hat > 0 ? hat : PointsOfPiece(equipment->hasShield, equipment->ShieldEquip);
}

void RaidbossPlayerInfo::CheckPointAndRank() {
    // Listeners hear of the points before the ranking is sorted, so a rank they read here is still
    // the old one.
    onPointChanged.raise(TotalPoint());
    List<Shared<RaidbossPlayerInfo>>& ranking = raidbossPlayerInfoList();
    // Equal totals keep their order, so a tie doesn't make two players swap ranks back and forth.
    std::stable_sort(ranking.begin(), ranking.end(),
                     [](const auto& a, const auto& b) { return a->TotalPoint() > b->TotalPoint(); });
    // The loop runs over the team's own list, so a listener to onRankChanged must not call Join or
    // Leave.
    for (int i = 0; i < ranking.size(); ++i) {
        if (ranking[i]->rank != i) ranking[i]->UpdateRank(i);
    }
}

void RaidbossPlayerInfo::UpdateRank(int newRank) {
    onRankChanged.raise(rank, newRank);
    rank = newRank;
}

// Each call counts as one more death. With a base of 10 seconds the results are 10, 11 and 12.1,
// up to the maximum; ResetStat brings back the base.
float RaidbossPlayerInfo::CalcRespawnTime() {
    constexpr float kGrowth = 1.1f;
    RespawnTime = RespawnTime == 0 ? QDefine::RaidBossRespawnTime
                                   : std::min(RespawnTime * kGrowth, QDefine::RaidBossMaxRespawnTime);
    return RespawnTime;
}

}  // namespace QProject
