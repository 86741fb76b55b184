#pragma once

#include "engine/math/Curve.h"
#include "meta/cards/CardActivity.h"

namespace engine {
class LineRenderer;
class ParticleSystem;
}  // namespace engine

namespace QProject {

/// A beam from the player to a zombie, which swells and fades.
class ReflectRovivu : public Component {
public:
    // Set in the template.
    Handle<ParticleSystem> muzzle, Hit;
    Curve curve;  ///< of its width
    List<Handle<LineRenderer>> Lines;
    float speed = 5;  ///< along the curve

    List<float> widths;  ///< of the lines as authored; copies take them along

    void Init(const Handle<RovivuBase>& aim, const Vector3& from, RovivuPart aimedPart);
    void created() override;
    void frame() override;

private:
    void Follow();

    Handle<RovivuBase> zombie;
    RovivuPart part = RovivuPart::None;
    float counter = 0;
};

/// Beams answer an attacker and hurt it by `Output0`; outside of raids they never kill.
class CardActivity_ReflectRovivu : public CardActivity {
public:
    List<Handle<ReflectRovivu>> ListReflectRovivu;  ///< set in the template; the first is copied

    void Init(const Handle<PlayerController>& owner, const Handle<RovivuBase>& attacker) override;
    void MyUpdate(float seconds) override;

private:
    void StartBeam();
    void Reflect();

    Handle<PlayerController> player;
    Handle<RovivuBase> zombie;
    int time = 0;  ///< beams that are left
    float counter = 0, delay = 0.25f;
};

}  // namespace QProject
