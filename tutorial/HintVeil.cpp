#include "tutorial/HintVeil.h"

#include "battle/player/InputManager.h"
#include "core/util/QUtil.h"
#include "engine/object/Describe.h"
#include "engine/ui/Box.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/Label.h"
#include "engine/ui/UiTweens.h"

namespace QProject {

void HintVeil::Show(const Handle<SceneObject>& control, float alpha, bool blocksTouches, float seconds) {
    object().setActive(true);
    target = control;
    dark->blocksTouches = blocksTouches;
    Fade(alpha, seconds);
    late();
}

void HintVeil::Hide(float seconds) {
    target = nullptr;
    dark->blocksTouches = false;
    Fade(0, seconds);
    if (seconds <= 0) return object().setActive(false);
    fading.onComplete([this] { object().setActive(false); });
}

void HintVeil::Fade(float alpha, float seconds) {
    fading.stop();
    if (seconds > 0) {
        fading = tweenAlpha(dark, alpha, seconds).realTime();
    } else {
        dark->alpha = alpha;
    }
}

/// Controls move when the player takes up the mouse, or the other hand.
void HintVeil::late() {
    constexpr Vector2 kMargin = {24, 24};
    const bool hasHole = target && target->isActive() && target->box();
    marker->setActive(hasHole);
    if (!hasHole) return unmask->setSize({});
    const Rect rect = target->box()->rect();
    const Vector3 low = object().toLocal(target->toWorld({rect.min().x, rect.min().y, 0}));
    const Vector3 high = object().toLocal(target->toWorld({rect.max().x, rect.max().y, 0}));
    unmask->setSize(Vector2{std::abs(high.x - low.x), std::abs(high.y - low.y)} + kMargin);
    unmask->object().setLocalPosition((low + high) / 2);
}

void HintText::frame() {
    const bool isMouse = InputManager::UsesMouse();
    const int text = isMouse ? withMouse : withFinger;
    if (std::exchange(shown, text) == text) return;
    object().component<Label>()->setText(QUtil::GetString(text));
    if (forFinger) forFinger->setActive(!isMouse);
}

DESCRIBE(HintVeil, Component) {
    FIELDS(dark, unmask, marker);
}
DESCRIBE(HintText, Component) {
    FIELDS(withMouse, withFinger, forFinger);
}

}  // namespace QProject
