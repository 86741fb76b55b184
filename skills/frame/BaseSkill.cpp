#include "skills/frame/BaseSkill.h"

#include "battle/hud/MainUIEvent.h"
#include "battle/hud/feedback/ShotPopup.h"
#include "battle/player/PlayerController.h"
#include "battle/weapons/GunController.h"
#include "engine/drawing/ParticleSystem.h"
#include "engine/object/Describe.h"
#include "skills/SkillManager.h"

namespace QProject {

ePopup BaseSkill::PopupType() const {
    using Type = QProject::DamageType;
    const Type type = DamageType();
    if (type < Type::MeteorRain || type == Type::SpaceControl) return ePopup::None;
    // Both lists have the skills in the same order; only one has `Block` among them.
    return ePopup(int(ePopup::MeteorRain) + int(type) - int(Type::MeteorRain) - (type > Type::Block));
}

void BaseSkill::Init(const Handle<PlayerController>& owner, double dmg) {
    constexpr float kNameHeight = 300;
    if (owner && owner->IsRelatingToMain()) {
        if (PopupType() != ePopup::None)
            ShotPopup::CreateParticleForSkill(PopupType(), nameParticlePrefab, kNameHeight);
        if (const Handle<MainUIEvent> hud = MainUIEvent::instance())
            hud->ShotPopupByDamageType(DamageType(), PopupType());
    }
    Begin(owner, dmg);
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
