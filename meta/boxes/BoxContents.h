#pragma once

#include "core/Game.h"
#include "engine/object/Component.h"
#include "engine/ui/Label.h"
#include "meta/gifts/BoxItemData.h"
#include "meta/gifts/ItemCardInfo.h"

namespace QProject {

/// What a box holds at some level: the number of its cards, its experience, and the cards that are certain.
class BoxContents : public Component {
public:
    // Set in the template.
    Handle<Label> txtTotalCard;
    Handle<Label> txtEXP;  ///< may be left out
    Handle<SceneObject> groupGuarantee;
    List<Handle<ItemCardInfo>> lst_ItemCardInfo;  ///< one for each rarity

    void Show(const BoxItemData& box, int level);
};

}  // namespace QProject
