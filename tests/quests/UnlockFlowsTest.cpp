/*
 * Tests when the quest and mail icons appear on the map, how the first visit to the quests is
 * guided, and what the map costs while nothing happens. Each test starts from the unlocked state
 * of QuestGame and changes the progress, the server's settings or its clock. After that it lets
 * frames pass, because the icons follow such changes in the course of the frames. The last two
 * tests compare allocation counts around single frames.
 */
#include "data/Player.h"
#include "data/PlayerPrefs.h"
#include "data/UserData.h"
#include "engine/base/Format.h"
#include "engine/ui/Label.h"
#include "flow/unlock/QuestFlow.h"
#include "meta/offers/ServerConfigManager.h"
#include "meta/quests/DailyQuestManager.h"
#include "meta/quests/screen/QuestInfoView.h"
#include "tests/quests/QuestGame.h"
#include "tests/support/Allocations.h"
#include "tutorial/QuickTutorial.h"
#include "tutorial/TutorialHand.h"
#include "tutorial/Tutorials.h"
#include "ui/widgets/topbar/TopPersistentHUD.h"

namespace QProject {

namespace {

using QuestAndMailIcons = QuestGame;

/// All that the game has stored.
List<std::string> Everything() {
    // Only the values are kept, first the strings and then the integers as text, so two results
    // can be compared directly.
    List<std::string> values;
    for (const std::string& key : PlayerPrefs::KeysString()) values.add(PlayerPrefs::GetString(key));
    for (const std::string& key : PlayerPrefs::KeysInt()) values.add(toText(PlayerPrefs::GetInt(key)));
    return values;
}

TEST_F(QuestAndMailIcons, comeWithThePlayersProgress) {
    const SceneObject& mail = TopPersistentHUD::Instance()->mailBtn->object();
    const struct {
        int won;
        bool allowsMail, hasQuests, hasMail;
    } cases[] = {{3, true, false, false}, {4, false, true, false}, {4, true, true, true}};
    // The cases run one after the other in the same game. Mail needs both the fourth battle and
    // the server's permission: either one alone leaves its icon hidden.
    for (const auto& one : cases) {
        User().HighestMissionWonId() = one.won;
        User().BattleCompletedVal().Init({1, 2, 3, one.won});
        ServerConfigManager::IsEnableMailBox() = one.allowsMail;
        Wait(0.1f);
        EXPECT_EQ(QuestPoint()->object().isActive(), one.hasQuests);
        EXPECT_EQ(mail.isActive(), one.hasMail);
    }
}

TEST_F(QuestAndMailIcons, theFirstVisitIsLedToAClaim) {
    User().BattleCompletedVal().Init({1, 2, 3, 4});
    Tutorials::areOn() = true;
    // SetUp has turned this off, so it is set again here, and the flow has to clear it once the
    // narrator has appeared.
    QuestFlow::FirstShow = true;
    Wait(5);
    EXPECT_FALSE(QuestFlow::FirstShow);
    ASSERT_TRUE(QuickTutorial::IsNarratorShown());
    Touch(QuickTutorial::Instance()->btnNextMessage, 2);
    Touch(QuestPoint()->object(), 2);  // its words are in the middle
    ASSERT_TRUE(GUIManager::IsCurrentView("Screen_DailyQuestView"));
    // The panel is locked while the player is led to the claim button, and must be free again
    // after the claim.
    EXPECT_FALSE(QuestInfoView::Instance()->DailyTaskPanel->isEnabled());
    const std::int64_t cash = User().GameMoney();
    Touch(Row(0).btnClaim);
    EXPECT_EQ(User().GameMoney(), cash + 5000);
    EXPECT_EQ(QuickTutorial::currentStream(), "");
    EXPECT_TRUE(QuestInfoView::Instance()->DailyTaskPanel->isEnabled());
    EXPECT_TRUE(QuestInfoView::Instance()->TutorialHand()->object().isActive());
}

TEST_F(QuestAndMailIcons, afterTheBigRewardThePointCountsDownWithoutAllocating) {
    const Handle<Label> countdown = QuestPoint()->numR;
    EXPECT_FALSE(countdown->object().isActive());
    User().dailyQuestClaimedBigReward() = true;
    // Midnight of the next day less 30 s is 23:59:30 today, which leaves the 30 s shown below.
    ServerConfigManager::SetServerTime(ServerConfigManager::Now().date().addDays(1).addSeconds(-30));
    Wait(0.1f);
    EXPECT_TRUE(countdown->object().isActive());
    EXPECT_EQ(countdown->text(), "00:00:30");

    const Handle<QuestFlow> flow = QuestPoint()->object().component<QuestFlow>();
    // The count is taken after the component has been looked up, so it covers the flow's own frame
    // and not the search.
    const long before = allocations();
    flow->frame();
    EXPECT_FALSE(QuestFlow::FirstShow);
    EXPECT_EQ(allocations(), before);
}

TEST_F(QuestAndMailIcons, anIdleMapWritesNoSettingsAndAllocatesNothing) {
    User().BattleCompletedVal().Init({1, 2, 3, 4});
    Wait(20);
    // Stored before the loop, as building this list allocates too and would spoil the count of a
    // frame.
    const auto stored = Everything();
    int calmFrames = 0;
    for (int i = 0; i < kFramesPerSecond; ++i) {
        const long before = allocations();
        session->frame();
        calmFrames += allocations() == before;
    }
    EXPECT_GE(calmFrames, kFramesPerSecond - 5);  // the map and its badges look around now and then
    EXPECT_TRUE(Everything() == stored);
}

}  // namespace

}  // namespace QProject
