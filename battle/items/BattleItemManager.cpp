/*
 * Keeps the player's stock of boosts and consumables, the times for which boosts are free, and
 * what is at work in the battle. Stock and free times belong to the user data; choices, active
 * boosts, running consumables and counts of use are held in one BattleItems for the session.
 * Boosts are chosen before a battle, and ApplyBoostForBattle puts them in force and charges for
 * them. Consumables are started one by one with ActivateConsumable, after which frame() runs their
 * time down and heals the player.
 */
#include "battle/items/BattleItemManager.h"

#include <algorithm>
#include <cmath>

#include "battle/hud/MainUIEvent.h"
#include "battle/player/PlayerController.h"
#include "config/ConfigManager.h"
#include "config/battleitems/ConfigBattleItems.h"
#include "config/battleitems/ConfigBoostPenetrating.h"
#include "config/battleitems/ConfigRevive.h"
#include "config/rewards/RewardTypes.h"
#include "core/TimeScaleManager.h"
#include "core/definitions/TradeFeature.h"
#include "core/definitions/VirtualCurrency.h"
#include "core/system/ChangeEvents.h"
#include "core/system/QSystem.h"
#include "core/system/SystemState.h"
#include "data/Stored.h"
#include "data/UserData.h"
#include "data/save/SavedValues.h"
#include "engine/base/Format.h"
#include "engine/base/Text.h"
#include "engine/object/Describe.h"
#include "engine/session/Session.h"
#include "engine/time/Clock.h"
#include "meta/offers/ServerConfigManager.h"
#include "meta/quests/DailyQuestManager.h"
#include "services/analytics/AppsflyerEventTracking.h"
#include "tools/TestLevelDesignUGUI.h"
#include "ui/widgets/effects/TextChangeEff.h"

namespace QProject {

namespace {

// ApplyBoostForBattle, HasAnyBoostFree and BackupFreeBoost go through this list, so a boost that
// is missing here would not be put in force.
constexpr BoostType kBoosts[] = {BoostType::Toxic,  BoostType::Explosive, BoostType::Penetrating,
                                 BoostType::X2Cash, BoostType::X2Point,   BoostType::AdsCash};

/// The battle that is played or prepared.
struct BattleItems {
    List<BoostType> free;                                        ///< at its beginning
    List<BoostType> active;                                      ///< in force
    List<BoostType> chosen;                                      ///< for the next one
    int pierces = 0;                                             ///< left for this shot
    // Minus infinity lets the first cooldown check pass, whatever the clock shows.
    float lastCharge = -std::numeric_limits<float>::infinity();  ///< scaled time
    OrderedMap<ConsumableType, float> consumables;               ///< that work: seconds left
    BattleItemManager::Used used;

    Handle<PlayerController> healed;
    // Scaled seconds until the next heal. At 0 or below, Heal does nothing.
    float untilHeal = 0;
    double healing = 0;  ///< hit points at a time

