/*
 * Flies a thrown grenade and bursts it when its time is up, when it touches a zombie or when
 * BumBum is called. The last two only set isExplosing, and the next frame does the rest, so
 * Explode is called from one place and not from within a contact. It shows the blast, removes the
 * grenade and leaves the damage to the owner.
 */
#include "battle/items/GrenadesController.h"

#include "battle/items/BattleItemManager.h"
#include "battle/player/PlayerController.h"
#include "config/ConfigManager.h"
#include "config/battleitems/ConfigBattleItems.h"
#include "core/TimeScaleManager.h"
#include "core/definitions/EffectID.h"
#include "core/sound/SoundManager.h"
#include "core/util/QUtil.h"
#include "data/weapons/GunSystem.h"
#include "engine/base/Random.h"
#include "engine/object/Describe.h"
#include "engine/object/Layers.h"
#include "engine/object/World.h"
#include "engine/physics/Body.h"
#include "engine/physics/Collider.h"
#include "meta/quests/DailyQuestManager.h"
#include "skills/EffectPoolManager.h"

namespace QProject {

void GrenadesController::ThrowGrenades(const Handle<PlayerController>& player, const Vector3& velocity,
                                       float delay) {
    constexpr float kSpin = 5;
    owner = player;
    delayInSecond = delay;
    // The consumable must be activated before the throw, or the grenade is treated as the other
    // kind until it bursts.
    isFrag = BattleItemManager::IsConsumableActive(ConsumableType::FragGrenade);
    SoundManager::PlayAudio2D(EffectID::General_Whoosh);
    const Handle<Body> body = object().getOrAdd<Body>();
    body->velocity = velocity;
    body->isSwept = true;
    body->twist(sharedRandom().insideUnitSphere() * kSpin);
    // Ties the working time to the flight: with a delay of 1.5, the consumable works for 1.5
    // seconds from here.
    if (isFrag) BattleItemManager::SetActiveConsumableTime(ConsumableType::FragGrenade, delay);
}

void GrenadesController::frame() {
    // ThrowGrenades does not reset this time, so each throw needs a new object; Explode destroys
    // the old one.
    bornTime += TimeScaleManager::ScaleDeltaTime();
    if (isExplosing || bornTime > delayInSecond) Explode();
}

void GrenadesController::contactBegan(const Contact& contact) {
    if (contact.other.object().layer() == kLayerRovivu) isExplosing = true;
    const Handle<Body> body = object().component<Body>();
    if (!isFrag || !body) return;
    // Applied at each contact: with a factor of 0.5, a speed of 8 drops to 4 and then to 2.
    body->velocity =
        body->velocity *
        ConfigManager::instance().ConfigConsumableGrenade()->GetConfig()->velocityReductionFactor;
    SoundManager::PlayAudio3D(QUtil::GetPathEffByID(EffectID::FragGrenade_Bounce), 0, 1,
                              sharedRandom().range(-0.89f, 1.125f), object(), false, false);
}

void GrenadesController::Explode() {
    // Taken before the object is destroyed, as the damage below still needs it.
    const Vector3 point = object().position();
    const std::string effect = isFrag ? "BattleItem/FragGrenadeExplosion" : strDestroyEffect;
    const Handle<SceneObject> blast = effect.empty() ? nullptr : EffectPoolManager::SpawnEff(effect);
    if (blast) blast->setPosition(point);
    if (isFrag) {
        // The sound is attached to the blast, because the grenade is about to go; it serves only
        // when no blast was made.
        SoundManager::PlayAudio3D(QUtil::GetPathEffByID(EffectID::FragGrenade_Explosion), 0, 1, 0,
                                  blast ? blast : Handle<SceneObject>(object()), false, false);
    }
    destroy(Handle<SceneObject>(object()));  // whatever its blast sets off, it bursts once
    // Without an owner the blast is seen but does no damage and counts for no quest.
    if (!owner) return;
    owner->CameraGrenadesExplose();
    if (owner->IsMain()) DailyQuestManager::Counter(DailyQuestType::UseGrenade);
    if (!isFrag) return owner->UseFireSpAbForGrenades(point);
    const auto row = ConfigManager::instance().ConfigConsumableGrenade()->GetConfig();
    // Unlike the capsule, this reads the fire power at the burst and not at the throw.
    owner->UseFireSpAbForFragGrenade(point, GunSystem::Instance()->GetFirePower() * row->damageBias,
                                     row->damageRadius);
}

DESCRIBE(GrenadesController, Component) {
    FIELDS(strDestroyEffect);
    OPERATIONS(BumBum);
}

}  // namespace QProject
