/*
 * Runs the download of bundles against scripted server replies, with no real network. The fixture
 * writes folders, packs them into bundles and hands them out as replies under the server's
 * address; the list of bundles, BM.data, is packed and served the same way. Start() has to come
 * before the downloads, since it creates the session, and nothing arrives until the test runs
 * frames. What has come is then told apart by the text in each bundle's Name file. Later tests go
 * through the game system, which fetches whole sets for battles and the tables at the start.
 */
#include "core/system/BattleDownloads.h"
#include "core/system/Downloads.h"
#include "data/MissionList.h"
#include "net/bundles/DownloadManager.h"

#include <gtest/gtest.h>

#include "config/ConfigManager.h"
#include "config/missions/ConfigBattle.h"
#include "config/missions/ConfigMission.h"
#include "core/system/FeatureState.h"
#include "core/system/SystemState.h"
#include "engine/assets/Bundles.h"
#include "engine/assets/FileStore.h"
#include "engine/assets/TextAsset.h"
#include "engine/base/Log.h"
#include "net/bundles/BundleUtil.h"
#include "tests/assets/ContentFolder.h"
#include "tests/core/GameSystem.h"
#include "tools/TestDownloadManager.h"

namespace QProject {
namespace {

constexpr const char* kBundles = R"([{"name": "Base"}, {"name": "Zombie", "parent": "Base"},
                                     {"name": "Town", "sceneBundle": true}])";
// Sizes are in bytes and reported in millions: Base and Zombie together give 4.00MB, Town 0.50MB.
// ConfigBundle adds nothing to the sums.
constexpr const char* kBuilds = R"([{"bundleName": "Base", "version": 1, "size": 1000000},
                                    {"bundleName": "Zombie", "version": 1, "size": 3000000},
                                    {"bundleName": "Town", "version": 4, "size": 500000},
                                    {"bundleName": "ConfigBundle", "version": 1, "size": 0}])";

