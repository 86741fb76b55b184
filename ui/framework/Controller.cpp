/*
 * Gives a controller the framework's shared services and the values of its screen, for which
 * `View` must be set.
 */
#include "ui/framework/Controller.h"

#include "ui/framework/UISystem.h"
#include "ui/framework/View.h"

namespace Wrenkit::UI {

UI::UISystem& Controller::UISystem() const {
    return UI::UISystem::Instance();
}

UI::DataBindContext* Controller::DataBindContext() const {
    return View->GetDataBindContext();
}

}  // namespace Wrenkit::UI
