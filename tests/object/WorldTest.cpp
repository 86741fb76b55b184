/*
 * Checks the life of scene objects and their components: callback order, ending and hiding from
 * inside callbacks, single components, searches, copies, transforms and sessions. Most tests let
 * an Onlooker write its callbacks into notes kept by the session, then compare the whole text, so
 * an extra, missing or misplaced callback shows. The fixture holds a running session, and the
 * tests move it on with frame() or close it with quit(). Destroyed objects test as missing at once
 * but can still be reached until the frame ends, which several tests rely on.
 */
#include "engine/object/World.h"

#include <gtest/gtest.h>

#include <cmath>

#include "engine/base/Error.h"
#include "engine/base/Log.h"
#include "engine/object/Describe.h"
#include "engine/object/Single.h"
#include "engine/session/Session.h"
#include "engine/time/Clock.h"
#include "tests/support/Allocations.h"

namespace {

using namespace engine;

/// What the callbacks below noted, as "<object>.<callback> ...".
struct Notes {
    std::string text;
    // Leaves the text empty, so the next check sees only what was noted since this one.
    std::string take() { return std::exchange(text, {}); }
};
// Every word is followed by a space, which is why the expected texts end in one.
void note(const std::string& word) {
    sessionState<Notes>().text += word + " ";
}
// Also called for its effect alone, to drop what the setup or the cleanup noted.
std::string notes() {
    return sessionState<Notes>().take();
}

/// The second of its kind takes its object away again.
class Captain : public Component {
public:
    void created() override { note("Captain.created"); }
    void destroyed() override { note("Captain.destroyed"); }
};
DESCRIBE(Captain, Component) {
    single(SingleLife::WithScene, SecondInstance::DestroysItsObject);
}

/// Notes every callback, and does once what a test asks for in one of them.
class Onlooker : public Component {
public:
    // Name of the callback in which the action runs, such as "frame". It is compared by content
    // and must match the word given to tell().
    std::string doIn;
    std::function<void(Onlooker&)> action;

