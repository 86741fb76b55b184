/*
 * Shows the ladder of the streak and plays the steps that the record hasn't shown yet. Show sets
 * the racers on the step before the latest one and starts UpdateGamePlayView; frame starts it for
 * steps that come in while the screen is open. The racers then move by their own timers, and
 * `isupdatinggameplay` holds back another step until UpdateGamePlayViewDone has sorted them and
 * refreshed the labels. When nothing is left to play, TellEnd reports a loss or a win.
 */
#include "meta/passes/competition/screens/UltimateStreakView.h"

#include <algorithm>

#include "engine/base/Format.h"
#include "engine/object/Describe.h"
#include "engine/object/World.h"
#include "engine/routine/Timers.h"
#include "engine/ui/Control.h"
#include "engine/ui/Label.h"
#include "meta/passes/PassSystem.h"
#include "meta/passes/PopupSeasonPass.h"
#include "meta/passes/SeasonEnd.h"
#include "meta/passes/competition/Competitions.h"
#include "meta/passes/competition/screens/UltimateStreakPlayer.h"
#include "meta/passes/competition/screens/UltimateStreakStepItem.h"
#include "meta/passes/map/UltimateStreakIcon.h"
#include "meta/passes/screens/TimeLeft.h"
#include "ui/dialogs/PopupController.h"
#include "ui/dialogs/QMessageBox.h"
#include "ui/framework/ViewManager.h"
#include "ui/navigation/GUIManager.h"
#include "ui/shells/PassShells.h"

