#pragma once

#include "engine/math/Color.h"
#include "meta/older/OlderController.h"
#include "meta/older/achievements/AchievementElementUI.h"
#include "meta/older/achievements/AchievementTypeUI.h"
#include "ui/navigation/View.h"

namespace engine {
class Label;
}

namespace QProject {

/// The achievements in tiers, by their groups. They are switched off, so the player has no progress in them,
/// and nothing to take.
class AchievementView : public View {
public:
    // Set in the template.
    Handle<SceneObject> typeContainer, achievementContainer, poolContainer;
    Handle<SceneObject> achievementContainerTop, achievementContainerBottom;  ///< rows between them are seen
    Handle<SceneObject> typeTemplate, elementTemplate, containerTemplate;
    Handle<SceneObject> progressBar;  ///< its width scale is the share
    Handle<Image> progressFill;
    Handle<Label> progressText, rewardText;
    Color normalColor, highlightColor;  ///< of the bar, below one half and from there

    List<ContainerData> containerList;
    Handle<AchievementTypeUI> currentTab;

    /// Gives rows to the first `max` places that are seen, or to all of these if it is forced to, and takes
    /// them from the others.
    void UpdateListForPerformance(int max, bool force);

    void ShowMe(const Parameters&) { Show(); }
    void HideMe() { Hide(); }
    void Show() override;
    void Hide() override;
    void frame() override;

private:
    void SetupTypeList();
    void SelectTab(const Handle<AchievementTypeUI>& tab);
    void FillList(int group);
    void AddContainer(Shared<AchievementV2Record> record, int hiddenCount);
    void ClearList();
    void RefreshProgressText(float share);

    Handle<AchievementElementUI> TakeRow();
    void PutBack(ContainerData& container);
    bool IsSeen(const ContainerData& container) const;
    Routine Setup();

    List<Handle<AchievementElementUI>> poolQueue;  ///< idle rows
    bool isSetup = false;
};

class AchievementViewController : public OlderDialogController<AchievementView> {
public:
    AchievementViewController() : OlderDialogController("Older/Achievements/Achievements") {}
};

}  // namespace QProject
