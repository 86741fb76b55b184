#pragma once

#include <cstdint>
#include <optional>

#include "core/Game.h"
#include "engine/math/Rect.h"
#include "engine/object/Component.h"
#include "engine/ui/Box.h"

namespace engine {
class CanvasGroup;
class Image;
class Label;
class TweenComponent;
}  // namespace engine

namespace QProject {

class TutorialNode;
class TutorialNodeTrigger;
struct TutorialConfig;

enum class TutorialArrowDirection : std::int32_t { BOTTOM, TOP, RIGHT, LEFT };

/// The overlay of the tutorial of nodes: four dark panels around a hole, a tip and an arrow.
class TutorialNodeOB : public Component {
public:
    static constexpr float posZ = -2.9f;

    /// The pivot of a widget that reaches out to that side: "T", "BL" ...
    static Anchor SetPivot(std::string_view side);
    static std::string_view GetTutorialDirection(TutorialArrowDirection direction);  ///< as such a side
    static float GetTutorialRotation(TutorialArrowDirection direction);
    /// Where a widget can be touched, in its own space; none for what is no widget.
    static std::optional<Rect> HoleOf(const SceneObject& target);
    static Vector2 PanelSize();              ///< enough for this screen
    static Vector3 OverScale(Vector2 hole);  ///< at which `over` fits it

    // Set in the template.
    Handle<Label> lbTip, lbTouchToContinue;
    Handle<Box> textBG, textBGOutline;
    Handle<SceneObject> goDialog, goTouch;
    Handle<Image> spImange;        ///< the arrow
    Handle<SceneObject> goImange;  ///< holds it
    Handle<Box> spOutlineCircle, spOutlineRect;
    Handle<SceneObject> spOverTop, spOverBot, spOverLef, spOverRig;  ///< one unit large
    Handle<CanvasGroup> allGo;                                       ///< all that is seen
    Handle<SceneObject> allCollider, colliderUGUI;
    Handle<Box> btnNext;
    Handle<TweenComponent> over;  ///< lights the hole up
    bool isManualScale = false;   ///< laid out for a small screen

    // Who shows it.
    Handle<TutorialNode> tuto;
    Handle<TutorialNodeTrigger> tutotrigged;

    // --- Layout -------------------------------------------------------------------------------------------

    void PlaceAt(const SceneObject& target, std::string name);  ///< among the older screens
    void ShowTexts(const TutorialConfig& row);
    /// Tip and arrow stand beside the target, so many times their own half size away.
    void PlaceTipAndArrow(const TutorialConfig& row, Vector2 tipFactor, Vector2 arrowFactor);
    /// `widths` are those of the upper and lower, the left and the right panel.
    void FrameHole(const Rect& hole, const Vector3& widths, float height);
    void PlayOver(const Vector3& scale);
    void PulseOver();  ///< once, slowly, and back to its start
    void LayOutByRow(const TutorialConfig& row, const SceneObject& target);  ///< the lighter layout
    void PrepareNext(const TutorialConfig& row);
    void ShrinkTip();  ///< if the screen asks for it

    // --- Its end ------------------------------------------------------------------------------------------

    void NextClick();
    void OnClick();
    void OnSkipTutorial() { object().setActive(false); }

    void frame() override;

private:
    void Follow(const SceneObject& target);
    void WaitForNarrator();
    void EndInTime();
    Routine AutoHideFinger();

    bool forceStopAfterSecond = false, playHideEffect = false;
    float timeStop = 0;  ///< game time at which the node ends by itself
};

/// Hands the clicks on a dark panel to its overlay.
class TutorialDimmingPanel : public Component {
public:
    void OnClick() { object().componentUpwards<TutorialNodeOB>()->OnClick(); }
};

}  // namespace QProject
