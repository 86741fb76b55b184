/*
 * Runs the tower screen around one chosen floor, held in CurBattle. ShowTowerInfo loads that floor
 * and redraws everything from it: title, gun, power, rewards, downloads and start button.
 * PreRender shows the current floor this way, SwitchTower another one. Between redraws, frame
 * keeps the gun picture up to date, and the download event brings the hidden parts back. The
 * sub-map state is shared with the rest of the game: ShowMe claims it when it is free, and HideMe
 * gives it back.
 */
#include "flow/battle/TowerInfoView.h"

#include "battle/hud/Shown.h"
#include "battle/weapons/GunSkinManager.h"
#include "config/ConfigManager.h"
#include "config/missions/ConfigBattle.h"
#include "config/skins/ConfigSkinForSale.h"
#include "config/weapons/ConfigWeapon.h"
#include "core/GameDirector.h"
#include "core/definitions/EffectID.h"
#include "core/definitions/GameState.h"
#include "core/loading/LoadingManager.h"
#include "core/sound/SoundManager.h"
#include "core/system/ChangeEvents.h"
#include "core/system/QSystem.h"
#include "core/system/SystemState.h"
#include "core/util/QUtil.h"
#include "core/util/TweenUtil.h"
#include "data/Player.h"
#include "data/SuggestedPower.h"
#include "data/UserData.h"
#include "data/economy/Items.h"
#include "data/weapons/GunSystem.h"
#include "engine/base/Format.h"
#include "engine/base/Text.h"
#include "engine/object/Describe.h"
#include "engine/tween/TweenComponent.h"
#include "engine/ui/Control.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "engine/ui/ScrollView.h"
#include "engine/ui/UiTweens.h"
#include "flow/battle/MissionInfoActionEvent.h"
#include "flow/tower/TowerNode.h"
#include "flow/unlock/TowerModeFlow.h"
#include "flow/unlock/TowerPassFlow.h"
#include "tutorial/QV2TutorialNode.h"
#include "tutorial/QuickTutorial.h"
#include "ui/dialogs/BlockRayCast.h"
#include "ui/dialogs/GuiManager.h"
#include "ui/downloads/DownloadSceneUGUICtrl.h"
#include "ui/navigation/GUIManager.h"
#include "ui/navigation/UIState.h"
#include "ui/widgets/badges/NotificationDot.h"
#include "ui/widgets/badges/Notifiers.h"
#include "ui/widgets/effects/TweenTextMatrix.h"

