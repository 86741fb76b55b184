#pragma once

#include "engine/math/Vector2.h"
#include "ui/widgets/topbar/RankIconControl.h"

namespace engine {
class Box;
class CanvasGroup;
}  // namespace engine

namespace QProject {

/// The rank badge as a screen presents it: small in its place, then large in the middle, then gone.
class RankIconCtrl : public RankIconControl {
public:
    // Set in the layout.
    Handle<Box> goScale;  ///< moves and grows
    Handle<engine::CanvasGroup> canvasGroup;

    void InitIcon(int level);
    void MoveAllOut();  ///< to the middle
    void MoveAllIn();   ///< back, at once

    void created() override;

private:
    float PartScale() const override { return 1; }

    Vector2 originalPos;
};

}  // namespace QProject
