/*
 * Registers the clip names of GunAnimIdx with the engine's enum description, and ClipName reads
 * them back from there.
 */
#include "battle/weapons/GunTypes.h"

#include "core/Game.h"
#include "engine/object/Describe.h"

namespace QProject {

// A clip added to the enum needs its name here too, or ClipName finds no entry for it.
DESCRIBE_ENUM(GunAnimIdx, HandIdle, HandShootStart, HandShootIdle, HandShootEnd, HandReload,
              HandThrowGrenadeStart, HandThrowGrenadeIdle, HandThrowGrenadeEnd, HandChangeGunUp,
              HandChangeGunDown, HandShootLeft, HandShootRight, handShootUltimate, GunIdle, GunShootStart,
              GunShootIdle, GunShootEnd, GunReload, GunChangeGunUp, GunChangeGunDown, GunShootLeft,
              GunShootRight, GunShootUltimate, ThrowGrenadeStart, ThrowGrenadeIdle, ThrowGrenadeEnd,
              AnimCamShotStart, AnimCamShot, AnimCamShotEnd, PlayerDead, Revive, HandThrowCapsule,
              ThrowCapsule, HandUsePainkiller, UsePainkiller, HandSummon);

std::string_view ClipName(GunAnimIdx clip) {
    for (const EnumInfo::Entry& entry : enumOf<GunAnimIdx>().entries) {
        if (entry.value == std::int64_t(clip)) return entry.name;
    }
    // Reached by a number that has no entry, such as 26, which the enum skips.
    return {};
}

}  // namespace QProject
