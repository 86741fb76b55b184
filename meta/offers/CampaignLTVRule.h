#pragma once

#include "core/Game.h"

namespace QProject {

/// A product that takes the place of another in the store's list.
struct IAPReplace {
    int idx = 0;
    std::string sku;
    float crtPrice = 0;
};

/// The event for the players that one campaign has brought.
struct CampaignLTVRuleRecord {
    std::string mediaSource, campaignName, campaignId, ingameEventName;
    int timelifeInHour = 24;
    bool priorityOffer = false;
    List<IAPReplace> listIapReplace = {};

    void UpdateConditions(int timelife, bool requestPriorityOfferPack, List<IAPReplace> replacements);
    std::string ToStr() const;
};

/// Which event goes with the campaign that has brought a player.
class CampaignLTVRule {
public:
    explicit CampaignLTVRule(std::string_view rawData);  ///< what is no JSON matches nobody

    List<Shared<CampaignLTVRuleRecord>> allcampaignLTVRules;

    /// The first rule that matches, or none.
    Shared<CampaignLTVRuleRecord> GetIngameEventName(std::string_view userMediasource,
                                                     std::string_view userCampaignId,
                                                     std::string_view userCampainName) const;
    std::string ToStr() const;
};

}  // namespace QProject
