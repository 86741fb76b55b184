/*
 * Owns the state of one run and moves it on frame by frame. `current_` leads from the short
 * functions to the session and on to its parts, which are made together with it. `frame` first
 * takes in input and answers, then runs as many steps as the clock asks for, then the callbacks of
 * the frame, layout and drawing, and clears up at the end. Further values are kept through
 * `state`, in slots that the destructor empties before the parts end.
 */
#include "engine/session/Session.h"

#include "engine/animation/Animation.h"
#include "engine/assets/Assets.h"
#include "engine/assets/Bundles.h"
#include "engine/base/Error.h"
#include "engine/base/Log.h"
#include "engine/base/Random.h"
#include "engine/device/Deliveries.h"
#include "engine/device/Device.h"
#include "engine/drawing/Drawing.h"
#include "engine/input/Input.h"
#include "engine/navigation/Navigation.h"
#include "engine/object/World.h"
#include "engine/physics/Physics.h"
#include "engine/routine/Routines.h"
#include "engine/routine/Timers.h"
#include "engine/scene/Scenes.h"
#include "engine/session/FrameTimes.h"
#include "engine/settings/Settings.h"
#include "engine/sound/Sounds.h"
#include "engine/time/Clock.h"
#include "engine/tween/Tweens.h"
#include "engine/ui/Canvases.h"
#include "engine/web/Web.h"

namespace engine {

/// In the order in which they are made; the world ends first, so that the last callbacks find the rest alive.
struct Session::Parts {
    // `settings` is handed the device because `device()` can't be used yet: `parts_` is empty
    // until this constructor has ended. The device must therefore stay declared before it. The
    // complement of the seed gives the second generator a different start.
    explicit Parts(const RunProfile& profile)
        : clock(profile), sharedRandom(profile.seed), gameRandom(~profile.seed), settings(device) {}

    Clock clock;
    Random sharedRandom;
    Random gameRandom;
    Deliveries deliveries;
    Device device;
    Web web;
    Settings settings;
    Assets assets;
    Bundles bundles;
    Input input;
    Sounds sounds;
    Drawing drawing;
    Physics physics;
    Navigation navigation;
    Animation animation;
    Canvases canvases;
    Tweens tweens;
    Timers timers;
    Routines routines;
    Scenes scenes;
    World world;
};

Session::Session(RunProfile profile) : profile_(std::move(profile)), firstObject_(LifeTable::next()) {
    if (current_) throw Error("a process runs one session at a time");
    // Set before the parts are made, because the constructor of `Settings` asks for the current
    // session's profile.
    current_ = this;
    try {
        parts_ = std::make_unique<Parts>(profile_);
    } catch (...) {
        // A constructor that throws gets no destructor call, so the way for a later session must
        // be cleared here.
        current_ = nullptr;
        throw;
    }
}

Session::~Session() {
    // Comes first, while states and parts are still there for the callbacks that it sets off.
    quit();
    while (!stateOrder_.empty()) {
        states_[std::size_t(stateOrder_.back())].reset();
        stateOrder_.pop_back();
    }
    delete parts_.get();  // not `reset`: the parts reach each other through this pointer until their end
    (void)parts_.release();
    current_ = nullptr;
}

Session& Session::current() {
    if (!current_) throw Error("no session is running");
    return *current_;
}

int Session::newStateSlot() {
    // Counts on over all sessions: `state` keeps each type's slot in a static variable, so
    // starting again at 0 could give two types the same slot.
    static int next = 0;
    return next++;
}

void Session::frame(bool visible) {
    Parts& parts = *parts_;
    FrameTimes& times = state<FrameTimes>();
    times.beginFrame();

    parts.clock.beginFrame();
    parts.input.beginFrame();
    parts.deliveries.deliver();
    parts.scenes.switchReady();
    parts.canvases.deliverTouches();
    // A mark takes in what ran since the one before it, so moving a call past a mark also moves
    // its time to another row.
    times.spentOn("input, scenes and touches");

    while (parts.clock.beginStep()) {
        parts.world.runStarted();
        parts.world.runSteps();
        parts.routines.beginStep();
        parts.physics.step(parts.clock.stepLength());
        parts.physics.deliverContacts();
        times.spentOn("physics");
        parts.routines.runStep();
        parts.timers.runStep();
    }
    parts.clock.endSteps();

    parts.navigation.advance(parts.clock.deltaTime());
    times.spentOn("navigation");
    // Also here, since the loop above may run no step at all.
    parts.world.runStarted();
    parts.world.runFrames();

    parts.tweens.advance();
    parts.routines.runDue();
    parts.timers.runFrame();
    times.spentOn("tweens, routines and timers");

    parts.animation.advance();
    times.spentOn("animation");
    parts.world.runLate();
    parts.timers.runLate();

    parts.drawing.advance();
    parts.sounds.advance();
    parts.canvases.layOut();
    times.spentOn("sounds and layout");
    // Only drawing depends on `visible`; everything else advances alike in a frame that isn't
    // shown.
    if (display_ && visible) {
        parts.canvases.draw();
        display_->draw();
        times.spentOn("drawing");
        times.countPicture();
    }

    parts.routines.runEndOfFrame();
    parts.timers.runEndOfFrame();
    parts.settings.endFrame();
    parts.device.endFrame();
    parts.world.releaseDestroyed();
    times.spentOn("end of the frame");
}

void Session::frames(int count) {
    for (int i = 0; i < count; ++i) frame();
}

void Session::quit() {
    if (!playing_) return;
    // Cleared first, so that a second `quit` from a callback returns at once and objects already
    // see `isPlaying` as false.
    playing_ = false;
    parts_->world.quit();
}

// Like the functions below, it throws without a session, and its reference is good only until that
// session ends.
Clock& clock() {
    return Session::current().parts().clock;
}
Random& sharedRandom() {
    return Session::current().parts().sharedRandom;
}
Random& gameRandom() {
    return Session::current().parts().gameRandom;
}
Deliveries& deliveries() {
    return Session::current().parts().deliveries;
}
Device& device() {
    return Session::current().parts().device;
}
Web& web() {
    return Session::current().parts().web;
}
Settings& settings() {
    return Session::current().parts().settings;
}
Assets& assets() {
    return Session::current().parts().assets;
}
Bundles& bundles() {
    return Session::current().parts().bundles;
}
Input& input() {
    return Session::current().parts().input;
}
Sounds& sounds() {
    return Session::current().parts().sounds;
}
Drawing& drawing() {
    return Session::current().parts().drawing;
}
Physics& physics() {
    return Session::current().parts().physics;
}
Navigation& navigation() {
    return Session::current().parts().navigation;
}
Animation& animation() {
    return Session::current().parts().animation;
}
Canvases& canvases() {
    return Session::current().parts().canvases;
}
Tweens& tweens() {
    return Session::current().parts().tweens;
}
Timers& timers() {
    return Session::current().parts().timers;
}
Routines& routines() {
    return Session::current().parts().routines;
}
Scenes& scenes() {
    return Session::current().parts().scenes;
}
World& world() {
    return Session::current().parts().world;
}

}  // namespace engine
