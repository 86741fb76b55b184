/*
 * Turns a popup into single particles: a title or a coin, and four digits. Play() lays out the
 * places, asks TitleOf() and CoinOf() for the system that fits the type, and sends everything
 * through Emit(). Emit() has ParticleActivatonController switch the system's object on before it
 * emits, and that controller switches it off later. Size, colour and place differ by part, while
 * velocity and lifetime are shared.
 */
#include "battle/effects/helpers/ParNumControler.h"

#include <cstdlib>

#include "battle/effects/helpers/ParticleActivatonController.h"
#include "battle/hud/feedback/ePopup.h"
#include "engine/drawing/ParticleSystem.h"
#include "engine/object/Describe.h"
#include "zombies/equipment/EquipmentType.h"

namespace QProject {

void ParNumControler::started() {
    List<Handle<ParticleSystem>> onTop = {subMoney, subGold};
    onTop.addRange(numParticles);
    for (const Handle<ParticleSystem>& system : onTop) {
        // Slots left empty in the scene are passed over.
        if (system) system->sortingLayer = "Par";
    }
}

void ParNumControler::Play(ePopup type, int value, EquipmentType equipmentType) {
    constexpr float kTitleSize = 10, kCoinSize = 0.5f, kDigitSize = 0.7f;
    // Only x is laid out here, counted from zero; y and z stay as authored, and so does the whole
    // first place.
    charPos2.x = Space;
    charPos3.x = 2 * Space;
    charPos4.x = 3 * Space;
    // No type has both a title and a coin, so at most one of these two calls emits something.
    Emit(TitleOf(type, equipmentType), charPos1, ParSize * kTitleSize, Color::white());
    Emit(CoinOf(type), charPos1, kCoinSize, Color::white());

    const Vector3 offset = type == ePopup::MultiKill || type == ePopup::MegaKill ? TextOffset : Vector3();
    // The remainder is taken before the sign is dropped, so even the lowest int has a valid
    // absolute value. For example, -12345 becomes -2345 and then 2345.
    int digits = std::abs(value % 10'000);
    // Runs from right to left, since the lowest digit comes off first: 2345 puts 5 at charPos4 and
    // 2 at charPos1. Smaller numbers keep their leading zeros, so 45 shows as 0045.
    for (const Vector3& place : {charPos4, charPos3, charPos2, charPos1}) {
        // The digit is the index, so the list needs ten entries in the order of the digits.
        Emit(numParticles[digits % 10], place + offset, ParSize * kDigitSize, ParColor);
        digits /= 10;
    }
}

// The equipment matters only for a hat or a shield shot off; a kind without a picture of its own
// gets the plain one.
Handle<ParticleSystem> ParNumControler::TitleOf(ePopup type, EquipmentType equipmentType) const {
    switch (type) {
        case ePopup::MultiKill:
            return multiKill;
        case ePopup::MegaKill:
            return megaKill;
        case ePopup::ShotOffHat:
            if (equipmentType == EquipmentType::MetalHat) return shotoffhat_metal;
            if (equipmentType == EquipmentType::ImmortalHat) return shotoffhat_immortal;
            return equipmentType == EquipmentType::Parasite ? shotoffhat_parasite : shotoffhat;
        case ePopup::ShotOffShield:
            if (equipmentType == EquipmentType::MetalShield) return shotoffshield_metal;
            return equipmentType == EquipmentType::ImmortalShied ? shotoffshield_immortal : shotoffshield;
        default:
            return nullptr;
    }
}

Handle<ParticleSystem> ParNumControler::CoinOf(ePopup type) const {
    switch (type) {
        case ePopup::SubMoney:
            return subMoney;
        case ePopup::SubGold:
            return subGold;
        case ePopup::AddMoney:
            return addMoney;
        case ePopup::AddGold:
            return addGold;
        default:
            return nullptr;
    }
}

void ParNumControler::Emit(const Handle<ParticleSystem>& system, const Vector3& place, float size,
                           const Color& color) const {
    // This is how types without a title or a coin, and unassigned systems, come to show nothing.
    if (!system) return;
    ParticleActivatonController::Active(system);
    system->emitOne(
        {.position = place, .velocity = Velocity, .lifetime = Duration, .size = size, .color = color});
}

DESCRIBE(ParNumControler, Component) {
    FIELDS(megaKill, multiKill, subMoney, subGold, addMoney, addGold, shotoffhat, shotoffhat_metal,
           shotoffhat_immortal, shotoffhat_parasite, shotoffshield, shotoffshield_metal,
           shotoffshield_immortal);
    FIELDS(numParticles, Duration, Space, ParSize, ParColor, Velocity, TextOffset, charPos1, charPos2,
           charPos3, charPos4);
}

}  // namespace QProject
