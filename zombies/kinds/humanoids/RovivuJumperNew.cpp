/*
 * Moves a zombie by leaps alone, along places numbered in the scene. SetAction reads two lists,
 * StartAction resets the counters and chooses the first leap, and the animator's states then aim,
 * take off and land. CheckJumpOrAttack works through the first list, then alternates between a
 * leap at the player and one back to rest. MyStateRef holds the choice until JumpEnd clears it,
 * and attacking tells whether the next leap goes back. Init empties both lists, so SetAction has
 * to come after it.
 */
#include "zombies/kinds/humanoids/RovivuJumperNew.h"

#include "battle/gameplay/Happening.h"
#include "battle/player/CameraAnim.h"
#include "battle/player/PlayerController.h"
#include "battle/scene/markers/JumperManager.h"
#include "core/definitions/EffectID.h"
#include "core/definitions/QAnimParam.h"
#include "core/system/QSystem.h"
#include "core/system/SystemState.h"
#include "data/weapons/GunSystem.h"
#include "engine/animation/Animator.h"
#include "engine/base/Text.h"
#include "engine/navigation/Navigation.h"
#include "engine/object/Describe.h"
#include "zombies/kinds/humanoids/JumperJump.h"
#include "zombies/normal/RotateToTarget.h"

namespace QProject {

namespace {

/// The numbers in a list such as "3|5" that are places of the scene.
List<int> JumperPlacesIn(std::string_view text) {
    const Handle<JumperManager> scene = JumperManager::Instance();
    List<int> places;
    for (const std::string& piece : split(text, '|')) {
        const int number = parseOr(piece, 0);
        // Places count from 1, and parseOr gives 0 for text that is no number, so such text is
        // dropped too. In a scene of 4 places, "3|5|x" leaves only 3.
        if (scene && number >= 1 && number <= scene->jumperPos.size()) places.add(number);
    }
    return places;
}

}  // namespace

// --- Life -------------------------------------------------------------------------------------------------

void RovivuJumperNew::created() {
    RovivuNormalNew::created();
    StopLeaping();
}

void RovivuJumperNew::Init(int zombieid, double biasHealth, const Handle<RovivuEgg>& egg, int wave) {
    InitHidden(zombieid, biasHealth, egg, wave);
    ListIndexJump.clear();
    ListIndexAttack.clear();
}

void RovivuJumperNew::SetAction(const std::string& strAction) {
    const List<std::string> lists = split(strAction, ';');
    ListIndexJump = JumperPlacesIn(lists.empty() ? "" : lists[0]);
    ListIndexAttack = JumperPlacesIn(lists.size() < 2 ? "" : lists[1]);
}

bool RovivuJumperNew::StartAction(int zombieId, AppearanceType appType, const Vector3& pos, int spawnPoint,
                                  float rovivuRotate) {
    RovivuNormalNew::StartAction(zombieId, appType, pos, spawnPoint, rovivuRotate);
    MyStateRef = MyState::None;
    // Here -1 stands for no place taken yet, and it has to be set before CheckJumpOrAttack, which
    // steps on from it.
    CurIndexJumpPosition = -1;
    counterIdle = 0;
    attacking = false;
    CheckJumpOrAttack();
    return true;
}

void RovivuJumperNew::Dead(RovivuPart part, AnimSkill skill, AnimStrength strength, Skill_Type skillType) {
    // Stops the leap and gives up its place in the scene first, so that the leap does not carry
    // the body on while it dies.
    StopLeaping();
    RovivuNormalNew::Dead(part, skill, strength, skillType);
}

void RovivuJumperNew::DoDespawn() {
    StopLeaping();
    RovivuNormalNew::DoDespawn();
}

void RovivuJumperNew::StopLeaping() {
    JumperJumpRef->setEnabled(false);
    JumperRotateToTargetRef->setEnabled(false);
    if (const auto scene = JumperManager::Instance()) scene->RemoveJumperPos(this);
}

// --- Where to ---------------------------------------------------------------------------------------------

void RovivuJumperNew::CheckJumpOrAttack() {
    // A leap that has not landed yet stays chosen; only the animator's flag is set again.
    if (MyStateRef == MyState::None) {
        // With two places the index goes from -1 to 0 to 1, and as 1 is not below 1, the third
        // choice is an attack. An empty first list leads to an attack at once.
        if (CurIndexJumpPosition < ListIndexJump.size() - 1) {
            MyStateRef = MyState::Jump;
            DesJump = TakePlace(ListIndexJump[++CurIndexJumpPosition]);
        } else if (attacking) {
            MyStateRef = MyState::JumpBack;
            DesJump = ListIndexAttack.empty()
                          ? rovivuStartPos
                          : TakePlace(JumperManager::Instance()->GetRandomJumperPos(ListIndexAttack));
            attacking = false;
        } else {
            MyStateRef = MyState::Attack;
            SetDesJumpAttack();
        }
    }
    animator->setBool(MyStateRef == MyState::Attack ? QAnimParam::Attack : QAnimParam::Jump, true);
}

Vector3 RovivuJumperNew::TakePlace(int number) {
    Happening::Tell(HappeningKind::Script, "leap");
    return JumperManager::Instance()->GetJumperPosWithIndex(this, number)->object().position();
}

Vector3 RovivuJumperNew::GetDesJumpAttack() {
    constexpr float kGroundWithin = 2;
    const Vector3 target = GetTargetPosition();
    // Steps back from the target by AlphaAttackRange; if navigation finds no ground within 2 of
    // that point, the point itself is used.
    const Vector3 landing = target - GetHorizontalDir(target) * AlphaAttackRange;
    return navigation().nearestPoint(landing, kGroundWithin).value_or(landing);
}

// --- The leap ---------------------------------------------------------------------------------------------

void RovivuJumperNew::CalculateJumpTo() {
    timeJump = JumperJumpRef->Init(angle, object().position(), DesJump);
}

void RovivuJumperNew::CalculateAttack() {
    attacking = true;
    CalculateJumpTo();
}

void RovivuJumperNew::RotateToTarget(const Vector3& des, float timeRotate) {
    JumperRotateToTargetRef->Play(des, timeRotate);
}

void RovivuJumperNew::Jump(float timeAnimFly) {
    // Stretches the clip's flight over the real one: 0.5 seconds of clip for a leap of 2 seconds
    // play at 0.25. timeJump comes from CalculateJumpTo, which has to run first.
    clipSpeed = timeJump > 0 ? timeAnimFly / timeJump : 1;
    JumperJumpRef->Play(this);
    EnableShadow(false);
}

void RovivuJumperNew::JumpEnd() {
    clipSpeed = 1;
    EnableShadow(true);
    const bool isElite = ROVIVU_TYPE() == RovivuModel::JumperElite;
    PlaySound3D(isElite ? EffectID::JumperLandElite : EffectID::JumperLand, RandomPitch(-1, 3));
    MyStateRef = MyState::None;
}

// --- Blows ------------------------------------------------------------------------------------------------

void RovivuJumperNew::AttackDone() {
    const Handle<PlayerController> player = QSystem::instance()->state.player;
    if (player && player->cameraAnim) player->cameraAnim->PlayCamAnim(CameraAnim::PosCamAnim::DrillHit);
    RovivuNormalNew::AttackDone();
}

void RovivuJumperNew::CheckStateManagerBehit(const List<RovivuPart>& /*beHitPart*/) {
    _beHitPart.clear();
    if (!attacking) return;
    // Losses add up since the last reset. With a fire power of 200 and PercentTriggerBehit 0.5,
    // losing 99 does nothing, while losing 100 sets IsBehit and starts the count afresh.
    if (cacheCurHPTriggerBehit - curTotalHP() < GunSystem::Instance()->GetFirePowerUI() * PercentTriggerBehit)
        return;
    animator->setBool(QAnimParam::IsBehit, true);
    ResetHPTriggerBehit();
}

DESCRIBE(RovivuJumperNew, RovivuNormalNew) {
    FIELDS(JumperJumpRef, JumperRotateToTargetRef, timeIdle, angle, PercentTriggerBehit, AlphaAttackRange);
}

}  // namespace QProject
