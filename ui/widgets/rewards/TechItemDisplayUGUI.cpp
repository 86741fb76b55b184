#include "ui/widgets/rewards/TechItemDisplayUGUI.h"

#include <algorithm>
#include <array>

#include "battle/weapons/ammunition/HandleKey.h"
#include "engine/object/Describe.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "ui/navigation/GUIManager.h"

namespace QProject {

Color TechItemDisplayUGUI::rarityColorGlow(int rarity) {
    constexpr std::array kColors = {Color::fromBytes(0xC0, 0xC0, 0xC0), Color::fromBytes(0, 0xFF, 0),
                                    Color::fromBytes(0, 0xFF, 0xFF), Color::fromBytes(0xFF, 0x40, 0xFF),
                                    Color::fromBytes(0xFF, 0xD0, 0x40)};
    return kColors[std::size_t(std::clamp(rarity, 1, int(kColors.size())) - 1)];
}

void TechItemDisplayUGUI::SetItem(const std::string& icon, int rarity, int slot, int amount, int level) {
    picture->setSprite(GUIManager::GetSpriteRGBA(icon));
    border->color = rarityColorGlow(rarity);
    if (slotMark) slotMark->setText(slot > 0 ? std::to_string(slot) : "");
    if (count) count->setText(amount > 0 ? std::to_string(amount) : "");
    for (int i = 0; i < stars.size(); ++i) stars[i]->setActive(i < level);
}

DESCRIBE(TechItemDisplayUGUI, Component) {
    FIELDS(picture, border, slotMark, count, stars);
}

}  // namespace QProject
