#pragma once

#include "core/Game.h"
#include "engine/base/Log.h"
#include "engine/object/Component.h"

namespace QProject {

/// The gauges that float over a zombie's head.
class HealthBar : public Component {
public:
    Handle<SceneObject> goStick;  ///< the thing that it follows

    // From 0 to 1.
    void SetHPZB(float /*value*/, const Handle<SceneObject>& /*root*/) { UNBUILT("HealthBar.SetHPZB"); }
    void SetHPHat(float /*value*/) { UNBUILT("HealthBar.SetHPHat"); }
    void SetHPShield(float /*value*/) { UNBUILT("HealthBar.SetHPShield"); }
    void SetHPVictim(float /*value*/) { UNBUILT("HealthBar.SetHPVictim"); }
    void SetHPToxic(float /*value*/) { UNBUILT("HealthBar.SetHPToxic"); }
    void SetHPEnergyShield(float /*value*/) { UNBUILT("HealthBar.SetHPEnergyShield"); }

    void HideAll(bool /*force*/) { UNBUILT("HealthBar.HideAll"); }
    void Despawn(bool /*force*/) { UNBUILT("HealthBar.Despawn"); }  ///< back to its pool
};

}  // namespace QProject
