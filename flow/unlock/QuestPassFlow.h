#pragma once

#include "core/Game.h"
#include "flow/unlock/IconFlow.h"

namespace QProject {

/// Introduces the quest pass, from the map's point of the quests. Until it has, nothing calls for the pass.
class QuestPassFlow : public IconFlow {
public:
    /// Its tutorial is still to come. Without a stored answer: the pass has begun, and its first reward
    /// waits.
    static bool FirstShow();

    void UpdateActive() override;
    void RunTutorial();

    void started() override { UpdateActive(); }

private:
    struct Run {
        bool hadNoPass = false;  ///< when it was first asked; that holds until the next run
    };

    static Task<> WaitQuestPassData();
    static Steps WaitShowDailyQuest();
};

}  // namespace QProject
