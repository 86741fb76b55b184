/*
 * Collects the exhibits of the whole app into one list and adds its own: message boxes, reward
 * cells, small popups and tooltips. An exhibit is a name with a function that opens it and one
 * that closes it. Messages go through the game's event and the view manager and are closed by a
 * step back on the topmost layer. The other widgets made here stand on a canvas named "Widgets",
 * and destroying that canvas clears them away. Opening functions run later than the list is built,
 * so whatever they need is captured by value.
 */
#include "app/WidgetExhibits.h"

#include "app/BankExhibits.h"
#include "app/BannerExhibits.h"
#include "app/BoxExhibits.h"
#include "app/CardExhibits.h"
#include "app/CompetitionExhibits.h"
#include "app/DownloadExhibits.h"
#include "app/DrawExhibits.h"
#include "app/EventExhibits.h"
#include "app/LiveEventExhibits.h"
#include "app/LiveWheelExhibits.h"
#include "app/LobbyExhibits.h"
#include "app/MapExhibits.h"
#include "app/ModeExhibits.h"
#include "app/OfferExhibits.h"
#include "app/PassExhibits.h"
#include "app/QuestExhibits.h"
#include "app/RaidExhibits.h"
#include "app/RewardExhibits.h"
#include "app/SettingsExhibits.h"
#include "app/ShortEventExhibits.h"
#include "app/SkinExhibits.h"
#include "app/ToolExhibits.h"
#include "app/TutorialExhibits.h"
#include "app/older/OlderScreens.h"
#include "config/cards/ConfigCardRarity.h"
#include "config/passes/RaidPassReward.h"
#include "core/GameDirector.h"
#include "core/definitions/BoostType.h"
#include "core/definitions/ConsumableType.h"
#include "core/definitions/PriceType.h"
#include "core/system/QSystem.h"
#include "data/economy/Purchases.h"
#include "engine/assets/Assets.h"
#include "engine/object/World.h"
#include "engine/ui/Box.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/Image.h"
#include "meta/gifts/BoxItemData.h"
#include "ui/dialogs/PopupReceiveRewards.h"
#include "ui/dialogs/QMessageBox.h"
#include "ui/framework/View.h"
#include "ui/framework/ViewManager.h"
#include "ui/navigation/GUIManager.h"
#include "ui/screens/MessageBoxPopupOpenEvent.h"
#include "ui/widgets/badges/IconNotificationCtrl.h"
#include "ui/widgets/badges/NotificationDot.h"
#include "ui/widgets/badges/Notifiers.h"
#include "ui/widgets/rewards/GameItemDisplay.h"
#include "ui/widgets/rewards/ItemDisplay.h"
#include "ui/widgets/tooltips/BoostItemBattleToolTip.h"
#include "ui/widgets/tooltips/GachaBoxToolTip.h"
#include "ui/widgets/tooltips/ToolTip.h"

using namespace QProject;

