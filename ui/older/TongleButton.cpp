/*
 * Switches a button between two looks by showing one of two objects and hiding the other.
 */
#include "ui/older/TongleButton.h"

#include "engine/object/Describe.h"

namespace QProject {

// Gray is the opposite of highlighted: true shows normalMode.
void TongleButton::ForceSingleMode(bool isGrayMode) {
    IsNormalGrayMode = isGrayMode;
    OnUpdateHighligh(!isGrayMode);
}

void TongleButton::OnUpdateHighligh(bool isHighlight) {
    normalMode->setActive(!isHighlight);
    hilightMode->setActive(isHighlight);
}

DESCRIBE(TongleButton, Component) {
    FIELDS(normalMode, hilightMode);
}

}  // namespace QProject
