#pragma once

#include "core/Game.h"
#include "data/BoosterManager.h"
#include "engine/object/Component.h"
#include "engine/session/Session.h"

namespace engine {
class Label;
}

namespace QProject {

/// Shows what a timed booster gives, while the player has one. Hidden it takes no room in its row.
class BuffDependedUI : public Component {
public:
    // Set in the template.
    QProject::BoosterType boosterType = BoosterType::Cash;
    Handle<SceneObject> container;
    Handle<Label> txtValue;

    /// Boosters whose last use went into the present battle: they are shown to its end.
    static OrderedMap<BoosterType, bool>& ShowIngame() { return sessionState<Shown>().boosters; }

    bool IsActive() const { return container->isActiveSelf(); }

    void frame() override;

private:
    struct Shown {
        OrderedMap<BoosterType, bool> boosters;
    };
    bool IsShown(const Booster& booster) const;

    float shownValue = -1;
};

}  // namespace QProject
