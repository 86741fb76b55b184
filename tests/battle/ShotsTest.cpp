/*
 * Fires the player's guns at simple zombies and scenery and checks who is hit, how often and what
 * is left flying. ShotsTest builds a player, a gun and a HUD by hand; Shoot writes the kind of gun
 * and the bullet count into the record that the gun shares, then hands the shot to the HUD. Plain
 * shots land within that call, while the projectiles of ProjectilesTest need frames to fly and
 * must all return to their pools. Other tests cover target choice, breakable objects, effect
 * directions and the lookup of routes and holes.
 */
#include <filesystem>

#include "battle/effects/ParticleEffects.h"
#include "battle/hud/MainUIEvent.h"
#include "battle/scene/markers/HoleManager.h"
#include "battle/scene/objects/ControlDynamicObject.h"
#include "battle/scene/routes/TrollRouteManager.h"
#include "battle/shots/FastCollider.h"
#include "battle/weapons/GunController.h"
#include "battle/weapons/GunLoader.h"
#include "battle/weapons/projectiles/MyTrail.h"
#include "battle/weapons/projectiles/RocketLauncherBullet.h"
#include "battle/weapons/projectiles/RocketLauncherBulletPiece.h"
#include "config/weapons/UpgradeWeaponRecord.h"
#include "data/UserData.h"
#include "engine/assets/Assets.h"
#include "engine/drawing/Camera.h"
#include "engine/drawing/Light.h"
#include "engine/object/Describe.h"
#include "engine/physics/Collider.h"
#include "engine/pool/Pool.h"
#include "flow/battle/ControlResult.h"
#include "tests/battle/BattleTest.h"
#include "zombies/body/RovivuPartDetectOnHit.h"

namespace QProject {

/// A zombie that is all head: every shot that meets its box hits it there.
class Head : public Dummy {
public:
    // Also serves as the aimable part, through its fastCollider.
    Handle<RovivuPartDetectOnHit> head;
    int hits = 0, life = 100;
    List<double> skillHits;  ///< the damage of each

    // It doesn't check the direction itself and always reports a hit, so the caller must already
    // have found the zombie's box. Raising penetrateCount is what lets the gun's penetrateLimit
    // stop the shot after enough zombies.
    bool IsBulletHit(const Vector3& from, const Vector3&, float, List<BulletHit>& bulletHits, int, bool,
                     int& penetrateCount, bool&, bool) override {
        bulletHits.add({head->object(), object().position(), distance(from, object().position()), {}});
        ++penetrateCount;
        return true;
    }
    // Left empty so that hits counts only the calls that carry a BulletDamage.
    void BeHit() override {}
    void BeHit(const BulletDamage&) override {
        ++hits;
        --life;
    }
    // Skill damage is only recorded and takes no life, so the zombie outlasts as many blasts and
    // bolts as a test fires.
    void BeHitSkill(const SkillDamage& hit) override { skillHits.add(hit.damage); }
    bool IsDeadExtention() override { return life <= 0; }
    bool CheckAimableParts(List<Handle<FastCollider>>& colliders) override {
        colliders.add(head->fastCollider);
        return true;
    }
    bool CheckAimablePart(const Handle<RovivuPartDetectOnHit>&) override { return true; }
};
DESCRIBE(Head, Component) {}

// The HUD's firing code runs unchanged, but starting, frames and disabling do nothing, so it works
// without the widgets of a real screen.
class SilentHud : public MainUIEvent {
public:
    void started() override {}
    void frame() override {}
    void disabled() override {}
};
DESCRIBE(SilentHud, MainUIEvent) {}

/// Counts what shots do to it.
class Bell : public HittableObject {
public:
    // Sits beside the head's collider, so a test can count the hits on a locked target without
    // asking the zombie.
    int rings = 0;
    void BeHit() override { ++rings; }
};
DESCRIBE(Bell, Component) {}

namespace {

class ShotsTest : public BattleTest {
protected:
    // The content folder is a parameter so that the projectile tests can pass one filled with
    // effects; by default it is a new temporary one.
    explicit ShotsTest(const std::string& content = createTemporaryFolder()) : BattleTest(content) {
        player = create("Player")->add<TestPlayer>();
        player->object().setPosition({0, 1.7f, 0});
        player->mainCamera = create("Eye", player->object())->add<Camera>();
        system->state.player = player;
        system->state.players = {player};
        const Handle<SceneObject> object = create("Gun", player->object());
        // The gun's object stays inactive; a test that needs it active switches it on itself, as
        // the one for the muzzle light does.
        object->setActive(false);
        gun = object->add<GunController>();
        gun->playerController = player;
        gun->obFire = object;
        gun->gunID = 12;
        // One zombie per bullet unless a test raises it.
        gun->penetrateLimit = 1;
        gun->fireRate = 100;
        // The gun and the fixture hold the same record, so what Shoot or a test writes into it
        // later reaches the gun.
        gun->gunConfig = record = Shared<UpgradeWeaponRecord>::make();
        gun->gunLoader = Shared<GunLoader>::make();
        record->gunType = std::uint8_t(GunType::Normal);
        record->bulletCount = 1;
        record->trailSize = 1;
        player->gun = gun;
        player->autoAimManager = Shared<AutoAimManager>::make(player, List<Handle<AutoTargetCrosshair>>());
        hud = create("Hud")->add<SilentHud>();
        session.frame();
    }

