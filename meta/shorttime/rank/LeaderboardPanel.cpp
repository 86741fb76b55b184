/*
 * Sends the player's score and draws the board from the reply to that same request. Enabling the
 * panel leads through SendScore and Send to Fill, which sets the rewards, then the names, then the
 * player's own row. ClaimReward also uses Send, but runs it on the system object and hands the
 * reply to Pay, which turns the final place into gifts. Both paths get their result through an
 * Answer, where null stands for a failed request. HasBoard guards both entrances, because the
 * later steps use the reward table without testing it.
 */
#include "meta/shorttime/rank/LeaderboardPanel.h"

#include <algorithm>

#include "config/ConfigManager.h"
#include "config/events/ShortTimeEventTables.h"
#include "core/system/QSystem.h"
#include "core/system/ServerLogin.h"
#include "core/texts/Capitals.h"
#include "core/util/QUtil.h"
#include "data/Player.h"
#include "data/UserData.h"
#include "engine/base/Log.h"
#include "engine/base/Text.h"
#include "engine/object/Describe.h"
#include "engine/object/SceneObject.h"
#include "engine/routine/Task.h"
#include "engine/routine/Timers.h"
#include "engine/ui/Label.h"
#include "engine/ui/ScrollView.h"
#include "meta/profile/ChangeNameView.h"
#include "meta/shorttime/EventShortTimeController.h"
#include "meta/shorttime/rank/RankReward.h"
#include "meta/shorttime/rank/RankUI.h"
#include "meta/shorttime/rank/ScrollToMiddle.h"
#include "net/commands/Replies.h"
#include "net/commands/ServerCommands.h"
#include "services/platform/AutoDetectCountry.h"
#include "ui/dialogs/QMessageBox.h"
#include "ui/dialogs/QMessageBoxRewardList.h"
#include "ui/navigation/GUIManager.h"

