#pragma once

#include "core/definitions/DamageType.h"
#include "tests/guns/GunBattle.h"

namespace QProject {

struct RovivuBehitEvent;

/// An empty battle in which the player's gun wears a skin with any skill.
class SkillBattle : public GunBattle {
public:
    static constexpr int kRifle = 10;
    SkillBattle();
    ~SkillBattle();

    struct Hit {
        Handle<RovivuBase> zombie;
        DamageType type;
        double damage;
        bool fromGun;
    };
    List<Hit> hits;  ///< on zombies, in order
    List<Hit> HitsOf(DamageType type) const;
    double GunDamage() const;  ///< of the first of them that came from the gun

    /// `extend`: the skill and its numbers, as the table of skins has them. With a key alone it is the
    /// entry that ships, but certain to come.
    void Wear(const std::string& extend, int gunId = kRifle);
    /// The player owns so many skins of the skill's set.
    static void OwnSet(DamageType skill, int skins);
    /// Five that walk up from 6 to 8 metres, and that nothing kills; the first one straight ahead.
    List<Handle<RovivuBase>> Crowd();
    bool ShootAt(const RovivuBase& zombie);  ///< until a shot has hit any zombie

    static std::string WhatHolds(RovivuBase& zombie);  ///< empty when it is free to move

private:
    void OnHit(const RovivuBehitEvent& evt);
};

}  // namespace QProject
