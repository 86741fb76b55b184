#pragma once

namespace engine {

/// All sound sources; keeps their play time itself.
class Sounds {
public:
    Sounds();
    ~Sounds();
    void advance();
};

Sounds& sounds();

}  // namespace engine
