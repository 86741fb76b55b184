/*
 * Checks when notification badges light up, from the dot's own timing to the rules that decide
 * whether there is news. A dot holds contexts, asks them at intervals and shows itself when one
 * has news. Most tests skip that timing: they take the context returned by SetNotiContext, change
 * the player's data and call IsHaveNoti directly. The rules for passes are plain functions of
 * config and progress, so their tests need no screen.
 */
#include "ui/widgets/badges/NotificationDot.h"

#include "config/ConfigManager.h"
#include "config/events/ConfigELOQuest.h"
#include "config/passes/ConfigRaidPass.h"
#include "config/passes/ConfigTowerPass.h"
#include "config/skins/ConfigSkinForSale.h"
#include "config/skins/ConfigWeaponSkin.h"
#include "config/weapons/ConfigWeapon.h"
#include "core/definitions/PriceType.h"
#include "data/PlayerPrefs.h"
#include "data/UserData.h"
#include "engine/ui/Box.h"
#include "engine/ui/Control.h"
#include "engine/ui/Label.h"
#include "meta/liveops/LiveOpsData.h"
#include "meta/passes/PassSystem.h"
#include "tests/screens/GameScreens.h"
#include "tutorial/QV2TutorialController.h"
#include "ui/widgets/QLabel.h"
#include "ui/widgets/badges/IconNotificationCtrl.h"
#include "ui/widgets/badges/Notifiers.h"
#include "ui/widgets/badges/PassNews.h"

