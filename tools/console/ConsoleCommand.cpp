/*
 * Keeps the one list of console commands, which RegisterCommands objects fill and the console
 * searches by word.
 */
#include "tools/console/ConsoleCommand.h"

namespace QProject {

namespace {

engine::List<ConsoleCommand>& AllCommands() {
    // A local static is built on first use, so registering objects in other source files can add
    // to it in whatever order they are constructed.
    static engine::List<ConsoleCommand> commands;  // filled before the program starts, then only read
    return commands;
}

}  // namespace

const ConsoleCommand* ConsoleCommand::find(std::string_view word) {
    return AllCommands().find([word](const ConsoleCommand& command) { return command.word == word; });
}

const engine::List<ConsoleCommand>& ConsoleCommand::all() {
    return AllCommands();
}

// The list keeps views of the words, not their characters, so a registered word must live as long
// as the program, as a literal does.
RegisterCommands::RegisterCommands(std::initializer_list<ConsoleCommand> commands) {
    for (const ConsoleCommand& command : commands) AllCommands().add(command);
}

}  // namespace QProject
