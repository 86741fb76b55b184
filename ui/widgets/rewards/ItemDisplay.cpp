/*
 * Fills one cell with a reward, or with a box that stands for several, and opens the fitting
 * tooltip when the cell is held. SetItems decides between the two and goes through SetItem, which
 * resets the cell and chooses icon and texts by the name of the kind. What was shown stays in
 * _items, _itemid, _item and _parent, from which OnItemHolding later chooses the tooltip. SetItem
 * clears the list and switches holding off, so SetItems sets both after calling it.
 */
#include "ui/widgets/rewards/ItemDisplay.h"

#include <algorithm>
#include <iterator>
#include <optional>

#include "battle/hud/DetectHolding.h"
#include "config/ConfigManager.h"
#include "config/boxes/ConfigBoxDetail.h"
#include "config/cards/ConfigCardRarity.h"
#include "config/passes/ConfigBulletRushBoostBonus.h"
#include "config/skins/ConfigWeaponSkin.h"
#include "config/weapons/ConfigWeapon.h"
#include "core/definitions/BoostType.h"
#include "core/definitions/ConsumableType.h"
#include "core/util/QUtil.h"
#include "engine/base/Text.h"
#include "engine/input/Input.h"
#include "engine/object/Describe.h"
#include "engine/ui/Box.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "engine/ui/ScrollView.h"
#include "meta/cards/CardSystemController.h"
#include "meta/offers/packs/PromotionPacksContentFormat.h"
#include "meta/passes/RewardPassElement.h"
#include "ui/framework/ViewManager.h"
#include "ui/navigation/BaseView.h"
#include "ui/navigation/GUIManager.h"
#include "ui/navigation/View.h"
#include "ui/widgets/tooltips/ToolTip.h"

