#include "engine/ui/ScrollView.h"

#include <cmath>

#include "engine/input/Input.h"
#include "engine/object/Describe.h"
#include "engine/time/Clock.h"
#include "engine/ui/Canvases.h"

namespace engine {

namespace {

/// Share of its speed that the gliding content keeps after one second.
constexpr float kSpeedKept = 0.135f;
constexpr float kSlowest = 1;        ///< units per second; below that it stands
constexpr float kReturnTime = 0.1f;  ///< in which content pulled too far comes back by most of the way

float partOn(const Vector2& value, Axis axis) {
    return axis == Axis::Width ? value.x : value.y;
}

constexpr float kStiffness = 0.55f;

/// The further it is pulled beyond its end, the less the content follows.
float stretched(float pull, float window) {
    if (window <= 0) return 0;
    const float length = std::abs(pull);
    return std::copysign((1 - 1 / (length * kStiffness / window + 1)) * window, pull);
}

/// The pull that has led to such a way.
float unstretched(float way, float window) {
    const float share = window > 0 ? std::min(std::abs(way) / window, 0.99f) : 0;
    return std::copysign((1 / (1 - share) - 1) * window / kStiffness, way);
}

}  // namespace

DESCRIBE(ScrollView, Component) {
    FIELDS(content, viewport, scrollsHorizontally, scrollsVertically, hasInertia, isElastic, moved);
}

void ScrollView::enabled() {
    if (!object().box()) object().add<Box>();
    lastPosition_ = contentPosition();
    cutOff();
}

void ScrollView::cutOff() {
    (viewport ? viewport.get() : object().box())->clipsChildren = true;
}

void ScrollView::disabled() {
    isDragged_ = false;
    velocity_ = {};
}

// --- Window and content -----------------------------------------------------------------------------------

namespace {

/// A widget's rectangle in another object's space.
Rect rectIn(const SceneObject& space, const Box& box) {
    Vector3 corners[4];
    box.worldCorners(corners);
    const Vector3 min = space.toLocal(corners[0]), max = space.toLocal(corners[2]);
    return Rect::fromCorners({min.x, min.y}, {max.x, max.y});
}

}  // namespace

Rect ScrollView::windowRect() const {
    const Box* window = viewport ? viewport.get() : object().box();
    const SceneObject* space = content ? content->object().parentPointer() : nullptr;
    return window && space ? rectIn(*space, *window) : Rect();
}

Rect ScrollView::contentRect() const {
    const SceneObject* space = content ? content->object().parentPointer() : nullptr;
    return space ? rectIn(*space, *content) : Rect();
}

Vector2 ScrollView::contentPosition() const {
    return content ? content->anchoredPosition() : Vector2();
}

void ScrollView::moveContent(Vector2 way) {
    if (content) content->setAnchoredPosition(content->anchoredPosition() + way);
}

// --- Position ---------------------------------------------------------------------------------------------

float ScrollView::positionAlong(Axis axis) const {
    canvases().layout().run();
    const Rect window = windowRect(), whole = contentRect();
    const float hidden = partOn(whole.size(), axis) - partOn(window.size(), axis);
    if (hidden <= 0) return axis == Axis::Width ? 0 : 1;
    return (partOn(window.min(), axis) - partOn(whole.min(), axis)) / hidden;
}

void ScrollView::setPositionAlong(Axis axis, float position) {
    canvases().layout().run();
    const Rect window = windowRect(), whole = contentRect();
    const float hidden = partOn(whole.size(), axis) - partOn(window.size(), axis);
    if (hidden <= 0 || position != position) return;
    const float way = partOn(window.min(), axis) - partOn(whole.min(), axis) - position * hidden;
    moveContent(axis == Axis::Width ? Vector2{way, 0} : Vector2{0, way});
}

void ScrollView::setPosition(Vector2 position) {
    setHorizontalPosition(position.x);
    setVerticalPosition(position.y);
}

/// How far the content must move for the window to be filled. Content that fits in lies in it as its pivot
/// does in the content.
Vector2 ScrollView::wayHome() const {
    const Rect window = windowRect(), whole = contentRect();
    const Vector2 pivot = content ? content->pivot() : Vector2{0, 1};
    const auto home = [](float windowStart, float windowSize, float start, float size, float pivot) {
        const float spare = windowSize - size;
        if (spare >= 0) return windowStart + spare * pivot - start;
        return std::max(windowStart + spare - start, 0.0f) + std::min(windowStart - start, 0.0f);
    };
    return {scrollsHorizontally ? home(window.x, window.width, whole.x, whole.width, pivot.x) : 0,
            scrollsVertically ? home(window.y, window.height, whole.y, whole.height, pivot.y) : 0};
}

// --- Dragging ---------------------------------------------------------------------------------------------

void ScrollView::potentialDrag(const PointerEvent&) {
    velocity_ = {};
}

void ScrollView::beginDrag(const PointerEvent&) {
    isDragged_ = true;
    const Vector2 home = wayHome();
    const Rect window = windowRect();
    pulled_ = contentPosition() + home -
              Vector2{unstretched(home.x, window.width), unstretched(home.y, window.height)};
}

void ScrollView::drag(const PointerEvent& event) {
    const SceneObject* space = object().parentPointer();
    if (content) space = content->object().parentPointer();
    if (!isDragged_ || !space) return;
    followedFinger_ = true;
    const Vector2 to = canvases().fromScreen(event.position);
    const Vector2 from = canvases().fromScreen(event.position - event.movement);
    const Vector3 way = space->toLocal({to.x, to.y, 0}) - space->toLocal({from.x, from.y, 0});
    if (scrollsHorizontally) pulled_.x += way.x;
    if (scrollsVertically) pulled_.y += way.y;

    // First where the finger would have it; beyond its end it follows less and less, or not at all.
    moveContent(pulled_ - contentPosition());
    const Vector2 home = wayHome();
    const Rect window = windowRect();
    moveContent(home);
    if (isElastic) moveContent({-stretched(home.x, window.width), -stretched(home.y, window.height)});
}

void ScrollView::endDrag(const PointerEvent&) {
    isDragged_ = false;
}

// --- Gliding ----------------------------------------------------------------------------------------------

void ScrollView::glide(float seconds) {
    const Vector2 home = wayHome();
    Vector2 way;
    for (Axis axis : {Axis::Width, Axis::Height}) {
        float& speed = axis == Axis::Width ? velocity_.x : velocity_.y;
        float& step = axis == Axis::Width ? way.x : way.y;
        const float back = partOn(home, axis);
        if (back != 0) {
            speed = 0;
            const bool jumps = std::abs(back) < kSlowest || !isElastic;
            step = jumps ? back : back * std::min(seconds / kReturnTime, 1.0f);
        } else if (speed != 0) {
            speed *= std::pow(kSpeedKept, seconds);
            if (std::abs(speed) < kSlowest || !hasInertia) speed = 0;
            step = speed * seconds;
        }
    }
    if (!(way == Vector2())) moveContent(way);
}

namespace {

/// The innermost view around a widget that scrolls that way.
Handle<ScrollView> viewAround(Handle<SceneObject> widget, bool ScrollView::*scrolls) {
    for (; widget; widget = widget->parent()) {
        const Handle<ScrollView> view = widget->component<ScrollView>();
        if (view && view->isEnabled() && (*view).*scrolls) return view;
    }
    return nullptr;
}

/// How far the wheel moves the content in this frame. An upright one turns what scrolls sideways only where
/// nothing around it scrolls upright.
Vector2 wayByWheel(const ScrollView& view) {
    constexpr float kUnitsPerNotch = 110;
    const Vector2 notches = input().wheelMovement();
    if (notches == Vector2() || view.isDragged()) return {};
    const Handle<SceneObject> widget = canvases().widgetAt(input().pointerPosition());
    const Handle<ScrollView> upright = viewAround(widget, &ScrollView::scrollsVertically);
    const bool isAcross = viewAround(widget, &ScrollView::scrollsHorizontally).get() == &view;
    return Vector2{isAcross ? (upright ? 0 : notches.y) - notches.x : 0,
                   upright.get() == &view ? -notches.y : 0} *
           kUnitsPerNotch;
}

}  // namespace

void ScrollView::late() {
    cutOff();
    if (const Vector2 way = wayByWheel(*this); !(way == Vector2())) {
        moveContent(way);
        moveContent(wayHome());
    }
    const float seconds = clock().realDeltaTime();
    // The finger may have moved and let go in one frame.
    if (std::exchange(followedFinger_, false) || isDragged_) {
        // One that rests before it lets go leaves no speed behind.
        constexpr float kFollows = 10;
        const Vector2 way = contentPosition() - lastPosition_;
        if (seconds > 0) velocity_ = lerp(velocity_, way / seconds, seconds * kFollows);
    } else if (!sameBits(contentPosition(), lastPosition_)) {
        velocity_ = {};  // moved by code, which goes before
    } else if (seconds > 0) {
        glide(seconds);
    }
    const Vector2 position = contentPosition();
    if (sameBits(position, lastPosition_)) return;
    lastPosition_ = position;
    moved.raise(this->position());
}

}  // namespace engine
