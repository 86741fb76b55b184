#include "battle/hud/screens/GuiWaveCompletedEvent.h"

#include "engine/object/Describe.h"
#include "engine/ui/Label.h"

namespace QProject {

void GuiWaveCompletedEvent::Show(int /*waveNumber*/) {
    txtWaveCompleted->setText("WAVE COMPLETED !");
}

DESCRIBE(GuiWaveCompletedEvent, Component) {
    FIELDS(txtWaveCompleted);
}

}  // namespace QProject
