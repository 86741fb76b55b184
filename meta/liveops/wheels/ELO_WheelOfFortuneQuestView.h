#pragma once

#include "core/Game.h"
#include "ui/navigation/View.h"

namespace QProject {

class ELO_WheelOfFortuneQuestComponent;

/// The quests that bring tickets for the wheel of fortune.
class ELO_WheelOfFortuneQuestView : public View {
public:
    // Set in the template.
    List<Handle<ELO_WheelOfFortuneQuestComponent>> quests;  ///< more are made when they are needed
    Handle<SceneObject> btnReset;                           ///< for developers

    void InitQuest();
    void OnButtonClose();
    void ResetQuest();

    void PreRender() override;
};

}  // namespace QProject
