#include "zombies/body/RovivuBone.h"

#include <iterator>

namespace QProject {

namespace {

using enum BonePartName;

constexpr BonePartName kTop = BonePartName(-1);

/// Each bone by the one above it, in the order of the enumeration.
constexpr struct {
    BonePartName above;
    const char* rest;
} kBones[] = {
    {AbdominalLowCenter, "Bip001 Spine1"},
    {AbdominalCenter, "Bip001 Spine2"},
    {BackCenter, "Bip001 Neck"},
    {Head, "Bip001 HeadNub"},
    {StockCenter, "Bip001 Head"},
    {StockCenter, "Bip001 R Clavicle/Bip001 R UpperArm"},
    {StockCenter, "Bip001 L Clavicle/Bip001 L UpperArm"},
    {UpperArmRight, "Bip001 R Forearm"},
    {UpperArmLeft, "Bip001 L Forearm"},
    {RightHand, "Bip001 R Finger0/Bip001 R Finger01"},
    {LeftHand, "Bip001 L Finger0/Bip001 L Finger01"},
    {FingerthumbRightHand, "Bip001 R Finger02"},
    {FingerthumbLeftHand, "Bip001 L Finger02"},
    {FingerthumbCenterRightHand, "Bip001 R Finger0Nub"},
    {FingerthumbCenterLeftHand, "Bip001 L Finger0Nub"},
    {RightHand, "Bip001 R Finger1"},
    {LeftHand, "Bip001 L Finger1"},
    {PalmRightHand, "Bip001 R Finger11"},
    {PalmLeftHand, "Bip001 L Finger11"},
    {PalmCenterRightHand, "Bip001 R Finger12"},
    {PalmCenterLeftHand, "Bip001 L Finger12"},
    {ForeArmRight, "Bip001 R Hand"},
    {ForeArmLeft, "Bip001 L Hand"},
    {AbdominalLowCenter, "Bip001 R Thigh"},
    {AbdominalLowCenter, "Bip001 L Thigh"},
    {ThighRight, "Bip001 R Calf"},
    {ThighLeft, "Bip001 L Calf"},
    {KneeRight, "Bip001 R Foot"},
    {KneeLeft, "Bip001 L Foot"},
    {AnkleRight, "Bip001 R Toe0"},
    {AnkleLeft, "Bip001 L Toe0"},
    {ToeRight, "Bip001 R Toe0Nub"},
    {ToeLeft, "Bip001 L Toe0Nub"},
    {kTop, "Bip001"},
    {Root, "Bip001 Pelvis"},
    {Pelvis, "Bip001 Spine"},
};

}  // namespace

std::string RovivuBone::GetNameByBonePartName(BonePartName name) {
    if (name < AbdominalCenter || int(name) >= int(std::size(kBones))) return {};
    const auto& [above, rest] = kBones[int(name)];
    return above == kTop ? rest : GetNameByBonePartName(above) + "/" + rest;
}

}  // namespace QProject
