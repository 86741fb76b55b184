#pragma once

#include "core/Game.h"
#include "engine/object/Component.h"

namespace engine {
class ProgressBar;
}  // namespace engine

namespace QProject {

class ControlResult;

/// Lets the bar on its object scroll a list of the result sideways.
class ControlResult_Scroll : public Component {
public:
    // Set in the template.
    Handle<SceneObject> ItemList;  ///< has the scroll view
    int ItemShowMax = 0;           ///< so many fit in
    Handle<ControlResult> result;
    bool TotalResult = false;
    int scrollBarSign = 1;

    Handle<ProgressBar> scrollBarH;

    void ShowIfNeeded();  ///< when the list has more items than fit in
    void started() override;
};

// Marks in templates of the result; they do nothing.
class ControlResultChallengeMode : public Component {};
class ShowAdAtLose : public Component {};

}  // namespace QProject
