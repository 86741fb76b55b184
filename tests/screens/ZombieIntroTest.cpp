/*
 * Shows the preview of a battle's zombies and checks which entries it lists, in which order, and
 * how its texts, buttons, notes and model behave. The fixture fills small tables before it copies
 * the screen, so the expected texts can be read off its rows. Each showing needs some frames
 * before its text is there, and more before a touch may close it. The last test leaves that screen
 * aside and looks at the pictures of models and their stands.
 */
#include <gtest/gtest.h>

#include "battle/hud/gauges/PreviewNote.h"
#include "config/missions/ConfigBattle.h"
#include "config/zombies/ConfigEquipment.h"
#include "config/zombies/ConfigRovivuPreview.h"
#include "core/definitions/GameState.h"
#include "engine/assets/Assets.h"
#include "engine/ui/Label.h"
#include "tests/data/PlayerTest.h"
#include "tests/ui/Widgets.h"
#include "ui/widgets/preview/ModelPicture.h"
#include "ui/widgets/preview/UiRovivu3D.h"

namespace {

using namespace QProject;

/// The shipped screen before a battle that exists.
class ZombieIntro : public PlayerTest {
protected:
    Handle<UiRovivu3D> screen;

    ZombieIntro() {
        BattleConfig battle;
        battle.battleInfoID = 1;
        Fill(ConfigManager::instance().configTowerMode(), {battle});
        system->SetMissiontype(MissionType::Extreme);
        // The second number is the kind by which a zombie finds its row. Kind 99 has none here,
        // which the tests of unknown zombies rely on.
        Fill(ConfigManager::instance().configRovivuPreview(),
             {{4, 17, "Guard", 0, "Slow", "0:Bites", "Head"},
              {2, 37, "Runner", 1, "Quick", "", ""},
              {18, 0, "Hat", 3, "", "1:Loose|1:Thin", "Head|Body"},
              {19, 0, "Steel", 3, "", "0:Hard", "Head"},
              {-1, 0, "Beacon", 3, "Keep it standing", "", ""}});
        screen = world().copy(load<SceneObject>("Prefab/UI/UiRovivu3D"))->component<UiRovivu3D>();
        session.frame();
    }

