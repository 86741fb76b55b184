// How each kind of piece of the armoured vehicle breaks.

#include "battle/player/PlayerController.h"
#include "core/sound/SoundState.h"
#include "core/system/QSystem.h"
#include "data/UserData.h"
#include "engine/animation/Animator.h"
#include "engine/base/Random.h"
#include "engine/input/Input.h"
#include "engine/object/Describe.h"
#include "engine/physics/Body.h"
#include "engine/physics/Collider.h"
#include "engine/physics/Joint.h"
#include "engine/sound/SoundSource.h"
#include "engine/tween/Tween.h"
#include "zombies/kinds/special/HumveeComponent.h"

namespace QProject {

/// Smokes and burns more with each phase; in the end a wreck takes its place.
class HumveeBodyComponent : public HumveeComponent {
public:
    Handle<SceneObject> group_Eff_1, group_Eff_2, group_Eff_3, group_Eff_4;

    void SetPhaseDestroy(double hpThreshold) override {
        HumveeComponent::SetPhaseDestroy(hpThreshold);
        // The base call above has already moved the phase on, so these tests see the new one. They
        // also run when it stayed the same, and then switch the same effects on again.
        if (Current_DestroyPhase == 1) {
            group_Eff_3->setActive(true);
            group_Eff_1->setActive(true);
        }
        if (Current_DestroyPhase == 2) group_Eff_2->setActive(true);
        if (Current_DestroyPhase == 3) group_Eff_4->setActive(true);
    }
    void SetPhaseExplosion(const Vector3& explosionPos) override {
        HumveeComponent::SetPhaseExplosion(explosionPos);
        explosionEff->setActive(true);
        ShowBroken();
        if (col) col->setEnabled(false);
        // The blast goes to the wreck's own body and not to this piece, hence no BlowAway here.
        // The wreck therefore needs a Body.
        broken_Object->component<Body>()->explode(4000, explosionPos, 100, 2);
        if (audSource && IsSoundEffectOn()) audSource->play();
    }
};
DESCRIBE(HumveeBodyComponent, HumveeComponent) {
    FIELDS(group_Eff_1, group_Eff_2, group_Eff_3, group_Eff_4);
}

/// Base of those that only hits on themselves, and the end, take off.
class HumveeFitting : public HumveeComponent {
public:
    // The vehicle's health is ignored on purpose: the phase stays at 0, and a fitting comes off by
    // SetPhaseBehit or SetPhaseExplosion alone.
    void SetPhaseDestroy(double) override {}
    void SetPhaseExplosion(const Vector3& explosionPos) override {
        HumveeComponent::SetPhaseExplosion(explosionPos);
        BlowAway(300, explosionPos, 1);
    }
};

/// Sags on its hinges, then falls.
class HumveeDoorComponent : public HumveeFitting {
public:
    void SetPhaseBehit() override {
        HumveeComponent::SetPhaseBehit();
        // The force is drawn at the hit but used a quarter of a second later, when the door has
        // finished sagging. Only then is it made loose, because physics would otherwise pull at it
        // during the turn. Detection ends there too, whether or not canBe_Disable is set.
        const auto force = float(sharedRandom().range(5, 10));
        tweenLocalRotation(object(), {12, 12, 20}, 0.25f).onComplete([this, force] {
            StopDetecting();
            FallToGround();
            rgBody->push(object().forward() * force);
        });
    }
};
// Described directly under HumveeComponent, as HumveeFitting adds no fields and has no description
// of its own here.
DESCRIBE(HumveeDoorComponent, HumveeComponent) {}

class HumveeGlassComponent : public HumveeFitting {
public:
    void SetPhaseBehit() override {
        HumveeComponent::SetPhaseBehit();
        // The pane has to be loose before the push. The push is backwards along its own forward
        // axis, and each further hit repeats it.
        FallToGround();
        rgBody->push(object().forward() * -20, Push::Acceleration);
    }
};
DESCRIBE(HumveeGlassComponent, HumveeComponent) {}

/// Goes flat at the first hit.
class HumveeWheelComponent : public HumveeFitting {
public:
    void SetPhaseBehit() override {
        // The base call must come before isDestroyed is set, because it stops the detection only
        // for a piece that is not destroyed yet. With Max_BehitCount at 1 the first hit can still
        // do so.
        HumveeComponent::SetPhaseBehit();
        if (wheelCollider) wheelCollider->setRadius(0.3f);
        isDestroyed = true;
        ShowBroken();
    }
};
DESCRIBE(HumveeWheelComponent, HumveeComponent) {}

/// The bonnet flies open, then off.
class HumveeCapoComponent : public HumveeComponent {
public:
    void SetPhaseDestroy(double hpThreshold) override {
        HumveeComponent::SetPhaseDestroy(hpThreshold);
        // A later call in phase 2 blasts again as long as the hinge holds; without a hinge there
        // is no blast. In phase 1 the gravity flag serves as the memory: FallToGround turns it on,
        // so the push is given once.
        if (Current_DestroyPhase == 2) {
            if (Weaken(10)) BlowAway(1000, object().position(), 5);
        } else if (Current_DestroyPhase == 1 && !rgBody->usesGravity) {
            FallToGround();
            rgBody->push(object().up() * -800, Push::Acceleration);
        }
    }
    void SetPhaseExplosion(const Vector3& explosionPos) override {
        HumveeComponent::SetPhaseExplosion(explosionPos);
        // The answer is ignored here: the explosion throws the bonnet off even when the hinge is
        // already gone.
        Weaken(100);
        BlowAway(2000, explosionPos, 3);
    }

private:
    /// Its hinge, for the blast that follows. False when it has none left.
    bool Weaken(float breakForce) {
        if (col) col->setEnabled(true);
        // A joint gives way when the load on it exceeds this limit, so the limit has to be lowered
        // before BlowAway applies its force.
        if (hinge_Joint) hinge_Joint->breakForce = breakForce;
        return hinge_Joint && hinge_Joint->isEnabled();
    }
};
DESCRIBE(HumveeCapoComponent, HumveeComponent) {}

class HumveeAntenaComponent : public HumveeComponent {
public:
    void SetPhaseBehit() override {
        HumveeComponent::SetPhaseBehit();
        FallToGround();
        const Vector3 place = object().position();
        // The push points away from the player and grows with the distance: from 3 units away it
        // is 300, from 5 it is 500.
        rgBody->pushAt((place - PlayerController::GetPlayerPostion()) * 100, place, Push::Acceleration);
    }
};
DESCRIBE(HumveeAntenaComponent, HumveeComponent) {}

/// Once damaged it swings about.
class HumveeTurretComponent : public HumveeComponent {
public:
    void SetPhaseDestroy(double hpThreshold) override {
        HumveeComponent::SetPhaseDestroy(hpThreshold);
        // Runs on every call, even when the base found the threshold not reached, so the first
        // report of health already starts the swinging.
        if (animator) animator->setEnabled(true);
        object().setLayer(kLayerGround);
    }
    void SetPhaseExplosion(const Vector3& explosionPos) override {
        HumveeComponent::SetPhaseExplosion(explosionPos);
        // The animation is stopped before the blast, so that it doesn't work against the physics.
        if (animator) animator->setEnabled(false);
        BlowAway(400, explosionPos, 2);
    }
};
DESCRIBE(HumveeTurretComponent, HumveeComponent) {}

/// For trying out the bonnet's push: the space key gives it to any body.
class HumveeAddForce : public Component {
public:
    bool doneAddForce = false;
    Handle<Body> rgBody;

    void started() override { doneAddForce = false; }
    void step() override {
        if (!input().wentDown(Key::Space)) return;
        // Frees the body just as EnablePhysics does, then gives the push of the bonnet's first
        // phase. Each press repeats it.
        doneAddForce = rgBody->usesGravity = true;
        rgBody->setKinematic(false);
        rgBody->push(object().up() * -800, Push::Acceleration);
    }
};
DESCRIBE(HumveeAddForce, Component) {
    FIELDS(rgBody);
}

}  // namespace QProject
