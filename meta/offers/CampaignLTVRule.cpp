/*
 * Reads campaign rules from JSON and finds the one that fits a player's media source and campaign.
 * The constructor turns each element of "root" into a shared record, and GetIngameEventName walks
 * the records in the same order, so a rule placed earlier wins over a later one that also fits.
 */
#include "meta/offers/CampaignLTVRule.h"

#include <utility>

#include "core/Game.h"
#include "engine/base/Format.h"
#include "engine/base/Json.h"
#include "engine/base/Text.h"

namespace QProject {

void CampaignLTVRuleRecord::UpdateConditions(int timelife, bool requestPriorityOfferPack,
                                             List<IAPReplace> replacements) {
    timelifeInHour = timelife;
    priorityOffer = requestPriorityOfferPack;
    listIapReplace = std::move(replacements);
}

std::string CampaignLTVRuleRecord::ToStr() const {
    return format("( {0} ; {1} + {2} )", mediaSource, campaignId, ingameEventName);
}

CampaignLTVRule::CampaignLTVRule(std::string_view rawData) {
    const Json rules = Json::tryParse(rawData);
    for (const Json& rule : rules["root"].elements()) {
        // The values fill the record in the order of its members, name before id. Both are
        // strings, so a swap would still compile.
        CampaignLTVRuleRecord record{rule["src"].asText(), rule["cpnNa"].asText(), rule["cpnId"].asText(),
                                     rule["evt"].asText()};
        List<IAPReplace> replacements;
        for (const Json& product : rule["replaceiap"].elements())
            replacements.add({int(product["idx"].asInteger()), product["sku"].asText()});
        // A missing "timelife" keeps the record's default of 24 hours, while an explicit 0 stays
        // 0.
        const int hours =
            rule["timelife"].isAbsent() ? record.timelifeInHour : int(rule["timelife"].asInteger());
        record.UpdateConditions(hours, rule["priorityOffer"].asInteger() == 1, std::move(replacements));
        allcampaignLTVRules.add(Shared<CampaignLTVRuleRecord>::make(std::move(record)));
    }
}

Shared<CampaignLTVRuleRecord> CampaignLTVRule::GetIngameEventName(std::string_view userMediasource,
                                                                  std::string_view userCampaignId,
                                                                  std::string_view userCampainName) const {
    for (const Shared<CampaignLTVRuleRecord>& rule : allcampaignLTVRules) {
        // A rule without an id takes in every campaign of its media source. Otherwise an equal id
        // or a part of the name is enough: a rule with id "7" and name "sum" fits a player with id
        // "9" and campaign "summer_sale".
        const bool isItsCampaign = rule->campaignId.empty() || rule->campaignId == userCampaignId ||
                                   contains(userCampainName, rule->campaignName);
        if (rule->mediaSource == userMediasource && isItsCampaign) return rule;
    }
    return nullptr;
}

std::string CampaignLTVRule::ToStr() const {
    std::string text;
    for (const Shared<CampaignLTVRuleRecord>& rule : allcampaignLTVRules) text += rule->ToStr();
    // With no rules the text is a fixed word rather than an empty string.
    return text.empty() ? "nullorempty" : text;
}

}  // namespace QProject
