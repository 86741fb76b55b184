/*
 * Places and sizes a widget relative to its parent's box. The anchors, pivot, anchored position
 * and extra size are what is stored; size and local position are worked out from them. settle()
 * computes the size, and a changed size runs down through the children before the box itself is
 * placed. The way back exists too: a local position written from outside is turned into an
 * anchored position. Changes of size also mark the box for the layout. A box that follows the
 * screen gets its size from outside and is left out of the placing.
 */
#include "engine/ui/Box.h"

#include "engine/base/Log.h"
#include "engine/object/Describe.h"
#include "engine/object/World.h"
#include "engine/ui/Canvases.h"
#include "engine/ui/Layout.h"

namespace engine {

namespace {

struct NamedAnchor {
    Anchor place;
    Vector2 min, max;
};

// Shares of the parent's box, with y growing upwards, so 1 is the top. No two rows have the same
// pair, which lets anchor() find the name again from the numbers.
constexpr NamedAnchor kAnchors[] = {
    {Anchor::TopLeft, {0, 1}, {0, 1}},
    {Anchor::Top, {0.5f, 1}, {0.5f, 1}},
    {Anchor::TopRight, {1, 1}, {1, 1}},
    {Anchor::Left, {0, 0.5f}, {0, 0.5f}},
    {Anchor::Middle, {0.5f, 0.5f}, {0.5f, 0.5f}},
    {Anchor::Right, {1, 0.5f}, {1, 0.5f}},
    {Anchor::BottomLeft, {0, 0}, {0, 0}},
    {Anchor::Bottom, {0.5f, 0}, {0.5f, 0}},
    {Anchor::BottomRight, {1, 0}, {1, 0}},
    {Anchor::StretchLeft, {0, 0}, {0, 1}},
    {Anchor::StretchRight, {1, 0}, {1, 1}},
    {Anchor::StretchUpright, {0.5f, 0}, {0.5f, 1}},
    {Anchor::StretchTop, {0, 1}, {1, 1}},
    {Anchor::StretchAcross, {0, 0.5f}, {1, 0.5f}},
    {Anchor::StretchBottom, {0, 0}, {1, 0}},
    {Anchor::Stretch, {0, 0}, {1, 1}},
};

/// No named place: a file that says so changes nothing.
constexpr Anchor kFreeAnchor = Anchor(-1);

// A refused value leaves the old one in place. Once stored, it would spread through the sizes and
// positions of all boxes below.
bool accept(const Box& box, Vector2 value) {
    if (value.isFinite()) return true;
    log::warning(box.object().name() + ": a size or position that is no number was ignored", &box.object());
    return false;
}

}  // namespace

DESCRIBE_ENUM(Anchor, TopLeft, Top, TopRight, Left, Middle, Right, BottomLeft, Bottom, BottomRight,
              StretchLeft, StretchRight, StretchUpright, StretchTop, StretchAcross, StretchBottom, Stretch);

DESCRIBE(Box, Component) {
    // In this order: what a named anchor presets can be refined behind it.
    property("anchor", &Self::anchor, &Self::presetAnchor);
    property("anchorMin", &Self::anchorMin, &Self::setAnchorMin);
    property("anchorMax", &Self::anchorMax, &Self::setAnchorMax);
    property("pivot", &Self::pivot, &Self::setPivot);
    property("anchoredPosition", &Self::anchoredPosition, &Self::setAnchoredPosition);
    property("extraSize", &Self::extraSize, &Self::setExtraSize);
    FIELDS(clipsChildren);
}

Box::~Box() {
    // When another box has taken over in attached(), the object no longer points here, and
    // clearing it would lose the new one.
    if (object().box() == this) object().setBox(nullptr);
}

/// A widget has one box. Graphics add one where it is missing, so the one that a file or copy brings after
/// them takes over.
void Box::attached() {
    if (Box* former = object().box()) destroy(Handle<Component>(former));
    object().setBox(this);
    // Remembered because parentChanged() has to reach the old parent when the object already has
    // the new one.
    lastParent_ = parentBox();
    // An object that has a place keeps it; a fresh one goes to its anchors.
    localPositionWritten();
    place();
}

void Box::enabled() {
    contentChanged();
}

void Box::disabled() {
    if (Box* parent = parentBox()) parent->contentChanged();
}

Box* Box::parentBox() const {
    const SceneObject* parent = object().parentPointer();
    return parent ? parent->box() : nullptr;
}

// --- What is stored ---------------------------------------------------------------------------------------

void Box::setAnchorMin(Vector2 anchor) {
    if (!accept(*this, anchor)) return;
    anchorMin_ = anchor;
    settle();
}

void Box::setAnchorMax(Vector2 anchor) {
    if (!accept(*this, anchor)) return;
    anchorMax_ = anchor;
    settle();
}

void Box::setPivot(Vector2 pivot) {
    // The size doesn't depend on the pivot, so settle() finds it unchanged and never gets to the
    // children. They need their own call, as rect() starts elsewhere: 100 wide, it starts at 0 for
    // pivot 0 and at -50 for pivot 0.5.
    if (!accept(*this, pivot) || sameBits(pivot, pivot_)) return;
    pivot_ = pivot;
    settle();
    settleChildren();  // their anchors lie elsewhere from the pivot now
}

void Box::setAnchoredPosition(Vector2 position) {
    if (!accept(*this, position)) return;
    anchoredPosition_ = position;
    // The size doesn't depend on the position, so placing is enough.
    place();
}

void Box::setExtraSize(Vector2 size) {
    if (!accept(*this, size)) return;
    extraSize_ = size;
    settle();
}

void Box::setAnchor(Anchor place, Vector2 offset) {
    for (const NamedAnchor& named : kAnchors) {
        if (named.place != place) continue;
        anchorMin_ = named.min;
        anchorMax_ = named.max;
        // Only the full stretch drops the extra size; the one-sided kinds keep it, as they need it
        // for their thickness.
        if (place == Anchor::Stretch) extraSize_ = {};
    }
    anchoredPosition_ = offset;
    settle();
}

Anchor Box::anchor() const {
    for (const NamedAnchor& named : kAnchors) {
        // Compared bit by bit: anchors that are only nearly those of a named place count as free.
        if (sameBits(named.min, anchorMin_) && sameBits(named.max, anchorMax_)) return named.place;
    }
    return kFreeAnchor;
}

void Box::presetAnchor(Anchor place) {
    if (place == kFreeAnchor) return;
    // Taken first, because setAnchor() clears it for Stretch.
    const Vector2 size = extraSize_;
    setAnchor(place, anchoredPosition_);
    // A size that the file gives counts, before or behind the anchor. Without one a stretched side adds
    // nothing.
    const bool isGiven = !sameBits(size, kUsualSize);
    // For StretchTop the x anchors are 0 and 1 and the y anchors both 1, so an untouched usual
    // size gives no extra width but keeps its height.
    const Vector2 usual = {anchorMin_.x == anchorMax_.x ? size.x : 0,
                           anchorMin_.y == anchorMax_.y ? size.y : 0};
    setExtraSize(isGiven ? size : usual);
}

void Box::stretch() {
    object().setLocalScale(Vector3::one());
    setAnchor(Anchor::Stretch);
}

// --- What follows from it ---------------------------------------------------------------------------------

Rect Box::rect() const {
    // In the box's own space, where the pivot is the origin: 100 by 40 with the pivot in the
    // middle gives -50, -20, 100, 40.
    return {-pivot_.x * size_.x, -pivot_.y * size_.y, size_.x, size_.y};
}

/// Where the anchored position counts from, in the parent's space: as far between the anchors as the pivot
/// lies in the box.
Vector2 Box::anchorPoint() const {
    const Box* parent = parentBox();
    if (!parent) return {};
    const Rect whole = parent->rect();
    // In a parent 200 wide with its pivot in the middle, x starts at -100. Anchors 0 and 1 with a
    // pivot of 0.25 give -100 + 200 * 0.25 = -50.
    return {whole.x + whole.width * mix(anchorMin_.x, anchorMax_.x, pivot_.x),
            whole.y + whole.height * mix(anchorMin_.y, anchorMax_.y, pivot_.y)};
}

/// Works out the size, and with it the place of everything that hangs on it.
void Box::settle() {
    if (!followsScreen_) {
        const Box* parent = parentBox();
        const Vector2 around = parent ? parent->size_ : Vector2();
        // Anchors 0 and 1 in a parent 400 wide with an extra size of -40 give 360. Without a
        // parent box the extra size is the whole size.
        resize(scaled(anchorMax_ - anchorMin_, around) + extraSize_);
    }
    place();
}

void Box::resize(Vector2 size) {
    // This ends the walk down: below a box of unchanged size nothing has to be worked out again.
    if (sameBits(size, size_)) return;
    // Stored before the children settle, since they read it as their parent's size.
    size_ = size;
    settleChildren();
    contentChanged();
}

void Box::settleChildren() {
    for (const SceneObject* child : object().childPointers()) {
        if (Box* box = child->box()) box->settle();
    }
}

void Box::place() {
    if (followsScreen_) return;
    const Vector2 position = anchorPoint() + anchoredPosition_;
    if (sameBits(position, localPosition_)) return;
    localPosition_ = position;
    // While this is set, localPositionWritten() ignores the write, which would otherwise be turned
    // back into an anchored position.
    isPlacing_ = true;
    object().setLocalPosition({position.x, position.y, object().localPosition().z});
    isPlacing_ = false;
}

void Box::setSize(Vector2 size) {
    const Box* parent = parentBox();
    // The reverse of settle(): to be 300 wide between anchors 0 and 1 of a parent 400 wide, the
    // extra size becomes -100.
    setExtraSize(size - scaled(anchorMax_ - anchorMin_, parent ? parent->size_ : Vector2()));
}

Vector2 Box::lowerLeftOffset() const {
    // How far the lower left corner lies from the lower left anchor; the parent's size cancels
    // out.
    return anchoredPosition_ - scaled(pivot_, extraSize_);
}
Vector2 Box::upperRightOffset() const {
    return anchoredPosition_ + scaled(Vector2::one() - pivot_, extraSize_);
}

void Box::setLowerLeftOffset(Vector2 offset) {
    if (!accept(*this, offset)) return;
    const Vector2 change = offset - lowerLeftOffset();
    // The upper right corner stays where it is. With the pivot in the middle, moving the lower
    // left by 10 takes 10 from the size and shifts the position by 5.
    extraSize_ -= change;
    anchoredPosition_ += scaled(change, Vector2::one() - pivot_);
    settle();
}

void Box::setUpperRightOffset(Vector2 offset) {
    if (!accept(*this, offset)) return;
    const Vector2 change = offset - upperRightOffset();
    extraSize_ += change;
    anchoredPosition_ += scaled(change, pivot_);
    settle();
}

void Box::worldCorners(std::span<Vector3, 4> corners) const {
    const Rect own = rect();
    const Vector2 min = own.min(), max = own.max();
    // Clockwise, from the lower left corner to the lower right one.
    corners[0] = object().toWorld({min.x, min.y, 0});
    corners[1] = object().toWorld({min.x, max.y, 0});
    corners[2] = object().toWorld({max.x, max.y, 0});
    corners[3] = object().toWorld({max.x, min.y, 0});
}

void Box::movePivot(Vector2 pivot) {
    // The widget stays where it is while its pivot moves. Going from pivot 0 to 1 at a width of
    // 100, the object moves 100 to the right, scaled and turned as the object is.
    const Vector2 way = scaled(pivot - pivot_, size_);
    const Vector3 shift = object().localRotation() * scaled(object().localScale(), Vector3{way.x, way.y, 0});
    // Worked out before setPivot(), which places the object anew and so changes its local
    // position.
    const Vector3 position = object().localPosition() + shift;
    setPivot(pivot);
    object().setLocalPosition(position);
}

void Box::movePivot(Anchor corner) {
    for (const NamedAnchor& named : kAnchors) {
        // Only the nine points have a single place to use as a pivot. The comparison relies on
        // them standing before the stretched kinds in the enum.
        if (named.place == corner && corner <= Anchor::BottomRight) movePivot(named.min);
    }
}

// --- Layout -----------------------------------------------------------------------------------------------

void Box::contentChanged() {
    // Only marks the box; the work is done when the layout runs. Boxes of inactive objects aren't
    // marked, and enabled() marks them later.
    if (object().isActive()) canvases().layout().mark(*this);
}

void Box::layOutNow() {
    // The lambda gets itself as an argument, since it can't call itself by name. Objects without a
    // box are passed through to their children.
    const auto markAll = [](const auto& self, SceneObject& place) -> void {
        if (Box* box = place.box()) box->contentChanged();
        for (SceneObject* child : place.childPointers()) self(self, *child);
    };
    markAll(markAll, object());
    canvases().layout().run();
}

// --- For scene objects and canvases -----------------------------------------------------------------------

void Box::localPositionWritten() {
    if (isPlacing_) return;
    const Vector3& local = object().localPosition();
    const Vector2 position = {local.x, local.y};
    if (sameBits(position, localPosition_)) return;  // only turned or scaled
    localPosition_ = position;
    // The reverse of place(): with the anchor point at 100, a written 130 becomes an anchored 30.
    anchoredPosition_ = position - anchorPoint();
}

void Box::parentChanged(Keep keep) {
    if (Box* former = lastParent_.get()) former->contentChanged();
    lastParent_ = parentBox();
    // To stay in the same spot, the anchored position is counted anew from the new parent's anchor
    // point. Otherwise it is kept, and settle() moves the object.
    if (keep == Keep::World) anchoredPosition_ = localPosition_ - anchorPoint();
    settle();
    contentChanged();
}

void Box::orderChanged() {
    contentChanged();
}

void Box::setScreenSize(Vector2 size) {
    // Set before anything else, so that settle() and place() no longer overwrite the size and
    // position with values from the anchors.
    followsScreen_ = true;
    resize(size);
}

/// What has become of the size stays.
void Box::leaveScreen() {
    if (!followsScreen_) return;
    // Cleared first, because placing and sizing do nothing while it is set. Then the present
    // position and size are turned into anchored position and extra size; else the next settle()
    // would go back to the older stored ones.
    followsScreen_ = false;
    localPositionWritten();
    setSize(size_);
}

}  // namespace engine
