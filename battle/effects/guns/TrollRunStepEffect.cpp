/*
 * Adds two footstep events to the running clip and answers both with the same sound.
 */
#include "battle/effects/guns/TrollRunStepEffect.h"

#include "core/definitions/EffectID.h"
#include "core/sound/SoundManager.h"
#include "engine/animation/ClipPlayer.h"
#include "engine/drawing/ParticleSystem.h"
#include "engine/object/Describe.h"

namespace QProject {

void TrollRunStepEffect::setEventNow() {
    const Handle<ClipPlayer> clips = object().component<ClipPlayer>();
    const Handle<ClipState> run = clips ? clips->state("Run") : nullptr;
    // Without a clip player, or without a state of that name, no events are added.
    if (!run) return;
    // The event names must stay those of the operations listed at the end.
    run->clip()->addEvent(0.5f, "EmitLeftFoot");
    run->clip()->addEvent(0.2f, "EmitRightFoot");
}

void TrollRunStepEffect::EmitLeftFoot() {
    SoundManager::PlayAudio2D(EffectID::TrollStep);
}

DESCRIBE(TrollRunStepEffect, Component) {
    FIELDS(ParticlesRun, RightFoot, LeftFoot);
    OPERATIONS(setEventNow, EmitLeftFoot, EmitRightFoot);
}

}  // namespace QProject
