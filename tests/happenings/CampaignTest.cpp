/*
 * Plays chosen battles of the campaign to check what only they contain: odd entrances, throwers on
 * a roof, bosses who summon, eggs, zombies with orders, and climbers. Each test begins a battle,
 * usually sends its own zombie through a chosen door or lets the bot play, and then waits with a
 * time limit for something to happen. Where the result of a wait is compared with its own limit, a
 * smaller value means that the event came in time. The fixtures build on one another, from sending
 * a single zombie to sending groups with orders.
 */
#include "battle/bot/PlayerAutoPlay.h"
#include "battle/scene/markers/RovivuPlacement.h"
#include "config/ConfigManager.h"
#include "config/zombies/ConfigRovivu.h"
#include "tests/happenings/SceneBattle.h"
#include "zombies/RovivuBase.h"
#include "zombies/kinds/special/RovivuEgg.h"
#include "zombies/pool/RovivuPoolManager.h"
#include "zombies/thrown/OBThrowByRovivu.h"

namespace QProject {
namespace {

/// What only some battles of the campaign have.
class CampaignTest : public SceneBattle {
protected:
    // Fills in a spawn record by hand and passes it to the battle, which leaves the new zombie in
    // the record's rovivuBase. The result can be empty when the battle has no zombie of that kind
    // to give, so callers that try several kinds have to check it. Orders of "0" mean none.
    Handle<RovivuBase> Send(int zombie, int door, const std::string& orders = "0") {
        auto comer = Shared<RovivuSpawned>::make();
        comer->rovivuId = zombie;
        comer->rovivuType = Tables().configRovivu()->GetRovivuType(zombie);
        comer->spawnPointIndex = door;
        comer->rovivuMoveSpeed = comer->baseScore = 1;
        comer->rovivuAction = orders;
        Battle().SpawnRovivu(comer, 0);
        return comer->rovivuBase;
    }
    /// The first gun can win it.
    void BeginWeak(int battle) {
        // The health bias is changed inside the function handed to Begin, and it captures the
        // battle number by value, so it does not matter when Begin calls it.
        Begin(battle, MissionType::Normal, [battle] {
            QSystem::instance()->GetConfigByID(battle, MissionType::Normal)->biasHealthRovivu = 1;
        });
    }
    // Height in world coordinates; whoever stands on the floor is near 0, as the entrances test
    // expects.
    static float HeightOf(const Handle<RovivuBase>& zombie) { return zombie->object().position().y; }
};

/// A battle of each scene that has both kinds of zombies ready.
class EntrancesTest : public CampaignTest, public testing::WithParamInterface<int> {};

// Picks a kind of zombie that can use the given entrance. Whatever has no case of its own, such as
// Falldown, gets the tramp.
int WhoComesBy(AppearanceType entrance) {
    constexpr int kDrifter = 101, kTramp = 151, kStray = 1351;
    switch (entrance) {
        case AppearanceType::Jump_Any_Height:
            return kDrifter;
        case AppearanceType::CreepOut:
            return kStray;
        default:
            return kTramp;
    }
}

TEST_P(EntrancesTest, whoeverComesInByADoorOfItsOwnGoesOnToThePlayer) {
    constexpr int kTwinbud = 4001;
    Begin(GetParam());
    int tried = 0;
    // Goes through every door of the battle but tries only the special entrances. Comers stay on
    // the field while later doors are tried, so each check looks at its own comer.
    for (int door = 0; door < Battle().rovivuSpawnPoints.size(); ++door) {
        const Handle<SceneObject> point = Battle().rovivuSpawnPoints[door];
        const Handle<RovivuPlacement> placement = point->component<RovivuPlacement>();
        const AppearanceType entrance = placement->appearanceType;
        if (placement->longRangeAttack) continue;
        if (entrance == AppearanceType::Normal || entrance == AppearanceType::Broken_Ceiling) continue;
        Handle<RovivuBase> comer = Send(WhoComesBy(entrance), door);
        // Some battles have no tramp for a fall, so a second kind gets a chance before the door is
        // given up.
        if (!comer && entrance == AppearanceType::Falldown) comer = Send(kTwinbud, door);
        if (!comer) continue;  // another battle sends that kind
        // Measured from the door and not from the zombie, whose entrance may already have moved
        // it. From a door 12 away, the zombie has to get within 10 of the player in 25 seconds.
        const float way = distance(point->position(), Hero().position());
        EXPECT_LT(
            Until([&] { return distance(comer->object().position(), Hero().position()) < way - 2; }, 25), 25)
            << point->name();
        // By now the entrance must be over, with the zombie down on the floor and not stuck at the
        // height of its door.
        EXPECT_LT(std::abs(HeightOf(comer)), 0.3f) << point->name();
        ++tried;
    }
    // Without this, a battle in which each door was skipped would pass without having checked a
    // thing.
    EXPECT_GT(tried, 0);
}

INSTANTIATE_TEST_SUITE_P(Scenes, EntrancesTest, testing::Values(1, 7, 8, 9, 3, 17, 60));

TEST_F(CampaignTest, theProfessorOnTheRoofThrowsFromThere) {
    constexpr int kChemistry = 36, kProfessor = 2251;
    Begin(kChemistry);
    Battle().StopAllSpawnRovivuCoroutine();
    // The lambda's parameter is generic, so the word template is needed for the compiler to read
    // the angle bracket as a template argument. A negative index means that no door is meant for
    // long range.
    const int roof = Battle().rovivuSpawnPoints.findIndex(
        [](const auto& point) { return point->template component<RovivuPlacement>()->longRangeAttack; });
    ASSERT_GE(roof, 0);
    const Handle<RovivuBase> professor = Send(kProfessor, roof);
    ASSERT_LT(Until([] { return !OBThrowByRovivu::CurActivated().empty(); }, 30), 30);
    // Checked at the moment something has been thrown, so he must have thrown it from above and
    // not after climbing down.
    EXPECT_GT(HeightOf(professor), 5);
}

TEST_F(CampaignTest, aWidowComesDownFromTheRoofOnHerThread) {
    constexpr int kChoir = 56, kWidow = 5902, kRafters = 1;
    Begin(kChoir);
    Battle().StopAllSpawnRovivuCoroutine();
    const Handle<RovivuBase> widow = Send(kWidow, kRafters);
    // She has to start above 4, or being below 3.5 later would not prove that she came down.
    ASSERT_GT(HeightOf(widow), 4);
    EXPECT_LT(Until([&] { return HeightOf(widow) < 3.5f; }, 60), 60);
}

class CallingBossTest : public CampaignTest, public testing::WithParamInterface<int> {};

// Weakens the boss until the first gun can beat him, lets the bot fight, and stops as soon as a
// helper is in action or the battle is over.
TEST_P(CallingBossTest, hisHelpersStandOnTheField) {
    constexpr double kWeak = 9000;  // hit points, for the first gun
    Begin(GetParam(), MissionType::Normal, [&] {
        const auto battle = QSystem::instance()->GetConfigByID(GetParam(), MissionType::Normal);
        battle->biasHealthRovivu = 1;
        const Shared<RovivuRecord> row = Tables().configRovivu()->GetRovivuRecord(battle->bossID);
        // Armor is scaled before totalHP is overwritten, because the factor needs the old value. A
        // boss with 90000 points and 300 armor would end up with 9000 and 30, so the two keep
        // their proportion.
        row->armor *= kWeak / row->totalHP;
        row->totalHP = kWeak;
    });
    PlayerAutoPlay::ofMainPlayer()->isAutoPlayBattle = true;
    // Finds a summoned zombie that still exists and has begun to act; entries can be empty. The
    // last return names its type so that both returns deduce the same one.
    const auto helper = [] {
        for (const auto& [id, zombie] : Battle().zombiesSummoned) {
            if (zombie && zombie->isStartedAction) return zombie;
        }
        return Handle<RovivuBase>();
    };
    // An outcome ends the wait as well, so that a boss who dies without calling anybody fails at
    // the next check and not after four minutes.
    ASSERT_LT(Until([&] { return Battle().HasOutcome() || helper(); }, 240), 240);
    ASSERT_TRUE(helper()) << "he fell alone";
    EXPECT_FALSE(helper()->IsBoss());
    EXPECT_LT(distance(helper()->object().position(), Hero().position()), 40);
}

INSTANTIATE_TEST_SUITE_P(Campaign, CallingBossTest, testing::Values(20, 30, 35, 45, 60));

TEST_F(CampaignTest, eggsHatchWhenTheyAreShotAndAllThatWasInsideHasToFall) {
    constexpr int kWithEggs = 48;
    BeginWeak(kWithEggs);
    ASSERT_GT(Battle().rovivuEggs.size(), 1);
    const Handle<RovivuEgg> egg = Battle().rovivuEggs.first();
    // A copy of the position, taken before the hit, to compare with where the hatchling appears.
    const Vector3 nest = egg->object().position();
    const int before = Battle().countZb;
    egg->BeHit();
    ASSERT_LT(Until([&] { return !egg->hatchlings.empty(); }, 10), 10);
    const Handle<RovivuBase> hatched = egg->hatchlings.first()->rovivuBase;
    ASSERT_TRUE(hatched);
    EXPECT_LT(distance(hatched->object().position(), nest), 1);
    Wait(3);
    // At least, not exactly: ordinary zombies may arrive during the same three seconds.
    EXPECT_GE(Battle().countZb, before + egg->hatchlings.size());

    PlayerAutoPlay::ofMainPlayer()->isAutoPlayBattle = true;
    ASSERT_LT(Until([] { return Battle().HasOutcome(); }, 300), 300);
    // Hatchlings were added to countZb, so the totals agree at the end only if totalRovivu
    // includes them too.
    EXPECT_EQ(Battle().countZb, Battle().totalRovivu);
}

/// Sends some of those who have orders in a battle, by its ordinary doors.
class OrdersTest : public CampaignTest {
protected:
    // Doors are numbered in blocks of six, one block for each place where the player can stand.
    static constexpr int kDoorsOfAPlace = 6;

