/*
 * Describes and registers the two equipment tables; for the newer one it also turns the kind's
 * name into its enum value.
 */
#include "config/zombies/ConfigEquipment.h"

#include "config/TableClass.h"
#include "engine/base/Error.h"
#include "engine/object/Describe.h"

namespace QProject {

// A kind added to the enum must be named here too, or ParseData won't know it.
DESCRIBE_ENUM(EquipmentTypeNew, Hat_01, Hat_02, R_Suitcase, L_Knife, R_Knife, SkatingShoes, R_TrafficSign,
              Helmet, BulletproofVest, L_Shield, R_Taser, R_MP5, R_Drill, R_LaboratoryContainer);
DESCRIBE(EquipmentItem) {
    FIELDS(EquipmentId, EquipmentType, SourceName, Hp, Damage, ApplyBiasHealth, IsImmortal);
}
DESCRIBE(EquipmentItemNew) {
    FIELDS(EquipmentId, strEquipmentTypeNew, OverrideEquipmentState, Hp, Damage, AttackRange, AttackSpeed,
           MoveSpeed, ApplyBiasHealth, IsImmortal, RunningInactiveHit, DamageRatio);
}
static const RegisterTable<ConfigEquipment> kConfigEquipment("ConfigEquipment");
static const RegisterTable<ConfigEquipmentNew> kConfigEquipmentNew("ConfigEquipmentNew");

void EquipmentItemNew::ParseData() {
    std::int64_t type;
    // An unknown name throws instead of passing for Hat_01, the value 0. The enum needs its
    // namespace here because the field of the same name hides it.
    if (!enumOf<QProject::EquipmentTypeNew>().read(strEquipmentTypeNew, type))
        throw FormatError("No kind of equipment: " + strEquipmentTypeNew);
    EquipmentTypeNew = QProject::EquipmentTypeNew(type);
}

}  // namespace QProject
