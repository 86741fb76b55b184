#pragma once

#include "core/Game.h"
#include "engine/object/Component.h"

namespace engine {
class Label;
}

namespace QProject {

struct IAPActionEvent;

/// Parts for guns that were on offer for a while. Only its countdown still runs.
class DialogTechOffer : public Component {
public:
    // Set in the template, or by who opens it.
    Handle<SceneObject> goScale;  ///< all that is seen
    Handle<Label> countDownTimeLbl;
    Handle<SceneObject> packsPos;   ///< of the cards
    std::int64_t endEventTime = 0;  ///< ticks of the device's local clock; 0: it has no end

    void BtnLater() {}

    void created() override;
    void destroyed() override;
    void frame() override { UpdateEventTime(); }

private:
    void UpdateEventTime();
    void Dispatch(const IAPActionEvent& event);  ///< its packs were bought, and go
};

}  // namespace QProject
