#pragma once

#include <string>

#include "engine/base/Shared.h"
#include "engine/math/Rect.h"
#include "engine/object/Component.h"
#include "ui/framework/animation/AnimationControl.h"
#include "ui/framework/tutorial/Tutorial.h"

namespace Wrenkit::UI {

class TutorialDialog;
class TutorialHole;

/// What a step shows its help at: the widget to be touched, and its rectangle in its own space.
struct TutorialTarget {
    engine::Handle<engine::SceneObject> object;
    engine::Rect rect;
};

/// Makes the steps of a tutorial and shows what helps the player. What is shown or hidden may take its time:
/// the answer is the animation to wait for, or none.
class ITutorialFactory {
public:
    using Wait = engine::Shared<IAnimationWait>;

    virtual ~ITutorialFactory() = default;
    /// None for a kind that it doesn't know.
    virtual engine::Shared<Tutorial> CreateTutorial(TutorialManager& manager,
                                                    const engine::Shared<TutorialData>& data) = 0;
    virtual void OnFinishTutorial(TutorialManager&, Tutorial&) {}

    virtual Wait ShowMessage(const Tutorial&, const TutorialTarget&, const std::string& /*text*/) {
        return nullptr;
    }
    virtual Wait HideMessage() { return nullptr; }
    virtual Wait ShowBackground(const Tutorial&, const TutorialTarget&) { return nullptr; }
    virtual Wait HideBackground() { return nullptr; }
    virtual Wait ShowIndicator(const Tutorial&, const TutorialTarget&) { return nullptr; }
    virtual Wait HideIndicator() { return nullptr; }
};

/// Makes the framework's own kinds of steps and shows nothing.
class LogicTutorialFactory : public engine::Object, public ITutorialFactory {
public:
    engine::Shared<Tutorial> CreateTutorial(TutorialManager& manager,
                                            const engine::Shared<TutorialData>& data) override;
};

/// Shows a dark screen with a hole at the widget, and a dialog with an arrow. It stands beside its manager.
class DefaultTutorialFactory : public engine::Component, public ITutorialFactory {
public:
    // Templates, set in the scene; either may be missing.
    engine::Handle<engine::SceneObject> holeTemplate;
    engine::Handle<engine::SceneObject> dialogTemplate;

    void Init();  ///< makes what is not there yet

    engine::Shared<Tutorial> CreateTutorial(TutorialManager& manager,
                                            const engine::Shared<TutorialData>& data) override {
        return baseTutorial.CreateTutorial(manager, data);
    }
    Wait ShowMessage(const Tutorial& step, const TutorialTarget& target, const std::string& text) override;
    Wait HideMessage() override;
    /// Nobody waits for it.
    Wait ShowBackground(const Tutorial& step, const TutorialTarget& target) override;
    Wait HideBackground() override;

private:
    engine::Handle<TutorialHole> hole;
    engine::Handle<TutorialDialog> dialog;
    engine::Shared<MultiAnimationWait> animationWait = engine::Shared<MultiAnimationWait>::make();
    LogicTutorialFactory baseTutorial;
};

}  // namespace Wrenkit::UI