namespace {

// --- Messages ----------------------------------------------------------------------------------------------

Handle<SceneObject> openMessage(QMessageType type, MessageBoxOpen way) {
    // Fills in everything a message may show, whatever its type, so that one function serves all
    // the message exhibits.
    MessagePopupData message;
    message.OpenType = way;
    message.MsgType = type;
    message.Title = "Supply drop";
    message.Caption = "The convoy leaves at dawn. Do you want to go with it?";
    message.price = 1250;
    message.priceType = PriceType::PriceTypePay;
    // The item part is shown for Type2 alone. The other item fields are set in both cases, with
    // another icon for each.
    message.ItemInfoShow.isShow = way == MessageBoxOpen::Type2;
    message.ItemInfoShow.nameItem = "Piercing rounds";
    message.ItemInfoShow.nameIcon = way == MessageBoxOpen::Type2 ? "Icon_Gold3" : "AK47";
    message.ItemInfoShow.amount = 3;
    message.ItemInfoShow.price = 90;
    message.ItemInfoShow.priceType = int(PriceType::PriceTypePay);
    // The view is looked up directly afterwards, so the popup has to be open by the time
    // HandleEvent returns.
    GameDirector::Events().HandleEvent(MessageBoxPopupOpenEvent(message));
    const auto view =
        Wrenkit::UI::ViewManager::GetInstance()->GetView("Popup_MessageView", ViewLayerType::Topmost);
    // Gives a null handle when no such view is on the topmost layer, for the caller to check.
    return view ? Handle<SceneObject>(view->object()) : nullptr;
}

// Steps back on the topmost layer without naming the popup, so the message must still be the view
// in front there.
void closeMessage() {
    GUIManager::BackHandle(ViewLayerType::Topmost);
}

// --- Rewards and badges ------------------------------------------------------------------------------------

Handle<SceneObject> table() {
    // clearTable finds the canvas by this name. Whatever is placed on the table must be its child,
    // or it stays behind after closing.
    const Handle<SceneObject> canvas = create("Widgets");
    canvas->add<Canvas>()->order = 900;
    const Handle<SceneObject> back = create("Back", canvas);
    back->add<Image>()->shape = "screen";
    // Stretched over the canvas, so that the widgets stand before a plain backdrop and not before
    // the screen that was open.
    back->box()->stretch();
    return canvas;
}

// Copies a prefab onto the table and returns its `Widget` component, ready for a chained call. x
// and y count from the middle of the table, so negative values lie on the side of -700, where the
// rows begin. The prefab must have that component on its top object, because it isn't searched for
// below.
template <class Widget>
Handle<Widget> put(std::string_view path, const Handle<SceneObject>& table, float x, float y) {
    const Handle<SceneObject> object = world().copy(load<SceneObject>(path), table);
    object->box()->setAnchor(Anchor::Middle, {x, y});
    return object->template component<Widget>();
}

// Shared by the reward cells, the popup of received rewards and the tooltip of items. An entry
// starts with the reward's kind, its amount and the item's id; the id matters here for the two
// skins.
const List<RaidPassReward> kRewards = {{"Cash", 12500, "", ""},        {"Gold", 300, "", ""},
                                       {"FragGrenade", 3, "", ""},     {"CryoCapsule", 2, "", ""},
                                       {"Painkiller", 5, "", ""},      {"Toxic", 1, "", ""},
                                       {"Explosive_Time", 15, "", ""}, {"X2_Cash_Time", 15, "", ""},
                                       {"Skin", 1, "AK47_1", ""},      {"Skin", 1, "MP5", ""}};

Handle<SceneObject> openRewardCells() {
    const Handle<SceneObject> all = table();
    // Ten rewards from -700 in steps of 150 end at 650, so the row still fits around the middle.
    // More rewards need a smaller step or a second row.
    constexpr float kStep = 150;
    float x = -700;
    for (const RaidPassReward& reward : kRewards) {
        put<ItemDisplay>("Prefab/UI/ItemDisplay", all, x, 260)
            ->SetItem(reward.reward, reward.value, reward.itemid);
        x += kStep;
    }
    // One cell gets the whole list, unlike the row above it, where a cell has a single reward.
    const auto box = put<ItemDisplay>("Prefab/UI/ItemDisplay", all, -700, 90);
    box->SetItems(kRewards, "", false, nullptr);
    x = -700;
    // A selection of types, given by their numbers in SpinnerRewardType. With a step of 180 the
    // seven cells go from -700 to 380.
    for (const int type : {0, 4, 8, 11, 12, 14, 15}) {
        put<GameItemDisplay>("Prefab/UI/GameItemDisplay", all, x, -100)
            ->ShowItem(SpinnerRewardType(type), 2500);
        x += kStep + 30;
    }
    x = -700;
    for (const char* text : {"r", "3", "42"}) {
        put<IconNotificationCtrl>("Prefab/UI/IconNotification", all, x, -280)->CheckShow(text);
        x += kStep;
    }
    // x still stands behind the three text badges: -700 + 3 * 150 = -250. This badge takes that
    // place and the dot the next one, at -100.
    put<IconNotificationCtrl>("Prefab/UI/IconNotification", all, x, -280)->CheckShowNumber(150);
    put<NotificationDot>("Prefab/UI/NotificationDot", all, x + kStep, -280)
        ->AddNotiContext<DefaultNotifier>();
    return all;
}

// Removes the canvas together with what was placed on it. The exhibits that start with table() can
// therefore share this one closing function.
void clearTable() {
    destroy(world().find("Widgets"));
}

// --- Small popups ------------------------------------------------------------------------------------------

Handle<SceneObject> openNewSetting() {
    const Handle<SceneObject> all = table();
    // Activated by hand, so it shows even if the prefab is stored inactive. The table is returned
    // and not the popup, as the table is what gets cleared.
    world().copy(load<SceneObject>("Prefab/UI/NewSettingPopup"), all)->setActive(true);
    return all;
}

Handle<SceneObject> openReceivedRewards() {
    const Handle<SceneObject> all = table();
    const auto popup = world()
                           .copy(load<SceneObject>("Prefab/UI/PopupReceiveRewards"), all)
                           ->component<PopupReceiveRewards>();
    for (const RaidPassReward& reward : kRewards) {
        // The popup hands out its own cells, of one sort for skins and another for the rest. Of
        // kRewards the last two take a skin cell.
        const Handle<SceneObject> cell =
            reward.reward == "Skin" ? popup->GetSkinRewardItem() : popup->GetNormalRewardItem();
        cell->setActive(true);
        // The display is searched for below the cell, since the cell's top object needn't carry
        // it.
        cell->componentBelow<ItemDisplay>()->SetItem(reward.reward, reward.value, reward.itemid);
    }
    return all;
}

// --- Tooltips ----------------------------------------------------------------------------------------------

/// On a reward at that place.
Handle<SceneObject> openToolTip(float x, float y,
                                const std::function<void(ToolTip&, Handle<SceneObject>)>& show) {
    const Handle<SceneObject> all = table();
    // Something to point at: the tooltips take their place from this cell. It shows a skin even
    // when the tooltip is about a box or a boost.
    const auto target = put<ItemDisplay>("Prefab/UI/ItemDisplay", all, x, y);
    target->SetItem("Skin", 1, "AK47_1");
    // `show` decides which tooltip appears. It gets the shared ToolTip, which isn't part of the
    // table, and the cell as its target.
    show(*ToolTip::Instance(), target->object());
    return all;
}

void showSkin(ToolTip& toolTip, Handle<SceneObject> target) {
    // The id is looked up by the gun's name, so the exhibit doesn't depend on the order of the
    // guns in the tables.
    const int gun = QSystem::instance()->purchases.GetGunID("AK47");
    toolTip.ShowGunSkinToolTip(target->parent(), target, ToolTip::GUN_SKIN_REWARD_OFFSET, gun, 1);
}

void showBox(ToolTip& toolTip, Handle<SceneObject> target) {
    // The tooltip is opened first and its box part filled afterwards, so the made-up box replaces
    // what the first call may have put there.
    toolTip.ShowBoxToolTip(target->parent(), target, ToolTip::BOX_REWARD_OFFSET, 1);
    BoxItemData box;
    box.boxName = "Premium box";
    // Three rarities with different numbers, zero among them, to show how the tooltip treats each.
    box.dicGuarantee = {{CardRarity::Common, 0}, {CardRarity::Rare, 4}, {CardRarity::Legendary, 1}};
    toolTip._gachaBoxToolTip->ShowBox(box, 40);
}

void showItems(ToolTip& toolTip, Handle<SceneObject> target) {
    // Uses the full list of rewards, so the tooltip is seen with ten entries, skins included.
    toolTip.ShowItemsToolTip(target->parent(), target, ToolTip::ITEMS_OFFSET, kRewards, Vector3::one());
}

void showBoosts(ToolTip& toolTip, Handle<SceneObject> target) {
    // Two boosts, one with a fraction and one with a whole number, so that both ways of writing an
    // amount can be seen.
    toolTip.ShowBoostsToolTip(target->parent(), target, ToolTip::BOOSTS_OFFSET, 120, true,
                              {{BoostType::Toxic, 0.5f}, {BoostType::X2Point, 1}});
}

}  // namespace

