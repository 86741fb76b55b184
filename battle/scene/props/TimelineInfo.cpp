/*
 * Turns a SequencePlayer's switches and clips into tracks and replays them against its own clock.
 * SaveTrackInfo makes one track per switch and one per animator, Init gives each animated track a
 * ClipPlayer holding its clips, and Play rewinds and sets currTime to zero. From then on frame
 * advances currTime and either toggles a track's object or starts a clip that is due. currTime is
 * also the running state: past maxLength nothing happens, and kStopped puts it there.
 */
#include "battle/scene/props/TimelineInfo.h"

#include <algorithm>

#include "engine/animation/AnimationClip.h"
#include "engine/animation/Animator.h"
#include "engine/animation/ClipPlayer.h"
#include "engine/animation/SequencePlayer.h"
#include "engine/object/Describe.h"
#include "engine/time/Clock.h"

namespace QProject {

namespace {

void ShowTrackAt(const TimelineInfo::TrackInfo& track, double time) {
    if (track.gameObject) track.gameObject->setActive(track.startTime <= time && time <= track.endTime);
}

}  // namespace

void TimelineInfo::SaveTrackInfo() {
    trackInfos.clear();
    for (const SequenceSwitch& shown : director->switches) {
        const std::string name = shown.object ? shown.object->name() : "";
        // The null animator is what later marks this track as one to show and hide.
        trackInfos.add({name, shown.object, nullptr, {}, shown.from, shown.to, nullptr});
    }
    for (const SequenceClip& part : director->clips) {
        const Handle<Animator> animator = part.object ? part.object->component<Animator>() : nullptr;
        if (!animator || !part.clip) continue;
        const auto isIts = [&](const TrackInfo& track) { return track.animator == animator; };
        if (!trackInfos.find(isIts))
            trackInfos.add({part.object->name(), part.object, animator, {}, part.from, 0, nullptr});
        TrackInfo& track = *std::ranges::find_if(trackInfos, isIts);
        // Without a length of its own a part runs to the end of its clip: a clip of 3 seconds
        // entered at 1 lasts 2.
        const double lasts = part.length > 0 ? part.length : part.clip->length() - part.clipStart;
        track.animInfo.add({part.clip, part.speed, part.clipStart, part.from, lasts, false, false, nullptr});
        track.endTime = std::max(track.endTime, part.from + lasts);
    }
    for (const TrackInfo& track : trackInfos) maxLength = std::max(maxLength, track.endTime);
}

void TimelineInfo::started() {
    Init();
    playOnAwake ? Play() : Reset();
}

// Can be called repeatedly, as tracks that still have a player are skipped. PlayAnim starts clips
// by name, so the running number keeps the names distinct within a player.
void TimelineInfo::Init() {
    for (TrackInfo& track : trackInfos) {
        if (!track.animator || track.playableGraph) continue;
        track.playableGraph = track.animator->object().add<ClipPlayer>();
        int number = 0;
        for (AnimInfo& anim : track.animInfo)
            anim.animClipPlayable = track.playableGraph->add(anim.animationClip, std::to_string(number++));
    }
}

void TimelineInfo::disabled() {
    for (const TrackInfo& track : trackInfos) destroy(Handle<Component>(track.playableGraph));
}

// Leaves the played marks alone; Reset clears them, without which a second Play would start no
// clip again.
void TimelineInfo::Restore() {
    currTime = kStopped;
    for (const TrackInfo& track : trackInfos) {
        if (!track.animator) {
            if (track.gameObject) track.gameObject->setActive(false);  // so that what it holds starts anew
            ShowTrackAt(track, 0);
        } else if (track.playableGraph) {
            track.playableGraph->stop();  // which rewinds its clips
            track.animator->setEnabled(true);
            // At speed 0 the animator holds the pose it is put in below and doesn't run on by
            // itself.
            track.animator->speed = 0;
            for (int layer = 0; layer < track.animator->layerCount(); ++layer) track.animator->play(0, layer);
        }
    }
}

void TimelineInfo::Reset() {
    Restore();
    for (TrackInfo& track : trackInfos) {
        for (AnimInfo& anim : track.animInfo) anim.played = false;
    }
}

void TimelineInfo::Play() {
    Init();  // it may have been switched off since its start
    Reset();
    currTime = 0;
}

void TimelineInfo::frame() {
    // Tested before the clock advances, so one frame still runs past the end. With maxLength 2, a
    // step from 1.99 to 2.01 hides an object whose endTime is 2; the next frame stops here.
    if (currTime > maxLength) return;
    currTime += clock().deltaTime();
    for (TrackInfo& track : trackInfos) {
        if (track.gameObject) track.animator ? Animate(track) : ShowTrackAt(track, currTime);
    }
}

/// At most one clip begins in a frame.
void TimelineInfo::Animate(TrackInfo& track) {
    for (int i = 0; i < track.animInfo.size(); ++i) {
        AnimInfo& anim = track.animInfo[i];
        const Handle<ClipState> node = anim.animClipPlayable;
        // The node's time counts from the clip's own beginning, so clipIn 1 and duration 2 end at
        // 3. A loop goes back to clipIn, not to 0; other clips freeze where they are.
        if (node && node->time() >= anim.duration + anim.clipIn) {
            if (anim.animLoop) {
                node->setTime(float(anim.clipIn));
            } else {
                node->speed = 0;
            }
        }
        if (anim.played || currTime < anim.start) continue;
        PlayAnim(track, i);
        anim.played = true;
        // Starting a clip stops the others of this player, so a second one that is due waits for
        // the next frame.
        return;
    }
}

void TimelineInfo::PlayAnim(TrackInfo& track, int clip) {
    const AnimInfo& anim = track.animInfo[clip];
    if (!track.animator || !track.playableGraph || !anim.animClipPlayable) return;
    // The animator is off while the ClipPlayer poses the object, so that the two don't both drive
    // it.
    track.animator->setEnabled(false);
    track.playableGraph->stop();
    // Has to follow stop(), which would rewind this time again.
    anim.animClipPlayable->setTime(float(anim.clipIn));
    anim.animClipPlayable->setWrap(anim.animLoop ? WrapMode::Loop : WrapMode::Once);
    anim.animClipPlayable->speed = float(anim.speedMultiple);
    track.playableGraph->play(anim.animClipPlayable->name());
}

using TimelineAnimInfo = TimelineInfo::AnimInfo;
using TimelineTrackInfo = TimelineInfo::TrackInfo;
DESCRIBE(TimelineAnimInfo) {
    FIELDS(animationClip, speedMultiple, clipIn, start, duration, animLoop);
}
DESCRIBE(TimelineTrackInfo) {
    FIELDS(trackName, gameObject, animator, animInfo, startTime, endTime);
}
DESCRIBE(TimelineInfo, Component) {
    FIELDS(director, playOnAwake, trackInfos, maxLength);
    OPERATIONS(SaveTrackInfo, Reset, Restore, Play);
}

}  // namespace QProject
