/*
 * Drives the download panels of the game against a ContentServer and checks their texts, buttons
 * and finishing events. Each test puts a panel on the screen, names the bundles it needs, clicks
 * and lets frames pass. "Town" and "AK47" can be delivered, while "Lost" is in the list but
 * answered with 404, which gives the failing cases. The panels share a static downloading state,
 * so several tests check that it is released after a failure or when a panel is destroyed.
 */
#include <gtest/gtest.h>

#include "config/ConfigManager.h"
#include "config/weapons/ConfigWeapon.h"
#include "core/definitions/GameState.h"
#include "core/system/SkinDownloads.h"
#include "data/UserData.h"
#include "engine/assets/Bundles.h"
#include "engine/ui/Control.h"
#include "engine/ui/Label.h"
#include "flow/battle/MissionInfoActionEvent.h"
#include "flow/battle/MissionInfoView.h"
#include "net/bundles/BundleUtil.h"
#include "net/bundles/Download.h"
#include "tests/net/downloads/ContentServer.h"
#include "tests/net/downloads/OnlineScreens.h"
#include "ui/dialogs/QMessageBox.h"
#include "ui/downloads/DownloadAllController.h"
#include "ui/downloads/DownloadSceneCtrl.h"
#include "ui/downloads/DownloadSceneUGUICtrl.h"
#include "ui/navigation/UIState.h"

namespace QProject {
namespace {

class DownloadPanels : public OnlineScreens {
protected:
    // The handler is bound to this fixture, so the destructor has to take it out again before the
    // object is gone.
    DownloadPanels() { GameDirector::Events().AddEventHandler<&DownloadPanels::OnDone>(this); }
    ~DownloadPanels() override { GameDirector::Events().RemoveEventHandler<&DownloadPanels::OnDone>(this); }

    void OnDone(const DownloadSceneActionEvent& event) {
        // Adds one word per event, so the text shows how many came and for which view.
        done += event.IsDoneFor("EndlessView") ? "endless " : "other ";
    }

    Handle<DownloadSceneUGUICtrl> BattlePanel(const std::string& bundle) {
        const auto panel = Put<DownloadSceneUGUICtrl>("Prefab/UI/Download/BattlePanel");
        // The view name given here is the one the finishing event is later matched against in
        // OnDone.
        panel->CheckDownloadScene({bundle}, "EndlessView", {}, {});
        return panel;
    }
    /// What the message box says, which is then closed; empty without one.
    std::string Message() {
        // This second counts towards the time a test has let pass.
        session.frames(kSecond);
        if (!QMessageBox::isMessageBoxShowing()) return "";
        const std::string text = QMessageBox::instance()->txtCaption->text();
        QMessageBox::Hide();
        return text;
    }

