/*
 * Gives skills their common start: Init announces a skill on the screen and then hands over to
 * Begin, while SpawnCopyFor and Refuse serve the two outcomes of CreateSkill.
 */
#include "skills/frame/BaseSkill.h"

#include "battle/hud/MainUIEvent.h"
#include "battle/hud/feedback/ShotPopup.h"
#include "battle/player/PlayerController.h"
#include "battle/weapons/GunController.h"
#include "engine/base/Format.h"
#include "engine/drawing/ParticleSystem.h"
#include "engine/object/Describe.h"
#include "skills/SkillManager.h"

namespace QProject {

ePopup BaseSkill::PopupType() const {
    // Links the two enums by name alone, so an entry renamed in just one of them falls back to
    // None.
    return readEnum(enumName(DamageType()), ePopup::None);
}

// Begin runs for any owner; only the announcement is kept to owners that relate to the main
// player. The HUD is told even when the popup is None.
void BaseSkill::Init(const Handle<PlayerController>& owner, double dmg) {
    constexpr float kNameHeight = 30;  // in the middle of the word
    if (owner && owner->IsRelatingToMain()) {
        if (PopupType() != ePopup::None)
            ShotPopup::CreateParticleForSkill(PopupType(), *owner->gun, nameParticlePrefab, kNameHeight);
        if (const Handle<MainUIEvent> hud = MainUIEvent::instance())
            hud->ShotPopupByDamageType(DamageType(), PopupType());
    }
    Begin(owner, dmg);
}

std::string BaseSkill::GetSkillDescription(const std::string& text, float skillpercent) {
    return format(text, double(skillpercent));
}

Handle<BaseSkill> BaseSkill::Refuse(SkillManager& skillManager) const {
    skillManager.FailToInitSkill(DamageType());
    return nullptr;
}

Handle<BaseSkill> BaseSkill::SpawnCopyFor(const Handle<PlayerController>& owner, const Vector3& place) const {
    return owner->gun->PoolSpawn(object(), place)->component<BaseSkill>();
}

DESCRIBE(BaseSkill, SkillObject) {
    FIELDS(nameParticlePrefab);
}

}  // namespace QProject
