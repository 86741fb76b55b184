#pragma once

#include <functional>

#include "ui/navigation/BaseView.h"

namespace engine {
class Box;
class Image;
class Label;
}  // namespace engine

namespace QProject {

enum class ItemType : std::int32_t;
enum class TradeFeature : std::int32_t;
struct ConfigShopBankBattleItemRecord;
struct ConfigShopBankItemRecord;

// What the player lacks, sold without leaving the screen.

/// A pack of one battle item, for gold. Opened with the kind of item.
class QuickBuyView : public BaseView {
public:
    Handle<Image> icon;
    Handle<Label> bname, des, num, cost;

    void OnBuyClick();

    void InitUI() override;
    void StartView() override;

protected:
    struct Goods {
        Shared<ConfigShopBankBattleItemRecord> row;  ///< none: there is nothing to sell
        TradeFeature place{};
        std::string name;                  ///< for statistics
        std::function<void()> grant;       ///< into the player's stock
        std::function<void()> afterwards;  ///< what was interrupted goes on
    };
    virtual Goods FindGoods(int type) = 0;

private:
    void Confirm();
    void Purchase();

    Goods goods;
};

/// Opened with the boost and its button, which then chooses it for the next battle.
class Popup_QuickBuyBoostView : public QuickBuyView {
public:
    void OnCloseClick() override;

protected:
    Goods FindGoods(int type) override;
};

/// Opened in the middle of a battle, which waits: with the consumable, and what to do after the purchase.
class Popup_QuickBuyConsumableView : public QuickBuyView {
public:
    void OnCloseClick() override;

protected:
    Goods FindGoods(int type) override;
};

/// Packs of cash or gold that cover what a purchase lacks. Opened with the name of the place, the ItemType,
/// the full price, and what to do after one was bought, or after the popup was closed without.
class Popup_QuickBuyResourceView : public BaseView {
public:
    using Pack = Shared<ConfigShopBankItemRecord>;
    struct Candidate {
        Pack pack;
        std::int64_t amount;  ///< that the player would get
    };

    Handle<Label> title;
    Handle<SceneObject> offerRoot;  ///< holds the header of a running offer
    Handle<Box> packContainer;
    Handle<SceneObject> shopBank_ItemCashGold;  ///< template of a card

    /// The smallest that covers the price together with the balance, the smallest that covers it alone or the
    /// next larger one, and the largest; those that can't cover it leave only the largest.
    static List<Pack> ChoosePacks(List<Candidate> candidates, std::int64_t balance, int price);

    /// A pack has been bought, here or elsewhere. Nothing happens unless this popup is open and offers it.
    static void TellBought(const std::string& sku, const std::string& localPrice, int amount);

    void InitUI() override;
    void StartView() override;
    void OnCloseClick() override;
    void BuyDone(const std::string& sku, const std::string& skuLocalPrice, int resourceQuantity);

private:
    void ReadParameters();
    void FindPacks();
    void ShowPacks();

    std::string placement;  ///< where the player lacked it, for statistics
    ItemType itemType{};
    int itemPrice = 0;
    std::function<void()> doneAction, cancelAction;
    List<Pack> finalPacks;
    float fullWidth = 0;  ///< of the panel, as designed
};

}  // namespace QProject
