#pragma once

#include "core/Game.h"

namespace QProject {

/// A battle as the world map shows it.
struct MisssionInfo {
    int battleInfoID = 0;
    std::uint8_t iconID = 0;
    std::uint8_t idPosition = 0;  ///< place of the battle; see the position table

    MisssionInfo() = default;
    MisssionInfo(int battleInfoID, std::uint8_t iconID, std::uint8_t idPosition)
        : battleInfoID(battleInfoID), iconID(iconID), idPosition(idPosition) {}
    /// With the position that the battle table gives.
    explicit MisssionInfo(int battleInfoID);
    void RecheckID();  ///< takes over that position
};

struct InfoArmor {
    int level = 0;
    double durability = 0;
};

/// The skins that the player has of one gun or drone. Skins are collected in parts.
struct SkinData {
    int GunID = 0;
    int CurrentIndex = 0;           ///< the skin in use; 0 is the plain gun
    OrderedMap<int, int> PartInfo;  ///< skin index -> parts owned

    SkinData() = default;
    explicit SkinData(int gunID) : GunID(gunID) {}

    bool isOwnSkin(int skin) const { return PartInfo.get(skin) > 0; }
    bool IsEnable(int skinIndex) const;  ///< all parts are there
    int GetPart(int skinIndex) const { return PartInfo.get(skinIndex); }
    void SetPart(int skinIndex, int amount) { PartInfo.set(skinIndex, amount); }
    void AddPart(int skinIndex, int amount);
    bool Equal(const SkinData& other) const { return *this == other; }
    friend bool operator==(const SkinData&, const SkinData&) = default;

    /// "12;0;3:5:" for gun 12, skin 0 in use, 5 parts of skin 3.
    std::string ToString() const;
    /// Throws FormatError when the text isn't of that form.
    static SkinData Parse(std::string_view text);
};

/// How many ads the player has watched in each place.
struct VideoAdsInfo {
    int adsWorldMap = 0;
    int adsSpin = 0;
    int adsReSpawn = 0;
    int adsDoubReward = 0;
    int adsFailedBattle = 0;
    int adsBoostBonus = 0;
    int viewAdsWorldMapCount = 0;
    int viewAdsCount = 0;

    void LoadData();
    void SaveData() const;  ///< all but viewAdsWorldMapCount
};

}  // namespace QProject
