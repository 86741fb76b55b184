#pragma once

#include <string>
#include <string_view>

#include "engine/assets/DataAsset.h"
#include "engine/base/List.h"
#include "engine/base/Shared.h"
#include "ui/framework/ViewLayerType.h"

namespace Wrenkit::UI {

struct KeyValueData {
    std::string Key;
    std::string Value;
};

struct KeyListData {
    std::string Key;
    engine::List<std::string> Value;
};

/// Authored values and lists by key; of equal keys the first counts.
struct KeyedData {
    engine::List<KeyValueData> KeyData;
    engine::List<KeyListData> KeyList;

    const KeyValueData* GetData(std::string_view key) const;  ///< null when there is none
    const KeyListData* GetList(std::string_view key) const;

    std::string GetValue(std::string_view key) const;  ///< empty when there is none
    engine::List<std::string> GetListValue(std::string_view key) const;
    void SetData(std::string_view key, std::string value);
    void SetList(std::string_view key, engine::List<std::string> list);
    void ClearAllData();
};

/// Where one screen leads to, and what it runs.
///
/// `KeyData` holds paths to open, by "back", "next", "top", "background", a result or a button; `KeyList`
/// lines of scripts, by "OnInit", "OnBack", "OnDispose" or a button.
struct ViewData : KeyedData {
    std::string Name;  ///< as in `View::ViewName`
    std::string Path;  ///< of its template
    bool CanBack = true;
};

/// The way through the screens: the first one, and what follows after each.
class ViewFlowData : public engine::DataAsset {
public:
    std::string startView;  ///< path of what opens at the start; may be empty
    ViewLayerType startLayerType = ViewLayerType::Main;
    engine::List<engine::Shared<ViewData>> views;

    int GetNumView() const { return views.size(); }
    engine::Shared<ViewData> GetViewByID(int index) const { return views[index]; }
    engine::Shared<ViewData> GetView(std::string_view name) const;  ///< none when there is none
    engine::Shared<ViewData> CreateGetView(std::string_view name);
    void ClearAllData();

    const std::string& GetStartView() const { return startView; }
    ViewLayerType GetStartLayerType() const { return startLayerType; }
    void StartView(std::string name) { startView = std::move(name); }
};

}  // namespace Wrenkit::UI
