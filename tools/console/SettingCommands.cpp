// Clocks, the network, stored settings, and the language.

#include "core/system/QSystem.h"
#include "data/PlayerPrefs.h"
#include "data/PlayerPrefsEntry.h"
#include "engine/base/Format.h"
#include "engine/device/Device.h"
#include "meta/offers/ServerConfigManager.h"
#include "net/RealTimeController.h"
#include "services/ServiceSettings.h"
#include "tools/FastPlay.h"
#include "tools/console/ConsoleCommand.h"

namespace QProject {

namespace {

/// Moves the trusted clock by so many seconds; 0 takes all moves back.
std::string MoveClock(const ConsoleWords& words) {
    const Handle<RealTimeController> trusted = RealTimeController::Instance();
    if (const auto offset = Required<std::int64_t>(words, 1)) trusted->SetCheatTime(*offset);
    return format(" Current Cheat {0} | Timestamp Cheat {1}", trusted->GetCheatTime(),
                  trusted->RealTimestampSec());
}

/// The device's own time counts always, so there is nothing to switch.
std::string UseLocalTime(const ConsoleWords&) {
    return "Using Local Time! ";
}

/// A stored text that is "1" for yes.
std::string StoreChoice(const ConsoleWords& words, std::string_view key, const char* yes, const char* no) {
    if (words.size() < 2) return {};
    PlayerPrefs::SetString(key, words[1]);
    return words[1] == "1" ? yes : no;
}
std::string UseDeviceTime(const ConsoleWords& words) {
    return StoreChoice(words, ServerConfigManager::PREF_USE_DEVICE_TIME, "Used device time - plz restart",
                       "Used server time - plz restart");
}
std::string UseFakeNetwork(const ConsoleWords& words) {
    return StoreChoice(words, "usefakeNetwork", "Used fake network - plz restart",
                       "Used device network - plz restart");
}
std::string SetFakeNetwork(const ConsoleWords& words) {
    return StoreChoice(words, "fakeNetworkState", "Net available!", "Net not available!");
}

/// "f", "s" or "i", and the key of a real, a text or a whole number.
std::string TellSetting(const ConsoleWords& words) {
    const std::string &kind = words[1], &key = words[2];
    if (!PlayerPrefs::HasKey(key)) return "Don't have key " + key;
    if (kind == "f") return toText(PlayerPrefs::GetFloat(key));
    if (kind == "s") return PlayerPrefs::GetString(key);
    return kind == "i" ? toText(PlayerPrefs::GetInt(key)) : "";
}

/// A key and its new value. The setting stays a number or a text.
std::string StoreSetting(const ConsoleWords& words) {
    const std::string &key = words[1], &value = words[2];
    if (!PlayerPrefs::HasKey(key)) return "Don't have key " + key;
    PlayerPrefsEntry setting(key);
    if (setting.Type() == PlayerPrefsEntry::ValueType::String) {
        setting.SetValue(value);
    } else if (setting.Type() == PlayerPrefsEntry::ValueType::Integer) {
        setting.SetValue(Strict(words, 2));
    } else {
        setting.SetValue(parse<float>(value));
    }
    setting.SaveChanges();
    return key + " = " + value;
}

std::string MailSupport(const ConsoleWords&) {
    device().open(format("mailto:{0}?body=MailID:{1}", ServiceSettings::Get().supportMail,
                         QSystem::instance()->Get3rdId()));
    return {};
}

std::string AutoPlay(const ConsoleWords& words) {
    return words[1] == "on" || words[1] == "off" ? FastPlay::AutoPlayClick(words[1] == "on") : "";
}

const RegisterCommands kSettingCommands = {
    {"-time", MoveClock},
    {"-lct", UseLocalTime},
    {"-devicetime", UseDeviceTime},
    {"-usefakenet", UseFakeNetwork},
    {"-fakenetstate", SetFakeNetwork},
    {"-getpref", TellSetting},
    {"-setpref", StoreSetting},
    {"-aflid", MailSupport},
    {"-autoplay", AutoPlay},
    {"-lang", [](const ConsoleWords& words) { return FastPlay::ChangeLanguage(words[1]); }},
    {"-nextlang", [](const ConsoleWords&) { return FastPlay::ChangeLanguage(""); }}};

}  // namespace

}  // namespace QProject
