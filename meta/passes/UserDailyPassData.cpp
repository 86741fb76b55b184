/*
 * Runs the daily pass: its seasons, its EXP and rewards, the skins of each season, and the pack
 * that offers the skins left over from the last one. CheckDataEvent drives the seasons; when one
 * has ended, CheckNewSeason records its skins for the pack and then resets the state through
 * BeginSeason. Skins come from a table up to FINAL_CUSTOM_SEASON and are picked from what the
 * player lacks after that. The two PassSystem functions at the end read the lists recorded at the
 * change of season.
 */
#include "config/ConfigManager.h"
#include "config/offers/ConfigPromotionPacks.h"
#include "config/passes/ConfigRaidPass.h"
#include "config/passes/PassTables.h"
#include "config/rewards/RewardTypes.h"
#include "config/shop/ConfigShopBank.h"
#include "config/skins/ConfigSkinForSale.h"
#include "config/skins/ConfigWeaponSkin.h"
#include "config/weapons/ConfigWeapon.h"
#include "core/definitions/PriceType.h"
#include "core/util/QUtil.h"
#include "data/Player.h"
#include "data/UserData.h"
#include "data/weapons/OwnedSkins.h"
#include "engine/base/Format.h"
#include "engine/base/Numbers.h"
#include "engine/base/Text.h"
#include "engine/object/Describe.h"
#include "meta/gifts/BoxGachaManager.h"
#include "meta/offers/PromotionSystem.h"
#include "meta/offers/ServerConfigManager.h"
#include "meta/passes/EventID.h"
#include "meta/passes/PassGrants.h"
#include "meta/passes/PassSystem.h"
#include "meta/quests/screen/DailyQuestPanel.h"
#include "services/analytics/AppsflyerEventTracking.h"