    Handle<Head> Zombie(const Vector3& place) {
        const Handle<SceneObject> object = create("Zombie");
        object->setPosition(place);
        object->setLayer(kLayerRovivu);
        const Handle<Head> zombie = object->add<Head>();
        object->add<BoxCollider>();
        const Handle<SceneObject> head = create("Head", object);
        FastColliderNode node;
        node.transform = head;
        // The FastCollider goes on before the part that detects hits, whose fastCollider is read
        // below without being assigned here.
        head->add<FastCollider>()->colliderNodes = {node};
        zombie->head = head->add<RovivuPartDetectOnHit>();
        zombie->head->part = zombie->head->cachePart = RovivuPart::Head;
        zombie->headPart = zombie->head;
        zombie->headCollider = zombie->head->fastCollider;
        zombie->totalHP = 100;
        // Head and body hold 50 each, which adds up to the total of 100.
        zombie->curHeadHP = zombie->curBodyHP = 50;
        zombie->SetCurTotalHP(100);
        // Marks the zombie as alive and fully set up, as no spawner has done it.
        zombie->livingState = RovivuLivingState::ROVIVU_LIVING;
        zombie->initRovivuState = InitState::INIT_END;
        return zombie;
    }

    // Kind and bullet count are written on each call, so a Shoot() after a shotgun blast is a
    // normal single shot again. It goes straight to FireDoneEvent and waits for no fire rate, so
    // two calls in a row are two shots.
    void Shoot(GunType kind = GunType::Normal, int bullets = 1) {
        record->gunType = std::uint8_t(kind);
        record->bulletCount = std::uint8_t(bullets);
        system->state.gameState = GameState::GAME_STATE_ACTION_PHRASE;
        hud->FireDoneEvent(player);
    }

