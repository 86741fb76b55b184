#pragma once

#include <vector>

#include "engine/ui/Box.h"

namespace engine {

/// A component that knows how large its widget should be: a label, a picture, a row of children.
class SizeSource {
public:
    struct Wish {
        float minimum = 0;
        float preferred = 0;
    };
    /// Widths are settled before heights are asked for, so wrapped text knows its lines.
    virtual Wish wishedSize(Axis axis) = 0;

protected:
    ~SizeSource() = default;
};

/// Free room along the sides of a rectangle.
struct Margins {
    float left = 0;
    float right = 0;
    float top = 0;
    float bottom = 0;
    bool operator==(const Margins&) const = default;
};

/// Places the active children of its widget, in their order. It writes them only after something below it has
/// changed: activity, order, size, text or settings. Switched off it leaves them where they are.
class Container : public Component, public SizeSource {
public:
    const Margins& margins() const { return margins_; }
    void setMargins(const Margins& margins) { change(margins_, margins); }
    /// Where the children stand in the room that is left over.
    Anchor alignment() const { return alignment_; }
    void setAlignment(Anchor alignment) { change(alignment_, alignment); }

    void layOutNow() { object().box()->layOutNow(); }

    void enabled() override { changed(); }

protected:
    friend class Layout;

    /// Gives the children place and size along one axis.
    virtual void arrange(Axis axis) = 0;

    void attached() override;
    void changed();
    template <class T>
    void change(T& setting, const T& value) {
        if (setting == value) return;
        setting = value;
        changed();
    }

    float marginBefore(Axis axis) const { return axis == Axis::Width ? margins_.left : margins_.top; }
    float marginsAlong(Axis axis) const;
    float alignmentAlong(Axis axis) const;  ///< 0 at the left or top, 1 at the right or bottom

private:
    Margins margins_;
    Anchor alignment_ = Anchor::TopLeft;
};

/// Children side by side or one below the other. Those whose size it rules get the preferred one, down to the
/// minimum when room is short; the others keep theirs.
class Line : public Container {
public:
    float spacing() const { return spacing_; }
    void setSpacing(float spacing) { change(spacing_, spacing); }

    bool sizesWidth() const { return sizes_[0]; }
    bool sizesHeight() const { return sizes_[1]; }
    void setSizesWidth(bool sizes) { change(sizes_[0], sizes); }
    void setSizesHeight(bool sizes) { change(sizes_[1], sizes); }

    /// A child scaled to half its size takes half the room.
    bool countsWidthScale() const { return countsScale_[0]; }
    bool countsHeightScale() const { return countsScale_[1]; }
    void setCountsWidthScale(bool counts) { change(countsScale_[0], counts); }
    void setCountsHeightScale(bool counts) { change(countsScale_[1], counts); }

    /// Spare room is shared out equally.
    bool fillsWidth() const { return fills_[0]; }
    bool fillsHeight() const { return fills_[1]; }
    void setFillsWidth(bool fills) { change(fills_[0], fills); }
    void setFillsHeight(bool fills) { change(fills_[1], fills); }

    Wish wishedSize(Axis axis) override;

protected:
    explicit Line(Axis direction) : direction_(direction) {}
    void arrange(Axis axis) override;

private:
    struct Room;  ///< what a child takes along an axis
    Room roomOf(SceneObject& child, Axis axis) const;
    void arrangeAlong(Axis axis, float start, float room);
    void arrangeAcross(Axis axis, float start, float room);

    const Axis direction_;
    float spacing_ = 0;
    bool sizes_[2] = {}, countsScale_[2] = {}, fills_[2] = {};  ///< width, height
};

class Row : public Line {
public:
    Row() : Line(Axis::Width) {}
};

class Column : public Line {
public:
    Column() : Line(Axis::Height) {}
};

/// Children in cells of one size, row by row.
class Grid : public Container {
public:
    Vector2 cellSize() const { return cellSize_; }
    void setCellSize(Vector2 size) { change(cellSize_, size); }
    Vector2 spacing() const { return spacing_; }
    void setSpacing(Vector2 spacing) { change(spacing_, spacing); }
    int columns() const { return columns_; }  ///< 0: as many as fit
    void setColumns(int columns) { change(columns_, columns); }
    Anchor startCorner() const { return startCorner_; }
    void setStartCorner(Anchor corner) { change(startCorner_, corner); }

    void repositionLater() { changed(); }  ///< with this frame's layout

    Wish wishedSize(Axis axis) override;

protected:
    void arrange(Axis axis) override;

private:
    int columnsThatFit() const;

    Vector2 cellSize_ = {100, 100};
    Vector2 spacing_;
    int columns_ = 0;
    Anchor startCorner_ = Anchor::TopLeft;
};

enum class FitTo : std::int32_t { Nothing, Minimum, Preferred };

/// Gives its own widget the size of what it holds.
class SizeFitter : public Component {
public:
    FitTo width() const { return fit_[0]; }
    FitTo height() const { return fit_[1]; }
    void setWidth(FitTo fit);
    void setHeight(FitTo fit);

    void enabled() override;

private:
    friend class Layout;
    FitTo fit_[2] = {FitTo::Nothing, FitTo::Nothing};
};

/// Sets by hand what a container takes for a widget's sizes; below 0 the content decides.
class LayoutElement : public Component {
public:
    bool ignoresLayout() const { return ignoresLayout_; }  ///< takes no room and is not placed
    void setIgnoresLayout(bool ignores);
    Vector2 minimumSize() const { return minimum_; }
    void setMinimumSize(Vector2 size);
    Vector2 preferredSize() const { return preferred_; }
    void setPreferredSize(Vector2 size);

    void enabled() override;
    void disabled() override;

private:
    friend class Layout;
    bool ignoresLayout_ = false;
    Vector2 minimum_ = {-1, -1};
    Vector2 preferred_ = {-1, -1};
};

/// The layout pass. Containers and fitters that hang together are laid out as one tree, widths before
/// heights, and only when something in it has changed.
class Layout {
public:
    /// Something about this widget's size or order has changed.
    void mark(Box& box);
    /// Settles everything that is marked.
    void run();

    // For containers.
    static bool isPlaced(const SceneObject& child);
    static SizeSource::Wish wishOf(const Box& box, Axis axis);  ///< as measured in this pass
    static float fittedSize(const Box& box, Axis axis);         ///< its own, or what its fitter gives it
    /// `start` counts from the parent's left or upper side.
    static void place(Box& child, Axis axis, float start, float size, float scale = 1);

private:
    static void measure(Box& box, Axis axis);
    static void arrange(Box& box, Axis axis);

    std::vector<Handle<Box>> stale_, batch_;  ///< outermost boxes of the trees that wait
};

}  // namespace engine
