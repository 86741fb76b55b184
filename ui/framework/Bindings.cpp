/*
 * Carries the values of a screen to its widgets. `DataBindContext::Set` calls `Bind` on the
 * components with a matching key; each takes from the variant the kind it can show, looks up the
 * component it drives on its own object, and passes the value on. A wrong kind or a missing
 * component ends the call without a change. Numbers and flags go through `Converted`, which also
 * reads texts; the other binders insist on the exact kind.
 */
#include "ui/framework/Bindings.h"

#include <optional>
#include <type_traits>

#include "engine/base/Text.h"
#include "engine/object/Describe.h"
#include "engine/ui/Bar.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "ui/framework/PresenterKinds.h"
#include "ui/framework/animation/AnimationControl.h"

namespace Wrenkit::UI {

namespace {

/// The value as a number or flag, where it is one or a text that reads as one.
template <class Wanted>
std::optional<Wanted> Converted(const BindValue& value) {
    // With `Wanted` as bool, the int 2 gives true and 0 gives false; as float, the text "0.5"
    // gives 0.5. Colours, sprites and the empty kind give nothing.
    return std::visit(
        [](const auto& held) -> std::optional<Wanted> {
            using Held = std::remove_cvref_t<decltype(held)>;
            // The branches must be `constexpr`: the lambda is built for every kind in the variant,
            // and a colour or sprite has no conversion to a number.
            if constexpr (std::is_arithmetic_v<Held>) {
                return Wanted(held);
            } else if constexpr (std::is_same_v<Held, std::string>) {
                Wanted read;
                // `read` has no value until the parse succeeds, so it is returned only then; a
                // failed parse falls through to `nullopt`.
                if (engine::tryParse(held, read)) return read;
            }
            return std::nullopt;
        },
        value);
}

}  // namespace

void BindAnimation::Bind(const BindValue& value) {
    const auto* command = std::get_if<std::string>(&value);
    const engine::Handle<AnimationControl> animation = object().component<AnimationControl>();
    if (!command || !animation) return;
    // The words must match exactly, case included; others do nothing. Play, Pause and Stop look at
    // the state first, so a repeated Play leaves a running animation alone, while Reset acts in
    // any state.
    if (*command == "Play") {
        if (!animation->IsPlaying()) animation->Play();
    } else if (*command == "Pause") {
        if (animation->IsPlaying()) animation->Pause();
    } else if (*command == "Stop") {
        if (animation->IsPlaying()) animation->Stop();
    } else if (*command == "Reset") {
        animation->ResetAll();
    } else if (*command == "Inverse" || *command == "NoInverse") {
        animation->SetInverseMode(*command == "Inverse");
    }
}

void BindColor::Bind(const BindValue& value) {
    const auto* color = std::get_if<engine::Color>(&value);
    const engine::Handle<engine::Graphic> graphic = object().component<engine::Graphic>();
    if (color && graphic) graphic->color = *color;
}

void BindImage::Bind(const BindValue& value) {
    const auto* sprite = std::get_if<engine::Handle<engine::Sprite>>(&value);
    const engine::Handle<engine::Image> image = object().component<engine::Image>();
    // A null sprite handle is a value too and is passed on; only another kind leaves the picture
    // as it is.
    if (sprite && image) image->setSprite(*sprite);
}

void BindProgressBar::Bind(const BindValue& value) {
    const std::optional<float> share = Converted<float>(value);
    const engine::Handle<ProgressBar> bar = object().component<ProgressBar>();
    if (share && bar) bar->SetSliderValue(*share);
}

void BindSlider::Bind(const BindValue& value) {
    const std::optional<float> number = Converted<float>(value);
    const engine::Handle<engine::Slider> slider = object().component<engine::Slider>();
    if (number && slider) slider->setValue(*number);
}

void BindText::Bind(const BindValue& value) {
    // Numbers aren't turned into text here: the caller has to format them, or the label keeps its
    // old text.
    const auto* text = std::get_if<std::string>(&value);
    const engine::Handle<engine::Label> label = object().component<engine::Label>();
    if (text && label) label->setText(*text);
}

void BindVisible::Bind(const BindValue& value) {
    if (const std::optional<bool> isVisible = Converted<bool>(value)) {
        // With `inverseVisible` set, true hides the object and false shows it.
        object().setActive(*isVisible != inverseVisible);
    }
}

DESCRIBE(Bindable, engine::Component) {
    FIELDS(key);
}
DESCRIBE(BindAnimation, Bindable) {}
DESCRIBE(BindColor, Bindable) {}
DESCRIBE(BindImage, Bindable) {}
DESCRIBE(BindProgressBar, Bindable) {}
DESCRIBE(BindSlider, Bindable) {}
DESCRIBE(BindText, Bindable) {}
DESCRIBE(BindVisible, Bindable) {
    FIELDS(inverseVisible);
}

}  // namespace Wrenkit::UI
