#pragma once

#include <string>

#include "core/Game.h"
#include "engine/base/Event.h"
#include "engine/base/OrderedMap.h"
#include "engine/session/Session.h"

namespace QProject {

class RovivuEquipment;
enum class RovivuModel : std::int32_t;
struct RaidbossRewardRecord;

/// One of the team against a raid boss: what they have brought, and how they rank by their points.
struct RaidbossPlayerInfo {
    // The shares that count as points.
    static constexpr float BossDmgPercentage = 0.4f, ServantDmgPercentage = 0.35f,
                           KillScorePercentage = 0.25f;

    // The team of the battle. Player 0 is the one on this device.
    static OrderedMap<int, Shared<RaidbossPlayerInfo>>& raidbossPlayerInfos();
    static List<Shared<RaidbossPlayerInfo>>& raidbossPlayerInfoList();  ///< the leader first
    static Shared<RaidbossPlayerInfo> Of(int playerId) { return raidbossPlayerInfos().get(playerId); }
    static void Join(const Shared<RaidbossPlayerInfo>& player);  ///< in place of one with the same id
    static void Leave(int playerId);

    std::string name;
    int playerId = 0;
    int mainGunId = 0, gundLv = 0, skinId = 0;
    int subGunId = 0, subGundLv = 0, subSkinId = 0;      ///< in the hands of their hologram
    int droneId = -1, droneLevel = 0, droneSkinId = -1;  ///< -1: they bring none
    double armor = 0;
    int grenade = 0;

    float RespawnTime = 0;     ///< seconds that the last death has cost
    int dead = 0, revive = 0;  ///< how often
    float killPoint = 0;
    bool killBoss = false;               ///< theirs was the last shot
    double bossDam = 0, servantDam = 0;  ///< points
    int posIdx = 0;
    int rank = 0;  ///< 0 leads
    Shared<RaidbossRewardRecord> reward;

    Event<double> onPointChanged;
    Event<int, int> onRankChanged;  ///< from, to

    double TotalPoint() const { return bossDam + servantDam + killPoint; }
    void ResetStat();

    void CalcDam(double damage, bool isBoss);  ///< servants count only while the boss stands
    void CalKill(RovivuModel kind, const Handle<RovivuEquipment>& equipment);
    void CalKill(const Handle<RovivuEquipment>& equipment);  ///< a piece of it was destroyed
    static constexpr float GetRovivuPoint(RovivuModel /*kind*/) { return 150; }
    static float GetEquipmentPoint(const Handle<RovivuEquipment>& equipment);
    void CheckPointAndRank();  ///< of the whole team
    void UpdateRank(int newRank);

    float CalcRespawnTime();  ///< for one more death; each costs a tenth more
};

}  // namespace QProject
