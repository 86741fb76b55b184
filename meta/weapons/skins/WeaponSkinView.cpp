/*
 * Runs the panel on which the player leafs through the skins of one gun. ShowSkinsOf settles the
 * gun and the skin in _data; PreRender turns them into a sorted list and a cell number, _curIndex,
 * from which Refresh draws the panel. Cell 0 is the gun itself and cell n is _skinConfigs[n - 1],
 * a rule that the cells, the scrolling and the choosing all share. A click arrives as an event, a
 * step from a button, and both end in Select. The cells come from a pool and are built anew only
 * when the gun or the list has changed or the panel was closed.
 */
#include "meta/weapons/skins/WeaponSkinView.h"

#include <algorithm>
#include <utility>
#include "data/weapons/OwnedSkins.h"
#include "engine/ui/Box.h"
#include "meta/weapons/WeaponToolTip.h"
#include "meta/weapons/collection/SkillSetButton.h"
#include "meta/weapons/skins/WeaponSkinStat.h"
#include "ui/navigation/UIState.h"

#include "battle/weapons/GunSkinManager.h"
#include "config/ConfigManager.h"
#include "config/skins/ConfigWeaponSkin.h"
#include "config/weapons/ConfigWeapon.h"
#include "core/GameDirector.h"
#include "core/Query.h"
#include "core/assets/AssetManager.h"
#include "core/definitions/EffectID.h"
#include "core/definitions/GameState.h"
#include "core/sound/SoundManager.h"
#include "core/system/QSystem.h"
#include "data/Player.h"
#include "data/UserData.h"
#include "engine/object/Describe.h"
#include "engine/object/SceneObject.h"
#include "engine/time/Clock.h"
#include "engine/ui/Control.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "engine/ui/ScrollView.h"
#include "meta/inventory/UIActionEvents.h"
#include "meta/weapons/ShopButtonCtrl.h"
#include "meta/weapons/WeaponShopView.h"
#include "meta/weapons/skins/GunSkinItemCtrl.h"
#include "tutorial/QV2TutorialController.h"
#include "tutorial/QV2TutorialNode.h"
#include "tutorial/TutorialHand.h"
#include "ui/dialogs/GuiManager.h"
#include "ui/navigation/GUIManager.h"
#include "ui/navigation/state/WeaponSkinData.h"
#include "ui/widgets/badges/NotificationDot.h"
#include "ui/widgets/badges/Notifiers.h"

