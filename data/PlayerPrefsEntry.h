#pragma once

#include <variant>

#include "core/Game.h"

namespace QProject {

/// One stored setting while a person edits it. An edited key renames the setting when it is saved.
class PlayerPrefsEntry {
public:
    using Setting = std::variant<std::string, float, int>;
    enum class ValueType { String, Float, Integer };

    PlayerPrefsEntry(std::string name, Setting value)
        : key(std::move(name)), value(std::move(value)), oldKey(key) {}
    /// As it is stored.
    explicit PlayerPrefsEntry(std::string key);

    bool IsSelected = false;

    const std::string& Key() const { return key; }
    void SetKey(std::string newKey);
    const Setting& Value() const { return value; }
    void SetValue(Setting newValue);
    ValueType Type() const { return ValueType(value.index()); }
    bool HasChanged() const { return hasChanged; }

    /// Takes key and value from the store again. Without a stored value the present one stays.
    void RetrieveValue();
    void SaveChanges();
    void RevertChanges() { RetrieveValue(); }

    // For sorting: below 0 when `a` comes first.
    static int SortByNameAscending(const PlayerPrefsEntry& a, const PlayerPrefsEntry& b);
    static int SortByNameDescending(const PlayerPrefsEntry& a, const PlayerPrefsEntry& b);

private:
    std::string key;
    Setting value;
    bool hasChanged = false;
    std::string oldKey;  ///< where the value is stored now
};

}  // namespace QProject
