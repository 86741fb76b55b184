#pragma once

#include <optional>

#include "core/Game.h"
#include "engine/math/Vector3.h"
#include "engine/tween/Tween.h"
#include "ui/navigation/View.h"

namespace engine {
class CanvasGroup;
class SceneObject;
class Toggle;
}  // namespace engine

namespace QProject {

class BackHWMine;
class IconOfferPromotionPacks;
class Pager;
class PromotionPacksContentItem;

/// Offers packs one page at a time. Opened with a product and a place, it shows that pack and shrinks to
/// there; opened without, it shows the pack of its record in UIState, and behind it the others of the same
/// layer.
class PopupPromotionPacks : public View {
public:
    static constexpr std::string_view kShell = "Popup_PromotionPackView";
    static Handle<PopupPromotionPacks> Instance();

    // Set in the template.
    Handle<SceneObject> overlay;
    Handle<engine::CanvasGroup> mainUI, groupPages, LeftIcon, RightIcon;
    Handle<Pager> scrollSnap;
    Handle<SceneObject> prefabContentItem, toggleTemplate;  ///< a page, and its dot
    Handle<IconOfferPromotionPacks> iconLeft, iconRight;
    Handle<SceneObject> noMoreForceAds;  ///< for players who have never paid

    List<Handle<PromotionPacksContentItem>> lstPromotionContentItems;  ///< the pages

    void OnClickLeftIcon();
    void OnClickRightIcon();
    void OnBackKey();  ///< as the close button of the page in the middle
    void OnDragPromotion(Handle<SceneObject> element, float distance);
    void HoldStill();  ///< a page collapses
    void Close();      ///< at once, and once only, however many pages ask for it

    void PreRender() override;
    void created() override;
    void enabled() override;
    void disabled() override { initListPromo = false; }
    void frame() override;

private:
    void InitListPack();
    static List<std::string> OthersOfLayer(const std::string& sku);
    void AddPage(const std::string& sku, std::optional<Vector3> collapseTarget);
    void RemovePage(int index);
    void RemoveInactivePromotion();
    void SetSideIcon();
    void OnPanelSelected();
    void HideUnderReceivedWeapon();

    List<Handle<Toggle>> dots;  ///< one for each page
    List<Handle<BackHWMine>> backHWMines;
    bool initListPromo = false;  ///< the pages stand, and are kept up
    bool isClosed = false;
    Tween tweenSideIcon;
};

}  // namespace QProject
