#pragma once

#include <functional>

#include "tests/battle/LiveBattle.h"
#include "zombies/RovivuBase.h"

namespace QProject {

/// An empty battle in the hospital that never ends by itself, into which any zombie of the table can be sent.
/// The player only stands there, and is healed after every frame.
class KindBattle : public LiveBattle {
public:
    static constexpr double kPlayersHP = 10'000;

    KindBattle();

    double damageTaken = 0;  ///< by the player, in all
    int hitsTaken = 0;       ///< frames in which that has grown

    Gameplay& battle() const { return *Gameplay::instance(); }
    Handle<PlayerController> player() const { return QSystem::instance()->state.player; }

    /// As a wave would, from the template of its own row. `place` is a spawn point, or a route.
    Handle<RovivuBase> Spawn(int zombieId, int place = 0, const std::string& script = "0");
    /// Twenty zombies of twenty kinds, of both generations: walkers, runners, throwers, animals.
    List<Handle<RovivuBase>> SpawnMixedCrowd();
    void Run(float seconds);
    /// False when it hasn't come true within so many seconds.
    bool RunUntil(const std::function<bool()>& done, float seconds);

    /// A bullet of the player's gun.
    void Shoot(RovivuBase& zombie, double damage, RovivuPart part = RovivuPart::BodyUpper,
               bool isForcedDead = false);
    /// A blow that kills at once whoever may die so.
    void StrikeDead(RovivuBase& zombie);
    /// The player's hologram, five metres ahead. It stays, and hurts nobody.
    Handle<PlayerController> SendDecoy();
    /// Shoots until the battle has counted it, through armour and times of immunity.
    bool Kill(const Handle<RovivuBase>& zombie);

    /// The errors that were logged since the battle began, one in a line.
    static std::string Errors();

private:
    List<int> loaded;  ///< rows whose templates the pool has
};

}  // namespace QProject
