/*
 * Draws one gun in the shop's list and turns a click on it into an event for the shop. Init()
 * binds the item to a gun and to its index in the table, and may run again with another gun;
 * Refresh() only redraws. What is owned, equipped or new is read from the player's data at each
 * redraw and not kept here, so a change shows only after the next Refresh().
 */
#include "meta/weapons/WeaponItemCtrl.h"

#include <algorithm>
#include <utility>

#include "battle/hud/Shown.h"
#include "battle/weapons/GunSkinManager.h"
#include "config/weapons/ConfigWeapon.h"
#include "core/GameDirector.h"
#include "core/Query.h"
#include "core/definitions/EffectID.h"
#include "core/definitions/QDefine.h"
#include "core/sound/SoundManager.h"
#include "core/system/QSystem.h"
#include "core/util/QUtil.h"
#include "data/UserData.h"
#include "data/weapons/OwnedGuns.h"
#include "engine/base/Format.h"
#include "engine/base/Text.h"
#include "engine/object/Describe.h"
#include "engine/ui/Control.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "engine/ui/UiTweens.h"
#include "meta/weapons/SeenGuns.h"
#include "meta/weapons/WeaponShopUIActionEvent.h"
#include "tutorial/QTutorialManager.h"
#include "tutorial/TutorialNodes.h"
#include "ui/navigation/GUIManager.h"
#include "ui/widgets/badges/NotificationDot.h"
#include "ui/widgets/badges/Notifiers.h"

