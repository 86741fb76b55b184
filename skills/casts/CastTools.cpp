/*
 * Small helpers shared by the skills: choosing a row or a target, building and dealing hits,
 * showing pooled effects, and moving things along an arc. Apart from the arc's own numbers they
 * keep no state.
 */
#include "skills/casts/CastTools.h"

#include "battle/player/CameraAnim.h"
#include "battle/player/PlayerController.h"
#include "battle/weapons/GunController.h"
#include "core/CDebug.h"
#include "core/system/QSystem.h"
#include "core/system/SystemState.h"
#include "engine/base/Format.h"
#include "engine/base/Random.h"
#include "engine/pool/Pool.h"
#include "skills/frame/SpawnedTools.h"
#include "ui/dialogs/GuiManager.h"
#include "zombies/RovivuBase.h"

namespace QProject::Casts {

int RowFor(const PlayerController& player, int row) {
    return player.IsRelatingToMain() ? row : 0;
}

Handle<RovivuBase> RandomLivingRovivu() {
    const RovivuList living = Spawned::Living();
    return living.empty() ? nullptr : living[gameRandom().below(living.size())];
}

void HitAndTellUnlessImmune(RovivuBase& zombie, const BulletDamage& hit) {
    // Immune zombies are sent the hit too; immunity decides here just whether the number appears.
    zombie.BeHit(hit);
    if (!zombie.isImmune())
        GuiManager::ShowDamage(hit.damage, hit.damageType, HeadOf(zombie), false, false, &zombie);
}

BulletDamage BlowFrom(const Handle<PlayerController>& player, const Handle<RovivuBase>& zombie, double damage,
                      DamageType type) {
    constexpr float kRagdollForce = 10000;
    BulletDamage hit = SkillHitOn(*zombie, player, damage, type);
    hit.dir = (Spawned::AimPointOf(zombie) - player->object().position()).normalized();
    hit.skillRagdollForce = kRagdollForce;
    return hit;
}

Handle<SceneObject> ShowFor(GunController& gun, const Handle<SceneObject>& effect, const Vector3& place,
                            float seconds) {
    const Handle<SceneObject> copy = gun.PoolSpawn(effect, place);
    // The copy returns to the pool by itself, so a caller should not hold on to it for longer than
    // `seconds`.
    if (copy) gun.spawnPool->giveBackAfter(copy, seconds);
    return copy;
}

Vector3 GunPlace(const GunController& gun) {
    return gun.gunModel ? gun.gunModel->position() : gun.object().position();
}

void JoltMainCamera() {
    const Handle<PlayerController> main = QSystem::instance()->state.player;
    if (main && main->cameraAnim) main->cameraAnim->PlayCamAnim(CameraAnim::PosCamAnim::GrenadesExplosion);
}

void LogStates(StateMachine& states, const std::string& name) {
    // The name is captured by value because the listener outlives this call.
    states.OnStateChanged.add(states.Owner, [name](StateMachine& sm) {
        CDebug::LogC(format(" {0} cur: {1} prev: {2}", name, sm.cur_state, sm.prev_state));
    });
}

void ArcFlight::Start(SceneObject& flyer, const Vector3& goal, float speed, float bend, bool toLeft) {
    constexpr float kLeft = 90, kRight = 270, kSpread = 30;  // degrees of roll
    const float way = distance(flyer.position(), goal);
    // Over 10 units at speed 5 with a bend of 0.09, the flight lasts 2 s and swings out by up to
    // 0.9 where the curve gives 1.
    duration = way / speed;
    timeMove = 0;
    height = way * bend;
    flyer.lookAt(goal);
    // The roll tips the flyer's up axis sideways, to 60-120 degrees or 240-300, so that the view's
    // local height in Move becomes a swing to the side.
    flyer.turn({0, 0, (toLeft ? kLeft : kRight) + sharedRandom().range(-kSpread, kSpread)});
}

// Arrives must be called first in each step, since it advances `timeMove`. The flyer keeps to the
// straight line; only the view leaves it.
void ArcFlight::Move(SceneObject& flyer, SceneObject& view, const Curve& curve, float way) const {
    view.setLocalPosition({0, curve.evaluate(timeMove / duration) * height, 0});
    flyer.setPosition(flyer.position() + flyer.forward() * way);
}

}  // namespace QProject::Casts
