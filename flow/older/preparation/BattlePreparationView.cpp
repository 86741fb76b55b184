/*
 * Fills the screen before a battle and keeps it up to date. PreRender resets what belongs to one
 * showing, subscribes the first time, and lets ShowMe choose buttons and panels by the mission
 * type. After that, change events of QSystem redraw the guns and the armour, while OnAction turns
 * UI events into method calls. Leaving through Hide tidies up according to goForward; HideAlone
 * skips that part. Whether the drone's picture is ready is kept in session state, so that static
 * callers can ask without a view.
 */
#include "flow/older/preparation/BattlePreparationView.h"

#include "battle/hud/Shown.h"
#include "config/ConfigManager.h"
#include "config/progression/ConfigPlayerArmor.h"
#include "core/GameDirector.h"
#include "core/definitions/DataPlayerDefault.h"
#include "core/definitions/GameState.h"
#include "core/definitions/PriceType.h"
#include "core/loading/LoadingManager.h"
#include "core/system/ChangeEvents.h"
#include "core/system/QSystem.h"
#include "core/system/SystemState.h"
#include "core/util/QUtil.h"
#include "data/Player.h"
#include "data/UserData.h"
#include "data/economy/Items.h"
#include "data/weapons/Armour.h"
#include "data/weapons/OwnedGuns.h"
#include "engine/base/Format.h"
#include "engine/object/Describe.h"
#include "engine/tween/TweenComponent.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/Control.h"
#include "engine/ui/Label.h"
#include "engine/ui/UiTweens.h"
#include "flow/battle/BattlePreparationUIActionEvent.h"
#include "flow/challenge/BattlePrepareChallangeCtrl.h"
#include "flow/map/HintArrow.h"
#include "flow/older/preparation/BattlePrepareWeaponCtrl.h"
#include "flow/older/preparation/BattleWarnings.h"
#include "flow/older/preparation/BoostCells.h"
#include "flow/older/preparation/EquipmentIcons.h"
#include "flow/older/preparation/PlayerNameUICtrl.h"
#include "tutorial/nodes/TutorialNode.h"
#include "ui/dialogs/GuiManager.h"
#include "ui/navigation/GUIManager.h"
#include "ui/navigation/UIState.h"
#include "ui/navigation/state/BattlePreparationData.h"
#include "ui/widgets/QImage.h"
#include "ui/widgets/layout/ManualScale.h"

