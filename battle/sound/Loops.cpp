/*
 * Keeps looping sounds, some in numbered slots and some one for each zombie, for its steps and for
 * poison. RovivuLoops holds a source for a zombie together with hasCause, which tells whether it
 * ought to be heard, apart from whether it is playing now. Begin returns the kept source; when it
 * returns null, the caller starts a new one and hands it to Set. Pausing everything leaves
 * hasCause alone, so ResumeAll wakes only the loops that still have a reason.
 */
#include <string>

#include "core/definitions/EffectID.h"
#include "core/sound/SoundState.h"
#include "core/system/QSystem.h"
#include "core/util/QUtil.h"
#include "data/UserData.h"
#include "engine/base/Log.h"
#include "engine/sound/Sounds.h"
#include "zombies/RovivuBase.h"

namespace QProject {

// --- Slots ------------------------------------------------------------------------------------------------

void SoundManager::PlayLoopSound(int slot, EffectID id) {
    // The overloads pass from id to path to clip, and only the one that takes a clip touches the
    // slot.
    PlayLoopSound(slot, QUtil::GetPathEffByID(id));
}
void SoundManager::PlayLoopSound(int slot, std::string_view filename) {
    PlayLoopSound(slot, GetFreeAudioClip(filename));
}

void SoundManager::PlayLoopSound(int slot, const Handle<SoundClip>& audioClip) {
    Handle<SoundSource>& loop = SoundState::Get().loops.at(std::size_t(slot));
    // A slot that is playing keeps its sound even when another clip is asked for; to change it,
    // call StopLoopSound first.
    if (!IsSoundEffectOn() || (loop && loop->isPlaying())) return;
    // The slot may hold a source that is not playing. It is stopped here, before the new one takes
    // its place and the handle is lost.
    StopLoopSound(slot);
    SoundOptions options;
    options.loops = true;
    loop = sounds().play(audioClip, options);
}

void SoundManager::PauseLoopSound(int slot) {
    if (const Handle<SoundSource> loop = SoundState::Get().loops.at(std::size_t(slot))) loop->pause();
}
void SoundManager::ResumeLoopSound(int slot) {
    const Handle<SoundSource> loop = SoundState::Get().loops.at(std::size_t(slot));
    // Pausing works whatever the settings say, but resuming must not bring a sound back while
    // effects are off.
    if (loop && IsSoundEffectOn()) loop->resume();
}
void SoundManager::StopLoopSound(int slot) {
    if (const Handle<SoundSource> loop = SoundState::Get().loops.at(std::size_t(slot))) loop->stop();
}

// --- One for each zombie ----------------------------------------------------------------------------------

Handle<SoundSource> RovivuLoops::Begin(const Handle<RovivuBase>& rovivu) {
    Loop* loop = loops.find(rovivu.id());
    if (!loop) return nullptr;
    loop->hasCause = true;
    return loop->source;
}

void RovivuLoops::End(const Handle<RovivuBase>& rovivu) {
    Loop* loop = loops.find(rovivu.id());
    if (!loop) return;
    loop->hasCause = false;
    // Paused and not stopped, so the next Begin can go on with the same source.
    if (loop->source) loop->source->pause();
}

void RovivuLoops::PauseAll() {
    for (const auto& [rovivu, loop] : loops) {
        if (loop.source) loop.source->pause();
    }
}

void RovivuLoops::ResumeAll() {
    if (!IsSoundEffectOn()) return;
    for (const auto& [rovivu, loop] : loops) {
        if (loop.source && loop.hasCause) loop.source->resume();
    }
}

int RovivuLoops::Count() const {
    int count = 0;
    for (const auto& [rovivu, loop] : loops) count += loop.source && loop.hasCause ? 1 : 0;
    return count;
}

List<Handle<RovivuBase>> RovivuLoops::Silent() const {
    List<Handle<RovivuBase>> silent;
    for (const auto& [id, loop] : loops) {
        // Finds loops that ought to be heard but have no source. Zombies that are gone or inactive
        // are passed over, since nothing should start for them.
        if (loop.hasCause && !loop.source && loop.rovivu && loop.rovivu->object().isActive())
            silent.add(loop.rovivu);
    }
    return silent;
}

void SoundManager::RovivuBeginMove(const Handle<RovivuBase>& rovivu, RovivuModel model) {
    SoundState& state = SoundState::Get();
    const float addPitch = state.RovivuPitch();
    if (QSystem::instance()->IsGameEnd()) return;  // the result is quiet
    if (const Handle<SoundSource> source = state.moving.Begin(rovivu)) {
        // The pitch is set anew whenever the zombie starts to move, even on a kept source: an
        // addPitch of 0.05 gives 1.05.
        source->setPitch(1 + addPitch);
        // A palette that is heard alone mutes it for a moment only.
        if (QSystem::instance()->userData.isEnableSoundEffect()) source->resume();
    } else {
        // Whatever comes back is handed over, null included.
        state.moving.Set(rovivu, PlayRovivuMove(rovivu, model, addPitch));
    }
}
void SoundManager::RovivuStopMove(const Handle<RovivuBase>& rovivu) {
    SoundState::Get().moving.End(rovivu);
}
void SoundManager::RemoveLoopSoundRovivu(const Handle<RovivuBase>& rovivu) {
    SoundState::Get().moving.Forget(rovivu);
}
void SoundManager::PauseAllRovivuMoveSound() {
    SoundState::Get().moving.PauseAll();
}
void SoundManager::ResumeAllRovivuMoveSound() {
    RovivuLoops& moving = SoundState::Get().moving;
    // Loops that have a source go first, then those without one are started. Silent returns a list
    // of its own, because RovivuBeginMove writes to the same loops while that list is walked.
    moving.ResumeAll();
    // They have come while the effects were off.
    for (const Handle<RovivuBase>& rovivu : moving.Silent()) RovivuBeginMove(rovivu, rovivu->rovivuModel);
}

void SoundManager::RovivuBeingToxic(const Handle<RovivuBase>& rovivu) {
    constexpr float kFarDistance = 20;
    if (!IsSoundEffectOn()) return;
    RovivuLoops& toxic = SoundState::Get().toxic;
    // A zombie that is poisoned again goes on with the loop that End has paused, and no second one
    // is started.
    if (const Handle<SoundSource> source = toxic.Begin(rovivu)) {
        source->resume();
        return;
    }
    const Handle<SoundSource> source = PlayAudio3D(QUtil::GetPathEffByID(EffectID::ToxicBullet_Spawn), 0, 1,
                                                   0, rovivu->object(), true, true);
    // Playing may give no source, so it is checked before its range is set.
    if (source) source->farDistance = kFarDistance;
    toxic.Set(rovivu, source);
}
void SoundManager::RovivuStopToxic(const Handle<RovivuBase>& rovivu) {
    log::info("SoundFX: Pause");
    SoundState::Get().toxic.End(rovivu);
}
void SoundManager::PauseAllToxicSound() {
    SoundState::Get().toxic.PauseAll();
}
void SoundManager::ResumeAllToxicSound() {
    RovivuLoops& toxic = SoundState::Get().toxic;
    // Counts only loops that have both a source and a cause, which are the ones that ResumeAll is
    // about to wake.
    log::info("SoundFX: " + std::to_string(toxic.Count()));
    toxic.ResumeAll();
}

}  // namespace QProject
