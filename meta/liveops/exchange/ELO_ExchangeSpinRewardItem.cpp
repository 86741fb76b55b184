/*
 * Draws one reward cell with its picture, amount, mark and video button, and lets its border
 * flash. Init resets the cell, so it can be used again for another reward; SetClaimed and
 * DoAnimActive then change the mark and the border alone. The skin id kept by Init decides what
 * the video button plays.
 */
#include "meta/liveops/exchange/ELO_ExchangeSpinRewardItem.h"

#include "battle/hud/Shown.h"
#include "config/skins/ConfigWeaponSkin.h"
#include "engine/object/Describe.h"
#include "engine/object/SceneObject.h"
#include "engine/tween/Sequence.h"
#include "engine/ui/Control.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "engine/ui/UiTweens.h"
#include "meta/liveops/exchange/ExchangeReward.h"
#include "meta/offers/PackGun.h"
#include "meta/weapons/skins/SkinPreviewButton.h"

namespace QProject {

void ELO_ExchangeSpinRewardItem::created() {
    _border->setAlpha(0);
}

void ELO_ExchangeSpinRewardItem::Init(const ExchangeReward& reward, const Look& look) {
    const bool isSkin = reward.Type == ItemType::WEAPON_SKIN;
    _skinId = isSkin ? reward.RewardID : "";
    const Shared<WeaponSkinRecord> skin = isSkin ? PackGun(_skinId).SkinRow() : nullptr;
    SetShown(_btnVideo, look.mayHaveVideo && skin && !skin->videoBundle.empty());
    _iconReceived->object().setActive(false);
    // The second picture copies the sprite of the first, so it stays hidden until this callback.
    // The callback checks its handle in case the cell is gone, and holds the scale by value
    // because the reward is only a reference.
    reward.ShowPicture(_icon, [cell = Handle<ELO_ExchangeSpinRewardItem>(this), scale = reward.IconScale] {
        if (!cell) return;
        cell->_iconReceived->object().setActive(true);
        cell->_iconReceived->setSprite(cell->_icon->sprite());
        cell->_iconReceived->fitToPicture();
        cell->_iconReceived->object().setLocalScale(scale);
    });
    _amount->setText(reward.AmountText());
    SetShown(_bg, look.hasBackground);
    _border->setAlpha(0);
    SetClaimed(look.isReceived);
}

void ELO_ExchangeSpinRewardItem::SetClaimed(bool isClaimed) {
    _received->setActive(isClaimed);
}

void ELO_ExchangeSpinRewardItem::DoAnimActive(float seconds, int loops) {
    constexpr float kRise = 0.8f;
    _border->setAlpha(0);
    // The stored sequence is stopped first so that two of them don't drive the same border.
    _sequence.stop();
    // With 0.5 seconds, one round rises for 0.4 and falls for 0.1.
    _sequence = Sequence(this)
                    .append(tweenAlpha(_border, 1, kRise * seconds).ease(Easing::Linear))
                    .append(tweenAlpha(_border, 0, (1 - kRise) * seconds).ease(Easing::Linear))
                    .loops(loops);
}

void ELO_ExchangeSpinRewardItem::OnBtnVideoClick() {
    const PackGun gun(_skinId);
    if (gun.skin) SkinPreviewButton::Play(gun.picName, *gun.skin);
}

DESCRIBE(ELO_ExchangeSpinRewardItem, Component) {
    FIELDS(_icon, _amount, _received, _iconReceived, _border, _bg, _btnVideo);
    OPERATIONS(OnBtnVideoClick);
}

}  // namespace QProject
