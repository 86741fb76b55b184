/*
 * Turns the performance type into a scale for the scene's picture and follows the window's size.
 * Each frame compares the window with the last known one; a change rebuilds the list of
 * resolutions and applies the type in use again. Battles take the entry of the current type, other
 * screens the last entry, which the scale is measured against.
 */
#include "core/device/ResolutionController.h"

#include "config/settings/ConfigParam.h"
#include "core/device/OptimizeController.h"
#include "core/device/QualityController.h"
#include "engine/device/Device.h"
#include "engine/drawing/Drawing.h"
#include "engine/object/Describe.h"

namespace QProject {

void ResolutionController::frame() {
    const Resolution now = {device().screenWidth(), device().screenHeight()};
    if (now == window) return;
    window = now;
    Init(window);
    Use(typeInUse);
}

void ResolutionController::Init(Resolution screen) {
    resolutions.clear();
    for (int type = 0; type < resolutionsRatio.size(); ++type) resolutions.add(Scaled(screen, type));
}

Resolution ResolutionController::Scaled(Resolution screen, int type) const {
    constexpr int kSmallestHeight = 721;  // below, nothing is gained
    const float ratio = resolutionsRatio[type];
    const Resolution scaled = {int(ratio * float(screen.width)), int(ratio * float(screen.height))};
    // Also catches a window of height 0, so the division below can't be by zero.
    if (scaled.height < kSmallestHeight) return screen;
    const int least = type < minHeightResolutionRange.size() ? minHeightResolutionRange[type] : 0;
    if (scaled.height >= least) return scaled;
    // Keeps the window's proportions. At 1920 x 1080, type 1 scales to a height of 864, below its
    // least of 900, and becomes 1600 x 900.
    return {least * screen.width / screen.height, least};
}

void ResolutionController::UseForBattle() {
    // Before the first frame has filled the list this gives -1, which sets no scale.
    Use(std::min(int(OptimizeController::GetCurPerformance()), resolutions.size() - 1));
}

void ResolutionController::UseForScreens() {
    Use(resolutions.size() - 1);
}

void ResolutionController::UseHeight(int height) {
    if (height <= 0 || resolutions.empty()) return;
    // The type in use stays as it was, so a resized window brings its scale back.
    engine::drawing().setSceneScale(std::min(float(height) / float(resolutions.last().height), 1.0f));
}

void ResolutionController::Use(int type) {
    typeInUse = type;
    if (type < 0) return;
    QualityController::OnQualityChange(int(OptimizeController::GetCurPerformance()));
    // A share that is too small to gain from keeps all pixels, but no type draws more than a better one.
    int height = resolutions[type].height;
    // In a window 1000 high, type 0 would get 670 and so keeps 1000, but type 1 gets 900. Type 0
    // is therefore lowered to 900, a scale of 0.9.
    for (int better = type + 1; better < resolutions.size(); ++better)
        height = std::min(height, resolutions[better].height);
    engine::drawing().setSceneScale(float(height) / float(resolutions.last().height));
}

DESCRIBE(ResolutionController, Component) {
    FIELDS(resolutionsRatio, minHeightResolutionRange);
}

}  // namespace QProject
