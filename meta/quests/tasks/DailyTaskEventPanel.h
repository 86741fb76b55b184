#pragma once

#include "core/Game.h"
#include "engine/object/Component.h"
#include "engine/ui/Bar.h"
#include "engine/ui/Control.h"
#include "engine/ui/Label.h"
#include "meta/quests/screen/TaskCell.h"

namespace QProject {

/// A row of the newer screen's daily quests.
class DailyTaskItem : public TaskCell {
public:
    // Set in the template.
    Handle<Label> lbDesc, lbReward01Number, lbReward02Number, lbClaim;
    Handle<ProgressBar> progress;
    Handle<SceneObject> token, goBGNormal, goBGSpecial;

    void Show(const Shared<DailyQuestData>& quest);
    void Show(const Shared<NewQuestData>& quest);
    void SetToClaimed();
    void ClaimRewardClick();
    void GoClick();

private:
    void ShowState();
};

/// The daily quests with their big reward, on the newer quest screen.
class DailyTaskEventPanel : public Component {
public:
    static constexpr int NumDailyQuest = 10;  ///< rows

    // Set in the template.
    Handle<SceneObject> baseItem, container;
    Handle<SceneObject> lockDailyQuest, dailyQuestReward, dailyQuestTemp, infoPanel, InProcess;
    Handle<Label> lbAllReward, lbbtnClaimText, lblRewardNum, lbComplete, lbProgress;
    Handle<Button> btnClaimAll, btnRefresh;
    Handle<ProgressBar> sliderProgress;

    List<Handle<DailyTaskItem>> listDailyTaskItem;

    void Init();
    void Show();
    void RefreshTaskItem();
    void ClaimAllClick();
    void RefreshClick();  ///< for developers

    void enabled() override;

private:
    void ShowBigReward();
};

}  // namespace QProject
