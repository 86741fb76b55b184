#pragma once

#include "core/Game.h"
#include "engine/object/Component.h"
#include "engine/tween/Tween.h"

namespace engine {
class Image;
class Label;
class ProgressBar;
class Sprite;
}  // namespace engine

namespace QProject {

/// The gold chest after the last tier of the season pass. Points fill it; who has the pass gets the gold when
/// the season ends.
class SeasonPassLastReward : public Component {
public:
    // Set in the template.
    Handle<SceneObject> _icon_lock;  ///< the player isn't there yet
    Handle<ProgressBar> _slider;
    Handle<Label> _txtGold, _txtInfo;
    Handle<Image> _iconGold;
    Handle<SceneObject> sourceGoldPos;  ///< where new gold comes from

    /// With a flight of the gold that came in since the last time.
    void UpdateInfo(bool isAtTop);
    /// `current` is with the increase.
    void ShowGoldEffectSeasonPassGoldChest(std::int64_t current, std::int64_t increase,
                                           const Handle<Sprite>& sprite);

private:
    void ShowGold(float gold);
    void ShowWhatIsInside();

    Tween _goldTween, _goldIconTween;
};

}  // namespace QProject
