/*
 * Tests a gun in the player's hands with hardly any models or clips: when it may fire, how bullets
 * and reloads go, throwing grenades, firing in pairs, boosters and sounds. MakeGun builds a gun
 * with a full clip of 5 under an owner, and the fixture gives the player one and a stock of
 * bullets. The tests then call Fire, DoReload or ThrowGrenades, let frames pass and read
 * handStatus, which tells what the hands are doing and with it what the gun may do next.
 */
#include "battle/weapons/GunController.h"

#include "battle/hud/MainUIEvent.h"
#include "battle/weapons/GunLoader.h"
#include "battle/weapons/special/DoubleMagnum.h"
#include "config/effects/ConfigSkillSpAb.h"
#include "config/weapons/ConfigWeaponAnim.h"
#include "config/weapons/UpgradeWeaponRecord.h"
#include "data/weapons/Armour.h"
#include "engine/animation/ClipBuilder.h"
#include "engine/animation/ClipPlayer.h"
#include "engine/assets/Assets.h"
#include "engine/object/Describe.h"
#include "engine/sound/SoundSource.h"
#include "tests/battle/BattleTest.h"

namespace QProject {

/// A battle's screen that shows nothing.
class QuietScreen : public MainUIEvent {
public:
    void started() override {}
    void frame() override {}
    void disabled() override {}
};
DESCRIBE(QuietScreen, Component) {}

namespace {

constexpr int kGun = 12;
constexpr int kPair = 3;
constexpr int kClip = 5;

class GunControllerTest : public PlayerTest {
protected:
    GunControllerTest() {
        // The screen and the system's player are there before the gun is made and the first frame
        // runs, so the gun meets both when it starts.
        create("Screen")->add<QuietScreen>();
        system->state.player = player;
        gun = MakeGun(player);
        system->armour.AddBulletGun(kGun, 30);
        session.frame();
    }

    Handle<GunController> MakeGun(const Handle<PlayerController>& owner) {
        const Handle<SceneObject> object = create("Gun", owner->object());
        // Kept inactive until the fields are filled, so the gun never wakes up half made. A second
        // gun for the same owner takes the place of the first in owner->gun.
        object->setActive(false);
        const Handle<GunController> made = object->add<GunController>();
        made->playerController = owner;
        made->obFire = create("Muzzle", object);
        made->gunID = kGun;
        made->clipSize = kClip;
        made->gunConfig = Shared<UpgradeWeaponRecord>::make();
        made->gunConfig->gunType = std::uint8_t(GunType::Normal);
        made->gunLoader = Shared<GunLoader>::make();
        made->isRightGunShooting = true;
        made->SetCurBullet(kClip);
        object->setActive(true);
        owner->gun = made;
        return made;
    }
    // Sixty frames make a second, so 0.5 is 30 frames; a part of a frame is dropped.
    void Seconds(float time) { session.frames(int(time * 60)); }

