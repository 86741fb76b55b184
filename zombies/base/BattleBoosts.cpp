/*
 * Shows the explosive and piercing boosts at the place where a zombie was hit. Both find a point
 * on the visible skin with PointOnSkin and send a trail there from the gun's muzzle with
 * ShowTrail. The explosive boost then spawns a charge, places it near that point and hands it the
 * player, the zombie and the hit object. A missing muzzle or pooled effect leaves out only the
 * part that needs it.
 */
#include <algorithm>

#include "battle/items/BattleItemManager.h"
#include "battle/items/ExplosiveBoost.h"
#include "battle/items/ToxicBulletEffect.h"
#include "battle/player/PlayerController.h"
#include "battle/shots/BulletHit.h"
#include "battle/weapons/GunController.h"
#include "config/ConfigManager.h"
#include "core/definitions/EffectID.h"
#include "core/sound/SoundManager.h"
#include "core/system/QSystem.h"
#include "core/system/SystemState.h"
#include "core/util/QUtil.h"
#include "data/weapons/GunSystem.h"
#include "engine/drawing/Camera.h"
#include "engine/drawing/Mesh.h"
#include "engine/drawing/MeshRenderer.h"
#include "engine/tween/Tween.h"
#include "skills/EffectPoolManager.h"
#include "zombies/RovivuBase.h"
#include "zombies/body/RovivuPartDetectOnHit.h"
#include "zombies/effects/RovivuSbApEffControl.h"
#include "zombies/equipment/EquipmentNew.h"

// What the player's boosts do to a zombie that was hit.

namespace QProject {

namespace {

void ShowTrail(std::string_view effect, const Vector3& to) {
    constexpr float kSpeed = 40, kFades = 1;
    const Handle<PlayerController> player = QSystem::instance()->state.player;
    const Handle<SceneObject> muzzle = player && player->gun ? player->gun->OBFire() : nullptr;
    const Handle<SceneObject> trail = muzzle ? EffectPoolManager::SpawnEff(effect) : nullptr;
    // Played before the check below, so the shot is heard even when no trail can be shown.
    SoundManager::PlayAudio2D(EffectID::PenetratingBullet_Penetrate);
    if (!trail) return;
    trail->setLocalScale(Vector3::one());
    trail->setPosition(muzzle->position());
    // At this speed a distance of 20 takes 0.5 seconds. The trail is then given back after 1.5
    // seconds, which leaves one second for it to fade at its goal.
    const float time = distance(muzzle->position(), to) / kSpeed;
    tweenPosition(trail, to, time);
    EffectPoolManager::DeSpawnEffByTime(trail, time + kFades);
}

/// Where the middle of the view meets the very skin of what was hit; else where the bullet met its capsule.
Vector3 PointOnSkin(RovivuBase& zombie, const BulletHit& hit) {
    const Handle<PlayerController> player = QSystem::instance()->state.player;
    if (!player || !player->mainCamera || !hit.hitObject) return hit.hitPosition;
    List<Handle<SkinnedRenderer>> skins;
    // A hit body part brings in all skins of the zombie, a piece of equipment only those below
    // itself. Anything else leaves the list empty, and the bullet's own position is returned.
    if (hit.hitObject->component<RovivuPartDetectOnHit>()) {
        zombie.FindSkinnedMeshRenderer();
        skins = zombie.skinnedMeshRenderers;
    } else if (hit.hitObject->component<EquipmentNew>()) {
        skins = hit.hitObject->componentsBelow<SkinnedRenderer>();
    }
    const SceneObject& eye = player->mainCamera->object();
    for (const Handle<SkinnedRenderer>& skin : skins) {
        if (!skin || !skin->mesh) continue;
        // The ray needs the mesh in its present pose, since the stored mesh does not follow the
        // animation. The first skin in the list that is met decides the point.
        Mesh posed(skin->posed());
        if (const auto point = QUtil::MeshRaycast({eye.position(), eye.forward()}, posed, skin->object())) {
            return *point;
        }
    }
    return hit.hitPosition;
}

/// How far from the middle of a part a charge sticks out.
float DepthOf(RovivuPart part) {
    switch (part) {
        case RovivuPart::LeftArmUpper:
        case RovivuPart::LeftArmBelow:
        case RovivuPart::RightArmUpper:
        case RovivuPart::RightArmBelow:
            return 0.1f;
        case RovivuPart::Head:
        case RovivuPart::LeftLegUpper:
        case RovivuPart::LeftLegBelow:
        case RovivuPart::RightLegUpper:
        case RovivuPart::RightLegBelow:
            return 0.12f;
        // RovivuPart::None, which is passed when the hit object is no body part, also ends here.
        default:
            return 0.3f;
    }
}

}  // namespace

void RovivuBase::ExplosiveBoostEffect(const BulletHit& hit) {
    const Handle<PlayerController> player = QSystem::instance()->state.player;
    if (!player || !hit.hitObject || !BattleItemManager::CanAvtiveExplosiveBoost()) return;
    // Called before the charge is spawned, so it takes effect even if the pool gives none.
    BattleItemManager::DelayExplosiveBoostActive();
    const Vector3 point = PointOnSkin(*this, hit);
    ShowTrail(BattleItemManager::ExplosiveTrailPrefab, point);
    const Handle<SceneObject> effect = EffectPoolManager::SpawnEff(BattleItemManager::ExplosiveBoostPrefab);
    const Handle<ExplosiveBoost> charge = effect ? effect->component<ExplosiveBoost>() : nullptr;
    if (!charge) return;
    const auto marker = hit.hitObject->component<RovivuPartDetectOnHit>();
    const float depth = DepthOf(marker ? marker->part : RovivuPart::None);
    const Vector3 middle = hit.hitObject->position(), way = point - middle;
    // With a depth of 0.1, a point 0.25 from the middle is pulled in to 0.1, while one at 0.05 is
    // used as it is. A zero distance takes the second way too, so a vector without length is not
    // normalized.
    effect->setPosition(way.length() > depth ? middle + way.normalized() * depth : point);
    effect->setLocalScale(Vector3::one());
    effect->lookAt(player->object().position());
    charge->SetTarget(player, this, hit.hitObject);
}

void RovivuBase::PiercingBoostEffect(const BulletHit& hit) {
    ShowTrail(BattleItemManager::PiercingTrailPrefab, PointOnSkin(*this, hit));
}

}  // namespace QProject
