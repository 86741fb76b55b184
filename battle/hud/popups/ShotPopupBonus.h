#pragma once

#include "core/Game.h"
#include "engine/math/Vector3.h"
#include "engine/object/Component.h"

namespace engine {
class Label;
class Panel;
class TweenComponent;
}  // namespace engine

namespace QProject {

/// "+5" that rises and is gone, at the latest when the game halts.
class ShotPopupBonus : public Component {
public:
    // Authored: the plain label, or the rich text with what else it wants.
    Handle<Label> Amount, AmountTxt;
    Handle<Panel> widget;          ///< fades the text
    Handle<TweenComponent> tween;  ///< moves it, and calls OnFinishMove

    void SetAmount(int amount, int depht);  ///< a higher `depht` lies over the others
    void OnFinishMove();
    void GamePause() { OnFinishMove(); }

    void enabled() override;
    void disabled() override;

private:
    Vector3 cacheOriginPos;
    bool isDestroy = false;
};

}  // namespace QProject
