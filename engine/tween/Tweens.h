#pragma once

namespace engine {

/// All running tweens and delayed calls.
class Tweens {
public:
    Tweens();
    ~Tweens();
    void advance();
};

Tweens& tweens();

}  // namespace engine
