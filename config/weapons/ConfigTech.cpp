/*
 * Picks a random tech for a gun's slot and registers the five tech tables with their row fields.
 */
#include "config/weapons/ConfigTech.h"

#include <algorithm>

#include "config/TableClass.h"
#include "engine/base/Random.h"
#include "engine/object/Describe.h"

namespace QProject {

int ConfigTechType::RandomTechInMaxSlot(int maxSlot, bool isAnySlot) const {
    constexpr int kFirstTech = 1;
    int slot = maxSlot == 0 ? 1 : maxSlot;
    // The upper end of range is left out, so slot + 1 lets the highest slot be drawn, too: a
    // maxSlot of 3 gives 1, 2 or 3.
    if (isAnySlot) slot = gameRandom().range(1, slot + 1);
    const RowList techs = GetRecordsBySlot(slot);
    // The slot is settled before the tech, so with isAnySlot a tech that shares its slot with few
    // others comes up more often. A slot without techs gives id 1, which isn't looked up in the
    // table.
    return techs.empty() ? kFirstTech : techs[gameRandom().range(0, techs.size())]->id;
}

DESCRIBE(TechTypeRecord) {
    FIELDS(id, slot, name, nameid, icon);
}
DESCRIBE(TechShopRecord) {
    FIELDS(id, rare, priceintoken);
}
DESCRIBE(TechFusionRecord) {
    FIELDS(rare, star, pricegold);
}
DESCRIBE(TechEffectRecord) {
    FIELDS(techid, rare, effType, effStrId, color, firstParam, secondParam, thirdParam);
}
DESCRIBE(TechEffectBaseOnStarRecord) {
    FIELDS(effType, rare, star, value);
}
static const RegisterTable<ConfigTechType> kConfigTechType("ConfigTechType");
static const RegisterTable<ConfigTechShop> kConfigTechShop("ConfigTechShop");
static const RegisterTable<ConfigTechFusion> kConfigTechFusion("ConfigTechFusion");
static const RegisterTable<ConfigTechEffect> kConfigTechEffect("ConfigTechEffect");
static const RegisterTable<ConfigTechEffectBaseOnStar> kConfigTechEffectBaseOnStar(
    "ConfigTechEffectBaseOnStar");

}  // namespace QProject
