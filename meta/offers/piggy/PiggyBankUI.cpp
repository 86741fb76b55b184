/*
 * Runs a small piggy bank icon that opens into a popup with a fill bar. CheckOnWorldMap and Show
 * each read the current level into the bank member, and the drawing code works from that copy, so
 * ReadBank has to come first. On the world map a separate button stands in for the panel's own
 * icon, which _isOnWM records. A click leads to IconPiggy_OnClick, and closing the popup brings
 * the right icon back. The controller at the end finds the panel and passes show and hide on to
 * it.
 */
#include "meta/offers/piggy/PiggyBankUI.h"

#include <algorithm>

#include "battle/hud/Shown.h"
#include "config/offers/ConfigPiggyBankInfo.h"
#include "core/Game.h"
#include "core/loading/LoadingManager.h"
#include "core/system/QSystem.h"
#include "core/util/QUtil.h"
#include "engine/base/Numbers.h"
#include "engine/object/Component.h"
#include "engine/object/Describe.h"
#include "engine/object/SceneObject.h"
#include "engine/object/World.h"
#include "engine/routine/Timers.h"
#include "engine/tween/Tween.h"
#include "engine/tween/TweenComponent.h"
#include "engine/ui/Box.h"
#include "engine/ui/Control.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "engine/ui/Panel.h"
#include "engine/ui/UiTweens.h"
#include "meta/offers/PromotionSystem.h"
#include "meta/offers/piggy/PiggyBankDisplay.h"
#include "meta/offers/piggy/PiggyBankIconCtrl.h"
#include "ui/dialogs/GuiController.h"
#include "ui/navigation/GUIManager.h"
#include "ui/navigation/UIState.h"
#include "ui/navigation/state/PiggyBankData.h"

