#pragma once

#include <string>
#include <string_view>

#include "engine/base/List.h"
#include "engine/base/OrderedMap.h"
#include "engine/base/Shared.h"
#include "ui/framework/UIEvent.h"
#include "ui/framework/script/CommandFactory.h"
#include "ui/framework/script/Procedure.h"

namespace Wrenkit::UI::Action {

/// Runs the small scripts with which authored data drives the screens. A script is a list of lines:
///
///     WaitEvent|eventName=ShopClosed
///     gold =
///     {
///     ReadSession|sessionName=gold;castType=Number
///     }
///     ViewAction|target=Main;action=Push;view=UI/Reward/Reward
class Action : public IEventReceiver {
public:
    static Action& GetInstance();
    Action();

    // The lines between which a block stands.
    std::string CodeBegin = "{";
    std::string CodeEnd = "}";

    /// Begins with the next update. The answer tells how it went.
    engine::Shared<Procedure> RunAction(std::string_view name, engine::List<std::string> codes);
    void UpdateAction();  ///< once per frame
    bool IsRun() const { return !listMainProc.empty(); }

    /// Whether the screens stand still while a script runs. They never do while one waits for an answer.
    bool IsBlockEvent() const;
    void BlockEvent(bool block) { isBlockEvent = block; }

    // The factories are asked in this order; the first is the standard one.
    void RegisterCommandFactory(const engine::Shared<ICommandFactory>& factory);
    void UnRegisterCommandFactory(const engine::Shared<ICommandFactory>& factory);
    engine::Shared<CommandFactory> GetCommandFactory() const;                     ///< to add commands to
    engine::Shared<ICommand> GetEmptyCommandObject(std::string_view word) const;  ///< or none

    /// What a line asks for, ready to run; none when it is no command. A word for people may stand before the
    /// command's: "Close ViewAction|target=Main;action=Pop".
    engine::Shared<ICommand> GetCommand(Procedure& proc, std::string_view line, Procedure& root) const;
    engine::Shared<ICommand> GetCommandObject(Procedure& proc, const std::string& word,
                                              ICommand::Input arguments, Procedure& root) const;

    /// How often scripts have posted the event of that name.
    int GetEventCount(std::string_view eventName) const { return eventCounts.get(eventName); }
    bool OnEvent(const UIEvent& event) override;

private:
    void Run(Procedure& proc);

    engine::List<engine::Shared<ICommandFactory>> listCommandFactory;
    engine::List<engine::Shared<Procedure>> listMainProc;
    engine::OrderedMap<std::string, int> eventCounts;
    bool isBlockEvent = true;
};

}  // namespace Wrenkit::UI::Action
