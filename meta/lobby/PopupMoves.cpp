/*
 * Animates popup panels by tweens and takes their views off the top layer.
 */
#include "meta/lobby/PopupMoves.h"

#include <utility>

#include "engine/base/Easing.h"
#include "engine/base/Text.h"
#include "engine/math/Vector3.h"
#include "engine/object/SceneObject.h"
#include "engine/tween/Sequence.h"
#include "engine/tween/Tween.h"
#include "engine/ui/Canvas.h"
#include "ui/navigation/GUIManager.h"

namespace QProject {

void PopupMoves::Close(std::string_view shell) {
    if (GUIManager::IsLastestView(shell)) GUIManager::BackHandle(ViewLayerType::Topmost);
}

void PopupMoves::Shrink(Handle<SceneObject> panel, std::function<void()> close, std::optional<Vector3> to) {
    const Handle<CanvasGroup> group = panel->getOrAdd<CanvasGroup>();
    // `interactable` doubles as the lock: a second call finds it false and returns, and its
    // `close` never runs.
    if (!std::exchange(group->interactable, false)) return;
    tweensOf(panel).finish();  // its way in
    // Read after the way in was finished, so that it is the panel's resting place.
    const Vector3 home = panel->localPosition();
    const Sequence way = Sequence(panel).append(tweenScale(panel, 0, kSeconds));
    if (to) way.join(tweenPosition(panel, *to, kSeconds));
    // Scale, place and lock are restored before closing; with the lock left on, the next Shrink
    // would return without closing.
    way.onComplete([=] {
        panel->setLocalScale(Vector3::one());
        panel->setLocalPosition(home);
        group->interactable = true;
        close();
    });
}

void PopupMoves::ZoomIn(Handle<SceneObject> panel, bool zooms) {
    panel->setLocalScale(zooms ? Vector3() : Vector3::one());
    if (zooms) tweenScale(panel, 1, kSeconds).ease(Easing::OutBack);
}

}  // namespace QProject
