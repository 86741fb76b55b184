/*
 * Keeps the sums from which a player's power is worked out, one record for the normal space and
 * one for the event's, and stores them under separate keys. Changes go through Loaded(), which
 * fetches the record when there is none yet, and are saved at once. The AddNew methods pass
 * through CountOnce, which remembers keys so that a thing adds its bonus a single time, and then
 * AddBonus. GetCurPower multiplies the rank power by one factor for each sum, and WorthOf
 * estimates what a single bonus brings.
 */
#include "data/weapons/PowerCalculate.h"

#include <cmath>

#include "config/ConfigManager.h"
#include "config/cards/ConfigCard.h"
#include "config/progression/ConfigPowerCalculate.h"
#include "config/skins/ConfigWeaponSkin.h"
#include "config/weapons/ConfigWeapon.h"
#include "core/system/QSystem.h"
#include "data/PlayerPrefs.h"
#include "data/Stored.h"
#include "data/UserData.h"
#include "data/weapons/OwnedSkins.h"
#include "engine/base/Json.h"
#include "engine/base/Numbers.h"
#include "engine/object/Describe.h"
#include "meta/cards/CardSystemController.h"
#include "meta/shorttime/EventShortTimeController.h"
#include "meta/weapons/collection/SkinCollectionController.h"

