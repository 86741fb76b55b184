/*
 * Turns hits and buffs into floating numbers: it picks type, text, size and template, takes a copy
 * from the pool, and starts it with ShowDamage::Init. ShowDamage and ShowRovivuBuff both end in
 * Spawn, and late then pushes apart those that overlap. The controller's handle and the random
 * source live in the session's state. Instance makes the controller when there is none, while
 * Existing only looks, so hiding or clearing numbers never creates one.
 */
#include "battle/hud/feedback/ShowDamageController.h"

#include <algorithm>
#include <cmath>

#include "battle/hud/feedback/ShowDamage.h"
#include "battle/player/PlayerController.h"
#include "battle/weapons/GunController.h"
#include "core/definitions/DamageType.h"
#include "core/system/QSystem.h"
#include "core/system/SystemState.h"
#include "core/util/NumberExtensions.h"
#include "engine/assets/Assets.h"
#include "engine/object/Describe.h"
#include "engine/object/World.h"
#include "engine/pool/Pool.h"
#include "engine/session/Session.h"
#include "flow/battle/PauseGameUI.h"
#include "ui/dialogs/GuiManager.h"
#include "ui/dialogs/IShowDmgTarget.h"
#include "zombies/RovivuBase.h"
#include "zombies/RovivuTypes.h"

