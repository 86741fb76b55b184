/*
 * Holds what the kinds of loading share: running one step with its time taken, and deciding in
 * each frame whether to go on. Update does a step's work; Advance then raises the manager's step,
 * or waits at the last one for a touch or a few seconds.
 */
#include "core/loading/Loading.h"

#include "core/loading/LoadingManager.h"
#include "core/system/QSystem.h"
#include "engine/input/Input.h"
#include "engine/time/Clock.h"
#include "services/analytics/FirebaseManager.h"
#include "tools/TestLevelDesignUGUI.h"

namespace QProject {

Loading::Loading(LoadingManager& manager) : manager(manager), system(*QSystem::instance()) {}

void Loading::Update(int step) {
    // Set before the work, so a step that throws counts as run and isn't repeated.
    currentStep = step;
    Wrenkit::Vendors::FirebaseManager::SetLoadingStep(step);
    if (step == 1) manager.startTime = clock().now();
    // Step 1 resets the time to almost nothing, and step 99 stores the full one.
    if (step == 1 || step == kLastStep) manager.ts_EndLoading = clock().now() - manager.startTime;
    Work(step);
}

void Loading::Advance() {
    if (!isRunning) return;
    if (manager.loadingStep != kLastStep || manager.isReady() || !WaitsForTouch()) {
        IncreaseStep();
        return;
    }
    // What the screen tells can be read, then the game goes on by itself.
    constexpr float kReading = 3;  // seconds
    // The label reports false in the frame in which it first appears, and that starts the wait.
    if (!manager.ShowTouchToPlay()) waitsSince = clock().realTime();
    if (input().anythingWentDown() || clock().realTime() - waitsSince > kReading) manager.OnTouchToPlay();
    if (TestLevelDesignUGUI::IsRunning()) {
        manager.SetIsReady(true);
        manager.SetIsReady2(true);
    }
}

void Loading::IncreaseStep() {
    manager.loadingStep += 1;
}

}  // namespace QProject
