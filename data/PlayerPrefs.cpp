/*
 * Passes the game's reads and writes on to the settings, and remembers under which names each kind
 * of value was written. The names live in three lists for the session, are read from the store on
 * first use, and get there again only through SaveListKeys. Call that before Save if the lists are
 * to reach the device along with the values. The export walks through these lists, so it contains
 * just the keys that were written by the setters here.
 */
#include "data/PlayerPrefs.h"

#include <pugixml.hpp>
#include <sstream>

#include "data/Stored.h"
#include "engine/base/Files.h"
#include "engine/base/Format.h"
#include "engine/base/Json.h"
#include "engine/base/Log.h"
#include "engine/base/Text.h"
#include "engine/session/Session.h"
#include "engine/settings/Settings.h"

namespace QProject {

namespace {

/// Names of the keys written with one kind of value; read from the store on first use.
class KeyList {
public:
    explicit KeyList(std::string_view storeKey) : storeKey(storeKey) {}

    const OrderedSet<std::string>& Names() { return Loaded(); }
    /// Both answer whether that changed anything.
    bool Add(std::string_view name) { return !Loaded().contains(name) && Loaded().add(std::string(name)); }
    bool Remove(std::string_view name) { return Loaded().remove(name); }

    // Writes to the settings directly. Through SetString, the list's own key would become one of
    // the listed names.
    void Store() {
        Json list = Json::array();
        for (const std::string& name : Loaded()) list.add(name);
        settings().setText(storeKey, list.write());
    }

private:
    OrderedSet<std::string>& Loaded() {
        if (isLoaded) return names;
        // Set before reading, so a list that is empty or doesn't read is tried, and warned about,
        // only once in a session.
        isLoaded = true;
        const std::string text = settings().text(storeKey);
        const Json list = Json::tryParse(text);
        // An empty text is the normal case of a list that was never stored, and gives no warning.
        if (!text.empty() && !list.isArray() && !list.isNull()) {
            log::warning(format("The stored list {0} doesn't read; it begins anew.", storeKey));
        }
        for (const Json& name : list.elements()) {
            // Entries of another kind are dropped, and the rest of the list is still used.
            if (name.isText()) names.add(name.asText());
        }
        return names;
    }

