/*
 * Fills the screen before a battle and keeps it current while it is open. PreRender() looks up the
 * chosen battle, or the farm's current level, and hands it to the small Show and Set methods,
 * which read the shared `battle`; while that is empty, the frame and the equipment handler do
 * nothing. SetPowerUI() leaves the two power values that the tutorial hand and the start button
 * compare later. Hide() puts the mission type back unless keepmissiontype says that a battle or
 * the farm still needs it.
 */
#include "flow/battle/MissionInfoView.h"

#include <algorithm>

#include "battle/hud/gauges/BossTexts.h"
#include "battle/items/BattleItemManager.h"
#include "battle/items/BoostItemUI.h"
#include "config/ConfigManager.h"
#include "config/loading/ConfigBeforeLoading.h"
#include "config/missions/ConfigBattle.h"
#include "config/missions/ConfigMission.h"
#include "config/missions/ConfigPosition.h"
#include "config/zombies/ConfigRovivu.h"
#include "core/GameDirector.h"
#include "core/definitions/GameState.h"
#include "core/loading/LoadingManager.h"
#include "core/system/ChangeEvents.h"
#include "core/system/QSystem.h"
#include "core/system/SystemState.h"
#include "core/util/QUtil.h"
#include "data/Queries.h"
#include "data/SuggestedPower.h"
#include "data/UserData.h"
#include "data/weapons/GunSystem.h"
#include "engine/assets/Assets.h"
#include "engine/base/Format.h"
#include "engine/base/Text.h"
#include "engine/object/Describe.h"
#include "engine/object/World.h"
#include "engine/time/Clock.h"
#include "engine/tween/TweenComponent.h"
#include "engine/ui/AtlasImage.h"
#include "engine/ui/Bar.h"
#include "engine/ui/Control.h"
#include "engine/ui/Label.h"
#include "flow/battle/BattleEquipment.h"
#include "flow/battle/BattleTexts.h"
#include "flow/battle/FarmModeManager.h"
#include "flow/battle/MissionInfoActionEvent.h"
#include "flow/challenge/BattlePrepareChallangeCtrl.h"
#include "flow/farm/FarmLayout.h"
#include "flow/loading/LoadInBattle.h"
#include "flow/map/ControlMapView.h"
#include "meta/passes/BoostX2UIController.h"
#include "meta/passes/competition/BulletRushBonus.h"
#include "meta/quests/DailyQuestManager.h"
#include "meta/shorttime/EventShortTimeController.h"
#include "meta/weapons/PopupIncreasePower.h"
#include "meta/weapons/WeaponShopView.h"
#include "meta/weapons/skins/WeaponSkinView.h"
#include "services/analytics/AppsflyerEventTracking.h"
#include "tools/FastPlay.h"
#include "tools/TestLevelDesignUGUI.h"
#include "tutorial/QV2TutorialController.h"
#include "tutorial/QuickTutorial.h"
#include "tutorial/TutorialHand.h"
#include "tutorial/nodes/TutorialNode.h"
#include "tutorial/nodes/TutorialNodeNew.h"
#include "ui/downloads/DownloadSceneUGUICtrl.h"
#include "ui/navigation/GUIManager.h"
#include "ui/navigation/UIState.h"
#include "ui/navigation/state/MissionInfoData.h"
#include "ui/widgets/preview/ModelPicture.h"
#include "ui/widgets/topbar/TopPersistentHUD.h"
#include "zombies/pool/RovivuPreview.h"

