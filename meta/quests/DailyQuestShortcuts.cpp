/*
 * Takes the player from a quest to the place where it can be done. ExecuteQuest asks
 * GetQuestAction, which maps the quest type to an action and lowers it to NONE when
 * CanExecuteQuest refuses, and then calls the matching Open function. The Open functions, besides
 * calling HideGuiQuest, show a view, start a routine or set the mission type. Mission type and
 * selected battle are shared through QSystem, so they are set before the next screen opens.
 * UpdateAndGetValidDailyQuestIndex stands apart: it turns a stored index through three choices.
 */
#include <algorithm>
#include <string>
#include <string_view>

#include "config/missions/ConfigBattle.h"
#include "config/shop/ShopBankCategoryType.h"
#include "core/CDebug.h"
#include "core/definitions/GameState.h"
#include "core/system/QSystem.h"
#include "core/system/SystemState.h"
#include "data/Player.h"
#include "data/UserData.h"
#include "engine/base/Format.h"
#include "engine/base/Log.h"
#include "engine/routine/Routine.h"
#include "flow/battle/FarmModeManager.h"
#include "flow/battle/RaidBossManager_QV2.h"
#include "flow/map/ControlMapHelper.h"
#include "flow/map/ControlMapView.h"
#include "flow/map/ControlPointMap2DCtrl.h"
#include "meta/cards/CardSystemController.h"
#include "meta/quests/DailyQuestManager.h"
#include "meta/quests/screen/QuestInfoView.h"
#include "meta/shop/ShopBankView.h"
#include "meta/shorttime/EventShortTimeController.h"
#include "net/bundles/DownloadManager.h"
#include "ui/dialogs/GuiManager.h"
#include "ui/navigation/GUIManager.h"
#include "ui/navigation/UIState.h"

