/*
 * Drives a deer through the states of its animator, first calm, then angry. When calm it stands,
 * walks or patrols between two points; when angry it rages, then crouches and bounds, and strikes
 * at the end. For a bound the agent runs ahead in one state and the body catches up with it in the
 * next, so the two may be apart until the blow brings them together. The states hand over to each
 * other through the animator's parameters, some of which are set in one state and cleared in
 * another.
 */
#include "battle/player/CameraAnim.h"
#include "battle/player/PlayerController.h"
#include "core/definitions/EffectID.h"
#include "core/definitions/QAnimParam.h"
#include "core/sound/SoundManager.h"
#include "core/system/QSystem.h"
#include "core/system/SystemState.h"
#include "engine/base/Random.h"
#include "engine/math/SmoothDamp.h"
#include "engine/navigation/NavAgent.h"
#include "engine/navigation/Navigation.h"
#include "engine/object/Describe.h"
#include "engine/physics/Physics.h"
#include "zombies/kinds/animals/AnimalStates.h"
#include "zombies/kinds/animals/RovivuDeer.h"

namespace QProject {

/// Base of those in which its agent runs.
class DeerAgentState : public StateOf<RovivuDeer> {
protected:
    void ReleaseAgent() const {
        zombie->SetAgentEnable(true);
        zombie->SetAgentIsStopped(false);
    }
    void Leave(Animator&, const StateInfo&, int) override { zombie->SetAgentIsStopped(true); }
};

// --- Calm -------------------------------------------------------------------------------------------------

/// So that a herd doesn't chew in step.
class OnRandomOffsetEatGrass : public ZombieState {
    Moment ends;

    void Enter(Animator&, const StateInfo&, int) override { ends.Reset(0.9f); }
    void Update(Animator& animator, const StateInfo& state, int layer) override {
        // A deer with a way point, or one that creeps out, is left to the controller's own
        // transitions.
        if (!ends.Comes(state) || animator.getBool(QAnimParam::HaveWayPoint)) return;
        if (animator.getInt(QAnimParam::AppearType) == int(AppearanceType::CreepOut)) return;
        animator.crossFade("EatGrass", 0.1f, layer, gameRandom().range(0.0f, 0.5f));
    }
};
DESCRIBE(OnRandomOffsetEatGrass, ZombieState) {}

/// It stands, and its agent waits with it.
class OnDeerAgentUpdate : public StateOf<RovivuDeer> {
    void Update(Animator& animator, const StateInfo&, int layer) override {
        if (!animator.isInTransition(layer)) Own().AgentUpdate();
    }
};
DESCRIBE(OnDeerAgentUpdate, ZombieState) {}

class OnDeerWalk : public DeerAgentState {
    void Enter(Animator&, const StateInfo&, int) override {
        ReleaseAgent();
        SoundManager::RovivuBeginMove(zombie, zombie->rovivuModel);
    }
    void Update(Animator& animator, const StateInfo&, int layer) override {
        animator.setFloat(QAnimParam::AnimMoveMultiplier, zombie->animSpeed);
        // While clips blend, only the pace of the legs is kept up; agent and body wait for the
        // walk proper.
        if (animator.isInTransition(layer)) return;
        Own().SetWalkSpeed();
        zombie->UpdateDestination();
        Own().ForcedUpdateTransformToAgent();
    }
    void Leave(Animator& animator, const StateInfo& state, int layer) override {
        // This override replaces the base's Leave, so the agent would run on without this call.
        DeerAgentState::Leave(animator, state, layer);
        SoundManager::RovivuStopMove(zombie);
    }
};
DESCRIBE(OnDeerWalk, ZombieState) {}

/// To one of two points beside the place of its first patrol, each in turn.
class OnDeerPatrol : public DeerAgentState {
    int life = -1;  ///< for which the points were found
    Vector3 patrolpos1, patrolpos2;
    bool patrolright = false, endPatrol = false;

