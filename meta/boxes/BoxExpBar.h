#pragma once

#include "core/Game.h"
#include "engine/object/Component.h"
#include "engine/routine/Routine.h"
#include "engine/tween/Tween.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"

namespace QProject {

/// The box level with its experience. It runs from where it stood before the last opening to where it is now.
class BoxExpBar : public Component {
public:
    // Set in the template.
    Handle<Label> txtLevel, txtEXP;
    Handle<Image> imgFill;

    void SetupInfoGachaEXP();

private:
    Routine Grow();
    Tween Run(int from, int to, int nextLevelEXP, float seconds);
    void ShowLevel(int level, bool isNew);
};

}  // namespace QProject
