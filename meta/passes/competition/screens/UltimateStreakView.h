#pragma once

#include "ui/navigation/View.h"

namespace engine {
class Button;
class Label;
}  // namespace engine

namespace QProject {

class UltimateStreakPlayer;
class UltimateStreakStepItem;

/// The ladder of the ultimate streak, with all who are still in the race. After each battle the player sees
/// who takes the next step, and who falls.
class UltimateStreakView : public View {
public:
    // Set in the template.
    Handle<Label> txt_remaining_time, txt_des, txt_Streak, txt_Participants, txtGrandReward;
    List<Handle<UltimateStreakStepItem>>
        steps;  ///< from the start on; at least one more than there are to climb
    Handle<UltimateStreakPlayer> playerTemplate;  ///< the first player
    Handle<SceneObject> goToolTip;
    Handle<Label> txtToolTip;
    Handle<Button> btnRewardToolTip;

    void Show() override;
    void Hide() override;
    void frame() override;
    void SortPlayerByPos(int streak);  ///< who stands lower on that step is drawn before the others
    void OnInfoClick();
    void ShowToolTip();

private:
    void UpdateInfo();
    UltimateStreakStepItem& StepOf(int streak) const;
    void UpdateGamePlayToStreak(int streak);  ///< everybody stands there
    void UpdateGamePlayView();                ///< everybody takes the step to `shownStreak`
    void UpdateGamePlayViewDone();
    void TellEnd();
    void ShowLosePopup();

    List<Handle<UltimateStreakPlayer>> players;  ///< by their ids
    bool isShowing = false;
    bool isupdatinggameplay = false;  ///< a step is being taken
    bool callBack = false;            ///< it was asked to close
};

}  // namespace QProject
