/*
 * Keeps one panel for each group of reward types and shows at most one at a time. Show hides all
 * of them, picks the panel by type and passes on just the values which that panel's Init takes. A
 * type without a panel therefore leaves the place empty.
 */
#include "meta/liveops/panels/RewardInfoPanels.h"

#include "config/rewards/RewardTypes.h"
#include "engine/base/Format.h"
#include "engine/object/Describe.h"
#include "engine/object/SceneObject.h"
#include "meta/liveops/panels/ELO_GeneralBoxInfo.h"
#include "meta/liveops/panels/ELO_GeneralCardInfo.h"
#include "meta/liveops/panels/ELO_GeneralResourceInfo.h"
#include "meta/liveops/panels/ELO_GeneralSkinInfo.h"
#include "meta/liveops/panels/ELO_GeneralTicketInfo.h"

namespace QProject {

void RewardInfoPanels::Hide() {
    const auto hide = [](const auto&... panels) { (panels->object().setActive(false), ...); };
    hide(ELO_SkinInfo, ELO_BoxInfo, ELO_ResourceInfo, ELO_CardInfo, ELO_TicketInfo);
}

void RewardInfoPanels::Show(ItemType type, const std::string& val, int amount) {
    const auto show = [](const auto& panel, const auto&... reward) {
        // Switched on before Init, because the skin and box panels switch themselves off there
        // when they don't know the name. The other order would show them again with old contents.
        panel->object().setActive(true);
        panel->Init(reward...);
    };
    Hide();
    switch (type) {
        case ItemType::WEAPON:
        case ItemType::WEAPON_SKIN:
            return show(ELO_SkinInfo, val);
        case ItemType::GOLD:
        case ItemType::CASH:
            // No name is passed, so this panel hides its name object.
            return show(ELO_ResourceInfo, val, format("{0:N0}", amount));
        case ItemType::CARD:
            return show(ELO_CardInfo, val, amount);
        case ItemType::GACHABOX:
            return show(ELO_BoxInfo, val, amount);
        case ItemType::HIJACK_TICKET:
        case ItemType::RAIDBOSS_TICKET:
        case ItemType::LUCKY_SPINNER_TICKET:
            return show(ELO_TicketInfo, val, amount, type);
        default:
            return;
    }
}

DESCRIBE(RewardInfoPanels, Component) {
    FIELDS(ELO_SkinInfo, ELO_BoxInfo, ELO_ResourceInfo, ELO_CardInfo, ELO_TicketInfo);
}

}  // namespace QProject
