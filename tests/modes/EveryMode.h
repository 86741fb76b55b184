#pragma once

#include <gtest/gtest.h>
#include <functional>
#include <ostream>
#include <string>

#include "tests/outside/Outside.h"

namespace QProject {

/// The game of a player who has won so many missions, and fingers.
class ModeGame : public Outside {
public:
    void StartAfter(int missions);  ///< on the map, with guns of that level and no popup due

    using Outside::Wait;
    /// False when it hasn't come true within so many seconds.
    bool WaitUntil(const std::function<bool()>& done, float seconds);
    void Touch(const Handle<SceneObject>& widget, float thenWait = 1.5f);
    void TouchPoint(std::string_view function);  ///< of the map
    void PressBackKey();

    void WaitForBattle();  ///< through its loading, until it runs
    /// The bot fights, and the player is healed, until the battle is decided.
    void LetBotWin(float seconds = 400);
    void Die();          ///< and refuses another life
    void LeaveBattle();  ///< through the pause
    void CloseResult();  ///< and whatever it opens, until the map loads
    void WaitForMap();

private:
    void ThroughLoading(const std::function<bool()>& isOver);
};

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
