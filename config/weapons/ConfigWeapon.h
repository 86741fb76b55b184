#pragma once

#include <limits>
#include <utility>

#include "config/GConfigDataTable.h"
#include "config/weapons/IItemConfig.h"
#include "core/definitions/GUNID.h"

namespace QProject {

struct UpgradeWeaponRecord;

/// One gun: its shop, how it is unlocked, and the numbers that levels and skins build on.
struct ItemConfig : IItemConfig {
    int idItem = 0;
    std::uint16_t idName = 0;      ///< text number
    std::int16_t levelUnlock = 0;  ///< player level; 1 for guns open from the start, -1 for crossbows
    int unlockByMission = 0;
    int unlockByOnwedGun = 0;
    std::string picName;  ///< names the gun in saves, skins and many tables
    float dpsWeight = 0;
    std::uint16_t maxACC = 0;   ///< accuracy
    std::uint16_t maxCLIP = 0;  ///< without a skin
    std::uint16_t range = 0;
    std::uint16_t stability = 0;
    std::uint16_t zoomSight = 0;
    std::uint16_t recoil = 0;
    bool shootType = false;
    int price = 0;
    std::uint8_t priceType = 0;
    std::uint16_t priceSale = 0;  ///< for unlocking it while it is on sale
    std::uint8_t isDefault = 0;   ///< not 0: every new player owns it
    std::uint16_t idDes = 0;      ///< text number
    std::uint16_t priceUnlock = 0;
    std::uint8_t priceTypeUnlock = 0;  ///< 2 cash, 5 not for sale, others gold
    int timeReload = 0;                ///< milliseconds
    int powerRate = 0;                 ///< thousandths
    int goldSkinTotalPieces = 0;
    // Bonuses for owning the gun.
    float buffFireRate = 0;
    float buffClipSize = 0;
    float buffReloadSpeed = 0;

    int IdItem() const override { return idItem; }
    int IdName() const override { return idName; }
    std::string PicName() const override { return picName; }

    std::uint16_t clipSize() const;  ///< with the skin in use
    bool IsBrokenThor() const { return idItem == GUNID::BrokenThor; }
};

/// All guns. Those open from the start stand from the weakest to the strongest.
class ConfigWeapon : public KeyedTable<ItemConfig, int> {
public:
    ConfigWeapon() : KeyedTable("ConfigItem", "idItem") {}

    Shared<ItemConfig> GetConfigByID(int idItem) const { return FindByKey(idItem); }
    Shared<ItemConfig> GetConfigByName(std::string_view name) const {
        return FindRecordByIndex("picName", name);
    }
    Shared<ItemConfig> GetConfigByName(std::string_view name, bool ignoreUpper) const;
    const RowList& GetAllConfig() const { return records; }
    RowList GetAllConfigDefault() const;
    /// The guns open from the start, with or without crossbows.
    RowList GetAllGunAvailable(bool crossbow) const;

    /// Stands for no gun to avoid.
    static constexpr int kNoGun = std::numeric_limits<int>::min();
    /// A gun next to another in the line of available guns, at a level of about that strength.
    std::pair<int, Shared<UpgradeWeaponRecord>> GetGunNearGun(int gunid, int otherGunId, float dps,
                                                              float torelance, bool onlyWeakerGun,
                                                              bool onlyWeakerLv) const;

    int GetMaxLevelUnlock() const;
    int GetLevelUnlockByID(int gunid) const;  ///< -1 for an unknown gun
    // Both answer the picture name, and set the gun's number; empty and 0 without such a gun.
    /// The gun that the nearest higher player level unlocks; past the last one that one.
    std::string GetNextNameGunpicGunRecommend(int level, int& idGunRecommend) const;
    /// The gun that the very next level unlocks.
    std::string GetNextNameGunpicGunUnlock(int level, int& idGunRecommend) const;

    std::string GetPicNameFromID(int itemID) const;
    bool IsValidPicName(std::string_view gunName) const { return bool(GetConfigByName(gunName)); }

protected:
    void OnDataLoaded() override;

private:
    List<int> GunsNear(int gunid, int otherGunId, bool onlyWeakerGun) const;
    std::string FirstUnlockedAt(int level, int& id) const;
};

}  // namespace QProject
