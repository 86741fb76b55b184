#pragma once

#include <span>

#include "engine/math/Rect.h"
#include "engine/object/Component.h"

namespace engine {

/// One of a rectangle's two directions.
enum class Axis : std::uint8_t { Width, Height };

/// Named places in a parent. Tables and screens store the numbers.
enum class Anchor : std::int32_t {
    TopLeft,
    Top,
    TopRight,
    Left,
    Middle,
    Right,
    BottomLeft,
    Bottom,
    BottomRight,
    StretchLeft = 10,  ///< as high as the parent, along its left side
    StretchRight,
    StretchUpright,
    StretchTop,  ///< as wide as the parent, along its upper side
    StretchAcross,
    StretchBottom,
    Stretch,  ///< over the whole parent
};

/// A widget's rectangle. It hangs on its parent's rectangle by two anchors and rules the local position of
/// its object. All lengths are canvas units, x right, y up.
///
/// Stored are anchors, pivot, anchored position and extra size. All else follows from them, can be written
/// too, and is right in the next statement:
///   size = (anchorMax - anchorMin) * parent's size + extraSize
///   the anchored position leads from the anchors to the pivot
class Box : public Component {
public:
    ~Box() override;

    // --- What is stored -----------------------------------------------------------------------------------

    Vector2 anchorMin() const { return anchorMin_; }  ///< lower left anchor, as shares of the parent
    Vector2 anchorMax() const { return anchorMax_; }
    Vector2 pivot() const { return pivot_; }  ///< the point that is placed, scaled and turned, as a share
    Vector2 anchoredPosition() const { return anchoredPosition_; }
    Vector2 extraSize() const { return extraSize_; }  ///< beyond the span of the anchors

    /// Anchors and pivot leave anchored position and extra size alone, so the widget may move.
    void setAnchorMin(Vector2 anchor);
    void setAnchorMax(Vector2 anchor);
    void setPivot(Vector2 pivot);
    void setAnchoredPosition(Vector2 position);
    void setExtraSize(Vector2 size);
    void setAnchoredX(float x) { setAnchoredPosition({x, anchoredPosition_.y}); }
    void setAnchoredY(float y) { setAnchoredPosition({anchoredPosition_.x, y}); }

    /// Puts both anchors at a named place and the anchored position at an offset; the pivot stays.
    void setAnchor(Anchor place, Vector2 offset = {});
    Anchor anchor() const;            ///< -1 when the anchors are at no named place
    void presetAnchor(Anchor place);  ///< as files do, which give the position apart
    /// Fills the parent: anchors 0 to 1, no offsets, scale 1.
    void stretch();

    // --- What follows from it -----------------------------------------------------------------------------

    Vector2 size() const { return size_; }
    float width() const { return size_.x; }
    float height() const { return size_.y; }
    void setSize(Vector2 size);  ///< whatever the anchors are
    void setWidth(float width) { setSize({width, size_.y}); }
    void setHeight(float height) { setSize({size_.x, height}); }

    Rect rect() const;  ///< in the widget's own space, where the pivot is 0, 0

    /// From the lower left anchor to the lower left corner, and the same on the upper right.
    Vector2 lowerLeftOffset() const;
    Vector2 upperRightOffset() const;
    void setLowerLeftOffset(Vector2 offset);
    void setUpperRightOffset(Vector2 offset);

    /// Bottom left, top left, top right, bottom right, in the world.
    void worldCorners(std::span<Vector3, 4> corners) const;

    /// Changes the pivot but leaves the picture where it is.
    void movePivot(Vector2 pivot);
    void movePivot(Anchor corner);

    /// Draws and touches nothing of the children outside the rectangle.
    bool clipsChildren = false;

    /// Lays out this widget and everything below it now.
    void layOutNow();
    /// What the widget shows has changed its size: the rows, columns and fitters around it lay out anew.
    void contentChanged();

    Box* parentBox() const;

    // --- For scene objects and canvases -------------------------------------------------------------------

    /// The object's local position was written: the anchored position follows.
    void localPositionWritten();
    using Component::parentChanged;
    /// The object has a new parent. Anchors, pivot and extra size stay; the anchored position stays too, or
    /// follows the place kept in the world.
    void parentChanged(Keep keep);
    /// A child joined, left or changed its place in the order.
    void orderChanged();
    /// A canvas gives its own box the size of the screen.
    void setScreenSize(Vector2 size);
    void leaveScreen();
    bool followsScreen() const { return followsScreen_; }

    void enabled() override;
    void disabled() override;

protected:
    void attached() override;

private:
    friend class Layout;

    static constexpr Vector2 kUsualSize = {100, 100};

    Vector2 anchorPoint() const;
    void settle();
    void settleChildren();
    void resize(Vector2 size);
    void place();

    Vector2 anchorMin_ = {0.5f, 0.5f};
    Vector2 anchorMax_ = {0.5f, 0.5f};
    Vector2 pivot_ = {0.5f, 0.5f};
    Vector2 anchoredPosition_;
    Vector2 extraSize_ = kUsualSize;

    Vector2 size_ = kUsualSize;
    Vector2 localPosition_;   ///< as last written or seen, to tell moves from turns
    Handle<Box> lastParent_;  ///< whose layout the widget was part of
    bool isPlacing_ = false;  ///< the object's position is being written from here
    bool followsScreen_ = false;

    // Work values of the layout pass.
    Vector2 minimumSize_, preferredSize_;
    bool isStale_ = false;      ///< waits to be laid out
    bool isArranging_ = false;  ///< changes below come from the layout itself
};

}  // namespace engine
