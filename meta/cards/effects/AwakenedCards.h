#pragma once

#include "meta/cards/CardActivity.h"

namespace QProject {

/// A blast when the shield breaks: `Output1` hurts all within `Output0`.
class CardAwakenActivity_BodyShield : public CardAwakenActivity {
public:
    Handle<SceneObject> Owner;  ///< set in the template: the blast

    void Init(const Handle<PlayerController>& player, const Handle<RovivuBase>& zombie) override;
};

/// For `Output1` seconds the player dodges by the chance `Output0`.
class CardAwakenActivity_Dodged : public CardAwakenActivity {
public:
    void Init(const Handle<PlayerController>&, const Handle<RovivuBase>&) override {
        TimeLive = CurTimeLive = float(Output1);
    }
};

/// The gravity field kills a zombie for which this starts.
class CardAwakenActivity_GravityField : public CardAwakenActivity {};

/// Stuns all within `Output0` of the revived player for `Output1` seconds.
class CardAwakenActivity_Revival : public CardAwakenActivity {
public:
    void Init(const Handle<PlayerController>& player, const Handle<RovivuBase>& zombie) override;
};

/// The same when the shield breaks, which is then whole again.
class CardAwakenActivity_ShieldUp : public CardAwakenActivity {
public:
    Handle<SceneObject> Owner;  ///< set in the template: the mark on the ground

    void Init(const Handle<PlayerController>& player, const Handle<RovivuBase>& zombie) override;
    void Despawn() override;
};

/// Acts each time that an interval has passed.
class TickingCardAwakenActivity : public CardAwakenActivity {
public:
    void Init(const Handle<PlayerController>& owner, const Handle<RovivuBase>& aim) override;
    void MyUpdate(float seconds) override;

protected:
    virtual double Interval() const = 0;  ///< seconds
    virtual void Tick() = 0;

    Handle<PlayerController> player;
    Handle<RovivuBase> zombie;

private:
    double counter = 0;
};

/// Kills a zombie that a blast has hurt, and blows it up in its turn.
class CardAwakenActivity_ExplosiveHead : public TickingCardAwakenActivity {
protected:
    double Interval() const override { return 0.5; }
    void Tick() override;
};

/// Burns a zombie by `Output0` every `Output1` seconds, until it dies.
class CardAwakenActivity_FireWall : public TickingCardAwakenActivity {
public:
    Handle<SceneObject> Target;  ///< set in the template: the flames

    void Init(const Handle<PlayerController>& owner, const Handle<RovivuBase>& aim) override;
    void Despawn() override;

protected:
    double Interval() const override { return Output1; }
    void Tick() override;
};

/// Heals `Output1` every `Output0` seconds, for the whole battle.
class CardAwakenActivity_HealHP : public TickingCardAwakenActivity {
public:
    void Init(const Handle<PlayerController>& owner, const Handle<RovivuBase>& aim) override;

protected:
    double Interval() const override { return Output0; }
    void Tick() override;
};

/// `Output0` more rockets follow the first.
class CardAwakenActivity_UltraRocket : public TickingCardAwakenActivity {
protected:
    double Interval() const override { return 0.25; }
    void Tick() override;
};

}  // namespace QProject
