#include <typeinfo>

#include "engine/drawing/MeshRenderer.h"
#include "engine/drawing/ParticleSystem.h"
#include "engine/navigation/NavAgent.h"
#include "engine/object/World.h"
#include "engine/physics/Collider.h"
#include "engine/sound/SoundSource.h"
#include "tests/zombies/kinds/EveryKind.h"
#include "zombies/base/Harm.h"
#include "zombies/pool/RovivuPoolManager.h"

namespace QProject {

namespace {

/// All that can be seen, touched or heard for good.
List<Handle<SceneObject>> ThingsOnTheField() {
    List<Handle<SceneObject>> things;
    const auto add = [&](const auto& components, const auto& counts) {
        for (const auto& one : components) {
            if (one->isEnabled() && counts(*one)) things.add(one->object());
        }
    };
    const auto always = [](const auto&) { return true; };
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

    void Appears() {
        zombie = field.Spawn(row.id, row.place, row.script);
        const RovivuBase& object = *zombie;
        const std::string ownClass = typeid(object).name();
        EXPECT_TRUE(ownClass.ends_with(row.name.substr(0, row.name.find('_')) + "E")) << ownClass;
        ASSERT_TRUE(field.RunUntil([&] { return zombie->isStartedAction; }, 2)) << "it never starts";
        EXPECT_EQ(zombie->curTotalHP(), zombie->totalHP);
        EXPECT_FALSE(zombie->isDeadAlready || zombie->harm.beingFire || zombie->BeingCC() ||
                     zombie->isPushBack);
        EXPECT_LT(WayToPlayer(), kFarthest);
        field.Run(kAppearance);
        ASSERT_FALSE(zombie->isDeadAlready) << "it has died by itself";
    }

    void IsFrozen() {
        constexpr float kSlides = 0.5f, kHardlyMoves = 0.3f;
        if (!row.isImmune) field.RunUntil([&] { return !zombie->CCImmune(); }, row.patience);
        zombie->FreezeRovivu("test", nullptr);
        EXPECT_EQ(zombie->beingFrozen, !row.isImmune);
        field.Run(kSlides);
        const Vector3 place = zombie->object().position();
        field.Run(1);
        if (!row.isImmune) {
            EXPECT_LT(distance(place, zombie->object().position()), kHardlyMoves) << "it moves while frozen";
        }
        zombie->UnfreezeRovivu("test");
        EXPECT_FALSE(zombie->beingFrozen);
    }

    void IsPushed() {
        constexpr float kForce = 3;
        const Vector3 away = (zombie->object().position() - field.player()->object().position()).withY(0);
        zombie->PushBackV2(away.normalized(), kForce, true);
        EXPECT_EQ(zombie->isPushBack, !row.isImmune && row.isPushed);
        field.Run(1);
        EXPECT_FALSE(zombie->isPushBack) << "the push never ends";
    }

    void Burns() {
        constexpr float kBurns = 0.5f;
        zombie->harm.SetRovivuOnFire(field.player(), 1, kBurns, true, RovivuPart::BodyUpper);
        field.Run(2 * kBurns);
        if (!zombie->isDeadAlready) {
            EXPECT_FALSE(zombie->harm.beingFire) << "the fire never ends";
        }
    }

    /// One who blows itself up may have done so by now.
    void DoesItsJob(int hitsBefore) {
        if (!zombie->isDeadAlready) hitsBefore = field.hitsTaken;
        const auto isDone = [&] {
            return row.hasDoneJob ? row.hasDoneJob(field, zombie) : field.hitsTaken > hitsBefore;
        };
        EXPECT_TRUE(field.RunUntil(isDone, row.patience))
            << "it does nothing, " << WayToPlayer() << " metres from the player";
    }

    void Dies() {
        ASSERT_TRUE(zombie->isDeadAlready || (row.kill ? row.kill(field, zombie) : field.Kill(zombie)))
            << "it can't be killed";
    }

    void Leaves() {
        constexpr float kLongestDeath = 20;
        ASSERT_TRUE(field.RunUntil([&] { return zombie->isDespawned; }, kLongestDeath)) << "its body stays";
        EXPECT_FALSE(zombie->object().isActive());
        EXPECT_FALSE(QSystem::instance()->RovivuPool()->zombiesSpawned.contains(zombie));
    }

private:
    static constexpr float kFarthest = 80, kAppearance = 3;

    float WayToPlayer() const {
        return distance(zombie->object().position(), field.player()->object().position());
    }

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

}  // namespace

TEST_P(EveryKind, livesTwice) {
    constexpr float kEffectsFade = 8;
    const KindRow& row = GetParam();
    KindBattle field;
    if (row.prepare) row.prepare(field);
    const List<Handle<SceneObject>> before = ThingsOnTheField();

    Handle<RovivuBase> first;
    for (const bool isFromPool : {false, true}) {
        SCOPED_TRACE(isFromPool ? "second life" : "first life");
        const int counted = field.battle().currentRovivuDestroyed, slots = field.battle().currRovivuActive;
        const int hits = field.hitsTaken;
        LifeOfKind life(field, row);
        ASSERT_NO_FATAL_FAILURE(life.Appears()) << KindBattle::Errors();
        if (isFromPool) {
            EXPECT_EQ(life.zombie.get(), first.get());
        }
        first = life.zombie;

        life.IsFrozen();
        life.IsPushed();
        life.Burns();
        life.DoesItsJob(hits);
        if (row.winsBattle && !isFromPool) life.zombie->DeadImmediately();
        ASSERT_NO_FATAL_FAILURE(life.Dies()) << KindBattle::Errors();
        if (row.winsBattle && isFromPool) {
            // Some end the battle, others only mark it as won.
            const auto isWon = [&] { return field.battle().showwingame || QSystem::instance()->state.isWin; };
            EXPECT_TRUE(field.RunUntil(isWon, kEffectsFade));
            break;
        }
        ASSERT_NO_FATAL_FAILURE(life.Leaves()) << KindBattle::Errors();

        field.Run(kEffectsFade);
        EXPECT_EQ(field.battle().currentRovivuDestroyed, counted + 1);
        EXPECT_EQ(field.battle().currRovivuActive, slots);
        EXPECT_EQ(LeftBehind(before), "");
    }
    EXPECT_EQ(KindBattle::Errors(), "");
}

// The zombies of the first battles.
EVERY_KIND(First, KindRow{.name = "RovivuNormalNew", .id = 101});

}  // namespace QProject
