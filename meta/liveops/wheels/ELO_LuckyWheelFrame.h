#pragma once

#include "core/Game.h"
#include "engine/object/Component.h"

namespace engine {
class Image;
}

namespace QProject {

/// The frame of a lucky wheel. Each event has a colour of its own.
class ELO_LuckyWheelFrame : public Component {
public:
    List<Handle<Image>> imgFrame;  ///< set in the template

    void Refresh();

    void enabled() override { Refresh(); }
};

}  // namespace QProject
