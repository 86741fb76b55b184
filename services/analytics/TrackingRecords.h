#pragma once

// What attribution events say of a mission, the player, guns, zombies and rewards. Each record is sent as one
// JSON text with the names of its fields.

#include "core/Game.h"
#include "engine/math/Vector3.h"

namespace QProject {

enum class MissionType : std::int32_t;
struct BattleReport;

/// "MAIN", "TOWER" ...; empty for the modes that the statistics don't know.
std::string_view MissionTypeName(MissionType type);

struct MissionInfoTracking {
    static MissionInfoTracking Of(const BattleReport& battle);

    int af_mission_id = 0;
    std::string af_mission_type;
    int rovivu_kill = 0, headshot_count = 0;
    std::string headshot_rate, accuracy;  ///< whole percent
    std::string duration;                 ///< whole seconds, with group marks
    std::string battleDiff = "Normal";
};

struct BossInfoTracking {
    static BossInfoTracking Of(const BattleReport& battle);

    int bossId = 0;
    std::string af_mission_type;
    int rovivu_kill = 0, headshot_count = 0;
    std::string headshot_rate, accuracy, duration;  ///< as of a mission
    double highestDamage = 0, totalDamage = 0;
    int mileStone = 0;
};

struct UserInfoTracking {
    static UserInfoTracking Of(const BattleReport& battle);
    static UserInfoTracking InLobby();  ///< without health

    int current_gun_level = 0;
    double current_power_level = 0;
    double player_hp_total = 0, player_hp_remain = 0;
    std::string af_boost_stat;
    int current_rank_level = 0;  ///< never below 0
};

struct GunInfoTracking {
    static GunInfoTracking Of(const BattleReport& battle);

    int gun1_id = -1;
    double gun1_total_dmg = 0, gun1_dmg = 0;  ///< in the battle, and of one shot
    int gun1_skin = 0;
    int gun2_id = -1;
    double gun2_total_dmg = 0, gun2_dmg = 0;
    int gun2_skin = -1;
};

/// Damage dealt in a battle, by what has dealt it.
struct DamageInfoTracking {
    static DamageInfoTracking Of(const BattleReport& battle);
    std::string ToString() const;

    double gun1_dmg = 0, gun2_dmg = 0;
    double booster_toxic_dmg = 0, booster_penetrating_dmg = 0, booster_explosive_dmg = 0;
    double consumable_grenade_dmg = 0, consumable_capsule_dmg = 0;
};

struct FPSInfoTracking {
    static FPSInfoTracking Of(const BattleReport& battle);

    int fps_min = 0, fps_max = 0, fps_average = 0;
};

struct RovivuInfoTracking {
    static RovivuInfoTracking Of(const BattleReport& battle);

    int rovivu_total = 0, rovivu_remain = 0;
    double rovivu_hp_total = 0, rovivu_hp_remain = 0;
};

/// A zombie that nobody could reach.
struct RovivuStuckInfoTracking {
    int IdRovivu = 0, RovivuSpawnPoint = 0;
    Vector3 CurPosition;

    std::string ToString() const;
};

struct CardInfoTracking {
    static List<CardInfoTracking> Active();  ///< all that the player has

    int cardId = 0, cardLevel = 0, cardQuantity = 0;
};

struct BoxInfoTracking {
    std::string boxType, location;
    int mileStone = -1;  ///< of the raid boss that has given it
};

struct SkinCollectionTracking {
    std::string af_collection_set_name, af_collection_set_skin, af_collection_set_bonus;
    std::string af_collection_total_bonus, af_collection_activated_combo;
};

struct FeatureUnlockTracking {
    std::string featureName;
    int isUnlock = 0;
};

struct GoldenFortuneRewardTracking {
    std::string rewardType, rewardValue;
    int rewardAmount = 0;

    std::string ToLog() const;
};

/// How the services know the player.
struct UserIdParam {
    std::string user_appsflyer_id, user_game_id, user_google_id, user_adsvertising_id;
};

}  // namespace QProject
