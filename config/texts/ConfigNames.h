#pragma once

#include "config/GConfigDataTable.h"

namespace QProject {

/// Names of players must not contain it.
struct ConfigBadWordsRecord {
    std::string restriction;
};

class ConfigBadWords : public GConfigDataTable<ConfigBadWordsRecord> {
public:
    ConfigBadWords() : GConfigDataTable("ConfigBadWords") {}
};

/// A name for a player that the game plays itself.
struct UsernameRecord {
    int id = 0;
    std::string name;
};

class ConfigUsername : public GConfigDataTable<UsernameRecord> {
public:
    ConfigUsername() : GConfigDataTable("ConfigUsername") {}
    /// Different ones; none when the table hasn't so many.
    RowList GetRandom(int amount) const;
};

struct TooltipRecord {
    int id = 0;
    std::string iconName;
    std::string name;
    std::string descId;  ///< text numbers

    std::string GetDesc() const;  ///< a line for each text
};

class ConfigTooltip : public GConfigDataTable<TooltipRecord> {
public:
    ConfigTooltip() : GConfigDataTable("ConfigTooltip") {}
    Shared<Row> Get(std::string_view iconName) const { return FirstWith(&Row::iconName, iconName); }
    Shared<Row> Get(int id) const { return FirstWith(&Row::id, id); }
};

}  // namespace QProject
