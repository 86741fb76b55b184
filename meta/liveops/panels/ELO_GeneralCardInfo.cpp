/*
 * Shows a card reward: LiveReward picks the picture by the rarity's name, falling back to common
 * when it can't be read, and the amount stands beside it.
 */
#include "meta/liveops/panels/ELO_GeneralCardInfo.h"

#include "engine/base/Format.h"
#include "engine/object/Describe.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "meta/liveops/panels/LiveReward.h"

namespace QProject {

void ELO_GeneralCardInfo::Init(const std::string& cardRarity, int amount) {
    LiveReward::ShowIcon(Icon, ItemType::CARD, cardRarity);
    Number->setText(format("{0:N0}", amount));
}

DESCRIBE(ELO_GeneralCardInfo, Component) {
    FIELDS(Icon, Number);
}

}  // namespace QProject
