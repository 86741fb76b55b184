/*
 * Checks which sounds play, how many at once, and what silences them. The fixture makes a game
 * system with both sound switches on and a small table of effects, and Playing lists the sources
 * that are heard at the moment. SoundManager is called through static functions, which go by the
 * user's switches, the scene, the mission type and whether the game has ended. Sounds last for
 * frames after they begin, so the counts build up within a test unless something stops them.
 */
#include <gtest/gtest.h>

#include "battle/scene/objects/EffectType.h"
#include "config/ConfigManager.h"
#include "config/TableClass.h"
#include "config/effects/ConfigSkillSpAb.h"
#include "core/definitions/EffectID.h"
#include "core/definitions/RovivuModel.h"
#include "core/sound/SoundManager.h"
#include "core/system/QSystem.h"
#include "core/system/SystemState.h"
#include "data/UserData.h"
#include "engine/assets/Assets.h"
#include "engine/object/Describe.h"
#include "engine/object/World.h"
#include "engine/session/Session.h"
#include "engine/sound/SoundSource.h"
#include "tests/core/GameSystem.h"
#include "zombies/RovivuBase.h"

namespace QProject {

// A zombie with just what the base demands. Its own type plays no part in the step sounds here, as
// the tests name the model when they call RovivuBeginMove.
class Walker : public RovivuBase {
public:
    RovivuModel ROVIVU_TYPE() const override { return RovivuModel::Homeless; }
    void CacheStateManager() override {}
};
DESCRIBE(Walker, Component) {}

namespace {

/// The game system with a few sounds.
class SoundManagerTest : public testing::Test {
protected:
    static constexpr int kSecond = 60;  ///< in frames

    Session session;
    // Declared after the session, because the system is created in that session's world.
    QSystem& game = Make();

    static QSystem& Make() {
        const Handle<QSystem> system = MakeGameSystem();
        // Both switches are set on, so silence in a test comes from what that test does.
        system->userData.SetIsEnableSoundBG(true);
        system->userData.SetIsEnableSoundEffect(true);

        auto table = Shared<ConfigEff>::make();
        // Alarm, Wind and GiantRoar sit in rows of their own, which lets the music test tell by
        // the clip which row was chosen. Step1 is there twice, under two ids.
        table->LoadFromString(
            "id\ttype\tpath\tdes\tnum\n"
            "33\tsound\tSounds/Heartbeat\t\t1\n"
            "98\tsound\tSounds/BulletWall\t\t1\n"
            "99\tsound\tSounds/Step1\t\t1\n"
            "604\tsound\tSounds/Wind\t\t1\n"
            "605\tsound\tSounds/Alarm\t\t1\n"
            "1026\tsound\tSounds/GiantRoar\t\t1\n"
            "1052\tsound\tSounds/Step1\t\t1\n");
        ConfigManager::instance().Store("_configEff", Hold(table));
        return *system;
    }

