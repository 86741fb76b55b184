#include "tools/HUDFPS.h"

#include <algorithm>

#include "core/system/QSystem.h"
#include "core/system/SystemState.h"
#include "engine/assets/Assets.h"
#include "engine/base/Format.h"
#include "engine/base/Numbers.h"
#include "engine/device/Device.h"
#include "engine/object/Describe.h"
#include "engine/object/World.h"
#include "engine/session/Session.h"
#include "engine/time/Clock.h"
#include "engine/ui/Label.h"

namespace QProject {

HUDFPS::Info& HUDFPS::Last() {
    return sessionState<Info>();
}

Handle<HUDFPS> HUDFPS::Instance() {
    return world().first<HUDFPS>(Include::Inactive);
}

void HUDFPS::Show() {
    if (const Handle<HUDFPS> present = Instance()) return present->object().setActive(true);
    world().keepAcrossScenes(*world().copy(load<SceneObject>("Prefab/System/HUDFPS")));
}

void HUDFPS::ResetInfo() {
    Last() = {};
}

void HUDFPS::started() {
    last = clock().runningSeconds();
    start(Sample());
}

Color HUDFPS::ColorOf(float fps) {
    constexpr float kGood = 30, kBad = 10;
    if (fps >= kGood) return {0, 1, 0};
    return fps > kBad ? Color{1, 0.92156863f, 0.015686275f} : Color{1, 0, 0};
}

/// Frames are simulated at an even pace; how long they really take only the running time tells.
void HUDFPS::frame() {
    const double now = clock().runningSeconds();
    accum += float(now - last);
    last = now;
    frames += 1;
    window->setActive(render && QSystem::instance()->state.isUseCheat);
}

Routine HUDFPS::Sample() {
    constexpr float kMillisecond = 0.001f;
    constexpr int kMostDecimals = 10;
    for (;; co_await realSeconds(frequency)) {
        if (frames == 0 || accum <= 0) continue;
        const float fps = float(frames) / accum;
        sFPS = toText(fps, "F" + std::to_string(std::clamp(nbDecimal, 0, kMostDecimals)));
        cputime = toText(1 / (fps * kMillisecond), "F1") + "ms";
        estimateFPS = toInt(roundEven(fps));
        text->color = updateColor ? ColorOf(fps) : Color::white();
        accum = 0;
        frames = 0;
        CountBattle(1 / (fps * kMillisecond));
        text->setText(Describe());
    }
}

void HUDFPS::CountBattle(float milliseconds) {
    const QSystem& system = *QSystem::instance();
    if (!system.state.isGameStarted || system.IsGameEnd() || clock().timeScale() == 0) return;
    Info& battle = Last();
    battle.minFPS = std::min(battle.minFPS, estimateFPS);
    battle.maxFPS = std::max(battle.maxFPS, estimateFPS);
    battle.totalFrame += 1;
    battle.totalTime += milliseconds;
}

std::string HUDFPS::Describe() const {
    constexpr double kSecond = 1000;
    const QSystem& system = *QSystem::instance();
    const DeviceProfile& machine = device().facts();
    const Info& battle = Last();
    std::string all = format("{0} FPS\nCurrent {1}x{2}\nGPU: {3}\nMem: {4}Mb", sFPS, device().screenWidth(),
                             device().screenHeight(), machine.graphics, machine.memoryMb);
    if (battle.loadingSceneTime != 0 && !system.state.isGameStarted && !system.IsGameEnd())
        all += format("\nLoad scene: {0} {1:0.##}s", system.state.curSceneID, battle.loadingSceneTime);
    if (battle.totalFrame > 0 && system.IsGameEnd())
        all += format("\nFPS: min = {0}, max = {1}, avg = {2}", battle.minFPS, battle.maxFPS,
                      roundEven(kSecond * battle.totalFrame / battle.totalTime));
    return all + format("\nCPU Time: {0}\nGPU Time: N/A\nCalculate FPS: {1}", cputime, estimateFPS);
}

DESCRIBE(HUDFPS, Component) {
    FIELDS(window, text, render, updateColor, frequency, nbDecimal);
}

}  // namespace QProject
