/*
 * Reports what happens outside the fighting: steps through the lobby, money earned and spent,
 * purchases, offers, gifts and tests. Most senders take a started event from a helper or make a
 * plain one, add their own keys and call Send at the end. The helpers that take an event by
 * reference change it in place and answer it again, so they can be nested or their answer dropped.
 * What is kept between calls is the state behind lobby(): the lobby senders and FollowView use it
 * to decide which button presses are reported and under which name.
 */
#include <algorithm>
#include <array>
#include <utility>

#include "battle/items/BattleItemManager.h"
#include "battle/player/PlayerController.h"
#include "core/definitions/PriceType.h"
#include "core/definitions/TradeFeature.h"
#include "core/definitions/VirtualCurrency.h"
#include "core/system/QSystem.h"
#include "core/system/ServiceHooks.h"
#include "core/system/SystemState.h"
#include "data/MissionList.h"
#include "data/Player.h"
#include "data/UserData.h"
#include "engine/base/Format.h"
#include "engine/object/Describe.h"
#include "meta/shop/PaymentController.h"
#include "meta/shorttime/EventShortTimeController.h"
#include "services/analytics/AppsflyerEventTracking.h"
#include "services/analytics/AttributionEvent.h"
#include "services/analytics/TrackingRecords.h"

namespace QProject {

// The lobby event sends these names as text, so renaming an entry changes what the service
// receives.
DESCRIBE_ENUM(TRACKING_SUB_ACTION_TYPE, NONE, BUY, UPGRADE, GACHA, IAP, FIRE, CHANGE_GUN);

namespace {

/// A place of the lobby: what the game calls it, and what the service does.
struct LobbyArea {
    // Both views point at literals in the table below, which live as long as the program.
    std::string_view place, name;
    VIEW_SUB_ACTION view = VIEW_SUB_ACTION::NONE;  ///< its buttons are followed from then on
};
// The search takes the first match, so a place must stand here only once. Names may repeat:
// TowerMode and Pylon both go out as Tower. A row without a view only sets the name and starts no
// following.
constexpr auto kLobbyAreas = std::to_array<LobbyArea>({
    {"Payment", "Bank", VIEW_SUB_ACTION::BANK},
    {"Shop", "Gun", VIEW_SUB_ACTION::GUN},
    {"Battle", "Mission", VIEW_SUB_ACTION::MISSION},
    {"RaidBoss", "RaidBoss"},
    {"CardSystem", "Card"},
    {"TimingGift", "Spin"},
    {"Quest", "Quest"},
    {"Buff", "Box"},
    {"TowerMode", "Tower"},
    {"Pylon", "Tower"},
    {"Event", "Event"},
});

AttributionEvent& WithMoney(AttributionEvent& event) {
    return event.Add("af_cash_remain", User().GameMoney()).Add("af_gold_remain", User().payMoney);
}

AttributionEvent& WithStrength(AttributionEvent& event) {
    const UserInfoTracking user = UserInfoTracking::InLobby();
    return event.Add("af_current_gun_level", user.current_gun_level)
        .Add("af_current_power", user.current_power_level);
}

/// How a gain and a spend begin. On the short-time event's map they have names of their own.
AttributionEvent CurrencyEvent(std::string name, VirtualCurrency currency) {
    // A gain made there goes out as af_earn_virtual_currency_event.
    if (EventShortTimeController::IsInSpecialSpace()) name += "_event";
    AttributionEvent event(std::move(name));
    // The inner call runs first, so the keys come as missions, session, money left, strength and
    // then currency. All of them land in the local event, which is answered unsent.
    WithStrength(WithMoney(event.MissionRange().SessionCount())).Add("af_currency", enumName(currency));
    return event;
}

// Sends the event too, so callers must have added everything else before.
void SendWithStock(AttributionEvent& event) {
    event.Add("af_booster_remain", BattleItemManager::GetBoostRemainString());
    event.Add("af_consumable_remain", BattleItemManager::GetConsumableRemainString()).Send();
}

// Left unsent so that the failure can still add its reason. The order here is sku, price,
// currency, while WithWallet takes value, currency, sku; all are string views, so the compiler
// won't notice a swap.
AttributionEvent BankEvent(std::string name, std::string_view sku, std::string_view price,
                           std::string_view currency) {
    AttributionEvent event(std::move(name));
    event.MissionRange().SessionCount().Add("af_content_id", sku).Add("af_content_price", price);
    WithMoney(event.Add("af_currency", currency));
    return event;
}

AttributionEvent& WithWallet(AttributionEvent& event, std::string_view value, std::string_view currency,
                             std::string_view sku) {
    return event.Add("af_content_type", "wallets")
        .Add("af_content_id", sku)
        .Add("af_currency", currency)
        .Add("af_price", value);
}

AttributionEvent CampaignEvent(std::string name, std::string_view campaign, std::string_view type) {
    AttributionEvent event(std::move(name));
    // An empty campaign name is sent as "default", so the key never carries an empty text.
    event.Add(QAFInAppEvents::ABTEST_CAMPAIGN_NAME, campaign.empty() ? "default" : campaign)
        .Add(QAFInAppEvents::ABTEST_CAMPAIGN_TYPE, type);
    return event;
}

}  // namespace

// --- The lobby ---

void AppsflyerEventTracking::TrackEventLobbyInteract(std::string_view place, int missionId,
                                                     TRACKING_SUB_ACTION_TYPE action, VIEW_SUB_ACTION view) {
    // On the short-time event's map nothing is sent, and the lobby state stays as it was.
    if (EventShortTimeController::IsInSpecialSpace()) return;
    Lobby& state = lobby();
    const VIEW_SUB_ACTION followed = state.current_View_Track_Sub_Action;
    // Once an area is followed, only calls with the same view get through: while BANK is followed,
    // a call with GUN is dropped. NOT_TRACK as the followed view drops even a call that matches
    // it. Before any area is followed, every call passes this line.
    if (state.track_SubAction && (view != followed || followed == VIEW_SUB_ACTION::NOT_TRACK)) return;
    const auto area = std::ranges::find(kLobbyAreas, place, &LobbyArea::place);
    if (area == kLobbyAreas.end()) {
        // An unknown place clears the name only while nothing is followed. Otherwise the name
        // stays, so a button pressed in the followed shop is still reported under "Gun".
        if (!state.track_SubAction) state.current_MapInt_Name.clear();
    } else if (area->view == VIEW_SUB_ACTION::NONE) {
        // Changes the name alone; the followed view and the flag stay as they are.
        state.current_MapInt_Name = area->name;
    } else {
        // Replaces name, view and flag together, so later calls are filtered by this view. This
        // call itself still goes on to send its event. Nothing in this method sets the flag back.
        state = {std::string(area->name), area->view, true};
    }
    QSystem& system = *QSystem::instance();
    AttributionEvent event("af_lobby_int");
    // Doesn't use MissionRange, whose highest mission comes from GetHighestMissionId_ForTracking.
    // The session count below differs as well: it is session_Perday, not the total that
    // SessionCount sends.
    event.Add("af_max_mission_id", system.missions.GetHighestMissionID())
        .Add("af_min_mission_id", system.missions.GetLowestMissionID());
    event.Add("af_session_count", User().session_Perday).LocalTime().PlayingTime();
    event.Add("af_map_int", state.current_MapInt_Name).Add("af_mission_id", missionId);
    event.Add("af_last_mission_id", User().lastPlayedMissionId)
        .Add("af_last_mission_result", User().lastPlayedMissionResult);
    event.Add("af_map_int_action", enumName(action)).Send();
}

void AppsflyerEventTracking::TrackSubAction(std::string_view place, TRACKING_SUB_ACTION_TYPE action,
                                            VIEW_SUB_ACTION view) {
    // A selected battle 1 is reported as -1; any other number goes through unchanged, so 7 stays
    // 7. The call then passes the same filter as a step through the lobby.
    const int selected = QSystem::instance()->state.curBattleIDSelect;
    TrackEventLobbyInteract(place, selected == 1 ? -1 : selected, action, view);
}

// The first view wins: once it is something other than NONE, later calls change nothing. The flag
// isn't touched, so this alone doesn't start the filter in TrackEventLobbyInteract.
void AppsflyerEventTracking::FollowView(VIEW_SUB_ACTION view) {
    VIEW_SUB_ACTION& followed = lobby().current_View_Track_Sub_Action;
    if (followed == VIEW_SUB_ACTION::NONE) followed = view;
}

// --- The game's own money ---

void AppsflyerEventTracking::TrackEventEarnVirtualCurrency(VirtualCurrency currency, int amount,
                                                           TradeFeature location, const std::string& itemId) {
    AttributionEvent event = CurrencyEvent("af_earn_virtual_currency", currency);
    event.Add("af_earn_amount", amount)
        .Add("af_location_group_id", enumName(location))
        .Add("af_location_info", itemId);
    // The totals are added inside the argument because SendWithStock sends before it returns.
    SendWithStock(event.Add("af_total_cash_earn", User().totalCashEarn)
                      .Add("af_total_gold_earn", User().totalGoldEarn));
}

void AppsflyerEventTracking::TrackEventSpendVirtualCurrency(VirtualCurrency currency, int amount,
                                                            TradeFeature location, const std::string& itemId,
                                                            int contentIdLevel) {
    // Mirrors the earning event, with the totals spent in place of those earned and a level for
    // the item bought.
    AttributionEvent event = CurrencyEvent("af_spend_virtual_currency", currency);
    event.Add("af_spend_amount", amount).Add("af_content_group_id", enumName(location));
    event.Add("af_content_id", itemId).Add("af_content_id_level", contentIdLevel);
    SendWithStock(event.Add("af_total_cash_spend", User().totalCashSpend)
                      .Add("af_total_gold_spend", User().totalGoldSpend));
}

// --- Purchases ---

void AppsflyerEventTracking::TrackEventPurchaseBankSucceed_QV2(std::string_view sku, std::string_view price,
                                                               std::string_view currency) {
    BankEvent("af_purchase_bank_succeed", sku, price, currency).Send();
}

void AppsflyerEventTracking::TrackEventPurchaseBankFail_QV2(std::string_view sku, std::string_view price,
                                                            std::string_view currency,
                                                            std::string_view failReason) {
    BankEvent("af_purchase_bank_fail", sku, price, currency).Add("af_fail_reason", failReason).Send();
}

void AppsflyerEventTracking::TrackEventFirstPurchase(std::string_view value, std::string_view currency,
                                                     std::string_view sku, bool isSuccess,
                                                     std::string_view failReason) {
    AttributionEvent event(EVENT_PURCHASE_FIRST_TIME);
    // The result is sent as a word, not as a truth value. The reason is added in either case, so a
    // success carries whatever text the caller passed.
    event.Add("af_success", isSuccess ? "success" : "fail").Add("af_description", failReason);
    WithWallet(event, value, currency, sku).Send();
}

void AppsflyerEventTracking::TrackEventPurchaseFail(std::string_view value, std::string_view currency,
                                                    std::string_view sku, std::string_view failReason) {
    AttributionEvent event(EVENT_PURCHASE_FAIL);
    WithWallet(event, value, currency, sku).Add("af_description", failReason).Send();
}

void AppsflyerEventTracking::TrackEventPurchaseResourceSuggest(const ResourceSuggestion& purchase) {
    QSystem& system = *QSystem::instance();
    // A copy that may be changed: when there is a player object, its health replaces the values
    // taken for the lobby. Without one, the lobby's values are sent.
    UserInfoTracking user = UserInfoTracking::InLobby();
    if (const Handle<PlayerController> player = system.state.player) {
        user.player_hp_total = player->maxHP();
        user.player_hp_remain = player->curHP();
    }
    AttributionEvent event("af_resourcesuggest_purchase");
    event.Add("af_user_id", system.services.GetUserId())
        .AddRecord("af_user_info", user)
        .Add("af_user_country", User().countryCode);
    event.Add("af_placement_resource", purchase.priceNeeded).Add("af_sku_name", purchase.sku);
    event.Add("af_sku_local_pricing", purchase.localPrice).Add("af_iap_price", purchase.price);
    event.Add("af_resource_quantity", purchase.amountBought)
        .Add("af_total_purchase_count", User().purchasedCount);
    event.Add("af_slot_purchase", purchase.place).Add("af_slot_count", purchase.offered);
    event.Add("af_placement", purchase.placement).Send();
}

// --- Shops and offers ---

void AppsflyerEventTracking::TrackEventBuyGun(std::string_view gun, int price, PriceType currency,
                                              std::string_view source, bool isOnSale,
                                              std::string_view packId) {
    // With this price type the number counts cents, so 499 is sent as 4.99 with "$". The cast to
    // float comes before the division, which would otherwise drop the cents.
    const bool isInCents = currency == PriceType::PriceCanNotBuy;
    AttributionEvent event(EVENT_BUY_GUN);
    event.Add(PARAM_GUN_NAME, gun).Add(PARAM_PRICE, isInCents ? float(price) / 100 : float(price));
    // Any type that is neither in cents nor PriceTypeGame is reported as "Gold".
    event.Add(PARAM_PRICE_TYPE, isInCents ? "$" : currency == PriceType::PriceTypeGame ? "Cash" : "Gold");
    // "GunTrial" replaces the caller's source only for a sale paid with PriceTypePay; a gun on
    // sale for another currency keeps its source.
    event.Add(PARAM_BUY_GUN_FROM, isOnSale && currency == PriceType::PriceTypePay ? "GunTrial" : source);
    event.Add(PARAM_PACK_ID, packId).Send();
}

void AppsflyerEventTracking::TrackEventPressBuyGoldWhenShopGun(std::string_view gun) {
    AttributionEvent(EVENT_PRESS_BUY_GUN).Add(GUN_NAME, gun).Send();
}

void AppsflyerEventTracking::TrackEventShopOpen() {
    AttributionEvent(EVENT_SHOP_OPEN).Send();
}

void AppsflyerEventTracking::TrackEventTimeInShop(float time) {
    AttributionEvent(EVENT_TIME_IN_SHOP).Add(RECORD_TIME, time).Send();
}

void AppsflyerEventTracking::TrackActionLobbyOffer(std::string_view sku, std::string_view price,
                                                   std::string_view action) {
    QSystem& system = *QSystem::instance();
    AttributionEvent event("af_lobby_offer_pack");
    // Counts one past the highest battle completed, so 12 gives 13, where the lobby event asks the
    // mission list instead. The session number also has its own source here, state.playingSession.
    event.Add("af_max_mission_id", User().battleCompleted.Max() + 1)
        .Add("af_min_mission_id", system.missions.GetLowestMissionID());
    event.Add("af_session_count", system.state.playingSession)
        .Add("af_offer_pack_action", action)
        .Add("af_offer_pack_sku", sku);
    // The text sent is the one PaymentController makes from the sku and the given price, not the
    // price as passed in.
    event.Add("af_offer_pack_price", PaymentController::GetLocalizedPricing_SymbolAfter(sku, price)).Send();
}

// --- Rewards and tests ---

void AppsflyerEventTracking::TrackEventDailyGift(int day) {
    static constexpr std::pair<int, const char*> kReported[] = {{1, EVENT_DAILYGIFT_1},
                                                                {3, EVENT_DAILYGIFT_3},
                                                                {7, EVENT_DAILYGIFT_7},
                                                                {14, EVENT_DAILYGIFT_14},
                                                                {30, EVENT_DAILYGIFT_30}};
    // Days outside the table match nothing and send nothing: day 7 sends one event, day 8 none.
    // The days are distinct, so a call never sends more than one.
    for (const auto& [reported, event] : kReported) {
        if (reported == day) AttributionEvent(event).Send();
    }
}

void AppsflyerEventTracking::TrackEventABTest(std::string_view campaign, std::string_view type) {
    CampaignEvent(EVENT_ABTEST, campaign, type).Send();
}

// The pack's name goes out under the key that holds the type in TrackEventABTest.
void AppsflyerEventTracking::TrackEventTargetingUserOfferCampaign(std::string_view campaign,
                                                                  std::string_view pack, float price) {
    CampaignEvent(EVENT_ABTEST_TARGETING_USER_OFFER, campaign, pack).Add(PARAM_PRICE, price).Send();
}

void AppsflyerEventTracking::TrackEventSupplyBox(int boxes, std::string_view appearance,
                                                 std::string_view boost) {
    AttributionEvent event("af_boost_ads_offer");
    event.Add("af_mission_id", QSystem::instance()->missions.GetHighestMissionID())
        .Add("af_session_count", User().session_Perday);
    // PlayingTime and WithStrength both answer the same event, so the boxes are added to it and
    // the next statement can go on with event.
    WithStrength(event.PlayingTime()).Add("af_available_box", boxes).Add("af_available_box_by", appearance);
    event.Add("af_available_boost", boost).Send();
}

}  // namespace QProject