namespace QProject {

namespace {

constexpr int kTopTen = 10;

int EventScore() {
    return User().EST_battleCompleted.Max();
}
bool IsEventOver() {
    return EventShortTimeController::Instance()->CurMyState ==
           EventShortTimeController::MyState::CollectReward;
}

}  // namespace

// A name of blanks counts as none: id "42" with such a name gives "USER_42".
std::string LeaderboardPanel::NameOf(const std::string& userId, const std::string& name) {
    const std::string given(trimmed(name));
    return given.empty() ? "USER_" + userId : given;
}

void LeaderboardPanel::created() {
    sessionState<Run>().instance = this;
}

bool LeaderboardPanel::IsLocalEvent() {
    return EventShortTimeController::IsLocal(EventShortTimeController::Instance()->CurEvent);
}

// The event is tested before the table, so the error is logged just for an event that ought to
// have a board.
bool LeaderboardPanel::HasBoard() {
    if (EventShortTimeController::Instance()->CurEvent.EventName.empty() || IsLocalEvent()) return false;
    const auto table = Tables().ConfigESTLeaderboard();
    const bool isThere = table && !table->isEmpty();
    if (!isThere) log::error("Missing config leaderboard");
    return isThere;
}

void LeaderboardPanel::enabled() {
    AskToNameOneself();
    txtNoInternet->setText("");
    imgLoading->setActive(true);
    scrollRect->object().setActive(false);
    // Position 1 is the top of the list; ScrollToMiddle counts from the bottom in the same way.
    scrollRect->setVerticalPosition(1);
    txtFirstMission->object().setActive(false);
    if (!HasBoard()) return;
    txtFirstMission->object().setActive(EventScore() < 1 && !IsEventOver());
    // The reply comes later, when the panel may be gone, so the handle is tested before use.
    SendScore([panel = Handle<LeaderboardPanel>(this)](const UpdateScoreResponse* reply) {
        if (panel) panel->Fill(reply);
    });
}

void LeaderboardPanel::AskToNameOneself() {
    // The stored flag is set once the popup is scheduled, not once a name is chosen, so a player
    // who closes it without choosing isn't asked again while the flag stays set.
    if (ShowChangeName || ChangeNameView::IsValidName(User().username) || IsEventOver()) return;
    after(this, nextFrame(), [] { GUIManager::ShowView("Popup_ChangeNameView"); });
    ShowChangeName = true;
}

// --- Asking the server ------------------------------------------------------------------------------------

/// Without a network nobody answers.
void LeaderboardPanel::SendScore(Answer answered) {
    QSystem::instance()->login.QuickCheckNetworkShell(object(), [this, answered](bool isUp) {
        if (isUp) start(Send(answered));
    });
}

// Static, with its callback taken by value, so the routine itself touches no panel. ClaimReward
// relies on this to run it on the system object.
Routine LeaderboardPanel::Send(Answer answered) {
    const Task<std::string> question = AutoDetectCountry::GetCountryCode();
    const std::string country = co_await question;
    const List<int> marks = Tables().ConfigESTLeaderboard()->GetListRankMarks();
    UpdateScoreCommand(EventShortTimeController::Instance()->CurEvent, float(EventScore()), country, marks)
        .SendCommand([answered](int code, const UpdateScoreResponse& reply) {
            // Both the transport code and the reply's own code have to be good. The pointer refers
            // to the command's reply, so a callback should read it at once and not keep it.
            const bool isGood = code == kServerAnswered && reply.retCode == kServerAgrees;
            answered(isGood ? &reply : nullptr);
        });
}

// --- The board --------------------------------------------------------------------------------------------

void LeaderboardPanel::Fill(const UpdateScoreResponse* reply) {
    constexpr int kTextNoAnswer = 8004;
    imgLoading->setActive(false);
    if (!reply) return txtNoInternet->setText(QUtil::GetString(kTextNoAnswer));
    scrollRect->object().setActive(true);
    SetReward();
    ShowTop(*reply);
    // Clearing comes before ShowOwnPlace, which marks a single row; in the other order the
    // player's mark would be wiped if it lay in a range.
    for (const Handle<RankUI>& range : ranges) range->SetUserInfo("");
    for (const Handle<SceneObject>& spacer : padding) spacer->setActive(false);
    ShowOwnPlace(*reply);
}

void LeaderboardPanel::SetReward() {
    const auto table = Tables().ConfigESTLeaderboard();
    // Rows count from 0 and places from 1.
    for (int i = 0; i < top10.size(); ++i) top10[i]->SetReward(table->GetConfigAtRank(i + 1), i + 1);
    const auto behind = table->GetConfigOutsideTop10();
    // The smaller count wins, so neither spare rows in the template nor spare ranges in the table
    // are read past the end.
    for (int i = 0; i < std::min(ranges.size(), behind.size()); ++i)
        ranges[i]->SetReward(behind[i], behind[i]->Top);
}

void LeaderboardPanel::ShowTop(const UpdateScoreResponse& reply) {
    for (int i = 0; i < top10.size(); ++i) {
        // The reply's three lists are read separately, each with its own bound, as one may be
        // shorter than the others or than the board.
        const std::string id = i < reply.topUserId.size() ? reply.topUserId[i] : "";
        const float score = i < reply.topScore.size() ? reply.topScore[i] : 0;
        const std::string name = i < reply.topUsername.size() ? reply.topUsername[i] : "";
        // A place needs both an id and a score; otherwise the row gets an empty name and a score
        // of 0.
        const bool isTaken = !id.empty() && score > 0;
        top10[i]->SetUserInfo(isTaken ? NameOf(id, name) : "", isTaken ? int(score) : 0, i + 1);
    }
}

void LeaderboardPanel::ShowOwnPlace(const UpdateScoreResponse& reply) {
    constexpr float kSecondsToScroll = 0.4f;
    if (EventScore() <= 0 || reply.score <= 0 || reply.rank < 1) return;
    Handle<RankUI> row;
    // In the top ten the next goal is the place just above: rank 3 aims at 2.
    int next = reply.rank - 1;
    if (reply.rank <= top10.size()) {
        row = top10[reply.rank - 1];
    } else {
        const auto behind = Tables().ConfigESTLeaderboard()->GetConfigOutsideTop10();
        const int last = std::min(ranges.size(), behind.size()) - 1;
        if (last < 0) return;
        // With ranges ending at 50, 100 and 1000, rank 70 passes 50 and stops at 100, so the goal
        // is place 50. In the first range the goal is place 10. A rank beyond the last Top stays
        // in the last range.
        int range = 0;
        while (range < last && reply.rank > behind[range]->Top) ++range;
        row = ranges[range];
        next = range == 0 ? kTopTen : behind[range - 1]->Top;
    }
    row->SetCurrentRank(reply.rank, next, reply.score, reply.nextScore - reply.score);
    if (reply.rank > kTopTen) SurroundRange(row, reply.score > 0);
    // Scrolling comes last, because the spacers change the height and positions it measures.
    ScrollToMiddle(scrollRect, *content, row->object(), kSecondsToScroll);
}

/// The player's range has a line above and one below it.
void LeaderboardPanel::SurroundRange(const Handle<RankUI>& row, bool hasScore) {
    // These conditions match the panels in RankUI::SetCurrentRank: the upper one goes when rewards
    // are collected, and the lower one needs a score.
    padding[0]->setActive(!IsEventOver());
    padding[1]->setActive(hasScore);
    // Both spacers first leave the rows, so that the row's index is counted without them. With the
    // row at 12, the upper spacer takes 12 and pushes the row to 13, and the lower one takes 14.
    for (const Handle<SceneObject>& spacer : padding) spacer->moveToBack();
    const int place = row->object().siblingIndex();
    padding[0]->setSiblingIndex(place);
    padding[1]->setSiblingIndex(place + 2);
}

// --- The end of the event ---------------------------------------------------------------------------------

void LeaderboardPanel::ClaimReward(const std::function<void()>& completed) {
    constexpr int kTextNotice = 5178, kTextNoAnswer = 102449;
    // A second call during the wait, or a call for an event without a board, returns without
    // calling completed.
    if (isClaiming || !HasBoard()) return;
    const auto fail = [] {
        QMessageBox::Show(QMessageType::OKBtnOnly, QUtil::GetString(kTextNotice),
                          QUtil::GetString(kTextNoAnswer), QMessageBox::Hide);
    };
    isClaiming = true;
    const Handle<LeaderboardPanel> panel = this;
    const auto answered = [=](const UpdateScoreResponse* reply) {
        if (!panel) return;
        // Cleared for success and failure alike, so that the player can try again after the
        // notice.
        panel->isClaiming = false;
        reply ? panel->Pay(*reply, completed) : fail();
    };
    // The panel may be hidden behind the other tab: the system asks for it.
    QSystem::instance()->login.QuickCheckNetworkShell(QSystem::instance()->object(), [=](bool isUp) {
        if (isUp) return void(QSystem::instance()->start(Send(answered)));
        // No network takes the same way as a bad reply; otherwise isClaiming would stay set and
        // block later claims.
        answered(nullptr);
    });
}

/// What is paid is marked in the same save.
void LeaderboardPanel::Pay(const UpdateScoreResponse& reply, const std::function<void()>& completed) {
    constexpr int kTextTitle = 102422, kTextPaid = 102423;
    const auto place = Tables().ConfigESTLeaderboard()->GetConfigAtRank(reply.rank);
    QMessageBoxRewardList::GiftRewards gifts;
    if (place && reply.score > 0 && reply.rank >= 1) {
        for (const RankReward& reward : RankReward::Of(*place)) {
            // Slots that pay nothing give no gift and are left out of the list.
            if (const auto gift = reward.AsGift()) gifts.add(gift);
        }
    }
    // With nothing to pay there is no dialog, and the caller goes on at once.
    if (gifts.empty()) return completed();
    const Handle<QMessageBoxRewardList> list = QMessageBoxRewardList::instance();
    list->Show(Capitals(kTextTitle), QUtil::GetString(kTextPaid), gifts,
               [] { EventShortTimeController::Instance()->SetCollectRewardLeaderboard(true); });
    list->OnCompleteClaim = completed;
}

DESCRIBE(LeaderboardPanel, Component) {
    FIELDS(txtNoInternet, imgLoading, scrollRect, content, txtFirstMission, top10, ranges, padding);
}

}  // namespace QProject
