#pragma once

#include <memory>
#include <string>
#include <string_view>
#include <vector>

#include "engine/animation/Animation.h"
#include "engine/animation/AnimationClip.h"
#include "engine/animation/ClipEvents.h"
#include "engine/animation/Rig.h"
#include "engine/base/List.h"

namespace engine {

/// A clip on a clip player.
class ClipState final : public Object {
public:
    float speed = 1;
    float weight = 0;
    int layer = 0;
    bool enabled = false;  ///< it plays

    ClipState(std::string name, Handle<AnimationClip> clip) : name_(std::move(name)), clip_(clip) {}

    const std::string& name() const { return name_; }
    Handle<AnimationClip> clip() const { return clip_; }
    float length() const { return clip_ ? clip_->length() : 0; }  ///< seconds

    /// Seconds from the clip's start. Written before the clip is played, it is where it starts.
    float time() const;
    void setTime(float seconds);

    /// The mode that was set here, else the clip's.
    WrapMode wrap() const { return wrap_ != WrapMode::Default || !clip_ ? wrap_ : clip_->wrap(); }
    void setWrap(WrapMode wrap) { wrap_ = wrap; }

private:
    friend class ClipPlayer;

    bool loops() const;
    float passLength() const;

    std::string name_;
    Handle<AnimationClip> clip_;
    WrapMode wrap_ = WrapMode::Default;
    WrapMode startWrap_ = WrapMode::Default;  ///< of the player when the clip was started
    Progress progress_;
    float goal_ = 1;       ///< the weight towards which it fades
    float fadeSpeed_ = 0;  ///< by how much in a second
    bool stopsAtGoal_ = false;
    bool isThrough_ = false;  ///< has reached its end in this step
    bool isOneRun_ = false;   ///< queued, and gone when it has played
    bool isWaiting_ = false;  ///< for the others to end
    int route_ = 0;           ///< in the rig's plan
    std::vector<KeyPlace> places_;
};

/// Plays named clips on the objects below its own, without a state machine.
///
/// A clip goes back to its start when it stops or ends, not when it starts: a time written before the start
/// holds, and playing a running clip lets it run on. When a clip has ended, its last pose stays. A clip on a
/// higher layer covers those below. Names that are not there are harmless: nothing plays, so nobody waits for
/// ever.
///
/// Switched off, it freezes and goes on later. Deactivating the object stops all clips.
class ClipPlayer final : public AnimationPlayer {
public:
    /// Which others a clip stops or fades out when it starts.
    enum class Others : std::uint8_t { OfLayer, All };
    /// When a queued clip starts.
    enum class Queue : std::uint8_t { Now, AfterOthers };

    static constexpr float kUsualFade = 0.3f;  ///< seconds

    List<Handle<AnimationClip>> clips;  ///< the authored ones, each listed under its own name
    Handle<AnimationClip> defaultClip;  ///< listed too
    bool playsOnEnable = true;          ///< starts the default clip at every activation of the object
    WrapMode wrap = WrapMode::Default;  ///< for clips that start from now on without a mode of their own

    // --- The list of clips --------------------------------------------------------------------------------

    /// Replaces an older one of that name; a missing clip is skipped.
    Handle<ClipState> add(Handle<AnimationClip> clip, std::string name);
    Handle<ClipState> add(Handle<AnimationClip> clip);  ///< under its own name
    void remove(std::string_view name);
    Handle<ClipState> state(std::string_view name);
    List<Handle<ClipState>> states();  ///< in the order of adding, with queued runs
    /// The same without a list; `visit` adds and removes none.
    template <class Visit>
    void forEachState(Visit visit) {
        listAuthored();
        for (const auto& state : states_) visit(*state);
    }

    // --- Playing ------------------------------------------------------------------------------------------

    /// Starts without a fade and shows the first pose at once. False when there is no such clip.
    bool play(std::string_view name, Others stops = Others::OfLayer);
    bool play();  ///< the default clip
    /// For authored calls of "play"; without a name the default clip.
    void playNamed(const std::string& name) { name.empty() ? play() : play(name); }
    /// Fades in while the others fade out; 0 seconds is at once.
    void crossFade(std::string_view name, float seconds = kUsualFade, Others stops = Others::OfLayer);
    /// Brings a clip to a weight beside the others.
    void blend(std::string_view name, float weight = 1, float seconds = kUsualFade);
    /// Makes a run of its own, which starts from the beginning even while the same clip plays.
    Handle<ClipState> crossFadeQueued(std::string_view name, float seconds = kUsualFade,
                                      Queue queue = Queue::AfterOthers, Others stops = Others::OfLayer);
    void stop(std::string_view name);
    void stop();

    bool isPlaying() const;
    bool isPlaying(std::string_view name) const;

    /// Shows the pose of this moment at once.
    void sample();

    void enabled() override;

protected:
    void advance(float seconds) override;
    void deactivated() override;

private:
    struct Waiting {
        Handle<ClipState> state;
        float seconds;
        Others stops;
    };

    void listAuthored();
    ClipState* find(std::string_view name);
    ClipState& addRun(const ClipState& original);
    void retireRuns();
    void start(ClipState& state, float seconds, Others stops);
    void enable(ClipState& state);
    static void fade(ClipState& state, float goal, float seconds, bool stopsAtGoal);
    static void stop(ClipState& state);
    void advance(ClipState& state, float seconds);
    void startWaiting();
    void bindRig();

    std::vector<std::unique_ptr<ClipState>> states_;
    std::vector<std::unique_ptr<ClipState>>
        spent_;  ///< runs that have played; the next ones get their memory
    std::vector<Waiting> waiting_;
    Rig rig_;
    std::vector<PosePart> parts_;
    ClipEvents events_;
    bool isBound_ = false;      ///< the rig knows all clips
    bool isListed_ = false;     ///< the authored clips are in the list
    bool isActivated_ = false;  ///< since the last deactivation
};

}  // namespace engine
