#pragma once

#include <string>

#include "core/Game.h"
#include "meta/shop/PaymentViewActionEvent.h"

namespace engine {
class Label;
class SceneObject;
}  // namespace engine

namespace QProject {

class GuiPaymentItem;
enum class ShopBankCategoryType : std::int32_t;

/// The pages of an older bank.
enum class TabIndex : std::int32_t { Pack, Gold, Cash, Item, Extra, Skin, Diamond, Drone, Total };

/// Those that others can open it with; the numbers are the same.
enum class BankShopTab : std::int32_t {
    Pack = 0,
    PayMoney = 1,
    GameMoney = 2,
    Item = 3,
    Extra = 4,
    Diamond = 6
};

/// What both older banks do when the player comes and goes.
class BankVisit {
public:
    int idItemBuy = 0;  ///< the boost that the player came for; 0: none

    void Begin();
    /// Reports how long the visit was, saves, and has the boost used in the battle that is being prepared.
    void End();

private:
    void ReportTime();

    int counterOpenShop = 0;
    float beginTimeInShop = -1;  ///< in real time; -1: nobody is there
};

/// Asks before something is bought for the game's own money. The request's action pays and gives.
void AskToBuyInGame(const PaymentViewActionEvent::BuyItemData& item);
/// A row for each basic pack that can be bought.
List<Handle<GuiPaymentItem>> BuildBasicPacks(const Handle<SceneObject>& page);
/// Fills an empty page with what today's shop sells of that kind.
void ShowGoods(const Handle<SceneObject>& page, ShopBankCategoryType category);

// Badges of the tabs for skins and drones; without a text there is none.
std::string SkinShopNews();
std::string DroneShopNews();
void VisitDroneShop();
void ShowBadge(const Handle<Label>& badge, const std::string& text);

}  // namespace QProject
