/*
 * Draws the gifts dropped in battle and those given with a result. Battle gifts are weighted
 * against sumPercent, which OnDataLoaded must have computed before the first draw. Event gifts
 * don't come from the table but are built on the spot. Lucky mission gifts work differently: every
 * row reached has its own chance, and the kinds already taken are passed over.
 */
#include "config/rewards/ConfigGiftReward.h"

#include "battle/player/PlayerController.h"
#include "config/TableClass.h"
#include "engine/base/Numbers.h"
#include "engine/base/Random.h"
#include "engine/object/Describe.h"
#include "meta/events/EventStatics.h"

namespace QProject {

DESCRIBE(ConfigGiftRewardRecord) {
    FIELDS(ID, Type, value, percent);
}
DESCRIBE(ConfigGiftRewardLimitRecord) {
    FIELDS(ID, Type, Cash, Token, RdPercent);
}
DESCRIBE(ConfigLuckyMissionGiftRecord) {
    FIELDS(ID, Type, value, number, percent);
}
static const RegisterTable<ConfigGiftReward> kConfigGiftReward("ConfigGiftReward");
static const RegisterTable<ConfigGiftRewardLimit> kConfigGiftRewardLimit("ConfigGiftRewardLimit");
static const RegisterTable<ConfigLuckyMissionGift> kConfigLuckyMissionGift("ConfigLuckyMissionGift");

// --- Gifts in battle --------------------------------------------------------------------------------------

void ConfigGiftReward::OnDataLoaded() {
    KeyedTable::OnDataLoaded();
    // Reset first, or loading again would add the new weights to the old total and leave draws
    // that no gift matches.
    sumPercent = 0;
    for (const Shared<Row>& gift : records) sumPercent += gift->percent;
}

Shared<ConfigGiftRewardRecord> ConfigGiftReward::GetRadomReward() const {
    if (isEmpty()) return nullptr;
    // With weights 10, 30 and 60 the draw is below 100; 35 passes the sum of 10 and stops at 40,
    // the second gift.
    const int drawn = gameRandom().below(toInt(sumPercent));
    float sum = 0;
    return FirstWhere([&](const Row& gift) {
        sum += gift.percent;
        return drawn < sum;
    });
}

ConfigGiftReward::RowList ConfigGiftReward::GetRadomRovivuGiftReward(const Handle<PlayerController>& player,
                                                                     float percent,
                                                                     const Drawn& callback) const {
    RowList gifts;
    for (; percent > 0; percent -= 100) {
        // 250 percent passes for certain at 250 and at 150, then has an even chance at 50.
        if (percent > sharedRandom().range(0.0f, 100.0f)) gifts.add(GetRadomReward());
    }
    // The callback is optional, and is also told of a draw without gifts, with false and null.
    if (callback) callback(player, !gifts.empty(), gifts.empty() ? nullptr : gifts.last());
    return gifts;
}

namespace {

Shared<ConfigGiftRewardRecord> EventGift(int value) {
    const auto gift = Shared<ConfigGiftRewardRecord>::make();
    // Type stays 0, so only typeGiftReward tells the kind; running ParseData on this gift would
    // turn it into GameMoney.
    gift->typeGiftReward = eTypeGiftReward::Event;
    gift->value = toUShort(value);
    return gift;
}

}  // namespace

Shared<ConfigGiftRewardRecord> ConfigGiftReward::GetEventReward() {
    return EventGift(1);
}

ConfigGiftReward::RowList ConfigGiftReward::GetEventRewardBossClover() {
    constexpr int kGifts = 10;
    const int tokens = EventStatics::KILL_BOSS_TOKEN;
    RowList gifts;
    // The remainder goes first, then ten equal gifts: 23 tokens become one gift of 3 and ten of 2.
    // Fewer than ten, say 7, make a single gift of 7.
    if (tokens % kGifts > 0) gifts.add(EventGift(tokens % kGifts));
    for (int i = 0; i < kGifts && tokens >= kGifts; ++i) gifts.add(EventGift(tokens / kGifts));
    return gifts;
}

Shared<ConfigGiftRewardLimitRecord> ConfigGiftRewardLimit::GetConfig(std::string_view t) const {
    const RowList limits = AllWith(&Row::Type, t);
    return limits.size() == 1 ? limits.first() : nullptr;
}

// --- Gifts of a result ------------------------------------------------------------------------------------

ConfigLuckyMissionGift::RowList ConfigLuckyMissionGift::GetRandomListLuckyMissionGift() const {
    constexpr int kMostGifts = 4;
    RowList gifts;
    for (const Shared<Row>& gift : records) {
        // Draws run from 0 to 99, so 100 percent beats every one and 0 percent none. Earlier rows
        // have the first claim on a kind and on the four places.
        const int drawn = gameRandom().nonNegative() % 100;
        const bool isTaken =
            gifts.findIndex([&](const auto& other) { return other->typeGift == gift->typeGift; }) >= 0;
        if (gift->percent > drawn && !isTaken) gifts.add(gift);
        if (gifts.size() == kMostGifts) break;
    }
    return gifts;
}

}  // namespace QProject
