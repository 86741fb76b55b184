/*
 * Writes and reads texts such as "open?id=5&count=2". The typed getters fetch their value through
 * GetString and convert it afterwards, so a missing key throws before any conversion is tried.
 */
#include "core/Query.h"

#include "engine/base/Error.h"
#include "engine/base/Format.h"
#include "engine/base/Text.h"

namespace QProject {

std::string Query::Create(std::string_view actionType, const List<std::string>& parameters) {
    return std::string(actionType) + "?" + join(parameters, "&");
}

std::string Query::GetQueryType(std::string_view query) {
    // Without a "?", find gives npos and the whole text is the type.
    return std::string(query.substr(0, query.find('?')));
}

std::string Query::GetString(std::string_view key, std::string_view query) {
    const std::size_t start = query.find('?');
    // A text without "?" is searched from its beginning, so bare pairs such as "id=5&count=2" can
    // be read too.
    for (const std::string& pair : split(start == query.npos ? query : query.substr(start + 1), '&')) {
        const List<std::string> parts = split(pair, '=');
        // The first pair with the key wins, and pieces without "=" are passed over. Of "a=b=c"
        // only "b" would come back, which is why values carry "||" instead.
        if (parts.size() > 1 && parts[0] == key) return parts[1];
    }
    throw Error(format("Parram not found please fix your bug key: {0}, query {1}", key, query));
}

std::string Query::GetStringWithEqualSign(std::string_view key, std::string_view query) {
    return replaceAll(GetString(key, query), "||", "=");
}

namespace {

template <class Number>
Number ReadNumber(const std::string& value) {
    Number number;
    if (!tryParse(value, number)) throw Error("Parram not a number please fix your bug");
    return number;
}

}  // namespace

int Query::GetInt(std::string_view key, std::string_view query) {
    return ReadNumber<int>(GetString(key, query));
}

float Query::GetFloat(std::string_view key, std::string_view query) {
    return ReadNumber<float>(GetString(key, query));
}

bool Query::GetBool(std::string_view key, std::string_view query) {
    const std::string value = GetString(key, query);
    // Other values, such as "yes" or "2", read as false and don't throw, unlike in GetInt.
    return toLower(value) == "true" || value == "1";
}

std::int64_t Query::ReadEnum(std::string_view text, const EnumInfo& names) {
    std::int64_t value = 0;
    if (!names.read(text, value))
        throw Error(format("Parram not a enum please fix your bug: {0}", names.name));
    return value;
}

}  // namespace QProject
