#include "battle/bot/PlayerAutoPlay.h"
#include "core/definitions/CountryUseLanguages.h"
#include "core/system/QSystem.h"
#include "data/UserData.h"
#include "engine/base/Format.h"
#include "engine/base/Text.h"
#include "engine/object/ClassInfo.h"
#include "tools/console/ConsoleCommand.h"

namespace QProject {

namespace {

/// "on" or "off"
std::string AutoPlayClick(const ConsoleWords& words) {
    const bool isOn = words[1] == "on";
    if (!isOn && words[1] != "off") return {};
    const std::shared_ptr<PlayerAutoPlay>& bot = PlayerAutoPlay::ofMainPlayer();
    bot->isAutoProcessMission = bot->isAutoPlayBattle = isOn;
    PlayerAutoPlay::CheckNewAction();
    return isOn ? "Auto-play is : ON" : "Auto-play is : OFF";
}

std::string ChangeLanguage(int language) {
    QSystem& system = *QSystem::instance();
    system.ChangeLang(language);
    return "Change lang " + system.userData.countryCode + " success!";
}

std::string ChooseLanguage(const ConsoleWords& words) {
    std::int64_t language = 0;
    if (!enumOf<CountryUseLanguages>().read(words[1], language)) return "Not found lang " + words[1] + "!";
    return ChangeLanguage(int(language));
}

std::string NextLanguage(const ConsoleWords&) {
    const int next = QSystem::instance()->userData.langUse + 1;
    return ChangeLanguage(next > int(CountryUseLanguages::TUR) ? int(CountryUseLanguages::US) : next);
}

/// "-id 12 -lv 3" in any order
std::string ResetGun(const ConsoleWords& words) {
    int gun = 0, level = 0;
    for (int i = 1; i + 1 < words.size(); i += 2) {
        if (words[i] == "-id") gun = parseOr(words[i + 1], 0);
        if (words[i] == "-lv") level = parseOr(words[i + 1], 0);
    }
    if (gun <= 0 || level <= 0) return "Fail! Reset level gun wrong params!";
    QSystem& system = *QSystem::instance();
    int* owned = system.userData.Inventory().find(gun);
    if (!owned) return format("GunId {0} not found in inventory", gun);
    *owned = system.userData.GunLevel() = level;
    system.SaveGameLocal();
    return format("Reset GunId {0} level {1}", gun, level);
}

const RegisterCommands kGameCommands = {
    {"-autoplay", AutoPlayClick}, {"-lang", ChooseLanguage}, {"-nextlang", NextLanguage}, {"-gun", ResetGun}};

}  // namespace

}  // namespace QProject
