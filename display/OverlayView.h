#pragma once

#include <memory>
#include <vector>

#include "display/DrawItem.h"
#include "display/Gpu.h"
#include "display/QuadBuffer.h"

namespace engine {
class DrawList;
}

namespace display {

class Painter;

/// Shows what lies flat on the screen.
class OverlayView {
public:
    OverlayView(Gpu& gpu, Painter& painter);
    /// Leaves out the first indices of the list.
    void draw(const engine::DrawList& list, int leftOut);

private:
    Gpu& gpu_;
    Painter& painter_;
    SceneValues scene_{};
    QuadBuffer shapes_;
    std::vector<std::unique_ptr<DrawItem>> pool_;
    std::vector<DrawItem*> items_;
};

}  // namespace display
