/*
 * Grants the rewards of passes and books what is bought for them. ClaimReward lets the event's
 * record mark and give a reward, while GivePassReward gives a single one by its kind, be it a
 * skin, money, a boost or a consumable. BuyPass and BuyRaidPassTier change the record and finish
 * with SavePurchase, which saves the record before the game. Events are turned into records by
 * PassOf or GetUserPassData, and where these give null the record's step is skipped but the saving
 * still runs.
 */
#include <algorithm>

#include "battle/items/BattleItemManager.h"
#include "config/ConfigManager.h"
#include "config/passes/ConfigRaidPass.h"
#include "core/definitions/TradeFeature.h"
#include "core/system/QSystem.h"
#include "core/system/SystemState.h"
#include "data/OneSave.h"
#include "data/economy/Money.h"
#include "engine/base/Format.h"
#include "engine/base/Json.h"
#include "engine/base/Text.h"
#include "meta/gifts/RewardReceivedManager.h"
#include "meta/offers/ServerConfigManager.h"
#include "meta/passes/EventID.h"
#include "meta/passes/PassGrants.h"
#include "meta/passes/PassSystem.h"
#include "ui/navigation/GUIManager.h"

namespace QProject {

namespace {

template <class Type>
struct ItemKind {
    std::string_view name;
    Type type;
};

// The names in these tables are in small letters, because GivePassReward lowers the kind before it
// gets here.
constexpr ItemKind<BoostType> kBoosts[] = {{"toxic", BoostType::Toxic},
                                           {"explosive", BoostType::Explosive},
                                           {"penetrating", BoostType::Penetrating}};
constexpr ItemKind<BoostType> kBoostTimes[] = {{"toxic_time", BoostType::Toxic},
                                               {"explosive_time", BoostType::Explosive},
                                               {"penetrating_time", BoostType::Penetrating},
                                               {"x2_cash_time", BoostType::X2Cash},
                                               {"x2_point_time", BoostType::X2Point}};
constexpr ItemKind<ConsumableType> kConsumables[] = {{"fraggrenade", ConsumableType::FragGrenade},
                                                     {"cryocapsule", ConsumableType::CryoCapsule},
                                                     {"painkiller", ConsumableType::Painkiller}};

// No name is in two of the tables, so a kind matches once at most, and one that is in none of them
// gives nothing.
void GiveItems(std::string_view kind, int amount) {
    constexpr float kSecondsPerMinute = 60;
    for (const auto& [name, boost] : kBoosts) {
        if (kind == name) BattleItemManager::UpdateBoostQuantity(boost, amount, TradeFeature::NewEvent, true);
    }
    for (const auto& [name, boost] : kBoostTimes) {
        // The amount of a timed boost is in minutes: 15 becomes 900 seconds.
        if (kind == name) BattleItemManager::UpdateBoostTime(boost, float(amount) * kSecondsPerMinute, true);
    }
    for (const auto& [name, consumable] : kConsumables) {
        if (kind == name)
            BattleItemManager::UpdateConsumableQuantity(consumable, amount, TradeFeature::NewEvent, true);
    }
}

// Adds the season pass and the headshot competition to what GetUserPassData finds. Other
// competitions give null, so callers check.
UserPassData* PassOf(EventID event) {
    if (event == EventID::BATTLEPASS_SEASONPASS) return &PassSystem::SeasonPassData();
    if (event == EventID::BATTLEPASS_HEADSHOT_MASTER) return &PassSystem::HeadShotMasterData();
    return PassSystem::GetUserPassData(event);
}

void SavePurchase(EventID event) {
    PassSystem::SaveData(event);
    QSystem::instance()->state.isGameResourceChanged = true;
    QSystem::instance()->SaveGame();
}

}  // namespace

void PassSystem::GivePassReward(std::string_view item, int amount, std::string_view itemid,
                                const Vector3& position) {
    const std::string kind = toLower(item);
    if (kind == "skin") {
        const RaidPassReward skin = {std::string(item), amount, std::string(itemid), {}};
        if (!PassGrants::CanGive(skin)) return;
        // The skin may be given as something else. The call then starts over with the new kind and
        // amount and without an itemid, so this path suits kinds that need none, such as cash. An
        // unchanged kind goes on below and is granted as a skin.
        if (const RaidPassReward given = PassGrants::AsGiven(skin); given.reward != skin.reward)
            return GivePassReward(given.reward, given.value, {}, position);
        PassGrants::Give(skin);
        RewardReceivedManager::AddWeaponSkin(skin.itemid);
        RewardReceivedManager::ShowReward();
    } else if (kind == "cash") {
        QSystem::instance()->money.AddGameMoney(amount, TradeFeature::Unknown);
        RewardReceivedManager::AddCash(amount, position, true);
    } else if (kind == "gold") {
        QSystem::instance()->money.AddPayMoney(amount, TradeFeature::Unknown);
        RewardReceivedManager::AddGold(amount, position, true);
    } else {
        GiveItems(kind, amount);
    }
}

void PassSystem::ClaimReward(EventID event, int rewardTier, int rewardIndex, const Vector3& position) {
    // Declared first so that it lives until the method returns and spans the claim and both saves.
    const OneSave oneSave;  // marked and granted together
    if (UserPassData* pass = PassOf(event)) pass->ClaimReward(rewardTier, rewardIndex, position);
    SaveData(event);
    QSystem::instance()->SaveGameLocal();
}

// --- Purchases --------------------------------------------------------------------------------------------

int PassSystem::TiersWithPremiumPlus(EventID event) {
    constexpr int kRaidTiers = 5, kDailyTiers = 10;
    const UserPassData* pass = GetUserPassData(event);
    if (!pass) return 0;
    const bool isRaid = event == EventID::BATTLEPASS_RAIDBOSS;
    const auto tiers = isRaid ? Tables().configRaidPass() : Tables().configQuestPass();
    // Tiers still ahead of the player. With a top level of 50, a raid pass at tier 47 gets 3, one
    // at tier 20 gets the full 5, and one at the top or beyond gets 0, so the bonus can't lead
    // past the last tier.
    const int left = tiers->GetConfigHighestTier()->level - pass->passTier;
    return std::clamp(left, 0, isRaid ? kRaidTiers : kDailyTiers);
}

void PassSystem::BuyPass(PassPremiumType passType, EventID event) {
    // Worked out before passTier is raised below, as the result depends on it.
    const int tiers = passType == PassPremiumType::Premium_Plus ? TiersWithPremiumPlus(event) : 0;
    if (event == EventID::BATTLEPASS_RAIDBOSS) {
        RaidPassData().passTier += tiers;
        RaidPassData().list_ClaimedReward.first().premium = true;  // it stands for the pass itself
        // The store may have taken its time, even until the next start of the game.
        RaidPassData().isBoughtForNextSeason =
            ServerConfigManager::Now().ticks() >= RaidPassData().EndOfSeason();
    }
    if (event == EventID::BATTLEPASS_SEASONPASS)
        SeasonPassData().isBoughtForNextSeason =
            SeasonPassData().startTimeInTick > 0 &&
            ServerConfigManager::Now().ticks() >= SeasonPassData().endTimeInTick;
    if (event == EventID::BATTLEPASS_DAILY && passType == PassPremiumType::Premium_Plus) {
        DailyPassData().passTier += tiers;
        // Asked again after the tiers were added. With a top level of 30, tier 22 gains 8, has
        // none left and loses its points; tier 15 gains 10, has 5 left and keeps them.
        if (TiersWithPremiumPlus(event) == 0) DailyPassData().currentEXP = 0;  // the last one is reached
    }
    if (UserPassData* pass = PassOf(event)) pass->passPremium_Type = int(passType);
    SavePurchase(event);
    // A purchase that an earlier run has left open is granted without its screen.
    if (GUIManager::IsLastestView("Popup_BuySeasonPassView") ||
        GUIManager::IsLastestView("Screen_PurchasePassView"))
        GUIManager::BackHandle(ViewLayerType::Topmost);
}

void PassSystem::BuyRaidPassTier(EventID event) {
    // Only the raid and the daily pass gain a tier, as GetUserPassData gives null for the rest.
    if (UserPassData* pass = GetUserPassData(event)) pass->passTier += 1;
    SavePurchase(event);
}

std::string PassSystem::RewardsToString(const List<RaidPassReward>& rewards) {
    OrderedMap<std::string, int> amounts;
    for (const RaidPassReward& reward : rewards) amounts.set(reward.reward, reward.value);
    List<std::string> members;
    // Json puts the quotes around the kind and escapes it, so the result stays valid JSON.
    for (const auto& [kind, amount] : amounts) members.add(format("  {0}: {1}", Json(kind).asJson(), amount));
    // Cash of 100 and gold of 5 make an object with two lines, indented by two spaces. An empty
    // list is written as bare braces, without the blank line the join would leave.
    return members.empty() ? "{}" : "{\n" + join(members, ",\n") + "\n}";
}

}  // namespace QProject
