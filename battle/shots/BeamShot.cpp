/*
 * Applies the beam weapon's hits, for a straight beam and for a bent one. FireDoneBrokenThorExe
 * clears the per-frame hit flag, then either lets SlideBeam follow the bent path or casts once
 * along the shot's line. Both set where the drawn beam ends through the gun's UpdateBrokenThor
 * methods, and both hand body parts to BeamOnPart for the effects and for damage to thrown stones.
 */
#include <algorithm>

#include "battle/effects/ParticleEffects.h"
#include "battle/hud/MainUIEvent.h"
#include "battle/player/PlayerController.h"
#include "battle/scene/objects/HitScenery.h"
#include "battle/weapons/GunController.h"
#include "battle/weapons/special/BrokenThorController.h"
#include "config/weapons/UpgradeWeaponRecord.h"
#include "core/definitions/DamageType.h"
#include "core/definitions/EffectID.h"
#include "core/definitions/QDefine.h"
#include "core/sound/SoundManager.h"
#include "core/util/QUtil.h"
#include "engine/physics/Physics.h"
#include "engine/time/Clock.h"
#include "zombies/RovivuBase.h"
#include "zombies/body/RovivuPartDetectOnHit.h"
#include "zombies/effects/RovivuEffect.h"
#include "zombies/equipment/EquipmentNew.h"
#include "zombies/thrown/OBThrowByRovivu.h"

