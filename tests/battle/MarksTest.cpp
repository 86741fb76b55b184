/*
 * Checks what is drawn around a battle: the crosshair's parts, the camera's blows and shakes,
 * flying damage numbers and the slow motion at the end. Each test creates or copies just the
 * objects it needs, starts an effect, lets frames pass and looks both during the effect and after
 * it. Much of it is about endings: a shake must restore the camera, a number must vanish, and the
 * clock must return to normal speed even if its effect is cut short. The shared system state tells
 * the effects that the battle is over.
 */
#include "battle/hud/aim/TargetPanel.h"
#include "battle/hud/feedback/MainUIEndMissionAnimation.h"
#include "battle/hud/feedback/ShowDamage.h"
#include "battle/hud/feedback/ShowDamageController.h"
#include "battle/player/CameraAnim.h"
#include "battle/player/CameraController.h"
#include "core/definitions/DamageType.h"
#include "core/system/SystemState.h"
#include "engine/animation/Animator.h"
#include "engine/assets/Assets.h"
#include "engine/time/Clock.h"
#include "engine/ui/Box.h"
#include "engine/ui/Label.h"
#include "flow/battle/PauseGameUI.h"
#include "tests/battle/BattleTest.h"
#include "zombies/RovivuTypes.h"

namespace QProject {

namespace {

/// What stands around a battle: crosshair, numbers, camera, the end.
class MarksTest : public PlayerTest {
protected:
    // Turns seconds into whole frames at 60 a second and drops any fraction, so 0.5 runs 30
    // frames.
    void Seconds(float time) { session.frames(int(time * 60)); }
};

TEST_F(MarksTest, eachGunShowsItsOwnCrosshair) {
    const Handle<SceneObject> object = world().copy(load<SceneObject>("Prefab/UI/Battle/Crosshair"));
    const Handle<TargetPanel> panel = object->component<TargetPanel>();
    auto gun = Shared<UpgradeWeaponRecord>::make();
    gun->upLocalY = 16;
    gun->upRightLocalY = 12;
    // Joins the names of the active direct children in their order, each followed by a space. The
    // expected strings therefore depend on the prefab's child order and end with a space.
    const auto shown = [&] {
        std::string parts;
        for (const Handle<SceneObject>& part : object->children()) {
            if (part->isActive()) parts += part->name() + " ";
        }
        return parts;
    };
    const struct {
        eTypeTarget type;
        const char* parts;
    } cases[] = {{eTypeTarget::FiveUp, "Center Up Right Down Left "},
                 {eTypeTarget::FourUpRight, "UpRight DownRight UpLeft DownLeft "},
                 {eTypeTarget::Crosshair, "Center "},
                 {eTypeTarget(9), ""}};
    // One panel serves all cases in turn, so each change must also hide the parts of the type
    // before. The value 9 is no type listed here and must leave nothing visible.
    for (const auto& one : cases) {
        gun->typeTarget = one.type;
        panel->SetTypeTarget(gun, false, {});
        // The parts are compared 36 frames after the change, not at once.
        Seconds(0.6f);
        EXPECT_EQ(shown(), one.parts);
    }
    gun->idItem = 21;
    panel->SetTypeTarget(gun, true, eTypeTarget::Nine);
    // The spread is added to the heights from the record: Up stands at 16 + 10 = 26, and DownLeft,
    // mirrored downwards, at -(12 + 10) = -22.
    panel->UpdateAccuracy(10);
    EXPECT_EQ(panel->Up->box()->anchoredPosition(), Vector2(0, 26));
    EXPECT_EQ(panel->DownLeft->box()->anchoredPosition(), Vector2(-80, -22));
}

TEST_F(MarksTest, onlyAnotherBlowInterruptsOne) {
    const Handle<SceneObject> rig = create("Rig");
    create("Cam_Hand_0001", rig);
    const Handle<Animator> animator = rig->add<Animator>();
    animator->setController(load<AnimatorController>("Animations/Camera/Camera"));
    const Handle<CameraAnim> view = rig->add<CameraAnim>();
    session.frames(2);
    EXPECT_FALSE(view->IsPlayingAnim());

    view->PlayCamAnim(CameraAnim::PosCamAnim::Left);
    Seconds(0.1f);
    // Neither this soft stop nor the gun's own animation may cut off a blow that is playing.
    view->Stop(false);
    view->PlayGunAnim("AnimCamShotStart", 0);
    session.frames(2);
    EXPECT_TRUE(view->IsPlayingAnim("Left"));
    // A second blow does replace the first, without waiting for its end.
    view->PlayCamAnim(CameraAnim::PosCamAnim::Right);
    session.frames(2);
    EXPECT_TRUE(view->IsPlayingAnim("Right"));
    Seconds(1);
    EXPECT_FALSE(view->IsPlayingAnim());
    // The same gun animation that was refused during the blow plays now that nothing else is
    // running.
    view->PlayGunAnim("AnimCamShotStart", 0);
    session.frames(2);
    EXPECT_TRUE(view->IsPlayingAnim("AnimCamShotStart"));
}

TEST_F(MarksTest, aShakeLeavesTheViewWhereItWas) {
    const Handle<Camera> camera = create("Camera")->add<Camera>();
    // A resting place away from the origin shows whether the shake returns the camera to where it
    // was or merely to zero.
    camera->object().setLocalPosition({1, 2, 3});
    CameraController controller(camera);
    controller.StartShakeCameraV2(
        {.position = {1, 1, 0}, .rotation = {0, 0, 10}, .frequency = 7, .duration = 0.3f});
    // A tenth of a second lies inside the shake's 0.3 seconds; the next wait ends well after it.
    // The rest pose is compared exactly, so no remainder of the shake may stay.
    Seconds(0.1f);
    EXPECT_NE(camera->object().localPosition(), Vector3(1, 2, 3));
    Seconds(0.5f);
    EXPECT_EQ(camera->object().localPosition(), Vector3(1, 2, 3));
    EXPECT_EQ(camera->object().localRotation(), Quaternion::identity());

    // With 1 as the last argument a single call reaches the full shift, both in field of view and
    // in position.
    controller.UpdateFovShift(5, 20, {1, 2, 5}, 1);
    EXPECT_EQ(camera->fieldOfView, 20);
    EXPECT_EQ(camera->object().localPosition(), Vector3(1, 2, 5));
}

TEST_F(MarksTest, numbersTellTheKindOfAHit) {
    const struct {
        double damage;
        DamageType type;
        bool toxic, recover, isMain;
        const char* text;
        float scale;
    } cases[] = {{100, DamageType::Normal, false, false, true, "100", 0.8f},
                 {100, DamageType::CritHeadshot, false, false, true, "150", 1.25f},
                 {100, DamageType::Zeus, false, false, true, "100", 0.8f},
                 {100, DamageType::Critical, false, false, false, "100", 0.7f},
                 {100, DamageType::Normal, true, true, true, "+100", 0.8f}};
    for (const auto& one : cases) {
        ShowDamageController::ShowDamage(one.damage, one.type, {0, 0, 5}, one.toxic, one.recover, nullptr,
                                         one.isMain);
        const Handle<ShowDamage> number = world().first<ShowDamage>();
        ASSERT_TRUE(number);
        EXPECT_EQ(number->text->text(), one.text);
        Seconds(0.3f);
        EXPECT_NEAR(number->object().localScale().x, one.scale, 0.1f);
        // The number must be gone before the next case, because world().first would otherwise find
        // the old one.
        Seconds(1.2f);
        EXPECT_FALSE(world().first<ShowDamage>());
    }
    ShowDamageController::ShowDamage(1, DamageType::Normal, {0, 0, 5}, false, false, nullptr, true);
    // Raising the pause event removes the number at once; no frame runs in between.
    PauseGameUI::OnShowUI().raise(true);
    EXPECT_FALSE(world().first<ShowDamage>());
    system->state.isGameEnded = true;
    // Once the game has ended, no number is created in the first place.
    ShowDamageController::ShowDamage(1, DamageType::Normal, {}, false, false, nullptr, true);
    EXPECT_FALSE(world().first<ShowDamage>());
}

TEST_F(MarksTest, aNumberCanFlyToAWidget) {
    const Handle<SceneObject> widget = create("Counter");
    widget->setPosition({600, 300, 0});
    const auto fly = [&] {
        ShowDamageController::ShowDamage(5, DamageType::Normal, {0, 0, 5}, false, false, nullptr, true);
        const Handle<ShowDamage> number = world().first<ShowDamage>();
        // Starts the number again with a widget as its goal, replacing what ShowDamage had set up.
        number->Init("5", DamageType::Normal, {}, nullptr, {0, 0, 5}, 0, widget);
        return number;
    };
    const Handle<SceneObject> number = fly()->object();
    const float whole = distance(number->position(), widget->position());
    // After half a second the number has covered more than half the way but has not arrived. By
    // 0.7 seconds it has ended its flight and is gone.
    Seconds(0.5f);
    EXPECT_LT(distance(number->position(), widget->position()), whole / 2);
    EXPECT_GT(distance(number->position(), widget->position()), 1);
    Seconds(0.2f);
    EXPECT_FALSE(world().first<ShowDamage>());
    fly();
    // The end of the battle removes a number in mid-flight within one frame.
    system->state.endBattle = true;
    session.frame();
    EXPECT_FALSE(world().first<ShowDamage>());
}

TEST_F(MarksTest, nobodyWaitsForASlowMotionThatIsGone) {
    const Handle<MainUIEndMissionAnimation> end = world()
                                                      .copy(load<SceneObject>("Prefab/UI/Battle/EndMission"))
                                                      ->component<MainUIEndMissionAnimation>();
    system->state.isWin = true;
    // The first run is left undisturbed: slow at 2 seconds, game ended with its text shown by 4,
    // and the flag released by 5.7.
    end->SlowMotionEndMission();
    Seconds(2);
    EXPECT_EQ(clock().timeScale(), 0.25f);
    EXPECT_FALSE(system->state.isGameEnded);
    Seconds(2);
    EXPECT_TRUE(system->state.isGameEnded);
    EXPECT_TRUE(end->txt_EndMissionText->object().isActive());
    EXPECT_TRUE(end->isEndSlowMotion);
    Seconds(1.7f);
    EXPECT_FALSE(end->isEndSlowMotion);

    end->SlowMotionEndMission();
    Seconds(1);
    // Clearing the flag from outside abandons the slow motion. The clock must still come back to
    // 1, or the whole game would go on at a quarter of its speed.
    end->isEndSlowMotion = false;  // the battle goes on without it
    Seconds(5);
    EXPECT_EQ(clock().timeScale(), 1);

    end->SlowMotionEndMission();
    Seconds(1);
    // Destroying the object takes away whatever would have finished the sequence, so the time
    // scale has to be restored as part of its going.
    destroy(end->object());
    session.frames(2);
    EXPECT_EQ(clock().timeScale(), 1);
}

}  // namespace

}  // namespace QProject
