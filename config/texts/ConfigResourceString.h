#pragma once

#include "config/GConfigDataTable.h"

namespace QProject {

enum class CountryUseLanguages : std::int32_t;

/// A text of one language. A backslash and an "n" in it stand for a line break.
struct ResourceStringRecord {
    int id = 0;
    std::string Val;
};

class ConfigResourceString : public KeyedTable<ResourceStringRecord, int> {
public:
    ConfigResourceString() : KeyedTable("ConfigResourceString", "id") {}
    Shared<ResourceStringRecord> GetConfigByID(int id) const { return FindByKey(id); }
    /// Texts are found by their numbers only.
    Shared<ResourceStringRecord> GetConfigByTextE(std::string_view /*text*/) const { return nullptr; }
};

class ConfigLocalizeStatic : public GConfigDataTable<ResourceStringRecord> {
public:
    ConfigLocalizeStatic() : GConfigDataTable("ConfigLocalizeStatic") {}
    /// Fixed texts are shown as they are written, in every language.
    std::string GetCurLocalizeText(const std::string& curE, bool /*isForceLang*/,
                                   CountryUseLanguages /*langForce*/) const {
        return curE;
    }
};

}  // namespace QProject
