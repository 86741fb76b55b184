#pragma once

#include <string>

#include "engine/object/Component.h"
#include "ui/framework/Parameters.h"
#include "ui/framework/ViewLayerType.h"

namespace Wrenkit::UI {

class View;
class ViewManager;

/// An open screen and the path it was opened from; panels that were placed by hand have none.
struct ViewInfo {
    engine::Handle<UI::View> View;
    std::string TemplatePath;
};

/// A stack of open screens, with a history of what was opened and closed, so that steps can be undone.
class ViewLayer : public engine::Component {
public:
    engine::Handle<View> GetCurrentView() const;                ///< the top one
    ViewInfo GetCurrentViewInfo() const;                        ///< empty without screens
    engine::Handle<View> GetView(std::string_view type) const;  ///< the topmost of exactly that kind
    engine::Handle<View> GetView(int position) const { return listViews[position].View; }  ///< 0: top
    int GetViewCount() const { return listViews.size(); }
    int GetViewIndex(const View& view) const;  ///< -1 when it isn't here
    ViewLayerType GetLayerType() const { return layerType; }

    /// Opens a screen. None when there is no template of that path.
    engine::Handle<View> PushView(const std::string& path, Parameters parameters = {});
    /// Places a screen that exists already; the history doesn't know it.
    void PushView(View& view);
    /// Opens a screen in place of the top one. When it can't be opened, that stays.
    engine::Handle<View> ChangeView(const std::string& path, Parameters parameters = {});
    void PopView();
    void RemoveView(View& view);
    void ChangeViewLayer(View& view);  ///< brings it to the top

    void UpdateOrderLayer();
    void SetRenderInCamera(View& view);

    engine::List<std::string> GetHistory() const;  ///< paths, the newest first
    bool GoBackHistory();                          ///< undoes the last step; false when there is none
    void RemoveLastHistory();

    /// Undoes the opening of a screen. When something else was closed since, going back would open that
    /// again: then the screen is only removed.
    void CloseView(View& view);

private:
    friend class ViewManager;

    /// What was done, to which path, and for a change what came instead.
    struct Step {
        enum class Kind : std::uint8_t { Push, Pop, Change } kind;
        std::string path;
        std::string newPath;
    };
    static constexpr int kMostSteps = 20;

    void SaveHistory(Step step);
    ViewManager& Manager() const;

    ViewLayerType layerType = ViewLayerType::Count;
    engine::List<ViewInfo> listViews;  ///< the top one first
    engine::List<Step> history;        ///< the oldest first
};

}  // namespace Wrenkit::UI
