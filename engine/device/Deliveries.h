#pragma once

namespace engine {

/// Hands finished outside work to the game at the start of a frame.
class Deliveries {
public:
    Deliveries();
    ~Deliveries();
    void deliver();
};

Deliveries& deliveries();

}  // namespace engine
