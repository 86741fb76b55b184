#pragma once

#include "engine/tween/Tween.h"
#include "services/platform/ReviewManager.h"
#include "ui/navigation/View.h"

namespace engine {
class Button;
class Label;
class TextField;
class TweenComponent;
}  // namespace engine

namespace QProject {

/// Takes one to five stars. Five lead to a review, in the game or on its page in the store, fewer to a form
/// for the player's opinion, which stays on the device.
class PopupRating : public View {
public:
    // Set in the template.
    Handle<SceneObject> mainUI;                        ///< shrinks when the popup closes
    Handle<SceneObject> GORate, GOFeedback, GOThanks;  ///< one of them is shown
    List<Handle<SceneObject>> Stars;                   ///< the full ones
    List<std::string> HintOfStar;                      ///< numbers of texts: what one star says, two ...
    Handle<Label> Hint;
    Handle<TextField> Input;
    Handle<Button> BtnRate;
    Handle<TweenComponent> AnimRate;  ///< moves the hand
    Handle<SceneObject> Hand;         ///< invites the player to tap the stars

    void OnStarClick(int val);  ///< 1 to 5
    void OnBtnRateClick();
    void OnBtnFeedbackOKClick();
    void OnBtnLaterClick() { Close(); }
    void OnBtnCloseClick() { Close(); }

    void created() override;

private:
    void ShowOnly(const Handle<SceneObject>& panel);
    Routine Review();
    void Close();

    int Val = 1;  ///< stars chosen
    Tween closing;
    ReviewManager reviewManager;
};

}  // namespace QProject
