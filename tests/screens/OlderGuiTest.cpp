/*
 * Drives the older dialog layer through GuiManager's calls and checks what a recording controller
 * was told, whether the middle of the screen can be touched, and whether a screen survives a
 * change of scene. The fixture prepares one controller; tests set flags on it or on the manager,
 * then raise the loading events by hand and run frames where work is delayed. Later tests turn to
 * the filter for damage numbers, the place of health bars and the text of the error dialog.
 */
#include <gtest/gtest.h>

#include "battle/player/PlayerController.h"
#include "core/definitions/DamageType.h"
#include "core/loading/LoadingManager.h"
#include "core/system/SystemState.h"
#include "engine/drawing/Camera.h"
#include "engine/object/Describe.h"
#include "engine/ui/Canvases.h"
#include "engine/ui/Label.h"
#include "tests/data/PlayerTest.h"
#include "ui/dialogs/DialogErrorController.h"
#include "ui/dialogs/GuiController.h"
#include "ui/dialogs/GuiManager.h"
#include "ui/dialogs/IShowDmgTarget.h"

namespace {

using namespace QProject;

/// Shows the error dialog, and notes what is asked of it.
class WitnessController : public GuiController {
public:
    // A transcript of calls in the order they were entered. Entries end with a space and carry the
    // number of parameters, so Show with one value leaves "show1 ".
    std::string told;
    Handle<SceneObject> Init() override {
        told += "init ";
        return GuiController::Init();
    }
    void Show(const Parameters& parameters) override {
        told += "show" + std::to_string(parameters->size()) + " ";
        GuiController::Show(parameters);
    }
    void Hide(const Parameters& parameters) override {
        told += "hide" + std::to_string(parameters->size()) + " ";
        GuiController::Hide(parameters);
    }
};
DESCRIBE(WitnessController, GuiController) {}

// Stands in for something wounded: its shares of health are 0.4 now and 0.8 before the last hit.
class WoundedTarget : public Component, public IShowDmgTarget {
public:
    // Stays false in these tests, so the bar figures below are those of a target that is not big.
    bool isBig = false;
    double total = 100, now = 40, old = 80;
    bool BigTarget() const override { return isBig; }
    double TotalHP() const override { return total; }
    double CurTotalHP() const override { return now; }
    double OldCurTotalHP() const override { return old; }
    // The target is its own anchor, so moving the object moves the origin that the position calls
    // report.
    Handle<SceneObject> ShowDmgTrans() const override { return object(); }
    float ScaleRate() const override { return 1; }
};
DESCRIBE(WoundedTarget, Component) {}

class OlderGui : public PlayerTest {
protected:
    OlderGui() : gui(GuiManager::Instance()) {
        // The prefab's name is set before the first Show, because Init runs then and not when the
        // component is added.
        controller = create("Witness")->add<WitnessController>();
        controller->PrefabName = "DialogError";
    }

    void LoadScene(SceneID scene) {
        // The scene is set before the events, so whoever hears them already finds the new one in
        // the state. No frame passes between start and end.
        system->state.curSceneID = scene;
        LoadingManager::LoadingSceneStart().raise();
        LoadingManager::LoadingSceneEnd().raise();
    }

    /// What can be touched in the middle of the screen.
    static bool IsTouchable() { return bool(canvases().widgetAt(canvases().toScreen({}))); }

