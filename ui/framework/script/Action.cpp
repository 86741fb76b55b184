/*
 * Keeps the running scripts, moves them on once per frame, and turns their lines into commands.
 * RunAction only queues a script; UpdateAction updates it until it ends, fails or enters coroutine
 * mode, and drops it once it is over. It also receives events and counts them by name, so that a
 * waiting command notices a new one by a changed count.
 */
#include "ui/framework/script/Action.h"

#include <algorithm>

#include "engine/base/Log.h"
#include "engine/base/Text.h"
#include "engine/session/Session.h"
#include "ui/framework/EventManager.h"

namespace Wrenkit::UI::Action {

using engine::List;
using engine::Shared;

Action& Action::GetInstance() {
    return engine::sessionState<Action>();
}

Action::Action() {
    RegisterCommandFactory(Shared<CommandFactory>::make());
    EventManager::GetInstance().RegisterEventReceiver(*this);
}

// --- Running -----------------------------------------------------------------------------------------------

Shared<Procedure> Action::RunAction(std::string_view name, List<std::string> codes) {
    return listMainProc.add(Shared<Procedure>::make(std::string(name), std::move(codes)));
}

void Action::UpdateAction() {
    // The copy shares ownership of the scripts and keeps the loop valid when a command calls
    // RunAction and the list grows.
    const List<Shared<Procedure>> listRunProc = listMainProc;  // one that begins meanwhile waits
    for (const Shared<Procedure>& proc : listRunProc) Run(*proc);
    listMainProc.removeWhere(
        [](const Shared<Procedure>& proc) { return proc->IsError() || proc->IsFinished(); });
}

void Action::Run(Procedure& proc) {
    constexpr int kMostSteps = 2000;  // more in one frame is a loop without end
    for (int steps = 1; steps <= kMostSteps; ++steps) {
        proc.UpdateProcedure();
        if (proc.IsFinished() || proc.IsError() || proc.IsCoroutineMode()) return;
    }
    proc.UpdateProcedure();
    engine::log::error("Proc: " + proc.GetName() + " is not response");
    proc.Kill();
}

bool Action::IsBlockEvent() const {
    // One script that waits for the player frees the screens, whatever the others do. Without
    // scripts the flag alone decides.
    return isBlockEvent && std::ranges::none_of(listMainProc, [](const Shared<Procedure>& proc) {
               return proc->waitsForPlayer;
           });
}

// --- Commands ----------------------------------------------------------------------------------------------

void Action::RegisterCommandFactory(const Shared<ICommandFactory>& factory) {
    if (!listCommandFactory.contains(factory)) listCommandFactory.add(factory);
}

void Action::UnRegisterCommandFactory(const Shared<ICommandFactory>& factory) {
    listCommandFactory.remove(factory);
}

Shared<CommandFactory> Action::GetCommandFactory() const {
    for (const Shared<ICommandFactory>& factory : listCommandFactory) {
        if (const auto standard = factory.as<CommandFactory>()) return standard;
    }
    return nullptr;
}

Shared<ICommand> Action::GetEmptyCommandObject(std::string_view word) const {
    for (const Shared<ICommandFactory>& factory : listCommandFactory) {
        if (const Shared<ICommand> command = factory->GetCommand(word)) return command;
    }
    return nullptr;
}

Shared<ICommand> Action::GetCommand(Procedure& proc, std::string_view line, Procedure& root) const {
    const List<std::string> parts = engine::split(line, '|');
    if (parts[0].empty()) return nullptr;
    const List<std::string> words = engine::split(parts[0], ' ');
    ICommand::Input arguments;
    if (parts.size() > 1) {
        for (const std::string& item : engine::split(parts[1], ';', engine::EmptyPieces::Drop)) {
            const List<std::string> sides = engine::split(item, '=');
            // An item with no '=' or with several is left out: "a=b=c" has three sides.
            if (sides.size() == 2) arguments.set(sides[0], sides[1]);
        }
    }
    // Only a single word may stand before the command's: in "Please close ViewAction" the word
    // looked up is "close".
    return GetCommandObject(proc, words.size() > 1 ? words[1] : words[0], std::move(arguments), root);
}

Shared<ICommand> Action::GetCommandObject(Procedure& proc, const std::string& word, ICommand::Input arguments,
                                          Procedure& root) const {
    const Shared<ICommand> command = GetEmptyCommandObject(word);
    if (!command) return nullptr;
    // Comes before the setters, so that a factory may hand out the same object again without its
    // old error or steps.
    command->Reset();
    command->SetProcedure(proc);
    command->SetRootProcedure(root);
    command->SetFunction(word);
    command->SetInput(std::move(arguments));
    return command;
}

// --- Events ------------------------------------------------------------------------------------------------

bool Action::OnEvent(const UIEvent& event) {
    // CmdWaitEvent posts WaitEvent events under the very name it waits for; if those counted too,
    // it would end its own wait.
    if (event.type == UIEventType::ViewGraph) eventCounts.set(event.name, GetEventCount(event.name) + 1);
    return false;
}

}  // namespace Wrenkit::UI::Action