class DownloadManagerTest : public testing::Test {
protected:
    DownloadManagerTest() {
        content.write("servers.json", R"({"contentServer": "https://cdn"})");
        // The shipped list is empty, so any bundle that is known in a test comes from the server's
        // list.
        WriteList("Shipped/BM.data", "[]", "[]");
        content.write("Zombie/Name.txt", "zombie").write("Base/Name.txt", "base");
        // The bundle itself names its parent too, besides the list.
        content.write("Zombie/bundle.json", R"({"parents": ["Base"]})");
    }

    void WriteList(const std::string& folder, const char* bundles, const char* builds) {
        content.write(folder + "/BundleData.json", bundles)
            .write(folder + "/BuildStates.json", builds)
            .write(folder + "/BMConfiger.json", "{}");
    }

    // Packs the folder as it is at the time of the call, so files written later are not part of
    // it. The string carries raw bytes.
    std::string Packed(const std::string& folder) const {
        const auto bytes = packBundle(FolderFiles(content.path() + "/" + folder));
        return {bytes.begin(), bytes.end()};
    }

    // There is no reply for Town, although it is listed, so tests use it as the download that
    // fails. The replies are filled in before the session is created, and the log is cleared
    // afterwards so that tests see their own lines alone.
    void Start(const char* bundleList = kBundles) {
        WriteList("List", bundleList, kBuilds);
        profile = content.profile();
        profile.network.isReachable = true;
        profile.network.replies.add({"https://cdn/dump/BM.data", 200, Packed("List")});
        profile.network.replies.add({"https://cdn/dump/Base.qvobj", 200, Packed("Base")});
        profile.network.replies.add({"https://cdn/dump/Zombie.qvobj", 200, Packed("Zombie")});
        session.emplace(profile);
        log::theLog().clear();
    }

    ContentFolder content;
    RunProfile profile;
    // Declared last and so destroyed first, while the content folder and the profile still exist.
    std::optional<Session> session;
};

TEST_F(DownloadManagerTest, aBundleComesAfterTheOneThatItBuildsOn) {
    Start();
    const RoutineHandle download = DownloadManager::StartDownload("Zombie.qvobj");
    for (int frame = 0; frame < 60 && download.isRunning(); ++frame) {
        session->frame();
        // Checked after each frame: at no moment may Zombie be open without Base, which it builds
        // on.
        EXPECT_TRUE(!DownloadManager::GetWWW("Zombie") || DownloadManager::GetWWW("Base"));
    }
    ASSERT_TRUE(DownloadManager::GetWWW("Zombie.qvobj"));
    EXPECT_EQ(DownloadManager::GetWWW("Zombie")->load<TextAsset>("Name")->text(), "zombie");
    EXPECT_TRUE(DownloadManager::IsBundleCached("Zombie.qvobj"));
    EXPECT_FALSE(DownloadManager::IsBundleCached("Town"));
    EXPECT_EQ(DownloadManager::ProcessingCount(), 0);
    EXPECT_EQ(DownloadManager::GetAllSceneBundles(), List<std::string>{"Town"});
    // The parent counts as well: 1 + 3 = 4 million bytes. The sum over everything below gives just
    // the 0.5 of Town, as it leaves out what has already come.
    EXPECT_EQ(DownloadManager::GetTotalSize({"Zombie.qvobj"}), "4.00MB");
    EXPECT_EQ(DownloadManager::GetDownloadBundleDetail({"Zombie.qvobj"}), "4.00MB/4.00MB");
    EXPECT_EQ(DownloadManager::GetTotalSizeAll(), "0.50MB");
}

TEST_F(DownloadManagerTest, newBundlesCanBeTriedOutOfAFolder) {
    WriteList("List", kBundles, kBuilds);
    content.write("out/Android/BM.data", Packed("List")).write("out/Android/Base.qvobj", Packed("Base"));
    // With the variables filled in, this names out/Android in the content folder, where the list
    // and Base were written above. The profile has no replies, so Base can come from there alone.
    content.write("Urls.json",
                  R"x({"outputs": {"Android": "$(DataPath)/out/$(Platform)"}, "downloadFromOutput": true})x");
    session.emplace(content.profile());  // no network
    DownloadManager::StartDownload("Base");
    session->frames(60);
    ASSERT_TRUE(DownloadManager::GetWWW("Base"));
    EXPECT_EQ(DownloadManager::GetWWW("Base")->load<TextAsset>("Name")->text(), "base");
    EXPECT_TRUE(DownloadManager::downloadmanagerUrl().ends_with("/out/Android/Base.qvobj"));

    log::theLog().clear();
    DownloadManager::SetManualUrl("https://elsewhere");
    // The address is settled once downloads have begun. A later change is answered with a warning.
    EXPECT_EQ(log::theLog().count(engine::Log::Level::Warning), 1) << "too late";
}

TEST_F(DownloadManagerTest, gunsAndFilmsComeWhenTheyAreAskedFor) {
    std::string gun = "5\t0\t0\t0\t0\tAK47";
    // The row gets 6 + 21 = 27 columns, which makes AK47 the name of a known weapon.
    for (int column = 0; column < 21; ++column) gun += "\t0";
    content.write("Config/AllItem/ConfigWeapon_4.92.txt", "id\n" + gun + "\n");
    Start();
    // A weapon's own name stays out of the early download, with or without a number, but its
    // effects are fetched. Crate is no weapon and comes with or without a number, and the two
    // video names are left out.
    const std::pair<const char*, bool> cases[] = {
        {"AK47", false}, {"AK47_2", false}, {"AK47_fx", true},     {"AK47_2_fx", true},
        {"Crate", true}, {"Crate_2", true}, {"SkinVideo1", false}, {"CardVideo", false}};
    for (const auto& [name, isFetched] : cases)
        EXPECT_EQ(DownloadManager::IsPreDownload(name), isFetched) << name;
    // The exclusion matches inside a name: "rat" is part of "Crate".
    EXPECT_FALSE(DownloadManager::IsPreDownload("Crate", {"rat"}));

    DownloadManager::StartDownload("Zombie");
    session->frames(60);
    EXPECT_TRUE(DownloadManager::IsUrlRequested("Zombie.qvobj"));
    // Base came along with Zombie, so Town is the one left to fetch.
    EXPECT_EQ(DownloadManager::GetAllBundleToDownload({"Config"}), List<std::string>{"Town.qvobj"});
    // Disposing also forgets the request, so the bundle can be asked for again.
    DownloadManager::DisposeWWW("Zombie");
    EXPECT_FALSE(DownloadManager::GetWWW("Zombie") || DownloadManager::IsUrlRequested("Zombie"));
}

TEST_F(DownloadManagerTest, whatCannotComeEndsItsDownload) {
    Start();
    // Two ways to fail: Town is listed but the server has no file, and Unknown is not in the list.
    // Both count as downloads at first, and their routines must still end so that nobody waits
    // forever.
    for (const char* bundle : {"Town", "Unknown"}) {
        const RoutineHandle download = DownloadManager::StartDownload(bundle);
        EXPECT_TRUE(DownloadManager::IsDownloadBundle(bundle));
        session->frames(60);
        EXPECT_FALSE(download.isRunning() || DownloadManager::GetWWW(bundle)) << bundle;
    }
}

TEST_F(DownloadManagerTest, theMostUrgentBundleBeginsFirst) {
    Start(R"([{"name": "Base"}, {"name": "Zombie", "parent": "Base", "priority": 9},
              {"name": "Town", "priority": 3}])");
    // The list is fetched beforehand, so that its own request does not show up in the order.
    DownloadManager::Init();
    session->frames(30);
    const auto orderOf = [&](const std::function<void()>& ask) {
        log::theLog().clear();
        ask();
        session->frames(60);
        std::string order;
        for (const auto& line : log::theLog().lines()) {
            // Keeps the first letter of the file name after the last slash, so a request for
            // .../Zombie.qvobj adds a Z.
            if (line.text.starts_with("--> download: request")) order += line.text[line.text.rfind('/') + 1];
        }
        return order;
    };
    constexpr int kRetries = 2;
    // Zombie's 9 does not pass on to Base, which has to come first, so Town with its 3 is
    // requested before Base. The rest of the order, with Town's retries, is cut off.
    EXPECT_EQ(orderOf([] {
                  for (const char* bundle : {"Zombie", "Town"}) DownloadManager::StartDownload(bundle);
              }).substr(0, 2),
              "TB")
        << "what others build on has a priority of its own";
    // Both came in the first round and would not be requested again. Town never arrived and needs
    // no such step.
    for (const char* bundle : {"Zombie", "Base"}) DownloadManager::DisposeWWW(bundle);
    const std::string order = orderOf([&] {
        DownloadManager::StartDownload("Town");
        // The priority given here, 4, beats Town's 3 from the list, although Town was asked for
        // earlier. Town then fails and is tried twice more, which makes "BTTT".
        DownloadManager::StartDownload("Base", 4);
        session->frame();
    });
    EXPECT_EQ(order, "BT" + std::string(kRetries, 'T'));
}

