/*
 * Runs the quest screen of the map and switches its pages between the daily quests and the login
 * gifts. Show() sets up the tabs and calls ShowQuest(), which enters the quest state, draws the
 * rank, plays the intro and picks a page last. The methods ending in Detail switch pages without
 * sound or tracking, so opening the screen is not logged as a tap. Rank, carousel and tween groups
 * come from QuestScreen, whose curLevelShow decides whether the skull bar may play. created() has
 * to run first, as it initialises both pages.
 */
#include "meta/quests/screen/QuestInfoView.h"

#include <algorithm>

#include "core/definitions/EffectID.h"
#include "core/sound/SoundManager.h"
#include "core/system/ChangeEvents.h"
#include "core/system/FeatureState.h"
#include "core/system/QSystem.h"
#include "core/util/Extensions.h"
#include "core/util/QUtil.h"
#include "data/Player.h"
#include "data/UserData.h"
#include "engine/assets/Assets.h"
#include "engine/object/Describe.h"
#include "engine/object/World.h"
#include "engine/session/Session.h"
#include "engine/tween/TweenComponent.h"
#include "engine/ui/Bar.h"
#include "engine/ui/Image.h"
#include "flow/map/ControlMapHelper.h"
#include "meta/daily/DailyBonusGui.h"
#include "meta/gifts/DailyBonusManager.h"
#include "meta/quests/main/GuiQuestItem.h"
#include "meta/quests/screen/DailyQuestPanel.h"
#include "meta/shorttime/EventShortTimeController.h"
#include "services/analytics/TrackingManager.h"
#include "tutorial/QTutorialManager.h"
#include "tutorial/QuickTutorial.h"
#include "tutorial/TutorialHand.h"
#include "ui/dialogs/QMessageBox.h"
#include "ui/navigation/GUIManager.h"
#include "ui/widgets/badges/NotificationDot.h"
#include "ui/widgets/badges/Notifiers.h"

