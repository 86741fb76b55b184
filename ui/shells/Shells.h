#pragma once

#include <functional>
#include <span>
#include <string>
#include <string_view>

#include "ui/framework/Parameters.h"
#include "ui/framework/ViewLayerType.h"

namespace QProject {

using Wrenkit::UI::Parameters;
using Wrenkit::UI::ViewLayerType;
using Wrenkit::UI::With;

enum class ShowType : std::int32_t {
    Change = 0,  ///< in place of the top screen of its layer
    Push = 1,    ///< on top of it
    Count = 2
};

/// A screen as the rest of the game knows it: by the name of its shell, "Popup_LogView". The shell's template
/// is "UI/Popup_Log/Popup_Log".
struct Shell {
    enum class HideWay : std::uint8_t {
        None,       ///< only by going back
        InPlace,    ///< stays open, but can't be seen
        ByHistory,  ///< closes
    };

    std::string_view name;
    ViewLayerType layer;
    /// An open screen that is shown again with an empty list of parameters loses the ones that it had.
    bool takesEmptyParameters = false;
    HideWay hideWay = HideWay::None;

    std::string Path() const;
};

/// All screens. A new one is a line in the table in Shells.cpp and a template.
class Shells {
public:
    static std::span<const Shell> All();
    static const Shell* Find(std::string_view name);  ///< null when there is none
    static const Shell* FindByPath(std::string_view path);

    /// An open screen is shown again, with the new parameters if there are any; else it is opened.
    static void Show(std::string_view name, ShowType showType, Parameters parameters = {});
    /// Of the few that can be hidden by name. Not open: nothing happens, and nobody is called.
    static void Hide(std::string_view name, const std::function<void()>& callBack = {});
    /// Makes it ahead of its first use.
    static void Preload(std::string_view name);
};

}  // namespace QProject
