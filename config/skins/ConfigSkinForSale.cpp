/*
 * Works out whether, when and at what price the shop sells a gun skin. ParseData turns the date
 * texts into dates, InitStatus derives a status from ownership, group and server time, and
 * SellStatus keeps that result for later calls. The lookups by gun and the sale checks drop unused
 * rows before they answer, and the lookup of a single skin also hides rewards that their pass or
 * cup doesn't show. ParseData has to come before InitStatus, which compares the dates.
 */
#include "config/skins/ConfigSkinForSale.h"

#include "config/ConfigManager.h"
#include "config/TableClass.h"
#include "config/passes/ConfigSeasonPassSkinReward.h"
#include "config/skins/ConfigWeaponSkin.h"
#include "core/definitions/PriceType.h"
#include "core/system/QSystem.h"
#include "core/util/QUtil.h"
#include "data/UserData.h"
#include "engine/object/Describe.h"
#include "meta/offers/ServerConfigManager.h"
#include "meta/passes/PassSystem.h"
#include "meta/passes/competition/Competitions.h"

namespace QProject {

DESCRIBE(SkinForSaleRecord) {
    FIELDS(picName, skinIndex, price, pricesaleoff, group, strtimestart, strtimeend, strtimeforavailable,
           pricetype);
}
static const RegisterTable<ConfigSkinForSale> kConfigSkinForSale("ConfigSkinForSale");

namespace {

// Needs both time left and a start time that has been set, so pass data still at its defaults
// doesn't count as a running pass.
bool IsSeasonPassRunning() {
    return PassSystem::RemainTime_SeasonPass() >= 1 && PassSystem::SeasonPassData().startTimeInTick >= 1;
}
bool IsSurvivalCupRunning() {
    return PassSystem::RemainTime_SurvivalCup() >= 1 && PassSystem::survivalCupData().startTimeInTick >= 1;
}

bool IsSkinOfSeason(const SkinForSaleRecord& sale) {
    // The reward is stored as a skin key, such as AK47_3, so the sale's two fields are joined
    // before the comparison.
    return SkinKey(sale.picName, sale.skinIndex) == PassSystem::SeasonPassData().skinReward;
}

bool IsShownBySurvivalCup(const SkinForSaleRecord& sale) {
    if (!IsSurvivalCupRunning()) return false;
    const int season = ConfigManager::instance().configSurvivalCupEventSkinReward()->GetUnlockSeason(
        sale.picName, sale.skinIndex);
    const auto& cup = PassSystem::survivalCupData();
    // A season of -1 means that the cup has no such reward. With an unlock season of 5, the skin
    // shows once seasonId or lastSeasonId is 5 or more; with both at 4 it stays hidden.
    return season != -1 && (cup.seasonId >= season || cup.lastSeasonId >= season);
}

bool IsShownBySeasonPass(const SkinForSaleRecord& sale) {
    const auto& pass = PassSystem::SeasonPassData();
    if (!IsSeasonPassRunning() || pass.skinReward2.empty()) return false;
    // The reward row is the one after the last finished season: with lastSeasonId 7, row 8 is
    // read.
    const auto reward =
        ConfigManager::instance().configSeasonPassSkinReward()->GetRecord(pass.lastSeasonId + 1);
    if (!reward) return false;  // a table without rows
    const auto is = [&](const std::string& picname, int skinindex) {
        return sale.picName == picname && sale.skinIndex == skinindex;
    };
    // A season can have up to four reward skins, and a match with one of them is enough.
    return is(reward->picname, reward->skinindex) || is(reward->picname2, reward->skinindex2) ||
           is(reward->picname3, reward->skinindex3) || is(reward->picname4, reward->skinindex4);
}

}  // namespace

// --- One skin ---------------------------------------------------------------------------------------------

void SkinForSaleRecord::ParseData() {
    // The day comes first, so 3/4/2024 08:00 is 3 April.
    constexpr std::string_view kDateformat = "d/M/yyyy HH:mm";
    Date::tryParseExact(strtimestart, kDateformat, datestart);
    Date::tryParseExact(strtimeend, kDateformat, dateend);
    Date::tryParseExact(strtimeforavailable, kDateformat, dateforavailable);
}

bool SkinForSaleRecord::IsOwned() const {
    const SkinData* skins = QSystem::instance()->userData.GunSkinData().find(picName);
    return skins && skins->IsEnable(skinIndex);
}

// Four conditions must hold together: the price type is PriceTypePay, the group is A, the player
// doesn't own the skin and the running pass doesn't give it.
bool SkinForSaleRecord::CanBeBought() const {
    return PriceType(pricetype) == PriceType::PriceTypePay && group == "A" && !IsOwned() && !IsSeasonReward();
}

bool SkinForSaleRecord::IsSeasonReward() const {
    return IsSeasonPassRunning() && IsSkinOfSeason(*this);
}

// Tests go from strongest to weakest: a missing skin, then ownership, then the rule of the group.
// A group not named here leaves status as it was.
void SkinForSaleRecord::InitStatus() {
    using enum GunSkinSaleStatus;
    // Cleared first, so a reduction from an earlier call doesn't outlast its month.
    AutoSaleOff = false;
    if (!ConfigManager::instance().configItemSkin()->GetSkinRecord(picName, skinIndex)) {
        status = None;
        return;
    }
    if (IsOwned()) {
        status = UserOwned;
        return;
    }
    const Date now = ServerConfigManager::Now();
    const GunSkinSaleStatus byDate = now >= dateforavailable ? Available : WaitingForAvailable;
    if (group == "A" || group == "SURVIVALCUP" || group == "SEASONPASS") {
        status = byDate;
    } else if (group == "C") {
        status = Comingsoon;
    } else if (group == "E") {
        // The end date itself still belongs to the event. After it, the skin follows
        // dateforavailable like the groups above.
        if (dateend >= now) {
            status = now < datestart ? NextEvent : InEvent;
            return;
        }
        status = byDate;
        // The reduction holds only while the month difference equals the configured number, not
        // from then on.
        if (status == Available && QUtil::DiffMonth(datestart, ServerConfigManager::currentServerTime()) ==
                                       ServerConfigManager::SkinShopSaleOffMonth()) {
            AutoSaleOff = true;
            // The rate is a percentage: a price of 1000 at a rate of 30 gives 700.
            AutoSaleOffPrice = price - price * ServerConfigManager::SkinShopSaleOffRate() / 100;
        }
    }
}

GunSkinSaleStatus SkinForSaleRecord::SellStatus() {
    // Worked out on the first call only. Ownership is asked for each time, because the player may
    // have got the skin since.
    if (status == GunSkinSaleStatus::NA) InitStatus();
    return IsOwned() ? GunSkinSaleStatus::UserOwned : status;
}

std::int64_t SkinForSaleRecord::GetRemainTime() {
    // Each waiting status has its own date to count down to. The others, NA among them, have none
    // and give 0.
    const Date* next = status == GunSkinSaleStatus::WaitingForAvailable ? &dateforavailable
                       : status == GunSkinSaleStatus::NextEvent         ? &datestart
                       : status == GunSkinSaleStatus::InEvent           ? &dateend
                                                                        : nullptr;
    if (!next) return 0;
    const std::int64_t remaining = (*next - ServerConfigManager::Now()).ticks();
    // The date has passed, so the status is renewed for the next call. The negative value returned
    // still belongs to the old status.
    if (remaining < 0) InitStatus();
    return remaining;
}

// --- All skins --------------------------------------------------------------------------------------------

void ConfigSkinForSale::RemoveUnusedRecord() {
    // A negative price type marks a hidden skin. It stays if the player owns it or it is the
    // reward in the season pass data, even when that pass isn't running.
    records.removeWhere([](const Shared<Row>& sale) {
        return sale->pricetype < 0 && !sale->IsOwned() && !IsSkinOfSeason(*sale);
    });
}

void ConfigSkinForSale::InitStatusAll() {
    // Renews each row, also those whose status is known, so it can be called after the server time
    // or the player's skins change.
    for (const Shared<Row>& sale : records) sale->InitStatus();
}

Shared<SkinForSaleRecord> ConfigSkinForSale::GetRecordByPicName(std::string_view picname, int skinindex) {
    RemoveUnusedRecord();
    const Shared<Row> sale =
        FirstWhere([&](const Row& row) { return row.picName == picname && row.skinIndex == skinindex; });
    // Owned skins and the running season's reward skip the group test below, so they are found
    // even when their pass or cup doesn't show them.
    if (!sale || sale->IsSeasonReward() || sale->IsOwned()) return sale;
    const bool isHidden = (sale->group == "SURVIVALCUP" && !IsShownBySurvivalCup(*sale)) ||
                          (sale->group == "SEASONPASS" && !IsShownBySeasonPass(*sale));
    return isHidden ? nullptr : sale;
}

ConfigSkinForSale::RowList ConfigSkinForSale::GetRecordsByPicName(std::string_view picname) {
    RemoveUnusedRecord();
    // No test by pass or cup here: rows that GetRecordByPicName would hide are included.
    return AllWith(&Row::picName, picname);
}

namespace {

// Only Available counts, so a lower price on a skin that is owned, in an event or still to come
// isn't a sale.
bool IsReduced(const Shared<SkinForSaleRecord>& sale) {
    return sale->SaleOffPrice() < sale->price && sale->SellStatus() == GunSkinSaleStatus::Available;
}

}  // namespace

bool ConfigSkinForSale::HasSaleOff(std::string_view picname) {
    return GetRecordsByPicName(picname).findIndex(IsReduced) >= 0;
}
bool ConfigSkinForSale::HasSaleOff() {
    RemoveUnusedRecord();
    return records.findIndex(IsReduced) >= 0;
}

}  // namespace QProject
