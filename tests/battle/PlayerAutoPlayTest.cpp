/*
 * Lets the bot play against motionless marks and judges it by where the player looks and whether
 * the trigger was pressed. The fixture builds a player with an eye camera, a gun and a bare HUD,
 * then sets the bot's profile before calling Init. Zombie places a target and adds it to the pool
 * of spawned zombies; Play then alternates the bot's updates with frames of the session. Two
 * further tests cover the start of a battle after a cutscene and the places a
 * RovivuDestinationLimit offers.
 */
#include "battle/bot/PlayerAutoPlay.h"

#include "battle/hud/MainUIEvent.h"
#include "battle/player/AutoAimManager.h"
#include "battle/scene/CutSceneManager.h"
#include "battle/scene/markers/RovivuDestinationLimit.h"
#include "battle/shots/FastCollider.h"
#include "battle/weapons/GunController.h"
#include "config/weapons/UpgradeWeaponRecord.h"
#include "config/zombies/ConfigRovivuBehavior.h"
#include "core/definitions/ConsumableType.h"
#include "data/UserData.h"
#include "engine/drawing/Camera.h"
#include "engine/object/Describe.h"
#include "engine/ui/Control.h"
#include "tests/battle/BattleTest.h"
#include "tests/navigation/Arena.h"
#include "zombies/body/RovivuPartDetectOnHit.h"
#include "zombies/equipment/RovivuEquipment.h"

namespace QProject {

/// Stands in view, with a head above its body.
class Mark : public Dummy {
public:
    // Leaves livingState as the means by which a test takes a mark out of the fight.
    bool IsDeadExtention() override { return false; }
};
DESCRIBE(Mark, Component) {}

/// Passes the presses of its button on.
class ButtonHud : public MainUIEvent {
public:
    // The three overrides are empty because this HUD sits on a bare object without the widgets of
    // the real layout. It is still reached through MainUIEvent::instance().
    void started() override {}
    void frame() override {}
    void disabled() override {}
};
DESCRIBE(ButtonHud, Component) {}

class Helmet : public RovivuEquipment {};
DESCRIBE(Helmet, Component) {}

namespace {

class PlayerAutoPlayTest : public BattleTest {
protected:
    PlayerAutoPlayTest() {
        Load({{}});
        player = create("Player")->add<TestPlayer>();
        player->object().setPosition({0, 1.7f, 0});
        player->mainCamera = create("Eye", player->object())->add<Camera>();
        system->state.player = player;
        const Handle<SceneObject> object = create("Gun", player->object());
        object->setActive(false);
        player->gun = object->add<GunController>();
        player->gun->gunID = 12;
        player->gun->gunConfig = Shared<UpgradeWeaponRecord>::make();
        create("Hud")->add<ButtonHud>();
        // The profile comes before Init, with full accuracy and half a second to reach a target,
        // which the waiting times in the tests rely on.
        bot.profile.AccuracyRatio = 100;
        bot.profile.TimeToTarget = 0.5f;
        bot.Init();
    }

    // Places a complete target: a head at 1.7, level with the player's eye, and a body at 1, each
    // with a collider. It is given health and marked as living and fully initialised before it
    // enters the pool of spawned zombies.
    Handle<Mark> Zombie(const Vector3& place) {
        const Handle<SceneObject> object = create("Zombie");
        object->setPosition(place);
        const Handle<Mark> zombie = object->add<Mark>();
        zombie->headPart = Part(*object, 1.7f, RovivuPart::Head);
        zombie->bodyPart = Part(*object, 1, RovivuPart::BodyUpper);
        zombie->headCollider = zombie->headPart->object().component<FastCollider>();
        zombie->totalHP = zombie->curHeadHP = zombie->curBodyHP = 50;
        zombie->SetCurTotalHP(50);
        zombie->livingState = RovivuLivingState::ROVIVU_LIVING;
        zombie->initRovivuState = InitState::INIT_END;
        zombie->moveSpeed = 1;
        system->RovivuPool()->zombiesSpawned.add(zombie);
        return zombie;
    }
    static Handle<RovivuPartDetectOnHit> Part(SceneObject& body, float height, RovivuPart kind) {
        const Handle<SceneObject> object = create("Part", body);
        object->setLocalPosition({0, height, 0});
        // The collider gets a single node that follows the part's own object.
        FastColliderNode node;
        node.transform = object;
        object->add<FastCollider>()->colliderNodes = {node};
        const auto part = object->add<RovivuPartDetectOnHit>();
        part->part = kind;
        return part;
    }

    /// Answers whether it has fired.
    bool Play(float time) {
        // Collects the trigger over all frames, so a press in just one of them counts. It is read
        // after the bot's update and before the session's frame, which might change it.
        bool fires = false;
        for (int i = 0; i < int(time * 60); ++i) {
            PlayerAutoPlay::UpdateFrame();
            bot.UpdateAutoInBattle();
            fires |= player->firingData.isFireBtnPressed;
            session.frame();
        }
        return fires;
    }
    // Measures from the player's eye, in degrees. A point at height 1.7 is level with it, so only
    // the sideways error counts there.
    float AngleTo(const Vector3& point) const {
        return angle(player->object().forward(), point - player->object().position());
    }

