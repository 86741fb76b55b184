#pragma once

#include "zombies/kinds/animals/AnimalShot.h"
#include "zombies/normal/RovivuSpecialNew.h"

namespace engine {
class LineRenderer;
}

namespace QProject {

/// It hurts when it arrives.
class SpiderWeb : public AnimalShot {
public:
    float Speed = 100;
    float subDistance = 0;  ///< by which it flies past its target

    void Play(RovivuBase& spider, const Handle<SceneObject>& target);

private:
    void Arrive() override;
};

/// Walks into range and shoots webs. One of level 2 that walks on a ceiling then goes down and up on a
/// thread.
class RovivuSpider : public RovivuSpecialNew {
public:
    enum class MyState { None, OnNavmesh, Hanging };

    // Authored.
    Handle<SpiderWeb> spiderWeb;
    float HangingLength = 0;
    Handle<LineRenderer> spiderSilk;  ///< the thread

    MyState myState = MyState::None;
    Vector3 StartHangingPos, EndHangingPos;  ///< top and bottom; zero before the first drop
    bool isDown = false;                     ///< this move's way

    std::string animatorPath() const override { return AnimatorPathOf("Spider"); }
    bool StartAction(int zombieId, AppearanceType appType, const Vector3& pos, int spawnPoint,
                     float rovivuRotate) override;
    void frame() override;
    Vector3 GetDestination() override;
    void UpdateDestination() override;
    void UpdateLookAtTarget(bool isAttackObjectInteraction, float counter, bool skipY) override;
    void UpdateRotation() override {}
    void AttackObstacle(const Handle<ObstacleBase>&) override {}

    void ActiveEffectAttackDone();  ///< shoots
    void AttackDone() override;
    float StartHanging();  ///< one move on the thread; the seconds that it takes
    void Hanging(float elapsed, float total);

    void PushBack(const Vector3& dir, float metres) override;
    bool CanThrowUp() override { return false; }
    void Dead(RovivuPart part, AnimSkill skill, AnimStrength strength, Skill_Type skillType) override;
    void MakeRagdoll(const Vector3&, const Vector3&) override {}
    Routine ApplyRagdolWithDuration(RagdollBoneType, float) override { co_await nextFrame(); }

    using RovivuSpecialNew::AttackDone;
    using RovivuSpecialNew::Dead;

private:
    void SetMyState(MyState state);
    bool HasRoomToHang() const;
    void Collapse();
};

}  // namespace QProject