    Handle<GuiManager> gui;
    Handle<WitnessController> controller;
};

TEST_F(OlderGui, makesAScreenOnceAndHidesItOutOfSight) {
    int shown = 0;
    // Each show adds one and each hide takes one away, so show, hide, show ends at 1.
    controller->OnShowUI.add([&](bool isShown) { shown += isShown ? 1 : -1; });
    GuiManager::Toggle(controller);  // neither shown nor hidden before
    EXPECT_EQ(controller->told, "");
    GuiManager::Show(controller, With(1));
    EXPECT_TRUE(IsTouchable());
    // Hiding leaves the object active and only puts it out of reach, which lets the next Toggle
    // bring it back without a second Init.
    GuiManager::Toggle(controller);
    EXPECT_TRUE(controller->guiObject->isActive());
    EXPECT_FALSE(IsTouchable());
    GuiManager::Toggle(controller);
    EXPECT_TRUE(IsTouchable());
    EXPECT_EQ(controller->told, "init show1 hide0 show0 ");
    EXPECT_EQ(shown, 1);
}

TEST_F(OlderGui, turnsTheBattleControlsAway) {
    // As the main screen, the controller is told of a hide without parameters as well as of the
    // one carrying two.
    gui->mainUIController = controller;
    GuiManager::Show(controller);
    GuiManager::Hide(controller, With(1, 2));
    EXPECT_EQ(controller->told, "init show0 hide0 hide2 ");
    // The scale stays at one although nothing can be touched, so this screen is not hidden by
    // shrinking it.
    EXPECT_EQ(controller->guiObject->localScale(), Vector3::one());
    EXPECT_FALSE(IsTouchable());
    GuiManager::Show(controller);
    EXPECT_TRUE(IsTouchable());
}

TEST_F(OlderGui, endsScreensWithTheirScenes) {
    struct Case {
        bool onLoad, toMap, inMap;
        SceneID scene;
        bool ends;
    };
    // The rows share one controller. Row 1 ends its screen, so row 2 must make another; row 2
    // keeps it, so row 3 shows one that is already up.
    for (const Case& c :
         {Case{false, true, false, SceneID::Map, true}, Case{false, true, false, SceneID::Hospital, false},
          Case{true, false, false, SceneID::Hospital, true}, Case{false, false, true, SceneID::Map, true},
          Case{false, false, true, SceneID::Hospital, false}}) {
        // All three flags are written for each row, so none is left over from the row before.
        controller->autoDestroyOnLoad = c.onLoad;
        controller->autoDeactiveOnLoadMap = c.toMap;
        controller->autoDeactiveOnLoadMapEnd = c.inMap;
        GuiManager::Show(controller);
        LoadScene(c.scene);
        EXPECT_EQ(!controller->guiObject, c.ends);
    }
    // The controller outlives its screens and can be shown again after all these loads.
    GuiManager::Show(controller);
    EXPECT_TRUE(controller->guiObject);
}

TEST_F(OlderGui, reopensScreensOneByOneOnTheMap) {
    // Both requests wait for the map; loading the hospital leaves them as they are.
    gui->autoShowQ = gui->autoShowMonkeyEvent = true;
    LoadScene(SceneID::Hospital);
    EXPECT_TRUE(gui->autoShowQ);
    LoadScene(SceneID::Map);
    // One load of the map takes up a single request: the first is now delayed, the second still
    // waits for another load.
    EXPECT_TRUE(gui->delayShowQ && gui->autoShowMonkeyEvent);
    // The delay holds for five frames and is over on the sixth.
    session.frames(5);
    EXPECT_TRUE(gui->delayShowQ);
    session.frame();
    EXPECT_FALSE(gui->delayShowQ);
    // Something is still pending because the second request has not had its turn. The next load of
    // the map and six more frames use it up.
    EXPECT_TRUE(GuiManager::HasPendingPopup());
    LoadScene(SceneID::Map);
    session.frames(6);
    EXPECT_FALSE(GuiManager::HasPendingPopup());
}

TEST_F(OlderGui, showsTheNumbersThatThePlayerWants) {
    struct Case {
        int setting;
        double damage;
        DamageType type;
        bool toxic, recover, isShown;
    };
    const auto isShown = [&](const Case& c) {
        // The setting is read from the user data, so it has to be written before the question is
        // asked.
        system->userData.showDamageType = c.setting;
        return GuiManager::IsDamageShown(c.damage, c.type, c.toxic, c.recover);
    };
    constexpr auto kNormal = DamageType::Normal, kCritical = DamageType::Critical;
    // Setting 2 shows a plain hit of 1, but no damage of 0, even if critical. Setting 0 hides a
    // plain hit of 9 and shows it when critical, toxic or healing. Settings 1 and 7 hide even a
    // critical 9.
    for (const Case& c :
         {Case{2, 1, kNormal, false, false, true}, Case{2, 0, kCritical, false, false, false},
          Case{1, 9, kCritical, true, true, false}, Case{0, 9, kNormal, false, false, false},
          Case{0, 9, kCritical, false, false, true}, Case{0, 9, kNormal, true, false, true},
          Case{0, 9, kNormal, false, true, true}, Case{7, 9, kCritical, false, false, false}}) {
        EXPECT_EQ(isShown(c), c.isShown) << c.setting << " " << c.damage;
    }
}

TEST_F(OlderGui, findsPlacesOverTargets) {
    const Handle<SceneObject> body = create("Player");
    body->setActive(false);
    const Handle<PlayerController> player = body->add<PlayerController>();
    const Handle<Camera> eye = create("Eye")->add<Camera>();
    // The position calls take no camera, so the test supplies one through the player in the system
    // state.
    player->mainCamera = eye;
    system->state.player = player;
    const Handle<WoundedTarget> target = create("Zombie")->add<WoundedTarget>();
    Vector3 origin;
    float offset = 0;

    // Ten units straight ahead of the eye is the middle of the screen, hence a zero position,
    // while origin receives the place in the world.
    target->object().setPosition({0, 0, 10});
    EXPECT_EQ(gui->GetHPUIPosition(target, origin), Vector3());
    EXPECT_EQ(origin, (Vector3{0, 0, 10}));
    const Vector3 onBar = gui->GetHPUIPosRatio(target, offset);  // between 80 and 40 of 100
    // Halfway between the shares 0.8 and 0.4 is 0.6, which is 0.1 past the middle of the bar. With
    // a width of 0.095 * 540 = 51.3 the offset is 5.13.
    EXPECT_FLOAT_EQ(offset, 0.095f * 540 * 0.1f);
    EXPECT_FLOAT_EQ(onBar.x, offset);
    EXPECT_FLOAT_EQ(onBar.y, 0.15f * 540);

    // A share of a zero total cannot be computed, so the offset stays at 5.13.
    target->total = 0;  // the last shares count
    gui->GetHPUIPosRatio(target, offset);
    EXPECT_FLOAT_EQ(offset, 0.095f * 540 * 0.1f);

    // Behind the eye there is no place on the screen, and -1000 on each axis says so. The origin
    // is still filled in.
    target->object().setPosition({0, 0, -10});
    EXPECT_EQ(gui->GetHPUIPosition(target, origin), (Vector3{-1000, -1000, -1000}));
    EXPECT_EQ(origin, (Vector3{0, 0, -10}));
    // No target gives the same far-off place and sets origin back to zero, so the -10 from the
    // call before does not linger.
    EXPECT_EQ(gui->GetHPUIPosition(nullptr, origin), (Vector3{-1000, -1000, -1000}));
    EXPECT_EQ(origin, Vector3());
}

TEST_F(OlderGui, tellsOfErrors) {
    // This is the dialog already in the world, not the fixture's recording controller.
    const Handle<DialogErrorController> dialog = world().first<DialogErrorController>();
    GuiManager::Show(dialog, With(std::string("Sorry"), std::string("No ammunition")));
    // The labels come in the order of the parameters: title first, then message.
    const auto labels = dialog->guiObject->componentsBelow<Label>();
    EXPECT_EQ(labels[0]->text(), "Sorry");
    EXPECT_EQ(labels[1]->text(), "No ammunition");
}

}  // namespace
