#pragma once

#include <string>

#include "battle/weapons/ammunition/HandleKey.h"
#include "core/Game.h"
#include "engine/object/Component.h"
#include "engine/routine/Routine.h"

namespace engine {
class Label;
}  // namespace engine

namespace QProject {

struct ItemConfig;
struct WeaponSkinRecord;

/// Lets a developer go through all guns and their skins in the middle of a battle.
class GunHUD : public Component {
public:
    // Authored; its buttons call the operations below.
    Handle<Label> _gunName, _skinName;
    Handle<SceneObject> _loading;  ///< while files are on their way

    void Show() { object().setActive(true); }
    void Hide() { object().setActive(false); }
    void NextGun() { StepGun(1); }
    void BackGun() { StepGun(-1); }
    void NextSkin() { StepSkin(1); }
    void BackSkin() { StepSkin(-1); }
    void OnGunChange();  ///< shows the first gun as it is now

    void enabled() override { OnGunChange(); }

private:
    static constexpr int kSameSkin = -1;

    void StepGun(int step);
    void StepSkin(int step);
    void ForceEquip(const ItemConfig& gun, int skin);
    Routine LoadGun(List<std::string> bundles);

    int _curGunIndex = 0, _curSkinIndex = 0;         ///< in the table of guns; in the list below
    List<Shared<WeaponSkinRecord>> _listSkinRecord;  ///< of that gun, the plain one first
};

}  // namespace QProject
