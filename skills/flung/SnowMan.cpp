/*
 * Drops a snowman on the zombie that was hit and stuns the living zombies with one smash.
 * InitSnowManSkill places and sizes the copy, and Init starts both the fall, which Update draws,
 * and a separate timer for Smash. Smash records whom it froze in affectedZb, and Release takes
 * them out again: the dead each frame, bosses early, the rest on despawn.
 */
#include "battle/player/PlayerController.h"
#include "battle/weapons/GunController.h"
#include "core/definitions/EffectID.h"
#include "core/sound/SoundManager.h"
#include "engine/object/Describe.h"
#include "skills/flung/FlungTools.h"
#include "skills/frame/SkillObject.h"
#include "skills/frame/SkinSkill.h"
#include "skills/shots/SkinShots.h"
#include "skills/strikes/SkinStrike.h"
#include "zombies/RovivuBase.h"

namespace QProject {

/// A giant snowman drops on a zombie. Its smash hits and stuns every zombie of the battle.
class SnowMan : public SkillObject {
public:
    // Authored.
    Handle<SceneObject> locFx;  ///< shown at each zombie that it stuns
    Handle<SceneObject> snowMan;
    Vector3 snowManStartLocalPos;
    float fallDelay = 0, fallTime = 0;

    void Init(const Handle<GunController>& gun, double dmg, const Vector3& origin);

private:
    // DMG_DELAY runs from Init, apart from the authored fallDelay and fallTime, so a change to the
    // fall doesn't move the smash.
    static constexpr float DMG_RANGE = 5, DMG_DELAY = 1.1f, RAGDOLL_FORCE = 20000, LOCK_TIME = 4;
    static constexpr Vector3 dropDestLocalPos = {0, -0.32f, 0};

    void Update(float deltaTime) override;
    void OnDespawn() override;
    void Smash();
    template <class Test>
    void Release(Test isFree);

    double subDamage = 0;  ///< for those further away
    float countFall = 0;
    Vector3 originPos;
    RovivuList affectedZb;
};

void SnowMan::Init(const Handle<GunController>& gun, double dmg, const Vector3& origin) {
    Begin(gun->playerController, gun->skin.SnowManDamageRate * dmg);
    subDamage = skin.SnowManOtherRovivuDamageRate * dmg;
    countFall = 0;
    originPos = origin;
    snowMan->setLocalPosition(snowManStartLocalPos);
    After(DMG_DELAY, [this] { Smash(); });
}

// Unfreezes and drops the zombies for which isFree holds. Handles that have gone empty are dropped
// without asking, so isFree can take a reference.
template <class Test>
void SnowMan::Release(Test isFree) {
    affectedZb.removeWhere([&](const Handle<RovivuBase>& zombie) {
        if (zombie && !isFree(*zombie)) return false;
        if (zombie) zombie->UnfreezeRovivu("stun");
        return true;
    });
}

void SnowMan::Update(float deltaTime) {
    countFall += deltaTime;
    if (countFall >= fallDelay) {
        // With a fallDelay of 0.5 and a fallTime of 0.4, a countFall of 0.7 gives 0.5, half way
        // down. A fallTime of 0 would divide by zero, so it counts as landed.
        const float fallen = fallTime > 0 ? (countFall - fallDelay) / fallTime : 1;
        snowMan->setLocalPosition(lerp(snowManStartLocalPos, dropDestLocalPos, fallen));
    }
    Release([](RovivuBase& zombie) { return zombie.isDead(); });
}

void SnowMan::OnDespawn() {
    // Ends the stuns still held and leaves affectedZb empty, as Init doesn't clear it.
    Release([](RovivuBase&) { return true; });
}

void SnowMan::Smash() {
    constexpr float kBossLockTime = 2;
    for (const Handle<RovivuBase>& zombie : AllLivingRovivus()) {
        if (!IsAlive(zombie)) continue;
        const Vector3 place = zombie->object().position();
        // The limit is strict: at a distance of exactly 5 a zombie takes subDamage.
        const double dmg = distance(place, object().position()) < DMG_RANGE ? damage : subDamage;
        DealSkillHit(*zombie, HitAwayFrom(originPos, *zombie, player, dmg, DamageType::SnowMan));
        ThrowBodyAlong(*zombie, place - originPos, RAGDOLL_FORCE);
        Borrow(locFx, place);
        zombie->FreezeRovivu("stun", nullptr);
        // A zombie that the hit has killed is listed too; the next Update lets it go.
        affectedZb.add(zombie);
    }
    // Counted from the smash: bosses come free 3.1 seconds after Init, the others at 5.1, through
    // OnDespawn.
    After(kBossLockTime, [this] { Release([](RovivuBase& zombie) { return zombie.IsBossType(); }); });
    After(LOCK_TIME, [this] { Despawn(); });
    SoundManager::PlayAudio2D(EffectID::Grenades_Explose);
    player->CameraGrenadesExplose();
}

void InitSnowManSkill(const SkinTrigger& hit) {
    constexpr float kSize = 2.2f, kMoreForRocky = 0.5f, kMoreForSailor = 2;
    const auto ground = hit.target ? strikes::GroundPoint(*hit.target) : std::nullopt;
    const auto copy = ground ? hit.Spawn("SnowMan", "FX_Snowman_Smash", *ground) : nullptr;
    if (!copy) return;
    const float snowManScaleOffset = strikes::IsRocky(*hit.target)      ? kMoreForRocky
                                     : SkinShots::IsSailor(*hit.target) ? kMoreForSailor
                                                                        : 0;
    // A target of scale 1 gets a snowman of 2.7 if rocky, 4.2 if a sailor and 2.2 otherwise; rocky
    // wins where both hold.
    copy->setLocalScale(hit.target->object().localScale() * (snowManScaleOffset + kSize));
    copy->component<SnowMan>()->Init(&hit.gun(), hit.damage, hit.target->object().position());
    copy->setForward(LevelWayToTarget(hit));
    SkinShots::ShowName(DamageType::SnowMan);
}

const SkinSkill kSnowManSkill(DamageType::SnowMan,
                              SkinSkill::Timed(&SkinSkills::SnowManRate, &SkinSkills::SnowManDelayMin),
                              InitSnowManSkill);

DESCRIBE(SnowMan, SkillObject) {
    FIELDS(locFx, snowMan, snowManStartLocalPos, fallDelay, fallTime);
}

}  // namespace QProject
