#pragma once

#include <string>

#include "battle/weapons/GunTypes.h"
#include "engine/math/Curve.h"
#include "engine/math/Vector3.h"
#include "zombies/HittableObject.h"

namespace QProject {

/// Something in a scene that breaks after a few hits: a tank, a gift. It is out of play until `Init`.
class ControlDynamicObject : public HittableObject {
public:
    enum class eTypeDynamicObject : std::int32_t {
        Gift = 0,
        FuelTank = 1,
        LiquidNitrogen = 2,
        EventObject = 3  ///< breaks without a sound
    };
    enum class eDynamicObject : std::int32_t { Gift = 0, Environment = 1 };
    enum class eState : std::int32_t {
        New = 0,  ///< appears
        Created = 1,
        BeDestroy = 2,   ///< was shot
        Destroying = 3,  ///< its time is up
        Destroy = 4,
        Destroyed = 5
    };

    // Authored.
    eTypeDynamicObject typeDynamicObject = eTypeDynamicObject::Gift;
    std::string strCreateEffect, strDestroyEffect;  ///< paths; may be empty
    int heath = 0;                                  ///< hits that it takes
    float timeScale = 0;                            ///< seconds in which it appears, and shrinks
    Curve DienAnim;                                 ///< size of a gift while it appears
    float timeAutoDestroy = 0;                      ///< seconds; 0: it stays

    eState currentState = eState::Destroyed;

    void Init(eDynamicObject typeObject);
    void BeHit() override {}
    void BeHit(const Vector3& pointHit, GunType typeGun);
    bool Destroyed() const { return currentHeath < 1; }

    void frame() override;

private:
    void Appear(float delta);
    void Age(float delta);
    void Break();
    void Burst() const;
    void Shrink(float delta);
    void End();
    void SetSize(float size);

    eDynamicObject type = eDynamicObject::Gift;
    int currentHeath = 0;
    float t = 0;           ///< seconds in the present state, or left of it
    bool autoDes = false;  ///< it ends because its time is up
    Handle<SceneObject> goEffCreate;
};

}  // namespace QProject
