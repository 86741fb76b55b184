/*
 * Takes the guns of the EVERY_GUN rows through a staged battle and through one fought by the bot,
 * then checks that the rows cover the gun table and that repeated battles don't pile up objects.
 * The staged battle is a chain of helpers that share one GunBattle: hurt and kill, empty and
 * reload, change guns, pause, die and revive, win. Their order matters, since a helper starts with
 * the bullets, gun and player the one before has left; on success they end with the trigger up.
 */
#include <gtest/gtest.h>

#include <algorithm>

#include "battle/hud/MainUIEvent.h"
#include "battle/weapons/GunInfos.h"
#include "battle/weapons/GunLoader.h"
#include "config/ConfigManager.h"
#include "config/weapons/ConfigWeapon.h"
#include "core/TimeScaleManager.h"
#include "data/Player.h"
#include "data/UserData.h"
#include "engine/base/Text.h"
#include "engine/object/World.h"
#include "engine/pool/Pool.h"
#include "flow/battle/PauseGameUI.h"
#include "flow/battle/Popup_ReviveView.h"
#include "tests/guns/EveryGun.h"
#include "tests/support/Rows.h"

namespace QProject {
namespace {

// The fourth value is checked to within 0.1: the Magnum must take 1.9 to 2.1 times its damage with
// one trigger. Where true follows it, as for the shotgun, it is only a lower bound.
EVERY_GUN(Bullets, GunRow{"M1911", 2}, GunRow{"P90", 4}, GunRow{"MP5", 1}, GunRow{"AK47", 10},
          GunRow{"M249", 11}, GunRow{"Magnum", 3, GunType::Normal, 2},  // both at once
          GunRow{"XM1014", 7, GunType::ShotGun, 1, true}, GunRow{"Minigun", 8, GunType::MiniGun},
          GunRow{"Sniper_AWM", 17, GunType::Sniper}, GunRow{"McMilanCS5", 15, GunType::Sniper});
EVERY_GUN(Projectiles, GunRow{"AC12", 12, GunType::AutoAim, 3}, GunRow{"MGL", 13, GunType::MiniGrenades},
          GunRow{"Laser", 14, GunType::Lightning}, GunRow{"SoundBreaker", 16, GunType::ShockWave},
          GunRow{"Crossbow001", 18, GunType::Crossbow},
          GunRow{"RocketLauncher", 19, GunType::RocketLauncher, 2, true},
          GunRow{"MultiRayLaser", 21, GunType::MultiRayLaser, 3},
          GunRow{"ChainSaw", 22, GunType::ChainSaw, 1, true}, GunRow{"Blaster", 25, GunType::Blaster});

constexpr Vector3 kSixMetres = {0, 0, 6};
constexpr int kClip = 7;  // of the smallest shotgun

// Measures in multiples of the gun's damage, so one check fits weak and strong guns. The zombie
// has the 1e6 hit points of Stand, which leaves it alive for the measuring; only then is it made
// weak enough to kill.
void ExpectHurtsAndKills(GunBattle& battle, const GunRow& row) {
    GunController& gun = battle.gun();
    const Handle<RovivuBase> zombie = battle.Stand(kSixMetres);
    battle.AimAt(*zombie);
    const double before = zombie->curTotalHP();
    // With a damage of 50, a zombie that has lost 150 gives 3. It adds up over later shots,
    // because "before" is read only once.
    const auto hits = [&] { return (before - zombie->curTotalHP()) / gun.damage; };
    if (row.held > 0) {
        battle.Trigger(true);
        battle.Run(row.held);
        battle.Trigger(false);
    } else {
        ASSERT_TRUE(battle.FireOnce());
    }
    battle.Run(3);
    if (row.mayHitMore) {
        // The shot above was the first, so up to six more follow and their damage is summed. The
        // loop ends as soon as the sum reaches the row's number.
        for (int shot = 1; shot < kClip && hits() < row.hits; ++shot) {  // pellets miss by chance
            battle.AimAt(*zombie);
            battle.FireOnce();
            battle.Run(3);
        }
        EXPECT_GT(hits(), row.hits - 0.1);
    } else if (row.hits > 0) {
        EXPECT_NEAR(hits(), row.hits, 0.1);
    }
    EXPECT_GT(hits(), 0);

    // Two hits' worth of health is left, and the trigger stays down. Time passes inside AimAt,
    // half a second a call, so 30 rounds give the gun up to 15 seconds.
    zombie->SetCurTotalHP(gun.damage * 2);
    battle.Trigger(true);
    for (int i = 0; i < 30 && !zombie->isDead(); ++i) battle.AimAt(*zombie);
    EXPECT_TRUE(zombie->isDead());
    battle.Trigger(false);
    zombie->ResumeSlowMotion();
}

void ExpectEmptiesAndReloads(GunBattle& battle) {
    GunController& gun = battle.gun();
    battle.Trigger(true);
    EXPECT_TRUE(battle.RunUntil([&] { return gun.IsEmptyBullets(); }, 30));
    battle.Trigger(false);
    // Nobody presses the reload button: an empty gun must begin by itself within three seconds of
    // the trigger being let go.
    EXPECT_TRUE(battle.RunUntil([&] { return gun.handStatus == TwoHandStatus::Reloading; }, 3));
    EXPECT_TRUE(battle.RunUntil([&] { return gun.IsFullBullets() && gun.GunCanFire(); }, 8));
}

/// With its shot still on the way, and back again.
void ExpectChanges(GunBattle& battle, int gunId) {
    GunController& gun = battle.gun();
    // The first round leaves the tested gun, the second returns to it. The shot of the second
    // round therefore comes from the other gun, the one TakeGun put into the second slot.
    for (const bool isBack : {false, true}) {
        EXPECT_TRUE(battle.FireOnce());
        const auto hasChanged = [&] {
            // Runs at each poll and presses the button again as long as the wrong gun is held, so
            // a press that the gun ignores while it is busy doesn't fail the test.
            if ((gun.gunID == gunId) != isBack) MainUIEvent::instance()->BtnChangeGunOnClick();
            return (gun.gunID == gunId) == isBack && gun.handStatus == TwoHandStatus::Idle;
        };
        EXPECT_TRUE(battle.RunUntil(hasChanged, 5));
    }
}

void ExpectFiresAfterPause(GunBattle& battle) {
    battle.Trigger(true);
    battle.Run(0.6f);
    MainUIEvent::instance()->IGMBtnOnClick();
    battle.Run(0.5f);
    // Counted half a second after the button, when the pause has taken hold. The trigger is still
    // down, so an equal count 1.5 seconds later shows that the pause stops the fire.
    const int bullets = battle.gun().curBullet();
    battle.Run(1.5f);
    EXPECT_EQ(battle.gun().curBullet(), bullets);
    const Handle<PauseGameUI> pause = world().first<PauseGameUI>();
    // A failed ASSERT leaves only this helper; the test itself goes on with the next step.
    ASSERT_TRUE(pause);
    pause->OnButtonResumeClick();
    battle.Trigger(false);
    battle.Run(7);
    EXPECT_TRUE(battle.FireOnce());
}

void ExpectFiresAfterDeath(GunBattle& battle) {
    battle.Trigger(true);
    battle.Run(0.6f);
    battle.player()->PlayerDead();
    battle.Run(1);
    // Let go while the player is dead, so the gun must not depend on having seen the release in
    // life.
    battle.Trigger(false);
    const Handle<Popup_ReviveView> offer = world().first<Popup_ReviveView>();
    ASSERT_TRUE(offer);
    User().payMoney = 1000;
    offer->OnClick_ReviveByGold();
    battle.Run(9);
    EXPECT_TRUE(battle.FireOnce());
}

TEST_P(EveryGun, goesThroughAWholeBattle) {
    const GunRow& row = GetParam();
    GunBattle battle;
    // Read before the gun is taken, so a looping sound that the gun itself starts counts as left
    // over if it still plays at the end.
    const int soundsBefore = GunBattle::EndlessSounds();
    battle.Hold(row.id);
    GunController& gun = battle.gun();
    ASSERT_EQ(gun.gunID, row.id);
    EXPECT_EQ(gun.CurrentGunType(), row.kind);
    ASSERT_TRUE(gun.gunModelChild && gun.gunModelChild->isActive());
    for (const auto& clip : gun.gunLoader->handAnim) EXPECT_TRUE(clip.value.clip) << clip.value.name;
    EXPECT_TRUE(gun.IsFullBullets());
    // Read after the gun is up but before its first shot: effects that belong to the held gun are
    // allowed to remain. The comparison at the end goes by name, not by number of copies.
    const List<std::string> effectsBefore = GunBattle::EffectsOut();

    ExpectHurtsAndKills(battle, row);
    if (row.hasClip) ExpectEmptiesAndReloads(battle);
    ExpectChanges(battle, row.id);
    ExpectFiresAfterPause(battle);
    ExpectFiresAfterDeath(battle);

    battle.Trigger(true);
    battle.Run(0.6f);
    // The battle is won in the middle of firing, with the trigger still down. Twelve seconds then
    // remain for loops to stop and effects to return to their pools.
    battle.battle().WinMarked();
    battle.Run(12);
    EXPECT_LE(GunBattle::EndlessSounds(), soundsBefore);
    for (const std::string& effect : GunBattle::EffectsOut())
        EXPECT_TRUE(effectsBefore.contains(effect)) << effect << " has stayed behind";
}

TEST_P(EveryGun, winsABattleInTheHandsOfTheBot) {
    constexpr int kMostFrames = 60 * 300, kWithRunners = 3;
    // Declared before the session and so destroyed after it, which keeps both in force while the
    // session ends.
    const ErrorWatch errors;
    const GunBattle::Quiet quiet;
    Session session;
    scenes().load("Splash");
    ASSERT_TRUE(GunBattle::Begin(session, kWithRunners));
    GunBattle::TakeGun(GetParam().id);
    PlayerAutoPlay::ofMainPlayer()->isAutoPlayBattle = true;
    const Handle<Gameplay> battle = Gameplay::instance();
    // Gives up after 18000 frames. The offer to revive ends the loop too: a bot that has died
    // counts as beaten, since showwingame is then checked without reviving.
    for (int frame = 0; frame < kMostFrames && !battle->HasOutcome() && !world().first<Popup_ReviveView>();
         ++frame)
        session.frame();
    EXPECT_TRUE(battle->showwingame);
    // The exact list also proves that the bot has not fired the gun of the second slot.
    EXPECT_EQ(battle->listGunFireInBattle, List<int>{GetParam().id});
}

TEST(EveryGunRows, leaveNoGunOut) {
    const Session session;
    for (const auto& gun : Tables().configItem()->records) {
        // Row names carry no spaces, as GoogleTest takes only letters, digits and underscores in
        // them; the table's names are stripped to match.
        const std::string name = replaceAll(gun->picName, " ", "");
        EXPECT_TRUE(hasRow("EveryGun", name)) << name << " needs a row of EVERY_GUN (tests/guns/EveryGun.h)";
        EXPECT_TRUE(std::ranges::count(GunInfos::mapGunIds, gun->idItem))
            << name << " needs its place in GunInfos::mapGunIds (battle/weapons/GunInfos.h)";
    }
}

// Counts the object itself and everything below it: a root with two children, one of which has a
// child, gives 4.
int CountObjects(const SceneObject& object) {
    int count = 1;
    for (const SceneObject* child : object.childPointers()) count += CountObjects(*child);
    return count;
}

TEST(GunPools, holdNoMoreObjectsInTheTenthBattleThanInTheSecond) {
    const ErrorWatch errors;
    const GunBattle::Quiet quiet;
    Session session;
    scenes().load("Splash");
    List<int> objects;  // at the beginning of each battle
    for (int battle = 1; battle <= 11; ++battle) {
        ASSERT_TRUE(GunBattle::Begin(session, 1));
        int& count = objects.add(0);
        std::vector<Scene*> all = world().scenes();
        all.push_back(&world().persistentScene());
        for (const Scene* scene : all) {
            for (const Handle<SceneObject>& root : scene->roots()) count += CountObjects(*root);
        }
        const Handle<PlayerController> player = QSystem::instance()->state.player;
        Gameplay::instance()->StopAllSpawnRovivuCoroutine();
        for (const int gun : {12, 13, 14, 15, 16, 18, 19, 21, 22, 2}) {
            GunBattle::TakeGun(gun);
            session.frames(40);
            MainUIEvent::instance()->OnFireBtnPressEvent(true, player);
            session.frames(20);
            MainUIEvent::instance()->OnFireBtnPressEvent(false, player);
        }
    }
    // Entries are taken at the start of a battle, counted from 0: objects[2] belongs to the third
    // battle and holds what two have left, objects[10] what ten have left. The first battles are
    // passed over because pools still fill there.
    EXPECT_EQ(objects[10], objects[2]);
}

}  // namespace
}  // namespace QProject