namespace QProject {

namespace {

struct LiveSkinView {
    Handle<WeaponSkinView> view;
};

// Null while there is no director. BuildCells tests this before it releases or takes a cell.
Handle<AssetManager> CellPools() {
    const Handle<GameDirector> director = GameDirector::Instance();
    return director ? director->_assetManager : nullptr;
}

/// The step tutorial points at one skin. A cell that is used again may still bear its mark.
void MarkForTutorial(SceneObject& cell, const WeaponSkinRecord& skin) {
    constexpr int kTaughtSkin = 27;
    if (skin.picName != "Blaster" || skin.index != kTaughtSkin)
        return destroy(cell.component<QV2TutorialNode>());
    const Handle<QV2TutorialNode> node = QV2TutorialNode::On(cell);
    node->nodeType = TutorialNodeType::SelectSkin;
    node->offsetRectHandPosition = {0, 30, 0};
    node->offsetMaskSize = {120, 30};
    node->offsetBorder = {30, 30};
    node->Init();
}

}  // namespace

Handle<WeaponSkinView> WeaponSkinView::Instance() {
    return sessionState<LiveSkinView>().view;
}

Shared<WeaponSkinRecord> WeaponSkinView::SkinConfig() const {
    return _curIndex > 0 ? _skinConfigs[_curIndex - 1] : nullptr;
}

// The skin's own number, not the cell's: after sorting, cell 1 may well hold skin 27.
int WeaponSkinView::SkinIndex() const {
    return _curIndex > 0 ? SkinConfig()->index : 0;
}

// --- Opening and closing ----------------------------------------------------------------------------------

void WeaponSkinView::created() {
    View::created();
    sessionState<LiveSkinView>().view = this;
    // Registered for the whole life of the view and not just while it is open. Events therefore
    // reach a closed panel too, which is why SelecteSkinHandler tests isOpen.
    GameDirector::Events().AddEventHandler<&WeaponSkinView::Dispatch>(this);
    _btnCheatForceGet->clicked.add(this, &WeaponSkinView::CheatGetSkin);
    _btnSkillSet->Setup([this] { GUIManager::UIState()->WeaponSkinData->SkinId = SkinIndex(); });
}

void WeaponSkinView::destroyed() {
    GameDirector::Events().RemoveEventHandler<&WeaponSkinView::Dispatch>(this);
}

void WeaponSkinView::enabled() {
    if (!KeepHand) HideHand();
}

// Unlike its namesake without arguments, this doesn't touch the cells. It leaves the wanted gun
// and skin in the UI state and opens the shop at that gun. An unknown gun changes nothing.
void WeaponSkinView::InitListGunSkins(const std::string& picName, int skinID) {
    const Shared<ItemConfig> gun = Tables().configItem()->GetConfigByName(picName);
    if (!gun) return;
    GUIManager::UIState()->UpdateWeaponSkinData(picName, skinID);
    GuiManager::ShowWeaponShop(gun->idItem);
}

// Chooses the skin to open with. A wish in the UI state for this gun wins; otherwise a panel
// already open on the gun keeps its skin; otherwise it is the skin being worn, or 0 when the gun
// isn't owned.
void WeaponSkinView::ShowSkinsOf(const ItemConfig& gun) {
    const Data& wanted = *GUIManager::UIState()->WeaponSkinData;
    if (wanted.PicName == gun.picName) {
        _data = wanted;
    } else if (!isOpen || _data.PicName != gun.picName) {
        const bool isOwned = User().Inventory().contains(gun.idItem);
        _data = {gun.picName, isOwned ? GunSkinManager::GetCurSkinIndex(gun.idItem) : 0};
    }
    isOpen ? PreRender() : Show();
}

void WeaponSkinView::Show() {
    isOpen = true;
    View::Show();
    QSystem& system = *QSystem::instance();
    // Claims the state only when no other is set. Hide in turn clears only the shop's own, so a
    // state set by another screen is left alone.
    if (system.subMapState() == SubMapState::MAP_STATE_NONE)
        system.SetSubMapState(SubMapState::MAP_STATE_SHOP);
}

void WeaponSkinView::Hide() {
    View::Hide();
    isOpen = false;
    _curIndex = 0;
    // Makes the next InitListGunSkins build and scroll again, even if the panel opens on the same
    // gun.
    scrolledTo.reset();
    ScrollRectRef->setEnabled(true);  // a tutorial may have ended halfway
    HidePower();
    QSystem& system = *QSystem::instance();
    if (system.subMapState() == SubMapState::MAP_STATE_SHOP)
        system.SetSubMapState(SubMapState::MAP_STATE_NONE);
    // Drops the wish, or the next opening on this gun would go to it and not to the skin being
    // worn.
    GUIManager::UIState()->WeaponSkinData->PicName.clear();
}

// Filtering and sorting must both be finished before the cell is looked up, since _curIndex is a
// position in the final list.
void WeaponSkinView::PreRender() {
    _gunConfigs = Tables().configItem()->GetConfigByName(_data.PicName);
    _skinConfigs = Tables().configItemSkin()->GetSkinRecordsForSaleByPicName(_data.PicName);
    _skinConfigs.removeWhere([](const Shared<WeaponSkinRecord>& skin) {  // else a suggestion could choose it
        return !QSystem::instance()->skins.ShowInGunShop(SkinKey(skin->picName, skin->index));
    });
    // False sorts before true, so owned skins lead: an owned one with indexInShop 5 stands before
    // one not owned with 1. Ties keep the order of the table.
    std::ranges::stable_sort(_skinConfigs, {}, [](const Shared<WeaponSkinRecord>& skin) {
        return std::pair(!QSystem::instance()->skins.isOwnedGunSkin(skin->picName, skin->index),
                         skin->indexInShop);
    });
    // No match gives -1 and thus cell 0, the gun itself. That also covers a wanted skin that was
    // filtered out above.
    _curIndex = 1 + _skinConfigs.findIndex([&](const auto& skin) { return skin->index == _data.SkinId; });
    Refresh();
    InitListGunSkins();
}

void WeaponSkinView::OnBtnSkinCollectionClick() {
    SoundManager::PlayAudio2D(EffectID::N_Select_Skin);
    GUIManager::ShowView("Screen_SkinCollectionView");
}

// --- The cells --------------------------------------------------------------------------------------------

void WeaponSkinView::InitListGunSkins() {
    if (!_gunConfigs || !object().isActive()) return;
    // Whenever the order has changed too: a cell must stand for the skin that it shows.
    const bool isSame = gunOfCells == _gunConfigs->idItem && std::ranges::equal(skinsOfCells, _skinConfigs);
    if (!isSame || !scrolledTo) BuildCells();
    RefreshSkinItems();
    if (isSame && scrolledTo == _curIndex) return;  // the player may be scrolling
    scrolledTo = _curIndex;
    // An earlier routine may still be waiting for the end of its frame, and only the latest should
    // scroll.
    initListGunCoroutine.stop();
    initListGunCoroutine = start(ScrollAfterLayout());
}

void WeaponSkinView::ReleaseCells() {
    for (const Handle<GunSkinItemCtrl>& cell : std::exchange(_gunSkinItems, {})) {
        if (cell) CellPools()->ReleasePoolObject(cell);
    }
}

void WeaponSkinView::BuildCells() {
    if (!CellPools()) return;
    // The old cells go back first, so the pool can hand them out again for the new list.
    ReleaseCells();
    gunOfCells = _gunConfigs->idItem;
    skinsOfCells = _skinConfigs;
    const auto add = [this] {
        const auto made = CellPools()->GetPoolObject("GunSkinItem", _skinItemsHolder);
        _gunSkinItems.add(made->object().component<GunSkinItemCtrl>());
        return _gunSkinItems.last();
    };
    // The gun's cell is added first and each skin after it at i + 1. That keeps positions in
    // _gunSkinItems equal to _curIndex, as SetupAutoScroll needs.
    add()->Init(_gunConfigs, 0, _leftPivot, _rightPivot);
    for (int i = 0; i < _skinConfigs.size(); ++i) {
        const Handle<GunSkinItemCtrl> cell = add();
        cell->Init(_skinConfigs[i], i + 1, _leftPivot, _rightPivot);
        MarkForTutorial(cell->object(), *_skinConfigs[i]);
    }
    // Collected after all cells are in place, and with inactive dots, so that both arrows watch
    // every cell of the new list. The vectors tell right from left.
    const auto dots = _skinItemsHolder->componentsBelow<NotificationDot>(Include::Inactive);
    redNotiScrollRight->SetNotiContext<ScrollNotifier>().Init(dots, Vector2{1, 0});
    redNotiScrollLeft->SetNotiContext<ScrollNotifier>().Init(dots, Vector2{-1, 0});
}

void WeaponSkinView::RefreshSkinItems() {
    for (const Handle<GunSkinItemCtrl>& cell : _gunSkinItems) cell->Refresh(_curIndex);
}

// --- Choosing ---------------------------------------------------------------------------------------------

void WeaponSkinView::Dispatch(const GunSkinsUIActionEvent& action) {
    SelecteSkinHandler(action.ActionType, action.QueryStr);
}

void WeaponSkinView::SelecteSkinHandler(GunSkinsUIAction actionType, const std::string& query) {
    constexpr int kAny = -1;
    // The player's own action ends the wish in the UI state, and this happens even for events that
    // are ignored below.
    GUIManager::UIState()->WeaponSkinData->PicName.clear();
    if (actionType != GunSkinsUIAction::SkinClick || !isOpen) return;
    const int cell = Query::GetInt("index", query);
    // The upper bound is allowed, because the gun's cell makes one more than there are skins. A
    // click on the chosen cell does nothing.
    if (cell == _curIndex || cell < 0 || cell > _skinConfigs.size()) return;
    if (cell == 1) {
        QV2TutorialController::TutorialNodeTypeClick(TutorialNodeType::SelectSkin);
        QV2TutorialController::SetTrigger(TutorialTriggerType::SelectSkin, kAny, true);
    }
    Select(cell);
}

/// Around both ends.
void WeaponSkinView::Step(int way) {
    GUIManager::UIState()->WeaponSkinData->PicName.clear();
    const int cells = _skinConfigs.size() + 1;
    // Adding the count keeps the sum from going negative: with 5 cells, a step of -1 from cell 0
    // gives (0 - 1 + 5) % 5 = 4, the last one.
    Select((_curIndex + way + cells) % cells);
}

void WeaponSkinView::Select(int cell) {
    // Both are set together, so a later InitListGunSkins with the same cells finds the scrolling
    // done and leaves the player's position alone.
    scrolledTo = _curIndex = cell;
    Refresh();
    RefreshSkinItems();
    SetupAutoScroll();
    WeaponShopView::Instance()->FollowSkin();
}

// --- Scrolling --------------------------------------------------------------------------------------------

Routine WeaponSkinView::ScrollAfterLayout() {
    co_await endOfFrame();
    SetupAutoScroll();
}

/// Brings the chosen cell into the middle, as far as the ends of the list allow.
void WeaponSkinView::SetupAutoScroll() {
    // Without pools no cells were built, and there is nothing to scroll to.
    if (_curIndex >= _gunSkinItems.size()) return;
    ScrollRectRef->content->layOutNow();
    const float window = RectScroll->width();
    const float hidden = ScrollRectRef->content->width() - window;
    const float left = _gunSkinItems[_curIndex]->object().localPosition().x - window / 2;
    // With a window of 600 and a content of 1600, 1000 are hidden. A cell at 800 wants its window
    // to begin at 500, which gives 0.5; one at 100 would give -0.2 and is held at 0. When
    // everything fits, hidden isn't positive and the division is avoided.
    desHorizontalNormalizedPosition = hidden > 0 ? std::clamp(left / hidden, 0.0f, 1.0f) : 0;
    autoScroll = true;
    counter = 0;
}

// Each frame covers a share of the distance still left, and the share grows with the time passed:
// after 0.1 seconds it is 0.3. At 1 the whole rest is covered, so the list lands exactly on its
// target.
void WeaponSkinView::frame() {
    constexpr float kSpeed = 3;  // it takes a third of a second
    if (!autoScroll) return;
    counter += clock().deltaTime() * kSpeed;
    const float position = ScrollRectRef->horizontalPosition();
    // The cap keeps a long frame from overshooting: half a second would otherwise give a share of
    // 1.5.
    ScrollRectRef->setHorizontalPosition(position + (desHorizontalNormalizedPosition - position) *
                                                        std::min(counter, 1.0f));
    autoScroll = counter < 1;
    // Ends any movement the scroll view still has of its own, which could carry the list off its
    // target.
    if (!autoScroll) ScrollRectRef->stopMovement();
}

DESCRIBE(WeaponSkinView, View) {
    FIELDS(ScrollRectRef, RectScroll, _skinItemsHolder, _leftPivot, _rightPivot, redNotiScrollRight,
           redNotiScrollLeft, _skinName, _skinProperties, _skinIndex, _gunPowerTxt, _skinPic,
           ListWeaponSkinStat, txtSkinBonusAtt, txtSkinBonusValue, _buffStat, _equipEffectHeader,
           _equipEffectContent, _skinCondition, _equipEffectBG, GunPWToolTip, _btnSkillSet, _buttonHolder,
           _btnBuyPrimary, _btnBuySecondary, _btnEquipGun, _goNoti, notiDot, QV2TutorialNode,
           _btnCheatForceGet, _textBtnCheatGetSkin);
    OPERATIONS(NextSkin, PreSkin, OnBtnSkinCollectionClick, OnBtnPowerClick, HidePower,
               OnBtnEquipEffectQuestionClick, OnBtnOwnEffectQuestionClick, GetFreeSkinOnCompleteMission);
}

}  // namespace QProject
