#pragma once

#include "engine/math/Color.h"
#include "engine/object/Component.h"
#include "engine/ui/BoundEvent.h"
#include "engine/ui/Pointer.h"

namespace engine {

class Graphic;

/// Colours of a control's states. They multiply the colour of the graphic that shows it.
struct StateColors {
    Color normal = Color::white();
    Color highlighted = Color::white();
    Color pressed = {0.78f, 0.78f, 0.78f};
    Color selected = Color::white();
    Color disabled = {0.6f, 0.6f, 0.6f, 0.6f};
};

/// Base of what can be pressed. Not interactable it is drawn in its disabled colour and still catches the
/// touch; with the component switched off it takes no part at all.
class Control : public Component,
                public PointerDownHandler,
                public PointerUpHandler,
                public PointerExitHandler,
                public SelectHandler {
public:
    bool interactable = true;  ///< its own switch; groups above have one too
    StateColors colors;

    bool isInteractable() const;  ///< switched on here and in every group above
    bool isPressed() const { return isPressed_; }
    bool isSelected() const { return isSelected_; }
    virtual Color stateColor() const;

    /// What the state colours; the first graphic on the object unless another is named.
    Handle<Graphic> target() const { return target_; }
    void setTarget(Handle<Graphic> target);
    void presetTarget(Handle<Graphic> target) { target_ = target; }  ///< as files do, before it is enabled

    void pointerDown(const PointerEvent& event) override;
    void pointerUp(const PointerEvent& event) override;
    void pointerExit(const PointerEvent& event) override;
    void selected() override { isSelected_ = true; }
    void deselected(Handle<SceneObject>) override { isSelected_ = false; }

    void enabled() override;
    void disabled() override;

private:
    Handle<Graphic> target_;
    bool isPressed_ = false;
    bool isSelected_ = false;
};

/// Runs its handlers when it is clicked: `button->clicked.add(this, &Shop::OnBuyClicked)`.
class Button : public Control, public ClickHandler {
public:
    BoundEvent<> clicked;

    /// Runs the handlers, whether it is interactable or not. `canvases().tap` obeys all rules of a touch.
    void click();

    void pointerClick(const PointerEvent& event) override;
};

class ToggleGroup;

/// An on-off switch.
class Toggle : public Control, public ClickHandler {
public:
    Handle<SceneObject> mark;  ///< shown while it is on
    BoundEvent<bool> changed;

    bool isOn() const { return isOn_; }
    void setOn(bool on) { set(on, true); }
    void setOnSilently(bool on) { set(on, false); }
    void presetOn(bool on) { isOn_ = on; }  ///< as files do, before it is enabled

    /// In a group exactly one toggle is on: another one going on switches it off.
    Handle<ToggleGroup> group;

    void enabled() override;
    void pointerClick(const PointerEvent& event) override;

private:
    friend class ToggleGroup;
    void set(bool on, bool tell);
    void show(bool on, bool tell);

    bool isOn_ = false;
};

class ToggleGroup : public Component {
public:
    Handle<Toggle> toggleThatIsOn() const { return on_; }

    void started() override;  ///< nothing on yet: the first one goes on

private:
    friend class Toggle;
    Handle<Toggle> on_;
};

}  // namespace engine
