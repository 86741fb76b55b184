#pragma once

#include "core/Game.h"
#include "engine/routine/Routine.h"

namespace engine {
class SceneObject;
class SoundSource;
}  // namespace engine

namespace QProject {

class RovivuBase;
enum class EffectID : std::int32_t;

/// The beam gun's hum, and a crackle for each zombie that its rays are on.
class BrokenThorSound {
public:
    explicit BrokenThorSound(const Handle<SceneObject>& gunObject);

    void PlaySound(EffectID effect);  ///< once, in place of the hum
    void PlaySoundLoop(EffectID effect);
    void PlaySoundIdle();
    void PlaySoundFocus();
    void StopSound();
    void PauseGunSound();
    void UnpauseSound();
    /// A hidden model falls silent; this takes the hum up again once it is back.
    void KeepHumming();
    /// Crackles until the zombie hasn't been hit for a while.
    Routine PlayHitSource(Handle<RovivuBase> zombie, bool isFocus);

private:
    /// The crackle on one zombie.
    struct Crackle {
        Handle<RovivuBase> zombie;
        Handle<SoundSource> source;
        bool isHitAgain = true;  ///< since the last look
    };
    /// They outlive this object in the routines that use them.
    struct Crackles {
        List<Handle<SoundSource>> hitAudioSource;  ///< free ones
        List<Shared<Crackle>> playedSound;
    };
    static Routine Run(Shared<Crackles> all, Shared<Crackle> one);

    Handle<SceneObject> hitSourceRoot;  ///< carries all sources
    Handle<SoundSource> gunAudioSource;
    Shared<Crackles> crackles = Shared<Crackles>::make();
    bool isIdleSound = false;  ///< a loop was started last
    bool isPaused = false;
};

}  // namespace QProject
