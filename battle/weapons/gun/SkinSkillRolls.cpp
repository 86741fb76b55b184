#include "battle/weapons/GunController.h"

#include "battle/weapons/special/GunBase.h"
#include "engine/base/Log.h"
#include "skills/frame/SkinSkill.h"

namespace QProject {

void GunController::CheckSpecialSkill(const Handle<RovivuBase>& /*zom*/, double /*hitDamage*/) {
    UNBUILT("GunController.CheckSpecialSkill");
}

void GunController::CheckIfSpecialSkill(const Handle<RovivuBase>& /*zom*/, double /*hitDamage*/) {
    UNBUILT("GunController.CheckIfSpecialSkill");
}

void GunController::CheckIfLightOrFlameDamage(const Handle<RovivuBase>& /*zom*/, double /*hitDamage*/) {
    UNBUILT("GunController.CheckIfLightOrFlameDamage");
}

bool GunController::HasSkinSkill(DamageType skill) {
    const SkinSkill* known = SkinSkill::Of(skill);
    return known && known->roll(*this, skill);
}

bool GunController::ActiveSNSkill() {
    UNBUILT("GunController.ActiveSNSkill");
    return {};
}

void GunController::CheckAvailableSkills() {
    UNBUILT("GunController.CheckAvailableSkills");
}

void GunController::BulletHitRovivu() {
    UNBUILT("GunController.BulletHitRovivu");
}

void GunController::FireDoneEnd() {
    UNBUILT("GunController.FireDoneEnd");
}

void GunController::UpdateCyberTime() {
    UNBUILT("GunController.UpdateCyberTime");
}

void GunController::UpdateGunHowlEffect() {
    UNBUILT("GunController.UpdateGunHowlEffect");
}

bool GunController::IsHowl() const {
    UNBUILT("GunController.IsHowl");
    return {};
}

void GunController::GunHowl() {
    UNBUILT("GunController.GunHowl");
}

void GunController::GunUnHowl() {
    UNBUILT("GunController.GunUnHowl");
}

void GunController::PlayGunHowlEffect() {
    UNBUILT("GunController.PlayGunHowlEffect");
}

void GunController::SetBulletTrailColor(const std::string& /*color*/, bool /*isDefault*/) {
    UNBUILT("GunController.SetBulletTrailColor");
}

void GunController::DoFxOnRovivu(const Vector3& position) {
    if (CurrentGun) CurrentGun->DoFxBehitOnRovivu(position);
}

void GunController::CreateElectricEffect_Tesla(const Handle<RovivuBase>& /*zombie*/) {
    UNBUILT("GunController.CreateElectricEffect_Tesla");
}

}  // namespace QProject
