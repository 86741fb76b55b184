#pragma once

#include "engine/object/Component.h"
#include "engine/ui/BoundEvent.h"
#include "engine/ui/Pointer.h"

namespace engine {

class Box;
class Image;

/// To which side a bar grows.
enum class BarDirection : std::int32_t { Right, Left, Up, Down };

/// Shows a value between two bounds as a bar that fills up.
class ProgressBar : public Component {
public:
    BarDirection direction = BarDirection::Right;
    BoundEvent<float> changed;  ///< also when code has set the value; only if it really changes

    float value() const { return limited(value_); }  ///< always within the bounds
    void setValue(float value) { set(value, true); }
    void setValueSilently(float value) { set(value, false); }
    float share() const;  ///< 0 at the minimum, 1 at the maximum

    void presetValue(float value) { value_ = value; }  ///< as files do, before it is enabled

    float minimum = 0;
    float maximum = 1;
    bool wholeNumbers = false;

    /// Grows with the value: an image of the filled kind by its amount, any other widget by its anchors.
    Handle<Box> fill;
    Handle<Box> knob;  ///< moves along with the value

    void enabled() override { show(); }

protected:
    void set(float value, bool tell);
    void setShare(float share);

private:
    float limited(float value) const;
    void show();

    float value_ = 0;
};

/// A bar that the finger sets.
class Slider : public ProgressBar, public PointerDownHandler, public PointerUpHandler, public DragHandler {
public:
    bool interactable = true;
    BoundEvent<float> released;  ///< the finger has let go

    void pointerDown(const PointerEvent& event) override;
    void drag(const PointerEvent& event) override;
    void pointerUp(const PointerEvent& event) override;

private:
    void follow(const PointerEvent& event);
};

}  // namespace engine
