/*
 * Collects the constants that the game's rules share: physics masks, paths and bundle names,
 * sprites, keys of stored settings, limits of modes and adverts, and ranges of ids. Plain values
 * are fixed at compile time. Tables keyed by enums that are only declared ahead here get their
 * contents in QDefine.cpp, and functions supply what depends on loaded configuration, the player's
 * language or the content folder. A changed settings key no longer finds what was saved under the
 * old text.
 */
#pragma once

#include <array>
#include <cstdint>
#include <limits>
#include <string>

#include "engine/object/Layers.h"

namespace engine {
// The bare name is enough to declare baseDateTime; code that calls it has to include the header of
// Date itself.
class Date;
}

namespace QProject {

// An enum declared with its underlying type can serve as a key or array element without its
// header. The type must agree with the one in the definition, or a file that sees both does not
// compile. The enumerators stay unknown here, which is why the tables below are filled in
// QDefine.cpp.
enum class CardRarity : std::int32_t;
enum class ItemType : std::int32_t;
enum class RovivuModel : std::int32_t;
enum class SceneID : std::int32_t;

/// Texts for a few keys.
template <class Key, std::size_t Size>
struct FixedTexts {
    struct Entry {
        Key key;
        const char* text;
    };
    // Size has to equal the number of entries given. One too many does not compile, but one too
    // few compiles and leaves a last entry with key 0 and a null text.
    Entry entries[Size];

    // Goes through the entries in order and returns the first match, so a second entry with the
    // same key is never reached. In dic_CardRarityColor, Rare fails against Common and Uncommon
    // and gets "#5AD9EB" from the third entry. The text belongs to the table: callers do not free
    // it, and they must test for null before they make a string of it.
    constexpr const char* find(Key key) const {  ///< null for any other key
        for (const Entry& entry : entries) {
            if (entry.key == key) return entry.text;
        }
        return nullptr;
    }
};

/// The game's fixed definitions.
class QDefine {
    // Serves for missions that are not to open and, in MAX_GUN_LEVEL, for a limit out of reach. As
    // the largest int it is only good for comparing: kNever + 1 overflows.
    static constexpr int kNever = std::numeric_limits<int>::max();  ///< no player gets that far

public:
    // --- Scenes and zombies -------------------------------------------------------------------------------

    /// How the preview screen sorts zombies.
    enum class Species : std::int32_t { INFECTED, BEAST, BOSS, SPECIAL };

    // The length is part of the type, so another scene means raising the 7 both here and in
    // QDefine.cpp.
    static const std::array<SceneID, 7> ComplexMap;
    static const std::array<RovivuModel, 11> CutAbleRovivu;                ///< can lose limbs
    static const FixedTexts<RovivuModel, 2> CDN_ROVIVU_RAIDBOSS;           ///< their bundles
    static constexpr std::array<int, 4> LOCAL_EQUIPMENTS = {4, 1, 9, 14};  ///< that ship with the game
    static constexpr int MAX_ROVIVU = 15;

    static bool IsCDNMap(int sceneID);  ///< the scene is downloaded
    /// A battle needs no bundles beyond those of its zombies.
    static void GetListRovivuDownloadWithBundle(int /*curSceneId*/, auto& /*listRovivuBundleDownload*/) {}

    // --- Layers of physics queries ------------------------------------------------------------------------

    static constexpr engine::LayerMask WallLayerMask = engine::maskOf(
        {engine::kLayerFence, engine::kLayerGround, engine::kLayerConsumable, engine::kLayerWall});
    // Built on WallLayerMask, so a layer added there enters this mask, the one for sight below and
    // MoveLayerMask as well.
    static constexpr engine::LayerMask BlockMoveLayer =
        WallLayerMask | engine::maskOf({engine::kLayerPlayer});
    // Adds the dynamic and the zombie layers, so a query with this mask can stop at things that
    // one with BlockMoveLayer passes through.
    static constexpr engine::LayerMask BlockSeeableObjectFromePlayer =
        BlockMoveLayer | engine::maskOf({engine::kLayerDynamic, engine::kLayerRovivu});
    // Starts from the walls and not from BlockMoveLayer, so the player's layer is not added. Its
    // extra layer is given by the index 3, which does not follow if the engine's layers are
    // renumbered.
    static constexpr engine::LayerMask MoveLayerMask = WallLayerMask | engine::maskOf({3});

