#pragma once

#include "core/Game.h"
#include "engine/object/Component.h"

namespace QProject {

class CutSceneManager;

/// Plays a cut-scene. However it ends, what it has changed is put back; then the battle begins, unless the
/// player has left it.
class ICutScene : public Component {
public:
    virtual bool Init(CutSceneManager& manager) = 0;
    virtual void StartCutScene() = 0;
    void Done();             ///< and the scene is remembered as seen
    void SkipForTutorial();  ///< it is not

    void created() override;

protected:
    virtual void Undo() = 0;  ///< stops the cut-scene that plays

private:
    void Stop();
};

}  // namespace QProject
