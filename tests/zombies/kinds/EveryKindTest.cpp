/*
 * Takes one zombie of each row through two whole lives, the first fresh and the second out of the
 * pool, and then compares the scene with what stood there before. LifeOfKind holds the steps of a
 * life and livesTwice calls them in order: Appears sets the zombie that the others work on, and
 * from Burns on it may already be dead. The battle counts the player's hits meanwhile, which is
 * how a zombie's job is seen to be done. A second test goes through the config tables, so that a
 * new class can't be added without a row.
 */
#include <set>
#include <typeinfo>

#include "config/ConfigManager.h"
#include "config/missions/ConfigBattle.h"
#include "config/zombies/ConfigRovivu.h"
#include "engine/assets/Assets.h"
#include "engine/drawing/MeshRenderer.h"
#include "engine/drawing/ParticleSystem.h"
#include "engine/navigation/NavAgent.h"
#include "engine/object/World.h"
#include "engine/physics/Collider.h"
#include "engine/sound/SoundSource.h"
#include "tests/support/Rows.h"
#include "tests/zombies/kinds/EveryKind.h"
#include "tests/zombies/kinds/Hindrances.h"
#include "zombies/base/Harm.h"
#include "zombies/pool/RovivuPoolManager.h"

namespace QProject {

namespace {

/// All that can be seen, touched or heard for good.
List<Handle<SceneObject>> ThingsOnTheField() {
    List<Handle<SceneObject>> things;
    // An object with several such components may be added once for each. That doesn't matter to a
    // search by contains, but LeftBehind can then name it twice.
    const auto add = [&](const auto& components, const auto& counts) {
        for (const auto& one : components) {
            if (one->isEnabled() && counts(*one)) things.add(one->object());
        }
    };
    const auto always = [](const auto&) { return true; };
    // One-shot effects and sounds end by themselves, so only what loops and is still playing
    // counts as left for good.
    const auto goesOn = [](const auto& one) { return one.loops && one.isPlaying(); };
    add(world().all<MeshRenderer>(), always);
    add(world().all<SkinnedRenderer>(), always);
    add(world().all<Collider>(), always);
    add(world().all<NavAgent>(), always);
    add(world().all<ParticleSystem>(), goesOn);
    add(world().all<SoundSource>(), goesOn);
    return things;
}

/// One life of a zombie, step by step.
class LifeOfKind {
public:
    LifeOfKind(KindBattle& field, const KindRow& row) : field(field), row(row) {}

    Handle<RovivuBase> zombie;

    // The ASSERTs in here only leave this function, so the caller has to wrap the call in
    // ASSERT_NO_FATAL_FAILURE to stop the whole test.
    void Appears() {
        zombie = field.Spawn(row.id, row.place, row.script);
        const RovivuBase& object = *zombie;
        const std::string ownClass = typeid(object).name();
        // The mangled name of a class in a namespace ends with the class name and an E. A row
        // called RovivuDeer_Something is cut at the underscore and looks for RovivuDeerE; without
        // an underscore the whole name is used.
        EXPECT_TRUE(ownClass.ends_with(row.name.substr(0, row.name.find('_')) + "E")) << ownClass;
        ASSERT_TRUE(field.RunUntil([&] { return zombie->isStartedAction; }, 2)) << "it never starts";
        EXPECT_EQ(zombie->curTotalHP(), zombie->totalHP);
        // A zombie from the pool has been burnt, held and pushed in its last life, and none of
        // that may come back with it.
        EXPECT_FALSE(zombie->isDeadAlready || zombie->harm.beingFire || zombie->BeingCC() ||
                     zombie->isPushBack);
        EXPECT_LT(WayToPlayer(), kFarthest);
        field.Run(kAppearance);
        ASSERT_FALSE(zombie->isDeadAlready) << "it has died by itself";
    }

    // Each hindrance is ended before the next begins, so that BeingCC speaks of one alone. An
    // immune zombie must not even report that it is hindered.
    void IsHindered() {
        constexpr float kTakesHold = 0.3f, kSlack = 0.1f;
        for (const Hindrance& hindrance : kHindrances) {
            SCOPED_TRACE(hindrance.name);
            const float speed = SpeedOnItsWay();
            hindrance.begin(*zombie);
            EXPECT_EQ(zombie->BeingCC(), !row.isImmune);
            // The place is only noted after this pause, so the way it still makes while the
            // hindrance takes hold isn't counted.
            field.Run(kTakesHold);
            const Vector3 place = zombie->object().position();
            field.Run(1);
            // One that walks 2 metres a second may get 0.1 + 0.05 * 2 = 0.2 metres further in this
            // second when frozen, but only 0.1 when held.
            EXPECT_LE(distance(place, zombie->object().position()), kSlack + hindrance.keeps * speed);
            hindrance.end(*zombie);
            EXPECT_FALSE(zombie->BeingCC());
        }
    }

