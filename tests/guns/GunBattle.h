#pragma once

#include "battle/weapons/GunController.h"
#include "tests/zombies/kinds/KindBattle.h"

namespace QProject {

/// An empty battle in which the player holds any gun, and the pistol or the rifle besides.
class GunBattle : public KindBattle {
public:
    static constexpr int kDrifter = 101;

    static void TakeGun(int gunId);  ///< in any battle; it needs a second to come up

    /// Whole battles tell much; errors still fail the test.
    struct Quiet {
        Quiet() { log::theLog().setPrinting(false); }
        ~Quiet() { log::theLog().setPrinting(true); }
    };
    /// From the map, or out of a battle, into one of the campaign.
    static bool Begin(Session& session, int number);

    GunController& gun() const { return *player()->gun; }
    void Hold(int gunId);  ///< ready to fire; its shots go straight and are never critical
    /// A zombie that stands still, so far before the player.
    Handle<RovivuBase> Stand(const Vector3& place, double hitPoints = 1e6, int zombieId = kDrifter);
    void AimAt(const RovivuBase& zombie);  ///< at its chest
    void Trigger(bool isPressed);
    bool FireOnce();  ///< false when no shot comes

    /// Names of what the pools of effects and trails have lent, but for what zombies keep on their bodies.
    static List<std::string> EffectsOut();
    static int EndlessSounds();
};

}  // namespace QProject
