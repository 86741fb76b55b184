#pragma once

#include "core/Game.h"
#include "engine/object/Component.h"

namespace QProject {

class CutSceneManager;

/// Plays a cut-scene. However it ends, what it has changed is put back and the battle begins.
class ICutScene : public Component {
public:
    virtual bool Init(CutSceneManager& manager) = 0;
    virtual void StartCutScene() = 0;
    void Done();             ///< and the scene is remembered as seen
    void SkipForTutorial();  ///< it is not

protected:
    virtual void Undo() = 0;  ///< stops the cut-scene that plays
};

}  // namespace QProject
