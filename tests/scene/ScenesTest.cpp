/*
 * Checks how scenes are loaded, added, held back and restarted, using small scene files written to
 * a content folder before the session starts. Witness components write one letter per life event
 * behind their object's name into a diary kept with the session. The tests step frames and compare
 * the diary, which shows the order in which old objects go and new ones come. A load is asked for
 * first and carried out in a later frame.
 */
#include "engine/scene/Scenes.h"

#include <gtest/gtest.h>

#include "engine/base/Log.h"
#include "engine/object/Describe.h"
#include "engine/object/World.h"
#include "tests/assets/ContentFolder.h"

namespace {

using namespace engine;

struct Diary {
    std::string text;
};

/// Writes down what happens to it.
class SceneWitness : public Component {
public:
    void created() override { note("c"); }
    void enabled() override { note("e"); }
    void started() override { note("s"); }
    void destroyed() override { note("d"); }

private:
    // The diary belongs to the session and not to an object, so it outlives the witnesses and can
    // still take their last entry.
    void note(const char* what) { sessionState<Diary>().text += object().name() + what + " "; }
};
DESCRIBE(SceneWitness, Component) {}

class ScenesTest : public testing::Test {
protected:
    ScenesTest() {
        content.write("scenes.json", R"([
            {"number": 0, "name": "Splash", "file": "Scenes/Splash"},
            {"number": 1, "name": "Map", "file": "Scenes/Map"},
            {"number": 7, "name": "Lost", "file": "Scenes/Lost"}])");
        content.write("Scenes/Splash.scene.json", R"({"objects": [
            {"name": "System", "persistent": true, "SceneWitness": {}}, {"name": "Logo", "SceneWitness": {}}]})");
        content.write("Scenes/Map.scene.json", R"({"objects": [
            {"name": "A", "SceneWitness": {}, "children": [{"name": "B", "SceneWitness": {}}]},
            {"name": "Off", "active": false, "SceneWitness": {}},
            {"name": "System", "persistent": true, "SceneWitness": {}}]})");
        // The session is optional so that it can start after the files are written. Declared after
        // the folder, it is also destroyed before it.
        session.emplace(content.profile());
        log::theLog().clear();
    }

    // Hands out the text and leaves an empty diary, so the next comparison starts afresh.
    std::string takeDiary() { return std::exchange(sessionState<Diary>().text, {}); }

    ContentFolder content;
    std::optional<Session> session;
};

TEST_F(ScenesTest, aLoadInPlaceSwitchesWithinOneFrame) {
    scenes().load(0);
    session->frame();
    EXPECT_EQ(takeDiary(), "Systemc Logoc Systeme Logoe Systems Logos ");

    // Runs inside load() itself, while the old scene is still whole and current; the exchange
    // waits for the next frame.
    scenes().loadStarted.add([&](int left, int coming) {
        EXPECT_EQ(left, 0);
        EXPECT_EQ(coming, 1);
        EXPECT_TRUE(world().find("Logo"));
        EXPECT_EQ(scenes().current().number(), 0);
        sessionState<Diary>().text += "start ";
    });
    scenes().loadEnded.add(
        [](int number) { sessionState<Diary>().text += "end" + std::to_string(number) + " "; });
    const std::shared_ptr<SceneLoad> load = scenes().load("Map");
    EXPECT_FALSE(load->isDone());
    EXPECT_EQ(takeDiary(), "start ");
    session->frame();
    EXPECT_TRUE(load->isDone() && !load->hasFailed() && load->progress() == 1);
    // All are created before one is enabled, and loadEnded comes before the first start. The
    // second System leaves no entry because the persistent one from Splash still lives; Off leaves
    // none because it is inactive.
    EXPECT_EQ(takeDiary(), "Logod Ac Bc Ae Be end1 As Bs ");
    EXPECT_EQ(scenes().current().name(), "Map");
    EXPECT_EQ(scenes().current().roots().size(), 2);  // with the inactive one; the system lives on
    EXPECT_EQ(world().persistentScene().roots().size(), 1);
    EXPECT_FALSE(scenes().find("Splash"));
}

TEST_F(ScenesTest, aHeldBackLoadWaitsWhileFramesGoOn) {
    const std::shared_ptr<SceneLoad> load = scenes().load(1);
    load->holdBack(true);
    EXPECT_EQ(load->progress(), 0);
    session->frames(3);
    // A held load stops at 0.9 with none of its objects in the world; the rest follows once it is
    // let go.
    EXPECT_EQ(load->progress(), 0.9f);
    EXPECT_FALSE(load->isDone() || world().find("A"));
    int ended = 0;
    load->ended.add([&] { ++ended; });
    load->holdBack(false);
    session->frames(2);
    EXPECT_TRUE(load->isDone() && world().find("A"));
    EXPECT_EQ(ended, 1);
}

TEST_F(ScenesTest, anAddedSceneStandsBesideTheOthers) {
    scenes().load(0);
    session->frame();
    scenes().load(1, SceneMode::Added);
    session->frame();
    EXPECT_TRUE(world().find("Logo") && world().find("A"));
    EXPECT_EQ(scenes().current().number(), 0);
    // New objects go to the current scene, which adding a scene does not change; only makeCurrent
    // does.
    EXPECT_EQ(create("New")->scene(), scenes().find(0));
    scenes().makeCurrent(*scenes().find(1));
    EXPECT_EQ(create("Newer")->scene(), scenes().find("Map"));
    // A load in place clears all loaded scenes, the added one included, so New and Newer go with
    // the scenes they were put in.
    scenes().load(1);
    session->frame();
    EXPECT_FALSE(world().find("Logo") || world().find("New") || world().find("Newer"));
}

TEST_F(ScenesTest, anUnknownSceneFailsAtOnceAndChangesNothing) {
    create("Here");
    for (const char* name : {"", "Nowhere", "Lost"}) {
        const std::shared_ptr<SceneLoad> load = scenes().load(name);
        EXPECT_TRUE(load->isDone() && load->hasFailed()) << name;
        bool told = false;
        // The load has already failed when this listener is added, yet the listener must still be
        // told, at the latest in the next frame.
        load->ended.add([&] { told = true; });
        session->frame();
        EXPECT_TRUE(told);
    }
    EXPECT_TRUE(world().find("Here"));
}

TEST_F(ScenesTest, aRestartEndsEverythingAndBeginsWithTheFirstScene) {
    scenes().load(0);
    session->frame();
    scenes().load(1);
    session->frame();
    const Handle<SceneObject> system = world().find("System");
    // Called after everything is gone, persistent objects included, and before the first scene is
    // loaded again.
    scenes().resetting.add([&] {
        EXPECT_FALSE(system || world().find("A"));
        sessionState<Diary>().text += "reset ";
    });
    takeDiary();
    scenes().restart();
    // The restart waits for the next frame, so the code that asked for it can finish with its
    // objects still alive.
    EXPECT_TRUE(system);
    session->frame();
    EXPECT_EQ(takeDiary(), "Ad Bd Systemd reset Systemc Logoc Systeme Logoe Systems Logos ");
    EXPECT_EQ(scenes().current().number(), 0);
}

}  // namespace
