#pragma once

// The panels of PopupItemInfo.

#include <string>

#include "core/Game.h"
#include "engine/object/Component.h"

namespace engine {
class AtlasImage;
class Button;
class Label;
class SpriteAtlas;
}  // namespace engine

namespace QProject {

class ISkinRecord;
class QImage;
class SkillSetButton;
struct HandSkinRecord;
struct ItemConfig;

/// Base of those that show a gun in a skin.
class GunInSkin : public Component {
public:
    // Set in the template.
    Handle<Label> Title;
    Handle<QImage> GunPic, GunPicEffect;

    Shared<QProject::ItemConfig> ItemConfig;
    Shared<ISkinRecord> SkinRecord;  ///< none for the plain gun
    int SkinIndex = 0;

protected:
    void ShowGun(const Shared<QProject::ItemConfig>& gun, const Shared<ISkinRecord>& skin);
};

/// What a skin gives. The player can wear it, or go to where it is to be had.
class ItemSkinDetail : public GunInSkin {
public:
    Handle<Label> Hint, Detail;
    Handle<Button> BtnUse, BtnGo;
    Handle<SkillSetButton> BtnSkillSet;  ///< may be missing

    void SetData(const Shared<QProject::ItemConfig>& gun, const Shared<ISkinRecord>& skin, bool viewOnly);
    void BtnCloseClick() { object().setActive(false); }
    void BtnUseClick();
    void BtnGoClick();
};

/// A gun on loan.
class PopupGunToken : public GunInSkin {
public:
    enum Status { IsNew, HasSkin };

    Handle<Label> Hint1, Hint2;

    void SetData(const Shared<QProject::ItemConfig>& gun, const Shared<ISkinRecord>& skin, int status);
};

/// A skin in few words.
class SkinDetailMini : public Component {
public:
    Handle<Label> Title, Detail;
    Handle<QImage> GunPic;
    Handle<SceneObject> waiting, downloadfailded;

    void SetData(const Shared<ISkinRecord>& skin, bool viewOnly);
};

/// What a glove gives.
class ItemGloveDetail : public Component {
public:
    Handle<Label> glovename, Detail, Hint;
    Handle<SceneObject> lbWarning, goWaiting;
    Handle<QImage> pic;
    Handle<SkillSetButton> BtnSkillSet;  ///< may be missing

    void SetData(const HandSkinRecord& glove);
    void Hide() { object().setActive(false); }
};

/// What a box is.
class BoxInfoDetail : public Component {
public:
    Handle<Label> lbname, lbdes;
    Handle<AtlasImage> icon;

    void ShowBoxInfo(const std::string& name, const std::string& description,
                     const Handle<SpriteAtlas>& atlas, const std::string& spriteName);
    void Hide() { object().setActive(false); }
};

/// The skins of a collection, as the template has them.
class SkinListDetail : public Component {
public:
    Handle<Label> lbTitle, Hint;
    Handle<SceneObject> gunGrid;
};

}  // namespace QProject
