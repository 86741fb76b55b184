/*
 * Keeps a table from damage type to skin skill, filled by the constructors of static objects, and
 * gives a started skill access to its player's gun. `RollTimed` decides whether a skill comes,
 * using a timer stored on the gun.
 */
#include "skills/frame/SkinSkill.h"

#include <array>

#include "battle/hud/MainUIEvent.h"
#include "battle/hud/feedback/ePopup.h"
#include "battle/player/PlayerController.h"
#include "battle/weapons/GunController.h"
#include "core/util/QUtil.h"
#include "skills/frame/SkillTools.h"

namespace QProject {

namespace {

/// Filled before the program begins, and the same in every session.
const SkinSkill*& Registered(DamageType kind) {
    // Entries begin as null, which is what `Of` returns for a kind without a skill. A kind outside
    // the table makes `at` throw.
    static std::array<const SkinSkill*, std::size_t(DamageType::Count)> skills{};
    return skills.at(std::size_t(kind));
}

}  // namespace

GunController& SkinTrigger::gun() const {
    return *player->gun;
}

const SkinSkills& SkinTrigger::skin() const {
    return gun().skin;
}

Handle<SceneObject> SkinTrigger::Spawn(const std::string& bundle, const std::string& name,
                                       const Vector3& place) const {
    return gun().PoolSpawn(LoadSkillObject(bundle, name), place);
}

void SkinTrigger::ShowPopup(DamageType skill) const {
    const Handle<MainUIEvent> hud = MainUIEvent::instance();
    if (hud && player->IsRelatingToMain()) hud->ShotPopupByDamageType(skill, ePopup::None);
}

SkinSkill::SkinSkill(DamageType kind, Roll roll, Start start) : roll(std::move(roll)), start(start) {
    // The table keeps the bare address, so a skill has to live as long as anyone may look it up.
    Registered(kind) = this;
}

const SkinSkill* SkinSkill::Of(DamageType kind) {
    return Registered(kind);
}

bool SkinSkill::RollTimed(GunController& gun, DamageType timer, float rate, float delayMin) {
    // The roll works on a local copy of the time. It is stored only after success, so a failed
    // roll leaves the gun's timer as it was.
    float next = gun.skillTimers.get(timer);
    if (!QUtil::HasSkill(rate, delayMin, next)) return false;
    gun.skillTimers.set(timer, next);
    return true;
}

// The header only declares `GunController`, so the template `Timed` can't read its members and
// goes through this.
const SkinSkills& SkinSkill::SkinOf(const GunController& gun) {
    return gun.skin;
}

}  // namespace QProject
