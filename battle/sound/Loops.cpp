#include <string>

#include "core/definitions/EffectID.h"
#include "core/sound/SoundState.h"
#include "core/util/QUtil.h"
#include "engine/base/Log.h"
#include "engine/sound/Sounds.h"
#include "zombies/RovivuBase.h"

namespace QProject {

// --- Slots ------------------------------------------------------------------------------------------------

void SoundManager::PlayLoopSound(int slot, EffectID id) {
    PlayLoopSound(slot, QUtil::GetPathEffByID(id));
}
void SoundManager::PlayLoopSound(int slot, std::string_view filename) {
    PlayLoopSound(slot, GetFreeAudioClip(filename));
}

void SoundManager::PlayLoopSound(int slot, const Handle<SoundClip>& audioClip) {
    Handle<SoundSource>& loop = SoundState::Get().loops.at(std::size_t(slot));
    if (!IsSoundEffectOn() || (loop && loop->isPlaying())) return;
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
    if (loop && IsSoundEffectOn()) loop->resume();
}
void SoundManager::StopLoopSound(int slot) {
    if (const Handle<SoundSource> loop = SoundState::Get().loops.at(std::size_t(slot))) loop->stop();
}

// --- One for each zombie ----------------------------------------------------------------------------------

void RovivuLoops::PauseAll(bool onlyPlaying) {
    paused.clear();
    for (const auto& [rovivu, source] : sources) {
        if (!source || (onlyPlaying && !source->isPlaying())) continue;
        paused.add(source);
        source->pause();
    }
}

void RovivuLoops::ResumeAll() {
    if (!IsSoundEffectOn()) return;
    for (const Handle<SoundSource>& source : paused) {
        if (source) source->resume();
    }
}

void SoundManager::RovivuBeginMove(const Handle<RovivuBase>& rovivu, RovivuModel model) {
    SoundState& state = SoundState::Get();
    const float addPitch = state.RovivuPitch();
    if (const Handle<SoundSource> source = state.moving.Of(rovivu)) {
        source->setPitch(1 + addPitch);
        source->resume();
    } else {
        state.moving.Set(rovivu, PlayRovivuMove(rovivu, model, addPitch));
    }
}
void SoundManager::RovivuStopMove(const Handle<RovivuBase>& rovivu) {
    if (const Handle<SoundSource> source = SoundState::Get().moving.Of(rovivu)) source->pause();
}
void SoundManager::RemoveLoopSoundRovivu(const Handle<RovivuBase>& rovivu) {
    SoundState::Get().moving.Forget(rovivu);
}
void SoundManager::PauseAllRovivuMoveSound() {
    SoundState::Get().moving.PauseAll(false);
}
void SoundManager::ResumeAllRovivuMoveSound() {
    SoundState::Get().moving.ResumeAll();
}

void SoundManager::RovivuBeingToxic(const Handle<RovivuBase>& rovivu) {
    constexpr float kFarDistance = 20;
    if (!IsSoundEffectOn()) return;
    RovivuLoops& toxic = SoundState::Get().toxic;
    if (const Handle<SoundSource> source = toxic.Of(rovivu)) {
        source->resume();
        return;
    }
    const Handle<SoundSource> source = PlayAudio3D(QUtil::GetPathEffByID(EffectID::ToxicBullet_Spawn), 0, 1,
                                                   0, rovivu->object(), true, true);
    if (source) source->farDistance = kFarDistance;
    toxic.Set(rovivu, source);
}
void SoundManager::RovivuStopToxic(const Handle<RovivuBase>& rovivu) {
    const Handle<SoundSource> source = SoundState::Get().toxic.Of(rovivu);
    if (!source) return;
    log::info("SoundFX: Pause");
    source->pause();
}
void SoundManager::PauseAllToxicSound() {
    SoundState::Get().toxic.PauseAll(true);
}
void SoundManager::ResumeAllToxicSound() {
    RovivuLoops& toxic = SoundState::Get().toxic;
    log::info("SoundFX: " + std::to_string(toxic.PausedCount()));
    toxic.ResumeAll();
}

}  // namespace QProject
