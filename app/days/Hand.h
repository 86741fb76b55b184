#pragma once

#include <functional>
#include <string>
#include <string_view>

#include "core/Game.h"

namespace engine {
class SceneObject;
}

namespace QProject {

class ControlResult;

/// A player in front of the running game: touches it, presses the back key, waits and looks. What the game
/// doesn't let him do throws an Error that says what was in the way.
class Hand {
public:
    void Wait(float seconds);
    /// False when it hasn't come true within so many seconds.
    bool WaitUntil(const std::function<bool()>& holds, float seconds);
    /// The same, but it has to come true.
    void Await(std::string_view what, const std::function<bool()>& holds, float seconds);

    /// The first button that can be touched now, by the end of its path: "Claim", or "Upgrade/Button" where
    /// others have that name, too.
    static Handle<SceneObject> Button(std::string_view name);
    static std::string Buttons();  ///< the names of all that can be touched now, each with its parent's
    /// Touches it, waits for an ad that it plays, and agrees to what it asks. False when there is none.
    bool Press(std::string_view name, float thenWait = 1.5f);
    void MustPress(std::string_view name, float thenWait = 1.5f);  ///< it may come a moment later
    bool PressWhileThere(std::string_view name);                   ///< false when it never was
    /// It may be free a moment later only. False: it left the map as a greeting came.
    bool Touch(const Handle<SceneObject>& widget, float thenWait = 1.5f);
    void Swipe();  ///< to the left
    void PressBack();

    // --- The way through the game (Way.cpp) ---------------------------------------------------------------

    void StartGame();     ///< until the player's data is there
    void StartHastily();  ///< up to the map, with each button pressed once only
    /// Follows tutorials and battles, answers what greets him, and closes everything, until the bare map is
    /// there.
    void GoToMap();
    static std::string WhatHolds();  ///< the player back from the bare map; empty when he is there
    /// What the player has in front of him: "Popup_DailyLogin".
    static std::string WhatShows();
    static bool IsAdPlaying();

    void BackUp();  ///< into the cloud
    /// A new device knows nothing of the player. It teaches him the first lessons again, until he finds the
    /// settings; then the game closes, and the next run is his own.
    void Restore();

    bool isHasty = false;       ///< he presses every button once only
    int battles = 0, wins = 0;  ///< fought so far
    /// Answers a screen that greets him on his way. False: he leaves it by the back key.
    std::function<bool(const std::string& screen)> greeted;

private:
    void OpenBackups();
    void AwaitEndOfAd();
    void GoOn();
    void GoOnInBattle();
    void Greet();

    Handle<ControlResult> lastResult;  ///< the last one that counts as a battle
};

}  // namespace QProject
