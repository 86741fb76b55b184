#pragma once

namespace QProject {

/// The guns by their item, which tables, saves and `gunID` hold. There is no 6.
struct GUNID {
    static constexpr int MP5 = 1, M1911 = 2, Magnum = 3, P90 = 4, FlameThrower = 5, XM1014 = 7, Minigun = 8,
                         M3S90 = 9, AK47 = 10, M249 = 11, AC12 = 12, MGL = 13, Laser = 14, McMilanCS5 = 15,
                         SoundBreaker = 16, Sniper_AWM = 17, Crossbow001 = 18, RocketLauncher = 19, M4A1 = 20,
                         MultiRayLaser = 21, ChainSaw = 22, BrokenThor = 23, SmokingHorizon = 24,
                         Blaster = 25, Vulcan = 26, Bee = 27;
};

}  // namespace QProject
