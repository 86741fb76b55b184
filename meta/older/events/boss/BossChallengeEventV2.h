#pragma once

#include "engine/session/Session.h"
#include "meta/older/OlderController.h"

namespace engine {
class Image;
class Label;
class ScrollView;
}  // namespace engine

namespace QProject {

/// The panel of the older boss challenge: what the places earn, how long it still runs, and its rules. Nobody
/// fills in the places any more; until `initRankReward` is set the list and the time stand still.
class BossChallengeEventV2 : public Component {
public:
    static constexpr std::string_view KEY_VIEW_INFO_NOTIFY = "viewInfoBossChallengeInfo";

    // Set in the template.
    Handle<SceneObject> goContent;
    Handle<SceneObject> goInfo, goInfoNotify;  ///< the rules, and the dot on their button
    Handle<SceneObject> goRewardDesc;
    Handle<SceneObject> goEventItemAlign;  ///< stands beside `lbEventItem`
    Handle<SceneObject> eventPanel;
    Handle<Image> eventBG;
    Handle<Label> lbEventName, lbEventNameInfo, lbEventItem, lbEventTime, lbInfo;
    Handle<ScrollView> rankPanel;  ///< scrolls the rows below `rankGrid`
    Handle<SceneObject> rankGrid;
    Handle<SceneObject> RankTemplate;  ///< of one row

    /// A battle that is entered from here shall not come back to it.
    static bool& isShowing() { return engine::sessionState<Run>().isShowing; }
    bool initRankReward = false;

    void ShowMe(const Parameters& parameters);
    void HideMe();
    void Hide();         ///< the player leaves
    void HideContent();  ///< the panel stays open

    // --- The rules ----------------------------------------------------------------------------------------

    void ShowInfo();
    void HideInfo();
    void SetInfoViewed();
    void CheckInfoViewed();
    void UpdateUIInfoNotifyIcon();
    void UpdateInfo();

    // --- The list -----------------------------------------------------------------------------------------

    void UpdateEventTime();
    void RollToIndex(int row);
    void UpdateRollToReward();
    List<int> CurIndexItemDisplay() const;  ///< the rows in view
    static constexpr int NextClaimIndex() { return -1; }

    void OnContentEnable();
    void ForScreen3x4();

    // --- Maps that have to be downloaded ------------------------------------------------------------------

    static bool IsCachedMap(int sceneId, const std::string& sceneName);  ///< else it says so
    static void LoadMapCDN(const std::string& sceneName);

    void frame() override;

private:
    struct Run {
        bool isShowing = false;
    };
    static constexpr int kRowHeight = 96;

    Routine AlignEventItem();

    bool isViewedInfo = false;
    bool isUpdateRoll = false;
    int RollToY = 0;
    float RollSpeed = 1000;  ///< units per second
    int RollDir = 1;
};

class BossChallengeController : public OlderDialogController<BossChallengeEventV2> {
public:
    BossChallengeController() : OlderDialogController("Older/Events/BossChallenge") {}
};

}  // namespace QProject
