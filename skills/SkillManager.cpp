/*
 * Turns the hits of one player's gun into weapon skills. When a gun is ready, InitStat reads its
 * skin's rates, delays and templates into stats; each hit event then tries those skills against
 * chance and delay, and whatever starts is kept in initSkills until the battle ends. Prism and
 * BrutalBeast stand apart: they have their own numbers and timers and start through InitByManager.
 * The static part keeps, for the session, which gun skins and gloves belong to which skill set,
 * and derives the user's level from the skins owned.
 */
#include "skills/SkillManager.h"

#include "battle/BattleEvent.h"
#include "battle/gameplay/Happening.h"
#include "battle/hud/MainUIEvent.h"
#include "battle/hud/feedback/ePopup.h"
#include "battle/player/PlayerController.h"
#include "battle/weapons/GunController.h"
#include "battle/weapons/GunEvents.h"
#include "config/ConfigManager.h"
#include "config/weapons/ConfigSpecialBullet.h"
#include "config/weapons/UpgradeWeaponRecord.h"
#include "core/TimeScaleManager.h"
#include "core/definitions/GameState.h"
#include "core/system/QSystem.h"
#include "core/util/QUtil.h"
#include "data/weapons/OwnedSkins.h"
#include "engine/base/Format.h"
#include "engine/base/Random.h"
#include "engine/navigation/Navigation.h"
#include "engine/physics/Physics.h"
#include "engine/session/Session.h"
#include "skills/frame/BaseSkill.h"
#include "skills/frame/SkillTools.h"
#include "zombies/RovivuBase.h"
#include "zombies/RovivuBehitEvent.h"

