/*
 * Keeps the screens of one layer as a stack, with a history of steps that can be undone. The two
 * lists run in opposite directions: the top screen is first in listViews, while the newest step is
 * last in history. Opening by path and PopView write a step; RemoveView and the push of an
 * existing view do not. Screens come from the view manager and go back to it for disposal, and
 * changes that add or reorder screens end in a new numbering of the canvases.
 */
#include "ui/framework/ViewLayer.h"

#include "engine/object/Describe.h"
#include "engine/ui/Canvas.h"
#include "ui/framework/View.h"
#include "ui/framework/ViewManager.h"

namespace Wrenkit::UI {

using engine::Handle;
using engine::List;

ViewManager& ViewLayer::Manager() const {
    return *ViewManager::GetInstance();
}

Handle<View> ViewLayer::GetCurrentView() const {
    return GetCurrentViewInfo().View;
}

ViewInfo ViewLayer::GetCurrentViewInfo() const {
    return listViews.empty() ? ViewInfo() : listViews.first();
}

// The search runs from the top down, so of several screens of one kind the uppermost is found.
Handle<View> ViewLayer::GetView(std::string_view type) const {
    for (const ViewInfo& info : listViews) {
        if (info.View && info.View->TypeName() == type) return info.View;
    }
    return nullptr;
}

int ViewLayer::GetViewIndex(const View& view) const {
    return listViews.findIndex([&](const ViewInfo& info) { return info.View.get() == &view; });
}

// --- Opening -----------------------------------------------------------------------------------------------

Handle<View> ViewLayer::PushView(const std::string& path, Parameters parameters) {
    bool isReused = false;
    const Handle<View> view = Manager().TakeView(path, isReused);
    if (!view) return nullptr;
    view->object().setParent(object());
    // These open the screens that the flow data names for the top and background layers; when it
    // names none, they do nothing.
    view->GoTop();
    view->GoBackground();
    view->SetPath(path);
    view->SetData(std::move(parameters));
    view->SetLayerType(layerType);
    // Needs the layer set just above, which it copies to the nested views.
    view->InitRelativeView();
    SetRenderInCamera(*view);
    SaveHistory({Step::Kind::Push, path, {}});
    listViews.insert(0, {view, path});
    UpdateOrderLayer();
    if (Controller* controller = view->GetController()) controller->InitUI();
    view->InitUI();
    // A reused screen has had its first frame already, so its start has to be asked for again.
    if (isReused) Manager().StartNextFrame(view);
    view->UpdateAnimation();
    return view;
}

void ViewLayer::PushView(View& view) {
    view.object().setParent(object());
    view.SetLayerType(layerType);
    view.InitRelativeView();
    listViews.insert(0, {view, {}});
    UpdateOrderLayer();
}

Handle<View> ViewLayer::ChangeView(const std::string& path, Parameters parameters) {
    const ViewInfo old = GetCurrentViewInfo();
    const Handle<View> view = PushView(path, std::move(parameters));
    if (view) {
        // PushView has just written a Push step. It is replaced by one Change step with both
        // paths, so that a single step back undoes the whole exchange. If nothing was opened, the
        // old screen and the history stay as they were.
        RemoveLastHistory();
        SaveHistory({Step::Kind::Change, old.TemplatePath, path});
        if (old.View) RemoveView(*old.View);
    }
    UpdateOrderLayer();
    return view;
}

// --- Closing -----------------------------------------------------------------------------------------------

void ViewLayer::PopView() {
    if (listViews.empty()) return;
    const ViewInfo top = listViews.first();
    SaveHistory({Step::Kind::Pop, top.TemplatePath, {}});
    listViews.removeAt(0);
    if (top.View) Manager().DisposeView(*top.View, false);
}

void ViewLayer::RemoveView(View& view) {
    const int index = GetViewIndex(view);
    if (index < 0) return;
    listViews.removeAt(index);
    Manager().DisposeView(view, false);
}

// --- Order -------------------------------------------------------------------------------------------------

void ViewLayer::ChangeViewLayer(View& view) {
    const int index = GetViewIndex(view);
    // Covers both -1, a view that is not on this layer, and 0, the one already on top.
    if (index < 1) return;
    view.object().moveToBack();  // drawn last
    const ViewInfo info = listViews[index];
    listViews.removeAt(index);
    listViews.insert(0, info);
    if (index < history.size()) {
        const Step step = history[index];
        history.removeAt(index);
        history.insert(0, step);
    }
    UpdateOrderLayer();
}

void ViewLayer::UpdateOrderLayer() {
    constexpr int kOrdersForLayer = 100;
    constexpr int kOrdersForView = 10;
    int order = kOrdersForLayer * int(layerType);
    // Goes from the bottom screen up: on a layer of value 2, three screens get 200, 210 and 220.
    // An entry whose view is gone still uses up its number. Ten entries fit before the numbers
    // reach those of the next layer.
    for (int i = listViews.size() - 1; i >= 0; --i, order += kOrdersForView) {
        if (!listViews[i].View) continue;
        const Handle<engine::Canvas> canvas = listViews[i].View->object().component<engine::Canvas>();
        if (canvas) canvas->order = order;
    }
}

void ViewLayer::SetRenderInCamera(View& view) {
    const int camera = layerType == ViewLayerType::Background ? 0 : 1;
    // Without a camera at that index, the canvas keeps the mode it has.
    if (camera < Manager().UICamera.size()) view.RenderInUICamera(true, camera);
}

// --- History -----------------------------------------------------------------------------------------------

void ViewLayer::SaveHistory(Step step) {
    history.add(std::move(step));
    if (history.size() > kMostSteps) history.removeAt(0);
}

void ViewLayer::RemoveLastHistory() {
    if (!history.empty()) history.removeAt(history.size() - 1);
}

List<std::string> ViewLayer::GetHistory() const {
    List<std::string> paths;
    for (int i = history.size() - 1; i >= 0; --i) {
        // The newest path comes first. After pushing A and changing to B the result is B, A.
        paths.add(history[i].kind == Step::Kind::Change ? history[i].newPath : history[i].path);
    }
    return paths;
}

void ViewLayer::CloseView(View& view) {
    const bool wasOpenedLast = !history.empty() && history.last().kind != Step::Kind::Pop;
    // Only a screen that is on top and whose layer last recorded an opening is closed by undoing
    // that step, which also brings back what it replaced. Otherwise it is just taken out, without
    // a step.
    if (wasOpenedLast && GetCurrentView().get() == &view) {
        GoBackHistory();
    } else {
        RemoveView(view);
    }
}

bool ViewLayer::GoBackHistory() {
    if (history.empty()) return false;
    // A copy, because the calls below add to the history and may drop entries from it.
    const Step last = history.last();
    switch (last.kind) {
        case Step::Kind::Push:
            PopView();
            if (const Handle<View> view = GetCurrentView()) view->OnActive();
            break;
        case Step::Kind::Pop:
            PushView(last.path);
            break;
        // With the steps Push A and Change A to B, this changes back to A and writes Change B to
        // A. The two removals below then leave just Push A.
        case Step::Kind::Change:
            ChangeView(last.path);
            break;
    }
    // The step itself, and the one that undoing it has written.
    RemoveLastHistory();
    RemoveLastHistory();
    return true;
}

DESCRIBE(ViewLayer, engine::Component) {}

}  // namespace Wrenkit::UI
