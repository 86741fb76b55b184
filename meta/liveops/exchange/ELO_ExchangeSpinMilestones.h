#pragma once

#include <functional>

#include "core/Game.h"
#include "engine/object/Component.h"

namespace engine {
class Box;
}

namespace QProject {

class ConfigELOExchangeSpinMilestones;
class ELO_ExchangeSpinMilestoneItem;

/// The bar of the spins made, with what they bring along the way.
class ELO_ExchangeSpinMilestones : public Component {
public:
    // Set in the template.
    List<Handle<ELO_ExchangeSpinMilestoneItem>> _items;  ///< at least one, which the others are copied from
    Handle<engine::Box> _progressImage;                  ///< its right anchor follows the spins

    void Refresh(const Shared<ConfigELOExchangeSpinMilestones>& milestones,
                 const std::function<void()>& onClaim);

    /// Milestones stand at equal distances, whatever they require.
    static float ProgressOf(const ConfigELOExchangeSpinMilestones& milestones, int spins);
};

}  // namespace QProject
