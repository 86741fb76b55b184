/*
 * Fixes the texts under which events and their parameters reach the attribution service, in two
 * groups: names of events first, then keys of what they carry. The trackers of the session use
 * several of these constants and write other names out in place, so a search for a name has to
 * cover both. The constant is for the code alone; what counts in a report is the text, including
 * its prefix and capitals.
 */
#pragma once

namespace QProject {

/// Names that the reports of the attribution service are built on: a change here would split a report in two.
/// Some moments are no longer sent; their names stay taken, for the reports still hold them.
struct QAFInAppEvents {
    // --- Events -------------------------------------------------------------------------------------------

    static constexpr const char* EVENT_ENTER_BATTLE = "qv_enter_battle";
    // Sent with the player's level under af_level, the same key that a rise in rank uses.
    static constexpr const char* EVENT_ENTER_GAME = "qv_enter_game";
    static constexpr const char* EVENT_END_BATTLE = "qv_end_battle";
    // The mission number is part of the name in these three, so each milestone is an event of its
    // own and another one would need its own constant.
    static constexpr const char* EVENT_WIN_BATTLE_9 = "af_win_m9";
    static constexpr const char* EVENT_WIN_BATTLE_22 = "af_win_m22";
    static constexpr const char* EVENT_WIN_BATTLE_39 = "af_win_m39";
    // Its counterpart for completion is written out in TrackEventCompleteTutorial, and there the
    // prefix is af_ instead of qv_.
    static constexpr const char* EVENT_START_TUTORIAL = "qv_start_tutorial";
    // Sent with a fixed quantity of 1, so adding up the quantities gives the number of calls.
    static constexpr const char* EVENT_PLAY_GAME_FROM_INVITE = "qv_play_game_from_invite";
    static constexpr const char* EVENT_PLAY_EVENT = "qv_play_event";
    static constexpr const char* EVENT_CLAIM_EVENT = "qv_claim_event";
    static constexpr const char* EVENT_OPEN_EVENT_BOX = "qv_open_event_box";
    static constexpr const char* EVENT_BUY_GUN = "qv_buy_gun";
    // Carries an amount and a description, both supplied by the caller of TrackEventABC.
    static constexpr const char* EVENT_DETECTED_ABC = "qv_detected_abc";
    static constexpr const char* EVENT_CLAIM_FREE_JOURNEY = "qv_claim_free_journey";
    static constexpr const char* EVENT_CLAIM_SPECIAL_JOURNEY = "qv_claim_special_journey";
    static constexpr const char* EVENT_PURCHASE_FIRST_TIME = "af_purchase_first_time";
    static constexpr const char* EVENT_INITIATED_CHECKOUT = "af_intiated_checkout";
    static constexpr const char* EVENT_PURCHASE_FAIL = "af_purchase_fail";
    // One name for watched films whatever the network; the names per network stand further down.
    static constexpr const char* EVENT_WATCH_VIDEOS = "af_watch_videos";
    static constexpr const char* EVENT_LOGIN_REWARDS = "af_login_rewards";
    // Capitals count: this text has "AB" where the next one has "ab", and a service that compares
    // names exactly takes them as different.
    static constexpr const char* EVENT_ABTEST = "af_ABtest";
    static constexpr const char* EVENT_ABTEST_TARGETING_USER_OFFER = "af_abtest_targeting_user_offer";
    // The day stands in the name, not in a parameter: 1, 3, 7, 14 and 30 are five separate events.
    static constexpr const char* EVENT_DAILYGIFT_1 = "af_dailyGift_1";
    static constexpr const char* EVENT_DAILYGIFT_3 = "af_dailyGift_3";
    static constexpr const char* EVENT_DAILYGIFT_7 = "af_dailyGift_7";
    static constexpr const char* EVENT_DAILYGIFT_14 = "af_dailyGift_14";
    static constexpr const char* EVENT_DAILYGIFT_30 = "af_dailyGift_30";
    static constexpr const char* EVENT_SHOP_OPEN = "af_shop_open";
    static constexpr const char* EVENT_PRESS_BUY_GUN = "af_press_buy_gold";
    static constexpr const char* EVENT_TIME_IN_SHOP = "af_time_in_shop";

