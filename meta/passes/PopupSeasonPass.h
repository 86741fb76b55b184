#pragma once

#include "engine/base/Log.h"
#include "ui/navigation/View.h"

namespace QProject {

enum class EventID : std::int32_t;
enum class PopupSeasonPassType : std::int32_t { Info = 0, Start = 1, End = 2 };

/// What a season is about, at its start, at its end, or when asked for.
class PopupSeasonPass : public View {
public:
    void ShowPopup(PopupSeasonPassType /*type*/, EventID /*event*/) { UNBUILT("PopupSeasonPass.ShowPopup"); }
};

}  // namespace QProject
