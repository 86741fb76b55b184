/*
 * Shows a tutorial that points at the close button of a popup. The popup opens first, because the
 * tutorial step needs its path; then a copy of the tutorial prefab gets the flow made here and
 * starts it. Closing removes both, the tutorial before the popup it points at.
 */
#include "app/TutorialExhibits.h"

#include "engine/assets/Assets.h"
#include "engine/object/World.h"
#include "engine/tween/Tween.h"
#include "ui/framework/View.h"
#include "ui/framework/ViewManager.h"
#include "ui/framework/tutorial/TutorialManager.h"
#include "ui/navigation/GUIManager.h"

using namespace QProject;
using Wrenkit::UI::MultiFlowTutorial;
using Wrenkit::UI::TutorialData;
using Wrenkit::UI::TutorialFlowData;

namespace {

// Names the exhibit, the kept flow and the copied object. closeFlow finds the object by it.
constexpr const char* kFlow = "TutorialFlow";

/// One step: the cross of a popup.
Handle<TutorialFlowData> toTheCross(const std::string& path) {
    auto flow = std::make_unique<TutorialFlowData>();
    flow->SetStartTutorial("1");
    const Shared<TutorialData> step = flow->AddTutorial("1", "ClickButtonNode", "Close");
    step->BlockUIEvent = true;
    step->KeyData = {{"View", path},
                     {"Layer", "Topmost"},
                     {"Presenter", "Close"},
                     {"ShowMessage", "True"},
                     {"Message", "When you have read it, close it here."},
                     {"MessagePos", "LeftBottom"},
                     {"ShowArrow", "True"},
                     {"ArrowPos", "Up"}};
    // The asset store takes over ownership, so the flow outlives this function. The cast brings
    // back the type that the store's reference has lost.
    return static_cast<TutorialFlowData&>(assets().keep(std::move(flow), kFlow));
}

Handle<SceneObject> openFlow() {
    GUIManager::ShowView("Popup_ExtremePassRuleView");
    const auto popup = Wrenkit::UI::ViewManager::GetInstance()->GetCurrentView(ViewLayerType::Topmost);
    const Handle<SceneObject> tutorial = world().copy(load<SceneObject>("Prefab/UI/Tutorial/TutorialFlow"));
    tutorial->setName(kFlow);
    const auto flows = tutorial->component<MultiFlowTutorial>();
    // The flow must be in its slot before the factory is set up and flow 0 starts.
    flows->GetTutorialFlow(0)->tutorialFlow = toTheCross(popup->GetPath());
    flows->InitTutorialFactory();
    flows->StartTutorial(0);
    // The exhibit is the popup. The tutorial is a separate object, which closeFlow has to destroy
    // by name.
    return popup->object();
}

void closeFlow() {
    destroy(world().find(kFlow));
    GUIManager::BackHandle(ViewLayerType::Topmost);
}

}  // namespace

std::vector<WidgetExhibit> tutorialExhibits() {
    return {{kFlow, openFlow, closeFlow}};
}
