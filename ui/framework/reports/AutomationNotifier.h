#pragma once

#include <cstdint>
#include <string>
#include <string_view>

#include "engine/math/Vector2.h"
#include "engine/object/Component.h"

namespace engine {
class Box;
}

namespace Wrenkit {

/// Lines in the log for an outside program that tests the game by reading them.
class AutomationLogger {
public:
    static void Notify(std::string_view message);
    static std::int64_t SessionTimeStamp();  ///< ticks at the first use; stands in every line
};

/// Tells that its object has appeared.
class AutomationNotifier : public engine::Component {
public:
    std::string message;

    void enabled() override { AutomationLogger::Notify(Text()); }

protected:
    virtual std::string Text() const { return message; }
};

class ViewNotifier : public AutomationNotifier {
protected:
    std::string Text() const override { return "View:" + message; }
};

/// Says where it is too, so that it can be pressed.
class ButtonNotifier : public AutomationNotifier {
public:
    engine::Handle<engine::Box> rectTransform;  ///< of the button; its own when empty

    engine::Vector2 RectTransformToScreenPoint() const;  ///< in pixels, y counts from the top
    static engine::Vector2 NomalizedScreenPos(engine::Vector2 point);

protected:
    std::string Text() const override;
};

}  // namespace Wrenkit
