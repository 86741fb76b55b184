#include <algorithm>

#include "battle/hud/MainUIEvent.h"
#include "battle/player/PlayerController.h"
#include "config/ConfigManager.h"
#include "config/effects/ConfigCombo.h"
#include "config/progression/ConfigPlayerArmor.h"
#include "config/quests/ConfigQuestMission.h"
#include "core/GameDirector.h"
#include "core/Query.h"
#include "core/definitions/DataPlayerDefault.h"
#include "core/system/ChangeEvents.h"
#include "core/system/FeatureState.h"
#include "core/system/QSystem.h"
#include "core/system/SystemState.h"
#include "data/UserData.h"
#include "engine/base/Log.h"
#include "engine/web/Web.h"
#include "meta/quests/QuestManager.h"
#include "ui/navigation/GUIActionEvent.h"
#include "ui/widgets/effects/TextChangeEff.h"
#include "zombies/RovivuBase.h"

namespace QProject {

namespace {

/// Gold that a head shot adds.
int HeadShotGold(const UserData& user) {
    constexpr int kLastOldVersion = 7;  // who began in those times keeps the fixed amount
    constexpr int kOldGold = 10;
    if (user.newUserVersion <= kLastOldVersion) return kOldGold;
    return ConfigManager::instance().configMoneyHeadShot()->GetGoldAtCombo(user.level);
}

}  // namespace

// --- Of the player ----------------------------------------------------------------------------------------

void QSystem::SetLevel(int value) {
    userData.level = value;
    features.headShotPlusGold = HeadShotGold(userData);
    const bool isStarting = gameCurState() < GameState::GAME_STATE_LOADING_MAP ||
                            gameCurState() == GameState::GAME_STATE_DOWNLOAD_CDN;
    if (isStarting) return;
    AddArmor();
    QuestManager::Counter(QuestType::ReachLevel, value);
    QuestManager::Counter(QuestType::RankUp, value);
    changes.LevelChange.raise();
}

void QSystem::AddArmor() {
    if (!userData.armor.empty() || userData.level < DataPlayerDefault::Default_LevelGetArmor) return;
    const Shared<ConfigPlayerArmor> armors = ConfigManager::instance().configPlayerArmor();
    if (armors->isEmpty()) return;
    const Shared<ConfigPlayerArmorRecord>& first = armors->records.first();
    constexpr int kLevel = DataPlayerDefault::Default_LevelArmor;
    userData.armor.set(first->ID, {kLevel, first->GetTotalArmor(kLevel)});
    userData.curArmor = first->ID;
    state.isGameResourceChanged = true;
    changes.ArmorItemChange.raise();
}

void QSystem::SetLevelQuestMission(int value) {
    userData.levelQuestMission = value;
    SetLevel(value);
}

void QSystem::SetCurrSkull(int value) {
    userData.currSkull = value;
    changes.CurrSkullChange.raise();
}

void QSystem::SetIdGunSale(int value) {
    userData.idGunSale = value;
    changes.idGunSaleChange.raise();
}

void QSystem::SetLazyEventTokens(int value) {
    userData.lazyEventTokens = value;
    changes.LazyEventTokensChange.raise();
}

void QSystem::SetLegacyCollectionMissionProgress(int value) {
    userData.legacyCollectionMainMissionCompleted = value;
    changes.LegacyCollectionProgressChange.raise();
}

void QSystem::SetQuestCard(int value) {
    userData.questCard = value;
    changes.QuestCardChange.raise();
}

void QSystem::SetSpecialOfferBuyStatus(int value) {
    userData.iOfferCampainBuyStatus = value;
    changes.SpecialOfferStatusChange.raise();
}

bool QSystem::CanLevelUp() const {
    const auto next =
        ConfigManager::instance().configQuestMission()->GetMissionRecord(userData.levelQuestMission);
    return next && userData.currSkull >= next->numberOfSkull;
}

void QSystem::UpdateSkull(int amount, bool invi) {
    SetCurrSkull(userData.currSkull + amount);
    if (invi) return;
    TextChangeEff::Pending().expAmout = amount;
    changes.EXPChange.raise();
}

void QSystem::AddPassEXP(int /*value*/) {
    changes.AddQuestPassEXP.raise();
}

// --- Change events for who changes the data otherwise -----------------------------------------------------

void QSystem::CallQuestComplete() {
    changes.QuestComplete.raise();
}
void QSystem::CallUnlockDailyQuest() {
    changes.UnlockDailyQuest.raise();
}
void QSystem::CallResetDailyQuest() {
    changes.ResetDailyQuest.raise();
}
void QSystem::CallCheckPromoNotification() {
    changes.CheckPromoNotification.raise();
}
void QSystem::CallCheckWorldMapEquipmentNotification() {
    changes.CheckWorldMapEquipmentNotification.raise();
}
void QSystem::CallCheckSaleOffEventNotification() {
    changes.CheckSaleOffEventNotification.raise();
}
void QSystem::CallCheckShopShowNoticeProgressionPack() {
    changes.CheckShopShowNoticeProgressionPack.raise();
}
void QSystem::CallCheckShowNoticeOnIconProgressionPack() {
    changes.CheckShowNoticeOnIconProgressionPack.raise();
}
void QSystem::CallSkinSaleOffChange() {
    changes.SkinSaleOffChange.raise();
}
void QSystem::CallFirstEndlessMissionComplete() {
    log::info("call notify end new icon");
    changes.FirstEndlessMission.raise();
}
void QSystem::CallFirstRaidbossMissionComplete() {
    changes.FirstRaidbossMission.raise();
}
void QSystem::CallFirstChallengeMissionComplete() {
    changes.FirstChallengeMission.raise();
}
void QSystem::CallMissionDownloadUpdateStatus() {
    log::info("call update downloading status");
    changes.DownloadingMission.raise();
}
void QSystem::CallMissionChange() {
    changes.MissionChange.raise();
}
void QSystem::CallEquipedItemsChange() {
    changes.EquipedItemsChange.raise();
}
void QSystem::CallInventoryBoostItemChange() {
    changes.InventoryBoostItemChange.raise();
}
void QSystem::CallBattlePassTierChange() {
    changes.battlePassTierChange.raise();
}
void QSystem::CallLazyEventTokensChange() {
    changes.LazyEventTokensChange.raise();
}
void QSystem::CallLegacyCollectionProgressChange() {
    changes.LegacyCollectionProgressChange.raise();
}

void QSystem::CallDoneToLoadGameData() {
    changes.DoneToLoadGameData.raise();
    GameDirector::Events().HandleEvent(GUIActionEvent(Query::Create("UpdateWMData")));
}

// --- Of the battle ----------------------------------------------------------------------------------------

bool QSystem::IsGameEnd() const {
    return state.endBattle || state.isGameEnded;
}

void QSystem::SetIsWin(bool value) {
    state.isWin = value;
    if (!value) return;
    if (const auto hud = MainUIEvent::instance()) hud->SetLastHit();
    state.isHoldPauseButton = true;
}

Handle<RovivuBase> QSystem::boss() const {
    return state.listBosses.empty() ? nullptr : state.listBosses.first();
}

bool QSystem::MissionTypeChallangeMode() const {
    const MissionType mode = missiontype();
    return mode == MissionType::Normal || mode == MissionType::Extreme || mode == MissionType::EventShortTime;
}

bool QSystem::IsBeaconMode() const {
    return missiontype() == MissionType::Extreme && state.SubMissionType == SubMissionType::Pylon;
}

bool QSystem::IsInTrialSkinMode() const {
    return missiontype() == MissionType::TrialSkin;
}

bool QSystem::IsPlayLongRangeMap() const {
    return state.curSceneID == SceneID::Slum || state.curSceneID == SceneID::RailRoad;
}

bool QSystem::IsPlayLongRangeMapV2() const {
    return IsPlayLongRangeMap() || state.curSceneID == SceneID::ChinaTown ||
           state.curSceneID == SceneID::Biolab || state.curSceneID == SceneID::Harbour;
}

List<Handle<PlayerController>> QSystem::GetPlayersInRange(const Vector3& fromPoint, float radius) const {
    List<Handle<PlayerController>> near;
    for (const Handle<PlayerController>& player : state.players) {
        if (player && (player->object().position() - fromPoint).length() <= radius) near.add(player);
    }
    return near;
}

void QSystem::SetRovivuQuality(QProject::RovivuQuality value) {
    state.rovivuQuality = value;
    changes.OnRovivuQualityChanged.raise();
    SwitchState(GameState::GAME_STATE_LOADING_MAP);
}

// --- Of the device ----------------------------------------------------------------------------------------

bool QSystem::isNetworkAvailable() const {
    return features.hasNetwork && web().isReachable();
}

float QSystem::scaleGO() const {
    constexpr float kLeastAspect = 1.6f;
    return std::min(state.orginalAspect / kLeastAspect, 1.0f);
}

void QSystem::SetIsNetworkAvailable(bool value) {
    features.hasNetwork = value;
    features.waitForCheckingInternet = false;
}

}  // namespace QProject