    Handle<TestPlayer> player;
    Handle<GunController> gun;
    Shared<UpgradeWeaponRecord> record;
    Handle<SilentHud> hud;
};

TEST_F(ShotsTest, aShotHitsWhatIsAhead) {
    const Handle<Head> near = Zombie({0, 1.7f, 10}), far = Zombie({0, 1.7f, 20});
    session.frame();
    Shoot();
    EXPECT_EQ(near->hits, 1);
    EXPECT_EQ(far->hits, 0);
    // With a limit of 2 the same line of fire reaches both zombies: near goes from 1 to 2 hits,
    // far from 0 to 1.
    gun->penetrateLimit = 2;
    Shoot();
    EXPECT_EQ(near->hits, 2);
    EXPECT_EQ(far->hits, 1);
    EXPECT_EQ(battle->numberOfShootedAmmo, 2);
    // This counts shots, not victims: the two shots caused three hits, but the count is 2.
    EXPECT_EQ(battle->numberOfShootedAmmoOnRovivu, 2);
    EXPECT_TRUE(battle->IsShoted);
    EXPECT_EQ(ControlResult::shotCount(), 2);

    // Emptied so that the single entry expected below belongs to the miss. Turned round at z 0,
    // the shot ends 100 away, at z -100.
    hud->listPointTrail.clear();
    player->object().setRotation(Quaternion::euler(0, 180, 0));
    Shoot();
    EXPECT_EQ(battle->numberOfShootedAmmoOnRovivu, 2);
    ASSERT_EQ(hud->listPointTrail.size(), 1);
    EXPECT_NEAR(hud->listPointTrail[0].point.z, -100, 0.1f) << "a miss is seen, too";
}

TEST_F(ShotsTest, eachPelletOfAShotgunHurts) {
    const Handle<Head> zombie = Zombie({0, 1.7f, 5});
    session.frame();
    Shoot(GunType::ShotGun, 6);
    // The limit of one zombie holds for each pellet, so all six hit the same zombie.
    EXPECT_EQ(zombie->hits, 6);
    EXPECT_TRUE(gun->hasHitRovivu);
    hud->listPointTrail.clear();
    // With no pellets nothing is hit and no trail is drawn either.
    Shoot(GunType::ShotGun, 0);
    EXPECT_EQ(zombie->hits, 6);
    EXPECT_TRUE(hud->listPointTrail.empty());
}

TEST_F(ShotsTest, lockedTargetsShareTheBullets) {
    List<Handle<Bell>> bells;
    for (int i = 0; i < 3; ++i) {
        const Handle<Head> zombie = Zombie({float(i), 1.7f, 10});
        bells.add(zombie->head->object().add<Bell>());
        player->autoAimManager->listTarget.add(zombie->head->fastCollider);
    }
    // One bullet for three targets still rings each bell once. With one target left, the three
    // bullets of the next shot all go there: 1 + 3 = 4.
    Shoot(GunType::AutoAim, 1);
    for (const Handle<Bell>& bell : bells) EXPECT_EQ(bell->rings, 1) << "a round is always finished";
    // No trail is set on this gun, so the hits count within Shoot and no frame has to run before
    // the bells are read.
    player->autoAimManager->listTarget = {player->autoAimManager->listTarget.first()};
    Shoot(GunType::AutoAim, 3);
    EXPECT_EQ(bells.first()->rings, 4);
    // The destroyed target stays in the list, so the shot below has bullets but nobody to give
    // them to and must still return.
    engine::destroy(Handle<SceneObject>(bells.first()->object()));
    Shoot(GunType::AutoAim, 3);  // ends, though nothing is left to shoot at
}

TEST_F(ShotsTest, autoAimLocksOneTargetWithEachSearch) {
    record->gunType = std::uint8_t(GunType::AutoAim);
    // Also the number of locks expected below, though three zombies are in view.
    record->bulletCount = 2;
    record->angle = 10;
    record->radiusCast = 5;
    List<Handle<Head>> zombies = {Zombie({1, 1.7f, 20}), Zombie({0, 1.7f, 10}), Zombie({-1, 1.7f, 30})};
    for (const Handle<Head>& zombie : zombies) system->state.zombilePool->zombiesSpawned.add(zombie);
    const auto search = [&](int frames) {
        for (int i = 0; i < frames; ++i) {
            session.frame();
            player->autoAimManager->UpdateAutoAim();
        }
        return player->autoAimManager->listTarget;
    };
    EXPECT_EQ(search(7).size(), 1);
    // The nearest comes first: z 10, then z 20. The zombie at z 30 is left out although it lies
    // closer to the line of sight than the one at z 20, about 1.9 degrees against 2.9, so distance
    // decides and not angle.
    EXPECT_EQ(search(20), (List<Handle<FastCollider>>{zombies[1]->headCollider, zombies[0]->headCollider}));

    const Handle<SceneObject> wall = create("Wall");
    wall->setLayer(kLayerGround);
    // Halfway to the zombie at z 10, so that one must lose the lock it already has.
    wall->setPosition({0, 1.7f, 5});
    wall->add<BoxCollider>();
    EXPECT_FALSE(search(20).contains(zombies[1]->headCollider));
    // A quarter turn puts all of them outside the angle of 10, and old locks must not remain.
    player->object().setRotation(Quaternion::euler(0, 90, 0));
    EXPECT_TRUE(search(20).empty());
}

TEST_F(ShotsTest, aHeldTriggerFiresAsSoonAsTheGunCan) {
    FiringData firing;
    int frames = 0;
    for (; !firing.IsEnd(); ++frames) {
        session.frame();
        firing.UpdateCountFireRate(player);
    }
    // At 60 frames a second, 6 frames are 0.1 seconds, which fits the gun's fireRate of 100 read
    // as milliseconds.
    EXPECT_NEAR(frames, 6, 1);
    EXPECT_LT(firing.countFireRate, 0.02f);  // what was left over counts
}

TEST_F(ShotsTest, dronesChooseTheNearestTheyCanReach) {
    // The search goes through the zombies of the waves, so each one needs an entry in a wave's
    // list.
    battle->gamePlayWaves = {Shared<GPWave>::make()};
    List<Handle<Head>> zombies = {Zombie({0, 1.7f, 12}), Zombie({0, 1.7f, 6}), Zombie({0, 1.7f, 60})};
    for (const Handle<Head>& zombie : zombies) {
        const auto entry = Shared<RovivuSpawned>::make();
        entry->rovivuBase = zombie;
        entry->rovivuTrans = zombie->object();
        battle->gamePlayWaves[0]->rovivuList.add(entry);
    }
    // Handles are compared by id; 0 stands for no target.
    const auto target = [&](float range) { return battle->FindDroneTargetRovivu(player, range).id(); };
    EXPECT_EQ(target(50), zombies[1].id());
    EXPECT_EQ(target(3), 0u);
    zombies[2]->SetCurTotalHP(5);
    battle->AddAttackingPlayerRovivu(player->playerId, zombies[0]);
    battle->AddAttackingPlayerRovivu(player->playerId, zombies[2]);
    // The zombies at 12 and 60 attack the player, and the one at 60 has only 5 HP left. With a
    // range of 50 it is out of reach, and the choice falls on the nearest, at 6, not on the other
    // attacker at 12.
    EXPECT_EQ(target(100), zombies[2].id()) << "the weakest attacker goes first";
    EXPECT_EQ(target(50), zombies[1].id());
    // Makes IsDeadExtention true, so the nearest is passed over and the one at 12 is next.
    zombies[1]->life = 0;
    EXPECT_EQ(target(50), zombies[0].id());
    EXPECT_TRUE(battle->FindRovivuRandom(player->object()));
}

TEST_F(ShotsTest, thingsBreakAfterTheirHits) {
    const Handle<ControlDynamicObject> tank = create("Tank")->add<ControlDynamicObject>();
    tank->heath = 2;
    tank->timeScale = 0.1f;
    // Before Init the object counts as destroyed, and this hit must do no harm: after Init it
    // still takes two hits to break.
    tank->BeHit({}, GunType::Normal);
    session.frame();
    EXPECT_EQ(tank->currentState, ControlDynamicObject::eState::Destroyed);  // it isn't in play yet
    tank->Init(ControlDynamicObject::eDynamicObject::Environment);
    // Twice the timeScale of 0.1, enough for the object to reach its full size.
    Seconds(0.2f);
    EXPECT_EQ(tank->object().localScale(), Vector3(1, 1, 1));
    tank->BeHit({}, GunType::Normal);
    EXPECT_FALSE(tank->Destroyed());
    tank->BeHit({}, GunType::Normal);
    session.frames(3);
    EXPECT_TRUE(tank->Destroyed());
    EXPECT_EQ(tank->object().localScale(), Vector3());
}

TEST_F(ShotsTest, aShotThatOnlyHasADirectionHitsScenery) {
    const Handle<Head> zombie = Zombie({0, 1.7f, 5});
    const Handle<SceneObject> object = create("Tank");
    object->setLayer(kLayerDynamic);
    object->setPosition({0, 1.7f, 10});
    object->add<BoxCollider>();
    const Handle<ControlDynamicObject> tank = object->add<ControlDynamicObject>();
    tank->heath = 3;
    tank->Init(ControlDynamicObject::eDynamicObject::Environment);
    session.frame();
    const Vector3 eye = player->object().position();
    // The shot backwards meets nothing. Of the 3 health the two forward shots leave 1, and the
    // small grenade takes that.
    hud->BulletFreeHit(player, eye, Vector3::back(), GunType::Normal, 1, 0);
    hud->BulletFreeHit(player, eye, Vector3::forward(), GunType::Normal, 1, 0);
    hud->BulletFreeHit(player, eye, Vector3::forward(), GunType::Normal, 1, 0);
    EXPECT_FALSE(tank->Destroyed());
    hud->MiniGrenadesFreeHit(player, eye, Vector3::forward(), GunType::Normal, 1, 0);
    session.frames(3);
    EXPECT_TRUE(tank->Destroyed());
    // The zombie stands at z 5, in front of the tank at z 10, yet these shots pass it by.
    EXPECT_EQ(zombie->hits, 0);
}

TEST(ParticleEffects, faceOutOfTheSideThatWasHit) {
    // The box measures 2 by 4 by 6, so its sides lie 1, 2 and 3 from the middle: {0, 2, 1} is on
    // the top and must give up. The last point lies on no side and gets forward.
    const struct {
        Vector3 point, expected;
    } cases[] = {
        {{1, 0.5f, 0}, {1, 0, 0}}, {{-1, 0.5f, 0}, {-1, 0, 0}}, {{0, 2, 1}, {0, 1, 0}},
        {{0, -2, 1}, {0, -1, 0}},  {{0, 0, -3}, {0, 0, 1}},     {{0.2f, 0.2f, 0.2f}, {0, 0, 1}},
    };
    for (const auto& [point, expected] : cases) {
        // Turning the forward axis by the result gives the direction the effect faces; a roll
        // about that axis isn't checked.
        const Vector3 forward = ParticleEffects::OutOfSide(point, {2, 4, 6}) * Vector3(0, 0, 1);
        EXPECT_LT(distance(forward, expected), 0.01f) << point.x << " " << point.y << " " << point.z;
    }
}

TEST_F(ShotsTest, aSceneKnowsItsWaysAndHoles) {
    TrollRouteManager::Init();  // a scene without them
    const Handle<TrollRouteManager> ways = create("Ways")->add<TrollRouteManager>();
    // The manager exists but Init hasn't run since, so it knows no route yet.
    EXPECT_FALSE(ways->GetRoute(0));
    for (const char* name : {"A", "B"}) create(name, ways->object())->add<QRoute>();
    TrollRouteManager::Init();
    EXPECT_EQ(ways->GetRoute(1)->object().name(), "B");
    // An index past the end gives the first route. It doesn't wrap round, as 7 modulo 2 would be
    // 1, which is B.
    EXPECT_EQ(ways->GetRoute(7)->object().name(), "A");

    const Handle<HoleManager> holes = create("Holes")->add<HoleManager>();
    create("Drain", holes->object())->add<QHole>()->holeType = HoleType::Down;
    HoleManager::Init();
    EXPECT_EQ(holes->getHoleDown()->object().name(), "Drain");
    // Only a hole of type Down exists, and asking for the other kind gives an empty handle.
    EXPECT_FALSE(holes->getHoleUp());
}

// --- Projectiles ------------------------------------------------------------------------------------------

class ProjectilesTest : public ShotsTest {
protected:
    /// The projectiles as they ship, in a folder of their own.
    static std::string Projectiles() {
        const std::string folder = createTemporaryFolder();
        for (const char* part : {"/Effects", "/Guns/Blaster/Effects"}) {
            // The parent folders have to exist first, since copy creates only the last one.
            // Without the recursive option it takes the files of each folder but not its
            // subfolders.
            std::filesystem::create_directories(folder + part);
            std::filesystem::copy("content" + std::string(part), folder + part);
        }
        return folder;
    }

