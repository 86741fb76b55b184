/*
 * Plays the cutscenes of two battles, one driven by a sequence and one by a script, and checks
 * that the battle afterwards is as it was. Play begins a battle, notes where the camera is and
 * starts the scene. The tests then let it end, click it away or skip it, and finish by comparing
 * player, camera, gun and combo display with their state before. The list of scenes already seen
 * is checked as well.
 */
#include "battle/hud/feedback/Combo.h"
#include "battle/scene/CutSceneManager.h"
#include "battle/scene/cutscenes/CutSceneAction.h"
#include "battle/scene/cutscenes/CutSceneV1.h"
#include "battle/weapons/GunController.h"
#include "data/UserData.h"
#include "engine/drawing/Camera.h"
#include "engine/input/Input.h"
#include "engine/input/RawInput.h"
#include "engine/object/World.h"
#include "engine/sound/SoundSource.h"
#include "engine/ui/Label.h"
#include "tests/happenings/SceneBattle.h"

namespace QProject {

class CutScenes : public SceneBattle {
protected:
    static constexpr int kWithSequence = 3, kScripted = 9;  // battles

    void Play(int battle) {
        Begin(battle);
        EXPECT_FALSE(CutSceneManager::isPlayingCutScene());
        // Has to be read before the scene starts, because the scene moves the camera.
        eye = Eye().position();
        CutSceneManager::ForcePlayCutScene();
        // A failed ASSERT leaves only this function; the calling test would carry on.
        ASSERT_TRUE(CutSceneManager::isPlayingCutScene());
        EXPECT_FALSE(Combo::Instance()->object().isActiveSelf());
    }
    float UntilItEnds() {
        return Until([] { return !CutSceneManager::isPlayingCutScene(); });
    }
    // Right only after a call of Play, which sets the eye position compared here. Wave 0 shows
    // that the battle did not move on meanwhile.
    void ExpectAllAsBefore() {
        EXPECT_EQ(Hero().localScale(), Vector3::one());
        EXPECT_LT(distance(Eye().position(), eye), 0.1f);
        EXPECT_LT(angle(Eye().forward(), Vector3::forward()), 3);
        EXPECT_LT(State().player->gun->object().localPosition().length(), 0.01f);  // it sways
        EXPECT_TRUE(Combo::Instance()->object().isActiveSelf());
        EXPECT_EQ(Battle().GetCurrentWave(), 0);
    }
    static SceneObject& Eye() { return State().player->mainCamera->object(); }
    static SceneObject& Scene() { return world().first<CutSceneManager>()->object(); }
    static const List<int>& Seen() { return QSystem::instance()->userData.CutSceneMapPlayed; }

    Vector3 eye;
};

TEST_F(CutScenes, aSequenceEndsJustBeforeItsEnd) {
    Play(kWithSequence);
    // The player is hidden by a scale of zero, so the scale has to be back at one later.
    EXPECT_EQ(Hero().localScale(), Vector3());
    EXPECT_NEAR(UntilItEnds(), 7.9, 0.05);
    ExpectAllAsBefore();
    // The list holds numbers of scenes, not battles: battle 3 leaves a 6 and battle 9 a 5.
    EXPECT_EQ(Seen(), List<int>{6});
}

TEST_F(CutScenes, aSequenceIsSilentWithoutMusic) {
    Play(kWithSequence);
    QSystem::instance()->userData.SetIsEnableSoundBG(false);
    session.frames(2);
    EXPECT_TRUE(Scene().componentBelow<SoundSource>()->isMuted);
}

TEST_F(CutScenes, aClickSkipsItWithoutAShot) {
    Play(kWithSequence);
    Wait(1);
    const int rounds = State().player->gun->curBullet();
    input().inject({RawInput::Kind::MouseDown});
    input().inject({RawInput::Kind::MouseUp}, 10);
    Wait(0.5f);
    EXPECT_FALSE(CutSceneManager::isPlayingCutScene());
    // The click that skipped the scene must not reach the gun. The second press below proves that
    // the gun does answer outside a scene.
    EXPECT_EQ(State().player->gun->curBullet(), rounds);
    input().inject({RawInput::Kind::MouseDown});
    Wait(0.5f);
    EXPECT_LT(State().player->gun->curBullet(), rounds);
}

TEST_F(CutScenes, aScriptGoesFromStepToStepAndPutsItsPropsBack) {
    Play(kScripted);
    const Handle<CutSceneV1> script = Scene().component<CutSceneV1>();
    const Handle<RovivuCutscene> actor = script->RovivuInCutscene.first();
    const Handle<Label> words = Scene().find("Titles/Overlay/Text")->component<Label>();
    // The first of the 24 letters comes after half a second and the other 23 at 20 a second: 0.5 +
    // 1.15 = 1.65.
    EXPECT_NEAR(Until([&] { return words->text() == "The last train has left."; }), 0.5 + 23 / 20.0, 0.1);
    // Each wait counts from the end of the one before, so 1.65 is taken off to check the moment
    // 2.5 seconds into the scene.
    EXPECT_NEAR(Until([] { return !Scene().find("Pane")->isActive(); }), 2.5 - 1.65, 0.1);
    EXPECT_NEAR(Scene().find("Signal")->localEulerAngles().z, 310, 0.1);
    // It turns by 28.8 degrees at 12 a second, which takes longer than its move, and rests for a second.
    EXPECT_NEAR(Until([&] { return script->CurrentElemt == 1; }), 2.4 + 1 - 2.5, 0.06);
    EXPECT_LT(angle(Eye().rotation(), Scene().find("Look/To")->rotation()), 0.5f);
    EXPECT_LT(UntilItEnds(), 6);
    session.frames(2);
    ExpectAllAsBefore();
    // The handle turns empty once its object is gone, so the actor has been removed and not just
    // hidden.
    EXPECT_FALSE(actor);
    EXPECT_TRUE(Scene().find("Pane")->isActive());
    EXPECT_EQ(Scene().find("Signal")->localEulerAngles().z, 0);
    EXPECT_EQ(Seen(), List<int>{5});
}

class SkippedCutScenes : public CutScenes, public testing::WithParamInterface<int> {};

TEST_P(SkippedCutScenes, leaveNothingBehind) {
    Play(GetParam());
    Wait(1.5f);
    CutSceneManager::SkipCutSceneForTutorial();
    // Longer than the 7.9 seconds the sequence would have lasted, so anything still running would
    // show itself. A scene skipped this way does not count as seen.
    Wait(8);
    ExpectAllAsBefore();
    EXPECT_TRUE(Seen().empty());
}

// The same battles as kWithSequence and kScripted, which are protected and cannot be named out
// here.
INSTANTIATE_TEST_SUITE_P(BothKinds, SkippedCutScenes, testing::Values(3, 9));

}  // namespace QProject
