/*
 * Leads a new player through the first two missions and the armoury between them, and checks what
 * can be touched, what is stored, and what happens when he quits, skips, loses or spends his money
 * in another way. FirstLessons drives battles and follows pointed-at nodes. ArmouryLesson adds the
 * shopping and the way back into a battle, and its parameterised child runs one course for each
 * Newcomer. The conditions passed to Until and HurryUntil read the live game, so the order of the
 * steps matters throughout.
 */
#include "battle/Gameplay.h"
#include "battle/hud/FireBtnEvent.h"
#include "battle/hud/MainUIEvent.h"
#include "battle/items/BattleItemManager.h"
#include "battle/player/PlayerController.h"
#include "battle/scene/CutSceneManager.h"
#include "battle/weapons/GunController.h"
#include "data/weapons/GunSystem.h"
#include "engine/object/World.h"
#include "engine/time/Clock.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/Label.h"
#include "engine/ui/ScrollView.h"
#include "flow/battle/ControlResult.h"
#include "flow/battle/MissionInfoView.h"
#include "meta/weapons/ShopButtonCtrl.h"
#include "meta/weapons/WeaponShopView.h"
#include "tests/tutorials/NewPlayer.h"
#include "tutorial/CheatTutorial.h"
#include "tutorial/QV2TutorialController.h"
#include "tutorial/QV2TutorialViewNew.h"
#include "tutorial/TutorialConsumable.h"
#include "tutorial/TutorialMission1.h"
#include "tutorial/TutorialMission2.h"
#include "ui/dialogs/GuiManager.h"
#include "ui/dialogs/QMessageBox.h"
#include "ui/navigation/GUIManager.h"
#include "ui/widgets/topbar/TopPersistentHUD.h"

namespace QProject {
namespace {

class FirstLessons : public NewPlayer {
protected:
    // Asks first whether a node is showing, because only then may the shown one be read.
    static bool PointsAt(TutorialNodeType type) {
        return QV2TutorialViewNew::nodeShowing() && QV2TutorialViewNew::ShownNode()->nodeType == type;
    }
    // Usable as a condition at any time, even before the result screen exists.
    static bool CanLeaveResult() {
        return ControlResult::Instance() && ControlResult::Instance()->goBtnQuit->isActive();
    }