namespace {

using namespace QProject;

// Gives each test a dot made from its prefab and a shortcut to the player's data, which the
// notifiers read afresh on every question.
class Badges : public GameScreens {
protected:
    Handle<NotificationDot> dot = Put<NotificationDot>("Prefab/UI/NotificationDot");
    UserData& player = game->userData;
};

TEST_F(Badges, aBadgeAsksTwiceASecond) {
    dot->AddNotiContext<ClaimNotifier>();  // without a button above it there is no news
    // One context with news is enough, even beside another that has none.
    dot->AddNotiContext<DefaultNotifier>();
    // Twenty frames are too few for the next check, so the dot must still be dark.
    session.frames(20);
    EXPECT_FALSE(dot->IsShowing());
    WaitForCheck();
    EXPECT_TRUE(dot->IsShowing());

    // Replaces both earlier contexts; had the default one stayed, the dot would still light up.
    dot->SetNotiContext<ClaimNotifier>();
    WaitForCheck();
    EXPECT_FALSE(dot->IsShowing());
    // A forced dot lasts until the next check, which goes by the contexts again.
    dot->ForceShow();
    EXPECT_TRUE(dot->IsShowing());
    WaitForCheck();
    EXPECT_FALSE(dot->IsShowing());
}

TEST_F(Badges, aTutorialHidesAllBadges) {
    dot->AddNotiContext<DefaultNotifier>();
    WaitForCheck();
    QV2TutorialController::IsRunning() = true;
    // The tutorial works within a single frame, without waiting for the next check. The dot also
    // returns within one frame once the tutorial ends.
    session.frame();
    EXPECT_FALSE(dot->IsShowing());
    WaitForCheck();
    QV2TutorialController::IsRunning() = false;
    session.frame();
    EXPECT_TRUE(dot->IsShowing());
}

TEST_F(Badges, aRewardOfTheDailyQuestsWaits) {
    auto& news = dot->SetNotiContext<QuestNotifier>();
    EXPECT_FALSE(news.IsHaveNoti());  // no quests were drawn yet
    for (int i = 0; i < 3; ++i) player.dailyQuestData().add(Shared<DailyQuestData>::make());
    EXPECT_FALSE(news.IsHaveNoti());
    player.dailyQuestData()[0]->status = DailyQuestStatus::DONE;
    EXPECT_TRUE(news.IsHaveNoti());
    player.dailyQuestData()[0]->status = DailyQuestStatus::CLAIMED;
    EXPECT_FALSE(news.IsHaveNoti());
    // With every quest claimed, the doubled claim included, the big reward is what still waits.
    // Its own flag then ends the news.
    for (const auto& quest : player.dailyQuestData()) quest->status = DailyQuestStatus::CLAIMED_X2;
    EXPECT_TRUE(news.IsHaveNoti());  // the big one
    player.dailyQuestClaimedBigReward() = true;
    EXPECT_FALSE(news.IsHaveNoti());
}

TEST_F(Badges, anArrowKnowsWhatLiesBeyondIt) {
    const auto other = Put<NotificationDot>("Prefab/UI/NotificationDot");
    other->AddNotiContext<DefaultNotifier>();
    dot->object().box()->setAnchor(Anchor::Middle);
    auto& arrow = dot->SetNotiContext<ScrollNotifier>();
    struct Case {
        Vector2 direction, place;
        bool isBeyond;
    };
    // The other dot counts as beyond when it lies far enough from the middle in the arrow's
    // direction: 30 below is enough, 20 is not, and 30 on the opposite side does not count. A zero
    // direction finds nothing.
    for (const Case& each :
         {Case{{0, -1}, {0, -30}, true}, Case{{0, -1}, {0, -20}, false}, Case{{0, -1}, {0, 30}, false},
          Case{{0, 1}, {0, 30}, true}, Case{{1, 0}, {30, 0}, true}, Case{{-1, 0}, {-30, 0}, true},
          Case{{-1, 0}, {30, 0}, false}, Case{{0, 0}, {30, 30}, false}}) {
        // Needed in each round, since the round before switched the dot off. No frames run in this
        // loop, so no check can undo it.
        other->ForceShow();
        other->object().box()->setAnchor(Anchor::Middle, each.place);
        // The list may hold an empty handle, which is passed over.
        arrow.Init({nullptr, other}, each.direction);
        EXPECT_EQ(arrow.IsHaveNoti(), each.isBeyond) << each.direction.x << " " << each.direction.y;
        other->Dot->setActive(false);
        EXPECT_FALSE(arrow.IsHaveNoti());
    }
}

TEST_F(Badges, newGunsCallUntilTheyWereVisited) {
    // 0 marks a gun or skin that was acquired but not visited yet, so AK47_2 is the one source of
    // news here.
    player.GunAcquiredVisitStatus() = {{"AK47", 1}, {"AK47_2", 0}, {"MP5", 1}};
    auto& news = dot->SetNotiContext<GunAcquiredVisitNotifier>();
    const auto ask = [&](const char* id, bool allSkin, bool allGun, bool secondary) {
        news.Id = id;
        news.AllSkin = allSkin;
        news.AllGun = allGun;
        news.Secondary = secondary;
        return news.IsHaveNoti();
    };
    EXPECT_FALSE(ask("AK47", false, false, false));
    EXPECT_TRUE(ask("AK47_2", false, false, false));
    // AllSkin widens the question from AK47 to its skins and so finds AK47_2. MP5 has no such
    // entry, and it takes AllGun to look past its own name.
    EXPECT_TRUE(ask("AK47", true, false, false));
    EXPECT_FALSE(ask("MP5", true, false, false));
    EXPECT_TRUE(ask("MP5", false, true, false));
    // The same question that found AK47_2 above gets no once Secondary is set.
    EXPECT_FALSE(ask("AK47", true, false, true));
}

TEST_F(Badges, skinsCallWhenTheyWereEarned) {
    auto& news = dot->SetNotiContext<FreeSkinNotifier>();
    EXPECT_FALSE(news.IsHaveNoti());
    news.skinsSale = Shared<SkinForSaleRecord>::make();
    SkinForSaleRecord& skin = *news.skinsSale;
    skin.picName = "AK47";
    skin.skinIndex = 1;
    skin.status = GunSkinSaleStatus::Available;
    skin.pricetype = int(PriceType::UnlockAtTower);
    skin.price = 4;
    player.GunSkinData().clear();  // no data at all: the player owns no skin
    PlayerPrefs::SetInt("current_tower", 4);
    EXPECT_FALSE(news.IsHaveNoti());
    // The tower must be past the price: at 4 a skin priced 4 does not call, at 5 it does.
    PlayerPrefs::SetInt("current_tower", 5);
    EXPECT_TRUE(news.IsHaveNoti());
    dot->notificationColor = NotificationColor::Ads;  // looks for others
    EXPECT_FALSE(news.IsHaveNoti());
    skin.pricetype = int(PriceType::FreeOnCompleteMission);
    const auto free = ConfigManager::instance().ConfigFreeSkin()->records.first();
    // The record has to carry the name that picName and skinIndex make together, AK47 and 1, to be
    // found for this skin. The Ads colour set above stays on, and skins earned by a mission do
    // call under it.
    free->PicName = "AK47_1";
    const int mission = free->Mission;
    player.BattleCompletedVal().Add(mission - 1);
    EXPECT_FALSE(news.IsHaveNoti());
    player.BattleCompletedVal().Add(mission);
    EXPECT_TRUE(news.IsHaveNoti());
    // The mission is still completed, but a skin that is not available yet must not call.
    skin.status = GunSkinSaleStatus::Comingsoon;
    EXPECT_FALSE(news.IsHaveNoti());
}

TEST_F(Badges, theWheelsQuestsGrowWithEachMilestone) {
    const auto data = Shared<EventLiveOpsWheelOfFortuneData>::make();
    const auto quests = Shared<ConfigELOQuest>::make();
    const auto quest = Shared<ConfigELOQuestRecord>::make();
    quest->questType = 7;
    quest->initObjective = 10;
    quest->stepObjective = 5;
    quest->limit = 2;
    quests->records.add(quest);
    auto& news = dot->SetNotiContext<ELOWheelOfFortuneQuestNotifier>();
    EXPECT_FALSE(news.IsHaveNoti());
    news.SetContext(data, quests);
    data->QuestProgress.set(7, 19);
    // Progress alone is not enough: without an entry for the milestone the quest stays silent.
    EXPECT_FALSE(news.IsHaveNoti());
    // The goal is initObjective + milestone * stepObjective. Milestone 1 asks for 10 + 1 * 5 = 15,
    // which 19 has reached; milestone 2 asks for 20, which it has not.
    data->QuestMilestone.set(7, 1);
    EXPECT_TRUE(news.IsHaveNoti());
    data->QuestMilestone.set(7, 2);
    EXPECT_FALSE(news.IsHaveNoti());
    data->QuestProgress.set(7, 100);
    EXPECT_TRUE(news.IsHaveNoti());
    // Milestone 3 would need 25 and 100 is plenty, but it lies past the limit of 2. Milestone 2
    // itself still counted.
    data->QuestMilestone.set(7, 3);
    EXPECT_FALSE(news.IsHaveNoti());
}

TEST_F(Badges, numbersAreCutOffAtTwoDigits) {
    const auto badge = Put<IconNotificationCtrl>("Prefab/UI/IconNotification");
    // Sums up the badge in one word: "hidden" when it is off, "plain" when it shows without its
    // label, otherwise the text on it.
    const auto shown = [&]() -> std::string {
        if (!badge->object().isActive()) return "hidden";
        return badge->_redCircleLabel->isActive() ? badge->_txtLabel->text() : "plain";
    };
    // Zero alone hides the badge; a negative number is shown as it is.
    for (const auto& [number, text] : std::initializer_list<std::pair<int, const char*>>{
             {99, "99"}, {100, "99+"}, {0, "hidden"}, {-3, "-3"}}) {
        badge->CheckShowNumber(number);
        EXPECT_EQ(shown(), text);
    }
    for (const auto& [mark, text] : std::initializer_list<std::pair<const char*, const char*>>{
             {"r", "plain"}, {"7", "7"}, {"", "hidden"}}) {
        badge->CheckShow(mark);
        EXPECT_EQ(shown(), text);
    }
}

// --- Passes ------------------------------------------------------------------------------------------------

TEST(PassNewsTest, theTowerCallsForWhatWasBoughtAndReached) {
    ConfigTowerPass stages;
    for (const int number : {1, 2, 51}) {
        const auto stage = Shared<ConfigTowerPassRecord>::make();
        stage->ID = number;
        stage->Reward1 = stage->Reward2 = stage->Reward3 = "gold";
        stages.records.add(stage);
    }
    // Claims are kept by stage ID minus one, so claimed[0] belongs to stage 1 and claimed[50] to
    // stage 51.
    auto claimed = List<TowerPassController::ClaimedStage>::filled(51);
    const auto calls = [&](PassNews::TowerPasses passes, int nextStage, TowerPassController::Phase range) {
        return PassNews::InTower(stages, passes, claimed, nextStage, range);
    };
    constexpr TowerPassController::Phase kAll = {1, 100};
    // nextStage is the one still to be played: at 1 nothing has been reached, at 2 the rewards of
    // stage 1 are open.
    EXPECT_FALSE(calls({}, 1, kAll));
    EXPECT_TRUE(calls({}, 2, kAll));
    EXPECT_FALSE(calls({}, 2, TowerPassController::Phase2));
    claimed[0].free = true;
    EXPECT_FALSE(calls({}, 2, kAll));
    EXPECT_TRUE(calls({.twoStars = true}, 2, kAll));
    claimed[0].twoStars = true;
    EXPECT_TRUE(calls({.threeStars = true}, 2, kAll));
    claimed[50].free = true;
    // Passes bought for the first phase do not open stage 51. Its free reward is claimed, so it
    // takes the pass of the second phase to call again.
    EXPECT_FALSE(calls({.twoStars = true, .threeStars = true}, 52, TowerPassController::Phase2));
    EXPECT_TRUE(calls({.twoStarsPhase2 = true}, 52, TowerPassController::Phase2));
}

TEST(PassNewsTest, tiersCallUpToTheOneReached) {
    ConfigRaidPass tiers;
    for (const int level : {1, 2}) {
        const auto tier = Shared<ConfigRaidPassRecord>::make();
        tier->ID = tier->level = level;
        tier->Reward1 = level == 1 ? "Cash" : "";
        tier->Reward2 = "Gold";
        tiers.records.add(tier);
    }
    UserPassData pass;
    pass.passTier = 2;
    EXPECT_FALSE(PassNews::InTiers(pass, tiers));  // nothing is known about any tier
    pass.list_ClaimedReward = {{}, {}};
    EXPECT_TRUE(PassNews::InTiers(pass, tiers));
    // Tier 2 has been reached as well, but its free reward is empty and so gives no reason to
    // call.
    pass.list_ClaimedReward[0].free = true;
    EXPECT_FALSE(PassNews::InTiers(pass, tiers));
    // The premium pass opens Reward2, which is unclaimed in both tiers.
    pass.passPremium_Type = 1;
    EXPECT_TRUE(PassNews::InTiers(pass, tiers));

    const auto repeated = Shared<ConfigPassLoopRewardRecord>::make();
    repeated->exp = 50;
    repeated->rewardLimit = 1;
    pass.currentEXP = 49;
    EXPECT_FALSE(PassNews::AfterTiers(pass, tiers, repeated));
    pass.currentEXP = 50;
    EXPECT_TRUE(PassNews::AfterTiers(pass, tiers, repeated));
    // One claim uses up the single reward allowed, and the 50 points pay for no second one.
    pass.lastRewardClaimedCount = 1;
    EXPECT_FALSE(PassNews::AfterTiers(pass, tiers, repeated));
}

}  // namespace
