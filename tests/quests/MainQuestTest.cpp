/*
 * Tests main quests both as bare records and inside a running game, where prefabs are placed,
 * tapped and left to play out. The game tests prepare the player through User() and QuestManager,
 * open a screen or a cell and then wait. Results are read back from User(), because the views pay
 * rewards and exchange quests while their effects run. The length of each wait is therefore part
 * of the test.
 */
#include <cstdint>
#include <string>

#include "config/ConfigManager.h"
#include "config/quests/ConfigQuest.h"
#include "data/Player.h"
#include "data/UserData.h"
#include "engine/assets/Assets.h"
#include "engine/object/World.h"
#include "engine/ui/Canvas.h"
#include "meta/quests/GuiSkipQuestEvent.h"
#include "meta/quests/QuestManager.h"
#include "meta/quests/main/GuiQuestItem.h"
#include "meta/quests/main/QuestItem.h"
#include "meta/quests/main/QuestView.h"
#include "meta/quests/main/SkullLevel.h"
#include "tests/quests/QuestGame.h"

namespace QProject {

namespace {

class MainQuests : public QuestGame {
protected:
    Handle<SceneObject> Put(const std::string& path) {
        const Handle<SceneObject> sheet = create("Sheet");
        sheet->add<Canvas>()->order = 900;
        const Handle<SceneObject> made = world().copy(load<SceneObject>(path), sheet);
        Wait(0.1f);
        return made;
    }
    // Returns without waiting, so the caller decides how long the effects may run: 8 s for one
    // exchange below, 14 s for two of them with a new rank.
    Handle<QuestView> OpenNewerScreen() {
        const auto screen =
            world().copy(load<SceneObject>("Prefab/UI/Quest/QuestView"))->component<QuestView>();
        screen->ShowQuest(QuestViewSubTab::Main);
        return screen;
    }
};

TEST(MainQuestRecord, theObjectiveGrowsByItsRule) {
    const struct {
        int id, loop, limit, first, second;
    } cases[] = {{7, 5, -1, 14, 19}, {9, 5, -1, 15, 20}, {9, -2, 30, 20, 30}, {9, -1, -1, 10, 10}};
    // From 10, quest 7 goes to 14 and 19, while quest 9 with the same loop value goes to 15 and
    // 20. A loop value of -1 leaves the goal at 10 and is the one case here that ends up invalid.
    for (const auto& one : cases) {
        MainQuestData quest{.questId = one.id,
                            .questCounterObjDefine = 10,
                            .questMaxCounterDefine = one.limit,
                            .questLoopDefine = one.loop};
        quest.LevelUpQuest();
        EXPECT_EQ(quest.GetGoalCounter(), one.first);
        quest.LevelUpQuest();
        EXPECT_EQ(quest.GetGoalCounter(), one.second);
        EXPECT_EQ(quest.IsValidQuest(), one.loop != -1);
    }
}

TEST_F(MainQuests, theTextFormReadsBackAndThePriceFollowsTheRank) {
    User().levelQuestMission = 12;
    const MainQuestData quest = MainQuestData::FromString("5;12;0;3;10;-1;0;2;0;1500;1;");
    EXPECT_EQ(quest.ToString(), "5;12;0;3;10;-1;0;2;0;1500;1;");
    EXPECT_EQ(quest.GetGoldSkipQuest(), 55);
    // A text with too few fields is refused, not filled up with defaults.
    EXPECT_THROW(MainQuestData::FromString("5;12;"), FormatError);
}

TEST_F(MainQuests, oneIsSkippedForGoldPaidOnceAndReplaced) {
    ASSERT_EQ(User().mainQuestDisplay, (List<int>{1, 2, 3}));
    User().payMoney = 100;
    const Handle<SceneObject> offer = Put("Prefab/UI/GuiSkipQuest");
    offer->component<GuiSkipQuestEvent>()->questData = QuestManager::GetQuestData(1);
    // Nothing is waited for after the first tap, so the second one meets the same button at once.
    // The price of 25 may be taken only once: 75 must be left of 100, not 50.
    Touch(*offer->find("Yes"), 0);
    Touch(*offer->find("Yes"));
    EXPECT_EQ(User().payMoney, 75);
    EXPECT_EQ(QuestManager::CounterQuestDone(), 1);
    destroy(offer);

    const std::int64_t cash = User().GameMoney();
    const Handle<QuestView> screen = OpenNewerScreen();
    Wait(8);
    // The division is one of integers, so the cash grows by 9,266.
    EXPECT_EQ(User().GameMoney(), cash + 27'800 / 3);
    EXPECT_EQ(User().currSkull, 1);
    EXPECT_EQ(User().mainQuestDisplay, (List<int>{2, 3, 4}));
    EXPECT_EQ(screen->questItems[0]->txtDesc->text(), "Put 80 zombies to rest(0/80)");
    EXPECT_EQ(QuestManager::GetQuestData(1)->GetGoalCounter(), 5);
}

TEST_F(MainQuests, aSuccessorThatIsCompleteCountsOnceAndSkullsRaiseTheRank) {
    // Quest 4 is the successor of quest 1. Being complete already, it has to count as well and
    // give way to quest 5.
    for (const int id : {1, 4}) QuestManager::SetCompletedQuest(id);
    User().currSkull = 2;
    const Handle<QuestView> screen = OpenNewerScreen();
    Wait(14);
    EXPECT_EQ(User().level, 2);
    EXPECT_EQ(User().currSkull, 1);  // two more, and three for the rank
    EXPECT_EQ(screen->lbNumRank->text(), "2");
    EXPECT_EQ(User().mainQuestDisplay, (List<int>{2, 3, 5}));
}

TEST_F(MainQuests, theOlderCellFliesItsSkullAndTakesTheNext) {
    QuestManager::SetCompletedQuest(2);
    const auto cell = Put("Prefab/UI/Quest/GuiQuestItem")->component<GuiQuestItem>();
    cell->RefreshInfo(2);
    cell->CheckMyQuest();
    // The second call follows with no frame between, and must not pay a second skull.
    cell->CheckMyQuest();
    Wait(6);
    EXPECT_EQ(User().currSkull, 1);
    EXPECT_EQ(cell->questRecord->questId, 4);
    EXPECT_FALSE(cell->RunningEffect());
}

TEST_F(MainQuests, theSearchEndsWhenNoneMayBeShown) {
    // With these values no quest in the list may be offered. ReceiveQuest then has to give up with
    // 0 instead of searching on, and the place of quest 1 stays empty.
    for (const auto& quest : User().mainQuestList.values()) {
        quest->questLoopDefine = -1;
        quest->questLoopCounter = 1;
    }
    const Shared<QuestRecord> row = Tables().configQuest()->GetQuest(1);
    EXPECT_EQ(QuestManager::ReceiveQuest(*row), 0);
    EXPECT_EQ(User().mainQuestDisplay, (List<int>{2, 3}));
}

}  // namespace

}  // namespace QProject