namespace QProject {

// --- Seasons ----------------------------------------------------------------------------------------------

void UserDailyPassData::CheckDataEvent() {
    // A start time of 0 means that no season has begun yet. The first one starts without waiting
    // for the server's time; later changes of season need it.
    if (startTimeInTick == 0) {
        BeginSeason(1);
    } else if (ServerConfigManager::HaveServerTime()) {
        startSeasonGachaBoxLevel = std::max(startSeasonGachaBoxLevel, 1);
        CheckNewSeason();
    }
    SaveDataPass();
}

/// However long ago the last one has ended, the next begins now.
void UserDailyPassData::CheckNewSeason() {
    if (endTimeInTick >= ServerConfigManager::Now().ticks()) return;
    // Has to come before BeginSeason, which resets passTier and moves seasonId on.
    AppsflyerEventTracking::TrackEventEndPass(EventID::BATTLEPASS_DAILY, seasonId, passTier);

    // The pack's season and both skin lists are taken while seasonId still names the season that
    // ended. The SKU below is worked out from these fields, so they must be set first.
    CurrentEndSeasonSkinPackSeason = seasonId;
    LastSeasonPremiumPassSkin = GetAllSkinsOfSeason(seasonId);
    LastSeasonNotOwnedPremiumPassSkin = GetNotOwnedSkinsOfSeason(seasonId);
    boughtLastSeasonEndSeasonSkinPack = false;
    const std::string pack = PassSystem::GetCurrentDailyPassEndSeasonSkinPackSKU();
    PromotionSystem::RestartSeasonSkinPack(pack);
    PromotionSystem::ForceShowNextTimeWorldMapPromoPacks().add(pack);
    // Those of the season that has just ended follow when their pack is over.
    if (seasonId > 1) {
        // When season 3 ends, the skins of season 2 join the past ones. Skins already listed are
        // skipped, so the list keeps no duplicates.
        for (const std::string& skin : GetAllSkinsOfSeason(seasonId - 1)) {
            if (!PastPremiumPassSkin.contains(skin)) PastPremiumPassSkin.add(skin);
        }
    }
    BeginSeason(seasonId + 1);
    // Past the custom seasons, the skins are picked once here and kept. Without that, a skin
    // bought during the season would shift the picks.
    if (seasonId > FINAL_CUSTOM_SEASON()) CurrentLoopSeasonPremiumPassSkin = FindLoopSkins();
    if (const auto panel = DailyQuestPanel::Instance(); panel && panel->object().isActive())
        panel->RefreshDailyPass();
}

void UserDailyPassData::BeginSeason(int season) {
    const auto progress =
        Tables().ConfigShopBankCashProgression()->GetConfigById(User().highestMissionWonId, false);
    // Without a row for the player's highest mission won, cash rewards stay unscaled.
    CashScale = progress ? progress->Multiplier : 1;
    seasonId = season;
    passTier = 1;
    passPremium_Type = int(PassPremiumType::None);
    currentEXP = lastRewardClaimedCount = 0;
    startTimeInTick = ServerConfigManager::Now().ticks();
    // The length is given in days and converted to ticks: 14 times the ticks of one day.
    endTimeInTick = startTimeInTick + SEASON_DURATION_TIME_DAY * Span::kPerDay;
    durationTime = SEASON_DURATION_TIME_DAY;
    interValTime = 0;
    startSeasonGachaBoxLevel = BoxGachaManager::playerGachaLevel();
    // One unclaimed entry for each row of the tier table, so Taken accepts exactly tiers 1 to that
    // count.
    ClearClaimedRewards(Tables().configQuestPass()->count());
}

void UserDailyPassData::IncreaseEXP(int exp) {
    if (PassSystem::RemainTime_DailyPass() < 1) return;
    const auto next = Tables().configQuestPass()->GetConfigNextTier(EventID::BATTLEPASS_DAILY);
    // When there is no next tier, 0 is passed and GainEXP only adds up the EXP.
    GainEXP(exp, next ? next->exp : 0);
}

void UserDailyPassData::SaveDataPass() {
    PassSystem::SaveData(EventID::BATTLEPASS_DAILY);
}

// --- Rewards ----------------------------------------------------------------------------------------------

void UserDailyPassData::ClaimReward(int rewardTier, int rewardIndex, const Vector3&) {
    bool* taken = Taken(rewardTier, rewardIndex);
    const auto tier = Tables().configQuestPass()->GetConfigByTier(rewardTier);
    // Taken gives null for a tier or reward index that doesn't exist. Together with the taken flag
    // this makes a second claim do nothing.
    if (!taken || *taken || !tier) return;
    const RaidPassReward reward = RewardOf(*tier, rewardIndex);
    // Tested before the flag is set, so a reward that can't be given stays claimable. The caller
    // has to save afterwards.
    if (!PassGrants::CanGive(reward)) return;
    *taken = true;
    PassGrants::Give(reward);
}

/// Cash grows with the player, and each season has skins of its own.
RaidPassReward UserDailyPassData::RewardOf(const ConfigRaidPassRecord& tier, int rewardIndex) {
    RaidPassReward reward = UserPassData::RewardOf(tier, rewardIndex);
    // With a CashScale of 1.5, a table value of 100 becomes 150 before RoundNumber is applied.
    if (equalsIgnoringCase(reward.reward, "cash"))
        reward.value = QUtil::RoundNumber(toInt(CashScale * float(reward.value)));
    // Only premium skins depend on the season; a free reward keeps the item from the table.
    if (rewardIndex == kFree || !equalsIgnoringCase(reward.reward, "skin")) return reward;
    reward.itemid = GetCurrentSeasonGunSkin(tier.ID, rewardIndex);
    const std::string_view skin = reward.itemid;
    if (!skin.starts_with(LOOP_SEASON_CONVERT_GOLD_PIC_NAME)) return reward;
    return {"Gold", parseOr(skin.substr(LOOP_SEASON_CONVERT_GOLD_PIC_NAME.size()), 0), {}, "skin"};
}

// --- Skins ------------------------------------------------------------------------------------------------

namespace {

constexpr int kPremiumReward = 2;

bool IsToBeHad(const SkinForSaleRecord& sale) {
    switch (PriceType(sale.pricetype)) {
        case PriceType::FreeOnCompleteMission:
        case PriceType::RovivuKill:
        case PriceType::UnlockAtTower:
        case PriceType::RewardTowerPass:
        case PriceType::ELO_LuckyWheel:
        case PriceType::ELO_WheelOfFortune:
        case PriceType::ELO_ExchangeSpinCrystal:
            return false;  // it is earned in another way
        // Price types not listed above count as obtainable, including ones added later.
        default:
            return true;
    }
}

/// The first skin of the gun that the player lacks; empty when there is none.
std::string NextSkinOf(const std::string& gun) {
    ConfigWeaponSkin::RowList skins = Tables().configItemSkin()->GetSkinRecordsForSaleByPicName(gun);
    // The lowest shop index comes first, so the pick follows the order of the shop.
    skins.sort([](const auto& a, const auto& b) { return a->indexInShop < b->indexInShop; });
    for (const Shared<WeaponSkinRecord>& skin : skins) {
        const auto sale = Tables().configSkinForSale()->GetRecordByPicName(gun, skin->index);
        // A skin without a sale row is passed over, just like one that is earned elsewhere or
        // already owned.
        if (sale && IsToBeHad(*sale) && !QSystem::instance()->skins.isOwnedGunSkin(gun, skin->index))
            return SkinKey(gun, skin->index);
    }
    return {};
}

}  // namespace

int UserDailyPassData::FINAL_CUSTOM_SEASON() {
    constexpr int kLastVersionWithFour = 71, kFour = 4;
    // Players whose newUserVersion is 71 or lower keep four custom seasons, whatever the table
    // holds; from 72 on, the table decides.
    return User().newUserVersion > kLastVersionWithFour
               ? Tables().configQuestPassGunSkin()->GetMaxSeasonBeforeLoop()
               : kFour;
}

List<std::string> UserDailyPassData::GetAllSkinsOfSeason(int season) {
    List<std::string> skins;
    for (const Shared<ConfigRaidPassRecord>& tier : Tables().configQuestPass()->records) {
        // Walks the tiers in table order. A slot without a skin adds an empty string, so callers
        // may meet empty entries.
        if (tier->Reward2 == "Skin") skins.add(GetGunSkinOfSeasonAtSlot(season, tier->ID, kPremiumReward));
    }
    return skins;
}

List<std::string> UserDailyPassData::GetNotOwnedSkinsOfSeason(int season) {
    List<std::string> skins = GetAllSkinsOfSeason(season);
    skins.removeWhere([](const std::string& skin) {
        // Drops keys in which SkinKeyParts finds no skin, as well as skins the player owns.
        return !SkinKeyParts(skin).skin || QSystem::instance()->skins.isOwnedGunSkin(skin);
    });
    return skins;
}

std::string UserDailyPassData::GetGunSkinOfSeasonAtSlot(int season, int rewardId, int rewardIndex) {
    if (season <= FINAL_CUSTOM_SEASON()) {
        const auto row = Tables().configQuestPassGunSkin()->GetConfig(season, rewardId, rewardIndex);
        return row ? row->picName : "";
    }
    // Fills the kept list on first use, in case the season began without one. Any other season
    // past the custom ones gets a fresh pick that isn't stored.
    if (season == seasonId && CurrentLoopSeasonPremiumPassSkin.empty())
        CurrentLoopSeasonPremiumPassSkin = FindLoopSkins();
    const List<std::string> skins = season == seasonId ? CurrentLoopSeasonPremiumPassSkin : FindLoopSkins();
    // The tier's ID is turned into a position among the premium skins; a position outside the list
    // gives an empty string.
    const int place = Tables().configQuestPass()->GetPremiumPassSkinOrder(rewardId);
    return place >= 0 && place < skins.size() ? skins[place] : "";
}

/// One of the early guns, one of the middle ones and one of the late ones, or gold in its place.
List<std::string> UserDailyPassData::FindLoopSkins() const {
    struct Places {
        int first, last;
    };
    // Positions in the gun table, both ends included. The loop also stops at the table's end, so a
    // shorter table is no problem.
    constexpr Places kGroups[] = {{0, 4}, {5, 9}, {10, 16}};
    const auto& guns = Tables().configItem()->GetAllConfig();
    List<std::string> skins;
    for (const Places& group : kGroups) {
        std::string found;
        for (int i = group.first; i <= group.last && i < guns.size() && found.empty(); ++i)
            found = NextSkinOf(guns[i]->picName);
        if (found.empty()) {
            // One entry is added per group, so size + 1 is the group's number: for the second
            // group the list holds 1 entry and row 2 is read.
            const auto gold = Tables().configQuestPassLoopGoldConvert()->GetConfig(skins.size() + 1);
            found = std::string(LOOP_SEASON_CONVERT_GOLD_PIC_NAME) + std::to_string(gold ? gold->gold : 0);
        }
        // Each group adds exactly one entry, a skin or gold, so positions in the list match the
        // groups.
        skins.add(found);
    }
    return skins;
}

bool UserDailyPassData::IsGunSkinAppeared(std::string_view picName) {
    for (int season = 1; season <= seasonId; ++season) {
        if (GetAllSkinsOfSeason(season).contains(std::string(picName))) return true;
    }
    return false;
}

bool UserDailyPassData::IsGunSkinOfCurrentSeason(std::string_view picName) {
    return GetAllSkinsOfCurrentSeason().contains(std::string(picName));
}

// --- Last season's skins, in a pack -----------------------------------------------------------------------

std::string PassSystem::GetCurrentDailyPassEndSeasonSkinPackSKU() {
    const UserDailyPassData& pass = DailyPassData();
    const int skins = pass.LastSeasonNotOwnedPremiumPassSkin.size();
    const int season = pass.CurrentEndSeasonSkinPackSeason;
    // An empty SKU means no pack: none waits, the season lies past the custom ones, or no skins
    // are left. With 3 skins left the SKU ends in "dailypass.3skin".
    if (season == -1 || season > UserDailyPassData::FINAL_CUSTOM_SEASON() || skins == 0) return {};
    return format("com.tessaline.promo.dailypass.{0}skin", skins);
}

List<Shared<ConfigPromotionPacksItemsRecord>> PassSystem::GetCurrentDailyPassEndSeasonSkinPackItems() {
    constexpr int kGoldForOwned = 50;
    List<Shared<ConfigPromotionPacksItemsRecord>> items;
    const std::string sku = GetCurrentDailyPassEndSeasonSkinPackSKU();
    for (const std::string& skin : DailyPassData().LastSeasonNotOwnedPremiumPassSkin) {
        if (skin.starts_with(UserDailyPassData::LOOP_SEASON_CONVERT_GOLD_PIC_NAME)) continue;
        const auto item = Shared<ConfigPromotionPacksItemsRecord>::make();
        item->sku = sku;
        item->itemType = ItemType::WEAPON_SKIN;
        item->amount = 1;
        item->gunPic = skin;
        item->convertGold = kGoldForOwned;
        items.add(item);
    }
    return items;
}

DESCRIBE(UserDailyPassData, UserPassData) {
    FIELDS(CashScale, LastSeasonPremiumPassSkin, LastSeasonNotOwnedPremiumPassSkin, PastPremiumPassSkin,
           boughtLastSeasonEndSeasonSkinPack, initedLastSeasonEndSeasonSkinPack,
           CurrentLoopSeasonPremiumPassSkin, CurrentEndSeasonSkinPackSeason);
}

}  // namespace QProject
