/*
 * Fires real guns in a running battle at the things and enemies they must be able to hurt. The
 * TEST_P cases run once for each gun row, while the others pick guns by number for a rule of their
 * own. Targets are set in front of the player, aimed at and shot through FiresUntil until a
 * condition holds or the time is up. Damage is judged by what is left afterwards: health, the
 * damage log, a quest's counter or a boost that is still ready.
 */
#include "battle/gifts/GiftRouteManager.h"
#include "battle/gifts/LuckyGiftController.h"
#include "battle/items/BattleItemManager.h"
#include "battle/scene/objects/ControlDynamicObject.h"
#include "battle/shots/FastCollider.h"
#include "config/ConfigManager.h"
#include "config/missions/ConfigMission.h"
#include "config/zombies/ConfigEquipment.h"
#include "config/zombies/ConfigRovivuEgg.h"
#include "data/Player.h"
#include "data/UserData.h"
#include "data/quests/QuestRecords.h"
#include "data/weapons/DamageLog.h"
#include "data/weapons/GunSystem.h"
#include "engine/assets/Assets.h"
#include "engine/object/World.h"
#include "engine/physics/Collider.h"
#include "engine/pool/Pool.h"
#include "flow/battle/ControlResult.h"
#include "tests/guns/EveryGun.h"
#include "zombies/body/RovivuPartDetectOnHit.h"
#include "zombies/equipment/EquipmentNew.h"
#include "zombies/equipment/RovivuEquipment.h"
#include "zombies/kinds/special/RovivuEgg.h"

