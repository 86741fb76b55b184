#pragma once

#include "core/Game.h"
#include "engine/object/Component.h"
#include "engine/ui/Control.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "meta/boxes/BoxContents.h"
#include "meta/boxes/ItemCardPercent.h"
#include "meta/gifts/BoxItemData.h"

namespace QProject {

class NotificationDot;

/// A box before it is opened: what is in it on one page, the odds on the other, and what it costs.
class BoxInfoPage : public Component {
public:
    // Set in the template.
    List<Handle<SceneObject>> pages, tabMarks;
    Handle<Label> txtName, txtLevel;
    Handle<Image> imgBox, imgBoxEffect;  ///< the second is for the best kind, and has a glow
    Handle<Image> imgGlow;
    Handle<BoxContents> contents;
    List<Handle<ItemCardPercent>> lst_ItemCardPercent;  ///< by rarity
    Handle<Button> btnOpen;
    Handle<Image> imgOpen;
    Handle<SceneObject> groupPrice, groupFree, groupAds;
    Handle<Label> txtPrice, txtFree, txtAds;
    Handle<NotificationDot> notificationDot;

    void Show(const BoxItemData& box);
    void GoToBoxInfoPage1() { TurnTo(0); }
    void GoToBoxInfoPage2() { TurnTo(1); }

    void started() override;

private:
    void ShowCost(const BoxItemData& box);
    void ShowPicture(const BoxItemData& box);
    void TurnTo(int page);
};

}  // namespace QProject