namespace QProject {

namespace {

constexpr EventID kEvent = EventID::ULTIMATE_STREAK;

UserUltimateData& Streak() {
    return PassSystem::ultimateStreakData();
}

void OpenPopup(PopupSeasonPassType type) {
    Popup_SeasonPassView::popupType() = type;
    Popup_SeasonPassView::eventType() = kEvent;
    GUIManager::ShowView("Popup_SeasonPassView");
}

}  // namespace

// --- Showing ----------------------------------------------------------------------------------------------

void UltimateStreakView::UpdateInfo() {
    constexpr std::string_view strDes = "Win {0} more missions to reach the final rewards";
    constexpr std::string_view strStreak = "{0}/{1}";
    constexpr std::string_view strToolTip =
        "The grand prize <color=#FFC548>{0}</color><sprite=4> will be shared equally between winners!";
    const UserUltimateData& streak = Streak();
    txt_des->setText(format(strDes, streak.RemainingStreak()));
    txt_Streak->setText(format(strStreak, streak.currentStreak, streak.totalStreak));
    txt_Participants->setText(format(strStreak, streak.RemainingPlayer(), streak.TotalPlayer()));
    txtGrandReward->setText(std::to_string(streak.totalGold));
    txtToolTip->setText(format(strToolTip, streak.totalGold));
}

/// Of the steps since the last time only the latest one is played. The map is another after each battle, and
/// so is this screen: the record knows what it has shown.
void UltimateStreakView::Show() {
    if (std::exchange(isShowing, true)) return View::Show();
    UserUltimateData& streak = Streak();
    callBack = false;
    goToolTip->setActive(false);
    UpdateInfo();
    View::Show();
    // A step is still being played from before the screen was hidden; its timer finishes the work.
    if (isupdatinggameplay) return;
    const bool hasSteps = streak.initplayer && streak.shownStreak < streak.currentStreak;
    // With 2 shown and 5 reached, everybody is set on step 4 and only the move to 5 is played.
    // With 4 shown, the racers already stand there and needn't be placed again, unless they don't
    // exist yet.
    const int before = hasSteps ? streak.currentStreak - 1 : streak.currentStreak;
    if (players.empty() || !streak.initplayer || before != streak.shownStreak) UpdateGamePlayToStreak(before);
    streak.initplayer = true;
    // UpdateGamePlayView reads its target step from the record, so this has to be set before it is
    // called.
    streak.shownStreak = streak.currentStreak;
    if (hasSteps) return UpdateGamePlayView();
    UserUltimateData::IsStreakChange() = false;
    TellEnd();  // again, if the player has closed it without taking the gold
}

/// The queue of popups goes on when it has opened the screen.
void UltimateStreakView::Hide() {
    isShowing = false;
    const auto icon = TimedEventIcon::Of(kEvent).as<UltimateStreakIcon>();
    // The exchange clears the mark, so the queue is moved on once for each time it opened the
    // screen.
    if (icon && std::exchange(icon->callViewFromPopupController, false)) PopupController::Instance()->Pop();
    View::Hide();
}

void UltimateStreakView::frame() {
    const auto views = Wrenkit::UI::ViewManager::GetInstance();
    const bool isCovered = (views && views->GetViewCount(Wrenkit::UI::ViewLayerType::Topmost) > 0) ||
                           QMessageBox::isMessageBoxShowing();
    // Under a popup or a message box everything waits: the screen neither closes nor starts a
    // step.
    if (!isShowing || isCovered) return;
    if (PassSystem::RemainTime_UltimateStreak() <= 0 || Streak().startTimeInTick == 0) {
        // The time stays over in the following frames, so `callBack` limits this to one request
        // until Show resets it.
        if (!std::exchange(callBack, true)) GUIManager::BackHandle(ViewLayerType::Topmost);
        return;
    }
    ShowTimeLeft(*txt_remaining_time, kEvent);
    if (isupdatinggameplay || Streak().shownStreak >= Streak().currentStreak) return;
    // Unlike in Show, no step is skipped here: with 3 shown and 5 reached, the move to 4 is played
    // first, and the one to 5 when that has ended.
    Streak().shownStreak += 1;
    UpdateGamePlayView();
}

// --- The ladder -------------------------------------------------------------------------------------------

UltimateStreakStepItem& UltimateStreakView::StepOf(int streak) const {
    // Streaks beyond either end use the nearest step: of 8 steps, 9 gives the last and -1 the
    // first. The list must not be empty.
    return *steps[std::clamp(streak, 0, steps.size() - 1)];
}

void UltimateStreakView::UpdateGamePlayToStreak(int streak) {
    // For a streak of 3, steps 0 to 2 are lowered and those from 3 on are back at their start.
    for (int i = 0; i < steps.size(); ++i) i < streak ? steps[i]->SetStepPass() : steps[i]->ResetState();
    UltimateStreakStepItem& step = StepOf(streak);
    const auto& racers = Streak().boardData;
    int standing = 0;
    for (const auto& [id, racer] : racers) standing += racer.score >= streak;
    // One place is drawn for each racer who has come this far, before UpdatePos below takes them
    // one by one.
    step.InitRandomPos(standing);

    if (players.empty()) players.add(playerTemplate);
    while (players.size() < racers.size())
        players.add(world().copy(playerTemplate->object(), step.object())->component<UltimateStreakPlayer>());
    // The index in `players` is the racer's id, so ids are expected to run from 0. At a streak of
    // 3, a racer with a score of 2 is hidden and one with 3 stands.
    for (int id = 0; id < players.size(); ++id) {
        const BulletRushPlayerData* racer = racers.find(id);
        if (racer) players[id]->SetPlayer(id, racer->avatarlink);
        racer && racer->score >= streak ? players[id]->UpdatePos(step) : players[id]->ForceDied();
    }
}

void UltimateStreakView::UpdateGamePlayView() {
    const int step = Streak().shownStreak;
    isupdatinggameplay = true;
    // The step being left sinks while the racers jump off it: on the way to step 1 that is step 0.
    StepOf(step - 1).DoShineAnim();
    UltimateStreakStepItem& next = StepOf(step);
    next.InitRandomPos(Streak().GetNumOfPlayerInPos(step));
    for (const Handle<UltimateStreakPlayer>& player : players) {
        const BulletRushPlayerData* racer = Streak().boardData.find(player->PlayerId());
        // A racer missing from the board falls like one with too low a score.
        player->UpdateMoveToStreak(next, racer && racer->score >= step);
    }
    // The last jump, the player's, starts at 1.6 seconds and takes 1, so all have landed before
    // the 3 seconds are up and can be sorted.
    after(this, seconds(UltimateStreakStepItem::SHINE_TIME), [this] { UpdateGamePlayViewDone(); });
}

void UltimateStreakView::UpdateGamePlayViewDone() {
    UserUltimateData::IsStreakChange() = false;
    isupdatinggameplay = false;
    SortPlayerByPos(Streak().shownStreak);
    UpdateInfo();
    if (Streak().shownStreak == Streak().currentStreak) TellEnd();
}

void UltimateStreakView::SortPlayerByPos(int streak) {
    SceneObject& step = StepOf(streak).object();
    List<Handle<SceneObject>> standing;
    for (const Handle<UltimateStreakPlayer>& player : players) {
        // Only racers on this very step are compared, as local heights under different parents
        // don't match.
        if (!player->IsOut() && player->object().parent() == step) standing.add(player->object());
    }
    standing.sort([](const auto& a, const auto& b) { return a->localPosition().y > b->localPosition().y; });
    // They are moved from the highest to the lowest: of heights 30, 10 and -20, the one at -20 is
    // moved last.
    for (const Handle<SceneObject>& player : standing) player->moveToBack();
}

// --- The end ----------------------------------------------------------------------------------------------

void UltimateStreakView::TellEnd() {
    if (Streak().startTimeInTick == 0) return;
    // A loss is checked first, so a player who fell on the last step doesn't get the popup of the
    // winners.
    if (!Streak().IsPlayerAlive(BulletRushPlayerData::kPlayer)) return ShowLosePopup();
    if (Streak().RemainingStreak() == 0) OpenPopup(PopupSeasonPassType::End);
}

void UltimateStreakView::ShowLosePopup() {
    // Settled before the box opens, so it doesn't depend on the player pressing OK.
    SeasonEnd::Settle(kEvent);
    QMessageBox::Show(QMessageType::OKBtnOnlyNoExit, "ULTIMATE STREAK",
                      "You've lost your streak! See you next time.", &QMessageBox::Hide);
}

// --- Buttons ----------------------------------------------------------------------------------------------

void UltimateStreakView::OnInfoClick() {
    OpenPopup(PopupSeasonPassType::Info);
}

void UltimateStreakView::ShowToolTip() {
    constexpr float kSeconds = 3;
    goToolTip->setActive(true);
    // The button is off while the tip is up. A second press would start another timer, and the
    // first would then hide the tip too early.
    btnRewardToolTip->interactable = false;
    after(this, seconds(kSeconds), [this] {
        goToolTip->setActive(false);
        btnRewardToolTip->interactable = true;
    });
}

DESCRIBE(UltimateStreakView, View) {
    FIELDS(txt_remaining_time, txt_des, txt_Streak, txt_Participants, txtGrandReward, steps, playerTemplate,
           goToolTip, txtToolTip, btnRewardToolTip);
    OPERATIONS(OnInfoClick, ShowToolTip);
}

}  // namespace QProject
