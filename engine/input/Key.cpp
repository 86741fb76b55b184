/*
 * Turns a key's name into a Key. Single letters and digits and F1 to F12 are worked out as offsets
 * into the enum, so these must stay in unbroken runs there; other names go through a table.
 */
#include "engine/input/Key.h"

#include "engine/base/Text.h"

namespace engine {

namespace {

// Names must match exactly, case included. Several may lead to one key, as both Shift keys do.
constexpr struct {
    std::string_view name;
    Key key;
} kNames[] = {
    {"Escape", Key::Escape},
    {"AC Back", Key::Escape},
    {"Return", Key::Enter},
    {"Keypad Enter", Key::KeypadEnter},
    {"Space", Key::Space},
    {"Tab", Key::Tab},
    {"Backspace", Key::Backspace},
    {"Delete", Key::Delete},
    {"Insert", Key::Insert},
    {"Home", Key::Home},
    {"End", Key::End},
    {"PageUp", Key::PageUp},
    {"PageDown", Key::PageDown},
    {"Left", Key::Left},
    {"Right", Key::Right},
    {"Up", Key::Up},
    {"Down", Key::Down},
    {"Left Shift", Key::Shift},
    {"Right Shift", Key::Shift},
    {"Left Ctrl", Key::Control},
    {"Right Ctrl", Key::Control},
    {"Left Alt", Key::Alt},
    {"Right Alt", Key::Alt},
    {"Pause", Key::Pause},
    {"Menu", Key::Menu},
    {"Application", Key::Menu},
    {"-", Key::Minus},
    {"=", Key::Equals},
    {"`", Key::BackQuote},
};

}  // namespace

Key keyNamed(std::string_view name) {
    if (name.size() == 1) {
        const char sign = name[0];
        if (sign >= '0' && sign <= '9') return Key(int(Key::Digit0) + (sign - '0'));
        if (sign >= 'A' && sign <= 'Z') return Key(int(Key::A) + (sign - 'A'));
        if (sign >= 'a' && sign <= 'z') return Key(int(Key::A) + (sign - 'a'));
    }
    // A lone F has already returned as the letter. F5 parses to 5 and gives F1 + 4; F13 is out of
    // range, finds no entry and ends as Unknown.
    int number = 0;
    if (name.starts_with("F") && tryParse(name.substr(1), number) && number >= 1 && number <= 12) {
        return Key(int(Key::F1) + number - 1);
    }
    for (const auto& entry : kNames) {
        if (entry.name == name) return entry.key;
    }
    return Key::Unknown;
}

}  // namespace engine
