#pragma once

#include "config/passes/RaidPassReward.h"
#include "meta/passes/EventID.h"
#include "ui/navigation/View.h"

namespace engine {
class Image;
class Label;
}  // namespace engine

namespace QProject {

class RewardRow;

enum class PopupSeasonPassType : std::int32_t { Info = 0, Start = 1, End = 2 };

/// What a timed event is about, at its start, at its end, or when asked for. Who leaves the end settles the
/// season.
class PopupSeasonPass : public View {
public:
    // Set in the template.
    List<Handle<SceneObject>>
        pages;                  ///< what it is about, start and end of each event, in TimedEvent's order
    Handle<Label> _remainTime;  ///< at the start of a pass
    Handle<SceneObject> _goStartReward;  ///< what joining a competition brings
    Handle<RewardRow> _itemStartReward;
    Handle<Label> _txtResult;        ///< how far the player came in a competition that is over
    Handle<SceneObject> _goRewards;  ///< what the season has won, in place of its end
    Handle<RewardRow> _itemRewards;
    Handle<Label> _txtDesPopupRewards;

    void ShowPopup(PopupSeasonPassType type, EventID event);

    void OnExitBtnClick();
    void OnClaimRewardClick();
    void OnOpenEventClick();  ///< the event's screen
    void OnJoinClick();       ///< a competition

    void frame() override;
    void disabled() override;

private:
    bool IsPass() const;  ///< there is nothing to join
    void ShowStartRewards();
    void ShowRewards(const List<RaidPassReward>& rewards);
    std::string DesOfRewards() const;
    void ReadStart() const;
    /// Shrinks into the event's icon. `closed` runs when the popup is gone.
    void Collapse(std::function<void()> closed = {});
    Vector3 GetColapsePoint() const;

    PopupSeasonPassType _popupType{};
    EventID _eventType{};
    bool isClosing = false;  ///< no button counts any more
};

/// The season's own pictures, on the start page of the season pass.
class PopupStartSeasonPass : public Component {
public:
    // Set in the template.
    Handle<Image> _imgName, _imgBG, _imgSkin1, _imgSkin2;

    void enabled() override;
};

}  // namespace QProject
