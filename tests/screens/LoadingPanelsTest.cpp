/*
 * Checks the panels shown while a battle loads or ends, using the game's real tables. The tests
 * rewrite single rows or store replacement tables, set the selected battle and call the panel
 * again. The panels remember which hint came last, so repeated calls walk through the hints and
 * the order of calls matters. Results are read from the texts and from which objects are active.
 */
#include <gtest/gtest.h>

#include "config/ConfigManager.h"
#include "config/TableClass.h"
#include "config/loading/ConfigBeforeLoading.h"
#include "config/missions/ConfigBattle.h"
#include "config/missions/ConfigMission.h"
#include "config/texts/ConfigResourceString.h"
#include "config/weapons/ConfigWeapon.h"
#include "config/zombies/ConfigRovivu.h"
#include "core/definitions/GameState.h"
#include "core/system/SystemState.h"
#include "data/UserData.h"
#include "engine/assets/Assets.h"
#include "engine/drawing/Camera.h"
#include "engine/drawing/Renderer.h"
#include "engine/object/World.h"
#include "engine/session/Session.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "flow/loading/LoadInBattle.h"
#include "flow/loading/LoadOutBattle.h"
#include "flow/loading/NewLoading.h"
#include "tests/core/GameSystem.h"
#include "ui/widgets/preview/ModelPicture.h"
#include "zombies/HittableObject.h"
#include "zombies/equipment/Equipment.h"
#include "zombies/pool/RovivuPreview.h"

namespace QProject {
namespace {

/// With the game's own tables.
class LoadingPanelsTest : public testing::Test {
protected:
    // Runs after all members are built, so the session and the game already exist when the
    // template is loaded and the tables are fetched.
    LoadingPanelsTest() {
        panels = world().copy(load<SceneObject>("UI/Loading/Panels"))->component<NewLoading>();
        before = ConfigManager::instance().ConfigBeforeLoading();
        after = ConfigManager::instance().ConfigAfterLoading();
    }

    void Tip(int kind, const std::string& picture, int force = 0) {
        // Rewrites the first row of the shared table and then asks for that row by its battle, so
        // the panel reads the changed values. The row keeps them for later calls in the same test.
        const auto row = after->records.first();
        row->LoadOutBattleType = kind;
        row->PicName = picture;
        row->IsForce = std::uint8_t(force);
        panels->ForcedLoadOutBattle(row->BattleInfoID);
    }

