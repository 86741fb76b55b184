/*
 * Measures how fast frames really come and shows it on a label, with facts about the device. Every
 * frame adds to a count and a sum of seconds; a routine begun at the start turns both into rates
 * once per `frequency`, empties them and rewrites the label. During a battle each sample also goes
 * into a record in the session state, from which the summary is written once the game has ended.
 */
#include "tools/HUDFPS.h"

#include <algorithm>

#include "core/system/QSystem.h"
#include "core/system/SystemState.h"
#include "engine/assets/Assets.h"
#include "engine/base/Format.h"
#include "engine/base/Numbers.h"
#include "engine/device/Device.h"
#include "engine/drawing/Pictures.h"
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
    // Inactive ones count too, so Show() wakes a hidden display instead of making a second.
    return world().first<HUDFPS>(Include::Inactive);
}

void HUDFPS::Show() {
    if (const Handle<HUDFPS> present = Instance()) return present->object().setActive(true);
    world().keepAcrossScenes(*world().copy(load<SceneObject>("Prefab/System/HUDFPS")));
}

void HUDFPS::ResetInfo() {
    // The minimums go back to their largest values, so that the next sample replaces them. The
    // loading time sits in the same record and is cleared as well.
    Last() = {};
}

void HUDFPS::started() {
    // Must be set before the first frame, or that frame would add the whole running time so far to
    // `accum`.
    last = clock().runningSeconds();
    start(Sample());
}

Color HUDFPS::ColorOf(float fps) {
    constexpr float kGood = 30, kBad = 10;
    // Exactly 30 is still green, exactly 10 already red.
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
    constexpr float kSecond = 1000;
    constexpr int kMostDecimals = 10;
    // The wait stands in the loop's header, so `continue` waits too. The first pass comes before
    // any counted frame and is skipped, which also keeps the divisions below from zero.
    for (;; co_await realSeconds(frequency)) {
        if (frames == 0 || accum <= 0) continue;
        const float fps = float(frames) / accum;
        // 30 frames in 0.5 s give 60 FPS and 16.7 ms. With no GPU time, `gputime` keeps its former
        // text.
        const float cpu = kSecond / fps, gpu = pictures().gpuTime;
        sFPS = toText(fps, "F" + std::to_string(std::clamp(nbDecimal, 0, kMostDecimals)));
        cputime = toText(cpu, "F1") + "ms";
        if (gpu > 0) gputime = toText(gpu, "F1") + "ms";
        // The shorter time decides: 16.7 ms and a GPU time of 8 ms give 125.
        estimateFPS = toInt(roundEven(kSecond / (gpu > 0 ? std::min(cpu, gpu) : cpu)));
        text->color = updateColor ? ColorOf(fps) : Color::white();
        accum = 0;
        frames = 0;
        // Reads `estimateFPS`, so it has to follow that line.
        CountBattle(gpu > 0 ? gpu : cpu);
        text->setText(Describe());
    }
}

void HUDFPS::CountBattle(float gpuTime) {
    const QSystem& system = *QSystem::instance();
    // A paused game, with a time scale of 0, adds no samples.
    if (!system.state.isGameStarted || system.IsGameEnd() || clock().timeScale() == 0) return;
    Info& battle = Last();
    battle.minFPS = std::min(battle.minFPS, estimateFPS);
    battle.maxFPS = std::max(battle.maxFPS, estimateFPS);
    battle.minGPUTime = std::min(battle.minGPUTime, gpuTime);
    battle.maxGPUTime = std::max(battle.maxGPUTime, gpuTime);
    battle.totalFrame += 1;
    battle.totalGPUTime += gpuTime;
}

std::string HUDFPS::DescribeBattle() {
    constexpr double kSecond = 1000;
    const Info& battle = Last();
    if (battle.totalFrame == 0 || !QSystem::instance()->IsGameEnd()) return {};
    // The average rate comes from the mean time, not from a mean of rates: 40 ms over 2 samples
    // are 20 ms, so 50 FPS.
    const double average = battle.totalGPUTime / battle.totalFrame;
    return format("\nFPS: min = {0}, max = {1}, avg = {2}", battle.minFPS, battle.maxFPS,
                  roundEven(kSecond / average)) +
           format("\nGPU: min = {0:0.#}, max = {1:0.#}, avg = {2:0.#}", battle.minGPUTime, battle.maxGPUTime,
                  average);
}

std::string HUDFPS::Describe() const {
    const QSystem& system = *QSystem::instance();
    const DeviceProfile& machine = device().facts();
    std::string all = format("{0} FPS\nCurrent {1}x{2}\nGPU: {3}\nMem: {4}Mb", sFPS, device().screenWidth(),
                             device().screenHeight(), machine.graphics, machine.memoryMb);
    if (loadingSceneTime() != 0 && !system.state.isGameStarted && !system.IsGameEnd())
        all += format("\nLoad scene: {0} {1:0.##}s", system.state.curSceneID, loadingSceneTime());
    return all + DescribeBattle() +
           format("\nCPU Time: {0}\nGPU Time: {1}\nCalculate FPS: {2}", cputime, gputime, estimateFPS);
}

DESCRIBE(HUDFPS, Component) {
    FIELDS(window, text, render, updateColor, frequency, nbDecimal);
}

}  // namespace QProject