    static List<Handle<SoundSource>> Playing() {
        // Sources that have ended remain in the world, so they are filtered out. The rest keep the
        // order of the world's list, on which the tests that take the first entry rely.
        List<Handle<SoundSource>> playing = world().all<SoundSource>();
        playing.removeWhere([](const Handle<SoundSource>& source) { return !source->isPlaying(); });
        return playing;
    }
};

TEST_F(SoundManagerTest, theSixthOfOneSoundEndsTheFirst) {
    EXPECT_GT(SoundManager::PlayAudio2D("Sounds/Wind"), 0);
    const Handle<SoundSource> first = Playing()[0];
    // A sound under the caller's control is not counted among the five and is not ended by
    // StopAudio2D.
    const Handle<SoundSource> kept = SoundManager::PlayAudio2DHaveControl("Sounds/Wind", true);
    for (int i = 0; i < 4; ++i) SoundManager::PlayAudio2D("Sounds/Wind");
    EXPECT_TRUE(first->isPlaying());
    SoundManager::PlayAudio2D("Sounds/Wind");
    EXPECT_FALSE(first->isPlaying());
    // Five free ones and the controlled one: the sixth free sound has replaced the first.
    EXPECT_EQ(Playing().size(), 6);
    SoundManager::StopAudio2D("Sounds/Wind");
    EXPECT_EQ(Playing(), List<Handle<SoundSource>>{kept});
}

TEST_F(SoundManagerTest, pelletsThatMeetASurfaceTogetherAreHeardOnce) {
    // Five pellets on the wall give one sound and the ground gives another. The next frame adds
    // two more while the first two still play, hence 2 and then 4.
    for (const int heard : {2, 4}) {
        session.frame();
        for (int pellet = 0; pellet < 5; ++pellet) SoundManager::BulletFreeHit(EffectType::Wall);
        SoundManager::BulletFreeHit(EffectType::Ground);
        EXPECT_EQ(Playing().size(), heard);
    }
}

TEST_F(SoundManagerTest, aClipOfItsOwnCutsNoneOff) {
    const Handle<SoundClip> clip = SoundManager::GetFreeAudioClip("Sounds/Wind");
    for (int i = 0; i < 5; ++i) EXPECT_GT(SoundManager::PlayAudio2D(clip), 0);
    const List<Handle<SoundSource>> playing = Playing();
    // A clip handed over directly has the same limit of five, but here the sixth is refused with 0
    // and the playing ones go on.
    EXPECT_EQ(SoundManager::PlayAudio2D(clip), 0);
    EXPECT_EQ(Playing(), playing);
}

TEST_F(SoundManagerTest, thePlayersSwitchKeepsItSilent) {
    game.userData.SetIsEnableSoundEffect(false);
    // A 0 means that nothing was played, and the call for a sound in space returns an empty handle
    // instead.
    EXPECT_EQ(SoundManager::PlayAudio2D("Sounds/Wind"), 0);
    SoundManager::PlayLoopSound(0, "Sounds/Wind");
    SoundManager::PlayHeadShotSound();
    EXPECT_FALSE(SoundManager::PlayAudio3D("Sounds/Wind", 0, 1, 0, create("place"), false, false));
    EXPECT_EQ(Playing().size(), 0);
}

TEST_F(SoundManagerTest, anEffectWithASoundAsksTheSwitchWheneverItIsShown) {
    const Handle<SceneObject> bolt = world().copy(load<SceneObject>("Effects/EF_Zeus_Bolt"));
    EXPECT_EQ(Playing().size(), 1);
    for (const bool isOn : {false, true}) {
        // Hiding and showing again is what makes the effect ask the switch; changing the switch
        // alone is not tested here.
        bolt->setActive(false);
        game.userData.SetIsEnableSoundEffect(isOn);
        bolt->setActive(true);
        EXPECT_EQ(Playing().size(), isOn ? 1 : 0);
    }
}

TEST_F(SoundManagerTest, musicFollowsTheSceneAndFadesIn) {
    // Music is the only thing playing in this test, so the first source is the music.
    const auto musicIs = [&](const char* name) { return Playing()[0]->clip()->name() == name; };
    game.state.curSceneID = SceneID::Map;
    // Has to be called after each change of scene, mission or switch, as it chooses the clip and
    // the volume anew.
    SoundManager::SetEnableSoundBG();
    ASSERT_TRUE(musicIs("Alarm"));
    game.state.curSceneID = SceneID::Hospital;
    SoundManager::SetEnableSoundBG();
    EXPECT_TRUE(musicIs("Wind"));
    // The scene is still the hospital, so the mission type goes before it.
    game.SetMissiontype(MissionType::Extreme);
    SoundManager::SetEnableSoundBG();
    EXPECT_TRUE(musicIs("GiantRoar")) << "hard battles have music of their own";

    game.userData.SetIsEnableSoundBG(false);
    SoundManager::SetEnableSoundBG();
    // Switched off, the music is at volume 0 at once, but its source goes on playing.
    EXPECT_EQ(Playing()[0]->volume(), 0);
    game.userData.SetIsEnableSoundBG(true);
    SoundManager::SetEnableSoundBG();
    // The volume rises evenly over two seconds: about a half after 60 frames and full after 120.
    session.frames(kSecond);
    EXPECT_NEAR(Playing()[0]->volume(), 0.5f, 0.02f);
    session.frames(kSecond);
    EXPECT_EQ(Playing()[0]->volume(), 1);
}

TEST_F(SoundManagerTest, onlyMusicGoesOnWhenTheCardBeginsAnew) {
    SoundManager::PlayAudio2D("Sounds/Wind");
    // Without a saved configuration this does nothing, so the effect is still heard.
    SoundManager::ResetAudio();  // to nothing
    EXPECT_EQ(Playing().size(), 1);
    SoundManager::SaveAudioConfig();
    // Now the effect is gone and the one source left is music, begun by the reset itself.
    SoundManager::ResetAudio();
    ASSERT_EQ(Playing().size(), 1);
    EXPECT_EQ(Playing()[0]->clip()->name(), "Alarm");
}

TEST_F(SoundManagerTest, theHeartbeatNeverOverlapsItself) {
    SoundManager::UpdateSoundHPPlayer(0.1f);
    // Comes while the first beat still sounds and is ignored. Only after the clip's length, with
    // two frames to spare, does a call play again.
    SoundManager::UpdateSoundHPPlayer(0.1f);
    ASSERT_EQ(Playing().size(), 1);
    const float length = Playing()[0]->clip()->length();
    session.frames(int(length * kSecond) + 2);
    EXPECT_EQ(Playing().size(), 0);
    SoundManager::UpdateSoundHPPlayer(0.1f);
    EXPECT_EQ(Playing().size(), 1);
}

TEST_F(SoundManagerTest, stepsGoWithTheirZombie) {
    const Handle<RovivuBase> dogs[] = {create("Dog")->add<Walker>(), create("Dog")->add<Walker>()};
    for (const Handle<RovivuBase>& dog : dogs) SoundManager::RovivuBeginMove(dog, RovivuModel::Dog);
    // Moved after the sound began, and its source is found at the new place without a frame
    // between.
    dogs[0]->object().setPosition({7, 0, 0});
    ASSERT_EQ(Playing().size(), 2);  // though both have one name
    EXPECT_EQ(Playing()[0]->object().position().x, 7);

    SoundManager::RovivuStopMove(dogs[0]);
    SoundManager::PauseAllRovivuMoveSound();
    EXPECT_EQ(Playing().size(), 0);
    // Resuming brings back only those that were moving when paused; the one stopped before stays
    // silent until it begins again.
    SoundManager::ResumeAllRovivuMoveSound();
    EXPECT_EQ(Playing().size(), 1) << "the other stands";
    SoundManager::RovivuBeginMove(dogs[0], RovivuModel::Dog);
    EXPECT_EQ(Playing().size(), 2);

    // Back from the pool it starts anew.
    dogs[0]->object().setActive(false);
    session.frame();
    EXPECT_EQ(Playing().size(), 1);
    dogs[0]->object().setActive(true);
    SoundManager::RovivuBeginMove(dogs[0], RovivuModel::Dog);
    EXPECT_EQ(Playing().size(), 2);
}

TEST_F(SoundManagerTest, whoComesWhileTheEffectsAreOffIsHeardAfterwards) {
    const Handle<RovivuBase> dog = create("Dog")->add<Walker>();
    dog->rovivuModel = RovivuModel::Dog;
    game.userData.SetIsEnableSoundEffect(false);
    // Nothing is heard now, but the zombie is remembered as moving, so resuming finds it once the
    // switch is on.
    SoundManager::RovivuBeginMove(dog, RovivuModel::Dog);
    SoundManager::PauseAllRovivuMoveSound();
    game.userData.SetIsEnableSoundEffect(true);
    SoundManager::ResumeAllRovivuMoveSound();
    EXPECT_EQ(Playing().size(), 1);

    SoundManager::PauseAllRovivuMoveSound();
    // After the end of the game a zombie that begins to move adds no sound, even with the switch
    // on.
    game.state.isGameEnded = true;
    SoundManager::RovivuBeginMove(dog, RovivuModel::Dog);
    EXPECT_EQ(Playing().size(), 0) << "behind the result";
}

}  // namespace
}  // namespace QProject
