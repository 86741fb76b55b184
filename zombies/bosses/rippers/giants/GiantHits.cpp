/*
 * Takes hits on the giant boss and finds which of his parts can be aimed at. Normal gun hits run
 * through BeHit, while other bullet damage is recast as a skill hit for BeHitSkill; both BeHit and
 * TakeSkillHit bring their damage to OnBeHit, which scales it and has it taken by the part. Blasts
 * can be shared among the living eyes, and fire is dealt part by part. The aiming half searches
 * the living eyes and stones by chance, by distance or along a shot.
 */
#include <algorithm>

#include "battle/player/AutoAimManager.h"
#include "battle/player/PlayerController.h"
#include "battle/shots/FastCollider.h"
#include "battle/weapons/GunController.h"
#include "config/weapons/UpgradeWeaponRecord.h"
#include "core/definitions/QAnimParam.h"
#include "core/util/QUtil.h"
#include "engine/animation/Animator.h"
#include "engine/base/Random.h"
#include "engine/drawing/Camera.h"
#include "skills/EffectPoolManager.h"
#include "zombies/RovivuHurtEvent.h"
#include "zombies/base/Harm.h"
#include "zombies/body/RovivuPartDetectOnHit.h"
#include "zombies/body/WeakPoints.h"
#include "zombies/bosses/rippers/giants/GiantRipper.h"

