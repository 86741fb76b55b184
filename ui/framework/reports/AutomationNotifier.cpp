/*
 * Writes a log line when a notifier is enabled, stamped with the time at which the session's
 * logger was first used. The line's text comes from the virtual Text(), through which a button
 * adds its place on the screen to the message.
 */
#include "ui/framework/reports/AutomationNotifier.h"

#include "engine/base/Format.h"
#include "engine/base/Log.h"
#include "engine/device/Device.h"
#include "engine/object/Describe.h"
#include "engine/object/SceneObject.h"
#include "engine/session/Session.h"
#include "engine/time/Clock.h"
#include "engine/ui/Box.h"
#include "engine/ui/Canvases.h"

namespace Wrenkit {

using engine::Component;
using engine::Vector2;

namespace {

/// Tells the lines of one run from those of another.
struct AutomationSession {
    std::int64_t SessionTimeStamp = engine::clock().now().ticks();
    // Members are initialised before this body runs, so the first line already carries the stamp.
    AutomationSession() { Write("Automation Started"); }
    void Write(std::string_view message) const {
        engine::log::info(engine::format("[Auto][Session:{0}]{1}", SessionTimeStamp, message));
    }
};

}  // namespace

void AutomationLogger::Notify(std::string_view message) {
    engine::sessionState<AutomationSession>().Write(message);
}

std::int64_t AutomationLogger::SessionTimeStamp() {
    return engine::sessionState<AutomationSession>().SessionTimeStamp;
}

Vector2 ButtonNotifier::RectTransformToScreenPoint() const {
    const engine::SceneObject& button = rectTransform ? rectTransform->object() : object();
    const Vector2 point = engine::canvases().toScreen({button.position().x, button.position().y});
    // Turns y over to count from the top: on a screen 1080 high, 1000 becomes 80.
    return {point.x, float(engine::device().screenHeight()) - point.y};
}

Vector2 ButtonNotifier::NomalizedScreenPos(Vector2 point) {
    const engine::Device& device = engine::device();
    // Gives fractions of the screen, so that the place does not depend on the resolution: 480 of
    // 1920 pixels is 0.25.
    return {point.x / float(device.screenWidth()), point.y / float(device.screenHeight())};
}

std::string ButtonNotifier::Text() const {
    const Vector2 place = NomalizedScreenPos(RectTransformToScreenPoint());
    return engine::format("Button:{0}:({1:F2}, {2:F2})", message, place.x, place.y);
}

DESCRIBE(AutomationNotifier, Component) {
    FIELDS(message);
}
DESCRIBE(ViewNotifier, AutomationNotifier) {}
DESCRIBE(ButtonNotifier, AutomationNotifier) {
    FIELDS(rectTransform);
}

}  // namespace Wrenkit
