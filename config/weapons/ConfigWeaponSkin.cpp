/*
 * Collects the skins of one gun by index, for callers that need to pick one.
 */
#include "config/weapons/ConfigWeaponSkin.h"

#include "config/TableClass.h"

namespace QProject {

static const RegisterTable<ConfigWeaponSkin> kConfigWeaponSkin("ConfigWeaponSkin");

OrderedMap<int, Shared<WeaponSkinRecord>> ConfigWeaponSkin::GetSkinRecords(std::string_view picName) const {
    OrderedMap<int, Shared<WeaponSkinRecord>> skins;
    for (const Shared<WeaponSkinRecord>& skin : records) {
        // Rows with a negative index are left out, so each key is 0 or above.
        if (skin->picName == picName && skin->index >= 0) skins.set(skin->index, skin);
    }
    return skins;
}

}  // namespace QProject
