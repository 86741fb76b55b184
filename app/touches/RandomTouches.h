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

/// A player who touches whatever he sees, on a save with everything unlocked; a Newcomer on a new one. Every
/// so often he has to find back to the map by the back key and the buttons in view. When he quits the game he
/// starts it again. The same seed does the same.
class RandomTouches {
public:
    explicit RandomTouches(engine::RunProfile profile);
    virtual ~RandomTouches();

    /// False when an error was logged, or the way back was closed. Then it says what was touched last.
    bool play(int touches);

    std::string screenshot;  ///< file for a picture of where it ended; needs a window

protected:
    // --- What tells players apart -------------------------------------------------------------------------

    virtual void settleIn();  ///< the game has been started, for the first time or again
    virtual void watch() {}   ///< after each frame; throws when it has seen a fault
    virtual void touchSomething();
    virtual engine::Vector2 somethingToTouch();  ///< mostly

    void startGame();
    void passLoading();
    void advance(int frames);
    /// With a new save: no purchase has been made for it yet.
    void beginAccount() { salesBeforeAccounts_.insert(salesNotGranted()); }
    void note(const std::string& deed);

    engine::Random random_;
    bool usesBackKey_ = true;

private:
    void unlockEverything();
    int salesNotGranted() const;

    // --- What he does -------------------------------------------------------------------------------------

    void tap();
    void tapTwice();
    void drag();
    void touchWithTwo();
    void pressKey();
    void pressBackKey();

    engine::Vector2 anyPlace();

    // --- The way back -------------------------------------------------------------------------------------

    void findBack();
    void pressWayOut();

    engine::RunProfile profile_;
    const bool isWatched_;  ///< in a window
    std::unique_ptr<engine::Session> session_;
    std::unique_ptr<display::Window> window_;
    /// Not granted when an account began. A backup may bring back one that he had deleted.
    std::set<int> salesBeforeAccounts_;
    int touches_ = 0;                                    ///< so far
    std::deque<std::string> deeds_;                      ///< the last ones
    std::unordered_map<std::string, int> timesTouched_;  ///< by a control's path
};
