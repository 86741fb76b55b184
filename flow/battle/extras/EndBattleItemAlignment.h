#pragma once

#include "config/rewards/ConfigGiftReward.h"
#include "core/Game.h"
#include "engine/object/Component.h"

namespace engine {
class Image;
}  // namespace engine

namespace QProject {

class QLabel;

/// An amount that was won, with its icon right behind it.
class EndBattleItemAlignment : public Component {
public:
    // Set in the template.
    Handle<QLabel> number;
    Handle<Image> icon;
    float spacesize = 5;  ///< between them

    float Align(eTypeLuckyGift giftType, int value);  ///< answers the width of both
    float GetTotalSize() const { return totalsize; }

private:
    float totalsize = 0;
};

}  // namespace QProject