TEST_F(DownloadManagerTest, whatIsStoppedBringsNothingAlong) {
    Start();
    DownloadManager::Init();
    session->frames(30);
    // Stops before the first frame and at two points soon after it. The 60 frames that follow give
    // a forgotten request the time to bring Base in.
    for (const int late : {0, 1, 2}) {
        DownloadManager::StartDownload("Zombie");
        session->frames(late);
        DownloadManager::StopAll();
        session->frames(60);
        EXPECT_FALSE(DownloadManager::GetWWW("Base")) << "stopped after " << late << " frames";
    }
}

TEST_F(DownloadManagerTest, developersCanTryTheServersBundles) {
    Start();
    for (const bool isComplete : {true, false}) {
        const Handle<TestDownloadManager> test = create("Test")->add<TestDownloadManager>();
        test->bundles = {"Zombie"};
        // With Town among the bundles the tool must still finish and count the failures, not wait
        // for a file that never comes.
        if (!isComplete) test->bundles.add("Town");
        session->frames(200);
        ASSERT_TRUE(test->IsOver());
        constexpr int kChecksOfMissingFile = 3;
        EXPECT_EQ(test->Failures(), isComplete ? 0 : kChecksOfMissingFile);
    }
}

TEST_F(DownloadManagerTest, aNewerBundleTakesThePlaceOfAnOpenOne) {
    Start();
    // Town gets Zombie's content here and Base's in the cache below, so the text shows which
    // version is open. The session is made anew because the replies have changed.
    profile.network.replies.add({"https://cdn/dump/Town.qvobj", 200, Packed("Zombie")});
    session.reset();
    session.emplace(profile);
    constexpr int kOldVersion = 3;
    // The list asks for version 4, so the stored version 3 can be opened but does not count as
    // cached. Its 0.5 is therefore part of the 4.50MB still to fetch.
    bundles().cache().store("Town.qvobj", kOldVersion, packBundle(FolderFiles(content.path() + "/Base")));
    const Handle<TextAsset> old = bundles().open("Town")->load<TextAsset>("Name");
    DownloadManager::Init();
    session->frames(30);
    EXPECT_FALSE(DownloadManager::IsBundleCached("Town"));
    EXPECT_EQ(DownloadManager::GetTotalSizeAll(), "4.50MB");

    DownloadManager::StartDownload("Town");
    session->frames(30);
    EXPECT_TRUE(DownloadManager::IsBundleCached("Town"));
    EXPECT_EQ(DownloadManager::GetWWW("Town")->load<TextAsset>("Name")->text(), "zombie");
    // The text asset came from the old version and must outlive the bundle's replacement.
    EXPECT_EQ(old->text(), "base") << "what was loaded stays";
}

