/*
 * Sends a wave out from its start and damages each zombie it touches once per flight. Init clears
 * the list of those already hurt and sets the course; frame moves the wave until its lifetime
 * ends, then reports the kills and gives it back to the pool. Contacts are sorted into zombies,
 * thrown objects and scenery, and HitZombie builds the full skill hit for the first of these.
 */
#include "battle/weapons/projectiles/ShockWave.h"

#include "battle/Gameplay.h"
#include "battle/hud/MainUIEvent.h"
#include "battle/hud/feedback/ePopup.h"
#include "battle/player/PlayerController.h"
#include "battle/scene/objects/HitScenery.h"
#include "battle/weapons/GunController.h"
#include "core/TimeScaleManager.h"
#include "core/system/QSystem.h"
#include "core/system/SystemState.h"
#include "engine/object/Describe.h"
#include "engine/physics/Collider.h"
#include "flow/battle/ControlResult.h"
#include "services/social/GetSocialManager.h"
#include "skills/EffectPoolManager.h"
#include "zombies/RovivuBase.h"
#include "zombies/body/RovivuPartDetectOnHit.h"
#include "zombies/effects/RovivuEffect.h"
#include "zombies/thrown/OBThrowByRovivu.h"

namespace QProject {

void ShockWave::Init(const Payload& shot, const Vector3& des) {
    payload = shot;
    damage = shot.damage;
    damType = shot.damType;
    kills = 0;
    countHit = false;
    hurt.clear();
    currentTime = 0;
    // Not normalized, so the distance sets the pace: a point 10 metres away at speed 2 gives 20
    // metres per second, and the wave reaches it in half a second however far it is.
    move = des - object().position();
}

void ShockWave::frame() {
    const float delta = TimeScaleManager::ScaleDeltaTime();
    currentTime += delta;
    if (currentTime >= lifeTime) {
        GetSocialManager::CaptureTriggerRovivuDead(kills);
        return EffectPoolManager::DeSpawnEff(object());
    }
    object().setPosition(object().position() + move * speed * delta);
}

void ShockWave::triggerEntered(Collider& other) {
    if (!payload.gun) return;
    const SceneObject& thing = other.object();
    const Vector3 contact = other.closestPoint(object().position());
    const Handle<SceneObject> parent = thing.parent();
    // The search goes upwards, so a collider on a limb leads to its zombie and not to the scenery
    // branch.
    if (const auto zombie = thing.componentUpwards<RovivuBase>()) {
        HitZombie(zombie);
    } else if (const auto thrown = parent ? parent->component<OBThrowByRovivu>() : nullptr) {
        thrown->Behit(contact, payload.damage, damType, nullptr, payload.powerFirstBullet);
    } else {
        HitScenery(thing, contact, GunType::ShockWave, payload.gun->object());
    }
    // Runs after whichever branch was taken, even for a zombie that HitZombie has refused as
    // already hurt.
    if (const auto hittable = thing.component<HittableObject>()) hittable->BeHit();
}

/// A truck has a dozen pieces that it can meet.
void ShockWave::HitZombie(const Handle<RovivuBase>& zombie) {
    if (hurt.contains(zombie)) return;
    hurt.add(zombie);
    GunController& gun = *payload.gun;
    const Handle<PlayerController> player = gun.playerController;
    const Handle<Gameplay> battle = Gameplay::instance();
    const Vector3 place = object().position();
    // Taken from the payload anew for each zombie, so a boost against a frozen one does not carry
    // over to the next.
    damage = payload.DamageTo(zombie);
    gun.CheckIfLightOrFlameDamage(zombie, damage);
    SkillDamage hit;
    hit.player = player;
    hit.skill = AnimSkill::Fire;
    hit.damage = damage;
    hit.pointHit = place;
    // If the gun offers a part of this zombie, that part and its place replace the wave's own
    // position as the point of the hit.
    if (const Handle<RovivuPartDetectOnHit> offered = zombie->GetGunHitInfo(gun)) {
        hit.part = offered->part;
        hit.pointHit = offered->object().position();
    }
    // Points from the wave to one unit above the zombie's origin; its length grows with the
    // distance.
    hit.dir = (zombie->object().position() + Vector3::up() - place) * 2;
    hit.isRagdoll = hit.gunDmg = true;
    hit.shockWave = this;
    hit.freezeBySkin = payload.freezeBySkin;
    if (battle) hit.specialMissionType = battle->specialMissionType;
    hit.powerFirstBullet = payload.powerFirstBullet;
    zombie->BeHitSkill(hit);
    RovivuEffect::PlayAristocratEffectOnRovivu(player, nullptr, zombie, false);
    // However many zombies it passes through, one wave counts as a single bullet hit.
    if (!std::exchange(countHit, true)) {
        gun.BulletHitRovivu();
        ++ControlResult::hitBulletCount();
    }
    const Handle<MainUIEvent> hud = MainUIEvent::instance();
    if (hud && damType == DamageType::Trapper && player && player->IsRelatingToMain())
        hud->ShotPopupByDamageType(damType, ePopup::None);
    gun.CheckIfSpecialSkill(zombie, damage);
}

DESCRIBE(ShockWave, Component) {
    FIELDS(lifeTime, speed);
}

}  // namespace QProject
