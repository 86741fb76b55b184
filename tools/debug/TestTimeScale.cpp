/*
 * Turns two keys and three one-shot flags into changes of the clock's scale and the picture rate,
 * once a frame.
 */
#include "tools/debug/TestTimeScale.h"

#include <utility>

#include "core/Game.h"
#include "engine/drawing/Pictures.h"
#include "engine/input/Input.h"
#include "engine/object/Describe.h"
#include "engine/time/Clock.h"

namespace QProject {

void TestTimeScale::frame() {
    for (const auto& [key, scale] : {std::pair(Key::Digit1, 0.1f), std::pair(Key::Digit2, 1.0f)}) {
        if (!input().wentDown(key)) continue;
        timeScale = scale;
        test = true;
    }
    // A flag is cleared as it is read, so one request acts once.
    if (std::exchange(limitFrame, false)) pictures().rate = framerate;
    if (std::exchange(test, false)) clock().setTimeScale(timeScale);
    if (!std::exchange(reset, false)) return;
    // Done last, so a reset wins over a scale or limit asked for in the same frame.
    clock().setTimeScale(1);
    pictures().rate = kFramesPerSecond;
}

DESCRIBE(TestTimeScale, Component) {
    FIELDS(reset, test, timeScale, limitFrame, framerate);
}

}  // namespace QProject
