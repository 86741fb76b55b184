/*
 * Starts a skill from its template and deals its damage. `CreateSkill` checks the level's row and
 * the hit, finds or spawns the one live copy, and gives it its row, then its player and damage,
 * then the start itself. The template remembers the copy in `_instance`; the rows are read from
 * text when they are first counted.
 */
#include "skills/frame/SpawnedSkill.h"

#include <cmath>
#include <vector>

#include "battle/drones/BaseDrone.h"
#include "battle/weapons/GunController.h"
#include "engine/assets/TextAsset.h"
#include "engine/base/Format.h"
#include "engine/object/Describe.h"
#include "net/bundles/BundleUtil.h"
#include "skills/SkillManager.h"
#include "zombies/RovivuBase.h"
#include "zombies/RovivuBehitEvent.h"

namespace QProject {

Handle<BaseSkill> SpawnedSkill::CreateSkill(SkillManager& skillManager, const RovivuBehitEvent& evt) {
    const int row = SkillManager::GetSkillSet(DamageType());
    // Both checks come before any spawning, so a refused start creates no copy. Rows count from
    // zero: with three rows, row 2 is the last that starts and row 3 is refused.
    if (row >= RowCount() || !CanStart(evt)) return Refuse(skillManager);
    if (!LiveCopy()) _instance = SpawnCopy<SpawnedSkill>(evt.player, {});
    const Handle<SpawnedSkill> copy = _instance;
    copy->object().setActive(true);
    // The row goes in before `Init` and `ActiveSkill`, so both can already read the values of this
    // level.
    HandRow(*copy, row);
    copy->Init(evt.player, evt.damage);
    copy->ActiveSkill(skillManager, evt, row);
    return copy;
}

bool SpawnedSkill::CanStart(const RovivuBehitEvent& evt) {
    return evt.rovivu && evt.damage != 0 && !evt.rovivu->LastDamageDealer.as<BaseDrone>();
}

Handle<SpawnedSkill> SpawnedSkill::LiveCopy() const {
    // The handle may still lead to a copy that has been despawned; the flag tells, and
    // `CreateSkill` then spawns another.
    return _instance && _instance->IsActive ? _instance : nullptr;
}

Handle<SkillObject> SpawnedSkill::SpawnItemObject(const Handle<SceneObject>& base, const Vector3& place) {
    const Handle<SceneObject> item = gunController->PoolSpawn(base, place);
    item->setRotation(Quaternion::identity());
    return item->component<SkillObject>();
}

void SpawnedSkill::CauseDmg(const Handle<RovivuBase>& zombie, double dmg, bool forceDead) {
    BulletDamage hit = SkillHitOn(*zombie, player, dmg, DamageType());
    hit.isForcedDead = forceDead;
    hit.forceBehitAnim = true;
    DealSkillHit(*zombie, hit);
    ThrowIfDead(*zombie);
}

void SpawnedSkill::CauseShare(const Handle<RovivuBase>& zombie, float multiplier) {
    // The fraction is cut, not rounded: damage 150 with multiplier 0.33 gives 49.
    if (IsAlive(zombie)) CauseDmg(zombie, std::trunc(damage * multiplier));
}

std::string SpawnedSkill::RowsText() const {
    const Handle<TextAsset> rows = BundleUtil::LoadSkillSetConfig(format("{0}", DamageType()));
    // Empty text yields no rows, so `CreateSkill` finds its row out of range and refuses.
    return rows ? rows->text() : std::string();
}

std::string SpawnedSkill::Describe(const std::string& text, float skillpercent, const List<double>& values) {
    constexpr double kFinest = 1000;  // 7, and not 7.0000005
    // The percentage is argument {0}, so the described values start at {1}.
    std::vector<FormatArg> arguments = {FormatArg(skillpercent)};
    for (const double value : values) arguments.push_back(FormatArg(std::round(value * kFinest) / kFinest));
    return formatList(text, arguments.data(), arguments.size());
}

DESCRIBE(SpawnedSkill, BaseSkill) {
    FIELDS(shakeCameraData, shakeCameraDataFinal);
}

}  // namespace QProject
