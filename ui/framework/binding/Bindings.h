#pragma once

#include <optional>

#include "engine/object/Component.h"
#include "ui/framework/binding/DataContext.h"

namespace Wrenkit::UI {

/// Base of the components that show one value of their screen on their own widget. Of several on one object
/// only the first is told.
class Bindable : public engine::Component {
public:
    std::string key;  ///< of the value; without a key it is asked again whenever any value changes

    virtual engine::List<std::string> Keys() const { return {}; }  ///< of further values that it knows
    virtual void Bind(const DataContext& values);

protected:
    virtual void Show(const BindValue& /*value*/) {}  ///< a kind that it can't show changes nothing
};

/// Runs the widget's `AnimationControl` by a word: Play, Pause, Stop, Reset, Inverse or NoInverse.
class BindAnimation : public Bindable {
protected:
    void Show(const BindValue& value) override;
};

/// Colours the widget.
class BindColor : public Bindable {
protected:
    void Show(const BindValue& value) override;
};

/// Gives the widget's image a sprite.
class BindImage : public Bindable {
protected:
    void Show(const BindValue& value) override;
};

/// Gives the widget's label a text, or a number as it is.
class BindLabel : public Bindable {
protected:
    void Show(const BindValue& value) override;
};

/// Lets the framework's progress bar move to a number from 0 to 1.
class BindProgressBar : public Bindable {
protected:
    void Show(const BindValue& value) override;
};

/// Sets the widget's slider.
class BindSlider : public Bindable {
protected:
    void Show(const BindValue& value) override;
};

/// Tells which values a text names in double braces: "{{gold:N0}}" names gold. The text stays as authored.
class BindText : public Bindable {
public:
    engine::List<std::string> Keys() const override;

private:
    mutable std::optional<std::string> originalText;  ///< as it was when first asked
};

/// Shows and hides the widget.
class BindVisible : public Bindable {
public:
    bool inverseVisible = false;  ///< shown while the value is false

protected:
    void Show(const BindValue& value) override;
};

}  // namespace Wrenkit::UI
