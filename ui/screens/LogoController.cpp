/*
 * Shows up to two logos in turn as a small state machine, advanced once per frame. The first frame
 * only picks the opening step and starts the SDKs; later frames run the current step until Done,
 * where Finish clears the logo flag, switches this object off and enables the fading texture.
 * Times are unscaled, and a logo that isn't set is passed over.
 */
#include "ui/screens/LogoController.h"

#include "core/TimeScaleManager.h"
#include "core/loading/TransitionManager.h"
#include "core/system/QSystem.h"
#include "core/system/SystemState.h"
#include "engine/base/Log.h"
#include "engine/drawing/Sprite.h"
#include "engine/object/Describe.h"
#include "engine/ui/Image.h"

namespace QProject {

void LogoController::started() {
    start_time = TimeScaleManager::UnScaledTime();
}

void LogoController::frame() {
    if (!isInit) return Begin();
    switch (currentStep) {
        case MyStep::ShowPublisher:
            if (!publisher || HasShown(publisher)) currentStep = MyStep::ShowDeveloper;
            break;
        case MyStep::ShowDeveloper:
            if (!developer || HasShown(developer)) {
                currentStep = MyStep::Done;
                TransitionManager::Instance()->SetFadingColor(1, 1, 1, 1);
            }
            break;
        case MyStep::Done:
            Finish();
            break;
    }
}

void LogoController::Begin() {
    isInit = true;
    currentStep = publisher ? MyStep::ShowPublisher : developer ? MyStep::ShowDeveloper : MyStep::Done;
    log::info("Init SDK ");
    QSystem::instance()->init_sdks();
}

bool LogoController::HasShown(Handle<Sprite> logo) {
    image->setSprite(logo);
    const float now = TimeScaleManager::UnScaledTime();
    // Restarting the clock here gives the next logo its full time: with 2 seconds each and a start
    // at 10, the first ends at 12 and the second counts from there.
    if (now - start_time < timeShowPerLogo) return false;
    start_time = now;
    return true;
}

void LogoController::Finish() {
    QSystem& system = *QSystem::instance();
    system.state.isGameLogoShowing = false;
    object().setActive(false);
    TransitionManager::Instance()->fadingTexture->setEnabled(true);
}

DESCRIBE(LogoController, Component) {
    FIELDS(publisher, developer, image, timeShowPerLogo);
}

}  // namespace QProject
