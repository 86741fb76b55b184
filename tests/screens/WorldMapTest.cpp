/*
 * Takes the world map through wins, returns from battle, popups, commands and touches, and checks
 * which missions it shows and where. The fixture starts with a player who has won nothing. From
 * there a test either records a win and refreshes the map, or jumps straight to some progress. The
 * icon of the last win stays a while before it leaves, so frames must pass before the map is
 * settled. Commands to the map and to the bar above it travel as text through the shared events,
 * where a listener can record them.
 */
#include <set>

#include "config/ConfigManager.h"
#include "config/missions/ConfigBattle.h"
#include "config/missions/ConfigPosition.h"
#include "core/Query.h"
#include "core/assets/AssetManager.h"
#include "core/definitions/BoostItems.h"
#include "core/system/ChangeEvents.h"
#include "core/system/SystemState.h"
#include "data/MissionList.h"
#include "data/PlayerPrefs.h"
#include "data/UserData.h"
#include "engine/base/Format.h"
#include "engine/base/Text.h"
#include "engine/device/Device.h"
#include "engine/input/Input.h"
#include "engine/time/Clock.h"
#include "engine/ui/Box.h"
#include "engine/ui/Control.h"
#include "engine/ui/Label.h"
#include "flow/battle/BoosterGroup.h"
#include "flow/battle/BuffDependedUI.h"
#include "flow/map/CityMap.h"
#include "flow/map/ControlMapDragCtrl.h"
#include "flow/map/ControlMapHelper.h"
#include "flow/map/ControlMapView.h"
#include "flow/map/ControlPointMap2DCtrl.h"
#include "meta/offers/PromotionSystem.h"
#include "meta/shorttime/EventShortTimeController.h"
#include "meta/shorttime/map/EventShortTimeUIIntroduceController.h"
#include "tests/screens/GameScreens.h"
#include "tutorial/QV2TutorialController.h"
#include "ui/dialogs/GuiManager.h"
#include "ui/navigation/UIState.h"
#include "ui/navigation/state/MissionInfoData.h"
#include "ui/widgets/topbar/TopHubActionEvent.h"

namespace {

using namespace QProject;

class WorldMapTest : public GameScreens {
protected:
    UserData& user = game->userData;
    Handle<ControlMapView> map = ControlMapView::instance();

    WorldMapTest() {
        // The icons come from a pool, which is filled and handed to the director before the map is
        // refreshed at the end.
        const Handle<AssetManager> pools = GameDirector::Instance()->object().add<AssetManager>();
        pools->_poolPrefs.add(load<SceneObject>("UI/Screen_WorldMap/WorldMapIconItem"));
        pools->PreloadPoolObjs();
        GameDirector::Instance()->_assetManager = pools;
        // Progress is kept twice, as the set of wins and as the highest one. Both are reset, so
        // that mission 1 is the one on offer.
        user.BattleCompletedVal().Clear();
        user.HighestMissionWonId() = 0;
        map->Refresh();
    }

    // Keeps the order in which the map lists its icons, so a comparison with this list covers the
    // order too.
    List<int> Missions() const {
        List<int> battles;
        for (const auto& icon : map->GetListIconMissionOnMap()) battles.add(icon->MissionInfoId);
        return battles;
    }
    // The slot is the parent of the icon, so equal slots before and after a refresh show that a
    // mission has not moved. The mission must have an icon on the map.
    Handle<SceneObject> SlotOf(int battle) const {
        return map->GetIconMissionOnMap(battle)->object().parent();
    }