    // A film watched, by the network that showed it.
    static constexpr const char* EVENT_VGL_ADS_WATCHED = "af_VGL_AdWatched";
    // The names per network differ only in their three letters, and the rest of the pattern has to
    // stay the same for them to be found together.
    static constexpr const char* EVENT_ALV_ADS_WATCHED = "af_ALV_AdWatched";
    static constexpr const char* EVENT_ADC_ADS_WATCHED = "af_ADC_AdWatched";
    static constexpr const char* EVENT_HZP_ADS_WATCHED = "af_HZP_AdWatched";
    static constexpr const char* EVENT_UNI_ADS_WATCHED = "af_UNI_AdWatched";
    static constexpr const char* EVENT_ADM_ADS_WATCHED = "af_ADM_AdWatched";
    static constexpr const char* EVENT_FAN_ADS_WATCHED = "af_FAN_AdWatched";
    static constexpr const char* EVENT_FYB_ADS_WATCHED = "af_FYB_AdWatched";
    static constexpr const char* EVENT_IRS_ADS_WATCHED = "af_IRS_AdWatched";
    static constexpr const char* EVENT_MOP_ADS_WATCHED = "af_MOP_AdWatched";

    // --- What they carry ----------------------------------------------------------------------------------

    static constexpr const char* ADS_SHOW_LOCATION = "af_location_show_ads";
    // TrackEventWatchVideoAds fills this with "unknown", as it is not told the network.
    static constexpr const char* ADS_CHANNEL = "af_channel_ads";
    // This key and the next two belong together: TrackEventLoginRewards sends day, reward name and
    // reward value in one event.
    static constexpr const char* LOGIN_REWARDS_DAYLOGIN = "af_loginrewards_daylogin";
    static constexpr const char* LOGIN_REWARDS_REWARD_NAME = "af_loginrewards_reward_name";
    static constexpr const char* LOGIN_REWARDS_REWARD_VALUE = "af_loginrewards_reward_value";
    static constexpr const char* ABTEST_CAMPAIGN_NAME = "af_ABtest_campaign_name";
    static constexpr const char* ABTEST_CAMPAIGN_TYPE = "af_ABtest_campaign_type";
    // Not the same key as PARAM_GUN_NAME below. A report that reads one of them finds nothing sent
    // under the other.
    static constexpr const char* GUN_NAME = "af_gunName";
    static constexpr const char* RECORD_TIME = "af_time";
    static constexpr const char* PARAM_BATTLE_ID = "qv_battle_id";
    static constexpr const char* PARAM_HIGHEST_MISSION = "qv_highest_mission";
    static constexpr const char* PARAM_TOTAL_MISSION = "qv_total_mission_finished";
    static constexpr const char* PARAM_CLAIM_MISSION = "qv_claim_mission";
    static constexpr const char* PARAM_LEVEL_DESIGN_ID = "qv_level_design_id";
    static constexpr const char* PARAM_MISSION_TYPE = "qv_mission_type";
    static constexpr const char* PARAM_MISSION_DIFF = "qv_mission_diff";
    static constexpr const char* PARAM_LOCATION_NAME = "qv_location_name";
    static constexpr const char* PARAM_EVENT_RANK = "qv_event_rank";
    static constexpr const char* PARAM_EVENT_BOX = "qv_event_box";
    static constexpr const char* PARAM_BATTLE_WIN = "qv_battle_win";
    static constexpr const char* PARAM_GUN_NAME = "qv_gun_name";
    static constexpr const char* PARAM_PRICE = "qv_price";
    static constexpr const char* PARAM_PRICE_TYPE = "qv_price_type";
    static constexpr const char* PARAM_BUY_GUN_FROM = "qv_gun_source";
    static constexpr const char* PARAM_PACK_ID = "qv_pack_id";
    // Goes with the event for an opened push notification, whose own name is written out in the
    // tracker.
    static constexpr const char* PARAM_NOTIFY_MESSAGE = "qv_notify_message";
    // Accompanies EVENT_PLAY_EVENT and holds the form as a number.
    static constexpr const char* PARAM_EVENT_FORM = "qv_event_form";
    static constexpr const char* PARAM_USER_TYPE = "qv_user_type";
};

}  // namespace QProject
