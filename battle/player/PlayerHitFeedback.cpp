/*
 * Turns a hit on the player into something visible: a camera clip, a flash at an edge or in the
 * middle of the screen, or a splash drawn by the HUD. While the attacker still exists, its own
 * kind picks the case, and its side, crawling and attack type are worked out beforehand for the
 * cases to share. Once it is gone, a shorter switch works from the kind that the caller passed. A
 * case that returns is complete, while one that breaks goes on to a general rule after its switch.
 * Health is not touched here.
 */
#include <algorithm>
#include <cmath>
#include <utility>

#include "battle/hud/MainUIEvent.h"
#include "battle/hud/feedback/PlayerBehit.h"
#include "battle/player/CameraAnim.h"
#include "battle/player/PlayerController.h"
#include "core/definitions/RovivuModel.h"
#include "engine/animation/Animator.h"
#include "engine/base/Random.h"
#include "zombies/RovivuBase.h"

namespace QProject {

namespace {

using Shake = CameraAnim::PosCamAnim;

using RivalSide = RovivuBase::BlowSide;

constexpr float kLightningTime = 1;   // seconds for which its mark stays
constexpr float kSplashTime = 5;      // seconds
constexpr float kSplashOffset = 300;  // from the middle of the screen
constexpr float kStraightAhead = 20;  // degrees

// The state manager's attack type wins over the attacker's own. A missing manager, or one that
// holds None, falls back to GetAttackType.
AnimAttackType AttackOf(RovivuBase& attacker) {
    const Shared<RovivuStateManager> manager = attacker.stateManager();
    const bool isAnimated = manager && manager->attackType != AnimAttackType::None;
    return isAnimated ? manager->attackType : attacker.GetAttackType();
}

/// Kinds whose hits flash even when nobody is there any more.
bool IsOrdinary(RovivuModel kind) {
    using enum RovivuModel;
    // Both ends of a range belong to it, and the test compares enumerator order, so moving or
    // inserting a kind in RovivuModel can change the answer. A pair with the same kind twice
    // admits just that one.
    constexpr std::pair<RovivuModel, RovivuModel> kFromTo[] = {
        {Homeless, Nurse},     {Devil, HomelessFastAppear}, {Patient, Hazmat},
        {Beggar, RipperElite}, {HazmatBurn, HazmatBurn},    {EliteSpitter, EliteSpitter}};
    return std::ranges::any_of(kFromTo,
                               [kind](auto range) { return kind >= range.first && kind <= range.second; });
}

/// Where a splash lands: in the middle, or to the attacker's side.
float SplashOffset(const SceneObject& player, const Vector3& attacker) {
    // The sign of y in the cross product tells the side. With forward (0, 0, 1) and an attacker at
    // (1, 0, 1) from the player, the angle is 45 degrees and y is 1, which gives +300.
    const Vector3 way = attacker - player.position();
    if (angle(player.forward(), way) < kStraightAhead) return 0;
    return cross(player.forward(), way).y < 0 ? -kSplashOffset : kSplashOffset;
}

}  // namespace

/// What the player sees of a hit: the view jerks, the screen's edge flashes or something sticks to it.
void PlayerController::ShowHit(RovivuModel myModel, const Handle<RovivuBase>& attacker) {
    using enum RovivuModel;
    const Handle<MainUIEvent> hud = MainUIEvent::instance();
    // Without a HUD the camera clips are skipped too, since this return comes before them.
    if (!hud) return;
    const auto shake = [this](Shake clip) {
        if (cameraAnim) cameraAnim->PlayCamAnim(clip);
    };
    // With no attacker there is no position to compare, so these cases use the middle or the top
    // and never a side.
    if (!attacker) {  // what it has thrown outlives it
        switch (myModel) {
            case Crocodile:
                return hud->BehitVenom2();
            case Boomer:
            case Butcher:
            case Scientist:
                return hud->BehitVenom(kSplashTime);
            case Spitter:
                return hud->BehitSpitter(kSplashTime, 0);
            case Toad:
                return hud->BehitToad();
            case Rocky:
            case Troll:
            case Queen:
            case GiantSnake:
            case Sailor:
            case RipperBoss:
            case RipperBoss2023:
            case Queen2024:
                // Leaves the switch instead of returning, so the flash at the top follows the
                // jerk.
                shake(Shake::BossCenter);
                break;
            default:
                if (!IsOrdinary(myModel)) return;
        }
        return PlayerBehit::CreateBehitEffect(ePlayerBehit::Top, AnimAttackType::None);
    }

    const Vector3 from = attacker->object().position();
    // Measured in the player's own space, so left and right follow where the player faces and not
    // the axes of the world.
    const bool isLeft = object().toLocal(from).x < 0;
    const ePlayerBehit side = isLeft ? ePlayerBehit::Left : ePlayerBehit::Right;
    const ePlayerBehit lowOrSide = attacker->isCrawl() ? ePlayerBehit::Bottom : side;
    const AnimAttackType attack = AttackOf(*attacker);
    const auto flash = [attack](ePlayerBehit where) { PlayerBehit::CreateBehitEffect(where, attack); };
    // A crawling attacker gets the flash at the bottom in place of its splash, not in addition to
    // it.
    const auto flashLowOr = [&](auto splash) {
        attacker->isCrawl() ? flash(ePlayerBehit::Bottom) : splash();
    };

    switch (attacker->ROVIVU_TYPE()) {
        case CrawlCeiling:
        case FlyHead:
            return flash(ePlayerBehit::Top);
        case Rocky:
            shake(isLeft ? Shake::Left : Shake::Right);
            // Asks the attacker directly, because attack may hold the manager's type instead and
            // would then hide a thrown stone.
            if (attacker->GetAttackType() != AnimAttackType::ThrowStone) return flash(lowOrSide);
            return PlayerBehit::CreateBehitEffect(lowOrSide, AnimAttackType::ThrowStone);
        case Queen:
        case GiantSnake:
        case Sailor:
        case RockyRaidboss:
        case Rocky2022:
            shake(isLeft ? Shake::Left : Shake::Right);
            return flash(lowOrSide);
        case Dog: {
            const Handle<Animator> animator = attacker->object().component<Animator>();
            if (!animator || !animator->getBool("IsInSpecialAttack")) return flash(ePlayerBehit::Bottom);
            return PlayerBehit::CreateBehitEffect(ePlayerBehit::Center, AnimAttackType::RushAttack);
        }
        case Crocodile:
        case Deer:
        case Snail:
            return flash(ePlayerBehit::Bottom);
        case Boomer:
            return flashLowOr([&] { hud->BehitVenom(kSplashTime); });
        case Troll:
        case Butcher:
            // Other attack types leave the camera still. The flash is the same for each of them,
            // as it is given None and not the attack.
            if (attack == AnimAttackType::RightHandDown) shake(Shake::TrollPowAttack);
            if (attack == AnimAttackType::RightHandUp || attack == AnimAttackType::Knife1)
                shake(Shake::TrollAttack);
            return PlayerBehit::CreateBehitEffect(ePlayerBehit::Top, AnimAttackType::None);
        case Toad:
        case Leech:
        case Scarab:
        case Spider:
        case Beetle:
            return hud->BehitToad();
        case Scientist:
            return flashLowOr([&] { hud->BehitScientist(kSplashTime, SplashOffset(object(), from)); });
        case Spitter:
            return flashLowOr([&] { hud->BehitSpitter(kSplashTime, SplashOffset(object(), from)); });
        case Worm:
            return hud->BehitWorm(kSplashTime, SplashOffset(object(), from));
        case RipperNormal:
        case RipperElite:
        case RipperBoss:
        case RipperBoss2023:
            return hud->BehitRipper(attacker);
        case Chief2023:
            shake(Shake::Center);
            flash(ePlayerBehit::Center);
            // The ordinary flash has already been shown, so a call of lightning adds a second one
            // and starts the stun time.
            if (!attacker->IsCallingLightning()) return;
            chiefLightingStunTime = kLightningTime;
            return PlayerBehit::CreateBehitEffect(ePlayerBehit::Center, AnimAttackType::Lighting);
        case Sailor2022:  // he faces the player, so his left is the player's right
            if (attacker->SideOfBlow() == RivalSide::Center) return flash(ePlayerBehit::Center);
            return flash(attacker->SideOfBlow() == RivalSide::Left ? ePlayerBehit::Right
                                                                   : ePlayerBehit::Left);
        case Queen2024:
            // A blow that is not struck with both hands follows the general rule after the switch.
            // One with both hands has no single side, so either edge is drawn at even odds.
            if (!attacker->AttackBothHand()) break;
            return flash(gameRandom().below(2) == 0 ? ePlayerBehit::Left : ePlayerBehit::Right);
        case EliteSpitter:
            return flash(ePlayerBehit::Center);
        case Brute:
            shake(Shake::TrollPowAttack);
            return flash(side);
        case Piranhas:
            shake(Shake::Center);
            return flash(side);
        default:
            break;
    }
    if (attack == AnimAttackType::RightHandStick) shake(isLeft ? Shake::BossLeft : Shake::BossRight);
    if (attacker->isCrawl()) flash(ePlayerBehit::Bottom);
    // A rush is shown in the centre and returns before the flash at the side.
    if (attack == AnimAttackType::RushAttack) {
        shake(Shake::BossCenter);
        return flash(ePlayerBehit::Center);
    }
    flash(side);
}

}  // namespace QProject
