/*
 * Swaps the two faces of a rating star so that just one is active, and keeps the chosen state
 * apart from the face shown.
 */
#include "ui/dialogs/TongleButton.h"

#include "core/system/FeatureState.h"
#include "core/system/QSystem.h"
#include "engine/object/Describe.h"

namespace QProject {

void TongleButton::ForceSingleMode(bool isGrayMode) {
    IsNormalGrayMode = isGrayMode;
    OnUpdateHighligh(!isGrayMode);
}

void TongleButton::OnUpdateHighligh(bool isHighlight) {
    // IsNormalGrayMode is left alone here, so a preview doesn't alter the choice.
    normalMode->setActive(!isHighlight);
    hilightMode->setActive(isHighlight);
}

void TongleButton::ButtonOnClick() {
    QSystem::instance()->features.isUserChooseRating = true;
}

DESCRIBE(TongleButton, Component) {
    FIELDS(normalMode, hilightMode, btnTongleId);
    OPERATIONS(ButtonOnClick, Tongle, ResetToDefaultStage);
}

}  // namespace QProject
