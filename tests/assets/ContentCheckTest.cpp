/*
 * Fills a content folder with one fault of each kind and checks that checkContent() logs and
 * counts them. The check registered at the top takes part as well, which shows that a program can
 * add rules of its own: what it logs as an error counts as a problem. Scenes are checked without
 * leaving their objects in the world.
 */
#include "engine/assets/ContentCheck.h"

#include <gtest/gtest.h>

#include "engine/assets/Assets.h"
#include "engine/assets/TextAsset.h"
#include "engine/base/Log.h"
#include "engine/object/World.h"
#include "tests/assets/ContentFolder.h"

namespace {

using namespace engine;

// Being constructed is enough to take part, as nothing else refers to this object.
const ContentCheck kNoTodo([] {
    for (const Handle<TextAsset>& text : loadAll<TextAsset>("")) {
        if (text->text() == "todo") log::error(text->path() + ": still to do");
    }
});

TEST(ContentCheck, countsEveryProblemOfEveryFile) {
    ContentFolder content;
    content
        .write("scenes.json", R"([{"number": 0, "name": "Map", "file": "Scenes/Map"},
                                     {"number": 1, "name": "Lost", "file": "Scenes/Lost"}])")
        .write("Scenes/Map.scene.json",
               R"({"objects": [{"name": "A", "Nothing": {}}, {"template": "Crate"}, {"template": "Crate"}]})")
        .write("Crate.template.json", R"({"children": [{"leyer": 1}]})")
        .write("Broken.json", "{")
        .write("Notes.txt", "todo")
        .write("Odd.thing", "")
        .write("Bundles/Pack.qvobj/Bad.template.json", R"({"template": "Gone"})");
    Session session(content.profile());
    log::theLog().clear();
    const int problems = checkContent();
    for (const char* problem :
         {"/Scenes/Map.scene.json: objects[0].Nothing: there is no such component",
          "/Crate.template.json: children[0].leyer: objects have no such member",
          "/Broken.json: Not JSON, line 1",
          "Pack.qvobj/Bad.template.json: template: there is no template \"Gone\"",
          "scenes.json: Lost: there is no scene file \"Scenes/Lost\"", "Notes: still to do"}) {
        EXPECT_TRUE(log::theLog().contains(problem)) << problem;
    }
    // Six are listed above, and the seventh is the crate's fault within the scene. The scene uses
    // the crate twice, but that adds only one, and "Odd.thing" adds none.
    EXPECT_EQ(problems, 7);  // the crate's fault shows in the scene, too
    // The check has left no object of the scene behind.
    EXPECT_FALSE(world().find("A"));
}

}  // namespace
