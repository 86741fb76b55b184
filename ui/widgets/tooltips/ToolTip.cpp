/*
 * Opens one shared bubble beside a target, keeps it there and closes it again. Each Show method
 * calls Open, which hangs the bubble under the given parent, stores target, offset and dividing
 * point, switches on the wanted format and places it; then the format is filled. From then on
 * frame places the bubble anew and watches the pointer for a reason to call Hide. Open has to come
 * before the filling, since it finds out the side of the screen that ShowItemsToolTip reads.
 */
#include "ui/widgets/tooltips/ToolTip.h"

#include <algorithm>
#include <array>
#include <cmath>

#include "config/passes/RaidPassReward.h"
#include "engine/input/Input.h"
#include "engine/object/Describe.h"
#include "engine/time/Clock.h"
#include "engine/ui/Box.h"
#include "engine/ui/Canvases.h"
#include "engine/ui/Graphic.h"
#include "ui/dialogs/SharedBox.h"
#include "ui/widgets/tooltips/BoostInfoToolTip.h"
#include "ui/widgets/tooltips/BoostItemBattleToolTip.h"
#include "ui/widgets/tooltips/BoxItemToolTip.h"
#include "ui/widgets/tooltips/GachaBoxToolTip.h"
#include "ui/widgets/tooltips/GunSkinToolTip.h"