    // The first two zeros stand for no hat and no shield.
    static PreviewZBInfo Zombie(int id, std::uint16_t kind) { return {id, 0, 0, 0, kind}; }
    List<int> Order() const {
        List<int> kinds;
        for (const PreviewZBInfo& entry : screen->listIFZB) kinds.add(entry.rovivuType);
        return kinds;
    }
    // These buttons are hidden by a scale of 0 and not by being inactive, so asking whether they
    // are active would say nothing.
    bool IsShown(const Handle<SceneObject>& button) const { return button->localScale().x > 0; }
    // Touches the button's place on the screen instead of calling its handler, so that the way of
    // the input is tested along with it.
    void Tap(const Handle<SceneObject>& button) {
        tapAt(session, canvases().toScreen({button->position().x, button->position().y}));
    }
};

TEST_F(ZombieIntro, showsEachEntryOnceAndBeaconsFirst) {
    // The last zombie is unknown to the table, and two are of one kind.
    screen->Show({Zombie(1701, 17), Zombie(3701, 37), Zombie(1702, 17), PreviewZBInfo(5), Zombie(900, 99)});
    // The beacon leads although it was given fourth, the runner comes before both guards, and the
    // unknown kind is dropped. The guards both stay, as their ids differ.
    EXPECT_EQ(Order(), (List<int>{PreviewZBInfo::BEACON_TYPE, 37, 17, 17}));
    EXPECT_TRUE(UiRovivu3D::isOpenIntroNewRovivu());
}

TEST_F(ZombieIntro, isPagedAndClosedByTouches) {
    screen->Show({Zombie(3701, 37), Zombie(1701, 17)});
    session.frames(10);
    EXPECT_EQ(screen->nameZB->text(), "RUNNER");
    EXPECT_EQ(screen->info->text(), "Quick");
    EXPECT_EQ(screen->species->text(), "BEAST");
    EXPECT_FALSE(IsShown(screen->goBack));
    EXPECT_TRUE(IsShown(screen->goNext));

    Tap(screen->goNext);
    Tap(screen->goBack);  // before the text of the second came
    // These frames are long enough for the text of the second zombie to arrive late. It must not
    // replace that of the first, to which the player has returned.
    session.frames(20);
    EXPECT_EQ(screen->info->text(), "Quick");
    screen->NextZB();
    screen->NextZB();  // nothing comes after the last
    EXPECT_EQ(screen->indexShow, 1);
    EXPECT_FALSE(IsShown(screen->goNext));

    screen->OnClick();  // too early
    EXPECT_TRUE(screen->object().isActive());
    // The click before this was ignored. Once the label invites a touch, the same call closes the
    // screen and clears the flag that it is open.
    session.frames(40);
    EXPECT_EQ(screen->lbTouchToReady->text(), "TOUCH TO CONTINUE");
    screen->OnClick();
    EXPECT_FALSE(screen->object().isActive());
    EXPECT_FALSE(UiRovivu3D::isOpenIntroNewRovivu());

    screen->Show({Zombie(1701, 17)});  // the same screen again
    session.frames(10);
    // Nothing of the showing before may remain: neither its text nor its place at the second
    // entry.
    EXPECT_EQ(screen->info->text(), "Slow");
    EXPECT_FALSE(IsShown(screen->goNext));
}

TEST_F(ZombieIntro, isLeftOutWhenThereIsNothingToTell) {
    screen->Show({Zombie(900, 99)});
    EXPECT_FALSE(screen->object().isActive());
    screen->Show({});
    EXPECT_FALSE(screen->object().isActive());
    // The zombie after this is a known one, so the type of the mission alone can be what keeps the
    // screen shut.
    system->SetMissiontype(MissionType::Sniper);
    screen->Show({Zombie(1701, 17)});
    EXPECT_FALSE(screen->object().isActive());
}

TEST_F(ZombieIntro, notesTellOfProtectionFirst) {
    EquipmentItem steelHat, hat, shield;
    steelHat.EquipmentId = 1;
    steelHat.IsImmortal = true;
    hat.EquipmentId = 2;
    shield.EquipmentId = 3;
    Fill(ConfigManager::instance().configEquipment(), {steelHat, hat, shield});
    struct Case {
        int hat, shield, notes;
    };
    // Of the zombie's own notes only those count whose places are still free.
    for (const auto& [hat, shield, notes] : {Case{0, 0, 1}, {2, 0, 1}, {1, 3, 2}, {2, 3, 2}}) {
        screen->Show({PreviewZBInfo(1701, hat, shield, 0, 17)});
        session.frames(10);
        // A hat leaves the count at 1, because its note and the guard's own both belong to the
        // head and the guard's gives way. With a shield as well there are 2.
        EXPECT_EQ(screen->btnRot->componentsBelow<PreviewNote>().size(), notes) << hat << " " << shield;
        session.frames(30);
        // Closes the screen after the wait that a click needs, so the next case starts with a new
        // showing.
        screen->OnClick();
    }
    screen->Show({Zombie(3701, 37)});
    session.frames(10);
    // The runner's row has no notes, so a count above 0 would mean that those of the guard had
    // been left behind.
    EXPECT_EQ(screen->btnRot->componentsBelow<PreviewNote>().size(), 0);
}

TEST_F(ZombieIntro, aFingerTurnsTheModel) {
    screen->Show({Zombie(1701, 17)});
    session.frames(10);
    const auto angle = [&] {
        return screen->goShowZB->child(0)->component<IPreviewer>()->Model()->localEulerAngles().y;
    };
    EXPECT_FLOAT_EQ(angle(), 180);
    screen->OnDrag({10, 300});
    // Half a degree for each unit across, against the direction of the drag: 180 - 10 x 0.5 = 175.
    // The 300 in the other direction must not count.
    EXPECT_FLOAT_EQ(angle(), 175);
}

TEST_F(ZombieIntro, picturesKeepTheirRoomsApart) {
    const Handle<Canvas> canvas = makeScreen();
    const Handle<ModelPicture> first = makeWidget<ModelPicture>("First", *canvas, {300, 300});
    const Handle<ModelPicture> second = makeWidget<ModelPicture>("Second", *canvas, {300, 300});
    first->Show(load<SceneObject>("Prefabs/Walker"));
    EXPECT_EQ(first->Stand()->childCount(), 1);
    // Each picture has a stand of its own in the world. Were they close together, the model of one
    // could appear in the picture of the other.
    EXPECT_GT(distance(first->Stand()->position(), second->Stand()->position()), 50);
    const Handle<SceneObject> stand = first->Stand();
    first->object().setActive(false);
    // The stand shares the fate of its picture: it is hidden along with it, and once the picture
    // is destroyed the handle kept here turns false.
    EXPECT_FALSE(stand->isActive());
    destroy(Handle<SceneObject>(first->object()));
    EXPECT_FALSE(stand);
}

}  // namespace
