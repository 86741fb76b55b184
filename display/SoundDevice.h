#pragma once

#include <AL/alc.h>

#include <cstdint>
#include <memory>
#include <unordered_map>
#include <vector>

#include "engine/object/Handle.h"
#include "engine/sound/SoundClip.h"
#include "engine/sound/Sounds.h"

namespace display {

/// The sound card. It follows what the game's sounds say can be heard, and has no say itself; without a card
/// it stays silent. One that was there and is gone is looked for.
class SoundDevice : public engine::Speaker {
public:
    SoundDevice();
    ~SoundDevice() override;
    SoundDevice(const SoundDevice&) = delete;

    void follow(const engine::Sounds& sounds) override;
    /// While the game rests, nothing may play on.
    void setPaused(bool paused);

private:
    struct Playing {
        std::uint64_t voice;
        unsigned source;
        bool isWanted = true;
        bool hasEnded = false;  ///< in the game, but not here yet
    };
    /// A clip's samples in the card's memory.
    struct Buffer {
        engine::Handle<engine::SoundClip> clip;
        unsigned buffer;
    };

    void open(const engine::SoundOutput& output);
    void close();
    bool mustSearch() const;
    void start(const engine::SoundVoice& voice);
    void adjust(unsigned source, const engine::SoundVoice& voice);
    void letEnd(std::uint64_t voice);
    void stop(const Playing& playing);
    unsigned bufferFor(const engine::SoundClip& clip);
    void freeBuffers();

    ALCdevice* device_ = nullptr;
    ALCcontext* context_ = nullptr;
    std::vector<Playing> playing_;
    std::vector<unsigned> free_;  ///< sources at rest
    std::unordered_map<engine::ObjectId, Buffer> buffers_;
    int resets_ = 0;  ///< of the game's sounds that it has followed
    /// Seconds from one search for a card to the next; 0 before there was one.
    float wait_ = 0;
    float nextSearch_ = 0;
};

}  // namespace display