namespace QProject {

namespace {

// Zero means that no point was given, so a caller cannot divide the screen at its lower left
// corner.
Vector2 MiddleUnless(Vector2 given) {
    return given == Vector2() ? input().screenSize() / 2 : given;
}

/// Everything below counts as the lower half, so the bubble opens upwards.
Vector2 MiddleOfUpperEdge() {
    const Vector2 size = input().screenSize();
    return {size.x / 2, size.y};
}

// At a height of 1081 pixels the line lies at 540 instead of 540.5, so a target at 540 counts as
// the upper half.
Vector2 MiddleOfWholePixels() {
    const Vector2 size = input().screenSize();
    return {size.x / 2, std::floor(size.y / 2)};
}

const ToolTipOffset& InfoOffset(bool isfirstorlast) {
    return isfirstorlast ? ToolTip::BOOSTS_INFO_OFFSET_2 : ToolTip::BOOSTS_INFO_OFFSET;
}

}  // namespace

Handle<ToolTip> ToolTip::Instance() {
    return SharedBox<ToolTip>("Prefab/UI/ToolTip");
}

// --- Showing -----------------------------------------------------------------------------------------------

void ToolTip::ShowGunSkinToolTip(Handle<SceneObject> parent, Handle<SceneObject> target,
                                 const ToolTipOffset& offset, int gunId, int skinId, Vector2 screenCenter) {
    Open(parent, target, offset, MiddleUnless(screenCenter), *_gunSkinToolTip);
    _gunSkinToolTip->Refresh(gunId, skinId);
}

void ToolTip::ShowBoxToolTip(Handle<SceneObject> parent, Handle<SceneObject> target,
                             const ToolTipOffset& offset, int boxId, Vector2 screenCenter) {
    Open(parent, target, offset, MiddleUnless(screenCenter), *_gachaBoxToolTip);
    _gachaBoxToolTip->Refresh(boxId, InEvent);
    // The choice holds for one box. Without this the next caller, who did not set it, would get
    // the tables of the last one.
    InEvent.reset();
}

void ToolTip::ShowItemsToolTip(Handle<SceneObject> parent, Handle<SceneObject> target,
                               const ToolTipOffset& offset, const List<RaidPassReward>& items,
                               const Vector3& tooltipscale, Vector2 screenCenter, int fixedColumn) {
    Open(parent, target, offset, MiddleUnless(screenCenter), *_itemsToolTip, tooltipscale);
    _itemsToolTip->ShowItems(items, !atTopSideOfScreen, fixedColumn);
}

void ToolTip::ShowBoostsToolTip(Handle<SceneObject> parent, Handle<SceneObject> target,
                                const ToolTipOffset& offset, int baseScore, bool isWin,
                                const List<BoostRecord>& boosts) {
    Open(parent, target, offset, MiddleOfUpperEdge(), *_boostsToolTip);
    _boostsToolTip->ShowTip(baseScore, isWin, boosts);
}

void ToolTip::ShowBoostsInfoToolTip(Handle<SceneObject> parent, Handle<SceneObject> target,
                                    BoostType boostType, bool isfirstorlast, bool alwayup) {
    Open(parent, target, InfoOffset(isfirstorlast), alwayup ? MiddleOfUpperEdge() : MiddleOfWholePixels(),
         *_boostInfoToolTip);
    _boostInfoToolTip->ShowBoostInfo(boostType);
}

void ToolTip::ShowConsumableInfoToolTip(Handle<SceneObject> parent, Handle<SceneObject> target,
                                        ConsumableType consumableType, bool isfirstorlast) {
    Open(parent, target, InfoOffset(isfirstorlast), MiddleOfWholePixels(), *_boostInfoToolTip);
    _boostInfoToolTip->ShowConsumableInfo(consumableType);
}

// Stores all that Place reads before calling it last, when the format is already active. Pointer
// position and time are the start from which frame measures movement and holding.
void ToolTip::Open(Handle<SceneObject> parent, Handle<SceneObject> target, const ToolTipOffset& distance,
                   Vector2 center, const Component& format, const Vector3& scale) {
    object().setParent(parent);
    followingRT = target;
    offset = distance;
    screenCenter = center;
    openedAt = input().pointerPosition();
    openedSince = clock().realTime();
    // Compared by address: `format` has to be one of these five members, or all of them end up
    // switched off.
    for (const Component* each : std::initializer_list<const Component*>{
             _gunSkinToolTip.get(), _gachaBoxToolTip.get(), _itemsToolTip.get(), _boostsToolTip.get(),
             _boostInfoToolTip.get()}) {
        each->object().setActive(each == &format);
    }
    object().setLocalScale(scale);
    object().setActive(true);
    Place();
}

void ToolTip::Hide() {
    object().setActive(false);
}

// --- Following the target ----------------------------------------------------------------------------------

void ToolTip::frame() {
    constexpr float kClick = 0.4f;  // seconds
    constexpr float kAway = 0.1f;   // of the screen's height
    Place();
    const float seconds = clock().realTime() - openedSince;
    const float way = (input().pointerPosition() - openedAt).length();
    const bool wasHeld = input().pointerWentUp() && seconds > kClick;
    const bool isElsewhere = !input().pointerIsDown() && way > kAway * input().screenSize().y;
    const bool isScrolled = input().wheelMovement() != Vector2();  // the target leaves the pointer
    // A new press closes it as well, but not one that comes with no time passed since Open, when
    // `seconds` is still 0.
    if (wasHeld || isElsewhere || isScrolled || (input().pointerWentDown() && seconds > 0)) Hide();
}

// A target on the dividing line counts as right or upper, and the bubble opens away from that
// side. With BOX_REWARD_OFFSET the pivot goes to (-75.5, -44.6) for a target at the upper right
// and to (80, 103) for one at the lower left. Without a target the bubble stays where it is.
void ToolTip::Place() {
    if (followingRT) object().setPosition(followingRT->position());
    const Vector3 place = object().position();
    const Vector2 pixels = canvases().toScreen({place.x, place.y});
    atRightSideOfScreen = pixels.x >= screenCenter.x;
    atTopSideOfScreen = pixels.y >= screenCenter.y;
    // Set from the offset each time, which drops the shift that KeepOnScreen made before;
    // otherwise the shifts would add up from frame to frame.
    _pivot->setLocalPosition({atRightSideOfScreen ? offset.leftX : offset.rightX,
                              atTopSideOfScreen ? offset.bottomY : offset.topY, 0});
    _gunSkinToolTip->RefreshPivot(atRightSideOfScreen, atTopSideOfScreen);
    _gachaBoxToolTip->RefreshPivot(atRightSideOfScreen, atTopSideOfScreen);
    KeepOnScreen();
}

/// Moves it back inside when an edge of the screen would cut it off.
void ToolTip::KeepOnScreen() {
    const Vector2 size = input().screenSize();
    // The bounds start inside out, so the first corner on the screen replaces both. With no
    // graphics below the pivot, `back` comes out as zero and nothing moves.
    Vector2 low = size, high;
    for (const Handle<engine::Graphic>& part : _pivot->componentsBelow<engine::Graphic>()) {
        std::array<Vector3, 4> corners;
        part->box().worldCorners(corners);
        for (const Vector3& corner : corners) {
            const Vector2 pixel = canvases().toScreen({corner.x, corner.y});
            low = {std::min(low.x, pixel.x), std::min(low.y, pixel.y)};
            high = {std::max(high.x, pixel.x), std::max(high.y, pixel.y)};
        }
    }
    // How far the bounds stick out, in pixels. On a width of 1920, a bubble from 1700 to 1980
    // gives x = 0 - 60 = -60, and one that starts at -20 gives 20. If it sticks out on both sides,
    // the two partly cancel.
    const Vector2 back = {std::max(-low.x, 0.0f) - std::max(high.x - size.x, 0.0f),
                          std::max(-low.y, 0.0f) - std::max(high.y - size.y, 0.0f)};
    if (back == Vector2()) return;
    // The difference of two converted points is a distance in the world, whatever the place of the
    // screen's origin.
    const Vector2 way = canvases().fromScreen(back) - canvases().fromScreen({});
    _pivot->setPosition(_pivot->position() + Vector3{way.x, way.y, 0});
}

DESCRIBE(ToolTipParent, Component) {}
DESCRIBE(ToolTip, Component) {
    FIELDS(_pivot, _gunSkinToolTip, _gachaBoxToolTip, _itemsToolTip, _boostsToolTip, _boostInfoToolTip);
}

}  // namespace QProject
