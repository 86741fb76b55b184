#pragma once

#include <string>

#include "config/rewards/RewardTypes.h"
#include "core/Game.h"
#include "engine/routine/Routine.h"
#include "engine/session/Session.h"
#include "ui/navigation/View.h"

namespace engine {
class Button;
class Grid;
}  // namespace engine

namespace QProject {

class GameItemDisplay;
class NotificationDot;

/// An amount of one kind of reward.
struct GameItem {
    SpinnerRewardType ItemType{};
    int Amount = 0;
};

/// What has gathered while time passed, for a day at most. A claim keeps the part of each reward's interval
/// that has not paid yet.
class PopupAFKRewards : public View {
public:
    static Handle<PopupAFKRewards> instance() { return sessionState<Run>().instance; }
    static List<GameItem> GetCurrentRewards();  ///< of a claim now
    static void ResetTime();

    // Set in the template.
    Handle<Button> _btnExit, _btnClaim;
    Handle<GameItemDisplay> _itemRewardTemplate;
    Handle<SceneObject> _goNone, _goFull, _goLight, _inactiveBtnBG;
    Handle<Grid> _gridRewards;
    Handle<NotificationDot> _noti;
    List<Handle<GameItemDisplay>> _itemsPerMin;  ///< the first; the others are its copies
    std::string strPerMin = "<color=#ffffff>/{0} {1}</color>";

    Handle<SceneObject> clickPoint;  ///< what it has opened from

    void UpdateRewards();
    void InitItemsPerMin();
    void OnClaimRewards();
    void OnExitBtnClick();
    void GiveRewards(const List<GameItem>& rewards);  ///< at once; only showing them takes time
    Handle<GameItemDisplay> FindItemByType(SpinnerRewardType type) const;

    void created() override;
    void enabled() override;
    void frame() override;

private:
    using Cells = List<Handle<GameItemDisplay>>;
    struct Run {
        Handle<PopupAFKRewards> instance;
    };

    static Handle<GameItemDisplay> UseCell(Cells& cells, int index);
    static Routine Present(Handle<PopupAFKRewards> popup, List<GameItem> rewards);

    Cells _items;
    float timeupdate = 0;  ///< game time of the next refresh
};

}  // namespace QProject