    void IsPushed() {
        constexpr float kSpeed = 3, kPushSeconds = 0.5f, kLeast = 0.5f;  // metres
        // Measured before the push, which would otherwise be taken for its own walk. One that
        // stands still isn't required to give way.
        const bool isWalking = SpeedOnItsWay() > 0;
        const Vector3 place = zombie->object().position();
        const Vector3 away = (place - field.player()->object().position()).withY(0).normalized();
        zombie->PushBackV2(away, kSpeed, true);
        field.Run(kPushSeconds);
        // Only the part of its way that leads from the player counts; a step to the side adds
        // nothing.
        const float way = dot(zombie->object().position() - place, away);
        if (isWalking && row.isPushed) {
            EXPECT_GT(way, kLeast);
        }
        field.Run(kPushSeconds);
        // This holds for all rows, also for those that no push moves.
        EXPECT_FALSE(zombie->isPushBack) << "the push never ends";
    }

    /// A blow that kills others at once.
    void KeepsItsHealth() {
        EXPECT_EQ(zombie->MayDieAtOnce(), !row.isBoss);
        // Others would die of the blow and leave nothing for the next steps. For a boss the blow
        // carries hardly any damage, so losing a hundredth of its health is already too much.
        if (!row.isBoss || row.isImmune) return;
        const double before = zombie->curTotalHP();
        field.StrikeDead(*zombie);
        EXPECT_GT(zombie->curTotalHP(), before * 0.99);
    }

    void Burns() {
        constexpr float kBurns = 0.5f;
        zombie->harm.SetRovivuOnFire(field.player(), 1, kBurns, true, RovivuPart::BodyUpper);
        // Twice as long as the fire should last. One that has died by now is passed over, since
        // only a living one has to be rid of the fire.
        field.Run(2 * kBurns);
        if (!zombie->isDeadAlready) {
            EXPECT_FALSE(zombie->harm.beingFire) << "the fire never ends";
        }
    }

    /// One who blows itself up may have done so by now.
    void DoesItsJob(int hitsBefore) {
        // A living zombie must hurt the player anew from here on. For a dead one the older count
        // stays, taken before it came, so that a blast during the earlier steps still counts as
        // its job.
        if (!zombie->isDeadAlready) hitsBefore = field.hitsTaken;
        const auto isDone = [&] {
            return row.hasDoneJob ? row.hasDoneJob(field, zombie) : field.hitsTaken > hitsBefore;
        };
        EXPECT_TRUE(field.RunUntil(isDone, row.patience))
            << "it does nothing, " << WayToPlayer() << " metres from the player";
    }

    void Dies() {
        // One that is already dead isn't shot at again; otherwise the row's own way to kill goes
        // before the bullets.
        ASSERT_TRUE(zombie->isDeadAlready || (row.kill ? row.kill(field, zombie) : field.Kill(zombie)))
            << "it can't be killed";
    }

    void Leaves() {
        constexpr float kLongestDeath = 20;
        ASSERT_TRUE(field.RunUntil([&] { return zombie->isDespawned; }, kLongestDeath)) << "its body stays";
        EXPECT_FALSE(zombie->object().isActive());
        // Were it still listed here, the pool would hold it for a living one.
        EXPECT_FALSE(QSystem::instance()->RovivuPool()->zombiesSpawned.contains(zombie));
    }

private:
    static constexpr float kFarthest = 80, kAppearance = 3;

    /// Metres a second, once it goes, leaps or flies; 0 for one that stays.
    float SpeedOnItsWay() {
        // Looks at stretches of a tenth of a second until one is fast enough: 0.2 metres in it
        // make 2 metres a second. While the zombie is immune to hindrances its speed counts as 0,
        // so the wait goes on past such a leap. After ten seconds the last value is returned,
        // whatever it is.
        constexpr float kLook = 0.1f, kLeast = 0.5f, kPatience = 10;
        float speed = 0;
        for (float waited = 0; speed < kLeast && waited < kPatience; waited += kLook) {
            const Vector3 place = zombie->object().position();
            field.Run(kLook);
            speed = zombie->CCImmune() ? 0 : distance(place, zombie->object().position()) / kLook;
        }
        return speed;
    }

    float WayToPlayer() const {
        return distance(zombie->object().position(), field.player()->object().position());
    }