    // --- Templates and bundles ----------------------------------------------------------------------------

    static constexpr const char* Hat_Equip_Path = "Prefab/Equipment/Hat/";
    // A path that ends in a slash is a folder and needs the name of a piece behind it; the paths
    // without one name a single template in full.
    static constexpr const char* Shield_Equip_Path = "Prefab/Equipment/Shield/";
    static constexpr const char* Energy_Shield_Equip_Path = "Prefab/Equipment/EnergyShield/";
    static constexpr const char* Hand_Weapon_Equip_Path = "Prefab/Equipment/HandWeapon/";
    static constexpr const char* Pumpkin_Equip_Path = "Prefab/Equipment/Pumpkin/Rovivu_pumpkin_001";
    static constexpr const char* Event_Hat_Equip_Path_1 = "Prefab/Equipment/Anniversary/Laurel_Wreath_001";
    // The same template as Event_Hat_Equip_Path_1, so both choices give the same hat, while the
    // two hand paths below differ.
    static constexpr const char* Event_Hat_Equip_Path_2 = "Prefab/Equipment/Anniversary/Laurel_Wreath_001";
    static constexpr const char* Event_Hand_Equip_Path_1 = "Prefab/Equipment/HandEquip/Hammer_001";
    static constexpr const char* Event_Hand_Equip_Path_2 = "Prefab/Equipment/HandEquip/Spanner_001";
    static constexpr const char* Event_Equip_Template_Path = "Prefab/Equipment/Event/Event_Equip_Template";
    static constexpr const char* Event_Head_Template_Path = "Prefab/Equipment/Event/Event_Head_Template";
    // Paths into bundles begin with "Assets/AssetBundles/", those above with "Prefab/", so one
    // kind cannot stand in for the other.
    static constexpr const char* Hat_Equip_CDN_Path = "Assets/AssetBundles/Hat/";
    static constexpr const char* CDN_EQUIPMENTS_PATH = "Assets/AssetBundles/Equipments/";
    // Joins the content folder with a fixed relative path and makes a new string at each call.
    static std::string LocalCDNFilePath();

    static constexpr const char* CDN_BLOCKER_PARASITE = "Hat_Parasite";
    static constexpr const char* CDN_ROVIVU_RIPPERS = "Z_Ripper";
    static constexpr const char* CDN_BLOCKER_TELEPORT = "Teleport";
    static constexpr const char* CDN_POLY = "Poly";
    static constexpr const char* CDN_EQUIPMENT_NEW = "RovivuEquipment_New";
    static constexpr const char* CDN_ROVIVU_RIPPERS_2023 = "Z_Ripper2023";
    static constexpr const char* CDN_ROVIVU_BUNDLE_QUEEN = "Z_Queen";
    static constexpr const char* CDN_ROVIVU_BUNDLE_QUEEN2024 = "Z_Queen2024";
    static constexpr const char* CDN_ROVIVU_BUNDLE_SAILOR2022 = "Z_Sailor2022";
    // This name and the one for the chief are what CDN_ROVIVU_RAIDBOSS returns, so a new text here
    // reaches that table by itself.
    static constexpr const char* CDN_ROVIVU_BUNDLE_RAIDBOSS_ROCKY = "Z_RaidBoss_Rocky";
    static constexpr const char* CDN_ROVIVU_ROCKY2022 = "Z_Rocky2022";
    static constexpr const char* CDN_ROVIVU_BUNDLE_CHIEF = "Z_Chief";
    static constexpr const char* CDN_ROVIVU_BUNDLE_RAIDBOSS_CHIEF = "Z_RaidBoss_Chief";
    static constexpr const char* CDN_ROVIVU_BUNDLE_CHIEF2023 = "Z_Chief2023";
    static constexpr const char* CDN_P2P = "P2P";
    static constexpr const char* BOSS_SURGEON_BUNDLE_NAME = "Z_BossSurgeon";
    // Has the same text as the bundle's name but is a constant of its own, so that either can be
    // renamed without the other.
    static constexpr const char* BOSS_SURGEON_PREFAB_NAME = "Z_BossSurgeon";
    /// Bundles that must be there before such an item can be offered.
    static const FixedTexts<ItemType, 1> dic_Promotion_RequiredBundle;