namespace QProject {

namespace {

/// A boost or consumable among the rewards. Boosts with a time count in minutes.
struct BattleItem {
    std::string_view name;
    std::optional<BoostType> boost;
    std::optional<ConsumableType> consumable;
    bool hasTime = false;
};

// Each row has either a consumable or a boost; OnItemHolding dereferences the boost when there is
// no consumable. Names are compared whole, so Toxic and Toxic_Time stay two items although they
// share a boost.
const BattleItem kBattleItems[] = {
    {"FragGrenade", {}, ConsumableType::FragGrenade},
    {"CryoCapsule", {}, ConsumableType::CryoCapsule},
    {"Painkiller", {}, ConsumableType::Painkiller},
    {"Toxic", BoostType::Toxic, {}},
    {"Explosive", BoostType::Explosive, {}},
    {"Penetrating", BoostType::Penetrating, {}},
    {"Toxic_Time", BoostType::Toxic, {}, true},
    {"Explosive_Time", BoostType::Explosive, {}, true},
    {"Penetrating_Time", BoostType::Penetrating, {}, true},
    {"X2_Cash_Time", BoostType::X2Cash, {}, true},
    {"X2_Point_Time", BoostType::X2Point, {}, true},
};

const BattleItem* FindBattleItem(std::string_view name) {
    const BattleItem* item = std::ranges::find(kBattleItems, name, &BattleItem::name);
    return item == std::end(kBattleItems) ? nullptr : item;
}

}  // namespace

// --- Showing -----------------------------------------------------------------------------------------------

void ItemDisplay::SetItems(const List<RaidPassReward>& items, const std::string& boxIcon, bool firstorlast,
                           Handle<SceneObject> parent) {
    _firstOrLastItem = firstorlast;
    if (items.size() == 1 && boxIcon.empty()) {
        // A copy, because items may be _items itself, which SetItem clears while it still needs
        // the strings it was given.
        const RaidPassReward only = items[0];
        SetItem(only.reward, only.value, only.itemid, {}, parent);
        // SetItem leaves holding on just for skins and for boxes with a known id; here it is
        // widened to whatever isn't plain money. Gold or cash can still be held if its id names a
        // skin.
        const bool explainsItself = only.reward == "Gold" || only.reward == "Cash";
        _hoding->setEnabled(!explainsItself || SkinKeyParts(only.itemid).skin);
        return;
    }
    constexpr int kMostInSmallBox = 3;
    // Three things still get reward_box, four get reward_box_2; a picture named by the caller
    // replaces either.
    const char* usualIcon = items.size() > kMostInSmallBox ? "reward_box_2" : "reward_box";
    const List<RaidPassReward> content = items;  // may be our own list
    SetItem("Box", 1, {}, boxIcon.empty() ? usualIcon : boxIcon, parent);
    _hoding->setEnabled(true);
    _items = content;
}

void ItemDisplay::SetItem(const std::string& item, int value, const std::string& itemId,
                          const std::string& iconOverride, Handle<SceneObject> parent) {
    if (_txtDes) _txtDes->object().setActive(false);
    _items.clear();
    _itemid = itemId;
    _item = item;
    _parent = parent;
    _hoding->setEnabled(false);
    _amount->color = Color::white();
    engine::Box& box = *object().box();
    // A cell 80 high becomes 160 wide for a skin and 80 for the rest. The width is set both ways,
    // so a cell used again after a skin shrinks back.
    if (_checkSkinSize) box.setWidth(item == "Skin" ? box.height() * 2 : box.height());

    const auto show = [this](Handle<Sprite> sprite, const std::string& amount) {
        _icon->setEnabled(true);  // a gun's picture may still have been on its way
        _icon->setSprite(sprite);
        _name->setText("");
        _amount->setText(amount);
    };
    if (item == "Cash") {
        show(GUIManager::GetSpriteBase("Icon_Money3"), QUtil::GetStringFormatNum(value));
    } else if (item == "Gold") {
        show(GUIManager::GetSpriteBase("Icon_Gold3"), QUtil::GetStringFormatNum(value));
    } else if (item == "Box" && !itemId.empty()) {
        // A box with an id has to be tested before the plain Box below. An id that isn't in the
        // table leaves icon and texts as they were, and holding off.
        const auto box = Tables().configBoxDetail()->GetRecordById(parseOr(itemId, 0));
        if (!box) return;
        show(CardSystemController::GetSpriteRGBA(box->boxImage), "");
        _hoding->setEnabled(true);
    } else if (item == "Card") {
        const auto rarity = CardRarity(parseOr(itemId, 0));
        show(CardSystemController::GetSpriteRGBA(QUtil::GetCardInfoImage(rarity)),
             "x" + QUtil::GetStringFormatNum(value));
    } else if (item == "Box") {
        show(GUIManager::GetSpriteRGBA(iconOverride.empty() ? "reward_box" : iconOverride), "");
    } else if (item == "Skin") {
        ShowGunOrSkin(itemId);
    } else if (const BattleItem* battleItem = FindBattleItem(item)) {
        show(GUIManager::GetSpriteRGBA(RewardPassElement::GetItemSpriteName(item)),
             battleItem->hasTime ? std::to_string(value) + " mins" : QUtil::GetStringFormatNum(value));
        ShowBonusRate(item);
    }
}

void ItemDisplay::ShowGunOrSkin(const std::string& key) {
    // The icon is loaded by key for guns and skins alike, but the name is not: the key is first
    // split, and if it has no skin part it is looked up whole as a gun's name.
    GUIManager::LoadSpriteGunOrSkin(_icon, key);
    _amount->setText("");
    ConfigManager& tables = ConfigManager::instance();
    int name = 0;
    if (const SkinKeyParts skin(key); skin.skin) {
        name = tables.configItemSkin()->GetSkinNameResourceId(skin.gun, *skin.skin);
        _hoding->setEnabled(true);
    } else if (const auto gun = tables.configItem()->GetConfigByName(key)) {
        name = gun->idName;
    }
    _name->setText(name > 0 ? toUpper(QUtil::GetString(name)) : "");
}

/// Of the boosts for more cash and more points.
void ItemDisplay::ShowBonusRate(const std::string& item) {
    if (!_txtDes || !item.starts_with("X2_")) return;
    const auto rates = ConfigManager::instance().configBulletRushBoostBonus();
    // Relies on the X2_ rows of kBattleItems having a boost, as both do. A rate of 0.5 becomes 50
    // before the percent sign; without the table it shows 0.
    const float rate = rates ? rates->GetBonusRate(*FindBattleItem(item)->boost) : 0;
    _txtDes->setText(format("{0}%", rate * 100));
    _txtDes->object().setActive(true);
}

// --- The tooltip -------------------------------------------------------------------------------------------

namespace {

/// Where the tooltip opens, and how.
struct Place {
    Handle<SceneObject> parent;
    float scale = 1;
    int columns = 4;
    Vector2 screenCenter;  ///< zero: the middle
};

Handle<BaseView> ShownScreen() {
    // The view on the topmost layer wins over the main one. With no manager or view the result is
    // null, and FindPlace then changes nothing.
    const auto manager = Wrenkit::UI::ViewManager::GetInstance();
    if (!manager) return nullptr;
    const auto popup = manager->GetCurrentView(ViewLayerType::Topmost);
    return (popup ? popup : manager->GetCurrentView(ViewLayerType::Main)).as<BaseView>();
}

/// Screens in which it would be cut off have a place of their own for it.
void FindPlace(Place& place, const SceneObject& display) {
    // The order of the tests matters: a ToolTipParent on the screen wins over a promotion pack,
    // and that over a scroll view. When none fits, the parent set by OnItemHolding stays.
    const Handle<BaseView> screen = ShownScreen();
    if (!screen) return;
    const std::string_view name = screen->TypeName();
    if (name == "Screen_BulletRushView" || name == "Screen_SurvivalCupView") place.scale = 0.7f;
    const Handle<SceneObject> row = display.parent();
    if (const auto own = screen->object().componentBelow<ToolTipParent>()) {
        place.parent = own->object();
    } else if (row && row->component<PromotionPacksContentFormat>()) {
        const bool isPassPopup = name == "Popup_BuySeasonPassSkinView" && screen->QView();
        place.parent = isPassPopup ? Handle<SceneObject>(screen->QView()->object()) : row;
        place.scale = isPassPopup ? 1.2f : 1.3f;
        place.columns = 3;
        const Vector2 size = input().screenSize();
        // On a screen of 1000 by 2000 this gives (500, 2000): the middle of the width and the far
        // end of the height.
        place.screenCenter = {size.x / 2, size.y};
    } else if (const auto scroll = screen->object().componentBelow<engine::ScrollView>()) {
        if (scroll->content) place.parent = scroll->content->object();
    }
}

}  // namespace

void ItemDisplay::OnItemHolding() {
    const Handle<ToolTip> toolTip = ToolTip::Instance();
    if (!toolTip) return;
    Place place;
    place.parent = _parent ? _parent : Handle<SceneObject>(object());
    FindPlace(place, object());
    // The list is filled for a box made by SetItems, so it is tested first; otherwise such a box
    // would be taken for a box of cards with id 0. Scale, centre and columns go to this tooltip
    // alone, the others take just the parent.
    if (!_items.empty()) {
        toolTip->ShowItemsToolTip(place.parent, object(), ToolTip::ITEMS_OFFSET, _items,
                                  Vector3::one() * place.scale, place.screenCenter, place.columns);
    } else if (const SkinKeyParts skin(_itemid); skin.skin) {
        const auto gun = ConfigManager::instance().configItem()->GetConfigByName(skin.gun);
        if (!gun) return;
        toolTip->ShowGunSkinToolTip(place.parent, object(), ToolTip::GUN_SKIN_REWARD_OFFSET, gun->idItem,
                                    *skin.skin);
    } else if (_item == "Box") {
        toolTip->ShowBoxToolTip(place.parent, object(), ToolTip::BOX_REWARD_OFFSET, parseOr(_itemid, 0));
    } else if (const BattleItem* item = FindBattleItem(_item)) {
        // _firstOrLastItem is set by SetItems; a direct SetItem keeps the value of an earlier
        // call, false at first.
        if (item->consumable) {
            toolTip->ShowConsumableInfoToolTip(place.parent, object(), *item->consumable, _firstOrLastItem);
        } else {
            toolTip->ShowBoostsInfoToolTip(place.parent, object(), *item->boost, _firstOrLastItem);
        }
    }
}

DESCRIBE(ItemDisplay, Component) {
    FIELDS(_icon, _name, _amount, _txtDes, _hoding, _checkSkinSize);
    OPERATIONS(OnItemHolding);
}

}  // namespace QProject
