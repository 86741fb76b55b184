/*
 * Collects the skill names as they are constructed and turns them into damage types by looking up
 * their text. `All` reads that collection, so it is complete only after the static constructors
 * have run.
 */
#include "skills/frame/SkillName.h"

#include <algorithm>
#include <vector>

#include "battle/hud/feedback/ePopup.h"
#include "core/Game.h"
#include "core/definitions/DamageType.h"
#include "engine/object/ClassInfo.h"
#include "engine/object/EnumAddition.h"

namespace QProject {

namespace {

/// Filled before the program begins, and the same in every session.
std::vector<const SkillName*>& Names() {
    // Being local, it exists as soon as the first constructor asks, whichever source file is
    // initialised first.
    static std::vector<const SkillName*> names;
    return names;
}

}  // namespace

SkillName::SkillName(const char* name) : name(name) {
    const engine::EnumAddition damage(typeid(DamageType), name), word(typeid(ePopup), name);
    Names().push_back(this);
}

SkillName::operator DamageType() const {
    return readEnum(name, DamageType::Normal);
}

OrderedMap<std::string, DamageType> SkillName::All() {
    std::vector<DamageType> damages(Names().size());
    std::ranges::transform(Names(), damages.begin(), [](const SkillName* name) { return DamageType(*name); });
    // Names arrive in an order that depends on the initialisation of separate files; sorting by
    // value makes the result independent of it.
    std::ranges::sort(damages);
    OrderedMap<std::string, DamageType> all;
    for (const DamageType damage : damages) all.add(enumName(damage), damage);
    return all;
}

}  // namespace QProject