    // --- Sprites, names and colours -----------------------------------------------------------------------

    static constexpr const char* FirstLoadingSceneSprite = "FirstLoadingScene";
    // Six icons by position, and the position is not the number in the name: index 0 gives
    // "icon_buy_drone_2" and index 1 "icon_buy_drone_1". Indices 2 to 5 share one icon.
    static constexpr std::array DronePartIcons = {"icon_buy_drone_2", "icon_buy_drone_1", "icon_buy_drone_3",
                                                  "icon_buy_drone_3", "icon_buy_drone_3", "icon_buy_drone_3"};
    // Nineteen sprites by position. The repeated "monkeyTicket_f0" fills indices 9 to 12; dropping
    // one as a duplicate would move "skin_part" from 13 to 12 and shift all that follow. Add new
    // sprites at the end.
    static constexpr std::array COMMON_SPRITES = {
        "Icon_Money3",     "Icon_Gold1",      "ItemGra",         "ItemAID",   "50Dam",
        "DoubleFatal",     "30Firerate",      "InfiBullet",      "NoReload",  "monkeyTicket_f0",
        "monkeyTicket_f0", "monkeyTicket_f0", "monkeyTicket_f0", "skin_part", "BattlePassIconPaid",
        "DoubleCash",      "NeverRepair",     "Icon_Diamond1",   "GunToken"};
    // Does not run parallel to COMMON_SPRITES: index 0 is "Infinite bullets" here, but its sprite
    // "InfiBullet" is at index 7 there. The texts are fixed English.
    static constexpr std::array COMMON_ITEM_NAMES = {"Infinite bullets", "No reload", "Damage +50%",
                                                     "Firerate +30%", "Double Critical"};
    static const FixedTexts<CardRarity, 4> dic_CardRarityColor;
    static constexpr const char* MYSTERY_SSR_RARITY = "ssr";

    // --- Keys of stored settings --------------------------------------------------------------------------

