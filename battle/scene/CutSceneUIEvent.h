#pragma once

#include "core/Game.h"
#include "engine/object/Component.h"
#include "engine/tween/Tween.h"

namespace engine {
class Label;
}  // namespace engine

namespace QProject {

/// What lies over a cut-scene: black borders, a line of text, a button that skips it, and a layer for fades.
class CutSceneUIEvent : public Component {
public:
    // Set in the template.
    Handle<SceneObject> Black, Skipbtn, Transparent;
    Handle<Label> Discription, txtSkip;

    void Init();
    void SetCutSceneDes(std::string text);  ///< it is typed out
    void SkipCutScene();
    void ShowBlackBorder();
    void HideCutSceneUI();

    void StartTransparent();  ///< to black and back, while a cut-scene plays
    /// In a second, between two alphas; not `forward` it goes from `to` to `from`.
    void OpenTransparent(float from, float to, bool forward);
    void TransparentDone();

    void frame() override;  ///< any key or click skips it

private:
    Tween tweenalpha;
    bool isforward = false;
};

}  // namespace QProject
