#include "ui/framework/tutorial/TutorialFlowData.h"

#include "engine/object/Describe.h"

namespace Wrenkit::UI {

TutorialFlowData::Step TutorialFlowData::AddTutorial(std::string id, std::string type, std::string name) {
    const Step step = Step::make();
    step->ID = std::move(id);
    step->Type = std::move(type);
    step->Name = std::move(name);
    return tutorial.add(step);
}

TutorialFlowData::Step TutorialFlowData::GetTutorialData(std::string_view id) const {
    for (const Step& step : tutorial) {
        if (step->ID == id) return step;
    }
    return nullptr;
}

DESCRIBE(TutorialData) {
    FIELDS(ID, Type, Name, BlockUIEvent, NextTutorial, DelayTime, IsLogTutorial, LogTutorialStepName, KeyData,
           KeyList);
}
DESCRIBE(TutorialFlowData, engine::DataAsset) {
    FIELDS(flowId, startTutorial, tutorial);
}

}  // namespace Wrenkit::UI
