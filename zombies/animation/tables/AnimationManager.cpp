/*
 * Runs one state machine per zombie over tables shared by its whole set. Reset binds the tables,
 * adds their clips to the zombie's clip player and enters the default state; InitAppearState,
 * called from outside or by Update, then starts the first clip. After that Update advances the
 * state's time and, when a variable or the time asks for it, takes at most one transition:
 * SwitchState changes the ids and reports, StartClip plays the clip, ApplySpeeds sets its speed.
 * Deactive empties the three table views, after which Update does nothing and animData, stateData
 * and transData throw.
 */
#include "zombies/animation/tables/AnimationManager.h"

#include <algorithm>

#include "battle/player/CameraAnim.h"
#include "battle/player/PlayerController.h"
#include "core/CDebug.h"
#include "core/TimeScaleManager.h"
#include "core/system/QSystem.h"
#include "core/system/SystemState.h"
#include "engine/animation/ClipPlayer.h"
#include "engine/base/Random.h"
#include "engine/object/SceneObject.h"
#include "zombies/RovivuBase.h"
#include "zombies/animation/tables/AnimationLoader.h"
#include "zombies/equipment/RovivuEquipment.h"

namespace QProject {

namespace {

constexpr float kClipEnding = 0.2f;   // the last seconds of a clip, in which its state may be left
constexpr float kFlinchShare = 0.2f;  // of a hit's clip, after which the next hit shows
constexpr int kBossLandingState = 33;

bool IsRaidBossBattle() {
    return QSystem::instance()->missiontype() == MissionType::RaidBoss;
}

/// The sets whose zombies come through windows, over walls and out of the ground.
bool EntersLikeWalker(AnimGlobalState kind) {
    using enum AnimGlobalState;
    // A set that is neither here nor in EntersByJump has one entrance only, the fall in a raid
    // boss battle, and its first clip fades in instead of starting at once.
    constexpr AnimGlobalState kSets[] = {Walk, Dog,    Scientist, Venom,     Female,
                                         Male, Hazmat, Spitter,   HazmatBurn};
    return std::ranges::find(kSets, kind) != std::end(kSets);
}

bool EntersByJump(AnimGlobalState kind) {
    return kind == AnimGlobalState::Butcher || kind == AnimGlobalState::Chief ||
           kind == AnimGlobalState::Queen;
}

AnimationStateType WalkersEntrance(AnimAppearType type) {
    using enum AnimationStateType;
    switch (type) {
        case AnimAppearType::ClimbUp:
            return AppearClimbUp;
        case AnimAppearType::CreepOut:
            return AppearCreepOut;
        case AnimAppearType::FallDown:
            return AppearFallDown;
        case AnimAppearType::JumpLeft:
            return AppearJumpLeft;
        case AnimAppearType::JumpRight:
            return AppearJumpRight;
        case AnimAppearType::Jump_Window1:
            return AppearJumpWindow1;
        case AnimAppearType::Jump_Window2:
            return AppearJumpWindow2;
        case AnimAppearType::Jump_Window3:
            return AppearJumpWindow3;
        case AnimAppearType::Jump_Window4:
            return AppearJumpWindow4;
        case AnimAppearType::Jump_Tube:
            return AppearJumpTube;
        case AnimAppearType::Jump_Container:
            return AppearJumpContainer;
        case AnimAppearType::Jump_Lancan:
            return AppearJumpLancan;
        case AnimAppearType::JumpUp:
            return AppearJumpUp;
        default:
            return None;
    }
}

}  // namespace

// --- Its life ---------------------------------------------------------------------------------------------

AnimationManager::AnimationManager(AnimGlobalState kind, const Handle<SceneObject>& object)
    : globalSate(kind) {
    const Shared<AnimationVarsLoader> initial = AnimationLoader::OfSystem().Variables();
    // Only the values are taken over from the shared loader; the state ids and times of animVars
    // are set by Reset.
    static_cast<AnimationValues&>(animVars) = *initial;
    Reset(kind, object);
}

void AnimationManager::Reset(AnimGlobalState kind, const Handle<SceneObject>& object) {
    const AnimationMap clips(kind);
    // The set may have been unloaded and read again since the last life.
    const bool hasOtherClips = !animMap || animMap->loaded != clips.loaded || owner != object;
    // animMap still has the old names and animation the old player, so the removal has to come
    // before both are replaced.
    if (hasOtherClips) RemoveClips();
    globalSate = kind;
    owner = object;
    animMap = clips;
    animStates.emplace(clips);
    animTrans.emplace(kind);
    // Clears ids and times only; the variables keep the values they had.
    animVars.Reset();
    // Needs the views of states and transitions in place: it reads the state's length and fills
    // the list of its transitions.
    SetCurStateID(animStates->loaded->defaultState);
    curMoveSpeed = GetFloat("Speed");
    curAnimSpeed = 1;

    animation = owner->getOrAdd<ClipPlayer>();
    animation->playsOnEnable = false;
    animation->wrap = WrapMode::Default;
    if (hasOtherClips) {
        AddClipEvents();
        AddClips();
    }
    ApplySpeeds();
    animation->play("Idle", ClipPlayer::Others::All);
    isNeedUpdateAnimation = true;
}

/// The clips are shared, so only the first machine of a set adds something.
void AnimationManager::AddClipEvents() {
    using enum AnimationStateType;
    for (const AnimationStateData& state : stateData()) {
        AnimationMapData& anim = animData()[state.animID];
        if (!anim.clip) continue;
        const float length = anim.clip->length();
        const auto add = [&](float time, const char* operation, Value argument = {}) {
            anim.clip->addEvent(time, operation, std::move(argument));
            ++anim.eventCount;
        };
        const char* const strike = state.type == Attack   ? "AttackDone"
                                   : state.type == Throw  ? "ThrowDone"
                                   : state.type == PowHit ? "PowHitDone"
                                                          : nullptr;
        // The shares are parts of the clip's length: 0.25 and 0.5 on a 2 s clip give strikes at
        // 0.5 s and 1 s. The count is then 2, so the next machine adds none.
        if (strike && anim.eventCount < state.eventInfos.size()) {
            for (const float share : state.eventInfos) add(share * length, strike);
        }
        // From here on, a clip that already has events, from another state or an earlier machine,
        // gets no more.
        if (anim.eventCount > 0) continue;
        if (state.type == BeHit) add(kFlinchShare * length, "UnlockBeHit");
        if (state.type == Dead) add(0, "DeadDone", length);
        // On a 1.5 s clip this fires at 1.3 s, with the full 1.5 s as its argument.
        if (state.type == ChangeState) add(length - kClipEnding, "ChangeStateDone", length);
    }
}

void AnimationManager::AddClips() {
    for (const AnimationMapData& anim : animData()) {
        if (const Handle<ClipState> clip = animation->add(anim.clip)) {
            clip->layer = anim.layer;
            clip->setWrap(WrapMode::Once);
        } else {
            log::error("NULL " + anim.name, owner.get());
        }
    }
}

void AnimationManager::RemoveClips() {
    // On the first Reset neither exists yet, and after Deactive the map is gone.
    if (!animation || !animMap) return;
    animation->stop();
    for (const AnimationMapData& anim : animData()) animation->remove(anim.name);
}

void AnimationManager::Deactive() {
    // Comes first because it needs the clip names from animMap.
    RemoveClips();
    animMap.reset();
    animStates.reset();
    animTrans.reset();
    animVars.Reset();
}

// --- The first state --------------------------------------------------------------------------------------

/// -1 when the set has none for it.
int AnimationManager::AppearState(AnimAppearType type) const {
    AnimationStateType wanted = AnimationStateType::None;
    if (EntersLikeWalker(globalSate)) {
        wanted = WalkersEntrance(type);
    } else if (EntersByJump(globalSate)) {
        if (type == AnimAppearType::Jump) wanted = AnimationStateType::Jump;
        if (type == AnimAppearType::Angry && globalSate == AnimGlobalState::Butcher) {
            wanted = AnimationStateType::Angry;
        }
    } else if (type == AnimAppearType::FallDown && IsRaidBossBattle()) {
        wanted = AnimationStateType::AppearFallDown;
    }
    return animStates->GetStateType(wanted);
}

bool AnimationManager::InitAppearState(AnimAppearType type) {
    constexpr float kFade = 0.1f;
    constexpr float kRaidIdleTime = 6, kRaidFallTime = 2.7f;  // seconds that count as played
    if (curAnimID() < 0) return false;
    // The ragdoll entrance starts no clip here and leaves isSetDefaultState alone; while that is
    // false, the next Update starts the standing clip.
    if (type == AnimAppearType::FallDown_Ragdoll && EntersLikeWalker(globalSate)) {
        CDebug::Log("Appear ragdoll!!");
        return true;
    }
    const bool picksEntrance = EntersLikeWalker(globalSate) || EntersByJump(globalSate);
    const int entrance = AppearState(type);
    // Taken before SetCurStateID, after which curAnimID would name the entrance.
    const Handle<ClipState> standing = ClipOf(curAnimID());
    if (entrance >= 0) {
        SetCurStateID(entrance);
        if (!picksEntrance && standing) standing->setTime(kRaidIdleTime);
        // Must follow SetCurStateID, which sets the time to 0.
        if (!picksEntrance) curDeltaTime() = kRaidFallTime;
    } else {
        // It stands there all the same: a zombie that never starts would hold the battle.
        if (EntersByJump(globalSate) || (picksEntrance && type != AnimAppearType::None)) {
            // Walkers may come without an entrance by passing None; for jumpers None is logged as
            // well.
            log::error("Appear type not supported!!!", owner.get());
        }
        // The random point keeps zombies of one set from moving in step, and Loop replaces the
        // Once from AddClips, with which the clip would end.
        if (standing) standing->setTime(gameRandom().range(0.0f, standing->length()));
        if (standing) standing->setWrap(WrapMode::Loop);
    }
    const std::string& name = animData()[curAnimID()].name;
    if (picksEntrance) {
        animation->play(name, ClipPlayer::Others::All);
    } else {
        animation->crossFade(name, kFade, ClipPlayer::Others::All);
    }
    isSetDefaultState = true;
    return entrance >= 0;
}

// --- From state to state ----------------------------------------------------------------------------------

void AnimationManager::Update() {
    if (!animTrans) return;
    if (!isSetDefaultState) {
        InitAppearState(AnimAppearType::None);
        return;
    }
    AdvanceTime();
    // Raised by a variable, by Reset or by AdvanceTime near the end of the state; without it this
    // frame tests nothing.
    if (!isNeedUpdateAnimation) return;
    if (const float speed = GetFloat("Speed"); speed != curMoveSpeed) {
        curMoveSpeed = speed;
        ApplySpeeds();
    }
    if (const int id = animTrans->TransEligibleOfCurState(curStateID(), &animVars); id >= 0) {
        const auto alive = weak_from_this().lock();  // its holders may let go of it during the change
        // A handler may reset or deactivate the machine, which drops its own share of the table,
        // yet the transition is still read after the change.
        const Shared<AnimationTransitionsLoader> table = animTrans->loaded;
        SwitchState(table->transData[id].destStateID);
        // Also leaves when a handler has deactivated the machine, since AnimOf then gives -1.
        // StartClip relies on this check, as it indexes stateData with the current state.
        if (curAnimID() < 0) return;
        StartClip(table->transData[id]);
        ApplySpeeds();
    }
    isNeedUpdateAnimation = false;
}

void AnimationManager::AdvanceTime() {
    // The time stops once the state is played out. For a state of 2 s and no fade, steps below 1.8
    // s only count; each step from there until 2 s is reached asks for a test, and after that only
    // a variable does.
    if (curDeltaTime() >= curStateTime() - animTrans->CurFadeLength()) return;
    curDeltaTime() += TimeScaleManager::ScaleDeltaTime() * curAnimSpeed;
    if (curDeltaTime() < curStateTime() - kClipEnding) return;
    isNeedUpdateAnimation = true;
    if (globalSate != AnimGlobalState::Boss || curStateID() != kBossLandingState || !IsRaidBossBattle())
        return;
    const Handle<PlayerController> player = QSystem::instance()->state.player;
    if (player && player->cameraAnim)
        player->cameraAnim->PlayCamAnim(CameraAnim::PosCamAnim::GrenadesExplosion);
}

void AnimationManager::SetCurStateID(int stateID) {
    animVars.prevStateID = std::exchange(animVars.curStateID, stateID);
    animVars.curDeltaTime = 0;
    animVars.curStateTime = GetStateTime(stateID);
    animTrans.value().UpdateCurTransition(stateID);
}

// Both descriptions are made after the ids have changed, so that prevStateID is the state just
// left, and before the report, in which a handler may replace the machine. No clip is started
// here; Update does that afterwards.
void AnimationManager::SwitchState(int stateID) {
    SetCurStateID(stateID);
    Describe(prevStateID(), left_);
    Describe(curStateID(), entered_);
    OnStateChanged.raise(left_, entered_);
}

/// The new clip plays on layer 1. A looping one that it follows goes on below it, so that the body never
/// stands stiff between two clips.
void AnimationManager::StartClip(const AnimationTransitionData& transition) {
    const Handle<ClipState> previous = ClipOf(prevAnimID()), current = ClipOf(curAnimID());
    // If a state follows itself, both handles are the same clip, and this order leaves it on layer
    // 1.
    if (previous) previous->layer = 0;
    if (current) current->layer = 1;
    if (previous) previous->setWrap(WrapMode::Default);
    if (stateData()[curStateID()].type == AnimationStateType::Dead) {
        // A dying zombie gets no clip below: everything stops before the new one starts.
        animation->stop();
    } else if (previous && previous->wrap() == WrapMode::Loop) {
        animation->play(previous->name());
    }
    if (!current) return;
    if (animData()[curAnimID()].wrapMode == WrapMode::Loop) current->setWrap(WrapMode::Loop);
    switch (transition.playMode) {
        case AnimPlayMode::CrossFade:
            return CrossFadeQueued(current->name(), transition.fadeLength);
        case AnimPlayMode::Blend:
            return animation->blend(current->name(), 1, transition.fadeLength);
        case AnimPlayMode::Play:
            return Play(current->name(), transition.fadeLength);
    }
}

List<int> AnimationManager::curListTransID() {
    // After Deactive the id is -1, so this returns before value() could throw.
    if (curStateID() < 0) return {};
    animTrans.value().UpdateCurTransition(curStateID());
    return animTrans->curListTransID;
}

void AnimationManager::Describe(int stateID, AnimationInfo& info) const {
    const Handle<ClipState> clip = ClipOf(AnimOf(stateID));
    // A state without a clip is reported with an empty name, and stateData is not indexed for it.
    info.stateName = AnimOf(stateID) < 0 ? std::string_view() : std::string_view(stateData()[stateID].name);
    info.speed = clip ? clip->speed : curAnimSpeed;
}

// --- Speeds and variables ---------------------------------------------------------------------------------

/// Moves keep step with the ground; that holds for their queued runs too.
void AnimationManager::ApplySpeeds() {
    // All clips get the common speed first, then the moves override it. With curAnimSpeed 1,
    // curMoveSpeed 1.5 and a move whose own speed is 1.2, the clip runs at 1.25.
    animation->forEachState([this](ClipState& clip) { clip.speed = curAnimSpeed; });
    for (const int id : animStates->loaded->stateMoveType) {
        const AnimationStateData& move = stateData()[id];
        const std::string& name = animData()[move.animID].name;
        if (!animation->state(name)) log::error("NULL " + name, owner.get());
        animation->forEachState([&](ClipState& clip) {
            if (clip.name() == name) clip.speed = curAnimSpeed * curMoveSpeed / move.speed;
        });
    }
}

void AnimationManager::SetAnimationSpeed(float speed) {
    curAnimSpeed = speed;
    // ApplySpeeds would throw on a deactivated machine; the speed is still stored and passed on to
    // the shield.
    if (animStates) ApplySpeeds();
    const Handle<RovivuBase> zombie = owner->component<RovivuBase>();
    const Handle<RovivuEquipment> worn = zombie ? zombie->rovivuEquipment : nullptr;
    if (!worn || !worn->hasShield || !worn->ShieldEquip) return;
    if (const Handle<ClipPlayer> shield = worn->ShieldEquip->object().component<ClipPlayer>()) {
        shield->forEachState([speed](ClipState& clip) { clip.speed = speed; });
    }
}

// Raises the flag even when the value is unchanged; several settings before one Update are tested
// together.
void AnimationManager::SetBool(std::string_view name, bool value) {
    animVars.SetBool(name, value);
    isNeedUpdateAnimation = true;
}

void AnimationManager::SetInteger(std::string_view name, int value) {
    animVars.SetInteger(name, value);
    isNeedUpdateAnimation = true;
}

void AnimationManager::SetFloat(std::string_view name, float value) {
    animVars.SetFloat(name, value);
    isNeedUpdateAnimation = true;
}

// --- The clip player --------------------------------------------------------------------------------------

Handle<ClipState> AnimationManager::ClipOf(int animID) const {
    // The test for a negative id comes first, as animData throws once the machine is deactivated.
    return animID >= 0 && animID < animData().size() ? animation->state(animData()[animID].name) : nullptr;
}

Handle<ClipState> AnimationManager::GetCurrentAnimationState() const {
    Handle<ClipState> heaviest;
    animation->forEachState([&](ClipState& clip) {
        // At equal weights the first one visited stays; the result is null when no clip is
        // enabled.
        if (clip.enabled && (!heaviest || clip.weight > heaviest->weight)) heaviest = clip;
    });
    return heaviest;
}

void AnimationManager::Blend(std::string_view name, float /*fadeLength*/) {
    animation->blend(name);
}

void AnimationManager::CrossFade(std::string_view name, float fadeLength) {
    animation->crossFade(name, fadeLength);
}

void AnimationManager::CrossFadeQueued(std::string_view name, float fadeLength) {
    animation->crossFadeQueued(name, fadeLength, ClipPlayer::Queue::Now);
}

void AnimationManager::Play(std::string_view name, float /*fadeLength*/) {
    animation->play(name, ClipPlayer::Others::All);
}

// A cross-fade of no length that starts now, so it cuts straight to the clip.
void AnimationManager::PlayQueued(std::string_view name, float /*fadeLength*/) {
    CrossFadeQueued(name, 0);
}

}  // namespace QProject
