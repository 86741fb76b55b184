/*
 * Plays the two places where an ad helps in battle: the offer to revive, and the button that
 * multiplies the pay on the result screen. The fixture kills the player and waits for the offer,
 * and the tests go on from there through touches at screen positions, comparing money, health and
 * game state before and after the ad.
 */
#include <gtest/gtest.h>

#include "data/Player.h"
#include "data/UserData.h"
#include "engine/time/Clock.h"
#include "engine/ui/Label.h"
#include "flow/battle/ControlResult.h"
#include "flow/battle/Popup_ReviveView.h"
#include "services/StandInScreens.h"
#include "services/ads/AdsCallbacks.h"
#include "tests/battle/LiveBattle.h"
#include "tests/ui/Widgets.h"

namespace QProject {
namespace {

/// A player who has come far enough for ads dies, and goes on by touches alone.
class BattleAds : public testing::Test {
protected:
    // The battle must be declared first, since the two references below are taken from the game it
    // sets up.
    LiveBattle battle{1};
    QSystem& game = *QSystem::instance();
    PlayerController& player = *game.state.player;

    BattleAds() {
        for (int won = 1; won <= 3; ++won) User().battleCompleted.Add(won);
    }
    void Wait(float seconds) { battle.session.frames(int(seconds * kFramesPerSecond)); }
    Handle<Popup_ReviveView> Die() {
        player.SetCurHP(0);
        player.PlayerDead();
        Wait(1);
        return world().first<Popup_ReviveView>();
    }
    void Tap(const SceneObject& button) {
        // The touch goes to a point on the screen, so whatever lies on top there receives it.
        tapAt(battle.session, canvases().toScreen({button.position().x, button.position().y}));
    }
    static bool IsAdShown() { return world().first<StandInScreens>()->advertPanel->isActive(); }
};

TEST_F(BattleAds, anAdRevivesOnceInABattle) {
    const Handle<Popup_ReviveView> offer = Die();
    ASSERT_TRUE(offer && offer->btnReviveByAds->isActive());
    const std::int64_t gold = User().payMoney;
    Tap(*offer->btnReviveByAds);
    ASSERT_TRUE(IsAdShown());
    Tap(offer->btnGiveUp_Label->object());  // the panel lies over it
    // Halfway through the ad the game is still paused and nobody is revived.
    Wait(1.5f);
    EXPECT_EQ(game.gameCurState(), GameState::GAME_STATE_IGM);
    EXPECT_EQ(player.NumOfRevive, 0);

    Wait(1.5f);
    EXPECT_FALSE(IsAdShown() || world().first<Popup_ReviveView>() || AdsCallbacks::AdsPending());
    EXPECT_EQ(game.gameCurState(), GameState::GAME_STATE_ACTION_PHRASE);
    EXPECT_EQ(clock().timeScale(), 1);
    EXPECT_EQ(player.NumOfRevive, 1);
    EXPECT_EQ(player.curHP(), player.maxHP());
    // The ad replaces the price, so the gold is unchanged.
    EXPECT_EQ(User().payMoney, gold);
    EXPECT_EQ(AdsController::GetVideoAdsWatchPerDay(SEGMENT_ID::revive), 1);

    EXPECT_FALSE(Die()->btnReviveByAds->isActive());
}

TEST_F(BattleAds, anAdMultipliesWhatALostBattlePays) {
    const std::int64_t before = User().GameMoney();
    Tap(Die()->btnGiveUp_Label->object());
    Wait(10);
    const Handle<ControlResult> result = ControlResult::Instance();
    ASSERT_TRUE(result && result->goBtnVideo->isActive());
    const std::int64_t paid = User().GameMoney() - before;
    ASSERT_GT(paid, 0);

    Tap(*result->goBtnVideo);
    ASSERT_TRUE(IsAdShown());
    // One share is already paid, so the ad adds three more: a pay of 50 would cache 150 and end at
    // 200.
    EXPECT_EQ(AdsCallbacks::CacheRewardedAdsValue.Get(), 3 * paid);
    Wait(4);
    EXPECT_EQ(User().GameMoney() - before, 4 * paid) << "no zombie was beaten";
    EXPECT_FALSE(result->goBtnVideo->isActive());
}

}  // namespace
}  // namespace QProject
