/*
 * Flies one shot of a special ability from the player's camera to a zombie or to the ground, and
 * then removes itself. FireSpAb picks a target and launches; from there two tweens do the work.
 * The first slides an unseen marker from the aimed point to the target, and the second, renewed at
 * intervals, draws the bullet after the marker. A hit on the way, the marker's arrival or the loss
 * of player or bullet leads to End.
 */
#include "battle/player/abilities/ControlSkillBullet.h"

#include <algorithm>
#include <optional>

#include "battle/player/PlayerController.h"
#include "battle/player/abilities/SpAb.h"
#include "battle/shots/FastCollider.h"
#include "battle/weapons/ammunition/HandleKey.h"
#include "config/ConfigManager.h"
#include "config/effects/ConfigSkillSpAb.h"
#include "core/CDebug.h"
#include "core/sound/SoundManager.h"
#include "core/system/QSystem.h"
#include "core/util/QUtil.h"
#include "engine/base/Easing.h"
#include "engine/base/Format.h"
#include "engine/drawing/Camera.h"
#include "engine/object/Describe.h"
#include "engine/object/Layers.h"
#include "engine/object/World.h"
#include "engine/physics/Collider.h"
#include "engine/physics/Physics.h"
#include "engine/tween/Tween.h"
#include "skills/EffectPoolManager.h"
#include "zombies/pool/RovivuPoolManager.h"

namespace QProject {

void ControlSkillBullet::FireSpAb(const std::shared_ptr<SpAb>& ability,
                                  const Handle<PlayerController>& player) {
    playerController = player;
    spAb = ability;
    SoundManager::SkillFire(spAb);
    FindTarget();
    if (Launch()) return;
    // A shot that doesn't get off leaves no cooldown behind.
    spAb->timeCooldown = 0;
    End();
}

// Picks the nearest part in the cone that is farther away than rangeSkill, which is a lower bound
// here. With rangeSkill 5 and parts at 3, 8 and 12 metres, the one at 8 is taken. Distances count
// from the player, though the cone starts a metre in front of the camera.
void ControlSkillBullet::FindTarget() {
    constexpr float kFarthest = 1000;
    const SceneObject& player = playerController->object();
    const Vector3 start = playerController->mainCamera->object().position() + player.forward();
    const List<Handle<FastCollider>> parts = QSystem::instance()->RovivuPool()->GetActiveFastColliders();
    const List<FastColliderHit> hits = QUtil::GetColForShotGun(start, start + player.forward() * kFarthest,
                                                               parts, radius, angle, parts.size());
    fastTarget = nullptr;
    float nearest = kUnlimited;
    for (const FastColliderHit& hit : hits) {
        const float away = distance(player.position(), hit.collider->object().position());
        CDebug::LogWarning(format("magnitude {0} minmin {1} minRange {2}", away, nearest, rangeSkill));
        if (away <= rangeSkill || away >= nearest) continue;
        nearest = away;
        fastTarget = hit.collider;
    }
    if (fastTarget) CDebug::LogWarning(format("name {0}", fastTarget->object().name()));
}

/// False when the player aims at the sky, or the ability has no bullet.
bool ControlSkillBullet::Launch() {
    constexpr LayerMask kWalls = LayerMask(1) << kLayerGround;
    const SceneObject& eyes = playerController->mainCamera->object();
    const std::optional<RayHit> aim = physics().ray(eyes.position(), eyes.forward(), kUnlimited, kWalls);
    const std::string effect =
        Tables().configSkillSpAbEff()->GetSkillSpAbEff(spAb->skilltype, StepSkill::Step2);
    // Only once the aim has met the ground is a bullet taken from the pool, so a failed launch has
    // none to give back.
    bulletSkill = aim && !effect.empty() ? EffectPoolManager::SpawnEff(effect) : nullptr;
    if (!bulletSkill) return false;
    lastPos = eyes.position();
    bulletSkill->setPosition(lastPos);
    // Without a target the goal is the aimed point itself, and the marker stands still while the
    // tween only measures the time of flight.
    const Vector3 goal = fastTarget ? fastTarget->object().position() : aim->point;
    // The marker may have less far to go than the bullet, which must arrive all the same.
    const float length = std::max(distance(aim->point, goal), distance(lastPos, goal));
    tweener2 = tweenBetween(this, aim->point, goal, length / playerController->speedSkill,
                            [this](const Vector3& point) { marker = point; })
                   .ease(Easing::Linear)
                   .onStep([this] { OnUpdateParam1(); })
                   .onComplete([this] { OnComplete1(); });
    return true;
}

// Runs at each step of the marker's tween, but does its work at every tenth. Nothing here moves
// the bullet before the first of these.
void ControlSkillBullet::OnUpdateParam1() {
    constexpr int kMovesForOneTest = 10;
    if (!playerController || !bulletSkill) return End();
    if (++fame < kMovesForOneTest) return;
    fame = 0;
    const Vector3 place = bulletSkill->position();
    // The test covers the whole stretch since the last one, so the steps in between leave no gap
    // in the path.
    if (playerController->UseSpAbCallBack(spAb, lastPos, place)) {
        SoundManager::SkillHit(spAb->skilltype);
        return End();
    }
    lastPos = place;
    // The old pull has to stop first, or two tweens would move the bullet at once. The new one
    // aims at the place the marker has reached by now.
    tweener3.stop();
    const float length = distance(marker, fastTarget ? fastTarget->object().position() : place);
    tweener3 = tweenPosition(bulletSkill, marker, length / playerController->speedSkill).ease(Easing::Linear);
}

void ControlSkillBullet::OnComplete1() {
    // The marker has arrived without a hit on the way, so the ability takes effect at that point
    // with no zombie given.
    if (playerController && bulletSkill) spAb->OnFirstHit(playerController, nullptr, marker, false);
    End();
}

void ControlSkillBullet::End() {
    // The tweens stop first because their callbacks use this component, which is destroyed below.
    tweener2.stop();
    tweener3.stop();
    // The bullet belongs to the effect pool and goes back there, while the component's own object
    // is destroyed. Clearing the handle keeps a further call from returning the bullet twice.
    if (bulletSkill) EffectPoolManager::DeSpawnEff(bulletSkill);
    bulletSkill = nullptr;
    destroy(Handle<SceneObject>(object()));
}

DESCRIBE(ControlSkillBullet, Component) {}

}  // namespace QProject
