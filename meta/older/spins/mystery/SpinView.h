#pragma once

#include <memory>
#include <optional>
#include <string>

#include "config/rewards/ConfigMysteryReward.h"
#include "core/Game.h"
#include "engine/base/Date.h"
#include "meta/older/OlderController.h"
#include "meta/older/spins/mystery/MysteryDraw.h"
#include "ui/navigation/View.h"

namespace engine {
class Button;
class Image;
class Label;
}  // namespace engine

namespace QProject {

class KillTrak;
class MysteryBoard;
class SpinSubStore;
enum class SpinAction : std::int32_t;

/// The newer screen of the mystery spins. It only shows: what the player does goes to its store as an action,
/// and comes back as a new state.
class SpinView : public View {
public:
    /// The state, copied whole between the screen and its store.
    struct Data {
        bool IsEventValid = false;
        MysteryDraw Config;
        Date StartDate, EndMysteryEvent;
        bool IsHaveKillTrak = false;
        int AvailableRewardNum = 0;
        int RewardGeneratedIndex = -1;  ///< row that was drawn
        Shared<ConfigMysteryRewardRecord> RewardRecord;
        std::string CurrentPrice;  ///< empty after the last reward
        bool CanPurchase = false;
        Shared<ConfigMysteryRewardRecord> HighestRewardNotReceive;
        List<int> ReceivedRewards;
        std::string EventName;
        bool CanTry = false;
    };

    // Set in the template.
    Handle<MysteryBoard> board;
    Handle<KillTrak> killTrak;
    Handle<Label> lbEventName, lbEventInfo, lbprice, rewardDetails;
    Handle<SceneObject> trialBtn, cheatBtn;
    Handle<Button> purchaseBtn, infoBtn;

    void FireEvent(SpinAction action);
    void OnClickPurchase();
    void OnClickShowInfo();
    void EnterTrialSkinMap();
    void OnClickResetCheat();
    void OnClickHide();  ///< not during a spin

    void Spin();   ///< the store has taken the price
    void Close();  ///< and has put everything away
    void Render(const Data& state);

    void ShowMe(const Parameters&) { Show(); }
    void HideMe() { Close(); }
    void PreRender() override;
    void Show() override;
    void created() override;
    void frame() override;
    void disabled() override;

private:
    void UpdatePrice();
    void InitKillTrakUI();
    void OnReceiveReward();

    std::shared_ptr<SpinSubStore> store;
    Data _data;
    bool isShowRewardInfo = false;  ///< the reward was won, and not yet presented
};

class SpinViewController : public OlderDialogController<SpinView> {
public:
    SpinViewController() : OlderDialogController("Older/Spins/MysterySpin") {}
};

}  // namespace QProject