    Handle<TestPlayer> player = create("Player")->add<TestPlayer>();
    Handle<GunController> gun;
};

TEST_F(GunControllerTest, busyHandsHoldTheFire) {
    const std::set<TwoHandStatus> free = {TwoHandStatus::None,       TwoHandStatus::Idle,
                                          TwoHandStatus::ShootStart, TwoHandStatus::ShootIdle,
                                          TwoHandStatus::ShootEnd,   TwoHandStatus::SniperZoomIn,
                                          TwoHandStatus::PlayerDead, TwoHandStatus::Revive};
    // Goes through the statuses by number up to Summon, so each one that isn't listed above has to
    // hold the fire.
    for (int status = 0; status <= int(TwoHandStatus::Summon); ++status) {
        gun->handStatus = TwoHandStatus(status);
        EXPECT_EQ(gun->GunCanFire(), free.contains(gun->handStatus)) << status;
    }
    gun->handStatus = TwoHandStatus::Idle;
    gun->isEndBattle = true;
    EXPECT_FALSE(gun->GunCanFire());
}

TEST_F(GunControllerTest, theLastBulletStartsTheReload) {
    gun->SetCurBullet(2);
    gun->Fire(true);
    EXPECT_EQ(gun->curBullet(), 1);
    EXPECT_EQ(gun->handStatus, TwoHandStatus::ShootStart);
    EXPECT_TRUE(gun->fireEventStarted);
    session.frame();
    EXPECT_FALSE(gun->fireEventStarted);  // the shot has gone to the screen

    gun->Fire(true);
    // The status changes in the same call that spends the last bullet, without another pull of the
    // trigger. The clip stays empty until the reload is over.
    EXPECT_EQ(gun->handStatus, TwoHandStatus::Reloading);
    Seconds(0.1f);
    EXPECT_EQ(gun->curBullet(), 0);
    Seconds(0.2f);
    EXPECT_EQ(gun->handStatus, TwoHandStatus::Idle);
    EXPECT_EQ(gun->curBullet(), kClip);
    EXPECT_EQ(system->armour.GetCurBulletGun(kGun), kClip);  // never less than another clip
}

TEST_F(GunControllerTest, aMinigunSpinsUpBeforeItSpendsBullets) {
    gun->gunConfig->gunType = std::uint8_t(GunType::MiniGun);
    gun->isShoot3Steps = true;
    // The first call starts the barrels, the second only brings them to speed, and the third is
    // the first to cost a bullet, 5 to 4.
    const std::pair<TwoHandStatus, int> expected[] = {{TwoHandStatus::ShootStart, kClip},
                                                      {TwoHandStatus::ShootIdle, kClip},
                                                      {TwoHandStatus::ShootIdle, kClip - 1}};
    for (const auto& [status, bullets] : expected) {
        gun->Fire(false);
        EXPECT_EQ(gun->handStatus, status);
        EXPECT_EQ(gun->curBullet(), bullets);
    }
    gun->StopShotting();
    EXPECT_EQ(gun->handStatus, TwoHandStatus::ShootEnd);
}

TEST_F(GunControllerTest, aThrowEndsWithTheGunInTheHands) {
    gun->grenadeModel = create("Grenade");
    gun->gunModel = create("Model");
    gun->handStatus = TwoHandStatus::Reloading;
    // A throw during a reload is refused and must leave the reload as it is.
    gun->ThrowGrenades(nullptr, false, 1);
    EXPECT_EQ(gun->handStatus, TwoHandStatus::Reloading);
    gun->handStatus = TwoHandStatus::Idle;
    gun->ThrowGrenades(nullptr, false, 1);

    std::vector<TwoHandStatus> seen;
    for (int i = 0; i < 10; ++i) {
        // Notes a status only when it differs from the last one, so it doesn't matter how many
        // frames each stage takes. The first entry is there before any frame has passed, since
        // ThrowGrenades sets it itself.
        if (seen.empty() || seen.back() != gun->handStatus) seen.push_back(gun->handStatus);
        EXPECT_EQ(gun->gunModel->isActive(), gun->handStatus != TwoHandStatus::ThrowGrenadesStart &&
                                                 gun->handStatus != TwoHandStatus::ThrowGrenadesEnd);
        session.frame();
    }
    EXPECT_EQ(seen,
              (std::vector{TwoHandStatus::TakeGunDownThrowGrenades, TwoHandStatus::ThrowGrenadesStart,
                           TwoHandStatus::ThrowGrenadesEnd, TwoHandStatus::BringGunUp, TwoHandStatus::Idle}));
}

TEST_F(GunControllerTest, thePlayersCopyFiresAgainAfterItsThrow) {
    const Handle<GunController> copys = MakeGun(create("Copy")->add<TestPlayer>());
    session.frame();
    copys->HologramThrowGrenate();
    // The throw stops the copy's fire at once. If nothing released it with the return to Idle, the
    // copy would stay silent.
    EXPECT_TRUE(copys->IsStopShoting);
    session.frames(10);
    EXPECT_EQ(copys->handStatus, TwoHandStatus::Idle);
    EXPECT_FALSE(copys->IsStopShoting);
}

/// Hiding the hands stops their clip, and the end of the clip would have ended the reload.
TEST_F(GunControllerTest, hiddenHandsDontStopTheReload) {
    const Handle<SceneObject> hand = create("Hand", gun->object());
    gun->handAnimation = hand->add<ClipPlayer>();
    const std::unique_ptr<AnimationClip> clip =
        ClipBuilder("HandReload").position("", {{0, {}}, {2, {0, 1, 0}}}).make();
    gun->handAnimation->add(*clip);
    gun->SetCurBullet(1);
    gun->DoReload();
    Seconds(0.5f);
    // Without a clip a reload is over within 0.3 seconds, as in theLastBulletStartsTheReload.
    // After half a second this one still runs, because the clip holds it.
    EXPECT_EQ(gun->handStatus, TwoHandStatus::Reloading);
    hand->setActive(false);
    hand->setActive(true);
    Seconds(0.5f);
    EXPECT_EQ(gun->handStatus, TwoHandStatus::Idle);
    EXPECT_EQ(gun->curBullet(), kClip);
}

TEST_F(GunControllerTest, aPairFiresTogetherThenInTurnsThenAllAtOnce) {
    gun->gunID = kPair;
    gun->doubleGun = std::make_shared<DoubleMagnum>(gun);
    gun->obFireL = create("Left", gun->object());
    system->armour.AddBulletGun(kPair, 30);
    gun->SetBullets(4);
    // Shoots through the player, as a trigger would, and compares what is left on the right and on
    // the left.
    const auto fire = [this](int right, int left) {
        player->Fire(true);
        session.frame();
        EXPECT_EQ(gun->curBullet(), right);
        EXPECT_EQ(gun->curBulletLeft(), left);
    };
    Seconds(1.1f);
    // The first shot after the pause costs both guns a bullet. After that right and left take
    // turns, until one bullet each is left and the burst spends both.
    fire(3, 3);
    fire(2, 3);
    fire(2, 2);
    fire(1, 2);
    fire(1, 1);
    EXPECT_FALSE(gun->isUltimateShooting);
    fire(0, 0);
    EXPECT_TRUE(gun->isUltimateShooting);
    Seconds(0.5f);
    EXPECT_EQ(gun->curBullet(), 0);  // no reload in the middle of the burst
    Seconds(0.5f);
    EXPECT_FALSE(gun->isUltimateShooting);
    EXPECT_EQ(gun->curBullet(), kClip);
    EXPECT_EQ(gun->curBulletLeft(), kClip);
}

TEST_F(GunControllerTest, onlyThePlayersOwnGunUsesUpBoosters) {
    constexpr int kFramesToLoad = 4;  // a gun takes its boosters when its models are there
    // The fixture's gun has to be through with its boosters before one is put in stock, or it
    // would use it up.
    session.frames(kFramesToLoad);
    Booster& booster = User().BoosterManager.DicBooster().at(BoosterType::Damage);
    booster.RemainItems = 1;
    const Handle<GunController> friends = MakeGun(create("Friend")->add<TestPlayer>());
    session.frames(kFramesToLoad);
    EXPECT_TRUE(friends->buffDamage);
    EXPECT_EQ(booster.RemainItems, 1);

    const Handle<GunController> own = MakeGun(player);
    session.frames(kFramesToLoad);
    EXPECT_TRUE(own->buffDamage);
    EXPECT_EQ(booster.RemainItems, 0);
    // The stock is empty by now, but the booster that the player's gun has used is in force and
    // reaches this gun too. Nobody used one for ammo.
    const Handle<GunController> late = MakeGun(create("Late")->add<TestPlayer>());
    session.frames(kFramesToLoad);
    EXPECT_TRUE(late->buffDamage);
    EXPECT_FALSE(late->buffAmmo);
}

TEST_F(GunControllerTest, anEmptyStockClicksOnceForEachTrigger) {
    auto sounds = Shared<ConfigEff>::make();
    sounds->LoadFromString("id\ttype\tpath\tdes\tnum\n77\tsound\tSounds/Reload\t\t1\n");
    ConfigManager::instance().Store("_configEff", Hold(sounds));
    User().SetIsEnableSoundEffect(true);
    gun->gunLoader->configAnim = Shared<GunConfigRecord>::make();
    // Counts the sound sources with a higher id than any seen before. The old mark is kept aside
    // during the loop, so that several new sources are all counted.
    const auto started = [] {
        static ObjectId newest = 0;
        const ObjectId before = newest;
        int count = 0;
        for (const Handle<SoundSource>& source : world().all<SoundSource>()) {
            count += source.id() > before;
            newest = std::max(newest, source.id());
        }
        return count;
    };
    // This call only moves the mark past the sources that exist already; its count is dropped.
    started();
    // Taking away all that is there leaves nothing to reload from. The first trigger spends the
    // last bullet, the second finds the clip empty, and each makes one sound.
    system->armour.AddBulletGun(kGun, -system->armour.GetCurBulletGun(kGun));
    gun->SetCurBullet(1);
    for (int trigger = 0; trigger < 2; ++trigger) {
        gun->Fire(true);
        session.frames(10);
        EXPECT_EQ(started(), 1) << trigger;
    }
}

}  // namespace

}  // namespace QProject
