/*
 * Keeps the active back key handlers in the order of enabling and, when the key is released, calls
 * the newest one if it was also the newest at the press.
 */
#include "engine/ui/BackKey.h"

#include "engine/input/Input.h"
#include "engine/object/Describe.h"
#include "engine/session/Session.h"
#include "engine/ui/Control.h"

namespace engine {

DESCRIBE(BackKeyHandler, Component) {
    FIELDS(button);
}

void BackKeyHandler::enabled() {
    backKeys().handlers_.push_back(this);
}

void BackKeyHandler::disabled() {
    std::erase(backKeys().handlers_, Handle<BackKeyHandler>(this));
}

void BackKeyHandler::backKeyReleased() {
    const Handle<Button> clicked = button ? button : object().component<Button>();
    if (clicked && clicked->isInteractable()) clicked->click();
}

void BackKeys::deliver() {
    const bool wentDown = input().wentDown(Key::Escape);
    const bool wentUp = input().wentUp(Key::Escape);
    if (!wentDown && !wentUp) return;
    // Handles of destroyed handlers go first, so that back() is a living one.
    std::erase_if(handlers_, [](const Handle<BackKeyHandler>& handler) { return !handler; });
    const Handle<BackKeyHandler> last = handlers_.empty() ? nullptr : handlers_.back();
    // This precedes the release test, so a press and release within one frame still count.
    if (wentDown) pressed_ = last;
    if (!wentUp || !isOn_ || !last || last != pressed_) return;
    guarded("back key", [&] { last->backKeyReleased(); });
}

BackKeys& backKeys() {
    return sessionState<BackKeys>();
}

}  // namespace engine
