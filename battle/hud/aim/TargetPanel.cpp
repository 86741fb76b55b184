/*
 * Sets up the crosshair for a gun and keeps its arms at the right distance. SetTypeTarget() clears
 * the panel, picks sprites and rest distances from the gun's row, then lets ChangeTypeTarget()
 * fade in the parts that the type asks for and announce it. UpdateAccuracy() adds the spread to
 * the rest distances. Parts are addressed by Pos throughout, as array index and as bit in a mask.
 */
#include "battle/hud/aim/TargetPanel.h"

#include "battle/player/PlayerController.h"
#include "battle/weapons/GunController.h"
#include "core/definitions/GUNID.h"
#include "core/system/QSystem.h"
#include "core/system/SystemState.h"
#include "engine/assets/Assets.h"
#include "engine/drawing/Sprite.h"
#include "engine/object/Describe.h"
#include "engine/ui/Image.h"
#include "engine/ui/UiTweens.h"

namespace QProject {

namespace {

/// The parts in one fixed order.
enum Pos { kCenter, kUp, kRight, kDown, kLeft, kUpRight, kDownRight, kUpLeft, kDownLeft };

constexpr unsigned Bit(Pos part) {
    return 1u << part;
}
// One bit for each part: kUp is 1 and gives 2, so these four make 2 + 4 + 8 + 16 = 30.
constexpr unsigned kStraight = Bit(kUp) | Bit(kRight) | Bit(kDown) | Bit(kLeft);
constexpr unsigned kDiagonal = Bit(kUpRight) | Bit(kDownRight) | Bit(kUpLeft) | Bit(kDownLeft);

unsigned PartsOf(eTypeTarget type) {
    switch (type) {
        case eTypeTarget::FiveUp:
            return Bit(kCenter) | kStraight;
        case eTypeTarget::FiveUpRight:
            return Bit(kCenter) | kDiagonal;
        case eTypeTarget::FourUp:
            return kStraight;
        case eTypeTarget::FourUpRight:
            return kDiagonal;
        case eTypeTarget::Eight:
            return kStraight | kDiagonal;
        case eTypeTarget::Nine:
            return Bit(kCenter) | kStraight | kDiagonal;
        case eTypeTarget::Crosshair:
            return Bit(kCenter);
    }
    return 0;
}

/// The sniper aims without a dot.
bool HasSniper() {
    const Handle<QSystem> system = QSystem::instance();
    const Handle<PlayerController> player = system ? system->state.player : nullptr;
    return player && player->gun && player->gun->IsSniperGun();
}

}  // namespace

void TargetPanel::created() {
    // Must keep the order of Pos, for every later access goes by that index.
    const Handle<SceneObject> objects[] = {Center,  Up,        Right,  Down,    Left,
                                           UpRight, DownRight, UpLeft, DownLeft};
    for (int i = 0; i < kParts; ++i) {
        parts[i].object = objects[i];
        parts[i].image = objects[i] ? objects[i]->component<Image>() : nullptr;
    }
    if (Center && !HasSniper()) Center->setActive(false);
}

void TargetPanel::SetTypeTarget(const Shared<UpgradeWeaponRecord>& gun, bool forceType, eTypeTarget type) {
    // With everything off, the parts that the new type lacks need no fade-out.
    DisableAll();
    SetSprite(parts[kCenter], gun->spriteCenter);
    // Relies on Pos listing the four straight arms before the diagonal ones.
    for (int i = kUp; i < kParts; ++i) SetSprite(parts[i], i <= kLeft ? gun->spriteUp : gun->spriteUpRight);
    straight = diagonalX = diagonalY = gun->upLocalY;
    UpdateAccuracy(0);  // until the gun's own spread moves them
    // Set after the arms were placed, so the diagonal distances first show at the next
    // UpdateAccuracy().
    diagonalX = diagonalY = gun->upRightLocalY;
    // These two spread their shots wide and flat.
    if (gun->idItem == GUNID::MultiRayLaser) diagonalX = 70;
    if (gun->idItem == GUNID::ChainSaw) diagonalX = 40;
    ChangeTypeTarget(forceType ? type : gun->typeTarget);
}

void TargetPanel::SetSprite(Part& part, int index) {
    // An index beyond the list leaves the sprite as it was.
    if (!part.image || index >= listSprite.size()) return;
    if (const auto atlas = load<SpriteAtlas>("UAtlas/AtlasSights"))
        part.image->setSprite(atlas->sprite(listSprite[index]));
}

void TargetPanel::ChangeTypeTarget(eTypeTarget type) {
    const unsigned shown = PartsOf(type);
    for (int i = 0; i < kParts; ++i) {
        const bool isShown = shown & Bit(Pos(i));
        // For a sniper gun the middle is never faded in, but may still be faded out.
        if (i != kCenter || !isShown || !HasSniper()) Fade(parts[i], isShown);
    }
    currentTypeTarget = type;
    // Sent last, so that listeners already find the new type.
    QSystem::Events().HandleEvent(OnTargetPanelSetupDoneEvent());
}

void TargetPanel::Fade(Part& part, bool isShown) {
    constexpr float kSeconds = 0.5f;
    if (!part.image || (!isShown && !part.object->isActiveSelf())) return;
    // Must come before setActive(true): an earlier fade-out switches the object off when it
    // completes.
    part.fade.finish();
    part.object->setActive(true);
    part.fade = tweenAlpha(part.image, isShown ? 1 : 0, kSeconds).ease(Easing::Linear);
    // Holds its own handle to the object, not a reference to the part.
    if (!isShown) part.fade.onComplete([object = part.object] { object->setActive(false); });
}

void TargetPanel::DisableAll() {
    for (const Part& part : parts) {
        if (part.object) part.object->setActive(false);
    }
    ActiveSpecialBorder(false);
}

void TargetPanel::UpdateAccuracy(float spread) {
    // At a rest distance of 15, a spread of 5 puts the upper arm at (0, 20) and one of -5 at (0,
    // 10).
    const float far = straight + spread, x = diagonalX + spread, y = diagonalY + spread;
    const Vector2 places[kParts] = {{},     {0, far}, {far, 0}, {0, -far}, {-far, 0},
                                    {x, y}, {x, -y},  {-x, y},  {-x, -y}};
    for (int i = kUp; i < kParts; ++i) {
        if (parts[i].image) parts[i].image->box().setAnchoredPosition(places[i]);
    }
}

void TargetPanel::UpdateAlpha(float value) {
    // Goes through white, so a hit colour is lost as well.
    UpdateColorHitZb(Color::white().withAlpha(value));
}

void TargetPanel::UpdateColorHitZb(const Color& color) {
    for (const Part& part : parts) {
        if (part.image) part.image->color = color;
    }
}

void TargetPanel::ActiveSpecialBorder(bool isActive) {
    if (SpecialBorder) SpecialBorder->setActive(isActive);
}

DESCRIBE(TargetPanel, Component) {
    FIELDS(Center, Up, Right, Down, Left, UpRight, DownRight, UpLeft, DownLeft, listSprite, SpecialBorder);
}

}  // namespace QProject
