/*
 * Loads the texts of the current language and looks them up by key. A new Language in the context
 * runs SetCurLang, which reads either a Localization asset into loc or one column of a
 * tab-separated table into table, as UsePO says. Only a successful read changes the language and
 * reaches the observers. Further tables are remembered by path and added again after the main
 * table is rebuilt for another language. GetText uses loc once there is one, and gives back the
 * key when it finds no text.
 */
#include "ui/framework/LocalizationSystem.h"

#include "engine/assets/Assets.h"
#include "engine/assets/TextAsset.h"
#include "engine/base/Files.h"
#include "engine/base/Text.h"
#include "engine/object/ValueTypes.h"
#include "ui/framework/ResourceSystem.h"
#include "ui/framework/context/SystemProperties.h"
#include "ui/framework/tables/ConfigGame.h"
#include "ui/framework/tables/Localization.h"
#include "ui/framework/tables/TabTokenizer.h"

namespace Wrenkit {

using namespace engine;

namespace {

/// The texts are UTF-16, low byte first, with or without a mark.
std::string TextOf(const TextAsset& asset) {
    constexpr std::string_view kMark = "\xFF\xFE";
    const std::string bytes(asset.bytes().begin(), asset.bytes().end());
    // decodeText gets bytes that begin with the mark either way; it is put in front only where the
    // file has none.
    return decodeText(bytes.starts_with(kMark) ? bytes : std::string(kMark) + bytes);
}

/// These rows frame each table, so that further ones bring them again.
bool FramesTable(std::string_view key) {
    return key.empty() || key == "KEY" || key == "EndOfFile";
}

}  // namespace

void LocalizationSystem::Setup() {
    // Comes before the subscription, because a change of the language loads its texts through rs.
    rs = ResourceSystem::Instance();
    SystemProperties::Get().Language.Subscribe(this,
                                               [this](const std::string& language) { SetCurLang(language); });
}

void LocalizationSystem::SetCurLang(const std::string& language) {
    if (language.empty() || language == _Lang) return;
    const bool isLoaded = ConfigGame::Instance()->UsePO ? LoadTableAsset(language) : LoadTextTable(language);
    // After a failed load the old language and its texts stay in use, and no observer is told.
    if (!isLoaded) return;
    // Set before the event is raised, so that an observer who asks CurLang gets the new language.
    _Lang = language;
    subjectLang.raise(language);
}

/// Game and tests may run without the resource system; what ships is then all there is.
template <class Kind>
Handle<Kind> LocalizationSystem::Load(const std::string& path) const {
    return rs ? rs->Load<Kind>(path) : load<Kind>(path);
}

EventToken LocalizationSystem::Subscribe(Observer observer) {
    // The argument is empty as long as no language was loaded. The call must come before observer
    // is moved away.
    observer(_Lang);
    return subjectLang.add(std::move(observer));
}

std::string LocalizationSystem::WithLineBreaks(std::string_view text) {
    return replaceAll(text, "\\n", "\n");
}

// --- One asset for each language --------------------------------------------------------------------------

bool LocalizationSystem::LoadTableAsset(const std::string& language) {
    const auto found = Load<Localization>(ConfigGame::Instance()->LanguageResPath + "/" + language);
    if (found) loc = found;
    return bool(found);
}

std::string LocalizationSystem::GetText(const std::string& key, std::string_view context) const {
    if (key.empty()) return {};
    if (!loc) return table.texts.get(key, key);
    const Localization::Rows* group = loc->Group_Key.find(key);
    if (!group) return key;
    const LocalizationData* row =
        group->find([&](const LocalizationData& text) { return text.Context.ends_with(context); });
    return row && !row->Values.empty() ? row->Values.first() : key;
}

// --- One table for all languages --------------------------------------------------------------------------

bool LocalizationSystem::LoadTextTable(const std::string& language) {
    const std::string path = ConfigGame::Instance()->LanguageResPath + "/texts";
    const auto asset = Load<TextAsset>(path);
    if (!asset) {
        log::error("There are no texts at " + path + ".");
        return false;
    }
    const std::string text = TextOf(*asset);
    // Built aside, so that a missing language leaves the table in use as it was.
    TextTable fresh;
    fresh.langs = split(splitLines(text).first(), '\t');
    fresh.langIndex = fresh.langs.indexOf(language);
    if (fresh.langIndex < 0) {
        log::error("There are no texts in the language " + language + ".");
        return false;
    }
    fresh.Add(text, TextTable::Kind::Main);
    table = std::move(fresh);
    // Has to follow the move, because AddFurther writes into table. A text of the main table thus
    // wins over a further one with the same key.
    for (const std::string& further : bundleTextPaths) ReLoadCDNTexts(further);
    _isReady = true;
    return true;
}

/// As many cells as there are columns make a row, whatever the lines are.
void LocalizationSystem::TextTable::Add(std::string_view text, Kind kind) {
    TabTokenizer cells(text);
    List<std::string> row;
    // With the columns KEY, en, de and langIndex 2, the cells HELLO, Hi, Hallo store "Hallo" under
    // HELLO. Cells left at the end that don't fill a row are dropped.
    while (std::optional<std::string> cell = cells.Next()) {
        row.add(WithLineBreaks(*cell));
        if (row.size() < langs.size()) continue;
        const std::string& key = row.first();
        // The first text of a key stays; a later one is only logged.
        if (!texts.contains(key)) {
            texts.add(key, row[langIndex]);
        } else if (kind == Kind::Main || !FramesTable(key)) {
            log::error("Dup: " + key);
        }
        row.clear();
    }
}

bool LocalizationSystem::LoadCDNTexts(const std::string& path, Handle<TextAsset> asset) {
    if (bundleTextPaths.contains(path)) return true;
    // Noted before reading, so that a table that fails now is still tried when the next main table
    // is loaded.
    bundleTextPaths.add(path);
    return asset ? AddFurther(asset, path) : ReLoadCDNTexts(path);
}

bool LocalizationSystem::ReLoadCDNTexts(const std::string& path) {
    const auto asset = Load<TextAsset>(path);
    return asset && AddFurther(asset, path);
}

bool LocalizationSystem::AddFurther(Handle<TextAsset> asset, const std::string& path) {
    // Without columns, Add could not tell where a row ends.
    if (table.langs.empty()) {
        log::error("The texts of " + path + " wait for a language.");
        return false;
    }
    table.Add(TextOf(*asset), TextTable::Kind::Further);
    return true;
}

// --- Short ways -------------------------------------------------------------------------------------------

std::string LOC::GetText(const std::string& key) {
    const Handle<LocalizationSystem> system = LocalizationSystem::Instance();
    return system ? system->GetText(key) : key;
}

bool LOC::LoadCDNTexts(const std::string& path, Handle<TextAsset> asset) {
    const Handle<LocalizationSystem> system = LocalizationSystem::Instance();
    return system && system->LoadCDNTexts(path, asset);
}

}  // namespace Wrenkit
