/*
 * Checks how JSON templates become trees of objects: plain members, component fields, references,
 * templates built on others, and the reports for what is wrong. A test writes its files, starts a
 * session on that folder, loads a template by name and looks at the finished tree. The Latch
 * component offers one field for each kind of value the reader has to fill. Where errors are
 * counted, the log is cleared after the session starts, so that only the load's own messages are
 * in it.
 */
#include "engine/scene/TreeReader.h"

#include <gtest/gtest.h>

#include "engine/assets/Assets.h"
#include "engine/base/Log.h"
#include "engine/object/Describe.h"
#include "engine/object/Layers.h"
#include "engine/object/World.h"
#include "engine/ui/BoundEvent.h"
#include "tests/assets/ContentFolder.h"

namespace {

using namespace engine;

struct Hit {
    float force = 1;
    Handle<SceneObject> from;
};
DESCRIBE(Hit) {
    FIELDS(force, from);
}

class Latch : public Component {
public:
    // Stays 3 where a file gives no strength; the tests use this to tell an untouched field from
    // one that was read.
    int strength = 3;
    Handle<Latch> partner;
    Handle<SceneObject> hook;
    List<Handle<SceneObject>> others;
    List<Hit> hits;
    Handle<SceneObject> splinters;
    Handle<Component> any;
    LayerMask mask = 0;
    BoundEvent<> opened;
    void Lock() {}

    Handle<SceneObject> lid() const { return lid_; }
    void setLid(Handle<SceneObject> lid) { lid_ = lid; }

private:
    // Private and described as a property, so the reader has to go through setLid instead of
    // writing the field directly.
    Handle<SceneObject> lid_;
};
DESCRIBE(Latch, Component) {
    FIELDS(strength, partner, hook, others, hits, splinters, any, mask, opened);
    OPERATIONS(Lock);
    property("lid", &Self::lid, &Self::setLid);
}

class LatchMark : public Component {};
DESCRIBE(LatchMark, Component) {}

Handle<Latch> latchOn(const Handle<SceneObject>& object) {
    return object->component<Latch>();
}

TEST(Template, filesDescribeTheWholeTree) {
    ContentFolder content;
    content.write("Props/Crate.template.json", R"({
        "tag": "fence", "layer": "Ground", "active": false,
        "position": [1, 0, 3], "rotation": [0, 90, 0], "scale": 2,
        "Latch": [{"strength": 5, "enabled": false, "mask": ["Ground", "Rovivu"]}, {}],
        "LatchMark": {},
        "children": [{"name": "Lid", "scale": [1, 2, 3]}, {"name": "Hinge", "layer": 3}]
    })");
    Session session(content.profile());
    const Handle<SceneObject> crate = load<SceneObject>("Props/Crate");
    ASSERT_TRUE(crate);
    EXPECT_EQ(crate->name(), "Crate");
    EXPECT_EQ(crate->tag(), "fence");
    EXPECT_EQ(crate->layer(), kLayerGround);
    EXPECT_FALSE(crate->isActiveSelf());
    EXPECT_EQ(crate->localPosition(), Vector3(1, 0, 3));
    EXPECT_NEAR(crate->forward().x, 1, 1e-6);
    EXPECT_EQ(crate->localScale(), Vector3(2, 2, 2));
    ASSERT_EQ(crate->components<Latch>().size(), 2);
    EXPECT_EQ(latchOn(crate)->strength, 5);
    EXPECT_FALSE(latchOn(crate)->isEnabled());
    EXPECT_EQ(latchOn(crate)->mask, maskOf({kLayerGround, kLayerRovivu}));
    EXPECT_EQ(crate->components<Latch>()[1]->strength, 3);
    EXPECT_TRUE(crate->component<LatchMark>());
    EXPECT_EQ(crate->child(0)->localScale(), Vector3(1, 2, 3));
    EXPECT_EQ(crate->child(1)->layer(), 3);
}

