/*
 * Opens bundles from folders, from packed bytes and through a server, and checks which asset a
 * name leads to and how long it lives. Skill_Launcher has Common as its parent, and a few names
 * exist both in a bundle and in the built-in content, so that the order of the search shows. For
 * downloads, Server collects the requests until the test calls answer(), which allows looking at
 * the state in between. Requests finish with a frame, so most tests step the session before they
 * look at a result.
 */
#include "engine/assets/Bundles.h"

#include <gtest/gtest.h>

#include "engine/assets/Assets.h"
#include "engine/assets/FileStore.h"
#include "engine/assets/TextAsset.h"
#include "engine/base/Error.h"
#include "engine/base/Log.h"
#include "engine/object/Describe.h"
#include "engine/object/World.h"
#include "tests/assets/ContentFolder.h"

namespace {

using namespace engine;

/// Refers to what lies in its bundle, in a parent bundle and in the built-in content.
class Launcher : public Component {
public:
    Handle<SceneObject> shot, smoke, hand;
};
DESCRIBE(Launcher, Component) {
    FIELDS(shot, smoke, hand);
}

// Gives a folder of the content as the bytes of one bundle file, as a server would send it or the
// cache would store it.
std::vector<std::uint8_t> packed(const ContentFolder& content, const std::string& folder) {
    return packBundle(FolderFiles(content.path() + "/" + folder));
}

/// Answers with what the test has put there, one frame after it was asked.
class Server : public BundleServer {
public:
    OrderedMap<std::string, Reply> replies;
    OrderedMap<std::string, BundleFacts> bundles;
    List<std::string> fetched;
    float share = 0;

    void fetch(const std::string& address, std::function<void(Reply)> done) override {
        fetched.add(address);
        // The reply is looked up when answer() runs and not when the file is asked for, so a test
        // may add it in between. An address without a reply gets the code 404.
        waiting_.push_back([this, address, done] { done(replies.get(address, {{}, 404, "not found"})); });
    }
    void stop(const std::string&) override {}
    float progress(const std::string&) const override { return share; }
    const BundleFacts* facts(std::string_view name) const override { return bundles.find(name); }

    void answer() {
        // The queue is emptied before the first callback runs. A fetch that a callback starts then
        // waits for the next answer() and doesn't change the list being walked through.
        for (const auto& one : std::exchange(waiting_, {})) one();
    }

private:
    std::vector<std::function<void()>> waiting_;
};

// Its files are laid out for the search: Shot lies beside Gun, Smoke only in the parent and Hand
// only in the built-in content, while "version" exists in the bundle and built in.
class BundlesTest : public testing::Test {
protected:
    BundlesTest() {
        content.write("Bundles/Skill_Launcher.qvobj/bundle.json", R"({"parents": ["Common"]})")
            .write("Bundles/Skill_Launcher.qvobj/Effects/Gun.template.json",
                   R"({"Launcher": {"shot": "@Shot", "smoke": "@Smoke", "hand": "@Prefab/Hand"}})")
            .write("Bundles/Skill_Launcher.qvobj/Effects/Shot.template.json", "{}")
            .write("Bundles/Skill_Launcher.qvobj/version.json", R"({"dataVersion": "7"})")
            .write("Bundles/Common.qvobj/Smoke.template.json", R"({"tag": "common"})")
            .write("Prefab/Hand.template.json", "{}")
            .write("Prefab/Shot.template.json", "{}")
            .write("version.txt", "built in");
        // Started only now, when the files are written.
        session.emplace(content.profile());
        log::theLog().clear();
    }