namespace QProject {

namespace {

void ReplayTween(const Handle<TweenComponent>& tween) {
    tween->playForward();
    tween->reset();
}

}  // namespace

void PiggyBankUI::enabled() {
    // Taken off again in disabled(), so the two must stay paired.
    LoadingManager::LoadingSceneStart().add(this, &PiggyBankUI::OnLoadingSceneStart);
    _notShowAdsCheck->setActive(!CanAutoShowPiggyPopupToday());
}

void PiggyBankUI::disabled() {
    LoadingManager::LoadingSceneStart().remove(this, &PiggyBankUI::OnLoadingSceneStart);
}

void PiggyBankUI::OnLoadingSceneStart() {
    object().setActive(false);
}

// Rebuilds the whole display, which also drops the counting that FlyGold has done in PreGoldNum.
void PiggyBankUI::ReadBank() {
    const Shared<ConfigPiggyBankRecord> level = PromotionSystem::CurrentPiggyBank();
    bank = PiggyBankDisplay(*level);
}

// --- The icon ---------------------------------------------------------------------------------------------

Handle<PiggyBankIconCtrl> PiggyBankUI::piggyBankIconOnWM() {
    const Handle<SceneObject> button = GUIManager::UIState()->piggyBankData->btnOnWM;
    // The search is repeated until the map has a button; after that the stored handle is returned.
    // Init sits inside this branch because a second call would add a second click handler.
    if (!_piggyBankIconOnWM && button) {
        _piggyBankIconOnWM = button->component<PiggyBankIconCtrl>();
        // The callback holds a handle and tests it, since the button belongs to the map and may
        // outlive this panel.
        _piggyBankIconOnWM->Init([panel = Handle<PiggyBankUI>(this)] {
            if (panel) panel->IconPiggy_OnClick();
        });
    }
    return _piggyBankIconOnWM;
}

void PiggyBankUI::CheckOnWorldMap(int numoficon) {
    if (!QSystem::IsPiggyBankUnlock()) return;
    icononworldmap = numoficon;
    _isOnWM = true;
    ReadBank();
    // An empty bank hides the map's button and leaves the panel itself as it was.
    if (bank.IsEmpty()) return SetShown(piggyBankIconOnWM(), false);
    SetupUI();
    object().setActive(true);
    SetupIconPiggy();
}

void PiggyBankUI::Show() {
    object().setActive(true);
    ReadBank();
    // The condition is already true, so Show_ runs at the end of this frame; texts and coins are
    // not yet set up when Show() returns.
    once(
        this, Moment::EndOfFrame, [] { return true; }, [this] { Show_(); });
}

void PiggyBankUI::Show_() {
    RemoveCoins();
    SetupUI();
    PiggyIcon->setActive(true);
    SetShown(piggyBankIconOnWM(), true);
    // Coins fly only if the step added gold. Coins of an earlier flight are already gone by now,
    // so two flights don't mix.
    if (bank.PreGoldNum < bank.CurGoldNum) FlyGold();
}

void PiggyBankUI::Hide() {
    object().setActive(false);
    RemoveCoins();
}

void PiggyBankUI::SetupUI() {
    PiggyPopup->setActive(false);
    // Starts from the amount before the step, so that the coins can count it up: with 40 before
    // and 45 now it shows 40. If the bank has shrunk, say from 50 to 0, it shows the 0.
    ShowAmount(std::min(bank.PreGoldNum, bank.CurGoldNum));
    SetStatusFull(bank.IsFull());
}

void PiggyBankUI::SetupIconPiggy() {
    // On the map the button replaces the panel's icon and nothing more is needed. Elsewhere the
    // panel is brought to the front and the result widget is used in place of the map one.
    if (_isOnWM) {
        PiggyIcon->setActive(false);
        return SetShown(piggyBankIconOnWM(), true);
    }
    BringToFront();
    _iconPigWMWidget->setEnabled(false);
    _iconPigResultWidget->setEnabled(true);
}

void PiggyBankUI::BringToFront() {
    constexpr int kDepth = 110;
    const Handle<Panel> panel = object().component<Panel>();
    panel->depth = kDepth;
    panel->setEnabled(true);
}

// Writes the icon and the map's button together so that they agree; having no button is fine.
void PiggyBankUI::ShowAmount(int gold) {
    const std::string text = QUtil::GetStringFormatNum(gold);
    PiggyIcon_GoldNum->setText(text);
    if (const auto button = piggyBankIconOnWM()) button->SetAmount(text);
}

void PiggyBankUI::SetStatusFull(bool isFull) {
    PiggyBankDisplay::ShowFullOrNot(isFull, _hideWhenFull, _showWhenFull);
    if (const auto button = piggyBankIconOnWM()) button->SetStatus(isFull);
}

/// One coin for each piece of gold of the step; the first one arrives last.
void PiggyBankUI::FlyGold() {
    constexpr float kSecondsEach = 0.75f, kSecondsOfAll = 1.5f;
    PiggyIcon_TransBG->setActive(true);
    for (int i = 1; i <= bank.GoldPerStep; ++i) {
        const Handle<SceneObject> coin = world().copy(PiggyIcon_GoldIcon, PiggyIcon_GoldIcon->parent());
        // Spreads the starts over kSecondsOfAll. With 4 coins, coin 4 starts at 0 s and coin 1 at
        // 3/4 * 1.5 = 1.125 s, landing at 1.875 s. The casts keep the division from being cut to
        // whole numbers.
        const float delay = float(bank.GoldPerStep - i) / float(bank.GoldPerStep) * kSecondsOfAll;
        coin->setActive(true);
        tweenAlpha(coin->component<Image>(), 1, kSecondsEach).from(0.f).delay(delay);
        tweenPosition(coin, PiggyIcon_PosTarget->position(), kSecondsEach)
            .from(PiggyIcon_PosSource->position())
            .delay(delay)
            .onComplete([this, coin, isLast = i == 1] {
                // Each landing adds one to the shown amount, but the last sets the final value
                // outright. From 10 to 14 with 4 coins the text reads 11, 12, 13 and then 14.
                ShowAmount(isLast ? bank.CurGoldNum : ++bank.PreGoldNum);
                ReplayTween(PiggyIcon_GoldTweenScale);
                if (isLast) PiggyIcon_TransBG->setActive(false);
                destroy(coin);
            });
    }
}

void PiggyBankUI::RemoveCoins() {
    for (const Handle<SceneObject>& child : PiggyIcon->children()) {
        // Copies are known by the template's name plus "(Clone)", which spares the template
        // itself. Only direct children of PiggyIcon are looked at, so the template has to lie
        // right under it.
        if (child->name().starts_with(PiggyIcon_GoldIcon->name() + "(Clone)")) destroy(child);
    }
}

// --- The popup --------------------------------------------------------------------------------------------

void PiggyBankUI::IconPiggy_OnClick() {
    // Opening the popup cuts a flight short: the coins go, and the amount jumps to its final
    // value.
    RemoveCoins();
    BringToFront();
    ShowAmount(bank.CurGoldNum);
    PiggyIcon->setActive(false);
    SetShown(piggyBankIconOnWM(), false);
    PiggyPopup->setActive(true);
    ReplayTween(PiggyPopup_TweenScale);
    FillPopup();
}

void PiggyBankUI::FillPopup() {
    constexpr float kDelay = 0.5f, kSeconds = 1.5f;
    const int target = toInt(bank.ShareOf(bank.CurGoldNum) * FillFull);
    // Capped at the target so that the bar never runs backwards. A share of 0.2 before and 0.4 now
    // moves it from about 179 to about 358 of 895.
    const int first = std::min(target, toInt(bank.ShareOf(bank.PreGoldNum) * FillFull));
    const auto fill = [this](int width) { _fillSprite->setWidth(float(width)); };
    fill(first);
    // The popup can be opened again while an earlier fill still runs, and both would then set the
    // width of the same bar.
    _fillTweenWidth.stop();
    _fillTweenWidth = tweenBetween(this, first, target, kSeconds, fill).delay(kDelay).onComplete([this] {
        OnProgressDoneAnimation();
    });
    _popupTitle->setText("PIGGY BANK");
    PiggyPopup_GoldNum->setText(QUtil::GetStringFormatNum(bank.CurGoldNum));
    PiggyPopup_Text->setText(bank.IsFull() ? "PIGGY BANK IS FULL" : "");
    _buyButton->interactable = bank.IsHalfFull();
    bank.ShowMilestones(*_firstMileStoneValue, *_SecondMileStoneValue);
}

void PiggyBankUI::OnProgressDoneAnimation() {
    // The share before the step picks the milestone to replay: the first if it was below
    // BuyAblePercent, the second from there on. A bank that was already full replays neither.
    const float before = bank.ShareOf(bank.PreGoldNum);
    if (bank.IsHalfFull() && before < 1)
        ReplayTween(before < PiggyBankDisplay::BuyAblePercent ? _firstMileStoneScale : _secondMileStoneScale);
}

void PiggyBankUI::PopupPiggy_CloseButton_OnClick() {
    RemoveCoins();
    ShowAmount(bank.CurGoldNum);
    // Exactly one of the two icons comes back, the button on the map or the panel's own icon
    // elsewhere.
    SetShown(piggyBankIconOnWM(), _isOnWM);
    PiggyIcon->setActive(!_isOnWM);
    PiggyPopup->setActive(false);
    SetupIconPiggy();
    CheckUpdateNotshowAdsToday();
}

void PiggyBankUI::NotShowAdsToday() {
    // Only sets the mark; the choice is noted when the popup closes.
    _notShowAdsCheck->setActive(true);
}

void PiggyBankUI::CheckUpdateNotshowAdsToday() {
    if (_notShowAdsCheck->isActiveSelf()) PiggyBankDisplay::NoteNotToday();
}

DESCRIBE(PiggyBankUI, Component) {
    FIELDS(PiggyIcon, PiggyPopup, PiggyIcon_GoldNum, PiggyIcon_GoldTweenScale, PiggyIcon_TransBG,
           PiggyIcon_GoldIcon, PiggyIcon_PosSource, PiggyIcon_PosTarget, PiggyPopup_GoldNum, PiggyPopup_Text,
           PiggyPopup_TweenScale);
    FIELDS(_buyButton, _fillSprite, _firstMileStoneScale, _secondMileStoneScale, _firstMileStoneValue,
           _SecondMileStoneValue, _iconPigWMWidget, _iconPigResultWidget, _popupTitle, _notShowAdsCheck,
           _hideWhenFull, _showWhenFull);
    OPERATIONS(IconPiggy_OnClick, PopupPiggy_CloseButton_OnClick, PopupPiggy_OpenButton_OnClick,
               NotShowAdsToday);
}

// --- Its controller ---------------------------------------------------------------------------------------

Handle<SceneObject> PiggyBankUIController::Init() {
    // The base class makes the object, so it has to run before the component can be looked up.
    const Handle<SceneObject> made = GuiController::Init();
    piggyBank = made->component<PiggyBankUI>();
    return made;
}

void PiggyBankUIController::Show(const Parameters& parameters) {
    piggyBank->Show();
    GuiController::Show(parameters);
}

void PiggyBankUIController::Hide(const Parameters& parameters) {
    // Hide may come before Init has found a panel; Show needs Init to have run.
    if (piggyBank) piggyBank->Hide();
    GuiController::Hide(parameters);
}

DESCRIBE(PiggyBankUIController, GuiController) {}

}  // namespace QProject
