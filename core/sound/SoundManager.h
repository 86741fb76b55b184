#pragma once

#include "core/EmptyOperations.h"
#include "core/Game.h"

namespace engine {
class SceneObject;
class SoundClip;
class SoundSource;
}  // namespace engine

namespace QProject {

class GunController;
class RovivuBase;
class RovivuPartDetectOnHit;
enum class EffectID : std::int32_t;
enum class EffectType : std::int32_t;
enum class RovivuModel : std::int32_t;
enum class RovivuPart : std::int32_t;
enum class Skill_Type : std::int32_t;
struct GunConfigRecord;

/// Plays the game's sounds. Each goes by the path that the effect table gives its EffectID. Nothing starts
/// while the player has switched that kind of sound off; stopping and pausing always work. A sound that does
/// not exist is silent.
class SoundManager : public empty::OfSoundManager {
public:
    // --- Single sounds (sound/Playing.cpp); delays in seconds, `addPitch` on top of the normal pitch of 1 --

    /// Loading it early spares the wait at its first use. Those of downloaded guns come with the gun.
    static Handle<SoundClip> GetFreeAudioClip(std::string_view name, std::string_view gunSoundName = {});
    /// The same, but the blaster's sounds need its name too.
    static Handle<SoundClip> GetCacheAudioClip(std::string_view name, std::string_view gunSoundName);
    static void InitAllResource();  ///< loads all that the effect table lists
    static void InitSoundGunAtLoad(const Shared<GunConfigRecord>& configAnim);

    // Everywhere the same. They answer how long the sound lasts; 0 when none was started. At most five of
    // one sound play at a time: one more ends the oldest.
    static float PlayAudio2D(std::string_view filename, float delay = 0, float volume = 1,
                             float addPitch = 0);
    static float PlayAudio2D(EffectID id, float delay = 0, float volume = 1, float addPitch = 0);
    /// Ends none: with five playing already it starts nothing.
    static float PlayAudio2D(const Handle<SoundClip>& auClip, float delay = 0, float volume = 1,
                             float addPitch = 0);
    /// On top of all that plays; it counts as that sound for `StopAudio2D`.
    static void PlayAudio2D(const Handle<SoundClip>& auClip, std::string_view filename, float volume);
    static void CacheAudio2D(std::string_view fileName);  ///< plays it without a sound: the next one is quick
    /// For who wants to change or stop it; no later sound ends one under control.
    static Handle<SoundSource> PlayAudio2DHaveControl(std::string_view filename, bool isControl);
    static void StopAudio2D(std::string_view filename);

    /// At the place of the object. An attached sound follows it, and ends when it is switched off or gone.
    static Handle<SoundSource> PlayAudio3D(std::string_view filename, float delay, float volume,
                                           float addPitch, const Handle<SceneObject>& go, bool attach,
                                           bool loop);

    // --- Music (sound/Music.cpp) --------------------------------------------------------------------------

    /// Starts what fits the scene, or silences it, as the player wants it. Runs after each scene load.
    static void SetEnableSoundBG();
    static void DelaySetEnableSoundBG();  ///< in the next frame
    /// A sound that the player's switch for music rules.
    static Handle<SoundSource> PlayBGMusic2DHaveControl(std::string_view filename);
    static void PlayBackSound();
    static void StopSoundBack();  ///< silent at once
    static void PauseSoundBack();
    static void SetBackSoundVolume(float volume, float delay = 0);  ///< fades there
    static void SaveAudioConfig();                                  ///< how the sound card plays now
    static void ResetAudio();  ///< has it begin anew in that way; only the music goes on

    // --- Endless sounds (sound/Loops.cpp) -----------------------------------------------------------------

    // Three slots: 0 the queen, 1 the surgeon, 2 the blaster. One that plays is never replaced.
    static void PlayLoopSound(int slot, EffectID id);
    static void PlayLoopSound(int slot, std::string_view filename);
    static void PlayLoopSound(int slot, const Handle<SoundClip>& audioClip);
    static void PauseLoopSound(int slot);
    static void ResumeLoopSound(int slot);
    static void StopLoopSound(int slot);

    // Steps and other noises of moving zombies, one for each.
    static void RovivuBeginMove(const Handle<RovivuBase>& rovivu, RovivuModel model);
    static void RovivuStopMove(const Handle<RovivuBase>& rovivu);
    static void RemoveLoopSoundRovivu(const Handle<RovivuBase>& rovivu);  ///< forgets it; it plays on
    static void PauseAllRovivuMoveSound();
    static void ResumeAllRovivuMoveSound();  ///< of the zombies that walk
    // Poison that works on a zombie.
    static void RovivuBeingToxic(const Handle<RovivuBase>& rovivu);
    static void RovivuStopToxic(const Handle<RovivuBase>& rovivu);
    static void PauseAllToxicSound();
    static void ResumeAllToxicSound();

    // --- Guns, skills and the player (sound/BattleSounds.cpp) ---------------------------------------------

    static void GunShootStart(const Handle<GunController>& gun);
    static void GunShoot(const Handle<GunController>& gun);
    static void GunShootEnd(const Handle<GunController>& gun);
    static void GunBulletEmpty(const Handle<GunController>& gun);
    static void GunEmptyReload(const Handle<GunController>& gun);
    // The gun stops them when it is put away.
    static Handle<SoundSource> GunReload(const Handle<GunController>& gun);
    static Handle<SoundSource> GunLoad(const Handle<GunController>& gun);

    static void SkillShot(Skill_Type type);
    static void SkillHit(Skill_Type type);
    static void BulletFreeHit(EffectType surface);
    static void WindowBroken();

    static void PlayerBehit();
    static void UpdateSoundHPPlayer(float hpRate);  ///< while few hit points are left; never overlaps itself
    static void PlayHeadShotSound();                ///< the same

    // --- Zombies (sound/RovivuSounds.cpp) -----------------------------------------------------------------

    static void RovivuBeHit(const Handle<RovivuPartDetectOnHit>& part, RovivuModel model);
    static void RovivuDead(bool isStand, RovivuPart part, bool isBrokenThor, RovivuModel model,
                           const Handle<SceneObject>& rovivu);
    static void RovivuAppear(RovivuModel model, const Handle<SceneObject>& rovivu);
    static void RovivuAttack(const Handle<RovivuBase>& rovivu, RovivuModel model);
    static void RovivuExplosivePart(RovivuPart part);

private:
    static Handle<SoundSource> PlayRovivuMove(const Handle<RovivuBase>& rovivu, RovivuModel model,
                                              float addPitch);
};

}  // namespace QProject