TEST(Template, referencesReachObjectsComponentsAndTemplates) {
    ContentFolder content;
    content.write("Gate.template.json", R"({
        "Latch": {"hook": "Arm/Hook", "lid": "Arm", "partner": "/Arm/Hook", "others": [".", "", "/"],
                  "hits": [{"from": "Arm"}], "splinters": "@Gate", "any": "Arm:LatchMark"},
        "children": [{"name": "Arm", "Latch": {}, "LatchMark": {}, "children": [{"name": "Hook", "Latch": {}}]}]
    })");
    Session session(content.profile());
    log::theLog().clear();
    const Handle<SceneObject> gate = load<SceneObject>("Gate");
    const Handle<Latch> latch = latchOn(gate);
    const Handle<SceneObject> arm = gate->find("Arm");
    EXPECT_EQ(latch->hook, arm->find("Hook"));
    EXPECT_EQ(latch->lid(), arm);
    EXPECT_EQ(latch->partner, latchOn(arm->find("Hook")));
    EXPECT_EQ(latch->others, (List<Handle<SceneObject>>{gate, nullptr, gate}));
    EXPECT_EQ(latch->hits[0].from, arm);
    EXPECT_EQ(latch->splinters, gate);
    EXPECT_EQ(latch->any.id(), arm->component<LatchMark>().id());
    EXPECT_EQ(log::theLog().count(Log::Level::Error), 0);

    // References within the tree must follow the copy: its lid is its own Arm, not the Arm of the
    // original.
    const Handle<SceneObject> copy = world().copy(gate);
    EXPECT_EQ(latchOn(copy)->lid(), copy->find("Arm"));
}

TEST(Template, anotherTemplateIsTheGroundToBuildOn) {
    ContentFolder content;
    content.write("Crate.template.json", R"({
        "tag": "fence", "position": 1, "Latch": {"strength": 5, "hook": "/Lid"},
        "children": [{"name": "Lid", "Latch": {"strength": 6}}, {"name": "Side"}]
    })");
    content.write("Big.template.json", R"({
        "template": "Crate", "scale": 4, "Latch": {"lid": "/Lid/Handle"}, "LatchMark": {},
        "children": [
            {"name": "Lid", "Latch": {"hook": "/Side"}, "children": [{"name": "Handle"}]},
            {"template": "Crate", "position": [9, 0, 0]},
            {"name": "Lid", "template": "Crate"}
        ]
    })");
    Session session(content.profile());
    const Handle<SceneObject> big = load<SceneObject>("Big");
    EXPECT_EQ(big->name(), "Big");
    EXPECT_EQ(big->tag(), "fence");
    EXPECT_EQ(big->localPosition(), Vector3::one());
    ASSERT_EQ(big->childCount(), 4);
    const Handle<SceneObject> lid = big->child(0);
    EXPECT_EQ(latchOn(big)->strength, 5);
    // "/Lid" was written in Crate, but with Crate as the ground for Big the root is Big itself.
    EXPECT_EQ(latchOn(big)->hook, lid);
    EXPECT_EQ(latchOn(big)->lid(), lid->find("Handle"));
    EXPECT_EQ(latchOn(lid)->strength, 6);
    EXPECT_EQ(latchOn(lid)->hook, big->child(1));
    EXPECT_EQ(big->child(2)->name(), "Crate");
    EXPECT_EQ(latchOn(big->child(2))->hook, big->child(2)->find("Lid"));  // its own file's root
    EXPECT_EQ(big->child(3)->name(), "Lid");
    EXPECT_EQ(big->child(3)->childCount(), 2);
}

