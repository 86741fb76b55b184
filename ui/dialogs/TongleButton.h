#pragma once

#include "core/Game.h"
#include "engine/object/Component.h"

namespace QProject {

/// A star of a rating. It has two faces, one of which is seen.
class TongleButton : public Component {
public:
    Handle<SceneObject> normalMode, hilightMode;  ///< the faces
    int btnTongleId = 0;                          ///< its place in the row

    void ForceSingleMode(bool isGrayMode);  ///< the player's choice: not lit, or lit
    bool IsHilightMode() const { return !IsNormalGrayMode; }
    void OnUpdateHighligh(bool isHighlight);  ///< the face alone, to show how it would look
    void ResetToDefaultStage() { ForceSingleMode(true); }
    void Tongle() { ForceSingleMode(!IsNormalGrayMode); }
    void ButtonOnClick();  ///< notes that the player has begun to rate

private:
    bool IsNormalGrayMode = true;
};

}  // namespace QProject
