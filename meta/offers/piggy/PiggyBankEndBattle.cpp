/*
 * Shows the piggy bank's growth after a battle and sells it from the same panel. CheckPiggyBank
 * decides whether the panel applies, sends the coins flying and has CountStep advance the player's
 * saved step, after which ShowGrowth or ShowFull presents the result. PreGoldNum and CurGoldNum
 * carry the amounts before and after between these methods, and the landing coins read them later
 * to choose their ending. The flare follows the bar on each frame.
 */
#include "meta/offers/piggy/PiggyBankEndBattle.h"

#include <algorithm>

#include "battle/hud/Shown.h"
#include "config/offers/ConfigPiggyBankInfo.h"
#include "core/Game.h"
#include "core/definitions/EffectID.h"
#include "core/definitions/GameState.h"
#include "core/sound/SoundManager.h"
#include "core/system/QSystem.h"
#include "core/util/QUtil.h"
#include "data/Player.h"
#include "data/UserData.h"
#include "engine/base/Easing.h"
#include "engine/base/Format.h"
#include "engine/base/Numbers.h"
#include "engine/base/Text.h"
#include "engine/math/Color.h"
#include "engine/math/Vector3.h"
#include "engine/object/Component.h"
#include "engine/object/Describe.h"
#include "engine/object/SceneObject.h"
#include "engine/tween/Tween.h"
#include "engine/ui/Box.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "engine/ui/UiTweens.h"
#include "meta/offers/PromotionSystem.h"
#include "meta/shop/PaymentController.h"
#include "meta/shorttime/EventShortTimeController.h"
#include "ui/dialogs/QMessageBox.h"
#include "ui/navigation/GUIManager.h"
#include "ui/widgets/GraphicExtensions.h"

