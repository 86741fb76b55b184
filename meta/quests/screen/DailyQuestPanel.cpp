/*
 * Fills the daily tab and carries out its claims. Init() makes the rows, Show() fills them and the
 * big reward, and from then on frame() watches for new or finished quests and redraws. A doubled
 * claim takes a detour: AskForAd has the waiting claim noted, and OnAdWatched pays it, even if new
 * quests were drawn in the meantime. In the event's space RedrawEventQuests also replaces the
 * quests on a clock of its own.
 */
#include "meta/quests/screen/DailyQuestPanel.h"

#include <cstdint>
#include <utility>

#include "config/rewards/ConfigGiftReward.h"
#include "core/definitions/ESTForm.h"
#include "core/definitions/EffectID.h"
#include "core/sound/SoundManager.h"
#include "core/system/ChangeEvents.h"
#include "core/system/QSystem.h"
#include "core/system/SystemState.h"
#include "core/texts/Capitals.h"
#include "core/util/QUtil.h"
#include "data/Player.h"
#include "data/Segments.h"
#include "data/UserData.h"
#include "data/economy/Properties.h"
#include "data/quests/EventQuestRecords.h"
#include "engine/base/Format.h"
#include "engine/base/Log.h"
#include "engine/base/Text.h"
#include "engine/object/Describe.h"
#include "engine/object/World.h"
#include "engine/session/Session.h"
#include "engine/time/Clock.h"
#include "meta/offers/ServerConfigManager.h"
#include "meta/passes/PassSystem.h"
#include "meta/quests/DailyQuestManager.h"
#include "meta/quests/screen/DailyQuestUI.h"
#include "meta/quests/screen/QuestInfoView.h"
#include "meta/shorttime/EventShortTimeController.h"
#include "services/ads/AdTypes.h"
#include "services/ads/AdsCallbacks.h"
#include "services/ads/AdsController.h"
#include "services/ads/native/NativeAdsDisplayObject.h"
#include "ui/dialogs/QMessageBox.h"
#include "ui/navigation/GUIManager.h"

