#pragma once

#include <gtest/gtest.h>

#include "tests/zombies/kinds/KindBattle.h"

namespace QProject {

/// Rows of the zombie table.
namespace WalkerId {
enum : int {
    Walker = 151,
    Dog = 1351,
    Machinist = 1451,
    Police = 1751,
    Boomer = 1801,
    Toad = 2051,
    Scientist = 2251,
    Male = 3351,
    Female = 3451,
    Hazmat = 3551,
    Athlete = 3651,
    Beggar = 3751,
    Worker = 3851,
    Spitter = 4651,
    HazmatBurn = 4951
};
}

/// A battle into which walkers are sent.
class WalkerField : public testing::Test, protected KindBattle {
protected:
    using KindBattle::Run;

    /// From the first spawn point, once it acts.
    template <class Kind>
    Handle<Kind> Enter(int id) {
        const Handle<RovivuBase> zombie = Spawn(id);
        EXPECT_TRUE(RunUntil([&] { return zombie->isStartedAction; }, 2));
        return zombie.as<Kind>();
    }

    /// So many metres in front of the player.
    Vector3 Ahead(float metres) const {
        return player()->object().position().withY(0) + Vector3{0, 0, metres};
    }

    void HitBySkill(RovivuBase& zombie, double damage, Skill_Type type = Skill_Type::None) {
        SkillDamage hit;
        hit.player = player();
        hit.damage = damage;
        hit.skillType = type;
        zombie.BeHitSkill(hit);
    }

    bool ReachesState(const RovivuBase& zombie, RovivuState state, float seconds = 10) {
        return RunUntil([&] { return zombie.stateManager()->currentState == state; }, seconds);
    }

    /// What the next hit takes from the player; 0 when none comes.
    double NextHit(float seconds = 40) {
        const double before = damageTaken;
        RunUntil([&] { return damageTaken > before; }, seconds);
        return damageTaken - before;
    }
};

}  // namespace QProject
