#pragma once

#include "engine/math/Color.h"
#include "engine/ui/Box.h"
#include "engine/ui/Layout.h"

namespace engine {

class Control;
class DrawList;
class Material;

/// Something that a widget shows, in the rectangle of its box.
class Graphic : public Component, public SizeSource {
public:
    Color color = Color::white();  ///< read back as written; limited when drawn
    Handle<Material> material;     ///< none: the usual look
    bool takesTouches = true;      ///< also when it is fully transparent
    int depth = 0;                 ///< higher is drawn later, whatever the order in the tree

    float alpha() const { return color.a; }
    void setAlpha(float alpha) { color.a = alpha; }

    Box& box() const { return *object().box(); }

    /// Draws itself in the box's own units. `tint` already holds the colour, the control's state and the
    /// groups.
    virtual void draw(DrawList& list, const Color& tint) = 0;
    /// Everything that it draws lies in here, in the box's own units.
    virtual Rect shownRect() const { return box().rect(); }

    /// Whether a point in the box's own units is on it.
    virtual bool isTouchedAt(Vector2 point) const { return box().rect().contains(point); }

    virtual bool isTouchArea() const { return false; }

    Wish wishedSize(Axis) override { return {}; }

    /// The control whose state colours it.
    void setControl(Handle<Control> control) { control_ = control; }
    Color shownColor() const;

protected:
    void attached() override;

private:
    Handle<Control> control_;
};

}  // namespace engine
