#pragma once

#include <deque>
#include <memory>
#include <set>
#include <string>
#include <unordered_map>

#include "core/Game.h"
#include "engine/base/Random.h"
#include "engine/device/RunProfile.h"
#include "engine/math/Vector2.h"
#include "engine/session/Session.h"

namespace display {
class Window;
}

/// A player who touches whatever he sees, on a save with everything unlocked. Every so often he has to find
/// back to the map by the back key and the buttons in view. When he quits the game he starts it again. The
/// same seed does the same.
class RandomTouches {
public:
    explicit RandomTouches(engine::RunProfile profile);
    ~RandomTouches();

    /// False when an error was logged, or the way back was closed. Then it says what was touched last.
    bool play(int touches);

    std::string screenshot;  ///< file for a picture of where it ended; needs a window

private:
    void startGame();
    void unlockEverything();
    int salesNotGranted() const;
    void advance(int frames);
    void note(const std::string& deed);

    // --- What he does -------------------------------------------------------------------------------------

    void touchSomething();
    void tap();
    void tapTwice();
    void drag();
    void touchWithTwo();
    void pressKey();
    void pressBackKey();

    engine::Vector2 anyPlace();
    engine::Vector2 somethingToTouch();  ///< mostly

    // --- The way back -------------------------------------------------------------------------------------

    void findBack();
    void passLoading();
    void pressWayOut();

    engine::RunProfile profile_;
    engine::Random random_;
    const bool isWatched_;  ///< in a window
    std::unique_ptr<engine::Session> session_;
    std::unique_ptr<display::Window> window_;
    /// Not granted when an account began. A backup may bring back one that he had deleted.
    std::set<int> salesBeforeAccounts_;
    int touches_ = 0;                                    ///< so far
    std::deque<std::string> deeds_;                      ///< the last ones
    std::unordered_map<std::string, int> timesTouched_;  ///< by a control's path
};
