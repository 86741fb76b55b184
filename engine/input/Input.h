#pragma once

namespace engine {

/// Touches, pointer and keys, sampled once per frame.
class Input {
public:
    Input();
    ~Input();
    void beginFrame();
};

Input& input();

}  // namespace engine
