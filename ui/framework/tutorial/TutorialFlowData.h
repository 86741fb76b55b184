#pragma once

#include <string>
#include <string_view>

#include "engine/assets/DataAsset.h"
#include "engine/base/List.h"
#include "engine/base/Shared.h"
#include "ui/framework/ViewFlowData.h"

namespace Wrenkit::UI {

/// One step of a tutorial, as authored. What its kind needs lies in `KeyData` and `KeyList`; see
/// TutorialSteps.h and ClickButtonTutorial.h. All kinds know
///
///   ShowMessage ("True"), Message (key of the text), MessagePos (a MessagePosition),
///   ShowArrow ("True"), ArrowPos (an ArrowPosition),
///   and the scripts OnInit and OnDispose.
struct TutorialData : KeyedData {
    std::string ID;
    std::string Type;  ///< "ClickButtonNode"; see LogicTutorialFactory
    std::string Name;
    bool BlockUIEvent = false;  ///< only what lies on the tutorial's layers can be touched
    std::string NextTutorial;   ///< ID of the step that follows; empty: the last one
    float DelayTime = 0;        ///< seconds before it starts

    // For the authors' own statistics.
    bool IsLogTutorial = false;
    std::string LogTutorialStepName;
};

/// The steps of one tutorial.
class TutorialFlowData : public engine::DataAsset {
public:
    using Step = engine::Shared<TutorialData>;

    std::string flowId;
    std::string startTutorial;  ///< ID of the first step
    engine::List<Step> tutorial;

    const std::string& FlowId() const { return flowId; }
    Step AddTutorial(std::string id, std::string type, std::string name);
    void SetStartTutorial(std::string id) { startTutorial = std::move(id); }
    Step GetStartTutorial() const { return GetTutorialData(startTutorial); }
    Step GetTutorialData(std::string_view id) const;  ///< the first one of that ID, or none
    int GetNumTutorialSteps() const { return tutorial.size(); }
    const engine::List<Step>& GetAll() const { return tutorial; }
    void Clear() { tutorial.clear(); }
};

}  // namespace Wrenkit::UI
