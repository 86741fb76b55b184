/*
 * Gives the ad enums their names as text, in the order of the header. Functions such as enumName
 * and enumOf can then turn a value into its name and back, which the stored pending place and the
 * placement names for the mediation rely on.
 */
#include "services/ads/AdTypes.h"

#include "engine/object/Describe.h"

namespace QProject {

DESCRIBE_ENUM(SEGMENT_ID, INTERSTITIAL, WINGAME, failed_battle, SPIN, FREE_GOLD, RESPAWN, SUPPLY_STATION,
              OFFERCAMPAIGN_EVENT, BOOST_BONUS, START_GAME, WORLDMAP, SPIN_1, SPIN_2, SPIN_3, WINGAME_FRANK,
              FAILEDBATTLE_FRANK, ENDLESS_BOOST, SUPPLY_STATION_BIGBOX, SUPPLY_STATION_CASH_GOLD,
              SUPPLY_STATION_ITEM, SIDE_MISSION, reward_support_fr_cago, reward_spinner_fr,
              reward_open_box_gacha, battle_result_x2_ca, raid_boss, daily_quest_double_reward,
              daily_login_double_reward, raid_boss_sweep, battle_result_x2_event, failed_battle_event,
              reward_support_fr_event, reward_spinner_fr_event, reward_open_box_gacha_event, farm_mode,
              farm_mode_sweep, est_energy_refill, elo_sup_reward, revive, free_boost_missioninfo,
              free_cash_shopbank, free_skin_in_weapon_shop, TOTAL);
// The header leaves number 5 without a name, so the list goes from replaced_rewarded, 4, straight
// to TOTAL, 6.
DESCRIBE_ENUM(INTERSTITIAL_SEGMENT, MISSION_ICON, END_BATTLE, SUPPLY_DEPOT, REWARD_CLAIMED, replaced_rewarded,
              TOTAL);
DESCRIBE_ENUM(USER_TYPE, all, free, paid);
DESCRIBE_ENUM(AD_TYPE, NONE, INTERSTITIAL, REWARDED_VIDEO);

}  // namespace QProject
