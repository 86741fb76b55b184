/*
 * Plays a live event whose bundle the game has to fetch from a content server. SetUp publishes the
 * bundle and runs frames until DownloadManager knows it; the test then runs the event and finds it
 * waiting, with nothing asked of the server. A tap on the icon starts the download, after which
 * the event is active with the published table.
 */
#include "meta/liveops/EventLiveOpsIconController.h"
#include "net/bundles/DownloadManager.h"
#include "tests/liveops/LiveGame.h"
#include "tests/net/downloads/ContentServer.h"

namespace QProject {

namespace {

/// The server has a newer event than the game has shipped with.
class NewLiveEvent : public LiveGame {
protected:
    void SetUp() override {
        profile = ContentServer::Online();
        server.Publish("ELO_New", {{"ConfigELOWheelOfFortuneDetail.txt",
                                    "ID\tstrType\tVal\tRewardAmount\tCapacity\tstrRarity\tIconScale\n0\tGOLD"
                                    "\tIcon\t5\t2\tCommon\t1\n"}});
        // Profile, bundle and this hook have to be in place before LiveGame::SetUp starts the
        // game.
        beforeScene = [this] { server.Connect(); };
        LiveGame::SetUp();
        Until([] { return DownloadManager::IsBundleValid("ELO_New"); });
    }
    /// Replies come from a real server, in its own time.
    void Until(const std::function<bool()>& holds) {
        // Gives up after 2000 frames, each with a pause of a millisecond. The condition is asked
        // once more at the end, so it must not change anything.
        for (int i = 0; i < 2000 && !holds(); ++i) {
            session->frame();
            std::this_thread::sleep_for(std::chrono::milliseconds(1));
        }
        EXPECT_TRUE(holds());
    }

    ContentServer server;
};

TEST_F(NewLiveEvent, isOfferedAndFetchedByATouch) {
    Run(EventID::EVENT_WHEEL_OF_FORTUNE, "ELO_New.qvobj");
    EXPECT_TRUE(Live::IsWaitingForBundle());
    const Handle<EventLiveOpsIconController> icon = Live::EventIcon();
    EXPECT_TRUE(icon->icon->isActive() && icon->IconDownload->isActive());
    EXPECT_EQ(server.Asked("ELO_New.qvobj"), 0);
    ASSERT_TRUE(canvases().tap(icon->icon));
    Until([] { return Live::IsActivated(); });
    EXPECT_FALSE(icon->IconDownload->isActive());
    EXPECT_EQ(Live::CurConfig<ELOConfigWheelOfFortune>()->ConfigELOWheelOfFortuneDetail->count(), 1);
}

}  // namespace

}  // namespace QProject
