/*
 * Exercises the free-standing helpers of the game with small inputs whose answers can be worked
 * out by hand: geometry, texts and ids, device and store strings, lists and object paths, widgets,
 * tweens and rounding. Tests that need objects, random draws, frames or the running engine open a
 * session of their own first. Much of the checking is about odd input, which mostly has to give an
 * empty or neutral answer instead of an error.
 */
#include <gtest/gtest.h>

#include <cmath>
#include <numbers>

#include "battle/hud/feedback/ePopup.h"
#include "config/ConfigManager.h"
#include "config/TableClass.h"
#include "config/texts/ConfigResourceString.h"
#include "core/definitions/CountryUseLanguages.h"
#include "core/definitions/DamageType.h"
#include "core/device/UDID.h"
#include "core/util/Extensions.h"
#include "core/util/MathfEx.h"
#include "core/util/QUltil.h"
#include "core/util/QUtil.h"
#include "core/util/Utils.h"
#include "engine/base/Format.h"
#include "engine/drawing/Camera.h"
#include "engine/drawing/Mesh.h"
#include "engine/object/World.h"
#include "engine/session/Session.h"
#include "engine/tween/Tween.h"
#include "engine/ui/Box.h"
#include "skills/frame/SkillName.h"

namespace QProject {
namespace {

TEST(Geometry, rowsStandEvenlyAroundTheirMiddle) {
    const auto row = [](int count) {
        std::string places;
        for (const Vector3& place : QUtil::PositionWithSameDistance({}, Vector3::forward(), count, 2)) {
            places += std::to_string(int(-place.x)) + " ";  // the row begins on the left
        }
        return places;
    };
    // With a spacing of 2, three places lie at 2, 0 and -2, and the middle one comes last. Four
    // places have no middle: they lie 1 and 3 to either side, each side listed from the inside
    // outwards.
    EXPECT_EQ(row(3), "2 -2 0 ");
    EXPECT_EQ(row(4), "1 3 -1 -3 ");
    EXPECT_EQ(row(0), "");
    // The point lies 2 to the right and slightly short of halfway, at 4.95 instead of 5.
    EXPECT_EQ(QUtil::CalMidPointRight({}, {0, 0, 10}, 2), (Vector3{2, 0, 4.95f}));
    // 5 is half of the way from 0 to 10, so it gives half of the way from 1 down to 0. 20 lies
    // past the end and is held at 0.
    EXPECT_EQ(QUtil::RemapClamp(5, 0, 10, 1, 0), 0.5f);
    EXPECT_EQ(QUtil::RemapClamp(20, 0, 10, 1, 0), 0);
}

TEST(Geometry, randomDirectionsStayInTheNarrowestCone) {
    Session session;
    const Vector3 direction = {0, 3, 4};
    for (const float cone : {0.1f, 20.0f, 180.0f}) {
        float widest = 0;
        for (int i = 0; i < 200; ++i) {
            const Vector3 drawn = QUtil::RandomVectorInCone(direction, cone);
            // The direction given has the length 5, yet what is drawn is no longer than 1; the
            // small excess allows for rounding.
            EXPECT_LE(drawn.length(), 1.0001f);
            widest = std::max(widest, angle(drawn, direction));
        }
        EXPECT_LE(widest, cone + 0.05f);
        // Among 200 draws at least one must come near the rim, or the helper would pass by staying
        // close to the axis.
        EXPECT_GT(widest, cone * 0.8f);
    }
    // Without a cone the direction comes back as it was given, still of length 5.
    EXPECT_EQ(QUtil::RandomVectorInCone(direction, 0), direction);
}

TEST(Geometry, raysMeetTheNearestTriangleFromEitherSide) {
    Session session;
    MeshShape shape;
    // The farther triangle is put in first, so the nearest hit has to be found by distance and not
    // by order.
    for (const float z : {8.0f, 5.0f}) {
        for (const Vector2 corner : {Vector2{-1, -1}, Vector2{1, -1}, Vector2{0, 1}}) {
            MeshVertex vertex;
            vertex.position = {corner.x, corner.y, z};
            shape.indices.push_back(std::uint32_t(shape.vertices.size()));
            shape.vertices.push_back(vertex);
        }
    }
    Mesh mesh(shape);
    const Handle<SceneObject> place = create("place");
    // Moves the mesh by 1, which puts the triangles at 6 and 9 in the world. A ray from 0 forwards
    // meets 6 first, one from 20 backwards meets 9 first; both answers are in world places, not in
    // those of the mesh.
    place->setPosition({0, 0, 1});
    EXPECT_EQ(QUtil::MeshRaycast({{}, Vector3::forward()}, mesh, place), (Vector3{0, 0, 6}));
    EXPECT_EQ(QUtil::MeshRaycast({{0, 0, 20}, Vector3::back()}, mesh, place), (Vector3{0, 0, 9}));
    EXPECT_FALSE(QUtil::MeshRaycast({{5, 0, 0}, Vector3::forward()}, mesh, place));
}

TEST(GameData, textsShowWhatIsMissing) {
    Session session;
    EXPECT_EQ(QUtil::GetString(7), "");  // no language yet
    auto table = Shared<ConfigResourceString>::make();
    // The table holds a backslash and an n as two characters, since a real line break would end
    // the row; reading the text turns them into a line break.
    table->LoadFromString("id\tVal\n7\tTwo\\nlines of {0}\n");
    ConfigManager::instance().Store("ConfigResourceString", Hold(table));
    EXPECT_EQ(QUtil::ParseString(7, 2), "Two\nlines of 2");
    // With a table loaded, an unknown id shows itself, unlike the empty text given before there
    // was a language.
    EXPECT_EQ(QUtil::GetString(123), "E:123");
}

// Stands outside the tests so that the name is already known when they start.
const SkillName kOfThisTest("OfThisTest");

TEST(SkillName, aNewOneBringsItsOwnDamageAndWord) {
    const OrderedMap<std::string, DamageType> names = QUtil::GetNewSkillNames();
    EXPECT_EQ(names.entryAt(0).key, "MeteorRain");
    EXPECT_EQ(names.entryAt(22).value, DamageType::AtomicStrike);
    // The value of an added name lies beyond Count, so it cannot collide with a built-in damage
    // type, and it is still written out as its own word.
    EXPECT_GT(names.at("OfThisTest"), DamageType::Count);
    EXPECT_EQ(format("{0}", DamageType(kOfThisTest)), "OfThisTest");
    EXPECT_GT(readEnum("OfThisTest", ePopup::Fatal), ePopup::None);
}

TEST(GameData, idsNamesAndSkillValues) {
    // The two kinds of id meet here: 65299 is still a crate and 65300 is already an egg.
    EXPECT_TRUE(QUtil::IsCrateId(65299));
    EXPECT_FALSE(QUtil::IsCrateId(65300));
    EXPECT_TRUE(QUtil::IsEggId(65300));
    // With one underscore the word goes in before the number; with more than one it is simply put
    // at the end.
    EXPECT_EQ(QUtil::ConvertSkinNameToEffectName("AK47_2"), "AK47_effect_2");
    EXPECT_EQ(QUtil::ConvertSkinNameToEffectName("a_b_c"), "a_b_c_effect");

    QUtil::SkillRates rates;
    QUtil::SetSkillValue(rates, DamageType::Fire, 2.5f, 1, 3);
    EXPECT_EQ(QUtil::GetSkillValue(rates, DamageType::Fire, 1), 2.5f);
    // An index without a value and a damage type without an entry both read as 0.
    EXPECT_EQ(QUtil::GetSkillValue(rates, DamageType::Fire, 3), 0);
    EXPECT_EQ(QUtil::GetSkillValue(rates, DamageType::Skill, 0), 0);
}

TEST(DeviceHelpers, versionsCountriesAndStoreProducts) {
    // Each part gets three decimal digits: 2 * 1,000,000 + 10 * 1,000 + 3. Empty parts are
    // skipped, and fewer than three parts give 0.
    EXPECT_EQ(QUtil::VersionToLong("2.10.3"), 2'010'003);
    EXPECT_EQ(QUtil::VersionToLong("1..2.3"), 1'002'003);
    EXPECT_EQ(QUtil::VersionToLong("1.2"), 0);
    EXPECT_EQ(QUtil::GetLangCountryByCode("BR"), CountryUseLanguages::BRA_POR);
    // The three-letter code is not known to this lookup, which falls back to US, though the lookup
    // of names below does know it.
    EXPECT_EQ(QUtil::GetLangCountryByCode("TUR"), CountryUseLanguages::US);
    EXPECT_STREQ(QUtil::GetNameCountryByCode("TUR"), "Turkish");
    EXPECT_STREQ(QUtil::GetUniqueCountryCode(99), "");
    EXPECT_EQ(QUtil::TrimAppleStorePurchaseId("pack.gold.appleappstore"), "pack.gold");
    // Everything from the marker on is cut off, including the ".week" after it.
    EXPECT_EQ(QUtil::TrimEventLowPricePurchaseId("pack.gold.evtlowprice.week"), "pack.gold");
    EXPECT_EQ(QUtil::GetPictureURL("12", 50), "/12/picture?g&width=50&redirect=false");
    EXPECT_EQ(QUtil::DeserializePictureURLString(R"({"data": {"url": "x"}})"), "x");
    EXPECT_EQ(QUtil::DeserializePictureURLString("no JSON"), "");
}

TEST(DeviceHelpers, damagedPictureAddressesNameNobody) {
    // The id is what stands before the underscore in the file name. The slash in the query must
    // not be taken for the last one of the path.
    EXPECT_EQ(QUtil::ParseUniqueIdFromAvatarUrlFB("http://a/b/12345_n.jpg?x=/9"), "12345");
    // Even "a/12345" is refused: digits without an underscore after them do not count as an id.
    for (const char* address : {"", "abc", "http://a/b", "a/12345"}) {
        EXPECT_EQ(QUtil::ParseUniqueIdFromAvatarUrlFB(address), "unknown") << address;
    }
}

TEST(DeviceHelpers, aRunHasOneIdentifier) {
    Session session;
    const std::string id = UDID::deviceUniqueID();
    EXPECT_GE(id.size(), 6u);
    EXPECT_EQ(id.find_first_not_of("0123456789abcdefghijklmnopqrstuvwxyz"), id.npos);
    session.frames(60);
    EXPECT_EQ(UDID::deviceUniqueID(), id);
}

TEST(Extensions, choosesAndNames) {
    Session session;
    const List<int> numbers = {1, 2, 3};
    const auto onlyTwo = [](int number) { return number == 2 ? 5 : 0; };
    EXPECT_EQ(Extensions::RandomElementByWeight(numbers, onlyTwo), 2);
    // When all weights are 0 nothing can be drawn, and the answer is a default value that is not
    // in the list.
    EXPECT_EQ(Extensions::RandomElementByWeight(numbers, [](int) { return 0; }), 0);
    // Asking for more than there is gives each element once. The order is random, hence the
    // sorting before the comparison.
    List<int> some = Extensions::RandomElements(numbers, 5);
    some.sort();
    EXPECT_EQ(some, numbers);
    EXPECT_EQ(Extensions::RandomElements(numbers, 2).size(), 2);
    EXPECT_EQ(Extensions::RandomElements(numbers, -1).size(), 0);
    List<int> unique = {1, 2};
    // Drops the 2 that is already in the list and also the second 3 of the added ones.
    EXPECT_EQ(Extensions::AddRangeUnique(unique, {2, 3, 3}), numbers);

    const Handle<SceneObject> root = create("A"), child = create("B", root), grandchild = create("C", child);
    EXPECT_EQ(Extensions::GetTransformPath(grandchild), "/A/B/C");
    EXPECT_EQ(GFramework::Utils::GetSceneObjectRelativeName(grandchild, root), "B/C");
    // The child is not above the root, so the walk upwards never meets it and yields the full
    // path.
    EXPECT_EQ(GFramework::Utils::GetSceneObjectRelativeName(root, child), "/A");

    const List<Shared<int>> records = {Shared<int>::make(4)};
    // Changing the first record afterwards shows that the copy has a value of its own and does not
    // share the pointer.
    const List<Shared<int>> copies = QUltil::DeepClone(records);
    *records[0] = 5;
    EXPECT_EQ(*copies[0], 4);
}

TEST(Extensions, widgetsOverlapOnlyWhereTheyCoverEachOther) {
    Session session;
    const auto widget = [](float x, float width) {
        const Handle<Box> box = create("widget")->add<Box>();
        box->setExtraSize({width, 10});
        box->object().setPosition({x, 0, 0});
        return box;
    };
    // Boxes 10 wide share only an edge when they stand 10 apart, and a strip 1 wide when they
    // stand 9 apart. The mirrored one has a negative width and counts only if the caller asks for
    // it.
    const Handle<Box> a = widget(0, 10), touching = widget(10, 10), near = widget(9, 10),
                      mirrored = widget(6, -10);
    EXPECT_FALSE(Extensions::Overlaps(a, touching));
    EXPECT_TRUE(Extensions::Overlaps(a, near));
    EXPECT_FALSE(Extensions::Overlaps(a, mirrored));
    EXPECT_TRUE(Extensions::Overlaps(a, mirrored, true));
    EXPECT_TRUE(Extensions::OverlapsLocal(a, {-9, 0, 0}));
}

TEST(Extensions, aTweenTellsItsEndUnlessItIsStopped) {
    Session session;
    int ends = 0;
    const auto play = [&] {
        // The tween is paused, so these frames do not move it; it starts when it is played below.
        const Tween tween = tweenPosition(create("cart"), {1, 0, 0}, 0.1f).pause();
        session.frames(10);
        return CustomExtension::PlayAsObservable(tween, [&] { ++ends; });
    };
    play();
    EXPECT_EQ(ends, 0);
    // The frames inside this second call let the first tween finish, since 10 frames last longer
    // than 0.1 seconds. The second tween is stopped before it can end, so the count stays at 1.
    play().dispose();
    session.frames(10);
    EXPECT_EQ(ends, 1);
}

TEST(MathfEx, roundsUpwardsFromAHairBelowTheTie) {
    EXPECT_EQ(GFramework::FixRound::FloatValue::Round(0.0005f), 0.001f);
    // Plain rounding to three decimals would give 1.234; just under the tie already goes up.
    EXPECT_EQ(GFramework::FixRound::FloatValue::Round(1.23449f), 1.235f);
    int nearest = 0;
    // The point lies past the far end of the segment, so the distance is taken to (0, 0, 5): 2 * 2
    // + 4 * 4 = 20. The 2 in nearest stands for that second end.
    EXPECT_EQ(GFramework::MathfEx::SqrDistancePointToSegment({0, 2, 9}, {}, {0, 0, 5}, nearest), 20);
    EXPECT_EQ(nearest, 2);
}

TEST(MathfEx, theSineTablesGiveTheStepAtOrBeforeTheAngle) {
    using GFramework::SinCosTable;
    // A full turn has 3600 steps. An angle of 0.01 is about 5.7 steps and is cut to 5, and below
    // zero to -5, so the cut goes towards zero on both sides.
    const auto sineOfSteps = [](int steps) { return float(std::sin(steps * 2 * std::numbers::pi / 3600)); };
    EXPECT_EQ(SinCosTable::Sin(-0.0001f), 0);
    constexpr float kDrift = 0.0003f;                                // of the sum of all steps; one is 0.0017
    EXPECT_NEAR(SinCosTable::Sin(-0.01f), sineOfSteps(-5), kDrift);  // 5.7 steps back
    EXPECT_NEAR(SinCosTable::Sin(0.01f), sineOfSteps(5), kDrift);
    EXPECT_EQ(SinCosTable::Cos(GFramework::MathfEx::TWO_PI), 1);
}

}  // namespace
}  // namespace QProject
