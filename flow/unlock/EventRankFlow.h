#pragma once

#include "core/Game.h"
#include "engine/routine/Routine.h"
#include "flow/unlock/IconFlow.h"
#include "meta/shorttime/ConfigEventShortTimeFirstRecord.h"

namespace engine {
class Label;
}

namespace QProject {

/// The point of the short-time event's leaderboard, which only that event's own map shows. Each time it
/// appears it enters the player's score, and writes the rank that this has earned on its label.
class EventRankFlow : public IconFlow {
public:
    void UpdateActive() override { object().setActive(false); }
    /// An event that runs on this device alone has no ranks.
    void ShowRank(const ConfigEventShortTimeFirstRecord& event, bool isLocal, const List<int>& rankMarks);

    void created() override;
    void enabled() override;

private:
    Routine SendScore(ConfigEventShortTimeFirstRecord event, int score, List<int> rankMarks);

    Handle<Label> txtCurRank;
};

}  // namespace QProject
