/*
 * Keeps frame rate figures over a ring of recent frames, fits the game to the shape of the window,
 * and reads free memory. StartRecordFps empties the ring and the next UpdateBuffer sizes it, so
 * recording has to be on before frames count. The figures and the scale are kept in SystemState.
 */
#include <algorithm>
#include <cmath>

#include "core/TimeScaleManager.h"
#include "core/system/QSystem.h"
#include "core/system/SystemState.h"
#include "engine/base/Numbers.h"
#include "engine/device/Device.h"
#include "engine/drawing/Pictures.h"

namespace QProject {

// --- Frame rate -------------------------------------------------------------------------------------------

void QSystem::StartRecordFps() {
    // A second start while recording keeps the frames gathered so far.
    if (state.IsRecordingFPS) return;
    state.fpsBuffer.clear();
    state.IsRecordingFPS = true;
}

void QSystem::StopRecordFps() {
    state.IsRecordingFPS = false;
}

void QSystem::UpdateBuffer() {
    const float seconds = TimeScaleManager::UnScaleDeltaTime();
    // A frame of no length would divide by zero below.
    if (!state.IsRecordingFPS || seconds <= 0) return;
    List<int>& rates = state.fpsBuffer;
    if (rates.empty()) {
        // At least one slot, since the modulo and the search for extremes need a ring that isn't
        // empty.
        state.frameRange = std::max(pictures().rate, 1);
        for (int i = 0; i < state.frameRange; ++i) rates.add(0);
        state.fpsBufferIndex = 0;
    }
    rates[state.fpsBufferIndex] = toInt(1 / seconds);
    state.fpsBufferIndex = (state.fpsBufferIndex + 1) % rates.size();

    // Until the buffer is full, frames that never were count as 0.
    std::int64_t sum = 0;
    for (const int rate : rates) sum += rate;
    // With 30 slots, a first frame of 0.02 s gives an average of 50 / 30 = 1, a highest of 50 and
    // a lowest of 0.
    state.AverageFPS = int(sum / rates.size());
    state.HighestFPS = *std::max_element(rates.begin(), rates.end());
    state.LowestFPS = *std::min_element(rates.begin(), rates.end());
}

// --- Shape of the window ----------------------------------------------------------------------------------

static constexpr float kLeastAspect = 1.6f;  // width by height

static Vector2 ScreenSize() {
    return {float(device().screenWidth()), float(device().screenHeight())};
}

float QSystem::scaleGO() {
    // 0 means not worked out yet. 1280 by 960 gives 1.33 / 1.6 = 0.83; wider windows stop at 1.
    if (state._scaleGO == 0) state._scaleGO = std::min(ScreenSize().x / ScreenSize().y / kLeastAspect, 1.0f);
    return state._scaleGO;
}

void QSystem::OKChangeRes() {
    scaleGO();  // goes by the size before
    const Vector2 size = ScreenSize();
    // 1280 by 960 becomes 1280 by 800.
    if (size.x / size.y < kLeastAspect)
        pictures().newSize = Vector2{size.x, std::trunc(size.x / kLeastAspect)};
}

Routine QSystem::WaitForScreenChange(bool fullScreen) {
    pictures().isFullScreen = fullScreen;
    co_await endOfFrame();
    co_await endOfFrame();
}

// --- Memory -----------------------------------------------------------------------------------------------

bool QSystem::isLowMemory() {
    constexpr std::int64_t kLowRamConfig = 20 * 1024 * 1024;
    const std::int64_t free = GetFreeMemory();
    return free > 0 && free <= kLowRamConfig;  // 0: the device doesn't say
}

std::int64_t QSystem::GetFreeMemory() {
    return device().freeMemory();
}

}  // namespace QProject
