#pragma once

#include "core/Game.h"
#include "engine/base/OrderedSet.h"

namespace QProject {

/// The stored settings as the game uses them. It also keeps lists of all names ever written, so that the
/// whole store can be shown and exported.
class PlayerPrefs {
public:
    static bool HasKey(std::string_view key);

    // The default for a missing key, and for one that holds another kind of value.
    static std::string GetString(std::string_view key, std::string defaultValue = {});
    static int GetInt(std::string_view key, int defaultValue = 0);
    static float GetFloat(std::string_view key, float defaultValue = 0);
    static std::int64_t GetLong(std::string_view key, std::int64_t defaultValue = 0);

    static void SetString(std::string_view key, std::string_view value);
    static void SetInt(std::string_view key, int value);
    static void SetFloat(std::string_view key, float value);
    static void SetLong(std::string_view key, std::int64_t value);  ///< as a text

    static void DeleteKey(std::string_view key);
    static void DeleteAll();  ///< the lists of names stay
    static void Save();       ///< through to the device

    // Names by the kind of value they were written with.
    static const OrderedSet<std::string>& KeysString();
    static const OrderedSet<std::string>& KeysInt();
    static const OrderedSet<std::string>& KeysFloat();
    static void SaveListKeys();

    /// Writes all settings to a property-list file. Throws FileError.
    static void ExportPlayerPrefs(std::string path);
};

}  // namespace QProject
