#pragma once

#include <initializer_list>
#include <string>
#include <string_view>

#include "engine/base/List.h"

namespace QProject {

/// What the developer typed: the command first, then its arguments.
using ConsoleWords = engine::List<std::string>;

/// A word of the developer console. It answers what the console replies.
struct ConsoleCommand {
    std::string_view word;
    std::string (*run)(const ConsoleWords& words);

    static const ConsoleCommand* find(std::string_view word);
};

/// Adds the commands of one family, beside their code:
///
///     static const RegisterCommands kMoney = {{"-addcash", AddCash}, {"-addgold", AddGold}};
class RegisterCommands {
public:
    RegisterCommands(std::initializer_list<ConsoleCommand> commands);
};

}  // namespace QProject
