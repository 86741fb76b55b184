/*
 * Runs the popup that tells of an event's start, rules or end, with one page for each pair of
 * event and type. ShowPopup picks the page and, at an end, shows the result or the prizes. Leaving
 * an end settles the event, shows what it paid, moves on to the next ended event in the same popup
 * and only then collapses. Joining and opening do their work after the popup has closed. isClosing
 * ties the ways out together: once set, the buttons do nothing and the queue isn't popped a second
 * time.
 */
#include "meta/passes/PopupSeasonPass.h"

#include <algorithm>

#include "config/ConfigManager.h"
#include "config/passes/ConfigEventDefine.h"
#include "config/passes/ConfigSeasonPassSkinReward.h"
#include "config/passes/PassTables.h"
#include "core/system/QSystem.h"
#include "data/OneSave.h"
#include "data/PlayerPrefs.h"
#include "data/UserData.h"
#include "engine/base/Format.h"
#include "engine/object/Describe.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "meta/lobby/PopupMoves.h"
#include "meta/offers/packs/PromotionIconController.h"
#include "meta/passes/EventReminders.h"
#include "meta/passes/PassSystem.h"
#include "meta/passes/RewardRow.h"
#include "meta/passes/SeasonEnd.h"
#include "meta/passes/TimedEvent.h"
#include "meta/passes/TimedEventIcon.h"
#include "meta/passes/competition/Competitions.h"
#include "meta/passes/screens/TimeLeft.h"
#include "services/analytics/AppsflyerEventTracking.h"
#include "ui/dialogs/BlockRayCast.h"
#include "ui/dialogs/PopupController.h"
#include "ui/navigation/GUIManager.h"
#include "ui/widgets/topbar/TopPersistentHUD.h"

