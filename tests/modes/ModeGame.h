#pragma once

#include <functional>
#include <string_view>

#include "tests/outside/Outside.h"

namespace QProject {

/// The game of a player who has won so many missions, and fingers.
class ModeGame : public Outside {
public:
    void StartAfter(int missions);  ///< on the map, with guns of that level and no popup due

    using Outside::ClearTheMap;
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

}  // namespace QProject
