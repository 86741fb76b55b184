#pragma once

#include "core/Game.h"
#include "engine/object/Component.h"

namespace engine {
class Image;
class Label;
}  // namespace engine

namespace QProject {

/// Draws how long each of the last frames has really taken.
class FpsMonitor : public Component {
public:
    // Set in the template.
    Handle<Image> bar;  ///< of one frame; copied for the others
    Handle<Label> text;
    int frames = 60;

    void started() override;
    void frame() override;

private:
    List<Handle<Image>> bars;
    int next = 0;
    double last = 0, slowest = 0;  ///< running time of the last frame; length of the slowest in this round
};

}  // namespace QProject