namespace QProject {

// --- Bullets ----------------------------------------------------------------------------------------------

void GiantRipper::BeHit(const BulletDamage& hit) {
    // Logging comes before the guard, so damage that he ignores while immune is logged too.
    LogDamageGun(hit.damage, hit.gunDmg);
    LogTotalDamage(hit.damage);
    if (isDead() || isImmune() || (hit.gunDmg && hit.player && hit.player->IsActiveSkillExplosiveTouch()))
        return;

    SkillDamage told;
    told.player = hit.player;
    told.damage = hit.damage;
    told.pointHit = hit.pointHit;
    told.dir = hit.dir;
    // This way out carries the damage as it came: GetMortisHitDamage is applied further down, to
    // normal gun hits only.
    if (!hit.gunDmg || !QUtil::IsNormalDamageType(hit.damageType)) {
        told.skillType = Skill_Type::Fire;  // as a grenade, it reaches all eyes
        told.specialMissionType = hit.specialMissionType;
        return BeHitSkill(told);
    }
    if (!CanCauseDamageOn(hit.beHitPart, hit.pointHit, hit.damage)) return;

    LastDamageDealer = hit.lastDamDealer;
    LastShotPlayer = hit.player;
    BulletDamage taken = hit;
    told.damage = taken.damage = GetMortisHitDamage(hit.player, hit.damage);
    // Cleared in the copy only. BulletHitRovivu gets taken without the flag, while the last line
    // of this method still reads it from hit.
    taken.powerFirstBullet = false;
    OnBeHit(hit.beHitPart, hit.pointHit, taken.damage);
    if (isDead()) {
        Dead(hit.beHitPart, AnimSkill::None, AnimStrength::Normal);
        CheckDecimatorEffect(hit.player, Skill_Type::None);
        VirusEffect();
    } else {
        CalculatePlayerDamOnRovivu(taken.damage);
        CheckBrokenThorElectricEffect();
        // OnBeHit above has already dealt this bullet's damage. The flag makes the next call of
        // OnBeHit return at once, so that one coming out of BulletHitRovivu doesn't deal it again.
        isHitTaken = true;
        BulletHitRovivu(taken);
    }
    told.part = hit.beHitPart;
    told.damageType = hit.damageType;
    CheckZbBehit(told, false, true, hit.lastDamDealer);
    saveOldHPBulletHit = curTotalHP();
    if (hit.powerFirstBullet && hit.player && hit.player->gun) hit.player->gun->TriggerPowerFirstBullet(this);
}

void GiantRipper::OnBeHit(RovivuPart part, const Vector3& hitPos, double hitDamage) {
    // Reading the flag also clears it, so it swallows a single call and the hit after that counts.
    if (std::exchange(isHitTaken, false)) return;
    // kDamageRate is applied here, to the damage taken and to the event alike; callers pass the
    // unscaled amount.
    TakeHit(part, hitPos, kDamageRate * hitDamage);
    TellHurt({.player = player(), .damage = kDamageRate * hitDamage, .part = part, .isShot = true});
}

// --- Eyes and stones --------------------------------------------------------------------------------------

Shared<EyeControl> GiantRipper::EyeHitAt(RovivuPart part, const Vector3& hitPos) const {
    // Asks as if he were attacking, whatever state he is in.
    return eyeControls.get(GetHitType(part, hitPos, RovivuState::Attack));
}

EyeControl::Wound GiantRipper::HurtEye(EyeControl& eye, RovivuPart part, double dmg, bool behittable) {
    const EyeControl::Wound wound = eye.BeHit(dmg, behittable);
    const Shared<WeakPointsV2> point = _weakpoints.get(part);
    // When the charge was stopped, the eye has already closed its weak point on the way through
    // Disable, so there is nothing left to update.
    if (point && !wound.stopsCharge) point->UpdateHPOnly(part, wound.outDmg);
    SwitchHPBar(curHpEyeObj, wound.hpObj);
    return wound;
}

void GiantRipper::HurtStone(RovivuPart part, double dmg) {
    StoneControl* const stone = stoneControls.get(part);
    if (stone && !stone->IsDead()) SwitchHPBar(curHpStoneObj, stone->BeHit(dmg));
}

/// One eye and one stone show their bars at a time.
void GiantRipper::SwitchHPBar(Handle<SceneObject>& shown, const Handle<SceneObject>& next) {
    // An eye that has just died hands over no object, and the bar shown before stays noted.
    // Otherwise the exchange stores the new one and hides the old in one step.
    if (next && next != shown) HideHPBar(std::exchange(shown, next));
}

void GiantRipper::HideHPBar(const Handle<SceneObject>& go) {
    if (go) EffectPoolManager::HideHPBarZB(go, true);
}

void GiantRipper::LoseTotalHP(double lost) {
    // A loss of zero or less changes nothing, and the total stops at 0: losing 55 of 40 leaves 0.
    if (lost > 0) SetCurTotalHP(std::max(curTotalHP() - lost, 0.0));
}

void GiantRipper::Flinch(float hitType) {
    constexpr float kBetweenFlinches = 5;  // seconds
    // RovivuUpdate counts this down.
    idleBehitTimer = kBetweenFlinches;
    isBehit = true;
    // Set before the trigger, so that the animator has the kind of flinch when the state begins.
    animator->setFloat(QAnimParam::BeHitTypeParam, hitType);
    Trigger(RovivuState::BeHit);
}

Handle<SceneObject> GiantRipper::HitFxOn(RovivuPart part) {
    const StoneControl* const stone = stoneControls.get(part);
    if (!stone) return behitFx;
    // A dead stone shows no effect, a living one its own, and any other part the common one.
    return stone->IsDead() ? nullptr : stoneBehitFx;
}

// --- Skills, blasts and fire ------------------------------------------------------------------------------

SkillDamage GiantRipper::PassedOn(SkillDamage hit, RovivuPart part, Skill_Type skillType) {
    hit.part = part;
    hit.skillType = skillType;
    // With gunDmg off, TakeSkillHit starts no after-effects for the passed-on hit. ShareAmongEyes
    // starts them itself, once for the whole blast and not once for each eye.
    hit.gunDmg = false;
    hit.damageType = DamageType::Normal;
    return hit;
}

void GiantRipper::ShareAmongEyes(const SkillDamage& hit) {
    // Counted before the loop, so an eye that dies of its share doesn't make the later shares
    // bigger: 120 damage on 4 living eyes is 30 each throughout. The division is reached only for
    // a living eye.
    const int living = GetAliveEyes();
    for (const Shared<EyeControl>& eye : eyeControls.values()) {
        if (eye->IsDead()) continue;
        SkillDamage share = PassedOn(hit, eye->Part->part);
        share.damage /= living;
        share.pointHit = eye->gameObject->position();
        BeHitSkill(share);
    }
    if (!isDead()) StartAfterEffects(hit);
}

bool GiantRipper::MoveToEye(SkillDamage& hit) const {
    bool isFound = false;
    // The search doesn't stop at the first match: if living eyes share the part, the point of the
    // last one visited is used. Without a match the hit stays as it was and the answer is false.
    for (const auto& [key, eye] : eyeControls) {
        if (eye->IsDead() || eye->Part->part != hit.part) continue;
        hit.pointHit = eye->gameObject->position();
        isFound = true;
    }
    return isFound;
}

void GiantRipper::FindPartAlong(SkillDamage& hit, const Vector3& from) {
    Vector3 point;
    const Handle<RovivuPartDetectOnHit> met = GetGunHitInfo(from, hit.dir, point);
    // A shot that meets nothing keeps the part and point it came with.
    if (!met) return;
    hit.part = met->part;
    hit.pointHit = point;
}

void GiantRipper::LogSkillDamage(const SkillDamage& hit) {
    LogDamageGun(hit.skill, hit.skillType, hit.damage, hit.gunDmg);
    LogTotalDamage(hit.damage);
}

void GiantRipper::TakeSkillHit(SkillDamage hit) {
    LastShotPlayer = hit.player;
    // The adjusted amount replaces the original in this copy, so the hit, the number shown and the
    // after-effects agree.
    hit.damage = GetMortisSkillDamage(hit.player, hit.damage, hit.skillType);
    CalculatePlayerDamOnRovivu(hit.damage);
    OnBeHit(hit.part, hit.pointHit, hit.damage);
    ShowDmgInfo(hit);
    if (isDead()) {
        // A deadly hit skips StartAfterEffects; DieOfSkill applies the toxic effect itself where
        // the gun has one.
        DieOfSkill(hit);
    } else if (hit.gunDmg) {
        StartAfterEffects(hit);
    }
    hit.fromSpab = false;
    CheckZbBehit(hit, QUtil::IsGrenade(hit.skillType), hit.gunDmg, nullptr);
    BehitSound(hit.blaster);
    if (hit.powerFirstBullet && hit.player && hit.player->gun) hit.player->gun->TriggerPowerFirstBullet(this);
}

void GiantRipper::DieOfSkill(const SkillDamage& hit) {
    const Handle<GunController> gun = hit.player ? hit.player->gun : nullptr;
    if (gun && (hit.flame || hit.shockWave) && gun->isToxicEffect()) harm.ToxicEffect(hit.player, hit.damage);
    // Only a blaster hit names the part that he dies by; other skills pass None.
    Dead(hit.blaster ? hit.part : RovivuPart::None, hit.skill, AnimStrength::Normal, hit.skillType);
    CheckDecimatorEffect(hit.player, hit.skillType);
    CheckVirusEffect(hit.skillType);
    if (gun && hit.blaster) gun->BlasterKillZb(hit.blaster);
}

void GiantRipper::StartAfterEffects(const SkillDamage& hit) {
    const Handle<GunController> gun = hit.player ? hit.player->gun : nullptr;
    if (hit.freezeBySkin && !beingFrozen) FreezeBySkin(hit.player, hit.pointHit);
    if (hit.flame || hit.damageType == DamageType::Fire || hit.skillType == Skill_Type::FireEnvir)
        harm.SetRovivuOnFire(hit.player, hit.damage, hit.part);

    // Past this line there is a gun, and therefore a player, on which the Trapper line at the end
    // relies.
    if (!gun || !(hit.flame || hit.shockWave || hit.skillType == Skill_Type::FireMiniGrenade)) return;
    // A toxic gun takes precedence over the WildLotus skin; the two are not combined.
    if (gun->isToxicEffect()) {
        harm.ToxicEffect(hit.player, hit.damage);
    } else if (gun->HasSkinSkill(DamageType::WildLotus)) {
        WildLotusEffect(hit.player, hit.damage, gun->skin.wildLotusExplodeDelay);
    }
    if (hit.damageType == DamageType::Trapper) hit.player->InitTrapperEff(this, hit.damage);
}

void GiantRipper::HandleFireDamage(double dmg, const List<RovivuPart>& parts) {
    // No parts means one hit on no part in particular. With several, each takes the full amount:
    // 10 damage on two parts makes two hits of 10.
    const List<RovivuPart> burning = parts.empty() ? List<RovivuPart>{RovivuPart::None} : parts;
    for (const RovivuPart part : burning) {
        SkillDamage fire;
        fire.player = player();
        fire.part = part;
        fire.damage = dmg;
        fire.pointHit = object().position();
        fire.dir = Vector3::up();
        BeHitSkill(fire);
    }
}

// --- What can be aimed at ---------------------------------------------------------------------------------

List<Handle<RovivuPartDetectOnHit>> GiantRipper::LivingTargets() const {
    List<Handle<RovivuPartDetectOnHit>> parts;
    for (const auto& [key, eye] : eyeControls) {
        if (!eye->IsDead()) parts.add(eye->Part);
    }
    for (const auto& [key, stone] : stoneControls) {
        if (!stone->IsDead()) parts.add(stone->Part);
    }
    return parts;
}

bool GiantRipper::CheckAimableParts(List<Handle<FastCollider>>& colliders) {
    for (const Handle<RovivuPartDetectOnHit>& part : LivingTargets()) colliders.add(part->fastCollider);
    return true;
}

bool GiantRipper::CheckAimablePart(const Handle<RovivuPartDetectOnHit>& part) {
    // Asks only for the kind of part, not whether it lives, so the answer holds for a whole life
    // and can be used for sorting.
    return part && HasAny(kEyes | kStones, part->part);
}

/// Counts off a random number on his eyes and stones, round and round; from there, the next that lives.
Handle<RovivuPartDetectOnHit> GiantRipper::GetRandomHitPart(List<int>&, float) {
    constexpr int kNumbers = 8;
    const int number = gameRandom().below(kNumbers);
    // A draw of 0 picks nothing, which happens one time in eight. The test for eyes also keeps the
    // modulo below from dividing by zero.
    if (number == 0 || isDeadAlready || eyeControls.empty()) return nullptr;
    List<Handle<RovivuPartDetectOnHit>> parts;
    // The dead keep their places as nulls, so a number goes on meaning the same part as others
    // die.
    for (const auto& [key, eye] : eyeControls) parts.add(eye->IsDead() ? nullptr : eye->Part);
    for (const auto& [key, stone] : stoneControls) parts.add(stone->IsDead() ? nullptr : stone->Part);
    // With 4 eyes and 2 stones, number 7 gives (7 - 1) % 6 = 0, the first eye. If that one is
    // dead, the next living part after it is taken, up to the end of the list.
    for (int i = (number - 1) % parts.size(); i < parts.size(); ++i) {
        if (parts[i]) return parts[i];
    }
    return nullptr;
}

Handle<RovivuPartDetectOnHit> GiantRipper::GetGunHitInfo(
    const std::function<Vector3(const Vector3&)>& getPoint, float distCheck) {
    Handle<RovivuPartDetectOnHit> nearest;
    for (const Handle<RovivuPartDetectOnHit>& part : LivingTargets()) {
        const Vector3 place = part->object().position();
        const float away = distance(place, getPoint(place));
        if (away >= distCheck) continue;
        // The limit shrinks to the best distance so far. Starting from 0.75, a part at 0.5 is
        // taken and a later one at 0.6 is passed over; of two equally near, the first stays.
        distCheck = away;
        nearest = part;
    }
    return nearest;
}

Handle<RovivuPartDetectOnHit> GiantRipper::GetGunHitInfo(const GunController& gun) {
    constexpr float kNearAim = 0.75f;  // metres
    const SceneObject& eye = gun.playerController->mainCamera->object();
    const auto onLineOfSight = [&](const Vector3& place) {
        // The point on the line of sight closest to the part. For a camera at the origin looking
        // along z, a part at (0.5, 0, 10) is measured from (0, 0, 10), which is 0.5 metres and
        // near enough.
        return eye.position() + eye.forward() * dot(place - eye.position(), eye.forward());
    };
    return GetGunHitInfo(onLineOfSight, kNearAim);
}

Handle<RovivuPartDetectOnHit> GiantRipper::GetGunHitInfo(const Vector3& point, float distCheck) {
    return GetGunHitInfo([&](const Vector3&) { return point; }, distCheck);
}

Handle<RovivuPartDetectOnHit> GiantRipper::GetGunHitInfo(const Vector3& point, const Vector3& direction,
                                                         Vector3& hitPoint) {
    const Shared<UpgradeWeaponRecord> gun = player()->autoAimManager->gunConfigCur();
    const float radius = gun ? gun->radiusCast : 0;
    // The first part that the shot crosses wins, not the nearest, so the order of
    // PartsInLineOfFire decides. Without a weapon record the shot has no width.
    for (const Handle<RovivuPartDetectOnHit>& part : PartsInLineOfFire()) {
        Vector3 onShot;
        if (part->fastCollider->IsCylindricalIntersect(point, point + direction, radius, onShot, hitPoint))
            return part;
    }
    return nullptr;
}

}  // namespace QProject
