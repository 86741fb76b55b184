/*
 * Checks where bundles come from and what happens when a source fails. The fixture writes a
 * configuration, shipped bundles and the source of a served one; Start then turns these into
 * server replies, begins a new session and sets up the system under test. A download first learns
 * the version, which names the folder on the server, then reads the list there and fetches the
 * bundle. This goes on from frame to frame, so the tests run a number of frames before they look
 * at the result.
 */
#include "ui/framework/bundles/BundleSystem.h"

#include <gtest/gtest.h>

#include "engine/assets/Bundles.h"
#include "engine/assets/FileStore.h"
#include "engine/assets/TextAsset.h"
#include "engine/base/Log.h"
#include "engine/base/Text.h"
#include "engine/settings/Settings.h"
#include "engine/time/Clock.h"
#include "tests/assets/ContentFolder.h"

namespace {

using namespace engine;
using Wrenkit::BundleSystem;
using Wrenkit::DownloadBundle;

// The answer for crc32.txt. Item3 is the version of the bundle: it comes back as "7" in the
// settings and as the number under which the cache keeps the file.
constexpr const char* kList = R"({"maps": {"Item1": 5, "Item2": "00", "Item3": 7}})";

class BundleSystemTest : public testing::Test {
protected:
    BundleSystemTest() {
        // The modes decide the source: maps (0) is fetched from the server, texts (1) is read from
        // the shipped files, and both (2) falls back on its shipped copy when no server answers.
        // none is configured but has no file, which gives kNoBundle.
        content
            .write("BundlesConfig.json",
                   R"({"maps": {"Size": 2097152, "Mode": 0}, "texts": {"Size": 5, "Mode": 1},
                                             "both": {"Size": 5, "Mode": 2}, "none": {"Size": 5, "Mode": 1}})")
            .write("DataVersions.json", R"({"dataVersion": "data3"})")
            .write("Shipped/texts.qvobj/Greeting.txt", "Hello")
            .write("Shipped/both.qvobj/Greeting.txt", "Shipped")
            .write("Source/Greeting.txt", "From the server");
    }

    /// What the server answers, by the end of the address.
    void Start(const std::string& version, const std::string& list, bool hasBundle = true) {
        RunProfile profile = content.profile();
        profile.network.isReachable = true;
        // The text inside tells where a bundle came from: this one says "From the server", the
        // shipped ones "Hello" or "Shipped".
        const auto bytes = packBundle(FolderFiles(content.path() + "/Source"));
        // With an empty version no reply is added, so the server names no folder and nothing below
        // v9 can be reached through it.
        if (!version.empty()) profile.network.replies.add({"https://host/data3/", 200, version});
        profile.network.replies.add({"https://host/v9/crc32.txt", 200, list});
        if (hasBundle)
            profile.network.replies.add({"https://host/v9/maps", 200, {bytes.begin(), bytes.end()}});
        session.reset();
        session.emplace(profile);
        log::theLog().clear();
        Wrenkit::Systems::Get().Install<BundleSystem>().Setup();
        system = BundleSystem::Instance();
        system->ServerUrl = "host";
    }

    static std::string Greeting(const DownloadBundle& bundle) {
        // A bundle that holds no value gives an empty text. One that is open has to contain an
        // asset called Greeting, because the asset is used at once.
        return bundle.Value ? Handle<Bundle>(bundle.Value)->load<TextAsset>("Greeting")->text() : "";
    }

    ContentFolder content;
    std::optional<Session> session;
    Handle<BundleSystem> system;
};

constexpr const char* kVersion = R"({"version": "v9", "buildNumber": "12"})";

TEST_F(BundleSystemTest, aBundleComesFromTheFolderThatTheServerNames) {
    Start(kVersion, kList);
    DownloadBundle& bundle = system->Download("maps");
    // Asking again for a bundle that is already waiting changes nothing about the result.
    system->Download("maps");
    EXPECT_TRUE(bundle.IsQueued());
    session->frames(30);
    EXPECT_TRUE(system->IsReady());
    EXPECT_EQ(Greeting(bundle), "From the server") << bundle.Error;
    EXPECT_EQ(bundle.Phase, Wrenkit::DownloadPhase::None);
    EXPECT_EQ(settings().text("maps_version"), "7");
    // Taken from the configured size, 2097152 / 1048576 = 2, not from the few bytes that are
    // served here.
    EXPECT_EQ(bundle.downloadedSizeMb(), 2);
    system->RemoveBundle("maps", true);
    EXPECT_FALSE(bundles().find("maps"));
    // After the removal the same name can be asked for again: the value is empty at first, and the
    // new download has not failed five frames later.
    EXPECT_EQ(Greeting(system->Download("maps")), "");
    session->frames(5);
    EXPECT_FALSE(system->GetBundle("maps").IsDownloadFailed());
}

