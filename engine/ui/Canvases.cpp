/*
 * Gathers the widgets of all added canvases into one list from back to front, which serves both
 * for drawing and for finding what lies under a finger. gather() sorts the canvases, walks their
 * trees and sorts each canvas's own part of shown_; draw() then runs through it forwards and
 * graphicAt() backwards, each after gathering anew. Places go through UI space, which mainScale_
 * turns into pixels. Touches go from deliverTouches() to press(), move() and release(), which
 * share the finger's entry, and on to the handlers through tell(). lastClicked_ and selected_
 * outlive the single touch.
 */
#include "engine/ui/Canvases.h"

#include <algorithm>
#include <cmath>

#include "engine/base/Log.h"
#include "engine/drawing/Camera.h"
#include "engine/drawing/Drawing.h"
#include "engine/drawing/ParticleSystem.h"
#include "engine/drawing/Shader.h"
#include "engine/drawing/Texture.h"
#include "engine/input/Input.h"
#include "engine/time/Clock.h"
#include "engine/ui/BackKey.h"
#include "engine/ui/Graphic.h"
#include "engine/ui/GraphicHook.h"
#include "engine/ui/TouchShape.h"

namespace engine {

namespace {

/// Widgets scaled below this, or turned so far that as little is left of them, are gone for the player.
constexpr float kHiddenScale = 0.001f;

/// How far a finger must go before it drags, in canvas units.
constexpr float kDragDistance = 10;
/// The same from a button that lies on what would be dragged: a hand slips a little as it clicks. Units
/// shrink with the window, hands don't.
constexpr float kDragFromButton = 20;
constexpr float kLeastPixelsFromButton = 12;

constexpr int kBotFinger = 9000;  ///< a device number that no real finger has

// Signed area of the parallelogram of two vectors; 0 when they are parallel.
float cross(Vector2 a, Vector2 b) {
    return a.x * b.y - a.y * b.x;
}

}  // namespace

/// A finger on the screen, as the widgets see it.
struct Canvases::Finger {
    int number = 0;
    bool isOnUi = false;
    // The entry stays until the next deliverTouches(), so isOnUi() still answers in the frame of
    // the lift.
    bool isOver = false;       ///< went up in this frame
    bool isSwallowed = false;  ///< its widget is gone: nobody hears of it any more
    bool isOutside = false;
    bool isDragging = false;
    // Each is looked up on its own from the touched widget upwards, so a button in a list may hold
    // the click while the list holds the drag.
    Handle<SceneObject> pressed, clicked, dragged;  ///< who takes each kind of event
    Vector2 pressedAt, lastPosition;
};

Canvases::Canvases() = default;
Canvases::~Canvases() = default;

// --- Layout -----------------------------------------------------------------------------------------------

void Canvases::add(Canvas& canvas) {
    canvases_.push_back(&canvas);
}

// The list holds bare pointers, so a canvas has to be taken out before it dies. One that isn't
// listed changes nothing.
void Canvases::remove(Canvas& canvas) {
    std::erase(canvases_, &canvas);
}

void Canvases::setMainScale(const CanvasScale& scale) {
    mainScale_ = scale;
    // Counted by index, which stays usable if the list grows or shrinks while a canvas is being
    // refitted.
    for (std::size_t i = 0; i < canvases_.size(); ++i) canvases_[i]->followScreen();
}

// Root boxes take the screen size first, because the layout below them starts from it.
void Canvases::layOut() {
    for (std::size_t i = 0; i < canvases_.size(); ++i) canvases_[i]->followScreen();
    layout_.run();
    if (const Handle<Camera> camera = uiCamera()) {
        camera->isOrthographic = true;
        // The upper edge of the screen in UI space, which is half its height: 1080 pixels at
        // factor 0.5 give (1080 - 540) / 0.5 = 1080 units.
        camera->orthographicSize = fromScreen(input().screenSize()).y;
    }
}

// --- UI space ---------------------------------------------------------------------------------------------

Vector2 Canvases::toScreen(Vector2 uiPoint) const {
    const Vector2 screen = input().screenSize();
    return screen * 0.5f + uiPoint * mainScale_.factorFor(screen);
}

// The reverse of toScreen(). On a 1920 x 1080 screen at factor 2, pixel (1160, 540) becomes (100,
// 0), as the middle (960, 540) is the origin.
Vector2 Canvases::fromScreen(Vector2 pixels) const {
    const Vector2 screen = input().screenSize();
    return (pixels - screen * 0.5f) / mainScale_.factorFor(screen);
}

// Without a camera, uiPoint is left untouched. For a point that isn't in front of the camera the
// result is false too, but uiPoint has been written.
bool Canvases::fromScene(const Vector3& scenePoint, Vector2& uiPoint, Handle<Camera> camera) const {
    if (!camera) camera = mainCamera();
    if (!camera) return false;
    const Vector3 seen = camera->toScreen(scenePoint);
    uiPoint = fromScreen({seen.x, seen.y});
    return seen.z > 0;
}

// --- Drawing order ----------------------------------------------------------------------------------------

namespace {

int depthInTree(const SceneObject& object) {
    int depth = 0;
    for (const SceneObject* place = object.parentPointer(); place; place = place->parentPointer()) ++depth;
    return depth;
}

/// Parents before children, siblings in their order.
bool standsBefore(const SceneObject& one, const SceneObject& other) {
    const SceneObject *a = &one, *b = &other;
    int depthA = depthInTree(one), depthB = depthInTree(other);
    const bool isShallower = depthA < depthB;
    // The deeper one climbs to the depth of the other. If they meet there, one is above the other
    // and the shallower goes first; an object compared with itself gives false, as sorting
    // demands.
    for (; depthA > depthB; --depthA) a = a->parentPointer();
    for (; depthB > depthA; --depthB) b = b->parentPointer();
    if (a == b) return isShallower;
    // Both climb together until they share a parent. In different trees that ends at the two
    // roots, whose shared parent is null, and the ids decide.
    while (a->parentPointer() != b->parentPointer()) {
        a = a->parentPointer();
        b = b->parentPointer();
    }
    if (!a->parentPointer()) return a->id() < b->id();
    const std::span<SceneObject* const> siblings = a->parentPointer()->childPointers();
    return std::ranges::find(siblings, a) < std::ranges::find(siblings, b);
}

// Switched off canvases count here as well, as only the component's presence is asked.
const Canvas& outermost(const Canvas& canvas) {
    const Canvas* top = &canvas;
    for (const SceneObject* place = canvas.object().parentPointer(); place; place = place->parentPointer()) {
        if (const Canvas* above = place->component<Canvas>().get()) top = above;
    }
    return *top;
}

bool isDrawnBefore(const Canvas* a, const Canvas* b) {
    // The mode of the outermost canvas counts, not that of a nested one. Negated, World is -2,
    // Camera -1 and Overlay 0, so World sorts first and Overlay last.
    const int modeA = -int(outermost(*a).mode()), modeB = -int(outermost(*b).mode());
    if (modeA != modeB) return modeA < modeB;
    if (a->drawLayer != b->drawLayer) return a->drawLayer < b->drawLayer;
    if (a->order != b->order) return a->order < b->order;
    return a != b && standsBefore(a->object(), b->object());
}

void applyParts(const SceneObject& object, CanvasWalk& walk) {
    for (Component* component : object.componentPointers()) {
        // CanvasPart isn't derived from Component, so the type information has to find it within
        // the component; null means the component has no such part.
        const void* part = component->info().cast(component, castKey<CanvasPart>());
        if (part) static_cast<const CanvasPart*>(part)->apply(walk);
    }
}

/// What the widgets above a canvas with an order of its own say. They don't cut it off.
void applyAbove(const SceneObject* object, CanvasWalk& walk) {
    if (!object) return;
    // Climbs first and applies on the way back down, so that values which are assigned rather than
    // combined, such as canvasTakesTouches, end up as the nearest canvas has them.
    applyAbove(object->parentPointer(), walk);
    applyParts(*object, walk);
    // A canvas above with its own order sets isElsewhere, which would stop the walk that is about
    // to start. Hiding, alpha and the switches of groups stay in force.
    walk.isElsewhere = walk.isClipped = false;
}

/// How a widget lies on the screen; false when nothing of it can be seen.
bool placeOnScreen(const SceneObject& object, const Canvas& canvas, ScreenPlace& place) {
    const Vector3 position = object.position(), scale = object.worldScale();
    const Quaternion rotation = object.rotation();
    // What one unit of the widget's own space becomes in the world, to the right and upwards.
    const Vector3 right = rotation * Vector3{scale.x, 0, 0}, up = rotation * Vector3{0, scale.y, 0};
    if (canvas.mode() == CanvasMode::World) {
        const Handle<Camera> camera = canvas.camera ? canvas.camera : mainCamera();
        if (!camera) return false;
        const Vector3 origin = camera->toScreen(position);
        // The ends of both unit vectors are projected like the origin, and the differences give
        // their length in pixels at that distance.
        const Vector3 rightEnd = camera->toScreen(position + right), upEnd = camera->toScreen(position + up);
        if (origin.z <= 0) return false;
        place = {{origin.x, origin.y},
                 {rightEnd.x - origin.x, rightEnd.y - origin.y},
                 {upEnd.x - origin.x, upEnd.y - origin.y}};
        // graphicAt() divides by this area, so a widget seen edge-on must be refused here.
        return cross(place.right, place.up) != 0;
    }
    const Vector3 whole = canvas.object().worldScale();
    const float area = std::abs(scale.x * scale.y);
    // Measured against the canvas's own scale, so a canvas that is small as a whole doesn't lose
    // its widgets. The last test is for turning: a quarter turn about the vertical axis makes
    // right.x 0, and with it the area on the screen.
    if (std::abs(scale.x) <= kHiddenScale * std::abs(whole.x) ||
        std::abs(scale.y) <= kHiddenScale * std::abs(whole.y) ||
        std::abs(right.x * up.y - right.y * up.x) <= kHiddenScale * area) {
        return false;
    }
    const Vector2 origin = canvases().toScreen({position.x, position.y});
    // toScreen() moves points by half the screen. Subtracting the middle leaves the bare vector:
    // at factor 2, (1, 0) gives 962 - 960 = 2 pixels on a screen 1920 wide.
    const Vector2 middle = canvases().toScreen({});
    place = {origin, canvases().toScreen({right.x, right.y}) - middle,
             canvases().toScreen({up.x, up.y}) - middle};
    return true;
}

/// The upright rectangle of pixels around a widget's rectangle.
Rect pixelsAround(const Rect& rect, const ScreenPlace& place) {
    // All four corners are needed because the widget may be turned: a square of 100 pixels turned
    // by 45 degrees needs about 141 each way.
    const Vector2 corners[] = {place.at(rect.min()), place.at(rect.max()), place.at({rect.x, rect.max().y}),
                               place.at({rect.max().x, rect.y})};
    Vector2 min = corners[0], max = corners[0];
    for (const Vector2 corner : corners) {
        min = {std::min(min.x, corner.x), std::min(min.y, corner.y)};
        max = {std::max(max.x, corner.x), std::max(max.y, corner.y)};
    }
    return Rect::fromCorners(min, max);
}

}  // namespace

void CanvasWalk::clipTo(const SceneObject& object, const Rect& rect) {
    ScreenPlace place;
    // What can't be seen itself lets nothing of its content be seen.
    const bool isSeen = placeOnScreen(object, *canvas, place);
    const Rect pixels = isSeen ? pixelsAround(rect, place) : Rect();
    if (!isClipped) {
        clip = pixels;
    } else {
        const Vector2 min = {std::max(clip.x, pixels.x), std::max(clip.y, pixels.y)};
        const Vector2 max = {std::min(clip.max().x, pixels.max().x), std::min(clip.max().y, pixels.max().y)};
        // Nested clips leave what they have in common. If one ends at x 100 and the next starts at
        // 150, the width would be -50 and becomes 0.
        clip = {min.x, min.y, std::max(max.x - min.x, 0.0f), std::max(max.y - min.y, 0.0f)};
    }
    isClipped = true;
}

void Canvases::gather() {
    shown_.clear();
    // The order depends on fields and tree positions that can change without notice, so it is
    // checked at every gathering, and sorted only when it is broken.
    if (!std::ranges::is_sorted(canvases_, isDrawnBefore)) std::ranges::sort(canvases_, isDrawnBefore);
    for (const Canvas* canvas : canvases_) {
        const bool isNested = canvas->isNested();
        if (isNested && !canvas->overridesOrder) continue;  // drawn in its place in the tree
        CanvasWalk walk;
        walk.canvas = canvas;
        applyAbove(canvas->object().parentPointer(), walk);
        if (walk.isHidden) continue;
        const std::size_t first = shown_.size();
        gather(canvas->object(), walk);

        // Only this canvas's part is sorted, so widgets of different canvases never mix. The span
        // is taken after the walk, since adding to shown_ could move its elements.
        const auto own = std::span(shown_).subspan(first);
        const auto key = [](const Shown& shown) {
            // The place is the index at gathering. It settles ties, so widgets of equal depths
            // keep tree order although the sort isn't stable.
            return std::tuple(shown.panelDepth, shown.depth, shown.place);
        };
        if (!std::ranges::is_sorted(own, {}, key)) std::ranges::sort(own, {}, key);
    }
}

// The walk is passed by value: what the parts of an object change reaches its children but not its
// siblings.
void Canvases::gather(const SceneObject& object, CanvasWalk walk) {
    if (!object.isActive()) return;
    applyParts(object, walk);
    if (walk.isHidden || walk.isElsewhere) return;

    for (Component* component : object.componentPointers()) {
        if (!component->isEnabled()) continue;
        auto* graphic = static_cast<Graphic*>(component->info().cast(component, castKey<Graphic>()));
        auto* particles = static_cast<ParticleSystem*>(
            graphic ? nullptr : component->info().cast(component, castKey<ParticleSystem>()));
        if (!graphic && !particles) continue;
        // Particles keep depth 0 and take no touches; for graphics both are filled in below.
        Shown shown{graphic,    particles, walk.canvas,    walk.panelDepth, 0, int(shown_.size()),
                    walk.alpha, false,     walk.isClipped, walk.clip};
        if (graphic) {
            shown.depth = graphic->depth;
            shown.takesTouches = graphic->takesTouches && walk.canvasTakesTouches && walk.groupsTakeTouches &&
                                 (!walk.touchAreasOnly || graphic->isTouchArea());
        }
        shown_.push_back(shown);
    }

    // Comes after the object's own graphics are listed, so a clipping widget cuts off its children
    // but not itself.
    if (const Box* box = object.box(); box && box->clipsChildren) walk.clipTo(object, box->rect());
    for (const SceneObject* child : object.childPointers()) gather(*child, walk);
}

// --- Drawing ----------------------------------------------------------------------------------------------

void Canvases::draw() {
    DrawList& list = drawing().overlay();
    list.clear();
    draw(list);
}

void Canvases::draw(DrawList& list) {
    // A graphic's draw() must not lead back into gathering, which would clear the list being
    // walked here.
    gather();
    const Vector2 size = input().screenSize();
    const Rect screen = {0, 0, size.x, size.y};
    for (const Shown& shown : shown_) {
        if (shown.alpha <= 0) continue;
        if (shown.isClipped) {
            list.setClip(shown.clip);
        } else {
            list.clearClip();
        }
        ScreenPlace place;
        if (shown.particles) {
            drawParticles(list, *shown.particles, shown.alpha);
        } else if (placeOnScreen(shown.graphic->object(), *shown.canvas, place)) {
            Color tint = shown.graphic->shownColor();
            tint.a = clamp01(tint.a) * shown.alpha;
            const Rect& window = shown.isClipped ? shown.clip : screen;
            // Skips what is wholly transparent, or outside the clip or the screen. The test uses
            // the upright rectangle around the widget, so a turned one may be drawn although only
            // that rectangle overlaps.
            if (tint.a <= 0 || !pixelsAround(shown.graphic->shownRect(), place).overlaps(window)) continue;
            list.setPlace(place);
            list.setMaterial(shown.graphic->material);
            guarded("drawing a widget", [&] {
                Graphic& graphic = *shown.graphic;
                // Marks where this widget's vertices begin, so that the hook changes these and
                // none drawn before. Without a material, the return below leaves only the lambda
                // and no hook is asked.
                const std::size_t first = list.vertices().size();
                graphic.draw(list, tint);
                if (!graphic.material) return;
                if (const auto hook = graphic.object().component<GraphicHook>())
                    hook->modify(graphic, list.verticesFrom(first), place);
            });
        }
    }
    // The list keeps its state between calls, so clip, material and place are put back for whoever
    // adds to it next.
    list.clearClip();
    list.setMaterial(nullptr);
    list.setPlace({});
}

/// Effects on screens are flat: each particle is a square in UI space.
void Canvases::drawParticles(DrawList& list, const ParticleSystem& system, float alpha) {
    const Handle<Material> material = system.sharedMaterial();
    if (!material || system.particles().empty()) return;
    const Surface surface = surfaceOf(*material);
    list.setMaterial(nullptr);
    list.setAdditive(surface.look == Look::Additive);
    constexpr Rect kSquare = {-0.5f, -0.5f, 1, 1};
    // Pixels per UI unit, taken as a difference so that the shift to the middle of the screen
    // drops out.
    const float unit = toScreen({1, 0}).x - toScreen({}).x;
    const Vector3 scale = system.object().worldScale();
    for (const Particle& particle : system.particles()) {
        const Vector3 position =
            system.inWorld ? particle.position : system.object().toWorld(particle.position);
        // Particles living in the world ignore the object's scale; the others grow with its x
        // scale, whose sign doesn't matter.
        const float size = particle.size * unit * (system.inWorld ? 1 : std::abs(scale.x));
        const Vector2 right = Vector2{std::cos(particle.rotation), std::sin(particle.rotation)} * size;
        // The second vector is the first turned by 90 degrees: at rotation 0 and size 10 they are
        // (10, 0) and (0, 10), so the square stays square.
        list.setPlace({toScreen({position.x, position.y}), right, {-right.y, right.x}});
        Color color = particle.color * surface.tint;
        color.a = clamp01(color.a) * alpha;
        if (surface.texture) {
            list.texture(kSquare, Handle<Texture>(surface.texture), color);
        } else {
            list.box(kSquare, color);
        }
    }
    // Otherwise the widgets that follow in the list would be drawn additively too.
    list.setAdditive(false);
}

// --- Touches: finding the widget --------------------------------------------------------------------------

namespace {

bool isTouched(const Graphic& graphic, Vector2 point) {
    // The graphic's own test comes first, so a TouchShape can narrow the touched area but not
    // widen it.
    if (!graphic.isTouchedAt(point)) return false;
    const Handle<TouchShape> shape = graphic.object().component<TouchShape>();
    return !shape || shape->isTouchedAt(graphic, point);
}

}  // namespace

Graphic* Canvases::graphicAt(Vector2 pixels) {
    gather();
    // From the last drawn to the first, so the widget on top wins.
    for (std::size_t i = shown_.size(); i-- > 0;) {
        const Shown& shown = shown_[i];
        ScreenPlace place;
        if (!shown.takesTouches || (shown.isClipped && !shown.clip.contains(pixels)) ||
            !placeOnScreen(shown.graphic->object(), *shown.canvas, place)) {
            continue;
        }
        // Solves pixels = origin + right * x + up * y for the widget's own x and y. With origin
        // (100, 100), right (2, 0), up (0, 2) and pixel (110, 104), way is (10, 4) and area 4,
        // which gives 20 / 4 = 5 and 8 / 4 = 2.
        const Vector2 way = pixels - place.origin;
        const float area = cross(place.right, place.up);
        const Vector2 point = {cross(way, place.up) / area, cross(place.right, way) / area};
        if (isTouched(*shown.graphic, point)) return shown.graphic;
    }
    return nullptr;
}

Handle<SceneObject> Canvases::widgetAt(Vector2 pixels) {
    const Graphic* graphic = graphicAt(pixels);
    return graphic ? &graphic->object() : nullptr;
}

bool Canvases::isOnUi(int finger) const {
    const auto found = std::ranges::find(fingers_, finger, &Finger::number);
    return found != fingers_.end() && found->isOnUi;
}

void Canvases::blockTouches(float seconds) {
    // The later end wins, so a short block can't cut a longer one: blocked until 5, a block of 1
    // second at time 3 still ends at 5.
    blockedUntil_ = std::max(blockedUntil_, clock().realTime() + seconds);
}

bool Canvases::areTouchesBlocked() const {
    return clock().realTime() < blockedUntil_;
}

// Checks first that the widget's middle isn't covered by something else, then hands the touch to
// the input, from where it takes the way of a real one. True means the touch was sent, not that a
// click was handled.
bool Canvases::tap(Handle<SceneObject> widget) {
    if (!widget || !widget->isActive() || !widget->box() || areTouchesBlocked()) return false;
    const Vector2 middle = widget->box()->rect().center();
    const Vector3 point = widget->toWorld({middle.x, middle.y, 0});
    const Vector2 pixels = toScreen({point.x, point.y});
    const Handle<SceneObject> top = widgetAt(pixels);
    if (!top || !top->isChildOf(*widget)) return false;
    input().injectTouch(pixels, kBotFinger);
    input().injectLift(kBotFinger, 1);
    return true;
}

// --- Touches: telling the widget --------------------------------------------------------------------------

namespace {

template <class Kind>
Kind* handlerOn(Component& component) {
    if (!component.isEnabled() || !component.isAlive()) return nullptr;
    return static_cast<Kind*>(component.info().cast(&component, castKey<Kind>()));
}

/// The object itself or the nearest one above that handles a kind of event.
template <class Kind>
Handle<SceneObject> takerOf(const Handle<SceneObject>& object) {
    for (SceneObject* place = object.get(); place; place = place->parentPointer()) {
        for (Component* component : place->componentPointers()) {
            const Kind* handler = handlerOn<Kind>(*component);
            if constexpr (std::is_same_v<Kind, DragHandler>) {
                // A drag handler that declines is passed over, so the drag can go to another
                // component or to an object further up.
                if (handler && !handler->takesDrags()) continue;
            }
            if (handler) return place;
        }
    }
    return nullptr;
}

template <class Kind, class Call>
void tell(const Handle<SceneObject>& object, Call call) {
    if (!object || !object->isActive()) return;
    // A handler may add and remove components, its own included.
    constexpr std::size_t kMost = 8;
    // The takers are noted before the first call, so changes to the object's components can't
    // upset the loop. There is room for eight; further ones aren't told.
    Component* takers[kMost];
    std::size_t count = 0;
    for (Component* component : object->componentPointers()) {
        if (count < kMost && handlerOn<Kind>(*component)) takers[count++] = component;
    }
    for (std::size_t i = 0; i < count; ++i) {
        // Asked again, because a handler called before may have switched this one off.
        Kind* handler = handlerOn<Kind>(*takers[i]);
        if (handler) guarded(takers[i]->info().name, [&] { call(*handler); });
    }
}

/// In pixels, of which a canvas unit takes so many. Who aims in a battle or moves a slider isn't kept
/// waiting: there no button lies in between.
float dragDistance(const Handle<SceneObject>& clicked, const SceneObject& dragged, float unit) {
    // At 0.5 pixels per unit a button asks for max(20 * 0.5, 12) = 12 pixels, anything else for 10
    // * 0.5 = 5.
    const bool isOnButton = clicked && clicked.get() != &dragged && clicked->isChildOf(dragged);
    return isOnButton ? std::max(kDragFromButton * unit, kLeastPixelsFromButton) : kDragDistance * unit;
}

bool isGone(const Handle<SceneObject>& object) {
    // The id tells a handle that was never set, which isn't gone, from one whose object has died.
    return object.id() != 0 && (!object || !object->isActive());
}

}  // namespace

void Canvases::deliverTouches() {
    std::erase_if(fingers_, [](const Finger& finger) { return finger.isOver; });
    const List<Touch>& touches = input().touches();
    for (int i = 0; i < touches.size(); ++i) {
        // A copy, so the touch stays as it was while handlers run.
        const Touch touch = touches[i];
        if (touch.phase == Touch::Phase::Began) {
            fingers_.push_back({});
            // The number must be set before press(), which looks the finger up by it.
            fingers_.back().number = touch.finger;
            press(touch);
        } else if (touch.isOver()) {
            release(touch);
        } else if (touch.phase == Touch::Phase::Moved) {
            move(touch);
        }
    }
    backKeys().deliver();
}

/// Handlers run while a finger is looked at, and may start a new frame of touches only by way of the input;
/// so the list of fingers stays as it is.
Canvases::Finger* Canvases::fingerOf(const Touch& touch) {
    // The pointer holds until entries are added to or erased from fingers_, which deliverTouches()
    // does.
    const auto found = std::ranges::find(fingers_, touch.finger, &Finger::number);
    return found == fingers_.end() ? nullptr : &*found;
}

/// Whether a touch that would click this is the second half of a double click whose first half has opened or
/// closed something there. It was meant for what is gone.
bool Canvases::isLeftOver(const Touch& touch, const Handle<SceneObject>& clicked) {
    // Say the first tap clicked a button that closed its window. The second lands on something
    // else, and the button is no longer found where it was clicked, so the tap is left over. If
    // the button is still there, the finger has merely moved on to another widget and the tap
    // counts.
    return touch.tapCount > 1 && lastClicked_.id() != 0 && !(clicked == lastClicked_) &&
           !(takerOf<ClickHandler>(widgetAt(lastClickedAt_)) == lastClicked_);
}

void Canvases::press(const Touch& touch) {
    Finger& finger = *fingerOf(touch);
    finger.pressedAt = finger.lastPosition = touch.position;
    if (areTouchesBlocked()) {
        lastClicked_ = {};
        // Counted as on the UI, and swallowed for good: the touch stays mute even if the block
        // ends before the finger lifts.
        finger.isOnUi = finger.isSwallowed = true;
        return;
    }
    const Handle<SceneObject> top = widgetAt(touch.position);
    finger.isOnUi = bool(top);
    finger.dragged = takerOf<DragHandler>(top);
    const Handle<SceneObject> clicked = takerOf<ClickHandler>(top);
    // Has to be asked before lastClicked_ is cleared. A left-over press still keeps its dragged
    // object, so it can turn into a drag.
    const bool isMeant = !isLeftOver(touch, clicked);
    lastClicked_ = {};
    if (isMeant) {
        finger.pressed = takerOf<PointerDownHandler>(top);
        finger.clicked = clicked;
        // When nothing under the finger can be selected this passes null, which ends the former
        // selection.
        select(takerOf<SelectHandler>(top));
    }

    PointerEvent event{touch.finger, touch.position, {}, touch.position, top};
    tell<PointerDownHandler>(finger.pressed, [&](PointerDownHandler& taker) { taker.pointerDown(event); });
    tell<PotentialDragHandler>(finger.dragged,
                               [&](PotentialDragHandler& taker) { taker.potentialDrag(event); });
}

void Canvases::move(const Touch& touch) {
    Finger* finger = fingerOf(touch);
    if (!finger || isSwallowed(*finger) || touch.movement == Vector2()) return;
    const Handle<SceneObject> top = areTouchesBlocked() ? nullptr : widgetAt(touch.position);
    const PointerEvent event{touch.finger, touch.position, touch.position - finger->lastPosition,
                             finger->pressedAt, top};
    finger->lastPosition = touch.position;
    const auto exit = [&] {
        // Told once per touch: isOutside isn't reset when the finger comes back, though lifting
        // over the widget can still click.
        if (std::exchange(finger->isOutside, true)) return;
        tell<PointerExitHandler>(finger->pressed,
                                 [&](PointerExitHandler& taker) { taker.pointerExit(event); });
    };

    if (finger->pressed && !(top && top->isChildOf(*finger->pressed))) exit();

    const auto reaches = [&] {
        const float unit = mainScale_.factorFor(input().screenSize());
        return distance(touch.position, finger->pressedAt) >=
               dragDistance(finger->clicked, *finger->dragged, unit);
    };
    // reaches() uses the dragged object, so its presence must be tested first.
    if (!finger->isDragging && finger->dragged && reaches()) {
        finger->isDragging = true;
        // A button on a dragged list hears that the finger has left it, as the touch now belongs
        // to the list.
        if (!(finger->dragged == finger->pressed)) exit();
        tell<BeginDragHandler>(finger->dragged, [&](BeginDragHandler& taker) { taker.beginDrag(event); });
    }
    // Not an else: the move that starts a drag also delivers its first drag().
    if (finger->isDragging) {
        tell<DragHandler>(finger->dragged, [&](DragHandler& taker) { taker.drag(event); });
    }
}

void Canvases::release(const Touch& touch) {
    // The way since the last frame is delivered first, so a drag ends where the finger was lifted.
    move(touch);
    Finger* finger = fingerOf(touch);
    if (!finger) return;
    // Set before the check for swallowed touches, so that their entries are dropped too.
    finger->isOver = true;
    if (isSwallowed(*finger)) return;
    const Handle<SceneObject> top = areTouchesBlocked() ? nullptr : widgetAt(touch.position);
    const PointerEvent event{touch.finger, touch.position, {}, finger->pressedAt, top};
    // A copy from before the handlers run, so all three events below go by the state at the lift.
    const Finger last = *finger;

    // The finger must lift over the same click taker, without having dragged. During a block top
    // is null, so nothing is clicked.
    const bool isClick = touch.phase == Touch::Phase::Ended && !last.isDragging && last.clicked &&
                         takerOf<ClickHandler>(top) == last.clicked;
    if (isClick) {
        // Noted before any handler runs, since a handler may close the very widget that
        // isLeftOver() will look for.
        lastClicked_ = last.clicked;
        lastClickedAt_ = touch.position;
    }
    tell<PointerUpHandler>(last.pressed, [&](PointerUpHandler& taker) { taker.pointerUp(event); });
    if (isClick) tell<ClickHandler>(last.clicked, [&](ClickHandler& taker) { taker.pointerClick(event); });
    if (last.isDragging)
        tell<EndDragHandler>(last.dragged, [&](EndDragHandler& taker) { taker.endDrag(event); });
}

/// A widget that went away under the finger takes the rest of the touch with it.
bool Canvases::isSwallowed(Finger& finger) {
    // During a drag only the dragged object counts, so a list may drop the row under the finger
    // and go on scrolling.
    const bool gone =
        finger.isDragging ? isGone(finger.dragged) : isGone(finger.pressed) || isGone(finger.clicked);
    // Once set it stays, even if the widget is switched on again during the touch.
    finger.isSwallowed |= gone;
    return finger.isSwallowed;
}

void Canvases::select(Handle<SceneObject> widget) {
    const Handle<SceneObject> former = selected_;
    if (former == widget) return;
    // Written before anyone is told, so a handler may select something else from within
    // deselected(). The check below then keeps the overtaken widget from hearing that it is
    // selected.
    selected_ = widget;
    tell<SelectHandler>(former, [&](SelectHandler& taker) { taker.deselected(widget); });
    if (selected_ == widget) tell<SelectHandler>(widget, [](SelectHandler& taker) { taker.selected(); });
}

}  // namespace engine
