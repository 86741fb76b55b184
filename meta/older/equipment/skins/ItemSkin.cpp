/*
 * Fills one small look with its name and picture, and shows either the cover of a missing skin or
 * the label of one that can be worn.
 */
#include "meta/older/equipment/skins/ItemSkin.h"

#include "config/skins/ConfigWeaponSkin.h"
#include "config/weapons/IItemConfig.h"
#include "core/util/QUtil.h"
#include "engine/object/Describe.h"
#include "engine/object/SceneObject.h"
#include "engine/ui/Label.h"
#include "meta/older/equipment/skins/SkinImage.h"
#include "meta/weapons/skins/SkinPictures.h"
#include "ui/widgets/QImage.h"

namespace QProject {

void ItemSkin::SetData(const Shared<IItemConfig>& item, const Shared<ISkinRecord>& skin, bool isComplete,
                       bool isWorn) {
    ItemConfig = item;
    SkinRecord = skin;
    // Without a skin record the cell stands for the item's own look, index 0, with the item's
    // name.
    SkinIndex = skin ? skin->Index() : 0;
    Name->setText(QUtil::GetString(skin ? skin->NameID() : item->IdName()));
    ShowSkinImage(Image, PictureOfSkin(item->PicName(), SkinIndex));
    // These three and BtnUse are opposites, so both sides are set each time and a refilled cell
    // keeps nothing from its last look.
    for (const Handle<SceneObject>& part : {Blur, Lock, BtnGet}) part->setActive(!isComplete);
    BtnUse->setActive(isComplete);
    BtnUse->find("Label")->component<Label>()->setText(isWorn ? "IN USE" : "USE");
}

DESCRIBE(ItemSkin, Component) {
    FIELDS(Name, Image, Blur, Lock, BtnUse, BtnGet, button);
}

}  // namespace QProject