    Session session;
    Handle<QSystem> game = MakeGameSystem();
    Handle<NewLoading> panels;
    Shared<ConfigBeforeLoading> before;
    Shared<ConfigAfterLoading> after;
};

TEST_F(LoadingPanelsTest, aZombieShowsItsPointsInTurn) {
    const LoadInBattle& in = *panels->loadInBattle;
    const auto row = before->GetConfigBeforeLoadingByID(1);
    ASSERT_TRUE(row);
    row->StrongPoint1 = "0|Head|1";
    row->WeakPoint1 = "";
    row->StrongPoint2 = row->StrongPoint3 = row->WeakPoint3 = "";
    row->WeakPoint2 = "1|Head|2";
    game->state.curBattleIDSelect = 0;  // means the first one
    std::string order;
    for (int i = 0; i < 3; ++i) {
        panels->LoadInBattle();
        // Two characters per round, one for the strong and one for the weak mark. A mark counts
        // only if its node is active too, which catches a label left without its pointer.
        order += in.nodeStart[0]->isActive() && in.StrongPoints[0]->isActive() ? 's' : '-';
        order += in.nodeStart[1]->isActive() && in.WeakPoints[1]->isActive() ? 'w' : '-';
    }
    // Round one shows the strong point at node 0, round two the weak point at node 1, round three
    // the strong one again. With two points the first does come back, unlike in the test with six.
    EXPECT_EQ(order, "s--ws-");

    row->StrongPoint1 = row->WeakPoint2 = "";  // nothing to point at
    panels->LoadInBattle();
    EXPECT_FALSE(in.nodeStart[0]->isActive() || in.nodeStart[1]->isActive());

    // Sends the row's battle to a row of the other table. Battle 2 has no row of its own, so it
    // keeps the zombie panel; battle 1 has one and gets the other panel instead.
    row->UseConfigAfterLoading = after->records.first()->BattleInfoID;
    game->state.curBattleIDSelect = 2;  // brings the same zombie, and has no row
    panels->LoadInBattle();
    EXPECT_TRUE(in.object().isActive());
    game->state.curBattleIDSelect = 1;
    panels->LoadInBattle();
    EXPECT_FALSE(in.object().isActive());
    EXPECT_TRUE(panels->loadOutBattle->object().isActive());
    panels->Hide();
    EXPECT_FALSE(panels->loadOutBattle->object().isActive());
}

/// The first one is an introduction: later rounds leave it out.
TEST_F(LoadingPanelsTest, theRoundsOfSixPointsBeginWithTheFirstOnce) {
    const auto row = before->GetConfigBeforeLoadingByID(1);
    std::string* const points[] = {&row->StrongPoint1, &row->WeakPoint1,   &row->StrongPoint2,
                                   &row->WeakPoint2,   &row->StrongPoint3, &row->WeakPoint3};
    // The last part of an entry is the id of its text. With the table below, text n belongs to id
    // n, so the label tells which point is on show.
    for (int i = 0; i < 6; ++i) *points[i] = "0|Head|" + std::to_string(i);
    const auto texts = Shared<ConfigResourceString>::make();
    texts->LoadFromString("id\tVal\n0\t0\n1\t1\n2\t2\n3\t3\n4\t4\n5\t5\n");
    ConfigManager::instance().Store("ConfigResourceString", Hold(texts));
    game->state.curBattleIDSelect = 1;
    std::string order;
    for (int i = 0; i < 12; ++i) {
        panels->LoadInBattle();
        order += panels->loadInBattle->Description[0]->text();
    }
    // 0 to 5 once, then 1 to 5, then 1 again: twelve rounds in all.
    EXPECT_EQ(order, "012345123451");
}

/// A policeman and a rioter have the same body, as have a tramp and a doorman, whose template names the
/// pieces.
TEST_F(LoadingPanelsTest, aZombieWearsWhatBelongsToItAndNothingOfItLives) {
    constexpr int kPoliceman = 1701, kRioter = 1702, kTramp = 151, kDoorman = 161;
    ModelPicture& picture = *panels->loadInBattle->picture;
    // Shows a model in the picture and counts its renderers, hidden ones included. The parts
    // needed for fighting must be missing altogether, not merely switched off.
    const auto parts = [&](int id) {
        const auto row = ConfigManager::instance().configRovivu()->GetRovivuRecord(id);
        const Handle<SceneObject> model = RovivuPreview::Show(picture, *row);
        EXPECT_FALSE(model->componentBelow<HittableObject>(Include::Inactive));
        EXPECT_FALSE(model->componentBelow<Equipment>(Include::Inactive));
        return model->componentsBelow<Renderer>(Include::Inactive).size();
    };
    const int bare = parts(kPoliceman);
    EXPECT_GE(parts(kRioter), bare + 3);
    session.frame();
    // Going back gives the first count again, so nothing of the rioter has stayed on the shared
    // body.
    EXPECT_EQ(parts(kPoliceman), bare);
    EXPECT_EQ(parts(kDoorman), parts(kTramp) + 2) << "a door and a cap";
}

/// Also the floors that come again.
TEST_F(LoadingPanelsTest, eachFloorOfTheTowerIntroducesSomebodyWhoComes) {
    constexpr int kFloors = 45;
    game->SetMissiontype(MissionType::Extreme);
    for (int floor = 1; floor <= kFloors; ++floor) {
        // The record is chosen from the game's state and not from an argument, so the floor has to
        // be set before it is asked for.
        game->state.curBattleIDSelect = floor;
        const auto battle = game->GetConfigByID(floor);
        if (battle->bossID != 0) continue;  // he has a card
        const auto row = LoadInBattle::GetConfigBeforeLoadingRecord();
        ASSERT_TRUE(row);
        const auto comers = ConfigManager::instance().GetConfigMission(0)->GetAllRovivuId(battle->missionID);
        EXPECT_TRUE(comers.contains(row->RovivuID)) << floor;
    }
}

/// The zombie is chosen while the old screen still fades: its camera must not draw over that.
TEST_F(LoadingPanelsTest, nothingIsDrawnBeforeTheScreenOpens) {
    const Handle<SceneObject> closed = create("Closed");
    closed->setActive(false);
    // The parent is inactive, as on a screen that has not opened yet, but the zombie is chosen all
    // the same.
    world().copy(load<SceneObject>("UI/Loading/Panels"), closed)->component<NewLoading>()->LoadInBattle();
    // A camera with a picture draws into that picture; one without would draw on the screen.
    for (const Handle<Camera>& camera : world().all<Camera>()) EXPECT_TRUE(camera->picture);
}

TEST_F(LoadingPanelsTest, ownedGunsGiveWayToOthers) {
    const LoadOutBattle& out = *panels->loadOutBattle;
    const auto& guns = ConfigManager::instance().configItem()->records;
    // There must be other guns left to suggest once the first one is owned.
    ASSERT_GT(guns.size(), 2);
    std::string names = "id\tVal\n";
    // Gives each gun its picture name as its text, so the label shows which gun was chosen
    // whatever the real texts say.
    for (const auto& gun : guns) names += std::to_string(gun->idName) + "\t" + gun->picName + "\n";
    const auto texts = Shared<ConfigResourceString>::make();
    texts->LoadFromString(names);
    ConfigManager::instance().Store("ConfigResourceString", Hold(texts));
    const std::string first = guns.first()->picName;
    game->userData.Inventory().clear();
    Tip(int(LoadOutBattleType::Gun), first);
    const std::string shown = out.gunName->text();
    EXPECT_FALSE(shown.empty());
    game->userData.Inventory().set(guns.first()->idItem, 1);
    Tip(int(LoadOutBattleType::Gun), first);
    EXPECT_NE(out.gunName->text(), shown);
    // The force flag outweighs ownership: the owned gun is shown again.
    Tip(int(LoadOutBattleType::Gun), first, 1);
    EXPECT_EQ(out.gunName->text(), shown);
    Tip(int(LoadOutBattleType::Gun), "no such gun");
    EXPECT_NE(out.gunName->text(), shown);  // one of the random suggestions has taken its place
}

TEST_F(LoadingPanelsTest, eachKindOfHintHasItsPicture) {
    const auto shown = [&](LoadOutBattleType kind) {
        Tip(int(kind), "");
        std::string names;
        // Joins the names of all active objects, so a comparison with one name also proves that no
        // second picture is on.
        for (const LoadOutTypeGameobject& one : panels->loadOutBattle->loadOutTypeGameobjects)
            if (one.gameobject->isActive()) names += one.gameobject->name();
        return names;
    };
    EXPECT_EQ(shown(LoadOutBattleType::ShowBank), "Bank");
    EXPECT_EQ(shown(LoadOutBattleType::Control), "Control");
    EXPECT_EQ(shown(LoadOutBattleType::Rada), "Note") << "the first one stands for those without";
}

TEST_F(LoadingPanelsTest, tipsThatCannotBeShownEndTheSearch) {
    // Leaves no row that the panel could show. The call must still return, with the panel active,
    // instead of looking on without end.
    for (const auto& row : after->records) row->LoadOutBattleType = int(LoadOutBattleType::Card);
    panels->LoadOutBattle();
    EXPECT_TRUE(panels->loadOutBattle->object().isActive());
}

}  // namespace
}  // namespace QProject
