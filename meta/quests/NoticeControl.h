#pragma once

#include "core/Game.h"
#include "engine/object/Component.h"

namespace engine {
class Label;
}

namespace QProject {

/// A plain notice that the player closes.
class NoticeControl : public Component {
public:
    Handle<Label> infolb;  ///< set in the template, with its text

    void ShowMe() { object().setActiveOfAll(true); }
    void OnCloseClick() { object().setActiveOfAll(false); }
};

}  // namespace QProject
