/*
 * Fills the cells of the collection list and lets them appear one after the other. Init only binds
 * a row and counts the owned skins; frame() then waits until the cell is in sight, has RealInit
 * fill it and put it in a queue, and calls Appear when its time is up. The queue is a single delay
 * shared by all cells, so each cell that joins must leave it exactly once through LeaveQueue. A
 * touch on a skin hands gun and skin to the UI state and goes back one screen.
 */
#include "meta/weapons/collection/SkinCollectionItem.h"

#include <algorithm>
#include "data/economy/Purchases.h"
#include "data/weapons/OwnedSkins.h"
#include "meta/weapons/skins/SkinPictures.h"

#include "battle/hud/Shown.h"
#include "config/skins/ConfigWeaponSkin.h"
#include "core/definitions/EffectID.h"
#include "core/sound/SoundManager.h"
#include "core/system/QSystem.h"
#include "core/util/QUtil.h"
#include "engine/base/Format.h"
#include "engine/base/Queue.h"
#include "engine/base/Text.h"
#include "engine/object/Describe.h"
#include "engine/object/SceneObject.h"
#include "engine/object/World.h"
#include "engine/session/Session.h"
#include "engine/time/Clock.h"
#include "engine/tween/Tweens.h"
#include "engine/ui/Control.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "meta/weapons/collection/SkinCollectionController.h"
#include "meta/weapons/collection/SkinCollectionView.h"
#include "ui/navigation/GUIManager.h"
#include "ui/navigation/UIState.h"
#include "ui/widgets/badges/NotificationDot.h"
#include "ui/widgets/badges/Notifiers.h"

