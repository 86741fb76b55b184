#pragma once

namespace display {

/// Measures how long the graphics card works on a picture. It is never waited for: while it still works, the
/// next pictures aren't measured.
class GpuClock {
public:
    GpuClock();  ///< needs the window's OpenGL context
    ~GpuClock();

    void begin();
    void end();
    float milliseconds();  ///< of the newest picture that has been measured; 0 before the first

private:
    enum class State { Free, Measuring, Asked };
    bool isAnswered() const;

    unsigned query_ = 0;  ///< 0: the card can't tell
    State state_ = State::Free;
    float milliseconds_ = 0;
};

}  // namespace display
