#pragma once

#include <string>
#include <string_view>

#include "engine/base/OrderedMap.h"
#include "ui/framework/script/ICommand.h"

namespace Wrenkit::UI::Action {

/// The commands that every script can use; more can be added. Each line gets an object of its own, so any
/// number of scripts may wait in the same command.
class CommandFactory : public ICommandFactory {
public:
    using Maker = engine::Shared<ICommand> (*)();

    CommandFactory();

    engine::Shared<ICommand> GetCommand(std::string_view word) const override;
    /// Takes the place of an older one: `AddCommand("Goto", NewCommand<AtOnce<CmdGoto>>)`.
    void AddCommand(const std::string& word, Maker command) { codeToCommand.set(word, command); }

private:
    engine::OrderedMap<std::string, Maker> codeToCommand;
};

template <class Kind>
engine::Shared<ICommand> NewCommand() {
    return engine::Shared<Kind>::make();
}

}  // namespace Wrenkit::UI::Action
