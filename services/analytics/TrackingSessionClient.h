#pragma once

#include "core/Game.h"
#include "ui/framework/systems/SingletonBehaviour.h"

namespace QProject {

/// Counts the player's sessions: a new one begins when the paused game comes back after more than half an
/// hour. A start of the game doesn't count by itself. The first scene has it.
class TrackingSessionClient : public Wrenkit::SingletonBehaviour<TrackingSessionClient> {
public:
    int secIn30Minute = 1800;

    static int countNumSession();  ///< 1 before any is stored
    // In seconds since 1970.
    static int timeStartSession();
    static int timeLastOffSession();
    static int curTime();

    void CheckTimeOn();
    static void SetOffPlay();  ///< the player leaves now

    void started() override;
    void applicationPaused(bool paused) override;
    void applicationQuits() override { SetOffPlay(); }
};

}  // namespace QProject
