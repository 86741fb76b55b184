/*
 * Runs the slot machine from the button to the saved reward. Spin draws the pattern first and then
 * rolls the reels to match it, so the reels only show a result that is already fixed. The last
 * reel to stop starts CollectReward, whose sequence calls Commit to pay and save, and then
 * CollectRewardFinish to free the screen. _rewardPattern marks a running spin throughout: while it
 * is set, Spin and LevelUp refuse. _currentMachineConfig must be loaded anew whenever the level
 * changes, as costs and slots are read from it.
 */
#include "meta/shorttime/machine/SpinMachineView.h"

#include <algorithm>

#include "config/ConfigManager.h"
#include "config/events/SpecialSpaceTables.h"
#include "config/shop/ShopBankCategoryType.h"
#include "core/definitions/EffectID.h"
#include "core/definitions/TradeFeature.h"
#include "core/sound/SoundManager.h"
#include "core/system/QSystem.h"
#include "core/system/SystemState.h"
#include "core/util/QUtil.h"
#include "data/OneSave.h"
#include "data/Player.h"
#include "data/UserData.h"
#include "data/economy/Money.h"
#include "data/economy/Tickets.h"
#include "engine/base/Format.h"
#include "engine/base/Random.h"
#include "engine/drawing/ParticleSystem.h"
#include "engine/object/Describe.h"
#include "engine/object/SceneObject.h"
#include "engine/object/World.h"
#include "engine/ui/Control.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "engine/ui/UiTweens.h"
#include "flow/map/ControlMapHelper.h"
#include "meta/gifts/BoxGachaManager.h"
#include "meta/gifts/RewardReceivedManager.h"
#include "meta/shop/ShopBankView.h"
#include "meta/shorttime/machine/SpinMachineColumn.h"
#include "meta/shorttime/machine/SpinMachineLevelDisplay.h"
#include "meta/shorttime/machine/SpinMachineReward.h"
#include "meta/shorttime/machine/SpinMachineRewardPanel.h"
#include "ui/dialogs/BubbleMessage.h"
#include "ui/navigation/GUIManager.h"
#include "ui/widgets/topbar/TopPersistentHUD.h"

