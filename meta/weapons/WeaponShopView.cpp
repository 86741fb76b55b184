/*
 * Runs the screen of the weapon shop: its list, the choice of a gun and what is told of it.
 * PreRender() copies the shop's state into _data, finds the chosen gun and fills the list;
 * Render() takes over later states. Clicks and purchases arrive as events in OnAction(), which
 * passes them on. Nearly everything reads the gun through CurItem(), that is, _selectedIndex in
 * _data.ItemConfigs, so both must fit together before Refresh() runs. Refresh() redraws the
 * details, the items and the buttons, and leaves what depends on the skin to FollowSkin().
 */
#include "meta/weapons/WeaponShopView.h"

#include <algorithm>
#include <utility>

#include "battle/weapons/GunSkinManager.h"
#include "config/ConfigManager.h"
#include "config/weapons/ConfigWeapon.h"
#include "core/GameDirector.h"
#include "core/Query.h"
#include "core/assets/AssetManager.h"
#include "core/definitions/EffectID.h"
#include "core/definitions/GUNID.h"
#include "core/definitions/GameState.h"
#include "core/sound/SoundManager.h"
#include "core/system/QSystem.h"
#include "core/texts/Capitals.h"
#include "core/util/QUtil.h"
#include "data/Player.h"
#include "data/Stored.h"
#include "data/UserData.h"
#include "data/economy/Properties.h"
#include "data/weapons/GunSystem.h"
#include "engine/base/Text.h"
#include "engine/object/Describe.h"
#include "engine/object/World.h"
#include "engine/time/Clock.h"
#include "engine/ui/Label.h"
#include "engine/ui/ScrollView.h"
#include "engine/ui/UiTweens.h"
#include "meta/weapons/ShopButtonCtrl.h"
#include "meta/weapons/ShopIAPButtonCtrl.h"
#include "meta/weapons/ShopSaleCtrl.h"
#include "meta/weapons/StarDisplayCtrl.h"
#include "meta/weapons/WeaponItemCtrl.h"
#include "meta/weapons/WeaponStatsCtrl.h"
#include "meta/weapons/WeaponToolTip.h"
#include "meta/weapons/WeaponUpgradeEffect.h"
#include "meta/weapons/WeaponViewBonusStats.h"
#include "meta/weapons/skins/WeaponSkinView.h"
#include "services/analytics/AppsflyerEventTracking.h"
#include "tutorial/QV2TutorialController.h"
#include "tutorial/QuickTutorial.h"
#include "tutorial/TutorialHand.h"
#include "tutorial/nodes/TutorialNode.h"
#include "ui/dialogs/GuiManager.h"
#include "ui/dialogs/QMessageBox.h"
#include "ui/navigation/GUIManager.h"
#include "ui/navigation/UIState.h"
#include "ui/navigation/state/WeaponSkinData.h"
#include "ui/widgets/badges/NotificationDot.h"
#include "ui/widgets/badges/Notifiers.h"
#include "ui/widgets/preview/ModelPicture.h"

