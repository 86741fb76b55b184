/*
 * Holds two separate equipment tables, each keyed by its own EquipmentId. The older rows give the
 * kind as a bare number, the newer ones as a name that ParseData must turn into an enum value
 * before the kind is used.
 */
#pragma once

#include "config/GConfigDataTable.h"

namespace QProject {

/// Something that a zombie wears or carries.
struct EquipmentItem {
    std::uint16_t EquipmentId = 0;
    std::uint8_t EquipmentType = 0;
    std::string SourceName;  ///< its template
    // At most 65535 in 16 bits; the newer rows use double for both Hp and Damage.
    std::uint16_t Hp = 0;
    std::uint16_t Damage = 0;
    bool ApplyBiasHealth = false;  ///< it gets stronger with the battle's zombies
    bool IsImmortal = false;
};

class ConfigEquipment : public KeyedTable<EquipmentItem, std::uint16_t> {
public:
    ConfigEquipment() : KeyedTable("ConfigEquipment", "EquipmentId") {}
    Shared<EquipmentItem> GetEquipmentItem(std::uint16_t equipId) const { return FindByKey(equipId); }
};

// Values count up from 0 in this order, Hat_01 being 0 and R_LaboratoryContainer 13, so a kind put
// in the middle shifts those after it.
enum class EquipmentTypeNew : std::int32_t {
    Hat_01,
    Hat_02,
    R_Suitcase,
    L_Knife,
    R_Knife,
    SkatingShoes,
    R_TrafficSign,
    Helmet,
    BulletproofVest,
    L_Shield,
    R_Taser,
    R_MP5,
    R_Drill,
    R_LaboratoryContainer
};

/// The same for the newer zombies, whom it changes more.
struct EquipmentItemNew {
    std::uint16_t EquipmentId = 0;
    std::string strEquipmentTypeNew;
    int OverrideEquipmentState = 0;
    double Hp = 0;
    double Damage = 0;
    float AttackRange = 0;
    float AttackSpeed = 0;
    float MoveSpeed = 0;
    bool ApplyBiasHealth = false;
    bool IsImmortal = false;
    bool RunningInactiveHit = false;
    float DamageRatio = 0;

    // Worked out from strEquipmentTypeNew; until ParseData has run it is Hat_01, whatever the text
    // says.
    QProject::EquipmentTypeNew EquipmentTypeNew{};
    void ParseData();
};

class ConfigEquipmentNew : public KeyedTable<EquipmentItemNew, std::uint16_t> {
public:
    ConfigEquipmentNew() : KeyedTable("ConfigEquipmentNew", "EquipmentId") {}
    Shared<EquipmentItemNew> GetEquipmentItemNew(std::uint16_t equipId) const { return FindByKey(equipId); }
};

}  // namespace QProject