TEST(Template, whatIsWrongIsNamedWithItsPlaceAndTheRestLoads) {
    ContentFolder content;
    content.write("Bad.template.json", R"({
        "layer": "Grund", "colour": 1, "Dor": {}, "template": "Nowhere",
        "children": [7, {}, {"name": "C", "Latch": [{}, {"strength": "abc", "hits": [{}, {"force": []}],
            "hook": "Nobody", "partner": ".:LatchMark", "width": 1,
            "opened": [{"object": ".", "call": "Lock"}, {"object": "/", "call": "Jam"}]}]}, {"template": "Bad"}]
    })");
    Session session(content.profile());
    log::theLog().clear();
    const Handle<SceneObject> bad = load<SceneObject>("Bad");
    const std::string file = content.path() + "/Bad.template.json: ";
    // Each message gives the file, then the path of members and indexes down to the fault. One
    // fault does not stop the reader: several lie side by side in the same component and all are
    // reported.
    for (const char* problem : {
             "layer: \"Grund\" is no layer",
             "colour: objects have no such member",
             "Dor: there is no such component",
             "template: there is no template \"Nowhere\"",
             "children[0]: this is no object",
             "children[2].Latch[1].strength: \"abc\" is no number",
             "children[2].Latch[1].hits[1].force: [] is no number",
             "children[2].Latch[1].hook: there is no \"Nobody\"",
             "children[2].Latch[1].partner: there is no \".:LatchMark\"",
             "children[2].Latch[1]: Latch has no field \"width\"",
             "children[2].Latch[1].opened: nothing on \"Bad\" has the operation \"Jam\"",
             "children[3].template: the template \"Bad\" contains itself",
         }) {
        EXPECT_TRUE(log::theLog().contains(file + problem)) << problem;
    }
    // As many errors as texts above, so nothing is reported twice and the valid parts, such as the
    // call of Lock, cause none.
    EXPECT_EQ(log::theLog().count(Log::Level::Error), 12);
    // The entry that is no object and the template that contains itself still take up a place, so
    // the later children keep their indexes.
    EXPECT_EQ(bad->childCount(), 4);
    EXPECT_EQ(bad->child(2)->components<Latch>()[1]->hits.size(), 2);
}

TEST(Template, growthThroughOtherTemplatesHasAnEnd) {
    ContentFolder content;
    // Each template holds the next one twice, so the full tree would have 2^31 - 1 objects. No
    // template contains itself, so the check for that cannot stop it; a limit on the number of
    // objects must.
    for (int i = 0; i < 30; ++i) {
        const std::string next = R"({"template": "T)" + std::to_string(i + 1) + "\"}";
        content.write("T" + std::to_string(i) + ".template.json",
                      R"({"children": [)" + next + "," + next + "]}");
    }
    content.write("T30.template.json", "{}");
    Session session(content.profile());
    log::theLog().clear();
    EXPECT_TRUE(load<SceneObject>("T0"));
    EXPECT_TRUE(log::theLog().contains("too many objects"));
}

std::vector<std::string> unsetSeen;
// Registered for the whole program before the tests run, so it is called for the other tests'
// templates as well. The tag keeps it from filling or noting anything in those.
const UnsetReferences kSeen([](const std::vector<UnsetReference>& unset) {
    for (const UnsetReference& one : unset) {
        if (one.component->object().tag() != "widgets") continue;
        unsetSeen.emplace_back(one.field->name);
        // Fills only references to objects, here the lid. Those to components are noted and stay
        // empty.
        if (one.kind() == typeid(SceneObject)) one.set(one.component->object());
    }
});

TEST(Template, referencesLeftOutCanBeFilled) {
    ContentFolder content;
    content.write("Shop.template.json", R"({"tag": "widgets", "Latch": {"hook": ".", "splinters": null}})");
    Session session(content.profile());
    unsetSeen.clear();
    const Handle<SceneObject> shop = load<SceneObject>("Shop");
    // The names come in the order of the description. An explicit null counts as given, so
    // splinters is neither reported nor filled, and the lists are not reported either.
    EXPECT_EQ(unsetSeen, (std::vector<std::string>{"partner", "any", "lid"}));
    EXPECT_EQ(latchOn(shop)->lid(), shop);
    EXPECT_FALSE(latchOn(shop)->splinters);
}

}  // namespace
