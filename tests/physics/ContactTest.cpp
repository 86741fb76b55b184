/*
 * Checks which pairs of colliders are reported, to whom and in what order. The tests set up
 * objects that carry a Diary, let step() first move the physics on and then deliver the contacts,
 * and compare the diaries' text with strings such as "+w+z". As take() empties a diary, a
 * comparison covers only what was told since the last one. Bodies from make() start out kinematic,
 * so they stay where a test puts them.
 */
#include <gtest/gtest.h>

#include "engine/base/Error.h"
#include "engine/drawing/Mesh.h"
#include "engine/object/Describe.h"
#include "engine/object/World.h"
#include "engine/physics/Body.h"
#include "engine/physics/Physics.h"
#include "engine/session/Session.h"

namespace {

using namespace engine;

/// Writes down what its object is told: "+" for a begin, "=" for a stay, "-" for an end, then the other's
/// name.
class Diary : public Component {
public:
    void triggerEntered(Collider& other) override { note('+', other); }
    void triggerStayed(Collider& other) override { note('=', other); }
    void triggerLeft(Collider& other) override { note('-', other); }
    void contactBegan(const Contact& contact) override {
        note('!', contact.other);
        lastContact = std::make_unique<Contact>(contact);
    }
    void contactEnded(const Contact& contact) override { note('~', contact.other); }

    std::string take() { return std::exchange(text, {}); }

