/*
 * Offers skills further ways to hit, choose targets and time things. The hits build on
 * `SkillHitOn` and throw the body only after the damage is dealt. `StunTimers` holds zombies for a
 * set time, its list ordered from the longest held to the latest, which is what lets `Update` look
 * at the first entry alone.
 */
#include "skills/frame/SpawnedTools.h"

#include "battle/player/BotController.h"
#include "battle/weapons/GunController.h"
#include "core/system/QSystem.h"
#include "data/Player.h"
#include "data/UserData.h"
#include "engine/base/Random.h"
#include "ui/dialogs/GuiManager.h"
#include "zombies/RovivuBase.h"
#include "zombies/RovivuUtils.h"
#include "zombies/pool/RovivuPoolManager.h"

namespace QProject::Spawned {

void HitFrom(const Vector3& origin, const SpawnedSkill& skill, const Handle<RovivuBase>& zombie, double dmg,
             bool forcesAnimation) {
    constexpr float kTilt = 45, kSeconds = 1, kForce = 10000;
    if (!IsAlive(zombie)) return;
    BulletDamage hit = SkillHitOn(*zombie, skill.player, dmg, skill.DamageType());
    // Now it leads from the origin to the zombie: a zombie at (4, 0, 3) hit from (1, 0, 3) gets
    // (3, 0, 0). The body is thrown along this, tilted by 45 degrees, in place of what
    // `ThrowIfDead` would use.
    hit.dir -= origin;
    hit.forceBehitAnim = forcesAnimation;
    DealSkillHit(*zombie, hit);
    if (!zombie->isDead() || zombie->IsBossType()) return;
    zombie->ApplyRagdollByGunForceInSecond(Quaternion::angleAxis(kTilt, Vector3::right()) * hit.dir,
                                           hit.pointHit, kSeconds, kForce, false);
}

void HitAside(const SpawnedSkill& skill, const Handle<RovivuBase>& zombie, double dmg, Shown shown) {
    constexpr float kRagdollForce = 1;
    if (!IsAlive(zombie)) return;
    if (shown.animation) {
        BulletDamage hit = SkillHitOn(*zombie, skill.player, dmg, skill.DamageType());
        hit.forceBehitAnim = true;
        zombie->BeHit(hit);
    } else {
        // This way carries no damage type, so only the number shown below tells which skill it
        // was.
        zombie->BeHitWithoutAnim(skill.player, dmg, kRagdollForce);
    }
    if (shown.number) GuiManager::ShowDamage(dmg, skill.DamageType(), HeadOf(*zombie), false, false, zombie);
    ThrowIfDead(*zombie, Vector3::up());
}

RovivuList Living() {
    return QSystem::instance()->RovivuPool()->GetLivingRovivu();
}

RovivuList SeenBy(const PlayerController& player) {
    return QSystem::instance()->RovivuPool()->GetLivingRovivuVisibleTo(player.object().position());
}

// The list comes by value, so the caller's own order is untouched. Squared distances sort the same
// as true ones and save the roots.
RovivuList NearestFirst(RovivuList zombies, const Vector3& place) {
    zombies.sort([&](const Handle<RovivuBase>& a, const Handle<RovivuBase>& b) {
        return squaredDistance(a->object().position(), place) <
               squaredDistance(b->object().position(), place);
    });
    return zombies;
}

// The first zombie not yet chosen wins, so a list from `NearestFirst` gives the nearest fresh one.
// Once all are chosen, a boss is hit again before others: with A and the boss B both chosen, B
// comes back. Without a boss, chance decides.
Handle<RovivuBase> ChooseFresh(const RovivuList& zombies, const RovivuList& chosen) {
    if (zombies.empty()) return nullptr;
    if (const auto* fresh = zombies.find([&](const auto& zombie) { return !chosen.contains(zombie); }))
        return *fresh;
    if (const auto* boss = zombies.find([](const auto& zombie) { return zombie->IsBoss(); })) return *boss;
    return zombies[gameRandom().below(zombies.size())];
}

Vector3 AimPointOf(const Handle<RovivuBase>& zombie) {
    return RovivuUtils::GetTranformOnRovivu(zombie)->position();
}

Vector3 GunPlaceOf(const Handle<PlayerController>& player) {
    const GunController& gun = *player->gun;
    return player.as<BotController>() && gun.gunModel ? gun.gunModel->position() : gun.object().position();
}

void Repeat(Cooldown& timer, float seconds) {
    // The old duration is subtracted rather than the count set to zero, so the overrun carries
    // into the next round: at 1.25 of 1 second, 0.25 is already counted. Frames of uneven length
    // therefore don't make the rhythm drift.
    timer.elapse -= std::exchange(timer.duration, seconds);
}

void PlayOnce(const Handle<SoundSource>& source) {
    if (source && User().isEnableSoundEffect()) source->playOnce(source->clip());
}

// --- Stuns ------------------------------------------------------------------------------------------------

bool StunTimers::Has(const Handle<RovivuBase>& zombie) const {
    return timers.find([&](const Timer& timer) { return timer.zombie == zombie; });
}

void StunTimers::Stun(const Handle<RovivuBase>& zombie) {
    if (!IsAlive(zombie)) return;
    if (!zombie->IsBoss()) zombie->FreezeRovivu("stun", nullptr);
    // A repeated stun drops the old entry and adds a new one at the end with its time at zero.
    // This restarts the time and keeps the order that `Update` relies on.
    timers.removeWhere([&](const Timer& timer) { return timer.zombie == zombie; });
    timers.add({zombie});
}

// With a stun time of 2, A stunned at 0 and B at 1.5 leave at 2 and 3.5. If A is stunned again at
// 1.8, it moves behind B and leaves at 3.8.
void StunTimers::Update(float deltaTime, float stunTime) {
    for (Timer& timer : timers) timer.seconds += deltaTime;
    while (!timers.empty() && timers.first().seconds >= stunTime) Release(Handle(timers.first().zombie));
}

void StunTimers::Release(const Handle<RovivuBase>& zombie) {
    // Only a zombie that was listed here is thawed, so a release for any other leaves its freeze
    // alone. Bosses are timed but were never frozen.
    const bool wasHeld = timers.removeWhere([&](const Timer& timer) { return timer.zombie == zombie; }) > 0;
    if (wasHeld && zombie && !zombie->IsBoss()) zombie->UnfreezeRovivu("stun");
}

// Each release removes at least the first entry, so the loop ends; the handle is copied because
// that entry vanishes during the call.
void StunTimers::ReleaseAll() {
    while (!timers.empty()) Release(Handle(timers.first().zombie));
}

}  // namespace QProject::Spawned
