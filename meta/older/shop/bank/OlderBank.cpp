/*
 * Holds what the older banks share: the bookkeeping of a visit, the tab badges, the filling of
 * pages and the question before an in-game purchase. Begin and End form a pair: the first takes
 * the map cover and notes the time, the second gives the cover back, reports the duration, saves
 * and passes on the boost that the player came for. Pages are filled with copies of a prefab, one
 * for each suitable row of a config table. AskToBuyInGame moves no money itself; it runs the
 * action that came with the request once the player agrees.
 */
#include "meta/older/shop/bank/OlderBank.h"

#include "config/ConfigManager.h"
#include "config/offers/ConfigBasicGamePack.h"
#include "config/shop/ConfigShopBank.h"
#include "config/shop/ConfigShopBankBattleItem.h"
#include "config/shop/ShopBankCategoryType.h"
#include "config/skins/ConfigSkinForSale.h"
#include "core/GameDirector.h"
#include "core/Query.h"
#include "core/definitions/GameState.h"
#include "core/system/QSystem.h"
#include "core/util/QUtil.h"
#include "data/Player.h"
#include "data/PlayerPrefs.h"
#include "data/UserData.h"
#include "engine/assets/Assets.h"
#include "engine/base/Format.h"
#include "engine/object/SceneObject.h"
#include "engine/object/World.h"
#include "engine/time/Clock.h"
#include "engine/ui/Label.h"
#include "flow/battle/BattlePreparationUIActionEvent.h"
#include "meta/older/MapCover.h"
#include "meta/older/offers/DroneSaleMng.h"
#include "meta/older/shop/bank/GuiPaymentItem.h"
#include "meta/quests/DailyQuestManager.h"
#include "meta/shop/cells/ShopBankItem.h"
#include "services/analytics/AppsflyerEventTracking.h"
#include "services/analytics/TrackingManager.h"
#include "ui/dialogs/QMessageBox.h"

