#pragma once

#include "config/rewards/RewardTypes.h"
#include "core/Game.h"
#include "engine/object/Component.h"

namespace engine {
class Image;
class Label;
class Sprite;
}  // namespace engine

namespace QProject {

/// Shows a reward of the spinner or of idle time.
class GameItemDisplay : public Component {
public:
    Handle<engine::Image> _img;
    Handle<engine::Label> _text;
    SpinnerRewardType ItemType{};

    void ShowItem(SpinnerRewardType type, int amount, const std::string& suffix = {});

private:
    void ShowPicture(Handle<engine::Sprite> sprite, float scale = 1);
};

}  // namespace QProject