namespace QProject {

namespace {

constexpr const char* kShell = "Popup_SeasonPassView";

/// Whether the player has had the gifts for joining a competition; none for those without.
struct StartGift {
    EventID event;
    bool UserData::*isTaken;
    std::string_view key;
};
// An event without a row here gives nothing at its start, even if the table of start rewards names
// it.
constexpr StartGift kStartGifts[] = {
    {EventID::BULLET_RUSH, &UserData::haveStartBulletRushReward, "haveStartBulletRushReward"},
    {EventID::SURVIVAL_CUP, &UserData::haveStartSurvivalCupReward, "haveStartSurvivalCupReward"}};

// Null has two meanings that callers treat alike: the event has no gifts, or the player has had
// them.
const StartGift* OpenGiftOf(EventID event) {
    const StartGift* gift = std::ranges::find(kStartGifts, event, &StartGift::event);
    return gift == std::end(kStartGifts) || QSystem::instance()->userData.*gift->isTaken ? nullptr : gift;
}

List<RaidPassReward> StartRewardsOf(EventID event) {
    if (!OpenGiftOf(event)) return {};
    return Tables().configEventStartRewards()->GetRewardsStartEvent(TimedEvent::Of(event).name);
}

// The gift is looked up again, so a second call pays nothing. The mark is set even when the list
// is empty, both in the user's data and in the preferences. Without the top bar the rewards fly in
// from the origin.
void TakeStartRewards(EventID event, const List<RaidPassReward>& rewards) {
    const StartGift* gift = OpenGiftOf(event);
    if (!gift) return;
    const Handle<TopPersistentHUD> bar = TopPersistentHUD::Instance();
    for (const RaidPassReward& reward : rewards)
        PassSystem::GivePassReward(reward.reward, reward.value, reward.itemid,
                                   bar ? bar->object().position() : Vector3());
    QSystem::instance()->userData.*gift->isTaken = true;
    PlayerPrefs::SetInt(gift->key, 1);
}

// Passes get an empty text, as they have neither steps nor a place on a board.
std::string ResultIn(EventID event) {
    const UserUltimateData& streak = PassSystem::ultimateStreakData();
    if (event == EventID::ULTIMATE_STREAK)
        return format("You took {0} of {1} steps.", streak.GetPlayerStreak(), streak.totalStreak);
    if (event != EventID::BULLET_RUSH && event != EventID::SURVIVAL_CUP) return {};
    // The cast gives both branches one type; the two records share only their base.
    BoardData& board = event == EventID::BULLET_RUSH ? static_cast<BoardData&>(PassSystem::bulletRushData())
                                                     : PassSystem::survivalCupData();
    board.UpdateBoard();  // the rivals' last scores
    return format("Your place: {0} of {1}", board.GetPlayerRank(), board.boardData.size());
}

void Join(EventID event) {
    if (event == EventID::BULLET_RUSH) PassSystem::bulletRushData().JoinEvent();
    if (event == EventID::SURVIVAL_CUP) PassSystem::survivalCupData().JoinEvent();
    if (event == EventID::ULTIMATE_STREAK) PassSystem::ultimateStreakData().JoinEvent();
}

}  // namespace

// --- Its pages --------------------------------------------------------------------------------------------

bool PopupSeasonPass::IsPass() const {
    return TimedEvent::Of(_eventType).isPass;
}

void PopupSeasonPass::ShowPopup(PopupSeasonPassType type, EventID event) {
    constexpr int kPagesOfEvent = 3;
    _popupType = type;
    _eventType = event;
    isClosing = false;
    // Of must return an element of All itself, as the place is reckoned from its address. The
    // pages therefore lie in the order of All, three to an event and by the number of the type:
    // the fifth event has place 4, and type 2 gives page 4 * 3 + 2 = 14.
    const auto place = &TimedEvent::Of(event) - TimedEvent::All().data();
    const int page = int(place) * kPagesOfEvent + int(type);
    for (int i = 0; i < pages.size(); ++i) pages[i]->setActive(i == page);
    _goRewards->setActive(false);
    _remainTime->object().setActive(type == PopupSeasonPassType::Start && IsPass());
    _txtResult->setText(type == PopupSeasonPassType::End ? ResultIn(event) : "");
    ShowStartRewards();
    if (type != PopupSeasonPassType::End) return;
    if (event == EventID::BATTLEPASS_SEASONPASS) PromotionIconController::RefreshShown();
    // Must stay ahead of the call to Prizes below, so that prizes are asked for with the last
    // points counted.
    SeasonEnd::CountLastPoints(event);
    // Competitions tell their result only when the player goes on.
    const bool tellsAtOnce = IsPass() || event == EventID::ULTIMATE_STREAK;
    // The prizes are only shown here; Settle runs when the player leaves. With none, the page of
    // the end stays.
    if (const auto prizes = tellsAtOnce ? SeasonEnd::Prizes(event) : List<RaidPassReward>(); !prizes.empty())
        ShowRewards(prizes);
}

// The list is empty off the start page and once the gifts were taken, and then the whole block is
// hidden.
void PopupSeasonPass::ShowStartRewards() {
    const bool isStart = _popupType == PopupSeasonPassType::Start;
    const List<RaidPassReward> rewards = isStart ? StartRewardsOf(_eventType) : List<RaidPassReward>();
    _goStartReward->setActive(!rewards.empty());
    _itemStartReward->Show(rewards);
}

// The type and the event stay as they were, so the exit button still treats this as an end. That
// _goRewards is active tells it that the rewards have been seen.
void PopupSeasonPass::ShowRewards(const List<RaidPassReward>& rewards) {
    for (const Handle<SceneObject>& page : pages) page->setActive(false);
    _txtResult->setText("");
    _goRewards->setActive(true);
    _txtDesPopupRewards->setText(DesOfRewards());
    _itemRewards->Show(rewards);
}

std::string PopupSeasonPass::DesOfRewards() const {
    constexpr std::string_view strDesRewardSeasonPassEnd =
        "Season has ended. A new one will start soon! Here are your rewards";
    constexpr std::string_view strDesRewardSeasonPassEndSoon =
        "Congratulations! You've completed all the milestones of the Season Pass Event. The event has ended, "
        "but a new one will start soon!  Here are your rewards";
    constexpr std::string_view strDesUltimateStreak1 =
        "The grand prize will be shared equally between <color=#FFC548>{0} winners</color>.";
    constexpr std::string_view strDesUltimateStreak2 = "You won <color=#FFC548>{0}</color><sprite=4>";
    constexpr std::string_view strTemp = "{0} has ended. A new one is starting soon! Here are your rewards";
    const UserUltimateData& streak = PassSystem::ultimateStreakData();
    switch (_eventType) {
        case EventID::BATTLEPASS_SEASONPASS:
            // An end with time still left takes the text for a player who has completed all
            // milestones.
            return std::string(PassSystem::RemainTime_SeasonPass() < 1 ? strDesRewardSeasonPassEnd
                                                                       : strDesRewardSeasonPassEndSoon);
        case EventID::ULTIMATE_STREAK:
            return format(strDesUltimateStreak1, streak.RemainingPlayer()) + "\n" +
                   format(strDesUltimateStreak2, streak.GoldPerWinner());
        case EventID::BATTLEPASS_HEADSHOT_MASTER:
            return format(strTemp, "Head-shot Master");
        default:
            return format(strTemp, _eventType == EventID::BULLET_RUSH ? "Bullet Rush" : "Survival Cup");
    }
}

void PopupSeasonPass::frame() {
    if (!IsPass() || isClosing) return;
    if (_popupType == PopupSeasonPassType::Start) ShowTimeLeft(*_remainTime, _eventType);
    // Only the page with the rules closes by itself, and also when there is no server time, as
    // RemainTime is then -1 for most events. Start and end wait for the player.
    const bool isOver = _popupType == PopupSeasonPassType::Info && PassSystem::RemainTime(_eventType) < 1;
    if (isOver) PopupMoves::Close(kShell);
}

/// When something else has closed it, the queue goes on, and the end is told on the next visit.
void PopupSeasonPass::disabled() {
    // The exchange comes first, so the mark is set on every path. After Collapse it is already set
    // and the queue has been popped, so nothing is left to do. The page with the rules doesn't
    // take part in the queue and pops nothing.
    if (std::exchange(isClosing, true) || _popupType == PopupSeasonPassType::Info || !QSystem::instance())
        return;
    // Without this the end would still count as queued.
    if (_popupType == PopupSeasonPassType::End) PassSystem::Run(_eventType).ShowEnd = false;
    if (_popupType == PopupSeasonPassType::Start)
        QSystem::instance()->userData.CheckDoneTutorialHandEvent(int(_eventType));
    PopupController::Instance()->Pop();
}

// --- Ways out ---------------------------------------------------------------------------------------------

Vector3 PopupSeasonPass::GetColapsePoint() const {
    // An icon that is hidden doesn't count; the popup then shrinks into its own place.
    const Handle<TimedEventIcon> icon = TimedEventIcon::Of(_eventType);
    return (icon && icon->object().isActive() ? icon->object() : object()).position();
}

void PopupSeasonPass::Collapse(std::function<void()> closed) {
    // Set before anything closes, since closing brings disabled, which would pop the queue once
    // more. The callback is moved into the lambda because the animation outlasts this call.
    isClosing = true;
    const auto close = [closed = std::move(closed)] {
        PopupMoves::Close(kShell);
        if (closed) closed();
    };
    if (_popupType != PopupSeasonPassType::Info) PopupController::Instance()->Pop();
    PopupMoves::Shrink(panel, close, GetColapsePoint());
}

void PopupSeasonPass::OnExitBtnClick() {
    if (isClosing) return;
    if (_popupType == PopupSeasonPassType::Start) ReadStart();
    const bool isEnd = _popupType == PopupSeasonPassType::End;
    // A competition with prizes passes here twice, first from the page of its end and then from
    // the page with the rewards. Settle must therefore bear a second call for the same event
    // without paying again.
    const List<RaidPassReward> won = isEnd ? SeasonEnd::Settle(_eventType) : List<RaidPassReward>();
    // Another page's button lies where this one was.
    if (!won.empty() && !_goRewards->isActive()) {
        BlockRayCast::BlockUntilRead();
        return ShowRewards(won);  // they are paid already
    }
    // Who comes back after some days is told of all ends in one popup.
    if (const TimedEvent* next = isEnd ? TimedEvent::NextEnd() : nullptr) {
        BlockRayCast::BlockUntilRead();
        return ShowPopup(PopupSeasonPassType::End, next->id);
    }
    // Worked out before closing and passed on as a plain value, as the page may have changed by
    // the time the callback runs.
    const bool asksForNotices = isEnd && _goRewards->isActive() && _eventType != EventID::ULTIMATE_STREAK;
    Collapse([asksForNotices] {
        if (asksForNotices) QSystem::instance()->CheckAskPermissionNotificationV2();
    });
}

/// The way out of the page with the rewards.
void PopupSeasonPass::OnClaimRewardClick() {
    OnExitBtnClick();
}

void PopupSeasonPass::OnOpenEventClick() {
    if (isClosing) return;
    // The event is copied, so the callback doesn't depend on what the popup shows later. This way
    // out skips ReadStart: no icon is pointed at and no reminder is planned.
    Collapse([event = _eventType] {
        GUIManager::ShowView(TimedEvent::Of(event).view);
        QSystem::instance()->userData.CheckDoneTutorialHandEvent(int(event));
    });
}

void PopupSeasonPass::OnJoinClick() {
    if (isClosing) return;
    Collapse([event = _eventType] {
        // Read before TakeStartRewards marks the gift as taken; afterwards StartRewardsOf would
        // give an empty list. The same list goes to the statistics below.
        const List<RaidPassReward> gifts = StartRewardsOf(event);
        {
            // It lives to the end of the block, so joining, the gifts, the tutorial mark and the
            // save all fall within it, and the view opens only afterwards.
            const OneSave oneSave;
            Join(event);
            TakeStartRewards(event, gifts);
            QSystem::instance()->userData.CheckDoneTutorialHandEvent(int(event));
            QSystem::instance()->SaveGameLocal();
        }
        GUIManager::ShowView(TimedEvent::Of(event).view);
        const bool hasGifts = event != EventID::ULTIMATE_STREAK;
        AppsflyerEventTracking::TrackStartHB4Event(TimedEvent::Of(event).name,
                                                   TimedEvent::Of(event).Data().seasonId,
                                                   hasGifts ? PassSystem::RewardsToString(gifts) : "");
    });
}

/// Who doesn't go on to the event is shown its icon, once.
void PopupSeasonPass::ReadStart() const {
    UserData& user = QSystem::instance()->userData;
    // The mark is set here because disabled does nothing after Collapse. Once it is set, later
    // starts of the event no longer point at the icon.
    if (!user.listTutorialHandEvent.contains(int(_eventType))) {
        if (const Handle<TimedEventIcon> icon = TimedEventIcon::Of(_eventType)) icon->PointHere();
        user.CheckDoneTutorialHandEvent(int(_eventType));
    }
    // A season that runs may have begun days before its popup came.
    const std::int64_t left = PassSystem::RemainTime(_eventType);
    // With two days left the reminder is planned from 2880 minutes. When the time left is 0 or
    // unknown, the full duration from the table is taken; an event without a definition gets no
    // reminder.
    if (const auto define = TimedEvent::Of(_eventType).Define())
        EventReminders::PlanLastDay(_eventType, left > 0 ? int(Span(left).wholeMinutes()) : define->duration);
}

// --- The season's look ------------------------------------------------------------------------------------

void PopupStartSeasonPass::enabled() {
    // Both pictures come from the season's bundle, so it has to be loaded before this page is
    // enabled.
    _imgName->setSprite(PassSystem::GetSeasonPassSprite(PassSystem::SEASON_PASS_NAME_SPRITE));
    _imgBG->setSprite(PassSystem::GetSeasonPassSprite(PassSystem::SEASON_PASS_POPUP_BG_SPRITE));
    const auto [first, second] =
        Tables().configSeasonPassSkinReward()->GetSkinReward(PassSystem::SeasonPassData().lastSeasonId + 1);
    GUIManager::LoadSpriteGunOrSkin(_imgSkin1, first);
    GUIManager::LoadSpriteGunOrSkin(_imgSkin2, second);
}

DESCRIBE(PopupSeasonPass, View) {
    FIELDS(pages, _remainTime, _goStartReward, _itemStartReward, _txtResult, _goRewards, _itemRewards,
           _txtDesPopupRewards);
    OPERATIONS(OnExitBtnClick, OnClaimRewardClick, OnOpenEventClick, OnJoinClick);
}
DESCRIBE(PopupStartSeasonPass, Component) {
    FIELDS(_imgName, _imgBG, _imgSkin1, _imgSkin2);
}

}  // namespace QProject
