#pragma once

#include "core/Game.h"
#include "engine/math/Vector3.h"
#include "engine/object/Component.h"
#include "engine/routine/Routine.h"

namespace engine {
class Box;
class CanvasGroup;
}  // namespace engine

namespace QProject {

class ELO_ExchangeSpinRewardItem;
struct ExchangeReward;

/// Shows what a request of spins has won, and hands it over. While the board is still turning, a strip
/// collects small pictures of it.
class ELO_ExchangeSpinRewardPanel : public Component {
public:
    // Set in the template.
    List<Handle<ELO_ExchangeSpinRewardItem>>
        _rewards;  ///< by their place in the request; the first is copied
    Handle<engine::CanvasGroup> _miniPanel, _bigPanel;  ///< the strip, and the table on which all lie
    Handle<SceneObject> _overlay;
    Handle<SceneObject> _btnClaim, _btnClose;

    void ResetReward();
    Handle<ELO_ExchangeSpinRewardItem> GetRewardItem(int place);

    /// A picture flies from the board into the strip.
    void AddReward(int place, const Vector3& start, const ExchangeReward& reward);
    /// It goes to its place on the table.
    void CollectReward(int place, int requestSize, const ExchangeReward& reward, bool isClaimed);
    /// Waits for the player, grants one reward after the other, and hides the panel.
    Routine StartClaimReward();

    /// The places of the last request: skins first, then boxes and cards, the rarest first.
    static List<int> GetLastSortedRewards();

    void BeginRequest() { _confirmClaim = false; }  ///< the player will be asked again

    // The buttons.
    void OnClickConfirmClaim();
    void OnClickClose();

private:
    bool _confirmClaim = false;
};

}  // namespace QProject
