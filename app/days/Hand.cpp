/*
 * Turns what a player wants into taps, swipes and keys, and runs the game's frames so that they
 * take effect. A press looks a button up by the end of its path among those that are active,
 * interactable and uncovered, taps it, sits out an ad and agrees to a message box. Time passes
 * here as frames of the current session, so waiting means letting the game run on. Where something
 * has to come and doesn't, an Error tells what shows instead; optional presses answer false.
 */
#include "app/days/Hand.h"

#include "engine/base/Error.h"
#include "engine/base/Format.h"
#include "engine/input/Input.h"
#include "engine/object/World.h"
#include "engine/session/Session.h"
#include "engine/time/Clock.h"
#include "engine/ui/Canvases.h"
#include "engine/ui/Control.h"
#include "flow/map/ControlMapView.h"
#include "services/StandInScreens.h"
#include "ui/dialogs/QMessageBox.h"

namespace QProject {

// --- Time -------------------------------------------------------------------------------------------------

void Hand::Wait(float seconds) {
    Session::current().frames(int(seconds * kFramesPerSecond));
}

// Tests before each frame and once more after the last, so even zero seconds give one test. It
// stops at the first true, which lets Touch pass a tap as the condition: no second tap follows one
// that went through.
bool Hand::WaitUntil(const std::function<bool()>& holds, float seconds) {
    for (int i = 0; i < int(seconds * kFramesPerSecond); ++i) {
        if (holds()) return true;
        Session::current().frame();
    }
    return holds();
}

void Hand::Await(std::string_view what, const std::function<bool()>& holds, float seconds) {
    if (!WaitUntil(holds, seconds)) throw Error(format("{0} never came; there is {1}", what, WhatShows()));
}

// --- Touches ----------------------------------------------------------------------------------------------

namespace {

/// Without "(Clone)", as its template has it.
std::string_view PlainName(const SceneObject& object) {
    const std::string_view name = object.name();
    return name.substr(0, name.find('('));
}

/// Whether the path ends with these names.
bool IsCalled(const SceneObject& object, std::string_view names) {
    // Compares from the end of the path upwards. For "Upgrade/Button" the slash is at 7: the
    // object must be "Button", then its parent is asked for "Upgrade". Without a slash npos + 1 is
    // 0, and the whole string is the name.
    const std::size_t slash = names.rfind('/');
    if (PlainName(object) != names.substr(slash + 1)) return false;
    return slash == std::string_view::npos ||
           (object.parent() && IsCalled(*object.parent(), names.substr(0, slash)));
}

bool IsFree(const SceneObject& widget) {
    if (!widget.isActive() || !widget.box()) return false;
    // The middle alone decides: a dialog over that point makes the widget covered, even if its
    // edges still show.
    const Vector2 middle = widget.box()->rect().center();
    const Vector3 place = widget.toWorld({middle.x, middle.y, 0});
    const Handle<SceneObject> top = canvases().widgetAt(canvases().toScreen({place.x, place.y}));
    return top && top->isChildOf(widget);
}

}  // namespace

Handle<SceneObject> Hand::Button(std::string_view name) {
    for (const auto& button : world().all<engine::Button>()) {
        if (IsCalled(button->object(), name) && button->isInteractable() && IsFree(button->object()))
            return button->object();
    }
    return nullptr;
}

std::string Hand::Buttons() {
    std::string names;
    for (const auto& button : world().all<engine::Button>()) {
        const SceneObject& object = button->object();
        if (!button->isInteractable() || !IsFree(object)) continue;
        const Handle<SceneObject> parent = object.parent();
        // Each name brings its own leading space; MustPress relies on it and writes "but{2}"
        // without one.
        names += format(" {0}/{1}", parent ? PlainName(*parent) : "", PlainName(object));
    }
    return names;
}

bool Hand::IsAdPlaying() {
    const Handle<StandInScreens> screens = world().first<StandInScreens>();
    return screens && screens->advertPanel->isActive();
}

void Hand::AwaitEndOfAd() {
    constexpr float kLongestAd = 60;
    Await(
        "the end of the ad", [] { return !IsAdPlaying(); }, kLongestAd);
}

bool Hand::Press(std::string_view name, float thenWait) {
    AwaitEndOfAd();  // one may have begun by itself
    const Handle<SceneObject> button = Button(name);
    if (!button) return false;
    if (!Touch(button, thenWait)) return false;
    AwaitEndOfAd();
    if (QMessageBox::isMessageBoxShowing()) {
        // The first answer that can be touched wins, so yes goes before OK, and OK before a price
        // in cash. One box is answered per press. If it has none of the three it stays, and the
        // press still counts.
        for (const char* answer : {"BtnYes", "BtnOk", "Prices/Cash"}) {
            if (const Handle<SceneObject> yes = Button(answer)) return Touch(yes), true;
        }
    }
    return true;
}

void Hand::MustPress(std::string_view name, float thenWait) {
    constexpr float kPatience = 10;
    constexpr int kMostSentences = 10;
    const auto isThere = [&] { return bool(Button(name)); };
    // A lesson may have begun at the last moment. Its narrator goes on at a touch.
    for (int i = 0; !WaitUntil(isThere, kPatience); ++i) {
        // Ten seconds pass before each touch of the narrator. Without him it throws after the
        // first ten; with him, ten touches are tried, and the eleventh wait in vain throws.
        if (i == kMostSentences || !Press("QuickTutorial/Narrator"))
            throw Error(format("there is no button {0} on {1}, but{2}", name, WhatShows(), Buttons()));
    }
    Press(name, thenWait);
}

bool Hand::PressWhileThere(std::string_view name) {
    constexpr int kMostPresses = 20;
    // Without a limit, a button that stays after being pressed would keep the loop going forever.
    const int most = isHasty ? 1 : kMostPresses;
    int presses = 0;
    while (presses < most && Press(name)) ++presses;
    return presses > 0;
}

bool Hand::Touch(const Handle<SceneObject>& widget, float thenWait) {
    constexpr float kPatience = 5;
    const auto tap = [&] { return canvases().tap(widget); };
    bool isTouched = WaitUntil(tap, kPatience);
    // Icons on the map get a second chance. GoToMap may take the icon away along with the
    // greeting, so the handle is tested again before it is used. Other widgets that stay covered
    // throw below.
    if (!isTouched && widget && widget->componentUpwards<ControlMapView>()) {
        GoToMap();  // a greeting has come just now, perhaps with the end of what the icon stood for
        if (!widget || !widget->isActive()) return false;
        isTouched = WaitUntil(tap, kPatience);
    }
    if (!isTouched) {
        throw Error(format("{0} can't be touched; there is {1}", widget ? widget->name() : "what isn't there",
                           WhatShows()));
    }
    Wait(thenWait);
    return true;
}

void Hand::Swipe() {
    constexpr int kFrames = 12;
    constexpr float kFrom = 0.65f, kTo = 0.35f;  // of the screen's width
    const Vector2 screen = input().screenSize();
    // Touches 0 to 12 and the lift as 13 are injected before a frame runs; Wait then lets the game
    // see them. On a screen 1000 wide the finger goes from 650 to 350 in steps of 25.
    for (int i = 0; i <= kFrames; ++i) {
        const float share = kFrom + (kTo - kFrom) * float(i) / kFrames;
        input().injectTouch({share * screen.x, screen.y / 2}, 0, i);
    }
    input().injectLift(0, kFrames + 1);
    Wait(0.5f);
}

void Hand::PressBack() {
    input().injectKey(Key::Escape, true);
    input().injectKey(Key::Escape, false, 1);
}

}  // namespace QProject