namespace QProject {

namespace {

constexpr float kBetweenCells = 0.1f;  // seconds

/// How long the cell that was filled last has to wait.
float& CUR_DELAY() {
    struct Queue {
        float delay = 0;
    };
    return sessionState<Queue>().delay;
}

}  // namespace

// --- A skin -----------------------------------------------------------------------------------------------

bool SkinItem::Init(const Handle<SkinCollectionItem>& collection, const std::string& skinKey) {
    const SkinKeyParts key(skinKey);
    skinCollectionItem = collection;
    gun = key.gun;
    // A key that names only a gun stands for skin 0.
    skin = key.skin.value_or(0);
    const bool isOwned = QSystem::instance()->skins.isOwnedGunSkin(gun, skin);
    GUIManager::LoadSpriteGunOrSkin(SkinIcon, skinKey);
    SkinName->setText(toUpper(NameOfSkin(gun, skin)));
    Activated->setActive(isOwned);
    object().setActive(true);
    return isOwned;
}

void SkinItem::OnClickMe() {
    const Handle<SkinCollectionView> view = SkinCollectionView::Instance();
    GUIManager::UIState()->UpdateWeaponShopData(QSystem::instance()->purchases.GetGunID(gun));
    GUIManager::UIState()->UpdateWeaponSkinData(gun, skin);
    // Remembers tab and collection before the screen closes, so that the next Show can scroll back
    // to them.
    view->CachePosition(skinCollectionItem->ConfigSkinCollectionRecord->ID);
    SoundManager::PlayAudio2D(EffectID::ClickNormal);
    GUIManager::BackHandle(ViewLayerType::Topmost);
}

// --- A collection -----------------------------------------------------------------------------------------

void SkinCollectionItem::Init(const Shared<QProject::ConfigSkinCollectionRecord>& row) {
    // A reused cell may still be queued. Its share of the delay must be given back before the
    // state returns to Wait, or it would stay in the shared sum.
    LeaveQueue();
    NotificationDot->SetNotiContext<DefaultNotifier>();
    ConfigSkinCollectionRecord = row;
    object().setActive(true);
    Dummy->setActive(false);
    // Needed before the cell is filled, since the view sorts by state and completion right after
    // Init.
    CheckData();
    initState = InitState::Wait;
}

void SkinCollectionItem::CheckData() {
    const List<std::string>& skins = ConfigSkinCollectionRecord->SkinRequired;
    CountActivated = int(std::ranges::count_if(
        skins, [](const std::string& skin) { return QSystem::instance()->skins.isOwnedGunSkin(skin); }));
    myState = CountActivated == skins.size() ? MyState::Enable : MyState::Inprogress;
}

float SkinCollectionItem::CompleteRate() const {
    // The lower limit of 1 keeps a row without required skins from dividing by zero; its rate is
    // 0.
    return float(CountActivated) / float(std::max(1, ConfigSkinCollectionRecord->SkinRequired.size()));
}

void SkinCollectionItem::RealInit() {
    const QProject::ConfigSkinCollectionRecord& row = *ConfigSkinCollectionRecord;
    // Hides the skins of the previous row first; SkinItem::Init shows again those that this row
    // needs.
    for (const Handle<SkinItem>& cell : ListSkinItem) SetShown(cell, false);
    for (int i = 0; i < row.SkinRequired.size(); ++i) {
        SceneObject& first = ListSkinItem.first()->object();
        // The pool grows by one copy at a time and never shrinks, so the template must hold at
        // least one skin cell.
        if (i == ListSkinItem.size())
            ListSkinItem.add(world().copy(first, first.parent())->component<SkinItem>());
        ListSkinItem[i]->Init(this, row.SkinRequired[i]);
    }
    // Counted again, because skins may have been bought between Init and the moment the cell came
    // into sight.
    CheckData();
    BG->color = BGColor[int(myState)];
    BtnClaim->interactable = true;
    SetShown(BtnClaim, myState == MyState::Enable);
    TxtProgress->setText(format("<color=#ADFF00>{0}</color> / {1}", CountActivated, row.SkinRequired.size()));
    TxtName->setText(QUtil::GetString(row.NameLocalize));
    for (int i = 0; i < Values.size(); ++i) {
        Values[i]->setText(format("+ {0:N0}%", row.Bonus * 100));
        // Only the label whose index equals the state stays visible, so Values and BGColor must
        // follow the order of MyState.
        Values[i]->object().parent()->setActive(i == int(myState));
    }
    Dummy->setActive(false);
    // The shared delay grows first and is then copied: three cells filled in one frame wait 0.1,
    // 0.2 and 0.3 seconds.
    counter = CUR_DELAY() += kBetweenCells;
    initState = InitState::Inited;
}

bool SkinCollectionItem::IsInSight() const {
    const Handle<SkinCollectionView> view = SkinCollectionView::Instance();
    const float height = object().position().y;
    // Tests the cell's own position, not its edges, against the two markers.
    return view && height >= view->Bot->position().y && height <= view->Top->position().y;
}

/// Also when it is hidden before its turn: else all later ones would wait for it for ever.
void SkinCollectionItem::LeaveQueue() {
    if (initState != InitState::Inited) return;
    // With three cells waiting, the first to appear lowers the sum from 0.3 to 0.2, so a cell
    // filled then waits 0.3, again 0.1 behind the last. The limit at 0 absorbs rounding.
    CUR_DELAY() = std::max(0.0f, CUR_DELAY() - kBetweenCells);
    initState = InitState::Done;
}

void SkinCollectionItem::Appear() {
    LeaveQueue();
    Dummy->setActive(true);
    Unfold(*Dummy);
}

void SkinCollectionItem::Unfold(SceneObject& part) {
    constexpr float kSeconds = 0.15f;
    part.setLocalScale({1, 0, 1});
    tweenScale(part, 1, kSeconds);
}

void SkinCollectionItem::frame() {
    switch (initState) {
        case InitState::Wait:
            if (ConfigSkinCollectionRecord && IsInSight()) RealInit();
            return;
        case InitState::Inited:
            counter -= clock().deltaTime();
            if (counter <= 0) Appear();
            return;
        case InitState::Done:
            // A finished cell stays filled and only its contents are switched off outside the
            // window. One that was hidden while queued also ends up here and shows without
            // unfolding.
            return Dummy->setActive(IsInSight());
    }
}

void SkinCollectionItem::OnBtnClaimClick() {
    constexpr float kSeconds = 0.3f;
    SoundManager::PlayAudio2D(EffectID::N_Submit_Yes);
    SkinCollectionController::ClaimSkinCombo(ConfigSkinCollectionRecord->ID);
    kickScale(Dummy, {0.02f, 0.08f, 0}, kSeconds);
    // Stays off until RealInit fills the cell again, so one fill takes one touch.
    BtnClaim->interactable = false;
    SkinCollectionView::Instance()->PlayClaimEffectOn(object());
}

DESCRIBE(SkinItem, Component) {
    FIELDS(SkinIcon, SkinName, Activated);
    OPERATIONS(OnClickMe);
}
DESCRIBE(SkinCollectionItem, Component) {
    FIELDS(Dummy, ListSkinItem, BG, BGColor, Values, TxtProgress, TxtName, BtnClaim, NotificationDot);
    OPERATIONS(OnBtnClaimClick);
}

}  // namespace QProject
