#pragma once

#include "core/Game.h"
#include "engine/object/Component.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "meta/wheels/WheelPrize.h"

namespace QProject {

/// One place on a wheel, with its prize.
class LuckySpinnerSlot : public Component {
public:
    // Set in the template.
    int slot = 0;           ///< by which the table knows it
    bool showName = false;  ///< of boxes
    Handle<Image> imgReward;
    Handle<Label> txtValue;
    Handle<SceneObject> highlight;  ///< of the best prizes
    Handle<SceneObject> border;     ///< where the spin is, or has ended

    int rowId = 0;  ///< 0: it is empty
    WheelPrize prize;

    void Init();  ///< by its row

    void enabled() override;

private:
    std::string Caption() const;
};

}  // namespace QProject
