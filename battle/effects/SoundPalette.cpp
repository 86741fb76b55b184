/*
 * Plays clips by path on channels that are created once and used again. Init() has to come first:
 * it makes the channels and fills the tables in which a path is looked up. A request passes the
 * checks of PlaySoundHandler(), then PlaySound() finds the clip and takes the first channel that
 * is silent. Stopping goes through FadeOut(), which keeps the channel taken until its volume is
 * down. frame() watches the sound setting and the time scale, and acts only when one of them has
 * changed.
 */
#include "battle/effects/SoundPalette.h"

#include <algorithm>

#include "core/GameDirector.h"
#include "core/TimeScaleManager.h"
#include "core/sound/SoundEvents.h"
#include "core/sound/SoundState.h"
#include "core/system/QSystem.h"
#include "data/UserData.h"
#include "engine/base/Format.h"
#include "engine/base/Text.h"
#include "engine/object/Describe.h"
#include "engine/object/World.h"
#include "engine/sound/SoundSource.h"
#include "engine/sound/Sounds.h"

namespace QProject {

bool SoundPalette::AudioChannel::IsPlaying() const {
    return Source && Source->isPlaying();
}
bool SoundPalette::AudioChannel::IsLoop() const {
    return Source->loops;
}
std::string_view SoundPalette::AudioChannel::ClipName() const {
    return Source->clip() ? std::string_view(Source->clip()->name()) : std::string_view();
}
// The fade goes first, so that it can't go on changing the volume of whatever the channel plays
// next.
void SoundPalette::AudioChannel::Stop() {
    fade.stop();
    isFadingOut = false;
    if (Source) Source->stop();
}

// --- Set-up -----------------------------------------------------------------------------------------------

void SoundPalette::Init(int maxChannels, int maxPlayingSounds, const List<Handle<SoundClip>>& clips,
                        const std::string& mixerGroup) {
    constexpr float kMinDistance = 15;
    _maxChannels = maxChannels;
    _maxPlayingSounds = maxPlayingSounds;
    _mixerGroup = mixerGroup;
    _lastTimeScale = _baseTimeScale = 1;
    // Starts at the number of channels there are: with 5 of them, a call for 8 adds numbers 5, 6
    // and 7. A call for fewer removes none.
    for (int index = _channels.size(); index < _maxChannels; ++index) {
        AudioChannel& channel = _channels.add({});
        channel.Index = index;
        channel.Source = create(format("_SoundPalette_Channel_{0}", index), &object())->add<SoundSource>();
        channel.Source->nearDistance = kMinDistance;
    }
    // Done for all channels and not just the new ones, since a second call may name another group.
    for (const AudioChannel& channel : _channels) channel.Source->group = _mixerGroup;

    _soundTable.clear();
    for (const Handle<SoundClip>& clip : clips) {
        if (clip) _soundTable.set(clip->name(), clip);
    }
    // Has to follow the loop above, because Register() looks in the sound table for paths that are
    // taken.
    for (const SoundCategory& category : _categories) Register(category);
}

void SoundPalette::Register(const SoundCategory& category) {
    _categoryTable.set(category.Name, category);
    for (const Handle<SoundClip>& clip : category.Sounds) {
        if (!clip) continue;
        const std::string plain = format("{0}/{1}", category.Name, clip->name());
        std::string path = plain;
        // Clips of one name in a category get a number: the first is "Hit/Blood", the second
        // "Hit/Blood1", the third "Hit/Blood2".
        for (int number = 1; _soundTable.contains(path); ++number) path = format("{0}{1}", plain, number);
        _soundTable.add(path, clip);
    }
}

void SoundPalette::enabled() {
    for (AudioChannel& channel : _channels) {
        channel.Stop();
        channel.Source->loops = false;
    }
}

// --- Playing ----------------------------------------------------------------------------------------------

std::optional<SoundPalette::SoundPath> SoundPalette::GetSoundPath(std::string_view path) const {
    // "Hit/Blood" is split into category and clip only when "Hit" is a known category; otherwise
    // the whole text is taken as the clip's name. An empty path gives none, which callers must
    // check.
    if (path.empty()) return {};
    const List<std::string> parts = split(path, '/');
    if (parts.size() > 1 && _categoryTable.contains(parts[0])) return SoundPath{parts[0], parts[1]};
    return SoundPath{{}, std::string(path)};
}

Handle<SoundSource> SoundPalette::PlaySoundHandler(std::string_view path, const Vector3& position,
                                                   const SoundStyle& style) {
    if (!MayBeHeard()) return nullptr;
    // A loop is refused while the same one plays, unless it is forced. For other sounds forcePlay
    // has no say and the count decides: with a limit of 15, a clip is still let in when 15 play,
    // and refused when 16 do.
    const bool isRefused = style.loop ? !style.forcePlay && IsLoopSoundPlaying(path)
                                      : GetPlayingClipCount(path) > _maxPlayingSounds;
    return isRefused ? nullptr : PlaySound(path, position, style);
}

Handle<SoundSource> SoundPalette::PlaySound(std::string_view path, const Vector3& position,
                                            const SoundStyle& style, float minDistance) {
    const std::optional<SoundPath> parts = GetSoundPath(path);
    if (!parts) return nullptr;
    // "Random" has its meaning only behind a known category. That is also why the at() below must
    // find its entry: GetSoundPath() names no category that isn't in the table.
    if (parts->Clip != "Random" || parts->Category.empty())
        return PlaySound(_soundTable.get(path), position, style, minDistance);
    const List<Handle<SoundClip>>& clips = _categoryTable.at(parts->Category).Sounds;
    if (clips.empty()) return nullptr;
    return PlaySound(clips[SoundState::Get().ran.below(clips.size())], position, style, minDistance);
}

Handle<SoundSource> SoundPalette::PlaySound(const Handle<SoundClip>& clip, const Vector3& position,
                                            const SoundStyle& style, float minDistance) {
    // No sound is cut off to make room: when every channel plays, the new one is dropped.
    AudioChannel* channel = _channels.find([](const AudioChannel& one) { return !one.IsPlaying(); });
    if (!clip || !channel) return nullptr;
    channel->Stop();  // the fade of a sound that has ended by itself must not end this one
    channel->BaseVolume = style.volume;
    channel->BasePitch = style.pitch;
    const Handle<SoundSource> source = channel->Source;
    source->object().setPosition(position);
    source->setClip(clip);
    // The pitch has to fit the game's speed from the start, as OnTimeScaleChange() runs only when
    // the speed changes. At a time scale of 0.5, a style pitch of 1.2 is played at 0.6.
    source->setPitch(GetPitchByTimeScale(TimeScaleManager::TimeScale(), style.pitch));
    // With a fade the sound starts silent, and the tween below brings it up to the style's volume.
    source->setVolume(style.fadeDuration > 0 ? 0 : style.volume);
    source->nearDistance = minDistance;
    source->loops = style.loop;
    source->playAfter(style.delay);
    if (style.fadeDuration > 0) {
        channel->fade = tweenValue(source, &SoundSource::volume, &SoundSource::setVolume, style.volume,
                                   style.fadeDuration)
                            .ease(Easing::InOutSine);
    }
    return source;
}

// --- Questions --------------------------------------------------------------------------------------------

bool SoundPalette::Matches(const AudioChannel& channel, const std::optional<SoundPath>& path) {
    // The order matters: IsPlaying() also makes sure that there is a source before ClipName() uses
    // it. Only the clip's name is compared, so the category in the path plays no part.
    return path && channel.IsPlaying() && !channel.isFadingOut && channel.ClipName() == path->Clip;
}

Handle<SoundSource> SoundPalette::IsSoundPlaying(std::string_view path, bool checkLoop) const {
    const std::optional<SoundPath> parts = GetSoundPath(path);
    const AudioChannel* channel = _channels.find(
        [&](const AudioChannel& one) { return Matches(one, parts) && (!checkLoop || one.IsLoop()); });
    return channel ? channel->Source : nullptr;
}

int SoundPalette::GetPlayingClipCount(std::string_view path) const {
    const std::optional<SoundPath> parts = GetSoundPath(path);
    return int(std::ranges::count_if(
        _channels, [&](const AudioChannel& one) { return Matches(one, parts) && !one.IsLoop(); }));
}

// --- Stopping ---------------------------------------------------------------------------------------------

void SoundPalette::StopSoundHandler(std::string_view path, float fadeDuration, bool checkLoop) {
    StopSoundHandler(IsSoundPlaying(path, checkLoop), fadeDuration);
}

void SoundPalette::StopSoundHandler(const Handle<SoundSource>& channel, float fadeDuration) {
    // A source that belongs to no channel here is ignored, and so is a null one, so the overload
    // above may pass on its result unchecked.
    AudioChannel* own = _channels.find([&](const AudioChannel& one) { return one.Source == channel; });
    if (channel && own) FadeOut(*own, fadeDuration);
}

void SoundPalette::FadeOutAllPlayingClips(float fadeDuration) {
    for (AudioChannel& channel : _channels) {
        if (channel.IsPlaying() && !channel.isFadingOut) FadeOut(channel, fadeDuration);
    }
}

void SoundPalette::FadeOut(AudioChannel& channel, float duration) {
    if (duration <= 0) return channel.Stop();
    // A fade-in may still be running; two tweens would pull the volume in different directions.
    channel.fade.stop();
    channel.isFadingOut = true;
    // Only at the end does Stop() free the channel and clear isFadingOut. The closure keeps the
    // index, not the reference, because Init() may add channels to the list meanwhile.
    channel.fade = tweenValue(channel.Source, &SoundSource::volume, &SoundSource::setVolume, 0, duration)
                       .ease(Easing::InOutSine)
                       .endsWith(this)
                       .onComplete([this, index = channel.Index] { _channels[index].Stop(); });
}

// --- The setting and the game's speed ---------------------------------------------------------------------

bool SoundPalette::MayBeHeard() const {
    const Handle<QSystem> system = QSystem::instance();
    // While this palette mutes the other effects, it asks for the player's own setting instead of
    // the general state, so that it can still be heard itself. Without a system it then stays
    // silent.
    return _isTurnOffGlobalSound ? system && system->userData.isEnableSoundEffect() : IsSoundEffectOn();
}

void SoundPalette::TurnOffGlobalSoundHandler(bool off) {
    // A repeated call changes nothing, so each palette adds at most one to the shared count and
    // takes back only its own. Two palettes that mute make 2; when one is disabled, 1 is left.
    if (off == std::exchange(_isTurnOffGlobalSound, off)) return;
    SoundState::Get().effectMutes += off ? 1 : -1;
    if (QSystem::instance())
        GameDirector::Events().HandleEvent(SoundChangeEvent(IsSoundBGOn(), IsSoundEffectOn()));
}

void SoundPalette::OnSoundConfigChange() {
    constexpr float kFade = 0.25f;
    // Works one way only: sounds that were faded out don't come back when the setting is switched
    // on again.
    if (!MayBeHeard()) FadeOutAllPlayingClips(kFade);
}

void SoundPalette::frame() {
    const bool mayBeHeard = MayBeHeard();
    if (std::exchange(_isEnableSoundEffect, mayBeHeard) != mayBeHeard) OnSoundConfigChange();
    const float timeScale = TimeScaleManager::TimeScale();
    if (std::exchange(_lastTimeScale, timeScale) != timeScale) OnTimeScaleChange(timeScale);
}

void SoundPalette::OnTimeScaleChange(float timeScale) {
    constexpr float kQuietest = -70, kLoudest = 19;  // decibels
    for (const AudioChannel& channel : _channels) {
        if (channel.IsPlaying()) channel.Source->setPitch(GetPitchByTimeScale(timeScale, channel.BasePitch));
    }
    // The slower the game, the louder the group: a time scale of 0.5 gives 2 * (2 - 1) = 2
    // decibels, 0.1 gives 18, and 0.05 would give 38 but is held at 19. At 0 the volume stays as
    // it was, since 1 / 0 has no use here.
    if (timeScale != 0 && !_mixerGroup.empty())
        sounds().setGroupVolume(_mixerGroup, std::clamp(2 * (1 / timeScale - 1), kQuietest, kLoudest));
}

DESCRIBE(SoundCategory) {
    FIELDS(Name, Sounds);
}
DESCRIBE(SoundPalette, Component) {
    FIELDS(_categories);
}

}  // namespace QProject
