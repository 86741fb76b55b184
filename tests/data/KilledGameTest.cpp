/*
 * Kills a game again and again while it buys parts of a skin, and checks that gold and parts on
 * the disk still agree. Each run plays in PlayUntilKilled and reports its purchases; then a new
 * player loads the same folder and is compared with the last report.
 */
#include <unistd.h>

#include "core/definitions/TradeFeature.h"
#include "data/economy/Items.h"
#include "data/economy/Money.h"
#include "engine/base/Files.h"
#include "engine/base/Json.h"
#include "tests/data/PlayerTest.h"
#include "tests/settings/KilledRuns.h"

namespace {

using namespace QProject;

constexpr int kPrice = 7;  // of one part of the AK47's skin
// Enough for 142,857 parts, so the gold shouldn't run out during the test.
constexpr std::int64_t kGoldAtFirst = 1'000'000;

/// A player who keeps on buying parts of a skin, and whose game is kept on the disk.
class BuyingPlayer : public PlayerTest {
public:
    explicit BuyingPlayer(const RunProfile& profile) : PlayerTest(profile) {
        system->isShowFirstPlay = false;
        // Completed missions mean that a save was loaded. Only the first start may set the gold,
        // or later ones would hide a loss.
        if (User().battleCompleted.Max() > 0) return;
        User().battleCompleted.Init({1, 2});
        User().payMoney = kGoldAtFirst;
        system->SaveGameLocal();
    }
    // Needed to create the fixture by hand, outside of a TEST_F.
    void TestBody() override {}

    int Parts() { return User().gunSkinData.at("AK47").GetPart(3); }
    std::int64_t Gold() { return User().payMoney; }

    void Buy() {
        system->money.AddPayMoney(-kPrice, TradeFeature::BuySkin);
        if (system->features.isSpentGoldSuccess) system->items.AddSkinPart(12, 3, 1);
        // Saves payment and part together, after both have changed.
        system->SaveGameLocal();
    }
    void RestoreFromCloud() { User().UnPack(User().Pack()); }
};

[[noreturn]] void PlayUntilKilled(const RunProfile& profile, int report) {
    BuyingPlayer player(profile);
    SafeNumbers safe(report);
    while (true) {
        player.Buy();
        if (player.Parts() % 5 == 0) player.RestoreFromCloud();
        // Reported only after the save, so a kill in between leaves one part more on the disk than
        // was told.
        safe.tell(player.Parts());
    }
}

TEST(KilledGame, everyTradeHasHappenedWhollyOrNotAtAll) {
    RunProfile profile;
    profile.headless = false;
    profile.saveFolder = createTemporaryFolder();
    KilledRuns runs;
    int paid = 0;
    for (int run = 0; run < 200; ++run) {
        runs.next(paid, [&](int report) { PlayUntilKilled(profile, report); });
        BuyingPlayer player(profile);
        ASSERT_TRUE(player.Parts() == paid || player.Parts() == paid + 1) << paid << " in run " << run;
        ASSERT_EQ(player.Gold(), kGoldAtFirst - kPrice * player.Parts());
        paid = player.Parts();
    }
    EXPECT_GT(paid, 200);
    removePath(profile.saveFolder);
}

}  // namespace