namespace QProject {

// This changes the player's progress as well as the panel, so call it once per battle; a second
// call would count another step.
void PiggyBankEndBattle::CheckPiggyBank() {
    const bool applies = PromotionSystem::HasPiggyBankPack() &&
                         QSystem::instance()->missiontype() == MissionType::Normal &&
                         !EventShortTimeController::IsInSpecialSpace();
    go_GroupMain->setActive(applies);
    if (!applies) return;
    cf_PiggyBank = PromotionSystem::CurrentPiggyBank();
    img_PiggyBank->setSprite(GUIManager::GetSpriteBase(cf_PiggyBank->iconPiggy));
    // The coins are merely scheduled here. They land after CountStep has run, so LandCoin sees the
    // new amount.
    for (int i = 0; i < lst_TransGoldIcons.size(); ++i) FlyCoin(lst_TransGoldIcons[i], i);
    if (CurGoldNum >= cf_PiggyBank->GoldMax && User().piggyBank_ExpirationTime <= 0) return ShowFull();
    CountStep();
}

void PiggyBankEndBattle::CountStep() {
    UserData& user = User();
    user.piggyBank_CurStep += 1;
    // The step has already gone up, hence the minus one. Going from step 4 to 5 at 100 gold each,
    // the count runs from 400 to 500.
    PreGoldNum = cf_PiggyBank->GoldPerStep * (user.piggyBank_CurStep - 1);
    CurGoldNum = user.piggyBank_CurGoldAmount();
    // The step is held at the last showing step: with 20 as the last, 21 goes back to 20. The bank
    // was full before, so the amount is set without any growth.
    if (user.piggyBank_CurStep > cf_PiggyBank->ShowingSteps.last()) {
        user.piggyBank_CurStep = cf_PiggyBank->ShowingSteps.last();
        txt_RewardAmount->setText(QUtil::FormatNumberWithComma(CurGoldNum));
        return ShowFull();
    }
    ShowGrowth();
    // A time of zero or less means that none has been set, so the countdown starts once, with the
    // step that fills the bank, and later steps don't prolong it.
    if (CurGoldNum >= cf_PiggyBank->GoldMax && user.piggyBank_ExpirationTime <= 0)
        PromotionSystem::SetPiggyBankCountDown();
}

void PiggyBankEndBattle::ShowGrowth() {
    constexpr float kSeconds = 1;
    // At least 1, so a limit of zero can't cause a division by zero.
    const float most = float(std::max(cf_PiggyBank->GoldMax, 1));
    const auto showGold = [this](int gold) {
        // Also stores the amount, so PreGoldNum keeps pace with the number on screen and ends at
        // CurGoldNum.
        txt_RewardAmount->setText(QUtil::FormatNumberWithComma(PreGoldNum = gold));
    };
    const auto showPercent = [this](int percent) {
        txt_PiggyBank_Progress->setText(format("{0}%", percent));
    };
    // The bar starts at its old share and grows from there: 400 of 2,000 is 0.2, and 500 makes it
    // 0.25.
    img_ProgressFill->setFillAmount(float(PreGoldNum) / most);
    tweenFill(img_ProgressFill, float(CurGoldNum) / most, kSeconds);
    showGold(PreGoldNum);
    if (PreGoldNum < CurGoldNum)
        tweenBetween(this, PreGoldNum, CurGoldNum, kSeconds, showGold).ease(Easing::Linear);
    // Leaves before the percent tween starts, which would otherwise overwrite the text for a full
    // bank.
    if (CurGoldNum >= cf_PiggyBank->GoldMax) return ShowFull();
    // ShowFull may have coloured this label before, so the colour is put back.
    txt_PiggyBank_Progress->color = Color::white();
    showPercent(0);
    // The percentage runs up from 0, unlike the bar, and ends at the rounded share, 25 in the case
    // of 500 out of 2,000.
    tweenBetween(this, 0, toInt(roundEven(float(CurGoldNum) / most * 100)), kSeconds, showPercent);
}

void PiggyBankEndBattle::ShowFull() {
    constexpr int kTextFull = 102005;
    txt_PiggyBank_Progress->color = ColorFullPiggy;
    txt_PiggyBank_Progress->setText(toUpper(QUtil::GetString(kTextFull)));
}

// --- Coins and flare --------------------------------------------------------------------------------------

void PiggyBankEndBattle::FlyCoin(const Handle<SceneObject>& coin, int index) {
    constexpr float kSeconds = 0.35f, kBetween = 0.15f;
    // An earlier landing may have shrunk or dropped the coin, so its scale and place are restored
    // before it flies. The delays grow by 0.15 s: the first coin leaves after 0.15 s and lands at
    // 0.5 s, the third leaves at 0.45 s and lands at 0.8 s.
    coin->setLocalScale(Vector3::one());
    coin->setLocalPosition({});
    // In its parent's terms: the screen may not stand in its place yet.
    tweenLocalPosition(coin, coin->parent()->toLocal(goldPos->position()), kSeconds)
        .delay(kBetween * float(index + 1))
        .realTime()
        .onStart([coin] { coin->setActive(true); })
        .onComplete([this, coin] { LandCoin(coin); });
}

void PiggyBankEndBattle::LandCoin(const Handle<SceneObject>& coin) {
    constexpr float kSecondsToVanish = 0.15f, kSecondsToFall = 0.5f;
    // While there is room the coin shrinks away as if it went in. At a full bank it drops straight
    // down to the height of trans_GoldDrop and is then switched off.
    if (CurGoldNum < cf_PiggyBank->GoldMax) return void(tweenScale(coin, 0, kSecondsToVanish));
    tweenPosition(coin, {kSame, trans_GoldDrop->position().y, kSame}, kSecondsToFall)
        .ease(Easing::InQuad)
        .onComplete([coin] { coin->setActive(false); });
}

void PiggyBankEndBattle::frame() {
    constexpr float kLeast = 0.05f, kMost = 0.95f;
    const float share = img_ProgressFill->fillAmount();
    // The flare is hidden close to both ends of the bar. In between it stands at the edge of the
    // fill: a share of 0.5 on a range 400 wide puts it at x 200.
    progressFlare->setActive(share > kLeast && share < kMost);
    TransformExtensions::SetLocalPositionX(*progressFlare, flareRange->width() * share);
}

// --- Buying -----------------------------------------------------------------------------------------------

bool PiggyBankEndBattle::RefusesToSell() {
    constexpr int kTextNotice = 5178, kTextHowItFills = 102004;
    // Asks about the saved step, not the animated amount, so the answer doesn't depend on how far
    // the tween has come. True means that the sale is refused and the player has been told why.
    if (PromotionSystem::CurrentPiggyBank()->CanPurchasePiggyBank(User().piggyBank_CurStep)) return false;
    QMessageBox::Show(QMessageType::OKBtnOnly, QUtil::GetString(kTextNotice),
                      QUtil::GetString(kTextHowItFills), QMessageBox::Hide, QMessageBox::Hide);
    return true;
}

/// The grant brings the next pig.
void PiggyBankEndBattle::OnClickBuyPiggy() {
    SoundManager::PlayAudio2D(EffectID::ClickNormal);
    if (RefusesToSell()) return;
    // The callback holds the panel's handle rather than this component, because a purchase can
    // finish after the screen has gone.
    PaymentController::Buy(PromotionSystem::CurrentPiggyBank()->Sku,
                           [panel = go_GroupMain] { SetShown(panel, false); });
}

DESCRIBE(PiggyBankEndBattle, Component) {
    FIELDS(go_GroupMain, img_PiggyBank, img_ProgressFill, txt_PiggyBank_Progress, txt_RewardAmount, goldPos,
           lst_TransGoldIcons, ColorFullPiggy, trans_GoldDrop, flareRange, progressFlare);
    // Nothing here connects the buy action to a button, so it is listed by name for the template.
    OPERATIONS(OnClickBuyPiggy);
}

}  // namespace QProject
