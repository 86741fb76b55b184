/*
 * Shows the bonuses of a skin as a list of lines, each with a name and a value. ShowAll hides all
 * lines, reads the bonuses in the order of MyType and lets Init fill and show one line for each
 * that is above zero. The list it is given must hold at least one line, which serves as the
 * pattern for more.
 */
#include "meta/weapons/skins/WeaponSkinStat.h"

#include <iterator>

#include "config/skins/ConfigWeaponSkin.h"
#include "core/util/QUtil.h"
#include "engine/base/Format.h"
#include "engine/object/Describe.h"
#include "engine/object/SceneObject.h"
#include "engine/object/World.h"
#include "engine/ui/Label.h"

namespace QProject {

namespace {

/// How a value is told. Shares are stored as 0.15 and shown as 15%.
struct Wording {
    int name;  ///< text number
    float factor;
    const char* form;
};

// Indexed by MyType, so the order must follow that enum. Factor 1 is for values stored as they are
// shown: a headShotRate of 15 stays 15, while a fireRateBonus of 0.15 becomes 15. The reload bonus
// is shown with a minus.
constexpr Wording kWordings[] = {
    {101726, 1, "+{0:N0}"},    {101727, 100, "+{0:N1}%"}, {101787, 1, "+{0:N1}%"},
    {101725, 100, "+{0:N1}%"}, {101788, 100, "+{0:N1}%"}, {102280, 100, "+{0:N1}%"},
    {100936, 1, "+{0:N0}"},    {8086, 100, "+{0:N1}%"},   {101741, 100, "-{0:N1}%"},
};

}  // namespace

void WeaponSkinStat::Init(MyType type, float val) {
    myType = type;
    const Wording& wording = kWordings[int(type)];
    Des->setText(QUtil::GetString(wording.name));
    Val->setText(format(wording.form, val * wording.factor));
    object().setActive(true);
}

bool WeaponSkinStat::ShowAll(List<Handle<WeaponSkinStat>>& lines, const Shared<WeaponSkinRecord>& skin) {
    for (const Handle<WeaponSkinStat>& line : lines) line->object().setActive(false);
    if (!skin) return false;
    // In the order of MyType.
    const float bonuses[] = {float(skin->clipSizeExt),    skin->criticalRateBonus, float(skin->headShotRate),
                             skin->fireRateBonus,         skin->accuracyRateBonus, skin->iceBulletRate,
                             float(skin->penetrateBonus), skin->damageBonus,       skin->reloadBonus};
    int shown = 0;
    for (int kind = 0; kind < int(std::size(bonuses)); ++kind) {
        if (bonuses[kind] <= 0) continue;
        if (shown == lines.size()) {
            SceneObject& first = lines.first()->object();
            // The copy joins the caller's list, so the next skin uses it again and no further copy
            // is needed.
            lines.add(world().copy(first, first.parent())->component<WeaponSkinStat>());
        }
        lines[shown++]->Init(MyType(kind), bonuses[kind]);
    }
    return shown > 0;
}

DESCRIBE(WeaponSkinStat, Component) {
    FIELDS(Des, Val);
}

}  // namespace QProject
