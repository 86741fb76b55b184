#pragma once

#include <array>
#include <optional>

#include "config/shop/ShopBankCategoryType.h"
#include "core/EventManager.h"
#include "engine/routine/Routine.h"
#include "engine/tween/Tween.h"
#include "ui/navigation/View.h"

namespace engine {
class Box;
class ScrollView;
}  // namespace engine

namespace QProject {

class NativeAdsDisplayObject;
class PromotionPacksContentItem;
class ShopBankBoxContent;
class ShopBankButtonCategory;
class ShopBankColumn;
class ShopBankItem;
class ShopBankRow;
enum class TRACKING_SUB_ACTION_TYPE : std::int32_t;
struct ConfigShopBankViewRecord;

enum class ShopBankUIAction : std::int32_t { RefreshView = 1, JumpToCategory = 2 };

/// Asks the open shop for an action, on the bus of GameDirector.
struct ShopBankActionUIEvent : IEvent {
    explicit ShopBankActionUIEvent(ShopBankUIAction action) : ActionType(action) {}
    ShopBankUIAction ActionType;
};

/// The shop: a bar of categories beside one long list, in which each category has a section of rows, columns
/// and cells. A section is built once, by the table of the layout; its cells are filled at every visit.
class ShopBankView : public View {
public:
    using Category = ShopBankCategoryType;
    using Cells = List<Handle<ShopBankItem>>;

    static Handle<ShopBankView> Instance();  ///< none before it was first loaded
    static bool IsOpen() { return bool(Instance()); }
    static Category& select_ShopBankType();  ///< the category that it opens with
    static bool& forceShowPiggyAgain();      ///< a pack's card has shown a full piggy bank whose time is over
    static void Refresh();                   ///< cells show their rows anew; harmless without a shop
    static void TrackSubAction(TRACKING_SUB_ACTION_TYPE subActionType);
    /// For cells: too little gold leads to the packs of gold.
    static void JumpToGold();

    // --- Which categories there are ---

    /// Names that the server hides. None while no server has said: then the table's `defaultShow` counts.
    static std::optional<List<std::string>> HideCategory();
    static void SetHideCategories(std::string_view remoteCf);  ///< "BOX|GROWTH"
    static bool IsHidden(Category category);                   ///< by either of the two
    static bool HasCategory(Category category);                ///< the shop has a button for it
    static bool IsBundleAvailable(Category category);          ///< all its pictures are on the device

    // --- The open shop ---

    bool IsInit() const { return isInit; }  ///< it is filled, and can jump
    Handle<ScrollView> Rect_ScrollView() const { return rect_ScrollView; }
    const List<Handle<ShopBankButtonCategory>>& Lst_ShopBankButtonCategory() const {
        return lst_ShopBankButtonCategory;
    }
    Cells& Lst_ShopBankItemBox() { return SectionOf(Category::BOX).cells; }
    const Cells& CellsOf(Category category) { return SectionOf(category).cells; }
    Category SelectedCategory() const;

    void JumpToCategory(Category buttonCategory, float timeScroll);  ///< in seconds
    void RefreshItemShow();
    void CheckShowPromotionPacks();

    // Set in the template.
    Handle<SceneObject> go_BlockTouch, noMoreForceAds, nativeAdsContainer;
    Handle<NativeAdsDisplayObject> NativeAdsDisplay;  ///< the first of the offers, in the last of these
    Handle<ScrollView> rect_ScrollView;
    Handle<Box> rect_Content, rect_Selected_Category;
    Handle<engine::CanvasGroup> canvasGroup_Center;
    Handle<SceneObject> group_ButtonShopBankCategory;
    Handle<SceneObject> shopBank_buttonCategory, shopBank_Row, shopBank_Column, shopBank_BoxContent,
        promoPacksContentItem;
    Handle<SceneObject> shopBank_ItemCashGold, shopBank_ItemFund, shopBank_ItemBoost, shopBank_ItemConsumable;

    using View::Render;
    void Render() override;
    void Show() override;
    void Hide() override;
    void created() override;

protected:
    void OnShowComplete() override;
    void OnHideComplete() override;

private:
    /// What was built for one category.
    struct Section {
        Handle<ShopBankButtonCategory> button;
        List<Handle<ShopBankRow>> rows;
        List<Handle<ShopBankColumn>> columns;  ///< of the first row, which holds all cells
        Cells cells;
    };
    Section& SectionOf(Category category) { return sections[std::size_t(category)]; }

    // ShopBankView.cpp
    void OnAction(const ShopBankActionUIEvent& event);
    Routine FillAndShow();
    void FitCanvas();
    void JumpToStart();

    // ShopBankSections.cpp
    bool BuildCategories();
    void BuildButton(Category category, const ConfigShopBankViewRecord& record);
    void BuildSection(Category category);
    void BuildCells(Category category, ShopBankColumn& column, int count);
    void RefreshCells();
    void FillGrowthFund();
    void FillBattleItems(Category category);
    bool HasGoods(Category category);
    void ShowSections();

    // ShopBankScrolling.cpp
    void SetSelectedCategory(Category category);
    void OnScroll(Vector2 position);
    void EndJump(Category category);

    // ShopBankOffers.cpp
    void SlidePacksIn();
    void ScrollToPack(std::string_view sku);

    std::array<Section, std::size_t(Category::CONSUMABLE) + 1> sections;
    List<Handle<ShopBankButtonCategory>> lst_ShopBankButtonCategory;  ///< in the order of their making
    Handle<ShopBankButtonCategory> current_SelectedButtonCategory;
    Handle<ShopBankBoxContent> shopBankItemContent;
    List<Handle<PromotionPacksContentItem>> lst_PromotionItem;  ///< the cards of the offers
    OrderedMap<Category, float> dic_HeaderPosCategory;          ///< how far down the shown sections begin
    RoutineHandle filling;
    Tween jump;
    std::optional<float>
        jumpEnd;  ///< where the last jump has left the list; its category stays selected there
    bool isInit = false;
    bool checkScrollValue = true;  ///< scrolling selects categories; not during a jump
};

}  // namespace QProject
