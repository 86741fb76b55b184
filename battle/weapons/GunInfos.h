/*
 * Holds constants about the guns that need no loaded tables: their order of strength, names to
 * show, a critical factor for heads and the materials of their models. Names come in two
 * spellings, one without spaces as the server and the material table write it, and one to show.
 * GetCorrectGunName leads from the first to the second, and gunMaterialDefine uses it to accept
 * both. There is no state here, so nothing has to be called first.
 */
#pragma once

#include <array>
#include <string>
#include <string_view>
#include <utility>

#include "core/definitions/GUNID.h"

namespace QProject {

/// What is fixed for each gun.
struct GunInfos {
    /// The guns of the game, from the weakest to the strongest.
    static constexpr std::array mapGunIds = {GUNID::M1911,          GUNID::MP5,
                                             GUNID::M3S90,          GUNID::P90,
                                             GUNID::Magnum,         GUNID::XM1014,
                                             GUNID::AK47,           GUNID::M4A1,
                                             GUNID::FlameThrower,   GUNID::McMilanCS5,
                                             GUNID::M249,           GUNID::Laser,
                                             GUNID::Minigun,        GUNID::MGL,
                                             GUNID::AC12,           GUNID::SoundBreaker,
                                             GUNID::RocketLauncher, GUNID::MultiRayLaser,
                                             GUNID::Sniper_AWM,     GUNID::ChainSaw,
                                             GUNID::BrokenThor,     GUNID::Blaster,
                                             GUNID::SmokingHorizon, GUNID::Vulcan,
                                             GUNID::Crossbow001,    GUNID::Bee};
    // This is a gun id, not a position in mapGunIds, where M3S90 stands third, at index 2.
    static constexpr int idGunBeginHaveSpecialCashOffer = GUNID::M3S90;

    // Their names.
    static constexpr std::string_view M1911 = "M1911", MP5 = "MP5", M3S90 = "M3S90", P90 = "P90",
                                      MAGNUM = "Magnum", XM1014 = "XM1014", AK47 = "AK47",
                                      FLAMETHROWER = "FlameThrower", McMILANCS5 = "Mc Milan CS5",
                                      M249 = "M249", LASER = "Laser", MINIGUN = "Minigun", MGL = "MGL",
                                      AC12 = "AC12", SOUNDBREAKER = "Sound Breaker",
                                      ROCKETLAUNCHER = "RocketLauncher", MULTIRAYLASER = "MultiRayLaser",
                                      ChainSaw = "ChainSaw", BROKENTHOR = "BrokenThor",
                                      SMOKINGHORIZON = "SmokingHorizon", BLASTER = "Blaster", BEE = "Bee",
                                      SNIPER = "Sniper", CROSSBOW001 = "Crossbow001";

    /// What a critical hit on a head does more.
    static constexpr double CritHeadFactor(int gunId) { return gunId == GUNID::Magnum ? 2.5 : 1; }

    /// The server writes names without spaces.
    static std::string_view GetCorrectGunName(std::string_view nameFromServer) {
        // Just two names differ between the spellings: "McMilanCS5" becomes "Mc Milan CS5" and
        // "SoundBreaker" becomes "Sound Breaker". Other text, known or not, comes back unchanged
        // as a view of the caller's own characters, so those must outlive the result.
        if (nameFromServer == "McMilanCS5") return McMILANCS5;
        return nameFromServer == "SoundBreaker" ? SOUNDBREAKER : nameFromServer;
    }

    /// Names of the materials of a gun's model, separated by ";". By its picture name; empty when unknown.
    static std::string gunMaterialDefine(std::string_view picName) {
        // The keys are written without spaces. A value may list several materials: "AC12" gives
        // "AC12_Diff;Mat_EF_AC13", which is two.
        static constexpr std::pair<std::string_view, const char*> kMaterials[] = {
            {"M1911", "Guns_M1911_Tex00"},
            {"AC12", "AC12_Diff;Mat_EF_AC13"},
            {"AK47", "AK47_Diff"},
            {"FlameThrower", "Texture"},
            {"Laser", "Laser_Diff"},
            {"M249", "Guns_009_Tex00"},
            {"M3S90", "Guns_012_Tex00"},
            {"Magnum", "Guns_002_Tex00"},
            {"McMilanCS5", "McMilanCS5_Diff"},
            {"MGL", "MGL_Diff"},
            {"Minigun", "MiniGuns_0001"},
            {"MP5", "MP5_Diff"},
            {"P90", "P90_Diff"},
            {"SoundBreaker", "SoundBreaker_Diff"},
            {"XM1014", "Guns_011_Tex00"},
            {"M4A1", "Material_M4A1"},
            {"RocketLauncher", "Rocket_Launcher_Mat"},
            {"MultiRayLaser", "Multi_Ray_Laser_Mat"},
            {"ChainSaw", "sawchainMat"},
            {"Crossbow001", "Crossbow_Diff"},
            {"BrokenThor", "M_ThorGun"},
            {"Blaster", "BlasterMat"},
            {"SmokingHorizon", "M_Horizon_Gun"},
            {"Vulcan", "VulcanMat"},
            {"Bee", "BeeMat"},
        };
        for (const auto& [gun, materials] : kMaterials) {
            // The correction is applied to the key and not to the argument, so both spellings find
            // the row: "Sound Breaker" fails the first comparison with "SoundBreaker" and passes
            // the second. Upper and lower case must match exactly.
            if (gun == picName || GetCorrectGunName(gun) == picName) return materials;
        }
        // A name without a row, such as "Sniper", ends here with an empty string.
        return {};
    }
};

}  // namespace QProject