    // Both are only referred to, so the battle and the row must outlive this object.
    KindBattle& field;
    const KindRow& row;
};

/// The names of what wasn't there before.
std::string LeftBehind(const List<Handle<SceneObject>>& before) {
    std::string names;
    for (const Handle<SceneObject>& thing : ThingsOnTheField()) {
        if (!before.contains(thing)) names += thing->name() + "; ";
    }
    return names;
}

void AttacksOnlyADecoy(KindBattle& field, const KindRow& row) {
    constexpr float kSeconds = 15;
    PlayerController& decoy = *field.SendDecoy();
    const Handle<RovivuBase> zombie = field.Spawn(row.id, row.place, row.script);
    const int hits = field.hitsTaken;
    const auto isGone = [&] {
        // RunUntil asks this before every frame, which makes it the place to heal the decoy; if it
        // died, the zombie would rightly turn to the player.
        decoy.SetCurHP(decoy.maxHP());
        return zombie->isDeadAlready;
    };
    // The result doesn't matter: the zombie may live through the time or blow itself up at the
    // decoy.
    field.RunUntil(isGone, kSeconds);
    EXPECT_EQ(field.hitsTaken, hits) << "it hurts the player in spite of a decoy";
}

}  // namespace

TEST_P(EveryKind, livesTwice) {
    constexpr float kEffectsFade = 8;
    const KindRow& row = GetParam();
    KindBattle field;
    if (row.prepare) row.prepare(field);
    // Taken after prepare, or the things that the row itself puts into the scene would be reported
    // as left behind.
    const List<Handle<SceneObject>> before = ThingsOnTheField();

    Handle<RovivuBase> first;
    for (const bool isFromPool : {false, true}) {
        SCOPED_TRACE(isFromPool ? "second life" : "first life");
        const int counted = field.battle().currentRovivuDestroyed, slots = field.battle().currRovivuActive;
        const int hits = field.hitsTaken;
        LifeOfKind life(field, row);
        ASSERT_NO_FATAL_FAILURE(life.Appears()) << KindBattle::Errors();
        if (isFromPool) {
            // The pool must hand out the very same object again, or the second life would prove
            // nothing about what is reset.
            EXPECT_EQ(life.zombie.get(), first.get());
        }
        first = life.zombie;

        life.IsHindered();
        life.IsPushed();
        life.KeepsItsHealth();
        life.Burns();
        life.DoesItsJob(hits);
        // The second life needs a battle that still goes on, so this one isn't ended by bullets,
        // which would win it.
        if (row.winsBattle && !isFromPool) life.zombie->DeadImmediately();
        ASSERT_NO_FATAL_FAILURE(life.Dies()) << KindBattle::Errors();
        if (row.winsBattle && isFromPool) {
            // Some end the battle, others only mark it as won.
            const auto isWon = [&] { return field.battle().showwingame || QSystem::instance()->state.isWin; };
            EXPECT_TRUE(field.RunUntil(isWon, kEffectsFade));
            // With the battle won, the counts and the remains below no longer tell anything about
            // the zombie.
            break;
        }
        ASSERT_NO_FATAL_FAILURE(life.Leaves()) << KindBattle::Errors();

        field.Run(kEffectsFade);
        // Exactly one more: a death that is counted twice fails here, as does a slot that isn't
        // given back in the next line.
        EXPECT_EQ(field.battle().currentRovivuDestroyed, counted + 1);
        EXPECT_EQ(field.battle().currRovivuActive, slots);
        EXPECT_EQ(LeftBehind(before), "");
    }
    if (!row.isBoss) AttacksOnlyADecoy(field, row);
    EXPECT_EQ(KindBattle::Errors(), "");
}

TEST(EveryKindRows, leaveNoClassOut) {
    const Session session;
    std::set<int> bosses;  // a new one has a row of EVERY_BOSS
    // The bosses of the battles are exempt by their id; any other zombie is looked up by the class
    // that its loaded template really has.
    for (const auto& battle : Tables().configBattle()->records) bosses.insert(battle->bossID);
    for (const auto& row : Tables().configRovivu()->records) {
        const auto zombie = load<SceneObject>(row->resourcesPath)->component<RovivuBase>();
        const std::string& ownClass = zombie->info().name;
        EXPECT_TRUE(bosses.contains(row->rovivuId) || hasRow("EveryKind", ownClass))
            << row->name << " is no battle's boss, and its class " << ownClass
            << " has no row of EVERY_KIND (tests/zombies/kinds/EveryKind.h)";
    }
}

// The zombies of the first battles.
EVERY_KIND(First, KindRow{.name = "RovivuNormalNew", .id = 101});

}  // namespace QProject
