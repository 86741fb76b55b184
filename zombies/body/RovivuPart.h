#pragma once

#include <cstdint>
#include <initializer_list>

namespace QProject {

/// A part of a zombie's body, or what else a shot can meet; sets of parts join them.
enum class RovivuPart : std::int32_t {
    None = 0,
    Head = 1 << 0,
    BodyUpper = 1 << 1,
    BodyBelow = 1 << 2,
    LeftArmUpper = 1 << 3,
    LeftArmBelow = 1 << 4,
    RightArmUpper = 1 << 5,
    RightArmBelow = 1 << 6,
    LeftLegUpper = 1 << 7,
    LeftLegBelow = 1 << 8,
    RightLegUpper = 1 << 9,
    RightLegBelow = 1 << 10,
    Shield = 1 << 11,
    Stone = 1 << 12,  ///< something that a zombie has thrown
    Enviroment = 1 << 13,
    Hat = 1 << 14,
    Pumpkin = 1 << 15,
    NonHit = 1 << 16,  ///< stops a shot and takes no damage
    Parasite = 1 << 17,
    Special = 1 << 18,
    LeftWing = 1 << 19,
    RightWing = 1 << 20,
    Humvee_Door = 1 << 21,
    Humvee_Glass = 1 << 22,
    Humvee_Capo = 1 << 23,
    Humvee_Wheel = 1 << 24,
    Humvee_Body = 1 << 25,
    Humvee_Antenna = 1 << 26,
    Humvee_Turret = 1 << 27,
    RipperBossBud_LU = 1 << 28,
    RipperBossBud_LD = 1 << 29,
    RipperBossBud_RU = 1 << 30,
    RipperBossBud_RD = 1 << 31
};

constexpr RovivuPart operator|(RovivuPart a, RovivuPart b) {
    return RovivuPart(std::int32_t(a) | std::int32_t(b));
}
constexpr RovivuPart& operator|=(RovivuPart& a, RovivuPart b) {
    return a = a | b;
}
constexpr bool HasAny(RovivuPart set, RovivuPart parts) {
    return (std::int32_t(set) & std::int32_t(parts)) != 0;
}
/// The limb, or the whole trunk, that a part belongs to; other parts stand for themselves.
constexpr RovivuPart WholeOf(RovivuPart part) {
    using enum RovivuPart;
    for (const RovivuPart whole :
         {BodyUpper | BodyBelow, LeftArmUpper | LeftArmBelow, RightArmUpper | RightArmBelow,
          LeftLegUpper | LeftLegBelow, RightLegUpper | RightLegBelow}) {
        if (HasAny(whole, part)) return whole;
    }
    return part;
}

}  // namespace QProject
