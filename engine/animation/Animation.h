#pragma once

namespace engine {

/// Animators, clip players and sequence players of the session.
class Animation {
public:
    Animation();
    ~Animation();
    void advance();
};

Animation& animation();

}  // namespace engine
