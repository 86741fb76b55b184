#pragma once

#include <string>
#include <string_view>

#include "engine/base/OrderedMap.h"
#include "ui/framework/script/CommandLine.h"

namespace Wrenkit::UI::Action {

/// Knows commands by their words.
class ICommandFactory {
public:
    virtual ~ICommandFactory() = default;
    virtual Command GetCommand(std::string_view word) const = 0;  ///< null when it has none
};

/// The commands that every script can use; more can be added.
class CommandFactory : public ICommandFactory {
public:
    CommandFactory();

    Command GetCommand(std::string_view word) const override;
    void AddCommand(const std::string& word, Command command) { codeToCommand.set(word, command); }

private:
    engine::OrderedMap<std::string, Command> codeToCommand;
};

/// Makes a command of a function that does everything at once: `AtOnce<CmdGoto>`.
template <void (*kFunction)(const CommandLine& line)>
Execution AtOnce(CommandLine line) {
    kFunction(line);
    co_return;
}

}  // namespace Wrenkit::UI::Action
