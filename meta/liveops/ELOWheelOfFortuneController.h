#pragma once

#include "data/quests/QuestTypes.h"
#include "engine/base/Log.h"

namespace QProject {

/// The wheels of fortune of the live events.
class ELOWheelOfFortuneController {
public:
    static void Counter(DailyQuestType /*type*/) { UNBUILT("ELOWheelOfFortuneController.Counter"); }
};

}  // namespace QProject
