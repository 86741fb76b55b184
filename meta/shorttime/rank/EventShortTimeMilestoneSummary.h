#pragma once

#include "core/Game.h"
#include "engine/object/Component.h"

namespace engine {
class Label;
}

namespace QProject {

/// What the player has reached in the event, in two texts.
class EventShortTimeMilestoneSummary : public Component {
public:
    Handle<Label> text1, text2;  ///< set in the template

    void Refresh();
};

}  // namespace QProject
