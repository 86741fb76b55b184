/*
 * Lets a nurse give one shout when those around her can use it, and otherwise strike as usual.
 * OnAttackPlayer makes that choice, and SoundAndEffect times what is heard and seen of the shout.
 */
#include "zombies/kinds/minions/RovivuNurse.h"

#include <algorithm>

#include "core/definitions/EffectID.h"
#include "core/sound/SoundManager.h"
#include "engine/drawing/ParticleSystem.h"
#include "engine/object/Describe.h"
#include "engine/object/SceneObject.h"
#include "zombies/effects/RovivuBuff.h"

namespace QProject {

/// She has company that no other nurse has shouted at, or is just shouting at.
bool RovivuNurse::IsNeeded() {
    const List<Handle<RovivuBase>>& near = WhoHearsIt();
    // A single entry is not company, so then she does not shout.
    return near.size() > 1 && std::ranges::none_of(near, [&](const Handle<RovivuBase>& zombie) {
               const Handle<RovivuNurse> other = zombie.as<RovivuNurse>();
               return (other && other->isShouting) || RovivuBuff::Instance()->HasFx(zombie, fxPrefab);
           });
}

void RovivuNurse::OnAttackPlayer() {
    // Once hasShout is set she goes straight to the strike, without searching her surroundings
    // again.
    if (!hasShout && IsSafeToChangeState() && IsNeeded()) return BeginShout();
    ShoutingMinion::OnAttackPlayer();
}

void RovivuNurse::FlingNeedles() {
    if (needles) needles->play();
}

void RovivuNurse::PlayAnimBehitNoneCutStateBehit(RovivuPart part, AnimSkill skill) {
    ShoutingMinion::PlayAnimBehitNoneCutStateBehit(part, skill);
    // If the animator is already blending but not yet in the flinch, the state is made to follow.
    if (!CheckAnimState(RovivuState::BeHit) && animator->isInTransition()) Trigger(RovivuState::BeHit);
}

Routine RovivuNurse::SoundAndEffect() {
    constexpr float kDrawsBreath = 1, kWaveFollows = 0.5f;
    co_await seconds(kDrawsBreath);
    if (!isShouting) co_return;  // a hit has silenced her
    SoundManager::PlayAudio2D(EffectID::NurseShout);
    co_await seconds(kWaveFollows);
    // Checked after the wait, as the effect may be gone by then. The wave shows 1.5 seconds after
    // the start.
    if (!shoutFxObj) co_return;
    shoutFxObj->place(shoutFxTF->position(), shoutFxTF->rotation());
    shoutFxObj->setActive(true);
}

DESCRIBE(RovivuNurse, ShoutingMinion) {
    FIELDS(needles);
    OPERATIONS(FlingNeedles);
}

}  // namespace QProject
