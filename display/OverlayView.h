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
    void draw(const engine::DrawList& list);

private:
    Gpu& gpu_;
    Painter& painter_;
    SceneValues scene_{};
    QuadBuffer shapes_;
    std::vector<std::unique_ptr<DrawItem>> pool_;
    std::vector<DrawItem*> items_;
};

}  // namespace display