    // Looks for free room to both sides, a metre above the feet. The line across starts 3.5 to
    // each side and shrinks by 0.5 while ground is in its way, down to 0.5 at the least. The
    // points then lie 0.75 inside its ends: with all free, 2.75 to the right and to the left.
    void FindPoints() {
        constexpr float kNarrower = 0.5f, kMargin = 0.75f, kGroundWithin = 1.5f;
        const Vector3 orginalPos = zombie->object().position() + Vector3::up(),
                      right = zombie->object().right();
        float half = 3.5f;
        while (half > kNarrower &&
               physics().line(orginalPos + right * half, orginalPos - right * half, maskOf({kLayerGround}))) {
            half -= kNarrower;
        }
        const auto grounded = [&](const Vector3& point) {
            const auto ground = navigation().nearestPoint(point, kGroundWithin, areaNamed("Humanoid"));
            // With no mesh near, the point goes back down by the metre that it was raised.
            return ground.value_or(point + Vector3::down());
        };
        patrolpos1 = grounded(orginalPos + right * (half - kMargin));
        patrolpos2 = grounded(orginalPos - right * (half - kMargin));
    }

    void Enter(Animator&, const StateInfo&, int) override {
        endPatrol = false;
        ReleaseAgent();
        Own().SetWalkSpeed();
        zombie->NewAgent->acceleration = 0.5f;
        // The state outlives the zombie's life, so a new uuid calls for new points. Within one
        // life they stay, even if the deer now stands elsewhere.
        if (life != zombie->uuid) {
            life = zombie->uuid;
            FindPoints();
            patrolright = gameRandom().below(100) < 50;
        }
        zombie->NewAgent->setDestination(patrolright ? patrolpos1 : patrolpos2);
        // Flipped for the next patrol; only the first side of a life is left to chance.
        patrolright = !patrolright;
    }
    void Update(Animator& animator, const StateInfo&, int) override {
        constexpr float kArrived = 0.1f;
        if (endPatrol) return;
        NavAgent& agent = *zombie->NewAgent;  // so calm that by itself it would take seconds to slow down
        agent.speed = zombie->Pace();
        // Lowering the speed alone would leave the agent gliding, so its velocity is cut too: at 3
        // with a speed of 1 it becomes 1 in the same direction.
        if (agent.velocity.length() > agent.speed) agent.velocity = agent.velocity.normalized() * agent.speed;
        Own().ForcedUpdateTransformToAgent();
        // The body's distance counts here, not the agent's.
        if (distance(zombie->object().position(), zombie->NewAgent->destination()) >= kArrived) return;
        animator.setTrigger("EatGrass");
        zombie->PlaySound3D(EffectID::deerEatGrass, 0, 0, 0.5f);
        // Ends the work of this state until it is entered again, so trigger and sound come once
        // for each patrol.
        endPatrol = true;
    }
};
DESCRIBE(OnDeerPatrol, ZombieState) {}

// --- Angry ------------------------------------------------------------------------------------------------

/// The rage before a charge; other kinds may use it too.
class OnAngry : public ZombieState {
public:
    float angrytime = 3;

private:
    float left = 0;  ///< seconds
    bool startmove = false;