    // Finds the first entry with orders and sends that same zombie, with the same orders, as many
    // times as asked. The lists of orders and of zombies run in parallel, so one index serves
    // both. Each copy takes the next door, and more than six would run into the doors of the next
    // place.
    List<Handle<RovivuBase>> SendWithOrders(int battle, int number = 1) {
        Begin(battle);
        Battle().StopAllSpawnRovivuCoroutine();
        const List<std::string>& orders = Battle().listRovivuAction;
        const int first = orders.findIndex([](const std::string& one) { return one != "0"; });
        if (first < 0) throw Error("nobody has orders");
        List<Handle<RovivuBase>> sent;
        // PlayerPos counts from 1: place 1 starts at door 0, place 3 at door 12.
        const int door = (Battle().currBattle->PlayerPos - 1) * kDoorsOfAPlace;
        for (int i = 0; i < number; ++i)
            sent.add(Send(Battle().listRovivuBattle[first]->rovivuId, door + i, orders[first]));
        return sent;
    }
    static float WayToPlayer(const Handle<RovivuBase>& zombie) {
        return distance(zombie->object().position(), Hero().position());
    }
    // Tells the zombie of ten shots directly. No gun is fired, so nothing gets hurt and no
    // ammunition is used.
    static void Shoot(const Handle<RovivuBase>& listener) {
        constexpr int kEnoughShots = 10;
        for (int shot = 0; shot < kEnoughShots; ++shot) listener->HearShot();
    }
};

TEST_F(OrdersTest, whoWaitsGoesForThePlayerWhenThereAreShots) {
    const Handle<RovivuBase> zombie = SendWithOrders(12).first();
    // Gives it time to walk in and settle; only then is its distance worth keeping for comparison.
    Wait(3);
    const float way = WayToPlayer(zombie);
    Wait(5);
    EXPECT_NEAR(WayToPlayer(zombie), way, 0.3);
    Shoot(zombie);
    EXPECT_LT(Until([&] { return WayToPlayer(zombie) < way - 4; }, 15), 15);
}

TEST_F(OrdersTest, whoPatrolsComesNoNearerUntilThen) {
    const Handle<RovivuBase> zombie = SendWithOrders(18).first();
    // Long enough for somebody who simply walked up to the player to have arrived.
    Wait(40);
    EXPECT_GT(WayToPlayer(zombie), 10);
    Shoot(zombie);
    EXPECT_LT(Until([&] { return WayToPlayer(zombie) < 6; }, 30), 30);
}

TEST_F(OrdersTest, theBattleIsLostWhenMoreEscapeThanMay) {
    SendWithOrders(38, 3);
    EXPECT_LT(Until([] { return Battle().HasOutcome(); }, 60), 60);
    EXPECT_TRUE(Battle().Showlosegame);
}

/// With him nobody is left, which would win it.
TEST_F(OrdersTest, theBattleIsLostByTheLastWhoGetsAway) {
    constexpr int kOneTooMany = 3;
    SendWithOrders(38, kOneTooMany);
    // Waves count from 0, so this is the last one, and with nothing remaining in it no more
    // zombies are due. The third escape then empties the field and breaks the limit at once, and
    // the loss must win over the victory.
    Battle().currWaveBattle = Battle().numberWaveBattle - 1;
    Battle().gamePlayWaves.last()->remainRovivu = 0;
    const int before = QSystem::instance()->state.rovivuRemainInBattle;
    EXPECT_LT(Until([] { return Battle().HasOutcome(); }, 60), 60);
    EXPECT_TRUE(Battle().Showlosegame);
    EXPECT_EQ(QSystem::instance()->state.rovivuRemainInBattle, before - kOneTooMany);
}

/// Fire can still kill him while he vanishes.
TEST_F(OrdersTest, whoGetsAwayIsCountedOnce) {
    const Handle<RovivuBase> runaway = SendWithOrders(38).first();
    // A reference, so it follows the running counter, while the next line keeps a copy of its
    // present value.
    const int& left = QSystem::instance()->state.rovivuRemainInBattle;
    const int before = left;
    ASSERT_LT(Until([&] { return runaway->hasEscape; }, 60), 60);
    EXPECT_EQ(left, before - 1);
    runaway->DeadImmediately();
    EXPECT_EQ(left, before - 1);
}

/// Who leaves the floor, and how high.
struct Climber {
    // The battle to play, the kind to watch, and the height in world units that it has to exceed.
    int battle;
    RovivuModel kind;
    float height;
};

class ClimbersTest : public CampaignTest, public testing::WithParamInterface<Climber> {};

TEST_P(ClimbersTest, leaveTheFloor) {
    const Climber& climber = GetParam();
    BeginWeak(climber.battle);
    PlayerAutoPlay::ofMainPlayer()->isAutoPlayBattle = true;
    // Only heights below 10 count as climbing; anything higher up is ignored.
    const auto isUp = [&](const Handle<RovivuBase>& zombie) {
        return zombie->GetRovivuType() == climber.kind && HeightOf(zombie) > climber.height &&
               HeightOf(zombie) < 10;
    };
    const auto isAnyUp = [&] {
        return QSystem::instance()->RovivuPool()->GetLivingRovivu().findIndex(isUp) >= 0;
    };
    EXPECT_LT(Until([&] { return Battle().HasOutcome() || isAnyUp(); }, 300), 300);
    // The wait also ends with the battle, so this is what proves that somebody climbed before it
    // was over.
    EXPECT_FALSE(Battle().HasOutcome());
}

INSTANTIATE_TEST_SUITE_P(Campaign, ClimbersTest,
                         testing::Values(Climber{39, RovivuModel::Beetle, 1},
                                         Climber{56, RovivuModel::Spider, 4}));

}  // namespace
}  // namespace QProject
