/*
 * Throws a copy of a prefab at the player and checks its flight, its harm and the ways it can end:
 * arrival, being shot down, a blocker, or the loss of its thrower. Throw sets the object up anew
 * and launches it, so one object can serve several throws, and OnDead counts its deaths across
 * them. The last test is about a victim whose death decides the battle.
 */
#include "battle/scene/objects/IRovivuObjectBlocker.h"
#include "battle/scene/objects/Victim.h"
#include "engine/assets/Assets.h"
#include "engine/object/Describe.h"
#include "engine/object/World.h"
#include "engine/physics/Collider.h"
#include "tests/zombies/second/SecondField.h"
#include "zombies/thrown/OBThrowByRovivu.h"
#include "zombies/thrown/RovivuObjectBlocker.h"

namespace QProject {

class StopsEverything : public Component, public IRovivuObjectBlocker {
public:
    bool IsHit(const Vector3&) override { return true; }
};
DESCRIBE(StopsEverything, Component) {}

namespace {

class ThrownTest : public SecondField {
protected:
    using Type = OBThrowByRovivu::ObjectThrowType;

    /// From 20 metres ahead, at 10 metres a second, with 30 hit points and 7 damage.
    void Throw(Type type, float fromHeight = 0, bool unbreakable = false) {
        thing->type = type;
        thing->speed = 10;
        thing->amountY = 5;
        thing->amouttYDown = 0;
        thing->OnDead = [this](const auto&) { ++deaths; };
        thing->Create(thrower, 30, unbreakable);
        thing->damage = 7;
        thing->RovivuThrow(field.player(), {0, 1 + fromHeight, 20}, {0, 1, 0});
    }
    void Hit(double damage) { thing->Behit({0, 1, 9}, damage, DamageType::Normal, nullptr, false); }

    const Handle<RovivuBase> thrower = Come(101);
    const Handle<OBThrowByRovivu> thing =
        world().copy(load<SceneObject>("Prefab/ObjectThrow/Z_Spitter_Poison"))->component<OBThrowByRovivu>();
    int deaths = 0;
};

TEST_F(ThrownTest, fliesOnTheArcOfItsKind) {
    struct Case {
        Type type;
        float fromHeight;
        bool unbreakable;
        float topAt, top, arrives;  // the top above its start
    };
    // Harm done by the thrower itself would land in the same counter and spoil the exact 7
    // expected below.
    thrower->FreezeRovivu("test", nullptr);
    // 20 metres at 10 a second make the 2 seconds of the first case. The unbreakable stone needs
    // half of that, and starting 15 higher adds half a second to the poison.
    for (const Case& one :
         {Case{Type::Stone, 0, false, 0.75f, 2, 2}, Case{Type::Stone, 0, true, 0.5f, 1, 1},
          Case{Type::Poison, 0, false, 0.7f, 7, 2}, Case{Type::Poison, 15, false, 0.5f, 5, 2.5f}}) {
        const double before = field.damageTaken;
        Throw(one.type, one.fromHeight, one.unbreakable);
        field.Run(one.topAt);
        EXPECT_NEAR(thing->obThrow->position().y, 1 + one.fromHeight + one.top, 0.2f);
        // Stops 0.1 short of arrival: the first case has run 0.75, runs 1.15 more and stands at
        // 1.9 of its 2 seconds. The next 0.2 carries it over.
        field.Run(one.arrives - one.topAt - 0.1f);
        EXPECT_FALSE(thing->reach);
        field.Run(0.2f);
        EXPECT_EQ(field.damageTaken - before, 7);
        EXPECT_FALSE(thing->object().isActive());
    }
    EXPECT_EQ(deaths, 4);
}

TEST_F(ThrownTest, isShotDownOnlyInFlightAndDiesOnce) {
    thing->Create(thrower, 30, false);
    Hit(100);
    EXPECT_EQ(thing->currentHealth, 30) << "in the hand";
    Throw(Type::Poison, 0, true);
    Hit(100);
    EXPECT_EQ(thing->currentHealth, 30) << "unbreakable";

    Throw(Type::Poison);
    Hit(30);
    // The first hit has used up the 30 hit points, but the death is not settled yet; this one must
    // not count a second death.
    Hit(30);
    EXPECT_FALSE(thing->isDead) << "until the next frame";
    field.Run(3);
    EXPECT_EQ(deaths, 1);
    EXPECT_EQ(field.damageTaken, 0);
}

TEST_F(ThrownTest, theGunHitsIt) {
    Throw(Type::Stone);
    field.Run(1.6f);
    FireAt(thing->obThrow->position());
    EXPECT_LT(thing->currentHealth, 30);
}

TEST_F(ThrownTest, aBlockerBreaksIt) {
    const Handle<SceneObject> wall = create("Wall");
    wall->setTag("RovivuObjectBlocker");
    // Half way along the flight; the box is 30 high, while the stone climbs to no more than about
    // 3.
    wall->setPosition({0, 0, 10});
    const auto box = wall->add<BoxCollider>();
    box->setSize({10, 30, 1});
    box->setTrigger(true);
    wall->add<RovivuObjectBlocker>()->target = wall->add<StopsEverything>();
    Throw(Type::Stone);
    field.Run(3);
    EXPECT_EQ(deaths, 1);
    EXPECT_EQ(field.damageTaken, 0);
}

TEST_F(ThrownTest, aContainerLiesUntilItsThrowerIsGone) {
    Throw(Type::Container);
    // Twice the 2 seconds a stone needs: a kind that goes away on arrival would be inactive by
    // now.
    field.Run(4);
    EXPECT_TRUE(thing->object().isActive());
    EXPECT_GT(thing->obThrow->position().y, 0) << "on the ground";
    Remove(thrower);
    field.Run(0.1f);
    EXPECT_FALSE(thing->object().isActive());
}

using VictimTest = SecondField;

TEST_F(VictimTest, theBattleIsLostWithThem) {
    const Handle<Victim> victim = create("Nurse")->add<Victim>();
    victim->SetUp({}, "Nurse", 1, 40);
    victim->DecreaseHP(30);
    EXPECT_EQ(victim->GetPercentHPRemain(), 0.25f);
    EXPECT_FALSE(field.battle().HasOutcome());
    victim->DecreaseHP(10);
    // The victim is at 0 after the first of these two; the second must not take it below.
    victim->DecreaseHP(10);
    EXPECT_EQ(victim->CurHP, 0);
    EXPECT_TRUE(field.RunUntil([&] { return field.battle().HasOutcome(); }, 5));
}

}  // namespace
}  // namespace QProject
