/*
 * Reads the player's armour in each frame, through the battle screen and its player, and puts the
 * remaining share on a bar.
 */
#include "battle/hud/MainUIEvent.h"
#include "battle/player/ArmorController.h"
#include "battle/player/PlayerController.h"
#include "engine/object/Component.h"
#include "engine/object/Describe.h"
#include "engine/ui/Bar.h"

namespace QProject {

/// What is left of the player's armour; hidden without any.
class ArmourBar : public Component {
public:
    Handle<ProgressBar> bar;  ///< set in the template

    void frame() override {
        const Handle<MainUIEvent> hud = MainUIEvent::instance();
        const Handle<PlayerController> player = hud ? hud->playerCtrl : nullptr;
        const Handle<ArmorController> armour = player ? player->armor : nullptr;
        // A missing link in the chain above ends here as false. The positive total also guards the
        // division below; used-up armour, 0 of 50, still shows an empty bar.
        const bool isWorn = armour && armour->totalArmor > 0;
        bar->object().setActive(isWorn);
        if (isWorn) bar->setValue(float(armour->currentArmor / armour->totalArmor));
    }
};

DESCRIBE(ArmourBar, Component) {
    FIELDS(bar);
}

}  // namespace QProject
