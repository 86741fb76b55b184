/*
 * Shows values of a DataContext on widgets. Bind looks up the component's key and passes a value
 * that exists to Show, which picks out or converts the kind it can use and then looks for the
 * widget on its own object. If either is missing, nothing changes. BindText differs: it overrides
 * no Show and only reports the keys its label names.
 */
#include "ui/framework/binding/Bindings.h"

#include <optional>
#include <type_traits>

#include "engine/base/Format.h"
#include "engine/base/Text.h"
#include "engine/object/Describe.h"
#include "engine/ui/Bar.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "ui/framework/PresenterKinds.h"
#include "ui/framework/animation/AnimationControl.h"

namespace Wrenkit::UI {

using engine::List;

namespace {

/// The value as a number or flag, where it is one or a text that reads as one; or any of these as text.
template <class Wanted>
std::optional<Wanted> Converted(const BindValue& value) {
    // Each kind of value gets its own branch at compile time, and kinds without one, such as
    // colours, sprites and models, end in an empty result.
    return std::visit(
        [](const auto& held) -> std::optional<Wanted> {
            using Held = std::remove_cvref_t<decltype(held)>;
            // Must stay first: a text wanted as text is returned whole here and never reaches the
            // parser below.
            if constexpr (std::is_same_v<Held, Wanted>) {
                return held;
            } else if constexpr (std::is_arithmetic_v<Held> && std::is_same_v<Wanted, std::string>) {
                return engine::toText(held);
            } else if constexpr (std::is_arithmetic_v<Held>) {
                // For a flag, zero gives false and any other number true, so 0.5 counts as true.
                return Wanted(held);
            } else if constexpr (std::is_same_v<Held, std::string>) {
                Wanted read;
                // A text that can't be parsed falls through to the empty result, so the widget
                // keeps what it shows.
                if (engine::tryParse(held, read)) return read;
            }
            return std::nullopt;
        },
        value);
}

}  // namespace

void Bindable::Bind(const DataContext& values) {
    // A key that was never set gives null, and the widget then stays as it was authored.
    if (const BindValue* value = values.Get(key)) Show(*value);
}

void BindAnimation::Show(const BindValue& value) {
    const auto* command = std::get_if<std::string>(&value);
    const engine::Handle<AnimationControl> animation = object().component<AnimationControl>();
    if (!command || !animation) return;
    if (*command == "Play") {
        // Binding again repeats the same word, so this check keeps a running animation from being
        // started anew.
        if (!animation->IsPlaying()) animation->Play();
    } else if (*command == "Pause") {
        if (animation->IsPlaying()) animation->Pause();
    } else if (*command == "Stop") {
        if (animation->IsPlaying()) animation->Stop();
    } else if (*command == "Reset") {
        // Unlike the three words above, this one runs whether or not the animation is playing.
        animation->ResetAll();
    } else if (*command == "Inverse" || *command == "NoInverse") {
        // One call serves both words: "Inverse" passes true and "NoInverse" false. A word that
        // matches no branch is ignored.
        animation->SetInverseMode(*command == "Inverse");
    }
}

void BindColor::Show(const BindValue& value) {
    const auto* color = std::get_if<engine::Color>(&value);
    const engine::Handle<engine::Graphic> graphic = object().component<engine::Graphic>();
    if (color && graphic) graphic->color = *color;
}

void BindImage::Show(const BindValue& value) {
    const engine::Handle<engine::Image> image = object().component<engine::Image>();
    if (!image) return;
    // A variant holds one kind at a time, so at most one of these two lines sets the sprite.
    if (const auto* data = std::get_if<ImageData>(&value)) image->setSprite(data->Sprite);
    if (const auto* sprite = std::get_if<engine::Handle<engine::Sprite>>(&value)) image->setSprite(*sprite);
}

void BindLabel::Show(const BindValue& value) {
    const std::optional<std::string> text = Converted<std::string>(value);
    const engine::Handle<engine::Label> label = object().component<engine::Label>();
    if (text && label) label->setText(*text);
}

void BindProgressBar::Show(const BindValue& value) {
    const std::optional<float> share = Converted<float>(value);
    const engine::Handle<ProgressBar> bar = object().component<ProgressBar>();
    if (share && bar) bar->SetSliderValue(*share);
}

void BindSlider::Show(const BindValue& value) {
    const std::optional<float> number = Converted<float>(value);
    const engine::Handle<engine::Slider> slider = object().component<engine::Slider>();
    if (number && slider) slider->setValue(*number);
}

List<std::string> BindText::Keys() const {
    constexpr std::string_view kBegin = "{{", kEnd = "}}";
    if (!originalText) {
        // The label is read on the first call only and the result kept, even when it is empty.
        // Keys therefore stay the same after the label's text changes.
        const engine::Handle<engine::Label> label = object().component<engine::Label>();
        originalText = label ? label->text() : std::string();
    }
    const std::string_view text = *originalText;
    List<std::string> keys;
    std::size_t begin = text.find(kBegin);
    while (begin != text.npos) {
        const std::size_t inner = begin + kBegin.size();
        const std::size_t end = text.find('}', inner);
        // A place counts only if the first closing brace is directly followed by a second. In
        // "{{gold:N0}}" inner is 2 and end is 9, the place is "gold:N0" and the key "gold";
        // without a colon the whole place is the key.
        const bool isPlace = end != text.npos && text.substr(end).starts_with(kEnd);
        if (isPlace) {
            const std::string_view place = text.substr(inner, end - inner);
            keys.add(std::string(place.substr(0, place.find(':'))));  // behind it stands the format
        }
        // After a place the search goes on behind its closing braces, otherwise just one character
        // further. In "{{a} {{b}}" the try at 0 fails, the next match is at 5 and the key is "b".
        begin = text.find(kBegin, isPlace ? end + kEnd.size() : begin + 1);
    }
    return keys;
}

void BindVisible::Show(const BindValue& value) {
    if (const std::optional<bool> isVisible = Converted<bool>(value)) {
        // With inverseVisible set the result flips: true hides the object and false shows it.
        object().setActive(*isVisible != inverseVisible);
    }
}

DESCRIBE(Bindable, engine::Component) {
    FIELDS(key);
}
DESCRIBE(BindAnimation, Bindable) {}
DESCRIBE(BindColor, Bindable) {}
DESCRIBE(BindImage, Bindable) {}
DESCRIBE(BindLabel, Bindable) {}
DESCRIBE(BindProgressBar, Bindable) {}
DESCRIBE(BindSlider, Bindable) {}
DESCRIBE(BindText, Bindable) {}
DESCRIBE(BindVisible, Bindable) {
    FIELDS(inverseVisible);
}

}  // namespace Wrenkit::UI