namespace QProject {
namespace {

constexpr Vector3 kBeforePlayer = {0, 0, 5};
constexpr int kCar = 4501;  // of the highway

// The place functions return this so that one loop can shoot at things that break in different
// ways. The condition is asked again and again while the gun fires, so it captures handles and
// reads their state afresh.
struct Target {
    Handle<SceneObject> object;      ///< its collider is aimed at
    std::function<bool()> isBroken;  ///< by shots
};

Target PlaceTank(const char* name) {
    const Handle<SceneObject> tank = world().copy(load<SceneObject>(name));
    tank->setPosition(kBeforePlayer);
    const auto body = tank->component<ControlDynamicObject>();
    body->Init(ControlDynamicObject::eDynamicObject::Environment);
    return {tank, [body] { return body->Destroyed(); }};
}

Target PlaceEgg() {
    const Handle<SceneObject> object = world().copy(load<SceneObject>("Prefab/Rovivu/Egg"));
    // The egg is given a mission record made by hand, with nothing but its position filled in, so
    // no mission has to be running.
    const auto placed = Shared<ConfigMissionRecord>::make();
    placed->Position = 2;
    object->setPosition(kBeforePlayer);
    const Handle<RovivuEgg> egg = object->component<RovivuEgg>();
    egg->Init(ConfigManager::instance().configRovivuEgg()->Get(65300), placed);
    // A broken egg is known by no longer being hittable, not by its object having gone.
    return {object, [egg] { return !egg->IsHittable(); }};
}

Target PlaceGift() {
    const auto routes =
        world().copy(load<SceneObject>("Prefabs/Battle/Gifts/GiftRoutes"))->component<GiftRouteManager>();
    routes->Bring(0);
    routes->CreateGift(0, 1, eLuckyGift::Gift, {});
    const Handle<SceneObject> box = routes->giftPool->copiesOut().last();
    // The box is stopped before it is moved, so that it stays where the gun will be aimed.
    box->component<LuckyGiftController>()->Stop();
    box->setPosition(kBeforePlayer + Vector3::up());
    // The box counts as broken once the pool has no copy out. A second gift in the air would keep
    // this false, so one is brought at a time.
    return {box, [routes] { return routes->giftPool->copiesOut().empty(); }};
}

Target PlacePane() {
    const Handle<SceneObject> shelter = world().copy(load<SceneObject>("Prefabs/Street/Shelter"));
    shelter->setPosition(kBeforePlayer);
    // The collider and the breaking belong to the child, so the pane is the target, though it is
    // put in place by moving its shelter.
    const Handle<SceneObject> pane = shelter->find("Window");
    return {pane, [pane] { return !pane->isActive(); }};
}

// Turns the player along the line from his own position to the point. The rotation is set once, so
// a target that moves has to be aimed at again.
void AimAt(GunBattle& battle, const Vector3& point) {
    battle.player()->SetPlayerRotation(
        Quaternion::lookRotation(point - battle.player()->object().position()));
}

/// With the trigger pulled again and again.
bool FiresUntil(GunBattle& battle, const std::function<bool()>& done, float seconds) {
    constexpr float kHeld = 0.4f;
    // The condition is asked before the first pull, so nothing is fired if it already holds. Each
    // pull counts as a full 0.4 s even when it is cut short: 12 seconds are about thirty pulls.
    // Letting go in between gives a gun that fires once a pull its next shot.
    for (float time = 0; time < seconds && !done(); time += kHeld) {
        battle.Trigger(true);
        battle.RunUntil(done, kHeld);
        battle.Trigger(false);
    }
    return done();
}

/// Charges stick to what a shot meets at once, not to what flies or spreads.
bool SticksCharges(GunType kind) {
    return kind != GunType::AutoAim && kind != GunType::RocketLauncher && kind != GunType::ShockWave &&
           kind != GunType::Flame;
}

// Puts one of each boost in the player's stock before activating it, and applies them together
// after the last, so that several can work in the same battle.
void PackBoosts(const List<BoostType>& boosts) {
    for (const BoostType boost : boosts) {
        User().boosts.set(int(boost), 1);
        BattleItemManager::ActivateBoostUI(boost);
    }
    BattleItemManager::ApplyBoostForBattle();
}

void ExpectBoostsHurtTheCar(GunBattle& battle, GunType kind) {
    constexpr float kLongest = 12;
    PackBoosts({BoostType::Toxic, BoostType::Explosive});
    const Handle<RovivuBase> car = battle.Spawn(kCar);
    battle.Run(0.1f);
    car->object().setPosition({0, 0, 7});
    battle.AimAt(*car);
    const auto isHurtBy = [](BoostType boost) {
        // The log holds totals, so damage from before would count too. The boosts are packed in
        // this function, after the other targets are broken, and so those add nothing here.
        return QSystem::instance()->damageLog.TotalDmgFromBoost(boost) > 0;
    };
    // The toxic boost must show for all guns, the explosive one just for those whose shots carry
    // charges: a flame thrower passes with toxic damage alone.
    const auto isHurt = [&] {
        return isHurtBy(BoostType::Toxic) && (isHurtBy(BoostType::Explosive) || !SticksCharges(kind));
    };
    EXPECT_TRUE(FiresUntil(battle, isHurt, kLongest)) << "armoured car";
}

TEST_P(EveryGun, breaksWhateverItHits) {
    constexpr float kLongest = 12;
    GunBattle battle;
    battle.Hold(GetParam().id);
    // The functions are listed, not their results, because the targets share one spot: each is
    // built when its turn comes, after the one before it has been destroyed.
    const std::pair<const char*, std::function<Target()>> targets[] = {
        {"fuel tank", [] { return PlaceTank("Prefabs/Street/FuelTank"); }},
        {"nitrogen tank", [] { return PlaceTank("Prefabs/Street/NitrogenTank"); }},
        {"egg", PlaceEgg},
        {"gift box", PlaceGift},
        {"pane", PlacePane}};
    for (const auto& [name, place] : targets) {
        const Target target = place();
        battle.Run(0.1f);  // a tank has grown
        // The centre is read after the first run, not when the target is placed, because the
        // bounds may have changed with its size by then.
        AimAt(battle, target.object->component<Collider>()->bounds().center());
        battle.Run(0.5f);
        EXPECT_TRUE(FiresUntil(battle, target.isBroken, kLongest)) << name;
        destroy(target.object);
        battle.Run(1);
    }
    ExpectBoostsHurtTheCar(battle, GetParam().kind);
}

/// Its flames, blades or rays end before that.
bool IsMadeForNearBy(GunType kind) {
    return kind == GunType::Flame || kind == GunType::ChainSaw || kind == GunType::SmokingHorizon;
}

TEST_P(EveryGun, reachesAZombieSixtyMetresAway) {
    constexpr float kLongest = 120;  // few pellets come so far; it ends with the first hit
    // For these guns the test passes without a shot being fired.
    if (IsMadeForNearBy(GetParam().kind)) return;
    GunBattle battle;
    battle.Hold(GetParam().id);
    // The distance is the length of (0, 30, 52): 900 + 2704 = 3604, whose root is about 60.
    const Handle<RovivuBase> zombie = battle.Stand({0, 30, 52});
    battle.AimAt(*zombie);
    const double before = zombie->curTotalHP();
    EXPECT_TRUE(FiresUntil(
        battle, [&] { return zombie->curTotalHP() < before; }, kLongest));
}

TEST_P(EveryGun, hurtsTheSnakeAndTellsHowManyShotsHit) {
    constexpr int kSnake = 2501, kHole = 104;
    constexpr float kSeconds = 20, kBetweenLooks = 0.4f;
    GunBattle battle;
    battle.Hold(GetParam().id);
    const Handle<RovivuBase> snake = battle.Spawn(kSnake, kHole);
    battle.Run(4);
    for (float time = 0; time < kSeconds && !snake->isDead(); time += kBetweenLooks) {
        // The snake moves, so it is aimed at anew before each pull. While there is no head
        // collider the gun keeps its last direction.
        if (snake->headCollider) AimAt(battle, snake->headCollider->GetWorldCenter());
        // The condition never holds and the time equals one pull, so this is exactly one pull of
        // 0.4 s, after which the aim is corrected.
        FiresUntil(
            battle, [] { return false; }, kBetweenLooks);
    }
    // Most pellets and rays go between its necks, and many bees.
    const GunType kind = GetParam().kind;
    const bool spreads = kind == GunType::ShotGun || kind == GunType::SmokingHorizon || kind == GunType::Bee;
    // At most 65 percent of the health may be left, which means a loss of more than 35. Guns that
    // spread need to take just over 10.
    EXPECT_LT(snake->curTotalHP() / snake->totalHP, spreads ? 0.9 : 0.65);
    EXPECT_GT(ControlResult::Accuracy(), spreads ? 10 : 33);
}

TEST(GunKills, countAsBodyShotsOnceWhateverTheGunFires) {
    GunBattle battle;
    const auto order = Shared<DailyQuestData>::make();
    order->questType = DailyQuestType::KillRovivuNoHeadshot;
    // Far more than the seven kills to come, six by guns and one by grenade, so the quest cannot
    // be fulfilled and stop counting halfway.
    order->counterObjective = 100;
    User().dailyQuestData() = {order};
    // Returns by how much one kill raised the quest's counter. The result must be exactly 1: with
    // 0 the kill was missed or taken for a headshot, with more it was counted again for further
    // pellets, blasts or flames.
    const auto killed = [&](const std::function<void(const Handle<RovivuBase>&)>& kill) {
        const Handle<RovivuBase> zombie = battle.Stand({0, 0, 6}, 1);
        const int before = order->curCounter;
        kill(zombie);
        EXPECT_TRUE(zombie->isDead());
        // Hits that come after the death have two seconds to land, so that a second count would be
        // seen.
        battle.Run(2);
        return order->curCounter - before;
    };
    for (const int gun : {4, 5, 13, 16, 19, 25}) {
        battle.Hold(gun);
        EXPECT_EQ(killed([&](const Handle<RovivuBase>& zombie) {
                      battle.AimAt(*zombie);
                      FiresUntil(
                          battle, [&] { return zombie->isDead(); }, 6);
                  }),
                  1)
            << gun;
    }
    EXPECT_EQ(killed([&](const Handle<RovivuBase>& zombie) {
                  battle.player()->UseGrenades(zombie->object().position());
              }),
              1);
}

TEST(PiercingRounds, leaveALightningThatJumpsAsStrongAsItIs) {
    constexpr int kLightning = 14;
    GunBattle battle;
    User().boosts.set(int(BoostType::Penetrating), 1);
    BattleItemManager::ActivateBoostUI(BoostType::Penetrating);
    BattleItemManager::ApplyBoostForBattle();
    // Without this the test could pass with the boost not working at all.
    ASSERT_TRUE(BattleItemManager::IsBoostActive(BoostType::Penetrating));
    battle.Hold(kLightning);
    // The second zombie stands 2 to the side and 1 behind, out of the line of fire, so what it
    // loses must come from the jump.
    const auto first = battle.Stand({0, 0, 6}), next = battle.Stand({2, 0, 7});
    battle.AimAt(*first);
    ASSERT_TRUE(battle.FireOnce());
    // Both must lose the gun's full damage, less 0.1 for rounding: neither the jump nor the boost
    // may weaken the lightning.
    for (const auto& zombie : {first, next})
        EXPECT_GT(zombie->totalHP - zombie->curTotalHP(), battle.gun().damage - 0.1);
}

TEST(Troll, isHurtByBulletsThatFindTheirWayWhereOnlyHisHeadCanBe) {
    constexpr int kHisBattle = 40, kHoming = 12, kMostFrames = 60 * 60;
    // Declared before the session, so it is destroyed after it and is still there while the
    // session ends.
    const ErrorWatch errors;
    const GunBattle::Quiet quiet;
    Session session;
    scenes().load("Splash");
    ASSERT_TRUE(GunBattle::Begin(session, kHisBattle));
    ASSERT_EQ(Gameplay::instance()->specialMissionType, SpecialMissionType::PLEASURE_FROM_PAIN);
    User().GunLevel() = kHisBattle;
    GunSystem::Instance()->GetFirePowerUI();  // as strong as a player is there
    GunBattle::TakeGun(kHoming);
    PlayerAutoPlay::ofMainPlayer()->isAutoPlayBattle = true;
    const auto isHalfDead = [] {
        const Handle<RovivuBase> troll = QSystem::instance()->boss();
        // The boss is asked for each time, because there is none at first. Until he has come and
        // has health, the answer is no.
        return troll && troll->totalHP > 0 && troll->curTotalHP() < 0.5 * troll->totalHP;
    };
    for (int frame = 0; frame < kMostFrames && !isHalfDead(); ++frame) {
        PlayerController& player = *QSystem::instance()->state.player;
        // The player is healed before each frame, so the battle lasts until the troll is half dead
        // or the 3600 frames are over.
        player.SetCurHP(player.maxHP());
        session.frame();
    }
    EXPECT_TRUE(isHalfDead());
}

/// Of either generation.
Handle<SceneObject> ShootOffHelmet(const RovivuBase& zombie) {
    if (const Handle<RovivuEquipment> worn = zombie.rovivuEquipment) {
        // Taken before the hit, since the equipment may let go of its hat when it breaks.
        const Handle<SceneObject> helmet = worn->HatObject();
        worn->BeHit(worn->HatEquip->curHP, EquipType::Hat, {}, nullptr);
        return helmet;
    }
    for (const Handle<EquipmentNew>& piece : zombie.object().componentsBelow<EquipmentNew>()) {
        if (piece->equipmentTypeNew != EquipmentTypeNew::Helmet) continue;
        piece->ForcedBeHit(piece->CurHP);
        return piece->object();
    }
    return nullptr;
}

TEST(Helmet, takesNoChargeOnceItLiesOnTheGround) {
    constexpr int kPicket = 162, kRioter = 1702, kPistol = 2;
    for (const int kind : {kPicket, kRioter}) {
        SCOPED_TRACE(kind);
        GunBattle battle;
        battle.Hold(kPistol);
        PackBoosts({BoostType::Explosive});
        const Handle<RovivuBase> zombie = battle.Stand({0, 0, 6}, 1e6, kind);
        const Handle<SceneObject> helmet = ShootOffHelmet(*zombie);
        zombie->object().setPosition({3, 0, 6});  // it lies behind him
        battle.Run(1);
        // Tells whether a shot was really fired. Otherwise an unused charge would prove nothing
        // about the helmet.
        const auto shootAt = [&](const Vector3& point) {
            AimAt(battle, point);
            battle.Run(0.5f);
            return battle.FireOnce();
        };
        ASSERT_TRUE(helmet && shootAt(helmet->component<Collider>()->worldCenter()));
        EXPECT_TRUE(BattleItemManager::CanAvtiveExplosiveBoost()) << "the next charge is still ready";
        // The counterpart of the shot before: the same gun and charge on a body must use the boost
        // up, which shows that the helmet was spared by rule and not by chance.
        ASSERT_TRUE(shootAt(zombie->bodyPart->fastCollider->GetWorldCenter()));
        EXPECT_FALSE(BattleItemManager::CanAvtiveExplosiveBoost());
    }
}

TEST(ArmouredCar, isHurtByTheLastShotOfAMagazineAndByBulletsThatFindTheirWay) {
    constexpr int kVulcan = 26, kHoming = 12;
    GunBattle battle;
    const Handle<RovivuBase> car = battle.Spawn(kCar);
    battle.Run(1);
    car->object().setPosition({0, 0, 9});
    double before = car->curTotalHP();
    // Measures the loss in multiples of the damage of the gun now held. Both the gun and the
    // starting health are looked up at the call, so the health must be noted again after a change
    // of gun.
    const auto lost = [&] { return (before - car->curTotalHP()) / battle.gun().damage; };
    battle.Hold(kVulcan);
    battle.AimAt(*car);
    // With two bullets left, the magazine runs empty within the second allowed, and the loss below
    // includes its last shot.
    battle.gun().SetCurBullet(2);
    battle.Trigger(true);
    battle.RunUntil([&] { return battle.gun().curBullet() == 0; }, 1);
    battle.Trigger(false);
    EXPECT_GT(lost(), 5);

    battle.Hold(kHoming);
    battle.AimAt(*car);
    before = car->curTotalHP();
    battle.FireOnce();
    battle.Run(1);
    // Three full hits, with 0.1 left for rounding.
    EXPECT_GT(lost(), 2.9);
}

TEST(ArmouredCar, isHurtByBlastsAndOnceByEachSoundWave) {
    constexpr int kLauncher = 13, kWave = 16, kRockets = 19;
    GunBattle battle;
    const Handle<RovivuBase> car = battle.Spawn(kCar);
    battle.Run(1);
    car->object().setPosition({0, 0, 9});
    for (const int gun : {kLauncher, kWave, kRockets}) {
        battle.Hold(gun);
        battle.AimAt(*car);
        // The car keeps its damage from gun to gun, so the health is read anew for each.
        const double before = car->curTotalHP();
        battle.FireOnce();
        // Four seconds give slow shots time to arrive and burst before the loss is counted.
        battle.Run(4);
        const double hits = (before - car->curTotalHP()) / battle.gun().damage;
        EXPECT_GT(hits, 0.5) << gun;
        if (gun == kWave) {
            // The car has several colliders. A wave that counted each of them would give 2 or more
            // here instead of about 1.
            EXPECT_NEAR(hits, 1, 0.1) << "its pieces are one vehicle";
        }
    }
}

}  // namespace
}  // namespace QProject