    std::string done;
};

TEST_F(DownloadPanels, theMissionScreenWaitsForAGunThatIsMissing) {
    // The screen checks the equipped gun, so the bundle has to carry that gun's picture name.
    // Relist then makes the game read the list that knows it.
    const std::string gun = Tables().configItem()->GetPicNameFromID(game->userData.EquipedItems().at(0));
    server.Publish(gun, {{"Name.txt", "gun"}});
    Relist();
    GUIManager::UIState()->UpdateMissionInfoData(MissionType::Normal, 1);
    GUIManager::ShowView("Screen_MissionInfoView");
    session.frames(kSecond);
    const Handle<MissionInfoView> screen = MissionInfoView::instance();
    EXPECT_FALSE(screen->startButton->object().isActive());
    // One missing bundle, listed with 2,000,000 bytes.
    EXPECT_EQ(screen->download->Capacity->text(), "2.00MB");
    GameDirector::Events().HandleEvent(MissionInfoActionEvent("DownloadScene?"));
    session.frames(kSecond);
    EXPECT_TRUE(screen->startButton->object().isActive());
    EXPECT_FALSE(screen->download->object().isActive());
    EXPECT_EQ(done, "other ");
}

TEST_F(DownloadPanels, aBundleThatIsNeverDeliveredIsGivenUp) {
    const auto panel = BattlePanel("Lost");
    panel->OnDownloadClick();
    const auto second = BattlePanel("Town");
    second->OnDownloadClick();
    // The second click is turned down while the first panel is still busy, and "Town" isn't queued
    // behind it.
    EXPECT_EQ(Message(), "Another download is still running.");
    session.frames(11 * kSecond);
    EXPECT_EQ(Message(), "The server does not deliver these files. Try again later.");
    // The file was asked for three times before the panel gave up.
    EXPECT_EQ(server.Asked("Lost.qvobj"), 3);
    EXPECT_TRUE(panel->_btnDownload->object().isActive());

    // The same panel that was refused before may start now, so the failed download has released
    // the shared state.
    second->OnDownloadClick();
    session.frames(kSecond);
    EXPECT_EQ(done, "endless ") << "it doesn't stand in the way of other battles";
}

TEST_F(DownloadPanels, fiveChecksWithoutNetworkEndIt) {
    const auto panel = BattlePanel("Lost");
    panel->OnDownloadClick();
    // The status file now comes with a 500, which makes the connection checks fail although the
    // server is still there.
    server.Spoil("qvstatus.qvobj", ContentServer::Fault::Broken);
    // After 24 seconds the download still counts as running. One more second, and the one inside
    // Message, bring the end.
    session.frames(24 * kSecond);
    EXPECT_TRUE(DownloadSceneUGUICtrl::IsDownloading());
    EXPECT_EQ(panel->_progressDownloadValue->text(), "Downloading... 0%");
    EXPECT_EQ(panel->_progressDownloadSizeDetail->text(), "( 0.00MB/2.00MB )");
    session.frames(kSecond);
    EXPECT_TRUE(Message().starts_with("There is no connection"));
    EXPECT_FALSE(DownloadSceneUGUICtrl::IsDownloading());
    EXPECT_TRUE(panel->_btnDownload->object().isActive());
}

TEST_F(DownloadPanels, aPanelThatIsDestroyedBlocksNobody) {
    const auto panel = BattlePanel("Town");
    panel->OnDownloadClick();
    // The panel goes while its download is under way. The shared state must be free afterwards,
    // and no finishing event may be sent for it.
    destroy(panel->object());
    session.frames(kSecond);
    EXPECT_FALSE(DownloadSceneUGUICtrl::IsDownloading());
    EXPECT_EQ(done, "");
}

TEST_F(DownloadPanels, theOlderPopupOffersItsButtonAgainAfterAFailure) {
    const auto popup = Put<DownloadSceneCtrl>("Prefab/UI/Download/ScenePopup");
    // The failing round comes first: the popup has to stay open with its button back, so that the
    // same popup can be used for the round that succeeds and closes it.
    for (const auto& [extra, comes] : {std::pair{"Lost", false}, {"AK47", true}}) {
        popup->CheckDownloadScene("Town", {extra});
        popup->OnDownloadClick();
        EXPECT_FALSE(popup->_btnDownload->object().isActive());
        session.frames(kSecond);
        EXPECT_FALSE(DownloadSceneCtrl::IsSceneDownloading());
        EXPECT_EQ(popup->_btnDownload->object().isActive(), !comes);
        EXPECT_EQ(popup->object().isActive(), !comes);
    }
}

TEST_F(DownloadPanels, theWidgetTakesTapsUntilItsBundlesAreThere) {
    const auto widget = Put<Download>("Prefab/UI/Download/Download");
    List<std::string> names = {"Town", "AK47_4.qvobj"};
    server.Spoil("Town.qvobj", ContentServer::Fault::Cut);
    widget->DownloadBundle(names, [&] { done += "done "; });
    // The caller's own list is changed: "Town" gets its extension, and a name that has one stays
    // as it is.
    EXPECT_EQ(names, (List<std::string>{"Town.qvobj", "AK47_4.qvobj"}));
    EXPECT_TRUE(widget->OnDownloadClick(true));
    // The widget is already busy, so this call's callback is dropped; "ignored" never appears in
    // the result.
    widget->DownloadBundle(names, [&] { done += "ignored "; });
    session.frames(kSecond / 3);
    EXPECT_TRUE(widget->IsDownloading());
    // The cut answer left the bundle unfinished. From here a repeated request gets the whole file,
    // without another click.
    server.Spoil("Town.qvobj", ContentServer::Fault::None);
    session.frames(kSecond);
    EXPECT_EQ(done, "done ") << "it stood still, and was asked for again";
    EXPECT_TRUE(theme::SkinDownloads::GetSpriteFromCDN("AK47_4"));
    // With nothing left to fetch the tap isn't taken any more.
    EXPECT_FALSE(widget->OnDownloadClick(true));
}

TEST_F(DownloadPanels, bundlesAreFetchedAheadOfTime) {
    // The lists mix line ends and contain blank lines. They must still give one bundle for the
    // first text and three for the second, hence 2.00MB and 6.00MB below.
    server.Publish("FirstBundle", {{"ListBundleToDownload100Missions.txt", "\r\nTown.qvobj\r\n\n"},
                                   {"ListBundleToDownloadAll.txt", "Town.qvobj\rAK47.qvobj\nLost.qvobj"}});
    Relist();
    DownloadManager::StartDownload("FirstBundle");
    session.frames(10);
    // The panel reads its lists from the first bundle, so this has to be set before the panel is
    // created.
    BundleUtil::firstBundle() = DownloadManager::GetWWW("FirstBundle");
    const auto panel = Put<DownloadAllController>("Prefab/UI/Download/DownloadAll");
    EXPECT_TRUE(panel->loading->isActive());
    session.frames(kSecond);
    EXPECT_EQ(panel->txtDownloadLiteDesc->text(), "Download the first 100 missions (2.00MB)");
    EXPECT_EQ(panel->txtDownloadAllDesc->text(), "Download the whole game (6.00MB)");

    panel->btnDownloadLite->click();
    // While one of the two downloads runs, the other can't be started.
    EXPECT_FALSE(panel->btnDownloadAll->interactable);
    session.frames(3 * kSecond);
    EXPECT_FALSE(panel->btnDownloadLite->interactable);
    EXPECT_EQ(panel->txtDownloadLiteSizeValue->text(), "All of it is on this device.");
    // "Town" is part of both lists and is here now, so two of three bundles remain: 4.00MB.
    EXPECT_EQ(panel->txtDownloadAllDesc->text(), "Download the whole game (4.00MB)");

    panel->btnDownloadAll->click();
    session.frames(3 * kSecond);
    EXPECT_TRUE(DownloadAllController::IsDownloading());
    // "AK47" has arrived and "Lost" never will, so the count stands at half and the download is
    // still on when the panel is destroyed.
    EXPECT_EQ(panel->txtDownloadAllSizeValue->text(), "2.00MB/4.00MB");
    destroy(panel->object());
    session.frames(6 * kSecond);
    EXPECT_FALSE(DownloadAllController::IsDownloading()) << "it would block the cloud save";
}

}  // namespace
}  // namespace QProject
