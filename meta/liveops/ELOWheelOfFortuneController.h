#pragma once

#include "engine/base/Log.h"
#include "meta/quests/QuestTypes.h"

namespace QProject {

/// The wheels of fortune of the live events.
class ELOWheelOfFortuneController {
public:
    static void Counter(DailyQuestType /*type*/) { UNBUILT("ELOWheelOfFortuneController.Counter"); }
};

}  // namespace QProject
