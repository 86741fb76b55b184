/*
 * Listens to a running battle by counting the voices that play a clip, and checks that sounds
 * agree with what happens: reloading, walking, dying, pausing and losing. Heard does the counting
 * for the reload, step and drill checks. Pause and GoOn press the same buttons as a player would,
 * and must be called in that order. Until returns the time it waited, so a result below the limit
 * means that the condition came true.
 */
#include "battle/hud/MainUIEvent.h"
#include "battle/weapons/GunController.h"
#include "battle/weapons/GunLoader.h"
#include "config/ConfigManager.h"
#include "config/weapons/ConfigWeapon.h"
#include "config/weapons/ConfigWeaponAnim.h"
#include "core/TimeScaleManager.h"
#include "core/definitions/RovivuModel.h"
#include "core/sound/SoundManager.h"
#include "core/util/QUtil.h"
#include "data/UserData.h"
#include "engine/assets/Assets.h"
#include "engine/object/ClassInfo.h"
#include "engine/object/World.h"
#include "engine/sound/SoundClip.h"
#include "engine/sound/SoundSource.h"
#include "engine/sound/Sounds.h"
#include "flow/battle/PauseGameUI.h"
#include "tests/happenings/SceneBattle.h"
#include "zombies/RovivuBase.h"
#include "zombies/pool/RovivuPoolManager.h"

namespace QProject {

class BattleSounds : public SceneBattle {
protected:
    // Compares the beginning of the name, so variants of a clip that differ in their endings count
    // together. Two voices of one clip count as two.
    static int Heard(std::string_view clip) {
        return int(std::ranges::count_if(sounds().voices(), [&](const SoundVoice& voice) {
            return voice.clip->name().starts_with(clip);
        }));
    }
    /// The endless ones, without the music.
    static int Steps() { return Heard("Shuffle"); }
    void Pause() {
        MainUIEvent::instance()->IGMBtnOnClick();
        Wait(0.5f);
    }
    void GoOn() {
        // Needs the pause menu to be open, since it presses the button of the first one it finds.
        world().first<PauseGameUI>()->OnButtonResumeClick();
        session.frames(2);
    }
};

TEST_F(BattleSounds, whoReloadsByEarHearsWhenTheGunIsReady) {
    Begin(3);
    const auto clips = ConfigManager::instance().configWeaponAnim();
    int guns = 0;
    for (const auto& gun : ConfigManager::instance().configItem()->GetAllConfig()) {
        const int id = clips->GetConfigGunByID(gun->idItem)->soundReload;
        if (id == 0) continue;  // its model has sounds of its own
        const auto sound = load<SoundClip>(QUtil::GetPathEffByID(EffectID(id)));
        ASSERT_TRUE(sound) << gun->picName;
        const float needed = float(gun->timeReload) / 1000;
        // The sound must end shortly before the gun is ready: for a reload of 2000 ms it has to
        // last more than 1.4 s and less than 2.
        EXPECT_GT(sound->length(), 0.7f * needed) << gun->picName;
        EXPECT_LT(sound->length(), needed) << gun->picName;
        ++guns;
    }
    // Keeps the test from passing when nearly all guns were skipped above.
    EXPECT_GE(guns, 20);
}

TEST_F(BattleSounds, aReloadKeepsPaceWithTheHands) {
    constexpr float kLongerThanAnyReload = 8, kAlmostTogether = 0.6f;
    Begin(3);
    GunController& gun = *State().player->gun;
    const std::string clip =
        gun.gunLoader->configAnim->modelName.substr(gun.gunLoader->configAnim->modelName.rfind('/') + 1);
    for (const float speed : {1.0f, 2.0f}) {
        TimeScaleManager::SetTimeScale(speed);
        // The hands must be free and the magazine not full, or the reload asked for below might
        // not begin.
        Until([&] { return gun.handStatus == TwoHandStatus::Idle; });
        gun.SetBullets(1);
        gun.DoReload();
        Wait(0.2f);
        ASSERT_EQ(Heard(clip), 1) << clip << ", status " << int(gun.handStatus);
        if (speed == 1) {
            Pause();
            EXPECT_EQ(Heard(clip), 0);
            // Longer than a whole reload. A sound that ran on silently during the pause would be
            // over by now and would be missing after GoOn.
            Wait(kLongerThanAnyReload);
            GoOn();
            EXPECT_EQ(Heard(clip), 1) << "it has gone on without the hands";
        }
        // The sound has to stop first, and the hands may then take less than 0.6 s more, at double
        // speed as well as at normal.
        Until([&] { return Heard(clip) == 0; });
        EXPECT_LT(Until([&] { return gun.handStatus != TwoHandStatus::Reloading; }), kAlmostTogether);
    }
}

TEST_F(BattleSounds, eachKindWalksInStepsAndDiesLikeAZombie) {
    Begin(3);
    Until([] { return Battle().currRovivuAlive > 0; });
    const Handle<RovivuBase> zombie = QSystem::instance()->RovivuPool()->GetLivingRovivu().first();
    const auto warning = load<SoundClip>("Sounds/Heartbeat"), pain = load<SoundClip>("Sounds/PlayerHurt");
    for (const RovivuModel model : enumValues<RovivuModel>()) {
        // One zombie lends itself to all models, so the loop of the model before has to be taken
        // from him first.
        SoundManager::RemoveLoopSoundRovivu(zombie);
        SoundManager::RovivuBeginMove(zombie, model);
        for (const bool isStanding : {true, false})
            SoundManager::RovivuDead(isStanding, RovivuPart(), false, model, zombie->object());
        for (const auto& source : world().all<SoundSource>()) {
            if (!source->isPlaying()) continue;
            EXPECT_FALSE(source->clip() == warning || source->clip() == pain) << enumName(model);
            // A looping clip shorter than half a second would sound like a hum and not like steps.
            EXPECT_TRUE(!source->loops || source->clip()->length() >= 0.5f) << enumName(model);
        }
    }
}

TEST_F(BattleSounds, onlyWhoWalksIsHeardWalkingAndNoDrillOutlastsTheBattle) {
    constexpr int kWithDrillers = 24;
    Begin(kWithDrillers);
    ASSERT_LT(Until([] { return Heard("Drill") > 0; }, 120), 120);
    const int walking = Steps();
    Pause();
    EXPECT_EQ(Heard("Drill") + Steps(), 0);
    GoOn();
    // Resuming may not give steps to zombies that were silent before the pause.
    EXPECT_LE(Steps(), walking);
    EXPECT_GT(Heard("Drill"), 0);

    // With effects switched off, resuming must not bring the endless sounds back. The setting is
    // put back afterwards for the last part.
    QSystem::instance()->userData.SetIsEnableSoundEffect(false);
    Pause();
    GoOn();
    Wait(5);
    EXPECT_EQ(Heard("Drill") + Steps(), 0);
    QSystem::instance()->userData.SetIsEnableSoundEffect(true);
    Pause();
    GoOn();

    // A drill must be heard again before the battle is lost, or the silence at the end would prove
    // nothing.
    ASSERT_LT(Until([] { return Heard("Drill") > 0; }, 60), 60);
    Battle().Lose();
    Wait(6);
    EXPECT_EQ(Heard("Drill") + Steps(), 0);
}

}  // namespace QProject