    void created() override { tell("created"); }
    void enabled() override { tell("enabled"); }
    void started() override { tell("started"); }
    void frame() override { tell("frame"); }
    void late() override { tell("late"); }
    void disabled() override { tell("disabled"); }
    void destroyed() override { tell("destroyed"); }

private:
    // Notes the callback before acting, so whatever the action sets off stands after it in the
    // text.
    void tell(const char* callback) {
        note(object().name() + "." + callback);
        // The action is taken out before it runs. If it brings the same callback about again, it
        // is not run a second time.
        if (doIn == callback && action) std::exchange(action, nullptr)(*this);
    }
};
DESCRIBE(Onlooker, Component) {
    FIELDS(doIn);
}

// Not a component itself. It lets the tests search for components by an interface that the
// description of Waiter does not mention.
class IGreeter {
public:
    virtual ~IGreeter() = default;
    virtual int greet() = 0;
};

class Waiter : public Component, public IGreeter {
public:
    // Gives back the number, so a test can tell which waiter a search has found.
    int greet() override { return number; }
    void serve() { ++number; }
    int number = 1;
};
DESCRIBE(Waiter, Component) {
    FIELDS(number);
    OPERATIONS(serve);
}

// Serves both as a derived class for searches by Waiter and as a single component that outlives
// its scene.
class HeadWaiter : public Waiter {};
DESCRIBE(HeadWaiter, Waiter) {
    order(-5);
    single(SingleLife::Persistent, SecondInstance::Ignored);
}

class WorldTest : public testing::Test {
protected:
    // The test framework builds a new fixture for each test, so each begins with its own session,
    // world and notes.
    Session session;
    // Adds the component to an active object unless the parent is hidden, so created and enabled
    // are usually noted before this returns. Tests that care only for later callbacks call notes()
    // first.
    Handle<Onlooker> onlooker(const char* name, Handle<SceneObject> parent = nullptr) {
        const Handle<SceneObject> object = create(name, parent);
        return object->add<Onlooker>();
    }
};

TEST_F(WorldTest, callbacksComeInOneOrder) {
    const Handle<SceneObject> parent = create("P");
    // Under a hidden parent, adding components calls nothing yet; created comes with the first
    // showing.
    parent->setActive(false);
    parent->add<Onlooker>();
    onlooker("C", parent);
    EXPECT_EQ(notes(), "");

    parent->setActive(true);
    // Each step goes through the whole tree before the next begins, parent before child: both are
    // created before either is enabled.
    EXPECT_EQ(notes(), "P.created C.created P.enabled C.enabled ");
    session.frame();
    EXPECT_EQ(notes(), "P.started C.started P.frame C.frame P.late C.late ");
    parent->setActive(false);
    parent->setActive(true);
    EXPECT_EQ(notes(), "P.disabled C.disabled P.enabled C.enabled ");
    destroy(parent);
    // Ending keeps the same pattern: the whole tree is switched off before the first destroyed.
    EXPECT_EQ(notes(), "P.disabled C.disabled P.destroyed C.destroyed ");
}

TEST_F(WorldTest, whatIsSwitchedOffOrEndedInACallbackGetsNoMore) {
    struct Case {
        const char* in;
        void (*act)(Onlooker&);
        const char* expected;
    };
    const auto hide = [](Onlooker& onlooker) { onlooker.object().setActive(false); };
    const auto end = [](Onlooker& onlooker) { destroy(onlooker.object()); };
    // A component ended in created gets no destroyed, as it never got past its creation. Once it
    // has been enabled, disabled must come before destroyed.
    const Case cases[] = {
        {"created", hide, "W.created "},
        {"created", end, "W.created "},
        {"enabled", hide, "W.created W.enabled W.disabled "},
        {"started", end, "W.created W.enabled W.started W.disabled W.destroyed "},
        {"frame", hide, "W.created W.enabled W.started W.frame W.disabled "},
        {"frame", end, "W.created W.enabled W.started W.frame W.disabled W.destroyed "},
    };
    for (const Case& one : cases) {
        const Handle<SceneObject> object = create("W");
        // Hidden first, so that created waits until the action is in place.
        object->setActive(false);
        const Handle<Onlooker> onlooker = object->add<Onlooker>();
        onlooker->doIn = one.in;
        onlooker->action = one.act;
        object->setActive(true);
        session.frame();
        EXPECT_EQ(notes(), one.expected) << one.in;
        destroy(object);
        notes();
    }
}

TEST_F(WorldTest, whateverALastCallbackDoesEachThingEndsOnce) {
    struct Case {
        const char* name;
        const char* in;
        void (*act)(Onlooker& child);
        const char* expected;
    };
    // The child is already through with its own callbacks when it ends the parent, so the parent's
    // follow. If it ends the parent from disabled instead, its own destroyed is still due and
    // comes last.
    const char* const childFirst = "C.disabled C.destroyed P.disabled P.destroyed ";
    const Case cases[] = {
        {"ends itself", "destroyed", [](Onlooker& child) { destroy(Handle<Component>(child)); },
         "C.disabled C.destroyed "},
        {"ends the tree above", "destroyed", [](Onlooker& child) { destroy(child.object().parent()); },
         childFirst},
        {"ends it while being switched off", "disabled",
         [](Onlooker& child) { destroy(child.object().parent()); },
         "C.disabled P.disabled P.destroyed C.destroyed "},
        {"leaves the tree", "disabled", [](Onlooker& child) { child.object().setParent(nullptr); },
         "C.disabled C.destroyed "},
        {"shows itself again", "disabled",
         [](Onlooker& child) {
             // The object is already being destroyed, so showing it again must not bring a second
             // enabled or disabled.
             child.object().setActive(false);
             child.object().setActive(true);
         },
         "C.disabled C.destroyed "},
        {"hangs more below", "destroyed",
         [](Onlooker& child) { create("new", child.object())->add<Onlooker>(); }, "C.disabled C.destroyed "},
        {"gets a companion", "destroyed", [](Onlooker& child) { child.object().add<Waiter>(); },
         "C.disabled C.destroyed "},
    };
    for (const Case& one : cases) {
        const Handle<Onlooker> parent = onlooker("P");
        const Handle<Onlooker> child = onlooker("C", parent->object());
        child->doIn = one.in;
        child->action = one.act;
        // Drops created and enabled from the setup; the expected texts begin with the destruction.
        notes();
        destroy(child->object());
        EXPECT_EQ(notes(), one.expected) << one.name;
        // In some cases the child has already ended the parent.
        if (parent) destroy(parent->object());
        session.frame();
        notes();
        // Inactive ones count too, so an Onlooker hung below or a Waiter added during the
        // destruction would be found here.
        EXPECT_EQ(world().all<Component>(Include::Inactive).size(), 0) << one.name;
        EXPECT_EQ(world().activeScene().roots().size(), 0) << one.name;
    }
}

TEST_F(WorldTest, aComponentMayEndItsObjectWhileItIsRemoved) {
    const Handle<Onlooker> one = onlooker("A");
    one->doIn = "destroyed";
    one->action = [](Onlooker& self) { destroy(self.object()); };
    notes();
    // Removes the component alone. Its object ends only through the action, and that must not call
    // the component's callbacks again.
    destroy(Handle<Component>(one));
    EXPECT_EQ(notes(), "A.disabled A.destroyed ");
    session.frame();
    EXPECT_EQ(world().find("A"), nullptr);
}

TEST_F(WorldTest, whatIsEndedWhileItsParentIsHiddenIsSwitchedOffFirst) {
    const Handle<Onlooker> parent = onlooker("P");
    onlooker("C", parent->object());
    parent->doIn = "disabled";
    // Runs while the parent is being hidden, before the child has had its turn. The child must
    // still get disabled ahead of destroyed, and not once more when the hiding goes on.
    parent->action = [](Onlooker& self) { self.object().destroyChildren(); };
    notes();
    parent->object().setActive(false);
    EXPECT_EQ(notes(), "P.disabled C.disabled C.destroyed ");
}

TEST_F(WorldTest, theDeadCannotComeBackIntoTheScene) {
    const Handle<SceneObject> object = create("A", create("P"));
    const Handle<SceneObject> root = create("R");
    destroy(object);
    destroy(root);
    // Both objects are dead but still reachable, as no frame has ended yet. None of these calls
    // may put them back or cause a callback.
    object->setParent(nullptr);
    object->add<Onlooker>();
    root->setActive(false);
    root->setActive(true);
    world().keepAcrossScenes(*root);
    session.frame();
    EXPECT_EQ(world().all<Onlooker>(Include::Inactive).size(), 0);
    // The one root left is P, which was not destroyed.
    EXPECT_EQ(world().activeScene().roots().size(), 1);
    EXPECT_EQ(world().persistentScene().roots().size(), 0);
    EXPECT_EQ(notes(), "");
}

TEST_F(WorldTest, aSecondSingleComponentTakesItsObjectAway) {
    const Handle<SceneObject> first = create("A");
    first->add<Captain>();
    const Handle<SceneObject> second = create("B");
    second->add<Captain>();
    EXPECT_TRUE(first);
    // The second object is gone as soon as add returns, and its Captain notes neither created nor
    // destroyed.
    EXPECT_FALSE(second);
    EXPECT_EQ(notes(), "Captain.created ");
    destroy(first);
    // With the first one ended, the place is free again.
    EXPECT_TRUE(create("C")->add<Captain>());
}

TEST_F(WorldTest, copiesStandWhereTheOriginalDoes) {
    const Handle<SceneObject> original = create("A");
    original->setPosition({1, 2, 3});
    original->setLocalScale({2, 2, 2});
    create("B", original)->setLocalPosition({1, 0, 0});
    const Handle<SceneObject> copy = world().copy(original);
    EXPECT_EQ(copy->position(), Vector3(1, 2, 3));
    EXPECT_EQ(copy->worldScale(), Vector3(2, 2, 2));
    // The child's offset of 1 is doubled by the copied scale and added to the copy's position: 1 +
    // 2 * 1 = 3.
    EXPECT_EQ(copy->child(0)->position(), Vector3(3, 2, 3));
    // A copy cannot be placed below the object it is made from.
    EXPECT_THROW(world().copy(original, original->child(0)), ArgumentError);
}

TEST_F(WorldTest, messagesNeedNoMemory) {
    const Handle<SceneObject> object = create("A");
    for (int i = 0; i < 5; ++i) object->add<Waiter>();
    const long before = allocations();
    object->send("serve");
    // Compared before the loop below, whose list of components may take memory of its own.
    EXPECT_EQ(allocations(), before);
    for (const Handle<Waiter>& waiter : object->components<Waiter>()) EXPECT_EQ(waiter->number, 2);
}

TEST_F(WorldTest, quittingMakesNoMoreSingleComponents) {
    const Handle<Onlooker> one = onlooker("A");
    one->doIn = "destroyed";
    // Asking for a single component normally makes it; during quitting the answer must be null,
    // noted as "none".
    one->action = [](Onlooker&) { note(single<HeadWaiter>() ? "made" : "none"); };
    notes();
    session.quit();
    EXPECT_EQ(notes(), "A.disabled A.destroyed none ");
}

TEST_F(WorldTest, anErrorEndsOnlyItsOwnCallback) {
    log::theLog().clear();
    const Handle<Onlooker> first = onlooker("A");
    onlooker("B");
    // Gets started out of the way, so the texts below hold only frame and late.
    session.frame();
    notes();
    first->doIn = "frame";
    first->action = [](Onlooker&) { throw Error("stumbled"); };
    session.frame();
    session.frame();
    // The error costs A nothing but the rest of that one callback: B runs in the same frame, and A
    // gets its late and the next frame as usual.
    EXPECT_EQ(notes(), "A.frame B.frame A.late B.late A.frame B.frame A.late B.late ");
    EXPECT_TRUE(log::theLog().contains("Onlooker.frame: stumbled"));
}

TEST_F(WorldTest, theDeadTestAsMissingButCanBeUsedUntilTheFrameEnds) {
    const Handle<SceneObject> object = create("A");
    const Handle<SceneObject> same = object;
    const ObjectId id = object.id();
    destroy(object);
    EXPECT_FALSE(object);
    EXPECT_EQ(object, nullptr);
    EXPECT_EQ(object->name(), "A");
    EXPECT_EQ(world().find("A"), nullptr);
    destroy(object);  // harmless
    session.frame();
    // With the frame over, access throws, yet the handle keeps its number and still equals another
    // handle to the same object.
    EXPECT_THROW(object->name(), MissingReference);
    EXPECT_EQ(object.id(), id);
    EXPECT_EQ(same, object);
}

TEST_F(WorldTest, findsComponentsByClassBaseAndInterface) {
    const Handle<SceneObject> root = create("Root");
    const Handle<SceneObject> hidden = create("Hidden", root);
    const Handle<SceneObject> shown = create("Shown", root);
    hidden->setActive(false);
    hidden->add<HeadWaiter>();
    const Handle<Waiter> waiter = shown->add<Waiter>();
    // The hidden waiter keeps its 1, so the greeting tells which of the two was found.
    waiter->number = 2;

    // The hidden object comes first among the children, but is passed over unless inactive ones
    // are asked for.
    EXPECT_EQ(root->componentBelow<IGreeter>()->greet(), 2);
    EXPECT_EQ(root->componentBelow<IGreeter>(Include::Inactive)->greet(), 1);
    EXPECT_EQ(root->componentsBelow<Waiter>(Include::Inactive).size(), 2);
    // The new leaf has no Waiter of its own, so the search climbs to its parent.
    EXPECT_EQ(create("Leaf", shown)->componentUpwards<Waiter>(), waiter);
    EXPECT_EQ(world().first<Waiter>(), waiter);
    EXPECT_EQ(world().all<IGreeter>(Include::Inactive).size(), 2);

    SceneObject& original = world().createTemplate("Original");
    SceneObject& part = world().createTemplateChild("Part", original);
    part.add<Waiter>();
    EXPECT_TRUE(part.componentBelow<Waiter>());
    original.setActive(false);  // outside every scene the own flags decide, from the root down
    EXPECT_FALSE(part.componentBelow<Waiter>());
    EXPECT_TRUE(part.componentBelow<Waiter>(Include::Inactive));

    destroy(Handle<Component>(waiter));
    EXPECT_EQ(shown->component<Waiter>(), nullptr);
    EXPECT_TRUE(shown->add<Waiter>());
    destroy(root);
    // The template's Waiter is still there but belongs to no scene, so it is not counted.
    EXPECT_EQ(world().all<IGreeter>(Include::Inactive).size(), 0);
}

TEST_F(WorldTest, singleComponentsAreMadeOnFirstUse) {
    // Asking whether it exists does not make one.
    EXPECT_FALSE(singleExists<HeadWaiter>());
    const Handle<HeadWaiter> head = single<HeadWaiter>();
    EXPECT_EQ(head->object().name(), "[@HeadWaiter]");
    EXPECT_EQ(single<HeadWaiter>(), head);
    world().removeScene(world().activeScene());
    EXPECT_TRUE(head);  // persistent
    session.quit();
    EXPECT_EQ(single<HeadWaiter>(), nullptr);
}

TEST_F(WorldTest, findsObjectsByNameAndPath) {
    const Handle<SceneObject> a = create("A (1)");
    const Handle<SceneObject> hiddenB = create("B", a);
    hiddenB->setActive(false);
    // A hidden object is found as long as no visible one has the name.
    EXPECT_EQ(world().find("B"), hiddenB);
    const Handle<SceneObject> b = create("B", create("C"));
    // The visible B now wins, although the hidden one was made earlier. A path still reaches the
    // hidden one.
    EXPECT_EQ(world().find("B"), b);
    EXPECT_EQ(world().find("A (1)/B"), hiddenB);
    // Names are compared with regard to case, so "b" does not find the child "B".
    EXPECT_EQ(a->find("b"), nullptr);
    EXPECT_EQ(a->findDeep("B"), hiddenB);
    b->setTag("Rovivu");
    EXPECT_EQ(world().findByTag("Rovivu"), b);
}

TEST_F(WorldTest, childrenKeepTheirOrder) {
    const Handle<SceneObject> parent = create("P");
    for (const char* name : {"a", "b", "c"}) create(name, parent);
    // From a b c, moving c to the front gives c a b; then a, now at index 1, goes to the back: c b
    // a.
    parent->child(2)->setSiblingIndex(0);
    parent->child(1)->moveToBack();
    std::string order;
    for (const Handle<SceneObject>& child : parent->children()) order += child->name();
    EXPECT_EQ(order, "cba");
    // Setting the parent it already has must not move the child to the end.
    parent->child(0)->setParent(parent);
    EXPECT_EQ(parent->child(0)->name(), "c");
    // A parent cannot hang below its own child, as that would close a loop.
    EXPECT_THROW(parent->setParent(parent->child(0)), ArgumentError);
    EXPECT_THROW(parent->child(3), IndexError);
    parent->destroyChildren();
    EXPECT_EQ(parent->childCount(), 0);
}

TEST_F(WorldTest, placesFollowTheirParents) {
    const Handle<SceneObject> parent = create("P");
    const Handle<SceneObject> child = create("C", parent);
    parent->setPosition({1, 2, 3});
    parent->setEulerAngles({0, 90, 0});
    parent->setLocalScale({2, 2, 0});
    // The scale turns (1, 0, 5) into (2, 0, 0), the quarter turn into (0, 0, -2), and the parent's
    // place is added: (1, 2, 1).
    child->setLocalPosition({1, 0, 5});
    // Forward turned to the right, so right points backwards.
    EXPECT_LT(distance(child->position(), Vector3(1, 2, 1)), 1e-5f);

    const Vector3 place{0.1f, 0.2f, 0.3f};
    child->setPosition(place);
    // Must be the very same bits, not merely close, although the place is set below a turned and
    // scaled parent.
    EXPECT_TRUE(sameBits(child->position(), place));
    // With a scale of 0 on z, no local value could be worked out from the place.
    EXPECT_EQ(child->localPosition().z, 5);  // the flat axis keeps its value

    parent->setLocalScale({1, 1, 1});
    const Vector3 before = child->position();
    // By default the world place is kept and the local one adapts. Keep::Local does the reverse,
    // so the child jumps.
    child->setParent(nullptr);
    EXPECT_LT(distance(child->position(), before), 1e-5f);
    child->setParent(parent, Keep::Local);
    EXPECT_GT(distance(child->position(), before), 0.1f);

    // A place that is not a number must not reach the transform, where children would take it
    // over.
    child->setPosition({NAN, 0, 0});
    EXPECT_TRUE(std::isfinite(child->position().x));
}

TEST_F(WorldTest, reportsWhatMoved) {
    const Handle<SceneObject> parent = create("P");
    const Handle<SceneObject> child = create("C", parent);
    child->reportMoves(true);
    // Clears what the setup may have reported.
    world().takeMoved();
    for (int i = 0; i < 2; ++i) {
        parent->setPosition({float(i), 1, 0});
        parent->setPosition({float(i), 2, 0});
        // Two moves of the parent give one entry, for the child that asked for reports. The second
        // round shows that taking the list lets the child be reported anew.
        ASSERT_EQ(world().takeMoved().size(), 1u);
        EXPECT_TRUE(world().takeMoved().empty());
    }
}

TEST_F(WorldTest, aClassThatDiedOutHidesNoOther) {
    const Handle<SceneObject> only = create("Only");
    only->add<Captain>();
    // No Captain is left now; searches for other classes must still work after that.
    destroy(only);
    const Handle<Waiter> later = create("Later")->add<Waiter>();
    EXPECT_EQ(world().first<Waiter>(), later);
    EXPECT_EQ(world().all<IGreeter>().size(), 1);
}

TEST_F(WorldTest, sessionsBeginAfresh) {
    // The fixture's session is running; a second one must wait for its end.
    EXPECT_THROW(Session(), Error);
}

TEST(WorldMemory, aSmallObjectIsSmall) {
    // Object, transform and one small component, with what the containers around them take.
    EXPECT_LT(sizeof(SceneObject) + sizeof(Waiter) + 3 * sizeof(void*) + 1 + 4 * 16, 600u);
    RecordProperty("SceneObject", int(sizeof(SceneObject)));
}

TEST(WorldSeeds, objectNumbersRepeatInEverySession) {
    int numbers[2];
    // Each session ends with its round of the loop, since two cannot run at once.
    for (int& number : numbers) {
        Session session;
        number = create("A")->number();
    }
    EXPECT_EQ(numbers[0], numbers[1]);
}

}  // namespace