    void Follow(TutorialNodeType type) {
        Until([&] { return PointsAt(type); });
        Tap(QV2TutorialViewNew::ShownNode()->object());
    }
    void WinAndLeave() {
        Win();
        Until(CanLeaveResult);
        Tap(ControlResult::Instance()->goBtnQuit);
    }
};

TEST_F(FirstLessons, leadAFingerThroughTwoBattlesAndTheArmoury) {
    const Vector2 screen = input().screenSize();
    Until(TutorialMission1::IsFading);
    Wait(1);
    EXPECT_EQ(Game().state.curBattleIDSelect, 1);
    EXPECT_EQ(clock().timeScale(), 0);
    EXPECT_FALSE(canvases().tap(FireBtnEvent::Instance()->object()));
    // On the right of the screen, so it is not the drag on the left that the hint asks for. The
    // pause button must not work either.
    Touch({screen.x * 0.6f, screen.y * 0.4f});
    Tap(MainUIEvent::instance()->pauseBtn);
    EXPECT_TRUE(TutorialMission1::IsFading());
    EXPECT_EQ(Game().gameCurState(), GameState::GAME_STATE_ACTION_PHRASE);
    EXPECT_EQ(world().first<TutorialMission1>()->tutorAim->object().componentBelow<Label>()->text(),
              "Drag on the left of the screen to aim.");
    // A quarter of the way in from the left, where the hint wants the finger.
    Touch(screen / 4);
    Wait(1);
    EXPECT_EQ(clock().timeScale(), 1);

    Bot().isAutoPlayBattle = true;  // it finds a zombie
    Until(TutorialMission1::IsFading);
    Bot().isAutoPlayBattle = false;
    Tap(FireBtnEvent::Instance()->object());
    EXPECT_TRUE(TutorialMission1::IsFading()) << "a touch in the first moment is an accident";
    Wait(1);
    Tap(FireBtnEvent::Instance()->object());
    Wait(1);
    EXPECT_FALSE(TutorialMission1::IsRunning());
    EXPECT_EQ(clock().timeScale(), 1);
    WinAndLeave();

    Until([] { return PointsAt(TutorialNodeType::Upgrade); });
    Wait(1);
    EXPECT_FALSE(canvases().tap(world().first<TopPersistentHUD>()->backBtn->object()));
    // The key must be as dead as the button. If it closed the armoury, the loop below would not
    // find its first node, Upgrade.
    Press(Key::Escape);
    for (const auto type : {TutorialNodeType::Upgrade, TutorialNodeType::TabGun2, TutorialNodeType::BuyGun,
                            TutorialNodeType::StartBattle})
        Follow(type);

    Until(TutorialMission2::IsRunning);
    EXPECT_EQ(clock().timeScale(), 0);
    EXPECT_FALSE(canvases().tap(FireBtnEvent::Instance()->object()));
    Tap(MainUIEvent::instance()->btnChangeGun);
    Wait(2);
    // The rifle bought in the armoury is now in hand.
    EXPECT_EQ(Game().state.player->gun->gunID, 10);
    // Emptied so that a notice raised by the presses below would show.
    Game().lbNotify->setText("");
    // The first press opens the pause menu and the second goes back to the battle.
    for (const GameState state : {GameState::GAME_STATE_IGM, GameState::GAME_STATE_ACTION_PHRASE}) {
        Press(Key::Escape);
        Wait(0.5f);
        EXPECT_EQ(Game().gameCurState(), state);
    }
    EXPECT_EQ(Game().lbNotify->text(), "") << "the key did what it says";
    WinAndLeave();
    Until(IsOnMap);
    Wait(0.1f);
    EXPECT_FALSE(QV2TutorialController::IsRunning());

    const std::int64_t cash = User().GameMoney();
    // Everything below has to come from the save, including the money that was left.
    Restart();
    Until(IsOnMap);
    Wait(2);
    EXPECT_TRUE(IsOnMap());
    EXPECT_EQ(User().BattleCompletedVal().Max(), 2);
    EXPECT_EQ(User().GunLevel(), 2);
    EXPECT_TRUE(User().Inventory().contains(10));
    EXPECT_EQ(User().GameMoney(), cash);
}

TEST_F(FirstLessons, beginAnewAfterAnEndAtAnyStep) {
    const std::int64_t cash = User().GameMoney();
    // Each entry is a moment at which the game is ended. Even after the second victory, with the
    // result still on screen, nothing may have been stored: the money, the gun's level and the
    // inventory are those of a beginner, and the first mission starts again.
    const std::function<bool()> kSteps[] = {
        TutorialMission1::IsFading,
        [] { return TutorialMission1::IsFading() && BattleHint::Current()->taught; },
        CanLeaveResult,
        [] { return PointsAt(TutorialNodeType::Upgrade); },
        [] { return PointsAt(TutorialNodeType::TabGun2); },
        [] { return PointsAt(TutorialNodeType::BuyGun); },
        [] { return PointsAt(TutorialNodeType::StartBattle); },
        TutorialMission2::IsRunning,
        [] { return CanLeaveResult() && User().BattleCompletedVal().Max() == 2; },
    };
    for (const auto& step : kSteps) {
        // The loop variable is a reference into the array, so the difference is the index of the
        // step that failed.
        SCOPED_TRACE(&step - kSteps);
        HurryUntil(step);
        Restart();
        EXPECT_EQ(User().GameMoney(), cash);
        EXPECT_EQ(User().GunLevel(), 1);
        EXPECT_FALSE(User().Inventory().contains(10));
        Until(TutorialMission1::IsFading);
        EXPECT_EQ(Game().state.curBattleIDSelect, 1);
    }
}

TEST_F(FirstLessons, skippedUnderAHintLeaveTheBattleRunning) {
    HurryUntil(TutorialMission2::IsRunning);
    // The hint has stopped time and locked the camera. Skipping has to undo both, or the battle
    // would stay frozen.
    Tap(world().first<CheatTutorial>()->object());
    EXPECT_FALSE(QV2TutorialController::IsRunning());
    EXPECT_FALSE(TutorialMission2::IsFading());
    EXPECT_EQ(clock().timeScale(), 1);
    EXPECT_FALSE(Game().state.player->LockMoveCam);
    QV2TutorialController::StartTutorial();
    EXPECT_FALSE(QV2TutorialController::IsRunning()) << "nothing is left to teach";
}

TEST_F(FirstLessons, giveThreeGrenadesAndWaitForTheirKeyAlone) {
    constexpr auto kGrenade = ConsumableType::FragGrenade;
    ComeBackAfter(3);
    HurryUntil(TutorialConsumable::IsRunning);
    EXPECT_EQ(BattleItemManager::GetConsumableQuantity(kGrenade), 3);
    EXPECT_FALSE(MainUIEvent::instance()->consumableCapsule_Btn->object().isActive());
    // Keys other than the grenade's must do nothing: the hands stay idle and time stands still. G
    // then throws one of the three and lets time run.
    Press(Key::Q);
    Press(Key::N);
    EXPECT_EQ(Game().state.player->gun->handStatus, TwoHandStatus::Idle);
    EXPECT_EQ(clock().timeScale(), 0);
    Press(Key::G);
    EXPECT_EQ(clock().timeScale(), 1);
    EXPECT_EQ(BattleItemManager::GetConsumableQuantity(kGrenade), 2);
    // What the lesson made available must outlast the restart, and only that.
    Restart();
    EXPECT_TRUE(TutorialConsumable::IsAvailable(kGrenade));
    EXPECT_FALSE(TutorialConsumable::IsAvailable(ConsumableType::Painkiller));
}

/// Behind its bars nobody would see what halts it.
TEST_F(FirstLessons, waitForTheEndOfAnOpeningScene) {
    ComeBackAfter(8);
    CutSceneManager::areOn() = true;
    HurryUntil([] { return Game().gameCurState() == GameState::GAME_STATE_LOADING_SENCE; });
    // Waits for the scene to start before waiting for its end. The second condition alone would
    // already be true before the scene had begun.
    Until([] { return CutSceneManager::isPlayingCutScene(); });
    Until([] { return !CutSceneManager::isPlayingCutScene(); }, 15);
    EXPECT_FALSE(TutorialConsumable::IsRunning());
    Until(TutorialConsumable::IsRunning, 10);
}

// --- The armoury, for who has been there before -----------------------------------------------------------

constexpr int kPistol = 2, kRifle = 10, kSteady = 1;  // the steady one costs all that he has

class ArmouryLesson : public FirstLessons {
public:
    // Finds the gun's entry by its index in the list. The armoury has to be open.
    void See(int gun) { Tap(Shop()._scroll->content->object().child(Shop().GetItemIndex(gun))); }
    // Needs the armoury open and enough money. The screen that presents the gun is left with the
    // back key after three seconds, and the player is in the armoury again at the end.
    void Buy(int gun) {
        See(gun);
        Tap(Shop()._btnBuyPrimary->object());
        Tap(QMessageBox::instance()->object().findDeep("BtnYes"));
        EXPECT_TRUE(User().Inventory().contains(gun));
        Until([] { return GUIManager::IsCurrentView("Screen_ReceiveWeaponView"); });
        Wait(3);
        Press(Key::Escape);
        Until(IsInArmoury);
    }
    void Upgrade() {
        // Read before the tap, so that an upgrade that did not happen shows as a missing level.
        const int level = User().GunLevel();
        Tap(Shop()._btnUpgrade->object());
        EXPECT_EQ(User().GunLevel(), level + 1);
        Wait(1);
    }

protected:
    static const WeaponShopView& Shop() { return *WeaponShopView::Instance(); }
    static bool IsInArmoury() { return GUIManager::IsCurrentView("Screen_WeaponShopView"); }

