/*
 * Checks when a component system updates an entity and how changes of entities are reported.
 * Entities collect their components, and switching an entity on or off hands it to the entity
 * system, which runs the installed systems on those that carry the required components. The text
 * of one component grows by a letter with each update, so its length is the number of updates.
 */
#include "ui/framework/entities/EntitySystem.h"

#include <gtest/gtest.h>

#include "engine/object/Describe.h"
#include "engine/object/World.h"
#include "engine/session/Session.h"
#include "ui/framework/entities/DataComponents.h"

namespace {

using namespace engine;
using namespace Wrenkit;

/// Counts the frames in which an entity had both components.
class Translator : public ComponentSystem<LocalizationComp, TextureResourceComp> {
    void Update(InjectEntity&, LocalizationComp& text, TextureResourceComp&) override { text.Text += "x"; }
};

TEST(EntitySystem, worksOnThoseThatCarryAllComponents) {
    Session session;
    Systems::Get().Install<EntitySystem>().Setup();
    EntitySystem::Instance()->Install<Translator>();

    const Handle<InjectEntity> entity = create("Entity")->add<InjectEntity>();
    const Handle<LocalizationComp> text = entity->AddComponent<LocalizationComp>();
    session.frames(3);
    EXPECT_EQ(text->Text, "");
    const Handle<TextureResourceComp> picture = entity->AddComponent<TextureResourceComp>();
    session.frames(3);
    EXPECT_EQ(text->Text, "");  // nobody has said that it changed

    // Switching off and on reports the entity again, and only then is its second component
    // noticed.
    entity->setEnabled(false);
    entity->setEnabled(true);
    session.frames(3);
    const std::string after = text->Text;
    // How many of the three frames bring an update is left open, but from here on each frame has
    // to add exactly one letter.
    EXPECT_GE(after.size(), 2u);
    session.frame();
    EXPECT_EQ(text->Text, after + "x");

    destroy(picture);
    session.frames(2);
    EXPECT_EQ(text->Text, after + "x");

    // Unlike the first time, no switching is needed: the next frame already updates the entity
    // again.
    entity->AddComponent<TextureResourceComp>();
    session.frame();
    EXPECT_EQ(text->Text, after + "xx");
    entity->object().setActive(false);
    session.frames(2);
    // Read after two frames, so a last update may still slip in before the text has to stand
    // still.
    const std::string last = text->Text;
    session.frames(2);
    EXPECT_EQ(text->Text, last);
    destroy(entity->object());
    session.frames(2);  // a member that is gone harms nobody
}

TEST(EntitySystem, anEntityIsHandedOverOnce) {
    Session session;
    Systems::Get().Install<EntitySystem>().Setup();
    int handed = 0;
    EntityMessages::Instance().EntitiesToSystem.add([&](const Entities& changed) {
        // Adds up entities, not calls, so one that was listed twice in the same message would be
        // noticed.
        handed += changed.size();
        EXPECT_FALSE(changed.first()->IsAlive);
    });
    const Handle<InjectEntity> entity = create("Entity")->add<InjectEntity>();
    // Switched on and off with no frame between: the entity arrives once, and already as no longer
    // alive.
    entity->setEnabled(false);
    session.frames(3);
    EXPECT_EQ(handed, 1);
}

}  // namespace