    // Boxes of cards.
    static constexpr const char* PREF_PLAYER_TOTAL_COMMON_CARD = "player_total_common_card";
    static constexpr const char* PREF_PLAYER_TOTAL_UNCOMMON_CARD = "player_total_uncommon_card";
    static constexpr const char* PREF_PLAYER_TOTAL_RARE_CARD = "player_total_rare_card";
    static constexpr const char* PREF_PLAYER_TOTAL_LEGENDARY_CARD = "player_total_legendary_card";
    static constexpr const char* PREF_PLAYER_GACHA_LEVEL = "player_gacha_level";
    static constexpr const char* PREF_PLAYER_GACHA_CURRENT_EXP = "player_gacha_current_exp";
    static constexpr const char* PREF_PLAYER_CURRENT_FREE_OPEN = "player_current_free_open";
    static constexpr const char* PREF_PLAYER_CURRENT_ADS_OPEN = "player_current_ads_open";
    static constexpr const char* PREF_PLAYER_TOTAL_FREE_BOX_OPEN = "player_total_free_box_open";
    // The words of the key stand in another order than those of the constant: "box_open" against
    // OPEN_BOX. Copy the stored text when looking for it in saved settings, not the constant's
    // name.
    static constexpr const char* PREF_PLAYER_FREE_OPEN_BOX_TIME = "player_free_box_open_time";
    static constexpr const char* PREF_PLAYER_ADS_OPEN_BOX_TIME = "player_ads_box_open_time";
    static constexpr const char* PREF_PLAYER_FREE_BOX_FULL_TIME = "player_free_box_full_time";
    static constexpr const char* PREF_PLAYER_ADS_BOX_FULL_TIME = "player_ads_box_full_time";
    static constexpr const char* PREF_PLAYER_FREE_NEXT_TIME = "player_free_next_time";
    static constexpr const char* PREF_PLAYER_ADS_NEXT_TIME = "player_ads_next_time";
    static constexpr const char* PREF_PLAYER_FIRST_TIME_OPEN_BOX = "player_first_time_open_box";
    static constexpr const char* PREF_BOX_OPEN_COUNT_DIC = "box_open_count_dic";
    // The same in the space of the short-time event.
    static constexpr const char* EST_PREF_PLAYER_GACHA_LEVEL = "EST_player_gacha_level";
    // Each of these keys is the ordinary one with "EST_" in front, so progress in the event and
    // outside of it is stored apart. The totals of cards by rarity and the first opening of a box
    // have no such twin.
    static constexpr const char* EST_PREF_PLAYER_GACHA_CURRENT_EXP = "EST_player_gacha_current_exp";
    static constexpr const char* EST_PREF_PLAYER_CURRENT_FREE_OPEN = "EST_player_current_free_open";
    static constexpr const char* EST_PREF_PLAYER_CURRENT_ADS_OPEN = "EST_player_current_ads_open";
    static constexpr const char* EST_PREF_PLAYER_TOTAL_FREE_BOX_OPEN = "EST_player_total_free_box_open";
    static constexpr const char* EST_PREF_PLAYER_FREE_OPEN_BOX_TIME = "EST_player_free_box_open_time";
    static constexpr const char* EST_PREF_PLAYER_ADS_OPEN_BOX_TIME = "EST_player_ads_box_open_time";
    static constexpr const char* EST_PREF_PLAYER_FREE_BOX_FULL_TIME = "EST_player_free_box_full_time";
    static constexpr const char* EST_PREF_PLAYER_ADS_BOX_FULL_TIME = "EST_player_ads_box_full_time";
    static constexpr const char* EST_PREF_PLAYER_FREE_NEXT_TIME = "EST_player_free_next_time";
    static constexpr const char* EST_PREF_PLAYER_ADS_NEXT_TIME = "EST_player_ads_next_time";
    static constexpr const char* EST_PREF_BOX_OPEN_COUNT_DIC = "EST_box_open_count_dic";
    // Battles and challenges.
    static constexpr const char* CURRENT_BATTLE_ID = "cnrt_battle_id";
    // The prefix is spelled "cnrt_" in all four keys of the current battle and has to stay so for
    // saved values to be found.
    static constexpr const char* CURRENT_BATTLE_TYPE = "cnrt_battle_type";
    static constexpr const char* CURRENT_GUN_BATTLE_NAME = "cnrt_gun_name";
    static constexpr const char* CURRENT_GUN_BATTLE_LEVEL = "cnrt_gun_level";
    // Ends in an underscore, unlike the keys around it, as a prefix to be completed does.
    static constexpr const char* BATTLE_MANUAL_LEAVE = "battle_manual_leave_";
    // "use_new_chlg" and "new_chlg" are two separate keys. The second is also the beginning of
    // those that follow, so a search by prefix would catch them all.
    static constexpr const char* USE_NEW_CHALLENGE_MODE = "use_new_chlg";
    static constexpr const char* NEW_CHALLENGE_MODE = "new_chlg";
    static constexpr const char* NEW_CHALLENGE_MODE_REWARD_ID = "new_chlg_id";
    static constexpr const char* NEW_CHALLENGE_MODE_REWARD_COUNT = "new_chlg_count";
    static constexpr const char* NEW_CHALLENGE_MODE_STRONGER_GUNID = "new_chlg_stronger_gun_equip";
    static constexpr const char* NEW_CHALLENGE_MODE_SHOW_DEACTIVE = "new_chlg_deactive";
    static constexpr const char* NEW_CHALLENGE_MODE_UNLOCKED = "new_chlg_unlock";
    static constexpr const char* SHOW_HINT_PLAYER_NAME = "show_player_name";
    static constexpr const char* STR_FIRST_BOOST_BONUS = "bb_local";
    static constexpr const char* STR_BOOST_BONUS_COUNT = "bb_count";
    // The stored text is "bb_unlock", although the constant speaks of a count of losses;
    // "bb_count" belongs to the constant above.
    static constexpr const char* STR_BOOST_BONUS_COUNT_LOST = "bb_unlock";
    // The key lacks an E in "GAM". Correcting the spelling would make it a new key and leave the
    // saved value behind.
    static constexpr const char* ENTERGAME_APPSFLYER = "ENTER_GAM_TIME";