    // Leaves behind what a won battle would, without fighting it. The highest win never falls:
    // after 6, winning 3 again leaves 6. The map is not refreshed here, so that a test can choose
    // the moment.
    void Win(int battle) {
        user.BattleCompletedVal().Add(battle);
        user.HighestMissionWonId() = std::max(user.HighestMissionWonId(), battle);
        map->lastWinMission = battle;
    }
};

TEST_F(WorldMapTest, showsMoreMissionsAsThePlayerGetsOn) {
    EXPECT_EQ(Missions(), List<int>{1});
    // After a jump to n the list starts with n + 1. The missions 3 and 4 thus show that the second
    // place opens at 2, and 6 to 8 that the third opens at 5.
    map->CheatMission(map->unlock2MissionAt);
    EXPECT_EQ(Missions(), (List<int>{3, 4}));
    map->CheatMission(map->unlock3MissionAt);
    EXPECT_EQ(Missions(), (List<int>{6, 7, 8}));

    // Taken before the win, because the refresh that follows is what might move mission 7.
    const Handle<SceneObject> slot = SlotOf(7);
    Win(6);
    map->Refresh();
    EXPECT_EQ(Missions(), (List<int>{7, 8, 9}));
    EXPECT_EQ(SlotOf(7), slot) << "it stays where it was";
    // For a while the won icon stands beside the three open missions. Mission 9 is listed already
    // but hidden; 180 frames are enough for the old icon to leave and the new one to appear.
    EXPECT_TRUE(map->GetLastWinIcon());
    EXPECT_FALSE(map->GetIconMissionOnMap(9)->object().isActive()) << "it comes after the goodbye";
    session.frames(180);
    EXPECT_FALSE(map->GetLastWinIcon());
    EXPECT_TRUE(map->GetIconMissionOnMap(9)->object().isActive());
}

/// Each won mission leaves its place to another one.
TEST_F(WorldMapTest, neverRunsOutOfPlaces) {
    for (int battle = 1; battle <= 40; ++battle) {
        Win(battle);
        map->Refresh();
        EXPECT_EQ(Missions().first(), battle + 1);
        // At most three missions are open at a time. A fourth entry would mean that a won mission
        // had kept its place, and the map would fill up over the forty wins.
        EXPECT_LE(user.DicMissionPos().size(), 3);
        if (battle % 4 != 0) session.frames(120);  // sometimes the next win comes before the goodbye is over
    }
}

/// With everything open at once, in each shape of window, and whatever is listed together.
TEST_F(WorldMapTest, nothingLiesOverAMission) {
    // Corners 0 and 2 lie opposite each other, so these two are enough for an upright rectangle.
    // World corners make widgets with different parents comparable.
    const auto areaOf = [](const SceneObject& widget) {
        Vector3 corners[4];
        widget.box()->worldCorners(corners);
        return Rect::fromCorners({corners[0].x, corners[0].y}, {corners[2].x, corners[2].y});
    };
    // Names are gathered instead of failing at the first overlap, so that one run reports the
    // whole list, with a pair that meets repeatedly named once.
    std::set<std::string> covered;
    // The shapes are 4:3, 16:9 and a wide one of 7:3, as 1680 / 720 is about 2.33.
    for (const Vector2 window : {Vector2{1024, 768}, Vector2{1280, 720}, Vector2{1680, 720}}) {
        // The layout follows the new size in the coming frames; measured at once, the rectangles
        // could still be those of the window before.
        input().inject({.kind = RawInput::Kind::Resized, .position = window});
        session.frames(3);
        std::vector<std::pair<std::string, Rect>> others;
        // Hidden controls count as well, since they may be shown later. Those below the map's own
        // node are skipped, as the icons themselves belong there.
        for (const Handle<Control>& control : map->object().componentsBelow<Control>(Include::Inactive)) {
            if (control->object().isChildOf(*map->map)) continue;
            others.emplace_back(control->object().name(), areaOf(control->object()));
        }
        for (const char* group :
             {"Offers", "topleft/EventIcons(Clone)/Events", "EventSpace/Corner/Milestones"}) {
            const Handle<SceneObject> all = map->object().find(group);
            ASSERT_TRUE(all) << group;
            others.emplace_back(group, areaOf(*all));
        }
        // The city must fill the view in every one of these shapes, or its edge would be seen.
        const Vector2 view = map->object().box()->size(), city = map->city->box().size();
        EXPECT_TRUE(city.x >= view.x && city.y >= view.y) << "the city ends at " << city.x << " x " << city.y;
        // Without this, a search that finds next to nothing would let the test pass for want of
        // anything to overlap.
        EXPECT_GT(others.size(), 15u);
        for (int won = 2; won < 100; ++won) {
            map->CheatMission(won);
            // A fresh copy for each step of progress, to which the icons are added once they have
            // been compared. A mission is thus held against the controls and the missions before
            // it, but never against itself: the third of three icons meets the two before it.
            auto inTheWay = others;
            for (const auto& icon : map->GetListIconMissionOnMap()) {
                const std::string mission = format("mission {0}", icon->MissionInfoId);
                // The sign is measured apart from the icon, since it can reach beyond the icon's
                // own box.
                const Rect point = areaOf(icon->object()), sign = areaOf(*icon->object().find("Sign"));
                for (const auto& [name, area] : inTheWay) {
                    if (area.overlaps(point) || area.overlaps(sign))
                        covered.insert(name + " over " + mission);
                }
                inTheWay.emplace_back(mission, point);
                inTheWay.emplace_back(mission, sign);
            }
        }
    }
    EXPECT_EQ(covered, std::set<std::string>());
}

/// Where its scene lies, so that the player knows the place.
TEST_F(WorldMapTest, aMissionStandsAtItsPlace) {
    const auto place = [&](int battle) {
        const auto row = game->missions.GetMainMissionBattleConfigById(battle);
        // The slots are named after the text of their position, so this text says which slot a
        // mission should be in.
        return toText(ConfigManager::instance().configPosition()->GetConfigByID(row->idPosition)->Pos);
    };
    for (int won = 2; won < 60; ++won) {
        // A mission keeps the place it was given as long as that is remembered. Forgetting the
        // places before each jump has them chosen anew, so that an earlier choice can't decide the
        // outcome.
        user.DicMissionPos().clear();
        map->CheatMission(won);
        EXPECT_EQ(SlotOf(won + 1)->name(), place(won + 1));
    }
}

/// Its result still needs the icon.
TEST_F(WorldMapTest, waitsForTheEndOfABattle) {
    const auto icon = map->GetIconMissionOnMap(1);
    // From here on neither the change of level nor the raised event may rebuild the map: the icon
    // of mission 1 and the note of the last win must both survive until the battle is over.
    GameDirector::SetState(CoreGameState::Combat);
    Win(1);
    ControlMapHelper::LevelChange();
    game->changes.DicMissionChange.raise();
    EXPECT_EQ(map->GetIconMissionOnMap(1), icon);
    EXPECT_EQ(map->lastWinMission, 1);
    // Set before the state changes, so that it is in place when the map comes back. Then the kept
    // icon serves as that of the last win, and mission 2 takes over the list.
    game->state.ShowWorldMap = true;
    GameDirector::SetState(CoreGameState::WorldMap);
    session.frames(2);
    EXPECT_EQ(map->GetLastWinIcon(), icon);
    EXPECT_EQ(Missions(), List<int>{2});
}

TEST_F(WorldMapTest, aClosingClickDoesNotReachIt) {
    const auto chosen = [] { return GUIManager::UIState()->MissionInfoData->IdMark; };
    // Marks a click in this frame, as closing a popup would. The click on the icon right after it
    // chooses nothing, so the mark stays 0, and popups are held back until six frames have passed.
    ControlMapHelper::UpdateCountFrameClick();
    map->GetIconMissionOnMap(1)->OnClick();
    EXPECT_EQ(chosen(), 0);
    EXPECT_TRUE(ControlMapView::HoldsPopups());
    session.frames(6);
    EXPECT_FALSE(ControlMapView::HoldsPopups());
    // With the wait over, the choice goes through and opens the mission's screen.
    ControlMapHelper::Battle(1);
    EXPECT_EQ(chosen(), 1);
    EXPECT_TRUE(GUIManager::IsLastestView("Screen_MissionInfoView"));
}

TEST_F(WorldMapTest, isCoveredWhileAnEventPresentsItself) {
    EXPECT_TRUE(GuiManager::CheckOnWorldMap());
    // The object of the introduction is switched directly. The answer must follow it both ways,
    // which shows that it is asked anew with each call and not remembered.
    SceneObject& introduction = EventShortTimeController::Instance()->UIIntroduce->object();
    introduction.setActive(true);
    EXPECT_FALSE(GuiManager::CheckOnWorldMap());
    introduction.setActive(false);
    EXPECT_TRUE(GuiManager::CheckOnWorldMap());
}

TEST_F(WorldMapTest, obeysCommands) {
    ControlMapHelper::SetMapActive(false);
    EXPECT_FALSE(map->object().isActiveSelf());
    ControlMapHelper::SetMapActive(true);
    EXPECT_TRUE(map->object().isActiveSelf());
    ControlMapHelper::SetWaitForPopupLoadData(true);
    EXPECT_TRUE(ControlMapView::HoldsPopups());
    ControlMapHelper::SetWaitForPopupLoadData(false);
    EXPECT_FALSE(ControlMapView::HoldsPopups());

    // The count goes down with a notification, here from 2 to 1, while that of the skins stays at
    // 0. During a tutorial the same call must leave the 1 as it is.
    PromotionSystem::count_CheckGunRecommend() = 2;
    ControlMapHelper::ShowBattleNotification();
    EXPECT_EQ(PromotionSystem::count_CheckGunRecommend(), 1);
    EXPECT_EQ(PromotionSystem::count_CheckSkinCombo(), 0);
    EXPECT_EQ(game->state.gameNextState, GameState::GAME_STATE_LOADING_SENCE);
    QV2TutorialController::IsRunning() = true;
    ControlMapHelper::ShowBattleNotification();
    EXPECT_EQ(PromotionSystem::count_CheckGunRecommend(), 1);
}

/// What the map and the bar above it are told, in order.
struct Overheard {
    // One list serves both handlers, so that the order between map and bar is kept; the prefix
    // tells the two apart.
    List<std::string> commands;
    void Map(const ControlMapEvent& event) { commands.add(event.QueryStr); }
    void Bar(const TopHubActionEvent& event) { commands.add("Bar " + event.QueryStr); }
};

TEST_F(WorldMapTest, commandsCarryTheirParameter) {
    Overheard heard;
    GameDirector::Events().AddEventHandler<&Overheard::Map>(&heard);
    GameDirector::Events().AddEventHandler<&Overheard::Bar>(&heard);
    ControlMapHelper::OpenChallenge();
    ControlMapHelper::ToggleMainMenu(true);
    ControlMapHelper::AddEndlessBoost(BoostItems::DoubleGold);
    ControlMapHelper::delayToTryOpenEventPackSaleoff(2.5f);
    ControlMapHelper::FreeCashOpenLoading(false);
    ControlMapHelper::CheckTutorial();
    // This one runs over several frames: its own command is still missing from the list checked
    // next and arrives within the two frames after that.
    map->start(ControlMapHelper::AddP2PIconWhenBigMapEnable());
    // A command is its name, a question mark and perhaps a parameter; the mark stays even if
    // nothing follows. Truth values are written True and False, DoubleGold goes out as the number
    // 4, and 2.5f as 2.5.
    EXPECT_EQ(
        heard.commands,
        (List<std::string>{"OpenChallenge?", "ToggleMainMenu?active=True", "AddEndlessBoost?boost=4",
                           "DelayToTryOpenEventPackSaleoff?value=2.5", "Bar FreeCashOpenLoading?isShow=False",
                           "Bar CheckTutorial?", "InitTutorialNodes?"}));
    session.frame();
    session.frame();
    EXPECT_TRUE(heard.commands.contains("AddP2PIcon?"));
    // The events hold a pointer to a local of this test, so the handlers must be taken out before
    // it goes out of scope.
    GameDirector::Events().RemoveEventHandler<&Overheard::Map>(&heard);
    GameDirector::Events().RemoveEventHandler<&Overheard::Bar>(&heard);
}

TEST_F(WorldMapTest, memoryIsFreedOnceThereIsProgressToKeep) {
    game->state.isFirstTimeWorldMap = true;
    map->Show();
    // The limit lies between these two values: with 10 as the highest win the warning leaves the
    // flag alone, with 11 it sets it.
    user.HighestMissionWonId() = 10;
    device().memoryLow.raise();
    EXPECT_FALSE(game->state.TriggerLowMemory);
    user.HighestMissionWonId() = 11;
    device().memoryLow.raise();
    EXPECT_TRUE(game->state.TriggerLowMemory);
}

/// As long as it lasts, also after a look at the raid, which uses it up too.
TEST_F(WorldMapTest, theSuppliesTellWhatTheyGave) {
    map->CheatMission(20);
    game->SetMissiontype(MissionType::RaidBoss_QV2);
    user.BoosterManager.DicBooster().set(
        BoosterType::Cash, {.BoosterType = BoosterType::Cash, .Value = 0.375f, .RemainItems = 2});
    session.frames(3);
    // Hidden objects are searched too, so that the group is found whether or not it is on show.
    const auto group = map->object().componentBelow<BoosterGroup>(Include::Inactive);
    ASSERT_TRUE(group);
    std::string texts;
    for (const Handle<BuffDependedUI>& booster : group->displayedBoosters)
        if (booster->IsActive()) texts += booster->txtValue->text();
    // 0.375 is 37.5 percent, which is rounded up to 38. As the texts of the active boosters are
    // joined, this also shows that no second one is on display.
    EXPECT_EQ(texts, "+38%");
    EXPECT_EQ(group->object().box()->lowerLeftOffset().x, 7.5f);
    EXPECT_FALSE(group->placeTaken->isActiveSelf());
}

TEST_F(WorldMapTest, allPlacesCanBeDrawnAnew) {
    map->CheatMission(20);
    const List<int> before = Missions();
    map->TestInitIconMission();
    // Drawing anew may give the missions other places, but must list the same ones in the same
    // order, with one remembered place for each.
    EXPECT_EQ(Missions(), before);
    EXPECT_EQ(user.DicMissionPos().size(), before.size());
}

/// Every popup that closes over the map shows it again. What waits in the queue must outlive that.
TEST_F(WorldMapTest, onlyAWayBackFromABattleClearsThePopups) {
    user.hasCountedBattlePlayed = true;
    const int played = user.battlePlayedCount;
    ControlMapHelper::SetupAfterLoading();
    // One return from loading counts for one battle, however often the map is shown after it: 4
    // battles played become 5, not 6.
    map->Show();
    map->Show();
    EXPECT_EQ(user.battlePlayedCount, played + 1);
}

TEST_F(WorldMapTest, asksForTheSamePowerAfterAnotherMode) {
    const auto asked = [&] { return map->GetIconMissionOnMap(1)->txtPowerInfo->text(); };
    const std::string before = asked();
    // Two empty texts would be equal as well and prove nothing.
    EXPECT_FALSE(before.empty());
    // Gives the table of the other mode a power that stands out. An icon that looked up its
    // mission by the current mode would now show 12345.
    ConfigManager::instance().configTowerMode()->records.first()->suggestGunPower = 12345;
    game->SetMissiontype(MissionType::Extreme);
    map->Refresh();
    EXPECT_EQ(asked(), before);
}

/// Of a battle whose loading never ended; whatever it says, it is read once and doesn't hold up the map.
TEST_F(WorldMapTest, dropsTheRecordOfALoading) {
    // The records go from broken text and an empty object to an id that is no number, and end with
    // a complete one. None may stop the map from showing.
    for (const char* record : {"{]", "{}", R"({"af_mission_id": "x", "af_mission_type": "TOWER"})",
                               R"({"af_mission_id": "3", "af_mission_type": "TOWER"})"}) {
        PlayerPrefs::SetString("start_loading_info", record);
        // Showing the map clears this flag, so it has to be set again for each record.
        game->state.isFirstTimeWorldMap = true;
        map->Show();
        EXPECT_FALSE(PlayerPrefs::HasKey("start_loading_info"));
        EXPECT_FALSE(game->state.isFirstTimeWorldMap);
    }
}

TEST_F(WorldMapTest, aFingerMovesItOnceItIsLarger) {
    // The map is enlarged first and given thirty frames to settle, so that the way measured below
    // comes from the finger alone.
    map->dragCtrl->OnScaleAction.raise(-0.25f);
    session.frames(30);
    const float before = map->root->box()->anchoredPosition().x;
    const Vector2 middle = input().screenSize() * 0.5f;
    // Six touches with five steps of 40 between them take the finger 200 to the left. The map has
    // to follow by more than 50 in the same direction.
    for (int i = 0; i < 6; ++i) input().injectTouch(middle - Vector2{40.f * float(i), 0}, 0, i);
    input().injectLift(0, 6);
    session.frames(8);
    EXPECT_LT(map->root->box()->anchoredPosition().x, before - 50);
}

TEST_F(WorldMapTest, staysOverTheWholeScreen) {
    ASSERT_TRUE(map->map->box());
    const Vector2 view = map->object().box()->size();
    // What is seen is the box times its scale, so the size alone could seem too small or too large
    // for the view.
    const Vector2 size = map->map->box()->size() * map->map->localScale().x;
    EXPECT_GE(size.x, view.x - 0.1f);
    EXPECT_GE(size.y, view.y - 0.1f);
    // A hundred drags of 50 add up to 5000, meant to carry the map against its edge. It must stop
    // after half of what it has beyond the view: 1600 wide in a view of 1280, it could go (1600 -
    // 1280) / 2 = 160.
    for (int i = 0; i < 100; ++i) map->dragCtrl->OnDragAction.raise({50, 50});
    EXPECT_NEAR(map->root->box()->anchoredPosition().x, (size.x - view.x) / 2, 0.1f);
}

}  // namespace
