#pragma once

#include "core/Game.h"
#include "engine/object/Component.h"

namespace engine {
class Label;
}

namespace QProject {

class QImage;
struct RaidbossRewardRecord;

/// What a place in the ranking of the older raid can give, and how likely.
class RewardRateInfoCtrl : public Component {
public:
    // Set in the template.
    Handle<Label> rateLb;  ///< of a box
    Handle<Label> giftLb;  ///< of anything else
    Handle<QImage> icon;

    void Show(const RaidbossRewardRecord& reward);
    void Hide() { object().setActive(false); }
};

}  // namespace QProject
