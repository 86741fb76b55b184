#pragma once

#include <gtest/gtest.h>

#include "tests/guns/GunBattle.h"

namespace QProject {

/// A gun, as the test `EveryGun` takes it through a battle.
struct GunRow {
    std::string name;  ///< its picture name, without spaces
    int id = 0;
    GunType kind = GunType::Normal;
    /// What one trigger takes from a lone zombie six metres away, in times the gun's damage; 0 isn't checked.
    double hits = 1;
    bool mayHitMore = false;  ///< or miss, as chance has it: pellets, bounces, pieces
    bool hasClip = true;      ///< false: it is never emptied or reloaded
    float held = 0;           ///< seconds of one trigger, for guns that hurt only while it is held

    friend void PrintTo(const GunRow& row, std::ostream* out) { *out << row.name; }
};

class EveryGun : public testing::TestWithParam<GunRow> {};

/// Adds rows, from any file of this folder: EVERY_GUN(Rifles, GunRow{"AK47", 10}, GunRow{...});
#define EVERY_GUN(group, ...)                                               \
    INSTANTIATE_TEST_SUITE_P(group, EveryGun, testing::Values(__VA_ARGS__), \
                             [](const auto& row) { return row.param.name; })

}  // namespace QProject
