#pragma once

#include "meta/cards/CardActivity.h"

namespace engine {
class ParticleSystem;
class TrailRenderer;
}  // namespace engine

namespace QProject {

class CardActivity_ElectricShot;

/// An arc that flies to a zombie and shakes it for a while.
class ElectricShot : public Component {
public:
    enum class MyState { None, Move, StunTarget, Done };

    // Set in the template.
    Handle<ParticleSystem> Par;
    Handle<TrailRenderer> Trail;
    float Speed = 0;

    MyState myState = MyState::None;

    /// One that `spreads` tells its effect when it has arrived.
    void Init(CardActivity_ElectricShot& effect, const Handle<RovivuBase>& zombie, const Vector3& from,
              RovivuPart part, float stunSeconds, bool spreads);
    bool IsDone() const { return myState == MyState::Done; }
    void frame() override;

private:
    void Shake();

    Handle<CardActivity_ElectricShot> owner;
    Handle<RovivuBase> rovivuBase;
    RovivuPart TargetPart = RovivuPart::None;
    float Counter = 0;  ///< seconds of stun left
    bool isSpreading = false;
};

/// An arc stuns the zombie for `Output0` seconds and leaps on to others near it, `Output1` in all.
class CardActivity_ElectricShot : public CardActivity {
public:
    // Set in the template.
    List<Handle<ElectricShot>> ListElectricShot;  ///< the first is copied when more are needed
    float Range = 5;

    List<Handle<RovivuBase>> affected;

    void Init(const Handle<PlayerController>& player, const Handle<RovivuBase>& zombie) override;
    void Spread();
    void MyUpdate(float seconds) override;

private:
    void HideArcs();

    float curRange = 0;
    double maxRovivus = 0;
};

}  // namespace QProject