    // --- Challenges, boosts and boxes ---------------------------------------------------------------------

    static constexpr float NEW_CHALLENGE_MODE_REWARD_RATE = 1.2f;
    // A factor: 100 health becomes 200 at this rate, while 100 of a reward becomes 120 at the 1.2
    // above.
    static constexpr float NEW_CHALLENGE_MODE_BASE_HP_RATE = 2;
    static constexpr int MAX_BOOST_BONUS_DAILY = 3;
    static constexpr int MIN_AVAILABLE_BOOST_BONUS_LEVEL = 9;
    static constexpr int MIN_LOSE_SHOW_BOOST_BONUS = 3;

    static constexpr int TIME_REGEN_FREE_OPEN = 6;
    static constexpr int TIME_REGEN_ADS_OPEN = 2;
    static constexpr int MAX_FREE_BOX = 2;
    static constexpr int MAX_ADS_BOX = 5;
    static constexpr int FREE_BOX_CHANGE_UPPER = 5;

    // --- Raid boss; times in seconds ----------------------------------------------------------------------

    static constexpr int RaidbossRewardGachaBoxMaxTime = 10;
    static constexpr float RaidbossConnectCheckTime = 60;
    static constexpr float RaidBossShieldTime = 3;
    // The ordinary wait of 10 seconds. RaidBossMaxRespawnTime below is far larger and works as a
    // wait without end.
    static constexpr float RaidBossRespawnTime = 10;
    static constexpr float RaidBossMaxPauseTime = 10;
    static constexpr int RaidbossMaxCountNoDronePart = 3;
    static constexpr int RaidbossMaxCountLost = 3;
    static constexpr int RaidbossMinRankForBoxReward = 1;
    static constexpr int RaidBossReviveIncreaseGold = 10;
    static constexpr int RaidBossFreeTicketPerDay = 3;
    // This is 2 to the power of 31, some 68 years in seconds. A float holds it exactly, but it is
    // one more than the largest 32-bit int, so it must not be converted to one.
    static constexpr float RaidBossMaxRespawnTime = 2147483648.0f;
    static constexpr int MaxDroneNotificationSession = 3;
    static constexpr int RAIDBOSS_QV2_LIMIT_PLAY_PERDAY = 2;
    static constexpr int FARMMODE_LIMIT_PLAY_PERDAY = 2;

    // --- Advertisements -----------------------------------------------------------------------------------

