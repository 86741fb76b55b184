#pragma once

#include "core/Game.h"
#include "engine/object/Component.h"

namespace engine {
class Image;
class Label;
}  // namespace engine

namespace QProject {

struct RecommendPackItemRecord;

/// One item on an older card of a pack: its picture, two texts, and what the row adds to them. Where all that
/// stands, and how large, is in the row as well.
class PromoPackItem : public Component {
public:
    // Set in the template.
    Handle<Image> promoItemImg;  ///< its parent gets the scale
    Handle<Label> promoItemLablel1, promoItemLablel2;
    Handle<SceneObject> promoItemFakeAmount;  ///< crossed out
    Handle<Label> promoItemFakeAmount_Label;
    Handle<Image> promoItemFakeAmount_RedLine;
    Handle<Image> exclusiveImg;    ///< a badge
    Handle<SceneObject> extraPic;  ///< marks parts of skins
    Handle<SceneObject> goDes;     ///< an older description, which fades in; never shown
    Handle<Image> bg;

    /// `pack_bg` names the card's background; a word in it chooses the colour behind guns.
    void InitInfo(RecommendPackItemRecord& item, std::string_view pack_bg);
    static int GetGunID(std::string_view name);  ///< -1 when there is none
    float UpdateTweenDelay(float currentDelay, float delayOffset);

    // Longer languages get smaller letters.
    static bool IsScaleFontSize(const RecommendPackItemRecord& item);
    static bool IsScaleFontSize(const RecommendPackItemRecord& item, std::string_view itemName);

private:
    using Item = RecommendPackItemRecord;

    void ShowPicture(const std::string& name);
    void FetchPicture(const std::string& name, float scale);
    void FitPicture(float scale);
    void ShowGun(const Item& item);
    void ShowDrone(const Item& item);
    void ShowOther(const Item& item);
    void SizeLabel(float width, float height);
    void ShowLabel1(const Item& item);
    void ShowLabel2(const Item& item);
    void ShowBadge(const Item& item);
    void ShowBackground(const Item& item, std::string_view pack_bg);
    void ShowFakeAmount(const Item& item);
};

using PromoPackItemCtrl = PromoPackItem;  // on the cards of the bank

}  // namespace QProject
