#pragma once

#include <string>

#include "core/assets/ObjectToPool.h"

namespace engine {
class Button;
class Image;
class Label;
}  // namespace engine

namespace QProject {

class NotificationDot;
struct ItemConfig;
struct WeaponSkinRecord;

/// A skin in the list of a gun's skins; the first cell is the gun's own look. Pictures that must be fetched
/// first are only sent for when the cell stays between the two markers at the ends of the list, so that a
/// quick swipe starts no downloads.
class GunSkinItemCtrl : public ObjectToPool {
public:
    using Marker = Handle<SceneObject>;

    /// False, and the cell is hidden, for a skin that can't be had yet.
    bool Init(const Shared<WeaponSkinRecord>& skin, int index, const Marker& left, const Marker& right);
    void Init(const Shared<ItemConfig>& gun, int index, const Marker& left, const Marker& right);
    void Refresh(int selectedIndex);
    bool IsActive() const;  ///< it is shown, and the player has the skin or a part of it

    int _index = 0;   ///< its place in the list
    int _skinId = 0;  ///< 0: the plain gun

    // Set in the template.
    Handle<engine::Label> _skinName;
    Handle<engine::Image> _skinPic;
    Handle<SceneObject> _lock, _owned, _equipped, _selected;
    Handle<engine::Button> _itemBtn;
    Handle<NotificationDot> notiDot, blueNoti, adsNoti;

    void created() override;
    void late() override;

private:
    void Fill(const std::string& gun, int skin, int name, int index, const Marker& left, const Marker& right);
    void OnClick();
    void LoadImg();
    void UpdateStatus();
    void UpdateDots();
    bool IsOnScreen() const;

    std::string _gunPicName, _gunSkinPicName;
    int _nameId = 0;  ///< text number
    bool _isLoadImage = false;
    float _timeOnScreen = 0;  ///< seconds
    Marker _left, _right;
};

}  // namespace QProject
