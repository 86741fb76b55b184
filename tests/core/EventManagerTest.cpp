/*
 * Rings a bell event through an event bus and reads back what the handlers wrote into it, so the
 * text shows which ones ran and in what order. The cases put trouble in the way of one pass: a
 * handler that throws, one that removes itself, a listener that has died and an event type that is
 * switched off. The fixture declares the session before the bus, so the session is built first and
 * goes last.
 */
#include "core/EventManager.h"

#include <gtest/gtest.h>

#include "engine/base/Error.h"
#include "engine/base/Log.h"
#include "engine/object/Describe.h"
#include "engine/object/World.h"
#include "engine/session/Session.h"
#include "net/bundles/CutoffManager.h"

namespace {

using namespace QProject;

struct BellEvent : IEvent {
    std::string heard;
    int resets = 0;
    // Counts instead of clearing the text, so that Ring() can check that one pass resets the event
    // exactly once, even when no handler runs.
    void Reset() override { ++resets; }
};

class Listener : public Component {
public:
    EventManager* bus = nullptr;
    void OnBell(BellEvent& bell) {
        bell.heard += object().name();
        // The name is added before the throw, so a failing handler still shows in the text.
        if (object().name() == "loud") throw Error("too loud");
    }
    void OnBellOnce(BellEvent& bell) {
        bell.heard += "1";
        // The handler leaves the bus while the bus is still calling handlers; those after it must
        // still get their turn.
        bus->RemoveEventHandler<&Listener::OnBellOnce>(this);
    }
};
DESCRIBE(Listener, Component) {}

class EventManagerTest : public testing::Test {
protected:
    Session session;
    EventManager bus;
    Handle<Listener> Add(const char* name) {
        const Handle<Listener> listener = create(name)->add<Listener>();
        listener->bus = &bus;
        bus.AddEventHandler<&Listener::OnBell>(listener.get());
        return listener;
    }
    std::string Ring() {
        BellEvent bell;
        bus.HandleEvent(bell);
        EXPECT_EQ(bell.resets, 1);
        return bell.heard;
    }
};

TEST_F(EventManagerTest, callsHandlersInOrderAndGoesOnAfterErrors) {
    EXPECT_EQ(Ring(), "");
    const Handle<Listener> a = Add("a");
    Add("loud");
    bus.AddEventHandler<&Listener::OnBellOnce>(a.get());
    bus.AddEventHandler<&Listener::OnBell>(a.get());
    // Four registrations give four calls: a, loud, the "1" of the single-use handler, and a again,
    // because the same method registered twice runs twice.
    EXPECT_EQ(Ring(), "aloud1a");
    EXPECT_EQ(Ring(), "alouda");
    // Takes away one of the two registrations, the earlier one: "alouda" becomes "louda".
    bus.RemoveEventHandler<&Listener::OnBell>(a.get());
    EXPECT_EQ(Ring(), "louda");
}

TEST_F(EventManagerTest, dropsHandlersOfTheDead) {
    const Handle<Listener> a = Add("a");
    Add("b");
    destroy(Handle<SceneObject>(a->object()));
    session.frame();
    EXPECT_EQ(Ring(), "b");
    EXPECT_TRUE(log::theLog().contains("Listener destroyed but its "));
    EXPECT_TRUE(log::theLog().contains("(Listener.OnBell) is still registered"));
}

TEST_F(EventManagerTest, leavesOutWhatIsSwitchedOff) {
    const Handle<SceneObject> manager = create("Cutoff");
    manager->setActive(false);
    std::string name = demangled(typeid(BellEvent).name());
    // The list of switched-off events holds names with dots, so each "::" of the C++ name is
    // replaced before the key is added.
    for (std::size_t at; (at = name.find("::")) != name.npos;) name.replace(at, 2, ".");
    manager->add<CutoffManager>()->_cutoffKey.add(name);
    manager->setActive(true);
    Add("a");
    EXPECT_EQ(Ring(), "");
}

}  // namespace
