#pragma once

#include "ui/framework/DataBindContext.h"

namespace Wrenkit::UI {

/// Runs the widget's `AnimationControl` by a word: Play, Pause, Stop, Reset, Inverse or NoInverse.
class BindAnimation : public Bindable {
public:
    void Bind(const BindValue& value) override;
};

/// Colours the widget.
class BindColor : public Bindable {
public:
    void Bind(const BindValue& value) override;
};

/// Gives the widget's image a sprite.
class BindImage : public Bindable {
public:
    void Bind(const BindValue& value) override;
};

/// Lets the framework's progress bar move to a number from 0 to 1.
class BindProgressBar : public Bindable {
public:
    void Bind(const BindValue& value) override;
};

/// Sets the widget's slider.
class BindSlider : public Bindable {
public:
    void Bind(const BindValue& value) override;
};

/// Gives the widget's label a text.
class BindText : public Bindable {
public:
    void Bind(const BindValue& value) override;
};

/// Shows and hides the widget.
class BindVisible : public Bindable {
public:
    bool inverseVisible = false;  ///< shown while the value is false

    void Bind(const BindValue& value) override;
};

}  // namespace Wrenkit::UI
