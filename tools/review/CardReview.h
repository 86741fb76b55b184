#pragma once

#include "core/Game.h"
#include "engine/math/Curve.h"
#include "engine/math/Vector3.h"
#include "engine/object/Component.h"

namespace engine {
class LineRenderer;
class ParticleSystem;
class TrailRenderer;
}  // namespace engine

namespace QProject {

class ObliqueThrowing;

/// The look of a card's effect, played on the review stage.
class CardReview : public Component {
public:
    virtual void Play(SceneObject& from, const Vector3& to);
};

/// One that is thrown, and bursts where it lands.
class CardReviewThrown : public CardReview {
public:
    enum class MyState : std::int32_t { None = 0, MoveObject = 1, Explode = 2 };

    // Set in the scene.
    Handle<ObliqueThrowing> obliqueThrowing;
    Handle<SceneObject> model, explosive;  ///< what is thrown, and the burst
    List<Handle<ParticleSystem>> particleSystems;
    MyState myState = MyState::None;

    void Play(SceneObject& from, const Vector3& to) override;
    void frame() override;

protected:
    virtual void Land();
};

/// Leaves a wall of fire.
class CardReviewFireWall : public CardReviewThrown {
public:
    Handle<SceneObject> firewall;

    void Play(SceneObject& from, const Vector3& to) override;

protected:
    void Land() override;
};

class CardReviewGravityField : public CardReviewThrown {
public:
    Handle<TrailRenderer> trailRenderer;  ///< of what is thrown

    void Play(SceneObject& from, const Vector3& to) override;
};

/// Beams that hit at once, and fade.
class CardReviewSpike : public CardReview {
public:
    // Set in the scene.
    Handle<ParticleSystem> muzzle, Hit;
    Curve curve;  ///< the beams' width over the time
    List<Handle<LineRenderer>> Lines;
    float speed = 5;             ///< of that curve
    Vector3 alpha{0, 0.12f, 0};  ///< from the target's place to where they hit

    void Play(SceneObject& from, const Vector3& to) override;
    void created() override;
    void frame() override;

private:
    void ShowWidth();

    List<float> widthMultipliers;  ///< as the scene has them
    Handle<SceneObject> from;      ///< where they come from
    float counter = 0;
};

}  // namespace QProject