    ContentFolder content;
    // Optional, so that a test can end the run and start another one on the same files. Declared
    // after the folder, it ends before the folder is removed.
    std::optional<Session> session;
};

TEST_F(BundlesTest, namesMatchInAnyLetterCaseWithAndWithoutEnding) {
    // The letter case, the ending and blanks make no difference.
    for (const char* name : {"Skill_Launcher", "skill_launcher.qvobj", "Skill_ Launcher"}) {
        EXPECT_TRUE(bundles().isCached(name)) << name;
        EXPECT_EQ(bundles().open(name)->name(), "Skill_Launcher") << name;
    }
    // The beginning of a name is not enough.
    EXPECT_FALSE(bundles().isCached("Skill") || bundles().open("Skill"));
    EXPECT_EQ(bundles().all().size(), 2);  // with the parent

    const Handle<Bundle> bundle = bundles().find("SKILL_LAUNCHER");
    const Handle<SceneObject> gun = bundle->load<SceneObject>("gun");
    ASSERT_TRUE(gun);
    // Inside a bundle the file's own name decides, in any letter case. Folders and endings may be
    // there or not, and ".prefab" stands for a template.
    for (const char* name :
         {"Effects/Gun", "Gun.template.json", "Gun.prefab", "Assets/AssetBundles/Effects/GUN.prefab"}) {
        EXPECT_EQ(bundle->load<SceneObject>(name), gun) << name;
        EXPECT_TRUE(bundle->contains(name)) << name;
    }
    // There is a Gun, but not as a text. Smoke lies in the parent, which contains() doesn't ask.
    EXPECT_FALSE(bundle->load<TextAsset>("Gun") || bundle->contains("Smoke"));
    // Names come without folders and endings, and bundle.json is not listed among them.
    EXPECT_EQ(bundle->names(), (List<std::string>{"Gun", "Shot", "version"}));
    EXPECT_EQ(bundle->loadAll<SceneObject>().size(), 2);
}

TEST_F(BundlesTest, filesFindWhatLiesBesideThemThenInTheParentThenBuiltIn) {
    const auto launcher = bundles().open("Skill_Launcher")->load<SceneObject>("Gun")->component<Launcher>();
    EXPECT_EQ(launcher->shot, bundles().find("Skill_Launcher")->load<SceneObject>("Shot"));
    EXPECT_EQ(launcher->smoke->tag(), "common");
    EXPECT_EQ(launcher->hand, load<SceneObject>("Prefab/Hand"));
}

TEST_F(BundlesTest, theGeneralSearchAsksBundlesFirst) {
    // No bundle is open yet, so the built-in text is found.
    EXPECT_EQ(loadFrom<TextAsset>("", "version")->text(), "built in");
    bundles().open("Common");
    bundles().open("Skill_Launcher");
    // Now the open bundle comes first, and the folder "Utils" in the path is no hindrance.
    EXPECT_EQ(loadFrom<TextAsset>("", "Utils/version")->text(), R"({"dataVersion": "7"})");
    // A plain load never looks into bundles, whichever are open.
    EXPECT_EQ(load<TextAsset>("version")->text(), "built in");
    const Handle<SceneObject> smoke = bundles().find("Common")->load<SceneObject>("Smoke");
    // The bundle may be given by itself or, as in the next check, as the first part of the path.
    EXPECT_EQ(loadFrom<SceneObject>("Common", "Effects/Smoke"), smoke);
    EXPECT_EQ(loadFrom<SceneObject>("", "Common/Smoke"), smoke);
    // The named bundle has no Hand, so the search goes on to the built-in content.
    EXPECT_EQ(loadFrom<SceneObject>("Skill_Launcher", "Prefab/Hand"), load<SceneObject>("Prefab/Hand"));
}

TEST_F(BundlesTest, closingTakesTheAssetsAlongOrLeavesThem) {
    const Handle<Bundle> bundle = bundles().open("Skill_Launcher");
    const Handle<SceneObject> shot = bundle->load<SceneObject>("Shot");
    bundles().close(bundle, Bundles::Loaded::Keep);
    // Closing a bundle twice does no harm, and the shot that was kept stays although this call
    // doesn't say Keep.
    bundles().close(bundle);
    EXPECT_TRUE(shot && !bundle);
    EXPECT_FALSE(bundles().find("Skill_Launcher"));

    const Handle<Bundle> again = bundles().open("Skill_Launcher");
    const Handle<SceneObject> newShot = again->load<SceneObject>("Shot");
    // A bundle opened again reads its assets anew and doesn't take up those left from before.
    EXPECT_FALSE(newShot == shot);
    bundles().close(again);
    session->frame();
    EXPECT_TRUE(shot && !newShot);
    // Nobody looks after an asset that was kept, so it has to be unloaded by itself.
    assets().unload(shot);
    EXPECT_FALSE(shot);
}

TEST_F(BundlesTest, aPackedFileWorksLikeTheFolder) {
    const std::vector<std::uint8_t> file = packed(content, "Bundles/Skill_Launcher.qvobj");
    const Handle<Bundle> bundle = bundles().open("Other", file);
    EXPECT_EQ(bundle->names().size(), 3);
    // The parent is named inside the packed bytes, so it is found even though the bundle is opened
    // under another name.
    EXPECT_EQ(bundle->load<SceneObject>("Gun")->component<Launcher>()->smoke->tag(), "common");

    // Cuts the file after 0, 7, 14 and more bytes, always short of the whole. Each piece must be
    // refused with an empty handle and a message.
    for (std::size_t size = 0; size < file.size(); size += 7) {
        EXPECT_FALSE(bundles().open("Cut", {file.begin(), file.begin() + std::ptrdiff_t(size)})) << size;
    }
    EXPECT_TRUE(log::theLog().contains("Cut.qvobj: "));
}

TEST_F(BundlesTest, aLocalBundleArrivesInTheNextFrame) {
    // Folders, ending and query of the address are dropped, which leaves "common", a bundle that
    // lies in the content. No server is set.
    const auto request = bundles().request("http://cdn/Data_v2/common.qvobj?t=1", 3);
    // Even a bundle that is at hand isn't delivered at once, so callers can rely on one order of
    // events.
    EXPECT_FALSE(request->isDone() || request->bundle());
    session->frame();
    EXPECT_TRUE(request->isDone() && request->bundle() && request->error().empty());

    const auto unknown = bundles().request("http://cdn/Nowhere.qvobj");
    session->frame();
    // A request that can't be met ends, too, with an error code and no bundle.
    EXPECT_TRUE(unknown->isDone() && !unknown->bundle() && unknown->errorCode() != 0);
}

TEST_F(BundlesTest, downloadsAreJoinedStoredAndHandedOutByName) {
    Server server;
    bundles().setServer(&server);
    const std::vector<std::uint8_t> file = packed(content, "Bundles/Common.qvobj");
    server.replies.add("Zombie.qvobj", {file, 0, ""});
    server.replies.add("Base.qvobj", {file, 0, ""});
    // The facts are size, version and parents: Zombie has 300 bytes, version 5 and the parent
    // Base.
    server.bundles.add("Zombie", {300, 5, {"Base"}});
    server.bundles.add("Base", {100, 2, {}});

    const List<std::string> names = {"Zombie"};
    List<int> codes;
    const Handle<SceneObject> owner = create("Screen");
    bundles().download(names, owner, [&](int code) { codes.add(code); });
    // Asks for the same bundle while the first download is still going on.
    bundles().download(names, nullptr, [&](int code) { codes.add(code); });
    // The parent counts as well: 300 + 100.
    EXPECT_EQ(bundles().size(names), 400);
    EXPECT_EQ(bundles().sizeToDownload(names), 400);
    EXPECT_EQ(bundles().progress(names), 0);
    session->frame();
    server.share = 0.5f;
    EXPECT_EQ(bundles().progress(names), 0.5f);
    // Two downloads of Zombie and its parent cause only two fetches, one for each file.
    EXPECT_EQ(server.fetched.size(), 2);
    // The first callback belongs to this object and is dropped with it, so only the second one
    // reports its code.
    destroy(owner);
    server.answer();
    EXPECT_EQ(codes, (List<int>{0}));
    EXPECT_EQ(bundles().requested("zombie")->bundle(), bundles().find("Zombie"));
    EXPECT_EQ(bundles().progress(names), 1);
    EXPECT_EQ(bundles().sizeToDownload(names), 0);
    // A stored file counts only for the version it was stored with.
    EXPECT_TRUE(bundles().cache().find("Zombie", 5) && !bundles().cache().find("Zombie", 6));

    // What is there needs no server any more.
    bundles().close(bundles().find("Zombie"));
    bundles().download(names, nullptr, [&](int code) { codes.add(code); });
    session->frame();
    EXPECT_EQ(codes, (List<int>{0, 0}));
    // Zombie was closed but is still stored: the callback comes after a frame, and nothing is
    // fetched again.
    EXPECT_EQ(server.fetched.size(), 2);
    // The server lives on this test's stack, so bundles() must let go of it before the test ends.
    bundles().setServer(nullptr);
}

TEST_F(BundlesTest, aFailedOrStoppedDownloadCanBeStartedAgain) {
    Server server;
    bundles().setServer(&server);
    List<int> codes;
    const auto start = [&] { bundles().download({"Late"}, nullptr, [&](int code) { codes.add(code); }); };
    start();
    session->frame();
    server.answer();
    // Server has no reply for "Late.qvobj", so its 404 is handed on to the callback.
    EXPECT_EQ(codes, (List<int>{404}));

    start();
    session->frame();
    bundles().stop("Late");
    // stop() doesn't call back at once. The callback follows in the next frame, so whoever waits
    // still hears of the end.
    EXPECT_EQ(codes.size(), 1);
    session->frame();
    EXPECT_EQ(codes.size(), 2);
    server.answer();  // too late
    // The answer to the stopped download must not bring the request back.
    EXPECT_FALSE(bundles().requested("Late"));

    // From here on the server has the file, and neither the failure nor the stop before keeps the
    // third try from succeeding.
    server.replies.add("Late.qvobj", {packed(content, "Bundles/Common.qvobj"), 0, ""});
    start();
    session->frame();
    server.answer();
    EXPECT_EQ(codes.last(), 0);
    bundles().setServer(nullptr);
}

TEST_F(BundlesTest, whatWasDownloadedIsCachedInTheNextRun) {
    RunProfile profile = content.profile();
    profile.saveFolder = content.path() + "/saves";
    session.reset();
    session.emplace(profile);
    bundles().cache().store("http://cdn/City Corner.qvobj", 4, packed(content, "Bundles/Common.qvobj"));
    // Blanks and brackets in a name must survive the way to the disk and back.
    bundles().cache().store("http://cdn/Zoo (Night).qvobj", 1, packed(content, "Bundles/Common.qvobj"));
    // The cache is looked at by a new session on the same save folder, so nothing can come from
    // memory.
    session.reset();
    session.emplace(profile);
    EXPECT_TRUE(bundles().isCached("City Corner"));
    EXPECT_TRUE(bundles().isCached("Zoo (Night)"));
    EXPECT_TRUE(bundles().cache().find("http://cdn/City Corner", 4));
    // In the cache itself the full address and the version have to match, while isCached() and
    // open() go by the bare name.
    EXPECT_FALSE(bundles().cache().find("http://cdn/City Corner", 5) ||
                 bundles().cache().find("City Corner", 4));
    EXPECT_TRUE(bundles().open("CityCorner")->load<SceneObject>("Smoke"));
}

TEST_F(BundlesTest, parentsInACircleComeToAnEnd) {
    content.write("Bundles/A.qvobj/bundle.json", R"({"parents": ["B"]})")
        .write("Bundles/B.qvobj/bundle.json", R"({"parents": ["A", "Missing"]})");
    // B names A as its parent again. The search passes through both, finds no Smoke and has to
    // stop there.
    EXPECT_FALSE(bundles().open("A")->loadBeside(typeid(SceneObject), "Smoke"));
    EXPECT_EQ(bundles().all().size(), 2);
    EXPECT_TRUE(log::theLog().contains("the parent bundle \"Missing\" is not there"));
}

}  // namespace
