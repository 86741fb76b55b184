#pragma once

#include "core/Game.h"
#include "engine/object/Component.h"

namespace engine {
class Label;
}

namespace QProject {

/// A label with the time that the live events have left.
class EventLiveOpsTimer : public Component {
public:
    Handle<Label> Text;  ///< set in the template

    void enabled() override { Show(); }
    void frame() override;

private:
    void Show();

    std::int64_t shownTime = 0;
};

/// The label of a bubble beside what was never opened.
class EventFirstShowPopUp : public Component {
public:
    Handle<Label> txt_FirstTimeShow;  ///< set in the template

    void enabled() override;
};

}  // namespace QProject
