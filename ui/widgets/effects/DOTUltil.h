#pragma once

#include "core/Game.h"
#include "engine/base/Easing.h"

namespace engine {
class CanvasGroup;
class Label;
class SceneObject;
class SpriteRenderer;
}  // namespace engine

namespace QProject {

/// Small motions that draw the eye. What moves already is left alone. `speed` is the length of one pass in
/// seconds.
class DOTUltil {
public:
    // Fades nearly out, again and again; shows the object first.
    static void Flashing(const Handle<SpriteRenderer>& target, float speed, Easing type);
    static void Flashing(const Handle<Label>& target, float speed, Easing type);
    static void Flashing(const Handle<CanvasGroup>& target, float speed, Easing type);

    static void SelectedCellAnim(const Handle<SceneObject>& t, float speed, Easing type);
    static void Spin360(const Handle<SceneObject>& t, float speed, int loop);  ///< -1: without end
};

}  // namespace QProject
