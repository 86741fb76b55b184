/*
 * Checks the general helpers in Utils: reading values from text, comparing colours and lists, and
 * searching, moving and destroying objects in a scene tree. The parsing tests need no session; the
 * Trees fixture builds a small body in one and runs its tests on that. Its names and depths are
 * chosen so that search order, letter case and the difference between children and deeper
 * descendants show in the results.
 */
#include "core/util/Utils.h"

#include <gtest/gtest.h>

#include "engine/base/Error.h"
#include "engine/drawing/Camera.h"
#include "engine/drawing/Mesh.h"
#include "engine/object/Describe.h"
#include "engine/session/Session.h"
#include "engine/ui/Box.h"

namespace GFramework {
namespace {

// The values leave a gap, so reading "1" as Butcher goes by the number and not by the position in
// the list.
enum class Trade { Butcher = 1, Baker = 4 };
DESCRIBE_ENUM(Trade, Butcher, Baker);

TEST(Utils, readsValuesByTheirType) {
    EXPECT_TRUE(Utils::ParseAsBool(" 1 "));
    EXPECT_TRUE(Utils::ParseAsBool("TRUE"));
    EXPECT_FALSE(Utils::ParseAsBool("yes"));
    EXPECT_EQ(Utils::ParseStringToValue<float>("1.5"), 1.5f);
    // Empty text means no value, while text of the wrong form throws.
    EXPECT_EQ(Utils::ParseStringToValue<int>(""), std::nullopt);
    EXPECT_THROW(Utils::ParseStringToValue<int>("1.5"), FormatError);
    EXPECT_EQ(Utils::ParseStringToValue<Trade>("Baker"), Trade::Baker);
    EXPECT_EQ(Utils::ParseStringToValue<Trade>("1"), Trade::Butcher);
    EXPECT_THROW(Utils::ParseStringToValue<Trade>("baker"), FormatError);
    EXPECT_EQ(Utils::ParseStringToValue<Vector3>("1"), std::nullopt);

    // The integer holds alpha in its top byte, then red, green and blue: 0x80 is 128 and 0x10 is
    // 16. ColorFromBytes takes alpha last.
    EXPECT_TRUE(Utils::ColorEqual(Utils::ColorFromInt(0x80FF0010), Utils::ColorFromBytes(255, 0, 16, 128)));
    EXPECT_EQ(Utils::BitFieldDisplay({false, true, true}), "011");
    // Both lines get an escaped break after them, even a last line that had none, and the carriage
    // return is dropped.
    for (const char* text : {"a\nb", "a\r\nb\n"}) {
        EXPECT_EQ(Utils::EscapeTextForJavascript(text), "a\\nb\\n");
    }
    const auto same = [](const List<int>& a, const List<int>& b) {
        return Utils::IsArrayTheSameIgnoreOrder(a, b, std::equal_to<int>());
    };
    EXPECT_TRUE(same({1, 2, 2}, {2, 1, 1}));  // how often each comes doesn't count
    EXPECT_FALSE(same({1, 3}, {2, 1}));
    EXPECT_FALSE(same({}, {1}));
}

/// Body: Arm (LeftHand, Ring), hand, LeftHand.
class Trees : public testing::Test {
protected:
    Session session;
    // Members are built in the order they are declared, so the session has to come first and a
    // parent before its children.
    Handle<SceneObject> body = create("Body"), arm = create("Arm", body), inner = create("LeftHand", arm),
                        ring = create("Ring", arm), hand = create("hand", body),
                        outer = create("LeftHand", body);
};

TEST_F(Trees, areSearchedByPartsOfNames) {
    using Match = StringMatchOptions;
    // The search goes down into Arm before it looks at the next child, so the deeper LeftHand is
    // found first.
    EXPECT_EQ(Utils::FindChildByName(body, "LeftHand"), inner);
    EXPECT_FALSE(Utils::FindChildByName(body, "Body"));
    EXPECT_FALSE(Utils::FindChildByName(body, "left", Match::StartWith));
    EXPECT_EQ(Utils::FindChildByName(body, "left", Match::StartWith | Match::IgnoreCase), inner);
    EXPECT_EQ(Utils::FindChildrenByName(body, "Hand", Match::EndWith | Match::IgnoreCase),
              (List{inner, hand, outer}));
    EXPECT_EQ(Utils::GetChildrenRecursive(body), (List{arm, inner, ring, hand, outer}));

    // Direct children only: the LeftHand under Arm survives.
    Utils::DestroyAllChildrenByName(body, "LeftHand");
    EXPECT_EQ(body->children(), (List{arm, hand}));
    EXPECT_TRUE(inner);
}

TEST_F(Trees, keepTheirPlaceOrTakeTheLayerOfANewParent) {
    body->setPosition({5, 0, 0});
    arm->setPosition({7, 0, 0});
    body->setLayer(9);
    const Handle<SceneObject> hat = create("Hat"), feather = create("Feather", hat);
    hat->setPosition({1, 0, 0});
    // The default keeps the place in the world: 1 under a parent at 5 is a local -4.
    Utils::SetParent(hat, body);
    EXPECT_EQ(hat->position(), (Vector3{1, 0, 0}));
    EXPECT_EQ(feather->layer(), 0);
    // Now the local -4 is kept and counts from Arm at 7, which gives 3.
    Utils::SetParent(hat, arm, SetParentOptions::PreserveLocalTransform);
    EXPECT_EQ(hat->position(), (Vector3{3, 0, 0}));
    Utils::SetParent(hat, body, SetParentOptions::SetParentLayer);
    // The layer reaches descendants too, not just the object that was moved.
    EXPECT_EQ(feather->layer(), 9);
}

TEST_F(Trees, tellAndGiveTheirComponents) {
    const Handle<Box> box = ring->add<Box>();
    EXPECT_EQ(Utils::GetObjectFullName(box), "/Body/Arm/Ring|Box");
    EXPECT_EQ(Utils::GetObjectFullName(inner), "/Body/Arm/LeftHand");
    EXPECT_EQ(Utils::GetObjectFullName(nullptr), "");
    EXPECT_EQ(Utils::FindOrAddComponent<Box>(ring), box);
    EXPECT_EQ(Utils::GetComponentsInChildrenRecursive<Box>(body), List{box});
    ring->setTag("Jewel");
    EXPECT_EQ(Utils::GetComponent<Box>("Jewel"), box);
    EXPECT_FALSE(Utils::GetComponent<Box>("Nothing"));

    const Handle<Camera> blind = create("blind")->add<Camera>(), camera = create("camera")->add<Camera>();
    blind->layers = maskOf({3});
    EXPECT_EQ(Utils::FindCameraForLayer(4), camera);
    // Layer 35 falls on bit 35 - 32 = 3, the one layer that blind draws.
    EXPECT_EQ(Utils::FindCameraForLayer(35), blind);
    Utils::DestroyComponent<Camera>(blind->object());
    EXPECT_EQ(Utils::FindObjectsOfType<Camera>(), List{camera});
}

}  // namespace
}  // namespace GFramework
