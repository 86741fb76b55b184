#pragma once

#include "engine/session/Session.h"
#include "meta/liveops/ELOGachaBoxController.h"
#include "meta/liveops/gachabox/GachaBoxPopup.h"

namespace QProject {

class ELO_GachaBoxReward;

/// All that the boxes can hold, each with its odds.
class ELO_GachaBoxRewardInfo : public GachaBoxPopup {
public:
    static Handle<ELO_GachaBoxRewardInfo> Instance() { return sessionState<Run>().instance; }

    // Set in the template.
    List<Handle<ELO_GachaBoxReward>> gachaBoxRewards;  ///< at least one, which the others are copied from

    void Init(ELOGachaBoxController::Rewards rewards);

    void created() override;

private:
    struct Run {
        Handle<ELO_GachaBoxRewardInfo> instance;
    };
};

}  // namespace QProject
