#pragma once

#include "meta/inventory/UIActionEvents.h"
#include "ui/navigation/View.h"

namespace engine {
class Image;
class Label;
}  // namespace engine

namespace QProject {

class DroneItemCtrl;
class GunInfoCtrl;
class ItemStarCtrl;
class ShopButtonCtrl;
class WeaponStatsCtrl;
struct DroneConfig;
struct DroneShopData;
struct UpgradeDroneRecord;

/// Presents the drones, sells them for cash and lets the player choose one to take along. They have no levels
/// of their own: they grow with the guns.
class DroneShopView : public View {
public:
    enum class DroneAttribute : std::int32_t { Dmg, DelayTime, DeployTime };
    enum class ResourceType : std::int32_t { Money, Normal, Special };

    // Set in the template.
    Handle<SceneObject> _droneItemHolder;
    Handle<DroneItemCtrl> _droneItem;
    List<Handle<GunInfoCtrl>> _droneInfos;  ///< each named after the picture of its drone
    Handle<Image> _dronePic;
    Handle<Label> _droneName, _droneDes, _normalToken, _vipToken;
    Handle<ItemStarCtrl> _starHolder;
    Handle<WeaponStatsCtrl> _progressDmg, _progressDelayTime, _progressDeployTime;
    Handle<ShopButtonCtrl> _btnEquip;  ///< buys what the player doesn't have yet

    static void Open();
    void PreRender() override;
    void Dispatch(const DroneShopUIActionEvent& event);

    // What the present and the next level cost; -1 without such a drone.
    static int GetCur(const DroneConfig& drone, ResourceType resource);
    static int GetNext(const DroneConfig& drone, ResourceType resource);

    void created() override;
    void destroyed() override;

private:
    const Shared<DroneConfig>& Selected() const;
    void Refresh();
    void SetupButton();
    void Offer();
    void Buy(const Shared<DroneConfig>& drone);
    void Carry();
    List<int> GetItemStatsData(DroneAttribute attribute) const;
    void AnimSwipeDronePic(int dir);

    Shared<DroneShopData> _data;
    List<Handle<DroneItemCtrl>> _droneItems;
    int _selectedIndex = 0;
    Shared<UpgradeDroneRecord> _currentUpgradeRecord;
    Tween _dronePicSwipeTween;
};

}  // namespace QProject
