/*
 * Registers the tables of ammo crates, special bullets and skill sets, and gathers the skill types
 * once their table is loaded.
 */
#include "config/weapons/ConfigSpecialBullet.h"

#include "config/TableClass.h"
#include "engine/object/Describe.h"

namespace QProject {

DESCRIBE(AmmoCrateRecord) {
    FIELDS(id, type, name, level, time);
}
DESCRIBE(SpecialBulletRecord) {
    FIELDS(id, type, level, healthDmgRate, armorDmgRate, energyShieldDmgRate, debuffType, duration,
           dotMultiflier);
}
DESCRIBE(SkillSetRecord) {
    FIELDS(skillType, name, desc);
}
static const RegisterTable<ConfigAmmoCrate> kConfigAmmoCrate("ConfigAmmoCrate");
static const RegisterTable<ConfigSpecialBullet> kConfigSpecialBullet("ConfigSpecialBullet");
static const RegisterTable<ConfigSkillSet> kConfigSkillSet("ConfigSkillSet");

void ConfigSkillSet::OnDataLoaded() {
    // Without this, a second load would keep types that the new rows no longer name.
    skills.clear();
    for (const Shared<Row>& row : records) skills.add(row->skillType);
}

}  // namespace QProject
