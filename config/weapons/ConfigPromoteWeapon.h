#pragma once

#include "config/GConfigDataTable.h"

namespace QProject {

// Every third level of a gun is a promotion, which costs fragments of that gun, too: its module.

/// Fragments for the promotion at a level. The row of level -1 holds what each one past the table adds.
struct PromoteWeaponRecord {
    int star = 0;
    int fragment = 0;
};

class ConfigPromoteWeapon : public GConfigDataTable<PromoteWeaponRecord> {
public:
    ConfigPromoteWeapon() : GConfigDataTable("ConfigPromoteWeapon") {}
    int GetMaxLevel() const;
    bool WillPromoteAtLevel(int level) const { return level % 3 == 0; }
    int GetPromoteFragmentByLevel(int level) const;
    /// By the number of the promotion, without the table: 10, 30, 60, 100 ...
    int GetPromoteFragmentByLevelV2(int promotion) const { return 5 * promotion * (promotion + 1); }
};

/// A box with modules, or with techs: each kind has a table of its own.
struct ModuleBoxRecord {
    int id = 0;
    std::string boxname;
    int price = 0;  ///< in gold
    int tokenreturn = 0;
    bool freefirsttime = false;
    int freeinhours = 0;
    int bonusbuyx10 = 0;
    int bonusvipitem = 0;
};

class ConfigModuleBox : public GConfigDataTable<ModuleBoxRecord> {
public:
    ConfigModuleBox() : GConfigDataTable("ConfigModuleBox") {}
    Shared<Row> GetRecordById(int id) const { return FirstWith(&Row::id, id); }
};

/// What a gun's module costs, and which battles drop it.
struct ModuleConvertPriceRecord {
    int itemid = 0;  ///< the gun
    std::string picname;
    int price = 0;
    int convert = 0;
    int frommission = 0, tomission = 0;  ///< both included
    int drop = 0;
};

class ConfigModuleConvertPrice : public GConfigDataTable<ModuleConvertPriceRecord> {
public:
    ConfigModuleConvertPrice() : GConfigDataTable("ConfigModuleConvertPrice") {}
    // The last row stands for guns that have none.
    Shared<Row> GetRecordById(int gun) const { return OrLast(FirstWith(&Row::itemid, gun)); }
    Shared<Row> GetRecordByPicName(std::string_view gun) const {
        return OrLast(FirstWith(&Row::picname, gun));
    }
    RowList GetModuleDropByMission(int battle) const {
        return AllWhere([&](const Row& row) { return row.frommission <= battle && battle <= row.tomission; });
    }

private:
    Shared<Row> OrLast(const Shared<Row>& found) const {
        return found || records.empty() ? found : records.last();
    }
};

}  // namespace QProject
