#pragma once

#include "battle/scene/cutscenes/ICutScene.h"

namespace engine {
class SequencePlayer;
}  // namespace engine

namespace QProject {

class CutSceneAction;
class QRoute;
class RovivuCutscene;

/// A cut-scene that is a prepared sequence with a camera of its own. It is inactive until it plays.
class CutSceneItemV2 : public Component {
public:
    Handle<SequencePlayer> player;
    List<Handle<CutSceneAction>> RovivuActions;
    List<Handle<QRoute>> Path;
    List<Handle<RovivuCutscene>> RovivuInCutscene;

    void Init();
    void InitRovivuAction();
    void StartRovivuAction();
    void DestroyRovivus();  ///< hides them

    void created() override;
    void frame() override;  ///< ends the cut-scene with the sequence
};

/// Plays such a sequence, while the player is out of sight.
class CutSceneV2 : public ICutScene {
public:
    Handle<CutSceneItemV2> cutsceneitemv2;

    bool Init(CutSceneManager& /*manager*/) override { return false; }
    void StartCutScene() override;

private:
    void Undo() override;
};

}  // namespace QProject
