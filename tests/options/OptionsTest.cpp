/*
 * Drives the options screen, the settings popup, the account and cloud popups and an older cloud
 * screen mostly by taps on named buttons. The fixture starts the game on its world map, and its
 * helpers find a button in the view in front, touch it and let a second pass. The tests then
 * compare three places: the live values of the player, the stored settings, and the view that is
 * left in front. A choice counts as kept only once Accept, or a yes to the question on closing,
 * has moved it from the screen to the others.
 */
#include "core/device/OptimizeController.h"
#include "core/system/ServiceHooks.h"
#include "engine/device/Device.h"
#include "engine/ui/Bar.h"
#include "engine/ui/Control.h"
#include "meta/settings/GuiSyncDataEvent_Obsolete.h"
#include "meta/settings/OlderControllers.h"
#include "meta/settings/OptionController.h"
#include "meta/settings/SettingView.h"
#include "meta/settings/SyncDataGui.h"
#include "services/platform/GPGSManager.h"
#include "tests/outside/Outside.h"
#include "tests/ui/Widgets.h"
#include "ui/dialogs/GuiManager.h"
#include "ui/framework/View.h"
#include "ui/framework/ViewManager.h"
#include "ui/navigation/GUIManager.h"
#include "ui/widgets/topbar/TopPersistentHUD.h"

