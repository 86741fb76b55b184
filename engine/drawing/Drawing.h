#pragma once

namespace engine {

/// Renderers, lights, cameras and particles: what a display reads.
class Drawing {
public:
    Drawing();
    ~Drawing();
    void advance();
};

Drawing& drawing();

}  // namespace engine
