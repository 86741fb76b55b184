#pragma once

#include <string>

#include "engine/base/List.h"
#include "ui/framework/ViewPresenter.h"

namespace Wrenkit::UI {

class IAnimationControl;

/// Posts an event when the `engine::Button` on its object is clicked. Templates write "Wrenkit.UI.Button".
class Button : public ViewPresenter {
public:
    std::string ButtonEventName;
    engine::List<std::string> EventParams;
    bool OSBackKey = false;         ///< the back key clicks it, on the frontmost screen that has such one
    bool PlayOutAnimation = false;  ///< the click waits until its screen has gone out
    bool InvokeEngineButtonEvent = false;  ///< `InvokeEngineEvent` runs all handlers of the engine's button
    bool ExternalEventButton = false;      ///< taps reach it only through what the template binds

    virtual void PlayAnimAndOnClick();  ///< what a tap does
    virtual void InvokeEngineEvent();   ///< a click by code, as tutorials do
    virtual void OnClick();

    /// Switches what the template binds to the engine's button on or off.
    void SetPersistentListener(bool on);

    void created() override;
    void frame() override;

private:
    void OnAnimationFinish(IAnimationControl& animation);
    bool IsBackKeyPressed() const;
};

/// Also runs the script that the flow data has under the name of its object.
class ActionButton : public Button {
public:
    void OnClick() override;
};

/// Also changes to the screen to which the flow data leads under the name of its object.
class ChangeViewButton : public Button {
public:
    void OnClick() override;
};

}  // namespace Wrenkit::UI
