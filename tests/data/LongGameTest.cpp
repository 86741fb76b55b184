// The campaign goes on for ever, and so must what a player can buy. By the shipped tables alone: what
// missions pay, what levels, guns and ranks cost and give, and what the battles ask for.

#include <algorithm>

#include "config/missions/ConfigBattle.h"
#include "core/definitions/GameState.h"
#include "data/Player.h"
#include "data/weapons/GunSystem.h"
#include "data/weapons/OwnedGuns.h"
#include "engine/base/Format.h"
#include "meta/weapons/PopupIncreasePower.h"
#include "tests/data/PlayerTest.h"

namespace QProject {
namespace {

/// Of a player's power, as a multiple of what missions ask for.
struct Bounds {
    int pay;  ///< times what missions pay: other modes, ads and quests bring the rest
    double weakest, strongest;
};

class LongGameTest : public testing::TestWithParam<Bounds> {
protected:
    static constexpr int kMissions = 1500, kWritten = 60;

    LongGameTest() { system->InitDataPlayerDefault(); }

    void Shop() {
        using Way = PopupIncreasePower::Way;
        const GunSystem& guns = *GunSystem::Instance();
        for (Way way; (way = PopupIncreasePower::BestWay()) != Way::None;) {
            const Shared<ItemConfig> gun = PopupIncreasePower::GetCheapestGun();
            const int price = way == Way::Level ? guns.GetGunUpgradePrice()
                              : way == Way::Gun ? gun->price
                                                : guns.GetCost_UpgradeNextRank();
            ASSERT_TRUE(0 < price && price < kHighestPrice) << "at rank " << User().RankLevel();
            User().GameMoney() -= price;
            if (way == Way::Level) ++User().GunLevel();
            if (way == Way::Gun) system->guns.InventoryUpdate(gun->idItem, User().GunLevel(), true);
            if (way == Way::Rank) User().SetRankLevel(User().RankLevel() + 1);
        }
    }

    /// The map offers the first ones that aren't won, and he takes the easiest.
    Shared<BattleConfig> NextMission() {
        constexpr int kOffered = 3;
        List<Shared<BattleConfig>> offered;
        for (const int mission : User().BattleCompletedVal().GetBattlesUnCompleted(kOffered))
            offered.add(Tables().configBattle()->GetConfigByID(mission, MissionType::Normal));
        return *std::ranges::min_element(offered, {}, &BattleConfig::PowerAsked);
    }

    static constexpr int kHighestPrice = 1'000'000'000;  ///< half of what the type of prices holds
    Session session;
    Handle<QSystem> system = create("QSystem")->add<QSystem>();
};

TEST_P(LongGameTest, powerKeepsUpWithWhatMissionsAskFor) {
    const auto [pay, weakest, strongest] = GetParam();
    for (int won = 0; won < kMissions; ++won) {
        ASSERT_NO_FATAL_FAILURE(Shop());
        const Shared<BattleConfig> mission = NextMission();
        const double lead = GunSystem::Instance()->GetFirePowerUI() / mission->PowerAsked();
        const bool isInStep = won >= kWritten || pay == 1;  // prices rise as fast as pay until then
        ASSERT_TRUE(!isInStep || (weakest < lead && lead < strongest))
            << format("In mission {0} he has {1} times the power asked for, and should have {2} to {3}. ",
                      mission->battleInfoID, lead, weakest, strongest)
            << "Prices move this, and the `power` of guns: see docs/balance.md";
        ASSERT_GT(mission->gamemoney, 0);
        User().GameMoney() += std::int64_t(mission->gamemoney) * pay;
        User().BattleCompletedVal().Add(mission->battleInfoID);
    }
    EXPECT_GT(User().RankLevel(), 0);
}

INSTANTIATE_TEST_SUITE_P(Players, LongGameTest,
                         testing::Values(Bounds{1, 0.9, 1.4}, Bounds{2, 1.2, 2.1}, Bounds{3, 1.4, 2.8}),
                         [](const auto& player) {
                             return "paid" + std::to_string(player.param.pay) + "Times";
                         });

}  // namespace
}  // namespace QProject
