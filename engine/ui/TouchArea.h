#pragma once

#include "engine/ui/Graphic.h"
#include "engine/ui/Pointer.h"

namespace engine {

/// An invisible rectangle that makes a widget of an older screen touchable; switched off, it lets touches
/// through.
///
/// It sends messages to its object, which reach every component that has an operation of that name: `OnPress`
/// (true, then false), `OnClick`, `OnDrag` (the movement in pixels), `OnDragEnd`, `OnSelect` (true, then
/// false). Meanwhile `canvases().touchedWidget` is the object.
class TouchArea : public Graphic,
                  public PointerDownHandler,
                  public PointerUpHandler,
                  public ClickHandler,
                  public DragHandler,
                  public EndDragHandler,
                  public SelectHandler {
public:
    bool followsBox = true;  ///< else `center` and `size` say where it is
    Vector2 center;
    Vector2 size = {100, 100};

    bool isTouchArea() const override { return true; }
    bool isTouchedAt(Vector2 point) const override;
    void draw(DrawList&, const Color&) override {}

    void pointerDown(const PointerEvent& event) override;
    void pointerUp(const PointerEvent& event) override;
    void pointerClick(const PointerEvent& event) override;
    void drag(const PointerEvent& event) override;
    void endDrag(const PointerEvent& event) override;
    bool takesDrags() const override;  ///< only if somebody on the object hears of it
    void selected() override;
    void deselected(Handle<SceneObject> next) override;

private:
    void send(std::string_view message, const Value& argument = {});
};

}  // namespace engine
