#pragma once

#include "core/StateMachine.h"
#include "engine/object/Component.h"
#include "zombies/animation/managers/RovivuStateManager.h"
#include "zombies/body/RovivuPart.h"

namespace engine {
class Animator;
}

namespace QProject {

class OBThrowByRovivu;
class RovivuGiantSnake;
class RovivuPartDetectOnHit;

/// One head of the giant snake, with an animator of its own, which its state follows.
class RovivuGiantSnakeHead : public Component {
public:
    double hp = 0;      ///< its share of the snake's
    int knockback = 0;  ///< hits on its throat that this attack still stands
    OrderedMap<RovivuPart, Handle<RovivuPartDetectOnHit>> colliders;
    Handle<OBThrowByRovivu> poison;

    void BeginLife(RovivuGiantSnake& owner, double share, bool isOnlyShown);
    void SetState(RovivuState state);  ///< Idle rises, ClimbDown hides
    bool isReadyToAttack() const { return sm && sm->IsCurrentState(int(RovivuState::Idle)); }
    bool isAttacking() const { return sm && sm->IsCurrentState(int(RovivuState::Attack)); }
    void setAttack();
    void setBeHit() { Play("BeHit"); }
    void setDead();
    void OnHit(const std::string& attack);  ///< for its clips: "hit" or "poison"
    void UpdateSpeed();

    void frame() override;

private:
    void MakeParts();
    void RegisterStates();
    void UpdateState();
    void AttackState(Phase phase);
    void PreviewState(Phase phase);
    void Play(std::string_view trigger);
    void RandomAnim();
    void SetCanBeHit(bool canBeHit);
    Vector3 Throat() const;
    void ShootPoison();

    Handle<RovivuGiantSnake> snake;
    Handle<Animator> anim;
    Shared<StateMachine> sm;         ///< by `RovivuState`
    Handle<SceneObject> mark_point;  ///< on its throat while it attacks
    bool isPreview = false;
    bool isDying = false;
    float timer = 0;  ///< seconds to the next attack of one that is only shown
};

}  // namespace QProject
