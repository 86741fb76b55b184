#include "zombies/kinds/minions/RovivuNurse.h"

#include "core/definitions/EffectID.h"
#include "core/sound/SoundManager.h"
#include "engine/drawing/ParticleSystem.h"
#include "engine/object/Describe.h"
#include "engine/object/SceneObject.h"

namespace QProject {

void RovivuNurse::OnAttackPlayer() {
    if (!hasShout && IsSafeToChangeState() && WhoHearsIt().size() > 1) return BeginShout();
    ShoutingMinion::OnAttackPlayer();
}

void RovivuNurse::FlingNeedles() {
    if (needles) needles->play();
}

void RovivuNurse::PlayAnimBehitNoneCutStateBehit(RovivuPart part, AnimSkill skill) {
    ShoutingMinion::PlayAnimBehitNoneCutStateBehit(part, skill);
    if (!CheckAnimState(RovivuState::BeHit) && animator->isInTransition()) Trigger(RovivuState::BeHit);
}

Routine RovivuNurse::SoundAndEffect() {
    constexpr float kDrawsBreath = 1, kWaveFollows = 0.5f;
    co_await seconds(kDrawsBreath);
    if (!isShouting) co_return;  // a hit has silenced her
    SoundManager::PlayAudio2D(EffectID::NurseShout);
    co_await seconds(kWaveFollows);
    if (!shoutFxObj) co_return;
    shoutFxObj->place(shoutFxTF->position(), shoutFxTF->rotation());
    shoutFxObj->setActive(true);
}

DESCRIBE(RovivuNurse, ShoutingMinion) {
    FIELDS(needles);
    OPERATIONS(FlingNeedles);
}

}  // namespace QProject
