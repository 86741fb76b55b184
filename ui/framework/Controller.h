#pragma once

#include "engine/object/Handle.h"

namespace Wrenkit::UI {

class DataBindContext;
class UISystem;
class View;

/// The logic of one screen, told of the turns in its life. The screen makes it and names itself in `View`.
class Controller {
public:
    virtual ~Controller() = default;

    engine::Handle<UI::View> View;
    engine::Handle<UI::View> GetView() const { return View; }
    UI::UISystem& UISystem() const;                ///< the services of the framework
    UI::DataBindContext* DataBindContext() const;  ///< the values that its screen shows

    virtual void Start() {}
    virtual void Update() {}  ///< every frame
    virtual void Dispose() {}
    virtual void InitUI() {}        ///< the screen was opened
    virtual void InvalidateUI() {}  ///< it is the top one of its layer again
};

}  // namespace Wrenkit::UI
