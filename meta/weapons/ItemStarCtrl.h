#pragma once

#include "core/Game.h"
#include "engine/object/Component.h"
#include "engine/tween/Sequence.h"

namespace engine {
class Image;
class Label;
class ParticleSystem;
}  // namespace engine

namespace QProject {

/// A star that lands with a flash and then glimmers on.
class StarAnimCtrl : public Component {
public:
    void Init(float delay);
    void ResetTween();  ///< stands still and fully visible
    void NewAnim(float delay);
    void FlashingAnim(float delay);

    Handle<engine::Image> _icon;  ///< set in the template
    Handle<engine::ParticleSystem> _fx;

    void disabled() override { ResetTween(); }

private:
    Tween _newSq, _flashingSq;
};

/// Up to three stars in a row, more as one star with their number.
class ItemStarCtrl : public Component {
public:
    void SetupStar(int level);  ///< hidden without any

    // Set in the template.
    List<Handle<StarAnimCtrl>> _lsStars;
    Handle<StarAnimCtrl> _aloneStar;
    Handle<SceneObject> _starLayoutUnderThreeHolder, _starLayoutAboveThreeHolder;
    Handle<engine::Label> _starCount;
};

}  // namespace QProject
