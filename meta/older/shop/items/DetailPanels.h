#pragma once

#include <string>

#include "core/Game.h"
#include "engine/object/Component.h"

namespace engine {
class Image;
class Label;
class SpriteAtlas;
}  // namespace engine

namespace QProject {

class IItemConfig;
class ISkinRecord;
struct HandSkinRecord;

/// What is in a box.
class BoxInfoDetailCtrl : public Component {
public:
    // Set in the template.
    Handle<Label> lbname, lbdes;
    Handle<Image> icon;

    void ShowBoxInfo(const std::string& name, const std::string& description,
                     const Handle<SpriteAtlas>& atlas, const std::string& spriteName);
    void Hide() { object().setActive(false); }
};

/// What a glove does.
class ItemGloveDetailCtrl : public Component {
public:
    // Set in the template.
    Handle<Label> glovename, Detail, Hint;
    Handle<Image> pic;

    void SetData(const HandSkinRecord& glove);
    void Hide() { object().setActive(false); }
};

/// What a gun's skin does. The player can wear it, or go where it is to be had.
class ItemSkinDetailCtrl : public Component {
public:
    // Set in the template.
    Handle<Label> Title, Hint, Detail;
    Handle<Image> GunPic, GunPicEffect;
    Handle<SceneObject> BtnUse, BtnGo;

    /// No skin: the gun itself.
    void SetData(const Shared<IItemConfig>& gun, const Shared<ISkinRecord>& skin, bool isViewOnly = false);

    void BtnCloseClick() { object().setActive(false); }
    void BtnUseClick();
    void BtnGoClick();

private:
    void ShowTexts();
    void ShowPicture();
    void ShowButtons(bool isViewOnly);

    Shared<IItemConfig> ItemConfig;
    Shared<ISkinRecord> SkinRecord;
    int SkinIndex = 0;
};

}  // namespace QProject
