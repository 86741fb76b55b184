#pragma once

#include "core/Game.h"
#include "engine/routine/Routine.h"
#include "engine/session/Session.h"
#include "ui/navigation/View.h"

namespace engine {
class Button;
class Image;
class Label;
class ScrollView;
}  // namespace engine

namespace QProject {

class EventShortTimeMilestoneSummary;
class EventShortTimeRewardItem;
class LeaderboardPanel;
struct ConfigEventShortTimeMilestoneRecord;

/// The templates for one form of event.
struct EventRankViewPrefabRef {
    int EventForm = 0;
    Handle<SceneObject> SummaryPrefab, RewardItemPrefab;
};

/// What the short-time event pays: for its milestones, and for a place on its board. When the event is over,
/// the rewards are collected here one after the other; that ends the event.
class EventRankView : public View {
public:
    static Handle<EventRankView> Instance() { return sessionState<Run>().instance; }

    // Set in the template.
    Handle<SceneObject> InEvent;  ///< while the event runs
    Handle<Button> BtnClaim;      ///< afterwards
    Handle<ScrollView> scrollRect;
    Handle<Image> btnTabMilestoneRewards, btnTabLeaderBoard;
    Handle<SceneObject> selectMilestoneRewards, selectLeaderboard;
    Handle<SceneObject> milestoneRewardGroup;
    Handle<LeaderboardPanel> leaderboardGroup;
    Handle<Label> txtCaption;
    Handle<SceneObject> RewardItemContainer, SummaryContainer;
    List<EventRankViewPrefabRef> PrefabRefs;

    void OnClaimRewardsClick();
    void OnTabMileStoneRewardsClick();
    void OnTabLeaderboardClick();

    void created() override;
    void PreRender() override;
    void Show() override;
    void Hide() override;

private:
    struct Run {
        Handle<EventRankView> instance;
    };

    void CreateItemForSpecificForm(int eventForm);
    void SelectTab(bool isLeaderboard);
    bool HasMoreToCollect() const;

    void StartCollectRewards();
    Routine CollectRewards();
    void Grant(const ConfigEventShortTimeMilestoneRecord& milestone, const Vector3& from);
    void EndCollectRewards();

    List<Handle<EventShortTimeRewardItem>> listEventShortTimeRewardItem;  ///< in the order of the milestones
    Handle<EventShortTimeMilestoneSummary> summary;
    int lastShowEventForm = 0;
    RoutineHandle collecting;
};

}  // namespace QProject
