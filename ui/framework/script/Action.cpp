#include "ui/framework/script/Action.h"

#include <algorithm>

#include "engine/base/Log.h"
#include "engine/session/Session.h"
#include "ui/framework/EventManager.h"

namespace Wrenkit::UI::Action {

using engine::Shared;

Action& Action::GetInstance() {
    return engine::sessionState<Action>();
}

Action::Action() {
    RegisterCommandFactory(Shared<CommandFactory>::make());
    EventManager::GetInstance().RegisterEventReceiver(*this);
}

// --- Running -----------------------------------------------------------------------------------------------

Shared<Procedure> Action::RunAction(std::string_view name, engine::List<std::string> codes) {
    return listMainProc.add(Shared<Procedure>::make(std::string(name), std::move(codes)));
}

void Action::UpdateAction() {
    const engine::List<Shared<Procedure>> running = listMainProc;  // one that begins meanwhile waits
    for (const Shared<Procedure>& proc : running) Run(*proc);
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

Command Action::GetCommand(std::string_view word) const {
    for (const Shared<ICommandFactory>& factory : listCommandFactory) {
        if (const Command command = factory->GetCommand(word)) return command;
    }
    return nullptr;
}

// --- Events ------------------------------------------------------------------------------------------------

bool Action::OnEvent(const UIEvent& event) {
    if (event.type == UIEventType::ViewGraph) eventCounts.set(event.name, GetEventCount(event.name) + 1);
    return false;
}

}  // namespace Wrenkit::UI::Action
