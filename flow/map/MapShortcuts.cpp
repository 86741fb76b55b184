// From a point of the map to the screen of its feature.

#include "core/TimeScaleManager.h"
#include "core/definitions/DataPlayerDefault.h"
#include "core/system/QSystem.h"
#include "data/UserData.h"
#include "data/weapons/GunSystem.h"
#include "data/weapons/OwnedSkins.h"
#include "engine/assets/Assets.h"
#include "engine/base/Log.h"
#include "engine/object/World.h"
#include "engine/tween/Tween.h"
#include "engine/tween/TweenComponent.h"
#include "engine/ui/Control.h"
#include "flow/map/ControlMapHelper.h"
#include "flow/map/ControlMapView.h"
#include "flow/map/ControlPointMap2DCtrl.h"
#include "flow/map/MapGreetings.h"
#include "flow/unlock/SupplyBoxFlow.h"
#include "meta/gifts/DailyBonusManager.h"
#include "meta/lobby/PopupAFKRewards.h"
#include "meta/profile/PlayerInfoItem.h"
#include "meta/quests/DailyQuestManager.h"
#include "meta/quests/QuestManager.h"
#include "meta/shorttime/EventShortTimeController.h"
#include "meta/supply/SupplyBox.h"
#include "services/analytics/TrackingManager.h"
#include "tutorial/QTutorialManager.h"
#include "tutorial/QV2TutorialController.h"
#include "tutorial/QuickTutorial.h"
#include "tutorial/nodes/TutorialNode.h"
#include "ui/dialogs/GuiManager.h"
#include "ui/dialogs/PopupController.h"
#include "ui/dialogs/QMessageBox.h"
#include "ui/framework/View.h"
#include "ui/framework/ViewManager.h"
#include "ui/navigation/GUIManager.h"

