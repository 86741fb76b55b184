/*
 * Shows what a shot leaves on a surface and plays the sound for it. MarkOf picks the effect from
 * surface, weapon and distance, and Show places it, preferring one that stands ready over a newly
 * spawned one. BeHit is the full path, with a limit per frame and a mark that depends on distance.
 * The two simulating calls skip both, and SimulateBeHitAtPoint needs no object or collider either.
 */
#include "battle/scene/objects/ControlEffectObject.h"

#include "battle/effects/ParticleEffects.h"
#include "battle/player/PlayerController.h"
#include "battle/weapons/GunController.h"
#include "core/definitions/EffectID.h"
#include "core/sound/SoundManager.h"
#include "core/util/QUtil.h"
#include "engine/object/Describe.h"
#include "engine/physics/Collider.h"
#include "engine/time/Clock.h"
#include "skills/EffectPoolManager.h"

namespace QProject {

namespace {

/// How a shot marks that surface. `way`: how far it went.
EffectID MarkOf(EffectType surface, const PlayerController& player, GunType type, float way) {
    constexpr float kFar = 15;
    // Comes first, so it wins over both the surface and the kind of weapon. The chainsaw likewise
    // leaves its iron mark on whatever it touches.
    if (player.gun && player.gun->IsHowl()) return EffectID::BeShoot_Howl_Skill;
    if (type == GunType::ChainSaw) return EffectID::IronBeShootChainSaw;
    // Exactly 15 still counts as near.
    const bool isFar = way > kFar, isShotgun = type == GunType::ShotGun;
    const auto pick = [&](EffectID near, EffectID far, EffectID pellet, EffectID farPellet) {
        return isShotgun ? (isFar ? farPellet : pellet) : (isFar ? far : near);
    };
    using enum EffectID;
    switch (surface) {
        case EffectType::Wall:
            return pick(GunHitWall, BulletFreeHitWallFar, ShotGunHitWall, SGBulletFreeHitWallFar);
        case EffectType::Ground:
            return pick(GunHitGround, BulletFreeHitGroundFar, ShotGunHitGround, SGBulletFreeHitGroundFar);
        case EffectType::Iron:
            return pick(GunHitIron, BulletFreeHitMetalFar, ShotGunHitIron, SGBulletFreeHitMetalFar);
        case EffectType::None:
            break;
    }
    // A surface of type None has no mark of its own; Show gives up if no path belongs to this
    // value.
    return {};
}

}  // namespace

void ControlEffectObject::BeHit(const Handle<PlayerController>& player, const Vector3& pointHit, GunType type,
                                float way) {
    constexpr float kInFront = 0.25f;  // of the surface, so that nothing of the mark is inside
    // The count comes first, so an arrow uses up one of the frame's marks although it shows none.
    if (!CountMark() || type == GunType::Crossbow) return;  // arrows stay in it themselves
    if (!FindCollider()) return;
    const Vector3 direction = (pointHit - player->object().position()).normalized();
    // Moved back towards the player: a shot along z that hits at 10 leaves its mark at 9.75.
    Show(*player, MarkOf(effectType, *player, type, way), pointHit - direction * kInFront, object(),
         boxCollider);
    SoundManager::BulletFreeHit(effectType);
}

void ControlEffectObject::SimulateBeHit(const Handle<PlayerController>& player, const Vector3& pointHit,
                                        GunType type) {
    if (!FindCollider()) return;
    // A way of 0 always gives the near mark.
    const EffectID mark = MarkOf(effectType, *player, type, 0);
    Show(*player, mark, pointHit, object(), boxCollider);
    if (mark != EffectID::BeShoot_Howl_Skill) SoundManager::BulletFreeHit(effectType);
}

void ControlEffectObject::SimulateBeHitAtPoint(const Handle<PlayerController>& player,
                                               const Vector3& pointHit, GunType type, EffectType effType) {
    // With neither object nor collider, the mark is tied to nothing and has no surface to be
    // turned by.
    Show(*player, MarkOf(effType, *player, type, 0), pointHit, nullptr, nullptr);
    SoundManager::BulletFreeHit(effType);
}

bool ControlEffectObject::FindCollider() {
    // A box is preferred, a mesh is second. The result is kept, so later hits need no search; with
    // neither, the callers show nothing.
    if (!boxCollider) boxCollider = object().component<BoxCollider>();
    if (!boxCollider) boxCollider = object().component<MeshCollider>();
    return bool(boxCollider);
}

/// False when there are enough marks in this frame.
bool ControlEffectObject::CountMark() {
    constexpr int kMostInFrame = 5;
    const int frame = clock().frameNumber();
    // The first hit in a new frame starts the count again. The fifth hit of a frame still passes,
    // the sixth does not.
    if (countedFrame != frame) marksInFrame = 0;
    countedFrame = frame;
    return ++marksInFrame <= kMostInFrame;
}

void ControlEffectObject::Show(const PlayerController& player, EffectID mark, const Vector3& point,
                               const Handle<SceneObject>& thing, const Handle<Collider>& surface) {
    const std::string path = QUtil::GetPathEffByID(mark);
    if (path.empty()) return;
    const Handle<ParticleEffects> effects = ParticleEffects::instance();
    if (const Handle<EnvHitEff> ready = effects ? effects->ReadyFor(path) : nullptr) {
        const Handle<SceneObject> effect = ready->object();
        ParticleEffects::PrepareEffect(thing, nullptr, effect, point);
        // Faces against the player's view, and so towards the shooter. No surface was passed on
        // above, so this rotation comes from the view alone; it is set before the effect is
        // emitted.
        effect->setRotation(Quaternion::lookRotation(-player.object().forward()));
        ready->Emit();
        return;
    }
    // The howl mark is the exception that is not fitted to the surface, so the collider is
    // withheld for it.
    const bool isTurned = mark != EffectID::BeShoot_Howl_Skill;
    ParticleEffects::PrepareEffect(thing, isTurned ? surface : nullptr, EffectPoolManager::SpawnEff(path),
                                   point);
}

DESCRIBE_ENUM(EffectType, None, Wall, Ground, Iron);
DESCRIBE(ControlEffectObject, Component) {
    FIELDS(effectType);
}

}  // namespace QProject