    void Enter(Animator& animator, const StateInfo&, int) override {
        zombie->SetAgentIsStopped(true);
        // The locks last as long as this state, and Leave takes them off. InAngry stays on beyond
        // it, until OnDeerSpecialAttack is left.
        SetFlags(animator, {QAnimParam::InAngry, QAnimParam::IsLockBehit, QAnimParam::IsLockBehitSkill},
                 true);
        // Drops a flinch that was asked for just before the rage.
        SetFlags(animator, {QAnimParam::IsBehit, QAnimParam::IsBehitSkill}, false);
        startmove = false;
        left = angrytime;
        const Handle<RovivuDeer> deer = zombie.as<RovivuDeer>();
        // Other kinds need only the flags and the time; what follows is for deer.
        if (!deer) return;
        deer->SetWayPoint(nullptr);
        deer->PlaySound3D(EffectID::deerCharge, 0, 0.5f, 0.5f);
        deer->EnableEyes(true);
    }
    void Update(Animator& animator, const StateInfo&, int) override {
        constexpr float kHeadStart = 0.25f;  // of a deer's agent
        left -= zombie->OwnDeltaTime();
        // With an angrytime of 3 the agent sets off after about 2.75 s, while the body still
        // rages. startmove makes this happen once.
        if (!startmove && left < kHeadStart && zombie.as<RovivuDeer>()) {
            startmove = true;
            zombie->SetAgentEnable(true);
            zombie->SetAgentIsStopped(false);
        }
        if (left < 0) animator.setBool(QAnimParam::HaveAngry, true);
    }
    void Leave(Animator& animator, const StateInfo&, int) override {
        SetFlags(animator, {QAnimParam::IsBehit, QAnimParam::IsLockBehit, QAnimParam::IsLockBehitSkill},
                 false);
    }
};
DESCRIBE(OnAngry, ZombieState) {
    FIELDS(angrytime);
}

/// It crouches, while its agent runs to where it will land.
class OnDeerReleaseAgent : public DeerAgentState {
    void Enter(Animator&, const StateInfo&, int) override {
        Own().AgentUpdate();
        ReleaseAgent();
        // The path has to be made first, as the next line takes its destination from it.
        Own().GenZigZagPath();
        Own().ForcedUpdateGetNextZigZagPointDestination();
    }
    void Update(Animator&, const StateInfo&, int) override {
        zombie->CheckRangeAttack();
        // The agent is already on its way, so its heading tells where the bound will go.
        zombie->desRot = zombie->NewAgent->object().rotation();
    }
};
DESCRIBE(OnDeerReleaseAgent, ZombieState) {}

/// It bounds after that.
class OnDeerJump : public ZombieState {
    Vector3 velocity;

    void Enter(Animator&, const StateInfo&, int) override {
        // Left over from the last bound, the velocity would throw the body off at the start of
        // this one.
        velocity = {};
        zombie->PlaySound3D(EffectID::deerJump, 0, 0.5f, 0.5f);
    }
    void Update(Animator& animator, const StateInfo&, int layer) override {
        constexpr float kSeconds = 0.2f;
        animator.setFloat(QAnimParam::AnimMoveMultiplier, zombie->animSpeed);
        const float delta = zombie->OwnDeltaTime();
        // Without time passed there is no step to smooth, as when the zombie's time stands still.
        if (animator.isInTransition(layer) || delta <= 0) return;
        SceneObject& body = animator.object();
        // Read anew in each update, so the body still lands right if the agent moves on.
        const Vector3 landing = zombie->NewAgent->object().position();
        body.setPosition(smoothDamp(body.position(), landing, velocity, kSeconds, delta));
    }
};
DESCRIBE(OnDeerJump, ZombieState) {}

/// The blow at the end of its first charge.
class OnDeerSpecialAttack : public ZombieState {
public:
    float triggerdamagenormaltime = 0.37f;

private:
    Moment strikes;

    void Enter(Animator& animator, const StateInfo&, int) override {
        strikes.Reset(triggerdamagenormaltime);
        zombie->SetAgentIsStopped(true);
        // Brings the agent back to the body after the bounds, once it has been stopped; else it
        // would stay where it had run ahead.
        zombie->NewAgent->object().setPosition(animator.object().position());
        SoundManager::PlayAudio2D(EffectID::deerSpecialAttack);
    }
    void Update(Animator&, const StateInfo& state, int) override {
        // The blow falls at this moment of the clip, not when the state begins. The camera shakes
        // with it whether or not anybody was hit.
        if (!strikes.Comes(state)) return;
        zombie->AttackDone();
        const Handle<PlayerController> player = QSystem::instance()->state.player;
        if (player && player->cameraAnim) player->cameraAnim->PlayCamAnim(CameraAnim::PosCamAnim::BossCenter);
    }
    void Leave(Animator& animator, const StateInfo&, int) override {
        SetFlags(animator, {QAnimParam::HaveSpecialAttack, QAnimParam::InAngry}, false);
    }
};
DESCRIBE(OnDeerSpecialAttack, ZombieState) {
    FIELDS(triggerdamagenormaltime);
}

}  // namespace QProject
