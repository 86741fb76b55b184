/*
 * Builds the zombie's helper objects and answers what others ask about it: whether it is a boss,
 * whether it is dead, what a parasite does to it, which effects work on it and where it may stand
 * near its target. Many answers come from comparing its kind with fixed tables or its mission with
 * a few values. isDead() joins hit points, lost limbs and the state of the object, and gives way
 * to the raid boss and parasite checks. The end of the file lists the members that are described
 * to the engine.
 */
#include "zombies/RovivuBase.h"
#include "zombies/base/Harm.h"
#include "zombies/body/Materials.h"

#include <algorithm>
#include <array>

#include "battle/IEnemyTarget.h"
#include "core/definitions/GameState.h"
#include "core/system/QSystem.h"
#include "engine/base/Random.h"
#include "engine/drawing/MeshRenderer.h"
#include "engine/drawing/Texture.h"
#include "engine/object/Describe.h"
#include "engine/session/Session.h"
#include "zombies/body/Protector.h"
#include "zombies/body/RovivuPartDetectOnHit.h"
#include "zombies/equipment/RovivuEquipment.h"

namespace QProject {

namespace {

using enum RovivuModel;

// BossSurgeon and the two raid boss kinds aren't in this table. MayDieAtOnce() and
// IsRaidbossBossWalk() name them on their own.
constexpr std::array kBosses = {Sailor2022, Rocky2022, Humvee_1, Chief2023, RipperBoss2023, Queen2024};

// A kind that isn't listed doesn't react to flames. This table and the one for roots are
// independent, so a new kind has to be considered for both: Athlete is only in this one, Toad only
// in the other.
constexpr std::array kAffectedByFlame = {Homeless,     CrawlCeiling, HomelessFastAppear,
                                         HomelessJump, Machinist,    NormalFemale,
                                         NormalMale,   Spitter,      Hazmat,
                                         HazmatBurn,   Screamer,     Athlete,
                                         Police,       Crocodile,    Butcher,
                                         Queen,        Queen2024,    GiantSnake,
                                         Sailor,       Sailor2022,   BossSurgeon,
                                         Beggar,       Worker,       Rocky2022,
                                         Humvee_1,     Chief2023,    Nurse,
                                         EliteSpitter, ArmyNew,      SecretaryNew,
                                         Deer,         Leech,        TransitPoliceNew,
                                         Scarab,       Spider,       Brute,
                                         Doctor,       Beetle};

constexpr std::array kAffectedByRoot = {Homeless,      CrawlCeiling,  HomelessFastAppear,
                                        Machinist,     NormalFemale,  NormalMale,
                                        Spitter,       Hazmat,        HazmatBurn,
                                        Screamer,      Police,        Crocodile,
                                        Toad,          Dog,           Deer,
                                        Snail,         Worm,          Rocky,
                                        Chief,         Boomer,        Butcher,
                                        RockyRaidboss, ChiefRaidboss, Scientist,
                                        Sailor,        Sailor2022,    GiantSnake,
                                        Beggar,        Worker,        Rocky2022,
                                        Humvee_1,      Chief2023,     Nurse,
                                        EliteSpitter,  ChefNew,       TransitPoliceNew,
                                        ArmyNew,       SecretaryNew,  Leech,
                                        Scarab,        Spider,        Brute,
                                        Doctor,        Beetle};

bool IsAmong(const auto& kinds, RovivuModel kind) {
    return std::ranges::find(kinds, kind) != kinds.end();
}

constexpr int kLimbsToDie = 3;

// Missing equipment and an empty hat slot both count as no parasite. Whether it has already raised
// its host makes no difference here.
bool WearsParasite(const Handle<RovivuEquipment>& equipment) {
    return equipment && equipment->HatEquip && equipment->HatEquip->equipmentType == EquipmentType::Parasite;
}

}  // namespace

// Holds the helpers in one allocation, so that the class itself needs only a pointer to a type
// that is completed here.
struct RovivuBase::Themes {
    explicit Themes(RovivuBase& zombie) : harm(zombie), materials(zombie) {}