namespace QProject {

// --- A visit ----------------------------------------------------------------------------------------------

void BankVisit::Begin() {
    constexpr int kReportedVisit = 3;
    MapCover(SubMapState::MAP_STATE_BANK).Take();
    DailyQuestManager::Counter(DailyQuestType::EnterStore);
    // Counts the openings since this object was made. Testing for equality sends the report at the
    // third one and not at those after it.
    if (++counterOpenShop == kReportedVisit) {
        TrackingManager::LogFirebase_ShopOpen();
        AppsflyerEventTracking::TrackEventShopOpen();
    }
    beginTimeInShop = clock().realTime();
}

void BankVisit::End() {
    MapCover(SubMapState::MAP_STATE_BANK).GiveBack();
    ReportTime();
    QSystem::instance()->SaveGame();
    // The item is cleared before the event goes out, so a second End, or a handler that leads back
    // here, does not use the boost again.
    if (const int item = std::exchange(idItemBuy, 0)) {
        GameDirector::Events().HandleEvent(
            BattlePreparationUIActionEvent(BattlePreparationUIAction::AutoUseBoost,
                                           Query::Create("AutoUseBoost", {format("id={0}", item)})));
    }
}

void BankVisit::ReportTime() {
    constexpr float kLong = 30, kMiddle = 20, kShort = 10;
    // Taking the start time also resets it, so ending a visit twice reports its length once.
    const float begin = std::exchange(beginTimeInShop, -1);
    if (begin <= 0) return;
    const float time = clock().realTime() - begin;
    // Tested from the longest down, so a visit sends one kind of report at most: 25 seconds counts
    // as over 20 and not also as over 10, and 9 seconds are not reported.
    if (time >= kLong) {
        TrackingManager::LogFirebase_TimeInShop(time);
        AppsflyerEventTracking::TrackEventTimeInShop(time);
    } else if (time >= kMiddle) {
        TrackingManager::LogFirebase_StayInShopOver20Seconds(time);
    } else if (time >= kShort) {
        TrackingManager::LogFirebase_StayInShopOver10Seconds(time);
    }
}

// A sale wins over "New", which shows for visit counts 0 to 3. PaymentView compares the result
// with "Sale Off" letter by letter, so both places must change together.
std::string SkinShopNews() {
    constexpr int kVisitsUntilKnown = 4;
    if (Tables().configSkinForSale()->HasSaleOff()) return "Sale Off";
    return User().numofvisitskinshop < kVisitsUntilKnown ? "New" : "";
}

// "New" needs the drones to be unlocked and their shop not yet visited; a running sale shows
// regardless of both.
std::string DroneShopNews() {
    if (DroneSaleMng::Instance().IsActive()) return "Sale off";
    return DroneSaleMng::IsUnlock() && !User().VisitDroneShop ? "New" : "";
}

/// It is stored at once: the profile's saves leave it out.
void VisitDroneShop() {
    User().VisitDroneShop = true;
    PlayerPrefs::SetInt("VisitDroneShop", true);
}

void ShowBadge(const Handle<Label>& badge, const std::string& text) {
    badge->setText(text);
    // The parent is switched rather than the label, so everything else under it disappears along
    // with the text. The label therefore needs a parent of its own.
    badge->object().parent()->setActive(!text.empty());
}

// --- Goods ------------------------------------------------------------------------------------------------

List<Handle<GuiPaymentItem>> BuildBasicPacks(const Handle<SceneObject>& page) {
    List<Handle<GuiPaymentItem>> rows;
    const auto original = load<SceneObject>("Prefab/UI/PaymentGuiItem");
    for (const Shared<PackConfig>& pack : Tables().configBasicGamePack()->records) {
        // Types 3 to 5 are left out even if they are tagged for this page: 2 and 6 pass, 4 does
        // not.
        const bool isElsewhere =
            pack->tagIndex != int(TabIndex::Pack) || (pack->typeA >= 3 && pack->typeA <= 5);
        if (isElsewhere || !GuiPaymentItem::IsForSale(*pack)) continue;
        rows.add(world().copy(original, page)->component<GuiPaymentItem>());
        rows.last()->SetUp(pack);
    }
    return rows;
}

namespace {

// The choice is made while compiling, by whether the row type has a sku. This must stay a
// template, since otherwise the branch not taken would have to compile too. Rows without a sku are
// copied field by field, and the category plays no part for them.
template <class Row>
ShopBankItemData DataOf(const Row& row, ShopBankCategoryType category) {
    if constexpr (requires { row.sku; }) {
        return ShopBankItemData(row, category);
    } else {
        ShopBankItemData data;
        data.id = row.type;
        data.price = float(row.cost);
        data.title = QUtil::GetString(row.nameId);
        data.desc = QUtil::GetString(row.desId);
        data.itemImage = row.icon;
        data.itemValue = row.quantity;
        return data;
    }
}

}  // namespace

void ShowGoods(const Handle<SceneObject>& page, ShopBankCategoryType category) {
    using enum ShopBankCategoryType;
    // A page that has children is left alone, so this can be called whenever a tab is shown. Later
    // changes to the tables do not reach a page that is already filled.
    if (page->childCount() > 0) return;
    // Takes the rows as auto because the tables may differ in their row type; DataOf evens that
    // out.
    const auto show = [&](const char* cell, const auto& rows) {
        const auto original = load<SceneObject>(format("UI/Screen_ShopBank/{0}", cell));
        for (const auto& row : rows) {
            const auto made = world().copy(original, page)->component<ShopBankItem>();
            made->Init(DataOf(*row, category));
            made->SetupBanner();
        }
    };
    if (category == GOLD) show("CashGoldCell", Tables().configShopBankGoldItem()->records);
    if (category == CASH) show("CashGoldCell", Tables().configShopBankCashItem()->records);
    if (category == EXCHANGE) show("CashGoldCell", Tables().configShopBankExchangeItem()->records);
    if (category == BOOST) show("BoostCell", Tables().ConfigShopBankBoostItem()->records);
    if (category == CONSUMABLE) show("ConsumableCell", Tables().ConfigShopBankConsumableItem()->records);
}

// --- The question before a purchase -----------------------------------------------------------------------

namespace {

/// The older boosts; some last for a battle.
std::string NameOfItem(int item) {
    constexpr int kTextForBattle = 5107;
    // The tags colour the text white and then end the colour. Item 12 is just its white name,
    // while item 10 has the line about the battle above it.
    const auto white = [](const std::string& text) { return "[FFFFFF]" + text + "[-]"; };
    const auto forBattle = [&](int text) {
        return QUtil::GetString(kTextForBattle) + " \n" + white(QUtil::GetString(text));
    };
    switch (item) {
        case 10:
            return forBattle(5108);
        case 11:
            return forBattle(5109);
        case 12:
            return white(QUtil::GetString(5110));
        case 13:
            return white(QUtil::GetString(5111));
        case 14:
            return forBattle(5112);
        case 15:
            return white("Double XP");
        case 16:
            return white(QUtil::GetString(5113));
        case 17:
            return forBattle(5114);
        // An unknown number gives an empty name, and the question then appears without one.
        default:
            return {};
    }
}

}  // namespace

void AskToBuyInGame(const PaymentViewActionEvent::BuyItemData& item) {
    constexpr int kTextTitle = 3005, kTextQuestion = 3006, kTextNotSold = 5104;
    const std::string title = QUtil::GetString(kTextTitle), name = NameOfItem(item.itemID) + "\n\n";
    // Without an action there is nothing to run on a yes, so this case gets a notice with an OK
    // button instead of a question.
    if (item.priceType == PriceType::PriceCanNotBuy || !item.yesAction) {
        return QMessageBox::Show(QMessageType::OKBtnOnly, title, name + QUtil::GetString(kTextNotSold),
                                 QMessageBox::Hide);
    }
    const auto yes = [action = item.yesAction] {
        const auto buy = action;  // the box holds that one, and lets go of it
        // Hidden before buying, so that a box which the purchase opens is not closed again by this
        // call.
        QMessageBox::Hide();
        buy();
    };
    QMessageBox::Show(QMessageType::Question, title, name + QUtil::GetString(kTextQuestion), yes,
                      QMessageBox::Hide);
}

}  // namespace QProject