    ProjectilesTest() : ShotsTest(Projectiles()) {
        // Pools are found by name, here and in FlyingThings, so the name must match exactly.
        create("EffectPoolManager")->add<Pool>();
        gun->spawnPool = create("TrailEffect")->add<Pool>();
        gun->isRightGunShooting = true;
        system->state.gameState = system->state.gameNextState = GameState::GAME_STATE_ACTION_PHRASE;
        gun->damage = 100;
    }
    // Sums the copies in use in the effect pool and in the gun's own pool; 0 means everything
    // fired has been given back.
    int FlyingThings() const {
        return Pool::named("EffectPoolManager")->copiesOut().size() + gun->spawnPool->copiesOut().size();
    }
};

TEST_F(ProjectilesTest, theBlasterChargesWithItsHits) {
    const Handle<Head> zombie = Zombie({0, 1.7f, 10});
    for (int shot = 0; shot < 3; ++shot) {
        // Still 0 before the third shot: it takes three hits to earn one charge.
        EXPECT_EQ(gun->blasterCountKill, 0);
        Shoot(GunType::Blaster);
        Seconds(0.4f);
    }
    EXPECT_EQ(zombie->skillHits.size(), 3);
    EXPECT_EQ(gun->blasterCountKill, 1);

    gun->blasterCountKill = 3;
    system->userData.GunLevel() = 50;
    Shoot(GunType::Blaster);
    EXPECT_EQ(gun->blasterCountKill, 0) << "the strong shot takes all charges";
    Seconds(0.6f);
    ASSERT_EQ(zombie->skillHits.size(), 4);
    // Three charges at gun level 50 double the damage of the first plain bolt, within 1.
    EXPECT_NEAR(zombie->skillHits[3], 2 * zombie->skillHits[0], 1);
    EXPECT_EQ(gun->countBlasterBullet, 0);
    Seconds(3);
    EXPECT_EQ(FlyingThings(), 0);
}

TEST_F(ProjectilesTest, boltsEndWithTheLastZombieThatTheyPierce) {
    gun->penetrateLimit = 2;
    const Handle<Head> zombies[] = {Zombie({0, 1.7f, 8}), Zombie({0, 1.7f, 12}), Zombie({0, 1.7f, 16})};
    Shoot(GunType::Blaster);
    Seconds(0.5f);
    EXPECT_EQ(zombies[0]->skillHits.size(), 1);
    EXPECT_EQ(zombies[1]->skillHits.size(), 1);
    // The limit of 2 is used up at z 8 and z 12, so the bolt never gets to z 16.
    EXPECT_EQ(zombies[2]->skillHits.size(), 0);

    const Handle<SceneObject> wall = create("Wall");
    wall->setLayer(kLayerGround);
    wall->setPosition({0, 1.7f, 5});
    wall->add<BoxCollider>();
    Shoot(GunType::Blaster);
    Seconds(0.5f);
    EXPECT_EQ(zombies[0]->skillHits.size(), 1) << "behind a wall nobody is hurt";
}

TEST_F(ProjectilesTest, bulletsFollowTheirTarget) {
    gun->myTrail.add(load<SceneObject>("Effects/MyTrail")->component<MyTrail>());
    const Handle<Head> zombie = Zombie({0, 1.7f, 20});
    player->autoAimManager->listTarget = {zombie->head->fastCollider};
    Shoot(GunType::AutoAim, 3);
    // Moved after the shot, so only bullets that steer can still hit it.
    zombie->object().setPosition({5, 1.7f, 18});
    EXPECT_EQ(zombie->hits, 0);
    Seconds(1);
    EXPECT_EQ(zombie->hits, 3) << "each of them counts";
    EXPECT_EQ(FlyingThings(), 0);
}

TEST_F(ProjectilesTest, wavesAndRaysHurtWhatTheyMeet) {
    gun->strEffectShockWave = "Effects/EF_ShockWave";
    const Handle<Head> near = Zombie({0, 1.7f, 6}), far = Zombie({0, 1.7f, 14});
    Shoot(GunType::ShockWave);
    Seconds(2);
    // The wave hurts both zombies although penetrateLimit is 1, while the rays below stop at the
    // nearer one. The wave arrives as skill damage, the rays as bullet hits.
    EXPECT_EQ(near->skillHits.size(), 1);
    EXPECT_EQ(far->skillHits.size(), 1);
    Shoot(GunType::MultiRayLaser);
    Seconds(1.5f);
    EXPECT_EQ(near->hits, 1);
    EXPECT_EQ(far->hits, 0);
    EXPECT_EQ(FlyingThings(), 0);
}

TEST_F(ProjectilesTest, rocketsEndInBlastsThatEnd) {
    gun->gunID = 19;
    const Handle<Head> zombie = Zombie({0, 1.7f, 20});
    player->autoAimManager->listTarget = {zombie->head->fastCollider};
    Shoot(GunType::RocketLauncher, 2);
    EXPECT_EQ(world().all<RocketLauncherBullet>().size(), 2);
    Seconds(2.2f);
    // Each of the two rockets has burst into two pieces by now.
    EXPECT_EQ(world().all<RocketLauncherBulletPiece>().size(), 4);
    Seconds(6);
    EXPECT_EQ(FlyingThings(), 0);
}

TEST_F(ProjectilesTest, theMuzzleLightsUpForAMoment) {
    gun->lightEffect = create("Light")->add<Light>();
    gun->lightEffect->setEnabled(false);
    gun->object().setActive(true);
    gun->PlayFireEffect("ef1");
    EXPECT_TRUE(gun->lightEffect->isEnabled());
    // Switched off again, or the light of the first effect would hide that item 23 doesn't turn it
    // on.
    gun->SetLightFx(false);
    record->idItem = 23;
    gun->PlayFireEffect("ef1");
    EXPECT_FALSE(gun->lightEffect->isEnabled());
}

}  // namespace
}  // namespace QProject
