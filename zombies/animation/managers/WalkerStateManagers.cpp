/*
 * Turns hits, deaths, speeds and attacks into requests and animation variables, and reacts to the
 * states that begin afterwards. Each concrete class supplies a Family(), a static table of names
 * by which its states are recognised. BeHit, Dead and SetMoveSpeed ask for something new;
 * OnStateChanged, OnIdle, OnHit and OnDeath then update the flags, locks and variables. Losing a
 * leg runs through both halves: RequestChange, a state before crawling, then a crawl idle in which
 * HandOverToCrawler replaces the manager. Locks shared with the base class decide which requests
 * go ahead.
 */
#include "zombies/animation/managers/WalkerStateManagers.h"

#include <algorithm>

#include "engine/base/Random.h"
#include "zombies/RovivuBase.h"
#include "zombies/animation/managers/StateFamily.h"
#include "zombies/equipment/RovivuEquipment.h"

namespace QProject {

namespace {

constexpr int kVariants = 3;  // of each gait, and of the deaths by head and chest

// Adds a random offset to the value of `first`, so the variants must have consecutive values in
// their enum, with `first` the lowest. Inserting an enumerator among them would change what is
// picked.
template <class Enum>
Enum AnyVariantOf(Enum first, int count = kVariants) {
    return Enum(int(first) + gameRandom().below(count));
}

/// The first variant of the gait for a speed.
AnimMoveType GaitFor(float speed) {
    // Both bounds belong to the slower gait: 1.1 still walks, 1.5 and 2 hurry, 2.1 runs.
    constexpr float kFastestWalk = 1.1f, kFastestHurry = 2;
    return speed <= kFastestWalk    ? AnimMoveType::MoveWalk1
           : speed <= kFastestHurry ? AnimMoveType::MoveWalkFast1
                                    : AnimMoveType::MoveRun1;
}

bool IsOneLegPart(RovivuPart part) {
    using enum RovivuPart;
    return part == LeftLegUpper || part == LeftLegBelow || part == RightLegUpper || part == RightLegBelow;
}

bool IsBurningHit(const AnimationInfo& state) {
    return state.IsName("BeHit.OnFire1") || state.IsName("BeHit.OnFire2") || state.IsName("BeHit.OnFire3");
}

/// The manager that calls this is out of office afterwards.
void HandOverToCrawler(RovivuStateManager& manager) {
    // A dying zombie keeps its manager and its ChangingState lock, so that the death is not cut
    // short by a handover.
    if (manager.IsLock(AnimLock::BeingDead)) return;
    manager.UnLock(AnimLock::ChangingState);
    manager.ChangeStateManager<RovivuCrawlStateManager>();
    RovivuBase& zombie = *manager.rovivu;
    zombie.SlowDown();
    // The shield bearer comes through here too, and a crawler carries no shield. The local handle
    // keeps hold of the equipment while the shield is removed.
    if (const Handle<RovivuEquipment> worn = zombie.rovivuEquipment; worn && worn->hasShield) {
        worn->Remove(zombie.LastShotPlayer, EquipType::Shield);
    }
}

StateNames CommonEntrances() {
    return {"Appear.",
            {"CreepOut", "ClimbUp", "FallDown", "JumpLeft", "JumpRight", "JumpWindow1", "JumpWindow2",
             "JumpWindow3", "JumpWindow4", "JumpTube", "JumpContainer", "JumpLancan"}};
}

/// What the walker and the athlete have in common.
StateFamily UprightFamily(StateManagerID id, AnimGlobalState dataSet) {
    // `appeared` has two names more than `appear`: after these jumps the lock of the appearance is
    // freed, though the entrance itself is not recorded. A family that wants one recorded adds it
    // to `appear`, as the walker does with JumpAnyHeight. The deaths are spelled out rather than
    // built by ByCause because head and upper body have three numbered variants each and no plain
    // name.
    return {.id = id,
            .dataSet = dataSet,
            .idle = {"Normal.Idle"},
            .move = StateNames("Move.Move", {"Walk1", "Walk2", "Walk3", "WalkFast1", "WalkFast2", "WalkFast3",
                                             "Run1", "Run2", "Run3"}),
            .attack = StateNames("Attack.", {"LeftHandDown", "LeftHandUp", "RightHandDown", "RightHandUp",
                                             "Head", "RightHandStick"}),
            .throwing = {"Normal.Throw", "Normal.ThrowLoop"},
            .buff = {"Normal.Buff"},
            .hit = StateNames::ByCause("BeHit.", {"OnFire1", "OnFire2", "OnFire3", "Electric", "Throw"}),
            .death = StateNames(
                "Dead.", {"Head1",         "Head2",        "Head3",        "BodyUpper1",    "BodyUpper2",
                          "BodyUpper3",    "BodyBelow",    "LeftArmUpper", "LeftArmBelow",  "RightArmUpper",
                          "RightArmBelow", "LeftLegUpper", "LeftLegBelow", "RightLegUpper", "RightLegBelow",
                          "Fire",          "Ice",          "Lightning",    "OnFire1",       "OnFire2",
                          "OnFire3",       "SpecState",    "Explosion"}),
            .appear = CommonEntrances(),
            .appeared = CommonEntrances() + StateNames{"Appear.JumpAnyHeight", "Appear.JumpUp"},
            .obstacleJump = StateNames("Move.", {"StepUpFenceAndJump", "JumpNow", "StepUp"}),
            .others = {{"Normal.LieDown", RovivuState::LieDown},
                       {"Normal.JumpBegin", RovivuState::Jump},
                       {"Normal.JumpEnd", RovivuState::Idle},
                       {"Normal.ClimbDown", RovivuState::ClimbDown},
                       {"Normal.ClimbUp", RovivuState::ClimbUp},
                       {"Normal.BeforeCrawl", RovivuState::ChangeState}},
            .waitsForAppearance = true};
}

}  // namespace

// --- All who walk upright ---------------------------------------------------------------------------------

void UprightStateManager::InitCurrentLayer() {
    // The burning flag starts afresh, but deadType is written as it stands, so a variant chosen
    // earlier is carried over into the variables.
    BeHitByFire = false;
    Write("DeadType", deadType);
    RovivuStateManager::InitCurrentLayer();
}

void UprightStateManager::SetMoveType() {
    // Without an animManager even moveType stays as it was, so the field does not run ahead of the
    // variable.
    if (!animManager) return;
    moveType = AnyVariantOf(AnimMoveType::MoveRunAttack, 2);
    Write("MoveType", moveType);
}

void UprightStateManager::LieDown() {
    // A call repeated while the same request is pending does nothing, so callers may ask again and
    // again.
    if (nextState != RovivuState::LieDown) Request(RovivuState::LieDown);
}

void UprightStateManager::StandUp() {
    if (nextState != RovivuState::StandUp) Request(RovivuState::StandUp);
}

// Headgear has no deaths of its own in the family, so it counts as the head. The scientist
// overrides this to die by the head whatever was hit.
RovivuPart UprightStateManager::PartToDieBy(RovivuPart hit) const {
    return hit == RovivuPart::Pumpkin || hit == RovivuPart::Hat ? RovivuPart::Head : hit;
}

void UprightStateManager::Dead(RovivuPart beDeadPart, AnimSkill beHitSkill, AnimStrength beHitStrength) {
    // This test comes before the one for BeingDead, so a zombie under way takes this path even if
    // it is already dying. Part and skill are dropped here and no variant is chosen; just the
    // strength is passed on.
    if (IsLock(kUnderWay)) {
        deadType = AnimDeadType::None;
        return RequestDeathUnderWay(beHitStrength);
    }
    if (IsLock(AnimLock::BeingDead)) return;
    // A hit that names no cause counts as one on the upper body, and the result still goes through
    // PartToDieBy, which may change it again.
    const RovivuPart part =
        PartToDieBy(NamesCause(beDeadPart, beHitSkill) ? beDeadPart : RovivuPart::BodyUpper);
    // Head and upper body draw one of three variants; other parts reset deadType, so no earlier
    // choice lingers. A hit on the hat, for example, becomes Head and draws from the three values
    // starting at DeadHeadType1, while LeftLegUpper gives None.
    deadType = part == RovivuPart::Head        ? AnyVariantOf(AnimDeadType::DeadHeadType1)
               : part == RovivuPart::BodyUpper ? AnyVariantOf(AnimDeadType::DeadBodyUpperType1)
                                               : AnimDeadType::None;
    RequestDeath(part, beHitSkill, beHitStrength);
}

void UprightStateManager::OnIdle(const AnimationInfo& previous) {
    RovivuStateManager::OnIdle(previous);
    // Idle clears the flag just when it follows a burning hit; after other states it is left
    // alone.
    if (IsBurningHit(previous)) BeHitByFire = false;
}

void UprightStateManager::OnHit() {
    // Set anew by each hit, so an ordinary hit during a burning one ends the flag: BeHit.OnFire2
    // raises it, BeHit.Head lowers it.
    BeHitByFire = IsBurningHit(currentAnimationInfo);
    RovivuStateManager::OnHit();
}

void UprightStateManager::OnDeath() {
    // The variant is used up by now. Field and variable are cleared together, or the old choice
    // would still stand in the variables.
    deadType = AnimDeadType::None;
    Write("DeadType", deadType);
    RovivuStateManager::OnDeath();
}

// --- Those who can lose a leg -----------------------------------------------------------------------------

void MaimableStateManager::BeHit(RovivuPart beHitPart, AnimSkill beHitSkill, bool isExplode) {
    if (IsOneLegPart(beHitPart) && isExplode) {
        // OnStateChanged names Crawl as the current manager as early as Normal.BeforeCrawl, while
        // this object is still in charge. Together with the kUnderWay lock that marks a handover
        // in progress, in which a second leg must not request the change again.
        const bool isHandingOver = currentStateManager == StateManagerID::Crawl && IsLock(kUnderWay);
        // Returning here also means that a refused leg explosion plays no ordinary hit. Without
        // isExplode the same leg goes to the branch below and is a plain hit.
        if (IsLock(AnimLock::ChangingState | AnimLock::BeingDead) || isHandingOver) return;
        RequestChange(StateManagerID::Crawl);
    } else if (NamesCause(beHitPart, beHitSkill) && !IsLock(kUnmoved)) {
        StateBehit(beHitPart, beHitSkill);
    }
}

void MaimableStateManager::OnStateChanged(const AnimationInfo& previous, const AnimationInfo& current) {
    RovivuStateManager::OnStateChanged(previous, current);
    // The change to a crawler takes two steps: Normal.BeforeCrawl records the new manager and
    // clears the NextState request, and Normal.CrawlIdle does the handover. The base class has
    // seen the state by then, which matters because this manager is no longer in office after the
    // handover.
    if (current.IsName("Appear.ClimbUp")) {
        appearType = AnimAppearType::ClimbUp;
        Write("AppearType", appearType);
    } else if (current.IsName("Normal.Waiting")) {
        UnLock(AnimLock::Disappear);
    } else if (current.IsName("Normal.BeforeCrawl")) {
        currentStateManager = StateManagerID::Crawl;
        nextStateManager = StateManagerID::None;
        Write("NextState", nextStateManager);
    } else if (current.IsName("Normal.CrawlIdle")) {
        HandOverToCrawler(*this);
    }
}

void MaimableStateManager::OnIdle(const AnimationInfo& previous) {
    UprightStateManager::OnIdle(previous);
    if (previous.IsName("Move")) UnLock(AnimLock::BeHitting);
    // Climbing up and jumping end in idle, so their locks are released here, according to the
    // state just left. Normal.Waiting releases Disappear as well, in OnStateChanged.
    if (previous.IsName("Normal.ClimbUp")) UnLock(AnimLock::Disappear);
    if (previous.IsName("Normal.JumpEnd")) UnLock(AnimLock::Jumping);
}

// --- The walker -------------------------------------------------------------------------------------------

const StateFamily& RovivuWalkStateManager::Family() const {
    // Built on the first call and shared by all walkers, so nothing that depends on a single
    // zombie may go in; DataSet covers the differences between models.
    static const StateFamily kFamily = [] {
        StateFamily family = UprightFamily(StateManagerID::Normal, AnimGlobalState::Walk);
        family.appear = family.appear + StateNames{"Appear.JumpAnyHeight"};
        family.losesParasite = true;
        return family;
    }();
    return kFamily;
}

// Picks the tables by model, while Family() stays the same for all of them. The states in these
// tables therefore have to bear the walker's names to be recognised.
AnimGlobalState RovivuWalkStateManager::DataSet() const {
    switch (rovivu->GetRovivuType()) {
        case RovivuModel::NormalMale:
            return AnimGlobalState::Male;
        case RovivuModel::NormalFemale:
            return AnimGlobalState::Female;
        case RovivuModel::Hazmat:
            return AnimGlobalState::Hazmat;
        case RovivuModel::HazmatBurn:
            return AnimGlobalState::HazmatBurn;
        case RovivuModel::Spitter:
            return AnimGlobalState::Spitter;
        default:
            return AnimGlobalState::Walk;
    }
}

AnimAttackType RovivuWalkStateManager::ChooseAttack(const RovivuBase& zombie) {
    return zombie.AttackByArms();
}

void RovivuWalkStateManager::SetMoveSpeed(float speed) {
    if (!animManager) return;
    const RovivuPart lost = rovivu->misspart;
    // A zombie missing part of a leg or of its trunk keeps the gait it has; just its speed
    // changes. Otherwise 1.5, say, draws one of the three fast walks.
    if (!IsOneLegPart(lost) && lost != RovivuPart::BodyUpper && lost != RovivuPart::BodyBelow) {
        moveType = AnyVariantOf(GaitFor(speed));
        Write("MoveType", moveType);
    }
    // The gait above is chosen from the speed asked for, but the variable gets the clamped one.
    Write("Speed", rovivu->ClampSpeed(speed));
    Idle();
}

void RovivuWalkStateManager::StateBehit(RovivuPart part, AnimSkill skill) {
    if (!rovivu->IgnoresHits()) RequestHit(part, skill);
}

// --- The athlete ------------------------------------------------------------------------------------------

const StateFamily& RovivuAthleteStateManager::Family() const {
    static const StateFamily kFamily = [] {
        StateFamily family = UprightFamily(StateManagerID::Athlete, AnimGlobalState::Athlete);
        family.move = family.move + StateNames{"Move.MoveRushAttack"};
        family.attack = family.attack + StateNames{"Attack.RushAttack"};
        return family;
    }();
    return kFamily;
}

AnimAttackType RovivuAthleteStateManager::ChooseAttack(const RovivuBase& zombie) {
    return zombie.rushAttack ? AnimAttackType::RushAttack : zombie.AttackByArms();
}

void RovivuAthleteStateManager::SetMoveSpeed(float speed) {
    constexpr float kRushFactor = 4;
    if (!animManager) return;
    moveType = rovivu->rushAttack ? AnimMoveType::MoveRushAttack : AnyVariantOf(GaitFor(speed));
    // A rush multiplies the zombie's own speed but not the variable: for 1.5 the zombie moves at 6
    // while "Speed" is still written as 1.5.
    rovivu->moveSpeed = rovivu->rushAttack ? kRushFactor * speed : speed;
    Write("Speed", speed);
    Write("MoveType", moveType);
    Idle();
}

void RovivuAthleteStateManager::StateBehit(RovivuPart part, AnimSkill skill) {
    if (rovivu->rushAttack && skill != AnimSkill::Lightning) return;
    // The rush must end before SetMoveSpeed, which would otherwise choose the rush gait again and
    // multiply the speed. SetMoveSpeed also asks for idle, so the hit is requested after it. A hit
    // outside a rush likewise restores the original speed.
    rovivu->rushAttack = false;
    SetMoveSpeed(rovivu->originalSpeed);
    RequestHit(part, skill);
}

// --- The scientist ----------------------------------------------------------------------------------------

const StateFamily& RovivuScientistStateManager::Family() const {
    // Each gait has a single variant here, which is why SetMoveSpeed uses GaitFor without drawing
    // one. There are no throwing states, as Throw is passed on to Attack.
    static const StateFamily kFamily = {
        .id = StateManagerID::Scientist,
        .dataSet = AnimGlobalState::Scientist,
        .idle = {"Normal.Idle"},
        .move = {"Move.MoveWalk1", "Move.MoveWalkFast1", "Move.MoveRun1"},
        .attack = {"Attack", "Attack2"},
        .hit = StateNames("BeHit.", {"Head", "Body", "LeftArm", "RightArm", "LeftLeg", "RightLeg", "Fire",
                                     "Ice", "Lightning", "OnFire1", "Electric"}),
        .death = {"Dead", "Dead.SpecState"},
        .appear = CommonEntrances() + StateNames{"Appear.JumpUp"},
        .appeared = CommonEntrances() + StateNames{"Appear.JumpUp"},
        .obstacleJump = StateNames("Move.", {"StepUpFenceAndJump", "JumpNow", "StepUp"}),
        .others = {{"Normal.LieDown", RovivuState::LieDown}},
        .waitsForAppearance = true,
        .losesParasite = true};
    return kFamily;
}

AnimAttackType RovivuScientistStateManager::ChooseAttack(const RovivuBase& /*zombie*/) {
    return gameRandom().unitBelowOne() < 0.5f ? AnimAttackType::Throw_Poison : AnimAttackType::Gun2;
}

void RovivuScientistStateManager::SetMoveSpeed(float speed) {
    if (!animManager) return;
    moveType = GaitFor(speed);
    Write("Speed", speed);
    Write("MoveType", moveType);
}

void RovivuScientistStateManager::OnHit() {
    // The zombie's own reaction runs before the common handling, here and in OnDeath.
    rovivu->OnHitAnimation();
    UprightStateManager::OnHit();
}

void RovivuScientistStateManager::OnDeath() {
    rovivu->OnDeathAnimation();
    UprightStateManager::OnDeath();
}

// --- The shield bearer ------------------------------------------------------------------------------------

const StateFamily& RovivuShieldStateManager::Family() const {
    static const StateFamily kFamily = {
        .id = StateManagerID::BringShield,
        .dataSet = AnimGlobalState::BringShield,
        .idle = {"BringShield.Idle"},
        .move = {"BringShield.Move"},
        .attack = {"BringShield.Attack"},
        .hit = StateNames::ByCause("BeHitBS.", {"OnFire1", "OnFire2", "OnFire3", "Shield", "Electric"}),
        .death = StateNames::ByCause("DeadBS.", {"OnFire1", "OnFire2", "OnFire3"}),
        .others = {{"BringShield.BeforeCrawl", RovivuState::ChangeState}}};
    return kFamily;
}

void RovivuShieldStateManager::BeHit(RovivuPart beHitPart, AnimSkill beHitSkill, bool isExplode) {
    const bool onShield = beHitPart == RovivuPart::Shield;
    // An explosion on the shield leaves a plain walker, one on a leg a crawler. If a lock forbids
    // the change, a leg still gets an ordinary hit from the base class, whereas the shield absorbs
    // its hit without any reaction, as it does without an explosion.
    if (isExplode && (onShield || IsOneLegPart(beHitPart)) && !IsLock(kUnderWay | AnimLock::BeingDead)) {
        RequestChange(onShield ? StateManagerID::Normal : StateManagerID::Crawl);
    } else if (!onShield) {
        RovivuStateManager::BeHit(beHitPart, beHitSkill, isExplode);
    }
}

void RovivuShieldStateManager::OnStateChanged(const AnimationInfo& previous, const AnimationInfo& current) {
    const StateFamily& names = Family();
    // The pairs hold references into the static family, so the name lists are not copied at each
    // change of state.
    const std::pair<const StateNames&, ShieldAnimation> shieldClips[] = {
        {names.idle, ShieldAnimation::AnimIdle},
        {names.move, ShieldAnimation::AnimMove},
        {names.attack, ShieldAnimation::AnimAttack},
        {names.hit, ShieldAnimation::AnimBehit},
        {names.death, ShieldAnimation::AnimDead}};
    for (const auto& [states, clip] : shieldClips) {
        // The shield gets the speed of the body's state, which keeps the two clips in step.
        if (states.Has(current)) rovivu->PlayShieldAnimation(clip, current.speed);
    }
    RovivuStateManager::OnStateChanged(previous, current);

    const bool walksOn = current.IsName("BringShield.NormalIde");
    // Either way out of the shield states has begun, so the request is cleared from the variable
    // as well as from the field.
    if (walksOn || current.IsName("BringShield.BeforeCrawl")) {
        nextStateManager = StateManagerID::None;
        Write("NextState", nextStateManager);
    }
    // As in HandOverToCrawler, a dying zombie is not handed on, and the lock is freed before the
    // managers change.
    if (walksOn && !IsLock(AnimLock::BeingDead)) {
        UnLock(AnimLock::ChangingState);
        ChangeStateManager<RovivuWalkStateManager>();
    }
    if (current.IsName("BringShield.CrawlIde")) HandOverToCrawler(*this);
}

// --- The crawler ------------------------------------------------------------------------------------------

const StateFamily& RovivuCrawlStateManager::Family() const {
    static const StateFamily kFamily = {
        .id = StateManagerID::Crawl,
        .dataSet = AnimGlobalState::Crawl,
        .idle = {"Crawl.Idle"},
        .move = {"Crawl.Move"},
        .attack = {"CrawlAttack.LeftHand", "CrawlAttack.RightHand"},
        .hit = StateNames::ByCause("BeHitCrawl.", {"OnFire1", "OnFire2", "OnFire3"}),
        .death = StateNames::ByCause("DeadCrawl.", {"OnFire1", "OnFire2", "OnFire3"}),
        .obstacleJump = StateNames("Crawl.", {"StepUpFenceAndJump", "JumpNow", "StepUp"})};
    return kFamily;
}

/// To its tables, "down" is the left hand and "up" the right one.
AnimAttackType RovivuCrawlStateManager::ChooseAttack(const RovivuBase& zombie) {
    // The left arm is tested first, so with both arms gone the answer is still LeftHandUp, the
    // right hand. With both arms left, one of two values is drawn, which needs LeftHandUp to come
    // directly after LeftHandDown in the enum.
    if (zombie.curLArmHP <= 0) return AnimAttackType::LeftHandUp;
    return zombie.curRArmHP <= 0 ? AnimAttackType::LeftHandDown
                                 : AnyVariantOf(AnimAttackType::LeftHandDown, 2);
}

}  // namespace QProject
