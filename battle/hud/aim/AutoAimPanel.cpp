/*
 * Shows the marks for a moment: they shrink from full to half size, then the whole object goes
 * off. Flash() and Pulse() both run through Show(), which keeps a single tween and stops the old
 * one before it starts another. Flash() also tints the marks and turns them white again on
 * completion.
 */
#include "battle/hud/aim/AutoAimPanel.h"

#include "engine/base/Random.h"
#include "engine/object/Describe.h"
#include "engine/ui/Graphic.h"

namespace QProject {

void AutoAimPanel::SetColor(const Color& color) {
    for (const Handle<Graphic>& mark : listTarget) {
        if (mark) mark->color = color;
    }
}

void AutoAimPanel::Flash(const Color& color, float seconds) {
    constexpr float kMostRoll = 3.5f;  // degrees: two flashes in a row look different
    object().setLocalEulerAngles({0, 0, sharedRandom().range(-kMostRoll, kMostRoll)});
    // The size serves as alpha too, so the colour fades from 1 to 0.5 before the object goes off.
    Show(seconds, [this, color](float size) { SetColor(color.withAlpha(size)); });
    flash.onComplete([this] { SetColor(Color::white()); });
}

void AutoAimPanel::Pulse(float seconds) {
    Show(seconds, [](float) {});
}

void AutoAimPanel::Show(float seconds, std::function<void(float size)> step) {
    constexpr float kSmallest = 0.5f;
    flash.stop();
    object().setActive(true);
    const auto resize = [this, step = std::move(step)](float size) {
        object().setLocalScale({size, size, size});
        step(size);
    };
    resize(1);
    flash = tweenBetween(this, 1.0f, kSmallest, seconds, resize).ease(Easing::InSine).onEnd([this] {
        object().setActive(false);
    });
}

DESCRIBE(AutoAimPanel, Component) {
    FIELDS(listTarget);
}

}  // namespace QProject
