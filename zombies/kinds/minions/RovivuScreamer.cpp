/*
 * Adds a one-time scream to a shouting zombie, set off by the first hit that finds it below three
 * quarters of its hit points. While the scream lasts, hits neither reach the base's handling nor
 * play a flinch. A routine shows the detached effect and takes it back, and despawning takes it
 * back too.
 */
#include "zombies/kinds/minions/RovivuScreamer.h"

#include "core/definitions/EffectID.h"
#include "core/sound/SoundManager.h"
#include "engine/object/Describe.h"
#include "engine/object/SceneObject.h"

namespace QProject {

void RovivuScreamer::BuildUpdateInit() {
    ShoutingMinion::BuildUpdateInit();
    // The base has just cleared this flag, so it must be set afterwards.
    canRagdoll = true;
}

void RovivuScreamer::OnBeHit(RovivuPart part, const Vector3& hitPos, double hitDamage) {
    constexpr double kScreamsBelow = 0.75;
    // With 100 hit points in all, 75 left isn't enough, 74 is.
    if (!hasShout && curTotalHP() < totalHP * kScreamsBelow) return BeginShout();
    if (!isShouting) ShoutingMinion::OnBeHit(part, hitPos, hitDamage);
}

void RovivuScreamer::PlayAnimBehit(RovivuPart part, AnimSkill skill) {
    if (!isShouting) ShoutingMinion::PlayAnimBehit(part, skill);
}

void RovivuScreamer::StateShout(Phase phase) {
    ShoutingMinion::StateShout(phase);
    if (phase == Phase::Exit && !isDead()) canRagdoll = true;
}

Routine RovivuScreamer::SoundAndEffect() {
    constexpr float kDrawsBreath = 1.3f, kScreams = 1.5f;
    co_await seconds(kDrawsBreath);
    SoundManager::PlayAudio2D(EffectID::NurseShout);
    fxShout->setActive(true);
    // Without a parent the effect no longer follows the body.
    fxShout->setParent(nullptr);
    co_await seconds(kScreams);
    TakeBackEffect();
}

void RovivuScreamer::TakeBackEffect() {
    if (!fxShout) return;
    fxShout->setActive(false);
    fxShout->setParent(fxShoutPosition);
    fxShout->setLocalPosition({});
}

void RovivuScreamer::DoDespawn() {
    TakeBackEffect();
    ShoutingMinion::DoDespawn();
}

DESCRIBE(RovivuScreamer, ShoutingMinion) {
    FIELDS(BUFF_RATE, fxShout, fxShoutPosition);
}

}  // namespace QProject
