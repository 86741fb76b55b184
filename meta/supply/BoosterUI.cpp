/*
 * Draws one booster's cell from the player's saved booster and the table row of its level, and
 * starts a claim when its button is clicked. UpdateData redraws what changes with a claim, while
 * frame keeps the remaining time current. The click only notes the claim in SupplyBox's session
 * state; the booking is done by SupplyBox::OnWatchAdsDone, which has PlayUpgradeAnim show the
 * result. The cell keeps no copy of the numbers, so it shows old ones until UpdateData runs again.
 */
#include "meta/supply/BoosterUI.h"

#include "config/ConfigManager.h"
#include "config/boxes/ConfigSupplyBox.h"
#include "core/definitions/EffectID.h"
#include "core/sound/SoundManager.h"
#include "core/util/QUtil.h"
#include "data/Player.h"
#include "data/UserData.h"
#include "engine/base/Format.h"
#include "engine/object/Describe.h"
#include "engine/object/SceneObject.h"
#include "engine/tween/Sequence.h"
#include "engine/ui/UiTweens.h"
#include "meta/offers/ServerConfigManager.h"
#include "meta/shorttime/EventShortTimeController.h"
#include "meta/supply/BoosterKind.h"
#include "meta/supply/SupplyBox.h"
#include "services/ads/AdsCallbacks.h"
#include "ui/navigation/GUIManager.h"