TEST_F(BundleSystemTest, shippedBundlesNeedNoServer) {
    Start("", "");
    EXPECT_TRUE(system->GetBundleConfig().contains("texts"));
    DownloadBundle& shipped = system->Download("texts");
    DownloadBundle& both = system->Download("both");
    DownloadBundle& maps = system->Download("maps");
    DownloadBundle& none = system->Download("none");
    session->frames(30);
    EXPECT_EQ(Greeting(shipped), "Hello");
    EXPECT_EQ(Greeting(both), "Shipped");
    // Without a version there is no folder to fetch from, so a bundle of mode 0 fails, while the
    // shipped ones above are open.
    EXPECT_EQ(maps.ErrorCode, DownloadBundle::kNoServer);
    EXPECT_TRUE(maps.IsDownloadFailed());
    EXPECT_EQ(none.ErrorCode, DownloadBundle::kNoBundle);
    EXPECT_FALSE(system->IsReady());
}

TEST_F(BundleSystemTest, aBundleThatWasRemovedOnItsWayStaysClosed) {
    Start(kVersion, kList);
    DownloadBundle& bundle = system->Download("both");
    // Stops in the frame in which the download gets under way, and gives up after 30, so that the
    // removal below falls in the middle of it.
    for (int frame = 0; frame < 30 && !bundle.IsDownloading(); ++frame) session->frame();
    ASSERT_TRUE(bundle.IsDownloading());
    system->RemoveBundle("both", true);
    session->frames(10);
    EXPECT_FALSE(bundles().find("both"));
}

TEST_F(BundleSystemTest, aBadListNeverReplacesTheKeptOne) {
    // The four answers are nothing at all, a list without entries, something that isn't JSON, and
    // an entry whose first number is a text.
    for (const char* answer : {"", "{}", "<html>", R"({"maps": {"Item1": "x"}})"}) {
        Start(kVersion, answer);
        // Stored once the new session runs and before the check, which has to fall back on it: the
        // version 7 below can't come from the answers.
        settings().setText("crc32_cached", kList);
        system->CheckSystemReady();
        session->frames(30);
        EXPECT_EQ(settings().text("crc32_cached"), kList) << answer;
        EXPECT_TRUE(system->IsReady()) << answer;
        EXPECT_EQ(system->GetBundle("maps").Info.Item3, 7u) << answer;
    }
}

TEST_F(BundleSystemTest, theShippedVersionServesWhenTheServerHasNone) {
    // Start gets an empty version, so v9 can come only from this shipped bundle; it leads to the
    // same folder on the server.
    content.write("Shipped/bundle_server_version.qvobj/bundle_server_version.json", kVersion);
    Start("", kList);
    DownloadBundle& bundle = system->Download("maps");
    session->frames(30);
    EXPECT_EQ(Greeting(bundle), "From the server") << bundle.Error;
}

TEST_F(BundleSystemTest, downloadsGoOnAfterACheckThatFailed) {
    removePath(content.path() + "/DataVersions.json");
    Start(kVersion, kList);
    system->GetBundle("texts", {5, Wrenkit::BundleMode::Local});
    // Keeps the last thing that was reported, so an error in place of the end would show up in the
    // comparison.
    std::string told;
    system->Download("texts",
                     {[](float) {}, [&](const std::string& error) { told = error; }, [&] { told = "done"; }});
    session->frames(30);
    EXPECT_EQ(told, "done");
}

TEST_F(BundleSystemTest, namesEndAtTheirFirstPoint) {
    // The cut is at the first point, not the last, so "maps.v2.qvobj" loses both endings. A point
    // at the very start doesn't count.
    EXPECT_EQ(BundleSystem::strimExt("maps.v2.qvobj"), "maps");
    EXPECT_EQ(BundleSystem::strimExt(".hidden"), ".hidden");
    EXPECT_EQ(BundleSystem::strimExt("maps"), "maps");
}

TEST_F(BundleSystemTest, downloadsCanHaveAFolderOfTheirOwn) {
    Start(kVersion, kList);
    BundleCache& cache = bundles().cache();
    // Stored before the folder changes: it has to be found afterwards by the same address and
    // version, although new files go to the other folder.
    cache.store("https://host/v8/town", 3, {1});
    system->PrepareCachingFolder();
    system->Download("maps");
    session->frames(30);
    const BundleCache::File* maps = cache.find("https://host/v9/maps", 7);
    ASSERT_TRUE(maps);
    EXPECT_TRUE(contains(maps->path, "/TallowfenCached/")) << maps->path;
    EXPECT_TRUE(cache.find("https://host/v8/town", 3));
}

}  // namespace