    static constexpr int MAX_ADS_WORLDMAP_FREE_USER = 300;
    // Free and paying players have the same 300 here, as they do for spins, respawns and
    // victories. The constants are separate so that one group can be changed alone.
    static constexpr int MAX_ADS_WORLDMAP_PAY_USER = 300;
    // Here the two groups do differ: 2 for paying players against 7 for free ones.
    static constexpr int MAX_ADS_WORLDMAP_LIMIT_INTIME_PAY_USER = 2;
    static constexpr int MAX_ADS_WORLDMAP_LIMIT_INTIME_FREE_USER = 7;
    static constexpr int MAX_ADS_WORLDMAP_IN_TIME = 7;
    static constexpr int MAX_ADS_FREE_GOLD = 10;
    static constexpr int MAX_ADS_SPIN_FREE_USER = 300;
    static constexpr int MAX_ADS_SPIN_PAY_USER = 300;
    static constexpr int MAX_ADS_RESPAWN_FREE_USER = 300;
    static constexpr int MAX_ADS_RESPAWN_PAY_USER = 300;
    // Zero leaves new players no respawn by advert, where the other two groups have 300.
    static constexpr int MAX_ADS_RESPAWN_NEW_USER = 0;
    static constexpr int MAX_ADS_VICTORY_FREE_USER = 300;
    static constexpr int MAX_ADS_VICTORY_PAY_USER = 300;
    static constexpr int CUR_MISSION_PASS_VIDEO_ADS = 2;
    static constexpr int CUR_MISSION_PASS_INTERSTITIAL_ADS = 10;
    static constexpr int NUMBER_MISION_SHOW_ADS_1 = 2;
    static constexpr int NUMBER_MISION_SHOW_ADS_2 = 3;
    static constexpr int ADS_SPINV2_MAX = 2;

    // --- Endless and AR modes -----------------------------------------------------------------------------

    static constexpr bool UNLIMIT_TIME_OF_PLAY_ENDLESS = true;
    static constexpr bool UNLIMIT_GOLD_REWARD = false;
    static constexpr bool REFRESH_REWARD_BY_NEW_DAY = true;
    static constexpr int NUM_OF_TIMES_PLAY_ENDLESS_PER_DAY = 1;
    static constexpr int NUM_OF_TIMES_REVIVE_ENDLESS = 1;
    static constexpr int NUM_OF_DAYS_REFRESH_ENDLESS_REWARD = 7;
    // Counted in hours, while the ordinary refresh above is counted in days: 7 days are 168 hours
    // against 1 here. Convert before exchanging one for the other.
    static constexpr int NUM_OF_HOURS_REFRESH_ENDLESS_REWARD_FOR_CHEAT = 1;
    static constexpr int NUM_OF_ENDLESS_WAVE = 45;
    static constexpr float ENDLESS_WAVE_BIAS_HEALTH_MULTI = 0.5f;
    static constexpr int MIN_LEVEL_UNLOCK_ENDLESS_MISSION_DISABLE = 1;
    // With kNever, a check of the player's mission against this value keeps endless mode closed.
    static constexpr int MIN_MISSION_UNLOCK_ENLESS_MISSION = kNever;

    static constexpr int MIN_LEVEL_UNLOCK_AR_MISSION = 6;
    static constexpr int MIN_LEVEL_UNLOCK_AR_MISSION_DISABLE = 1;
    // From here on the AR mode repeats the values of endless mode as constants of its own. Only
    // the number of waves differs, 20 instead of 45, so a change to endless mode does not carry
    // over.
    static constexpr bool UNLIMIT_TIME_OF_PLAY_AR = true;
    static constexpr bool UNLIMIT_GOLD_REWARD_AR = false;
    static constexpr bool REFRESH_REWARD_BY_NEW_DAY_AR = true;
    static constexpr int NUM_OF_TIMES_PLAY_AR_PER_DAY = 1;
    static constexpr int NUM_OF_TIMES_REVIVE_AR = 1;
    static constexpr int NUM_OF_DAYS_REFRESH_AR_REWARD = 7;
    static constexpr int NUM_OF_HOURS_REFRESH_AR_REWARD_FOR_CHEAT = 1;
    static constexpr int NUM_OF_AR_WAVE = 20;
    static constexpr float AR_WAVE_BIAS_HEALTH_MULTI = 0.5f;

    // --- Targeting and length of shots --------------------------------------------------------------------