namespace QProject {

namespace {

// Steps of the older tutorial that lead to the armoury.
constexpr int kFirstShopStep = 12, kLastShopStep = 35, kShopStepOfSecond = 3;

// True in either of the two tutorials. The cash, gold and quit buttons use this wider test, while
// the shop, quest and gift buttons ask about isTutorialPlay alone.
bool IsOlderTutorialOn() {
    return QTutorialManager::isTutorialPlay() || QTutorialManager::isActiveTutorial2();
}

}  // namespace

// Passes the click on to the tutorial's node before the shop opens: at step 12 that is
// tutorialNode12, at other steps tutorialNode40. The call of Shop then applies the same checks as
// a direct click on it.
void ControlMapView::OpenShop() {
    const auto node = system->userData.tutorialStep == kFirstShopStep ? tutorialNode12 : tutorialNode40;
    if (QTutorialManager::isTutorialPlay() && node) node->OnClick();
    Shop(0);
}

// The argument is not used. While the tutorial plays, the shop opens at step 12 or 35 of the first
// count or at step 3 of the second; at step 13, with the second count elsewhere, the click does
// nothing. Outside the tutorial the steps don't matter.
void ControlMapView::Shop(int) {
    const UserData& user = system->userData;
    const bool isTaught = user.tutorialStep == kFirstShopStep || user.tutorialStep == kLastShopStep ||
                          user.tutorialStep2 == kShopStepOfSecond;
    if (!TakesClicks() || (QTutorialManager::isTutorialPlay() && !isTaught)) return;
    // The shop opens with the gun of this slot. For an empty slot find gives null, and the call
    // without a gun is taken instead.
    if (const int* gun = system->userData.EquipedItems().find(DataPlayerDefault::Default_SlotEqui1)) {
        GuiManager::ShowWeaponShop(*gun);
    } else {
        GuiManager::ShowWeaponShop();
    }
}

// Unlike Shop it has no taught steps, so it stays shut for as long as the tutorial plays.
void ControlMapView::Payment(int) {
    if (TakesClicks() && !QTutorialManager::isTutorialPlay()) GUIManager::ShowView("Screen_ShopBankView");
}
void ControlMapView::Quest(int) {
    if (!TakesClicks() || QTutorialManager::isTutorialPlay()) return;
    GuiManager::ShowQuest();
    // The report says "daily" just when a daily quest waits to be claimed and CounterQuestDone is
    // 0. With 2 dailies waiting and 0 done it is false; with 2 and 1, or with 0 and 0, it is true.
    const bool isMainQuest =
        DailyQuestManager::CountFinishedQuestButNotClaimed() == 0 || QuestManager::CounterQuestDone() > 0;
    TrackingManager::LogFBUIQuestClick("WorldMap", isMainQuest);
}
void ControlMapView::TimingGift() {
    constexpr int kTaughtAt = 29, kTaughtAgainAt = 32;
    const int step = system->userData.tutorialStep;
    // Outside the tutorial the depot is open at any step; inside it, at 29 and 32 and not at 30,
    // for example.
    const bool isFree = !QTutorialManager::isTutorialPlay() || step == kTaughtAt || step == kTaughtAgainAt;
    if (TakesClicks() && isFree) GuiManager::ShowSupplyDepot();
}
void ControlMapView::AddMoreClickCash() {
    if (TakesClicks() && !IsOlderTutorialOn()) TrackingManager::LogFirebase_CashShopOpen();
}
void ControlMapView::AddMoreClickGold() {
    if (TakesClicks() && !IsOlderTutorialOn()) TrackingManager::LogFirebase_GoldShopOpen();
}
void ControlMapView::Buff() {
    SupplyBox::Instance()->Show();
}
void ControlMapView::GiftCode() {
    GUIManager::ShowView("Popup_GiftCodeView");
}
void ControlMapView::EventRank() {
    GUIManager::ShowView("Screen_EventRankView");
}
void ControlMapView::Underconstruction() {
    if (TakesClicks()) QMessageBox::Show(QMessageType::Information, "", "Mission is under construction");
}

// The map must also be active itself, so a hidden map doesn't ask the player to quit.
void ControlMapView::QuitBtnClick() {
    if (TakesClicks() && !IsOlderTutorialOn() && object().isActive()) system->AskToExitGame();
}

/// Asking is enough: it raises the notice of the settings.
void ControlMapView::CallOpenNewSettingPopup() {
    TimeScaleManager::instance()->HasShowHomeScenePopup();
}

namespace {

// Makes a panel grow from a point on the map to its place in the popup: scale from 0 to 1 and
// local position to zero, both within a quarter of a second.
Routine GrowOutOf(Handle<SceneObject> panel, Handle<SceneObject> point) {
    constexpr float kSeconds = 0.25f;
    // The panel's own tweens would pull at the same scale and position as the two started below.
    for (const auto& own : panel->components<TweenComponent>()) own->setEnabled(false);
    // Scaled to nothing before the wait, so the panel isn't seen at full size for a frame.
    panel->setLocalScale({});
    co_await nextFrame();
    // The popup may have been closed during that frame, which leaves the handle empty.
    if (!panel) co_return;
    // The start is a world position, while the tween below ends at the parent's origin. Without a
    // point the panel grows from where it stands.
    if (point) panel->setPosition(point->position());
    tweenScale(panel, 1, kSeconds).ease(Easing::InCubic);
    tweenLocalPosition(panel, {}, kSeconds).ease(Easing::InCubic);
}

// Looks again each frame until no quick tutorial runs and the world map is in front. There is no
// time limit, so the popup can come much later than the call.
Routine OpenDailyBonusOnBareMap() {
    while (!QuickTutorial::currentStream().empty() || !GuiManager::CheckOnWorldMap()) co_await nextFrame();
    log::info("CallDailyBonusOpenDialog");
    GUIManager::ShowView("Popup_DailyLoginView");
}

}  // namespace

// The popup is shown first, because its instance is asked for right after; if there is none, the
// animation is left out.
void ControlMapView::AfkIconClick(Handle<SceneObject> clickPoint) {
    GUIManager::ShowView("Popup_AFKRewardView");
    const Handle<PopupAFKRewards> popup = PopupAFKRewards::instance();
    if (!popup) return;
    popup->clickPoint = clickPoint;
    system->start(GrowOutOf(popup->panel, clickPoint));
}

/// Not in the event's city: its cash would go into a purse that ends with the event.
void ControlMapView::CallDailyBonusOpenDialog() {
    if (EventShortTimeController::IsInSpecialSpace()) return;
    // The mission itself counts: if this gives 5, a player whose highest win is 4 gets nothing and
    // one with 5 goes on.
    const int opensAt = ControlMapHelper::GetMissionUnlockByFunctionName("DailyBonus");
    // The queue is emptied after a battle, and takes nothing while the bot plays.
    if (!PopupController::Instance()->HavePopup(POPUP_NAME::DAILYREWARD)) PushDailyBonus = false;
    // PushDailyBonus stands for a popup that is already in the queue. It was cleared just above if
    // the queue no longer holds one, so a lost popup can be pushed again.
    if (QV2TutorialController::IsRunning() || PushDailyBonus ||
        system->userData.HighestMissionWonId() < opensAt || !DailyBonusManager::Instance().HasBonus())
        return;
    PushDailyBonus = true;
    MapGreetings::TakeForPrize();
    // The queue gets a function that starts the wait, not the popup itself. It captures nothing,
    // so it doesn't depend on this view still being there when its turn comes.
    PopupController::Instance()->Push([] { QSystem::instance()->start(OpenDailyBonusOnBareMap()); },
                                      POPUP_NAME::DAILYREWARD, PopupController::POPUP_TYPE::CONTROLLER,
                                      PopupController::DISPLAY_TYPE::WORLDMAP);
}

// The flow is added to the point's object on first use and found there afterwards. The result is
// null on a map without a "Buff" point, so callers have to check it.
Handle<SupplyBoxFlow> ControlMapView::current_SupplyBox() const {
    const Point point = PointOf("Buff");
    return point ? point->object().getOrAdd<SupplyBoxFlow>() : nullptr;
}

void ControlMapView::OpenUserProfile() {
    UserData& user = system->userData;
    // These values go to the popup by position, so their order and types must stay in step with
    // what it reads.
    GUIManager::ShowView(
        "Popup_UserProfileView",
        Wrenkit::UI::With(true, user.UserName(), user.AvatarLink(), GunSystem::Instance()->GetFirePowerUI(),
                          user.BattleCompletedVal().Max(), user.firstTryWin, system->skins.TotalSkins()));
}

// Does nothing until InstanceHB4Items has set playerInfo.
void ControlMapView::UpdatePlayerProfile() {
    if (!playerInfo) return;
    // Read in a statement of its own, as C++ leaves the order of arguments open and the two draws
    // could otherwise swap.
    const std::string name = system->userData.UserName();  // both may be drawn by lot
    playerInfo->SetInfo(name, system->userData.AvatarLink());
}

// Call it once per map: it doesn't look for earlier copies, so a second call would add a second
// set. The two corners are independent, and a map that lacks one still gets the other.
void ControlMapView::InstanceHB4Items() {
    if (const Handle<SceneObject> corner = object().find("topleft")) {
        const auto avatar =
            world().copy(load<SceneObject>("Prefab/UI/HB4/EventIcons"), corner)->find("avatar");
        // Has to be set before UpdatePlayerProfile, which returns at once without it.
        playerInfo = avatar->component<PlayerInfoItem>();
        UpdatePlayerProfile();
        // The search includes inactive objects, so the button is found even if the template has it
        // switched off.
        avatar->componentBelow<engine::Button>(Include::Inactive)
            ->clicked.add(this, &ControlMapView::OpenUserProfile);
    }
    if (const Handle<SceneObject> corner = object().find("bottomleft"))
        world().copy(load<SceneObject>("Prefab/UI/HB4/HeadShotMaster"), corner);
}

}  // namespace QProject
