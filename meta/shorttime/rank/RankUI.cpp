/*
 * Draws one row of the board in two steps: SetReward writes the place and what it pays, and the
 * user methods write who stands there. SetUserInfo brings the row back to its plain look, and
 * SetCurrentRank then marks it as the player's own, so it has to come second. Places up to the
 * tenth and the ranges behind them share the code and differ in which parts are visible. The
 * reward record is kept for the box tooltip.
 */
#include "meta/shorttime/rank/RankUI.h"

#include <algorithm>

#include "config/events/ShortTimeEventTables.h"
#include "core/util/NumberExtensions.h"
#include "core/util/QUtil.h"
#include "data/Player.h"
#include "data/UserData.h"
#include "engine/base/Format.h"
#include "engine/object/Describe.h"
#include "engine/object/SceneObject.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "engine/ui/ScrollView.h"
#include "meta/shorttime/EventShortTimeController.h"
#include "meta/shorttime/rank/LeaderboardPanel.h"
#include "meta/shorttime/rank/RankReward.h"
#include "ui/widgets/tooltips/ToolTip.h"

namespace QProject {

namespace {

constexpr int kTopPlaces = 10;

bool IsCollecting() {
    return EventShortTimeController::Instance()->CurMyState ==
           EventShortTimeController::MyState::CollectReward;
}

}  // namespace

// --- Rewards ----------------------------------------------------------------------------------------------

void RankUI::SetReward(const Shared<ConfigESTLeaderboardRecord>& row, int place) {
    constexpr int kTextUpTo = 102424, kTextAll = 102425, kLastCounted = 1000;
    configReward = row;
    // A null row has already replaced configReward, which turns the tooltip off; the texts and
    // images stay as they were.
    if (!row) return;
    // Place 4 shows "4". A range with a Top of 500 shows the text with that number, and one with a
    // Top above 1000 shows the text without a number.
    txtTop->setText(place <= kTopPlaces        ? toText(place)
                    : row->Top <= kLastCounted ? format(QUtil::GetString(kTextUpTo), row->Top)
                                               : QUtil::GetString(kTextAll));
    const auto rewards = RankReward::Of(*row);
    for (int i = 0; i < imgRewards.size(); ++i) {
        // There are three rewards, and at() throws beyond them, so the template may hold at most
        // three images, with a label for each.
        const RankReward& reward = rewards.at(std::size_t(i));
        const Handle<Sprite> icon = reward.Icon();
        const bool isShown = icon && reward.Amount >= 1;
        imgRewards[i]->setSprite(icon);
        imgRewards[i]->setEnabled(isShown);
        txtRewardAmount[i]->setText(isShown ? IntExtensions::ConvertNumericOutBattle(reward.AmountForPlayer())
                                            : "");
    }
}

void RankUI::OnToolTipTouchAreaPointerDown(int slot) {
    if (!configReward) return;
    // Slots count from 1 and the array from 0, so slot 1 reads element 0; at() throws for a slot
    // outside 1 to 3.
    const RankReward box = RankReward::Of(*configReward).at(std::size_t(slot - 1));
    if (box.Type != EventShortTimeRewardType::Box || box.Amount < 1) return;
    const Handle<ToolTip> tip = ToolTip::Instance();
    tip->InEvent = false;
    tip->ShowBoxToolTip(LeaderboardPanel::Instance()->scrollRect->object(), imgRewards.first()->object(),
                        ToolTip::BOX_REWARD_OFFSET, box.ID);
}

// --- Players ----------------------------------------------------------------------------------------------

void RankUI::Clear(const std::string& name) {
    // Undoes the look that SetCurrentRank gives, since the player may have left this row since the
    // last reply. The score group is left to the callers, which treat it differently.
    imgBG->setEnabled(false);
    border->setEnabled(false);
    topPanel->setActive(false);
    botPanel->setActive(false);
    txtUsername->setText(name);
    txtUsername->color = Color::white();
    txtUsername->alignment = TextAlignment::MiddleLeft;
}

void RankUI::SetUserInfo(const std::string& name) {
    Clear(name);
    scoreGroup->setActive(false);
}

void RankUI::SetUserInfo(const std::string& name, int score, int rank) {
    Clear(name);
    scoreGroup->setActive(rank <= kTopPlaces);
    txtUserScore->setText(score > 0 ? toText(score) : "--");
}

void RankUI::SetCurrentRank(int rank, int nextRank, float score, float scoreNeeded) {
    constexpr int kTextNext = 102414, kTextScore = 102415, kTextRank = 102416;
    constexpr Color kOwn = {1, 0.92156863f, 0.015686275f};
    const bool isTop = rank <= kTopPlaces;
    imgBG->setEnabled(true);
    border->setEnabled(isTop);
    // The reply's next score can be below the player's own: 40 against 50 would need -10, which is
    // shown as 0.
    txtNextRank->setText(format(QUtil::GetString(kTextNext), std::max(scoreNeeded, 0.f), nextRank));
    txtCurrentScore->setText(format(QUtil::GetString(kTextScore), score));
    topPanel->setActive(!isTop && !IsCollecting());
    botPanel->setActive(!isTop && score > 0);
    scoreGroup->setActive(isTop);
    // This is the score from the player's data, while txtCurrentScore shows the one passed in, so
    // the two can differ.
    txtUserScore->setText(toText(User().EST_battleCompleted.Max()));
    // In the top ten the row carries the player's name; a range stands for many places, so it
    // tells the rank instead.
    txtUsername->setText(isTop ? LeaderboardPanel::NameOf(User().udid, User().username)
                               : format(QUtil::GetString(kTextRank), rank));
    txtUsername->color = isTop ? kOwn : Color::white();
    txtUsername->alignment = isTop ? TextAlignment::MiddleLeft : TextAlignment::MiddleCenter;
}

DESCRIBE(RankUI, Component) {
    FIELDS(border, imgBG, txtTop, txtUsername, topPanel, botPanel, txtNextRank, txtCurrentScore, scoreGroup,
           txtUserScore, imgRewards, txtRewardAmount);
    OPERATIONS(OnToolTipTouchAreaPointerDown);
}

}  // namespace QProject
