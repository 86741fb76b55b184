/*
 * Runs bundle and picture downloads against a ContentServer that answers over HTTP on this
 * machine. The bundle tests publish a version, run a complete game session through Fetch and
 * compare what its callbacks said. The save folder outlives the sessions, so a later run can find
 * what an earlier one stored, and the server's request counts show whether it did. Further tests
 * check how lists are read, that the shipped bundles load without a server, and how CDNController
 * replaces pictures by version.
 */
#include <gtest/gtest.h>

#include "engine/assets/Assets.h"
#include "engine/assets/Bundles.h"
#include "engine/assets/TextAsset.h"
#include "engine/base/FileTimes.h"
#include "engine/base/Log.h"
#include "engine/base/Text.h"
#include "engine/device/Device.h"
#include "engine/drawing/MeshRenderer.h"
#include "net/bundles/BundleList.h"
#include "net/bundles/BundleUtil.h"
#include "net/bundles/CDNController.h"
#include "net/bundles/DownloadManager.h"
#include "tests/core/GameSystem.h"
#include "tests/net/downloads/ContentServer.h"

namespace QProject {
namespace {

using Fault = ContentServer::Fault;

// The folder and the server belong to the fixture and the Session to Fetch, so each Fetch is a
// fresh start of the game over the same stored files.
class BundlesOverHttp : public testing::Test {
protected:
    /// One run of the game, which asks for the bundle. What it says, or "none".
    std::string Fetch() {
        // The session has to exist before Connect, which changes the settings of the running game.
        Session session(ContentServer::Online(save.path()));
        server.Connect();
        const Handle<QSystem> system = MakeGameSystem();
        // Both callbacks append, so a second call would show up as "oldold" or "oldnone" instead
        // of passing unnoticed.
        std::string answers;
        system->start(BundleUtil::DownloadBundleOrGetFromCache(
            "Town", [&](Handle<Bundle> town) { answers += town->load<TextAsset>("Name")->text(); },
            [&] { answers += "none"; }));
        session.frames(30);
        EXPECT_EQ(DownloadManager::ProcessingCount(), 0);
        return answers;
    }

