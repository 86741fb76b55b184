/*
 * Checks the city map on a plan of six corners and six streets: the way between two points, the
 * traces that wins leave on the streets, and the light around them. Streets are known by their
 * index in the list, so both ways and traces speak of those numbers.
 */
#include "flow/map/CityMap.h"

#include <gtest/gtest.h>

#include "engine/object/World.h"
#include "engine/session/Session.h"

namespace QProject {

namespace {

/// Two blocks side by side, with a bridge in the middle of their lower street:
///
///     0 --- 1 --- 2
///     |     |     |
///     3 --- 4  x  5
class CityMapTest : public testing::Test {
protected:
    Session session;
    Handle<CityMap> city = create("City")->add<CityMap>();

    CityMapTest() {
        city->corners = {{0, 100}, {100, 100}, {200, 100}, {0, 0}, {100, 0}, {200, 0}};
        // Pairs of corner indexes. Corners 4 and 5 have no street between them, so the way from
        // one to the other goes up and round by streets 3, 1 and 4.
        city->streets = {{0, 1}, {1, 2}, {0, 3}, {1, 4}, {2, 5}, {3, 4}};
    }
};

TEST_F(CityMapTest, theWayRunsAlongTheStreets) {
    const StreetPlan plan(city->corners, city->streets);
    EXPECT_EQ(plan.WayBetween({100, 0}, {200, 0}), (List<int>{3, 1, 4})) << "no street crosses there";
    // A point off the grid counts as its nearest corner: (90, 10) becomes corner 4, one street
    // from corner 3.
    EXPECT_EQ(plan.WayBetween({0, 0}, {90, 10}), List<int>{5});
    EXPECT_EQ(plan.WayBetween({0, 0}, {0, 0}), List<int>());
    EXPECT_EQ(StreetPlan({{0, 0}, {9, 0}}, {}).WayBetween({0, 0}, {9, 0}), List<int>()) << "there is none";
}

TEST_F(CityMapTest, tracesFadeWithLaterWins) {
    // The first leg runs along street 5, the second along street 3. The latest has full strength,
    // the earlier one has faded, and streets not walked stay at 0.
    city->ShowWins({{0, 0}, {100, 0}, {100, 100}});
    const List<float> traces = city->Traces();
    EXPECT_EQ(traces[3], 1);
    EXPECT_GT(traces[5], 0);
    EXPECT_LT(traces[5], 1);
    EXPECT_EQ(traces[0], 0);
}

TEST_F(CityMapTest, eachWinBringsLight) {
    EXPECT_EQ(city->LightAt({0, 0}), 0);
    city->ShowWins({{0, 0}});
    const float once = city->LightAt({0, 0});
    EXPECT_GT(once, 0.5f);
    EXPECT_LT(city->LightAt({200, 0}), once);
    EXPECT_EQ(city->LightAt({1000, 0}), 0);
    // Two wins at the same place add up, so the light there is stronger than after one.
    city->ShowWins({{0, 0}, {0, 0}});
    EXPECT_GT(city->LightAt({0, 0}), once);
}

}  // namespace

}  // namespace QProject