namespace QProject {

namespace {

constexpr const char* kWrongFloor = "Wrong configuration, please check it";

void PlayFromStart(const List<Handle<TweenComponent>>& animations) {
    for (const Handle<TweenComponent>& animation : animations) {
        animation->playForward();
        animation->reset();
    }
}

}  // namespace

Handle<TowerInfoView> TowerInfoView::Instance() {
    return Run().screen;
}

// The four subscriptions to shared senders last as long as the screen exists, even while it is
// inactive. destroyed has to take back the same four.
void TowerInfoView::created() {
    View::created();
    Run().screen = this;
    redNoti->SetNotiContext<TowerPassNotifier>();
    btnStart->clicked.add(this, &TowerInfoView::OnButtonStartClick);
    btnUpgrade->clicked.add(this, &TowerInfoView::OnBuyClick);
    GameDirector::Events().AddEventHandler<&TowerInfoView::OnMissionInfoAction>(this);
    GameDirector::Events().AddEventHandler<&TowerInfoView::OnDownloadAction>(this);
    QSystem::instance()->changes.EquipedItemsChange.add(this, &TowerInfoView::RefreshBtnRecommend);
    LoadingManager::LoadingSceneStart().add(this, &TowerInfoView::OnLoadingSceneStart);
}

void TowerInfoView::destroyed() {
    View::destroyed();
    GameDirector::Events().RemoveEventHandler<&TowerInfoView::OnMissionInfoAction>(this);
    GameDirector::Events().RemoveEventHandler<&TowerInfoView::OnDownloadAction>(this);
    // The system may be gone before the screen is, so it is looked up again and tested here.
    if (const Handle<QSystem> system = QSystem::instance())
        system->changes.EquipedItemsChange.remove(this, &TowerInfoView::RefreshBtnRecommend);
    LoadingManager::LoadingSceneStart().remove(this, &TowerInfoView::OnLoadingSceneStart);
}

void TowerInfoView::enabled() {
    constexpr float kWithoutTouch = 0.35f;
    // Touches are held off briefly after opening, but not for a player who hasn't won a mission
    // yet.
    if (User().HighestMissionWonId() > 0) BlockRayCast::Block(kWithoutTouch);
    TowerModeFlow::StopFocus();
}

// The gun is looked up in every frame, so a new skin or a purchase shows without an event of its
// own. Without a floor there is nothing to compare with.
void TowerInfoView::frame() {
    if (!CurBattle) return;
    SetPicGunRequired();
    if (FirstShow) RunTutorial();
}

void TowerInfoView::OnLoadingSceneStart() {
    // This gives back the sub-map state and leaves the view itself open. On the map scene the
    // state is kept.
    if (QSystem::instance()->state.curSceneID != SceneID::Map) HideMe();
}

void TowerInfoView::OnMissionInfoAction(const MissionInfoActionEvent& event) {
    if (!object().isActive()) return;  // the mission screen hears the same
    if (event.ActionType == MissionInfoViewAction::StartMission) OnButtonStartClick();
    if (event.ActionType == MissionInfoViewAction::DownloadScene && !DownloadSceneUGUICtrl::IsDownloading())
        downloadCtrl->OnDownloadClick();
}

// A download that was started for another screen is ignored, as is one that ends before a floor is
// chosen.
void TowerInfoView::OnDownloadAction(const DownloadSceneActionEvent& event) {
    if (!event.IsDoneFor(kScreen) || !CurBattle) return;
    SetShown(btnStart, CurBattle->battleInfoID >= CurTower());
    goRecommendAndRewards->setActive(true);
}

// --- The floor --------------------------------------------------------------------------------------------

void TowerInfoView::PreRender() {
    ShowTowerInfo(MissionType::Extreme, CurTower());
    SetCurMap(CurTower());
    MoveContentToTower(float(CurTower()));
    groupTowerPass->setActive(!TowerPassFlow::FirstShow());
    PlayIntroAnim = [this] { PlayFromStart(appearAnims); };
}

void TowerInfoView::SwitchTower(int floor) {
    ShowTowerInfo(MissionType::Extreme, floor);
}

// A floor below 1 is stored as 1, and PreRender reads the stored value back, so CheatTower(0)
// shows floor 1.
void TowerInfoView::CheatTower(int floor) {
    SetCurTower(floor);
    PreRender();
}

// CurBattle is replaced before anything is drawn, because the steps after it read the floor from
// there. If there is no such floor it becomes null: the method stops, the old texts stay, and
// frame does nothing.
void TowerInfoView::ShowTowerInfo(MissionType missionType, int towerInfoID) {
    constexpr int kPlaceOnMap = 206;
    QSystem& system = *QSystem::instance();
    btnStart->interactable = towerInfoID == CurTower();
    // This resets what an earlier floor may have hidden, so it must come before CheckIfBattleCDN,
    // which can hide the rewards again.
    ShowMe();
    CurBattle = system.GetConfigByID(towerInfoID, MissionType::Extreme);
    if (!CurBattle) return;
    if (CurBattle->type == "C") {
        system.SetMissiontype(missionType = MissionType::Extreme);
        GUIManager::UIState()->UpdateMissionInfoData(missionType, towerInfoID);
    }
    system.state.curMissionSelect = kPlaceOnMap;
    system.state.curBattleIDSelect = towerInfoID;

    ShowTitle(towerInfoID);
    SetPicGunRequired();
    RefreshBtnRecommend();
    PlayFromStart(object().componentsBelow<TweenComponent>());
    for (const auto& text : object().componentsBelow<TweenTextMatrix>()) text->PlayEffText(false);
    CheckIfBattleCDN();
    SetPowerUI(*CurBattle);
    ShowRewards();
    // With floor 12 current, floor 11 has no start button and shows its claimed marks, 12 can be
    // started, and 13 shows a button that was disabled above.
    SetShown(btnStart, towerInfoID >= CurTower());
    for (const Handle<SceneObject>& mark : goClaimeds) mark->setActive(towerInfoID < CurTower());
}

void TowerInfoView::ShowTitle(int floor) {
    constexpr int kTextFloor = 101874, kTextRule = 8404;
    constexpr float kLettersPerSecond = 40, kRunTo = 320, kRunSeconds = 1.5f;
    // Ends the typing of the previous title first; otherwise that tween could go on writing the
    // old floor into the label.
    typing.finish();
    const std::string title = format("{0} {1}", toUpper(QUtil::GetString(kTextFloor)), floor);
    txtArea->setText(title);
    typing = TweenUtil::TweenText(txtArea, title, kLettersPerSecond);
    lbspecialmissiondes->setText(QUtil::GetString(kTextRule));
    const List<Handle<Image>> stripes = gospecialmissiondesbg->componentsBelow<Image>(Include::Inactive);
    for (const Handle<Image>& stripe : stripes) stripe->color = Color::red();
    // The stripe's run never ends by itself, so one that is active is kept. Without this test each
    // change of floor would add another tween on the same box.
    if (stripes.empty() || running.isActive()) return;
    const Handle<Box> first = stripes.first()->object().box();
    running = tweenAnchored(first, {kRunTo, first->anchoredPosition().y}, kRunSeconds)
                  .ease(Easing::Linear)
                  .loops(-1);
}

void TowerInfoView::ShowRewards() {
    // A factor of 1 means no bonus and hides the sign. With 2 it reads "REWARD x 2".
    dailyBonusOB->setActive(CurBattle->biasReward != 1);
    lbBonus->setText(format("REWARD x {0}", CurBattle->biasReward));
    txtGoldReward->setText(QUtil::GetStringFormatNum(CurBattle->paymoney));
    // A reward of zero hides its whole panel instead of showing a 0; cash is treated the same
    // below.
    panelGold->setActive(CurBattle->paymoney > 0);
    txtCashReward->setText(QUtil::GetStringFormatNum(CurBattle->gamemoney));
    panelCash->setActive(CurBattle->gamemoney > 0);
    const std::string gift = TowerGift::Of(*CurBattle);
    panelGift->setActive(!gift.empty());
    if (!gift.empty()) ShowGiftInfo(gift);
}

/// The shop tells of a skin on which floor it is won: the two must agree.
void TowerInfoView::ShowGiftInfo(const std::string& text) {
    const TowerGift gift = TowerGift::Read(text);
    if (gift.picture.empty()) return log::error(kWrongFloor);
    txtGift->setText(toUpper(QUtil::GetString(gift.nameId)));
    GUIManager::LoadSpriteGunOrSkin(imgGift, gift.picture);
    // When the picture is the gun's own, the gift is the gun and has no skin sale to compare. For
    // a skin, the sale's price holds the floor: a price of 30 fits floor 30 alone. A mismatch is
    // only logged, and the gift stays visible.
    if (gift.picture == gift.gun) return;
    const auto sale = Tables().configSkinForSale()->GetRecordByPicName(gift.gun, gift.skin);
    if (!sale || sale->price != CurBattle->battleInfoID) log::error(kWrongFloor);
}

// Compares the player's power with what the floor asks, and leaves the asked value in GunSystem
// for others. The upgrade hint needs three things at once: too little power, enough money, and a
// gun that can still be upgraded.
void TowerInfoView::SetPowerUI(const BattleConfig& battle) {
    GunSystem& guns = *GunSystem::Instance();
    const PowerMatch power = PowerMatch::With(battle);
    const bool isEnough = power.IsEnough();
    guns.LastPowerMissionNeeded = power.asked;
    txtPowerPlayer->setText(format("<COLOR=#{0}>{1}</COLOR>", isEnough ? "66fb13" : "ED4127", power.Owned()));
    txtPowerRequired->setText(power.Asked());
    ShowCondition(0, isEnough);
    _gunPowerNoti->setActive(!isEnough && guns.HasEnoughMoneyToUpgradeGun() && guns.CanUpgradeGun());
}

// Needs a floor in CurBattle; both callers test that first. With nothing in the first gun slot the
// picture is hidden and the gun condition keeps its last look.
void TowerInfoView::SetPicGunRequired() {
    const bool isArmed = bool(QSystem::instance()->items.GetCurEquipedGun(0));
    SetShown(picGunRecommend, isArmed);
    if (!isArmed) return;
    // Owning the suggested gun is enough here; it needn't be the one carried.
    ShowCondition(1, User().Inventory().contains(CurBattle->suggestGun));
    const Shared<ItemConfig> gun = Tables().configItem()->GetConfigByID(CurBattle->suggestGun);
    if (!gun) return;
    const int skin = GunSkinManager::GetCurSkinIndex(gun->idItem);
    const std::string picture = skin > 0 ? format("{0}_{1}", gun->picName, skin) : gun->picName;
    // Stores the new name and compares the old one in one step, so the calls from frame load a
    // sprite only on a change, such as from AK47 to AK47_3.
    if (std::exchange(shownGun, picture) == picture) return;
    GUIManager::LoadSpriteGunOrSkin(picGunRecommend, picture);
    txtGun->setText(toUpper(QUtil::GetString(gun->idName)));
}

// Callers pass tab 0 for power and 1 for the gun, so both image lists need two entries, in that
// order.
void TowerInfoView::ShowCondition(int tab, bool isMet) {
    imgTabTitle[tab]->setSprite(GUIManager::GetSpriteBase(sprTabTitle[isMet ? 0 : 1]));
    imgTabWarning[tab]->setActive(!isMet);
}

/// Every sixth floor fetches the files of the next six with its own.
void TowerInfoView::CheckIfBattleCDN() {
    constexpr int kEvery = 6;
    const int floor = CurBattle->battleInfoID;
    // Floors 1, 7 and 13 leave a remainder of 1 and ask for seven floors: 7 covers 7 to 13. Floor
    // 8 asks for itself alone.
    const ModeBundles missing = GetSceneToDownload(floor, floor % kEvery == 1 ? kEvery + 1 : 1);
    if (missing.scenes.contains("WinterTownNight")) log::error(kWrongFloor);
    downloadCtrl->CheckDownloadScene(missing.scenes, kScreen, missing.zombies, missing.guns);
    // The rewards give way to the download panel while it is active; OnDownloadAction shows them
    // again when the files have arrived.
    goRecommendAndRewards->setActive(!downloadCtrl->object().isActiveSelf());
}

void TowerInfoView::RunTutorial() {
    constexpr int kTextTower = 101882;
    constexpr const char* kLocation = "TOWER";
    Steps chain;
    // The steps run later than this method, so they find the screen through Instance(). Nothing is
    // said or pointed at until it is active.
    chain.wait(until([] { return Instance() && Instance()->object().isActive(); }));
    chain.add(QuickTutorial::ShowNPC(QUtil::GetString(kTextTower)))
        .add(QuickTutorial::TrackData(1, kLocation));
    chain.add(
        QuickTutorial::ShowNode([] { return QV2TutorialNode::On(Instance()->btnStart->object()); }, false));
    chain.add(QuickTutorial::TrackData(2, kLocation));
    QuickTutorial::PushForVisit(this, FirstShow, chain);
}

// --- Other screens ----------------------------------------------------------------------------------------

void TowerInfoView::RefreshBtnRecommend() {
    SetShown(btnUpgrade, true);
}

void TowerInfoView::OnBuyClick() {
    // An empty first slot gives no gun to open the shop at, so the shop opens without a choice.
    const int carried = User().EquipedItems().get(0);
    carried > 0 ? GuiManager::ShowWeaponShop(carried) : GuiManager::ShowWeaponShop();
    SoundManager::PlayAudio2D(EffectID::N_Select_UpgradeBTN);
}

void TowerInfoView::OnShopClick() {
    CurBattle ? GuiManager::ShowWeaponShop(CurBattle->suggestGun) : GuiManager::ShowWeaponShop();
}

void TowerInfoView::SetupEquipment() {
    QSystem::instance()->items.FixedWrongEquipWeapon();
}

void TowerInfoView::OnButtonTowerPass() {
    GuiManager::ShowTowerPassView();
    SoundManager::PlayAudio2D(EffectID::ClickNormal);
}

// Claims the sub-map state only when nobody holds it; another state stays untouched. HideMe
// likewise clears just the battle state, so repeated calls do no harm.
void TowerInfoView::ShowMe() {
    QSystem& system = *QSystem::instance();
    if (system.subMapState() == SubMapState::MAP_STATE_NONE)
        system.SetSubMapState(SubMapState::MAP_STATE_BATLE);
    downloadCtrl->Hide();
    SetShown(btnStart, true);
    goRecommendAndRewards->setActive(true);
}

// The count drops with each closing, so the 1 set at a start becomes 0 here.
void TowerInfoView::Hide() {
    --stackPopup();
    View::Hide();
    QSystem::instance()->SetMissiontype(MissionType::Extreme);
    HideMe();
}

void TowerInfoView::HideMe() {
    QSystem& system = *QSystem::instance();
    if (system.subMapState() == SubMapState::MAP_STATE_BATLE)
        system.SetSubMapState(SubMapState::MAP_STATE_NONE);
}

DESCRIBE(TowerInfoView, View) {
    FIELDS(txtArea, lbspecialmissiondes, gospecialmissiondesbg, txtGoldReward, txtCashReward, txtGift,
           txtPowerPlayer, txtPowerRequired, lbBonus, txtGun, panelGold, panelCash, panelGift, dailyBonusOB);
    FIELDS(goRecommendAndRewards, imgGift, picGunRecommend, imgTabTitle, imgTabWarning, sprTabTitle, btnStart,
           btnUpgrade, _gunPowerNoti, groupTowerPass, redNoti, goClaimeds, appearAnims, downloadCtrl);
    FIELDS(infiniteScroll, mapHolder, VerticalLine);
    OPERATIONS(OnShopClick, SetupEquipment, SwitchTower, OnButtonTowerPass);
}

}  // namespace QProject
