// The buttons that the bot presses in a battle, besides the trigger.

#include <algorithm>
#include <cmath>
#include <numbers>
#include <utility>

#include "battle/bot/PlayerAutoPlay.h"
#include "battle/hud/MainUIEvent.h"
#include "battle/items/BattleItemManager.h"
#include "battle/player/PlayerController.h"
#include "battle/weapons/GunController.h"
#include "core/TimeScaleManager.h"
#include "core/definitions/ConsumableType.h"
#include "core/system/QSystem.h"
#include "engine/input/Input.h"
#include "engine/input/RawInput.h"
#include "engine/object/World.h"
#include "engine/ui/Control.h"
#include "zombies/RovivuBase.h"
#include "zombies/pool/RovivuPoolManager.h"

namespace QProject {

namespace {

/// What it looks at before it presses one.
struct Sight {
    const PlayerController& player;
    const RovivuBase& target;

    float Away() const { return distance(player.object().position(), target.object().position()); }
    int Crowd() const {
        constexpr float kBlast = 5;  // metres
        List<Handle<RovivuBase>> around;
        QSystem::instance()->RovivuPool()->GetRovivuInRange(target.object().position(), kBlast, around);
        return around.size();
    }
};

bool Has(ConsumableType item) {
    return BattleItemManager::GetConsumableQuantity(item) > 0;
}

constexpr float kReachOfFrost = 12;  // metres; up to there it reaches a few at once

/// Buttons that need some sense.
constexpr struct {
    std::string_view name;
    bool (*isWanted)(const Sight&);
} kWithSense[] = {
    {"Grenade", [](const Sight& sight) { return Has(ConsumableType::FragGrenade) && sight.Crowd() >= 3; }},
    {"Capsule", [](const Sight& sight) { return Has(ConsumableType::CryoCapsule) && sight.Crowd() >= 2; }},
    {"Painkiller",
     [](const Sight& sight) {
         constexpr float kHurt = 0.6f;
         return Has(ConsumableType::Painkiller) && sight.player.CurrentHpRate() < kHurt;
     }},
    {"Fireball", [](const Sight& sight) { return sight.Crowd() >= 2; }},
    {"Frost", [](const Sight& sight) { return sight.Away() < kReachOfFrost; }},
    {"Zoom",
     [](const Sight& sight) {
         constexpr float kFar = 10;
         return !sight.player.gun->isZoomIn && sight.Away() > kFar;
     }},
};

/// They belong to the trigger and to its aim, or have their own time.
constexpr std::string_view kLeftAlone[] = {"Fire",   "FireAR", "ResetAR",  "Reload",
                                           "Weapon", "Turn",   "ChangeGun"};

/// These need the hand that fires.
constexpr std::string_view kTakenInHand[] = {"Grenade", "Capsule", "Painkiller"};

/// Whatever else stands among the controls is worth pressing as soon as it is ready.
bool IsWanted(std::string_view name, const Sight& sight) {
    if (std::ranges::count(kLeftAlone, name) > 0) return false;
    for (const auto& [own, isWanted] : kWithSense) {
        if (own == name) return isWanted(sight);
    }
    return true;
}

bool CanPress(const Button& button) {
    return button.object().isActive() && button.isInteractable();
}

/// As with the right mouse button down: the barrel of one of them spins, the beam of the other bends.
bool IsSteered(const GunController& gun) {
    return gun.Is(GunType::SmokingHorizon) || gun.Is(GunType::BrokenThor);
}

void CircleWithMouse() {
    constexpr int kRightButton = 1, kFrames = 270, kFramesOfTurn = 15;
    constexpr float kReach = 25;  // pixels a frame
    using Kind = RawInput::Kind;
    const Vector2 place = input().pointerPosition();
    input().inject({.kind = Kind::MouseDown, .number = kRightButton, .position = place});
    for (int i = 1; i <= kFrames; ++i) {
        const float turn = 2 * std::numbers::pi_v<float> * float(i) / kFramesOfTurn;
        const Vector2 movement = Vector2{std::cos(turn), std::sin(turn)} * kReach;
        input().inject({.kind = Kind::MouseMoved, .position = place, .movement = movement}, i);
    }
    input().inject({.kind = Kind::MouseUp, .number = kRightButton, .position = place}, kFrames + 1);
}

}  // namespace

/// One at a time, while somebody stands before it. Both guns have their turns.
void PlayerAutoPlay::UseWhatItBrings() {
    constexpr float kBetweenTools = 1.5f, kBetweenCircles = 10;  // seconds
    constexpr float kWithOneGun = 45;                            // a rage takes 40 to charge
    const float now = TimeScaleManager::ScaledTime();
    const Handle<MainUIEvent> hud = MainUIEvent::instance();
    if (reachesFor) return Take();
    if (!hud || !currentTarget || now < nextTool) return;
    nextTool = now + kBetweenTools;
    if (now >= nextCircle && IsSteered(Gun())) {
        nextCircle = now + kBetweenCircles;
        CircleWithMouse();
    }
    if (nextGun == 0) nextGun = now + kWithOneGun;
    const Handle<Button> otherGun = hud->btnChangeGun ? hud->btnChangeGun->component<Button>() : nullptr;
    if (now >= nextGun && otherGun && CanPress(*otherGun)) {
        nextGun = now + kWithOneGun;
        // That saves it the time to reload.
        return Gun().handStatus == TwoHandStatus::Reloading ? otherGun->click() : ReachFor(otherGun);
    }
    const Handle<SceneObject> controls = hud->object().findDeep("Controls");
    if (!controls) return;
    const Sight sight{*Player(), *currentTarget};
    const List<Handle<Button>> buttons = controls->componentsBelow<Button>();
    for (int i = 0; i < buttons.size(); ++i) {
        lastTool = (lastTool + 1) % buttons.size();  // some can be pressed at any time, and do nothing
        const Handle<Button> button = buttons[lastTool];
        const SceneObject& widget = button->object();
        // One that is called only "Button" goes by the name of its group.
        const std::string& name = widget.name() == "Button" ? widget.parent()->name() : widget.name();
        if (!CanPress(*button) || !IsWanted(name, sight)) continue;
        return std::ranges::count(kTakenInHand, name) > 0 ? ReachFor(button) : button->click();
    }
}

/// Hands that fire or reload can't take anything else.
void PlayerAutoPlay::ReachFor(const Handle<Button>& button) {
    reachesFor = button;
    timeWaited = 0;
    Take();
}

void PlayerAutoPlay::Take() {
    constexpr float kLongest = 3;  // seconds without a shot
    const TwoHandStatus hands = Gun().handStatus;
    if (hands == TwoHandStatus::Reloading) return;
    timeWaited += TimeScaleManager::ScaleDeltaTime();
    if (hands != TwoHandStatus::Idle && timeWaited < kLongest) return;
    const Handle<Button> button = std::exchange(reachesFor, nullptr);
    if (CanPress(*button)) button->click();
}

}  // namespace QProject
