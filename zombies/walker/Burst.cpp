/*
 * These are separate steps from which an exploding zombie's end is put together; they keep no
 * state of their own and work on the zombie passed in. Prepare fills the pool from which Show
 * later takes its copy, and both damage steps measure from where the zombie stands. Order matters
 * for HurtZombies: it passes over whatever is no longer living, so after CountAsDead the exploding
 * zombie is not hit by its own blow.
 */
#include "zombies/walker/Burst.h"

#include "battle/Gameplay.h"
#include "battle/player/PlayerController.h"
#include "core/TimeScaleManager.h"
#include "core/system/QSystem.h"
#include "core/system/SystemState.h"
#include "engine/drawing/ParticleSystem.h"
#include "engine/physics/Collider.h"
#include "skills/EffectPoolManager.h"
#include "ui/dialogs/GuiManager.h"
#include "zombies/RovivuBase.h"
#include "zombies/body/RovivuPartDetectOnHit.h"
#include "zombies/pool/RovivuPoolManager.h"

namespace QProject {

void Burst::Prepare(std::string_view effect) {
    constexpr int kCopies = 5;
    if (!effect.empty()) EffectPoolManager::InitOneTime(effect, kCopies);
}

// Answers null for an empty path, or when the pool gives nothing, so a caller must check before
// using the result.
Handle<SceneObject> Burst::Show(const RovivuBase& zombie, std::string_view effect, float scale) {
    const Handle<SceneObject> shown = effect.empty() ? nullptr : EffectPoolManager::SpawnEff(effect);
    if (!shown) return nullptr;
    shown->setPosition(zombie.object().position());
    shown->setLocalScale(Vector3::one() * scale);
    playParticles(shown);
    return shown;
}

void Burst::CountAsDead(RovivuBase& zombie) {
    if (zombie.isDeadAlready) return;
    if (zombie.colliderZb) zombie.colliderZb->setEnabled(false);
    zombie.livingState = RovivuLivingState::ROVIVU_DYING;
    zombie.timeDead = TimeScaleManager::ScaledTime();
    // Set before the battle is told, so that a call coming back here from there returns at once.
    zombie.isDeadAlready = true;
    if (const Handle<Gameplay> battle = Gameplay::instance()) {
        battle->ReallyDead(&zombie);
        battle->RovivuDead(&zombie);
    }
}

void Burst::HurtTarget(RovivuBase& zombie, float range) {
    if (!zombie.targetPlayer || distance(zombie.object().position(), zombie.GetTargetPosition()) > range)
        return;
    zombie.targetPlayer->BeHit(zombie.damage, zombie.ROVIVU_TYPE(), &zombie, false);
}

void Burst::HurtZombies(const RovivuBase& zombie, float range, double blow) {
    constexpr float kRagdollForce = 1;
    QSystem& system = *QSystem::instance();
    const Vector3 center = zombie.object().position();
    const List<Handle<RovivuBase>> all = system.RovivuPool()->zombiesSpawned;  // kills shorten the list
    for (const Handle<RovivuBase>& other : all) {
        // An earlier blow in this loop may have killed a later entry of the copy, so each is
        // checked when its turn comes.
        if (!other || other->livingState != RovivuLivingState::ROVIVU_LIVING || other->isDead()) continue;
        if (distance(other->object().position(), center) >= range) continue;
        // Taken before the blow, so that the number appears where the head was when it was hit.
        const Vector3 head = (other->headPart ? other->headPart->object() : other->object()).position();
        other->BeHitWithoutAnim(system.state.player, blow, kRagdollForce);
        GuiManager::ShowDamage(blow, DamageType::DeathRose, head);
    }
}

}  // namespace QProject
