#pragma once

#include <string>
#include <string_view>

#include "engine/base/OrderedMap.h"
#include "engine/base/Shared.h"
#include "ui/framework/script/ScriptValue.h"

namespace Wrenkit::UI::Action {

class Procedure;

/// What a line of a script asks for. Before it runs, the script calls `Reset` and the four setters, so one
/// object may serve many lines, but only one at a time.
class ICommand {
public:
    using Input = engine::OrderedMap<std::string, std::string>;

    virtual ~ICommand() = default;
    virtual const std::string& GetCommandName() const = 0;
    virtual bool Execute() = 0;        ///< false: not done yet, it is called again with the next step
    virtual bool IsError() const = 0;  ///< asked when it is done: the script fails
    virtual void Reset() = 0;
    virtual void SetProcedure(Procedure& running) = 0;      ///< what runs the line
    virtual void SetRootProcedure(Procedure& root) = 0;     ///< the outermost run around it
    virtual void SetFunction(const std::string& word) = 0;  ///< the command's word in the line
    virtual void SetInput(Input arguments) = 0;
    virtual ScriptValue GetReturnValue() const = 0;  ///< what it has computed, if it computes anything
};

/// Knows commands by their words.
class ICommandFactory {
public:
    virtual ~ICommandFactory() = default;
    virtual engine::Shared<ICommand> GetCommand(std::string_view word) const = 0;  ///< or none
};

}  // namespace Wrenkit::UI::Action
