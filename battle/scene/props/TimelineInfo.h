#pragma once

#include "core/Game.h"
#include "engine/object/Component.h"

namespace engine {
class AnimationClip;
class Animator;
class ClipPlayer;
class ClipState;
class SequencePlayer;
}  // namespace engine

namespace QProject {

/// Replays a sequence from plain records, without its player: shows and hides objects by the clock and plays
/// clips on animators.
class TimelineInfo : public Component {
public:
    /// A clip of a track.
    struct AnimInfo {
        Handle<AnimationClip> animationClip;
        double speedMultiple = 1, clipIn = 0, start = 0, duration = 0;
        bool animLoop = false, played = false;
        Handle<ClipState> animClipPlayable;
    };
    /// What happens to one object: clips when it has an animator, else it is shown from start to end.
    struct TrackInfo {
        std::string trackName;
        Handle<SceneObject> gameObject;
        Handle<Animator> animator;
        List<AnimInfo> animInfo;
        double startTime = 0, endTime = 0;
        Handle<ClipPlayer> playableGraph;  ///< plays the clips in the animator's stead
    };

    static constexpr double kStopped = 1e10;

    Handle<SequencePlayer> director;  ///< what is recorded
    bool playOnAwake = false;
    List<TrackInfo> trackInfos;
    double maxLength = 0;
    double currTime = kStopped;

    void SaveTrackInfo();  ///< records the director's sequence
    void Init();
    void Reset();    ///< stopped, and ready to be played
    void Restore();  ///< stopped, and as it looks at the start
    void Play();
    void PlayAnim(TrackInfo& track, int clip);

    void started() override;
    void frame() override;
    void disabled() override;

private:
    void Animate(TrackInfo& track);
};

}  // namespace QProject
