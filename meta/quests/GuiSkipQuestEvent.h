#pragma once

#include <string>

#include "config/quests/ConfigAchievement.h"
#include "config/quests/ConfigQuest.h"
#include "core/Game.h"
#include "data/quests/QuestRecords.h"
#include "engine/object/Component.h"
#include "engine/ui/Label.h"

namespace QProject {

/// Offers to finish a main quest for gold, or to tell friends of an achievement.
class GuiSkipQuestEvent : public Component {
public:
    // Set in the template.
    Handle<Label> questDesc, cost, achiDesc, achicost;
    Handle<SceneObject> goQuest, goAchi;

    // Filled by who opens it.
    Shared<QuestRecord> questRecord;
    Shared<MainQuestData> questData;
    bool isAchievement = false;
    Shared<AchievementRecord> achieRecord;
    std::string descAchi;

    void OnBtnYes();
    void OnBtnNo() {}

private:
    void SkipQuest();
    void ShareAchievement();
};

}  // namespace QProject
