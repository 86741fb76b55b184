#pragma once

#include "core/Game.h"
#include "engine/object/ClassInfo.h"

namespace QProject {

/// Data of UI actions and map commands as one text: an action type, "?", and key=value pairs joined by "&".
/// Values are not escaped: they hold no "&", and "||" in place of each "=".
///
/// A key that is not there, or a value that does not read, is an error of the sender and throws.
class Query {
public:
    static std::string Create(std::string_view actionType, const List<std::string>& parameters = {});

    static std::string GetQueryType(std::string_view query);
    template <class T>
    static T GetQueryTypeEnum(std::string_view query) {
        return ToEnum<T>(GetQueryType(query));
    }

    static std::string GetString(std::string_view key, std::string_view query);
    static std::string GetStringWithEqualSign(std::string_view key, std::string_view query);
    static int GetInt(std::string_view key, std::string_view query);
    static float GetFloat(std::string_view key, std::string_view query);
    static bool GetBool(std::string_view key, std::string_view query);
    template <class T>
    static T GetEnum(std::string_view key, std::string_view query) {
        return ToEnum<T>(GetString(key, query));
    }

    /// By name in any letter case, or by number.
    template <class T>
    static T ToEnum(std::string_view text) {
        static_assert(std::is_enum_v<T>);
        return static_cast<T>(ReadEnum(text, enumOf<T>()));
    }

private:
    static std::int64_t ReadEnum(std::string_view text, const EnumInfo& names);
};

}  // namespace QProject