    RovivuHarm harm;
    RovivuMaterials materials;
};

// The helpers get a reference to the zombie before its own members are initialised, so their
// constructors must not read anything from it.
RovivuBase::RovivuBase() : RovivuBase(std::make_unique<Themes>(*this)) {}

// Members are initialised in the order of their declaration, so harm and materials must be
// declared before themes. Once made has been moved from it is null, and made->harm would go
// through that null.
RovivuBase::RovivuBase(std::unique_ptr<Themes> made)
    : harm(made->harm), materials(made->materials), themes(std::move(made)) {}

// Defined here because deleting Themes needs its complete type, which the header doesn't have.
RovivuBase::~RovivuBase() = default;

RovivuBase::Common& RovivuBase::common() {
    return sessionState<Common>();
}

// Also stores the answer through SetIsBossType(), so the call changes the zombie and can't be
// const.
bool RovivuBase::IsBoss() {
    SetIsBossType(IsAmong(kBosses, ROVIVU_TYPE()));
    return IsBossType();
}

bool RovivuBase::MayDieAtOnce() {
    return !IsBoss() && !HasBossBar() && ROVIVU_TYPE() != BossSurgeon;  // he has no bar
}

bool RovivuBase::IsRaidBoss_QV2() {
    return IsBoss() && QSystem::instance()->missiontype() == MissionType::RaidBoss_QV2;
}

bool RovivuBase::IsFarmMode() const {
    return ROVIVU_TYPE() == Humvee_1 && QSystem::instance()->missiontype() == MissionType::FarmMode;
}

bool RovivuBase::IsRaidbossBossWalk() const {
    return ROVIVU_TYPE() == RockyRaidboss || ROVIVU_TYPE() == ChiefRaidboss;
}

bool RovivuBase::isDead() {
    // Asked first, because neither of these counts as dead here, even with no hit points left.
    if (IsRaidBoss_QV2() || IsRovivuActivatedParasite()) return false;
    // An empty head or body is enough, whatever the total says. Limbs count by number: two arms
    // and a leg make three, which is kLimbsToDie.
    return _curTotalHP <= 0 || curHeadHP <= 0 || curBodyHP <= 0 || numOfDeadPart >= kLimbsToDie ||
           !isAlive() || IsDeadExtention() || !object().isActive() || isDespawned;
}

// The parasite must have raised the host and still be alive. Once parasiteAlive is false, isDead()
// goes by the hit points again.
bool RovivuBase::IsRovivuActivatedParasite() const {
    if (!rovivuEquipment || !rovivuEquipment->HatEquip) return false;
    const Equipment& hat = *rovivuEquipment->HatEquip;
    return hat.equipType == EquipmentType::Parasite && hat.parasiteActivated && hat.parasiteAlive;
}

bool RovivuBase::IsRovivuWearingUnActivatedParasite() const {
    return hasDeactivateParasite();
}

/// One that has raised its host counts as no hat, and raises it no second time.
bool RovivuBase::hasDeactivateParasite() const {
    return WearsParasite(rovivuEquipment) && rovivuEquipment->hasHat &&
           !rovivuEquipment->HatEquip->parasiteActivated;
}

bool RovivuBase::hasParasite() const {
    return WearsParasite(rovivuEquipment);
}

int RovivuBase::GetStringNameId(RovivuModel kind) {
    switch (kind) {
        case CrawlCeiling:
            return 1015;
        case Rocky:
            return 1018;
        case Machinist:
            return 1017;
        case Desmodus:
            return 5320;
        case Crocodile:
            return 1020;
        case Police:
            return 5319;
        case Boomer:
            return 172;
        case Toad:
            return 5337;
        case Scientist:
            return 5321;
        case Dog:
        case Deer:
        case Snail:
        case Worm:
            return 1016;
        // Kinds without a case of their own share this id.
        default:
            return 1013;
    }
}

// Picks a random direction around the origin at a fixed part of the attack range: with a range of
// 10 it is 5 in Endless and AR, and 7 in other missions.
Vector3 RovivuBase::GetRandomPos(const Vector3& origin) {
    const MissionType mission = QSystem::instance()->missiontype();
    const bool isClose = mission == MissionType::Endless || mission == MissionType::AR;
    // Without a target there are no limits to read the angle from, so the whole circle is used, as
    // it is for a raid boss.
    const bool isAllAround = mission == MissionType::RaidBoss || !targetPlayer;
    const float angle = isAllAround ? gameRandom().range(-360.0f, 360.0f)
                                    : gameRandom().range(targetPlayer->minimumX(), targetPlayer->maximumX());
    const float way = GetAttackRange() * (isClose ? 0.5f : 0.7f);
    return origin + Quaternion::euler(0, angle, 0) * Vector3::forward() * way;
}

// A dead zombie reports no armor, even if its protector has points left.
double RovivuBase::GetCurArmor() {
    return protector && !isDead() ? protector->curHp : 0;
}

// The mean of the two horizontal scales; height doesn't matter. Scales of 1.2 and 0.8 give 1.
float RovivuBase::GetRadius() const {
    const Vector3 scale = object().worldScale();
    return (scale.x + scale.z) * 0.5f;
}

bool RovivuBase::CanAffect() const {
    return object().isActive();
}

bool RovivuBase::CanEffectByRoot() const {
    return IsAmong(kAffectedByRoot, ROVIVU_TYPE());
}

bool RovivuBase::CanEffectByFlame() const {
    return IsAmong(kAffectedByFlame, ROVIVU_TYPE());
}

DESCRIBE(HittableObject, Component) {}

DESCRIBE(RovivuBase, HittableObject) {
    // These are names of class members, so renaming one in the class means changing it here as
    // well.
    FIELDS(rovivuModel, minAnimSpeed, maxAnimSpeed, headPart, bodyPart, pelvis, SpecialPart, headTop,
           attackAfterAppear, mainMesh, lstMesh, maxMeshRandom, randomMeshIndex, customTextures,
           customNormalMap);
    OPERATIONS(AttackDone, ThrowDone, PowHitDone, UnlockBeHit, DeadDone, ChangeStateDone, ResetAfterPushing,
               RovivuDisappear);
}

}  // namespace QProject
