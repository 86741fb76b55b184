#pragma once

#include <array>

#include "core/Game.h"
#include "engine/math/Curve.h"
#include "engine/object/Component.h"

namespace engine {
class ProgressBar;
}  // namespace engine

namespace QProject {

class RovivuBase;

/// The gauges that float over a zombie's head. What a hit has taken flies off them.
class HealthBar : public Component {
public:
    Handle<SceneObject> bars;  ///< moves over the screen
    Handle<ProgressBar> rovivuHP, shieldHP, hatHP, toxicHP, energyShieldHP;

    bool showDissolve = false;  ///< an empty bar stays

    Handle<SceneObject> goStick;  ///< the thing that it follows

    /// Another owner begins with full gauges, all hidden.
    void SetOwner(const Handle<SceneObject>& owner);

    // From 0 to 1.
    void SetHPZB(float value);
    void SetHPHat(float value);
    void SetHPShield(float value);
    void SetHPVictim(float value);
    void SetHPToxic(float value);
    void SetHPEnergyShield(float value);

    void HideAll(bool force);
    void Despawn(bool force);  ///< back to its pool

    void enabled() override;
    void late() override;

private:
    void Set(const Handle<ProgressBar>& bar, float value, std::string_view flyOff);
    void Follow();

    Handle<RovivuBase> rovivu;
    Handle<SceneObject> followed;  ///< the top of its head
};

/// The part of a gauge that was lost: it rises and fades.
class HealthBarBehitFly : public Component {
public:
    float Duration = 0.4f;                                                              ///< seconds
    float MoveYMul = 26;                                                                ///< how far it rises
    Curve moveYVecCurve = Curve::linear(0, 0, 1, 1), scaleYCurve = Curve::constant(1);  ///< on the way

    /// Over the bar, from its new end to the old one.
    void Init(const Handle<ProgressBar>& bar, float oldValue, float newValue);
};

}  // namespace QProject