std::vector<WidgetExhibit> widgetExhibits() {
    // The first list is taken over as it is and the others are appended. The order of the
    // statements below is thus the order of the exhibits.
    std::vector<WidgetExhibit> exhibits = downloadExhibits();
    // The returned list lives until its loop ends and nobody else uses it, so its entries can be
    // moved out. The loops further down copy instead, with the same result.
    for (WidgetExhibit& exhibit : cardExhibits()) exhibits.push_back(std::move(exhibit));
    for (WidgetExhibit& exhibit : drawExhibits()) exhibits.push_back(std::move(exhibit));
    for (WidgetExhibit& exhibit : rewardExhibits()) exhibits.push_back(std::move(exhibit));
    for (WidgetExhibit& exhibit : bankExhibits()) exhibits.push_back(std::move(exhibit));
    for (WidgetExhibit& exhibit : questExhibits()) exhibits.push_back(std::move(exhibit));
    // Counts on the message types being numbered from 1 without gaps and on FinishQuest being the
    // last. A type added behind it gets no exhibit until this line changes. The names follow the
    // numbers: type 3 becomes "MessageBoxPopup3".
    constexpr int kLastType = int(QMessageType::FinishQuest);
    for (int type = 1; type <= kLastType; ++type) {
        exhibits.push_back({"MessageBoxPopup" + std::to_string(type),
                            [type] { return openMessage(QMessageType(type), MessageBoxOpen::Type1); },
                            closeMessage});
    }
    // The same popup opened the other way, with an item in it. One question stands for the message
    // types here.
    exhibits.push_back({"MessageBoxPopupItem",
                        [] { return openMessage(QMessageType::Question, MessageBoxOpen::Type2); },
                        closeMessage});
    for (const WidgetExhibit& exhibit : boxExhibits()) exhibits.push_back(exhibit);
    for (const WidgetExhibit& exhibit : mapExhibits()) exhibits.push_back(exhibit);
    for (const WidgetExhibit& exhibit : modeExhibits()) exhibits.push_back(exhibit);
    for (const WidgetExhibit& exhibit : offerExhibits()) exhibits.push_back(exhibit);
    for (const WidgetExhibit& exhibit : bannerExhibits()) exhibits.push_back(exhibit);
    for (const WidgetExhibit& exhibit : passExhibits()) exhibits.push_back(exhibit);
    for (const WidgetExhibit& exhibit : competitionExhibits()) exhibits.push_back(exhibit);
    for (const WidgetExhibit& exhibit : skinExhibits()) exhibits.push_back(exhibit);
    for (const WidgetExhibit& exhibit : liveWheelExhibits()) exhibits.push_back(exhibit);
    for (const WidgetExhibit& exhibit : eventExhibits()) exhibits.push_back(exhibit);
    for (const WidgetExhibit& exhibit : shortEventExhibits()) exhibits.push_back(exhibit);
    for (const WidgetExhibit& exhibit : lobbyExhibits()) exhibits.push_back(exhibit);
    for (const WidgetExhibit& exhibit : toolExhibits()) exhibits.push_back(exhibit);
    for (const WidgetExhibit& exhibit : liveEventExhibits()) exhibits.push_back(exhibit);
    for (const WidgetExhibit& exhibit : settingsExhibits()) exhibits.push_back(exhibit);
    for (const WidgetExhibit& exhibit : tutorialExhibits()) exhibits.push_back(exhibit);
    exhibits.push_back({"RewardWidgets", openRewardCells, clearTable});
    for (const WidgetExhibit& exhibit : raidExhibits()) exhibits.push_back(exhibit);
    exhibits.push_back({"NewSettingPopup", openNewSetting, clearTable});
    exhibits.push_back({"PopupReceiveRewards", openReceivedRewards, clearTable});
    // The same tooltip at two opposite corners, (-500, -300) and (500, 300), to see that it finds
    // room on either side.
    exhibits.push_back({"ToolTipSkin", [] { return openToolTip(-500, -300, showSkin); }, clearTable});
    exhibits.push_back({"ToolTipSkinRight", [] { return openToolTip(500, 300, showSkin); }, clearTable});
    exhibits.push_back({"ToolTipBox", [] { return openToolTip(500, -300, showBox); }, clearTable});
    exhibits.push_back({"ToolTipItems", [] { return openToolTip(0, -100, showItems); }, clearTable});
    exhibits.push_back({"ToolTipBoosts", [] { return openToolTip(0, -100, showBoosts); }, clearTable});
    for (const BoostType boost : {BoostType::Toxic, BoostType::X2Cash}) {
        // Captures the boost by value, since the loop variable is gone when the exhibit is opened.
        // The outer lambda copies this one for the same reason.
        const auto show = [boost](ToolTip& toolTip, Handle<SceneObject> target) {
            toolTip.ShowBoostsInfoToolTip(target->parent(), target, boost, false);
        };
        // The number in the name is the boost's value in the enum, so renumbering BoostType
        // renames these exhibits.
        exhibits.push_back({"ToolTipBoost" + std::to_string(int(boost)),
                            [show] { return openToolTip(0, -100, show); }, clearTable});
    }
    // Matches the signature that openToolTip expects. The grenade isn't in the loop above because
    // consumables have an enum and a tooltip call of their own.
    const auto showGrenade = [](ToolTip& toolTip, Handle<SceneObject> target) {
        toolTip.ShowConsumableInfoToolTip(target->parent(), target, ConsumableType::FragGrenade, true);
    };
    exhibits.push_back(
        {"ToolTipGrenade", [showGrenade] { return openToolTip(-600, 100, showGrenade); }, clearTable});
    // The braces hold the five lists for as long as the loop runs. Their elements are const, so
    // the screens are copied, field by field, into exhibits.
    for (const OlderScreenList& list :
         {olderScreens(), olderWidgets(), olderShopWidgets(), olderSpinWidgets(), olderEventWidgets()}) {
        for (const OlderScreen& screen : list) exhibits.push_back({screen.name, screen.open, screen.close});
    }
    return exhibits;
}