    // While an ad plays: the ends of the free times, and since when, in running seconds.
    OrderedMap<int, std::int64_t> freeBeforeAd;
    double adStart = 0;
};

// Returns a reference to the session's single record, so that the static methods all work on the
// same battle.
BattleItems& Items() {
    return engine::sessionState<BattleItems>();
}

/// {"toxic":1,"explosive":0}
std::string ToJson(std::initializer_list<std::pair<std::string_view, int>> counts) {
    std::string text = "{";
    for (const auto& [name, count] : counts) {
        // Text longer than the opening brace means that an entry went before, so a comma is due.
        if (text.size() > 1) text += ",";
        text += format("\"{0}\":{1}", name, count);
    }
    return text + "}";
}

}  // namespace

// Writes only the saved values whose keys are listed. A new field that is changed here needs its
// key in the list, or this call will not write it.
void BattleItemManager::SaveData() {
    constexpr std::string_view kKeys[] = {"boostTime",
                                          "boostItems",
                                          "consumableItems",
                                          "unlockedBoostItems",
                                          "angerTriggerLossCount",
                                          "unlockedConsumableItems"};
    for (const SavedValue& value : SavedValues()) {
        if (std::ranges::find(kKeys, value.key) != std::end(kKeys)) {
            value.write(value.key, *QSystem::instance());
        }
    }
}

// --- Stock ------------------------------------------------------------------------------------------------

namespace {

// The table is read by position, so it has to follow the order of BoostType from 0. A type past
// its end gives Unknown.
PriceType PriceTypeOf(BoostType type) {
    constexpr PriceType kOfBoosts[] = {PriceType::Boost_Toxic, PriceType::Boost_Explosive,
                                       PriceType::Boost_Penetrating, PriceType::Boost_X2_Cash,
                                       PriceType::Boost_x2_Point};
    return std::size_t(type) < std::size(kOfBoosts) ? kOfBoosts[int(type)] : PriceType::Unknown;
}
// Holds only while the consumables stand in the same order in both enums and FragGrenade is 0 in
// ConsumableType.
PriceType PriceTypeOf(ConsumableType type) {
    return PriceType(int(PriceType::Consumable_FragGrenade) + int(type));
}

// The pending change has to be filled in before the event is raised, since a listener may read it
// at once. Without a position, posShow is a zero vector and isShowAtPos is false.
void ShowItemChange(PriceType kind, int amount, const BattleItemManager::Place& position,
                    std::string unit = {}) {
    TextChangeEff::PendingChanges& text = TextChangeEff::Pending();
    text.isShowAtPos = position.has_value();
    text.posShow = position.value_or(Vector3());
    text.itemtype = kind;
    text.itemamount = amount;
    text.itemamonttype = std::move(unit);
    BattleItemManager::BoostOrConsumbleChange().raise();
}

// Stock does not go below 0. Counted gets the difference that really came about, while the text
// shows the amount asked for: with 1 in stock and an amount of -3, Counted gets -1 and the text
// gets -3.
template <class Kind>
void Change(OrderedMap<int, int>& stock, Kind type, int amount, bool visible,
            const BattleItemManager::Place& position) {
    const int before = stock.get(int(type));
    stock.set(int(type), std::max(before + amount, 0));
    QSystem::instance()->changes.Counted.raise(enumName(type), stock.get(int(type)) - before);
    if (visible) ShowItemChange(PriceTypeOf(type), amount, position);
    BattleItemManager::SaveData();
}

// Earning and spending have calls of their own, and both take the amount without a sign: -2 is
// reported as 2 spent. An amount of 0 goes the spending way.
void Report(VirtualCurrency item, int amount, TradeFeature from) {
    if (amount > 0) {
        AppsflyerEventTracking::TrackEventEarnVirtualCurrency(item, amount, from, "");
    } else {
        AppsflyerEventTracking::TrackEventSpendVirtualCurrency(item, -amount, from, "", 0);
    }
}

}  // namespace

// The session state is asked for by type, so the local struct gives this event a place of its own.
Event<>& BattleItemManager::BoostOrConsumbleChange() {
    struct Listeners {
        Event<> change;
    };
    return sessionState<Listeners>().change;
}

int BattleItemManager::GetBoostQuantity(BoostType type) {
    return QSystem::instance()->userData.boosts.get(int(type));
}
int BattleItemManager::GetConsumableQuantity(ConsumableType type) {
    return QSystem::instance()->userData.consumables.get(int(type));
}

// The stock changes for whatever boost is given, but only these three are reported as currencies.
void BattleItemManager::UpdateBoostQuantity(BoostType type, int amount, TradeFeature from, bool visible,
                                            const Place& position) {
    Change(QSystem::instance()->userData.boosts, type, amount, visible, position);
    if (type == BoostType::Toxic) Report(VirtualCurrency::BOOST_TOXIC, amount, from);
    if (type == BoostType::Explosive) Report(VirtualCurrency::BOOST_EXPLOSIVE, amount, from);
    if (type == BoostType::Penetrating) Report(VirtualCurrency::BOOST_PENETRATING, amount, from);
}

void BattleItemManager::UpdateConsumableQuantity(ConsumableType type, int amount, TradeFeature from,
                                                 bool visible, const Place& position) {
    Change(QSystem::instance()->userData.consumables, type, amount, visible, position);
    if (type == ConsumableType::FragGrenade) Report(VirtualCurrency::CONSUMABLE_FRAG, amount, from);
    if (type == ConsumableType::CryoCapsule) Report(VirtualCurrency::CONSUMABLE_CRYO, amount, from);
    if (type == ConsumableType::Painkiller) Report(VirtualCurrency::CONSUMABLE_PAINKILLER, amount, from);
}

// A combo kind matches in every pass of its loop: BOOST_COMBO with an amount of 2 gives 2 of each
// of the three boosts. For the timed kinds the amount is in minutes, so 5 becomes 300 seconds. A
// kind that is not named here gives nothing.
void BattleItemManager::Receive(ItemType kind, int amount, TradeFeature from) {
    struct Boost {
        BoostType type;
        ItemType counted, timed;
    };
    for (const Boost& boost :
         {Boost{BoostType::Toxic, ItemType::BOOST_TOXIC, ItemType::TBOOST_TOXIC},
          Boost{BoostType::Explosive, ItemType::BOOST_EXPLOSIVE, ItemType::TBOOST_EXPLOSIVE},
          Boost{BoostType::Penetrating, ItemType::BOOST_PENETRATING, ItemType::TBOOST_PENETRATING}}) {
        constexpr float kSecondsInMinute = 60;
        if (kind == boost.counted || kind == ItemType::BOOST_COMBO)
            UpdateBoostQuantity(boost.type, amount, from, true);
        if (kind == boost.timed || kind == ItemType::TBOOST_COMBO)
            UpdateBoostTime(boost.type, float(amount) * kSecondsInMinute, true);
    }
    for (const auto& [type, own] : {std::pair{ConsumableType::FragGrenade, ItemType::CONSUM_GRENADE},
                                    {ConsumableType::CryoCapsule, ItemType::CONSUM_CAPSULE},
                                    {ConsumableType::Painkiller, ItemType::CONSUM_PAINKILLER}}) {
        if (kind == own || kind == ItemType::CONSUM_COMBO) UpdateConsumableQuantity(type, amount, from, true);
    }
}

// --- Free for a time --------------------------------------------------------------------------------------

namespace {

/// Seconds that were given before the server had told its time.
constexpr StoredRecord<OrderedMap<int, float>> kWaitingTime{"boostTimeWaiting"};

// Multiplies as double before cutting to whole ticks, so that fractions of a second are kept.
std::int64_t TicksOf(double seconds) {
    return std::int64_t(seconds * double(kTicksPerSecond));
}

void AddFreeTime(int boost, float seconds) {
    OrderedMap<int, std::int64_t>& ends = QSystem::instance()->userData.boostTime;
    const std::int64_t now = ServerConfigManager::Now().ticks();
    // New time is added to an end that still lies ahead, and otherwise begins now. With 10 minutes
    // left, 5 more make 15; after an end that has passed, 5 are 5 from now.
    ends.set(boost, std::max(ends.get(boost), now) + TicksOf(seconds));
}

// Turns the waiting seconds into real ends. Call it only once the server time is known, as
// AddFreeTime counts from it. The record is emptied and saved, so that the same seconds are not
// given again.
void AddWaitingTime() {
    OrderedMap<int, float>& waiting = kWaitingTime.Get();
    if (waiting.empty()) return;
    for (const auto& [boost, seconds] : waiting) AddFreeTime(boost, seconds);
    waiting.clear();
    kWaitingTime.Save();
    BattleItemManager::SaveData();
}

}  // namespace

// An end can only be reckoned from the server's time. Until that is known, the seconds are summed
// up in a record of their own, which frame() later hands to AddWaitingTime. The text shows whole
// minutes, so 90 seconds appear as 1.
void BattleItemManager::UpdateBoostTime(BoostType type, float seconds, bool visible, const Place& position) {
    if (ServerConfigManager::HaveServerTime()) {
        AddFreeTime(int(type), seconds);
    } else {
        OrderedMap<int, float>& waiting = kWaitingTime.Get();
        waiting.set(int(type), waiting.get(int(type)) + seconds);
        kWaitingTime.Save();
    }
    if (visible) ShowItemChange(PriceTypeOf(type), int(seconds / 60), position, " minutes");
    SaveData();
}

// Gives the ticks that are left: 0 when the end has passed, and also 0 while the server time is
// unknown.
std::int64_t BattleItemManager::GetBoostTimeInTick(BoostType type) {
    if (!ServerConfigManager::HaveServerTime()) return 0;
    const std::int64_t end = QSystem::instance()->userData.boostTime.get(int(type));
    return std::max<std::int64_t>(end - ServerConfigManager::Now().ticks(), 0);
}

bool BattleItemManager::HasAnyBoostFree() {
    return std::ranges::any_of(kBoosts, IsBoostFree);
}

// Call it before an ad, and ExtendFreeBoost after it. Only boosts that are free at this moment are
// noted, and notes of an earlier ad are dropped.
void BattleItemManager::BackupFreeBoost() {
    BattleItems& items = Items();
    items.adStart = clock().runningSeconds();
    items.freeBeforeAd.clear();
    for (const BoostType boost : kBoosts) {
        if (IsBoostFree(boost))
            items.freeBeforeAd.set(int(boost), QSystem::instance()->userData.boostTime.get(int(boost)));
    }
}

void BattleItemManager::ExtendFreeBoost() {
    BattleItems& items = Items();
    // The ad's length is added to the noted ends: after an ad of 30 seconds, a boost ends 30
    // seconds later than it would have.
    const std::int64_t lasted = TicksOf(clock().runningSeconds() - items.adStart);
    if (lasted <= 0 || items.freeBeforeAd.empty()) return;
    // A time may have ended meanwhile.
    for (const auto& [boost, end] : items.freeBeforeAd)
        QSystem::instance()->userData.boostTime.set(boost, end + lasted);
    // Without this, a second call would move the ends again for the same ad.
    items.freeBeforeAd.clear();
    SaveData();
}

// --- Boosts of a battle -----------------------------------------------------------------------------------

void BattleItemManager::ActivateBoostUI(BoostType type) {
    // Only notes the choice, once for each boost; the stock is not touched until
    // ApplyBoostForBattle.
    if (GetBoostQuantity(type) > 0 && !Items().chosen.contains(type)) Items().chosen.add(type);
}

void BattleItemManager::DeactivateBoostUI(BoostType type) {
    Items().chosen.remove(type);
}

// Asking can also change the choice: a boost that has run out of stock is dropped from it.
bool BattleItemManager::IsBoostActiveUI(BoostType type) {
    if (GetBoostQuantity(type) < 1) DeactivateBoostUI(type);
    return Items().chosen.contains(type);
}

bool BattleItemManager::IsActiveAnyBoostUI() {
    return !Items().chosen.empty();
}

void BattleItemManager::ClearActiveBoostsUI() {
    Items().chosen.clear();
}

// Call it once as a battle begins. It builds the active list from free, chosen and test boosts,
// then charges for those that are not free. The choice is emptied on the way, so a second call for
// the same battle would drop boosts that were already paid for.
void BattleItemManager::ApplyBoostForBattle() {
    ClearActiveBoosts();
    ClearActiveConsumables();  // of a battle that ended in between
    BattleItems& items = Items();
    for (const BoostType boost : kBoosts) {
        const bool isFree = IsBoostFree(boost);
        // The answer is noted, so that the payment below goes by it even if the free time runs out
        // in between.
        if (isFree) items.free.add(boost);
        if (isFree || IsBoostActiveUI(boost) || TestLevelDesignUGUI::Instance().IsApplyBoostType(boost))
            items.active.add(boost);
    }
    ClearActiveBoostsUI();
    for (const BoostType boost : items.active) {
        // A boost that the test tool switched on is charged as well; with none in stock the count
        // stays at 0.
        if (!items.free.contains(boost)) UpdateBoostQuantity(boost, -1, TradeFeature::EquipPreBattle);
        // Relies on the order of BoostType: boosts that come after Penetrating are charged like
        // the others but do not count for the quests.
        if (boost > BoostType::Penetrating) continue;
        DailyQuestManager::Counter(DailyQuestType::UseBoost, 1);
        DailyQuestManager::Counter(DailyQuestType::UseBoostOrConsumable, 1);
    }
}

bool BattleItemManager::IsBoostActive(BoostType type) {
    return Items().active.contains(type);
}

void BattleItemManager::DeactivateBoost(BoostType type) {
    Items().active.remove(type);
}

void BattleItemManager::ClearActiveBoosts() {
    Items().free.clear();
    Items().active.clear();
}

// Returns the part that is added to the power, 0 for none. Once enough losses have been reached, a
// factor of 1.2 and 3 losses give 1.2 * 1.2 - 1 = 0.44. A factor below 1 gives 0, not a reduction.
float BattleItemManager::GetAngerBoostPowerBuff() {
    const Shared<ConfigReviveRecord> row = ConfigManager::instance().ConfigRevive()->GetConfig();
    const int losses = QSystem::instance()->userData.angerTriggerLossCount;
    if (!row || losses < row->lossCountToTrigger) return 0;
    return std::max(std::pow(row->damageFactor, float(losses - 1)), 1.0f) - 1;
}

// Fills the count that CalculatePierceDamage uses up. A shot without this call would go on with
// what the last one left.
void BattleItemManager::ResetPierceCount() {
    const auto row = ConfigManager::instance().ConfigBoostPenetrating()->GetConfig();
    Items().pierces = row ? row->additionalPierce : 0;
}

// Each call uses up one pierce, and pierceIndex tells how many were used before it. The first
// target takes the full damage. With 3 additional pierces, a damageBias of 0.8 and a
// reductionDamageBias of 0.5, a damage of 100 becomes 100, 80 and 40. A reduced hit still does at
// least 1.
double BattleItemManager::CalculatePierceDamage(const Handle<PlayerController>& /*player*/, double damage,
                                                int& pierceIndex) {
    const auto row = ConfigManager::instance().ConfigBoostPenetrating()->GetConfig();
    int& left = Items().pierces;
    pierceIndex = row ? row->additionalPierce - left : 0;
    if (!row || left <= 0) return damage;
    --left;
    if (pierceIndex < 1) return damage;
    return std::max(damage * row->damageBias * std::pow(row->reductionDamageBias, pierceIndex - 1), 1.0);
}

// Only asks. The cooldown starts with DelayExplosiveBoostActive, and without that call the answer
// stays true. Both use scaled time, so slow motion makes the cooldown longer.
bool BattleItemManager::CanAvtiveExplosiveBoost() {
    const auto row = ConfigManager::instance().ConfigBoostExplosive()->GetConfig();
    return row->cooldownInSecond <= TimeScaleManager::ScaledTime() - Items().lastCharge;
}

void BattleItemManager::DelayExplosiveBoostActive() {
    Items().lastCharge = TimeScaleManager::ScaledTime();
}

// The argument only selects the overload; its value is not looked at.
float BattleItemManager::BlastBias(BoostType /*boost*/) {
    return ConfigManager::instance().ConfigBoostExplosive()->GetConfig()->hardcodeDamageBias;
}
float BattleItemManager::BlastBias(ConsumableType /*consumable*/) {
    return ConfigManager::instance().ConfigConsumableGrenade()->GetConfig()->hardcodeDamageBias;
}

// 20 casts a minute give an interval of 3 seconds. Counting at least one cast avoids a division by
// zero and limits the interval to 60 seconds.
float BattleItemManager::ToxicBoostInterval() {
    constexpr float kMinute = 60;
    return kMinute /
           std::max(ConfigManager::instance().ConfigBoostToxic()->GetConfig()->castsPerMinute, 1.0f);
}

float BattleItemManager::ExplosiveBehitRadius() {
    return ConfigManager::instance().ConfigBoostExplosive()->GetConfig()->behitRadius;
}

// --- Consumables ------------------------------------------------------------------------------------------

namespace {

constexpr float kStraightUp = 180;

/// 0: the player looks straight down.
float AngleOf(const Handle<PlayerController>& player) {
    // Measured from straight down, so a level look gives 90 and one straight up 180. Without a
    // player the result is the same as for looking down.
    return player ? angle(player->object().forward(), {0, -1, 0}) : 0;
}

}  // namespace

// Returns the seconds for which the consumable will count as active, or 0 when it is refused: with
// none in stock, or while one of the same type is still at work.
float BattleItemManager::ActivateConsumable(ConsumableType type, float animationTime) {
    if (GetConsumableQuantity(type) < 1 || IsConsumableActive(type)) return 0;
    OrderedMap<int, int>& stock = QSystem::instance()->userData.consumables;
    stock.set(int(type), stock.get(int(type)) - 1);
    QSystem::instance()->changes.Counted.raise(enumName(type), -1);
    BattleItems& items = Items();
    ConfigManager& config = ConfigManager::instance();
    float time = animationTime;
    if (type == ConsumableType::FragGrenade) {
        time += GetGrenadeDelayByAngle(kStraightUp);  // until it is thrown, and its own time is known
        ++items.used.frag;
    } else if (type == ConsumableType::CryoCapsule) {
        const auto row = config.ConfigConsumableCapsule()->GetConfig();
        time += row->delayInSecond + row->durationInSecond;
        ++items.used.cryo;
    } else {
        const float healing = config.ConfigConsumablePainkiller()->GetConfig()->healDurationInSecond;
        time += healing;
        ++items.used.painkiller;
        items.healed = QSystem::instance()->state.player;
        constexpr float kAtOnce = 0.01f;
        // Has to be above 0, because Heal takes 0 or less as nothing to do. Healing thus begins
        // when the animation ends, or almost at once if there is none.
        items.untilHeal = std::max(animationTime, kAtOnce);
        if (items.healed) {
            // Shares the missing hit points among the seconds of healing: 40 of 100 left and 3
            // seconds give 20 at a time. For a duration under one second the divisor is 1, so one
            // heal covers all that is missing.
            items.healing = (items.healed->maxHP() - items.healed->curHP()) / std::max(healing, 1.0f);
            items.healed->Immortal(time, -1);
        }
        if (const Handle<MainUIEvent> screen = MainUIEvent::instance()) screen->PlayImmortalEfx(healing);
    }
    // From here on IsConsumableActive is true, and frame() counts the time down.
    items.consumables.set(type, time);
    return time;
}

bool BattleItemManager::IsConsumableActive(ConsumableType type) {
    return Items().consumables.contains(type);
}

// Replaces the time that is left and does not add to it; a consumable that is not at work is not
// started. The screen's own time for it is kept equal, if it has one.
void BattleItemManager::SetActiveConsumableTime(ConsumableType type, float seconds) {
    if (!IsConsumableActive(type)) return;
    Items().consumables.set(type, seconds);
    const Handle<MainUIEvent> screen = MainUIEvent::instance();
    if (screen && screen->deactiveConsumableBtnTime.contains(type))
        screen->deactiveConsumableBtnTime.set(type, seconds);
}

// Only the running times go; the counts of use are kept.
void BattleItemManager::ClearActiveConsumables() {
    Items().consumables.clear();
}

// This is the session's record and not a copy, so a change made through it shows in
// GetConsumableUsingString.
BattleItemManager::Used& BattleItemManager::UsedInBattle() {
    return Items().used;
}

// Reads entries of the form limit;value, parted by |, and takes the first whose limit is not below
// the angle. From 45;1.5|90;2.5 an angle of 60 gets 2.5, and 100 gets the fallback. The limits
// therefore have to rise from entry to entry. An entry that cannot be read is passed over.
float BattleItemManager::ByAngle(std::string_view table, float angle, float fallback) {
    for (const std::string& entry : split(table, '|', EmptyPieces::Drop)) {
        const List<std::string> pair = split(entry, ';', EmptyPieces::Drop);
        float limit = 0, value = 0;
        if (pair.size() != 2 || !tryParse(pair[0], limit) || !tryParse(pair[1], value)) continue;
        if (angle <= limit) return value;
    }
    return fallback;
}

float BattleItemManager::GetGrenadeDelayByAngle(float angle) {
    constexpr float kUsual = 2;
    return ByAngle(ConfigManager::instance().ConfigConsumableGrenade()->GetConfig()->delayBasedOnAngle, angle,
                   kUsual);
}
float BattleItemManager::GetGrenadeDelayByAngle(const Handle<PlayerController>& player) {
    return GetGrenadeDelayByAngle(AngleOf(player));
}

namespace {
constexpr float kUsualVelocity = 20;
}

float BattleItemManager::GetGrenadeVelocityByAngle(const Handle<PlayerController>& player) {
    const auto row = ConfigManager::instance().ConfigConsumableGrenade()->GetConfig();
    return ByAngle(row->velocityBasedOnAngle, AngleOf(player), kUsualVelocity);
}
float BattleItemManager::GetCapsuleVelocityByAngle(const Handle<PlayerController>& player) {
    const auto row = ConfigManager::instance().ConfigConsumableCapsule()->GetConfig();
    return ByAngle(row->velocityBasedOnAngle, AngleOf(player), kUsualVelocity);
}

// --- Every frame ------------------------------------------------------------------------------------------

void BattleItemManager::frame() {
    // Stands before the early return, so that waiting time is credited even when no consumable is
    // at work or the game has ended.
    if (ServerConfigManager::HaveServerTime()) AddWaitingTime();
    OrderedMap<ConsumableType, float>& working = Items().consumables;
    // After the end of the game the remaining times stand still.
    if (working.empty() || QSystem::instance()->IsGameEnd()) return;
    const float delta = TimeScaleManager::ScaleDeltaTime();
    // Goes through a fixed list and not the map itself, since entries are removed inside the loop.
    for (const ConsumableType type :
         {ConsumableType::FragGrenade, ConsumableType::CryoCapsule, ConsumableType::Painkiller}) {
        float* left = working.find(type);
        if (!left) continue;
        // Time that runs out in one frame is noticed in the next, so the consumable counts as
        // active until then.
        if (*left <= 0) {
            working.remove(type);
            continue;
        }
        *left -= delta;
        if (type == ConsumableType::Painkiller) Heal(delta);
    }
}

/// Once a second, until the player has enough.
void BattleItemManager::Heal(float delta) {
    BattleItems& items = Items();
    if (items.untilHeal <= 0 || !items.healed) return;
    items.untilHeal -= delta;
    const float enough =
        ConfigManager::instance().ConfigConsumablePainkiller()->GetConfig()->targetHealthRate;
    // When the player has enough, untilHeal stays at 0 or below. The first check then ends the
    // healing for good, even if health drops again, until another painkiller is used.
    if (items.untilHeal > 0 || items.healed->CurrentHpRate() >= enough) return;
    items.untilHeal = 1;
    items.healed->PlusHeath(items.healing);
}

// --- Statistics -------------------------------------------------------------------------------------------

std::string BattleItemManager::GetBoostUsingString() {
    // A free boost counts as 0 here even while it is in force, so that no boost is told as both
    // paid and infinite.
    const auto paid = [](BoostType boost) { return int(!IsBoostFree(boost) && IsBoostActive(boost)); };
    // Goes by the free time alone, whether or not the boost is in force.
    const auto free = [](BoostType boost) { return int(IsBoostFree(boost)); };
    return ToJson({{"toxic", paid(BoostType::Toxic)},
                   {"penetrating", paid(BoostType::Penetrating)},
                   {"explosive", paid(BoostType::Explosive)},
                   {"toxic-infinite", free(BoostType::Toxic)},
                   {"penetrating-infinite", free(BoostType::Penetrating)},
                   {"explosive-infinite", free(BoostType::Explosive)}});
}
std::string BattleItemManager::GetBoostRemainString() {
    return ToJson({{"toxic", GetBoostQuantity(BoostType::Toxic)},
                   {"penetrating", GetBoostQuantity(BoostType::Penetrating)},
                   {"explosive", GetBoostQuantity(BoostType::Explosive)}});
}
std::string BattleItemManager::GetConsumableUsingString() {
    const Used& used = Items().used;
    return ToJson({{"frag", used.frag}, {"painkiller", used.painkiller}, {"cryo", used.cryo}});
}
std::string BattleItemManager::GetConsumableRemainString() {
    // Items used in the battle are already gone from these numbers, as ActivateConsumable takes
    // them from the stock at once.
    return ToJson({{"frag", GetConsumableQuantity(ConsumableType::FragGrenade)},
                   {"painkiller", GetConsumableQuantity(ConsumableType::Painkiller)},
                   {"cryo", GetConsumableQuantity(ConsumableType::CryoCapsule)}});
}

DESCRIBE(BattleItemManager, Component) {}

}  // namespace QProject
