/*
 * Shows and hides one cover by moving it and switching it on or off, and keeps at most one action
 * for the touch. The instance registers itself when it is created, so it can be reached while
 * hidden.
 */
#include "ui/widgets/QTouchAction.h"

#include <functional>
#include <string>

#include "engine/object/Describe.h"
#include "engine/object/Single.h"
#include "engine/session/Session.h"

namespace QProject {

Handle<QTouchAction>& QTouchAction::current() {
    return sessionState<Handle<QTouchAction>>();
}

Handle<QTouchAction> QTouchAction::Instance() {
    return current() ? current() : single<QTouchAction>();  // a hidden one isn't found in the scene
}

void QTouchAction::started() {
    // Show may have come before the start, and its caption must not vanish then.
    if (!wasShown) Hide();
}

void QTouchAction::Show(const std::string& _txt, std::function<void()> _action) {
    wasShown = true;
    object().setLocalPosition(showPos);
    if (txt) txt->setText(_txt);
    action.clear();
    hasAction = bool(_action);
    if (hasAction) action.add(std::move(_action));
    object().setActiveOfAll(true);
}

void QTouchAction::OnTouch() {
    if (!hasAction) return;
    // Hidden before the action runs, so that a cover which the action shows again stays.
    Hide();
    action.raise();
}

void QTouchAction::Hide() {
    object().setLocalPosition(hidePos);
    object().setActiveOfAll(false);
}

DESCRIBE(QTouchAction, Component) {
    FIELDS(txt);
    OPERATIONS(OnTouch, Hide);
}

}  // namespace QProject