    static constexpr float RATE_OF_RANGE_ROVIVU_TARGET_NORMAL = 0.7f;
    // A share of a range and not a distance: a range of 40 gives 20 here, 28 at the normal 0.7 and
    // 12 at the beacon's 0.3.
    static constexpr float RATE_OF_RANGE_ROVIVU_TARGET_ENDLESS = 0.5f;
    static constexpr float RATE_OF_RANGE_ROVIVU_TARGET_BEACON = 0.3f;
    static constexpr float RATE_OF_RANGE_ROVIVU_TARGET_AR = 0.5f;
    static constexpr int LENGHT_RAYCAST_NORMAL = 45;
    static constexpr int LENGHT_RAYCAST_ENDLESS = 55;
    // More than five times the normal 45, and the same as for the sniper below, so a target at 100
    // is within reach of these two lengths but not of the normal or the endless one.
    static constexpr int LENGHT_RAYCAST_EXTRA_LONG_MAP = 250;
    static constexpr int LENGHT_RAYCAST_SNIPER = 250;
    static constexpr float RATIO_FORCE_DIFF = 0.7f;
    // A factor above 1 makes things fall faster: a pull of 10 becomes 15.
    static constexpr float MY_GRAVITY_MODIFIER = 1.5f;

    // --- Missions and what they unlock --------------------------------------------------------------------

    static constexpr int MIN_IDMISSION_DAILY_BONUS = 1000;
    // With the lower bound of 1000 this leaves ten ids, both ends included, so ordinary missions
    // have to stay out of 1000 to 1009.
    static constexpr int MAX_IDMISSION_DAILY_BONUS = 1009;
    static constexpr int LEVEL_UNLOCK_CHALLENGE_MODE = 1;
    static constexpr int SIDE_MISSION_ICON_ID_POSITION = 103;
    static constexpr int SIDE_MISSION_UNLOCK_MISSION = 25;
    // Lower than SIDE_MISSION_UNLOCK_MISSION: side missions are shown from mission 9 but open at
    // 25, so in between they are visible and locked. Keep this value the smaller of the two.
    static constexpr int SIDE_MISSION_SHOW_MISSION = 9;
    static constexpr int SIDE_MISSION_MAX_POOL_COUNT = 15;
    static constexpr int MAX_DAILY_MISSION_SHOW_DISABLE = 1;
    // This and the next two are set to kNever, so a test for having reached the mission fails at
    // any real progress. A real mission number opens the feature.
    static constexpr int MIN_MISSION_SHOW_RAIDBOSS_MISSION = kNever;
    static constexpr int MIN_MISSION_UNLOCK_RAIDBOSS_MISSION = kNever;
    static constexpr int MIN_MISSION_UNLOCK_DRONE_MISSION = kNever;
    static constexpr int MAX_SCENE_UNLOCK = 7;
    static constexpr bool USE_CUSTOM_PLAYER_POSITION = true;
    static constexpr int MIN_LEVEL_UNLOCK_SNIPER_MISSION_DISABLE = 7;
    static constexpr int MISSION_UNLOCK_PIGGY_BANK = 5;
    static constexpr const char* PYLON_MODE_TYPE = "C";

    // --- Guns ---------------------------------------------------------------------------------------------

    static constexpr int MAX_GUN_LEVEL = kNever;
    // These are GUNID values in an order of their own, beginning with M1911, MP5 and M3S90. Each
    // id from 1 to 16 occurs once, apart from 6, which no gun has.
    static constexpr std::array GunChallengModeUnlocked = {2,  1,  9,  4, 3,  7,  10, 5,
                                                           15, 11, 14, 8, 13, 12, 16};
    // The type is written out because the element type cannot be deduced from empty braces. A loop
    // over it runs zero times; to mark a gun, raise the size along with adding its id.
    static constexpr std::array<int, 0> NewGunRelease{};  ///< guns that the weapon shop marks as new
    static constexpr bool SHOW_GUN_UPGRADING_SUGGESTION_POPUP = false;
    static constexpr int GUN_RECOMMENDATION_MISSION_CHECK = 5;
    static constexpr int SKIN_COMBO_MISSION_CHECK = 1;

    // --- Offers, popups and tutorials ---------------------------------------------------------------------

