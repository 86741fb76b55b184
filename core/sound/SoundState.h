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

/// One endless sound for each zombie. It is heard while it has a cause and the battle isn't halted.
class RovivuLoops {
public:
    /// The sound has a cause again. None when there is none yet, or it was lost with its object.
    Handle<SoundSource> Begin(const Handle<RovivuBase>& rovivu);
    void Set(const Handle<RovivuBase>& rovivu, Handle<SoundSource> source) {
        loops.set(rovivu.id(), {rovivu, source, true});
    }
    void End(const Handle<RovivuBase>& rovivu);
    void Forget(const Handle<RovivuBase>& rovivu) { loops.remove(rovivu.id()); }

    void PauseAll();
    void ResumeAll();  ///< those that have a cause
    int Count() const;
    List<Handle<RovivuBase>> Silent() const;  ///< those with a cause that got no sound when it began

private:
    struct Loop {
        Handle<RovivuBase> rovivu;
        Handle<SoundSource> source;
        bool hasCause = false;
    };
    OrderedMap<ObjectId, Loop> loops;  ///< by zombie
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
    /// Numbers of their frames, by surface.
    OrderedMap<EffectType, int> lastBulletHits;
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
