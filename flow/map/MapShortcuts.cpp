// From a point of the map to the screen of its feature.

#include "core/definitions/DataPlayerDefault.h"
#include "core/system/QSystem.h"
#include "data/UserData.h"
#include "data/weapons/GunSystem.h"
#include "engine/base/Log.h"
#include "engine/tween/Tween.h"
#include "flow/map/ControlMapHelper.h"
#include "flow/map/ControlMapView.h"
#include "meta/gifts/DailyBonusManager.h"
#include "meta/quests/DailyQuestManager.h"
#include "meta/quests/QuestManager.h"
#include "services/analytics/TrackingManager.h"
#include "tutorial/QTutorialManager.h"
#include "tutorial/QV2TutorialController.h"
#include "tutorial/QuickTutorial.h"
#include "ui/framework/View.h"
#include "ui/framework/ViewManager.h"
#include "ui/navigation/GUIManager.h"
#include "ui/older/GuiManager.h"
#include "ui/older/PopupController.h"
#include "ui/older/QMessageBox.h"

namespace QProject {

void ControlMapView::Shop(int) {
    if (!TakesClicks() || QTutorialManager::isTutorialPlay()) return;
    if (const int* gun = system->userData.EquipedItems().find(DataPlayerDefault::Default_SlotEqui1)) {
        GuiManager::ShowWeaponShop(*gun);
    } else {
        GuiManager::ShowWeaponShop();
    }
}

void ControlMapView::Payment(int) {
    if (TakesClicks() && !QTutorialManager::isTutorialPlay()) GUIManager::ShowView("Screen_ShopBankView");
}
void ControlMapView::Quest(int) {
    if (!TakesClicks() || QTutorialManager::isTutorialPlay()) return;
    GuiManager::ShowQuest();
    const bool isMainQuest =
        DailyQuestManager::CountFinishedQuestButNotClaimed() == 0 || QuestManager::CounterQuestDone() > 0;
    TrackingManager::LogFBUIQuestClick("WorldMap", isMainQuest);
}
void ControlMapView::TimingGift() {
    if (TakesClicks() && !QTutorialManager::isTutorialPlay()) GuiManager::ShowSupplyDepot();
}
void ControlMapView::Buff() {
    UNBUILT("SupplyBox.Show");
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

void ControlMapView::QuitBtnClick() {
    const bool isInTutorial = QTutorialManager::isTutorialPlay() || QTutorialManager::isActiveTutorial2();
    if (TakesClicks() && !isInTutorial && object().isActive()) system->AskToExitGame();
}

namespace {

Routine GrowOutOf(Handle<SceneObject> panel, Handle<SceneObject> point) {
    constexpr float kSeconds = 0.25f;
    panel->setLocalScale({});
    co_await nextFrame();
    if (!panel) co_return;
    if (point) panel->setPosition(point->position());
    tweenScale(panel, 1, kSeconds).ease(Easing::InCubic);
    tweenLocalPosition(panel, {}, kSeconds).ease(Easing::InCubic);
    UNBUILT("PopupAFKRewards.clickPoint");
}

Routine OpenDailyBonusOnBareMap() {
    while (!QuickTutorial::currentStream().empty() || !GuiManager::CheckOnWorldMap()) co_await nextFrame();
    log::info("CallDailyBonusOpenDialog");
    GUIManager::ShowView("Popup_DailyLoginView");
}

}  // namespace

void ControlMapView::AfkIconClick(Handle<SceneObject> clickPoint) {
    constexpr const char* kPopup = "Popup_AFKRewardView";
    GUIManager::ShowView(kPopup);
    const auto shell = Wrenkit::UI::ViewManager::GetInstance()->GetView(kPopup, ViewLayerType::Topmost);
    const Handle<View> popup = shell ? shell->object().componentBelow<View>() : nullptr;
    if (popup && popup->panel) system->start(GrowOutOf(popup->panel, clickPoint));
}

void ControlMapView::CallDailyBonusOpenDialog() {
    const int opensAt = ControlMapHelper::GetMissionUnlockByFunctionName("DailyBonus");
    if (QV2TutorialController::IsRunning() || PushDailyBonus ||
        system->userData.HighestMissionWonId() < opensAt || !DailyBonusManager::Instance().HasBonus())
        return;
    PushDailyBonus = true;
    PopupController::Instance()->Push([] { QSystem::instance()->start(OpenDailyBonusOnBareMap()); },
                                      POPUP_NAME::DAILYREWARD, PopupController::POPUP_TYPE::CONTROLLER,
                                      PopupController::DISPLAY_TYPE::WORLDMAP);
}

Handle<SupplyBoxFlow> ControlMapView::current_SupplyBox() const {
    UNBUILT("SupplyBoxFlow");
    return nullptr;
}

void ControlMapView::OpenUserProfile() {
    UserData& user = system->userData;
    GUIManager::ShowView(
        "Popup_UserProfileView",
        Wrenkit::UI::With(true, user.UserName(), user.AvatarLink(), GunSystem::Instance()->GetFirePowerUI(),
                          user.BattleCompletedVal().Max(), user.firstTryWin, system->TotalSkins()));
}

void ControlMapView::UpdatePlayerProfile() {
    UNBUILT("PlayerInfoItem.SetInfo");
}

}  // namespace QProject
