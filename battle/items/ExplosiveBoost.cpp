/*
 * A charge that sticks to a zombie, counts down and bursts, early if the zombie dies or
 * disappears. SetTarget arms it, frame counts, and Explode passes the damage to the player and
 * gives the object back to the pool. Whether root is visible doubles as the armed state.
 */
#include "battle/items/ExplosiveBoost.h"

#include "battle/hud/Shown.h"
#include "battle/player/PlayerController.h"
#include "config/ConfigManager.h"
#include "config/battleitems/ConfigBattleItems.h"
#include "core/TimeScaleManager.h"
#include "core/definitions/EffectID.h"
#include "core/sound/SoundManager.h"
#include "core/util/QUtil.h"
#include "data/weapons/GunSystem.h"
#include "engine/object/Describe.h"
#include "engine/sound/SoundSource.h"
#include "skills/EffectPoolManager.h"
#include "zombies/RovivuBase.h"

namespace QProject {

void ExplosiveBoost::SetTarget(const Handle<PlayerController>& owner, const Handle<RovivuBase>& zombie,
                               const Handle<SceneObject>& part) {
    constexpr float kVolume = 0.75f, kHeard = 10;
    player = owner;
    target = zombie;
    countdown = ConfigManager::instance().ConfigBoostExplosive()->GetConfig()->countdownInSecond;
    // As a child of the hit part, the charge moves with it.
    object().setParent(part);
    SetShown(root, true);
    SetShown(explodeEff, false);
    const Handle<SoundSource> sound = SoundManager::PlayAudio3D(
        QUtil::GetPathEffByID(EffectID::ExplosiveBullet_Spawn), 0, kVolume, 0, object(), true, false);
    if (sound) sound->farDistance = kHeard;
}

void ExplosiveBoost::frame() {
    if (!root || !root->isActive()) return;
    countdown -= TimeScaleManager::ScaleDeltaTime();
    // The handle is tested before isDead, since the zombie may already be gone.
    if (countdown <= 0 || !target || target->isDead()) Explode();
}

void ExplosiveBoost::Explode() {
    constexpr float kBlastStays = 3;
    // With root hidden, frame returns early, so the charge bursts once.
    SetShown(root, false);
    SetShown(explodeEff, true);
    // The zombie may be gone: then it bursts where it is.
    Vector3 center = target ? target->object().position() : object().position();
    // The blast is centred at height 0: a zombie at (2, 1.5, 7) gives (2, 0, 7).
    center.y = 0;
    const auto row = ConfigManager::instance().ConfigBoostExplosive()->GetConfig();
    if (player)
        player->UseFireSpAbForExplosiveBoost(center, GunSystem::Instance()->GetFirePower() * row->damageBias,
                                             row->damageRadius);
    SoundManager::PlayAudio3D(QUtil::GetPathEffByID(EffectID::ExplosiveBullet_Explosion), 0, 1, 0, object(),
                              false, false);
    target = nullptr;
    // The object is kept for 3 more seconds so that the blast can be seen and heard.
    EffectPoolManager::DeSpawnEffByTime(object(), kBlastStays);
}

DESCRIBE(ExplosiveBoost, Component) {
    FIELDS(root, explodeEff);
}

}  // namespace QProject