namespace QProject {

namespace {

constexpr int kWorn = -1;          // the skin that the gun wears
constexpr int kTutorialIndex = 1;  // of the gun that the first tutorial has the player buy

// A gun stops being new once the shop has shown its details, as WeaponShopView::Refresh() adds it
// to showGunInShop.
bool IsNew(int gun) {
    const UserData& player = QSystem::instance()->userData;
    const auto& released = QDefine::NewGunRelease;
    return std::ranges::find(released, gun) != released.end() && !player.showGunInShop.contains(gun);
}

}  // namespace

void MarkGunAsSeen(const std::string& name) {
    UserData& player = QSystem::instance()->userData;
    // A gun without an entry in a list is passed over; none is made for it.
    for (auto* guns : {&player.GunAcquiredVisitStatus(), &player.GunAcquiredSecondaryVisitStatus()}) {
        if (int* status = guns->find(name)) *status = 1;
    }
}

void WeaponItemCtrl::created() {
    _itemBtn->clicked.add(this, &WeaponItemCtrl::OnClick);
}

void WeaponItemCtrl::Init(const Shared<ItemConfig>& gun, int index) {
    _index = index;
    // The exchange yields the former gun, so the dots are built anew only when the item gets
    // another one. With no gun the old look stays, as Refresh() then leaves it alone, too.
    const bool isOther = std::exchange(_gunrecord, gun) != gun;
    SetShown(_selected, false);
    StopParticleUpgrade();
    if (!gun) return;
    UpdateLook();
    if (isOther) SetUpDots();
}

void WeaponItemCtrl::Refresh(int selectedIndex) {
    SetShown(_selected, _index == selectedIndex);
    if (_gunrecord) UpdateLook();
}

void WeaponItemCtrl::UpdateLook() {
    const int gun = _gunrecord->idItem;
    const std::string picture = GunSkinManager::GetSpriteName(gun, kWorn);
    object().setName(picture);
    GUIManager::LoadSpriteGunOrSkin(_gunPic, picture);
    _gunName->setText(toUpper(QUtil::GetString(GunSkinManager::GetNameID(gun, kWorn))));

    QSystem& system = *QSystem::instance();
    const bool isOwned = system.userData.Inventory().contains(gun);
    SetShown(_equipped, system.guns.HaveEquipGun(gun));
    SetShown(_lock, !isOwned);
    SetShown(_owned, isOwned);
    // The lock and the owned mark exclude each other; this one can only join the lock.
    SetShown(_new, !isOwned && IsNew(gun));
}

void WeaponItemCtrl::SetUpDots() {
    const auto watchNew = [this](const Handle<NotificationDot>& dot, bool isSecondary) {
        auto& news = dot->AddNotiContext<GunAcquiredVisitNotifier>();
        news.Id = _gunrecord->picName;
        news.AllSkin = true;
        news.Secondary = isSecondary;
    };
    // The item may have served another gun before, whose notifiers would otherwise stay beside the
    // new ones.
    for (const Handle<NotificationDot>& dot : {notiDot, blueNoti, adsNoti}) {
        if (dot) dot->Notifiers.clear();
    }
    if (notiDot) {
        notiDot->AddNotiContext<FreeGunNotifier>().Init(*_gunrecord);
        watchNew(notiDot, false);
    }
    if (blueNoti) watchNew(blueNoti, true);
    if (adsNoti) adsNoti->AddNotiContext<FreeGunNotifier>().Init(*_gunrecord);
}

void WeaponItemCtrl::OnClick() {
    if (!_gunrecord) return;
    // While a tutorial plays, a click on any other gun ends here, before it is marked as seen or
    // reported.
    if (QTutorialManager::isTutorialPlay()) {
        if (_index != kTutorialIndex) return;
        if (const auto node = object().component<TutorialNode>()) node->OnClick();
    }
    MarkGunAsSeen(_gunrecord->picName);
    SoundManager::PlayAudio2D(EffectID::N_Select_Gun);
    // The index is that of the table of guns, not the place among the visible items; the shop
    // reads it back with Query::GetInt().
    GameDirector::Events().HandleEvent(WeaponShopUIActionEvent(
        WeaponShopUIAction::WeaponClick, Query::Create("WeaponClick", {format("index={0}", _index)})));
}

void WeaponItemCtrl::PlayAppearAnim(float delay) {
    constexpr float kFrom = -500, kSeconds = 0.25f;
    // A slide that still runs would pull against the new one. The content then jumps outside at
    // once and waits there for the delay.
    tweensOf(_content).stop();
    _content->setLocalPosition(_content->localPosition().withX(kFrom));
    tweenLocalPosition(_content, {0, kSame, kSame}, kSeconds).delay(delay);
}

void WeaponItemCtrl::PlayParticleUpgrade(WeaponShopUIAction action) {
    constexpr int kTextRank = 102218, kTextLevel = 102228;
    constexpr float kIn = 0.35f, kStays = 0.45f, kOut = 0.1f;
    // An effect that still runs is cut off, so a quick second upgrade starts the words from the
    // beginning. Actions other than the two below keep the former words.
    _sequenceVFX.stop();
    if (action == WeaponShopUIAction::UpgradeRank) {
        _levelUpText->setText(toUpper(QUtil::GetLocalizedText(kTextRank)));
    } else if (action == WeaponShopUIAction::WeaponUpgrade) {
        _levelUpText->setText(toUpper(QUtil::GetLocalizedText(kTextLevel)));
    }
    SetShown(_levelUpText, true);
    _levelUpText->object().setLocalScale({});
    _levelUpText->setAlpha(0);
    // In seconds: the words grow and appear until 0.35, stay until 0.8 and are gone at 0.9, when
    // StopParticleUpgrade() hides them.
    _sequenceVFX = Sequence(this)
                       .append(tweenScale(_levelUpText->object(), 1, kIn).ease(Easing::OutCubic))
                       .join(tweenAlpha(_levelUpText, 1, kIn).ease(Easing::OutCubic));
    if (_upgradeFlash) {
        SetShown(_upgradeFlash, true);
        _upgradeFlash->setAlpha(1);
        _sequenceVFX.insert(kIn + kStays, tweenAlpha(_upgradeFlash, 0, kOut));  // the words are dark on it
    }
    _sequenceVFX.insert(kIn + kStays, tweenAlpha(_levelUpText, 0, kOut).ease(Easing::Linear));
    _sequenceVFX.callAt(kIn + kStays + kOut, [this] { StopParticleUpgrade(); });
}

// Ends the effect at any moment. Init() calls it too, so that a reused item does not show the
// words of its former gun.
void WeaponItemCtrl::StopParticleUpgrade() {
    _sequenceVFX.stop();
    SetShown(_levelUpText, false);
    SetShown(_upgradeFlash, false);
}

DESCRIBE(WeaponItemCtrl, ObjectToPool) {
    FIELDS(_content, _gunName, _levelUpText, _gunPic, _lock, _owned, _equipped, _new, _selected, _itemBtn,
           notiDot, blueNoti, adsNoti, _upgradeFlash);
}

}  // namespace QProject
