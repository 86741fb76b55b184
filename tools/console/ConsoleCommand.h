#pragma once

#include <initializer_list>
#include <optional>
#include <string>
#include <string_view>

#include "engine/base/List.h"
#include "engine/base/Text.h"

namespace QProject {

/// What the developer typed: the command first, then its arguments.
using ConsoleWords = engine::List<std::string>;

// Three ways to read an argument as a number. All of them throw when the line is too short.

/// A word that is no number counts as the fallback.
inline int Lenient(const ConsoleWords& words, int place, int fallback = 0) {
    return engine::parseOr(words[place], fallback);
}
/// Such a word throws.
inline int Strict(const ConsoleWords& words, int place) {
    return engine::parse<int>(words[place]);
}
/// Such a word gives none.
template <class Number = int>
std::optional<Number> Required(const ConsoleWords& words, int place) {
    Number value{};
    return engine::tryParse(words[place], value) ? std::optional(value) : std::nullopt;
}

/// A word of the developer console. It answers what the console replies.
struct ConsoleCommand {
    std::string_view word;
    std::string (*run)(const ConsoleWords& words);

    static const ConsoleCommand* find(std::string_view word);
    static const engine::List<ConsoleCommand>& all();
};

/// Adds the commands of one family, beside their code:
///
///     static const RegisterCommands kMoney = {{"-addcash", AddCash}, {"-addgold", AddGold}};
class RegisterCommands {
public:
    RegisterCommands(std::initializer_list<ConsoleCommand> commands);
};

}  // namespace QProject
