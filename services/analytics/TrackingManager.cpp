/*
 * Turns moments in the game into named analytics events and keeps the player's properties at the
 * service up to date. Event methods gather their parameters into a Json object and hand it to
 * LogFirebase_PushLog, the one place here that calls FirebaseManager. Properties take a separate
 * path through LogFirebase_SetProperty to the analytics service. Most figures about the player are
 * read from the live game state at the moment of the call, so callers should update that state
 * first when the report is meant to include a change.
 */
#include "services/analytics/TrackingManager.h"

#include <cstdlib>

#include "config/ConfigManager.h"
#include "config/weapons/ConfigWeapon.h"
#include "core/definitions/TradeFeature.h"
#include "core/definitions/VirtualCurrency.h"
#include "core/system/ServiceHooks.h"
#include "core/system/SystemState.h"
#include "core/util/QUtil.h"
#include "data/MissionList.h"
#include "data/Player.h"
#include "data/Segments.h"
#include "data/UserData.h"
#include "data/weapons/GunOrder.h"
#include "engine/object/Describe.h"
#include "engine/services/Analytics.h"
#include "engine/services/Services.h"
#include "engine/time/Clock.h"
#include "meta/events/EventStatics.h"
#include "services/analytics/AppsFlyerManager.h"
#include "services/analytics/FirebaseManager.h"
#include "tools/FastPlay.h"

