#pragma once

#include <optional>

#include "core/Game.h"
#include "data/weapons/CardInfo.h"

namespace QProject {

/// What the player's power is made of, as it is stored. Bonuses are parts: 0.12 stands for 12 %.
struct PowerCalculateData {
    double BaseRankPower = 0;  ///< of the guns' level and the player's rank
    double BaseGunBonusPerOne = 0;
    double BaseSkinBonusPerOne = 0;
    double BaseSkinCollectionBonusPerOne = 0;
    double BaseCardBonusPerOne = 0;
    // What has been counted already. The values say nothing.
    OrderedMap<int, double> dicGunPowerCaches;
    OrderedMap<std::string, double> dicSkinPowerCaches;  ///< by skin key
    OrderedMap<int, double> dicSkinCollectionPowerCaches;
    OrderedMap<std::string, double> dicCardPowerCaches;  ///< 12_3: card 12 at level 3
};

/// The power of a player: that of guns and rank, times the bonuses of everything that was ever collected.
/// What was counted once stays, also when the player loses it again. The event's space has a power of its
/// own.
class PowerCalculate {
public:
    /// The player's own; it has no record before LoadData.
    PowerCalculate() = default;
    /// Another player's, of which nothing is stored here.
    PowerCalculate(const QProject::PowerCalculateData& data, const QProject::PowerCalculateData& estData,
                   OrderedMap<int, CardInfo> cardInfo)
        : powerCalculateData(data), EST_powerCalculateData(estData), dicCardInfo(std::move(cardInfo)) {}

    /// Reads the record of the present space, or makes it from what the player owns.
    void LoadData();
    void SaveData();

    // 0 without a record.
    double GetCurPower() const;
    double GetFinalPower() const { return GetCurPower(); }
    double GetFinalPowerUI() const;         ///< with what the cards do in a battle
    double GetAllCardsPowerPerOne() const;  ///< that part (CardPower.cpp)

    void SetRankPower(double rankPower);
    void AddGunBonus(double bonus) { AddBonus(&QProject::PowerCalculateData::BaseGunBonusPerOne, bonus); }
    void AddSkinBonus(double bonus) { AddBonus(&QProject::PowerCalculateData::BaseSkinBonusPerOne, bonus); }
    void AddSkinCollectionBonus(double bonus) {
        AddBonus(&QProject::PowerCalculateData::BaseSkinCollectionBonusPerOne, bonus);
    }
    void AddCardBonus(double bonus) { AddBonus(&QProject::PowerCalculateData::BaseCardBonusPerOne, bonus); }

    // Each counts once.
    void AddNewGun(int gunId);
    void AddNewSkin(const std::string& gunName, int skinIndex);  ///< before the player gets it
    void AddNewSkinCollection(int collectionID);
    void AddNewCard(int cardID, int level);

    // What a thing with that bonus is worth to the player.
    double GetItemPowerGun(float bonus) const;
    double GetItemPowerSkin(float bonus) const;
    double GetItemPowerSkinCollection(float bonus) const;
    double GetItemPowerCard(float bonus) const;

    std::optional<QProject::PowerCalculateData> powerCalculateData;
    std::optional<QProject::PowerCalculateData> EST_powerCalculateData;
    std::optional<OrderedMap<int, CardInfo>> dicCardInfo;  ///< none: the cards that the player has now

    /// That of the present space.
    std::optional<QProject::PowerCalculateData>& PowerCalculateData();
    const std::optional<QProject::PowerCalculateData>& PowerCalculateData() const;

private:
    using Sum = double QProject::PowerCalculateData::*;
    QProject::PowerCalculateData& Loaded();
    void AddBonus(Sum sum, double bonus);
    template <class Key>
    void CountOnce(OrderedMap<Key, double> QProject::PowerCalculateData::*counted, const Key& key, Sum sum,
                   double bonus);
    double WorthOf(float bonus, Sum own) const;
};

}  // namespace QProject
