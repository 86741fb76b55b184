/*
 * Answers three questions from tables written as switches, without keeping any state: how a zombie
 * enters, whether it casts a shadow meanwhile, and where the template of its equipment lies. The
 * shadow is derived from the entrance, so a new entrance needs an entry in one place. Equipment
 * goes from its id through the configuration to a type, and the type picks the folder that the
 * configured name is added to.
 */
#include "zombies/body/RovivuHelper.h"

#include "config/ConfigManager.h"
#include "config/zombies/ConfigEquipment.h"
#include "core/definitions/QDefine.h"

namespace QProject {

RovivuAppearInfo RovivuHelper::GetRovivuAppearInfo(AppearanceType appType) {
    // A bent man is twice as deep as an upright one, and a falling one has a collider 9 high
    // instead of 2.
    constexpr engine::Vector3 kMan = {1, 2, 1}, kBentMan = {1, 2, 2}, kFalling = {1, 9, 1};
    switch (appType) {
        case AppearanceType::ClimbUp:
            return {kBentMan, AnimAppearType::ClimbUp};
        case AppearanceType::Falldown:
            return {kFalling, AnimAppearType::FallDown};
        case AppearanceType::Jump:
            return {kMan, AnimAppearType::JumpLeft};
        case AppearanceType::CreepOut:
            return {kBentMan, AnimAppearType::CreepOut};
        // The third value lets the collider follow the body, and through GetShadowInfo it also
        // hides the shadow.
        case AppearanceType::Jump_Window_1:
            return {kMan, AnimAppearType::Jump_Window1, true};
        case AppearanceType::Jump_Window_2:
            return {kMan, AnimAppearType::Jump_Window2, true};
        case AppearanceType::Jump_Window_3:
            return {kMan, AnimAppearType::Jump_Window3, true};
        case AppearanceType::Jump_Window_4:
            return {kMan, AnimAppearType::Jump_Window4, true};
        case AppearanceType::Jump_Tube:
            return {kMan, AnimAppearType::Jump_Tube, true};
        case AppearanceType::Jump_Container:
            return {kMan, AnimAppearType::Jump_Container, true};
        case AppearanceType::Jump_Lancan:
            return {kMan, AnimAppearType::Jump_Lancan, true};
        case AppearanceType::JumpUp:
            return {kBentMan, AnimAppearType::JumpUp};
        case AppearanceType::FallDown_Ragdoll:
            return {kFalling, AnimAppearType::FallDown_Ragdoll};
        case AppearanceType::Jump_Any_Height:
            return {kMan, AnimAppearType::JumpAnyHeight, true};
        case AppearanceType::Broken_Ceiling:
            return {kMan, AnimAppearType::FallDownNew, true};
        case AppearanceType::Normal:
        case AppearanceType::Angry:
            break;
    }
    // Normal and Angry end here with the defaults: a collider of 1, 2, 1, no animation and a
    // visible shadow.
    return {};
}

RovivuShadowInfo RovivuHelper::GetShadowInfo(AppearanceType apptype) {
    // Jump_Tube has the flag and gets no shadow, while Falldown hasn't and keeps one, 0.05 above
    // the ground.
    return {.isVisible = !GetRovivuAppearInfo(apptype).updateColliderWhenAppear};  // those come from above
}

EquipmentSource RovivuHelper::GetEquipmentSourcePath(std::uint16_t equipId) {
    const auto equipment = ConfigManager::instance().configEquipment();
    const Shared<EquipmentItem> row = equipment ? equipment->GetEquipmentItem(equipId) : nullptr;
    // These two ids always mean the event's item.
    const bool isEventId = EquipmentType(equipId) == EquipmentType::EventHalloweenPumpkin ||
                           EquipmentType(equipId) == EquipmentType::EventNoelHat;
    // The event ids are tested before the row, so they keep their type even if the configuration
    // has no row for them or gives another type.
    const EquipmentType type = isEventId ? EquipmentType(equipId)
                               : row     ? EquipmentType(row->EquipmentType)
                                         : EquipmentType::None;
    // Without a row the name is empty and, unless it is an event id, the type is None, which leads
    // to the empty path below.
    const std::string name = row ? row->SourceName : std::string();
    switch (type) {
        case EquipmentType::NormalHat:
            return {QDefine::Hat_Equip_Path + name, type};
        case EquipmentType::MetalHat:
        case EquipmentType::MetalShield:
        case EquipmentType::ImmortalHat:
        case EquipmentType::ImmortalShied:
            return {QDefine::CDN_EQUIPMENTS_PATH + name, type};
        case EquipmentType::WoodenShield:
            return {QDefine::Shield_Equip_Path + name, type};
        case EquipmentType::HandWeapon:
            return {QDefine::Hand_Weapon_Equip_Path + name, type};
        case EquipmentType::EventHalloweenPumpkin:
        case EquipmentType::EventNoelHat:
            // The path is complete as it stands; the name of a row isn't added to it.
            return {QDefine::Pumpkin_Equip_Path, type};
        case EquipmentType::EnergyShield:
            return {QDefine::Energy_Shield_Equip_Path + name, type};
        case EquipmentType::Parasite:
            return {QDefine::Hat_Equip_CDN_Path + name, type};
        default:
            // The type is still handed on, so a known kind without a template differs from an
            // unknown id, which gives None.
            return {"", type};
    }
}

}  // namespace QProject
