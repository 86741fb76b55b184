#pragma once

#include "engine/math/Curve.h"
#include "meta/cards/CardActivity.h"

namespace engine {
class ParticleSystem;
}

namespace QProject {

// These three only show something; the player does what their cards say.
class CardActivity_BodyShield : public CardActivity {};
class CardActivity_Dodged : public CardActivity {};
class CardActivity_HealHP : public CardActivity {};

/// Pushes zombies out of a circle of `Output0` around the player.
class CardActivity_PushNearByRovivuAway : public CardActivity {
public:
    void Init(const Handle<PlayerController>& player, const Handle<RovivuBase>& zombie) override;
};

/// The player comes back to life in a slow, grey world, and then throws the nearest zombies back.
class CardActivity_Revival : public CardActivity {
public:
    engine::Curve Curve;  ///< set in the template: the time scale, from 0 to 1

    void Init(const Handle<PlayerController>& owner, const Handle<RovivuBase>& zombie) override;
    void Despawn() override;
    void frame() override;

private:
    void GiveControlBack();

    Handle<PlayerController> player;
    bool scalesTime = false;
    float counter = 0;  ///< along the curve
};

/// A shield of `Output0` that stuns for `Output1` seconds whoever strikes it, or breaks it.
class CardActivity_ShieldUp : public CardActivity {
public:
    Handle<ParticleSystem> particleSystem;  ///< set in the template: its flash

    void Init(const Handle<PlayerController>& owner, const Handle<RovivuBase>& zombie) override;
    void MyUpdate(float seconds) override;
    void Behit(double shield, const Handle<RovivuBase>& attacker) override;
    void Despawn() override;

private:
    void Flash();

    Handle<PlayerController> player;
    float timeDelay = 0;  ///< until it may flash again
    bool isStunUsed = false;
};

}  // namespace QProject