namespace QProject {

namespace {

// Kept in the session's state rather than in a static, so instance() finds the screen of the
// running session.
struct Live {
    Handle<MissionInfoView> screen;
};

constexpr const char* kExtremeBattle = "C";

}  // namespace

Handle<MissionInfoView> MissionInfoView::instance() {
    return sessionState<Live>().screen;
}

// Each handler that is added here to the event bus, to QSystem or to LoadingManager outlives a
// mere hiding of the screen and has to be removed in destroyed().
void MissionInfoView::created() {
    constexpr int kTextFire = 101759, kTextClaimable = 102427;
    View::created();
    sessionState<Live>().screen = this;
    fireLabel->setText(toUpper(QUtil::GetString(kTextFire)));
    rewardClaimable->setText(toUpper(QUtil::GetString(kTextClaimable)));
    startButton->clicked.add(this, &MissionInfoView::OnStartClick);
    upgradeButton->clicked.add(this, &MissionInfoView::OnUpgradeClick);
    GameDirector::Events().AddEventHandler<&MissionInfoView::OnMissionInfoAction>(this);
    GameDirector::Events().AddEventHandler<&MissionInfoView::OnDownloadAction>(this);
    QSystem::instance()->changes.EquipedItemsChange.add(this, &MissionInfoView::OnEquipedItemsChange);
    LoadingManager::LoadingSceneStart().add(this, &MissionInfoView::OnLoadingSceneStart);
}

void MissionInfoView::destroyed() {
    View::destroyed();
    GameDirector::Events().RemoveEventHandler<&MissionInfoView::OnMissionInfoAction>(this);
    GameDirector::Events().RemoveEventHandler<&MissionInfoView::OnDownloadAction>(this);
    // QSystem may already be gone when everything is torn down, so it is asked for before the
    // handler is removed.
    if (const Handle<QSystem> system = QSystem::instance())
        system->changes.EquipedItemsChange.remove(this, &MissionInfoView::OnEquipedItemsChange);
    LoadingManager::LoadingSceneStart().remove(this, &MissionInfoView::OnLoadingSceneStart);
}

// Puts off the tutorial hand by a tenth of a second: enabled at 12.0, the screen lets it come from
// 12.1. Real time is used, as in UpdateTutorialHand(). There is no battle before the first
// successful PreRender(), hence the test at the end.
void MissionInfoView::enabled() {
    constexpr float kUntilHand = 0.1f;
    timeTutorial = clock().realTime() + kUntilHand;
    if (const auto shop = WeaponShopView::Instance()) shop->KeepHand = false;
    if (const auto skins = WeaponSkinView::Instance()) skins->KeepHand = false;
    if (battle) challenInfo->ShowDeactiveText();
}

void MissionInfoView::disabled() {
    if (tutorialHand) tutorialHand->object().setActive(false);
}

// Gives back only the map's sub state, and only when the current scene isn't the map; the mission
// type stays as it is for the battle that loads.
void MissionInfoView::OnLoadingSceneStart() {
    if (QSystem::instance()->state.curSceneID != SceneID::Map) HideMe();
}

// The guns are refreshed even while the screen is hidden; the challenge panel waits until it is
// active.
void MissionInfoView::OnEquipedItemsChange() {
    if (!battle) return;
    SetGunData();
    if (object().isActive()) CheckChallenge();
}

// --- The battle -------------------------------------------------------------------------------------------

void MissionInfoView::PreRender() {
    // Has to come before ShowMissionInfo(), which sets the flag again for the farm.
    keepmissiontype = false;
    QV2TutorialController::SetTrigger(TutorialTriggerType::BattleInfo, -1, true);
    constexpr int kStartControl = 22, kSecondStartControl = 209, kTrialControl = 208;
    TutorialNode::Attach(startButton->object(), kStartControl);
    TutorialNode::Attach<TutorialNode2>(startButton->object(), kSecondStartControl);
    TutorialNode::Attach<TutorialNode2>(*btnTrialMissionStep8, kTrialControl);
    ShowMissionInfo();
    PlayIntroAnim = [this] {
        constexpr int kAppearance = 1;
        playTweens(*panel, kAppearance);
    };
    // Comes after ShowMissionInfo(), because that decides both the battle and whether the download
    // panel is open. If files are missing this is false, and OnDownloadAction() makes it true
    // later.
    GUIManager::UIState()->MissionInfoData->ReadForPlay = battle && !download->object().isActiveSelf();
}

void MissionInfoView::ShowMissionInfo() {
    constexpr int kTextMission = 101681;
    AppsflyerEventTracking::FollowView(VIEW_SUB_ACTION::MISSION);
    QSystem& system = *QSystem::instance();
    const Shared<MissionInfoData> data = GUIManager::UIState()->MissionInfoData;
    const bool isFarm = data->MissionType == MissionType::FarmMode;
    // IsFarm() reads this object's own active flag, so it must be set before any of the methods
    // below ask for the mode.
    go_FarmMode->object().setActive(isFarm);
    go_FarmMode->ShowTickets(isFarm);
    missionHead->setActive(!isFarm);
    // Takes the sub state only when it is free; HideMe() releases it again.
    if (system.subMapState() == SubMapState::MAP_STATE_NONE)
        system.SetSubMapState(SubMapState::MAP_STATE_BATLE);
    if (isFarm) {
        system.state.current_FarmModeMission = FarmModeManager::UserFarmModeData().currentMission;
        ShowFarmModeInfo();
        if (FarmLayout::FirstOpen_FarmMode) go_FarmMode->RunTutorialFarmMode();
        return;
    }

    MisssionInfo mission = system.userData.GetDicByBattleId(data->IdMark);
    // A level forced by FastPlay replaces the chosen one, but only if the table has it.
    if (FastPlay::misID() != 0 && system.GetConfigByID(FastPlay::misID())) {
        mission.idPosition = mission.battleInfoID = FastPlay::misID();  // the place is only a byte
    }
    // May come back empty. The start button then hides, and the texts below, which all read the
    // battle, are skipped.
    battle = system.GetConfigByID(mission.battleInfoID);
    startButton->object().setActive(bool(battle));
    if (!battle) return log::error(format("Battle {0} is not in the table", mission.battleInfoID));
    // The row itself decides this mode: a battle of this type turns Extreme whatever type the
    // screen was opened with, and the UI state is told the same.
    if (battle->type == kExtremeBattle) {
        system.SetMissiontype(MissionType::Extreme);
        GUIManager::UIState()->UpdateMissionInfoData(MissionType::Extreme, battle->battleInfoID);
    }
    // A mission without a position leaves the earlier selection on the map alone.
    if (mission.idPosition != 0) system.state.curMissionSelect = mission.idPosition;
    system.state.curBattleIDSelect = battle->battleInfoID;
    DailyQuestManager::SuggestGunID() = battle->suggestGun;

    missionLabel->setText(format("{0} {1}", QUtil::GetString(kTextMission), battle->battleInfoID));
    missionName->setText(toUpper(QUtil::GetString(battle->id_NameIconMap)));
    const std::string terms = BattleTexts::Terms(*battle);
    // Special terms take the line of the place; the place is named only when there are none.
    placeName->setText(terms.empty() ? BattleTexts::Place(*battle) : terms);
    const auto place = Tables().configPosition()->GetConfigByID(battle->idPosition);
    // The sprite's name is the place's picture with a 0 behind it, so "city" becomes "city0". An
    // unknown position gives an empty name.
    picScene->spriteName = place ? place->picAtPos + "0" : "";
    difficulty->setText(BattleTexts::Difficulty(*battle));
    ShowRovivus();
    ShowPay();
    ShowStars();
    SetGunData();
    RefreshBtnBoost();
    // Opens or closes the download panel and then checks the challenge again, since the check in
    // ShowPay() ran with the panel's earlier state.
    CheckIfBattleCDN();
    SetPowerUI();
    boostX2->CheckBoosters();
}

bool MissionInfoView::IsFarm() const {
    return go_FarmMode->object().isActiveSelf();
}

// Needs the farm layout to be active, as ShowPay() and CheckIfBattleCDN() branch on IsFarm(). It
// doesn't go through PreRender(), so it can also be called alone when another level is chosen.
void MissionInfoView::ShowFarmModeInfo() {
    constexpr int kTextFarm = 102474;
    QSystem& system = *QSystem::instance();
    if (const Handle<TopPersistentHUD> bar = TopPersistentHUD::Instance()) bar->SetTitle(kTextFarm);
    system.SetMissiontype(MissionType::FarmMode);
    system.state.playedFarmMode = false;
    // Hide() would otherwise set the type back to normal while the farm is still being played.
    keepmissiontype = true;
    go_FarmMode->Fill();
    battle = FarmModeManager::GetCurBattleConfig();
    // Without a level the farm's buttons and the boosts go away, and the rest of the screen isn't
    // filled.
    ShowStart(bool(battle));
    if (!battle) return log::error("The farm has no level");

    const Shared<RovivuRecord> vehicle = Tables().configRovivu()->GetRovivuRecord(battle->bossID);
    bossMark->setActive(false);
    rovivuList->setText(BattleTexts::Place(*battle));
    rovivuName->setText(vehicle ? toUpper(vehicle->name) : "");
    if (vehicle) RovivuPreview::Show(*picture, *vehicle);
    ShowPay();
    SetGunData();
    RefreshBtnBoost();
    CheckIfBattleCDN();
    SetPowerUI();
    boostX2->object().setActive(false);  // the membership stands there
}

/// A boss, else the zombie that the loading screen will introduce; and who else comes.
void MissionInfoView::ShowRovivus() {
    QSystem& system = *QSystem::instance();
    const Shared<ConfigRovivu> table = ConfigManager::instance().configRovivu();
    Shared<RovivuRecord> zombie;
    // The zombie is looked for in a fixed order: the boss of a central boss mission, the first
    // boss in the waves, the one from the loading screen's row, and last the first kind that the
    // mission lists.
    if (theme::Queries::IsCentralBossMission(battle)) zombie = table->GetRovivuRecord(battle->bossID);
    if (!zombie) zombie = system.queries.GetFirstBossFromWaveBasedBossMission(battle);
    // Set before the two fallbacks below, so that an ordinary zombie is shown without the mark of
    // a boss.
    bossMark->setActive(bool(zombie));
    if (const auto row = zombie ? nullptr : LoadInBattle::GetConfigBeforeLoadingRecord())
        zombie = table->GetRovivuRecord(row->RovivuID);

    List<std::string> names;
    // Kinds are compared by name, not by id, so two rows with one name count once. If Walker is
    // pictured and the mission lists Walker, Runner and Runner, the line reads "with Runner".
    for (const int id :
         ConfigManager::instance().GetConfigMission(battle->SpawnV2)->GetAllRovivuId(battle->missionID)) {
        const Shared<RovivuRecord> kind = table->GetRovivuRecord(id);
        if (!kind) continue;
        // The last fallback: this kind gets the picture, and the next test then keeps it out of
        // the list of others.
        if (!zombie) zombie = kind;
        if (kind->name != zombie->name && !names.contains(kind->name)) names.add(kind->name);
    }
    rovivuList->setText(names.empty() ? std::string() : "with " + join(names, ", "));
    rovivuName->setText(zombie ? BossTexts::Name(*zombie) : "");
    if (zombie) RovivuPreview::Show(*picture, *zombie);
}

void MissionInfoView::ShowPay() {
    constexpr Color kPays = {0.678f, 1, 0, 0.88f}, kMayPay = {0.8f, 0.8f, 0.8f, 0.88f};
    rewardClaimable->color = IsFarm() ? kMayPay : kPays;
    CheckChallenge();
    goldPay->setActive(battle->paymoney > 0);
    goldLbl->setText(QUtil::GetStringFormatNum(battle->paymoney));
    // A factor of 1 is the plain reward and shows nothing; 2 shows "REWARD x 2".
    dailyBonus->setActive(battle->biasReward > 1);
    dailyBonusText->setText(format("REWARD x {0}", battle->biasReward));
}

// The check may show the panel, so hiding it comes second: while files are missing, the download
// panel wins.
void MissionInfoView::CheckChallenge() {
    challenInfo->CheckActiveNewChallengeMode({}, battle);
    if (download->object().isActiveSelf()) challenInfo->Hide();
}

/// Up to three stars; more are told by their number. A battle of the loop has the level of the one that it
/// repeats: there only the needed power counts.
void MissionInfoView::ShowStars() {
    gunLevel->setActive(battle->SuggestPower <= 0);
    // With three star objects, level 2 lights the first two and leaves the count empty; level 5
    // lights only the first and writes "x5" beside it.
    const int level = battle->suggestGunLevel;
    const bool fits = level <= stars.size();
    for (int i = 0; i < stars.size(); ++i) stars[i]->setActive(fits ? i < level : i == 0);
    starCount->setText(fits ? std::string() : format("x{0}", level));
}

void MissionInfoView::SetPowerUI() {
    GunSystem& guns = *GunSystem::Instance();
    PowerMatch power = PowerMatch::With(*battle);
    // A running level test replaces the player's real power by one near the asked power times its
    // rate, before anything is compared.
    if (TestLevelDesignUGUI::IsRunning())
        power.owned = guns.ForcePowerNear(power.asked * TestLevelDesignUGUI::Instance().GetPowerRate());
    const bool isReady = power.IsEnough();
    curPower = power.owned;
    // Once the match counts as enough, the asked value is capped at the owned one. If 98 were
    // accepted for 100, 98 would be stored, and ShallAsk() would see no gap; a refused 80 keeps
    // the full 100.
    suggestPower = isReady ? std::min(power.asked, power.owned) : power.asked;
    guns.LastPowerMissionNeeded = suggestPower;
    requiredPower->setText(power.Asked());
    currentPower->setText(format("<color=#{0}>{1}</color>", isReady ? "FFFFFF" : "F31C1C", power.Owned()));
    ready->setActive(isReady);
    underPowered->setActive(!isReady);
    // Shown only if all three hold: the upgrade can be paid, the gun's displayed power is below
    // the stored demand, and the gun has a level left to gain.
    upgradeHint->setActive(guns.HasEnoughMoneyToUpgradeGun() && suggestPower > guns.GetFirePowerUI() &&
                           guns.CanUpgradeGun());
}

void MissionInfoView::SetGunData() {
    battleEquipment->SetGunData();
}

void MissionInfoView::RefreshBtnBoost() {
    for (const Handle<BoostItemUI>& boost : boostItemUIList) boost->Refresh();
}

// --- Every frame ------------------------------------------------------------------------------------------

void MissionInfoView::frame() {
    if (!battle) return;
    // Told in every frame whether this is a normal mission, so a change of the mission type
    // reaches it without an event.
    bulletRush->Refresh(QSystem::instance()->missiontype() == MissionType::Normal);
    if (!IsFarm()) UpdateTutorialHand();
}

/// Points at what a new player should press next.
void MissionInfoView::UpdateTutorialHand() {
    const Handle<ControlMapView> map = ControlMapView::instance();
    // The hand waits for its delay, and comes only for the battle that the map has noted for the
    // tutorial; for others nothing is created.
    if (clock().realTime() < timeTutorial || !map ||
        map->cacheBattleInfoIDForTutorial != battle->battleInfoID)
        return;
    if (!tutorialHand) tutorialHand = TutorialHand::Create(object());
    if (!QuickTutorial::CheckPlayExtraTutorial(tutorialHand->object())) return;
    const auto isOpen = [](const Handle<BoostItemUI>& boost) { return boost->objBoost->isActiveSelf(); };
    // True only if no boost is switched on yet, at least one on this screen is unlocked, and the
    // user data finds that this battle needs one at the current power.
    const bool needsBoost =
        !BattleItemManager::IsActiveAnyBoostUI() && boostItemUIList.find(isOpen) &&
        QSystem::instance()->userData.NeedBoostForThisBattle(battle->battleInfoID, curPower);
    // One target at a time, the most urgent first: raise the power, then choose a boost, then
    // start. As each step is done, a later frame moves the hand on.
    const Handle<SceneObject> target = PopupIncreasePower::ShallAsk(curPower, suggestPower)
                                           ? &upgradeButton->object()
                                       : needsBoost ? boosts
                                                    : &startButton->object();
    // This runs in every frame; without the early return the animation would start over each time.
    if (tutorialHand->object().isActive() && tutorialHand->object().parent() == target) return;
    tutorialHand->PlayAnimX(target, panel ? panel : Handle<SceneObject>(object()), needsBoost);
}

// --- Other screens ----------------------------------------------------------------------------------------

void MissionInfoView::OnUpgradeClick() {
    PopupIncreasePower::GoShopToUpgradeWeapon();
}
void MissionInfoView::OnShopClick() {
    GUIManager::ShowView("Screen_WeaponShopView");
}
void MissionInfoView::OnClickBoostInfo() {
    GUIManager::ShowView("Popup_BoostInfoView");
}

// Passes the click to the node of whichever tutorial is playing. TutorialNode2 was attached in
// PreRender(); it is used only for the trial event, and other cases fall to the older check. With
// neither running, the click does nothing.
void MissionInfoView::OnTutorialTrialMissionStep8Click() {
    const bool isTrial = QSystem::instance()->missiontype() == MissionType::TrialMissionEvent;
    Handle<TutorialNode> node;
    if (isTrial && QTutorialManager::isTutorialPlay2()) {
        node = btnTrialMissionStep8->component<TutorialNode2>();
    } else if (QTutorialManager::isTutorialPlay()) {
        node = btnTrialMissionStep8->component<TutorialNodeNew>();
    }
    if (node) node->OnClick();
}

void MissionInfoView::SetupHide() {
    View::SetupHide();
    go_FarmMode->ShowTickets(false);
}

void MissionInfoView::Hide() {
    View::Hide();
    go_FarmMode->ShowTickets(false);
    QSystem& system = *QSystem::instance();
    const bool isEvent = EventShortTimeController::IsInSpecialSpace();
    // An Extreme battle that is left without starting goes back to Normal, or to the short event
    // while the player is in its space. Read before the flag is cleared on the next line, so that
    // one kept type doesn't carry over to later closings.
    if (!keepmissiontype) system.SetMissiontype(isEvent ? MissionType::EventShortTime : MissionType::Normal);
    keepmissiontype = false;
    HideMe();
    // Ends the trigger that PreRender() set.
    QV2TutorialController::SetTrigger(TutorialTriggerType::BattleInfo, -1, false);
}

// Releases the sub state only if it is still the battle's; one that another screen has set in the
// meantime stays.
void MissionInfoView::HideMe() {
    QSystem& system = *QSystem::instance();
    if (system.subMapState() == SubMapState::MAP_STATE_BATLE)
        system.SetSubMapState(SubMapState::MAP_STATE_NONE);
}

// Lists what the template sets, and the three handlers that created() doesn't connect. The battle,
// the power values and the flags are left out, as they are worked out at run time.
DESCRIBE(MissionInfoView, View) {
    FIELDS(missionLabel, missionName, placeName, picScene, difficulty, picture, rovivuName, rovivuList,
           bossMark, rewardClaimable, cashLbl, txtCashBonusByBooster, goldPay, goldLbl, dailyBonus,
           dailyBonusText);
    FIELDS(requiredPower, currentPower, ready, underPowered, upgradeHint, gunLevel, stars, starCount,
           battleEquipment, boostItemUIList, boosts, startButton, fireLabel, upgradeButton);
    FIELDS(download, boostX2, bulletRush, go_FarmMode, missionHead, challenInfo, btnTrialMissionStep8);
    OPERATIONS(OnShopClick, OnClickBoostInfo, OnTutorialTrialMissionStep8Click);
}

}  // namespace QProject