    std::string_view storeKey;
    OrderedSet<std::string> names;
    bool isLoaded = false;
};

// One flag serves all three lists: a change to any of them makes SaveListKeys write them all.
struct KeyLists {
    KeyList texts{"list_keys_player_prefs_string"};
    KeyList integers{"list_keys_player_prefs_int"};
    KeyList floats{"list_keys_player_prefs_float"};
    bool isModified = false;
};

KeyLists& Keys() {
    return sessionState<KeyLists>();
}

}  // namespace

bool PlayerPrefs::HasKey(std::string_view key) {
    return settings().has(key);
}

std::string PlayerPrefs::GetString(std::string_view key, std::string defaultValue) {
    return settings().text(key, std::move(defaultValue));
}

int PlayerPrefs::GetInt(std::string_view key, int defaultValue) {
    return settings().integer(key, defaultValue);
}

float PlayerPrefs::GetFloat(std::string_view key, float defaultValue) {
    return settings().real(key, defaultValue);
}

std::int64_t PlayerPrefs::GetLong(std::string_view key, std::int64_t defaultValue) {
    // Longs are stored as texts, so a number like 9000000000, too large for an int, comes back
    // whole. A missing key gives the default silently; a text that isn't a number gives it with a
    // warning.
    const std::string text = GetString(key);
    std::int64_t value;
    if (tryParse(text, value)) return value;
    if (!text.empty()) log::warning(format("The stored value \"{0}\" isn't a number; it is left out.", key));
    return defaultValue;
}

void PlayerPrefs::SetString(std::string_view key, std::string_view value) {
    // The operator |= evaluates its right side even when the flag is already true, so the name is
    // added each time; with || it would be skipped. The name isn't taken out of the other lists if
    // it was written there before.
    Keys().isModified |= Keys().texts.Add(key);
    settings().setText(key, value);
}

void PlayerPrefs::SetInt(std::string_view key, int value) {
    Keys().isModified |= Keys().integers.Add(key);
    settings().setInteger(key, value);
}

void PlayerPrefs::SetFloat(std::string_view key, float value) {
    Keys().isModified |= Keys().floats.Add(key);
    settings().setReal(key, value);
}

void PlayerPrefs::SetLong(std::string_view key, std::int64_t value) {
    // Goes through SetString, so the name is listed among the texts and exported as a string.
    SetString(key, std::to_string(value));
}

void PlayerPrefs::DeleteKey(std::string_view key) {
    KeyLists& keys = Keys();
    // A key that was written with several kinds stands in several lists, so it is removed from
    // each of them.
    for (KeyList* list : {&keys.texts, &keys.integers, &keys.floats}) keys.isModified |= list->Remove(key);
    settings().remove(key);
}

void PlayerPrefs::DeleteAll() {
    settings().removeAll();
    // Records that are held in memory have to be forgotten too, or they would go on showing values
    // that the store no longer has.
    StoredRecordBase::ForgetAll();
}

void PlayerPrefs::Save() {
    settings().synchronise();
}

const OrderedSet<std::string>& PlayerPrefs::KeysString() {
    return Keys().texts.Names();
}

const OrderedSet<std::string>& PlayerPrefs::KeysInt() {
    return Keys().integers.Names();
}

const OrderedSet<std::string>& PlayerPrefs::KeysFloat() {
    return Keys().floats.Names();
}

void PlayerPrefs::SaveListKeys() {
    KeyLists& keys = Keys();
    if (!keys.isModified) return;
    for (KeyList* list : {&keys.texts, &keys.integers, &keys.floats}) list->Store();
}

void PlayerPrefs::ExportPlayerPrefs(std::string path) {
    pugi::xml_document document;
    pugi::xml_node declaration = document.append_child(pugi::node_declaration);
    declaration.append_attribute("version") = "1.0";
    declaration.append_attribute("encoding") = "UTF-8";
    document.append_child(pugi::node_doctype)
        .set_value(
            "plist PUBLIC \"-//Apple//DTD PLIST 1.0//EN\" "
            "\"http://www.apple.com/DTDs/PropertyList-1.0.dtd\"");
    pugi::xml_node root = document.append_child("plist");
    root.append_attribute("version") = "1.0";
    pugi::xml_node entries = root.append_child("dict");

    OrderedSet<std::string> written;  // a key that was written with several kinds appears once, texts first
    const auto add = [&](const OrderedSet<std::string>& names, const char* kind, auto textOf) {
        for (const std::string& name : names) {
            // Adding a name for the second time answers false. A key listed both as text and as
            // integer is therefore exported once, as a string, because the texts come first.
            if (!written.add(name)) continue;
            entries.append_child("key").text().set(name.c_str());
            entries.append_child(kind).text().set(textOf(name).c_str());
        }
    };
    add(KeysString(), "string", [](const std::string& name) { return GetString(name); });
    add(KeysFloat(), "real", [](const std::string& name) { return toText(GetFloat(name)); });
    add(KeysInt(), "integer", [](const std::string& name) { return toText(GetInt(name)); });

    // The ending is added only if ".ppe" occurs nowhere in the path: "save" becomes "save.ppe",
    // and "save.ppe" stays.
    if (!contains(path, ".ppe")) path += ".ppe";
    // The whole document is composed in memory first, so the file is written in a single call.
    std::ostringstream text;
    document.save(text, "\t", pugi::format_default, pugi::encoding_utf8);
    writeFile(path, text.str());
    log::error(format("Export success {0} keys at path: {1}", written.size(), path));
}

}  // namespace QProject
