#pragma once

namespace QProject {

/// The daily quests.
class DailyQuestManager {
public:
    static int CountFinishedQuestButNotClaimed();
};

}  // namespace QProject