namespace QProject {

using Wrenkit::Vendors::FirebaseManager;
using UserProperty = TrackingManager::FirebaseUserProperties;

// These names double as the property names sent out, through toText in LogFirebase_SetProperty.
// Spellings such as average_paid_amout are therefore part of what the service knows; changing one
// would start a different property there.
DESCRIBE_ENUM(UserProperty, user_type, install_days, install_days_2, current_rank, max_mission, max_mission_2,
              paid_times, total_spend, average_paid_amout, average_paid_amout_2, last_purchased_days,
              last_purchased_days_2, new_user_version, current_gun, target_media_source, target_campaign_id,
              target_site_id, target_cpi, target_user, appsflyer_id, user_type_ltv, number_of_transaction,
              last_active_day);

namespace {

// The common part of the checkout events. It returns the object by value so that each caller can
// chain its own fields onto it. The price stays the text that Checkout holds and is not parsed
// into a number.
Json CheckoutParameters(const TrackingManager::Checkout& product) {
    return Json::object()
        .set("fba_user_id", QSystem::instance()->services.GetUserId())
        .set("fba_currency", product.currency)
        .set("fba_price", product.value)
        .set("fba_content_id", product.sku);
}

Json TimeParameter(float time) {
    return Json::object().set("fba_time", double(time));
}

}  // namespace

// --- Events -----------------------------------------------------------------------------------------------

void TrackingManager::LogFirebase_PushLog(const std::string& eventName, const Json& parameters) {
    FirebaseManager::LogEvent(eventName, parameters);
}

// Both parameters are taken by value because the coroutine outlives the call: a reference could
// dangle by the time the delay ends. Whatever the callback itself captures by reference or pointer
// must also live until then.
Routine TrackingManager::LogFirebase_DelayEvent(float delay, std::function<void()> callback) {
    co_await seconds(delay);
    callback();
}

void TrackingManager::LogFirebase_ShopOpen() {
    LogFirebase_PushLog("fba_shop_open");
}

void TrackingManager::LogFirebase_PressBuyGoldWhenShopGun(std::string_view gunName) {
    LogFirebase_PushLog("fba_press_buy_gold", Json::object().set("fba_gunName", gunName));
}

void TrackingManager::LogFirebase_TimeInShop(float time) {
    LogFirebase_PushLog("fba_time_in_shop", TimeParameter(time));
}

// The threshold is not checked here or in the 20-second twin. The caller decides when it has been
// passed, and the time goes out as given, even if it is 4.
void TrackingManager::LogFirebase_StayInShopOver10Seconds(float time) {
    LogFirebase_PushLog("fba_10s_in_shop", TimeParameter(time));
}

void TrackingManager::LogFirebase_StayInShopOver20Seconds(float time) {
    LogFirebase_PushLog("fba_20s_in_shop", TimeParameter(time));
}

void TrackingManager::LogFirebase_InitiatedCheckout(const Checkout& product, int timelifesuccess) {
    LogFirebase_PushLog("fba_intiated_checkout",
                        CheckoutParameters(product).set("fba_timelifesuccess", timelifesuccess));
}

void TrackingManager::LogFirebase_FirstPurchase(const Checkout& product, bool isSuccess,
                                                std::string_view description) {
    // Success travels as the text "true" or "false", not as a JSON boolean, so its type at the
    // service is a string. Changing it would change the type of an existing parameter.
    LogFirebase_PushLog("fba_purchase_first_time", CheckoutParameters(product)
                                                       .set("fba_success", isSuccess ? "true" : "false")
                                                       .set("fba_description", description));
}

void TrackingManager::LogFirebase_PurchaseFail(const Checkout& product, std::string_view description) {
    LogFirebase_PushLog("fba_purchase_fail", CheckoutParameters(product).set("fba_description", description));
}

// Unlike the checkout events, this one builds its own object: the product goes under other keys,
// fba_sku_name and fba_revenue, beside a snapshot of the player's progress. Using
// CheckoutParameters here would rename those fields.
void TrackingManager::LogFirebase_RealPurchase(const Checkout& product) {
    QSystem& system = *QSystem::instance();
    LogFirebase_PushLog("fba_event_purchase",
                        Json::object()
                            .set("fba_user_id", system.services.GetUserId())
                            .set("level", User().level)
                            .set("fba_event_name", EventStatics::currentEventLogName)
                            .set("fba_mission_id", system.missions.GetHighestMissionID())
                            .set("fba_tier", User().battlePassTier)
                            .set("fba_sku_name", product.sku)
                            .set("fba_currency", product.currency)
                            .set("fba_revenue", product.value)
                            .set("fba_playing_time", system.state.playingTimeInMin));
}

void TrackingManager::LogFirebase_AdsView(std::string_view location, std::string_view adType) {
    LogFirebase_PushLog(
        "fba_ad_view",
        Json::object().set("fba_location_show_ads_v2", location).set("fba_adrev_ad_type", adType));
}

// The conversion data is passed on as one raw string, with no parsing or check of its form.
void TrackingManager::LogFirebase_PreAppsflyerConversionData(std::string_view data) {
    LogFirebase_PushLog("fba_appsflyer_conversion_data", Json::object().set("fba_ua_rawdata", data));
}

// --- Cash and gold ----------------------------------------------------------------------------------------

void TrackingManager::LogFirebase_ReceiveVirtualCurrency(VirtualCurrency currency, int value,
                                                         TradeFeature location, std::string_view itemName) {
    LogVirtualCurrency("earn_virtual_currency", currency, value, location, itemName);
}

void TrackingManager::LogFirebase_SpendVirtualCurrency(VirtualCurrency currency, int value,
                                                       TradeFeature location, std::string_view itemName) {
    // Spending may be passed as a negative change, and the event carries its size: -50 is sent as
    // 50. Widening to 64 bits before abs matters for the lowest int, whose positive counterpart
    // does not fit in 32 bits.
    LogVirtualCurrency("spend_virtual_currency", currency, std::abs(std::int64_t(value)), location, itemName);
}

void TrackingManager::LogVirtualCurrency(const std::string& eventName, VirtualCurrency currency,
                                         std::int64_t value, TradeFeature location,
                                         std::string_view itemName) {
    std::string gunName;
    int gunLevel = 0;
    // Fills both variables by reference. The gun reported is the strongest one owned, which need
    // not be the one the currency was spent on.
    QSystem::instance()->gunOrder.QueryStrongestGunInInventory(gunName, gunLevel);
    // With a stored level of 4, an upgrade payment is thus reported with level 5. The rule looks
    // only at the location, so it holds for earning and spending alike, and the gun's own record
    // is not touched.
    if (location == TradeFeature::UpgradeWeapon) ++gunLevel;  // it is paid before it is raised
    // Both nodes are JSON written out as text, so the event carries them as strings rather than
    // nested objects. Doubled braces are how format prints a single one: 120 gold and 3000 cash
    // give {"gold":"120", "cash":"3000", "diamond":"0"}. The balances are those at the call, so
    // the change must be applied beforehand to show up in them.
    const std::string crtCurrencyNode =
        format(R"({{"gold":"{0}", "cash":"{1}", "diamond":"0"}})", User().payMoney, User().GameMoney());
    const std::string gunInfoNode = format(R"({{"gun_name":"{0}", "gun_level":"{1}"}})", gunName, gunLevel);
    LogFirebase_PushLog(eventName, Json::object()
                                       .set("virtual_currency_name", toText(currency))
                                       .set("value", value)
                                       .set("item_name", itemName)
                                       .set("location", toText(location))
                                       .set("current_resource", crtCurrencyNode)
                                       .set("gun_information", gunInfoNode));
}

// Writes one tab-separated row, ending in a tab: time, location, highest mission, currency, value,
// item. The order of the arguments is the order of the columns. There is no cheat check here,
// unlike in LogSoureSinkConsoleInit.
void TrackingManager::SourceSink4Debug(VirtualCurrency currency, std::int64_t value,
                                       std::string_view location, std::string_view itemName) {
    FastPlay::SourceSinkUILogger(format("{0}\t{1}\t{2}\t{3}\t{4}\t{5}\t", QUtil::GetUnixTimeStamp(), location,
                                        QSystem::instance()->missions.GetHighestMissionID(), currency, value,
                                        itemName));
}

// Writes the opening balance of each of the two currencies as rows of their own, giving later rows
// a starting point. Without the cheat flag nothing is written.
void TrackingManager::LogSoureSinkConsoleInit() {
    if (!QSystem::instance()->state.isUseCheat) return;
    SourceSink4Debug(VirtualCurrency::GOLD, User().payMoney, "Init", "");
    SourceSink4Debug(VirtualCurrency::CASH, User().GameMoney(), "Init", "");
}

// --- Properties of the player -----------------------------------------------------------------------------

void TrackingManager::LogFirebase_SetProperty(FirebaseUserProperties property, const FormatArg& value) {
    services().analytics->setProperty(toText(property), toText(value));  // waits there until it is ready
}

// Sends the full set in one go, along with the user id, which goes through setUser and is not a
// property. Install days go out under two names with the same value, so a change to one should be
// matched in the other.
void TrackingManager::LogFirebase_SetAllProperties() {
    const QSystem& system = *QSystem::instance();
    LogFirebase_SetProperty(UserProperty::user_type, system.segments.IsFreeUser() ? "free" : "paid");
    services().analytics->setUser(system.services.GetUserId());
    LogFirebase_SetProperty(UserProperty::install_days, system.segments.InstallDay());
    LogFirebase_SetProperty(UserProperty::install_days_2, system.segments.InstallDay());
    LogFirebase_SetProperty(UserProperty::current_rank, User().level);
    LogFirebase_SetProperty(UserProperty::paid_times, User().purchasedCount);
    LogFirebase_SetProperty(UserProperty::total_spend, User().purchasedmoney);
    LogFirebase_SetProperty(UserProperty::target_user, "organic");
    SetPaymentProperties();
    LogFirebase_SetProperty(UserProperty::new_user_version, User().newUserVersion);
    // The strongest gun's id may have no item record. The property is then not sent at all, and
    // the service keeps whatever value it had before.
    if (const auto gun = ConfigManager::instance().configItem()->GetConfigByID(
            system.gunOrder.GetStrongestGunIdInStock({})))
        LogFirebase_SetProperty(UserProperty::current_gun, gun->picName);
}

// number_of_transaction carries the same count as paid_times in LogFirebase_SetAllProperties.
// Despite its name, last_active_day includes the time of day, taken from the game clock and not
// from GetNow, so server time plays no part.
void TrackingManager::LogFirebase_PropertiesAdvance() {
    LogFirebase_SetProperty(UserProperty::appsflyer_id, AppsFlyerManager::GetAppsFlyerId());
    LogFirebase_SetProperty(UserProperty::user_type_ltv, QSystem::instance()->services.GetUserTypeLTV());
    LogFirebase_SetProperty(UserProperty::number_of_transaction, User().purchasedCount);
    LogFirebase_SetProperty(UserProperty::last_active_day, clock().now().write("yyyy-MM-dd HH:mm:ss"));
}

// Call this once the purchase has been added to purchasedCount and purchasedmoney; called earlier,
// it would send the old totals again. Only properties that follow from paying are refreshed.
void TrackingManager::LogFirebase_SetProperties_PurchaseSuccess() {
    LogFirebase_SetProperty(UserProperty::paid_times, User().purchasedCount);
    LogFirebase_SetProperty(UserProperty::total_spend, User().purchasedmoney);
    SetPaymentProperties();
    LogFirebase_SetProperty(UserProperty::user_type_ltv, QSystem::instance()->services.GetUserTypeLTV());
    LogFirebase_SetProperty(UserProperty::number_of_transaction, User().purchasedCount);
}

void TrackingManager::SetPaymentProperties() {
    const QSystem& system = *QSystem::instance();
    LogFirebase_SetProperty(UserProperty::average_paid_amout, system.segments.AveragePaidAmount());
    LogFirebase_SetProperty(UserProperty::average_paid_amout_2, system.segments.AveragePaidAmount());
    // A free player has no last purchase to count days from, so those two properties are left
    // unsent, while the averages above go out for everyone. After a purchase, the segments must
    // already see the player as paying for the days to be sent.
    if (system.segments.IsFreeUser()) return;
    LogFirebase_SetProperty(UserProperty::last_purchased_days, system.segments.LastPurchasedDay());
    LogFirebase_SetProperty(UserProperty::last_purchased_days_2, system.segments.LastPurchasedDay());
}

}  // namespace QProject
