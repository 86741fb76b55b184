#pragma once

#include "flow/unlock/IconFlow.h"

namespace QProject {

/// Leads from the map through the raid's screen to the first reward of its pass, once. The icon itself is
/// RaidBossFlow's.
class RaidPassFlow : public IconFlow {
public:
    static bool FirstShow();  ///< that is still to come
    static void SetFirstShow(bool isToCome);

    void started() override { UpdateActive(); }
    void UpdateActive() override;
    void RunTutorial();

private:
    static bool IsDue();
    static Steps WaitShowRaidBoss();
};

}  // namespace QProject
