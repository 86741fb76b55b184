/*
 * Moves and fades one damage number from Init until its life is over, then hands it back through
 * ShowDamageController. Init sets all the state of a flight anew, because copies come from a pool
 * and still hold that of their last use. After that, frame works out the position from scratch
 * each time, either rising from the hit or, with a moving target, flying to it in
 * UpdateTextPosition. Bounds and Lift let the controller keep numbers apart.
 */
#include "battle/hud/feedback/ShowDamage.h"

#include "battle/hud/feedback/ShowDamageController.h"
#include "core/TimeScaleManager.h"
#include "core/definitions/DamageType.h"
#include "core/system/QSystem.h"
#include "engine/object/Describe.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/Label.h"
#include "ui/dialogs/GuiManager.h"
#include "ui/dialogs/IShowDmgTarget.h"

namespace QProject {

namespace {

constexpr Color ColorOf(DamageType type) {
    switch (type) {
        case DamageType::Critical:
        case DamageType::AmmoElectricDebuff:
            return Color::fromBytes(255, 198, 74);
        case DamageType::Headshot:
        case DamageType::CritHeadshot:
        case DamageType::Fire:
        case DamageType::Lava:
        case DamageType::AmmoIncendiaryDebuff:
            return Color::fromBytes(255, 104, 66);
        case DamageType::Skill:
        case DamageType::AmmoCryoDebuff:
            return Color::fromBytes(160, 220, 245);
        case DamageType::Heal:
        case DamageType::AmmoCorrosiveDebuff:
            return Color::fromBytes(182, 227, 94);
        // Normal, Excellent and Block are among those that end up here.
        default:
            return Color::fromBytes(236, 230, 217);
    }
}

}  // namespace

void ShowDamage::Init(const std::string& shownText, DamageType type, const Look& newLook,
                      const Handle<IShowDmgTarget>& target, const Vector3& point, float offsetX,
                      const Handle<SceneObject>& movingTarget) {
    _startPosition = object().position();
    _movingTargetPosition = movingTarget ? std::optional(movingTarget->position()) : std::nullopt;
    const bool isBlocked = type == DamageType::Block;
    const auto show = [&](const Handle<Label>& label) {
        if (!label) return;
        // Set both ways, here and for the block mark, since the copy may have shown the opposite
        // in its last use.
        label->object().setActive(!isBlocked);
        label->setText(shownText);
    };
    for (const Handle<Label>& copy : rim) show(copy);
    show(text);
    show(shadow);
    if (text && type != DamageType::ShoutBonus) text->color = ColorOf(type);  // buffs are authored
    if (_go_BlockDamage) _go_BlockDamage->setActive(isBlocked);

    isOnScreen = target && target->BigTarget();
    const Handle<SceneObject> head = target ? target->ShowDmgTrans() : nullptr;
    // A big target's number stays where the pool put it on the screen. Otherwise it starts from
    // the target's own anchor or, lacking that, from the point that was hit; both lie in the scene
    // and are projected anew in frame.
    origin = isOnScreen ? object().position() : head ? head->position() : point;
    offset = isOnScreen ? Vector3() : Vector3{offsetX, offsetY, 0};
    look = newLook;
    Random& random = ShowDamageController::random();
    drift = random.range(-1.0f, 1.0f) * MoveXMul;
    look.rise *= MoveYMul * random.range(0.75f, 1.25f);
    // With the default 0.9 seconds a number lives between 0.675 and 1.125, so those of one burst
    // don't vanish together.
    lifetime = timeHide * random.range(0.75f, 1.25f);
    counter = lifted = 0;
    constexpr Vector2 kDigit = {0.7f, 0.9f};  // shares of the font's size, with some air
    const float font = text ? float(text->fontSize()) : 0;
    // An estimate from the count of characters: "125" at font size 40 gives 84 by 36.
    digits = {kDigit.x * font * float(shownText.size()), kDigit.y * font};
    // Places and scales it at once, so that it isn't seen as its last use left it and Bounds has a
    // valid scale.
    frame();
}

Rect ShowDamage::Bounds() const {
    const Vector3 middle = object().position();
    const Vector2 size = digits * object().localScale().y;
    return {middle.x - size.x / 2, middle.y - size.y / 2, size.x, size.y};
}

float ShowDamage::Lift(float height) {
    object().setPosition(object().position() + Vector3::up() * height);
    // The sum has to be kept, because frame sets the position anew and would otherwise drop the
    // number back.
    return lifted += height;
}

void ShowDamage::ShowShare(float share) {
    const float size = scaleCurve.evaluate(share) * look.scale;
    object().setLocalScale({size, size, 1});
    object().getOrAdd<CanvasGroup>()->alpha = alphaCurve.evaluate(share);
}

void ShowDamage::UpdateTextPosition() {
    if (counter >= _movingTime || QSystem::instance()->IsGameEnd())
        return ShowDamageController::Despawn(*this);
    // Taken before the counter grows, so the first frame shows the very start of the curves.
    const float share = counter / _movingTime;
    counter += TimeScaleManager::ScaleDeltaTime();
    ShowShare(share);
    const float way = clamp01(_movingCurve.evaluate(share));
    object().setPosition(lerp(_startPosition, *_movingTargetPosition, way) + Vector3::up() * lifted);
}

void ShowDamage::frame() {
    if (_movingTargetPosition) return UpdateTextPosition();
    const float share = counter / lifetime;
    if (share >= 1) return ShowDamageController::Despawn(*this);
    counter += TimeScaleManager::ScaleDeltaTime();
    ShowShare(share);
    const Vector3 from = isOnScreen ? origin : GuiManager::GetHPUIPosition(origin);
    object().setPosition(from + offset +
                         Vector3{share * drift, moveYVecCurve.evaluate(share) * look.rise + lifted, 0});
}

DESCRIBE(ShowDamage, Component) {
    FIELDS(rim, MoveYMul, MoveXMul, offsetY, timeHide, scaleCurve, alphaCurve, moveYVecCurve, _movingCurve,
           _movingTime, text, shadow, _go_BlockDamage);
}

}  // namespace QProject
