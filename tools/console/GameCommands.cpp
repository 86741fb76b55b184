/*
 * Console commands that hand over to FastPlay for automatic play, the language and the level of a
 * gun.
 */
#include "tools/FastPlay.h"
#include "tools/console/ConsoleCommand.h"

namespace QProject {

namespace {

std::string AutoPlay(const ConsoleWords& words) {
    // Any word but on or off gets an empty reply without reaching FastPlay.
    return words[1] == "on" || words[1] == "off" ? FastPlay::AutoPlayClick(words[1] == "on") : "";
}

/// "-id 12 -lv 3" in any order
std::string ResetGun(const ConsoleWords& words) {
    int gun = 0, level = 0;
    // Walks in pairs of flag and value. The bound i + 1 keeps a last flag without its value from
    // being read: "-gun -id 12 -lv" leaves level at 0 and fails below.
    for (int i = 1; i + 1 < words.size(); i += 2) {
        if (words[i] == "-id") gun = Lenient(words, i + 1);
        if (words[i] == "-lv") level = Lenient(words, i + 1);
    }
    return gun > 0 && level > 0 ? FastPlay::ResetGunId(gun, level) : "Fail! Reset level gun wrong params!";
}

const RegisterCommands kGameCommands = {
    {"-autoplay", AutoPlay},
    {"-lang", [](const ConsoleWords& words) { return FastPlay::ChangeLanguage(words[1]); }},
    {"-nextlang", [](const ConsoleWords&) { return FastPlay::ChangeLanguage(""); }},
    {"-gun", ResetGun}};

}  // namespace

}  // namespace QProject