namespace QProject {

namespace {

constexpr const char* kEnough = "<color=#ADFF00>{0}</color>";
constexpr const char* kTooFew = "<color=#FF4D00>{0}</color>";

// The bar may not exist, and then there is nothing to switch.
void SetTopBarInteractable(bool isInteractable) {
    if (const auto bar = TopPersistentHUD::Instance()) bar->SetButtonsInteractable(isInteractable);
}

}  // namespace

// --- Showing ----------------------------------------------------------------------------------------------

void SpinMachineView::PreRender() {
    // The flag is set before the work, so the reels are built once however often the view is
    // rendered.
    if (!std::exchange(_isInit, true)) SetUp();
}

void SpinMachineView::SetUp() {
    const auto levels = Tables().ConfigESTSpinMachineLevel();
    // As many reels are built as the highest level has; those above the present level are there
    // too, but locked.
    const int columns = levels->GetConfigByMachineLevel(levels->MaxLevel)->Slot;
    for (int i = 0; i < columns; ++i) {
        // Finds the lowest level at which reel i turns. With 3, 3 and 4 slots at levels 1 to 3,
        // reel 3 gets level 3, and reels 0 to 2 get level 1.
        int level = 1;
        while (level < levels->MaxLevel && levels->GetConfigByMachineLevel(level)->Slot <= i) ++level;
        _columns.add(world().copy(column, _columnContainer)->component<SpinMachineColumn>());
        _columns.last()->Init(cell, _rewardSize, level);
    }
    _currentLevelDisplay->InitEmptyElement(levels->MaxLevel);
    // The present number of slots is only a guess at the rows needed, but the symbols in a row
    // must be enough for the highest level.
    _rewardPanel->Init(cell, levels->GetConfigByMachineLevel(User().EST_spinMachineLevel)->Slot, columns);
}

void SpinMachineView::Show() {
    View::Show();
    const auto levels = Tables().ConfigESTSpinMachineLevel();
    if (!levels) return;  // the player has left the city, and the way back to the map leads over this screen
    // Has to come before the updates below, which read it.
    _currentMachineConfig = levels->GetConfigByMachineLevel(User().EST_spinMachineLevel);
    UpdateSpinInfo();
    UpdateLevelInfo();
    UpdateCurrency();
    UpdateRewardPanel();
    HideFinalReward();
}

void SpinMachineView::Hide() {
    // A spin still running is dropped here, so that no reward arrives after the screen has gone.
    CancelSpin();
    View::Hide();
}

void SpinMachineView::HideFinalReward() {
    _finalReward->object().setActive(false);
    _finalRewardAmount->object().setActive(false);
}

void SpinMachineView::UpdateSpinInfo() {
    const int cost = _currentMachineConfig->SpinCost;
    _spinCost->setText(format(User().EST_coin < cost ? kTooFew : kEnough, cost));
    // Stays usable with too few coins as well, because Spin then leads to the shop.
    _spinBtn->interactable = true;
}

void SpinMachineView::UpdateLevelInfo() {
    const int tokens = User().EST_currentToken, cost = _currentMachineConfig->LevelUpCost;
    const bool isHighest = User().EST_spinMachineLevel >= Tables().ConfigESTSpinMachineLevel()->MaxLevel;
    _levelUpBtn->interactable = !isHighest && tokens >= cost;
    _levelUpCost->setText(
        isHighest ? "<color=yellow>MAX</color>"
                  : format(tokens >= cost ? kEnough : kTooFew, QUtil::GetStringFormatNum(tokens)) + "/" +
                        QUtil::GetStringFormatNum(cost));
    // Reels are counted from 0, so with 3 slots reels 0 to 2 are open and reel 3 is the first
    // locked one.
    for (int i = 0; i < _columns.size(); ++i) _columns[i]->SetStatus(i >= _currentMachineConfig->Slot);
    _currentLevelDisplay->SetLevel(User().EST_spinMachineLevel);
}

void SpinMachineView::UpdateCurrency() {
    _currentTokenText->setText(QUtil::GetStringFormatNum(User().EST_currentToken));
    _currentCoinText->setText(QUtil::GetStringFormatNum(User().EST_coin));
}

void SpinMachineView::UpdateRewardPanel() {
    _rewardPanel->Refresh(_currentMachineConfig->Slot);
}

void SpinMachineView::ShowRewardPanel() {
    SoundManager::PlayAudio2D(EffectID::ClickNormal);
    // Stays on until the table's own Hide switches it off.
    ControlMapHelper::ToggleTopBarBlocker(true);
    _rewardPanel->object().setActive(true);
}

// --- The level --------------------------------------------------------------------------------------------

void SpinMachineView::LevelUp() {
    const auto levels = Tables().ConfigESTSpinMachineLevel();
    const int cost = _currentMachineConfig->LevelUpCost;
    SoundManager::PlayAudio2D(EffectID::ClickNormal);
    // A running spin blocks this because the level decides its amount and its cost, and both are
    // read again when the reward is given.
    if (_rewardPattern || User().EST_spinMachineLevel >= levels->MaxLevel || User().EST_currentToken < cost)
        return;
    {
        // The new level and the tokens paid for it change within one OneSave, before the game is
        // saved.
        const OneSave oneSave;
        User().EST_spinMachineLevel += 1;
        QSystem::instance()->tickets.AddESTToken(-cost, false);
        QSystem::instance()->SaveGame();
    }
    // The record still belongs to the old level, and the updates would show its costs and slots.
    _currentMachineConfig = levels->GetConfigByMachineLevel(User().EST_spinMachineLevel);
    UpdateSpinInfo();
    UpdateLevelInfo();
    UpdateCurrency();
    UpdateRewardPanel();
}

// --- A spin -----------------------------------------------------------------------------------------------

void SpinMachineView::Spin() {
    constexpr int kFewestSets = 4, kMoreSets = 2;  // the reels stop from left to right
    constexpr int kTextWhoBringsCoins = 102576;
    const int cost = _currentMachineConfig->SpinCost;
    SoundManager::PlayAudio2D(EffectID::ClickNormal);
    // Comes before the check of the coins, so a second press during a spin can't open the shop.
    if (_rewardPattern) return;
    if (User().EST_coin < cost) {
        ShopBankView::select_ShopBankType() = ShopBankCategoryType::OFFER;
        GUIManager::ShowView("Screen_ShopBankView");
        return BubbleMessage::Show(QUtil::GetString(kTextWhoBringsCoins));
    }
    _rewardPattern = GenerateReward();
    // Nothing has been disabled or charged yet, so a machine without patterns can simply return.
    if (!_rewardPattern) return;
    SetTopBarInteractable(false);
    for (const Handle<Button>& button : {_spinBtn, _levelUpBtn, _showRewardPanelBtn})
        button->interactable = false;
    // The top bar shows the cost, which is paid with the reward.
    QSystem::instance()->tickets.AddESTCoin(-cost, false);
    // Cancels the call before it, so the player still owns the coins. With 100 coins and a cost of
    // 10 the label below must subtract by itself to show 90, while 100 stay on the account until
    // Commit.
    QSystem::instance()->tickets.AddESTCoin(cost, true);
    _currentCoinText->setText(QUtil::GetStringFormatNum(User().EST_coin - cost));

    const List<SpinMachineRewardType> shown = GetRewardSlot(*_rewardPattern);
    // Counts only the reels that turn. Locked ones never report back and would keep the spin from
    // ending.
    rolling = shown.size();
    for (int i = 0; i < shown.size(); ++i)
        _columns[i]->Roll(kFewestSets + kMoreSets * i, shown[i], _rollSpeed,
                          [this] { HandleColumnRollFinish(); });
}

// Rates are weights and needn't add up to 100. With 50, 30 and 20 a draw of 65 passes the first,
// as 50 is less, and takes the second, where the sum reaches 80.
Shared<SpinMachineRewardPatternRecord> SpinMachineView::GenerateReward() const {
    const auto* patterns =
        Tables().ConfigESTSpinMachineRewardPattern()->GetConfigByMachineSlot(_currentMachineConfig->Slot);
    if (!patterns) return nullptr;
    float sum = 0;
    for (const auto& pattern : *patterns) sum += pattern->Rate;
    const float drawn = sharedRandom().range(0.f, sum);
    sum = 0;
    for (const auto& pattern : *patterns) {
        if ((sum += pattern->Rate) >= drawn) return pattern;
    }
    // Catches a draw that lies above the running sum.
    return patterns->last();
}

List<SpinMachineRewardType> SpinMachineView::GetRewardSlot(
    const SpinMachineRewardPatternRecord& pattern) const {
    List<SpinMachineRewardType> others, shown;
    for (int kind = 0; kind < int(SpinMachineRewardType::Count); ++kind) {
        // The reward is left out, so the remaining reels can't lengthen the pattern by chance.
        if (SpinMachineRewardType(kind) != pattern.RewardType) others.add(SpinMachineRewardType(kind));
    }
    while (shown.size() < _currentMachineConfig->Slot) {
        if (shown.size() < pattern.RewardPattern.size()) {
            shown.add(pattern.RewardType);
            continue;
        }
        const int other = sharedRandom().below(others.size());
        shown.add(others[other]);
        // Each other kind appears at most once, so no second group forms. With 5 slots and a
        // pattern of 3, two different kinds follow the three equal ones. This needs at least as
        // many other kinds as there are reels to fill.
        others.removeAt(other);
    }
    return shown;
}

void SpinMachineView::HandleColumnRollFinish() {
    constexpr float kPause = 0.2f;
    // The pause is kept in collecting as well, so CancelSpin can stop it before the reward is
    // shown.
    if (--rolling == 0) collecting = callAfter(this, kPause, [this] { CollectReward(); });
}

void SpinMachineView::CollectReward() {
    constexpr Vector2 kSize = {200, 200};
    constexpr float kIconSize = 180, kHeight = 95, kSecondsToShow = 0.4f;
    constexpr float kMoneyAt = 0.5f, kFadeAt = 0.7f, kFadeSeconds = 0.1f, kEnd = 0.8f;
    const SpinMachineRewardType kind = _rewardPattern->RewardType;
    // The level can't change during the spin, so this is the amount that the table of prizes shows
    // for the pattern.
    const int amount = SpinMachineReward::AmountOf(kind, _rewardPattern->RewardFactor);
    _finalReward->object().setActive(true);
    _finalRewardAmount->object().setActive(true);
    _finalReward->Init({.size = kSize, .iconSize = kIconSize, .height = kHeight, .kind = kind});
    _finalRewardAmount->setText(QUtil::GetStringFormatNum(amount));
    _finalEffect->clear();
    _finalEffect->play();
    const Handle<Image> icon = _finalReward->_icon;
    // Must follow Init, which sets the icon's alpha itself. Together with the zero scale below it
    // gives the tweens their start.
    icon->setAlpha(0);
    _finalReward->object().setLocalScale({});

    const bool isMoney = kind == SpinMachineRewardType::Cash || kind == SpinMachineRewardType::Gold;
    // The reward grows and appears until 0.4 seconds and fades from 0.7 to 0.8. Money is given at
    // 0.5, while it is still in view; boxes and cards wait until 0.8, as they open a window of
    // their own. At 0.8 Commit has to come before CollectRewardFinish, which clears the pattern
    // that Commit reads.
    collecting = Sequence(this)
                     .append(tweenScale(_finalReward->object(), 1, kSecondsToShow).ease(Easing::OutCubic))
                     .join(tweenAlpha(icon, 1, kSecondsToShow).ease(Easing::OutCubic))
                     .insert(kFadeAt, tweenAlpha(icon, 0, kFadeSeconds).ease(Easing::Linear))
                     .callAt(isMoney ? kMoneyAt : kEnd, [this, amount] { Commit(amount); })
                     .callAt(kEnd, [this] { CollectRewardFinish(); });
}

void SpinMachineView::Commit(int amount) {
    constexpr int kPremiumBox = 5, kUltraBox = 7;
    // Cost and reward are booked within this one scope. Leaving before Commit changes neither, and
    // leaving after it keeps both.
    const OneSave oneSave;
    QSystem& system = *QSystem::instance();
    const Vector3 from = _columnContainer->position();
    const SpinMachineRewardType kind = _rewardPattern->RewardType;
    // Here the coins really go; Spin had only shown them as gone.
    system.tickets.AddESTCoin(-_currentMachineConfig->SpinCost, true);
    if (kind == SpinMachineRewardType::Cash) {
        system.money.AddGameMoney(amount, TradeFeature::SpinMachine);
        RewardReceivedManager::AddCash(amount, from, true);
    } else if (kind == SpinMachineRewardType::Gold) {
        system.money.AddPayMoney(amount, TradeFeature::SpinMachine);
        RewardReceivedManager::AddGold(amount, from, true);
    } else if (kind == SpinMachineRewardType::PremiumBox || kind == SpinMachineRewardType::UltraBox) {
        const auto boxes = BoxGachaManager::GenerateNewBoxData(
            kind == SpinMachineRewardType::PremiumBox ? kPremiumBox : kUltraBox,
            BoxEarnLocation::SPINMACHINE);
        // The amount is a number of boxes here, as it is a number of cards below and a sum of
        // money above.
        boxes->MultipleBox(amount);
        BoxGachaManager::OnShowBoxGachaPopUp(boxes);
    } else {
        // Rarity counts from 0 at CardCommon, so this too relies on the card kinds following each
        // other.
        const int rarity = int(kind) - int(SpinMachineRewardType::CardCommon);
        BoxGachaManager::OnShowBoxGachaPopUp(
            BoxGachaManager::GenerateCardReward(rarity, amount, BoxEarnLocation::SPINMACHINE));
    }
    system.state.isGameResourceChanged = true;
    // Comes last, so that the save holds the cost and the reward.
    system.SaveGame();
}

void SpinMachineView::CollectRewardFinish() {
    HideFinalReward();
    // The reels already stand still, so this mainly clears the pattern and frees the top bar and
    // the table's button. The updates after it set the other two buttons and replace the label
    // that Spin worked out by hand.
    CancelSpin();
    UpdateSpinInfo();
    UpdateLevelInfo();
    UpdateCurrency();
}

/// Reels that still turn stop where they would have, without a reward.
void SpinMachineView::CancelSpin() {
    // Stopped first, so that neither the pause nor the sequence can reach Commit once the pattern
    // is gone.
    collecting.stop();
    // Cancelled reels don't call HandleColumnRollFinish, so rolling keeps its old count until the
    // next Spin sets it anew.
    for (const Handle<SpinMachineColumn>& reel : _columns) reel->CancelRoll();
    _rewardPattern = nullptr;
    SetTopBarInteractable(true);
    // The spin and level-up buttons are left out, as their state depends on coins, tokens and
    // level; UpdateSpinInfo and UpdateLevelInfo set them, here after a spin or at the next Show.
    _showRewardPanelBtn->interactable = true;
}

DESCRIBE(SpinMachineView, View) {
    FIELDS(_columnContainer, column, cell, _rewardPanel, _rewardSize, _rollSpeed, _spinCost, _levelUpCost,
           _spinBtn, _levelUpBtn, _showRewardPanelBtn, _currentLevelDisplay, _currentCoinText,
           _currentTokenText, _finalReward, _finalRewardAmount, _finalEffect);
    OPERATIONS(Spin, LevelUp, ShowRewardPanel);
}

}  // namespace QProject
