#pragma once

#include <string>

#include "battle/weapons/ammunition/HandleKey.h"
#include "core/Game.h"
#include "engine/object/Component.h"
#include "engine/routine/Routine.h"
#include "engine/tween/Tween.h"

namespace engine {
class Label;
}  // namespace engine

namespace QProject {

/// The numbers of a battle on the farm, which count up one after the other.
class HijackDetail : public Component {
public:
    // Authored.
    Handle<Label> _lbDamage, _lbHighestDamage, _lbTime, _lbAcc;
    float thresHold = 0.25f;  ///< seconds from the start of one counter to the next

    void ShowDetail(double damage, double highestdamage, int time, int shotbullet, int hitbullet);

private:
    struct Counter {
        Handle<Label> text;
        int target;
        std::string suffix;
        bool isTime = false;
    };
    Routine Count(Counter counter, float delay);

    Tween tweenNum;  ///< of the latest counter
};

}  // namespace QProject