namespace QProject {

namespace {

constexpr int kFirstOtherValue = 3;  // after chance, damage and delay
constexpr float kCertain = 100;

bool IsPlainGunHit(DamageType type) {
    using enum DamageType;
    return type == Normal || type == Critical || type == Headshot || type == CritHeadshot;
}

bool IsAmmoDebuffHit(DamageType type) {
    // Relies on the ammunition debuffs standing next to each other in the enum, from incendiary to
    // electric.
    return type >= DamageType::AmmoIncendiaryDebuff && type <= DamageType::AmmoElectricDebuff;
}

/// The harm that special ammunition leaves starts these too.
bool IsActiveByAmmoSpecials(DamageType skill) {
    using enum DamageType;
    return skill == TempestWrath || skill == ExplosiveTouch || skill == AncientCurses;
}

}  // namespace

// --- Its life ---------------------------------------------------------------------------------------------

void SkillManager::Init(const Handle<PlayerController>& owner) {
    // Drops earlier subscriptions first, so a second Init does not handle each event twice.
    Clear();
    player = owner;
    gun = owner->gun;
    isListening = true;
    QSystem::Events().AddEventHandler<&SkillManager::OnGunInitComplete>(this);
    QSystem::Events().AddEventHandler<&SkillManager::OnZbBehit>(this);
    QSystem::Events().AddEventHandler<&SkillManager::OnBattleEvent>(this);
}

void SkillManager::Clear() {
    // The flag falls before the other tests, so a repeated Clear does nothing. At shutdown the
    // session or the system may already be gone, and then there is nothing to unsubscribe from.
    if (!std::exchange(isListening, false) || !Session::exists() || !QSystem::instance()) return;
    QSystem::Events().RemoveEventHandler<&SkillManager::OnGunInitComplete>(this);
    QSystem::Events().RemoveEventHandler<&SkillManager::OnZbBehit>(this);
    QSystem::Events().RemoveEventHandler<&SkillManager::OnBattleEvent>(this);
}

// Reads the gun from the player again, since it may have been changed. Without a config the former
// stats stay.
void SkillManager::OnGunInitComplete(const OnGunInitCompleteEvent&) {
    gun = player ? player->gun : nullptr;
    if (gun && gun->gunConfig) InitStat(gun->skinIndex);
}

void SkillManager::OnBattleEvent(const BattleEvent& evt) {
    if (evt.BattleStateEvt != BattleEvent::BattleState::End) return;
    // Hits are ignored from here on, until InitStat lowers the flag for a newly prepared gun.
    isBattleOver = true;
    // The list is emptied before the first Despawn, so a skill that reaches back into the manager
    // finds nothing left to run.
    for (const Handle<BaseSkill>& skill : std::exchange(initSkills, {})) {
        if (skill) skill->Despawn();
    }
}

// True when an active skill answers true for the death. It walks a copy, so a skill may change
// initSkills meanwhile.
bool SkillManager::OnPlayerDead() {
    return List(initSkills).findIndex([](const Handle<BaseSkill>& skill) {
        return skill && skill->IsActive && skill->OnPlayerDead();
    }) >= 0;
}

// Finished skills stay in the list, so being listed is not enough: IsActive decides.
Handle<BaseSkill> SkillManager::Running(DamageType type) const {
    for (const Handle<BaseSkill>& skill : initSkills) {
        if (skill && skill->IsActive && skill->DamageType() == type) return skill;
    }
    return nullptr;
}

// --- The skin's numbers -----------------------------------------------------------------------------------

void SkillManager::InitStat(int gunSkinIndex) {
    const SkinSkills& skin = gun->skin;
    PrismXDamageRate = skin.PrismXDamageRate;
    PrismDelayAppear = skin.PrismDelayAppear;
    PrismExistDur = skin.PrismExistDur;
    PrismMaxTargetCount = skin.PrismMaxTargetCount;
    BrutalBeastXDamageRate = skin.BrutalBeastXDamageRate;
    BrutalBeastXDamageRate_Second = skin.BrutalBeastXDamageRate_Second;
    BrutalBeastStunDuration = skin.BrutalBeastStunDuration;
    BrutalBeastDelayMin = skin.BrutalBeastDelayMin;

    isBattleOver = false;
    // Only the stats are rebuilt. skillTimerCounts is kept, so changing guns does not wipe out a
    // running delay.
    stats.clear();
    const UpgradeWeaponRecord& record = *gun->gunConfig;
    const bool isTrial = QSystem::instance()->missiontype() == MissionType::TrialSkin;
    for (const auto& [name, skill] : skillNames) {
        Stat stat{record.GetRate(skill, gunSkinIndex, name),
                  record.GetDmgRate(skill, gunSkinIndex, name),
                  record.GetDelayMin(skill, gunSkinIndex, name),
                  {},
                  nullptr};
        // A skill without a chance gets no entry. The getters then give 0 and HasSkill gives
        // false.
        if (stat.rate <= 0) continue;
        LoadOtherValue(skill, stat);
        // The entry is stored even so, and InitSkill tries to load the template again when the
        // skill comes up.
        if (!stat.skillTemplate) log::error(format("The skill {0} has no template \"Skills/{0}\"", name));
        stats.set(skill, stat);
        // A trial counts as owning the whole set, the main player's side gets the number of skins
        // owned, and others get 1.
        skillSetLevel.set(skill, isTrial                      ? GetItemInSkillSet(skill).size()
                                 : player->IsRelatingToMain() ? GetUserSkillLevel(skill)
                                                              : 1);
    }
}

// Tries the plain name first and then the one with "Skill_" before it. Gives null if neither is
// found or the object has no BaseSkill.
Handle<BaseSkill> SkillManager::LoadSkillTemplate(DamageType skill) {
    const std::string name = format("{0}", skill);
    Handle<SceneObject> found = LoadSkillObject(name, name);
    if (!found) found = LoadSkillObject("Skill_" + name, name);
    return found ? found->component<BaseSkill>() : nullptr;
}

/// The template says how many there are.
void SkillManager::LoadOtherValue(DamageType skill, Stat& stat) const {
    // The template must be loaded first because it gives the count; without one there are no other
    // values.
    stat.skillTemplate = LoadSkillTemplate(skill);
    const int count = stat.skillTemplate ? stat.skillTemplate->GetOtherValueCount() : 0;
    if (count > 0)
        stat.otherValues = gun->gunConfig->GetOtherValue(skill, count, gun->skinIndex, format("{0}", skill));
}

float SkillManager::GetRate(DamageType skill) const {
    const Stat* stat = stats.find(skill);
    return stat ? stat->rate : 0;
}

double SkillManager::GetDmgRate(DamageType skill) const {
    const Stat* stat = stats.find(skill);
    return stat ? stat->dmgRate : 0;
}

float SkillManager::GetDelayMin(DamageType skill) const {
    const Stat* stat = stats.find(skill);
    return stat ? stat->delayMin : 0;
}

// Elements are numbered as in the whole record, so element 3 is otherValues[0]. Anything below 3
// or past the end gives 0.
float SkillManager::GetOtherValue(DamageType skill, int element) const {
    const Stat* stat = stats.find(skill);
    const int index = element - kFirstOtherValue;
    return stat && index >= 0 && index < stat->otherValues.size() ? stat->otherValues[index] : 0;
}

// --- From a hit to a skill --------------------------------------------------------------------------------

void SkillManager::OnZbBehit(const RovivuBehitEvent& evt) {
    if (!evt.fromGun || !player || evt.player != player || isBattleOver) return;
    const bool isGunHit = IsPlainGunHit(evt.damageType);
    if (isGunHit) {
        // These two have no chance to roll, but they still need a gun hit to be looked at.
        if (PrismSkill()) InitPrism();
        if (BrutalBeastSkill()) InitBrutalBeast();
        if (!QSystem::instance()->IsGameEnd()) CheckAndInitSkills(evt, false);
    }
    if (isGunHit || IsAmmoDebuffHit(evt.damageType)) CheckAndInitSkills(evt, true);
}

void SkillManager::CheckAndInitSkills(const RovivuBehitEvent& evt, bool ofAmmoList) {
    if (stats.empty()) return;
    // Not its own list, for a skill may change the gun and with it that list.
    for (const auto& [name, skill] : skillNames) {
        // Each pass takes one half of the skills, so a gun hit that runs both still tries a skill
        // once.
        if (IsActiveByAmmoSpecials(skill) == ofAmmoList) InitSkill(skill, evt);
    }
}

// Leaves the delay alone unless the skill is SweetEmbrace and at least five skins of its set are
// owned; then it becomes 25 seconds.
void SkillManager::CheckSkillSetDelay(DamageType skill, float& delay) {
    constexpr int kWholeSet = 5;
    constexpr float kEmbraceOfWholeSet = 25;  // seconds
    if (skill == DamageType::SweetEmbrace && GetUserSkillLevel(skill) >= kWholeSet)
        delay = kEmbraceOfWholeSet;
}

bool SkillManager::HasSkill(DamageType skill) {
    const Stat* stat = stats.find(skill);
    if (!stat) return false;
    // The timer is lent out as a local and written back below, whether or not the skill starts.
    float delay = stat->delayMin, timer = skillTimerCounts.get(skill);
    CheckSkillSetDelay(skill, delay);
    const bool starts = QUtil::HasSkill(stat->rate, delay, timer);
    skillTimerCounts.set(skill, timer);
    return starts;
}

void SkillManager::InitSkill(DamageType skill, const RovivuBehitEvent& evt) {
    if (!HasSkill(skill)) return;
    Stat& stat = *stats.find(skill);
    if (!stat.skillTemplate) LoadOtherValue(skill, stat);
    // CreateSkill may change the gun and so rebuild stats, so the reference to the entry must not
    // be used after it. Null means that nothing started, and Keep ignores it.
    if (stat.skillTemplate) Keep(stat.skillTemplate->CreateSkill(*this, evt));
}

// Lets a skill that could not start try again without waiting. At time 100 with a delay of 8 the
// timer becomes 92, as though the last start were already 8 seconds back.
void SkillManager::FailToInitSkill(DamageType skill) {
    if (const Stat* stat = stats.find(skill))
        skillTimerCounts.set(skill, TimeScaleManager::ScaledTime() - stat->delayMin);
}

void SkillManager::Keep(const Handle<BaseSkill>& skill) {
    if (!skill) return;
    Happening::Tell(HappeningKind::Skill, enumName(skill->DamageType()));
    // A pooled object can come back as the same skill, and listing it twice would despawn it
    // twice.
    if (!initSkills.contains(skill)) initSkills.add(skill);
}

// --- The two that come by the clock -----------------------------------------------------------------------

bool SkillManager::PrismSkill() {
    // The rate is tested first, so a skin without this skill leaves the timer alone. The gap
    // covers both appearing and lasting: 20 and 5 give 25 seconds between two.
    return PrismXDamageRate > 0 && QUtil::HasSkill(kCertain, PrismDelayAppear + PrismExistDur, prismCount);
}

bool SkillManager::BrutalBeastSkill() {
    return BrutalBeastXDamageRate > 0 && QUtil::HasSkill(kCertain, BrutalBeastDelayMin, brutalBeastCount);
}

// Gives nothing when no fitting place is found, and the prism is then left out.
std::optional<Vector3> SkillManager::GetPrismPos() const {
    constexpr float kLooksDown = 35, kGroundWithin = 10;
    constexpr int kNearest = 4, kFarthest = 9;  // metres ahead
    constexpr Vector3 offsetPrism = {0, 0.5f, 0};
    constexpr LayerMask kGround = maskOf({kLayerGround});
    const Handle<RovivuBase> boss = QSystem::instance()->boss();
    if (boss && boss->ROVIVU_TYPE() == RovivuModel::Queen) {
        const Vector3 queen = boss->object().position();
        // One metre from the queen towards the player, and from there down to the ground.
        const Vector3 before = queen + (player->object().position() - queen).normalized();
        if (const auto hit = physics().ray(before, Vector3::down(), kLooksDown, kGround)) return hit->point;
        return {};
    }
    const SceneObject& eye = player->mainCamera->object();
    // below(6) gives 0 to 5, so the distance is a whole number from 4 to 9.
    const float ahead = float(kNearest + gameRandom().below(kFarthest + 1 - kNearest));
    const auto place = navigation().nearestPoint(eye.position() + eye.forward().withY(0).normalized() * ahead,
                                                 kGroundWithin);
    // Ground between the gun and a point half a metre above the place would keep the shots from
    // reaching it.
    if (!place || physics().line(gun->object().position(), *place + offsetPrism, kGround)) return {};
    return place;
}

void SkillManager::InitPrism() {
    const std::optional<Vector3> place = GetPrismPos();
    const Handle<SceneObject> copy =
        place ? gun->PoolSpawn(LoadSkillObject("Prism", "PrismSkill"), *place) : nullptr;
    if (!copy) return;
    copy->setActive(false);  // it shows itself
    copy->setLocalScale(Vector3::one());
    StartOwnSkill(DamageType::Prism, copy);
}

void SkillManager::InitBrutalBeast() {
    constexpr float kBelowEyes = 1.5f;
    const Handle<SceneObject> copy = gun->PoolSpawn(LoadSkillObject("BrutalBeast", "BrutalBeastSkill"),
                                                    player->object().position() - Vector3::up() * kBelowEyes);
    if (!copy) return;
    // Flattened, so that looking up or down does not tilt it.
    copy->setForward(player->mainCamera->object().forward().withY(0));
    StartOwnSkill(DamageType::BrutalBeast, copy);
}

// The copy must carry a BaseSkill. It is listed before it starts, so the battle's end can already
// despawn it.
void SkillManager::StartOwnSkill(DamageType type, const Handle<SceneObject>& copy) {
    const Handle<BaseSkill> skill = copy->component<BaseSkill>();
    Keep(skill);
    skill->InitByManager(*this, player, gun->damage);
    if (const Handle<MainUIEvent> hud = MainUIEvent::instance())
        hud->ShotPopupByDamageType(type, ePopup::None);
}

// --- Sets -------------------------------------------------------------------------------------------------

SkillManager::Sets& SkillManager::sets() {
    return sessionState<Sets>();
}

bool SkillManager::HasSkillSet(DamageType skill) {
    const Shared<ConfigSkillSet> table = Tables().configSkillSet();
    return table && table->Has(format("{0}", skill));
}

void SkillManager::AddGunIntoSet(DamageType skill, const std::string& gunName, int skinId) {
    if (!HasSkillSet(skill)) return;
    // get hands out a copy, so the changed map has to be stored again. A skin entered twice keeps
    // the later skill.
    OrderedMap<int, DamageType> skins = sets().gunSkillSet.get(gunName);
    skins.set(skinId, skill);
    sets().gunSkillSet.set(gunName, skins);
}

void SkillManager::AddGloveIntoSet(DamageType skill, int gloveId) {
    if (HasSkillSet(skill)) sets().gloveSkillSet.set(gloveId, skill);
}

// Normal stands for no set, both for an unknown gun and for an unknown skin; gloves answer
// likewise.
DamageType SkillManager::GetSkillSetOfGun(const std::string& gunName, int skinId) {
    const auto* skins = sets().gunSkillSet.find(gunName);
    return skins ? skins->get(skinId, DamageType::Normal) : DamageType::Normal;
}

DamageType SkillManager::GetSkillSetOfGlove(int gloveId) {
    return sets().gloveSkillSet.get(gloveId, DamageType::Normal);
}

// Lists every gun skin of the set, owned or not, and marks which are owned. Gloves are not
// counted.
List<SkillManager::SkillInfo> SkillManager::GetItemInSkillSet(DamageType skill) {
    List<SkillInfo> items;
    for (const auto& [gunName, skins] : sets().gunSkillSet) {
        for (const auto& [skin, carried] : skins) {
            if (carried == skill)
                items.add(
                    {SkillOrigin::Gun, gunName, skin, QSystem::instance()->skins.HaveSkin(gunName, skin)});
        }
    }
    return items;
}

int SkillManager::GetUserSkillLevel(DamageType skill) {
    int owned = 0;
    for (const SkillInfo& item : GetItemInSkillSet(skill)) owned += item.hasOwned;
    return owned;
}

int SkillManager::GetSkillSet(DamageType skill) {
    constexpr int kSecondRowFrom = 3, kThirdRowFrom = 5;
    const int level = GetUserSkillLevel(skill);
    // Each comparison adds one: levels up to 2 give row 0, 3 and 4 give row 1, and 5 or more give
    // row 2.
    return (level >= kSecondRowFrom) + (level >= kThirdRowFrom);
}

}  // namespace QProject
