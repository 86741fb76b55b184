#pragma once

#include "core/assets/ObjectToPool.h"
#include "engine/tween/Sequence.h"

namespace engine {
class Button;
class Image;
class Label;
}  // namespace engine

namespace QProject {

class NotificationDot;
struct ItemConfig;
enum class WeaponShopUIAction : std::int32_t;

/// A gun in the list of the weapon shop. A click on it raises `WeaponClick` with its index.
class WeaponItemCtrl : public ObjectToPool {
public:
    void Init(const Shared<ItemConfig>& gun, int index);
    void Refresh(int selectedIndex);  ///< after a selection, and when anything about the guns has changed
    void PlayAppearAnim(float delay);
    void PlayParticleUpgrade(WeaponShopUIAction action);  ///< a level or a rank was bought
    void StopParticleUpgrade();
    const Shared<ItemConfig>& GunRecord() const { return _gunrecord; }

    // Set in the template.
    Handle<SceneObject> _content;  ///< slides in
    Handle<engine::Label> _gunName, _levelUpText;
    Handle<engine::Image> _gunPic;
    Handle<SceneObject> _lock, _owned, _equipped, _new, _selected;
    Handle<engine::Button> _itemBtn;
    Handle<NotificationDot> notiDot, blueNoti, adsNoti;
    Handle<engine::Image> _upgradeFlash;

    void created() override;

private:
    void OnClick();
    void UpdateLook();
    void SetUpDots();

    int _index = 0;
    Shared<ItemConfig> _gunrecord;
    Sequence _sequenceVFX;
};

}  // namespace QProject
