#pragma once

#include <optional>

#include "config/rewards/RewardTypes.h"
#include "core/Game.h"

namespace QProject {

struct ItemConfig;
struct WeaponSkinRecord;

constexpr bool IsGunOrSkin(ItemType kind) {
    return kind == ItemType::WEAPON || kind == ItemType::WEAPON_SKIN;
}

/// A gun or a skin, as packs name them: "AK47", "AK47_3".
struct PackGun {
    explicit PackGun(std::string_view gunPic);

    std::string picName;
    std::optional<int> skin;  ///< none for the plain gun

    // None for a name that the tables don't know.
    Shared<ItemConfig> GunRow() const;
    Shared<WeaponSkinRecord> SkinRow() const;
    // The player has it.
    bool HasGun() const;
    bool HasSkin() const;
};

}  // namespace QProject
