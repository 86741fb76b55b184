#pragma once

#include "core/Game.h"
#include "engine/object/Component.h"

namespace engine {
class Label;
}  // namespace engine

namespace QProject {

/// Tells that a wave is over.
class GuiWaveCompletedEvent : public Component {
public:
    Handle<Label> txtWaveCompleted;  ///< authored

    void Show(int waveNumber);                ///< the same words for each
    static void ShowBriefly(int waveNumber);  ///< the whole screen, while the battle goes on
};

}  // namespace QProject
