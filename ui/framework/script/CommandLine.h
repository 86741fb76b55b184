#pragma once

#include <string>
#include <string_view>

#include "engine/base/OrderedMap.h"
#include "ui/framework/ViewLayerType.h"
#include "ui/framework/script/Execution.h"
#include "ui/framework/script/Procedure.h"

namespace Wrenkit::UI::Action {

struct CommandLine;

/// What a command does, in one step or in several.
using Command = Execution (*)(CommandLine line);

/// A line that asks for a command: "ViewAction|target=Main;action=Pop". A word may stand before the
/// command's, for people: "Close ViewAction|...".
struct CommandLine {
    CommandLine(std::string_view line, Procedure& runner);

    Procedure& proc;       ///< what runs the line
    std::string function;  ///< the command's word
    engine::OrderedMap<std::string, std::string> input;

    Command GetCommand() const;  ///< null when there is none of that word

    std::string Written(std::string_view argument) const { return input.get(argument); }  ///< or empty
    std::string Text(std::string_view argument) const;     ///< without its escapes
    int Number(std::string_view argument) const;           ///< throws when it is missing or no number
    ViewLayerType Layer(std::string_view argument) const;  ///< `Main` unless it names another
};

}  // namespace Wrenkit::UI::Action
