#pragma once

#include <array>
#include <optional>

#include "core/Game.h"
#include "core/sound/SoundManager.h"
#include "engine/base/Date.h"
#include "engine/base/Random.h"
#include "engine/sound/SoundSource.h"
#include "engine/sound/Sounds.h"
#include "engine/tween/Tween.h"

namespace QProject {

/// One endless sound for each zombie.
class RovivuLoops {
public:
    /// None when it has no sound, or lost it with its object.
    Handle<SoundSource> Of(const Handle<RovivuBase>& rovivu) const { return sources.get(rovivu.id()); }
    void Set(const Handle<RovivuBase>& rovivu, Handle<SoundSource> source) {
        sources.set(rovivu.id(), source);
    }
    void Forget(const Handle<RovivuBase>& rovivu) { sources.remove(rovivu.id()); }

    void PauseAll(bool onlyPlaying);
    void ResumeAll();  ///< what the last pause met
    int PausedCount() const { return paused.size(); }

private:
    OrderedMap<ObjectId, Handle<SoundSource>> sources;  ///< by zombie
    List<Handle<SoundSource>> paused;
};

/// What SoundManager keeps for the run.
struct SoundState {
    SoundState();
    static SoundState& Get();

    OrderedMap<std::string, List<Handle<SoundSource>>> playing;  ///< by sound, the oldest first
    Handle<SoundSource> music;
    Tween musicFade;
    std::optional<SoundOutput> savedConfig;
    std::array<Handle<SoundSource>, 3> loops;
    RovivuLoops moving, toxic;
    Handle<SoundSource> headShot;
    Date lowHealthEnds;
    int effectMutes = 0;  ///< palettes that want to be heard alone
    Random ran{1};        ///< for choices that only ears notice

    /// A little higher or lower than normal, so that a crowd doesn't sound like one.
    float RovivuPitch() { return ran.range(-1.0f, 3.0f) / 10; }
    /// One of `count` sounds that stand in a row.
    EffectID OneOf(EffectID first, int count) { return EffectID(int(first) + ran.below(count)); }
};

// As the player has set them; effects are off too while a palette mutes them.
bool IsSoundEffectOn();
bool IsSoundBGOn();

}  // namespace QProject
