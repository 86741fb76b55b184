#pragma once

#include "engine/routine/Routine.h"
#include "meta/cards/CardActivity.h"

namespace engine {
class BoxCollider;
class ParticleSystem;
class SoundClip;
class TrailRenderer;
}  // namespace engine

namespace QProject {

class ObliqueThrowing;

/// A bomb that is thrown where the nearest zombie will be, and then works there for `Output1` seconds.
class ThrownCardActivity : public CardActivity {
public:
    // Set in the template.
    Handle<QProject::ObliqueThrowing> ObliqueThrowing;  ///< on the bomb
    Handle<TrailRenderer> Trail;
    Handle<SceneObject> Explosive;
    Handle<SoundSource> FireSource;  ///< of the throw

    void Init(const Handle<PlayerController>& owner, const Handle<RovivuBase>& zombie) override;
    void MyUpdate(float seconds) override;
    void Despawn() override;

protected:
    virtual void Land() = 0;

    Handle<PlayerController> player;
    bool isFlying = false;
};

/// Holds the zombies around it, and hurts them by `Output0`.
class CardActivity_GravityField : public ThrownCardActivity {
public:
    float Radius = 0;  ///< set in the template

protected:
    void Land() override;
};

/// A wall of fire that hurts by `Output0`, again and again, whoever is in it.
class CardActivity_FireWall : public ThrownCardActivity {
public:
    /// Those who burn on from the awakened card, whichever wall has lit them.
    static List<Handle<RovivuBase>>& FireWallAwakenAffected();

    // Set in the template. `Target` is the bomb, `Owner` the wall.
    List<Handle<SoundClip>> audioClips;  ///< while it burns, and as it dies down
    float Interval = 0.25f;              ///< seconds
    Handle<BoxCollider> MyCollider;      ///< what burns
    Handle<SceneObject> Rocket;          ///< the bomb's body

    void Init(const Handle<PlayerController>& owner, const Handle<RovivuBase>& zombie) override;
    void MyUpdate(float seconds) override;
    void Despawn() override;

protected:
    void Land() override;

private:
    struct Lit {
        List<Handle<RovivuBase>> zombies;
    };

    void Burn();
    bool IsInWall(const Vector3& point) const;
    Routine PlayBurning();

    float counter = 0;  ///< until it hurts again
    RoutineHandle sound;
};

}  // namespace QProject