    // Counts free frames in a row, and a single frame that is not free sets the count back to 0. A
    // short gap between two hints is therefore not taken for the end of the lesson.
    void WaitForFreeBattle() {
        int freeFrames = 0;
        HurryUntil([&] { return (freeFrames = IsFreeInBattle() ? freeFrames + 1 : 0) == 60; });
    }
    // Ends on the result screen, which the caller leaves by the button that it wants to try.
    void Lose() {
        WaitForFreeBattle();
        Gameplay::instance()->Lose();
        Until(CanLeaveResult);
    }
    // Starts from the world map, so an open armoury has to be closed first.
    void FightAgain() {
        Until(GuiManager::CheckOnWorldMap);
        Tap(GUIManager::GetCurrentView()->object().findDeep("Deploy"));
        Until([] { return GUIManager::IsCurrentView("Screen_MissionInfoView"); });
        Tap(MissionInfoView::instance()->startButton->object());
    }

    /// Touches what is pointed at, until the second mission begins or the armoury is free.
    void FollowLesson() {
        int frame = 0;
        const auto goOn = [&] {
            const auto node = QV2TutorialViewNew::ShownNode();
            // Taps on the first frame with a node and then on each twentieth. Frames without one
            // do not advance the count.
            if (node && frame++ % 20 == 0) canvases().tap(node->object());
            const bool isFree = IsInArmoury() && !QV2TutorialController::IsRunning();
            return isFree || Game().gameCurState() == GameState::GAME_STATE_LOADING_SENCE;
        };
        Until(goOn);
        Wait(1);
    }
    // Drags upwards from the middle of the list by 5 pixels a frame, 100 in all, and tells whether
    // the content moved up with the finger. A lesson that still held the screen would keep it in
    // place.
    bool CanScrollGuns() {
        const SceneObject& list = Shop()._scroll->object();
        const auto place = [] { return Shop()._scroll->content->anchoredPosition().y; };
        const float before = place();
        const Vector3 middle = list.position();
        const Vector2 finger = canvases().toScreen({middle.x, middle.y});
        constexpr int kFrames = 20;
        for (int frame = 0; frame <= kFrames; ++frame)
            input().injectTouch(finger + Vector2{0, 5.0f * float(frame)}, 0, frame);
        input().injectLift(0, kFrames + 1);
        Wait(1);
        return place() > before;
    }

