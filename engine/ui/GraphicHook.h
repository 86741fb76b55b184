#pragma once

#include <span>

#include "engine/drawing/DrawList.h"

namespace engine {

class Graphic;

/// For a component beside a graphic that has a material: it sees the corners that the graphic has drawn, and
/// may change them.
class GraphicHook {
public:
    virtual void modify(Graphic& graphic, std::span<DrawVertex> corners, const ScreenPlace& place) = 0;

protected:
    ~GraphicHook() = default;
};

}  // namespace engine