namespace QProject {

namespace {

constexpr int kTextWellDone = 5476;

void TellQuestNews(std::string title, std::string caption) {
    QMessageBox::Show(QMessageType::OKBtnOnly, std::move(title), std::move(caption), QMessageBox::Hide);
}

/// "Come Back Tomorrow"
std::string WithCapitalWords(const std::string& text) {
    // All is lowered first, so capitals inside a word go too. Words are cut into characters, not
    // bytes, so that an accented first letter is raised whole; the test for empty ones guards
    // letters[0].
    List<std::string> words = split(toLower(text), ' ');
    for (std::string& word : words) {
        const std::u32string letters = toCharacters(word);
        if (!letters.empty()) word = toUpper(fromCharacter(letters[0])) + fromCharacters(letters.substr(1));
    }
    return join(words, " ");
}

}  // namespace

Handle<DailyQuestPanel> DailyQuestPanel::Instance() {
    return sessionState<Run>().instance;
}

void DailyQuestPanel::created() {
    constexpr int kSparks = 10;
    sessionState<Run>().instance = this;
    // ShowExpEffect takes a remainder by the size of this pool, so it must not be empty.
    for (int i = 0; i < kSparks; ++i) {
        const Handle<SceneObject> spark = world().copy(_effectPrefab->object(), _poolEffectContainer);
        spark->setActive(false);
        _poolEffect.add({spark->component<Image>(), {}});
    }
    // The event just marks the rows as stale. The next frame() redraws them if the tab is showing,
    // otherwise the next Show() does.
    QSystem::instance()->changes.ResetDailyQuest.add(this, &DailyQuestPanel::OnQuestsDrawn);
}

void DailyQuestPanel::Init() {
    listDailyQuestItem =
        TaskCell::MakeRows<DailyQuestUI>(_TemplateItem, TaskGrid->object(), "DailyTask", _Count);
    if (_nativeAdsDisplay) _nativeAdsDisplay->LeaveOutWhileInvisible(_nativeAdsDisplay->object());
}

void DailyQuestPanel::enabled() {
    constexpr int kTextBackSoon = 102341;
    strConnectInternet = QUtil::GetString(kTextConnect);
    const bool isInEvent = EventShortTimeController::IsInSpecialSpace();
    strBackTomorrow = QUtil::GetString(isInEvent ? kTextBackSoon : kTextBackTomorrow);
    EndOfDay->setActive(!isInEvent);
}

void DailyQuestPanel::disabled() {
    showing = false;
    HideEffect();
}

void DailyQuestPanel::frame() {
    // Midnight and the minutes of play don't wait for the screen to be opened again.
    if (showing && isStale) Show();
    // ShowBigReward stores the new count in shownFinished, so this runs once per change and not in
    // each frame.
    if (showing && shownFinished != DailyQuestManager::CountFinishedQuest()) {
        RefreshTaskItem();
        UpdateRemainTask();
        ShowBigReward();
    }
    // ReclaimAds lets the next doubled claim skip its ad, so the badges go while it is set.
    for (const Handle<Image>& badge : icAds) badge->setEnabled(!DailyQuestUI::ReclaimAds());
    constexpr float kAdvertScrolledAway = 150;
    if (_nativeAdsDisplay)
        _nativeAdsDisplay->HoldTouches(TaskGrid->anchoredPosition().y > kAdvertScrolledAway);
    const bool isInEvent = EventShortTimeController::IsInSpecialSpace();
    SetActiveQuestPass(!isInEvent && PassSystem::RemainTime_DailyPass() >= 1);
    if (isInEvent) RedrawEventQuests();
    imgBtnClaim->shape = btnClaimAll->interactable ? sprBtnGreen : sprBtnGray;
    const std::string& farewell =
        QSystem::instance()->isNetworkAvailable() ? strBackTomorrow : strConnectInternet;
    if (txtBackTomorrow->text() != farewell) txtBackTomorrow->setText(farewell);
}

// --- The list ---------------------------------------------------------------------------------------------

void DailyQuestPanel::Show() {
    constexpr float kFirstDelay = 0.2f, kDelayPerRow = 0.1f;
    if (User().dailyQuestData().empty()) DailyQuestManager::Init(true);
    // Cleared after the draw, so that a mark set during it doesn't make frame() call Show() again.
    isStale = false;
    FillRows();
    QSystem::instance()->properties.CallQuestComplete();
    TaskGrid->object().parent()->setLocalPosition({});
    TaskGrid->setAnchoredY(0);
    // The flag is read and cleared at once, so the intro plays once each time it is set. Rows
    // start after 0.2, 0.3, 0.4 seconds and so on.
    if (std::exchange(questInfoView->CanPlayIntroAnim, false)) {
        float delay = kFirstDelay;
        for (const Handle<DailyQuestUI>& row : listDailyQuestItem) {
            row->PlayAppearAnim(delay);
            delay += kDelayPerRow;
        }
    }
    ShowBigReward();
    UpdateRemainTask();
    btnRefresh->object().setActive(QSystem::instance()->state.isUseCheat);
    AskForPass(true);
    showing = true;
}

// Sorting may put another quest into a row, so the pass is asked again to write the experience of
// the rows shown.
void DailyQuestPanel::RefreshTaskItem() {
    FillRows();
    AskForPass(false);
}

void DailyQuestPanel::FillRows() {
    // A reference: the sort reorders the player's own list, not a copy.
    List<Shared<DailyQuestData>>& quests = User().dailyQuestData();
    quests.sort(IsListedBefore<DailyQuestData>);
    // With 8 rows and 5 quests, rows 0 to 4 are filled and 5 to 7 switched off. The loop goes on
    // past the last quest for the sake of those.
    for (int i = 0; i < listDailyQuestItem.size(); ++i) {
        DailyQuestUI& row = *listDailyQuestItem[i];
        row.object().setActive(i < quests.size());
        if (i >= quests.size()) continue;
        row.Show(quests[i], i);
        row.object().setName(format("Daily task {0}", quests[i]->questId));
    }
    TaskGrid->setHeight(TaskCell::kHeight * float(quests.size()));
}

Handle<DailyQuestUI> DailyQuestPanel::RowOf(const Shared<DailyQuestData>& quest) const {
    const auto* row =
        listDailyQuestItem.find([&](const Handle<DailyQuestUI>& one) { return one->data == quest; });
    return row ? *row : nullptr;
}

void DailyQuestPanel::UpdateRemainTask() {
    const int waiting = DailyQuestManager::CountFinishedQuestButNotClaimed();
    txtNotifyQuest->setText(waiting < 1 ? "" : toText(waiting));
}

void DailyQuestPanel::OnButtonRefreshClick() {
    SoundManager::PlayAudio2D(EffectID::ClickNormal);
    DailyQuestManager::Init(true);
    Show();
}

// Goes through the event's controller, so ask for it just inside the event's space. Any form but
// Tokens gets the ticket.
Handle<Sprite> DailyQuestPanel::EventCurrency() {
    const bool hasCoins = EventShortTimeController::Instance()->EventForm() == ESTForm::Tokens;
    return GUIManager::GetSpriteRGBA(hasCoins ? "EST_Coin" : "wheel_ticket_01");
}

/// For the player, who couldn't do it any more.
static void ClaimFinished() {
    const List<Shared<DailyQuestData>> quests = User().dailyQuestData();
    for (const Shared<DailyQuestData>& quest : quests) {
        if (quest->status == DailyQuestStatus::DONE) DailyQuestManager::Claim(quest);
    }
    DailyQuestManager::ClaimBigReward();
}

void DailyQuestPanel::RedrawEventQuests() {
    constexpr int kTextNextQuests = 102353;
    const std::int64_t now = ServerConfigManager::lServerTime();
    const std::int64_t next = now + Span::fromMinutes(MIN_TIME_RESET_SHORT_TIME_QUEST).ticks();
    // This lives in the user data, in ticks of server time; 0 means that no draw is set yet, and
    // the first is then put 15 minutes ahead. With 90 seconds left, the difference divided by
    // kTicksPerSecond gives 90 for the clock.
    std::int64_t& reset = User().EST_dailyQuestResetTime;
    if (reset == 0) reset = next;
    if (now < reset) {
        const std::string left = QUtil::GetFormatClockFromSeconds((reset - now) / kTicksPerSecond);
        return _txtNewQuestShortTimeEventComing->setText(QUtil::ParseString(kTextNextQuests, left));
    }
    // Counted from now and not from the old time, so a long absence brings one draw, not several.
    // The claims must come before Init(), because the draw replaces the finished quests.
    reset = next;
    ClaimFinished();
    // With a reward of 100, an ad for the whole had 200 noted; ClaimFinished paid 100 of it, so
    // 100 remains.
    goldOfAd = DailyQuestManager::GOLD_FINISH_ALL_QUEST();  // the other half has just been paid
    DailyQuestManager::Init(true);
    Show();
}

// --- The big reward ---------------------------------------------------------------------------------------

void DailyQuestPanel::ShowBigReward() {
    const int needed = DailyQuestManager::NUM_QUEST_TO_CLAIM_GOLD();
    const std::string amount = toText(DailyQuestManager::GOLD_FINISH_ALL_QUEST());
    const bool isClaimed = User().dailyQuestClaimedBigReward(),
               isDoubled = User().dailyQuestClaimedBigRewardX2();
    shownFinished = DailyQuestManager::CountFinishedQuest();

    const Handle<Sprite> prize = EventShortTimeController::IsInSpecialSpace()
                                     ? EventCurrency()
                                     : GUIManager::GetSpriteRGBA("Icon_Gold3");
    _imgBigReward->setSprite(prize);
    imgRewardReclaim->setSprite(prize);
    txtAllReward->setText(QUtil::ParseString(kTextCondition, format("<color=#FFFF80>{0}</color>", needed)));
    txtClaimCount->setText(amount);
    txtRewardReclaim->setText(amount);

    // Two flags pick the buttons. Unclaimed shows btnClaimAll, and its x2 as soon as the reward
    // can be claimed; claimed once shows btnReclaim for the second half; doubled leaves the
    // farewell.
    btnClaimAll->object().setActive(!isClaimed);
    btnClaimAll->interactable = DailyQuestManager::CanClaimBigReward();
    txtClaimText->setLook(btnClaimAll->interactable ? sprBtnGreen : sprBtnGray);
    txtClaimText->setText(Capitals(isClaimed ? kTextClaimed : kTextClaim));
    btnClaimAllX2->object().setActive(DailyQuestManager::CanClaimBigReward());
    txtClaimAllX2->setText(DoubleCaption());
    btnReclaim->object().setActive(isClaimed && !isDoubled);

    txtBackTomorrow->object().setActive(isDoubled);
    InProcess->setActive(!isDoubled);
    txtProgress->setText(format("{0}/{1}", shownFinished, needed));
    // The casts keep the fraction: 3 of 5 fills 0.6, where whole numbers would give 0.
    imgProgress->setFillAmount(float(shownFinished) / float(needed));
}

std::string DailyQuestPanel::DoubleCaption() {
    return format("x2 {0}", Capitals(kTextReward));
}

void DailyQuestPanel::OnButtonClaimAllClick() {
    if (!DailyQuestManager::CanClaimBigReward()) return;
    SoundManager::PlayAudio2D(EffectID::N_Claim_Quest);
    // What comes with it is counted first, so that the claim saves all of it.
    GiveBigRewardExp();
    QSystem::instance()->segments.IncreaseTrackingTotalCompletedDailyQuest(1);
    DailyQuestManager::ClaimBigReward();
    ShowBigReward();
    UpdateRemainTask();
    TellQuestNews(Capitals(kTextWellDone), strBackTomorrow);
}

void DailyQuestPanel::OnButtonClaimAllX2Click(bool reclaim) {
    if (User().dailyQuestClaimedBigRewardX2()) return;
    // Noted inside AskForAd, which clears earlier claims first; ClaimingX2 set before the call
    // would be undone. The first quest stands for its whole draw: ClaimAllX2 looks for it to tell
    // whether the list is still the same. For a reward of 100 the ad pays 200, or 100 on a
    // reclaim.
    AskForAd([this, reclaim] {
        Reclaim = reclaim;
        ClaimingX2 = true;
        questOfAd = User().dailyQuestData().first();
        goldOfAd = DailyQuestManager::GOLD_FINISH_ALL_QUEST() * (reclaim ? 1 : 2);
    });
}

/// Those that have come while the ad played have a big reward of their own.
void DailyQuestPanel::ClaimX2OfEarlierQuests() {
    constexpr int kTextPaid = 104700;
    // On a reclaim, the first claim has already been counted and has given the experience.
    if (!Reclaim) {
        QSystem::instance()->segments.IncreaseTrackingTotalCompletedDailyQuest(1);
        GiveBigRewardExp();
    }
    // Paid as a plain sum, because the claimed flags now belong to the new quests.
    DailyQuestManager::PayBigReward(goldOfAd);
    TellQuestNews(Capitals(kTextWellDone), QUtil::GetString(kTextPaid));
}

void DailyQuestPanel::ClaimAllX2() {
    if (!User().dailyQuestData().contains(questOfAd)) return ClaimX2OfEarlierQuests();
    if (DailyQuestManager::CanClaimBigReward()) {
        QSystem::instance()->segments.IncreaseTrackingTotalCompletedDailyQuest(1);
        if (!Reclaim) GiveBigRewardExp();
    }
    DailyQuestManager::ClaimBigRewardX2();
    ShowBigReward();
    UpdateRemainTask();
    // The flag is read again, so the news appears just when the doubled claim went through.
    if (User().dailyQuestClaimedBigRewardX2())
        TellQuestNews(Capitals(kTextWellDone), WithCapitalWords(QUtil::GetString(kTextBackTomorrow)));
}

// --- Ads --------------------------------------------------------------------------------------------------

void DailyQuestPanel::AskForAd(const std::function<void()>& note) {
    constexpr int kTextNotice = 5178, kTextOffline = 5233;
    constexpr SEGMENT_ID kPlace = SEGMENT_ID::daily_quest_double_reward;
    SoundManager::PlayAudio2D(EffectID::N_Claim_Quest);
    // Offline it ends before the clearing below, so a claim that waits keeps waiting.
    if (!QSystem::instance()->isNetworkAvailable())
        return TellQuestNews(QUtil::GetString(kTextNotice), QUtil::GetString(kTextOffline));

    // One ad pays one claim, not also that of an ad which was broken off.
    DailyQuestUI::CurrentProcess() = nullptr;
    Instance()->ClaimingX2 = false;
    note();
    // The flag is used up by one claim, which goes straight to the handler for a watched ad.
    if (std::exchange(DailyQuestUI::ReclaimAds(), false))
        return AdsCallbacks::OnRewardedVideoAdsCompleted(kPlace);
    const int day = ServerConfigManager::HaveServerTime()
                        ? QUtil::GetNumberOfDayFromMilestoneFMaster(ServerConfigManager::currentServerTime())
                        : 1;
    AdsController::WatchForReward(kPlace, AdReward{eTypeLuckyGift::PayMoney, day});
}

void DailyQuestPanel::OnAdWatched() {
    // Each mark is cleared as it is read, so a second report of the same ad pays nothing. A row's
    // quest is paid even with no panel; the big reward needs one.
    if (const auto quest = std::exchange(DailyQuestUI::CurrentProcess(), nullptr))
        DailyQuestUI::ClaimRewardDouble(quest);
    if (const auto panel = Instance(); panel && std::exchange(panel->ClaimingX2, false)) panel->ClaimAllX2();
}

DESCRIBE(DailyQuestPanel, Component) {
    FIELDS(EndOfDay, questInfoView, _TemplateItem, _Count, TaskGrid, txtNotifyQuest, btnRefresh,
           _nativeAdsDisplay, _txtNewQuestShortTimeEventComing, txtAllReward, txtClaimText, txtClaimCount,
           txtClaimAllX2, txtBackTomorrow, txtRewardReclaim, txtProgress, btnClaimAll, btnClaimAllX2,
           btnReclaim);
    FIELDS(_imgBigReward, imgRewardReclaim, imgProgress, imgBtnClaim, icGold, sprBtnGray, sprBtnGreen,
           InProcess, icAds, groupQuestPass, go_NoServerTime, txt_QuestPass, txt_PassEXP_Value, txt_PassTier,
           txt_PassEndTime, icExp, icPass, _poolEffectContainer, _effectPrefab);
    OPERATIONS(OnButtonClaimAllClick, OnButtonClaimAllX2Click, OnButtonRefreshClick, OnClick_OpenQuestPass);
}

}  // namespace QProject
