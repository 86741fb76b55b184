/*
 * Opens the game's screens, message boxes, battle panels and widgets one by one in a running
 * session, and judges each by whether its object appeared, whether widgets are missing and whether
 * errors were logged meanwhile. A list pairs each name with a function that opens and one that
 * closes; show picks from it, brings the session to the world map and hands each choice to
 * isFinished. There the opener runs, frames pass, a picture may be saved, and the closer and
 * backToMap clear up. The exhibits share one game with its user data, singletons and views, so
 * what one leaves behind meets the next.
 */
#include "app/Gallery.h"

#include <cstdio>
#include <functional>
#include <utility>

#include "app/CompetitionExhibits.h"
#include "app/EventExhibits.h"
#include "app/PassExhibits.h"
#include "app/Reach.h"
#include "app/ShortEventExhibits.h"
#include "app/WidgetExhibits.h"
#include "battle/hud/MainUIEvent.h"
#include "battle/hud/feedback/MainUIEndMissionAnimation.h"
#include "battle/hud/gauges/BossHP.h"
#include "battle/items/BattleItemManager.h"
#include "config/ConfigManager.h"
#include "config/drones/ConfigDrone.h"
#include "config/rewards/RewardTypes.h"
#include "config/weapons/ConfigWeapon.h"
#include "core/definitions/BoostType.h"
#include "core/definitions/GUNID.h"
#include "core/definitions/TradeFeature.h"
#include "core/system/QSystem.h"
#include "core/system/SystemState.h"
#include "core/util/QUtil.h"
#include "data/UserData.h"
#include "display/Window.h"
#include "engine/assets/Assets.h"
#include "engine/base/Error.h"
#include "engine/base/Files.h"
#include "engine/base/Format.h"
#include "engine/base/Log.h"
#include "engine/base/Text.h"
#include "engine/object/SceneObject.h"
#include "engine/object/World.h"
#include "engine/scene/Scenes.h"
#include "engine/session/Session.h"
#include "engine/tween/Tween.h"
#include "engine/ui/AutoLayout.h"
#include "engine/ui/Bar.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "flow/battle/ControlResult.h"
#include "flow/battle/Popup_ReviveView.h"
#include "flow/battle/RewardEndBattleUI.h"
#include "flow/loading/NewLoading.h"
#include "flow/map/ControlMapView.h"
#include "meta/gifts/GiftRewardData.h"
#include "meta/passes/PassSystem.h"
#include "meta/passes/competition/Competitions.h"
#include "net/standin/StandIn.h"
#include "ui/dialogs/DialogErrorController.h"
#include "ui/dialogs/GuiFeedBack.h"
#include "ui/dialogs/GuiManager.h"
#include "ui/dialogs/PopupController.h"
#include "ui/dialogs/QMessageBox.h"
#include "ui/dialogs/QMessageBoxCortana.h"
#include "ui/dialogs/QMessageBoxRewardList.h"
#include "ui/framework/View.h"
#include "ui/framework/ViewKinds.h"
#include "ui/framework/ViewManager.h"
#include "ui/navigation/GUIActionEvent.h"
#include "ui/navigation/GUIManager.h"
#include "ui/navigation/UIState.h"
#include "ui/navigation/View.h"
#include "ui/navigation/state/DroneShopData.h"
#include "ui/navigation/state/PopupReceiveWeaponData.h"
#include "ui/shells/Shells.h"

using namespace QProject;
using engine::Log;

/// Something that can be shown. `open` answers its object, none when it could not be made.
struct Gallery::Exhibit {
    // Serves as the printed name, as the picture's file name and as the key that the wanted names
    // are compared with. Two exhibits of one name would share one picture path.
    std::string name;
    std::function<Handle<SceneObject>()> open;
    // Called even when `open` answered none, since the opener may have changed data before it
    // failed.
    std::function<void()> close;
};

