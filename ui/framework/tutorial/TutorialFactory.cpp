#include "ui/framework/tutorial/TutorialFactory.h"

#include "engine/object/Describe.h"
#include "engine/object/World.h"
#include "ui/framework/UIUtilities.h"
#include "ui/framework/ViewManager.h"
#include "ui/framework/tutorial/ClickButtonTutorial.h"
#include "ui/framework/tutorial/TutorialDialog.h"
#include "ui/framework/tutorial/TutorialHole.h"
#include "ui/framework/tutorial/TutorialManager.h"

namespace Wrenkit::UI {

using engine::Handle;
using engine::SceneObject;
using engine::Shared;

Shared<Tutorial> LogicTutorialFactory::CreateTutorial(TutorialManager& manager,
                                                      const Shared<TutorialData>& data) {
    if (data->Type == "ActionTutorialNode") return Shared<ActionTutorial>::make(manager, data);
    if (data->Type == "WaitViewNode") return Shared<WaitViewTutorial>::make(manager, data);
    if (data->Type == "ClickButtonNode") return Shared<ClickButtonTutorial>::make(manager, data);
    if (data->Type == "ClickCustomButtonNode") return Shared<ClickCustomButtonTutorial>::make(manager, data);
    return nullptr;
}

namespace {

/// A copy over the whole of one of the three layers that tutorials have.
template <class Kind>
Handle<Kind> PlaceOn(int layer, Handle<SceneObject> original) {
    const auto& parent = ViewManager::GetInstance()->GetTutorialLayer(layer);
    const Handle<SceneObject> made = engine::world().copy(original, parent.GetObject());
    if (!made) return nullptr;
    UIUtilities::StretchRectTransform(*made);
    return made->component<Kind>();
}

}  // namespace

void DefaultTutorialFactory::Init() {
    constexpr int kHoleLayer = 0, kDialogLayer = 2;
    if (!hole && holeTemplate) {
        hole = PlaceOn<TutorialHole>(kHoleLayer, holeTemplate);
        if (hole) hole->Hide();
    }
    if (!dialog && dialogTemplate) dialog = PlaceOn<TutorialDialog>(kDialogLayer, dialogTemplate);
}

ITutorialFactory::Wait DefaultTutorialFactory::ShowMessage(const Tutorial& step, const TutorialTarget& target,
                                                           const std::string& text) {
    if (dialog) dialog->ShowMessage(step, target, text);
    return nullptr;
}

ITutorialFactory::Wait DefaultTutorialFactory::HideMessage() {
    if (dialog) dialog->HideMessage();
    return nullptr;
}

ITutorialFactory::Wait DefaultTutorialFactory::ShowBackground(const Tutorial&, const TutorialTarget& target) {
    if (!hole) return nullptr;
    animationWait->Clear();
    animationWait->Add(hole->PlayFocusAnim(target.object));
    return nullptr;
}

ITutorialFactory::Wait DefaultTutorialFactory::HideBackground() {
    if (hole) animationWait->Add(hole->HideAnimation());
    return animationWait;
}

DESCRIBE(DefaultTutorialFactory, engine::Component) {
    FIELDS(holeTemplate, dialogTemplate);
}

}  // namespace Wrenkit::UI
