#pragma once

#include <functional>
#include <ostream>
#include <string>

#include "tests/modes/ModeGame.h"

namespace QProject {

enum class Outcome { Won, Lost, Left };

/// A mode, as the test `EveryMode` plays it from the map to the result and back.
struct ModeRow {
    std::string name;
    int missions = 0;                      ///< won before
    std::function<void(ModeGame&)> enter;  ///< by touches, from the map up to the battle's loading
    /// The cash that it has to pay. Asked when the battle is decided or left, before its scene is gone.
    std::function<int(Outcome)> cash;
    std::string screenAfter = "Screen_WorldMapView";
    std::function<void(ModeGame&)> win = nullptr;             ///< instead of `LetBotWin`
    std::function<void(ModeGame&)> lose = nullptr;            ///< instead of `Die`
    std::function<void(ModeGame&, Outcome)> check = nullptr;  ///< what else holds on that screen

    friend void PrintTo(const ModeRow& row, std::ostream* out) { *out << row.name; }
};

class EveryMode : public ModeGame, public testing::WithParamInterface<ModeRow> {
protected:
    void Play(Outcome outcome);
};

/// Adds rows, from any file in tests/modes.
#define EVERY_MODE(group, ...)                                               \
    INSTANTIATE_TEST_SUITE_P(group, EveryMode, testing::Values(__VA_ARGS__), \
                             [](const auto& row) { return row.param.name; })

}  // namespace QProject
