/*
 * Draws a tech cell with picture, frame colour, slot, amount and stars, and has a shining variant
 * that can be touched. The variant's SetItem lets the base draw first, because its glints copy the
 * finished border colour, and remembers icon and rarity, from which OnItemClick finds the tech for
 * the popup.
 */
#include "ui/widgets/rewards/TechItemDisplayUGUI.h"

#include <algorithm>
#include <array>

#include "battle/weapons/ammunition/HandleKey.h"
#include "config/ConfigManager.h"
#include "config/weapons/ConfigTech.h"
#include "core/util/QUtil.h"
#include "engine/object/Describe.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "ui/navigation/GUIManager.h"
#include "ui/navigation/UIState.h"

namespace QProject {

std::string_view TechItemDisplay::ColorOf(const Colors& colors, int rarity) {
    // Rarity counts from 1, the array from 0: rarity 3 takes entry 2. Values outside are pulled to
    // the ends, so 0 gives the first colour and 9 the fifth.
    return colors[std::size_t(std::clamp(rarity, 1, int(colors.size())) - 1)];
}

void TechItemDisplay::SetItem(const std::string& icon, int rarity, int slot, int amount, int level) {
    picture->setSprite(GUIManager::GetSpriteRGBA(icon));
    border->color = QUtil::HexToColor(ColorOf(rareColors, rarity));
    if (slotMark) slotMark->setText(slot > 0 ? std::to_string(slot) : "");
    if (count) count->setText(amount > 0 ? std::to_string(amount) : "");
    // Level 2 turns on stars 0 and 1 and turns the rest off; a level above the number of stars
    // lights them all.
    for (int i = 0; i < stars.size(); ++i) stars[i]->setActive(i < level);
}

Color TechItemDisplayUGUI::rarityColorGlow(int rarity) {
    constexpr std::array kColors = {Color::fromBytes(0xC0, 0xC0, 0xC0), Color::fromBytes(0, 0xFF, 0),
                                    Color::fromBytes(0, 0xFF, 0xFF), Color::fromBytes(0xFF, 0x40, 0xFF),
                                    Color::fromBytes(0xFF, 0xD0, 0x40)};
    return kColors[std::size_t(std::clamp(rarity, 1, int(kColors.size())) - 1)];
}

void TechItemDisplayUGUI::SetItem(const std::string& icon, int rarity, int slot, int amount, int level) {
    TechItemDisplay::SetItem(icon, rarity, slot, amount, level);
    _techIcon = icon;
    _techRare = rarity;
    for (const Handle<Image>& glint : _glint) glint->color = border->color;
    // Flares are matched by position, so with a count other than five they are left alone. The
    // rarity isn't clamped here: 6 gets the frame of rarity 5 but no flare.
    const bool hasAll = _flare.size() == int(rareColors.size());
    for (int i = 0; hasAll && i < _flare.size(); ++i) _flare[i]->setActive(i == rarity - 1);
}

void TechItemDisplayUGUI::OnItemClick() {
    if (const auto tech = Tables().configTechType()->GetRecordByIcon(_techIcon))
        GUIManager::UIState()->UpdatePopupTechInfoData(tech->id, _techRare);
}

DESCRIBE(TechItemDisplay, Component) {
    FIELDS(picture, border, slotMark, count, stars);
}
DESCRIBE(TechItemDisplayUGUI, TechItemDisplay) {
    FIELDS(_glint, _flare);
    OPERATIONS(OnItemClick);
}

}  // namespace QProject
