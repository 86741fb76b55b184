/*
 * Chooses offers from tables of rules: a pack by platform, payment and conditions, a gun by the
 * best one owned, and a skin by the gun on trial. A rule's condition is cut at "&", and its parts
 * are compared with numbers from the player's segments. Player data is read through QSystem at
 * each call, so the same table can answer differently as that data changes. The campaign,
 * promotion, mission and rank tables are only described and registered here.
 */
#include "config/offers/ConfigTargetUserOffer.h"

#include <optional>

#include "config/ConfigManager.h"
#include "config/TableClass.h"
#include "config/weapons/ConfigWeapon.h"
#include "core/system/QSystem.h"
#include "core/system/ServiceHooks.h"
#include "data/Segments.h"
#include "data/weapons/OwnedGuns.h"
#include "engine/base/Text.h"
#include "engine/object/Describe.h"

namespace QProject {

DESCRIBE(TargetUserTriggerRecord) {
    FIELDS(id, platform, usertype, condition, packid);
}
DESCRIBE(TargetUserOfferCampaignRecord) {
    FIELDS(packid, packname, campaignname, price);
}
DESCRIBE(OfferBaseOnGunRecord) {
    FIELDS(gunhave, gunoffer);
}
DESCRIBE(GunTrialOfferSkinRecord) {
    FIELDS(guntrial, offerskinid);
}
DESCRIBE(ConfigPromoRuleRecord) {
    FIELDS(promoID, gunPicMin, gunPicMax, rankMin, rankMax, nextID_Bought, nextID_Ignored);
}
DESCRIBE(TriggerMissionRecord) {
    FIELDS(index, namePack, missionMin, missionMax, packID, packIDBackup);
}
DESCRIBE(TriggerRankRecord) {
    FIELDS(index, namePack, rank, packID, packIDBackup);
}
static const RegisterTable<ConfigTargetUserOfferTrigger> kUserOfferTrigger("ConfigTargetUserOfferTrigger");
static const RegisterTable<ConfigTargetUserOfferCampaign> kCampaign("ConfigTargetUserOfferCampaign");
static const RegisterTable<ConfigOfferBaseOnGun> kBaseOnGun("ConfigOfferBaseOnGun");
static const RegisterTable<ConfigGunTrialOfferSkin> kTrialSkin("ConfigGunTrialOfferSkin");
static const RegisterTable<ConfigPromoRule> kPromoRule("ConfigPromoRule");
static const RegisterTable<ConfigTriggerMission> kTriggerMission("ConfigTriggerMission");
static const RegisterTable<ConfigTriggerRank> kTriggerRank("ConfigTriggerRank");

// --- Rules for packs --------------------------------------------------------------------------------------

int ConfigTargetUserOfferTrigger::GetPackidOffer() const {
    // One row has to pass all three checks. Since the first such row wins, the order of rows is
    // their priority: a broad rule placed early hides narrower ones after it.
    const Shared<Row> rule = FirstWhere([](const Row& rule) {
        return IsValidFlatform(rule.platform) && IsValidUserType(rule.usertype) &&
               IsValidCondition(rule.condition);
    });
    return rule ? rule->packid : 0;
}

// A row for "ios" doesn't pass, so its pack is not offered here.
bool ConfigTargetUserOfferTrigger::IsValidFlatform(std::string_view platform) {
    // The game takes the part of this edition towards stores and servers, wherever it runs.
    return equalsIgnoringCase(platform, "all") || equalsIgnoringCase(platform, "android");
}

// Exactly one of the two words fits a player at a time. Unlike the platform, there is no "all": a
// pack for both groups needs two rows.
bool ConfigTargetUserOfferTrigger::IsValidUserType(std::string_view usertype) {
    return equalsIgnoringCase(usertype, QSystem::instance()->services.isPaidUser() ? "paid" : "free");
}

namespace {

/// Compares the value with the bound in a text such as install_day>=3. False when it can't be read.
template <class Number>
bool Holds(std::string_view part, Number value) {
    // Reads what follows the first such mark, as the type of the value it is compared with. Text
    // that can't be parsed gives no bound, which makes the comparison false instead of using an
    // unset number.
    const auto boundAfter = [&](char mark) -> std::optional<Number> {
        Number bound;
        if (!tryParse(part.substr(part.find(mark) + 1), bound)) return std::nullopt;
        return bound;
    };
    // The two-character signs must be tested first, because ">=" also contains "=" and ">". If "="
    // came first, install_day>=3 would be true on day 3 alone; in this order day 5 gives 5 >= 3,
    // which holds.
    if (contains(part, ">=")) return boundAfter('=') && value >= *boundAfter('=');
    if (contains(part, "<=")) return boundAfter('=') && value <= *boundAfter('=');
    if (contains(part, "=")) return boundAfter('=') && value == *boundAfter('=');
    if (contains(part, ">")) return boundAfter('>') && value > *boundAfter('>');
    if (contains(part, "<")) return boundAfter('<') && value < *boundAfter('<');
    return false;
}

bool IsPartValid(std::string_view part) {
    const Handle<QSystem> system = QSystem::instance();
    // The names must be spelled as the table spells them, "average_paid_amout" included. A part
    // that has none of them is false and so rules out its whole row.
    if (contains(part, "install_day")) return Holds(part, system->segments.InstallDay());
    if (contains(part, "last_purchased_day")) return Holds(part, system->segments.LastPurchasedDay());
    if (contains(part, "average_paid_amout")) return Holds(part, system->segments.AveragePaidAmount());
    return false;
}

}  // namespace

bool ConfigTargetUserOfferTrigger::IsValidCondition(std::string_view condition) {
    // Looks for a part that fails; a negative index means that there is none. With
    // install_day>=3&install_day<10, day 5 passes both parts, while day 12 fails the second and
    // with it the condition.
    return split(condition, '&').findIndex([](const std::string& part) { return !IsPartValid(part); }) < 0;
}

// --- Guns and skins ---------------------------------------------------------------------------------------

std::string ConfigOfferBaseOnGun::GetGunOfferBaseOnGunOwned() const {
    const Handle<QSystem> system = QSystem::instance();
    const auto table = ConfigManager::instance().configItem();
    auto guns = table->GetAllGunAvailable(false);
    // The search takes the first owned gun, so the list is turned round to begin with its last
    // one. This relies on the item table listing better guns later.
    guns.reverse();
    const auto* best =
        guns.find([&](const Shared<ItemConfig>& gun) { return system->guns.CheckHaveGun(gun->idItem); });
    // Rows are matched by the gun's picture name, not by its item id. Only the best owned gun is
    // looked up: if it has no row, the result is empty and the next best isn't tried.
    const Shared<Row> offer = best ? FirstWith(&Row::gunhave, (*best)->picName) : nullptr;
    return offer ? offer->gunoffer : "";
}

int ConfigGunTrialOfferSkin::GetSkinOfferByGun(std::string_view gunimage) const {
    const Shared<Row> offer = FirstWith(&Row::guntrial, gunimage);
    return offer ? offer->offerskinid : 0;
}

}  // namespace QProject