namespace QProject {

namespace {

constexpr const char* kTemplate = "Prefab/UI/Battle/DamageNumbers";
constexpr int kReady = 10;

struct Numbers {
    Handle<ShowDamageController> controller;
    Random random{1};
};

/// All kinds that skins and skills bring look the same.
DamageType ShownType(DamageType type, double damage, bool toxic) {
    // A negative amount keeps its type, even if toxic. Otherwise toxic goes first, so a toxic head
    // shot counts as Skill.
    if (damage < 0) return type;
    if (toxic) return DamageType::Skill;
    switch (type) {
        case DamageType::Normal:
        case DamageType::Critical:
        case DamageType::Excellent:
        case DamageType::Fire:
        case DamageType::Lava:
        case DamageType::Headshot:
        case DamageType::CritHeadshot:
        case DamageType::ShoutBonus:
        case DamageType::AmmoIncendiaryDebuff:
        case DamageType::AmmoCryoDebuff:
        case DamageType::AmmoCorrosiveDebuff:
        case DamageType::AmmoElectricDebuff:
        case DamageType::Block:
            return type;
        default:
            return DamageType::Skill;
    }
}

}  // namespace

Handle<ShowDamageController> ShowDamageController::Existing() {
    return sessionState<Numbers>().controller;
}

Handle<ShowDamageController> ShowDamageController::Instance() {
    // A reference into the session's state, so the assignment below is what later calls find. If
    // the GUI or the template is missing it stays empty, and the next call tries again.
    Handle<ShowDamageController>& controller = sessionState<Numbers>().controller;
    const Handle<GuiManager> gui = GuiManager::Instance();
    if (!controller && gui) {
        const Handle<SceneObject> numbers = world().copy(load<SceneObject>(kTemplate), gui->_UIcamera);
        if (numbers) controller = numbers->component<ShowDamageController>();
    }
    return controller;
}

void ShowDamageController::created() {
    PauseGameUI::OnShowUI().add(this, &ShowDamageController::OnShowUI);
}

void ShowDamageController::destroyed() {
    PauseGameUI::OnShowUI().remove(this, &ShowDamageController::OnShowUI);
}

void ShowDamageController::OnShowUI(bool isShown) {
    if (isShown) DespawnAll();
}

Random& ShowDamageController::random() {
    return sessionState<Numbers>().random;
}

void ShowDamageController::Preload() {
    const Handle<ShowDamageController> controller = Instance();
    // Only the plain number is prepared; the two buff templates are first copied when needed.
    if (controller) controller->pool->prepare(load<SceneObject>(controller->damage), kReady);
}

void ShowDamageController::SetActive(bool active) {
    if (const Handle<ShowDamageController> controller = Existing()) controller->object().setActive(active);
}

void ShowDamageController::Despawn(QProject::ShowDamage& number) {
    if (const Handle<ShowDamageController> controller = Existing())
        controller->pool->giveBack(number.object());
}

void ShowDamageController::DespawnAll() {
    if (const Handle<ShowDamageController> controller = Existing()) controller->pool->giveBackAll();
}

// --- A number ---------------------------------------------------------------------------------------------

void ShowDamageController::ShowDamage(double damage, DamageType type, const Vector3& place, bool toxic,
                                      bool recover, const Handle<IShowDmgTarget>& target, bool isMain) {
    const Handle<ShowDamageController> controller = Instance();
    if (!controller) return;
    // Healing is decided before ShownType, which doesn't list Heal and would turn a positive
    // amount of it into Skill.
    type = recover ? DamageType::Heal : ShownType(type, damage, toxic);
    // Applied to the type as it is shown, so a hit that has become Skill keeps its plain amount.
    if (type == DamageType::Headshot || type == DamageType::CritHeadshot)
        damage *= RovivuBase::HeadShotModifer;
    const std::string text = type == DamageType::ShoutBonus
                                 ? "ATK UP"
                                 : (recover ? "+" : "") + DoubleExtensions::ConvertNumericInBattle(damage);
    controller->Spawn(damage, text, type, place, isMain, BuffType::None, target);
}

void ShowDamageController::ShowRovivuBuff(int value, BuffType buff, const Vector3& place,
                                          const Handle<IShowDmgTarget>& target) {
    constexpr int kNothing = 999999;
    // The value serves just as a switch here: this one number means no buff, and others don't
    // appear in the text.
    if (value == kNothing || buff == BuffType::None) return;
    if (const Handle<ShowDamageController> controller = Instance())
        controller->Spawn(0, buff == BuffType::Speed ? "SPD UP" : "ATK UP", DamageType::ShoutBonus, place,
                          true, buff, target);
}

void ShowDamageController::Spawn(double amount, const std::string& text, DamageType type,
                                 const Vector3& place, bool isMain, BuffType buff,
                                 const Handle<IShowDmgTarget>& target) {
    if (QSystem::instance()->state.isGameEnded) return;
    float offsetX = 0;
    // The point on the HUD is where the copy is put, while Init gets the place in the scene to
    // follow.
    const Vector3 point = target ? GuiManager::Instance()->GetHPUIPosRatio(target, offsetX)
                                 : GuiManager::GetHPUIPosition(place);
    // NaN would spread through each later position and make the overlap tests in late meaningless.
    if (std::isnan(point.x) || std::isnan(point.y) || std::isnan(point.z)) return;

    QProject::ShowDamage::Look look{normalScale, normalRise};
    if (type == DamageType::Critical) look = {critScale, critRise};
    if (type == DamageType::Headshot) look = {scaleHeadshot, headshotRise};
    if (type == DamageType::CritHeadshot) look = {scaleCritHeadshot, critHeadshotRise};
    if (type == DamageType::Skill) look = {GetSkillScale(amount, isMain), skillRise};
    const std::string* number = &damage;
    if (!isMain) {
        // Bystanders lose colour and size but keep the rise chosen above: a critical hit on one
        // has scale 0.7 and rise 1.1 by default. A blocked hit on one shows its number instead of
        // the block mark.
        type = DamageType::Normal;
        look.scale = smallScale;
    } else if (type == DamageType::ShoutBonus) {
        // A bonus that came through ShowDamage has no buff type and stays with the plain template.
        if (buff == BuffType::Speed) number = &speedBonus;
        if (buff == BuffType::Atk) number = &damageBonus;
        offsetX = 0;
    }
    const Handle<SceneObject> copy = pool->take(*number, point);
    if (const auto shown = copy ? copy->component<QProject::ShowDamage>() : nullptr)
        shown->Init(text, type, look, target, place, offsetX);
}

/// Older numbers climb over the newer ones that they would cover. One that has climbed too far is gone.
void ShowDamageController::late() {
    constexpr float kHighest = 220, kGap = 0.5f;
    const List<Handle<SceneObject>> numbers = pool->copiesOut();
    List<Rect> taken;
    // Runs from the newest to the oldest, so taken holds the places of newer numbers and the older
    // one has to give way.
    for (int i = numbers.size() - 1; i >= 0; --i) {
        QProject::ShowDamage& number = *numbers[i]->component<QProject::ShowDamage>();
        const auto covers = [&](const Rect& other) { return other.overlaps(number.Bounds()); };
        float lifted = 0;
        for (const Rect* other; lifted <= kHighest && (other = taken.find(covers));)
            lifted = number.Lift(other->y + other->height + kGap - number.Bounds().y);
        if (lifted > kHighest) {
            // Its place isn't added to taken, so still older numbers needn't climb over it.
            Despawn(number);
        } else {
            taken.add(number.Bounds());
        }
    }
}

/// As large as a critical head shot of the player's gun would make it.
float ShowDamageController::GetSkillScale(double amount, bool isMain) const {
    const Handle<PlayerController> player = QSystem::instance()->state.player;
    const double most = isMain && player && player->gun ? player->gun->CritHeadshotDmg() : 0;
    // With a critical head shot of 2000, a skill's 3000 gives 1.5, while 500 is raised to 0.8 and
    // 9000 held at 2. Without a gun to compare with it is normalScale. The lower bound mustn't
    // exceed MAX_DMG_SCALE, as std::clamp requires.
    return std::clamp(most > 0 ? float(amount / most) : 0, normalScale, MAX_DMG_SCALE);
}

DESCRIBE(ShowDamageController, Component) {
    FIELDS(pool, damage, damageBonus, speedBonus, MAX_DMG_SCALE, normalScale, scaleHeadshot, critScale,
           scaleCritHeadshot, smallScale, normalRise, headshotRise, critRise, critHeadshotRise, skillRise);
}

}  // namespace QProject
