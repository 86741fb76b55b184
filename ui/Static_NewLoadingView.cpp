/*
 * Drives the loading screen through static calls. The first Show pushes the view with the loading
 * type as its parameter, and InitUI reads it back to choose the panel. Later calls find the open
 * view and switch its panel directly; Hide puts away the panel but leaves the view open.
 */
#include "ui/Static_NewLoadingView.h"

#include "engine/object/Describe.h"
#include "flow/loading/NewLoading.h"
#include "ui/framework/ViewManager.h"
#include "ui/shells/Shells.h"

namespace QProject {

using Wrenkit::UI::ViewManager;

namespace {

constexpr const char* kName = "Static_NewLoadingView";

}  // namespace

Handle<Static_NewLoadingView> Static_NewLoadingView::Open() {
    const Handle<ViewManager> views = ViewManager::GetInstance();
    // Must name the layer on which the view lives; otherwise each Show would take it for closed
    // and push it again.
    const auto open = views ? views->GetView(kName, ViewLayerType::Highest) : nullptr;
    return open ? open->object().component<Static_NewLoadingView>() : nullptr;
}

void Static_NewLoadingView::Show(LoadingType type) {
    if (const auto open = Open()) {
        open->ShowPanel(type);
    } else {
        Shells::Show(kName, ShowType::Push, With(type));
    }
}

void Static_NewLoadingView::Hide() {
    if (const auto open = Open()) open->newLoading->Hide();
}

void Static_NewLoadingView::InitUI() {
    BaseView::InitUI();
    // Without a LoadingType as first parameter the view opens with no panel chosen.
    if (const auto* type = Wrenkit::UI::ParameterAs<LoadingType>(GetData(), 0)) ShowPanel(*type);
}

void Static_NewLoadingView::ShowPanel(LoadingType type) {
    switch (type) {
        case LoadingType::First:
            return newLoading->FirstLoading();
        case LoadingType::LoadIn:
            return newLoading->LoadInBattle();
        case LoadingType::LoadOut:
            return newLoading->LoadOutBattle();
    }
}

DESCRIBE(Static_NewLoadingView, BaseView) {
    FIELDS(newLoading);
}

}  // namespace QProject
