/*
 * Draws the rewards of gacha boxes and works out the odds shown for them. A draw picks a rarity by
 * the weights of the current box level, then a reward from that rarity's pool; for a gun or skin,
 * a second weighted table decides which one. Open does this for a whole purchase and stores the
 * result for claiming. CanDraw looks ahead at whatever those steps could yield, as they read the
 * tables without checks of their own.
 */
#include <numeric>

#include "core/system/QSystem.h"
#include "core/util/Extensions.h"
#include "data/weapons/OwnedSkins.h"
#include "engine/base/Numbers.h"
#include "meta/liveops/ELOGachaBoxController.h"
#include "meta/liveops/EventLiveOpsController.h"
#include "meta/liveops/LiveOpsConfig.h"
#include "meta/liveops/panels/LiveReward.h"
#include "meta/offers/PackGun.h"

namespace QProject {

namespace {

// The order must match both the values of Rarity and the list in RatesOf, as rates are looked up
// by rarity and rarities by drawn place.
constexpr std::array kRarities = {Rarity::Common, Rarity::Uncommon, Rarity::Rare, Rarity::Legendary,
                                  Rarity::Mythical};

std::array<float, kRarities.size()> RatesOf(const ConfigELOGachaBoxRateRecord& level) {
    return {level.RateCommon, level.RateUncommon, level.RateRare, level.RateLegendary, level.RateMythic};
}

/// What the draw gives where no rarity has any weight.
Rarity RarityOf(int drawn) {
    return drawn < 0 ? Rarity::Mythical : kRarities[std::size_t(drawn)];
}

/// A gun, "AK47", or a skin, "AK47_3".
ItemType KindOf(const std::string& name) {
    return PackGun(name).skin ? ItemType::WEAPON_SKIN : ItemType::WEAPON;
}

}  // namespace

Shared<ELOConfigGachaBox> ELOGachaBoxController::config() {
    return EventLiveOpsController::CurConfig<ELOConfigGachaBox>();
}

Shared<EventLiveOpsGachaBoxData> ELOGachaBoxController::data() {
    return EventLiveOpsController::CurData<EventLiveOpsGachaBoxData>();
}

int ELOGachaBoxController::GetPrice(int boxes, float discount) {
    // The discount is the part still to be paid: 10 boxes at 50 with 0.5 cost 250.
    return toInt(float(price * boxes) * discount);
}

int ELOGachaBoxController::GetBoxLevel() {
    return data()->Level;
}

// --- The draw ---------------------------------------------------------------------------------------------

Rarity ELOGachaBoxController::GetNextRewardRarity() {
    const auto level = config()->ConfigELOGachaBoxRate->GetConfigByLevel(GetBoxLevel());
    return RarityOf(sharedRandom().weighted(RatesOf(*level)));
}

ELOGachaBoxController::Rewards ELOGachaBoxController::GetPoolReward(std::optional<Rarity> rarity) {
    const auto rewards = config()->ConfigELOGachaBoxDetail;
    return rarity ? rewards->GetConfigByRarity(*rarity) : rewards->records;
}

ELOGachaBoxController::Reward ELOGachaBoxController::GetRewardByRarity(Rarity rarity) {
    return Extensions::RandomElement(GetPoolReward(rarity));
}

std::string ELOGachaBoxController::GetRewardSkin(const List<std::string>& excludedSkin) {
    const auto all = config()->ConfigELOGachaBoxRateSkin;
    const auto isNew = [&](const Shared<ConfigELOGachaBoxRateSkinRecord>& row) {
        // Names already drawn in this purchase or owned by the player weigh 0.
        return !excludedSkin.contains(row->picName) &&
               !QSystem::instance()->skins.isOwnedGunSkin(row->picName);
    };
    const auto row = Extensions::RandomElementByWeight(
        all->records, [&](const auto& each) { return isNew(each) ? each->Rate : 0; });
    // If nothing new is left, the first row is given even though it is a repeat. The table must
    // therefore have a row, which CanDraw makes sure of.
    return (row ? row : all->records.first())->picName;
}

bool ELOGachaBoxController::CanDraw() {
    if (!HasEvent()) return false;
    // One bad name rules out all guns and skins, since the row drawn from the pool does not settle
    // which name is given.
    bool namesAreGood = !config()->ConfigELOGachaBoxRateSkin->isEmpty();
    for (const auto& gun : config()->ConfigELOGachaBoxRateSkin->records)
        namesAreGood &= LiveReward{.Type = KindOf(gun->picName), .Val = gun->picName}.CanBeGiven();

    const auto canGive = [&](const Reward& reward) {
        return IsGunOrSkin(reward->RewardType) ? namesAreGood : GoodsOf(*reward).CanBeGiven();
    };
    // Looks at all levels, not just the current one, because Open can raise the level before it
    // draws.
    for (const auto& level : config()->ConfigELOGachaBoxRate->records) {
        const auto rates = RatesOf(*level);
        const bool hasNone = std::accumulate(rates.begin(), rates.end(), 0.0f) <= 0;
        for (const Rarity rarity : kRarities) {
            // Skips rarities that cannot come up. With weights 70, 30, 0, 0, 0 only the first two
            // pools are checked; with no weight at all, only Mythical, which RarityOf falls back
            // to.
            if (hasNone ? rarity != RarityOf(-1) : rates[std::size_t(rarity)] <= 0) continue;
            const Rewards pool = GetPoolReward(rarity);
            if (pool.empty() || !std::all_of(pool.begin(), pool.end(), canGive)) return false;
        }
    }
    // Without levels the loop checks nothing, so that case is refused here.
    return !config()->ConfigELOGachaBoxRate->isEmpty();
}

ELOGachaBoxController::Rewards ELOGachaBoxController::Open(int boxes) {
    constexpr int kSeveral = 10;  ///< rewards, however many boxes more than one are opened
    const auto state = data();
    state->CountOpenBox += boxes;
    state->LevelProgress += boxes;
    const auto needed = [&] {
        return config()->ConfigELOGachaBoxRate->GetConfigByLevel(state->Level)->LevelUpPoint;
    };
    // Levels rise before the draw, which then uses the new odds. If level 1 needs 10 points and
    // level 2 needs 20, progress of 8 plus 10 boxes makes 18: level 2 with 8 left. A need of 0
    // marks the last level and ends the loop; each level that can be reached must have a row.
    for (int points = needed(); points > 0 && state->LevelProgress >= points; points = needed()) {
        state->LevelProgress -= points;
        ++state->Level;
    }

    Rewards drawn;
    List<std::string> names;  // a gun or skin comes twice only when there is no other
    for (int i = 0; i < (boxes == 1 ? 1 : kSeveral); ++i) {
        Reward reward = GetRewardByRarity(GetNextRewardRarity());
        if (IsGunOrSkin(reward->RewardType)) {
            // The drawn row belongs to the config; writing to it directly would change the pool
            // for later draws.
            reward = reward->Clone();
            reward->RewardID = GetRewardSkin(names);
            reward->RewardType = KindOf(reward->RewardID);
        }
        names.add(reward->RewardID);
        drawn.add(reward);
    }
    AddCache(drawn);
    return drawn;
}

// --- The odds that are shown ------------------------------------------------------------------------------

float ELOGachaBoxController::GetRarityRate(Rarity rarity, std::optional<int> level) {
    const auto row = config()->ConfigELOGachaBoxRate->GetConfigByLevel(level.value_or(GetBoxLevel()));
    const auto rates = RatesOf(*row);
    // The share of the weights in percent: 30 out of 120 gives 25.
    return rates[std::size_t(rarity)] / std::accumulate(rates.begin(), rates.end(), 0.0f) * 100;
}

float ELOGachaBoxController::GetItemRate(Rarity rarity) {
    // Rewards within a rarity share its chance equally: 25 percent over 5 rewards is 5 each.
    return GetRarityRate(rarity) / float(GetPoolReward(rarity).size());
}

}  // namespace QProject
