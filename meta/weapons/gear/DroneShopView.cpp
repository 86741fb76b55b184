/*
 * Runs the drone shop screen around one selected index into DroneRecords. PreRender() rebuilds the
 * row of cells from the shared state; a cell's click comes back as an event to Dispatch(), which
 * moves the index, and Refresh() redraws the details, stats, marks and button from it. The button
 * leads to Offer() and Buy() for a drone the player lacks, or to Carry() for an owned one; a
 * completed purchase and Carry() both end in Refresh(). PreRender() has to come first, as it sets
 * _data, on which Selected() depends. GetCur() and GetNext() stand apart as static price lookups.
 */
#include "meta/weapons/gear/DroneShopView.h"

#include "config/ConfigManager.h"
#include "config/drones/ConfigDrone.h"
#include "config/drones/ConfigUpgradeDrone.h"
#include "core/GameDirector.h"
#include "core/Query.h"
#include "core/definitions/EffectID.h"
#include "core/definitions/TradeFeature.h"
#include "core/sound/SoundManager.h"
#include "core/system/FeatureState.h"
#include "core/system/QSystem.h"
#include "core/texts/BuyQuestion.h"
#include "core/texts/Capitals.h"
#include "core/util/NumberExtensions.h"
#include "core/util/QUtil.h"
#include "data/Player.h"
#include "data/UserData.h"
#include "data/economy/Money.h"
#include "data/economy/Properties.h"
#include "data/weapons/OwnedDrones.h"
#include "engine/base/Format.h"
#include "engine/base/Text.h"
#include "engine/object/Describe.h"
#include "engine/object/World.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "engine/ui/UiTweens.h"
#include "meta/weapons/GunInfoCtrl.h"
#include "meta/weapons/ItemStarCtrl.h"
#include "meta/weapons/ShopButtonCtrl.h"
#include "meta/weapons/WeaponStatsCtrl.h"
#include "meta/weapons/gear/DroneItemCtrl.h"
#include "ui/dialogs/QMessageBox.h"
#include "ui/navigation/GUIManager.h"
#include "ui/navigation/UIState.h"
#include "ui/navigation/state/DroneShopData.h"

