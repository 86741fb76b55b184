/*
 * Moves all sounds on by real time and lists what can be heard. The order in advance matters:
 * sources play on and finished ones leave the list, then loose ones follow their objects or are
 * destroyed, and from what remains the voices are made for the speaker. The list of playing
 * sources holds bare pointers, so a source has to leave it before it goes.
 */
#include "engine/sound/Sounds.h"

#include <algorithm>
#include <cmath>

#include "engine/assets/Assets.h"
#include "engine/object/Parked.h"
#include "engine/object/World.h"
#include "engine/sound/SoundSource.h"
#include "engine/time/Clock.h"

namespace engine {

namespace {

/// 1 within the near distance, 0 from the far one on.
float loudnessAt(const SoundSource& source, float distance) {
    // Once both tests have failed, the near distance is below the far one, so the division can't
    // be by 0. With 1 and 5, a distance of 4 gives 0.25.
    if (distance <= source.nearDistance) return 1;
    if (distance >= source.farDistance) return 0;
    return (source.farDistance - distance) / (source.farDistance - source.nearDistance);
}

}  // namespace

Sounds::Sounds() = default;
Sounds::~Sounds() = default;

void Sounds::reset(const SoundOutput& output) {
    while (!playing_.empty()) playing_.back()->stop();
    voices_.clear();
    output_ = output;
    ++resets_;
}

Handle<SoundSource> Sounds::play(std::string_view path, const SoundOptions& options) {
    return play(load<SoundClip>(path), options);
}

Handle<SoundSource> Sounds::play(Handle<SoundClip> clip, const SoundOptions& options) {
    return start(clip, nullptr, options);
}

Handle<SoundSource> Sounds::playAt(Handle<SceneObject> object, std::string_view path,
                                   const SoundOptions& options) {
    if (!object) return nullptr;
    const Handle<SoundSource> source = start(load<SoundClip>(path), object, options);
    if (source) source->isSpatial = true;
    return source;
}

Handle<SoundSource> Sounds::start(Handle<SoundClip> clip, Handle<SceneObject> object,
                                  const SoundOptions& options) {
    if (!clip) return nullptr;
    if (!root_) {
        root_ = create("[Sounds]");
        world().keepAcrossScenes(*root_);
    }
    const Handle<SoundSource> source = create(clip->name(), root_)->add<SoundSource>();
    source->setClip(clip);
    source->setVolume(options.volume);
    source->setPitch(1 + options.pitchOffset);
    source->loops = options.loops;
    if (object) source->object().setPosition(object->position());
    source->playAfter(options.delay);
    // Listed even when it didn't start, as with a clip of no length: followObjects then finds it
    // off and destroys it.
    loose_.push_back({source, object});
    return source;
}

void Sounds::advance() {
    const std::int64_t now = clock().realTicks();
    const std::int64_t ticks = now - std::exchange(ticks_, now);
    ended_.clear();
    std::erase_if(playing_, [&](SoundSource* source) {
        if (source->advance(ticks)) return false;
        // Without its clip it isn't reported as ended, so a device cuts it off rather than playing
        // it to the end.
        if (source->clip_) ended_.push_back(source->voice_);
        return true;
    });
    // This has to wait until the loop above is done, since destroying a source that is still on
    // can change playing_. It comes before the voices, so that they get the new places.
    followObjects();
    voices_.clear();
    for (const SoundSource* source : playing_) listen(*source);
    if (speaker_) speaker_->follow(*this);
}

void Sounds::followObjects() {
    std::erase_if(loose_, [](const Loose& loose) {
        if (!loose.source) return true;
        SceneObject& place = loose.source->object();
        if (loose.object) place.setPosition(loose.object->position());
        // An id without an object means that there was one and it is gone. A sound started without
        // any has id 0, and its loop goes on.
        const bool hasLostObject = loose.object.id() != 0 && !loose.object;
        if (loose.source->isOn_ && !(hasLostObject && loose.source->loops)) return false;
        destroy(Handle<SceneObject>(place));
        return true;
    });
}

void Sounds::listen(const SoundSource& source) {
    const Vector3 place = source.object().position();
    const bool isSilent =
        source.isPaused_ || source.delay_ > 0 || source.isMuted || source.pitch_ == 0 || !source.clip_;
    if (isSilent || listeners_.empty() || isParked(source.object())) return;

    SoundVoice voice = {source.voice_, &*source.clip_, source.time_, source.volume_, source.pitch_, {},
                        source.loops};
    // 20 decibels are a factor of 10: -20 gives 0.1, 0 gives 1, and a group above 0 can bring the
    // volume over 1.
    if (!source.group.empty()) voice.volume *= std::pow(10.0f, groupVolume(source.group) / 20);
    if (source.isSpatial) {
        const SceneObject& ears = listeners_.back()->object();
        voice.volume *= loudnessAt(source, distance(place, ears.position()));
        voice.direction = ears.directionToLocal(place - ears.position()).normalized();
    }
    if (voice.volume > 0) voices_.push_back(voice);
}

}  // namespace engine
