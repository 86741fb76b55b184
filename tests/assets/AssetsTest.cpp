/*
 * Loads assets from a temporary content folder and checks how paths, types and lifetimes behave.
 * Each test writes its files, starts a Session on that folder and then goes through load, loadAll
 * or unload. The classes at the top show the two ways to add kinds of assets: described DataAsset
 * classes, which are filled from JSON, and a loader for a new file ending. Where a test looks for
 * a message, it clears the shared log first, so that older messages can't satisfy it.
 */
#include "engine/assets/Assets.h"

#include <gtest/gtest.h>

#include "engine/assets/AssetLoader.h"
#include "engine/assets/DataAsset.h"
#include "engine/assets/TextAsset.h"
#include "engine/base/Error.h"
#include "engine/base/Log.h"
#include "engine/object/Describe.h"
#include "tests/assets/ContentFolder.h"

namespace {

using namespace engine;

class Recipe : public DataAsset {
public:
    List<float> delays = {1};
    Handle<SceneObject> minion;
    // Not among the described FIELDS, so it is no part of the data and simply counts the calls of
    // enabled().
    int enabledCalls = 0;
    void enabled() override { ++enabledCalls; }
};
DESCRIBE(Recipe, DataAsset) {
    FIELDS(delays, minion);
}

class CakeRecipe : public Recipe {
public:
    int eggs = 0;
};
DESCRIBE(CakeRecipe, Recipe) {
    FIELDS(eggs);
}

/// A kind of asset as another theme would add it.
class Tune : public Asset {
public:
    std::string notes;
};
std::unique_ptr<Tune> readTune(const AssetFile& file) {
    // The message of this error reaches the log behind the file's path, while the caller of load
    // gets an empty handle.
    if (file.text().empty()) throw FormatError("a tune without notes");
    auto tune = std::make_unique<Tune>();
    tune->notes = file.text();
    return tune;
}
// Constructing this object makes ".tune" files known. It happens at start-up, before a test opens
// a session.
const AssetLoader kTuneFiles({".tune"}, readTune);

TEST(Assets, everyFormOfAPathMeansTheSameSharedThing) {
    ContentFolder content;
    content.write("Rovivus/Walker/Z01.txt", "walker");
    Session session(content.profile());

    const Handle<TextAsset> text = load<TextAsset>("Rovivus/Walker/Z01");
    ASSERT_TRUE(text);
    EXPECT_EQ(text->name(), "Z01");
    EXPECT_EQ(text->text(), "walker");
    // The leading "Assets/Resources/" or "Assets/" and the ending are dropped. Even ".prefab"
    // finds the .txt file, because the type asked for decides and not the ending.
    for (const char* path : {"Rovivus/Walker/Z01", "Assets/Resources/Rovivus/Walker/Z01.prefab",
                             "Assets/Rovivus/Walker/Z01.txt"}) {
        EXPECT_EQ(load<TextAsset>(path), text) << path;
    }
    // Letter case counts here, and neither folders, nor a leading slash, nor ".." lead to an
    // asset.
    for (const char* path :
         {"rovivus/Walker/Z01", "Rovivus/Walker", "", "/Rovivus/Walker/Z01",
          "../" /* the folder's own name would be needed */, "Rovivus/../Rovivus/Walker/Z01"}) {
        EXPECT_FALSE(load<TextAsset>(path)) << path;
    }
    // The path exists, but not as a Tune.
    EXPECT_FALSE(load<Tune>("Rovivus/Walker/Z01"));
}

TEST(Assets, brokenFilesAreReportedAndTriedAnew) {
    ContentFolder content;
    content.write("Theme.tune", "");
    Session session(content.profile());
    log::theLog().clear();
    EXPECT_FALSE(load<Tune>("Theme"));
    EXPECT_TRUE(log::theLog().contains("/Theme.tune: a tune without notes"));
    content.write("Theme.tune", "cde");
    // The failed load was not remembered, so the mended file is read in the same session.
    EXPECT_EQ(load<Tune>("Theme")->notes, "cde");
}

TEST(Assets, unloadingMakesHandlesMissingAndALoadReadsAgain) {
    ContentFolder content;
    content.write("Theme.tune", "cde").write("Crate.template.json", R"({"children": [{"name": "Lid"}]})");
    Session session(content.profile());

    const Handle<Tune> tune = load<Tune>("Theme");
    const Handle<SceneObject> crate = load<SceneObject>("Crate");
    const Handle<SceneObject> lid = crate->find("Lid");
    assets().unload(tune);
    assets().unload(crate);
    // The lid was never unloaded itself: it goes with the template it belongs to.
    EXPECT_FALSE(tune || crate || lid);
    EXPECT_EQ(tune->notes, "cde");  // usable until the end of the frame
    session.frame();
    // The frame has ended and the object is gone. The cast only keeps the compiler from
    // complaining about an unused value.
    EXPECT_THROW((void)tune->notes, MissingReference);
    EXPECT_TRUE(load<Tune>("Theme"));
    EXPECT_TRUE(load<SceneObject>("Crate"));
    // This handle still means the first Tune, which is gone, though another has been loaded from
    // the same path since.
    assets().unload(tune);  // harmless
}

TEST(Assets, textsBelowAFolderComeSortedByName) {
    ContentFolder content;
    content.write("Config/Info/2.txt", "b")
        .write("Config/Info/deep/1.txt", "a")
        .write("Config/Info/3.json", "[]");
    // Neither may turn up: a template is no TextAsset, and Other.txt lies outside the folder.
    content.write("Config/Info/X.template.json", "{}").write("Config/Other.txt", "");
    Session session(content.profile());
    std::string names;
    for (const Handle<TextAsset>& text : loadAll<TextAsset>("Config/Info")) names += text->name();
    // By path "deep/1" would come last and give "231", so the bare name decides. The .json file
    // counts as a text, too.
    EXPECT_EQ(names, "123");
    EXPECT_TRUE(loadAll<TextAsset>("Config/Missing").empty());
}

TEST(Assets, dataAssetsLoadAsTheirClassOrItsBase) {
    ContentFolder content;
    // The class is named in the file. "wings" fits no field, which is reported but doesn't keep
    // the other fields from being read, and "@Bat" becomes a handle to the template.
    content.write("Food/Cake.data.json",
                  R"({"class": "CakeRecipe", "delays": [2, 3], "eggs": 4, "minion": "@Bat", "wings": 2})");
    content.write("Bat.template.json", "{}").write("Food/Odd.data.json", R"({"class": "Door"})");
    Session session(content.profile());
    log::theLog().clear();

    const Handle<Recipe> boss = load<Recipe>("Food/Cake");
    ASSERT_TRUE(boss);
    EXPECT_TRUE(log::theLog().contains("Cake.data.json: CakeRecipe has no field \"wings\""));
    EXPECT_EQ(boss->delays, (List<float>{2, 3}));
    EXPECT_EQ(boss->minion, load<SceneObject>("Bat"));
    EXPECT_EQ(boss->enabledCalls, 1);
    EXPECT_EQ(load<CakeRecipe>("Food/Cake")->eggs, 4);
    // Asking for a base class gives the same object, not a second one. The ids are compared as the
    // handles have different types.
    EXPECT_EQ(load<DataAsset>("Food/Cake").id(), boss.id());
    EXPECT_FALSE(load<Recipe>("Food/Odd"));

    const Handle<Recipe> copy = copyOf(boss);
    copy->delays.clear();
    EXPECT_EQ(boss->delays.size(), 2);
    EXPECT_EQ(copy->name(), "Cake");
    // The copy was made through a handle to Recipe and still is a CakeRecipe with all its fields,
    // while its list is its own.
    EXPECT_EQ(copy.as<CakeRecipe>()->eggs, 4);
}

}  // namespace