    std::unique_ptr<Contact> lastContact;
    std::function<void(Collider&)> onEnter;

private:
    void note(char sign, Collider& other) {
        // Written before onEnter runs, so the entry stands even if that callback throws or
        // switches the object off.
        text += sign + other.object().name();
        if (sign == '+' && onEnter) onEnter(other);
    }
    std::string text;
};
DESCRIBE(Diary, Component) {}

Diary& make(const std::string& name, const Vector3& position, bool hasBody, bool isTrigger = true) {
    const Handle<SceneObject> object = create(name);
    object->setPosition(position);
    const Handle<SphereCollider> collider = object->add<SphereCollider>();
    collider->setTrigger(isTrigger);
    if (hasBody) object->add<Body>()->setKinematic(true);
    return *object->add<Diary>();
}

void step() {
    physics().step(0.02f);
    physics().deliverContacts();
}

TEST(Contacts, beginLastAndEndOnceForEachPair) {
    Session session;
    Diary& zone = make("z", {}, false);
    Diary& walker = make("w", {5, 0, 0}, true, false);
    step();
    EXPECT_EQ(zone.take() + walker.take(), "");
    walker.object().setPosition({0.9f, 0, 0});
    step();
    EXPECT_EQ(zone.take() + walker.take(), "+w+z");
    step();
    step();
    EXPECT_EQ(zone.take() + walker.take(), "=w=w=z=z");
    walker.object().setPosition({5, 0, 0});
    step();
    step();
    EXPECT_EQ(zone.take() + walker.take(), "-w-z");
}

TEST(Contacts, needATriggerABodyAndLayersThatMeet) {
    Session session;
    Diary& zone = make("z", {}, false);
    Diary& scenery = make("s", {}, false, false);
    step();
    EXPECT_EQ(zone.take(), "");  // no body on either side
    make("t", {}, true);         // two triggers meet
    // This solid one has a body, but its layer keeps it from the zone, which moves to kLayerRovivu
    // below, and with the solid scenery there is no trigger in the pair.
    make("r", {}, true, false).object().setLayer(kLayerRagdoll);
    make("p", {1000, 1000, 1000}, true);
    zone.object().setLayer(kLayerRovivu);
    step();
    EXPECT_EQ(zone.take(), "+t");
    EXPECT_EQ(scenery.take(), "+t");
}

/// Whichever of the two is the older, one that looks is enough, and the pair is told once.
TEST(Contacts, triggersMeetUnlessEachOverlooksTheOther) {
    struct Case {
        bool olderLooks, youngerLooks;
        const char* told;
    };
    for (const Case& one : {Case{true, true, "+y+o"}, Case{true, false, "+y+o"}, Case{false, true, "+y+o"},
                            Case{false, false, ""}}) {
        Session session;
        const auto zombie = [](const char* name, bool looks) -> Diary& {
            Diary& made = make(name, {}, true);
            made.object().setLayer(kLayerRovivu);
            // The mask names the layer both zombies stand on, so one that doesn't look still meets
            // the fence, whose layer is left alone.
            if (!looks) made.object().component<Collider>()->overlookedLayers = maskOf({kLayerRovivu});
            return made;
        };
        Diary& older = zombie("o", one.olderLooks);
        Diary& younger = zombie("y", one.youngerLooks);
        step();
        EXPECT_EQ(older.take() + younger.take(), one.told) << one.olderLooks << one.youngerLooks;

        Diary& fence = make("f", {}, false, false);
        step();
        EXPECT_EQ(fence.take(), "+o+y");  // other layers are met as before
    }
}

TEST(Contacts, aColliderSwitchedOffEndsSilentlyAndBeginsAnew) {
    Session session;
    Diary& zone = make("z", {}, false);
    Diary& walker = make("w", {}, true, false);
    step();
    EXPECT_EQ(zone.take(), "+w");
    // Switching off drops the pair without an end, so the zone reads nothing here, and a begin
    // instead of a stay when the walker returns.
    walker.object().setActive(false);
    step();
    EXPECT_EQ(zone.take(), "");
    walker.object().setActive(true);
    step();
    EXPECT_EQ(zone.take(), "+w");
    // Off and on again between two steps still counts as a new start: "+w" is expected and not
    // "=w".
    walker.object().component<Collider>()->setEnabled(false);
    walker.object().component<Collider>()->setEnabled(true);
    step();
    EXPECT_EQ(zone.take(), "+w");
    destroy(Handle<SceneObject>(walker.object()));
    step();
    EXPECT_EQ(zone.take(), "");
}

TEST(Contacts, aRemovedBodyLetsGoOfItsColliders) {
    Session session;
    Diary& zone = make("z", {}, false);
    Diary& walker = make("w", {}, true, false);
    step();
    zone.take();
    const Handle<Collider> collider = walker.object().component<Collider>();
    destroy(Handle<Component>(collider->body()));
    EXPECT_EQ(collider->body(), nullptr);
    session.frame();
    step();
    // Unlike a collider that is switched off, one that merely loses its body is told as an end, as
    // the pair now has no body on either side. Only the first entry is compared.
    EXPECT_EQ(zone.take().substr(0, 2), "-w");
}

TEST(Contacts, aDisabledComponentIsStillTold) {
    Session session;
    Diary& zone = make("z", {}, false);
    make("w", {}, true, false);
    // This turns off the diary and not the zone's collider, so the pair itself is still found.
    zone.setEnabled(false);
    step();
    EXPECT_EQ(zone.take(), "+w");
}

TEST(Contacts, theBodysObjectIsToldOfEachOfItsColliders) {
    Session session;
    Diary& zone = make("z", {}, false);
    const Handle<SceneObject> zombie = create("zombie");
    zombie->add<Body>()->setKinematic(true);
    const Handle<Diary> whole = zombie->add<Diary>();
    for (const char* name : {"head", "arm"}) {
        const Handle<SceneObject> part = create(name, zombie);
        part->add<SphereCollider>()->setTrigger(true);  // parts of one body don't meet
    }
    step();
    // The zone hears the names of the parts, while the diary beside the body hears of the zone
    // once for each part.
    EXPECT_EQ(zone.take(), "+head+arm");
    EXPECT_EQ(whole->take(), "+z+z");

    // A part with a body of its own reports apart; one that is taken away belongs to nobody.
    const Handle<SceneObject> head = zombie->find("head");
    const Handle<Diary> own = head->add<Diary>();
    head->add<Body>()->setKinematic(true);
    zombie->find("arm")->setParent(nullptr);
    step();
    EXPECT_EQ(whole->take(), "");
    // The head keeps its pair with the zone, hence a stay, and begins one with the arm, which is
    // no longer part of the same body. Arm and zone have no body between them, so that pair ends,
    // and the zombie's diary is told of none of this.
    EXPECT_EQ(own->take(), "=z+arm");
    EXPECT_EQ(zone.take(), "=head-arm");
}

TEST(Contacts, comeByAgeAndSpareWhatACallbackTookAway) {
    Session session;
    Diary& bullet = make("b", {}, true);
    Diary& first = make("1", {}, true, false);
    Diary& second = make("2", {}, true, false);
    // The bullet meets the older one first, and this callback then switches it off and throws. The
    // throw must neither reach the test nor keep the older one from hearing its side, while the
    // pair with the younger is dropped untold.
    bullet.onEnter = [&](Collider&) {
        bullet.object().setActive(false);
        throw Error("told too much");
    };
    step();
    EXPECT_EQ(bullet.take(), "+1");
    EXPECT_EQ(first.take(), "+b");
    EXPECT_EQ(second.take(), "");
}

TEST(Contacts, solidOnesNeedABodyMovedByForces) {
    Session session;
    Diary& floor = make("f", {}, false, false);
    floor.object().component<SphereCollider>()->setRadius(5);
    Diary& standing = make("k", {0, 5, 0}, true, false);
    Diary& ball = make("b", {0, 6.5f, 0}, true, false);
    destroy(Handle<SceneObject>(standing.object()));
    // A kinematic body, as make() gives it, would hang at 6.5 and not fall onto the floor.
    ball.object().component<Body>()->setKinematic(false);
    std::string told;
    for (int i = 0; i < 60; ++i) step();
    EXPECT_EQ(floor.take(), "!b");
    EXPECT_EQ(ball.take(), "!f");
    ASSERT_TRUE(ball.lastContact);
    // The normal points towards the one who is told: up for the ball, down for the floor.
    EXPECT_GT(ball.lastContact->normal.y, 0.99f);
    EXPECT_LT(floor.lastContact->normal.y, -0.99f);
    EXPECT_GT(ball.lastContact->relativeVelocity.y, 2);  // the floor came up to meet it
    EXPECT_NEAR(ball.lastContact->point.y, 5, 0.1f);
    ball.object().setPosition({0, 20, 0});
    step();
    EXPECT_EQ(floor.take(), "~b");
}

TEST(Contacts, twoThingsOfOneMeshMeetWhereTheirSurfacesCross) {
    Session session;
    MeshShape sheet;
    for (int i = 0; i < 100; ++i) {
        const Vector3 corner{float(i % 10), 0, float(i / 10)};
        const auto next = static_cast<std::uint32_t>(sheet.vertices.size());
        for (const Vector3& part : {Vector3{0, 0, 0}, Vector3{0, 0, 1}, Vector3{1, 0, 0}}) {
            sheet.vertices.emplace_back().position = corner + part;
            // The remainder is taken before the push and runs 0, 1, 2 in each triangle, so the
            // second one gets the indices 3, 4, 5 and no vertices are shared.
            sheet.indices.push_back(next + static_cast<std::uint32_t>(sheet.indices.size() % 3));
        }
    }
    Mesh mesh(std::move(sheet));
    std::vector<Diary*> diaries;
    for (const char* name : {"a", "b"}) {
        const Handle<SceneObject> object = create(name);
        const Handle<MeshCollider> collider = object->add<MeshCollider>();
        collider->setMesh(mesh);
        collider->setTrigger(true);
        object->add<Body>()->setKinematic(true);
        diaries.push_back(object->add<Diary>().get());
    }
    SceneObject& second = diaries[1]->object();
    second.setEulerAngles({90, 0, 0});
    // Turned by 90 degrees about x, the second sheet stands upright at z = 9.2 and reaches from y
    // = 5 down to -5, through the flat one at y = 0. Moved to y = -5 below, it spans -5 to -15 and
    // touches nothing.
    second.setPosition({0.1f, 5, 9.2f});
    step();
    EXPECT_EQ(diaries[0]->take(), "+b");
    second.setPosition({0.1f, -5, 9.2f});
    step();
    EXPECT_EQ(diaries[0]->take(), "-b");
}

/// A body of several colliders tells which of them touched.
TEST(Contacts, nameThePartThatTouched) {
    Session session;
    Diary& floor = make("f", {}, false, false);
    floor.object().component<SphereCollider>()->setRadius(5);
    const Handle<SceneObject> barbell = create("barbell");
    barbell->setPosition({0, 8, 0});
    // The end is made first but hangs out at x = 4, where the floor's round surface has dropped to
    // y = 3. The middle meets it at y = 5, so it touches first and has to be the one named.
    for (const float x : {4.0f, 0.0f}) {
        const Handle<SceneObject> weight = create(x == 0 ? "middle" : "end", barbell);
        weight->setLocalPosition({x, 0, 0});
        weight->add<SphereCollider>();
    }
    barbell->add<Body>();
    for (int i = 0; i < 40; ++i) step();
    EXPECT_EQ(floor.take(), "!middle");
}

}  // namespace
