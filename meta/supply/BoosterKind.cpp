/*
 * Finds a booster's texts, sprite and lucky gift in one table, by type or by gift. Both lookups
 * return a copy, and a key without a row gives a default BoosterKind: no sprite, description 0 and
 * level-up text 10.
 */
#include "meta/supply/BoosterKind.h"

#include <algorithm>

namespace QProject {

namespace {

constexpr BoosterKind kBoosterKinds[] = {
    {BoosterType::Damage, eTypeLuckyGift::BoosterDamage, 102107, 102113, "img_booster_damage"},
    {BoosterType::Ammo, eTypeLuckyGift::BoosterAmmo, 102106, 102114, "img_booster_clip_size"},
    {BoosterType::Cash, eTypeLuckyGift::BoosterCash, 102108, 102115, "img_booster_cash"},
};

BoosterKind KindOrPlain(const BoosterKind* found) {
    return found == std::end(kBoosterKinds) ? BoosterKind() : *found;
}

}  // namespace

BoosterKind BoosterKind::Of(BoosterType type) {
    return KindOrPlain(std::ranges::find(kBoosterKinds, type, &BoosterKind::type));
}

BoosterKind BoosterKind::Of(eTypeLuckyGift gift) {
    return KindOrPlain(std::ranges::find(kBoosterKinds, gift, &BoosterKind::gift));
}

}  // namespace QProject
