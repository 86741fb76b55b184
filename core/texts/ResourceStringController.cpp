/*
 * Loads the text table of the chosen language and looks texts up in it by number. A load reads the
 * shipped bundle first and then, if the server delivers one, a downloaded bundle; both write to
 * the same slot of the ConfigManager, so the later table replaces the earlier. Lookups are static
 * and read that slot directly, while the Loaded flag tells others when to begin.
 */
#include "core/texts/ResourceStringController.h"

#include "config/ConfigLoader.h"
#include "config/ConfigManager.h"
#include "config/texts/ConfigResourceString.h"
#include "core/system/QSystem.h"
#include "data/PlayerPrefs.h"
#include "data/UserData.h"
#include "engine/assets/Assets.h"
#include "engine/assets/Bundles.h"
#include "engine/base/Format.h"
#include "engine/base/Log.h"
#include "engine/base/Text.h"
#include "engine/object/Describe.h"
#include "engine/session/Session.h"
#include "net/bundles/DownloadManager.h"

namespace QProject {

DESCRIBE_ENUM(Language, None, English, German, Russian, French, Italian, Japanese, TraditionalChinese,
              SimplifiedChinese, Spanish, Thai, Korean, Vietnamese, BrazilianPortuguese, Turkish, Indonesian);
DESCRIBE(ResourceStringController, Component) {}

namespace {

struct Statics {
    Handle<ResourceStringController> instance;
};

constexpr const char* kSlot = "ConfigResourceString";

/// The ending of a language's table.
const char* SuffixOf(Language language) {
    // In the order of the Language values, which serve as the index: Korean is 11 and gives "KR".
    // A new language needs its ending at the matching place.
    static constexpr const char* kSuffixes[] = {"",    "EN", "DE", "RU", "FR", "IT", "JP", "TCN",
                                                "SCN", "ES", "TH", "KR", "VN", "BR", "TR", "ID"};
    const auto index = static_cast<std::size_t>(language);
    // A negative value turns into a huge index in the cast, so it gets "EN" as well.
    return index < std::size(kSuffixes) ? kSuffixes[index] : "EN";
}

/// English for a language that has no table.
void ReadTable(Handle<Bundle> bundle, Language language) {
    const auto nameOf = [](Language of) { return format("ConfigResourceString_{0}", SuffixOf(of)); };
    const bool hasOwn = bundle->contains(nameOf(language));
    HeldTable table;
    ConfigLoader::LoadConfigDirect(table, "ConfigResourceString", bundle,
                                   nameOf(hasOwn ? language : Language::English));
    // If reading fails, the slot keeps the table it had, so a bad download doesn't wipe out the
    // shipped texts.
    if (table) ConfigManager::instance().Store(kSlot, table);
    // The bundle is closed here in every case; callers must not use their handle afterwards.
    bundles().close(bundle);
}

}  // namespace

Handle<ResourceStringController> ResourceStringController::Instance() {
    return sessionState<Statics>().instance;
}

void ResourceStringController::created() {
    sessionState<Statics>().instance = this;
}

void ResourceStringController::SetLanguage(Language language) {
    _language = language;
    // The choice goes into the player's data only if the system exists already; the preference
    // below is written regardless.
    if (const Handle<QSystem> system = QSystem::instance()) system->userData.langUse = int(language);
    PlayerPrefs::SetInt("langUse2", int(language));
}

void ResourceStringController::LoadBundleData() {
    load.stop();
    load = start(DoLoadBundleData());
}

Routine ResourceStringController::DoLoadBundleData() {
    Loaded = false;
    co_await nextFrame();
    if (const Handle<Bundle> shipped = bundles().openFile(shippedFolder() + "/" + BUNDLE)) {
        ReadTable(shipped, _language);
    } else {
        log::error(format("The texts are missing: {0}", BUNDLE));
    }
    // Set even if the shipped bundle was missing. Otherwise whoever waits for the flag would wait
    // for the download too, or forever if none comes.
    Loaded = true;

    // A newer copy may arrive from the server; it then serves for the rest of the run.
    co_await DownloadManager::WaitDownload(BUNDLE);
    const Handle<Bundle> download = DownloadManager::GetWWW(BUNDLE);
    if (!download) co_return;
    // Loaded stays on during this exchange, so lookups go on, and texts fetched earlier aren't
    // renewed here.
    ReadTable(download, _language);
    log::info("## RESOURCE STRING LOADED/DOWNLOADED!");
}

namespace {

/// Empty when there is no text under the number.
std::string FindText(int id) {
    const auto table = ConfigManager::instance().Held<ConfigResourceString>(kSlot);
    const Shared<ResourceStringRecord> row = table ? table->GetConfigByID(id) : nullptr;
    // The table holds a line break as a backslash and an "n"; the label needs the real character.
    return row ? replaceAll(row->Val, "\\n", "\n") : std::string();
}

bool HasTable() {
    return bool(ConfigManager::instance().Held<ConfigResourceString>(kSlot));
}

}  // namespace

std::string ResourceStringController::GetLocalizedString(int id, const std::string& fallback) {
    const std::string text = FindText(id);
    // A row whose text is empty is treated like a missing row.
    return text.empty() ? fallback : text;
}

std::string ResourceStringController::GetLocalizedString(const std::string& id, const std::string& fallback) {
    // The fallback serves only while there is no table. With one, an id that isn't a number or has
    // no text comes back as it is, so callers can pass ready text through here.
    if (!HasTable()) return fallback;
    int number;
    const std::string text = tryParse(id, number) ? FindText(number) : std::string();
    return text.empty() ? id : text;
}

}  // namespace QProject