namespace {

using namespace QProject;

class OptionsByTouch : public Outside {
protected:
    void SetUp() override {
        profile.services.accountName = "Ada";
        Start();
        Wait(4);  // the intro leaves
        // With this flag set progress stays out of the store, which only the test of the first
        // battles wants.
        Game().isShowFirstPlay = false;
    }
    // A failed assertion here ends this helper alone, and the test goes on after the call.
    void Touch(Handle<SceneObject> widget) {
        ASSERT_TRUE(canvases().tap(widget)) << widget->name();
        Wait(1);
    }
    /// The button of that name on the screen in front.
    void Tap(std::string_view name) {
        const auto views = Wrenkit::UI::ViewManager::GetInstance();
        const auto popup = views->GetCurrentView(ViewLayerType::Topmost);
        // A popup hides the main view from the search, so a button of the same name behind it is
        // not found.
        const auto front = popup ? popup : views->GetCurrentView(ViewLayerType::Main);
        for (const auto& control : front->object().componentsBelow<engine::Control>()) {
            // The first control of that name wins, and returning here keeps FAIL for the case that
            // none matched.
            if (control->object().name() == name) return Touch(control->object());
        }
        FAIL() << "no button " << name;
    }
    void Confirm() {
        // Without a box there is nothing to answer, so the helper stops before it touches the
        // instance.
        ASSERT_TRUE(QMessageBox::isMessageBoxShowing());
        QMessageBox::instance()->OnBtnYes();
        Wait(1);
    }
    Handle<OptionController> Open() {
        Touch(TopPersistentHUD::Instance()->settingBtn->object());
        return GUIManager::GetCurrentView().as<OptionController>();
    }
    void Slide(Handle<Slider> slider) { Touch(slider->object()); }  ///< to its middle
};

TEST_F(OptionsByTouch, acceptStoresEveryChoice) {
    const auto options = Open();
    ASSERT_TRUE(options);
    EXPECT_FALSE(options->btnSave->interactable);
    // The quality button is chosen to differ from the current level, so that the tap is a change
    // on either kind of device: from level 0 it is High and 2 is expected, otherwise Low and 0.
    const bool isLow = int(OptimizeController::GetCurPerformance()) == 0;
    for (const char* button : {"Sound", "Music", "Left", "Damage", "Notification", isLow ? "High" : "Low"})
        Tap(button);
    EXPECT_TRUE(User().isEnableSoundBG()) << "not before Accept";
    Tap("Accept");
    // The default of -1 tells a key that was never written from one that was stored as 0.
    for (const char* key : {"isEnableSoundEffect", "isEnableSoundBG", "isControlRightHand", "showDamageType",
                            "isUseNotification"})
        EXPECT_EQ(PlayerPrefs::GetInt(key, -1), 0) << key;
    EXPECT_EQ(int(OptimizeController::GetCurPerformance()), isLow ? 2 : 0);
    EXPECT_TRUE(GUIManager::IsCurrentView("Screen_WorldMapView"));
    EXPECT_EQ(Game().subMapState(), SubMapState::MAP_STATE_NONE);
    EXPECT_TRUE(Open()) << "the bar is back";
}

TEST_F(OptionsByTouch, closeAsksBeforeItDropsTheChoices) {
    // The button is passed as a pointer to a member, so that one helper can check for the box and
    // then answer yes or no.
    const auto answer = [](void (QMessageBox::*button)()) {
        ASSERT_TRUE(QMessageBox::isMessageBoxShowing());
        (QMessageBox::instance().get()->*button)();
    };
    Open();
    Tap("Close");  // nothing to ask
    Open();
    Tap("Music");
    Tap("Close");
    // No leaves the screen without the choice: the music is still on, and the reopened screen
    // shows ON.
    answer(&QMessageBox::OnBtnNo);
    Wait(1);
    EXPECT_TRUE(User().isEnableSoundBG());
    // This also leaves the screen open for the taps that follow.
    EXPECT_EQ(Open()->musicLb->text(), "ON");
    Tap("Music");
    Tap("Close");
    // Yes stores the choice just as Accept would, and leads back to the map.
    answer(&QMessageBox::OnBtnYes);
    Wait(1);
    EXPECT_FALSE(User().isEnableSoundBG());
    EXPECT_TRUE(GUIManager::IsCurrentView("Screen_WorldMapView"));
}

TEST_F(OptionsByTouch, aNewSensitivityAloneIsSaved) {
    Slide(Open()->senSlider);
    // The slider has moved, but the player's own value waits for Accept.
    EXPECT_EQ(User().sensitivity, 1);
    Tap("Accept");
    // The touch lands on the middle of the slider, which stands for about 1.55.
    EXPECT_NEAR(PlayerPrefs::GetFloat("sensitivity"), 1.55f, 0.01f);
}

TEST_F(OptionsByTouch, theyOutlastTheFirstBattlesWhoseProgressDoesNot) {
    Game().isShowFirstPlay = true;
    // An empty store makes sure that the keys found below were written by this Accept.
    PlayerPrefs::DeleteAll();
    const auto options = Open();
    Slide(options->senSlider);
    Tap("Notification");
    Tap("Left");
    Tap("Accept");
    EXPECT_NEAR(PlayerPrefs::GetFloat("sensitivity"), 1.55f, 0.01f);
    EXPECT_EQ(PlayerPrefs::GetInt("isUseNotification", -1), 0);
    EXPECT_EQ(PlayerPrefs::GetInt("isControlRightHand", -1), 0);
    // The options were written without the progress: the tutorial step has no key.
    EXPECT_FALSE(PlayerPrefs::HasKey("_tutorialStep"));
}

TEST_F(OptionsByTouch, thePauseLeadsToThemAndBack) {
    Game().state.curSceneID = SceneID::Hospital;
    User().battleCompleted.Add(2);
    GUIManager::ShowView("Popup_PauseGameView");
    Wait(1);
    Tap("Settings");
    Tap("Sound");
    Tap("Accept");
    EXPECT_FALSE(User().isEnableSoundEffect());
    // Accept returns to the view from which the options were opened, here the pause and not the
    // map.
    EXPECT_TRUE(GUIManager::IsCurrentView("Popup_PauseGameView"));
}

TEST_F(OptionsByTouch, aBackupIsMadeAndRestored) {
    Open();
    Tap("Account");
    // The uploaded 777 and the later local 5 differ, so each label shows which copy it reads, and
    // 777 at the end can only have come from the server.
    User().payMoney = 777;
    Tap("Backup");
    Tap("Upload");
    Confirm();
    Wait(2);
    EXPECT_EQ(TakeMessage(), "Your progress is safe on the server.");
    Wait(1);
    User().payMoney = 5;
    Tap("Restore");
    const auto popup = world().first<SyncDataGui>();
    EXPECT_EQ(popup->txtCloudGolds->text(), "777");
    EXPECT_EQ(popup->txtLocalGolds->text(), "5");
    Tap("Download");
    Confirm();
    EXPECT_EQ(User().payMoney, 777);
}

TEST_F(OptionsByTouch, theCloudPopupShowsWhatIsKnown) {
    // A value of -1 means that the server's copy is not known; with all three unknown there is
    // nothing to act on and the button is hidden.
    Game().features.crtPowerOnCloud = Game().features.crtGoldOnCloud = Game().features.crtCashOnCloud = -1;
    GUIManager::ShowView("Popup_SyncDataView");
    Wait(1);
    const auto popup = world().first<SyncDataGui>();
    EXPECT_FALSE(popup->btnCloudAction->object().isActive());
    // One known value is enough to bring the button back, while the gold, still at -1, is shown as
    // question marks.
    Game().features.crtPowerOnCloud = 40;
    popup->ShowMe();
    EXPECT_TRUE(popup->btnCloudAction->object().isActive());
    EXPECT_EQ(popup->txtCloudGolds->text(), "???");
    Tap("Close");
    EXPECT_FALSE(GUIManager::IsCurrentView("Popup_SyncDataView"));
}

TEST_F(OptionsByTouch, theCloudPopupClosesNoOtherWhenTheServerAnswers) {
    GUIManager::ShowView("Popup_SyncDataView");
    Wait(1);
    const auto popup = world().first<SyncDataGui>();
    // The popup waits for the server while another one opens above it. Hiding it then must leave
    // the gift code popup in front.
    popup->BeginWaiting(SyncDataGui::SyncType::Upload);
    GUIManager::ShowView("Popup_GiftCodeView");
    Wait(1);
    popup->HideMe();
    Wait(1);
    EXPECT_TRUE(GUIManager::IsCurrentView("Popup_GiftCodeView"));
    // Once the upper popup is gone, the lower one can still be closed by its own button.
    GUIManager::BackHandle(ViewLayerType::Topmost);
    Wait(1);
    Tap("Close");
    EXPECT_FALSE(GUIManager::IsLastestView("Popup_SyncDataView"));
}

TEST_F(OptionsByTouch, aDeletedAccountIsNotWrittenBack) {
    ASSERT_TRUE(GPGSManager::isSignedIn());
    // The key has to exist first, or its absence at the end would prove nothing.
    Game().SaveGameLocal();
    ASSERT_TRUE(PlayerPrefs::HasKey("sensitivity"));
    PlayerPrefs::SetInt("BMDataVersion", 4);
    Open();
    Tap("Account");
    Tap("Delete");
    Confirm();
    Wait(3);
    // A save after the deletion would bring the old progress back, so it must write nothing; the
    // data version is not progress and stays at 4.
    Game().SaveGameLocal();
    EXPECT_FALSE(PlayerPrefs::HasKey("sensitivity"));
    EXPECT_EQ(PlayerPrefs::GetInt("BMDataVersion"), 4);
    EXPECT_TRUE(contains(TakeMessage(), "begins a new game")) << "the server has deleted its copy too";
}

TEST_F(OptionsByTouch, idAndSupportLeaveTheGame) {
    Open();
    Tap("Account");
    Tap("Copy");
    EXPECT_EQ(device().copiedText(), Game().services.GetUserId());
    Tap("Support");
    // The link is percent-encoded: %20 is a space and %0D%0A a line break at the start of the
    // body.
    EXPECT_TRUE(contains(device().opened().last(), "Customer%20Support&body=%0D%0A"));
}

TEST_F(OptionsByTouch, thePopupKeepsItsEditsOverOtherActions) {
    GUIManager::ShowView("Popup_SettingView");
    Wait(1);
    Tap("Music");
    Tap("Notification");  // goes through the store
    Slide(world().first<SettingView>()->sendSlider);
    // The music was changed before the other two actions, and its edit is still pending after
    // them.
    EXPECT_TRUE(User().isEnableSoundBG());
    Tap("Accept");
    EXPECT_FALSE(User().isEnableSoundBG());
    EXPECT_FALSE(User().isUseNotification);
    // The sound was never tapped, so Accept must leave it as it was.
    EXPECT_TRUE(User().isEnableSoundEffect());
    EXPECT_NEAR(User().sensitivity, 1.55f, 0.01f);
    EXPECT_FALSE(GUIManager::IsCurrentView("Popup_SettingView"));
}

TEST_F(OptionsByTouch, theOlderCloudScreenColoursWhatIsKeptAndSaves) {
    const Handle<GuiController> controller = create("Older")->add<GuiSyncDataController_Obsolete>();
    controller->PrefabName = "GuiSyncData";
    GuiManager::Show(controller);
    Wait(1);
    const auto screen = controller->guiObject->component<GuiSyncDataEvent_Obsolete>();
    User().payMoney = 10;
    // The player's 10 payMoney lie below the 11 given here, so that entry loses its green; the
    // cash lies above 1, so its entry loses its red.
    screen->SetData(R"({"GameMoney": 1, "PayMoney": 11})");
    EXPECT_EQ(screen->dataLocal[1]->color.r, 0) << "more cash";
    EXPECT_EQ(screen->dataLocal[2]->color.g, 0) << "less gold";
    screen->OnButtonSaveLoadClick();
    Wait(2);
    EXPECT_EQ(TakeMessage(), "Game successfully saved.");
}

}  // namespace