namespace QProject {

const Booster& BoosterUI::Mine() const {
    return User().BoosterManager.DicBooster().at(boosterType);
}

// Goes by the level held now, so right after a level-up it already gives the new level's points
// and stock.
Shared<ConfigSupplyBoxRecord> BoosterUI::Level() const {
    return Tables().configSupplyBox()->GetConfigByBoosterType(boosterType, Mine().Lv);
}

void BoosterUI::UpdateData() {
    constexpr int kTextInactive = 102109, kTextActive = 102110;
    constexpr Color kInactive = {0.1098f, 0.1098f, 0.1098f}, kActive = {0.6784f, 1, 0};
    const int description = BoosterKind::Of(boosterType).textDescription;
    // 0 is what BoosterKind gives for a type that has no row.
    txtDesc->setText(description != 0 ? QUtil::GetString(description) : "Undefined");
    const bool isActive = Mine().RemainItems >= 1;
    txtLevel->setText(format("Lv.{0}", Mine().Lv));
    txtValue->setText(format("+{0:0.##}%", Mine().Value * 100));
    imgBG->shape = sprBG[isActive ? 1 : 0];
    txtStatus->setText(QUtil::GetString(isActive ? kTextActive : kTextInactive));
    txtStatus->color = isActive ? kActive : kInactive;
    ShowProgress();
    ShowButton();
}

void BoosterUI::ShowProgress() {
    constexpr int kFewestCountedPoints = 6;
    const int points = Level()->UpgradePoints;
    // The number of rows serves as the last level: with 5 rows, level 5 shows a full bar and MAX,
    // whatever its progress.
    const bool isLast = Mine().Lv >= Tables().configSupplyBox()->GetConfigByBoosterType(boosterType).size();
    imgProgress->setFillAmount(isLast ? 1 : float(Mine().UpgradeProgress) / float(points));
    // Progress is put in figures from six points on: 3 of 8 reads 3/8, while 3 of 5 leaves the
    // text empty.
    txtUpgradeProgress->setText(isLast ? "MAX"
                                : points >= kFewestCountedPoints
                                    ? format("{0}/{1}", Mine().UpgradeProgress, points)
                                    : "");
}

// Two things decide: whether a claim is left, free or for an ad, and whether the stock has room.
// With no claim left the button gives way to the notice. With a claim but a full stock it stays,
// gray and disabled, and shows the ad icon even if the claim is free.
void BoosterUI::ShowButton() {
    constexpr int kTextNoneLeft = 102105;
    const bool isFree = Mine().RemainFree >= 1, hasClaim = isFree || Mine().RemainAds >= 1;
    const bool hasRoom = Mine().RemainItems < Level()->BoosterNum;
    txtRemainAds->setText(format("{0}/{1}", Mine().RemainAds, Level()->MaxPerDay));
    btnOutOfBooster->setActive(!hasClaim);
    txtOutOfBooster->setText(QUtil::GetString(kTextNoneLeft));
    btnWatchAds->object().setActive(hasClaim);
    btnWatchAds->setEnabled(hasRoom);
    imgButton->setSprite(GUIManager::GetSpriteBase(!hasRoom ? "btn_gray"
                                                   : isFree ? "btn_green"
                                                            : "btn_yellow"));
    imgIconAds->setActive(!hasRoom || !isFree);
}

void BoosterUI::frame() {
    constexpr int kTextUseWithin = 104760;
    const Booster& booster = Mine();
    // A booster without an end time gets an empty span, which hides the row just as a time that
    // has run out does.
    const Span left = booster.TimeDisappear ? *booster.TimeDisappear - ServerConfigManager::Now() : Span();
    const bool runs = booster.RemainItems >= 1 && left > Span();
    remainTime->setActive(runs);
    if (runs) {
        txtRemainTime->setText(format(QUtil::GetString(kTextUseWithin), QUtil::TimeToString(left.ticks())));
    }
    goNoServerTime->setActive(runs && !ServerConfigManager::HaveServerTime());
}

void BoosterUI::OnButtonWatchAdsClick() {
    SoundManager::PlayAudio2D(EffectID::ClickNormal);
    SupplyBox::NextBuff() = boosterType;
    const SEGMENT_ID place = EventShortTimeController::IsInSpecialSpace()
                                 ? SEGMENT_ID::reward_support_fr_event
                                 : SEGMENT_ID::reward_support_fr_cago;
    // Settled at the click, before either way is taken, because SupplyBox::OnWatchAdsDone reads it
    // together with NextBuff. A free claim that turns up while the ad plays is therefore not used
    // for it.
    SupplyBox::IsClaimForAd() = Mine().RemainFree < 1;
    // A free claim goes straight to the callback for a finished ad, with no ad shown.
    if (!SupplyBox::IsClaimForAd()) return AdsCallbacks::OnRewardedVideoAdsCompleted(place);
    AdsController::WatchForReward(place, AdReward{BoosterKind::Of(boosterType).gift});
}

// Expects the claim to be booked already: Mine holds the new numbers while the cell still shows
// the old ones. The button is off until UpdateBooster redraws the cells and ShowButton decides on
// it anew.
Tween BoosterUI::PlayUpgradeAnim(bool maxLevel) {
    constexpr float kSeconds = 0.6f, kUntilSound = 0.3f, kSecondsAtLastLevel = 0.5f;
    btnWatchAds->setEnabled(false);
    if (maxLevel) {
        // The level was the last one even before the claim, so its bar is full already and there
        // is nothing to fill; the tween is just a pause.
        SupplyBox::Instance()->UpdateBooster();
        return Sequence(this).wait(kSecondsAtLastLevel);
    }
    // A new level shows the full bar of the old one.
    const float fill =
        Mine().UpgradeProgress == 0 ? 1 : float(Mine().UpgradeProgress) / float(Level()->UpgradePoints);
    return Sequence(this)
        .append(tweenFill(imgProgress, fill, kSeconds).ease(Easing::InCubic))
        .callAt(kUntilSound, [] { SoundManager::PlayAudio2D(EffectID::N_Upgrade); })
        .call([this, fill] {
            SupplyBox::Instance()->UpdateBooster();
            // The redraw has put the bar where the data says, at 0 after a level-up below the last
            // level. With 3 of 5 points the bar went to 0.6 and it ends here; only a full bar gets
            // the particles and the second sound.
            if (fill < 1) return;
            particle->play();
            SoundManager::PlayAudio2D(EffectID::GiftReiceve);
        });
}

DESCRIBE(BoosterUI, Component) {
    FIELDS(boosterType, imgBG, sprBG, txtLevel, txtDesc, txtValue, txtStatus, imgProgress, txtUpgradeProgress,
           remainTime);
    FIELDS(goNoServerTime, txtRemainTime, txtRemainAds, btnWatchAds, imgButton, imgIconAds, btnOutOfBooster,
           txtOutOfBooster, particle);
    OPERATIONS(OnButtonWatchAdsClick);
}

}  // namespace QProject
