#pragma once

#include "core/Game.h"
#include "engine/object/Component.h"
#include "engine/tween/Tween.h"

namespace engine {
class Button;
class Image;
class Label;
}  // namespace engine

namespace QProject {

struct ExchangeReward;

/// The picture of a reward of the exchange spin: on the board, in the list of chances, among those won.
class ELO_ExchangeSpinRewardItem : public Component {
public:
    // Set in the template.
    Handle<engine::Image> _icon;
    Handle<engine::Label> _amount;
    Handle<SceneObject> _received;        ///< marks what can't be won any more, or was taken
    Handle<engine::Image> _iconReceived;  ///< the picture under that mark
    Handle<engine::Image> _border, _bg;   ///< lights up when it is drawn; lies behind
    Handle<engine::Button> _btnVideo;

    struct Look {
        bool isReceived = false, hasBackground = false, mayHaveVideo = false;
    };
    void Init(const ExchangeReward& reward, const Look& look);
    void SetClaimed(bool isClaimed);
    void DoAnimActive(float seconds, int loops);
    void OnBtnVideoClick();

    void created() override;

private:
    std::string _skinId;
    Tween _sequence;  ///< of the border
};

}  // namespace QProject
