/*
 * Holds small records of the player: battles for the map, gun skins collected in parts, and counts
 * of watched ads. Battle positions and the number of parts a skin needs come from the config
 * tables, while what the player owns is in the record itself. ToString and Parse are counterparts,
 * as are SaveData and LoadData, so a change of form has to be made on both sides.
 */
#include "data/UserRecords.h"

#include "config/ConfigManager.h"
#include "config/missions/ConfigBattle.h"
#include "config/skins/ConfigWeaponSkin.h"
#include "config/weapons/ConfigWeapon.h"
#include "core/definitions/GameState.h"
#include "data/PlayerPrefs.h"
#include "engine/base/Log.h"
#include "engine/base/Text.h"
#include "engine/object/Describe.h"

namespace QProject {

MisssionInfo::MisssionInfo(int battleInfoID) : battleInfoID(battleInfoID) {
    RecheckID();
}

void MisssionInfo::RecheckID() {
    const Shared<BattleConfig> battle =
        ConfigManager::instance().configBattle()->GetConfigByID(battleInfoID, false, MissionType::Normal);
    // An unknown battle leaves idPosition as it was, which is 0 when the constructor calls.
    if (battle) idPosition = battle->idPosition;
}

bool SkinData::IsEnable(int skinIndex) const {
    const Shared<ItemConfig> gun = ConfigManager::instance().configItem()->GetConfigByID(GunID);
    if (!gun) return false;
    const auto skins = ConfigManager::instance().configItemSkin()->GetSkinRecords(gun->picName);
    const Shared<WeaponSkinRecord>* skin = skins.find(skinIndex);
    // Without a skin record or an entry in PartInfo, only index 0, the plain gun, is enabled. With
    // both, the parts decide: if numOfPart is 5, 4 parts give false and 5 give true.
    if (!skin || !PartInfo.contains(skinIndex)) return skinIndex == 0;
    return GetPart(skinIndex) >= (*skin)->numOfPart;
}

void SkinData::AddPart(int skinIndex, int amount) {
    SetPart(skinIndex, GetPart(skinIndex) + amount);
}

std::string SkinData::ToString() const {
    std::string text = std::to_string(GunID) + ';' + std::to_string(CurrentIndex) + ';';
    for (const auto& [skin, parts] : PartInfo) {
        text += std::to_string(skin) + ':' + std::to_string(parts) + ':';
    }
    return text;
}

SkinData SkinData::Parse(std::string_view text) {
    const List<std::string> pieces = split(text, ';');
    if (pieces.size() < 3) throwUnreadable(text, "record of skins");
    SkinData skins(parse<int>(pieces[0]));
    skins.CurrentIndex = parse<int>(pieces[1]);
    const List<std::string> parts = split(pieces[2], ':');
    // A pair is taken only while both halves exist, so whatever follows the closing colon of
    // "3:5:" is passed over.
    for (int i = 0; i + 1 < parts.size(); i += 2) {
        skins.SetPart(parse<int>(parts[i]), parse<int>(parts[i + 1]));
    }
    return skins;
}

namespace {
// Loading and saving both walk this table, so a new counter needs one row here. Stored counts are
// found by these keys, which therefore have to stay as they are.
constexpr std::pair<std::string_view, int VideoAdsInfo::*> kStoredAdViews[] = {
    {"AI_adsWorldMap", &VideoAdsInfo::adsWorldMap},    {"AI_adsSpin", &VideoAdsInfo::adsSpin},
    {"AI_adsReSpawn", &VideoAdsInfo::adsReSpawn},      {"AI_adsDoubReward", &VideoAdsInfo::adsDoubReward},
    {"AI_viewAdsCount", &VideoAdsInfo::viewAdsCount},  {"AI_adsFailedBattle", &VideoAdsInfo::adsFailedBattle},
    {"AI_adsBoostBonus", &VideoAdsInfo::adsBoostBonus}};
}  // namespace

void VideoAdsInfo::LoadData() {
    log::info("------------AdsManager VideoAdsInfo LoadData");
    // The present value is the default, so a counter without a stored key isn't reset.
    for (const auto& [key, counter] : kStoredAdViews)
        this->*counter = PlayerPrefs::GetInt(key, this->*counter);
    log::info("------------AdsManager VideoAdsInfo LoadData end");
}

void VideoAdsInfo::SaveData() const {
    log::info("------------AdsManager VideoAdsInfo SaveData");
    for (const auto& [key, counter] : kStoredAdViews) PlayerPrefs::SetInt(key, this->*counter);
    log::info("------------AdsManager VideoAdsInfo SaveData end");
}

DESCRIBE(MisssionInfo) {
    FIELDS(battleInfoID, iconID, idPosition);
}

DESCRIBE(InfoArmor) {
    FIELDS(level, durability);
}

DESCRIBE(SkinData) {
    FIELDS(GunID, CurrentIndex, PartInfo);
}

}  // namespace QProject
