#pragma once

#include "engine/object/Component.h"
#include "meta/older/events/GrowingContent.h"

namespace engine {
class Label;
}

namespace QProject {

class QImage;

/// Shows the reward of a trade.
class EventDialog : public Component {
public:
    // Set in the template.
    Handle<QImage> sprite;
    Handle<Label> number;

    void Show(const std::string& spriteName, const std::string& amount);
    void Hide();
    void BtnExit() { Hide(); }

private:
    GrowingContent growing;
};

}  // namespace QProject