namespace QProject {

// --- The drone's picture ----------------------------------------------------------------------------------

void BattlePreparationView::CheckDroneUI() {
    // A static method has no view at hand, so the request travels as an event; OnAction receives
    // it and calls UpdateDroneUI.
    GameDirector::Events().HandleEvent(
        BattlePreparationUIActionEvent(BattlePreparationUIAction::UpdateDroneUI));
}

bool BattlePreparationView::IsDroneReady() {
    // -1 stands for no drone, and then there is nothing to wait for. Otherwise the answer is the
    // flag that UpdateDroneUI clears and its callback sets.
    return User().equippedDrone == -1 || droneReady();
}

void BattlePreparationView::UpdateDroneUI() {
    constexpr int kLastNotice = 3;
    // Cleared before Show is called: if the callback came at once, a later reset would wipe out
    // its answer. Without a drone the flag stays false, and IsDroneReady relies on the -1 instead.
    droneReady() = false;
    // The notice appears while the session count is 3 or less, and after that only if a newly
    // owned drone is flagged.
    droneNotificationIcon->setActive(User().currentDroneSession <= kLastNotice || User().notiNewDroneOwned);
    const int drone = User().equippedDrone;
    droneBlurObj->setActive(drone < 0);
    // The callback captures nothing and writes only session state, so it does not depend on this
    // view still existing when it runs.
    if (drone >= 0) droneInfoCtrl->Show(drone, [] { droneReady() = true; });
}

// --- Its life ---------------------------------------------------------------------------------------------

void BattlePreparationView::created() {
    View::created();
    const Handle<ManualScale>& shape = GuiManager::Instance()->manualScale;
    const auto fit = [this](float scale, float width) {
        mainBody->object().setLocalScale(Vector3::one() * scale);
        posShow->setWidth(width);
    };
    // Without a shape, or with one that is neither flag, the template's own scale and width
    // remain. isScale is asked first and wins if both are set.
    if (shape && shape->isScale) {
        fit(0.9f, 800);
    } else if (shape && shape->is8x5) {
        fit(1.05f, 960);
    }
    // Registered at creation rather than in SubscribeOnce, so actions are heard even before the
    // first PreRender. destroyed takes it off again.
    GameDirector::Events().AddEventHandler<&BattlePreparationView::OnAction>(this);
}

void BattlePreparationView::enabled() {
    // PreRender calls Setup on the challenge component before SubscribeOnce sets isInit. An
    // enabling that comes earlier must therefore not touch the component.
    if (isInit) CheckChallenge();
}

void BattlePreparationView::SubscribeOnce() {
    constexpr int kStartControl = 23;
    // Exchange returns the old value and sets the flag in one step, so later showings stop here.
    // Otherwise each PreRender would add the same listeners again, and one change would redraw the
    // guns several times.
    if (std::exchange(isInit, true)) return;
    ChangeEvents& changes = QSystem::instance()->changes;
    changes.EquipedItemsChange.add(this, &BattlePreparationView::ShowGuns);
    changes.AmmoChange.add(this, &BattlePreparationView::ShowGuns);
    changes.InventoryChange.add(this, &BattlePreparationView::ShowGuns);
    changes.ArmorItemChange.add(this, &BattlePreparationView::ShowArmor);
    LoadingManager::LoadingSceneStart().add(this, &BattlePreparationView::OnLoadingSceneStart);
    for (const auto& boost : arrIBoostCtrl) boost->Init(this);
    for (const auto& boost : arrEBoostCtrl) boost->Init(this);
    TutorialNode::Attach(playBtn->object(), kStartControl);
}

void BattlePreparationView::destroyed() {
    View::destroyed();
    GameDirector::Events().RemoveEventHandler<&BattlePreparationView::OnAction>(this);
    LoadingManager::LoadingSceneStart().remove(this, &BattlePreparationView::OnLoadingSceneStart);
    const Handle<QSystem> system = QSystem::instance();
    // The change events live inside QSystem, which may already be gone when the view is destroyed.
    // If isInit is false, SubscribeOnce has never run and there are no such listeners to remove.
    if (!system || !isInit) return;
    ChangeEvents& changes = system->changes;
    changes.EquipedItemsChange.remove(this, &BattlePreparationView::ShowGuns);
    changes.AmmoChange.remove(this, &BattlePreparationView::ShowGuns);
    changes.InventoryChange.remove(this, &BattlePreparationView::ShowGuns);
    changes.ArmorItemChange.remove(this, &BattlePreparationView::ShowArmor);
}

void BattlePreparationView::OnLoadingSceneStart() {
    // While the current scene is still the map, the screen stays up through the loading.
    if (QSystem::instance()->state.curSceneID != SceneID::Map) HideAlone();
}

void BattlePreparationView::HideAlone() {
    // The qualified call goes past this class's own Hide, so boosts are not given back and the
    // raid's dialog is not refreshed. The sub-state is reset all the same.
    View::Hide();
    QSystem::instance()->SetSubMapState(SubMapState::MAP_STATE_NONE);
}

void BattlePreparationView::OnAction(const BattlePreparationUIActionEvent& action) {
    using enum BattlePreparationUIAction;
    switch (action.ActionType) {
        case RefreshShow:
            // The enumerators brought in by using enum hide the methods of the same name, so those
            // methods need the class name in front.
            return BattlePreparationView::RefreshShow();
        case Close:
            return HideAlone();
        case EnterBattle:
            return BattlePreparationView::EnterBattle();
        case RaibossCheck:
            return OnShowMap();
        case RemoveDroneNotice:
            return droneNotificationIcon->setActive(false);
        case UpdateRBTicket:
            return UpdateRaidbossTicket();
        case UnUseGunToken:
            return QSystem::instance()->guns.UndoGunToken();
        case OnPlayClick:
            return BattlePreparationView::OnPlayClick();
        case UpdateDroneUI:
            return BattlePreparationView::UpdateDroneUI();
        case P2PBattle:
            return OnP2PStart();
        case CheckPlayerName:
            return playerNameUI->Init();
        default:  // they belong to boosts that are no longer kept
            return;
    }
}

// --- Showing ----------------------------------------------------------------------------------------------

void BattlePreparationView::PreRender() {
    // Each showing starts as if the player will go back; a button that leads onward has to set the
    // flag before the view is hidden.
    goForward = false;
    QSystem::instance()->SetSubMapState(SubMapState::MAP_STATE_BATLE);
    data = GUIManager::UIState()->BattlePreparationData;
    newChallengeModeComp->Setup();
    SubscribeOnce();
    // ShowMe is skipped when the dialog now showing is this very object.
    if (GuiManager::Instance()->curDialogShow != &object()) ShowMe();
}

void BattlePreparationView::ShowMe() {
    constexpr int kHint = 7, kHintOffset = 50, kPlaceOfCash = 5;
    constexpr float kSecondGroup = 110;
    QSystem& system = *QSystem::instance();
    gloveInfoCtrl->HideError();
    droneInfoCtrl->HideError();
    RefreshShow();
    for (const Handle<SceneObject>& box : {Handle<SceneObject>(battleWarning->object()),
                                           Handle<SceneObject>(challengeCashChange->object()), hintDialog})
        box->setActive(false);
    lbNameBoost->setText("Choose your boost(s)");
    lbDetailBoost->setText("");
    playTweens(object());

    // The raid swaps playBtn for showMapBtn, and further down it also adds the tickets and the
    // player's name.
    const bool isRaid = system.missiontype() == MissionType::RaidBoss;
    SetShown(posShow, true);
    SetShown(playBtn, !isRaid);
    SetShown(showMapBtn, isRaid);
    List<int>& hints = User().listHintTriggered;
    const bool sellsDrones = QSystem::IsRaidbossUnlock();
    // The hint is recorded only if ShowHint reports success, so one that could not be shown is
    // tried again next time. The order of the conditions matters, since ShowHint already displays
    // it: it must run last.
    if (!hints.contains(kHint) && sellsDrones &&
        GUIManager::Instance()->hintArrow()->ShowHint(*droneBtn->object().box(), HintArrow::Side::Left,
                                                      kHintOffset))
        hints.add(kHint);
    CheckChallenge();
    battlePrepareWeapon1Ctrl->ShowLockGun(false);
    battlePrepareWeapon2Ctrl->ShowLockGun(false);
    if (isRaid) {
        UpdateRaidbossTicket();
        playerNameUI->Show();
        playerNameUI->ShowPlayerNameHint();
    } else {
        playerNameUI->Hide();
    }

    boostGroup1Obj->setActive(true);
    // Index 5 needs at least six cells; a template with fewer is left alone.
    if (arrIBoostCtrl.size() > kPlaceOfCash) SetShown(arrIBoostCtrl[kPlaceOfCash], true);
    SetShown(expCapsuleEquipped, false);
    SetShown(expCapsuleInventory, false);
    hintContentNormal->setActive(true);
    hintContentP2P->setActive(false);
    for (const Handle<Box>& place : boostGroup2) place->setAnchoredPosition({kSecondGroup, 0});
}

void BattlePreparationView::CheckChallenge() {
    newChallengeModeComp->ShowDeactiveText();
    newChallengeModeComp->CheckActiveNewChallengeMode({}, nullptr);
}

// Also reached through the RefreshShow action, so it redraws only guns, armour and drone, and
// leaves the buttons and hints chosen by ShowMe untouched.
void BattlePreparationView::RefreshShow() {
    lbUnlockAmmor->setText(format("Unlock at Rank {0}", DataPlayerDefault::Default_LevelGetArmor));
    lbUnlockDrone->setText(format("Unlock at Mission {0}", DataPlayerDefault::Default_MissionGetDrone));
    ShowGuns();
    ShowArmor();
    UpdateDroneUI();
}

void BattlePreparationView::ShowGuns() {
    QSystem& system = *QSystem::instance();
    // Changes of items or ammo can arrive while another scene is current; the slots then keep what
    // they showed.
    if (system.state.curSceneID != SceneID::Map) return;
    battlePrepareWeapon1Ctrl->Setup(system.items.GetCurEquipedGun(DataPlayerDefault::Default_SlotEqui1));
    battlePrepareWeapon2Ctrl->Setup(system.items.GetCurEquipedGun(DataPlayerDefault::Default_SlotEqui2));
}

void BattlePreparationView::ShowArmor() {
    constexpr int kPromotedLevel = 10;
    constexpr float kPulse = 0.8f, kTextAlpha = 200.0f / 255;
    QSystem& system = *QSystem::instance();
    // Null when the player does not own the current armour. That case shows the lock, sets the
    // numbers to "0" and returns before anything below reads the pointer.
    const InfoArmor* armor = User().armor.find(User().curArmor);
    goArmorLock->setActive(!armor);
    // This method runs again at each armour change, so the old pulse is stopped first. Otherwise
    // several tweens would fight over the same alpha.
    promotion.stop();
    const bool isPromoted = armor && armor->level == kPromotedLevel;
    SetShown(promoUpgrade, isPromoted);
    if (!armor) {
        btnArmorRepair->interactable = false;
        for (const Handle<Label>& number :
             {numlbArmorLevel, numlbArmorHP, lbUpgradeAmmorPrice, lbRepairAmmorPrice})
            number->setText("0");
        return;
    }
    numlbArmorLevel->setText(format("LV.{0}", armor->level));
    PriceType money;
    // The call also fills money, by reference, so it has to come before the icon is chosen from
    // it.
    lbUpgradeAmmorPrice->setText(std::to_string(system.armour.GetCurArmorPriceUpgrade(money)));
    iconMoneyUpgrade->SetSpriteName(money == PriceType::PriceTypeGame ? "Icon_Money0" : "Icon_Gold0");
    lbRepairAmmorPrice->setText(std::to_string(system.armour.GetCurArmorPriceRepair()));
    std::string left;
    // Gives back the colour and writes the matching text into left; the label below needs both.
    const Color wear = system.armour.GetColorArmor(left);
    spIconArmor->color = wear;
    numlbArmorHP->setText(left);
    numlbArmorHP->color = {wear.r, wear.g, wear.b, kTextAlpha};
    const auto row = Tables().configPlayerArmor()->GetConfigPlayerRecordByID(User().curArmor);
    // Repair is possible only if the armour has a config row and has lost durability. With a total
    // of 100 at its level, 99 enables the button and 100 does not.
    btnArmorRepair->interactable = row && armor->durability < row->GetTotalArmor(armor->level);
    if (!isPromoted) return;
    // The pulse runs from here up to 1 and back. Its handle is kept in promotion, so that the next
    // ShowArmor or Hide can stop it.
    promoUpgrade->alpha = 0;
    promotion = tweenAlpha(promoUpgrade, 1, kPulse).ease(Easing::Linear).loops(-1, Loop::BackAndForth);
}

void BattlePreparationView::UpdateRaidbossTicket() {
    constexpr int kTextTickets = 8051;
    fightLb->setText(format(QUtil::GetString(kTextTickets), User().GetTotalRaidbossTicket()));
}

void BattlePreparationView::UnHighlightBoost(BoostItems boost) {
    for (const auto& cell : arrEBoostCtrl) {
        // There is no break after a match, so if several cells hold the boost, each is emptied.
        // The item is set to None before ResetBoost, which thus finds the cell already empty.
        if (cell->boostItem != boost) continue;
        cell->boostItem = BoostItems::None;
        cell->ResetBoost();
    }
}

void BattlePreparationView::Reposition(bool haveChallenge) {
    constexpr Vector2 normalPos = {-365, 29}, challenPos = {-638.6f, 29};
    // The button and its copy on the hint page get the same position, so that they keep lying over
    // each other. With a challenge both move 273.6 to the left, from -365 to -638.6, at the same
    // height.
    for (const Handle<Box>& button : {BBBtn, BBHintBtn})
        button->setAnchoredPosition(haveChallenge ? challenPos : normalPos);
}

void BattlePreparationView::ShowEff() {
    constexpr int kGroups[] = {1002, 1};
    for (const int group : kGroups) playTweens(object(), group);
}

void BattlePreparationView::OnCashChange(int oldCash, int newCash) {
    // The change is announced only with version 2 of the challenge mode, and not while the version
    // 3 test is on.
    if (QSystem::IsChallengeModeV2() && !QSystem::IsABTestChallengeModeV3())
        challengeCashChange->Show(oldCash, newCash);
}

void BattlePreparationView::Hide() {
    promotion.stop();
    QSystem& system = *QSystem::instance();
    // Only going back checks the unused boosts and refreshes the raid's dialog. When the player
    // goes on, to the gun shop for example, both are left as they are.
    if (!goForward) {
        QSystem::CheckReStoreBoostIfUnused();
        if (system.missiontype() == MissionType::RaidBoss) GuiManager::RaidbossBoss_Refresh();
    }
    HideAlone();
}

DESCRIBE(BattlePreparationView, View) {
    FIELDS(playBtn, showMapBtn, battlePrepareWeapon1Ctrl, battlePrepareWeapon2Ctrl, boostGroup1Obj,
           boostGroup2, arrEBoostCtrl, arrIBoostCtrl, expCapsuleEquipped, expCapsuleInventory, lbNameBoost,
           lbDetailBoost);
    FIELDS(numlbArmorLevel, numlbArmorHP, lbUnlockAmmor, lbUpgradeAmmorPrice, lbRepairAmmorPrice,
           iconMoneyUpgrade, spIconArmor, btnArmorRepair, goArmorLock, promoUpgrade);
    FIELDS(gloveInfoCtrl, droneInfoCtrl, lbUnlockDrone, droneBlurObj, droneNotificationIcon, droneBtn,
           battleWarning, challengeCashChange, newChallengeModeComp, playerNameUI, fightLb);
    FIELDS(hintDialog, hintContentNormal, hintContentP2P, BBHintChild1, BBHintChild2, BBBtn, BBHintBtn,
           mainBody, posShow);
    OPERATIONS(OnPlayClick, OnShowMap, OnUpgradeArmorClick, OnBoostBonusClick, OnHint1Close, OnHint2Close,
               OnInfoClick);
    OPERATIONS(OnSwitchGunClick, OnGloveClick, OnDroneClick, OnAvatarClick, OnNameHintClick);
}

}  // namespace QProject
