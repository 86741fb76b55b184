#pragma once

// The panels of PopupItemInfo.

#include "meta/older/shop/items/DetailPanels.h"

namespace QProject {

class QImage;
class SkillSetButton;
struct ItemConfig;

/// What a skin gives, and the set that it belongs to.
class ItemSkinDetail : public ItemSkinDetailCtrl {
public:
    Handle<SkillSetButton> BtnSkillSet;  ///< may be missing

    void SetData(const Shared<IItemConfig>& gun, const Shared<ISkinRecord>& skin, bool viewOnly);
};

/// A gun on loan.
class PopupGunToken : public Component {
public:
    enum Status { IsNew, HasSkin };

    // Set in the template.
    Handle<Label> Title, Hint1, Hint2;
    Handle<QImage> GunPic, GunPicEffect;

    void SetData(const Shared<ItemConfig>& gun, const Shared<ISkinRecord>& skin, int status);
};

/// A skin in few words.
class SkinDetailMini : public Component {
public:
    Handle<Label> Title, Detail;
    Handle<QImage> GunPic;
    Handle<SceneObject> waiting, downloadfailded;

    void SetData(const Shared<ISkinRecord>& skin, bool viewOnly);
};

/// What a glove gives, and the set that it belongs to.
class ItemGloveDetail : public ItemGloveDetailCtrl {
public:
    Handle<SkillSetButton> BtnSkillSet;  ///< may be missing

    void SetData(const HandSkinRecord& glove);
};

/// What a box is.
class BoxInfoDetail : public BoxInfoDetailCtrl {};

/// The skins of a collection, as the template has them.
class SkinListDetail : public Component {
public:
    Handle<Label> lbTitle, Hint;
    Handle<SceneObject> gunGrid;
};

}  // namespace QProject