TEST_F(DownloadManagerTest, whoAsksForTheListTwiceDisturbsNobody) {
    Start();
    DownloadManager::StartDownload("Base");
    int ends = 0;
    // The list is asked for twice while Base is on its way. Both callbacks have to run, and the
    // running download must not be lost.
    for (int i = 0; i < 2; ++i) DownloadManager::Init([&] { ++ends; });
    session->frames(60);
    EXPECT_TRUE(DownloadManager::GetWWW("Base"));
    EXPECT_EQ(ends, 2);
}

TEST_F(DownloadManagerTest, aBrokenListGivesWayToTheShippedOne) {
    // An empty list, an entry without a name and a name that occurs twice are each refused as a
    // whole.
    for (const char* list : {"", "[{}]", R"([{"name": "Base"}, {"name": "Base"}])"}) {
        Start(list);
        bool hasEnded = false;
        DownloadManager::Init([&] { hasEnded = true; });
        session->frames(30);
        EXPECT_TRUE(hasEnded && DownloadManager::ConfigLoaded()) << list;
        // Base is unknown because the shipped list, which is empty, has taken over. That counts as
        // loaded, not as a failure.
        EXPECT_FALSE(DownloadManager::IsBundleValid("Base")) << list;
        EXPECT_FALSE(DownloadManager::isFailToLoadOrDownloadBMData());
        session.reset();
    }
}

TEST_F(DownloadManagerTest, bundlesThatBuildOnEachOtherStillCome) {
    // Each names the other as its parent, so waiting strictly for the parent would never end. Both
    // have to arrive.
    Start(R"([{"name": "Base", "parent": "Zombie"}, {"name": "Zombie", "parent": "Base"}])");
    DownloadManager::StartDownload("Base");
    session->frames(60);
    EXPECT_TRUE(DownloadManager::GetWWW("Base") && DownloadManager::GetWWW("Zombie"));
}

