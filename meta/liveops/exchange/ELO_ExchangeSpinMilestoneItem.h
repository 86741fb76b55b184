/*
 * Declares the cell that draws one milestone, lets the player claim it and tells its owner
 * afterwards.
 */
#pragma once

#include <functional>

#include "core/Game.h"
#include "engine/object/Component.h"

namespace engine {
class Button;
class Image;
class Label;
}  // namespace engine

namespace QProject {

struct ConfigELOExchangeSpinMilestoneRecord;

/// One milestone of the spins made.
class ELO_ExchangeSpinMilestoneItem : public Component {
public:
    // Set in the template.
    Handle<engine::Label> _requireText, _rewardAmountText;
    Handle<engine::Image> _rewardIcon, _glow;
    Handle<engine::Button> _claimBtn;
    Handle<SceneObject> _claimedGO;

    void Refresh(Shared<ConfigELOExchangeSpinMilestoneRecord> record, std::function<void()> onClaim);
    void OnClickClaim();

private:
    // Null until the first Refresh, so OnClickClaim checks it before claiming.
    Shared<ConfigELOExchangeSpinMilestoneRecord> _record;
    // May be empty; it is then skipped after a claim.
    std::function<void()> _onClaimReward;
};

}  // namespace QProject
