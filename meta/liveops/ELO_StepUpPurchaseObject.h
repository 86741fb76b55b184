#pragma once

#include "config/events/LiveOpsTables.h"
#include "core/Game.h"
#include "engine/assets/DataAsset.h"
#include "engine/math/Color.h"

namespace QProject {

/// When the steps of an event open.
enum class ELO_SUPForm : std::int32_t {
    Form1 = 0,  ///< one after the other
    Form2 = 1   ///< the same, and one a day
};

/// The look of a step's card.
struct ELO_SUPContainObject {
    ELO_SUPContainObjectStyle style = ELO_SUPContainObjectStyle::Gray;
    Color ItemTextTitleColor = Color::white();
    std::string
        ItemBGSprite;  ///< by its name among the events' pictures: EventLiveOpsController::GetSpriteRGBA
};

/// The form and looks of a step-up event, in its bundle as "Data".
class ELO_StepUpPurchaseObject : public DataAsset {
public:
    ELO_SUPForm Form = ELO_SUPForm::Form1;
    List<ELO_SUPContainObject> listSUPContainObject;

    /// The first of that style, else the first of all.
    ELO_SUPContainObject GetELO_SUPObjectByStyle(ELO_SUPContainObjectStyle style) const;
};

}  // namespace QProject
