/*
 * Keeps the gauges over one owner and lets a lost piece fly off when a value drops. SetOwner names
 * the owner, the SetHP methods go through Set, and late moves the group to the owner's place on
 * the screen. Both classes are handed back to the effect pool, so enabled and Init undo what an
 * earlier use left. Each bar's own value is the memory of the last state, from which Set measures
 * a loss.
 */
#include "battle/hud/gauges/HealthBar.h"

#include <algorithm>

#include "battle/hud/Shown.h"
#include "core/system/QSystem.h"
#include "core/system/SystemState.h"
#include "engine/object/Describe.h"
#include "engine/tween/Tween.h"
#include "engine/ui/Bar.h"
#include "engine/ui/Box.h"
#include "engine/ui/Image.h"
#include "engine/ui/UiTweens.h"
#include "skills/EffectPoolManager.h"
#include "ui/dialogs/GuiManager.h"
#include "zombies/RovivuBase.h"
#include "zombies/body/RovivuPartDetectOnHit.h"

namespace QProject {

namespace {
constexpr std::string_view kHealthFlies = "Prefab/UI/HPBarZBBehit";
constexpr std::string_view kArmourFlies = "Prefab/UI/ShieldBarZBBehit";
}  // namespace

void HealthBar::enabled() {
    // Forgets the last owner, so SetOwner has to come after this, or the zombie it has set is lost
    // again.
    HideAll(true);
    rovivu = nullptr;
    followed = nullptr;
}

void HealthBar::HideAll(bool /*force*/) {
    for (const Handle<ProgressBar>& bar : {rovivuHP, shieldHP, hatHP, toxicHP, energyShieldHP}) {
        if (!bar || (!bar->object().isActiveSelf() && bar->value() == 1)) continue;
        bar->object().setActive(false);
        // Back to full, so that the next owner's first hit is measured from 1.
        bar->setValueSilently(1);
    }
}

void HealthBar::Despawn(bool /*force*/) {
    goStick = nullptr;
    EffectPoolManager::DeSpawnEff(object());
}

// --- Gauges -----------------------------------------------------------------------------------------------

void HealthBar::Set(const Handle<ProgressBar>& bar, float value, std::string_view flyOff) {
    if (!bar) return;
    // Read before the bar changes: going from 1 to 0.7 sends off a piece of 0.3. A rising value
    // sends none.
    const float old = bar->value();
    bar->setValue(value);
    bar->object().setActive(value > 0);
    Follow();
    if (flyOff.empty() || old <= bar->value()) return;
    const Handle<SceneObject> lost = EffectPoolManager::SpawnEff(flyOff);
    const Handle<HealthBarBehitFly> flight = lost ? lost->component<HealthBarBehitFly>() : nullptr;
    if (flight) flight->Init(bar, old, bar->value());
}

void HealthBar::SetOwner(const Handle<SceneObject>& owner) {
    goStick = owner;
    const Handle<RovivuBase> zombie = owner->component<RovivuBase>();
    // The same zombie keeps its gauges as they are.
    if (zombie == rovivu) return;
    HideAll(true);
    rovivu = zombie;
    followed = nullptr;
}

void HealthBar::SetHPZB(float value) {
    // With a known zombie the argument is ignored and the share comes from its health, such as 150
    // of 200 for 0.75. A dead one, or one without a total, gives 0.
    if (rovivu)
        value = rovivu->isDead() || rovivu->totalHP <= 0 ? 0 : float(rovivu->curTotalHP() / rovivu->totalHP);
    Set(rovivuHP, value, kHealthFlies);
    if (value > 0) return;
    SetShown(hatHP, false);
    // Set has just hidden the empty bar, so it must be shown again here.
    if (showDissolve) SetShown(rovivuHP, true);
}

void HealthBar::SetHPHat(float value) {
    Set(hatHP, rovivu && rovivu->isDead() ? 0 : value, kArmourFlies);
}
void HealthBar::SetHPShield(float value) {
    Set(shieldHP, value, kArmourFlies);
}
void HealthBar::SetHPEnergyShield(float value) {
    Set(energyShieldHP, value, kArmourFlies);
}
void HealthBar::SetHPToxic(float value) {
    Set(toxicHP, value, {});
}
void HealthBar::SetHPVictim(float value) {
    // Puts shieldHP back to 1 on each call. A flying piece would therefore start from full every
    // time, and none is asked for.
    HideAll(true);
    Set(shieldHP, value, {});
}

// --- On the screen ----------------------------------------------------------------------------------------

void HealthBar::Follow() {
    // The point is chosen once and kept until the owner changes or the object is enabled again.
    // The top of the head goes first, then the head, then the owner itself.
    if (followed || !goStick) return;
    const Handle<RovivuBase> zombie = goStick->component<RovivuBase>();
    followed = goStick;
    if (zombie && zombie->headTop)
        followed = zombie->headTop;
    else if (zombie && zombie->headPart)
        followed = &zombie->headPart->object();
}

void HealthBar::late() {
    const SystemState& state = QSystem::instance()->state;
    const bool isOver = state.isWin || state.endBattle || state.isGameEnded;
    const bool isGone = !goStick || !goStick->isActive();
    if (isOver || isGone) return HideAll(false);
    if (!followed || !bars) return;
    const bool isSeen = GuiManager::IsFrontofPlayer(followed);
    if (isSeen != bars->isActiveSelf()) bars->setActive(isSeen);
    if (isSeen) bars->setPosition(GuiManager::GetHPUIPosition(followed->position()));
}

void HealthBarBehitFly::Init(const Handle<ProgressBar>& bar, float oldValue, float newValue) {
    Box* box = object().box();
    const Handle<Image> image = object().component<Image>();
    if (!box || !image) return EffectPoolManager::DeSpawnEff(object());
    // Beside the gauge, which may be hidden by now.
    const Box& gauge = *bar->object().box();
    // For a gauge 100 wide and a drop from 0.8 to 0.5, lost is 0.3 and middle 0.65, so the piece
    // is 30 wide and sits 15 right of the gauge's centre.
    const float lost = std::min(oldValue, 1.0f) - newValue, middle = newValue + lost / 2;
    object().setParent(bar->object().parent(), Keep::Local);
    object().setLocalScale(Vector3::one());
    box->setAnchor(gauge.anchor(), gauge.anchoredPosition() + Vector2{gauge.width() * (middle - 0.5f), 0});
    box->setSize({gauge.width() * lost, gauge.height()});
    // An earlier flight has faded the image to 0.
    image->setAlpha(1);
    object().setActive(true);
    // The start is captured, so each height is added to it and not to the height before.
    tweenBetween(this, 0.0f, 1.0f, Duration, [this, box, from = box->anchoredPosition()](float share) {
        box->setAnchoredPosition(from + Vector2{0, moveYVecCurve.evaluate(share) * MoveYMul});
        object().setLocalScale({1, scaleYCurve.evaluate(share), 1});
    }).ease(Easing::Linear);
    tweenAlpha(image, 0, Duration);
    // The same time as both tweens, so the piece goes back to the pool when it has faded.
    EffectPoolManager::DeSpawnEffByTime(object(), Duration);
}

DESCRIBE(HealthBar, Component) {
    FIELDS(bars, rovivuHP, shieldHP, hatHP, toxicHP, energyShieldHP, showDissolve);
}
DESCRIBE(HealthBarBehitFly, Component) {
    FIELDS(Duration, MoveYMul, moveYVecCurve, scaleYCurve);
}

}  // namespace QProject
