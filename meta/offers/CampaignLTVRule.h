#pragma once

#include "core/Game.h"
#include "engine/base/Log.h"

namespace QProject {

struct CampaignLTVRuleRecord;

/// Which event goes with the campaign that has brought a player.
class CampaignLTVRule {
public:
    /// The first rule that matches, or none.
    Shared<CampaignLTVRuleRecord> GetIngameEventName(std::string_view /*mediaSource*/,
                                                     std::string_view /*campaignId*/,
                                                     std::string_view /*campaignName*/) const {
        UNBUILT("CampaignLTVRule.GetIngameEventName");
        return nullptr;
    }
};

}  // namespace QProject
