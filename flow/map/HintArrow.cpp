/*
 * Lays a swinging arrow beside a target on the screen and takes it away at the next touch or when
 * the target disappears. `ShowHint` and `ShowHint2` turn a side or an angle into an offset for
 * `Start`, which refuses while `_isShow` is set. `Place` then waits for the layout, positions the
 * arrow and hands it to `TweenEffect`. `Hide` clears `_isShow`, and with that the arrow is free
 * for another target.
 */
#include "flow/map/HintArrow.h"

#include "engine/input/Input.h"
#include "engine/math/Quaternion.h"
#include "engine/object/Describe.h"
#include "engine/ui/Box.h"
#include "meta/inventory/PopupInfo.h"
#include "ui/dialogs/QMessageBox.h"

namespace QProject {

bool HintArrow::ShowHint(const Box& target, Side side, int offset) {
    // The rows are indexed by the numbers of `Side`, so their order must match it. The empty last
    // row, for `None`, gives no offset.
    constexpr struct {
        float angle;
        Vector3 way;
    } kSides[] = {{-90, {-1, 0, 0}}, {180, {0, 1, 0}}, {90, {1, 0, 0}}, {0, {0, -1, 0}}, {}};
    const auto& [angle, way] = kSides[int(side)];
    const float size = way.x != 0 ? target.size().x : target.size().y;
    // Half of both lengths makes the edges touch. Above a target 80 high, an arrow of 40 with an
    // offset of 10 stands (40 + 80) / 2 + 10 = 70 from the middle.
    return Start(target, angle, way * ((_arrow->size().y + size) / 2 + float(offset)));
}

bool HintArrow::ShowHint2(const Box& target, float angle) {
    // At 0 degrees the arrow lies below the target and points up; at 90 it lies to the right, as
    // in the table of sides.
    const Vector3 way = Quaternion::euler({0, 0, angle}) * -Vector3::up();
    return Start(target, angle, way * ((_arrow->size().y + target.size().x) / 2));
}

bool HintArrow::Start(const Box& target, float angle, const Vector3& way) {
    if (_isShow) return false;
    _isShow = true;
    _rectTarget = target.object();
    object().setActive(true);
    _arrow->object().setActive(false);
    start(Place(angle, way));
    return true;
}

/// The target's own layout may need some frames.
Routine HintArrow::Place(float angle, Vector3 way) {
    constexpr int kFrames = 3;
    for (int i = 0; i < kFrames; ++i) co_await endOfFrame();
    // The target may have been destroyed during the wait.
    if (!_rectTarget) co_return;
    const Vector2 size = _rectTarget->box()->size(), pivot = _rectTarget->box()->pivot();
    // This is the middle as seen from the pivot: with a width of 100 and a pivot at 0 it is 50 to
    // the right, with a pivot at 0.5 it is 0.
    const Vector3 middle = {size.x * (0.5f - pivot.x), size.y * (0.5f - pivot.y), 0};
    SceneObject& arrow = _arrow->object();
    arrow.setActive(true);
    arrow.setPosition(_rectTarget->toWorld(middle));
    arrow.setLocalEulerAngles({0, 0, angle});
    const Vector3 place = arrow.localPosition() + way;
    const bool isBeside = way != Vector3();
    TweenEffect(place, isBeside ? place + way.normalized() * (_arrow->size().y / 4) : Vector3());
}

void HintArrow::TweenEffect(const Vector3& from, const Vector3& to) {
    constexpr float kSeconds = 0.4f;
    _arrowTweener.stop();
    _arrowTweener = tweenLocalPosition(_arrow->object(), to, kSeconds).from(from);
    // The swing has no end of its own, so `Hide` has to stop it.
    _arrowTweener.ease(Easing::InOutSine).loops(-1, Loop::BackAndForth).realTime();
}

void HintArrow::Hide() {
    _isShow = false;
    _arrowTweener.stop();
    object().setActive(false);
}

void HintArrow::frame() {
    // While a message box or an item popup is open, touches are meant for that and the hint stays.
    if (!_isShow || QMessageBox::isMessageBoxShowing() || PopupInfo::IsShowing()) return;
    const bool isTargetShown = _rectTarget && _rectTarget->isActive();
    if (input().pointerWentDown() || !isTargetShown) Hide();
}

DESCRIBE(HintArrow, Component) {
    FIELDS(_arrow);
}

}  // namespace QProject
