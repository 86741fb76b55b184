/*
 * Builds the path of a bone from the top of the skeleton down. The table holds for each bone the
 * one above it and the last piece of the path; GetNameByBonePartName climbs from row to row and
 * joins the pieces on the way back.
 */
#include "zombies/body/RovivuBone.h"

#include <iterator>

namespace QProject {

namespace {

// Ends the climb. It is compared before the recursion, so it does not serve as an index.
constexpr BonePartName kTop = BonePartName(-1);

/// Each bone by the one above it, in the order of the enumeration.
constexpr struct {
    // Rows are found by the number of the enumerator, so a row added or moved here needs the same
    // change there. The links must lead up to kTop without a circle, or the recursion would not
    // end. A piece may span several bones, as from the clavicle to the upper arm.
    BonePartName above;
    const char* rest;
} kBones[] = {
    {BonePartName::AbdominalLowCenter, "Bip001 Spine1"},
    {BonePartName::AbdominalCenter, "Bip001 Spine2"},
    {BonePartName::BackCenter, "Bip001 Neck"},
    {BonePartName::Head, "Bip001 HeadNub"},
    {BonePartName::StockCenter, "Bip001 Head"},
    {BonePartName::StockCenter, "Bip001 R Clavicle/Bip001 R UpperArm"},
    {BonePartName::StockCenter, "Bip001 L Clavicle/Bip001 L UpperArm"},
    {BonePartName::UpperArmRight, "Bip001 R Forearm"},
    {BonePartName::UpperArmLeft, "Bip001 L Forearm"},
    {BonePartName::RightHand, "Bip001 R Finger0/Bip001 R Finger01"},
    {BonePartName::LeftHand, "Bip001 L Finger0/Bip001 L Finger01"},
    {BonePartName::FingerthumbRightHand, "Bip001 R Finger02"},
    {BonePartName::FingerthumbLeftHand, "Bip001 L Finger02"},
    {BonePartName::FingerthumbCenterRightHand, "Bip001 R Finger0Nub"},
    {BonePartName::FingerthumbCenterLeftHand, "Bip001 L Finger0Nub"},
    {BonePartName::RightHand, "Bip001 R Finger1"},
    {BonePartName::LeftHand, "Bip001 L Finger1"},
    {BonePartName::PalmRightHand, "Bip001 R Finger11"},
    {BonePartName::PalmLeftHand, "Bip001 L Finger11"},
    {BonePartName::PalmCenterRightHand, "Bip001 R Finger12"},
    {BonePartName::PalmCenterLeftHand, "Bip001 L Finger12"},
    {BonePartName::ForeArmRight, "Bip001 R Hand"},
    {BonePartName::ForeArmLeft, "Bip001 L Hand"},
    {BonePartName::AbdominalLowCenter, "Bip001 R Thigh"},
    {BonePartName::AbdominalLowCenter, "Bip001 L Thigh"},
    {BonePartName::ThighRight, "Bip001 R Calf"},
    {BonePartName::ThighLeft, "Bip001 L Calf"},
    {BonePartName::KneeRight, "Bip001 R Foot"},
    {BonePartName::KneeLeft, "Bip001 L Foot"},
    {BonePartName::AnkleRight, "Bip001 R Toe0"},
    {BonePartName::AnkleLeft, "Bip001 L Toe0"},
    {BonePartName::ToeRight, "Bip001 R Toe0Nub"},
    {BonePartName::ToeLeft, "Bip001 L Toe0Nub"},
    {kTop, "Bip001"},
    {BonePartName::Root, "Bip001 Pelvis"},
    {BonePartName::Pelvis, "Bip001 Spine"},
};

}  // namespace

std::string RovivuBone::GetNameByBonePartName(BonePartName name) {
    // A value outside the table gives an empty path instead of a read past its end.
    if (name < BonePartName::AbdominalCenter || int(name) >= int(std::size(kBones))) return {};
    const auto& [above, rest] = kBones[int(name)];
    // The last row, for example, climbs over the pelvis to the top and gives "Bip001/Bip001
    // Pelvis/Bip001 Spine".
    return above == kTop ? rest : GetNameByBonePartName(above) + "/" + rest;
}

}  // namespace QProject
