#include <map>
#include <string>

#include "core/system/ChangeEvents.h"
#include "flow/map/ControlMapView.h"
#include "flow/map/ControlPointMap2DCtrl.h"
#include "tests/tutorials/NewPlayer.h"
#include "tools/FastPlay.h"

namespace QProject {
namespace {

/// Three of each kind that battles are fought with, each handed over by its lesson.
class Gifts : public NewPlayer {
protected:
    std::map<std::string, int, std::less<>> given;

    void CountAfter(int missionsWon) {
        ComeBackAfter(missionsWon);
        Game().changes.Counted.add([this](std::string_view what, std::int64_t count) {
            constexpr int kGift = 3;
            if (count == kGift) ++given[std::string(what)];
        });
    }
    void ExpectAll() {
        for (const char* kind :
             {"FragGrenade", "Painkiller", "CryoCapsule", "Toxic", "Penetrating", "Explosive"})
            EXPECT_EQ(given[kind], 1) << kind;
    }
};

enum class Order { OfTheHand, LastOffered, ByNumber };

/// The mission that is pressed on the map; 0: the one that the hand points at.
int Chosen(Order order) {
    const Handle<ControlMapView> map = ControlMapView::instance();
    if (order == Order::OfTheHand || !map) return 0;
    int chosen = 0;
    for (const Handle<ControlPointMap2DCtrl>& offered : map->GetListIconMissionOnMap()) {
        const int mission = offered ? offered->MissionInfoId : chosen;
        if (chosen == 0 || (order == Order::LastOffered) == (mission > chosen)) chosen = mission;
    }
    return chosen;
}

class GiftsByOrder : public Gifts, public testing::WithParamInterface<Order> {};

TEST_P(GiftsByOrder, comeWhicheverMissionIsWonNext) {
    constexpr int kAllHaveCome = 20, kLongest = 1500;
    CountAfter(2);
    const auto isOver = [&] {
        FastPlay::misID() = Chosen(GetParam());
        return User().BattleCompletedVal().Max() >= kAllHaveCome;
    };
    HurryUntil(isOver, kLongest);
    ExpectAll();
}

INSTANTIATE_TEST_SUITE_P(Each, GiftsByOrder,
                         testing::Values(Order::OfTheHand, Order::LastOffered, Order::ByNumber));

/// Three on one screen, and three in one battle: the raid, whose boss first takes the controls away.
TEST_F(Gifts, comeAllAtOnceToWhoHasComeFarWithoutThem) {
    constexpr int kFar = 16;
    CountAfter(kFar);
    HurryUntil([] { return User().BattleCompletedVal().Max() > kFar; });
    ExpectAll();
}

}  // namespace
}  // namespace QProject
