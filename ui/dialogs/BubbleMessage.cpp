/*
 * Shows a short message in a bubble that is made on first use and kept across scenes. The panel's
 * active state doubles as the busy flag: Show drops a text while it is on, and the end of the
 * sequence turns it off.
 */
#include "ui/dialogs/BubbleMessage.h"

#include "engine/assets/Assets.h"
#include "engine/base/Log.h"
#include "engine/object/Describe.h"
#include "engine/object/World.h"
#include "engine/tween/Sequence.h"
#include "engine/ui/Label.h"
#include "engine/ui/UiTweens.h"

namespace QProject {

void BubbleMessage::Show(const std::string& text) {
    log::info("Show " + text);
    Handle<BubbleMessage> bubble = world().first<BubbleMessage>();
    if (!bubble) {
        const Handle<SceneObject> made =
            world().copy(load<SceneObject>("Prefab/UI/GuiManager/BubbleMessage"));
        if (!made) return;
        world().keepAcrossScenes(*made);
        bubble = made->component<BubbleMessage>();
    }
    if (bubble->_panel->isActiveSelf()) return;
    bubble->_panel->setActive(true);
    bubble->_txtMessage->setText(text);
    bubble->Rise();
}

void BubbleMessage::created() {
    // Collected once for all later runs, inactive parts included, so that Rise can fade them
    // together.
    graphics = _panel->componentsBelow<Graphic>(Include::Inactive);
    _panel->setActive(false);
}

void BubbleMessage::Rise() {
    constexpr float kLow = -150;
    constexpr float kFade = 0.5f;
    constexpr float kRead = 1.2f;
    constexpr float kRest = 0.2f;
    // Timeline in seconds: fade in from 0 to 0.5 at y = -150, hold until 1.7, then fade out while
    // moving up to y = 0 until 2.2, and rest 0.2 before the panel is free again.
    _panel->setLocalPosition({0, kLow, 0});
    const Sequence rise(this);
    for (const Handle<Graphic>& graphic : graphics) {
        graphic->setAlpha(0);
        rise.insert(0, tweenAlpha(graphic, 1, kFade));
        rise.insert(kFade + kRead, tweenAlpha(graphic, 0, kFade));
    }
    rise.insert(kFade + kRead, tweenLocalPosition(_panel, {}, kFade));
    rise.wait(kRest);
    sequence = rise.realTime().onEnd([this] { _panel->setActive(false); });
}

DESCRIBE(BubbleMessage, Component) {
    FIELDS(_panel, _txtMessage);
}

}  // namespace QProject
