#pragma once

namespace engine {

/// All canvases: touches in, layout, drawing order.
class Canvases {
public:
    Canvases();
    ~Canvases();
    void deliverTouches();
    void layOut();
};

Canvases& canvases();

}  // namespace engine
