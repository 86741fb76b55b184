#pragma once

#include "engine/math/Vector3.h"
#include "engine/object/Component.h"
#include "meta/passes/screens/PassLadder.h"

namespace engine {
class Label;
}

namespace QProject {

class RewardPassElement;
enum class RewardStatus : std::int32_t;

/// A tier of a pass: its number, and a cell for each of its rewards. Each kind of pass pays in its own way.
class PassRewardUI : public Component {
public:
    // Set in the template.
    Handle<Label> txtLevel;
    List<Handle<RewardPassElement>> rewards;  ///< the free one first

    void SetData(const PassTier& data, bool isfirstorlast);
    int GetLevel() const { return tier.level; }
    bool CanClaimOneOfRewards() const;

    /// Of a cell, counted from 1. A second press finds nothing to claim.
    void OnButtonClaimReward(int rewardIndex);

protected:
    /// Pays and stores it, then shows what the player has. It flies in from there.
    virtual void Claim(int rewardIndex, const Vector3& from) = 0;

    PassTier tier;
};

}  // namespace QProject
