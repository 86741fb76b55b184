/*
 * Writes a small content folder of clips and animator files, opens a session on it and checks that
 * controllers load with their clips, that one controller can build on another, and that the
 * content check reports an action without an end. The files have to be written before the session
 * and its loads.
 */
#include <gtest/gtest.h>

#include "engine/animation/AnimatorController.h"
#include "engine/assets/Assets.h"
#include "engine/assets/ContentCheck.h"
#include "engine/base/Log.h"
#include "engine/session/Session.h"
#include "tests/assets/ContentFolder.h"

namespace {

using namespace engine;

TEST(AnimationContent, controllersFindTheirClipsAndEachOther) {
    ContentFolder content;
    content.write("Zombies/Walker/Bite.clip.json", R"({"length": 2, "events": [[1, "AttackDone"]]})")
        .write("Zombies/Nurse/Scratch.clip.json", R"({"length": 1})")
        .write(
            "Zombies/Walker.animator.json",
            R"({"folder": "Zombies/Walker/", "states": {"Attack": {"clip": "Bite", "ends": "AttackDone"}}})")
        .write("Zombies/Nurse.animator.json",
               R"({"like": "Zombies/Walker", "clips": {"Bite": "Zombies/Nurse/Scratch"}})");
    Session session(content.profile());
    const Handle<AnimatorController> walker = load<AnimatorController>("Zombies/Walker");
    const Handle<AnimatorController> nurse = load<AnimatorController>("Zombies/Nurse");
    ASSERT_TRUE(walker && nurse);
    EXPECT_EQ(walker->clips().first().clip->length(), 2);
    EXPECT_EQ(nurse->clips().first().clip, load<AnimationClip>("Zombies/Nurse/Scratch"));
    EXPECT_EQ(nurse->name(), "Nurse");

    // An event added to a copy must not show up in the loaded clip, which keeps its single event.
    const Handle<AnimationClip> copy = copyOf(walker->clips().first().clip);
    copy->addEvent(1.5f, "OnEnd");
    EXPECT_EQ(walker->clips().first().clip->events().size(), 1u);

    // The nurse's scratch would never end.
    log::theLog().clear();
    // The nurse inherits the state that ends with AttackDone, but her exchanged clip lacks that
    // event; the walker's Bite has it, so one problem is counted.
    EXPECT_EQ(checkContent(), 1);
    EXPECT_TRUE(log::theLog().contains("AttackDone"));
}

}  // namespace