    /// He has found the armoury free, if he wasn't led on into the second mission.
    void WinSecondMission() {
        if (IsInArmoury()) {
            EXPECT_TRUE(CanScrollGuns());
            Press(Key::Escape);
            FightAgain();
        }
        // Both ways meet here, in the second mission.
        WaitForFreeBattle();
        EXPECT_EQ(Game().state.curBattleIDSelect, 2);
        WinAndLeave();
        Until(IsOnMap);
        Wait(1);
        // The victory has to be in the save by now.
        Restart();
        EXPECT_EQ(User().BattleCompletedVal().Max(), 2);
    }
};

struct Newcomer {
    const char* name;
    int defeats;
    // A plain function pointer, so the lambdas in the table cannot capture anything.
    void (*visit)(ArmouryLesson& he);  ///< to the armoury, after these and before his first victory
    bool isLedOn;                      ///< something is left to teach him, and leads into the second mission
};
// Found by the test framework through the namespace of its argument. Without it a failing row
// would be printed as raw bytes.
void PrintTo(const Newcomer& newcomer, std::ostream* out) {
    *out << newcomer.name;
}

// Kept apart from its base, so that ArmouryLesson can still serve tests without a parameter.
class ArmouryLessonAfter : public ArmouryLesson, public testing::WithParamInterface<Newcomer> {};

TEST_P(ArmouryLessonAfter, asksForNothingThatIsDoneOrImpossible) {
    const auto& [name, defeats, visit, isLedOn] = GetParam();
    // Begins at 1 because the last defeat is handled below and leaves for the armoury. With 13
    // defeats, 12 are left by the quit button here.
    for (int i = 1; i < defeats; ++i) {
        Lose();
        Tap(ControlResult::Instance()->goBtnQuit);
        FightAgain();
    }
    Lose();
    Tap(ControlResult::Instance()->goArmoury);
    Until(IsInArmoury);
    Wait(2);
    visit(*this);
    Press(Key::Escape);
    FightAgain();
    WaitForFreeBattle();
    WinAndLeave();
    FollowLesson();
    // With something left to teach, the lesson has gone on into the second mission. Otherwise he
    // stands in the armoury, free to move.
    EXPECT_EQ(IsInArmoury(), !isLedOn);
    WinSecondMission();
}

using He = ArmouryLesson;
// Each row that buys a gun expects the armoury to be free afterwards. Those that only look or
// upgrade are still led on.
INSTANTIATE_TEST_SUITE_P(
    , ArmouryLessonAfter,
    testing::Values(Newcomer{"aLookAtTheRifle", 1, [](He& he) { he.See(kRifle); }, true},
                    Newcomer{"aLookAtBothGunsAndAnUpgrade", 1,
                             [](He& he) { he.See(kRifle), he.See(kPistol), he.Upgrade(); }, true},
                    Newcomer{"buyingTheRifle", 1, [](He& he) { he.Buy(kRifle); }, false},
                    Newcomer{"buyingTheRifleAndALookAtThePistol", 1,
                             [](He& he) { he.Buy(kRifle), he.See(kPistol); }, false},
                    Newcomer{"buyingTheRifleAndALookAtAnotherGun", 1,
                             [](He& he) { he.Buy(kRifle), he.See(kSteady); }, false},
                    Newcomer{"anUpgradeAndBuyingTheRifle", 1, [](He& he) { he.Upgrade(), he.Buy(kRifle); },
                             false},
                    Newcomer{"twoUpgrades", 13, [](He& he) { he.Upgrade(), he.Upgrade(); }, true},
                    Newcomer{"buyingAnotherGun", 17, [](He& he) { he.Buy(kSteady); }, false}),
    [](const auto& row) { return std::string(row.param.name); });

/// Nothing else keeps the game between the first two victories.
TEST_F(ArmouryLesson, isOverForWhoComesBackAfterAPaymentAndSpendsAll) {
    HurryUntil([] { return IsFreeInBattle() && Game().state.curBattleIDSelect == 2; });
    Lose();
    // Stored by hand between the two victories, as a payment would do it.
    Game().StoreGame();
    Restart();
    // This save leads back to the armoury, not to the first mission.
    Until(IsInArmoury);
    Wait(2);
    while (GunSystem::Instance()->HasEnoughMoneyToUpgradeGun()) Upgrade();
    // He leaves without the money for another upgrade, so the lesson must not insist on one.
    Press(Key::Escape);
    FightAgain();
    Lose();
    Tap(ControlResult::Instance()->goBtnQuit);
    // Either outcome will do here, a free armoury or the second mission, since the next call copes
    // with both.
    FollowLesson();
    WinSecondMission();
}

}  // namespace
}  // namespace QProject
