/*
 * Decides whether a player may see a sale, and turns the record of bought sales into text and
 * back. Rules are read from JSON when the manager is created and kept by kind of sale; a player's
 * segment is then held against the rule of its kind. Purchases live apart from the rules and reach
 * PlayerPrefs only through WriteData.
 */
#include "meta/offers/recommended/SaleOffOfferManager.h"

#include "core/util/QUtil.h"
#include "data/PlayerPrefs.h"
#include "engine/base/Format.h"
#include "engine/base/Numbers.h"
#include "engine/base/Text.h"
#include "engine/object/Describe.h"
#include "engine/session/Session.h"
#include "meta/offers/recommended/RuleText.h"

namespace QProject {

DESCRIBE_ENUM(SaleOffType, Undefined, BattlePassFirst);
DESCRIBE_ENUM(USER_TYPE, all, free, paid);

// This side is the rule and the other the player; they can't be swapped. A rule for free users
// from day 3 accepts a free player on day 5, but not on day 2.
bool SaleOffOfferSegment::IsValidOffer(const SaleOffOfferSegment& otherSegment) const {
    return (UserType == USER_TYPE::all || UserType == otherSegment.UserType) &&
           otherSegment.InstallDayMin >= InstallDayMin;
}

SaleOffOfferManager& SaleOffOfferManager::Instance() {
    return sessionState<SaleOffOfferManager>();
}

void SaleOffOfferManager::LoadConfig() {
    constexpr bool kAnyCase = false;
    saleOffOfferSegmentDic.clear();
    const Json rules = ReadOfferRules("Config/Recommend/BattlePass/SaleOffRules");
    for (const Json& rule : rules["root"].elements()) {
        // A type that can't be read counts as BattlePassFirst, and an unreadable user type as
        // `all`.
        const auto type =
            readEnum(QUtil::ToStringJNode(rule["type"]), SaleOffType::BattlePassFirst, kAnyCase);
        const auto user = readEnum(QUtil::ToStringJNode(rule["usertype"]), USER_TYPE::all, kAnyCase);
        saleOffOfferSegmentDic.set(type, {type, user, toInt(rule["installdaymin"].asNumber())});
    }
}

bool SaleOffOfferManager::IsValidOffer(const SaleOffOfferSegment& userSegment) const {
    const SaleOffOfferSegment* rule = saleOffOfferSegmentDic.find(userSegment.Type);
    // A kind of sale without a rule is not on offer.
    return rule && rule->IsValidOffer(userSegment);
}

// --- What was bought --------------------------------------------------------------------------------------

void SaleOffOfferData::LoadData() {
    if (PlayerPrefs::HasKey(KEY_SALEOFF_PURCHASE))
        LoadDataFromString(PlayerPrefs::GetString(KEY_SALEOFF_PURCHASE));
}

void SaleOffOfferData::LoadDataFromString(const std::string& text) {
    purchaseDic.clear();
    for (const std::string& piece : split(text, ';')) {
        const List<std::string> parts = split(piece, ':');
        // "0:1;" also yields an empty last piece, which the size check drops. A value other than 1
        // means not bought.
        if (parts.size() >= 2) purchaseDic.set(SaleOffType(parseOr(parts[0], -1)), parseOr(parts[1], 0) == 1);
    }
}

void SaleOffOfferData::WriteData() const {
    PlayerPrefs::SetString(KEY_SALEOFF_PURCHASE, GetRawData());
}

std::string SaleOffOfferData::GetRawData() const {
    std::string text;
    for (const auto& [type, isBought] : purchaseDic) text += format("{0}:{1};", int(type), int(isBought));
    return text;
}

}  // namespace QProject
