#pragma once

#include "data/Stored.h"
#include "flow/unlock/IconFlow.h"

namespace QProject {

/// Shows the raid's icon once the player has come far enough, and introduces it.
class RaidBossFlow : public IconFlow {
public:
    static constexpr Stored<bool> FirstShow{"first_time_unlock_raid_boss", true};
    /// The raid's files were never seen to arrive, and nobody waits for them in this run.
    static bool FirstDownload();

    void created() override { UpdateActive(); }
    void UpdateActive() override;
    void RunTutorial();
    void RunFocusIcon();  ///< points at the icon once the missing files are there

private:
    void WaitFocusIcon();
};

}  // namespace QProject
