/*
 * Rearranges the older weapon shop for screens of unusual shape. The layout for 3:4 is a table of
 * parts with wanted positions and scales, which ComputeUI34 applies one row at a time, leaving
 * alone the coordinates that a row does not set. The change for wide screens instead shifts two
 * parts relative to where they are. Both write to the same scene objects, so the order and number
 * of calls matter.
 */
#include "meta/older/equipment/shop/ControlBaseShop.h"

#include <cmath>

#include "engine/math/Vector3.h"
#include "engine/object/Describe.h"
#include "engine/object/SceneObject.h"
#include "engine/tween/Tween.h"

namespace QProject {

namespace {

using Shop = ControlBaseShop;

/// Where a part lies on a screen of 3:4. What is `kSame` stays.
struct Place {
    // A pointer to member instead of a handle, so that one constant table serves each shop object;
    // ComputeUI34 applies it to its own.
    Handle<SceneObject> Shop::*part;
    Vector3 position;
    // A row that gives no scale keeps the part's own on all three axes.
    Vector3 scale = {kSame, kSame, kSame};
};

// The skin buttons share one x, so a new button of that group should use it too; each keeps its
// own height.
constexpr float kButtonX = 305;
const Place kPlaces[] = {
    {&Shop::bs_Left, {kSame, kSame, kSame}, {0.8f, 0.8f, 1}},
    {&Shop::bs_Left_Control_StarLevel, {kSame, 372, kSame}},
    {&Shop::bs_Left_Control_Name, {-31, 438, kSame}},
    {&Shop::bs_LeftControl, {40, -122, kSame}},
    {&Shop::bs_Right, {kSame, kSame, kSame}, {0.85f, 0.85f, 1}},
    {&Shop::bs_RightControl, {kSame, -165, kSame}},
    {&Shop::bs_RightControl_ButtonAmmo, {kSame, 370, kSame}},
    {&Shop::bs_RightControl_ButtonCoolDown, {kSame, 320, kSame}},
    {&Shop::bs_RightControl_BulletInfo, {kSame, 330, kSame}},
    {&Shop::bs_RightControl_ButtonSkin, {kSame, -172, kSame}},
    {&Shop::bs_RightControl_Sale_BackSale, {kSame, 341, kSame}},
    {&Shop::bs_RightControl_Sale_SaleText1, {kSame, 250, kSame}},
    {&Shop::bs_RightControl_Sale_SaleText2, {kSame, 250, kSame}},
    {&Shop::bs_RightControl_Sale_Price, {kSame, -73, kSame}},
    {&Shop::bs_Info_1InfoTop, {kSame, kSame, kSame}, {0.8f, 0.8f, 1}},
    {&Shop::bs_UpgradeEffect, {0, 7, 0}, {0.8f, 0.8f, 0.8f}},
    {&Shop::bs_Skin_Skin, {kSame, 6, kSame}, {0.8f, 0.8f, 1}},
    {&Shop::bs_Skin_Name, {-390, kSame, kSame}},
    {&Shop::bs_Skin_Detail, {-390, kSame, kSame}},
    {&Shop::bs_Skin_Hint, {390, kSame, kSame}},
    {&Shop::bs_Skin_Arrow_Left, {-330, kSame, kSame}},
    {&Shop::bs_Skin_Arrow_Right, {330, kSame, kSame}},
    {&Shop::bs_Skin_Button_Use, {kButtonX, kSame, kSame}},
    {&Shop::bs_Skin_Button_Get, {kButtonX, kSame, kSame}},
    {&Shop::bs_Skin_Button_Buy, {kButtonX, kSame, kSame}},
    {&Shop::bs_Skin_Button_Unlock, {kButtonX, kSame, kSame}},
    {&Shop::bs_Skin_Button_NextEvent, {kButtonX, kSame, kSame}},
    {&Shop::bs_Skin_Button_ComingSoon, {kButtonX, kSame, kSame}},
};

// Merges axis by axis: an old position of (10, 20, 0) with a wanted (kSame, 372, kSame) gives (10,
// 372, 0).
Vector3 changed(const Vector3& old, const Vector3& wanted) {
    // The mark for an unchanged axis is NaN, which is unequal even to itself, so a comparison with
    // == would never find it.
    const auto pick = [](float before, float after) { return std::isnan(after) ? before : after; };
    return {pick(old.x, wanted.x), pick(old.y, wanted.y), pick(old.z, wanted.z)};
}

}  // namespace

void ControlBaseShop::Close() {
    object().setActive(false);
}

void ControlBaseShop::ComputeIphoneX() {
    // An offset and not a place: a second call would move both parts another 60 units. ComputeUI34
    // sets x for these same two parts, so running it afterwards wipes this shift out.
    constexpr Vector3 kInwards = {60, 0, 0};
    bs_LeftControl->setLocalPosition(bs_LeftControl->localPosition() + kInwards);
    bs_Left_Control_Name->setLocalPosition(bs_Left_Control_Name->localPosition() - kInwards);
}

void ControlBaseShop::ComputeUI34() {
    // The rows hold absolute values, so applying them again changes nothing further.
    for (const Place& place : kPlaces) {
        // Each part in the table has to be set by now, as its handle is dereferenced directly.
        SceneObject& part = *(this->*place.part);
        part.setLocalPosition(changed(part.localPosition(), place.position));
        part.setLocalScale(changed(part.localScale(), place.scale));
    }
}

DESCRIBE(ControlBaseShop, Component) {
    FIELDS(bs_Left, bs_Left_Control_StarLevel, bs_Left_Control_Name, bs_LeftControl, bs_Right,
           bs_RightControl, bs_RightControl_ButtonAmmo, bs_RightControl_ButtonCoolDown,
           bs_RightControl_BulletInfo, bs_RightControl_ButtonSkin, bs_RightControl_Sale_BackSale,
           bs_RightControl_Sale_SaleText1, bs_RightControl_Sale_SaleText2, bs_RightControl_Sale_Price,
           bs_Info_1InfoTop, bs_UpgradeEffect, bs_Skin_Skin, bs_BtnExit, bs_Skin_Name, bs_Skin_Hint,
           bs_Skin_Detail, bs_Skin_Arrow_Left, bs_Skin_Arrow_Right, bs_Skin_Button_Use, bs_Skin_Button_Get,
           bs_Skin_Button_Buy, bs_Skin_Button_Unlock, bs_Skin_Button_NextEvent, bs_Skin_Button_ComingSoon);
    OPERATIONS(Close);
}
DESCRIBE(ControlShop, ControlBaseShop) {}
DESCRIBE(ControlDroneShop, ControlBaseShop) {}
DESCRIBE(ControlItemShop, Component) {}
DESCRIBE(ControlInfoItemShop, Component) {}
DESCRIBE(ControlDroneItemShop, Component) {}

}  // namespace QProject
