#pragma once

#include <vector>

#include "engine/time/Clock.h"
#include "engine/tween/TweenMotion.h"

namespace engine {

/// One tween, delayed call or sequence while it runs: counts its time, writes its value, makes its calls.
/// Times are in ticks; its own speed makes fractions of them.
class TweenRun {
public:
    enum Callback { Start, Step, Pass, Complete, End, kCallbacks };

    std::uint64_t number = 0;
    Owner target = kNoOwner;
    Owner owner = kNoOwner;  ///< named besides the target
    TweenMotion motion;
    double delay = 0;
    double length = 0;  ///< of one pass
    int passes = 1;     ///< -1: without end
    Loop loop = Loop::Restart;
    float speed = 1;
    std::function<void()> callbacks[kCallbacks];

    /// False when it is over, also because its target or owner was destroyed: then no callback comes any
    /// more.
    bool goesOn();
    bool isPaused() const { return isPaused_; }
    bool isPart() const { return sequence_ != nullptr; }
    double fullLength() const;  ///< delay and all passes; infinite when endless

    /// Its time begins now, on the scaled or the real clock.
    void startClock(bool isReal);
    /// Moves on with its clock and does all that lies on the way.
    void advance();

    void stop();
    void finish();  ///< an endless one runs on
    void finishOrStop();
    void pause();
    void resume();
    void rewind();

    // --- Sequences ----------------------------------------------------------------------------------------

    bool isSequence = false;
    double lastAt = 0;  ///< where the part added last by `append` begins
    void addPart(TweenRun& part, double at);

private:
    struct Part {
        double at;  ///< since the start of the pass
        TweenRun* run;
        bool isNew = true;  ///< added since the last step
    };

    Ticks now() const;
    void countTime();
    bool tell(Callback which);
    bool begin();
    void play();
    void playValue(double time);
    bool complete();
    void end();
    void close();
    void backToStart(bool writesValue);
    void write(double time);

    void playSequence(double time);
    bool playParts(double time);
    bool playPartsBack(double time);
    void rewindParts(bool writesValues);

    bool isReal_ = false;
    Ticks seen_ = 0;   ///< the clock when the time was last counted
    double time_ = 0;  ///< since it was made, delay included
    int passesDone_ = 0;
    int jumps_ = 0;  ///< counts the commands that took it to another time
    bool isPaused_ = false;
    bool hasBegun_ = false;
    bool isCompleting_ = false;  ///< the completion callback is running
    bool hasCompleted_ = false;
    bool isOver_ = false;

    std::vector<Part> parts_;       ///< by time, then in the order added
    double passStart_ = 0;          ///< time at which the present pass of a sequence began
    TweenRun* sequence_ = nullptr;  ///< that this is a part of
};

}  // namespace engine