namespace {

// The view that all exhibits return to: closeShell leaves it in place and backToMap pops down to
// it.
constexpr const char* kMap = "Screen_WorldMapView";

/// For the screens that close again when nobody says what they are about.
Parameters subjectOf(std::string_view shell) {
    // The branches are of two kinds: some answer the parameters at once, others only put data
    // where the view will look for it and fall through to the last line, which then supplies the
    // parameters.
    if (shell == "Popup_QuickBuyBoostView" || shell == "Popup_QuickBuyConsumableView") return With(0);
    if (shell == "Popup_QuickBuyResourceView") return With(std::string("BuyGun"), ItemType::GOLD, 400);
    if (shell == "Popup_BoostInfoView") {
        // There is no return in this branch. One piece of each boost goes into BattleItemManager
        // before the view is opened.
        for (const BoostType boost : {BoostType::Toxic, BoostType::Explosive, BoostType::Penetrating})
            BattleItemManager::UpdateBoostQuantity(boost, 1, TradeFeature::Tutorial);
    }
    if (shell == "Popup_BoostTimeInfoView") {
        // 1200 / 60 = 20 minutes. The time has to be set before the view is opened with the same
        // boost.
        constexpr float kSecondsLeft = 1200;
        BattleItemManager::UpdateBoostTime(BoostType::Explosive, kSecondsLeft);
        return With(BoostType::Explosive);
    }
    if (shell == "Popup_UserProfileView") return With(true, std::string(), std::string(), 2600.0, 23, 17, 4);
    if (shell == "Popup_LoadProfileEventView") return With(std::string("BulletRush"), 3);
    if (shell == "Popup_PromotionPackView") return With(std::string("com.tessaline.promo.01starterpack"));
    if (shell == "Popup_LogView") return With(std::string("Day 1, 18:20: +480\nDay 2, 07:45: +1,120"));
    // Stands before the return for Popup_QuestPassRewardInfoView because that name contains "Pass"
    // as well and needs the passes running. Moving it below would leave that popup out.
    if (shell.find("Pass") != std::string_view::npos) runPasses();
    if (shell == "Popup_QuestPassRewardInfoView") return With(8);
    // kGun and kEarnedSkin are both 10 but mean different things: an id for the equipment popup,
    // and the number paired with "AK47" for the received weapon. Changing one does not call for
    // changing the other.
    constexpr int kGun = 10, kEarnedSkin = 10, kTextTooWeak = 101901;
    const Shared<UIState> shown = GUIManager::UIState();
    if (shell == "Screen_ReceiveWeaponView") *shown->PopupReceiveWeaponData = {{{"AK47", kEarnedSkin}}, true};
    if (shell == "Screen_DroneShopView")
        shown->DroneShopData->DroneRecords = Tables().configDrone()->GetAllConfig();
    if (shell == "Popup_EquipmentView") shown->UpdatePopupEquipment(kGun);
    if (shell == "Popup_IncreasePowerTowerView") {
        constexpr int kTextFloorTooHard = 101883;
        // Both power popups get the same pair of numbers, 1040 and 2600, a ratio of 0.4. They
        // differ in their text.
        shown->UpdateIncreasePowerData(QUtil::GetString(kTextFloorTooHard), 1040, 2600);
    }
    if (shell == "Popup_IncreasePowerView") {
        shown->UpdateIncreasePowerData(QUtil::GetString(kTextTooWeak), 1040, 2600);
    }
    return subjectOfEventScreen(shell);
}

// The preparing calls come before ShowView, so their effects are in place when the view opens. The
// view is then looked up by name and layer; if it isn't there, the answer is null and isFinished
// reports "no template".
Handle<SceneObject> openShell(const Shell& shell) {
    prepareEventScreen(shell.name);
    enterEventFor(shell.name);
    joinForScreen(shell.name);
    GUIManager::ShowView(shell.name, subjectOf(shell.name));
    const auto view = Wrenkit::UI::ViewManager::GetInstance()->GetView(shell.name, shell.layer);
    return view ? Handle<SceneObject>(view->object()) : nullptr;
}

// The view is looked up afresh, as it may have closed itself meanwhile. The two leaving calls run
// even without a view, because openShell prepares its state before it knows whether a view will
// appear.
void closeShell(const Shell& shell) {
    const auto manager = Wrenkit::UI::ViewManager::GetInstance();
    const auto view = manager->GetView(shell.name, shell.layer);
    if (view && shell.name != kMap) manager->RemoveView(*view, shell.layer);
    leaveEventScreen(shell.name);
    leaveEventAfter(shell.name);
}

// One reward that is described by its number alone, 300 in money, and one that also needs a name
// in strValue. The objects are made anew on each call, so a dialog that changes them doesn't
// affect the next one.
List<Shared<GiftRewardData>> someRewards() {
    const auto gold = Shared<GiftRewardData>::make();
    gold->RewardType = GiftRewardType::PayMoney;
    gold->number = 300;
    const auto gun = Shared<GiftRewardData>::make();
    gun->RewardType = GiftRewardType::GunSkin;
    gun->strValue = "AK47";
    gun->number = 1;
    return {gold, gun};
}

// One content serves all message types: title, caption, rewards and a gun are filled in whatever
// the type is, and just showItem and remind depend on it.
Handle<SceneObject> openMessage(QMessageType type) {
    QMessageBox::Content content;
    content.type = type;
    content.title = "Supply drop";
    content.caption = "The convoy leaves at dawn. Do you want to go with it?";
    content.giftRewards = someRewards();
    // A gun that can be bought with cash and with gold.
    for (const Shared<ItemConfig>& gun : ConfigManager::instance().configItem()->GetAllConfig()) {
        // The loop doesn't stop at a match, so the last gun with both prices is taken. If none has
        // both, itemConfig stays as Content made it.
        if (gun->price > 0 && gun->priceUnlock > 0) content.itemConfig = gun;
    }
    content.showItem = type == QMessageType::SpendGold || type == QMessageType::SpendGoldWithRemind;
    // The callback ignores the player's choice; it is there so that this type has one to call.
    if (type == QMessageType::SpendGoldWithRemind) content.remind = [](bool) {};
    QMessageBox::Show(std::move(content));
    return QMessageBox::instance()->object();
}

Handle<SceneObject> openRewards() {
    QMessageBoxRewardList::instance()->Show("Supply drop", "This is yours:", someRewards());
    return QMessageBoxRewardList::instance()->object();
}

Handle<SceneObject> openCortana() {
    QMessageBoxCortana::instance()->Show("Shall I call the drone?", {}, {});
    return QMessageBoxCortana::instance()->object();
}

Handle<SceneObject> openError() {
    const auto dialog = engine::world().first<DialogErrorController>();
    GuiManager::Show(dialog,
                     With(std::string("Disconnected"), std::string("The line to the front is dead.")));
    // The answer is guiObject, not the controller's own object, so that isFinished examines what
    // is displayed. openBattleHud does the same.
    return dialog->guiObject;
}

Handle<SceneObject> openFeedback() {
    GuiFeedBack::instance()->ShowFeedbackPopup();
    return GuiFeedBack::instance()->object();
}

/// The framework's own boxes.
Handle<SceneObject> openQuestion() {
    // Pushed onto the Topmost layer because its closer, closePopup, pops that layer. Another layer
    // here would need another closer.
    return Wrenkit::UI::ViewManager::GetInstance()
        ->PushQuestion("Shall we hold the bridge?", ViewLayerType::Topmost, "UI/Question/Question")
        ->object();
}

Handle<SceneObject> openFrameworkMessage() {
    return Wrenkit::UI::ViewManager::GetInstance()
        ->PushMessage("The bridge is ours.", ViewLayerType::Topmost, "UI/Message/Message")
        ->object();
}

// The same popup that subjectOf opens with 400 gold, here with cash. It needs an exhibit of its
// own since a shell has one subject for each name.
Handle<SceneObject> openMissingCash() {
    const std::string popup = "Popup_QuickBuyResourceView";
    GUIManager::ShowView(popup, With(std::string("BuyGun"), ItemType::CASH, 60'000));
    return Wrenkit::UI::ViewManager::GetInstance()->GetView(popup, ViewLayerType::Topmost)->object();
}

Handle<SceneObject> openLoading(int tip, bool isRaidBoss) {
    const Handle<GUIManager> screens = GUIManager::Instance();
    screens->_loading->Show();
    // Actions travel as text, a name followed by "?" and key=value pairs joined with "&". For tip
    // 2 the text begins "ShowLoadingTip?id=2&raidBoss=".
    screens->Dispatch(GUIActionEvent(engine::format("ShowLoadingTip?id={0}&raidBoss={1}", tip, isRaidBoss)));
    // The progress stands here twice, as the number 60 and inside the caption, so both have to be
    // changed together.
    screens->Dispatch(GUIActionEvent("Loading?percent=60&caption=LOADING . . . 60%&message="));
    return screens->_loading->object();
}

/// As in the middle of a battle.
Handle<SceneObject> openBattleHud() {
    const Handle<GuiController> controller = GuiManager::Instance()->mainUIController;
    GuiManager::Show(controller);
    const Handle<MainUIEvent> hud = MainUIEvent::instance();
    // Null makes isFinished report "no template"; openBattleEnd asks for the instance again for
    // the same reason.
    if (!hud) return nullptr;
    const Handle<Canvas> canvas = hud->object().component<Canvas>();
    canvas->overridesOrder = true;  // the map would cover it
    canvas->order = 900;
    // The parts are filled with a delay so that the HUD's own start doesn't overwrite them. It
    // must stay well below the 90 frames that isFinished waits before it takes the picture; at 60
    // frames a second those are 1.5 seconds.
    constexpr float kAfterItsStart = 0.1f;
    engine::callAfter(hud, kAfterItsStart, [hud] {
        for (const Handle<SceneObject>& part :
             {hud->playerBars, hud->btnChangeGun, hud->boss, hud->boostToxic, hud->boostAnger, hud->howlGroup,
              hud->reloadPanel})
            part->setActive(true);
        // The bars get values between 0 and 1, so that both the filled and the empty part of each
        // can be seen in the picture.
        hud->NewHPBar->setValue(0.7f);
        hud->NewShieldBar->object().setActive(true);
        hud->NewShieldBar->setValue(0.5f);
        hud->missionProgress->setValue(0.4f);
        hud->rovivuLeft->setText("18");
        hud->oldBarGroup->object().setActive(true);
        hud->oldBarGroup->bossHP->setValue(0.6f);
        hud->HowlProgressBar->setFillAmount(0.6f);
        hud->UpdatePicGun(GUNID::AK47);
    });
    return controller->guiObject;
}

// Builds on openBattleHud and is therefore closed by closeBattleHud too. The animation is
// scheduled after the HUD's own callback with the same delay of 0.1 seconds. If there is no HUD or
// no animation, nothing is scheduled and the HUD's answer stands alone.
Handle<SceneObject> openBattleEnd() {
    const Handle<SceneObject> hud = openBattleHud();
    constexpr float kAfterItsStart = 0.1f;
    if (const Handle<MainUIEndMissionAnimation> end =
            MainUIEvent::instance() ? MainUIEvent::instance()->endMissionAnim : nullptr)
        engine::callAfter(end, kAfterItsStart, [end] { end->PlayAnimEndMission(); });
    return hud;
}

Handle<SceneObject> openResult(bool isWon) {
    const Handle<SceneObject> screen = GuiManager::Instance()->uiResultControl->Init();
    const Handle<ControlResult> result = screen->component<ControlResult>();
    // The outcome is stored globally as well as used here, and before the rewards are shown, so
    // that whatever asks QSystem agrees with isWon.
    QSystem::instance()->SetIsWin(isWon);
    for (const Handle<SceneObject>& part :
         {result->goMain, result->goBtnQuit, result->goArmoury, result->goBtnVideo})
        part->setActive(true);
    result->lbtitle->setText(isWon ? "AREA CLEARED" : "MISSION FAILED");
    result->lbtitle->color = isWon ? result->colorCompleteMission : result->colorFailMission;
    result->lbMission->setText("MISSION 12");
    result->lbDifficulty->setText("Difficulty <color=#FF7F00>HARD</color>");
    result->lbAdvice->setText(
        isWon ? "Your cash is enough for the next level of your guns."
              : "40% of the enemy stood when you fell. This mission asks for a power of 1.2K, and yours "
                "is 800: upgrade your guns.");
    // Has to match the factor 2 that ShowDoubleReward gets below.
    result->lbAdsReward->setText("x2 CASH");
    for (const Handle<Label>& line : result->statistics) line->setText("48");
    BattleReward reward;
    reward.cash = 12'400;
    reward.cashByBoost = 6'200;
    // After a defeat, gold keeps the value that BattleReward starts with, so the two exhibits show
    // rewards with and without it.
    if (isWon) reward.gold = 12;
    // A victory lists scores for four events, a defeat passes an empty list; thus both the filled
    // and the empty form of this part are seen.
    result->rewardEndBattleUI->ShowReward(reward,
                                          isWon ? List<EventScore>{{EventID::BATTLEPASS_SEASONPASS, 100},
                                                                   {EventID::BATTLEPASS_HEADSHOT_MASTER, 12},
                                                                   {EventID::SURVIVAL_CUP, 3},
                                                                   {EventID::BULLET_RUSH, 480, 240, 0.5f}}
                                                : List<EventScore>());
    result->rewardEndBattleUI->ShowDoubleReward(reward, 2);
    return screen;
}

/// The map of a player who has come far, with boosters from the supplies.
Handle<SceneObject> openFarMap() {
    constexpr int kWon = 31;
    // A reference, so that the boosters go into the live user data. In a copy they would be lost
    // and the map would not show them.
    UserData& user = QSystem::instance()->userData;
    for (const BoosterType kind : {BoosterType::Ammo, BoosterType::Damage, BoosterType::Cash})
        user.BoosterManager.DicBooster().set(kind,
                                             {.BoosterType = kind, .Lv = 1, .Value = 0.2f, .RemainItems = 3});
    ControlMapView::instance()->CheatMission(kWon);
    return ControlMapView::instance()->object();
}

// The boosters stay in the dictionary with nothing left of them. The loop empties whatever kinds
// are in there, not just the three that openFarMap set, and the map goes back to a fixed mission
// 2, not to a remembered one.
void closeFarMap() {
    for (auto& [kind, booster] : QSystem::instance()->userData.BoosterManager.DicBooster())
        booster.RemainItems = 0;
    ControlMapView::instance()->CheatMission(2);
}

/// What covers the way into a battle, and back.
Handle<SceneObject> openLoadingPanel(int battle) {
    constexpr int kHintWithGun = 907;
    GUIManager::Instance()->_loading->Show();
    // LoadInBattle takes no argument, so the battle has to be in the state before it is called.
    // The exhibits LoadIn and LoadInBoss differ in this number alone.
    QSystem::instance()->state.curBattleIDSelect = battle;
    const Handle<NewLoading> panels = NewLoading::instance();
    // Battles 28 and 20 take the way in; 0 is not greater than 0 and takes the way out, with a
    // hint given by its id.
    battle > 0 ? panels->LoadInBattle() : panels->ForcedLoadOutBattle(kHintWithGun);
    return GUIManager::Instance()->_loading->object();
}

// Two things were shown, so two have to go: the panels of NewLoading and the loading screen.
// closeLoading does just the second, because openLoading never touches the panels.
void closeLoadingPanel() {
    NewLoading::instance()->Hide();
    GUIManager::Instance()->Dispatch(GUIActionEvent("HideLoading?"));
}

/// What the player loses with the battle: here a streak alone.
Handle<SceneObject> openReviveLosses() {
    GUIManager::ShowView("Popup_ReviveView", With(Popup_ReviveView::Question{}));
    const Handle<Popup_ReviveView> popup = engine::world().first<Popup_ReviveView>();
    // Switches from the first phase to the second by hand, as no button is pressed here.
    popup->goPhase1->setActive(false);
    popup->goPhase2->setActive(true);
    UserUltimateData& streak = PassSystem::ultimateStreakData();
    // The numbers are written before ShowLosses, which receives two flags and no amounts.
    // closePopup pops the view and doesn't set them back, so the streak of 4 of 10 stays in the
    // user's data for later exhibits.
    streak.currentStreak = 4;
    streak.totalStreak = 10;
    popup->ShowLosses(true, false);
    return popup->object();
}

void closeResult() {
    GuiManager::Instance()->uiResultControl->DestroyThisUI();
}

// Hiding alone would keep the object. It is destroyed too, so that BattleEnd, which uses the same
// controller, doesn't begin with the parts that BattleHud switched on.
void closeBattleHud() {
    GuiManager::Hide(GuiManager::Instance()->mainUIController);
    GuiManager::Instance()->mainUIController->DestroyThisUI();
}

void closeLoading() {
    GUIManager::Instance()->Dispatch(GUIActionEvent("HideLoading?"));
}

/// Its splash comes two seconds after its logo.
Handle<SceneObject> openIntro() {
    // Takes the copy that is already in the world, if there is one, and makes one from the
    // template otherwise. That lets two exhibits look at the same intro at different moments.
    const Handle<SceneObject> intro = engine::world().find("Intro(Clone)");
    return intro ? intro : engine::world().copy(engine::load<SceneObject>("UI/Intro/Intro"));
}

// Pops whatever lies on top of this layer, not a particular view, so it suits openers that put one
// popup there.
void closePopup() {
    Wrenkit::UI::ViewManager::GetInstance()->PopView(ViewLayerType::Topmost);
}

/// A screen that lies over an exhibit and doesn't belong to it; none when it is on top.
Handle<SceneObject> screenOver(const SceneObject& exhibit) {
    const auto own = exhibit.componentUpwards<Wrenkit::UI::View>();
    for (const ViewLayerType layer : {ViewLayerType::Topmost, ViewLayerType::Main}) {
        const auto top = Wrenkit::UI::ViewManager::GetInstance()->GetCurrentView(layer);
        // A view that contains the exhibit, or is contained in it, belongs to it and doesn't cover
        // it. The same test passes over an exhibit that is itself the current view's part.
        if (!top || exhibit.isChildOf(top->object()) || top->object().isChildOf(exhibit)) continue;
        // A foreign view on Topmost counts as covering in each case, one on Main just when the
        // exhibit's own view is on Main as well. With a popup on Topmost, the map is still the
        // current view of Main, but it lies below and isn't reported. An exhibit outside any view
        // is compared with Topmost alone.
        if (layer == ViewLayerType::Topmost || (own && own->GetLayerType() == layer)) return top->object();
    }
    return nullptr;
}

/// Nothing but the map, whatever an exhibit has opened.
void backToMap() {
    const auto manager = Wrenkit::UI::ViewManager::GetInstance();
    manager->PopAllView(ViewLayerType::Topmost);
    manager->PopToView(kMap, ViewLayerType::Main);
    GUIManager::ShowView(kMap);
    GUIManager::SetActivePersistent("Top_HUDView", true);
}

/// What was logged as an error since there were `before` of them.
std::vector<std::string> errorsSince(int before) {
    // With 5 errors before and 7 now, 2 are left to find. `before` must be an earlier count of the
    // same log: a negative difference would turn into a huge number and fetch old errors too.
    std::size_t left = std::size_t(engine::log::theLog().count(Log::Level::Error) - before);
    std::vector<std::string> errors;
    const std::deque<Log::Line> lines = engine::log::theLog().lines();
    // Walks from the newest line backwards and puts each error in front, so the answer is in the
    // order of logging. If the log holds fewer errors than were counted, the walk ends at its
    // oldest line.
    for (auto line = lines.rbegin(); line != lines.rend() && errors.size() < left; ++line) {
        if (line->level == Log::Level::Error) errors.insert(errors.begin(), line->text);
    }
    return errors;
}

}  // namespace

// The order of this list is the order of showing, and exhibits that share state rely on it.
std::vector<Gallery::Exhibit> Gallery::allExhibits() {
    std::vector<Exhibit> exhibits;
    for (const Shell& shell : Shells::All()) {
        // Both functions keep a reference to the shell, so the list that Shells::All answers must
        // outlive the exhibits.
        exhibits.push_back({std::string(shell.name), [&shell] { return openShell(shell); },
                            [&shell] { closeShell(shell); }});
    }
    // The types are walked as numbers from 1 up to SpendGold. A type with a higher number would
    // not be shown until this bound is raised.
    constexpr int kLastMessageType = int(QMessageType::SpendGold);
    for (int type = 1; type <= kLastMessageType; ++type) {
        exhibits.push_back({"QMessageBox" + std::to_string(type),
                            [type] { return openMessage(QMessageType(type)); }, QMessageBox::Hide});
    }
    exhibits.push_back(
        {"QMessageBoxRewardList", openRewards, [] { QMessageBoxRewardList::instance()->Hide(); }});
    exhibits.push_back({"QMessageBoxCortana", openCortana, [] { QMessageBoxCortana::instance()->Hide(); }});
    exhibits.push_back(
        {"DialogError", openError, [] { GuiManager::Hide(engine::world().first<DialogErrorController>()); }});
    exhibits.push_back({"GuiFeedBack", openFeedback, [] { GuiFeedBack::instance()->Hide(); }});
    exhibits.push_back({"Question", openQuestion, closePopup});
    exhibits.push_back({"Message", openFrameworkMessage, closePopup});
    exhibits.push_back({"MissingCash", openMissingCash, closePopup});
    exhibits.push_back({"BattleHud", openBattleHud, closeBattleHud});
    exhibits.push_back({"BattleEnd", openBattleEnd, closeBattleHud});
    exhibits.push_back({"BattleWon", [] { return openResult(true); }, closeResult});
    exhibits.push_back({"BattleLost", [] { return openResult(false); }, closeResult});
    exhibits.push_back({"Loading", [] { return openLoading(-1, false); }, closeLoading});
    exhibits.push_back({"LoadingTip", [] { return openLoading(2, false); }, closeLoading});
    exhibits.push_back({"LoadingRaidBoss", [] { return openLoading(-1, true); }, closeLoading});
    constexpr int kCommonBattle = 28, kBossBattle = 20, kWayBack = 0;
    exhibits.push_back({"LoadIn", [] { return openLoadingPanel(kCommonBattle); }, closeLoadingPanel});
    exhibits.push_back({"LoadInBoss", [] { return openLoadingPanel(kBossBattle); }, closeLoadingPanel});
    exhibits.push_back({"LoadOut", [] { return openLoadingPanel(kWayBack); }, closeLoadingPanel});
    exhibits.push_back({"ReviveLosses", openReviveLosses, closePopup});
    exhibits.push_back({"MapOfAFarPlayer", openFarMap, closeFarMap});
    // The empty closer is intended to keep the intro alive: the next exhibit finds the same
    // object, later in its course, and destroys it. The two must stay neighbours in this order.
    // When Intro is chosen alone, it starts a new copy and is pictured as early as IntroLogo.
    exhibits.push_back({"IntroLogo", openIntro, [] {}});
    exhibits.push_back({"Intro", openIntro, [] { engine::destroy(engine::world().find("Intro(Clone)")); }});
    for (WidgetExhibit& exhibit : widgetExhibits()) {
        exhibits.push_back({std::move(exhibit.name), std::move(exhibit.open), std::move(exhibit.close)});
    }
    return exhibits;
}

// Empty pieces are dropped and repeated names fall together: "Popup_LogView,,Top_HUDView" gives
// two names. An empty text gives an empty set, which show takes as a wish for everything.
Gallery::Names Gallery::namesIn(const std::string& text) {
    Names names;
    for (const std::string& name : engine::split(text, ',', engine::EmptyPieces::Drop)) names.insert(name);
    return names;
}

void Gallery::expectKnown(const Names& names, const Names& known, const std::string& kind) {
    // With up to 100 known names the message lists them, which suits the guns and skills that
    // GunSheets checks here; longer lists are left out.
    constexpr std::size_t kFitOnAPage = 100;  // there are more screens
    for (const std::string& name : names) {
        if (known.contains(name)) continue;
        std::string message = "There is no " + kind + " \"" + name + "\".";
        if (known.size() <= kFitOnAPage) {
            message += " There are:";
            for (const std::string& one : known) message += "\n  " + one;
        }
        // Stops at the first unknown name in alphabetical order, as the set is sorted; further
        // ones are not mentioned.
        throw engine::Error(message);
    }
}

Gallery::Names Gallery::readNames(const std::string& path) {
    Names names;
    for (const std::string& line : engine::splitLines(engine::readText(path))) {
        // Without a "#", find answers npos and substr keeps the whole line. "Popup_LogView  #
        // later" becomes "Popup_LogView", and a line with nothing but a comment becomes empty and
        // is skipped.
        const std::string name(engine::trimmed(line.substr(0, line.find('#'))));
        if (!name.empty()) names.insert(name);
    }
    return names;
}

/// Only the last one is drawn: drawing would take most of the time.
void Gallery::run(int frames) {
    for (int i = 1; i <= frames; ++i) session_.frame(i == frames);
}

void Gallery::goToMap() {
    constexpr int kMostFrames = 3000;
    constexpr int kFramesToCalmDown = 120;  // the loading screen leaves
    engine::scenes().load(engine::scenes().list().first().name);
    session_.frame(false);
    // Moves the clock by the distance between now and the profile's start date, so the game's
    // present becomes that date.
    StandIn::MoveClock(session_.profile().startDate - StandIn::Now());  // the same events run on any day
    for (int i = 0; i < kMostFrames; ++i) {
        session_.frame(false);
        // Asks after each frame whether the map has been reached, for at most 3000 frames; after
        // that the error below is thrown instead of waiting forever.
        if (QSystem::instance()->gameCurState() != GameState::GAME_STATE_MAP) continue;
        run(kFramesToCalmDown);
        // Nobody greets the player: it would lie over the exhibits.
        PopupController::Instance()->ClearPopup();
        // Both steps are needed: clearing removes the popups already waiting, disabling keeps the
        // controller from bringing up others.
        PopupController::Instance()->setEnabled(false);
        backToMap();
        return;
    }
    throw engine::Error("The game does not reach the world map.");
}

bool Gallery::isFinished(const Exhibit& exhibit) {
    constexpr int kFramesToSettle = 90;
    constexpr int kFramesToLeave = 40;
    // Counted before the opener runs, so that errors from opening, settling and closing are
    // charged to this exhibit.
    const int errorsBefore = engine::log::theLog().count(Log::Level::Error);

    Handle<SceneObject> shown;
    // `shown` is filled just when the opener returns. If it fails on the way, the handle stays
    // null and the result is "no template".
    engine::guarded(exhibit.name, [&] { shown = exhibit.open(); });
    run(kFramesToSettle);
    const bool isThere = bool(shown);
    // Checked after the settling frames, because some openers fill their parts through a delayed
    // callback.
    const bool isLaidOut = isThere && !engine::hasMissingWidgets(*shown);
    if (isThere && window_ && !folder_.empty()) window_->savePicture(folder_ + "/" + exhibit.name + ".png");
    // What is found here is written to the log as an error, so errorsSince picks it up like the
    // game's own errors and the exhibit counts as unfinished.
    if (const auto other = isThere ? screenOver(*shown) : nullptr)
        engine::log::error(other->name() + " lies over it");
    for (const std::string& control : controlsOutOfReach(session_, shown)) engine::log::error(control);
    engine::guarded(exhibit.name, exhibit.close);
    // Guarded apart from the closer, so that a closer that fails doesn't keep the map from coming
    // back.
    engine::guarded("the way back to the map", backToMap);
    // These frames pass before the errors are collected, so those logged while leaving are told
    // here and not with the next exhibit.
    run(kFramesToLeave);

    const std::vector<std::string> errors = errorsSince(errorsBefore);
    // The first state that fits wins. An exhibit that is not laid out and has logged errors too is
    // called "not laid out", but its errors are still printed below.
    const char* state = !isThere         ? "no template"
                        : !isLaidOut     ? "not laid out"
                        : errors.empty() ? "ok"
                                         : "errors";
    std::printf("%-42s %s\n", exhibit.name.c_str(), state);
    for (const std::string& error : errors) std::printf("    error: %s\n", error.c_str());
    // Written out at once, so that the last line is known even if a later exhibit brings the
    // program down.
    std::fflush(stdout);
    return isLaidOut && errors.empty();
}

int Gallery::show(const Names& names) {
    if (!folder_.empty()) engine::createFolder(folder_);
    Names known;
    std::vector<Exhibit> chosen;
    for (Exhibit& exhibit : allExhibits()) {
        // The name is noted before the exhibit is moved into `chosen`, since moving may leave it
        // empty.
        known.insert(exhibit.name);
        if (names.empty() || names.contains(exhibit.name)) chosen.push_back(std::move(exhibit));
    }
    // Checked before the game is started, so a misspelt name fails without the long way to the
    // map.
    expectKnown(names, known, "screen");

    // The log still counts and keeps its lines, which isFinished relies on; it merely doesn't
    // print them itself.
    engine::log::theLog().setPrinting(false);  // what matters is told with its screen
    goToMap();
    int unfinished = 0;
    for (const Exhibit& exhibit : chosen) unfinished += isFinished(exhibit) ? 0 : 1;
    std::printf("%d of %zu are unfinished\n", unfinished, chosen.size());
    return unfinished;
}