namespace QProject {

using Data = QProject::PowerCalculateData;

DESCRIBE(PowerCalculateData) {
    FIELDS(BaseRankPower, BaseGunBonusPerOne, BaseSkinBonusPerOne, BaseSkinCollectionBonusPerOne,
           BaseCardBonusPerOne, dicGunPowerCaches, dicSkinPowerCaches, dicSkinCollectionPowerCaches,
           dicCardPowerCaches);
}

namespace {

constexpr StoredRecord<Data> kStored{"PowerCalculateNew"};
constexpr StoredRecord<Data> kStoredOfEvent{"EST_PowerCalculateNew"};

// Asked anew at each load and save, so the key always fits the space that PowerCalculateData()
// picks at that moment.
const StoredRecord<Data>& StoredHere() {
    return EventShortTimeController::IsInSpecialSpace() ? kStoredOfEvent : kStored;
}

constexpr int kDecimals = 3;  // of all sums

// The value is used as a part of one, 0.12 for 12 %, and goes into the sums without conversion.
// Skin 0 holds the bonus of the gun itself.
float PercentageOf(std::string_view gun, int skin) {
    const Shared<WeaponSkinRecord> row = ConfigManager::instance().configItemSkin()->GetSkinRecord(gun, skin);
    return row ? row->bonusDPSPercentage : 0;
}

/// A record for what the player owns now.
Data FromBelongings() {
    // Used when nothing readable is stored. BaseRankPower stays 0 here, so GetCurPower gives 0
    // until SetRankPower is called.
    ConfigManager& tables = ConfigManager::instance();
    const QSystem& system = *QSystem::instance();
    double guns = 0, skins = 0;
    for (const auto& [gun, level] : system.userData.Inventory()) {
        const std::string picName = tables.configItem()->GetPicNameFromID(gun);
        guns += PercentageOf(picName, 0);
        for (const auto& [index, skin] : tables.configItemSkin()->GetSkinRecords(picName)) {
            if (index > 0 && system.skins.isOwnedGunSkin(picName, index)) skins += skin->bonusDPSPercentage;
        }
    }
    Data data;
    // Rounded after the loop and not for each item, so that small errors don't pile up.
    data.BaseGunBonusPerOne = roundEven(guns, kDecimals);
    data.BaseSkinBonusPerOne = roundEven(skins, kDecimals);
    data.BaseSkinCollectionBonusPerOne = roundEven(SkinCollectionController::TotalBonus(), kDecimals);
    data.BaseCardBonusPerOne = roundEven(CardSystemController::CardPowerBonusPercent(), kDecimals);
    return data;
}

/// Bonuses fill pools. Each full one multiplies the power, the rest adds to it.
double Multiplier(double sum, const char* pool) {
    const auto row = ConfigManager::instance().ConfigPowerCalculate()->GetConfigById(pool);
    const float size = row ? row->ValPerOne : 0;
    // Without a pool size there is nothing to divide by, so the whole sum simply adds to 1.
    if (size <= 0) return 1 + sum;
    // With a size of 0.5 and a sum of 1.2, two pools are full and 0.2 is left: 1.5 * 1.5 * 1.2 =
    // 2.7. A pool that has just filled up gives the same factor as its bonus did before, so power
    // doesn't jump there.
    return std::pow(double(1 + size), toInt(sum / size)) * (1 + std::fmod(sum, double(size)));
}

}  // namespace

// --- The record -------------------------------------------------------------------------------------------

std::optional<Data>& PowerCalculate::PowerCalculateData() {
    // Both records can be in memory together. Entering or leaving the event's space switches
    // between them without a reload.
    return EventShortTimeController::IsInSpecialSpace() ? EST_powerCalculateData : powerCalculateData;
}
// The cast only lets both versions share one choice of record; nothing is changed through it.
const std::optional<Data>& PowerCalculate::PowerCalculateData() const {
    return const_cast<PowerCalculate*>(this)->PowerCalculateData();
}

// Replaces what is in memory for the present space. A record made from belongings is not stored
// until the next SaveData.
void PowerCalculate::LoadData() {
    // A text that is no record counts as none: the player would have no power at all.
    const bool isStored = Json::tryParse(PlayerPrefs::GetString(StoredHere().key)).isObject();
    PowerCalculateData() = isStored ? StoredHere().Load() : FromBelongings();
}

void PowerCalculate::SaveData() {
    // Goes through Loaded(), so saving before any load writes a full record instead of reading an
    // empty optional.
    StoredHere().Set(Loaded());
    PlayerPrefs::Save();
}

Data& PowerCalculate::Loaded() {
    if (!PowerCalculateData()) LoadData();
    return *PowerCalculateData();
}

// --- Power ------------------------------------------------------------------------------------------------

double PowerCalculate::GetCurPower() const {
    const std::optional<Data>& data = PowerCalculateData();
    // Being const, this doesn't load anything: call LoadData first, or the power is 0.
    if (!data) return 0;
    return data->BaseRankPower * Multiplier(data->BaseGunBonusPerOne, "Gun") *
           Multiplier(data->BaseSkinBonusPerOne, "Skin") *
           Multiplier(data->BaseSkinCollectionBonusPerOne, "SkinCollection") *
           Multiplier(data->BaseCardBonusPerOne, "Card");
}

double PowerCalculate::GetFinalPowerUI() const {
    const double power = GetCurPower();
    // The cards' part comes on top of the finished power: 1000 with a part of 0.1 shows as 1100.
    return power + power * GetAllCardsPowerPerOne();
}

double PowerCalculate::WorthOf(float bonus, Sum own) const {
    const std::optional<Data>& data = PowerCalculateData();
    if (!data) return 0;
    // The sum that the bonus belongs to is left out, as bonuses of one kind add to each other and
    // don't multiply. With rank power 1000, a skin bonus of 0.05, a gun sum of 0.2 and the others
    // 0, the worth is 1000 * 0.05 * 1.2 = 60. The other sums count as plain 1 + sum here, without
    // pools.
    double worth = data->BaseRankPower * bonus;
    for (const Sum sum : {&Data::BaseGunBonusPerOne, &Data::BaseSkinBonusPerOne,
                          &Data::BaseSkinCollectionBonusPerOne, &Data::BaseCardBonusPerOne}) {
        if (sum != own) worth *= 1 + (*data).*sum;
    }
    return worth;
}
double PowerCalculate::GetItemPowerGun(float bonus) const {
    return WorthOf(bonus, &Data::BaseGunBonusPerOne);
}
double PowerCalculate::GetItemPowerSkin(float bonus) const {
    return WorthOf(bonus, &Data::BaseSkinBonusPerOne);
}
double PowerCalculate::GetItemPowerSkinCollection(float bonus) const {
    return WorthOf(bonus, &Data::BaseSkinCollectionBonusPerOne);
}
double PowerCalculate::GetItemPowerCard(float bonus) const {
    return WorthOf(bonus, &Data::BaseCardBonusPerOne);
}

// --- What the player gets ---------------------------------------------------------------------------------

void PowerCalculate::SetRankPower(double rankPower) {
    Loaded().BaseRankPower = rankPower;
    SaveData();
}

void PowerCalculate::AddBonus(Sum sum, double bonus) {
    double& total = Loaded().*sum;
    // Rounding after each step keeps the stored sum free of floating-point remains: 0.1 + 0.2 is
    // kept as 0.3.
    total = roundEven(total + bonus, kDecimals);
    SaveData();
}

template <class Key>
void PowerCalculate::CountOnce(OrderedMap<Key, double> Data::*counted, const Key& key, Sum sum,
                               double bonus) {
    OrderedMap<Key, double>& known = Loaded().*counted;
    if (known.contains(key)) return;
    // The key has to be in before AddBonus, which saves the record. Otherwise the stored text
    // would hold the bonus without the key, and the thing would count again after a restart.
    known.add(key, 1);
    AddBonus(sum, bonus);
}

void PowerCalculate::AddNewGun(int gunId) {
    const std::string gun = ConfigManager::instance().configItem()->GetPicNameFromID(gunId);
    CountOnce(&Data::dicGunPowerCaches, gunId, &Data::BaseGunBonusPerOne, PercentageOf(gun, 0));
}

void PowerCalculate::AddNewSkin(const std::string& gunName, int skinIndex) {
    // A record made by FromBelongings already has the owned skins in its sum, but not their keys.
    // This test keeps them from counting twice, and it is why the call must come before the player
    // gets the skin.
    if (QSystem::instance()->skins.isOwnedGunSkin(gunName, skinIndex)) return;
    CountOnce(&Data::dicSkinPowerCaches, SkinKey(gunName, skinIndex), &Data::BaseSkinBonusPerOne,
              PercentageOf(gunName, skinIndex));
}

void PowerCalculate::AddNewSkinCollection(int collectionID) {
    const auto row = ConfigManager::instance().ConfigSkinCollection()->GetConfigById(collectionID);
    CountOnce(&Data::dicSkinCollectionPowerCaches, collectionID, &Data::BaseSkinCollectionBonusPerOne,
              row->Bonus);
}

void PowerCalculate::AddNewCard(int cardID, int level) {
    const auto row = ConfigManager::instance().ConfigCard()->GetConfigById(cardID);
    // Level is part of the key, so each level of a card counts by itself and adds to what the
    // lower ones brought.
    const std::string key = std::to_string(cardID) + "_" + std::to_string(level);
    // The table gives percent, the sums hold parts: 5 becomes 0.05.
    CountOnce(&Data::dicCardPowerCaches, key, &Data::BaseCardBonusPerOne,
              row->GetPowerIncreaseBy(level) * 0.01f);
}

}  // namespace QProject