    Handle<TestPlayer> player;
    PlayerAutoPlay& bot = *PlayerAutoPlay::ofMainPlayer();
};

TEST_F(PlayerAutoPlayTest, turnsToTheNearestZombieAndFires) {
    Zombie({-20, 0, 20});
    const Handle<Mark> near = Zombie({6, 0, 6});
    // The near mark stands 45 degrees to the right. Three frames are too few to turn that far, and
    // the bot must not fire before it faces its target.
    EXPECT_FALSE(Play(0.05f)) << "too far off its view";
    EXPECT_TRUE(Play(2));
    EXPECT_LT(AngleTo({6, 1.7f, 6}), 3);

    // A dying mark no longer counts, so the bot has to swing about 90 degrees to the far one on
    // the left.
    near->livingState = RovivuLivingState::ROVIVU_DYING;
    Play(3);
    EXPECT_LT(AngleTo({-20, 1.7f, 20}), 3) << "then to the next one";
}

TEST_F(PlayerAutoPlayTest, aimsBelowAHelmet) {
    bot.profile.HelmetAvoidanceRatio = 100;
    const Handle<Mark> zombie = Zombie({0, 0, 4});
    zombie->rovivuEquipment = zombie->object().add<Helmet>();
    zombie->rovivuEquipment->hasHat = true;
    Play(2);
    // The body at height 1 and the head at 1.7 are about 10 degrees apart at a distance of 4, so a
    // limit of 3 tells them apart.
    EXPECT_LT(AngleTo({0, 1, 4}), 3);
}

TEST_F(PlayerAutoPlayTest, letsGoOfTheTriggerToTakeACapsule) {
    OrderedMap<int, int>& items = system->userData.consumables;
    const int capsule = int(ConsumableType::CryoCapsule);
    const Handle<SceneObject> controls = create("Controls", MainUIEvent::instance()->object());
    const Handle<Button> button = create("Capsule", controls)->add<Button>();
    // Pressing the button empties the stock, so a stock of 0 shows that the bot has pressed it.
    button->clicked.add(button, [&items] { items.set(capsule, 0); });
    items.set(capsule, 1);
    Zombie({0, 0, 4});
    Zombie({1, 0, 4});

    player->gun->handStatus = TwoHandStatus::ShootIdle;
    // With a capsule to take, the bot keeps the trigger released although targets stand in front
    // of it, and it goes on waiting while the hands are in ShootIdle.
    EXPECT_FALSE(Play(2));
    EXPECT_EQ(items.get(capsule), 1) << "hands that fire can't take it";
    player->gun->handStatus = TwoHandStatus::Idle;
    // With idle hands one second is enough to take the capsule and to start firing again.
    EXPECT_TRUE(Play(1));
    EXPECT_EQ(items.get(capsule), 0);
}

TEST_F(PlayerAutoPlayTest, firstShootsWhoMustNotEscape) {
    Zombie({6, 0, 6});
    // The runaway is twice as far away as the other mark. It goes first because its behaviour ends
    // in an escape and the challenge is lost by escapes; both conditions are set below.
    const Handle<Mark> runaway = Zombie({-12, 0, 12});
    runaway->curBehavior = RovivuBehavior::Move;
    runaway->curBehaviorDetail = Shared<ConfigRovivuBehaviorRecord>::make();
    runaway->curBehaviorDetail->EndAction = int(EndAction::Escape);
    battle->challengeChecker.failedCondition = ChallengeFailedCondtion::RovivuEscape;
    battle->challengeChecker.failedParam = 2;
    Play(2);
    EXPECT_LT(AngleTo({-12, 1.7f, 12}), 3);
}

TEST_F(PlayerAutoPlayTest, anOpeningWithoutARideBeginsTheBattle) {
    system->state.player = nullptr;
    CutSceneManager::isPlayingCutScene() = true;
    FillPool();
    // Ends the opening without any player or ride. The flag must fall within this call, and the
    // first zombie follows in the seconds after it.
    CutSceneManager::CutSceneDone();
    EXPECT_FALSE(CutSceneManager::isPlayingCutScene());
    Seconds(5);
    EXPECT_EQ(OnField().size(), 1);
}

TEST(RovivuDestinationLimitTest, offersAnArcWithinThePlayersView) {
    Session session;
    const Arena arena;
    const auto area = create("Area")->add<RovivuDestinationLimit>();
    area->Radius = 3;
    const Handle<SceneObject> hero = create("Hero");
    hero->setPosition({0, 1.7f, -8});
    area->SetData(hero, -60, 60, false, {});
    EXPECT_EQ(area->ListPossibleDes.size(), 9);
    for (const Vector3& place : area->ListPossibleDes) {
        // The places lie on the ground, so the distance is taken from the point below the hero and
        // not from its height of 1.7.
        EXPECT_NEAR(distance(place, {0, 0, -8}), 3, 0.1f);
        // Removing the height leaves the sideways angle. It stays below 45 degrees although the
        // limits passed in are 60 to either side.
        EXPECT_LT(angle(place - Vector3{0, place.y, -8}, Vector3::forward()), 45);
    }
    area->SetData(hero, -60, 60, true, {});
    // With the fourth argument true, the area offers its own position and not one from the arc.
    EXPECT_EQ(area->ShuffledDestination(), area->object().position());
}

}  // namespace
}  // namespace QProject
