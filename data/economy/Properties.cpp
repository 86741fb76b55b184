/*
 * Writes fields of the player's data and raises the matching change event afterwards, so that
 * listeners read the new value. The setters raise their event even when the value stays the same.
 * A new level does more: it refreshes the gold for head shots and, once the game is past its
 * start, may give the first armour and feeds the quest counters before the event goes out. The
 * second half only raises events, for code that has changed the data by itself. All of it works on
 * the user data, features, state and change events that the system's parts share.
 */
#include "data/economy/Properties.h"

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
#include "meta/shorttime/EventShortTimeController.h"
#include "ui/navigation/GUIActionEvent.h"
#include "ui/widgets/effects/TextChangeEff.h"
#include "zombies/RovivuBase.h"

namespace QProject {

namespace {

/// Gold that a head shot adds.
int HeadShotGold(const UserData& user) {
    constexpr int kLastOldVersion = 7;  // who began in those times keeps the fixed amount
    constexpr int kOldGold = 10;
    // Version 7 or lower gets 10 gold at every level; from 8 on the amount is looked up by the
    // player's level.
    if (user.newUserVersion <= kLastOldVersion) return kOldGold;
    return ConfigManager::instance().configMoneyHeadShot()->GetGoldAtCombo(user.level);
}

}  // namespace

// --- Of the player ----------------------------------------------------------------------------------------

void theme::Properties::SetLevel(int value) {
    userData.level = value;
    // The amount is kept in features and depends on the level, so it has to be worked out again
    // after the level is stored, also during the start.
    features.headShotPlusGold = HeadShotGold(userData);
    const bool isStarting = system.gameCurState() < GameState::GAME_STATE_LOADING_MAP ||
                            system.gameCurState() == GameState::GAME_STATE_DOWNLOAD_CDN;
    // While the game starts, a level is only stored, along with its gold. Going on would count
    // quest progress and tell listeners of a level change each time the level is set during
    // loading.
    if (isStarting) return;
    // Comes before LevelChange, so that listeners to that event already find the armour in the
    // user data.
    AddArmor();
    // Both counters receive the level reached, not the number of levels gained.
    QuestManager::Counter(QuestType::ReachLevel, value);
    QuestManager::Counter(QuestType::RankUp, value);
    changes.LevelChange.raise();
}

// Safe to call repeatedly: once the player has an armour, nothing more is given. Either the level
// or the furthest completed battle is enough to earn it. In a special space it is held back, and a
// later call outside gives it.
void theme::Properties::AddArmor() {
    const bool isEarned = userData.level >= DataPlayerDefault::Default_LevelGetArmor ||
                          userData.battleCompleted.Max() >= ConfigPlayerArmor::kFirstAfterMission;
    if (!userData.armor.empty() || !isEarned || EventShortTimeController::IsInSpecialSpace()) return;
    const Shared<ConfigPlayerArmor> armors = ConfigManager::instance().configPlayerArmor();
    // The first record is read next, so an empty table has to end here.
    if (armors->isEmpty()) return;
    const Shared<ConfigPlayerArmorRecord>& first = armors->records.first();
    constexpr int kLevel = DataPlayerDefault::Default_LevelArmor;
    // The armour starts with the total that its record gives for the starting level, and is put on
    // at once.
    userData.armor.set(first->ID, {kLevel, first->GetTotalArmor(kLevel)});
    userData.curArmor = first->ID;
    state.isGameResourceChanged = true;
    changes.ArmorItemChange.raise();
}

void theme::Properties::SetLevelQuestMission(int value) {
    userData.levelQuestMission = value;
    // The mission level is stored before this call, so listeners to LevelChange see both levels in
    // step.
    SetLevel(value);
}

void theme::Properties::SetCurrSkull(int value) {
    userData.currSkull = value;
    changes.CurrSkullChange.raise();
}

void theme::Properties::SetIdGunSale(int value) {
    userData.idGunSale = value;
    changes.idGunSaleChange.raise();
}

void theme::Properties::SetLazyEventTokens(int value) {
    userData.lazyEventTokens = value;
    changes.LazyEventTokensChange.raise();
}

void theme::Properties::SetLegacyCollectionMissionProgress(int value) {
    userData.legacyCollectionMainMissionCompleted = value;
    changes.LegacyCollectionProgressChange.raise();
}

void theme::Properties::SetQuestCard(int value) {
    userData.questCard = value;
    changes.QuestCardChange.raise();
}

void theme::Properties::SetSpecialOfferBuyStatus(int value) {
    userData.iOfferCampainBuyStatus = value;
    changes.SpecialOfferStatusChange.raise();
}

bool theme::Properties::CanLevelUp() const {
    const auto next =
        ConfigManager::instance().configQuestMission()->GetMissionRecord(userData.levelQuestMission);
    // Without a record for the current mission level there is nothing to reach, and the answer is
    // no. The exact number is enough: if the record asks for 50 skulls, 50 will do and 49 won't.
    return next && userData.currSkull >= next->numberOfSkull;
}

void theme::Properties::UpdateSkull(int amount, bool invi) {
    SetCurrSkull(userData.currSkull + amount);
    // CurrSkullChange has been raised by now in either case; `invi` only leaves out the floating
    // text.
    if (invi) return;
    // The amount must be in place before EXPChange is raised, as the event itself carries no
    // number.
    TextChangeEff::Pending().expAmout = amount;
    changes.EXPChange.raise();
}

void theme::Properties::AddPassEXP(int /*value*/) {
    changes.AddQuestPassEXP.raise();
}

// --- Change events for who changes the data otherwise -----------------------------------------------------

void theme::Properties::CallQuestComplete() {
    changes.QuestComplete.raise();
}
void theme::Properties::CallUnlockDailyQuest() {
    changes.UnlockDailyQuest.raise();
}
void theme::Properties::CallResetDailyQuest() {
    changes.ResetDailyQuest.raise();
}
void theme::Properties::CallCheckPromoNotification() {
    changes.CheckPromoNotification.raise();
}
void theme::Properties::CallCheckWorldMapEquipmentNotification() {
    changes.CheckWorldMapEquipmentNotification.raise();
}
void theme::Properties::CallCheckSaleOffEventNotification() {
    changes.CheckSaleOffEventNotification.raise();
}
void theme::Properties::CallCheckShopShowNoticeProgressionPack() {
    changes.CheckShopShowNoticeProgressionPack.raise();
}
void theme::Properties::CallCheckShowNoticeOnIconProgressionPack() {
    changes.CheckShowNoticeOnIconProgressionPack.raise();
}
void theme::Properties::CallSkinSaleOffChange() {
    changes.SkinSaleOffChange.raise();
}
void theme::Properties::CallFirstEndlessMissionComplete() {
    log::info("call notify end new icon");
    changes.FirstEndlessMission.raise();
}
void theme::Properties::CallFirstRaidbossMissionComplete() {
    changes.FirstRaidbossMission.raise();
}
void theme::Properties::CallFirstChallengeMissionComplete() {
    changes.FirstChallengeMission.raise();
}
void theme::Properties::CallMissionDownloadUpdateStatus() {
    log::info("call update downloading status");
    changes.DownloadingMission.raise();
}
void theme::Properties::CallMissionChange() {
    changes.MissionChange.raise();
}
void theme::Properties::CallEquipedItemsChange() {
    changes.EquipedItemsChange.raise();
}
void theme::Properties::CallInventoryBoostItemChange() {
    changes.InventoryBoostItemChange.raise();
}
void theme::Properties::CallBattlePassTierChange() {
    changes.battlePassTierChange.raise();
}
void theme::Properties::CallLazyEventTokensChange() {
    // The same event as in SetLazyEventTokens, for callers that have already written the tokens.
    changes.LazyEventTokensChange.raise();
}
void theme::Properties::CallLegacyCollectionProgressChange() {
    changes.LegacyCollectionProgressChange.raise();
}

void theme::Properties::CallDoneToLoadGameData() {
    // Listeners to the change event run first, and the action for the world map's data follows.
    changes.DoneToLoadGameData.raise();
    GameDirector::Events().HandleEvent(GUIActionEvent(Query::Create("UpdateWMData")));
}

}  // namespace QProject