namespace QProject {

Handle<QuestInfoView> QuestInfoView::Instance() {
    return sessionState<Run>().instance;
}

// A change of skulls is tied to UpdateNumSkullDelay(), so it starts the counter's tweens and not
// those of the bar. notiDot needs at least three entries, in the order used here.
void QuestInfoView::created() {
    sessionState<Run>().instance = this;
    View::created();
    ControlMapHelper::InitIcon(User().level);
    QSystem::instance()->changes.CurrSkullChange.add(this, &QuestInfoView::UpdateNumSkullDelay);
    dailytask->Init();
    dailyBonusGui->Init();
    notiDot[0]->SetNotiContext<QuestNotifier>();
    notiDot[1]->SetNotiContext<ClaimNotifier>();
    notiDot[2]->SetNotiContext<QuestPassNotifier>();
}

// --- Opening and closing ----------------------------------------------------------------------------------

void QuestInfoView::Show() {
    // The login tab is shown only while the day number reckoned from realDateTime equals
    // countLastDayGift; otherwise its button is hidden.
    const int today = QUtil::GetNumberOfDayFromMilestoneFMaster(DailyBonusManager::Instance().realDateTime);
    SetActiveGroupBtn(QuestSubTab::LoginAttendance, today == User().countLastDayGift);
    _goTabs->setActive(!EventShortTimeController::IsInSpecialSpace());
    _goShortTimeEventQuest->setActive(EventShortTimeController::IsInSpecialSpace());
    View::Show();
    ShowQuest(QuestSubTab::Daily);
    WarnWithoutNetwork();
    // The call makes the hand if there is none yet, so after Show() it exists but is hidden.
    TutorialHand()->object().setActive(false);
}

/// A new day has come, but its quests wait for the server's word. Once in a run.
void QuestInfoView::WarnWithoutNetwork() {
    constexpr int kTextNotice = 5178, kTextNoNewQuests = 10716;
    const QSystem& system = *QSystem::instance();
    bool& wasWarned = sessionState<Run>().warningInternet;
    if (!system.features.IsNewDay || wasWarned || !QuickTutorial::currentStream().empty()) return;
    const auto isClaimed = [](const auto& quest) { return quest->status >= DailyQuestStatus::CLAIMED; };
    // Nothing may be left to take: the big reward is claimed, single or doubled, and each quest is
    // at CLAIMED or beyond. all_of is true for an empty list, so having no quests counts as all
    // taken.
    const bool isAllTaken = (User().dailyQuestClaimedBigReward() || User().dailyQuestClaimedBigRewardX2()) &&
                            std::ranges::all_of(User().dailyQuestData(), isClaimed);
    if (!isAllTaken || system.isNetworkAvailable()) return;
    QMessageBox::Show(QMessageType::OKBtnOnly, QUtil::GetString(kTextNotice),
                      QUtil::GetString(kTextNoNewQuests), QMessageBox::Hide);
    // Set only once the box was shown, so an opening that fails a test above leaves the warning
    // for a later one.
    wasWarned = true;
}

void QuestInfoView::ShowQuest(QuestSubTab tab) {
    object().setActive(true);
    Enter();
    Extensions::SetupCutoffUI(cutoffGo);
    // The answer is not used: without a row for the rank the screen still opens, and
    // CurrSkullChange() leaves the bar alone by the same test.
    _LoadItem();
    RefreshInfo(User().level);
    PlayIntro();
    if (tab == QuestSubTab::Daily) {
        DailyClickDetail();
    } else if (tab == QuestSubTab::Event) {
        EventClickDetail();
    } else {
        QuestClickDetail();
    }
    dailytask->UpdateRemainTask();
}

void QuestInfoView::Hide() {
    View::Hide();
    LeaveSubMapState();
    // Reads the field, because TutorialHand() would create a hand just to hide it.
    if (tutorialHand) tutorialHand->object().setActive(false);
}

void QuestInfoView::OnBtnExitClick() {
    ControlMapHelper::UpdateCountFrameClick();
    ControlMapHelper::CheckTutorial();
    // Leave() runs this callback only in the map scene and loads the map from elsewhere, so
    // nothing that must happen on each exit belongs inside it.
    Leave([] { GUIManager::BackHandle(ViewLayerType::Main); });
    if (QTutorialManager::isTutorialPlay() && !QSystem::IsFirebaseABTesting_NewTutorial())
        TrackingManager::EndTutorial(QSystem::instance()->features.tutorialStepTracking, "");
}

Handle<TutorialHand> QuestInfoView::TutorialHand() {
    constexpr float kSize = 0.7f;
    // The class needs its namespace here, since the bare name means this method.
    if (!tutorialHand) tutorialHand = QProject::TutorialHand::Create(object(), kSize);
    return tutorialHand;
}

// --- Tabs -------------------------------------------------------------------------------------------------

void QuestInfoView::SetActiveGroupBtn(QuestSubTab tab, bool isShown) {
    // A tab beyond the list is ignored, so a template may have fewer buttons than QuestSubTab has
    // values: with two buttons, Event (3) does nothing.
    if (int(tab) >= 0 && int(tab) < goQuestTabs.size()) goQuestTabs[int(tab)]->setActive(isShown);
}

void QuestInfoView::SetEnableTab(QuestSubTab tab, bool isOn) {
    lst_ImgSelected[int(tab)]->setActive(isOn);
    goQuestTabs[int(tab)]->find("Lit")->component<Image>()->setEnabled(isOn);
}

void QuestInfoView::ShowPages(bool daily, bool attendance) {
    goDailyPanel->setActive(daily);
    dailyBonusGui->object().setActive(attendance);
}

void QuestInfoView::DailyClick() {
    SoundManager::PlayAudio2D(EffectID::ClickNormal);
    DailyClickDetail();
    TrackingManager::LogFBUIQuestClick("QuestArea", false);
}

void QuestInfoView::DailyClickDetail() {
    SetEnableTab(QuestSubTab::Daily, true);
    SetEnableTab(QuestSubTab::LoginAttendance, false);
    ShowPages(true, false);
    dailytask->Show();
    dailyQuestReward->setActive(true);
    dailyQuestTemp->setActive(true);
}

void QuestInfoView::LoginAttendanceClick() {
    SoundManager::PlayAudio2D(EffectID::ClickNormal);
    SetEnableTab(QuestSubTab::Daily, false);
    SetEnableTab(QuestSubTab::LoginAttendance, true);
    ShowPages(false, true);
    dailyBonusGui->ShowItems(User().countLastDayGift, false);
}

void QuestInfoView::QuestClick() {
    QuestClickDetail();
    TrackingManager::LogFBUIQuestClick("QuestArea", true);
}

void QuestInfoView::QuestClickDetail() {
    SetEnableTab(QuestSubTab::Main, false);
    SetEnableTab(QuestSubTab::Daily, true);
    SetEnableTab(QuestSubTab::LoginAttendance, true);
    ShowPages(false, false);
}

void QuestInfoView::EventClick() {
    EventClickDetail();
    TrackingManager::LogFBUIQuestClick("EventArea", false);
}

void QuestInfoView::EventClickDetail() {
    for (const QuestSubTab tab : {QuestSubTab::Main, QuestSubTab::Daily, QuestSubTab::LoginAttendance})
        SetEnableTab(tab, true);
    SetEnableTab(QuestSubTab::Event, false);
    ShowPages(false, false);
}

// --- The rank and the main quests -------------------------------------------------------------------------

bool QuestInfoView::_LoadItem() {
    constexpr int kStepWithQuests = 24;
    if (!RankRow()) return false;
    if (QTutorialManager::isTutorialPlay() && User().tutorialStep == kStepWithQuests &&
        QTutorialManager::GetTutorialType() == QTutorialManager::TutorialType::FirstGameNew)
        QTutorialManager::AddTutoAssistShow(kStepWithQuests);
    return true;
}

// The order matters. ShowRank() sets curLevelShow, and CurrSkullChange() plays nothing while that
// differs from the player's level. The unlocks are counted before ShowUnlockArmor(), which takes
// its step from that count.
void QuestInfoView::RefreshInfo(int level) {
    ShowRank(level);
    CurrSkullChange();
    indexRewardControl = UnlocksAfter(level).Count();
    if (const auto carousels = TweensOfGroup(kCarousel); !carousels.empty()) {
        // ShowUnlockArmor() starts each step where the last one ended, so clearing both ends
        // brings the carousel back to zero. With fewer than two unlocks it stays there.
        carousels.first()->from = carousels.first()->to = {};
        carousels.first()->reset();
    }
    ShowUnlockArmor();
}

void QuestInfoView::CurrSkullChange() {
    if (curLevelShow != User().level || !RankRow()) return;
    for (const Handle<TweenComponent>& bar : TweensOfGroup(kSkullBar)) {
        // The base duration is kept and multiplied anew at each call, so the factor does not pile
        // up: with a base of 1 and a factor of 0.5 the bar gets 0.5 every time, not 0.25 at the
        // second call. A base of 0 is filled from the first tween found and then serves the others
        // too.
        if (progressBarDur == 0) progressBarDur = bar->duration;
        bar->duration = progressBarDur * QSystem::factorAnimationTutorialSpeed();
    }
    playTweens(object(), kSkullBar);
}

void QuestInfoView::UpdateNumSkullDelay() {
    playTweens(object(), kSkullCounter);
}

void QuestInfoView::QuestPanelUpdateReward() {
    for (const auto& cell : gridContainer->componentsBelow<GuiQuestItem>()) cell->ItemQuestUpdateReward();
}

// Redraws the cell of this quest and replays its tweens of group 0. Cells without a record are
// passed over, and the search ends at the first match.
void QuestInfoView::GuiSkipQuest_OnClosed(int questId) {
    for (const auto& cell : gridContainer->componentsBelow<GuiQuestItem>()) {
        if (!cell->questRecord || cell->questRecord->questId != questId) continue;
        cell->useDelay = GuiQuestItem::OutTimeDelay2;
        cell->ItemQShow(this, GuiQuestItem::kSameQuest);
        playTweens(cell->object(), 0);
        return;
    }
}

void QuestInfoView::AutoHideSlider() {
    constexpr float kFinest = 100'000;
    for (const auto& bar : object().componentsBelow<ProgressBar>()) {
        // The cast cuts off the fraction, so values under about 1/100,000 count as empty: 0.000005
        // gives int(0.5) = 0 and hides the filling, while 0.5 gives 50,000 and shows it.
        if (bar->fill) bar->fill->object().setActive(int(bar->value() * kFinest) != 0);
    }
}

DESCRIBE(QuestInfoView, QuestScreen) {
    FIELDS(goQuestTabs, lst_ImgSelected, notiDot, _goTabs, _goShortTimeEventQuest, goDailyPanel,
           dailyQuestReward, dailyQuestTemp, dailytask, DailyTaskPanel, dailyBonusGui, gridContainer,
           cutoffGo, progressBarDur);
    OPERATIONS(DailyClick, LoginAttendanceClick, QuestClick, EventClick, OnBtnExitClick, UpdateNumSkull,
               QuestPanelUpdateReward, GuiSkipQuest_OnClosed, AutoHideSlider);
}

}  // namespace QProject
