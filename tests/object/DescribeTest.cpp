/*
 * Checks what a class description makes possible: reading and writing JSON, inheriting fields and
 * operations, sending messages by name, and copying components. The sample types carry defaults
 * and a setter with a visible effect, so that a skipped or repeated step changes the expected
 * value.
 */
#include "engine/object/Describe.h"

#include <gtest/gtest.h>

#include "engine/object/World.h"
#include "engine/session/Session.h"

namespace {

using namespace engine;

enum class Mood { Calm = 1, Angry = 4 };
DESCRIBE_ENUM(Mood, Calm, Angry);

struct Prize {
    int id = 0;
    std::string name = "none";
    // The default is not empty, so reading [1,2] also shows that a list is replaced and not
    // appended to.
    List<int> amounts = {7};
    Mood mood = Mood::Calm;
    std::optional<float> rate;
    OrderedMap<int, std::string> notes;
};
DESCRIBE(Prize) {
    FIELDS(id, name, amounts, mood, rate, notes);
}

class Door : public Component {
public:
    float angle = 90;
    Handle<SceneObject> hinge;
    int opened = 0;
    void Open() { ++opened; }
    void Turn(float by) { angle += by; }

    float width() const { return width_; }
    // Doubles its input, which makes each pass through the setter show in width().
    void setWidth(float width) { width_ = width * 2; }

private:
    float width_ = 1;
};
DESCRIBE(Door, Component) {
    FIELDS(angle, hinge);
    property("width", &Self::width, &Self::setWidth);
    OPERATIONS(Open, Turn);
}

class Gate : public Door {
public:
    int bars = 3;
    void frame() override { ++frames; }
    int frames = 0;
};
DESCRIBE(Gate, Door) {
    FIELDS(bars);
}

TEST(Describe, recordsGoThroughJsonByTheirMemberList) {
    // "NAME" finds name and the text "12" becomes a number, while the unknown key is passed over.
    // The mood is read by name in any case but written as 4, and the notes keep their order, 5
    // before 2.
    const std::optional<Prize> prize = fromJsonText<Prize>(
        R"({"NAME":"axe","id":"12","unknown":1,"amounts":[1,2],"mood":"angry","notes":{"5":"x","2":"y"}})");
    ASSERT_TRUE(prize);
    EXPECT_EQ(toJsonText(*prize),
              R"({"id":12,"name":"axe","amounts":[1,2],"mood":4,"rate":null,"notes":{"5":"x","2":"y"}})");
    EXPECT_FALSE(fromJsonText<Prize>("null"));
    EXPECT_THROW(fromJsonText<Prize>(R"({"id":[]})"), FormatError);
    EXPECT_EQ(enumName(Mood::Angry), "Angry");
    EXPECT_EQ(enumName(Mood(9)), "9");
}

TEST(Describe, derivedClassesInheritFieldsAndOperations) {
    Session session;
    const ClassInfo& gate = classOf<Gate>();
    // Own fields come first: bars, then angle, hinge and the property width from Door.
    ASSERT_EQ(gate.fields.size(), 4u);
    EXPECT_EQ(gate.fields[0].name, "bars");
    EXPECT_EQ(gate.callbacks, kHasFrame);

    const Handle<SceneObject> object = create("Gate");
    const Handle<Gate> component = object->add<Gate>();
    object->send("Open");
    object->send("Turn", Value(std::int64_t(5)));
    // A message that nobody takes is let pass without an error.
    object->send("Nobody");
    EXPECT_EQ(component->opened, 1);
    EXPECT_EQ(component->angle, 95);
    EXPECT_EQ(object->component<Door>(), component);
}

TEST(Describe, copiesCarryFieldsAndFollowReferencesInsideTheTree) {
    Session session;
    const Handle<SceneObject> root = create("Root");
    const Handle<SceneObject> hinge = create("Hinge", root);
    const Handle<Door> door = root->add<Door>();
    door->hinge = hinge;
    // Stores 6. The copy is given that 6 through the setter and so ends at 12.
    door->setWidth(3);

    const Handle<Door> copy = world().copy(root)->component<Door>();
    EXPECT_EQ(copy->object().name(), "Root(Clone)");
    EXPECT_EQ(copy->hinge, copy->object().find("Hinge"));
    EXPECT_FALSE(copy->hinge == hinge);
    EXPECT_EQ(copy->width(), 12);  // written through the setter once more
}

}  // namespace
