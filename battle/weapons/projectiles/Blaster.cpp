/*
 * Flies a blaster bolt and deals out its hits. Init resets the pooled object for a new shot and
 * picks the normal or the strong form, step moves it at the fixed rate, and the trigger callbacks
 * find what it meets. The callbacks never despawn the bolt: they set isOver, and the next step
 * reports the kills and gives it back to the gun. The payload's gun must be there for nearly
 * everything here.
 */
#include "battle/weapons/projectiles/Blaster.h"

#include <algorithm>

#include "battle/Gameplay.h"
#include "battle/hud/MainUIEvent.h"
#include "battle/player/CameraController.h"
#include "battle/player/PlayerController.h"
#include "battle/scene/objects/HitScenery.h"
#include "battle/scene/objects/ObjWindow.h"
#include "battle/weapons/GunController.h"
#include "config/weapons/UpgradeWeaponRecord.h"
#include "core/TimeScaleManager.h"
#include "core/definitions/EffectID.h"
#include "core/sound/SoundManager.h"
#include "core/sound/SoundState.h"
#include "core/system/QSystem.h"
#include "core/system/SystemState.h"
#include "core/util/QUtil.h"
#include "data/UserData.h"
#include "engine/assets/Assets.h"
#include "engine/drawing/MeshRenderer.h"
#include "engine/object/Describe.h"
#include "engine/object/World.h"
#include "engine/physics/Physics.h"
#include "engine/sound/SoundSource.h"
#include "services/social/GetSocialManager.h"
#include "zombies/RovivuBase.h"
#include "zombies/body/RovivuPartDetectOnHit.h"
#include "zombies/equipment/EquipmentNew.h"
#include "zombies/thrown/OBThrowByRovivu.h"