namespace QProject {

namespace {

// The result of the first search is the input of the second, which returns at most as many hits as
// the limit allows.
List<BulletHit> BeamHits(const GunController& gun, const Vector3& from, const Vector3& to, int limit,
                         bool counts) {
    const float radius = gun.gunConfig->radiusCast;
    return QUtil::GetRovivuPartColForGun(from, to, QUtil::GetRovivuColForGun(from, to, radius), radius, limit,
                                         false, false, counts);
}

/// Where no body is in its way, it ends on a wall or in the air.
void EndBeam(GunController& gun, const Vector3& start, const Vector3& direction, float length) {
    if (const auto wall = physics().ray(start, direction, length, QDefine::WallLayerMask)) {
        gun.UpdateBrokenThorReflect(wall->point, wall->normal);
    } else {
        gun.UpdateBrokenThorStraight(start + direction * length, nullptr, false, false);
    }
}

void BeamOnPart(MainUIEvent& hud, const Shot& shot, const Handle<RovivuPartDetectOnHit>& part,
                const Vector3& firstPoint) {
    GunController& gun = *shot.player->gun;
    if (part->part == RovivuPart::Stone) {
        const auto thrown = part->object().componentUpwards<OBThrowByRovivu>();
        if (!thrown) return;
        DamageType kind = DamageType::Normal;
        // The damage of one ray is multiplied by the number of rays, since a stone is hurt once
        // here for the whole beam: 10 with 3 rays makes 30.
        const double damage = gun.GetDamage(kind) * gun.brokenThor->NumOfRay;
        thrown->Behit(part->object().position(), damage, kind, nullptr, shot.powerFirstBullet);
    } else if (part->part == RovivuPart::Enviroment || !part->rovivuBase) {
        HitScenery(part->object(), firstPoint, shot.gunType, shot.player->object());
        hud.CheckHitSkillItem(part->object(), 0, false);
    } else {
        const Handle<RovivuBase> zombie = part->rovivuBase;
        // The exchange returns the old value while setting the flag, so the gun hears of a hit
        // once a frame, however many zombie parts the beam crosses.
        if (!std::exchange(hud.countLightningHit, true)) gun.BulletHitRovivu();
        RovivuEffect::PlayAristocratEffectOnRovivu(shot.player, nullptr, zombie, true);
        // What follows is shown only for a living zombie that is immune.
        if (zombie->isDead() || !zombie->isImmune()) return;
        if (const auto effects = ParticleEffects::instance())
            effects->HitProtectedRovivu(zombie->object(), firstPoint);
        SoundManager::PlayAudio2D(EffectID::TrollProtected);
    }
}

/// The bent beam ends on the first thing that it meets, and hurts that.
void SlideBeam(MainUIEvent& hud, const Shot& shot, bool counts) {
    constexpr float kLeastReach = 3;
    GunController& gun = *shot.player->gun;
    // A reference, so cutting the path below shortens the list that the gun's beam handed out. It
    // must hold at least two points, because the last stretch is taken from its end.
    List<Vector3>& path = gun.brokenThor->CalculateSlidePath();
    Handle<SceneObject> thing;
    for (int i = 1; i < path.size(); ++i) {
        const List<BulletHit> hits = BeamHits(gun, path[i - 1], path[i], 1, counts);
        if (hits.empty()) continue;
        while (path.size() > i) path.removeAt(path.size() - 1);
        // The hit replaces every point from i on, which also ends the loop: with six points and a
        // hit at i = 2, two remain, the hit makes three, and the next i is 3.
        path.add(hits.first().hitPosition);
        thing = hits.first().hitObject;
    }
    const Vector3 end = path.last();
    if (const auto part = thing ? thing->component<RovivuPartDetectOnHit>() : nullptr) {
        // A body part ends the beam here, and the return skips the search for a wall.
        gun.UpdateBrokenThorStraight(end, part, shot.freezeBySkin, shot.powerFirstBullet);
        return BeamOnPart(hud, shot, part, end);
    }
    if (thing) HitScenery(*thing, end, shot.gunType, shot.player->object());
    const Vector3 start = path[path.size() - 2], last = end - start;
    // A last stretch of 0.5 is lengthened to 3, so that a wall just beyond the path's end is still
    // found.
    EndBeam(gun, start, last.normalized(), std::max(kLeastReach, last.length()));
}

}  // namespace

void MainUIEvent::FireDoneBrokenThor(Shot& shot, const Vector3& /*offset*/) {
    const auto& beam = shot.player->gun->brokenThor;
    // An overheated beam does nothing, and neither does a gun without one.
    if (beam && !beam->IsOverHeat) beam->FireDone(shot.freezeBySkin, shot.powerFirstBullet);
}

/// In every frame while the beam is focused.
void MainUIEvent::FireDoneBrokenThorExe(Shot& shot) {
    constexpr float kReach = 40;
    GunController& gun = *shot.player->gun;
    // Has to be cleared before either kind of beam runs, as BeamOnPart only ever sets it.
    countLightningHit = false;
    shot.player->lastAct = LastAction::BrokenThor;
    const bool counts = gun.brokenThor->CountsHit();
    if (!gun.brokenThor->IsStraight()) return SlideBeam(*this, shot, counts);
    const List<BulletHit> hits = BeamHits(gun, shot.fromPoint, shot.toPoint, gun.penetrateLimit, counts);
    // With nothing hit, the drawn beam runs from the gun's fire point along the player's forward
    // direction, not along the shot's own line.
    if (hits.empty()) return EndBeam(gun, gun.OBFire()->position(), shot.player->object().forward(), kReach);

    const Vector3 ray = shot.toPoint - shot.fromPoint;
    const BulletHit& first = hits.first();
    if (const auto part = first.hitObject->component<RovivuPartDetectOnHit>()) {
        // The part's centre is projected onto the ray so that the beam stays straight. From the
        // origin along z, a part at x 0.3, z 10 ends the beam at x 0, z 10.
        const Vector3 end = shot.fromPoint + projectOnLine(part->object().position() - shot.fromPoint, ray);
        gun.UpdateBrokenThorStraight(end, part, shot.freezeBySkin, shot.powerFirstBullet);
    } else {
        gun.UpdateBrokenThorReflect(first.hitPosition, first.normal);
    }
    // Even when the first hit reflects the drawn beam, the hits behind it are still dealt with.
    for (const BulletHit& hit : hits) {
        if (!hit.hitObject) continue;
        if (const auto part = hit.hitObject->component<RovivuPartDetectOnHit>()) {
            if (&hit != &first) part->BeHit(shot, part->object().position(), ray);  // the rays hurt the first
            // Gets the first hit's point for each part, so the effects appear where the beam first
            // lands.
            BeamOnPart(*this, shot, part, first.hitPosition);
        } else if (const auto armour = hit.hitObject->component<EquipmentNew>()) {
            armour->Behit(shot, hit, 0);
        } else {
            HitScenery(*hit.hitObject, hit.hitPosition, shot.gunType, shot.player->object());
        }
    }
    // Reached only by a straight beam that hit something; the bent beam and the miss have returned
    // earlier.
    frameDrawBullet = clock().frameNumber() + 1;
}

}  // namespace QProject