namespace QProject {

void DroneShopView::Open() {
    // The records go into the state before the view is shown, because PreRender() builds its cells
    // from them.
    GUIManager::UIState()->DroneShopData->DroneRecords = Tables().configDrone()->GetAllConfig();
    GUIManager::ShowView("Screen_DroneShopView", With());
}

void DroneShopView::created() {
    View::created();
    // Paired with the removal in destroyed(), so that no handler is left on a view that is gone.
    GameDirector::Events().AddEventHandler<&DroneShopView::Dispatch>(this);
}
void DroneShopView::destroyed() {
    GameDirector::Events().RemoveEventHandler<&DroneShopView::Dispatch>(this);
}

void DroneShopView::PreRender() {
    _data = GetState()->DroneShopData;
    // The old cells go first, since the view can be rendered again and cell i has to stand for
    // DroneRecords[i]; Refresh() walks both lists with one index.
    for (const Handle<DroneItemCtrl>& cell : _droneItems) destroy(Handle<SceneObject>(cell->object()));
    _droneItems.clear();
    _normalToken->setText(std::to_string(_data->NormalTickets));
    _vipToken->setText(std::to_string(_data->VipTickets));
    for (int i = 0; i < _data->DroneRecords.size(); ++i) {
        const auto cell = world().copy(_droneItem->object(), _droneItemHolder)->component<DroneItemCtrl>();
        cell->Init(*_data->DroneRecords[i], i);
        _droneItems.add(cell);
    }
    // With no drones, or an index past the end of a shorter list, Selected() would read out of
    // range, so the details are left alone.
    if (_selectedIndex >= _droneItems.size()) return;
    Refresh();
    AnimSwipeDronePic(1);
    QSystem::instance()->properties.CallCheckWorldMapEquipmentNotification();
}

void DroneShopView::Dispatch(const DroneShopUIActionEvent& event) {
    const int index = Query::GetInt("index", event.QueryStr);
    if (index == _selectedIndex) return;
    // The distance is taken before the index changes. From drone 0 to drone 2 it is 2 and the new
    // picture comes from the right; on the way back it is -2 and it comes from the left.
    AnimSwipeDronePic(index - _selectedIndex);
    _selectedIndex = index;
    Refresh();
}

const Shared<DroneConfig>& DroneShopView::Selected() const {
    return _data->DroneRecords[_selectedIndex];
}

void DroneShopView::Refresh() {
    constexpr float kBetween = 0.25f;
    const DroneConfig& drone = *Selected();
    const int level = QUtil::GetLevelDrone(drone.idItem);
    // Null when the table has no row for this level; GetItemStatsData() then gives full bars.
    _currentUpgradeRecord = Tables().configUpgradeDrone()->GetConfigByIdLevel(drone.idItem, level);
    GUIManager::LoadSpriteGunOrSkin(_dronePic, drone.picName);
    _droneName->setText(QUtil::GetString(drone.idName));
    // The placeholders are out of order: {1} and {2} put the coloured sub name on the first line,
    // {0} the description below it.
    _droneDes->setText(format("<color=#{1}>{2}</color>\n{0}", QUtil::GetString(drone.idDes),
                              drone.subNameColorHex, QUtil::GetString(drone.idNameSub)));
    for (const Handle<GunInfoCtrl>& info : _droneInfos) {
        // Panels are matched by object name, so one whose name differs from picName stays hidden.
        const bool isIts = info->object().name() == drone.picName;
        info->object().setActive(isIts);
        if (isIts) info->ShowInfo();
    }
    _starHolder->SetupStar(level);
    const auto show = [&](const Handle<WeaponStatsCtrl>& row, const char* title, DroneAttribute attribute) {
        // The enum's value spaces the rows, with 0, 0.25 and 0.5, and also picks the piece of
        // progressShow, so its order has to fit the config.
        row->Init(title, GetItemStatsData(attribute), kBetween * float(attribute), WeaponStatsCtrl::kNoValue,
                  0, 0);
    };
    show(_progressDmg, "DMG BONUS", DroneAttribute::Dmg);
    show(_progressDelayTime, "DELAY TIME", DroneAttribute::DelayTime);
    show(_progressDeployTime, "DEPLOY TIME", DroneAttribute::DeployTime);
    for (int i = 0; i < _droneItems.size(); ++i) {
        _droneItems[i]->Refresh(_selectedIndex);
        _droneItems[i]->_carried->setActive(_data->DroneRecords[i]->idItem == User().equippedDrone);
    }
    SetupButton();
}

/// What there is, what the next level adds, the rest. A full bar without them.
List<int> DroneShopView::GetItemStatsData(DroneAttribute attribute) const {
    constexpr int kParts = 3;
    const List<int> full = {1, 0, 0};
    if (!_currentUpgradeRecord) return full;
    // Bars are parted by ';' and the numbers in a bar by ':'. From "5:2:3;4:1:5;6:0:4" DelayTime,
    // which is 1, gets 4, 1 and 5. Empty pieces are dropped: a trailing ';' does no harm, but a
    // bar left empty in the middle shifts the later ones.
    const auto bars = split(_currentUpgradeRecord->progressShow, ';', EmptyPieces::Drop);
    if (int(attribute) >= bars.size()) return full;
    const List<std::string> parts = split(bars[int(attribute)], ':');
    // A bar without exactly three pieces counts as missing, while a piece that isn't a number
    // becomes 0 and the bar is still used.
    if (parts.size() != kParts) return full;
    List<int> values;
    for (const std::string& part : parts) values.add(parseOr(part, 0));
    return values;
}

void DroneShopView::AnimSwipeDronePic(int dir) {
    constexpr float kWay = 800, kSeconds = 0.5f;
    // A running slide is stopped first, or two tweens would move the same box.
    _dronePicSwipeTween.stop();
    // The start is 800 units off per step, so 2 starts at 1600 and -1 at -800; the slide takes
    // half a second whatever its length.
    _dronePic->box().setAnchoredX(float(dir) * kWay);
    _dronePicSwipeTween = tweenAnchored(_dronePic->box(), {0, kSame}, kSeconds);
}

// --- Buying and taking along ------------------------------------------------------------------------------

void DroneShopView::SetupButton() {
    constexpr int kTextBuy = 101720, kTextEquip = 101739, kTextStays = 104102;
    const DroneConfig& drone = *Selected();
    const bool isOwned = OwnedDrones::Has(drone), isCarried = User().equippedDrone == drone.idItem;
    ShopButtonCtrl::Data button;
    button.MainText = Capitals(!isOwned ? kTextBuy : isCarried ? kTextStays : kTextEquip);
    if (!isOwned) {
        button.IconName = "Icon_Money0";
        button.SubText = IntExtensions::ConvertNumericOutBattleWithOutDot(drone.price);
    }
    button.Interactable = true;
    button.UseLockCover = false;
    // Ownership and selection are looked up at the click, not when the button is set up.
    button.OnClick = [this] { OwnedDrones::Has(*Selected()) ? Carry() : Offer(); };
    _btnEquip->Init(button);
}

/// Asks first. Who can't pay is offered what is missing, and then comes back here.
void DroneShopView::Offer() {
    constexpr int kTextConfirm = 3005;
    const Shared<DroneConfig> drone = Selected();
    if (User().GameMoney() < drone->price) {
        TradeOptions options;
        // The handle is tested because the view may be gone by the time the money is bought.
        // Offer() then starts over with the balance and selection of that moment.
        options.afterBuyResource = [shop = Handle<DroneShopView>(this)] {
            if (shop) shop->Offer();
        };
        return QSystem::instance()->money.AddGameMoney(-drone->price, TradeFeature::BuyDrone, options);
    }
    // The drone is captured with the question, so the one asked about is bought even if the
    // selection has moved since.
    const auto buy = [shop = Handle<DroneShopView>(this), drone] {
        QMessageBox::Hide();
        if (shop) shop->Buy(drone);
    };
    QMessageBox::Show(QMessageType::Question, QUtil::GetString(kTextConfirm),
                      BuyQuestion(QUtil::GetString(drone->idName), drone->price, PriceType::PriceTypeGame),
                      buy, [] { QMessageBox::Hide(); });
}

/// A new drone comes along at once.
void DroneShopView::Buy(const Shared<DroneConfig>& drone) {
    QSystem& system = *QSystem::instance();
    if (OwnedDrones::Has(*drone)) return;  // nobody pays twice
    TradeOptions options;
    options.itemId = drone->picName;
    system.money.AddGameMoney(-drone->price, TradeFeature::BuyDrone, options);
    // The trade reports its result in this flag, which has to be read before the drone is handed
    // over.
    if (!system.features.isSpentMoneySuccess) return;
    OwnedDrones::Add(*drone);
    User().equippedDrone = drone->idItem;
    system.SaveGameLocal();
    SoundManager::PlayAudio2D(EffectID::N_Upgrade);
    Refresh();
}

void DroneShopView::Carry() {
    // Refresh() has to follow, because the button's text and the carried marks are read from
    // User().equippedDrone.
    OwnedDrones::Carry(*Selected());
    SoundManager::PlayAudio2D(EffectID::N_Equip_Gun);
    Refresh();
}

// --- Prices -----------------------------------------------------------------------------------------------

namespace {

int PriceOf(const Shared<UpgradeDroneRecord>& level, DroneShopView::ResourceType resource) {
    // -1 keeps a missing level apart from one that costs nothing.
    if (!level) return -1;
    switch (resource) {
        case DroneShopView::ResourceType::Money:
            return level->price;
        case DroneShopView::ResourceType::Normal:
            return level->normalPart;
        default:
            return level->specialPart;
    }
}

Shared<UpgradeDroneRecord> LevelOf(const DroneConfig& drone, int further) {
    const int level = QUtil::GetLevelDrone(drone.idItem) + further;
    return Tables().configUpgradeDrone()->GetConfigByIdLevel(drone.idItem, level);
}

}  // namespace

int DroneShopView::GetCur(const DroneConfig& drone, ResourceType resource) {
    return PriceOf(LevelOf(drone, 0), resource);
}

int DroneShopView::GetNext(const DroneConfig& drone, ResourceType resource) {
    const auto next = LevelOf(drone, 1);
    // With rows for levels 1 to 5, a drone at 4 and one at 5 both get the price of level 5. If the
    // present level has no row either, the result is -1.
    return next ? PriceOf(next, resource) : GetCur(drone, resource);
}

DESCRIBE(DroneShopView, View) {
    FIELDS(_droneItemHolder, _droneItem, _droneInfos, _dronePic, _droneName, _droneDes, _normalToken,
           _vipToken, _starHolder, _progressDmg, _progressDelayTime, _progressDeployTime, _btnEquip);
}

}  // namespace QProject
