/*
 * Splits a line at '|' into the command's word and its arguments, which stay as written until one
 * of the readers converts them. The runner is kept by reference and must outlive the line.
 */
#include "ui/framework/script/CommandLine.h"

#include "engine/base/Text.h"
#include "ui/framework/script/Action.h"

namespace Wrenkit::UI::Action {

using engine::List;

CommandLine::CommandLine(std::string_view line, Procedure& runner) : proc(runner) {
    const List<std::string> parts = engine::split(line, '|');
    const List<std::string> words = engine::split(parts[0], ' ');
    function = words.size() > 1 ? words[1] : words[0];
    // Without '|' there are no arguments, and input stays empty.
    if (parts.size() < 2) return;
    for (const std::string& item : engine::split(parts[1], ';', engine::EmptyPieces::Drop)) {
        const List<std::string> sides = engine::split(item, '=');
        // Items without exactly one '=' are dropped silently.
        if (sides.size() == 2) input.set(sides[0], sides[1]);
    }
}

Command CommandLine::GetCommand() const {
    return Action::GetInstance().GetCommand(function);
}

std::string CommandLine::Text(std::string_view argument) const {
    return DecodeString(Written(argument));
}

int CommandLine::Number(std::string_view argument) const {
    return engine::parse<int>(Written(argument));
}

ViewLayerType CommandLine::Layer(std::string_view argument) const {
    return GetLayerTypeByString(Written(argument));
}

}  // namespace Wrenkit::UI::Action
