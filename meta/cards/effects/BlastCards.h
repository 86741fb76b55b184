#pragma once

#include "meta/cards/CardActivity.h"

namespace QProject {

/// A bullet follows the deadly one and blows the corpse up: `Output1` hurts all within `Output0`.
class CardActivity_ExplosiveHead : public CardActivity {
public:
    float Speed = 100;  ///< set in the template. `Owner` is the bullet, `Target` the blast

    void Init(const Handle<PlayerController>& owner, const Handle<RovivuBase>& corpse) override;
    void MyUpdate(float seconds) override;
    void Explode();  ///< where the bullet is
    void Despawn() override;

private:
    enum class State { None, Move, Done };

    State state = State::None;
    Handle<PlayerController> player;
    Handle<RovivuBase> zombie;  ///< the corpse; after the blast, the last one that it has hurt
};

/// Lightning strikes a zombie near the one that was shot: `Output1` hurts all within `Output0`.
class CardActivity_StrikeRandomRovivu : public CardActivity {
public:
    float Radius = 0;  ///< set in the template: in which it chooses

    void Init(const Handle<PlayerController>& owner, const Handle<RovivuBase>& shot) override;
    void MyUpdate(float seconds) override;

private:
    void Strike();

    Handle<PlayerController> player;
    int time = 0;  ///< strikes that are left
    float counter = 0, delay = 0.25f;
};

/// A rocket comes from above the player and hurts by `Output0`.
class CardActivity_UltraRocket : public CardActivity {
public:
    // Set in the template. `Target` is the rocket.
    Handle<SceneObject> EffExplosion, anim;
    float Speed = 30, Range = 5;

    void Init(const Handle<PlayerController>& owner, const Handle<RovivuBase>& aim) override;
    void MyUpdate(float seconds) override;

private:
    void Explode();

    Handle<PlayerController> player;
    Handle<RovivuBase> zombie;
    Vector3 destination;
};

}  // namespace QProject
