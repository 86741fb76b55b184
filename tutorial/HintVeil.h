#pragma once

#include "core/Game.h"
#include "engine/object/Component.h"
#include "engine/tween/Tween.h"

namespace engine {
class CanvasGroup;
}

namespace QProject {

/// Dims the battle but for a hole over one control, at which it points.
class HintVeil : public Component {
public:
    // Set in the template.
    Handle<CanvasGroup> dark;
    Handle<Box> unmask;          ///< the hole; what dims lies around it
    Handle<SceneObject> marker;  ///< frame and arrow

    /// Without a control there is no hole.
    void Show(const Handle<SceneObject>& control, float alpha, bool blocksTouches, float seconds = 0);
    void Hide(float seconds = 0);

    void late() override;

private:
    void Fade(float alpha, float seconds);

    Handle<SceneObject> target;
    Tween fading;
};

/// The text of a hint, in the words for the mouse or for fingers, whichever is in use.
class HintText : public Component {
public:
    int withMouse = 0, withFinger = 0;  ///< numbers of the texts
    Handle<SceneObject> forFinger;      ///< a picture that means nothing with a mouse

    void frame() override;

private:
    int shown = 0;
};

}  // namespace QProject
