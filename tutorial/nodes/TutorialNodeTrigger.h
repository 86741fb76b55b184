#pragma once

#include "core/Game.h"
#include "engine/object/Component.h"

namespace QProject {

class TutorialNodeOB;
struct TutorialConfig;

/// A hint on a thing that each player sees at most once. Any touch of the thing ends it.
class TutorialNodeTrigger : public Component {
public:
    static bool isShow();                        ///< one of them is up; the view stands still
    static void TriggerTutorial(int idControl);  ///< shows that one, in the new variant

    int idControl = 0;  ///< finds its row in the first table
    bool isShowing = false, isShowDone = false;

    void ShowMe();
    void EndShow();
    // All end it.
    void OnClick();
    void OnPress() { OnClick(); }
    void OnRelease() { OnClick(); }
    void OnDrag() { OnClick(); }

    void started() override;

private:
    struct All {
        OrderedMap<int, Handle<TutorialNodeTrigger>> nodes;  ///< by control
        Handle<TutorialNodeTrigger> shown;
    };
    void ShowDone();

    Shared<TutorialConfig> myconfig;
    Handle<TutorialNodeOB> tutorialNodeUI;
};

}  // namespace QProject
