#include <algorithm>

#include "config/ConfigManager.h"
#include "config/abtest/ABTestManager.h"
#include "config/missions/ConfigBattle.h"
#include "config/skins/ConfigWeaponSkin.h"
#include "config/weapons/ConfigUpgradeDPS.h"
#include "core/definitions/DataPlayerDefault.h"
#include "core/system/ChangeEvents.h"
#include "core/system/FeatureState.h"
#include "core/system/QSystem.h"
#include "data/MainQuestHelper.h"
#include "data/PlayerPrefs.h"
#include "data/SaveForms.h"
#include "data/UserData.h"
#include "data/economy/Properties.h"
#include "data/save/SavedValues.h"
#include "services/analytics/TrackingManager.h"

namespace QProject {

namespace {

/// Earlier versions kept the battles won as a plain list. It also stands in for a damaged new one, but not
/// for one that is empty: those battles were won in an event that is over, or on another device.
void ConvertDataBattleCompleted(BattleCompleted& battles, const OrderedSet<int>& older, std::string_view key,
                                const Shared<ConfigBattle>& notCounted) {
    const bool isDamaged = battles.ListVal().empty() && !PlayerPrefs::GetString(key, "no text").empty();
    if (PlayerPrefs::HasKey(key) && !isDamaged) return;
    for (const int battle : older) {
        const bool isCounted = !notCounted || !notCounted->FirstWith(&BattleConfig::battleInfoID, battle);
        if (isCounted) battles.Add(battle);
    }
    SaveListInt(key, battles.ListVal());
    PlayerPrefs::Save();
}

float GoldBonusOfSkins(const UserData& user) {
    const Shared<ConfigWeaponSkin> table = ConfigManager::instance().configItemSkin();
    float bonus = 0;
    for (const auto& [gun, owned] : user.gunSkinData) {
        for (const Shared<WeaponSkinRecord>& skin : table->GetSkinRecordsForSaleByPicName(gun)) {
            if (owned.IsEnable(skin->index)) bonus += skin->goldBonusDailyQuest;
        }
    }
    return bonus;
}

/// The first skin of the starter gun is a gift that some players of earlier versions have missed.
void GiveStarterSkin(UserData& user) {
    constexpr std::string_view kGun = "AK47";
    constexpr int kSkin = 1;
    SkinData* skins = user.GunSkinData().find(kGun);
    if (!skins || !user.GunSkinInfo().contains(kGun) || skins->IsEnable(kSkin)) return;
    skins->AddPart(kSkin, 1);
    skins->CurrentIndex = kSkin;
}

/// A level that the table of power doesn't have can't be played with. The guns' own entries tell the true one
/// if they are sound; else it is the one that goes with the battles won.
void RepairGunLevel(int& level, OrderedMap<int, int>& guns, int battlesWon) {
    const Shared<ConfigUpgradeDPS> power = Tables().configUpgradeDPS();
    if (!power || power->count() == 0) return;
    const auto isSound = [&](int one) { return bool(power->GetConfigByLevel(one)); };
    if (!isSound(level)) {
        level = 0;
        for (const auto& [gun, own] : guns) level = std::max(level, isSound(own) ? own : 0);
        if (level == 0) level = std::clamp(battlesWon + 1, 1, power->count());
    }
    for (auto& [gun, own] : guns) own = isSound(own) ? own : level;
}

/// Who leaves in the first battles begins anew. What had been stored as it changed would stay: the damage for
/// a rifle that is no longer owned, and orders of the day that are done and paid.
void ForgetUnsavedGame() {
    if (PlayerPrefs::HasKey("_tutorialStep")) return;  // is only stored with the whole game
    for (const char* key :
         {"PowerCalculateNew", "dailyQuestData", "dailyQuestData_X2", "dicMissionPos", "wins_in_a_row",
          "mqlistgunheadkill", "mqlistmissionfail", "pref_ftuePreventDeadCount"}) {
        PlayerPrefs::DeleteKey(key);
    }
}

}  // namespace

bool QSystem::LoadGameLocal() {
    if (isShowFirstPlay) ForgetUnsavedGame();
    UserData& user = userData;
    user.gunLevel = user.EST_gunLevel = DataPlayerDefault::Default_LevelGun;
    for (const SavedValue& value : SavedValues()) value.read(value.key, *this);

    user.gameMoney = std::max<std::int64_t>(user.gameMoney, 0);
    user.EST_gameMoney = std::max<std::int64_t>(user.EST_gameMoney, 0);
    user.piggyBank_PigLevel = std::max(user.piggyBank_PigLevel, 1);
    if (PlayerPrefs::HasKey("SessionId")) ++user.sessionId;  // this is the next one
    if (!PlayerPrefs::HasKey("RVTimelifeCounter")) {
        user.dicVideoAdsInfo.LoadData();
        user.rewardedVideoAdsTimelifeCounter = user.dicVideoAdsInfo.viewAdsCount;
    }
    properties.SetLevel(PlayerPrefs::HasKey("levelQuestMission") ? user.levelQuestMission : user.level);
    user.goldBonusByGunSkin = GoldBonusOfSkins(user);
    GiveStarterSkin(user);
    features.isLoadedCountry = true;
    TrackingManager::SetUserId(user.udid);

    ABTestManager::LoadData();
    MainQuestHelper::Instance().LoadTriggerLocal();

    user.CheckSpecialBullet();
    ConvertDataBattleCompleted(user.battleCompleted, user.completeBattle, "BattleCompleted",
                               ConfigManager::instance().configBattleRaidBoss());
    ConvertDataBattleCompleted(user.EST_battleCompleted, user.EST_completeBattle, "EST_BattleCompleted",
                               nullptr);
    RepairGunLevel(user.gunLevel, user.inventory, user.battleCompleted.Max());
    RepairGunLevel(user.EST_gunLevel, user.EST_inventory, user.EST_battleCompleted.Max());
    user.CheckBreakChangeData();
    PlayerPrefs::SaveListKeys();
    changes.DicMissionChange.raise();
    return true;
}

void QSystem::ClearDataLocal() {
    PlayerPrefs::DeleteAll();
    userData = UserData();
    InitDataPlayerDefault();
}

void QSystem::OnChangeAllData() {
    changes.GamemoneyChange.raise();
    changes.PaymoneyChange.raise();
    changes.LevelChange.raise();
}

}  // namespace QProject
