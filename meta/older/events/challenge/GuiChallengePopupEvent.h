#pragma once

#include "engine/session/Session.h"
#include "meta/older/MapCover.h"
#include "meta/older/OlderController.h"

namespace engine {
class Image;
class Label;
class ProgressBar;
class TweenComponent;
}  // namespace engine

namespace QProject {

/// The pieces of a skin that a won challenge has brought. It stands on the challenge screen, and can be shown
/// by itself. Once closed, that battle is forgotten.
class GuiChallengePopupEvent : public Component {
public:
    // Set in the template.
    Handle<Label> Name, Note;
    Handle<engine::Image> Image;
    Handle<SceneObject> Flash, BtnOpenSkin;  ///< once the skin is complete
    Handle<ProgressBar> Progress;
    Handle<Label> Amount;
    Handle<SceneObject> PieceIcon;  ///< right of the amount
    Handle<SceneObject> Notice;
    Handle<Label> Notice_Num;
    Handle<TweenComponent> Notice_TPos, Notice_TAlpha;

    /// Pieces won in the last battle.
    static int& gunpiece() { return engine::sessionState<Won>().pieces; }

    void ShowPopup();  ///< on the challenge screen
    void ShowMe(const Parameters& parameters);
    void HideMe();
    void Init();
    void Hide();
    void OnBtnCloseClick() { Hide(); }
    void OnBtnOpenSkinClick() { Hide(); }

private:
    struct Won {
        int pieces = 0;
    };
    void ShowProgress(int pieces, int needed);
    MapCover cover{SubMapState::MAP_STATE_CHALLENGEPOPUP};
};

class GuiChallengePopupEventController : public OlderDialogController<GuiChallengePopupEvent> {
public:
    GuiChallengePopupEventController() : OlderDialogController("Older/Events/ChallengePieces") {}
};

}  // namespace QProject