namespace QProject {

namespace {

// Goes with the trigger for the tutorials when the shop closes.
constexpr int kNoGun = -1;
constexpr int kSecondGun = 1;       ///< its place in the list; the tutorial has the player buy it
constexpr int kUnlockControl = 14;  ///< of the older tutorial, as the next ones
constexpr int kBuyControls[] = {17, 16};
constexpr int kFirstHiddenLevel = 250;  ///< guns that only the game itself gives

}  // namespace

// Finds a hidden shop as well, so a result does not mean that the shop is on the screen.
Handle<WeaponShopView> WeaponShopView::Instance() {
    return world().first<WeaponShopView>(Include::Inactive);
}

bool WeaponShopView::IsOwnedCurItem() const {
    return IsOwnedItem(CurItem()->idItem);
}

bool WeaponShopView::IsCurrentWeaponEquipped() const {
    const int gun = CurItem()->idItem;
    return std::ranges::any_of(*_data.EquippedItems, [&](const auto& slot) { return slot.value == gun; });
}

// As an unknown id gives 0, PreRender() falls back to the first gun of the table.
int WeaponShopView::GetItemIndex(int itemId) const {
    for (int i = 0; i < _data.ItemConfigs.size(); ++i) {
        if (_data.ItemConfigs[i]->idItem == itemId) return i;
    }
    return 0;
}

// The level is the player's, so the gun matters only for the stars: at gun level 20 a skin with 3
// stars gives 23, and without a gun or buffStar it stays 20.
int WeaponShopView::GetLevelItem(const Shared<ItemConfig>& item, bool buffStar) {
    const int stars = item && buffStar ? GunSkinManager::GetBuffStarLevel(item->idItem) : 0;
    return User().GunLevel() + stars;
}

std::string WeaponShopView::GetCurrentBulletText(int itemId, int clipSize) const {
    constexpr int kClipsOfNewGun = 10;
    int stock = _data.AmmoInventory ? _data.AmmoInventory->get(itemId) : 0;
    // A gun that is not owned is shown with the stock of ten clips: a clip of 30 gives 300 and the
    // text "30/270". An owned gun without ammunition stays at "0/0".
    if (stock == 0 && !IsOwnedItem(itemId)) stock = clipSize * kClipsOfNewGun;
    // Less than a clip is shown as it is: 5 rounds for a clip of 12 give "5/0", and exactly 12
    // give "12/0".
    return stock < clipSize ? format("{0}/0", stock) : format("{0}/{1}", clipSize, stock - clipSize);
}

// --- Opening and closing ----------------------------------------------------------------------------------

void WeaponShopView::created() {
    View::created();
    // destroyed() takes the handler off again; hiding the shop does not, so events still reach it
    // while it is hidden.
    GameDirector::Events().AddEventHandler<&WeaponShopView::OnAction>(this);
    if (_powerToolTip) _powerToolTip->Hide();
    if (_bonusStats) _bonusStats->Hide();
    if (_stars) _stars->Init();
    TutorialNode::Attach(_btnBuySecondary->object(), kUnlockControl);
    // Two steps of the older tutorial point at the same button.
    for (const int control : kBuyControls) TutorialNode::Attach(_btnBuyPrimary->object(), control);
}

void WeaponShopView::destroyed() {
    GameDirector::Events().RemoveEventHandler<&WeaponShopView::OnAction>(this);
}

void WeaponShopView::enabled() {
    // A hand left from the last visit would point at something outdated, unless a tutorial has
    // asked to keep it.
    if (!KeepHand) HideHand();
}

void WeaponShopView::Show() {
    View::Show();
    AppsflyerEventTracking::FollowView(VIEW_SUB_ACTION::GUN);
    QSystem& system = *QSystem::instance();
    // Claims the state only when no other holds it. Hide() likewise gives back only the shop's
    // own, so a state set by something else survives both.
    if (system.subMapState() == SubMapState::MAP_STATE_NONE) {
        system.SetSubMapState(SubMapState::MAP_STATE_SHOP);
    }
    const List<Handle<NotificationDot>> dots =
        _scroll->content->object().componentsBelow<NotificationDot>(Include::Inactive);
    // Each of the two watches the same dots, one upwards and the other downwards.
    if (_newsAbove) _newsAbove->SetNotiContext<ScrollNotifier>().Init(dots, Vector2{0, 1});
    if (_newsBelow) _newsBelow->SetNotiContext<ScrollNotifier>().Init(dots, Vector2{0, -1});
}

void WeaponShopView::Hide() {
    if (const auto skins = WeaponSkinView::Instance()) skins->Hide();
    View::Hide();
    QSystem& system = *QSystem::instance();
    if (system.subMapState() == SubMapState::MAP_STATE_SHOP) {
        system.SetSubMapState(SubMapState::MAP_STATE_NONE);
    }
    const Shared<QProject::UIState> state = GUIManager::UIState();
    state->UpdateWeaponShopShowChallengeMode(false);
    system.SaveGame();
    // Takes back the trigger that Refresh() sets for the chosen gun.
    QV2TutorialController::SetTrigger(TutorialTriggerType::GunShop, kNoGun, false);
    if (_bonusStats) _bonusStats->Hide();
}

void WeaponShopView::PreRender() {
    _data = *GUIManager::UIState()->WeaponShopData;
    // The index must be found before the list is filled and refreshed, as the items compare theirs
    // with it and CurItem() depends on it.
    _selectedIndex = GetItemIndex(_data.SelectedWpId);
    ShowList();
    Refresh();
    // Only stored here; the guns do not slide in until it is called.
    PlayIntroAnim = [this] { PlayAppearance(); };
    SetupAutoScroll();
    QSystem::instance()->properties.CallCheckWorldMapEquipmentNotification();
    // The flag is set when CheckDisableTutorialHand hides a visible hand. It is cleared as it is
    // read, so the hand comes back once.
    if (std::exchange(reCheckTutorialHand, false)) HandTargetUpgrade();
}

/// Also whenever anything about the player has changed.
void WeaponShopView::Render(const Shared<UIState>& state) {
    // Only the data is replaced. _selectedIndex is not looked up again, so it must still fit the
    // table in the new state.
    _data = *state->WeaponShopData;
    Refresh();
    const bool isRankOpen = GunSystem::Instance()->CanUpgradeRank();
    const bool isRankNew = isRankOpen && FirstShow_Rank;
    // Ranks are shown when they are open and already explained. On the first occasion the shop
    // stays at levels, so that the explanation can point to the switch. The mode is chosen anew at
    // each render, whatever the player had switched to.
    InitInfoShow(isRankOpen && !isRankNew ? InfoShow::Rank : InfoShow::Level);
    if (!isRankNew) return;
    ExplainRanks();
}

/// Where to switch from levels to ranks, and where to buy one.
void WeaponShopView::ExplainRanks() {
    constexpr int kText = 102208;
    Steps chain;
    // The wait also ends when the shop is gone; otherwise the chain would hang on a screen that
    // never comes back.
    chain.wait(until([shop = Handle<WeaponShopView>(this)] { return !shop || shop->object().isActive(); }));
    chain.add(QuickTutorial::ShowNPC(QUtil::GetString(kText)));
    if (_toggleGroup) chain.add(QuickTutorial::ShowNode(QV2TutorialNode::On(*_toggleGroup), false));
    if (_btnUpgradeRank)
        chain.add(QuickTutorial::ShowNode(QV2TutorialNode::On(_btnUpgradeRank->object()), false));
    QuickTutorial::PushForVisit(this, FirstShow_Rank, chain);
}

// --- The list ---------------------------------------------------------------------------------------------

void WeaponShopView::ShowList() {
    // All items are put away first and then used again from the front. New ones come from the pool
    // only when there are more guns than items, and those left over stay inactive.
    for (const Handle<WeaponItemCtrl>& item : _weaponItems) item->object().setActive(false);
    const Handle<AssetManager> pools = GameDirector::Instance()->_assetManager;
    if (!pools) return;
    int shown = 0;
    for (int i = 0; i < _data.ItemConfigs.size(); ++i) {
        // Skipped guns make the places in _weaponItems differ from the indices in the table. If
        // gun 2 is hidden, gun 3 gets item 2 but is still known to it as index 3.
        if (_data.ItemConfigs[i]->levelUnlock >= kFirstHiddenLevel) continue;
        if (shown == _weaponItems.size()) {
            const auto made = pools->GetPoolObject("WeaponShopItem", _scroll->content->object());
            _weaponItems.add(made->object().component<WeaponItemCtrl>());
        }
        const Handle<WeaponItemCtrl>& item = _weaponItems[shown++];
        item->Init(_data.ItemConfigs[i], i);
        item->object().setActive(true);
        AddTutorialNodes(*item, i);
    }
}

void WeaponShopView::AddTutorialNodes(WeaponItemCtrl& item, int index) {
    constexpr int kOlderControl = 13;
    // The older tutorial looks for its gun by id, the newer one below by its index in the table.
    if (item.GunRecord()->idItem == GUNID::MP5) TutorialNode::Attach(item.object(), kOlderControl);
    if (index != kSecondGun) return;
    const Handle<QV2TutorialNode> node = QV2TutorialNode::On(item.object());
    node->nodeType = TutorialNodeType::TabGun2;
    node->offsetRectHandPosition = {30, 0, 0};
    node->offsetMaskSize = {200, 55};
    node->offsetBorder = {30, 30};
    node->Init();
}

/// The guns slide in one after the other, beginning with the chosen one.
void WeaponShopView::PlayAppearance() {
    constexpr float kStart = 0.25f, kStep = 0.1f;
    int chosen = 0;
    for (int i = 0; i < _weaponItems.size(); ++i) {
        // If the chosen gun is not in the list, the slide begins with the first item.
        if (_weaponItems[i]->GunRecord() == CurItem()) chosen = i;
    }
    for (int i = 0; i < _weaponItems.size(); ++i) {
        // The delay grows with the distance: 0.25 seconds for the chosen gun, 0.35 for its
        // neighbours, 0.45 for the next ones on both sides.
        _weaponItems[i]->PlayAppearAnim(kStart + kStep * float(std::abs(i - chosen)));
    }
    AnimSwipeGunPic(-1);
}

/// Brings the chosen gun into the middle of the list.
void WeaponShopView::SetupAutoScroll() {
    const Handle<WeaponItemCtrl>* chosen =
        _weaponItems.find([&](const auto& item) { return item->GunRecord() == CurItem(); });
    // A gun that the list leaves out has no item, and the list stays where it is.
    if (!chosen) return;
    // Items may just have been switched on; without a fresh layout, the height and the positions
    // below could be out of date.
    _scroll->content->layOutNow();
    const float window =
        (_scroll->viewport ? _scroll->viewport : _scroll->object().component<Box>())->height();
    const float hidden = _scroll->content->height() - window;
    // Positions run downwards from 0 into the negative. With a window of 400 and a content of
    // 1000, 600 are hidden; a gun at -500 gives 300 and the target 0.5. One at -100 gives -100,
    // which is clamped to 0, so the target is 1, the top. A content that fits the window stays at
    // the top.
    const float below = -(*chosen)->object().localPosition().y - window / 2;
    scrollTarget = hidden > 0 ? 1 - std::clamp(below / hidden, 0.0f, 1.0f) : 1;
    autoScroll = true;
    counter = 0;
}

void WeaponShopView::ScrollOn() {
    constexpr float kSpeed = 3;  ///< it takes a third of a second
    if (!autoScroll) return;
    counter += clock().deltaTime() * kSpeed;
    const float position = _scroll->verticalPosition();
    // Each frame covers a growing part of the way that is left. At a counter of 1 that part is the
    // whole, so the list ends exactly at the target.
    _scroll->setVerticalPosition(position + (scrollTarget - position) * std::min(counter, 1.0f));
    autoScroll = counter < 1;
}

void WeaponShopView::frame() {
    _scroll->setEnabled(!QV2TutorialController::IsRunning());  // the lesson may end while the shop is open
    ScrollOn();
}

// --- Actions ----------------------------------------------------------------------------------------------

void WeaponShopView::OnAction(const WeaponShopUIActionEvent& action) {
    if (_data.ItemConfigs.empty()) return;  // it was never shown
    // Stands before the switch, so it happens for every kind of action, even those that the shop
    // itself ignores.
    GUIManager::UIState()->UpdateWeaponSkinData({}, 0);
    switch (action.ActionType) {
        case WeaponShopUIAction::WeaponClick:
            return SelectGun(Query::GetInt("index", action.QueryStr));
        case WeaponShopUIAction::WeaponUpgrade:
            return UpgradeThisItemOK();
        case WeaponShopUIAction::UpgradeEquipment:
            return UpgradeEquipment();
        case WeaponShopUIAction::RefreshWeaponInfo:
            return Refresh();
        case WeaponShopUIAction::RefreshWeaponItem:
            // Redraws the list alone; the details of the chosen gun stay as they are.
            for (const Handle<WeaponItemCtrl>& item : _weaponItems) item->Refresh(_selectedIndex);
            return;
        case WeaponShopUIAction::UpgradeRank:
            return UpgradeRankOK();
        case WeaponShopUIAction::CheckDisableTutorialHand:
            // Must be read before the hand is hidden. It is added to the flag rather than
            // assigned, so a second event, which finds the hand already hidden, does not erase the
            // first.
            reCheckTutorialHand |= IsHandShown();
            return HideHand();
        default:
            return;
    }
}

void WeaponShopView::SelectGun(int index) {
    // A click on the chosen gun would only repeat the animation. The index has to be one of the
    // table, as CurItem() uses it directly.
    if (QMessageBox::isMessageBoxShowing() || index == _selectedIndex) return;
    if (index == kSecondGun) QV2TutorialController::TutorialNodeTypeClick(TutorialNodeType::TabGun2);
    // Needs the former index, so it is taken before that is replaced: from gun 5 to gun 2 it is
    // -3, and the picture comes from the left.
    const int way = index - _selectedIndex;
    _selectedIndex = index;
    // Keeps the choice in the shared state, from which PreRender() finds the gun again.
    GUIManager::UIState()->UpdateWeaponShopData(CurItem()->idItem);
    Refresh();
    AnimSwipeGunPic(way);
    SetupAutoScroll();
}

/// The gun comes in from the side on which it stands in the list.
void WeaponShopView::AnimSwipeGunPic(int dir) {
    constexpr float kOutside = 1200, kSeconds = 0.5f;
    if (!_gunPic) return;
    const Handle<Box> box = _gunPic->object().component<Box>();
    // When guns are chosen quickly, the former slide would otherwise go on moving the same box.
    tweensOf(box).stop();
    box->setAnchoredX(dir < 0 ? -kOutside : kOutside);
    if (_infoHolder) _infoHolder->setActive(false);
    tweenAnchored(box, {0, kSame}, kSeconds).onComplete([this] {
        if (_infoHolder) _infoHolder->setActive(true);
    });
}

// The name is taken by value, because the routine goes on over several frames, when the caller's
// string may be gone. An unknown name ends it before the shop opens.
Routine WeaponShopView::DoSelectGun(std::string picName) {
    const Shared<ItemConfig> gun = ConfigManager::instance().configItem()->GetConfigByName(picName);
    if (!gun) co_return;
    GUIManager::UIState()->UpdateWeaponSkinData(picName, 0);
    GuiManager::ShowWeaponShop(gun->idItem);
    co_await nextFrame();
    // The shop gets a frame to open and is then looked up anew, as it may not be there. If it
    // already stands at this gun, SelectGun() does nothing.
    if (const Handle<WeaponShopView> shop = Instance()) shop->SelectGun(shop->GetItemIndex(gun->idItem));
    co_await nextFrame();
    if (const auto skins = WeaponSkinView::Instance())
        skins->SelecteSkinHandler(GunSkinsUIAction::SkinClick, "SkinClick?index=0");
}

// --- What is told of the chosen gun -----------------------------------------------------------------------

void WeaponShopView::Refresh() {
    const ItemConfig& gun = *CurItem();
    if (_des) _des->setText(QUtil::GetString(gun.idDes));
    // A gun counts as shown from the first time its details appear. This comes before the items
    // are refreshed below, so that the mark for new guns vanishes from the list in the same pass.
    if (!User().showGunInShop.contains(gun.idItem)) {
        User().showGunInShop.add(gun.idItem);
        QSystem::instance()->properties.CallCheckPromoNotification();
    }
    SetupWeaponInfo();
    SetupStar();
    ShowSpecials();
    for (const Handle<WeaponItemCtrl>& item : _weaponItems) item->Refresh(_selectedIndex);
    SetupButtons();
    QV2TutorialController::SetTrigger(TutorialTriggerType::GunShop, gun.idItem, true);
    // FollowSkin() asks the view of the skins for its index, so that view must have been given the
    // gun first. It has to exist here.
    WeaponSkinView::Instance()->ShowSkinsOf(gun);
    FollowSkin();
    if (_bonusStats && _bonusStats->isShowing()) _bonusStats->SetupInfo();
}

void WeaponShopView::FollowSkin() {
    const int skin = WeaponSkinView::Instance()->SkinIndex();
    ShowModel(skin);
    // The description is that of the gun and is hidden while a skin is looked at.
    if (_des) _des->object().setActive(skin == 0);
    InitCurrentItemStats();
    SetButtonHolder();
    if (!IsPowerShown()) return;
    HidePower();  // the bubble of the gun gives way to that of the skin, or the other way round
    // This call opens or closes by turns; only because the bubble was just hidden does it open
    // again, now with the right contents.
    ShowGunPower();
}

/// For guns that the player owns, and for skins, the buttons of the skins take
/// the place of the shop's.
void WeaponShopView::SetButtonHolder() {
    const Handle<WeaponSkinView> skins = WeaponSkinView::Instance();
    // A gun not owned, in its plain look, has the shop's buttons; with skin 2 in view, or once it
    // is owned, those of the skins appear. Without a view of the skins the shop's buttons stay.
    const bool isSkins = skins && (skins->SkinIndex() != 0 || IsOwnedCurItem());
    if (_buttonHolder) _buttonHolder->setActive(!isSkins);
    if (skins) skins->ShowButtons(isSkins, IsOwnedCurItem());
}

// --- Levels and ranks -------------------------------------------------------------------------------------

void WeaponShopView::InitInfoShow(InfoShow mode) {
    // Here the marker jumps to its place; only a click on the switch lets it glide.
    if (_toggleMarker) {
        _toggleMarker->color = MarkerColor(mode);
        _toggleMarker->object().component<Box>()->setAnchoredX(MarkerPlace(mode));
    }
    OnChangeInfo(mode);
}

void WeaponShopView::OnChangeInfo(InfoShow mode) {
    constexpr int kTextLevel = 102207, kTextRank = 102211, kTextToRank = 102212, kTextToLevel = 102213;
    // Must be set before ShowProgress(), which takes the mode from this field.
    currentInfo_Show = mode;
    const bool isRank = mode == InfoShow::Rank;
    if (_btnUpgradeRank) _btnUpgradeRank->object().setActive(isRank);
    _btnUpgrade->object().setActive(!isRank);
    _levelTitle->setText(Capitals(isRank ? kTextRank : kTextLevel));
    ShowProgress();
    // Without open ranks there is nothing to switch to. In the rank mode the switch stays in any
    // case, so that there is a way back to the levels.
    if (_toggleGroup) _toggleGroup->setActive(isRank || GunSystem::Instance()->CanUpgradeRank());
    // Names the mode that a click leads to, not the present one.
    if (_toggleText) _toggleText->setText(Capitals(isRank ? kTextToLevel : kTextToRank));
}

void WeaponShopView::ShowProgress() {
    const bool isRank = currentInfo_Show == InfoShow::Rank;
    _progress->setText(isRank ? std::to_string(User().RankLevel())
                              : GunSystem::Instance()->GetGunUpgradeProgress());
    ShowGain();
}

Color WeaponShopView::MarkerColor(InfoShow mode) const {
    return mode == InfoShow::Rank ? color_Toggle_Rank : color_Toggle_Level;
}

float WeaponShopView::MarkerPlace(InfoShow mode) {
    return mode == InfoShow::Rank ? 60 : 40;
}

void WeaponShopView::OnClickToggleLevelRank() {
    constexpr float kSeconds = 0.25f;
    // Further clicks are dropped until the marker has arrived, a quarter of a second later;
    // otherwise two slides could run on it at once.
    if (!canSwitchInfo || !GunSystem::Instance()->CanUpgradeRank()) return;
    const InfoShow mode = currentInfo_Show == InfoShow::Level ? InfoShow::Rank : InfoShow::Level;
    // Without a marker there is no slide to wait for, and so canSwitchInfo is left alone.
    if (_toggleMarker) {
        canSwitchInfo = false;
        tweenColor(_toggleMarker, MarkerColor(mode), kSeconds).ease(Easing::InCubic);
        tweenAnchored(_toggleMarker->object().component<Box>(), {MarkerPlace(mode), kSame}, kSeconds)
            .onComplete([this] { canSwitchInfo = true; });
    }
    // Texts and buttons change at once and do not wait for the marker.
    OnChangeInfo(mode);
}

void WeaponShopView::OnBtnEquipEffectQuestionClick() {
    Explain(102496);
}
void WeaponShopView::OnBtnOwnEffectQuestionClick() {
    Explain(102498);
}

void WeaponShopView::Explain(int text) {
    constexpr int kTextNotice = 5178;
    SoundManager::PlayAudio2D(EffectID::ClickNormal);
    // Its only button just closes the box, so nothing in the shop depends on the answer.
    QMessageBox::Show(QMessageType::OKBtnOnly, QUtil::GetString(kTextNotice), QUtil::GetString(text),
                      [] { QMessageBox::Hide(); });
}

// Only what the template sets or calls is listed. The chosen index, the items and the copy of the
// state are filled while the shop runs.
DESCRIBE(WeaponShopView, View) {
    FIELDS(_scroll, _gunPic, _infoHolder, _gunName, _des, _gunPower, _nextPower, _levelTitle, _progress,
           _dmgBonus, _gunBuff, _dmgStat, _clipStat, _rateStat, _reloadStat, _powerToolTip, _bonusStats,
           _gunInfos, _promoteGroup, _stars, _newUpgradeNoti, _toggleGroup, _toggleText, _toggleMarker,
           color_Toggle_Level, color_Toggle_Rank, _buttonHolder, _btnBuyPrimary, _btnBuySecondary,
           _btnUpgrade, _btnUpgradeRank, _btnBuyIAP, _saleCtrl, _btnSkin, _gunPowerNoti, _tipLbl,
           _allGunsLabel, _upgradeEffect, topLeftCorner, _newsAbove, _newsBelow);
    OPERATIONS(OnClickToggleLevelRank, OnBtnEquipEffectQuestionClick, OnBtnOwnEffectQuestionClick,
               ShowGunPower, OnButtonShowGunPower, OpenSkins, GoNewUpgradeShop);
}

}  // namespace QProject
