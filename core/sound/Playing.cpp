/*
 * Turns names, effect ids and clips into playing sounds, and limits how many copies of one sound
 * are heard. The usual path fetches the clip with GetFreeAudioClip and hands it to Play, which
 * checks the player's switch and keeps the source in the list of its sound. Those lists in
 * SoundState are keyed by a string, so what counts as one sound depends on the key a caller
 * passes. Looping and controlled sounds stay out of them and are left to whoever started them.
 */
#include "config/ConfigManager.h"
#include "config/effects/ConfigSkillSpAb.h"
#include "config/weapons/ConfigWeaponAnim.h"
#include "core/loading/LoadingManager.h"
#include "core/sound/SoundState.h"
#include "core/system/QSystem.h"
#include "core/util/QUtil.h"
#include "data/UserData.h"
#include "engine/assets/Assets.h"
#include "engine/base/Text.h"
#include "engine/session/Session.h"
#include "engine/sound/Sounds.h"

namespace QProject {

SoundState::SoundState() {
    LoadingManager::LoadingSceneEnd().add([] { SoundManager::SetEnableSoundBG(); });
}

SoundState& SoundState::Get() {
    return sessionState<SoundState>();
}

bool IsSoundEffectOn() {
    const Handle<QSystem> system = QSystem::instance();
    // Mutes are counted, so effects return only when the last of several is taken back.
    return system && system->userData.isEnableSoundEffect() && SoundState::Get().effectMutes == 0;
}
bool IsSoundBGOn() {
    const Handle<QSystem> system = QSystem::instance();
    return system && system->userData.isEnableSoundBG();
}

// --- Clips ------------------------------------------------------------------------------------------------

Handle<SoundClip> SoundManager::GetFreeAudioClip(std::string_view name, std::string_view gunSoundName) {
    // A gun name that the caller gave is kept; only an empty one is filled in.
    if (gunSoundName.empty() && contains(name, "Blaster")) gunSoundName = "Blaster";
    return GetCacheAudioClip(name, gunSoundName);
}

Handle<SoundClip> SoundManager::GetCacheAudioClip(std::string_view name, std::string_view gunSoundName) {
    if (name.empty()) return nullptr;
    // The plain name is tried first, the gun's own assets only when that finds nothing.
    if (const Handle<SoundClip> clip = load<SoundClip>(name)) return clip;
    return gunSoundName.empty() ? nullptr : loadFrom<SoundClip>(gunSoundName, name);
}

void SoundManager::InitAllResource() {
    SoundState::Get();  // music follows the scenes from the first loading on
    ConfigManager& config = ConfigManager::instance();
    if (!config.configEff()) config.Init();
    const Shared<ConfigEff> effects = config.configEff();
    if (!effects) return;
    for (const Shared<EffConfig>& effect : effects->GetAllConfig()) {
        if (effect->type == "sound") GetFreeAudioClip(effect->path);
    }
}

void SoundManager::InitSoundGunAtLoad(const Shared<GunConfigRecord>& configAnim) {
    if (!configAnim) return;
    for (const int id : {configAnim->soundReload, configAnim->soundShoot, configAnim->soundShootEnd,
                         configAnim->soundShootStart, configAnim->soundLoad}) {
        // The clip is thrown away; only the loading counts.
        GetFreeAudioClip(QUtil::GetPathEffByID(EffectID(id)));
    }
}

// --- Everywhere the same ----------------------------------------------------------------------------------

namespace {

constexpr int kMostOfOneSound = 5;

/// Those of one sound that still play.
List<Handle<SoundSource>>& PlayingOf(std::string_view sound) {
    OrderedMap<std::string, List<Handle<SoundSource>>>& playing = SoundState::Get().playing;
    List<Handle<SoundSource>>* sources = playing.find(sound);
    if (!sources) sources = &playing.add(std::string(sound), {});
    // Finished sources leave at each request, so the size is the number still playing.
    sources->removeWhere([](const Handle<SoundSource>& source) { return !source || !source->isPlaying(); });
    return *sources;
}

Handle<SoundSource> Play(const Handle<SoundClip>& clip, std::string_view sound, const SoundOptions& options) {
    if (!IsSoundEffectOn() || !clip) return nullptr;
    if (options.loops) return sounds().play(clip, options);  // who starts an endless one looks after it
    List<Handle<SoundSource>>& sources = PlayingOf(sound);
    // The flames' noise is a long one, asked for with every shot.
    if (contains(sound, "Guns_FlameThrower_Shoot_0001") && !sources.empty()) return nullptr;
    // With five playing, the oldest goes and four stay, so the new one makes five again.
    if (sources.size() >= kMostOfOneSound) {
        sources[0]->stop();
        sources.removeAt(0);
    }
    return sources.add(sounds().play(clip, options));
}

// The clip's plain length: delay and pitch don't enter into it.
float LengthOf(const Handle<SoundSource>& source) {
    return source ? source->clip()->length() : 0;
}

}  // namespace

float SoundManager::PlayAudio2D(std::string_view filename, float delay, float volume, float addPitch) {
    return LengthOf(Play(GetFreeAudioClip(filename), filename, {volume, delay, addPitch}));
}
float SoundManager::PlayAudio2D(EffectID id, float delay, float volume, float addPitch) {
    return PlayAudio2D(QUtil::GetPathEffByID(id), delay, volume, addPitch);
}
float SoundManager::PlayAudio2D(const Handle<SoundClip>& auClip, float delay, float volume, float addPitch) {
    // Checked before Play, which would otherwise stop the oldest. The key is the clip's name, so
    // copies started by path count separately unless both strings are equal.
    if (!auClip || PlayingOf(auClip->name()).size() >= kMostOfOneSound) return 0;
    return LengthOf(Play(auClip, auClip->name(), {volume, delay, addPitch}));
}

void SoundManager::PlayAudio2D(const Handle<SoundClip>& auClip, std::string_view filename, float volume) {
    // Goes past the limit in Play, which later takes away just one: with seven in the list, a
    // further Play stops one and leaves seven.
    if (IsSoundEffectOn() && auClip) PlayingOf(filename).add(sounds().play(auClip, {volume}));
}

void SoundManager::CacheAudio2D(std::string_view fileName) {
    // Even at volume 0 it takes one of the five places and can push out the oldest.
    Play(GetFreeAudioClip(fileName), fileName, {0});
}

Handle<SoundSource> SoundManager::PlayAudio2DHaveControl(std::string_view filename, bool isControl) {
    const Handle<SoundClip> clip = GetFreeAudioClip(filename);
    if (!isControl) return Play(clip, filename, {});
    // Not in the list, so StopAudio2D can't reach it.
    return IsSoundEffectOn() ? sounds().play(clip) : nullptr;
}

void SoundManager::StopAudio2D(std::string_view filename) {
    for (const Handle<SoundSource>& source : PlayingOf(filename)) source->stop();
}

// --- In the scene -----------------------------------------------------------------------------------------

Handle<SoundSource> SoundManager::PlayAudio3D(std::string_view filename, float delay, float volume,
                                              float addPitch, const Handle<SceneObject>& go, bool attach,
                                              bool loop) {
    if (!go) return nullptr;
    // The object's name is part of the key, so objects of different names each have their own
    // five, and StopAudio2D with the plain file name doesn't stop these.
    const Handle<SoundSource> source =
        Play(GetFreeAudioClip(filename), go->name() + "|" + std::string(filename),
             {volume, delay, addPitch, loop});
    if (!source) return nullptr;
    source->isSpatial = true;
    source->nearDistance = 2;
    source->farDistance = 50;
    source->object().setPosition(go->position());
    if (attach) source->object().setParent(go);
    return source;
}

}  // namespace QProject