TEST_F(DownloadManagerTest, oneSetAtATimeAndEachTellsItsEnd) {
    Start();
    const Handle<QSystem> system = MakeGameSystem();
    const Handle<SceneObject> owner = create("Panel");
    std::string ends;
    const auto note = [&](const char* name) {
        // The inner function outlives this call, so it takes the name by value and refers to the
        // test's own string. A plus marks a complete set, a minus an incomplete one.
        return [&ends, name](bool isComplete) { ends += std::string(name) + (isComplete ? "+ " : "- "); };
    };
    system->battleDownloads.DownloadBundles(owner, {"Zombie.qvobj"}, note("first"));
    system->battleDownloads.DownloadBundles(owner, {"Town.qvobj"}, note("other"));
    system->battleDownloads.DownloadBundles(owner, {"Zombie.qvobj"}, note("again"));
    session->frames(90);
    // Zombie's set is asked for again before it is done, and just the later callback is told:
    // "first" never appears. Town has no reply, so its set ends with a minus.
    EXPECT_EQ(ends, "other- again+ ");
    EXPECT_FALSE(system->battleDownloads.IsDownloadingBundles());
    // Zombie is already here, but one missing bundle makes the whole set incomplete.
    system->battleDownloads.DownloadBundles(owner, {"Zombie.qvobj", "Town.qvobj"}, note("lost"));
    session->frames(90);
    EXPECT_EQ(ends, "other- again+ lost- ");
}

TEST_F(DownloadManagerTest, theStartBringsNewTablesAndNeedsNone) {
    // The same start with and without a network. Offline there are no tables, but the start must
    // go through all the same.
    for (const bool isOnline : {true, false}) {
        content.write("Version/version.json", R"({"dataVersion": "4.99"})");
        Start(R"([{"name": "ConfigBundle"}])");
        session.reset();
        if (isOnline) {
            profile.network.replies.add({"https://cdn/dump/gameConst_v2.qvobj?t=", 200, Packed("Base")});
            // The config bundle is packed from the Version folder, so its version.json supplies
            // the 4.99 expected below. Offline the version is "1".
            profile.network.replies.add({"https://cdn/dump/ConfigBundle.qvobj", 200, Packed("Version")});
        }
        profile.network.isReachable = isOnline;
        session.emplace(profile);
        const Handle<QSystem> system = MakeGameSystem();
        system->state.waitToDownloadingDataController = true;
        system->downloads.DownloadBinaryData();
        session->frames(120);
        // This flag was set by hand before the start and has to be cleared in both cases, or the
        // game would go on waiting.
        EXPECT_FALSE(system->state.waitToDownloadingDataController);  // the way to the map is free
        EXPECT_EQ(bool(BundleUtil::binaryController()), isOnline);
        EXPECT_EQ(bool(BundleUtil::hb4ConfigBundle()), isOnline);
        EXPECT_FALSE(BundleUtil::firstBundle());
        EXPECT_EQ(system->features.hb4ConfigBundleVersion, isOnline ? "4.99" : "1");
        session.reset();
    }
}

// Works on the game's own mission tables, without the fixture's folders and replies. A change that
// makes one of battles 1 to 20 need a download fails here and names the battle.
TEST(BattleDownloads, theFirstBattlesNeedNone) {
    Session session;
    const Handle<QSystem> system = MakeGameSystem();
    for (int battle = 1; battle <= 20; ++battle) {
        const Shared<BattleConfig> row = system->missions.GetMainMissionBattleConfigById(battle);
        ASSERT_TRUE(row) << battle;
        List<std::string> cached;
        const auto missions = ConfigManager::instance().GetConfigMission(row->SpawnV2);
        EXPECT_TRUE(system->battleDownloads.GetRovivuBunldeNeedDownload(row, missions, cached).empty())
            << battle;
    }
}

}  // namespace
}  // namespace QProject
