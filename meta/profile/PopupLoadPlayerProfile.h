#pragma once

#include <string>

#include "core/Game.h"
#include "engine/base/Log.h"
#include "engine/object/Component.h"

namespace QProject {

/// A tool: loads another player's record of an event, and puts it into an entry of the board.
class PopupLoadPlayerProfile : public Component {
public:
    void Show(const std::string& /*event*/, int /*player*/) { UNBUILT("PopupLoadPlayerProfile.Show"); }
};

}  // namespace QProject
