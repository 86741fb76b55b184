#pragma once

#include "core/Game.h"
#include "engine/object/Component.h"

namespace engine {
class Animator;
class Material;
class ParticleSystem;
}  // namespace engine

namespace QProject {

enum class BEACON_STATUS : std::int32_t { None = 0, Charging = 1, Behit = 2, Full = 3, Dead = 4 };
using BEACON_ANIM_STATUS = BEACON_STATUS;

/// How a beacon looks: its shield, its charge, the hits on it and its end.
class BeaconFXController : public Component {
public:
    // Set in the template.
    std::string AnimStateName = "Main";
    float AnimDurationPhase1 = 3.33f;  ///< seconds of that state which are stretched over the charging
    float randomRangeBehit = 1.5f;
    float pumpTime = 0.5f;  ///< from the full charge to the blow-out
    float shieldTime = 1;   ///< in which the shield comes or goes
    Handle<Animator> anim;
    Handle<SceneObject> chargingBarObj, chargingLight, smokeVolumeObj, shieldObj;
    Handle<ParticleSystem> smokeBlowout, smokeArea, brokeDown;
    List<Handle<ParticleSystem>> behitShieldImpact, behitPointImpact;  ///< the inactive ones are free

    void Init(float totalTime);
    void UpdateTime(float chargeRatio, BEACON_ANIM_STATUS status);
    void ActiveShield(bool active);
    void Behit() { PlayImpact(); }
    void PlayImpact();
    void StartFullFx();
    void SetShieldValue(float value);
    void SetCharginBarValue(float value);
    void SetSmokeVolume(float value);

    void created() override;
    void frame() override;

private:
    void HandleState();
    void HandleShield();
    void Pump();

    List<Handle<Material>> chargingBar;
    Handle<Material> shield, smokeVolume;
    float ratio = 0, animSpeedRatio = 0, countShieldTime = 0;
    bool isShieldActive = false;
    float countPumpTime = 0, pumpVolume = 0;
    BEACON_ANIM_STATUS oldState = BEACON_ANIM_STATUS::None, state = BEACON_ANIM_STATUS::None;
};

}  // namespace QProject
