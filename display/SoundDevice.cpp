/*
 * Plays the engine's voices through OpenAL. Each call of follow compares the voices that the game
 * has now with those in playing_: new ones are started, known ones adjusted, and the rest stopped,
 * their sources going to free_ for the next voice. Samples are uploaded once for each clip and
 * kept in buffers_ until the clip is unloaded. Sources and buffers belong to the open device, so
 * close gives up all of them, and after a new open the voices start again from their current time.
 */
#include "display/SoundDevice.h"

#define AL_ALEXT_PROTOTYPES
#include <AL/al.h>
#include <AL/alc.h>
#include <AL/alext.h>

#include <algorithm>
#include <utility>

#include "engine/base/Log.h"
#include "engine/session/Session.h"
#include "engine/time/Clock.h"

namespace display {

using engine::SoundClip;
using engine::SoundVoice;

namespace {

bool isPlaying(unsigned source) {
    ALint state = 0;
    alGetSourcei(source, AL_SOURCE_STATE, &state);
    return state == AL_PLAYING;
}

}  // namespace

SoundDevice::SoundDevice() {
    open({});
    engine::sounds().setSpeaker(this);
}

SoundDevice::~SoundDevice() {
    if (engine::Session::exists()) engine::sounds().setSpeaker(nullptr);
    close();
}

void SoundDevice::open(const engine::SoundOutput& output) {
    constexpr float kFirstWait = 2;
    // A fight is louder than the card can play, and would be cut off flat. The list ends with a 0.
    const ALCint wishes[] = {ALC_OUTPUT_LIMITER_SOFT, ALC_TRUE, output.rate > 0 ? ALC_FREQUENCY : 0,
                             output.rate, 0};
    device_ = alcOpenDevice(nullptr);
    if (device_) context_ = alcCreateContext(device_, wishes);
    const bool isOpen = context_ && alcMakeContextCurrent(context_);
    if (isOpen) wait_ = kFirstWait;
    nextSearch_ = engine::clock().realTime() + wait_;
    if (!isOpen) {
        // The next search was set with the old wait, so after a card is lost the tries follow
        // after 2, 4, 8 seconds and so on. A wait of 0 stays 0, and then mustSearch never
        // searches.
        wait_ *= 2;
        engine::log::info("There is no sound card; the game stays silent.");
        return;
    }
    // Volumes come ready from the game; places are only for left and right.
    alDistanceModel(AL_NONE);
}

void SoundDevice::close() {
    if (context_) {
        // stop puts each source into free_, so the next line deletes them all. Buffers come after
        // that, since OpenAL won't delete one that a source still holds, and the context goes
        // before its device.
        for (const Playing& playing : playing_) stop(playing);
        if (!free_.empty()) alDeleteSources(ALsizei(free_.size()), free_.data());
        for (const auto& [clip, buffer] : buffers_) alDeleteBuffers(1, &buffer.buffer);
        alcMakeContextCurrent(nullptr);
        alcDestroyContext(context_);
    }
    if (device_) alcCloseDevice(device_);
    context_ = nullptr;
    device_ = nullptr;
    playing_.clear();
    free_.clear();
    buffers_.clear();
}

/// Whether the card is gone. After a start without one it isn't missed: each search fills the terminal with
/// errors.
bool SoundDevice::mustSearch() const {
    if (wait_ == 0 || engine::clock().realTime() < nextSearch_) return false;
    ALCint isConnected = context_ != nullptr;
    if (context_) alcGetIntegerv(device_, ALC_CONNECTED, 1, &isConnected);
    return !isConnected;
}

void SoundDevice::follow(const engine::Sounds& sounds) {
    // A changed count means that the game wants the device opened anew, even if it still works.
    const bool isReset = std::exchange(resets_, sounds.resets()) != sounds.resets();
    if (isReset || mustSearch()) {
        close();
        open(sounds.output());
    }
    if (!context_) return;
    for (const std::uint64_t voice : sounds.ended()) letEnd(voice);
    // Ended voices stay until their sound has run out. All others count as unwanted until the loop
    // below finds them among the game's voices, so letEnd has to come first.
    for (Playing& playing : playing_) playing.isWanted = playing.hasEnded && isPlaying(playing.source);
    for (const SoundVoice& voice : sounds.voices()) {
        const auto playing = std::ranges::find(playing_, voice.number, &Playing::voice);
        if (playing == playing_.end()) {
            start(voice);
        } else {
            playing->isWanted = true;
            adjust(playing->source, voice);
        }
    }
    std::erase_if(playing_, [&](const Playing& playing) {
        if (!playing.isWanted) stop(playing);
        return !playing.isWanted;
    });
    freeBuffers();
}

void SoundDevice::setPaused(bool paused) {
    if (device_) (paused ? alcDevicePauseSOFT : alcDeviceResumeSOFT)(device_);
}

void SoundDevice::start(const SoundVoice& voice) {
    unsigned source = 0;
    if (free_.empty()) {
        // Clears any older error, so that the check below sees only that of alGenSources. A voice
        // that gets no source isn't put into playing_, and the next follow tries it again.
        alGetError();
        alGenSources(1, &source);
        if (alGetError() != AL_NO_ERROR) return;  // the card has no more; this one is not heard
    } else {
        source = free_.back();
        free_.pop_back();
    }
    alSourcei(source, AL_BUFFER, ALint(bufferFor(*voice.clip)));
    alSourcei(source, AL_SOURCE_RELATIVE, AL_TRUE);
    adjust(source, voice);
    // A voice may be under way already, for example after the device was opened again.
    alSourcef(source, AL_SEC_OFFSET, voice.time);
    alSourcePlay(source);
    playing_.push_back({voice.number, source});
}

void SoundDevice::adjust(unsigned source, const SoundVoice& voice) {
    alSourcef(source, AL_GAIN, voice.volume);
    alSourcef(source, AL_PITCH, voice.pitch);
    alSourcei(source, AL_LOOPING, voice.loops);
    // The card's z axis points backwards.
    alSource3f(source, AL_POSITION, voice.direction.x, voice.direction.y, -voice.direction.z);
}

void SoundDevice::letEnd(std::uint64_t voice) {
    const auto playing = std::ranges::find(playing_, voice, &Playing::voice);
    if (playing == playing_.end()) return;
    playing->hasEnded = true;
    // The current round plays to its end, then follow finds the source silent and removes it.
    alSourcei(playing->source, AL_LOOPING, AL_FALSE);
}

void SoundDevice::stop(const Playing& playing) {
    alSourceStop(playing.source);
    // Lets go of the buffer, as freeBuffers couldn't delete it otherwise.
    alSourcei(playing.source, AL_BUFFER, 0);
    free_.push_back(playing.source);
}

unsigned SoundDevice::bufferFor(const SoundClip& clip) {
    const auto known = buffers_.find(clip.id());
    if (known != buffers_.end()) return known->second.buffer;
    unsigned buffer = 0;
    alGenBuffers(1, &buffer);
    // The size is in bytes: a second of stereo at 44100 has 88200 samples of 2 bytes, 176400 in
    // all. OpenAL gives only mono sounds a place; stereo ones ignore the direction.
    alBufferData(buffer, clip.channels() == 1 ? AL_FORMAT_MONO16 : AL_FORMAT_STEREO16, clip.samples().data(),
                 ALsizei(clip.samples().size() * sizeof(clip.samples()[0])), clip.rate());
    buffers_.emplace(clip.id(), Buffer{const_cast<SoundClip&>(clip), buffer});
    return buffer;
}

/// Those of clips that were unloaded. One that still plays to its end can't be deleted yet.
void SoundDevice::freeBuffers() {
    std::erase_if(buffers_, [](const auto& entry) {
        if (entry.second.clip) return false;
        alGetError();
        alDeleteBuffers(1, &entry.second.buffer);
        // If deleting fails, the entry stays and the next follow tries again.
        return alGetError() == AL_NO_ERROR;
    });
}

}  // namespace display
