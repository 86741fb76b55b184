/*
 * Carries out a bow's shot once it has been fired. FireDoneArrow gets one or more arrows from the
 * gun, and ResolveArrow takes each through the things that the shot hit, passing the hit on to
 * bodies, armour, targets, thrown objects or scenery. Only the last thing hit can keep an arrow
 * stuck in it. The flying arrow is then given back to the effect pool, which must wait until the
 * hits are done, as they still use its object.
 */
#include "battle/hud/MainUIEvent.h"
#include "battle/hud/feedback/ePopup.h"
#include "battle/player/PlayerController.h"
#include "battle/scene/objects/HitScenery.h"
#include "battle/scene/objects/TargetObject.h"
#include "battle/weapons/GunController.h"
#include "battle/weapons/projectiles/Arrow.h"
#include "config/weapons/UpgradeWeaponRecord.h"
#include "engine/time/Clock.h"
#include "skills/EffectPoolManager.h"
#include "zombies/RovivuBase.h"
#include "zombies/body/RovivuPartDetectOnHit.h"
#include "zombies/equipment/EquipmentNew.h"
#include "zombies/thrown/OBThrowByRovivu.h"

namespace QProject {

namespace {

/// True for what an arrow can stick in.
bool ArrowHitThing(const Shot& shot, const Arrow& arrow, const BulletHit& hit) {
    const SceneObject& thing = *hit.hitObject;
    const Handle<SceneObject> parent = thing.parent();
    if (const auto target = thing.component<TargetObject>()) {
        target->Behit(hit.hitPosition);
        return true;
    }
    // Scenery that handles the hit itself keeps no arrow. Targets are tested before this, so they
    // do.
    if (HitScenery(thing, hit.hitPosition, shot.gunType, shot.player->object())) return false;
    // The thrown object's component is looked for on the parent of what was hit, not on the thing
    // itself.
    if (const auto thrown = parent ? parent->component<OBThrowByRovivu>() : nullptr) {
        thrown->Behit(hit.hitPosition, arrow.payload.damage, arrow.payload.damType, nullptr,
                      shot.powerFirstBullet);
        return false;
    }
    return true;
}

}  // namespace

void MainUIEvent::FireDoneArrow(Shot& shot) {
    GunController& gun = *shot.player->gun;
    List<Handle<Arrow>> arrows;
    if (gun.HasMysticSkill()) {
        const bool isActive = gun.HasSkinSkill(DamageType::Mystic);
        arrows = gun.ArrowEffectMoveSkill(shot, isActive);
        if (isActive) ShotPopupByDamageType(DamageType::Mystic, ePopup::Mystic);
    } else {
        arrows.add(gun.ArrowEffectMove(shot));
    }
    for (const Handle<Arrow>& arrow : arrows) {
        // The gun may return an empty handle, which is passed over.
        if (arrow) ResolveArrow(shot, *arrow);
    }
}

/// An arrow stays in the last thing that it meets.
void MainUIEvent::ResolveArrow(Shot& shot, Arrow& arrow) {
    const Handle<GunController> gun = shot.player->gun;
    shot.player->lastAct = LastAction::FireNormal;
    const List<BulletHit> hits = HitsOf(shot);
    // Reset for each arrow, so after several arrows it tells only about the last one.
    shot.isHitFastCollider = false;
    for (const BulletHit& hit : hits) {
        // Compares addresses, which works because the loop takes references into the list; a
        // copied hit would never match.
        const bool isLast = &hit == &hits.last();
        if (hit.hitObject->component<RovivuPartDetectOnHit>()) {
            shot.isHitFastCollider = true;
            ArrowHitRovivu(shot, arrow, hit, isLast);
        } else if (const auto armour = hit.hitObject->component<EquipmentNew>()) {
            armour->Behit(shot, hit, gun->gunConfig->trailSize);
            if (isLast) armour->CreateArrow(gun, arrow.object(), hit);
        } else if (ArrowHitThing(shot, arrow, hit) && isLast) {
            Arrow::CreateArrowInEnv(gun, hit.hitPosition, hit.hitObject, true, Vector3::one(), nullptr,
                                    arrow.mythMaterial);
        }
        CheckHitSkillItem(hit.hitObject, 0, false);
    }
    // An arrow that met nothing isn't despawned here.
    if (!hits.empty()) EffectPoolManager::DeSpawnEff(arrow.object());
}

void MainUIEvent::ArrowHitRovivu(const Shot& shot, Arrow& arrow, const BulletHit& hit, bool isLast) {
    const Handle<GunController> gun = shot.player->gun;
    const auto part = hit.hitObject->component<RovivuPartDetectOnHit>();
    FlashHit(*gun, BulletHitRovivu(shot, part, hit.hitPosition, gun->gunConfig->trailSize, 0));
    if (const Handle<RovivuBase> zombie = part->rovivuBase) {
        // On such a part the arrows already stuck are removed and no new one is added, even for
        // the last hit.
        if (zombie->isExplode(part->part) || part->part == RovivuPart::Stone) {
            zombie->RemoveAllArrowOnPart(part->part);
        } else if (isLast) {
            zombie->CreateArrow(gun, part, arrow.object(), hit);
        }
        arrow.hitRovivu = zombie;
    }
    if (arrow.hasMysticEff) arrow.CreateMysticEff();
    arrow.AddKill();
    frameDrawBullet = clock().frameNumber() + 1;
}

}  // namespace QProject
