/*
 * Finds the zombies that card effects may reach and applies what those effects do. The queries
 * build on each other: Spawned() copies the pool's list, Affectable() filters it, and Within() and
 * NearestInView() narrow it further. Hit() adds a flinch and the cards' multiplier to Hurt(),
 * while Kill() goes to the zombie directly. Hurt() and Hit() need a zombie that isn't null.
 */
#include "meta/cards/effects/CardTargets.h"

#include <limits>

#include "battle/player/PlayerController.h"
#include "battle/shots/FastCollider.h"
#include "core/definitions/DamageType.h"
#include "core/system/QSystem.h"
#include "engine/drawing/Camera.h"
#include "engine/object/SceneObject.h"
#include "meta/cards/CardSystemController.h"
#include "ui/dialogs/GuiManager.h"
#include "zombies/RovivuBase.h"
#include "zombies/body/RovivuPartDetectOnHit.h"
#include "zombies/pool/RovivuPoolManager.h"

namespace QProject {

CardTargets::Rovivus CardTargets::Spawned() {
    const Handle<RovivuPoolManager> pool = QSystem::instance()->RovivuPool();
    // Empty when there is no pool. Null handles are dropped next, so callers can use the entries
    // without asking.
    Rovivus zombies = pool ? pool->zombiesSpawned : Rovivus();
    zombies.removeWhere([](const Handle<RovivuBase>& zombie) { return !zombie; });
    return zombies;
}

bool CardTargets::IsAffectable(const Handle<RovivuBase>& zombie) {
    return zombie && zombie->GetLivingState() == RovivuLivingState::ROVIVU_LIVING && !zombie->isDead() &&
           zombie->CanAffect();
}

CardTargets::Rovivus CardTargets::Affectable() {
    Rovivus zombies = Spawned();
    zombies.removeWhere([](const Handle<RovivuBase>& zombie) { return !IsAffectable(zombie); });
    return zombies;
}

CardTargets::Rovivus CardTargets::Within(const Vector3& point, double radius) {
    Rovivus zombies = Affectable();
    zombies.removeWhere([&](const Handle<RovivuBase>& zombie) {
        // A zombie exactly at the radius is out, and a radius of 0 finds none.
        return distance(zombie->object().position(), point) >= radius;
    });
    return zombies;
}

Handle<RovivuBase> CardTargets::NearestInView(const PlayerController& player) {
    constexpr float kOutOfSight = 1000;  // times as far
    const Camera& camera = *player.mainCamera;
    Handle<RovivuBase> nearest;
    float least = std::numeric_limits<float>::max();
    for (const Handle<RovivuBase>& zombie : Affectable()) {
        const Vector3 way = zombie->object().position() - player.object().position();
        const bool isSeen = angle(Level(camera.object().forward()), Level(way)) <= camera.fieldOfView;
        // Distance weighted by sight: a zombie 5 away behind the player scores 5000 and loses to
        // one in view at 40. It is still chosen when nobody is in view.
        const float score = way.length() * (isSeen ? 1 : kOutOfSight);
        if (score >= least) continue;
        least = score;
        nearest = zombie;
    }
    return nearest;
}

Vector3 CardTargets::PartCentre(const RovivuBase& zombie, RovivuPart part) {
    const Handle<RovivuPartDetectOnHit> found = zombie.GetPart(part);
    return found && found->fastCollider ? found->fastCollider->GetWorldCenter() : zombie.object().position();
}

Vector3 CardTargets::FeetOf(const PlayerController& player) {
    constexpr float kEyeHeight = 1.7f;
    // Takes the player's position to be at the eyes: a height of 2 gives 0.3. The ground itself
    // isn't looked for.
    return player.object().position() - Vector3{0, kEyeHeight, 0};
}

void CardTargets::FaceLevel(SceneObject& thing, const Vector3& point) {
    thing.setForward(Level(point - thing.position()));
}

bool CardTargets::Hurt(const Handle<PlayerController>& player, const Handle<RovivuBase>& zombie,
                       double damage, float ragdollForce) {
    if (!zombie->BeHitWithoutAnim(player, damage, ragdollForce)) return false;
    const SceneObject& head = zombie->headPart ? zombie->headPart->object() : zombie->object();
    // Shows the damage that was asked for, even if the zombie had less health left.
    GuiManager::ShowDamage(damage, DamageType::DeathRose, head.position(), false, false, zombie, true);
    return true;
}

void CardTargets::Hit(const Handle<PlayerController>& player, const Handle<RovivuBase>& zombie, double factor,
                      float ragdollForce) {
    zombie->PlayAnimBehitNoneCutStateBehit(RovivuPart::None, AnimSkill::None);
    // With a factor of 1.5 and a multiplier of 200, the zombie is dealt 300. Whether that landed
    // isn't passed on.
    Hurt(player, zombie, factor * CardSystemController::GetDamageMultiply(), ragdollForce);
}

void CardTargets::Kill(const Handle<PlayerController>& player, RovivuBase& zombie) {
    constexpr double kDeadly = std::numeric_limits<float>::max();  // sums of it stay finite
    // Doesn't go through Hurt(), so no damage number is shown from here.
    zombie.BeHitWithoutAnim(player, kDeadly, 1);
}

void CardTargets::Push(RovivuBase& zombie, const Vector3& way, float force) {
    constexpr float kWeight = 60;  // for which the forces are meant; the zombies' bodies have a mass of 1
    zombie.PushBackV2(way, force / kWeight, true);
}

void CardTargets::Hold(RovivuBase& zombie, double seconds) {
    // Bosses are passed over here, so callers can hold a whole list without sorting them out.
    if (!zombie.IsBoss()) zombie.LockRovivuInDuration(float(seconds), {}, true, nullptr);
}

}  // namespace QProject