    ContentFolder save;
    ContentServer server;
};

TEST_F(BundlesOverHttp, oneIsDownloadedCachedAndUpdated) {
    server.Publish("Town", {{"Name.txt", "old"}});
    EXPECT_EQ(Fetch(), "old");
    EXPECT_EQ(Fetch(), "old");
    // Two runs but one request: the second run was served from the save folder.
    EXPECT_EQ(server.Asked("Town.qvobj"), 1);
    server.Publish("Town", {{"Name.txt", "new"}}, 2);
    // Late delays the right bytes by 200 ms, so the update has to wait for them instead of falling
    // back to "old".
    server.Spoil("Town.qvobj", Fault::Late);
    EXPECT_EQ(Fetch(), "new");
    EXPECT_EQ(Fetch(), "new");
    EXPECT_EQ(server.Asked("Town.qvobj"), 2);
}

TEST_F(BundlesOverHttp, aBadReplyIsToldOnceAndHarmsNothingStored) {
    server.Publish("Town", {{"Name.txt", "old"}});
    ASSERT_EQ(Fetch(), "old");
    for (const Fault fault : {Fault::Silent, Fault::Cut, Fault::Empty, Fault::Garbage, Fault::Broken}) {
        server.Publish("Town", {{"Name.txt", "new"}}, 2);
        server.Spoil("Town.qvobj", fault);
        EXPECT_EQ(Fetch(), "none") << int(fault);

        // Without content Publish changes the version in the list and leaves the bundle alone. The
        // server still holds "new" and still spoils it, so "old" can come only from the device.
        server.Publish("Town", {}, 1);
        EXPECT_EQ(Fetch(), "old") << "what is on the device is whole; " << int(fault);

        if (fault == Fault::Silent) continue;  // takes seconds
        server.Spoil("BM.data", fault);
        EXPECT_EQ(Fetch(), "none") << "the shipped list doesn't know it; " << int(fault);
        // The next round needs a readable list again to learn about version 2.
        server.Spoil("BM.data", Fault::None);
    }
    server.Publish("Town", {}, 2);
    server.Spoil("Town.qvobj", Fault::None);
    EXPECT_EQ(Fetch(), "new");
}

TEST(BundleList, numbersFromOutsideStayWithinBounds) {
    const BundleList list = BundleList::Read(R"([{"bundleName": "A", "version": 1e300, "size": -5}])",
                                             R"([{"name": "A"}])", R"({"downloadRetryTime": 2147483647})");
    EXPECT_EQ(list.downloadRetryTime, BundleList::kMostRetries);
    EXPECT_EQ(list.facts.at("A").size, 0);
    // Both numbers are clamped, not rejected: 1e300 comes down to 2,000,000,000 and a size of -5
    // goes up to 0.
    EXPECT_EQ(list.facts.at("A").version, 2'000'000'000);
    // Lines "a" and "d" count. The blank line, "b" without a number and "c" with a word in its
    // place are dropped, which leaves 2.
    EXPECT_EQ(CDNData::ReadList("a\t5\r\n\nb\nc\tsoon\nd\t7").size(), 2);
}

TEST(ShippedBundles, nothingThatTheGameListsNeedsAServer) {
    Session session;
    DownloadManager::Init();
    session.frames(5);
    List<std::string> files = DownloadManager::GetAllBundles();
    for (const char* list : {"Config/ListBundleToDownloadAll", "Config/ListBundleToDownload100Missions"})
        files.addRange(splitLines(load<TextAsset>(list)->text(), EmptyPieces::Drop));
    ASSERT_FALSE(files.empty());
    for (const std::string& file : files) {
        DownloadManager::StartDownload(file);
        session.frames(5);
        EXPECT_TRUE(DownloadManager::GetWWW(file)) << file;
    }
}

// --- Packs of pictures ------------------------------------------------------------------------------------

TEST(CDNController, fetchesWhatHasAnotherVersionAndPutsItInPlace) {
    constexpr std::int64_t kVersion = 63'800'000'000;  // in 2022
    ContentFolder content;
    content.write("Config/CDN.txt",
                  "name\tpack\nCDN@wall\ttown\n//CDN@gone\ttown\nCDN@door\ttown\nCDN@sea\tport");
    // The picture on the device is 2 pixels wide and the one on the server 4, so the width tells
    // later which of them is shown.
    content.write("CDN@wall.png", ContentServer::Png(2));
    content.write("Wall.material.json", R"({"shader": "Light", "values": {"_MainTex": "CDN@wall"}})");
    RunProfile profile = ContentServer::Online();
    profile.contentFolder = content.path();
    Session session(profile);
    ContentServer server;
    server.Connect();
    server.Put("CDN@wall.png", ContentServer::Png(4));
    const Handle<CDNController> packs = CDNController::Instance();
    // Starts the pack twice in a row, so a doubled request would be counted. The result is the
    // total number of requests since the server began, not those of this round.
    const auto download = [&] {
        packs->downloadPack("town");
        packs->downloadPack("town");
        EXPECT_LT(packs->getDownloadingProgress("town"), 1);
        session.frames(20);
        EXPECT_FALSE(packs->isDownloading());
        return server.Asked("CDN@wall.png");
    };
    EXPECT_EQ(download(), 0) << "there is no list of versions";
    // The door is in the pack and in this list but was never put on the server, so its request
    // ends in a 404.
    server.Put("data.txt", format("CDN@sea\t{0}\nCDN@door\t{0}\nCDN@wall\t{0}", kVersion));
    EXPECT_EQ(download(), 1) << "the door's failure doesn't end the pack";
    EXPECT_EQ(download(), 1);
    const std::string cached = device().saveFolder() + "/CDN@wall@qv1.png";
    // The version is kept as the write time of the stored file, which is how the repeated download
    // above could be skipped.
    EXPECT_EQ(writeTimeOf(cached), kVersion);
    // One step newer than the listed version is still a different one, so the picture is fetched
    // again and the count goes to 2.
    setWriteTime(cached, kVersion + 1);
    EXPECT_EQ(download(), 2);
    EXPECT_EQ(server.Asked("CDN@sea.png"), 0);

    const Handle<Material> wall = load<Material>("Wall");
    create("Wall")->add<MeshRenderer>()->setMaterial(wall);
    packs->updateTextures();
    session.frames(5);
    EXPECT_EQ(wall->mainTexture()->width(), 4);
    EXPECT_FALSE(packs->isUpdating());

    // The prefix "tex/" and the extension go, then slash and space become underscores: "guns/ak
    // 47" gives "guns_ak_47". A dot at the very start begins no extension.
    EXPECT_EQ(CDNController::GetResourceName("tex/guns/ak 47.png", "tex/"), "guns_ak_47");
    EXPECT_EQ(CDNController::GetResourceName(".hidden", ""), ".hidden");
}

}  // namespace
}  // namespace QProject
