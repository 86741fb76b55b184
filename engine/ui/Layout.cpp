/*
 * Sizes and places boxes in trees of containers and fitters after something in them has changed.
 * Layout::mark() queues the topmost box concerned, and Layout::run() works through the queue,
 * first the width of a whole tree and then its height, because heights can depend on widths. For
 * each axis, measure() collects wishes from the children upwards, then arrange() hands out room
 * from the parents downwards. Containers take part through wishedSize() and their own arrange(),
 * and set their children with Layout::place(). Flags in the boxes keep a tree from being queued
 * twice or by its own pass.
 */
#include "engine/ui/Layout.h"

#include <algorithm>
#include <cmath>

#include "engine/object/Describe.h"
#include "engine/ui/Canvases.h"

namespace engine {

namespace {

/// First component of a class that is switched on.
template <class Kind>
Kind* enabledOn(const SceneObject& object) {
    // The class information does the cast, so derived classes and interfaces such as SizeSource
    // are found too. The order of the components decides between several.
    for (Component* component : object.componentPointers()) {
        if (!component->isEnabled()) continue;
        if (void* found = component->info().cast(component, castKey<Kind>()))
            return static_cast<Kind*>(found);
    }
    return nullptr;
}

float along(const Vector2& size, Axis axis) {
    return axis == Axis::Width ? size.x : size.y;
}
float& along(Vector2& size, Axis axis) {
    return axis == Axis::Width ? size.x : size.y;
}

// A switched-off container or fitter does not count, so such a box is treated like any plain one.
bool isLaidOut(const Box& box) {
    return enabledOn<Container>(box.object()) || enabledOn<SizeFitter>(box.object());
}

/// Share of a corner or side: 0 at the left or top, 1 at the right or bottom.
float shareOf(Anchor place, Axis axis) {
    // Limited first, so that a number out of range still gives a share from 0 to 1. Number 5 gives
    // 1 across and 0.5 down.
    const int number = clamp(int(place), 0, int(Anchor::BottomRight));
    return float(axis == Axis::Width ? number % 3 : number / 3) * 0.5f;
}

void markAround(Component& component) {
    // A component can sit on an object without a box; then there is nothing to lay out.
    if (Box* box = component.object().box()) box->contentChanged();
}

}  // namespace

DESCRIBE(Margins) {
    FIELDS(left, right, top, bottom);
}

DESCRIBE(Container, Component) {
    property("margins", &Self::margins, &Self::setMargins);
    property("alignment", &Self::alignment, &Self::setAlignment);
}

DESCRIBE(Line, Container) {
    property("spacing", &Self::spacing, &Self::setSpacing);
    property("sizesWidth", &Self::sizesWidth, &Self::setSizesWidth);
    property("sizesHeight", &Self::sizesHeight, &Self::setSizesHeight);
    property("countsWidthScale", &Self::countsWidthScale, &Self::setCountsWidthScale);
    property("countsHeightScale", &Self::countsHeightScale, &Self::setCountsHeightScale);
    property("fillsWidth", &Self::fillsWidth, &Self::setFillsWidth);
    property("fillsHeight", &Self::fillsHeight, &Self::setFillsHeight);
}
// Neither adds properties of its own: Line does the work for both and tells them apart by
// direction_.
DESCRIBE(Row, Line) {}
DESCRIBE(Column, Line) {}

DESCRIBE(Grid, Container) {
    property("cellSize", &Self::cellSize, &Self::setCellSize);
    property("spacing", &Self::spacing, &Self::setSpacing);
    property("columns", &Self::columns, &Self::setColumns);
    property("startCorner", &Self::startCorner, &Self::setStartCorner);
}

DESCRIBE_ENUM(FitTo, Nothing, Minimum, Preferred);
DESCRIBE(SizeFitter, Component) {
    property("width", &Self::width, &Self::setWidth);
    property("height", &Self::height, &Self::setHeight);
}

// Setters are used instead of fields because each of these values changes the layout around the
// element.
DESCRIBE(LayoutElement, Component) {
    property("ignoresLayout", &Self::ignoresLayout, &Self::setIgnoresLayout);
    property("minimumSize", &Self::minimumSize, &Self::setMinimumSize);
    property("preferredSize", &Self::preferredSize, &Self::setPreferredSize);
}

// --- The pass ---------------------------------------------------------------------------------------------

void Layout::mark(Box& changed) {
    Box* top = nullptr;
    // Climbs while the chain of laid out boxes is unbroken. The changed box itself may be plain:
    // for a label in a column in a row, the row is queued. A plain box further up ends the climb,
    // since its size does not follow from its children.
    for (Box* box = &changed; box; box = box->parentBox()) {
        if (isLaidOut(*box)) {
            top = box;
        } else if (box != &changed) {
            break;
        }
    }
    // A stale tree is already in the queue. One being arranged changes its own boxes, and queueing
    // it for that could keep run() going forever.
    if (!top || top->isStale_ || top->isArranging_) return;
    top->isStale_ = true;
    stale_.push_back(top);
}

void Layout::run() {
    // Laying out one tree can change the size of others that hang below it by their anchors.
    while (!stale_.empty()) {
        // The batch is swapped out because arranging can call mark(), which appends to stale_
        // during the loop below.
        batch_.clear();
        batch_.swap(stale_);
        for (const Handle<Box>& handle : batch_) {
            Box* top = handle.get();
            // The box may have been destroyed since it was marked.
            if (!top) continue;
            // Cleared before the work, so that a later change can queue the tree again.
            top->isStale_ = false;
            if (!top->object().isActive()) continue;  // marked again when it is shown
            top->isArranging_ = true;
            for (Axis axis : {Axis::Width, Axis::Height}) {
                measure(*top, axis);
                // Only the difference is added, which also suits a box stretched by its anchors:
                // with size 380, extra -20 and a fitted size of 300, the extra becomes -100.
                // Without a fitter the difference is 0.
                along(top->extraSize_, axis) += fittedSize(*top, axis) - along(top->size_, axis);
                // The new size must be in force before arrange() divides it among the children.
                top->settle();
                arrange(*top, axis);
            }
            top->isArranging_ = false;
        }
    }
}

// Counting, measuring and placing all use this one test, so that they agree on which children take
// up room. A disabled LayoutElement has no say.
bool Layout::isPlaced(const SceneObject& child) {
    if (!child.isActive() || !child.box()) return false;
    const LayoutElement* element = enabledOn<LayoutElement>(child);
    return !element || !element->ignoresLayout();
}

/// From the inside out: what each widget would like to have.
void Layout::measure(Box& box, Axis axis) {
    // Children come first, because a container's wishedSize() reads the wishes stored in them.
    // Below a plain box nothing is measured. Children that ignore the layout are included, since
    // they may still fit themselves.
    if (isLaidOut(box)) {
        for (const SceneObject* child : box.object().childPointers()) {
            if (child->isActive() && child->box()) measure(*child->box(), axis);
        }
    }
    // With several sources on one object, the largest minimum and the largest preferred size
    // count, even if they come from different sources.
    SizeSource::Wish wish;
    for (Component* component : box.object().componentPointers()) {
        if (!component->isEnabled()) continue;
        void* found = component->info().cast(component, castKey<SizeSource>());
        if (!found) continue;
        const SizeSource::Wish own = static_cast<SizeSource*>(found)->wishedSize(axis);
        wish.minimum = std::max(wish.minimum, own.minimum);
        wish.preferred = std::max(wish.preferred, own.preferred);
    }
    // The element overrules the sources, even with a smaller value. A negative value means unset,
    // while 0 is a real wish.
    if (const LayoutElement* element = enabledOn<LayoutElement>(box.object())) {
        if (along(element->minimum_, axis) >= 0) wish.minimum = along(element->minimum_, axis);
        if (along(element->preferred_, axis) >= 0) wish.preferred = along(element->preferred_, axis);
    }
    along(box.minimumSize_, axis) = wish.minimum;
    // Preferred is never below the minimum: wishes of 50 and 30 are stored as 50 and 50.
    // Line::arrangeAlong() relies on this when it shares out room.
    along(box.preferredSize_, axis) = std::max(wish.minimum, wish.preferred);
}

/// From the outside in: what each gets.
void Layout::arrange(Box& box, Axis axis) {
    if (!isLaidOut(box)) return;
    Container* container = enabledOn<Container>(box.object());
    // The container sets its children before the loop goes down into them, so each child divides a
    // size that is already final for this axis.
    if (container) container->arrange(axis);
    for (const SceneObject* child : box.object().childPointers()) {
        if (!child->isActive() || !child->box()) continue;
        // One that no container places still fits itself.
        if (!container || !isPlaced(*child)) {
            Box& left = *child->box();
            along(left.extraSize_, axis) += fittedSize(left, axis) - along(left.size_, axis);
            left.settle();
        }
        arrange(*child->box(), axis);
    }
}

// Holds what measure() last stored, so it is valid only after the child was measured for this
// axis.
SizeSource::Wish Layout::wishOf(const Box& box, Axis axis) {
    return {along(box.minimumSize_, axis), along(box.preferredSize_, axis)};
}

float Layout::fittedSize(const Box& box, Axis axis) {
    const SizeFitter* fitter = enabledOn<SizeFitter>(box.object());
    // A box without a fitter, or with FitTo::Nothing on this axis, keeps the size it has.
    switch (fitter ? fitter->fit_[int(axis)] : FitTo::Nothing) {
        case FitTo::Minimum:
            return along(box.minimumSize_, axis);
        case FitTo::Preferred:
            return along(box.preferredSize_, axis);
        default:
            return along(box.size_, axis);
    }
}

void Layout::place(Box& child, Axis axis, float start, float size, float scale) {
    // Children of a container hang on its upper left corner.
    const bool isWidth = axis == Axis::Width;
    // With both anchors on one point the extra size is the whole size.
    along(child.anchorMin_, axis) = along(child.anchorMax_, axis) = isWidth ? 0.0f : 1.0f;
    along(child.extraSize_, axis) = size;
    // `start` counts from the left or top edge, but heights grow upwards, hence the minus signs.
    // With start 10, size 40, a central pivot and scale 1, the position is 30 across or -30 in
    // height. The scale counts because a box scaled by 2 has its pivot twice as far from its edge.
    along(child.anchoredPosition_, axis) =
        isWidth ? start + size * child.pivot_.x * scale : -start - size * (1 - child.pivot_.y) * scale;
    child.settle();
}

// --- Containers -------------------------------------------------------------------------------------------

void Container::attached() {
    // The arranging code uses the box without testing for it, so a container must have one.
    if (!object().box()) object().add<Box>();
}

void Container::changed() {
    markAround(*this);
}

float Container::marginsAlong(Axis axis) const {
    return axis == Axis::Width ? margins_.left + margins_.right : margins_.top + margins_.bottom;
}

float Container::alignmentAlong(Axis axis) const {
    return shareOf(alignment_, axis);
}

// What a child asks for, in its own units; multiplied by `scale` it becomes room in the container.
// The scale is 1 where the line does not count it.
struct Line::Room {
    float minimum;
    float preferred;
    float scale;
};

Line::Room Line::roomOf(SceneObject& child, Axis axis) const {
    const Vector3& scale = child.localScale();
    const float factor = !countsScale_[int(axis)] ? 1 : axis == Axis::Width ? scale.x : scale.y;
    if (sizes_[int(axis)]) {
        const Wish wish = Layout::wishOf(*child.box(), axis);
        return {wish.minimum, wish.preferred, factor};
    }
    // A child the line does not size has equal minimum and preferred sizes, so it is never
    // squeezed.
    const float size = Layout::fittedSize(*child.box(), axis);
    return {size, size, factor};
}

SizeSource::Wish Line::wishedSize(Axis axis) {
    Wish whole;
    int count = 0;
    for (SceneObject* child : object().childPointers()) {
        if (!Layout::isPlaced(*child)) continue;
        const Room room = roomOf(*child, axis);
        // Along the line the children add up; across it the largest one decides.
        if (axis == direction_) {
            whole.minimum += room.minimum * room.scale;
            whole.preferred += room.preferred * room.scale;
        } else {
            whole.minimum = std::max(whole.minimum, room.minimum * room.scale);
            whole.preferred = std::max(whole.preferred, room.preferred * room.scale);
        }
        ++count;
    }
    // Gaps lie only between children: three of 50 with spacing 10 and margins of 5 on both sides
    // need 150 + 20 + 10 = 180.
    const float between = axis == direction_ && count > 1 ? spacing_ * float(count - 1) : 0;
    const float around = marginsAlong(axis) + between;
    return {whole.minimum + around, whole.preferred + around};
}

void Line::arrange(Axis axis) {
    const float room = along(object().box()->size(), axis) - marginsAlong(axis);
    if (axis == direction_) {
        arrangeAlong(axis, marginBefore(axis), room);
    } else {
        arrangeAcross(axis, marginBefore(axis), room);
    }
}

void Line::arrangeAlong(Axis axis, float start, float room) {
    const Wish whole = wishedSize(axis);
    // The spacing stays included in both sums, so they can be compared with `room`, which has lost
    // only the margins.
    const float minimum = whole.minimum - marginsAlong(axis);
    const float preferred = whole.preferred - marginsAlong(axis);
    // 1: all get what they prefer; 0: room is only enough for the least.
    const float ease = preferred > minimum ? clamp01((room - minimum) / (preferred - minimum)) : 1;
    const float spare = std::max(room - preferred, 0.0f);

    int count = 0;
    for (const SceneObject* child : object().childPointers()) count += Layout::isPlaced(*child);
    // Spare room is either divided equally, 60 among three giving 20 each, or kept together to
    // shift the whole group by the alignment.
    const float extra = fills_[int(axis)] && count > 0 ? spare / float(count) : 0;
    if (extra == 0) start += spare * alignmentAlong(axis);

    for (SceneObject* child : object().childPointers()) {
        if (!Layout::isPlaced(*child)) continue;
        const Room wanted = roomOf(*child, axis);
        const float size = mix(wanted.minimum, wanted.preferred, ease);
        const float slot = size * wanted.scale + extra;
        // A child sized by the line fills its slot, divided by the scale because place() expects
        // the child's own units. One that is not sized, or has scale 0, keeps its size and is
        // aligned within the slot.
        if (sizes_[int(axis)] && wanted.scale != 0) {
            Layout::place(*child->box(), axis, start, slot / wanted.scale, wanted.scale);
        } else {
            Layout::place(*child->box(), axis, start + extra * alignmentAlong(axis), size, wanted.scale);
        }
        start += slot + spacing_;
    }
}

void Line::arrangeAcross(Axis axis, float start, float room) {
    for (SceneObject* child : object().childPointers()) {
        if (!Layout::isPlaced(*child)) continue;
        const Room wanted = roomOf(*child, axis);
        float size = wanted.preferred;
        if (sizes_[int(axis)] && wanted.scale != 0) {
            // Room in the child's own units: 100 at scale 2 is 50. If the child wants 20 to 40 it
            // gets 40 and covers 80, and the spare 20 is used for the alignment.
            const float whole = room / wanted.scale;
            size = fills_[int(axis)] ? whole : clamp(whole, wanted.minimum, wanted.preferred);
        }
        // Negative if the child's minimum is larger than the room; the alignment then decides on
        // which side it sticks out.
        const float spare = room - size * wanted.scale;
        Layout::place(*child->box(), axis, start + spare * alignmentAlong(axis), size, wanted.scale);
    }
}

int Grid::columnsThatFit() const {
    if (columns_ > 0) return columns_;
    const float step = cellSize_.x + spacing_.x;
    // One spacing is added because the last column has none after it: room 320 with cells of 100
    // and spacing 10 gives 330 / 110 = 3 columns.
    const float room = object().box()->width() - marginsAlong(Axis::Width) + spacing_.x;
    constexpr float kRounding = 0.001f;
    // The small allowance keeps a width that is a hair too short from losing a column. There is at
    // least one column, since callers divide by the result.
    return step > 0 ? std::max(int((room + kRounding) / step), 1) : 1;
}

SizeSource::Wish Grid::wishedSize(Axis axis) {
    int count = 0;
    for (const SceneObject* child : object().childPointers()) count += Layout::isPlaced(*child);
    const auto sizeOf = [&](int cells) {
        const float step = along(cellSize_, axis) + along(spacing_, axis);
        return marginsAlong(axis) + std::max(float(cells) * step - along(spacing_, axis), 0.0f);
    };
    if (axis == Axis::Height) {
        // Needs the final width of the box, which is settled because the width is handled first.
        const int columns = columnsThatFit();
        // Rounds up: 7 children in 3 columns need (7 + 2) / 3 = 3 rows.
        const float height = sizeOf((count + columns - 1) / columns);
        return {height, height};
    }
    if (columns_ > 0) return {sizeOf(columns_), sizeOf(columns_)};
    // As many as fit: one column at least, and rather as wide as high.
    return {sizeOf(1), sizeOf(int(std::ceil(std::sqrt(float(count)))))};
}

void Grid::arrange(Axis axis) {
    int count = 0;
    for (const SceneObject* child : object().childPointers()) count += Layout::isPlaced(*child);
    if (count == 0) return;
    const int columns = columnsThatFit();
    // Only columns in use are aligned, so two children in a grid with room for five stand in the
    // middle as a pair.
    const int usedColumns = std::min(columns, count);
    const int rows = (count + columns - 1) / columns;
    const int cells = axis == Axis::Width ? usedColumns : rows;

    const float cell = along(cellSize_, axis);
    const float step = cell + along(spacing_, axis);
    const float used = float(cells) * step - along(spacing_, axis);
    const float room = along(object().box()->size(), axis) - marginsAlong(axis);
    const float start = marginBefore(axis) + (room - used) * alignmentAlong(axis);
    // The shares are exactly 0, 0.5 or 1, so the comparison is exact. A start corner in the middle
    // counts as the near side.
    const bool fromFarSide = shareOf(startCorner_, axis) == 1;

    int index = 0;
    for (SceneObject* child : object().childPointers()) {
        if (!Layout::isPlaced(*child)) continue;
        const int near = axis == Axis::Width ? index % columns : index / columns;
        // Counts from the other end: with 3 cells, the first child goes to place 2.
        const int place = fromFarSide ? cells - 1 - near : near;
        Layout::place(*child->box(), axis, start + float(place) * step, cell);
        ++index;
    }
}

// --- Fitters and elements ---------------------------------------------------------------------------------

void SizeFitter::setWidth(FitTo fit) {
    fit_[0] = fit;
    markAround(*this);
}
void SizeFitter::setHeight(FitTo fit) {
    fit_[1] = fit;
    markAround(*this);
}
void SizeFitter::enabled() {
    // Switching the fitter on can turn a plain box into a laid out one.
    markAround(*this);
}

void LayoutElement::setIgnoresLayout(bool ignores) {
    ignoresLayout_ = ignores;
    markAround(*this);
}
void LayoutElement::setMinimumSize(Vector2 size) {
    // A negative width or height leaves that axis to the other size sources.
    minimum_ = size;
    markAround(*this);
}
void LayoutElement::setPreferredSize(Vector2 size) {
    preferred_ = size;
    markAround(*this);
}
void LayoutElement::enabled() {
    markAround(*this);
}
void LayoutElement::disabled() {
    // Its wishes no longer count once it is off, so the sizes must be worked out again.
    markAround(*this);
}

}  // namespace engine
