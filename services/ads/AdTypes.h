#pragma once

#include <cstdint>

namespace QProject {

// The names of these values stand in the segment files, in stored counters and in statistics.

/// Places in the game where the player can watch an ad for a reward.
enum class SEGMENT_ID : std::int32_t {
    INTERSTITIAL = 0,  ///< stands for every ad without a reward
    WINGAME,
    failed_battle,
    SPIN,
    FREE_GOLD,
    RESPAWN,
    SUPPLY_STATION,
    OFFERCAMPAIGN_EVENT,
    BOOST_BONUS,
    START_GAME,
    WORLDMAP = 10,
    SPIN_1,
    SPIN_2,
    SPIN_3,
    WINGAME_FRANK,
    FAILEDBATTLE_FRANK,
    ENDLESS_BOOST,
    SUPPLY_STATION_BIGBOX,
    SUPPLY_STATION_CASH_GOLD,
    SUPPLY_STATION_ITEM,
    SIDE_MISSION = 20,
    reward_support_fr_cago,
    reward_spinner_fr,
    reward_open_box_gacha,
    battle_result_x2_ca,
    raid_boss,
    daily_quest_double_reward,
    daily_login_double_reward,
    raid_boss_sweep,
    battle_result_x2_event,
    failed_battle_event = 30,
    reward_support_fr_event,
    reward_spinner_fr_event,
    reward_open_box_gacha_event,
    farm_mode,
    farm_mode_sweep,
    est_energy_refill,
    elo_sup_reward,
    revive,
    free_boost_missioninfo,
    free_cash_shopbank = 40,
    free_skin_in_weapon_shop,
    TOTAL
};

/// Places for ads that come unasked. Number 5 has no name, but is counted and stored like the others.
enum class INTERSTITIAL_SEGMENT : std::int32_t {
    MISSION_ICON = 0,
    END_BATTLE = 1,
    SUPPLY_DEPOT = 2,
    REWARD_CLAIMED = 3,
    replaced_rewarded = 4,
    TOTAL = 6
};

/// Players by whether they have bought anything.
enum class USER_TYPE : std::int32_t { all = 0, free = 1, paid = 2 };

enum class AD_TYPE : std::int32_t { NONE = 0, INTERSTITIAL = 1, REWARDED_VIDEO = 2 };

}  // namespace QProject
