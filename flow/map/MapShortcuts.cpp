// From a point of the map to the screen of its feature.

#include "core/definitions/DataPlayerDefault.h"
#include "core/system/QSystem.h"
#include "data/UserData.h"
#include "data/weapons/GunSystem.h"
#include "flow/map/ControlMapView.h"
#include "tutorial/QTutorialManager.h"
#include "ui/navigation/GUIManager.h"
#include "ui/older/GuiManager.h"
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
    if (TakesClicks() && !QTutorialManager::isTutorialPlay()) GuiManager::ShowQuest();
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
