#pragma once

#include "config/GConfigDataTable.h"
#include "config/skins/SkinSkills.h"

namespace QProject {

/// Takes an entry of a skill's text, such as windWall:6:4:22. False for an unknown skill; throws when it
/// isn't complete.
bool ReadSkill(SkinSkills& skills, const List<std::string>& parts);

/// The skills of a gun skin.
struct WeaponSkinExtendRecord : SkinSkills {
    std::string picName;
    int index = 0;
    std::string extend;  ///< the skills as a text: toxic:0.3:5|rose:0.2:1.5:10

    /// Throws at the first entry that isn't right; the ones before it count.
    void ParseData();
};

/// The newest table also says which skins need a bundle for their skills.
class ConfigWeaponSkinExtend : public KeyedTable<WeaponSkinExtendRecord, std::string> {
public:
    ConfigWeaponSkinExtend() : KeyedTable("ConfigWeaponSkinExtend", "picName") {}
    Shared<Row> GetSkinRecord(std::string_view picName, int index) const {
        return FirstWhere([&](const Row& row) { return row.picName == picName && row.index == index; });
    }

protected:
    void OnDataLoaded() override;
};

}  // namespace QProject