namespace QProject {

namespace {

constexpr float kReachOfScenery = 2;  ///< metres within which it leaves marks

// Casts a thin sphere instead of a ray. Only the dynamic and ground layers count as walls, so
// zombies and their armour don't hide each other.
bool CheckBehindWall(const Vector3& from, const Vector3& to) {
    constexpr float kRadius = 0.01f;
    return physics()
        .sphereCast(from, kRadius, to - from, distance(from, to), maskOf({kLayerDynamic, kLayerGround}))
        .has_value();
}

// Without a player or a camera nothing counts as hidden, so hits still go through.
bool IsHiddenFromPlayer(const Vector3& place) {
    const Handle<PlayerController> player = QSystem::instance()->state.player;
    return player && player->mainCamera && CheckBehindWall(place, player->mainCamera->object().position());
}

/// A zombie, a piece that it wears, something thrown: whatever the collider stands for.
Handle<HittableObject> ThingOf(const Collider& collider) {
    // The nearest owner wins: the object's own component, then its parent's, and last the zombie
    // that a body part points to. Null means that there is nothing to hurt.
    const SceneObject& object = collider.object();
    if (const auto thing = object.component<HittableObject>()) return thing;
    const Handle<SceneObject> parent = object.parent();
    if (const auto thing = parent ? parent->component<HittableObject>() : nullptr) return thing;
    const auto part = object.component<RovivuPartDetectOnHit>();
    return part ? part->rovivuBase : nullptr;
}

}  // namespace

// --- Its flight -------------------------------------------------------------------------------------------

void Blaster::Init(const Payload& shot, const Course& way) {
    payload = shot;
    course = way;
    damage = payload.damage;
    damType = payload.damType;
    currentDmgState = way.dmgState;
    // A shot that met no part counts as one to the upper body.
    hitPart = way.hitPart == RovivuPart::None ? RovivuPart::BodyUpper : way.hitPart;
    kills = countPenetrate = 0;
    currentTime = lastImpact = 0;
    isOver = false;
    // Only a normal bolt is turned to its goal; a strong one keeps the rotation it has at this
    // point, and step flies it along that.
    if (!IsStrong()) object().lookAt(way.des);
    if (normalCollider) normalCollider->setEnabled(!IsStrong());
    if (xDmgCollider) xDmgCollider->setEnabled(IsStrong());
    // The index in fxs is the state's number: 0 for the normal look, 1 for the strong one. The
    // loop also switches off the look of an earlier use.
    for (int i = 0; i < fxs.size(); ++i) {
        if (fxs[i]) fxs[i]->setActive(i == int(currentDmgState));
    }
    if (IsStrong()) Roar();
    BreakWindow();
}

void Blaster::Roar() {
    const Curve fades({{0, 1}, {1, 0}});
    if (const auto& view = payload.gun->CameraController) {
        view->StopShaking();
        view->StartShakeCamera(1, 0.1f, 2, fades, fades, false);
    }
    if (!audio) return;
    audio->stop();
    audio->setClip(SoundManager::GetFreeAudioClip(QUtil::GetPathEffByID(EffectID::Blaster_BulletTravel)));
    if (IsSoundEffectOn()) audio->play();
}

// Runs once at launch, along the line from the gun to the goal and not along the flight. Only the
// first thing found counts, so a window behind something else stays whole.
void Blaster::BreakWindow() const {
    const Vector3 from = payload.gun->object().position();
    const float radius = payload.gun->gunConfig ? payload.gun->gunConfig->radiusCast : 0;
    const List<RayHit> things = QUtil::GetRovivuColForGun(from, course.des, radius);
    const auto window =
        things.empty() || !things.first().object ? nullptr : things.first().object->component<ObjWindow>();
    if (window) window->BrokenFrom(payload.gun->object());
}

void Blaster::step() {
    if (!payload.gun) return;
    const SystemState& state = QSystem::instance()->state;
    currentTime += TimeScaleManager::FixedDeltaTime();
    // Ends here, one step after isOver was set, before the bolt moves again. With the default
    // values a normal bolt gets about 60 metres far and a strong one about 40.
    if (isOver || state.endBattle || state.isGameEnded || currentTime >= lifeTime) {
        GetSocialManager::CaptureTriggerRovivuDead(kills);
        return payload.gun->Despawn(object(), true);
    }
    object().move({0, 0, (IsStrong() ? speedBurst : speedNormal) * TimeScaleManager::FixedDeltaTime()});
}

void Blaster::DebugPos(const Vector3& position) {
    constexpr float kSeconds = 2, kScale = 0.2f;
    const Handle<SceneObject> mark = create("DebugPos");
    const Handle<MeshRenderer> ball = mark->add<MeshRenderer>();
    ball->mesh = load<Mesh>("Meshes/Skills/Strikes/VoidSphere");
    ball->setMaterial(load<Material>("Materials/Surface"));
    mark->setPosition(position);
    mark->setLocalScale(Vector3::one() * kScale);
    destroyAfter(mark, kSeconds);
}

// --- What it meets ----------------------------------------------------------------------------------------

/// Marks along a wall, or bursts.
void Blaster::triggerStayed(Collider& other) {
    // lastImpact starts at 0, so the pause also holds after launch. A strong bolt at 40 metres per
    // second is thus some 20 metres away before its first burst on a surface.
    const float pause = IsStrong() ? 0.5f : 0.1f;
    if (!payload.gun || currentTime <= lastImpact + pause || other.object().layer() == kLayerBullet) return;
    const Vector3 place = object().position();
    // Big triggers can be touched far from their surface, so the distance to the collider's bounds
    // decides.
    if (distance(place, other.bounds().closestPoint(place)) >= kReachOfScenery) return;
    lastImpact = currentTime;
    IsStrong() ? payload.gun->SpawnXBlaster(place) : ShowImpact(place);
}

void Blaster::triggerEntered(Collider& other) {
    // Several contacts may arrive before the next step; once the bolt is over, the rest are
    // ignored.
    if (!payload.gun || isOver) return;
    const Vector3 place = object().position(), contact = other.closestPoint(place);
    // When HitScenery answers true the contact is settled, and it costs none of the bolt's
    // pierces.
    if (HitScenery(other.object(), contact, GunType::Blaster, payload.gun->object())) return;
    const Handle<HittableObject> thing = ThingOf(other);
    if (!thing) return;
    const Handle<RovivuBase> zombie = thing.as<RovivuBase>();
    const Handle<OBThrowByRovivu> thrown = thing.as<OBThrowByRovivu>();
    if (!zombie && !thrown) {
        const Handle<EquipmentNew> armour = thing.as<EquipmentNew>();
        if (!armour) return thing->BeHit();
        if (!IsHiddenFromPlayer(other.object().position())) armour->BeHit(damage, payload.powerFirstBullet);
        return;
    }
    damage = payload.DamageTo(zombie);
    if (zombie) {
        // This model is hit even when a wall stands between the contact and the camera.
        const bool isCar = zombie->GetRovivuType() == RovivuModel::Humvee_1;
        if (isCar || !IsHiddenFromPlayer(contact)) HitZombie(zombie, contact);
        return;
    }
    // The nearer of contact and goal counts. With the contact 3 metres away and the goal 1.5, a
    // strong bolt still hits, as 1.5 is within the limit of 2.
    const float way = std::min(distance(place, contact), distance(place, course.des));
    if (IsStrong() && way > kReachOfScenery) return;
    thrown->Behit(contact, damage, damType, nullptr, payload.powerFirstBullet);
    if (IsStrong()) return;
    // A thrown thing stops a normal bolt whatever pierces are left. The explosion is shown only if
    // no zombie was hit before.
    isOver = true;
    if (countPenetrate == 0) ShowImpact(course.des);
}

void Blaster::HitZombie(const Handle<RovivuBase>& zombie, const Vector3& contact) {
    const bool isFirst = countPenetrate == 0;
    // A dead zombie uses up no pierce, so the bolt flies on.
    if (zombie->isDead()) {
        if (isFirst && !IsStrong()) ShowImpact(course.des);
        return;
    }
    const Handle<Gameplay> battle = Gameplay::instance();
    SkillDamage hit;
    hit.player = payload.gun->playerController;
    hit.part = hitPart;
    hit.damage = damage;
    hit.pointHit = object().position();
    hit.dir = course.dir;
    hit.isRagdoll = hit.gunDmg = true;
    hit.freezeBySkin = payload.freezeBySkin;
    if (battle) hit.specialMissionType = battle->specialMissionType;
    hit.blaster = this;
    hit.powerFirstBullet = payload.powerFirstBullet;
    hit.damageType = damType;
    zombie->BeHitSkill(hit);
    // With a limit of 2 the first zombie raises the count to 1 and the bolt goes on; the second
    // makes it 2 and ends it. isFirst was taken before this, so it still describes the present
    // hit.
    isOver = ++countPenetrate >= course.penetrateLimit;
    if (IsStrong()) {
        // A strong bolt bursts at each zombie and leaves here, so the gun's hit calls below are
        // for normal bolts.
        ShowImpact(zombie->object().position() + Vector3::up());
        return payload.gun->SpawnXBlaster(object().position());
    }
    if (isFirst) payload.gun->BulletHitRovivu();
    payload.gun->CheckIfSpecialSkill(zombie, damage);
    // The first explosion appears at the aimed point, later ones where the bolt touched the next
    // zombie.
    ShowImpact(isFirst ? course.des : contact);
    if (isFirst) payload.gun->CountBlasterHit();
}

void Blaster::ShowImpact(const Vector3& place) const {
    payload.gun->PoolSpawn(load<SceneObject>("Guns/Blaster/Effects/EF_NormalBlasterExplode"), place);
}

DESCRIBE(Blaster, Component) {
    FIELDS(lifeTime, speedNormal, speedBurst, fxs, normalCollider, xDmgCollider, audio);
}

}  // namespace QProject
