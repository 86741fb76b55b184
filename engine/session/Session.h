#pragma once

#include <memory>
#include <utility>
#include <vector>

#include "engine/device/RunProfile.h"

namespace engine {

/// What a run shows itself on: the window, or nothing.
class Display {
public:
    virtual ~Display() = default;
    /// Draws the present state; only reads.
    virtual void draw() = 0;
};

/// One run of the game with all its state. Dropping it and making a new one is a fresh game. A process has at
/// most one at a time; everything is reached through the short functions of each theme: `world()`, `clock()`,
/// `physics()` ...
class Session {
public:
    explicit Session(RunProfile profile = {});
    ~Session();
    Session(const Session&) = delete;

    static Session& current();  ///< throws when there is none
    static bool exists() { return current_ != nullptr; }

    const RunProfile& profile() const { return profile_; }

    /// Advances the game by one frame of 1/60 s. `visible` is false for frames that only catch up.
    void frame(bool visible = true);
    void frames(int count);

    /// Tells all objects, ends them, and refuses new single components from then on.
    void quit();
    bool isPlaying() const { return playing_; }  ///< false as soon as quitting has begun
    void askToQuit() { quitAsked_ = true; }      ///< the program's loop then ends the session
    bool isQuitAsked() const { return quitAsked_; }

    void setDisplay(Display* display) { display_ = display; }

    /// Identity number from which this session's objects count.
    std::uint64_t firstObject() const { return firstObject_; }

    /// The session's one value of a type, made on first use and dropped with the session: the place for what
    /// would otherwise be a static variable.
    template <class State>
    State& state() {
        static const int slot = newStateSlot();
        if (std::size_t(slot) >= states_.size()) states_.resize(std::size_t(slot) + 1);
        if (!states_[std::size_t(slot)]) {
            states_[std::size_t(slot)] = std::make_shared<State>();
            stateOrder_.push_back(slot);
        }
        return *static_cast<State*>(states_[std::size_t(slot)].get());
    }

    struct Parts;  ///< the layer's own themes; see Session.cpp
    Parts& parts() { return *parts_; }

private:
    static int newStateSlot();
    static inline Session* current_ = nullptr;

    RunProfile profile_;
    std::vector<std::shared_ptr<void>> states_;
    std::vector<int> stateOrder_;  ///< slots in the order made; dropped in reverse
    std::unique_ptr<Parts> parts_;
    Display* display_ = nullptr;
    std::uint64_t firstObject_;
    bool playing_ = true;
    bool quitAsked_ = false;
};

template <class State>
State& sessionState() {
    return Session::current().state<State>();
}

}  // namespace engine