    static constexpr int FIREBASE_TRIGGER_PACK_SKIP_WITH_MAX_GUN_IDX = 8;
    // The length is deduced from the list, so a further product id can be added without touching a
    // size. The list must not become empty, since nothing could then be deduced.
    static constexpr std::array s_skipPacksByPurchaseId{71};  ///< products whose packs are never listed
    static constexpr int SOCIAL_INTERACTIVE_GOLD_REWARDS = 5;
    static constexpr int LIMIT_POPUP_PER_SESSION = 2;
    static constexpr int TIME_FREE_CASH_SECTION = 30;
    static constexpr int CUR_MISSION_PASS_RECOMMEND_MISSION = 85;
    static constexpr int NUM_MISSION_WIN_FOR_TRIGGER_RECOMMEND = 2;
    // Lies below Default_Level, which is 1, so a plain test for a minimum level already passes for
    // a new player.
    static constexpr int LEVEL_UNLOCK_TUTORIAL_INVITEFRIEND = -1;
    static constexpr int LEVEL_UNLOCK_TUTORIAL_SNIPER = 4;
    // Far too large for a bit in a layer mask, so it must not be mixed up with the physics layers
    // above.
    static constexpr int TUTORIAL_LAYER = 590;
    static constexpr int TUTORIAL_HAND_LAYER_ON_WM = 109;
    static constexpr int LEVEL_UNLOCK_POPUP_REMINDFB = 4;
    static constexpr int MAXIMUM_ASKING_POPUP_REMINDFB = 3;

    static constexpr const char* BPN_CODE_NAME_1 = "bpn_1";
    static constexpr const char* BPN_CODE_NAME_2 = "bpn_2";
    static constexpr const char* BPN_NAME_1 = "Rovivu Survivor Event";
    static constexpr const char* BPN_NAME_BOSS_CHALLENGE = "Frankenstein Event";
    // In the player's language.
    static std::string BPN_NAME_2();
    // A function like BPN_NAME_2, as the text is looked up at each call; a kept copy would not
    // follow a change of language.
    static std::string BPN_NAME_WHEEL();

    // --- Player -------------------------------------------------------------------------------------------

    static constexpr int DefaultPlayerId = 0;
    // The value 1 is US in CountryUseLanguages. In PermissionLanguage the same number is German,
    // so it must not be cast to that enum.
    static constexpr int defaultLanguage = 1;  ///< a CountryUseLanguages value
    // Lies outside of the levels from 0 to MAX_AVATAR_LV, so an avatar that is not owned differs
    // from one at level 0. Test for it before using the level as an index.
    static constexpr int UNOWNED_AVATAR_LV = -1;
    static constexpr int MAX_AVATAR_LV = 10;

    // --- Places in the values of a skin's skill; see QUtil::GetSkillValue ---------------------------------

    static constexpr int SkillRateVar = 0;
    static constexpr int SkillDmgRateVar = 1;
    // An index, not a delay: the minimum delay is the third value, so a skill that is read with it
    // needs at least three values.
    static constexpr int SkillDelayMinVar = 2;

    // --- Ranges of ids ------------------------------------------------------------------------------------

    static constexpr std::uint16_t MinCrateId = 65000;
    // Also ends the crates' range: crates have 65000 to 65299, which is 300 ids, and eggs 65300 to
    // 65535, the largest 16-bit value, which is 236.
    static constexpr std::uint16_t MinEggId = 65300;
    // Above anything that 16 bits can hold, hence an int, and clear of the ids of crates and eggs.
    // Narrowed to std::uint16_t it would become 34464.
    static constexpr int Min2ZbId = 100000;
    static constexpr int EggMinSpawnPointIdx = 10000;

    // --- Tags ---------------------------------------------------------------------------------------------

    static constexpr const char* PlayerTag = "Player";
    // "fence" and "window" are in small letters while the other tags begin with a capital, and a
    // comparison of strings tells the two apart.
    static constexpr const char* FenceTag = "fence";
    static constexpr const char* WindowTag = "window";
    static constexpr const char* RovivuTag = "Rovivu";
    static constexpr const char* RovivuObjectBlockerTag = "RovivuObjectBlocker";

    /// Trusted times count from here: 1970 in UTC.
    static engine::Date baseDateTime();
};

}  // namespace QProject
