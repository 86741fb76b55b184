#pragma once

#include <string>

#include "config/quests/ConfigQuest.h"
#include "data/quests/QuestRecords.h"
#include "engine/base/Format.h"

namespace QProject {

/// What quests ask for, in words.
class QuestTexts {
public:
    static std::string Of(const DailyQuestData& quest);  ///< in capitals
    static std::string Of(const NewQuestData& quest);
    static std::string Of(const QuestRecord& row, const MainQuestData& quest);

    static std::string Progress(const MainQuestData& quest);  ///< "(3/10)"
    /// "WIN 3 BATTLES (1/3)", of a daily or pass quest.
    template <class Quest>
    static std::string WithProgress(const Quest& quest) {
        return format("{0} ({1}/{2})", Of(quest), quest.curCounter, quest.counterObjective);
    }
};

}  // namespace QProject
