#pragma once

#include <cstdint>
#include <string>

namespace QProject {

/// Points of the body that effects and equipment are fixed to.
enum class BonePartName : std::int32_t {
    AbdominalCenter = 0,
    BackCenter = 1,
    StockCenter = 2,
    HeadTop = 3,
    Head = 4,
    UpperArmRight = 5,
    UpperArmLeft = 6,
    ForeArmRight = 7,
    ForeArmLeft = 8,
    FingerthumbRightHand = 9,
    FingerthumbLeftHand = 10,
    FingerthumbCenterRightHand = 11,
    FingerthumbCenterLeftHand = 12,
    FingerthumbTopRightHand = 13,
    FingerthumbTopLeftHand = 14,
    PalmRightHand = 15,
    PalmLeftHand = 16,
    PalmCenterRightHand = 17,
    PalmCenterLeftHand = 18,
    PalmTopRightHand = 19,
    PalmTopLeftHand = 20,
    RightHand = 21,
    LeftHand = 22,
    ThighRight = 23,
    ThighLeft = 24,
    KneeRight = 25,
    KneeLeft = 26,
    AnkleRight = 27,
    AnkleLeft = 28,
    ToeRight = 29,
    ToeLeft = 30,
    ToeTopRight = 31,
    ToeTopLeft = 32,
    Root = 33,
    Pelvis = 34,
    AbdominalLowCenter = 35
};

class RovivuBone {
public:
    /// The bone's path below a zombie's object; empty for an unknown point.
    static std::string GetNameByBonePartName(BonePartName name);
};

}  // namespace QProject
