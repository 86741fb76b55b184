/*
 * Holds what the strikes share: the record of zombies met, the base object with its hits, locks
 * and worn effects, and helpers that choose places and spawn. A strike calls Start first, which
 * ties it to the gun's player and forgets the zombies of its last run. OnDespawn later undoes what
 * went through Lock and PutOn, for it knows just the entries in locked and worn. The zombies set
 * is apart from these and left to each strike's own use.
 */
#include "skills/strikes/SkinStrike.h"

#include "battle/player/PlayerController.h"
#include "battle/weapons/GunController.h"
#include "core/definitions/EffectID.h"
#include "core/sound/SoundManager.h"
#include "core/system/QSystem.h"
#include "core/util/QUtil.h"
#include "engine/assets/Assets.h"
#include "engine/base/Random.h"
#include "engine/navigation/Navigation.h"
#include "engine/object/Describe.h"
#include "skills/shots/SkinShots.h"
#include "ui/dialogs/GuiManager.h"
#include "zombies/RovivuBase.h"
#include "zombies/body/RovivuPartDetectOnHit.h"
#include "zombies/pool/RovivuPoolManager.h"
#include "zombies/walker/RovivuWalkingBase.h"

namespace QProject {

// --- Zombies that were met ---------------------------------------------------------------------------------

bool MetRovivus::Add(const Handle<RovivuBase>& zombie) {
    // The uuid is stored next to the handle because a zombie object can come back for another
    // life. The same object with a new uuid counts as a new zombie. The handle must not be null
    // here.
    const Life life{zombie, zombie->uuid};
    if (lives.contains(life)) return false;
    lives.add(life);
    return true;
}

bool MetRovivus::Remove(const Handle<RovivuBase>& zombie) {
    // Looks for the zombie's present life, so an entry from an earlier life of the same object
    // stays and the answer is false. Null is accepted.
    return zombie && lives.remove({zombie, zombie->uuid});
}

RovivuList MetRovivus::Present() const {
    RovivuList present;
    for (const Life& life : lives) {
        // A dead zombie still counts as present until it is despawned; Alive drops those as well.
        if (life.zombie && life.zombie->uuid == life.uuid && !life.zombie->isDespawned)
            present.add(life.zombie);
    }
    return present;
}

RovivuList MetRovivus::Alive() const {
    RovivuList alive = Present();
    alive.removeWhere([](const Handle<RovivuBase>& zombie) { return zombie->isDead(); });
    return alive;
}

// --- The object --------------------------------------------------------------------------------------------

void SkinStrike::Start(GunController& gun, double dmg) {
    Begin(gun.playerController, dmg);
    zombies.Clear();
    if (lifeTime > 0) After(lifeTime, [this] { Despawn(); });
}

void SkinStrike::OnDespawn() {
    // The loop below ends because TakeOff removes the entry even if its effect is gone. It is
    // given a copy of the handle, as a reference into worn would not survive the removal.
    UnlockRovivus();
    while (!worn.empty()) TakeOff(Handle(worn.last()));
}

Vector3 SkinStrike::ToPlayer() const {
    return (player->object().position() - Place()).withY(0).normalized();
}

BulletDamage SkinStrike::HitFrom(const Vector3& from, const RovivuBase& zombie, double dmg,
                                 DamageType type) const {
    BulletDamage hit = SkillHitOn(zombie, player, dmg, type);
    // Not normalized: its length is the distance from the origin to the zombie.
    hit.dir = zombie.object().position() - from;
    return hit;
}

void SkinStrike::Hurt(RovivuBase& zombie, double dmg, DamageType type) const {
    DealSkillHit(zombie, HitFrom(Place(), zombie, dmg, type));
}

// Half of the hits go to the lower body, the others keep the part that SkillHitOn chose. The
// number on screen is shown under a type of its own, which may differ from the one dealt.
void SkinStrike::HurtAnyHalf(RovivuBase& zombie, DamageType type, DamageType shown) const {
    BulletDamage hit = HitFrom(Place(), zombie, damage, type);
    if (gameRandom().unit() >= 0.5f) hit.beHitPart = RovivuPart::BodyBelow;
    zombie.BeHit(hit);
    GuiManager::ShowDamage(damage, shown, HeadOf(zombie), false, false, &zombie);
}

SkillDamage SkinStrike::FieryHitOn(const RovivuBase& zombie) const {
    SkillDamage hit;
    hit.player = player;
    hit.skill = AnimSkill::Fire;
    hit.damage = damage;
    hit.pointHit = Place();
    // Aims one unit above the zombie's position, then doubles the vector, so its length grows with
    // the distance. Callers such as BusSkill and LavaFloor fill in the rest of the hit.
    hit.dir = (zombie.object().position() + Vector3::up() - Place()) * 2;
    return hit;
}

void SkinStrike::Lock(const Handle<RovivuBase>& zombie, bool withStunFx, const Handle<SceneObject>& stunFX) {
    zombie->LockRovivu(withStunFx, stunFX);
    // Recorded so that Unlock and the cleanup at despawn can find it. A lock set directly on the
    // zombie would not be undone by them.
    locked.Add(zombie);
}

void SkinStrike::LockNewOnesAround(float range) {
    for (const Handle<RovivuBase>& zombie : RovivusAround(Place(), range)) {
        // Add says yes once per life, so a zombie that was let go is not locked again when a
        // strike repeats this call.
        if (zombies.Add(zombie)) Lock(zombie, true);
    }
}

void SkinStrike::Unlock(const Handle<RovivuBase>& zombie) {
    // Leaves alone a zombie that this strike did not lock, or whose object has begun another life
    // since.
    if (!locked.Remove(zombie)) return;
    zombie->UnlockRovivu();
    OnUnlocked(*zombie);
}

void SkinStrike::UnlockRovivus() {
    // Unlock shrinks the set, so the loop walks the separate list from Present. Clear then drops
    // the entries whose zombies are gone.
    for (const Handle<RovivuBase>& zombie : locked.Present()) Unlock(zombie);
    locked.Clear();
}

void SkinStrike::EndPull(RovivuBase& zombie) {
    zombie.IsMoveToPosition = false;
    auto* const walker = dynamic_cast<RovivuWalkingBase*>(&zombie);
    if (!walker || walker->isDead()) return;
    // The walker's agent is set to where the body now stands before navigation resumes, so that it
    // walks on from there. Dead zombies and those of other kinds just lose the flag.
    walker->ForceUpdateNewAgentPos(walker->object().position());
    walker->ResumeNavigation();
}

Handle<SceneObject> SkinStrike::PutOn(const Handle<RovivuBase>& zombie, const Handle<SceneObject>& effect,
                                      bool scaled) {
    const Handle<SceneObject> copy = QUtil::InstantiateFireFxOnZb(effect, gunController, zombie, scaled);
    // Worn effects are given back at despawn at the latest. Without a copy nothing is recorded and
    // the caller gets null.
    if (copy) worn.add(copy);
    return copy;
}

void SkinStrike::TakeOff(const Handle<SceneObject>& effect) {
    // The removal is tested first, so an effect is given back once even if TakeOff is called
    // again, and a handle whose object is gone still leaves the list.
    if (worn.remove(effect) && effect && gunController) gunController->Despawn(effect, true);
}

void SkinStrike::PlayRumble() {
    constexpr float kVolume = 4;
    SoundManager::PlayAudio2D(EffectID::HadesLava, 0, kVolume);
}

void SkinStrike::PlayBlast() {
    SoundManager::PlayAudio2D(EffectID::Grenades_Explose);
}

DESCRIBE(SkinStrike, SkillObject) {
    FIELDS(lifeTime);
}

// --- Starts ------------------------------------------------------------------------------------------------

namespace strikes {

RovivuList SpawnedAlive() {
    RovivuList alive;
    for (const Handle<RovivuBase>& zombie : QSystem::instance()->RovivuPool()->zombiesSpawned) {
        if (IsAlive(zombie)) alive.add(zombie);
    }
    return alive;
}

Vector3 TrunkOf(const RovivuBase& zombie) {
    return (zombie.bodyPart ? zombie.bodyPart->object() : zombie.object()).position();
}

bool IsRocky(const RovivuBase& zombie) {
    return zombie.ROVIVU_TYPE() == RovivuModel::Rocky || zombie.ROVIVU_TYPE() == RovivuModel::RockyRaidboss;
}

bool IsHidden(const SkinTrigger& hit) {
    // No target counts as hidden, so callers that stop here can use the target afterwards.
    return !hit.target || hit.target->isBehindWall(hit.player->object().position());
}

std::optional<Vector3> MeshPoint(const SkinTrigger& hit, float within) {
    constexpr float kRaised = 2;
    if (!hit.target) return {};
    // The search starts two units above the zombie's position, and within limits how far it may
    // reach.
    return navigation().nearestPoint(hit.target->object().position() + Vector3::up() * kRaised, within);
}

std::optional<Vector3> GroundPoint(const RovivuBase& zombie) {
    constexpr float kClear = 0.5f, kLooksDown = 15;  // of the floor or ceiling that it touches
    // A zombie at height 10 is searched from 10.5 if it stands and from 9.5 if it hangs, so the
    // surface it touches is not in the way.
    return GroundBelow(zombie.object().position(), SkinShots::Hangs(zombie) ? -kClear : kClear, kLooksDown);
}

Vector3 Above(const RovivuBase& zombie, float height) {
    constexpr float kBelow = -0.8f;
    const bool isAloft = SkinShots::Hangs(zombie) || zombie.ROVIVU_TYPE() == RovivuModel::Desmodus;
    // For a zombie on the ceiling the point lies below it, and a little closer: a height of 2
    // gives 1.6 units down.
    return zombie.object().position() + Vector3::up() * (isAloft ? kBelow * height : height);
}

Vector3 FirePoint(const GunController& gun) {
    return gun.OBFire() ? gun.OBFire()->position() : gun.object().position();
}

Handle<SceneObject> SpawnEffect(const SkinTrigger& hit, std::string_view path, const Vector3& place) {
    return hit.gun().PoolSpawn(load<SceneObject>(path), place);
}

}  // namespace strikes

}  // namespace QProject