namespace QProject {

// From a quest to the place where it can be done.

namespace {

/// Kinds that aren't named have no shortcut.
DailyQuestAction ActionDictionary(DailyQuestType type) {
    using enum DailyQuestType;
    using enum DailyQuestAction;
    switch (type) {
        // clang-format off
        case EnterBattleWithSomeBullets: case RepairArmor: case MultiHeadshot: case UseBoostDamage:
        case UseBoostFirerate: case UseBoostX2Money: case UseBoostX2Critical: case WinBattle:
        case WinWithoutHeadshot: case KillRovivus: case Headshot: case PlayMission: case UseBoost:
        case UseConsumable: case UseBoostOrConsumable:
            return ENTER_ANY_MISSION_SKIP_ACCEPT;
        case BuyBulletInBattle: case KillRovivuNoHeadshot: case KillRovivuLeg: case KillRovivuArm:
        case NoShootBeforeRage: case NoShootWhileRage: case Recommend: case Critical: case BurstRovivu:
        case FreezeRovivu: case Multikill: case ContinuousWin: case NotLostHealth: case NotBuyBullet:
        case Megakill: case UseGrenade: case RestoreHealth: case RestoreLife: case CollectEventItem:
            return ENTER_ANY_MISSION;
        case WinEasy: return ENTER_EASY_MISSION;
        case WinNormal: return ENTER_MEDIUM_MISSION;
        case WinHard: return ENTER_HARD_MISSION;
        case KillBoss: return ENTER_BOSS_MISSION;
        case OpenFreeBox: case MakeGoldFromCasino: return OPEN_FREE_BOX;
        case BuyBulletInShop: case RepairGun: case UpgradeGun: return OPEN_WEAPON;
        case EnterStore: return OPEN_STORE;
        case ShareAchievement: return OPEN_ACHIEVEMENT;
        case CompleteAnyMission: return OPEN_QUEST;
        case Spin: return OPEN_LUCKY_SPINNER;
        case InviteFriend: return INVITE_FRIEND;
        case FreeGold: return USE_FREE_GOLD;
        case PlayHijack: return OPEN_HIJACK;
        case PlayRaidboss: return OPEN_RAIDBOSS;
        case Login: return LOGIN;
        default: return NONE;
            // clang-format on
    }
}

bool AreBundlesCached(const List<std::string>& bundles) {
    // An empty list passes, as all_of is true when there is nothing to check.
    return std::ranges::all_of(bundles, DownloadManager::IsBundleCached);
}

bool IsFarmModeCached() {
    return AreBundlesCached(FarmModeManager::GetSceneToDownload());
}

bool IsRaidBossCached() {
    return AreBundlesCached(RaidBossManager_QV2::GetListBundleNames());
}

void ShowScreenOfMode(MissionType mode) {
    GUIManager::ShowView(GUIManager::GetViewTypeByMissionMode(mode));
}

}  // namespace

DailyQuestManager::Shortcut DailyQuestManager::GetQuestAction(DailyQuestType type) {
    using enum DailyQuestAction;
    DailyQuestAction action = ActionDictionary(type);
    const bool skipsAccept = action == ENTER_ANY_MISSION_SKIP_ACCEPT;
    // The two ENTER_ANY actions lie outside the range that IsMission tests, so they are replaced
    // before the check, and skipsAccept keeps the difference. WinBattle thus gives
    // ENTER_EASY_MISSION with skipsAccept set, and Critical gives the same action without it.
    if (skipsAccept || action == ENTER_ANY_MISSION)
        action = ENTER_EASY_MISSION;  // any mission passes for that
    return {CanExecuteQuest(action) ? action : NONE, skipsAccept};
}

bool DailyQuestManager::CanExecuteQuest(DailyQuestAction action) {
    // IsMission goes by the order of the enum, from ENTER_EASY_MISSION to ENTER_BOSS_MISSION.
    // Other actions pass unless they are NONE; limits of their own, such as bundles that aren't
    // cached, are met in the Open functions.
    if (!Shortcut{action}.IsMission()) return action != DailyQuestAction::NONE;
    return std::ranges::any_of(User().DicMission().values(), [&](const MisssionInfo& mission) {
        const auto battle = QSystem::instance()->GetConfigByID(mission.battleInfoID, MissionType::Normal);
        // A mission with a known config is enough for easy, medium and hard; the boss action also
        // needs a battle with a bossID. With no missions the answer is false.
        return battle && (action != DailyQuestAction::ENTER_BOSS_MISSION || battle->bossID != 0);
    });
}

void DailyQuestManager::ExecuteQuest(DailyQuestType type) {
    using enum DailyQuestAction;
    const Shortcut shortcut = GetQuestAction(type);
    CDebug::Log(format("----------daily quest action:{0}", shortcut.action));
    if (shortcut.IsMission()) return Open_Mission(shortcut.skipsAccept);
    switch (shortcut.action) {
        case OPEN_FREE_BOX:
            return Open_Free_Box();
        case OPEN_WEAPON:
            return Open_Weapon();
        case OPEN_STORE:
            return Open_Store();
        case OPEN_ACHIEVEMENT:
            return Open_Achievement();
        case OPEN_QUEST:
            return Open_Quest();
        case OPEN_LUCKY_SPINNER:
            return Open_Lucky_Spinner();
        case USE_FREE_GOLD:
            return Open_FreeGold();
        case OPEN_HIJACK:
            return Open_Hijack();
        case OPEN_RAIDBOSS:
            return Open_Raidboss();
        default:
            return;
    }
}

void DailyQuestManager::HideGuiQuest() {
    ControlMapHelper::FixCountFrameClick();
}

void DailyQuestManager::Open_Mission(bool skipsAccept) {
    QSystem& system = *QSystem::instance();
    const Handle<ControlMapView> map = ControlMapView::instance();
    // Without the map nothing is changed, not even the mission type.
    if (!map) return;
    for (const Handle<ControlPointMap2DCtrl>& icon : map->GetListIconMissionOnMap()) {
        const Shared<BattleConfig> battle = system.GetConfigByID(icon->MissionInfoId, MissionType::Normal);
        // Icons without a normal battle config are passed over; the first one that has it ends the
        // loop by one of the returns below.
        if (!battle) continue;
        const MissionType mode =
            EventShortTimeController::IsInSpecialSpace() ? MissionType::EventShortTime : MissionType::Normal;
        system.SetMissiontype(mode);
        HideGuiQuest();
        // Here the player stays on the map and picks the mission; only the mission type has been
        // set.
        if (!skipsAccept) return;
        system.state.curMissionSelect = battle->idPosition;
        system.state.curBattleIDSelect = battle->battleInfoID;
        return map->Battle(battle->battleInfoID);
    }
}

void DailyQuestManager::Open_Free_Box() {
    HideGuiQuest();
    QSystem::instance()->start(DoOpenFreeBox());
}

Routine DailyQuestManager::DoOpenFreeBox() {
    constexpr std::string_view kShop = "Screen_ShopBankView";
    constexpr float kSettling = 0.2f, kJump = 0.1f;
    GUIManager::ShowView(kShop);
    // HasCategory is asked first, so IsInit is reached only once the shop has the BOX category.
    while (!ShopBankView::HasCategory(ShopBankCategoryType::BOX) || !ShopBankView::Instance()->IsInit()) {
        co_await nextFrame();
        // Looked at each frame while waiting, so a player who has left the shop or opened another
        // view over it isn't sent to the boxes later.
        if (!GUIManager::IsLastestView(kShop)) co_return;
    }
    co_await seconds(kSettling);
    // The instance is fetched again, since the shop may have closed during the wait of 0.2
    // seconds.
    if (const auto shop = ShopBankView::Instance()) shop->JumpToCategory(ShopBankCategoryType::BOX, kJump);
}

void DailyQuestManager::Open_Weapon() {
    HideGuiQuest();
    ControlMapHelper::Shop(0);
}

void DailyQuestManager::Open_Store() {
    HideGuiQuest();
    ControlMapHelper::Payment(0);
}

void DailyQuestManager::Open_Quest() {
    HideGuiQuest();
    if (const Handle<QuestInfoView> screen = QuestInfoView::Instance()) screen->ShowQuest(QuestSubTab::Main);
}

void DailyQuestManager::Open_Lucky_Spinner() {
    HideGuiQuest();
    GuiManager::ShowSupplyDepot();
}

void DailyQuestManager::Open_FreeGold() {
    HideGuiQuest();
    ControlMapHelper::FreeCashOpen();
}

void DailyQuestManager::Open_Hijack() {
    HideGuiQuest();
    // Checked before the mission type is changed, so without the bundles the current mode stays as
    // it is.
    if (!IsFarmModeCached()) return;
    QSystem::instance()->SetMissiontype(MissionType::FarmMode);
    GUIManager::UIState()->UpdateMissionInfoData(MissionType::FarmMode, 0);
    ShowScreenOfMode(MissionType::FarmMode);
}

void DailyQuestManager::Open_Raidboss() {
    HideGuiQuest();
    // As in Open_Hijack, missing bundles leave the mission type alone.
    if (!IsRaidBossCached()) return;
    QSystem::instance()->SetMissiontype(MissionType::RaidBoss_QV2);
    ShowScreenOfMode(MissionType::RaidBoss_QV2);
}

int DailyQuestManager::UpdateAndGetValidDailyQuestIndex() {
    constexpr int kCards = 1, kModes = 2;
    const bool isInEvent = EventShortTimeController::IsInSpecialSpace();
    int index = SelectedDailyQuest + 1;
    // The order of the two tests matters: skipping the cards gives 2, which the next test may skip
    // in turn. From a stored 0, with cards locked and the bundles cached, the result is 2; inside
    // the event both are skipped, and 3 becomes 0.
    if (index == kCards && (!CardSystemController::Unlocked() || isInEvent)) ++index;
    if (index == kModes && (!IsRaidBossCached() || !IsFarmModeCached() || isInEvent)) ++index;
    if (index > kModes) index = 0;
    // Stored after the skips, so the next call goes on from the choice that was really returned.
    SelectedDailyQuest = index;
    return index;
}

}  // namespace QProject
