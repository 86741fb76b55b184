/*
 * Gives the special kinds of view their own start and end: nested views set up their own
 * controller, and answered boxes drop old callbacks on opening, then close, call back and post an
 * event.
 */
#include "ui/framework/ViewKinds.h"

#include "engine/object/Describe.h"
#include "ui/framework/EventManager.h"
#include "ui/framework/ViewManager.h"

namespace Wrenkit::UI {

const std::string& BlockView::GetViewName() const {
    // Static because the method returns a reference, which must outlive the call.
    static const std::string kNone;
    return kNone;
}

void ChildView::InitUI() {
    // The layer sets up only the controller of the screen it opens, so a nested view does it here,
    // before its "OnInit" script.
    if (UI::Controller* controller = GetController()) controller->InitUI();
    View::InitUI();
}

void AnsweredView::StartView() {
    object().setActive(true);  // one that was kept comes back hidden
    View::StartView();
}

void AnsweredView::Answer(engine::Event<>& callback, UIEventType type, std::string name) {
    // The box closes before the callbacks run; a screen that a callback opens on this layer would
    // otherwise be the one popped.
    ViewManager::GetInstance()->PopView(GetLayerType());
    callback.raise();  // closing may have ended this very screen, whose memory lasts to the end of the frame
    EventManager::GetInstance().PostEvent({this, type, std::move(name), {}});
}

void Message::InitUI() {
    OnOK.clear();
    View::InitUI();
}

void Question::InitUI() {
    OnYes.clear();
    OnNo.clear();
    View::InitUI();
}

DESCRIBE(BlockView, View) {}
DESCRIBE(ChildView, View) {}
DESCRIBE(AnsweredView, View) {}
DESCRIBE(Message, AnsweredView) {
    OPERATIONS(OK);
}
DESCRIBE(Question, AnsweredView) {
    OPERATIONS(Yes, No);
}
DESCRIBE(ViewAction, engine::Component) {
    FIELDS(Name);
}
DESCRIBE(ViewActionList, engine::Component) {
    FIELDS(NameList);
}
DESCRIBE(ViewResult, engine::Component) {
    FIELDS(Name);
}

}  // namespace Wrenkit::UI
