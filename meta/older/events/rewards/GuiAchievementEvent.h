#pragma once

#include "meta/older/MapCover.h"
#include "meta/older/OlderController.h"

namespace engine {
class Pool;
class ScrollView;
}  // namespace engine

namespace QProject {

class QImage;

/// The older list of achievements, with a medal for the skulls that they have brought. Nobody fills the list
/// any more.
class GuiAchievementEvent : public Component {
public:
    // Set in the template.
    Handle<SceneObject> gridContainer;  ///< holds the rows
    Handle<ScrollView> draggablePanel;
    Handle<Pool> poolAchi;               ///< where the rows come from
    Handle<SceneObject> topOBY, botOBY;  ///< rows between them are seen
    Handle<QImage> spMedal;
    Handle<SceneObject> btnExit;
    int numMedalChange = 10;  ///< skulls from one medal to the next

    void ShowMe(const Parameters& parameters);
    void HideMe();  ///< the rows go back to their pool
    void Hide();
    void OnBtnExitClick();

    void RefreshMedal(int sumSkull);
    void OnReceivedAchievement(int achieveId);

    void started() override { AutoScale34(); }
    void frame() override;

private:
    static constexpr int numMedal = 6;
    void AutoScale34();
    void ShowRowsInView();

    MapCover cover{SubMapState::MAP_STATE_ACHIEVEMENT};
    int saveY = -1;             ///< where the list stood, in thousandths
    int needRefreshframe = -1;  ///< the rows are looked through on the frame after it
};

class GuiAchievementEventController : public OlderDialogController<GuiAchievementEvent> {
public:
    GuiAchievementEventController() : OlderDialogController("Older/Events/Achievements") {}
};

}  // namespace QProject
