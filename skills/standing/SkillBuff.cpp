/*
 * Alternates between a phase with the gain and a pause, and calls back at each change. Start
 * begins the first phase; from then on Update counts down one timer at a time, and the end of one
 * sets the other. The change to the gun itself is left to the two callbacks.
 */
#include "skills/standing/SkillBuff.h"

#include "battle/player/PlayerController.h"
#include "battle/weapons/GunController.h"
#include "engine/drawing/ParticleSystem.h"

namespace QProject {

SkillBuff::SkillBuff(const Handle<GunController>& gunController,
                     const List<Handle<ParticleSystem>>& buffParticles, const Vector3& offsetPos,
                     float maxTime, float coolDownMaxTime, std::function<void()> onBuffCb,
                     std::function<void()> onNormalCb)
    : maxTime(maxTime),
      cooldownMaxTime(coolDownMaxTime),
      gun(gunController),
      buffFxs(buffParticles),
      offset(offsetPos),
      onBuff(std::move(onBuffCb)),
      onNormal(std::move(onNormalCb)) {}

void SkillBuff::Start() {
    if (Timer == 0 && CooldownTimer <= 0) StartPhase();
}

void SkillBuff::StartPhase() {
    Timer = maxTime;
    for (const Handle<ParticleSystem>& effect : buffFxs) effect->play();
    if (onBuff) onBuff();
}

void SkillBuff::Update(float deltaTime) {
    for (const Handle<ParticleSystem>& effect : buffFxs) {
        const Quaternion rotation = gun->playerController->object().rotation();
        // The offset's z counts backwards, so its sign turns before the rotation: {0.1, -0.9, 0.3}
        // ends up 0.1 right, 0.9 down and 0.3 behind the muzzle.
        if (const Handle<SceneObject> muzzle = gun->OBFire())
            effect->object().parent()->place(muzzle->position() + rotation * offset.withZ(-offset.z),
                                             rotation);
    }
    // With 3 s and 5 s a phase starts about every 8 s; time past zero isn't carried over.
    if (CooldownTimer > 0) {
        if ((CooldownTimer -= deltaTime) <= 0) StartPhase();
    } else if (Timer > 0 && (Timer -= deltaTime) <= 0) {
        CooldownTimer = cooldownMaxTime;
        for (const Handle<ParticleSystem>& effect : buffFxs) effect->stop();
        if (onNormal) onNormal();
    }
}

void SkillBuff::Despawn() {
    Timer = CooldownTimer = 0;
    buffFxs.clear();
    // Called in a pause or before the first phase as well, so the callback must bear being
    // repeated.
    if (onNormal) onNormal();
}

}  // namespace QProject
