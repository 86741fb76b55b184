/*
 * Holds one PlayerPrefs setting while it is edited, apart from the store until SaveChanges writes
 * it. The setters change only the copy in memory and mark it as changed. RetrieveValue throws such
 * edits away and reads again under oldKey, the last key known to the store.
 */
#include "data/PlayerPrefsEntry.h"

#include <limits>

#include "data/PlayerPrefs.h"
#include "engine/base/Text.h"

namespace QProject {

namespace {

// What no setting holds: the store answers them for keys that are missing or of another kind.
constexpr std::string_view kNoText = "0987654321qwertyuiopasdfghjklzxcvbnm[];,.";
constexpr int kNoInteger = std::numeric_limits<int>::min();
constexpr float kNoFloat = -std::numeric_limits<float>::infinity();

}  // namespace

PlayerPrefsEntry::PlayerPrefsEntry(std::string name) : key(std::move(name)), oldKey(key) {
    RetrieveValue();
}

void PlayerPrefsEntry::SetKey(std::string newKey) {
    if (newKey == key) return;
    key = std::move(newKey);
    hasChanged = true;
}

void PlayerPrefsEntry::SetValue(Setting newValue) {
    if (newValue == value) return;
    value = std::move(newValue);
    hasChanged = true;
}

// The store doesn't tell the kind of a value, so each kind is tried in turn with a default that no
// setting holds. A stored 5 fails as text and is then found as an integer.
void PlayerPrefsEntry::RetrieveValue() {
    // Drops a rename that wasn't saved, as the value still lies under the old key.
    key = oldKey;
    if (const std::string text = PlayerPrefs::GetString(key, std::string(kNoText)); text != kNoText) {
        value = text;
    } else if (const int number = PlayerPrefs::GetInt(key, kNoInteger); number != kNoInteger) {
        value = number;
    } else if (const float real = PlayerPrefs::GetFloat(key, kNoFloat); real != kNoFloat) {
        value = real;
    }
    hasChanged = false;
}

void PlayerPrefsEntry::SaveChanges() {
    switch (Type()) {
        case ValueType::String:
            PlayerPrefs::SetString(key, std::get<std::string>(value));
            break;
        case ValueType::Float:
            PlayerPrefs::SetFloat(key, std::get<float>(value));
            break;
        case ValueType::Integer:
            PlayerPrefs::SetInt(key, std::get<int>(value));
            break;
    }
    // The value already stands under the new key here, so deleting the old one loses nothing.
    if (oldKey != key) {
        PlayerPrefs::DeleteKey(oldKey);
        oldKey = key;
    }
    hasChanged = false;
    PlayerPrefs::Save();
}

int PlayerPrefsEntry::SortByNameAscending(const PlayerPrefsEntry& a, const PlayerPrefsEntry& b) {
    return compareForPeople(a.key, b.key);
}

int PlayerPrefsEntry::SortByNameDescending(const PlayerPrefsEntry& a, const PlayerPrefsEntry& b) {
    return SortByNameAscending(b, a);
}

}  // namespace QProject
