#pragma once

#include "config/skins/ConfigWeaponSkin.h"
#include "engine/object/Component.h"
#include "engine/tween/Tween.h"

namespace engine {
class Image;
class Label;
}  // namespace engine

namespace QProject {

/// A skin whose pieces are won in challenges. Cells fetch their pictures one after the other.
class GuiChallengeSkinItem : public Component {
public:
    // Set in the template.
    Handle<Image> Skin;
    Handle<SceneObject> Waiting, ErrorObj;  ///< its picture is on its way, or can't come
    Handle<Label> SkinName, SkinMission, SkinInfo;
    Handle<SceneObject> Check;  ///< all pieces are there
    Handle<SceneObject> SelectedBorder, goLocked;
    Handle<Label> lbLockedInfo;  ///< flashes when a locked cell is pressed

    int Index = 0;  ///< its place in the list
    Shared<WeaponSkinRecord> SkinRecord;
    int LevelUnlocked = 0;

    /// True when its picture is there already.
    bool SetData(int index, const Shared<WeaponSkinRecord>& skinRecord, int levelunlock, bool selected,
                 bool unlocked);
    void UpdateInfo(bool selected, bool unlocked);  ///< shows the same skin anew
    void SetIndex(bool selected);
    bool IsOwner() const;
    bool IsDataDownloaded() const { return isdownloaded; }
    int GetGunID() const;  ///< -1 without a skin
    void OnSkinItemClick();

    void frame() override;
    void disabled() override;

private:
    std::string PictureName() const { return SkinKey(SkinRecord->picName, SkinRecord->index); }
    void ShowTexts(bool selected, bool unlocked);
    void ShowMarks(bool isWaiting, bool hasFailed);
    bool TakePicture();
    void AskForPicture();
    void Download();
    void LeaveQueue();

    bool isUnlocked = false;
    bool isdownloaded = false;
    bool requestDownloadSkin = false;  ///< it waits for its turn
    bool onDownloadingSkin = false;
    Tween lockedInfoTween;
};

}  // namespace QProject
