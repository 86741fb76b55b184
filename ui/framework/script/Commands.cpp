/*
 * Does the work behind the command words: jumps and calls, screens, boxes, events, stored values
 * and computing. Each function reads its arguments from the CmdBase it is given, and answers the
 * script through Return. Functions that finish at once return void; those that wait are
 * coroutines, which give up control at kNextStep and are moved on by InSteps. To wait for a player
 * or an event they put the root procedure into coroutine mode, which makes Action leave the script
 * until the next frame.
 */
#include "ui/framework/script/Commands.h"

#include <cstdint>

#include "engine/base/Error.h"
#include "engine/base/Log.h"
#include "engine/base/Text.h"
#include "engine/object/ValueTypes.h"
#include "engine/routine/Steps.h"
#include "ui/framework/EventManager.h"
#include "ui/framework/Session.h"
#include "ui/framework/ViewKinds.h"
#include "ui/framework/ViewManager.h"
#include "ui/framework/context/ContextProperty.h"
#include "ui/framework/script/Action.h"

namespace Wrenkit::UI::Action {

using engine::Handle;
using engine::Signal;

namespace {

ViewManager& Manager() {
    return *ViewManager::GetInstance();
}

std::any ToAny(const ScriptValue& value) {
    // The session gets the plain value and not the variant, so that TakeMessage, for one, finds a
    // std::string by its any_cast.
    return std::visit([](const auto& held) { return std::any(held); }, value);
}

bool HasAll(const CmdBase& line, std::initializer_list<std::string_view> arguments) {
    for (const std::string_view argument : arguments) {
        // An argument that is missing and one that is written empty count alike.
        if (line.Written(argument).empty()) return false;
    }
    return true;
}

}  // namespace

// --- Ways through the script -------------------------------------------------------------------------------

void CmdGoto(CmdBase& line) {
    line.proc->Goto(line.Number("address"));
}

namespace {

/// The block that begins at an address.
Procedure Block(const CmdBase& line, const std::string& name, int address) {
    return line.proc->CreateProcedure(name + " " + std::to_string(address), address);
}

}  // namespace

Execution CmdCall(CmdBase& line) {
    // Lives in the coroutine's frame and so keeps its place between the steps.
    Procedure called = Block(line, "Call", line.Number("address"));
    co_await kNextStep;
    while (called.GoesOn()) co_await kNextStep;
    co_await kNextStep;
}

// --- Screens -----------------------------------------------------------------------------------------------

namespace {

void ChangeScreen(const CmdBase& line) {
    const ViewLayerType layer = line.Layer("target");
    const std::string action = line.Written("action");
    if (action == "Push" || action == "Change") {
        const std::string path = line.Written("view");
        // Caught by the guard in CmdView, so a missing path does not fail the script.
        if (path.empty()) throw engine::ArgumentError("the argument \"view\" is missing");
        action == "Push" ? Manager().PushView(path, layer) : Manager().ChangeView(path, layer);
    } else if (action == "Pop") {
        Manager().PopView(layer);
    } else if (const Handle<View> view = Manager().GetCurrentView(layer)) {
        // These need a view on the layer; without one, or with an unknown action, nothing happens.
        if (action == "GoBack") view->GoBack();
        if (action == "GoBackHistory") view->GoBackHistory();
    }
}

}  // namespace

void CmdView(CmdBase& line) {
    engine::guarded("ViewAction", [&] { ChangeScreen(line); });  // the script goes on
}

void CmdBindDataContext(CmdBase& line) {
    // Here "view" names the layer, whereas in a ViewAction it is the path of a screen and "target"
    // names the layer.
    const Handle<View> view = Manager().GetCurrentView(line.Layer("view"));
    DataBindContext* context = view ? view->GetDataBindContext() : nullptr;
    // An empty "value" counts as missing, so it leaves the bound value as it was.
    if (!context || !HasAll(line, {"bindKey", "value", "valueType"})) return;
    const ScriptValue value = Cast(line.Text("value"), line.Type("valueType"));
    context->Set(line.Text("bindKey"), std::visit([](const auto& held) { return BindValue(held); }, value));
}

// --- Questions and messages --------------------------------------------------------------------------------

namespace {

/// That of the line, else the one that a screen has left in the session, which is used up.
std::string TakeMessage(const CmdBase& line) {
    const std::string message = line.Text("msg");
    Session& session = Session::GetInstance();
    if (!engine::isBlank(message) || !session.HaveSession("Message")) return message;
    // Copied out before the next line overwrites it. A left value that is no std::string gives an
    // empty message and is used up all the same.
    const std::any left = session.GetSession("Message");
    session.SetSession("Message", std::string());
    const std::string* text = std::any_cast<std::string>(&left);
    return text ? *text : std::string();
}

// The shape shared by PushQuestion and PushMessage; OpenBox learns the kind of box from the
// pointer it is given.
template <class Box>
using PushBox = Handle<Box> (ViewManager::*)(const std::string&, ViewLayerType, const std::string&,
                                             Parameters);

template <class Box>
Handle<Box> OpenBox(const CmdBase& line, PushBox<Box> push, const char* usualPath) {
    const std::string message = TakeMessage(line);
    const std::string path = line.Text("view");
    // The usual box goes on Top, one that the line names itself on Topmost.
    const Handle<Box> box = path.empty() ? (Manager().*push)(message, ViewLayerType::Top, usualPath, {})
                                         : (Manager().*push)(message, ViewLayerType::Topmost, path, {});
    if (!box) throw engine::Error("No box can be opened at '" + (path.empty() ? usualPath : path) + "'.");
    return box;
}

bool IsOpen(const Handle<View>& box) {
    // A valid handle is not enough: the box must still be among the views of its layer.
    return box && Manager().GetViewLayer(box->GetLayerType())->GetViewIndex(*box) >= 0;
}

/// Until the answer the player can touch the box, and the script takes its time.
bool WaitsForAnswer(const CmdBase& line, const Handle<View>& box, bool isAnswered) {
    // Action::IsBlockEvent reads this flag: while it is set the screens are not blocked. It has to
    // be written before the return below, so that the answer clears it.
    line.rootProc->waitsForPlayer = !isAnswered;
    // Comes before the test for an open box, since a box that closes on its answer is no error.
    if (isAnswered) return false;
    if (!IsOpen(box)) throw engine::Error("The box was closed without an answer.");
    // Without this, Action::Run would repeat the wait within one frame until its limit and kill
    // the script.
    line.rootProc->SetCoroutineMode(true);
    return true;
}

}  // namespace

Execution CmdQuestion(CmdBase& line) {
    const Signal yes, no;
    const Handle<Question> question = OpenBox(line, &ViewManager::PushQuestion, "UI/Question/Question");
    // The signal is captured by copy, because the box may outlive this coroutine, for instance
    // when the script fails.
    question->OnYes.add([yes] { yes.complete(); });
    question->OnNo.add([no] { no.complete(); });
    while (WaitsForAnswer(line, question, yes.isOver() || no.isOver())) co_await kNextStep;

    // The line needs an address for the answer given, or Number throws. A negative one, as in
    // "no=-1", means that no branch is run.
    const int address = line.Number(yes.isOver() ? "yes" : "no");
    if (address >= 0) {
        // In coroutine mode Action stops after each update, so the branch would take a frame for
        // every step.
        line.rootProc->SetCoroutineMode(false);
        Procedure branch = Block(line, yes.isOver() ? "QuestionYes" : "QuestionNo", address);
        while (branch.GoesOn()) co_await kNextStep;
    }
    co_await kNextStep;
}

Execution CmdMessage(CmdBase& line) {
    const Signal ok;
    const Handle<Message> message = OpenBox(line, &ViewManager::PushMessage, "UI/Message/Message");
    // The OK carries no address, so the script just goes on behind this line.
    message->OnOK.add([ok] { ok.complete(); });
    while (WaitsForAnswer(line, message, ok.isOver())) co_await kNextStep;
}

// --- Events ------------------------------------------------------------------------------------------------

void CmdPostEvent(CmdBase& line) {
    // ViewGraph is the type that Action counts, so this also ends a "WaitEvent" for the same name.
    UIEvent event{&line, UIEventType::ViewGraph, line.Text("eventName"), {}};
    // Split while still written and decoded piece by piece, so a comma that comes out of an escape
    // cannot cut a parameter in two.
    for (const std::string& parameter : engine::split(line.Written("eventParam"), ',')) {
        event.parameters.add(DecodeString(parameter));
    }
    EventManager::GetInstance().PostEvent(event);
}

Execution CmdWaitEvent(CmdBase& line) {
    const std::string eventName = line.Text("eventName");
    if (eventName.empty()) throw engine::ArgumentError("An event without a name never comes.");
    Action& action = Action::GetInstance();
    // Only events after this point matter: if the name was counted 3 times before, the wait ends
    // at 4.
    const int before = action.GetEventCount(eventName);
    line.rootProc->SetCoroutineMode(true);
    co_await kNextStep;
    while (action.GetEventCount(eventName) == before) {
        // Repeated at each step of the wait, so receivers that register later still learn what the
        // script waits for.
        EventManager::GetInstance().PostEvent({&line, UIEventType::WaitEvent, eventName, {}});
        co_await kNextStep;
    }
    // Lets the following lines run on without a frame between them.
    line.rootProc->SetCoroutineMode(false);
}

// --- Values that outlive the script ------------------------------------------------------------------------

void CmdReadSession(CmdBase& line) {
    const std::string name = line.Written("sessionName");
    if (name.empty()) return;
    // Goes through text, so a stored number can be read as a string and the other way round;
    // without "castType" it is a string.
    line.Return(Cast(TextOf(Session::GetInstance().GetSession(name)), line.Type("castType")));
}

void CmdWriteSession(CmdBase& line) {
    if (!HasAll(line, {"sessionName", "sessionValue", "valueType"})) return;
    Session::GetInstance().SetSession(line.Text("sessionName"),
                                      ToAny(Cast(line.Text("sessionValue"), line.Type("valueType"))));
}

void CmdWriteSessionValue(CmdBase& line) {
    // "sessionValue" is the name of a variable here, not the value itself as in CmdWriteSession.
    const ScriptValue value = line.proc->GetVariable(line.Text("sessionValue"));
    // A variable that holds nothing leaves the session as it was.
    if (std::holds_alternative<std::monostate>(value)) return;
    Session::GetInstance().SetSession(line.Text("sessionName"), ToAny(value));
}

void CmdHaveSession(CmdBase& line) {
    // A flag, as the condition of an "If" needs.
    line.Return(Session::GetInstance().HaveSession(line.Text("sessionName")));
}

void CmdClearSession(CmdBase& line) {
    Session::GetInstance().ClearSession(line.Text("sessionName"));
}

void CmdReadUserContext(CmdBase& line) {
    const std::string name = line.Written("contextName");
    if (!name.empty()) line.Return(Cast(UserContext::Instance()[name], line.Type("castType")));
}

void CmdSaveTutorial(CmdBase& line) {
    const std::string key = line.Text("Key"), step = line.Text("Step");
    ContextProperty<engine::List<std::string>> finished(key);
    if (!finished.RawData()) throw engine::Error("'" + key + "' is no list of steps.");
    engine::List<std::string> steps = finished.Value();
    // A step that is already there is neither stored nor raised again.
    if (steps.contains(step)) return;
    steps.add(step);
    // The list was changed in a copy; setting it as a whole is what tells those who listen.
    finished.SetAndRaise(steps);
    engine::log::info(key + " [ " + step + " ] ");
}

// --- Computing with the variables "A" and "B" --------------------------------------------------------------

namespace {

/// Below 0 when A comes first, 0 when they are equal. Both are of one kind.
int Order(const ScriptValue& a, const ScriptValue& b) {
    if (const std::string* text = std::get_if<std::string>(&a)) {
        // std::get throws when b is no text, so callers must compare the kinds first, as
        // CmdCompare does.
        return engine::compareForPeople(*text, std::get<std::string>(b));
    }
    return a == b ? 0 : a < b ? -1 : 1;
}

bool Holds(std::string_view comparison, int order) {
    if (comparison == "AEqualB") return order == 0;
    if (comparison == "ANotEqualB") return order != 0;
    if (comparison == "ALessB") return order < 0;
    if (comparison == "ALessEqualB") return order <= 0;
    if (comparison == "AGreaterB") return order > 0;
    // "AGreaterEqualB", and whatever other word is tied to CmdCompare.
    return order >= 0;
}

/// Beyond the range of an int it begins again at the other end.
int Calculate(std::string_view operation, std::int64_t a, std::int64_t b) {
    // The operands come from ints, so sums and products fit into 64 bits and only the cast wraps:
    // 2147483647 + 1 gives -2147483648.
    if (operation == "Add") return int(a + b);
    if (operation == "Mul") return int(a * b);
    if (operation == "Sub") return int(a - b);
    // Cut toward zero, so 7 by 2 gives 3; dividing by 0 gives 0 and does not fail the script.
    return b == 0 ? 0 : int(a / b);
}

struct ConstantKind {
    std::string_view mark;
    ConstValueType type;
};
constexpr ConstantKind kConstants[] = {{"(string)", ConstValueType::String},
                                       {"(number)", ConstValueType::Number},
                                       {"(boolean)", ConstValueType::Boolean}};

const ConstantKind* ConstantKindOf(std::string_view word) {
    for (const ConstantKind& kind : kConstants) {
        // Upper and lower case are alike, and a word shorter than the mark is compared as a whole
        // and does not match.
        if (engine::equalsIgnoringCase(word.substr(0, kind.mark.size()), kind.mark)) return &kind;
    }
    return nullptr;
}

}  // namespace

void CmdCompare(CmdBase& line) {
    const ScriptValue a = line.proc->GetVariable("A"), b = line.proc->GetVariable("B");
    const bool areThere =
        !std::holds_alternative<std::monostate>(a) && !std::holds_alternative<std::monostate>(b);
    const bool isSameKind = a.index() == b.index();
    if (areThere && !isSameKind) {
        engine::log::warning("Compare Error:'" + TextOf(a) + "' and '" + TextOf(b) + "' are of two kinds.");
    }
    // The tests stand before Order, which relies on them. A missing value or two kinds answer
    // false, for "ANotEqualB" too.
    line.Return(areThere && isSameKind && Holds(line.function, Order(a, b)));
}

void CmdOperator(CmdBase& line) {
    const ScriptValue a = line.proc->GetVariable("A"), b = line.proc->GetVariable("B");
    if (std::holds_alternative<std::monostate>(a) || std::holds_alternative<std::monostate>(b)) {
        line.returnValue = 0;  // the script keeps what it had
        return;
    }
    // Text that is no number counts as 0: "x" and 5 add up to 5.
    const int result = Calculate(line.function, engine::parseOr(TextOf(a), 0), engine::parseOr(TextOf(b), 0));
    // Without "castType" the result is a string, which CmdCompare will not compare with a number.
    line.Return(Cast(std::to_string(result), line.Type("castType")));
}

bool IsConstant(std::string_view word) {
    return ConstantKindOf(word) != nullptr;
}

void CmdReturn(CmdBase& line) {
    // Never null for words that come through CommandFactory, which uses this command only where
    // IsConstant holds; do not register it under another word.
    const ConstantKind* kind = ConstantKindOf(line.function);
    const std::string written = line.function.substr(kind->mark.size());
    const bool isText = kind->type == ConstValueType::String;
    // Semicolons go before decoding, so one that comes out of an escape stays. For "(number)12"
    // the text "12" is cast as it is.
    line.Return(Cast(isText ? DecodeString(engine::replaceAll(written, ";", "")) : written, kind->type));
}

}  // namespace Wrenkit::UI::Action
