/*
 * Keeps one music source for the run and changes its clip with the scene. SetEnableSoundBG is the
 * way in: it creates the source when there is none, then PlayBackSound picks the piece and fades
 * it up. Stopping only turns the volume to 0, so the source stays ready for the next start.
 * SoundState holds the source, the running fade and the saved output settings that these methods
 * share.
 */
#include "config/missions/ConfigBattle.h"
#include "core/definitions/EffectID.h"
#include "core/sound/SoundState.h"
#include "core/system/QSystem.h"
#include "core/system/SystemState.h"
#include "core/util/QUtil.h"
#include "engine/routine/Timers.h"
#include "engine/sound/Sounds.h"

namespace QProject {

void SoundManager::SetEnableSoundBG() {
    if (!IsSoundBGOn()) {
        StopSoundBack();
        return;
    }
    Handle<SoundSource>& music = SoundState::Get().music;
    if (!music) music = PlayBGMusic2DHaveControl(QUtil::GetPathEffByID(EffectID::s_InMap));
    PlayBackSound();
}

Handle<SoundSource> SoundManager::PlayBGMusic2DHaveControl(std::string_view filename) {
    return IsSoundBGOn() ? sounds().play(GetFreeAudioClip(filename)) : nullptr;
}

void SoundManager::DelaySetEnableSoundBG() {
    after(kNoOwner, nextFrame(), [] { SetEnableSoundBG(); });
}

namespace {

EffectID MusicOfBattle() {
    QSystem& system = *QSystem::instance();
    const Shared<BattleConfig> battle = system.GetConfigByID(system.state.curBattleIDSelect);
    const MissionType type = system.missiontype();
    // A missing battle config counts as no boss, so the mission type decides alone; bossID 0 with
    // MissionType::Extreme still gives s_InBattle_Rocky.
    const bool isHard = (battle && battle->bossID != 0) || type == MissionType::Extreme ||
                        type == MissionType::RaidBoss_QV2 || type == MissionType::FarmMode;
    return isHard ? EffectID::s_InBattle_Rocky : EffectID::s_InBattle_Train;
}

}  // namespace

void SoundManager::PlayBackSound() {
    const Handle<SoundSource> music = SoundState::Get().music;
    if (!music) return;
    const SceneID scene = QSystem::instance()->state.curSceneID;
    if (scene == SceneID::Splash || scene == SceneID::End) {
        StopSoundBack();
        return;
    }
    // Every scene but the map, Splash and End gets battle music.
    const EffectID piece = scene == SceneID::Map ? EffectID::s_InMap : MusicOfBattle();
    music->setClip(GetFreeAudioClip(QUtil::GetPathEffByID(piece)));
    music->loops = true;
    SetBackSoundVolume(1);
    if (!music->isPlaying()) music->play();
}

void SoundManager::StopSoundBack() {
    SoundState& state = SoundState::Get();
    // The fade must end first, or its next step would raise the volume again.
    state.musicFade.stop();
    if (state.music) state.music->setVolume(0);
}

void SoundManager::PauseSoundBack() {
    if (const Handle<SoundSource> music = SoundState::Get().music) music->pause();
}

void SoundManager::SetBackSoundVolume(float volume, float delay) {
    constexpr float kFadeSeconds = 2;
    if (delay > 0) {
        // The switch and the source are checked when the delay is over, not now. A delay of 3
        // means the volume is reached after 5 seconds.
        after(kNoOwner, seconds(delay), [volume] { SetBackSoundVolume(volume); });
        return;
    }
    SoundState& state = SoundState::Get();
    if (!IsSoundBGOn() || !state.music) return;
    state.musicFade.stop();
    state.musicFade =
        tweenValue(state.music, &SoundSource::volume, &SoundSource::setVolume, volume, kFadeSeconds)
            .ease(Easing::Linear)
            .realTime();
}

void SoundManager::SaveAudioConfig() {
    SoundState::Get().savedConfig = sounds().output();
}

void SoundManager::ResetAudio() {
    const std::optional<SoundOutput>& saved = SoundState::Get().savedConfig;
    // Nothing happens until SaveAudioConfig has run once.
    if (!saved) return;
    sounds().reset(*saved);
    SetEnableSoundBG();
}

}  // namespace QProject
