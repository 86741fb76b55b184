#pragma once

#include <optional>

#include "config/GConfigDataTable.h"

namespace QProject {

/// A skin of a gun or a drone, as the skin screens see it.
class ISkinRecord {
public:
    virtual ~ISkinRecord() = default;
    virtual std::uint16_t IndexInShop() const = 0;
    virtual int Index() const = 0;
    virtual int NameID() const = 0;
    virtual std::string PicName() const = 0;
    virtual int HintID() const = 0;
    virtual std::string DetailID() const = 0;
    virtual std::uint16_t NumOfPart() const = 0;
};

/// The name of a skin everywhere but in this table: AK47_3.
std::string SkinKey(std::string_view picName, int index);

/// Such a name taken apart. Guns' own names may hold a "_" too: Sniper_AWM_2.
struct SkinKeyParts {
    explicit SkinKeyParts(std::string_view key);

    std::string gun;
    std::optional<int> skin;  ///< none when the key names the gun itself
};

/// One skin of a gun, with what it adds to the gun.
struct WeaponSkinRecord : ISkinRecord {
    std::string picName;  ///< of the gun
    int index = 0;        ///< 0 is the gun without a skin
    std::uint16_t indexInShop = 0;
    int nameID = 0, hintID = 0;  ///< text numbers
    std::string detailID;
    std::uint16_t numOfPart = 0;  ///< parts that make it complete
    float goldBonusDailyQuest = 0;
    std::uint16_t clipSizeExt = 0;
    float criticalRateBonus = 0;
    std::uint8_t headShotRate = 0;
    std::string flashEffectColor, bulletTrailColor;
    float fireRateBonus = 0;
    float accuracyRateBonus = 0;
    float iceBulletRate = 0;
    std::uint8_t freezeTime = 0;
    int headshotCashBonus = 0;
    std::uint8_t buffStarLevel = 0;
    std::uint8_t penetrateBonus = 0;
    float damageBonus = 0;
    float bonusDPS = 0;
    float reloadBonus = 0;
    float cashBonus = 0;
    float bonusDPSPercentage = 0;
    std::string videoBundle;

    std::uint16_t IndexInShop() const override { return indexInShop; }
    int Index() const override { return index; }
    int NameID() const override { return nameID; }
    std::string PicName() const override { return picName; }
    int HintID() const override { return hintID; }
    std::string DetailID() const override { return detailID; }
    std::uint16_t NumOfPart() const override { return numOfPart; }
};

class ConfigWeaponSkin : public KeyedTable<WeaponSkinRecord, std::string> {
public:
    ConfigWeaponSkin() : KeyedTable("ConfigWeaponSkin", "picName") {}

    /// By skin key; of two rows for one skin the later counts.
    OrderedMap<std::string, Shared<WeaponSkinRecord>> dicRecords;

    Shared<WeaponSkinRecord> GetSkinRecord(std::string_view picName, int index) const;
    OrderedMap<int, Shared<WeaponSkinRecord>> GetSkinRecords(std::string_view picName) const;  ///< by index
    int GetSkinNameResourceId(std::string_view picName, int index) const;  ///< -1 without the skin
    /// The gun's skins without the newest rows of the table.
    List<int> GetSkinIdWitRuleFilterAsList(std::string_view picName, int ignoredDeltaWithNewest) const;
    /// What the shop may show of the gun.
    RowList GetSkinRecordsForSaleByPicName(std::string_view picName) const;

protected:
    void OnDataLoaded() override;
};

/// Poison of a skin in an event.
struct WeaponSkinToxicRecord {
    std::string picName;
    int index = 0;
    float damageRate = 0;
    int damageTime = 0;
};

class ConfigWeaponSkinToxic : public KeyedTable<WeaponSkinToxicRecord, std::string> {
public:
    ConfigWeaponSkinToxic() : KeyedTable("ConfigWeaponSkinToxic", "picName") {}
};

/// The gold that a skin is worth in an event.
struct WeaponSkinConvertRecord {
    std::string picName;
    int index = 0;
    int toGold = 0;
};

class ConfigWeaponSkinConvert : public KeyedTable<WeaponSkinConvertRecord, std::string> {
public:
    ConfigWeaponSkinConvert() : KeyedTable("ConfigWeaponSkinConvert", "picName") {}
    Shared<WeaponSkinConvertRecord> GetSkinConvertRecord(std::string_view picName, int index) const {
        return FirstWhere([&](const Row& row) { return row.picName == picName && row.index == index; });
    }
};

/// Skins that give a bonus once the player has all of them.
struct ConfigSkinCollectionRecord {
    int ID = 0;
    float Bonus = 0;
    int NameLocalize = 0;  ///< text number
    std::string Skin1, Skin2, Skin3, Skin4, Skin5, Skin6, Skin7, Skin8;

    List<std::string> SkinRequired;  ///< skin keys
    void ParseData();
};

class ConfigSkinCollection : public KeyedTable<ConfigSkinCollectionRecord, int> {
public:
    ConfigSkinCollection() : KeyedTable("ConfigSkinCollection", "ID") {}
    Shared<ConfigSkinCollectionRecord> GetConfigById(int id) const { return FindByKey(id); }
};

/// The skin that a mission gives for free.
struct ConfigFreeSkinRecord {
    int Mission = 0;
    std::string PicName;
    int TutorialDesc = 0;  ///< text number
};

class ConfigFreeSkin : public KeyedTable<ConfigFreeSkinRecord, int> {
public:
    ConfigFreeSkin() : KeyedTable("ConfigFreeSkin", "Mission") {}
    int GetMissionBySkin(std::string_view picName) const;  ///< 0 when none gives it
};

}  // namespace QProject
