/*
 * Shows the event's milestones and leaderboard on two tabs and, once the event is closed, hands
 * out the rewards one after another. PreRender() builds and refreshes the cards, and has to run
 * before collecting because HasMoreToCollect() reads the Unlocked flags set there. A claim goes
 * through OnClaimRewardsClick(), and perhaps the leaderboard, to CollectRewards(), which calls
 * Grant() for each reward and then EndCollectRewards(). The controller's EventCollected() is the
 * shared progress: the number of rewards given and also the index of the next.
 */
#include "meta/shorttime/rank/EventRankView.h"

#include "config/ConfigManager.h"
#include "config/events/ShortTimeEventTables.h"
#include "core/definitions/EffectID.h"
#include "core/definitions/TradeFeature.h"
#include "core/sound/SoundManager.h"
#include "core/system/QSystem.h"
#include "core/util/QUtil.h"
#include "data/OneSave.h"
#include "data/economy/Money.h"
#include "data/economy/Tickets.h"
#include "engine/object/Describe.h"
#include "engine/object/SceneObject.h"
#include "engine/object/World.h"
#include "engine/routine/Timers.h"
#include "engine/ui/Control.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "engine/ui/ScrollView.h"
#include "flow/battle/BattleReport.h"
#include "meta/boxes/OwedBoxes.h"
#include "meta/gifts/BoxGachaManager.h"
#include "meta/gifts/RewardReceivedManager.h"
#include "meta/shorttime/EventShortTimeController.h"
#include "meta/shorttime/map/EventShortTimeRewardItem.h"
#include "meta/shorttime/rank/EventShortTimeMilestoneSummary.h"
#include "meta/shorttime/rank/LeaderboardPanel.h"
#include "meta/shorttime/rank/ScrollToMiddle.h"
#include "services/analytics/AppsflyerEventTracking.h"
#include "services/analytics/TrackingRecords.h"
#include "ui/navigation/GUIManager.h"

namespace QProject {

namespace {

bool IsEventClosed() {
    return EventShortTimeController::Instance()->CurMyState ==
           EventShortTimeController::MyState::CollectReward;
}

}  // namespace

void EventRankView::created() {
    View::created();
    sessionState<Run>().instance = this;
}

// --- Showing ----------------------------------------------------------------------------------------------

void EventRankView::CreateItemForSpecificForm(int eventForm) {
    // The list is emptied too, so that PreRender() finds it short and makes cards of the new form.
    if (summary) destroy(summary->object());
    for (const auto& item : listEventShortTimeRewardItem) destroy(item->object());
    listEventShortTimeRewardItem.clear();
    lastShowEventForm = eventForm;
    const auto* prefabs = PrefabRefs.find([=](const auto& each) { return each.EventForm == eventForm; });
    // A form without an entry uses the first, so PrefabRefs needs at least one.
    if (!prefabs) prefabs = &PrefabRefs.first();
    summary =
        world().copy(prefabs->SummaryPrefab, SummaryContainer)->component<EventShortTimeMilestoneSummary>();
}

void EventRankView::PreRender() {
    constexpr float kSecondsToEnd = 1;
    const Handle<EventShortTimeController> event = EventShortTimeController::Instance();
    if (!summary || event->EventForm() != lastShowEventForm) CreateItemForSpecificForm(event->EventForm());
    const auto* prefabs =
        PrefabRefs.find([=, this](const auto& each) { return each.EventForm == lastShowEventForm; });
    if (!prefabs) prefabs = &PrefabRefs.first();

    auto& items = listEventShortTimeRewardItem;
    const auto milestones = Tables().ConfigEventShortTimeMilestone();
    const int count = milestones ? milestones->count() : 0;
    // Cards are kept between refreshes and just the shortfall is made. If seven exist for five
    // milestones, the last two stay hidden after the loops below.
    while (items.size() < count)
        items.add(world()
                      .copy(prefabs->RewardItemPrefab, RewardItemContainer)
                      ->component<EventShortTimeRewardItem>());
    for (const auto& item : items) item->object().setActive(false);
    for (int i = 0; i < count; ++i) items[i]->Init(i, milestones->records[i], true, event->EventCollected());

    // With no milestones at all this is true as well, and a closed event then ends without a
    // claim.
    const bool hasAll = event->EventCollected() >= count;
    InEvent->setActive(!IsEventClosed());
    BtnClaim->object().setActive(IsEventClosed() && !hasAll && !collecting.isRunning());
    // Covers a view that was left after the last reward was granted but before
    // EndCollectRewards(); the claim button is hidden by then, so the end has to come by itself.
    if (IsEventClosed() && hasAll && !collecting.isRunning())
        after(this, realSeconds(kSecondsToEnd), [this] {
            // Asked again because the state can change within that second, and another refresh may
            // have set a timer of its own.
            if (IsEventClosed()) EndCollectRewards();
        });
    summary->Refresh();
}

void EventRankView::Show() {
    View::Show();
    btnTabLeaderBoard->object().setActive(!LeaderboardPanel::IsLocalEvent());
    // Keeps the tab that was open last, except that a local event falls back to the milestones
    // because its leaderboard tab is hidden.
    SelectTab(leaderboardGroup->object().isActiveSelf() && !LeaderboardPanel::IsLocalEvent());
}

/// What was not collected yet waits for the next visit.
void EventRankView::Hide() {
    // The routine can halt only where it waits. Grant() has no wait in it, so a reward is not cut
    // off from its mark.
    collecting.stop();
    View::Hide();
}

void EventRankView::OnTabMileStoneRewardsClick() {
    SoundManager::PlayAudio2D(EffectID::ClickNormal);
    SelectTab(false);
}
void EventRankView::OnTabLeaderboardClick() {
    SoundManager::PlayAudio2D(EffectID::ClickNormal);
    SelectTab(true);
}

void EventRankView::SelectTab(bool isLeaderboard) {
    constexpr int kTextLeaderboard = 102413;
    const Handle<EventShortTimeController> event = EventShortTimeController::Instance();
    const auto show = [&](const Handle<Image>& tab, const Handle<SceneObject>& mark, SceneObject& group,
                          bool isChosen) {
        // If the event has no such sprite the tab keeps its picture, while mark and group still
        // switch.
        if (const auto sprite = event->GetSpriteRGBA(isChosen ? "EST_bg_5" : "EST_bg_4"))
            tab->setSprite(sprite);
        mark->setActive(isChosen);
        group.setActive(isChosen);
    };
    show(btnTabMilestoneRewards, selectMilestoneRewards, *milestoneRewardGroup, !isLeaderboard);
    show(btnTabLeaderBoard, selectLeaderboard, leaderboardGroup->object(), isLeaderboard);
    txtCaption->setText(isLeaderboard ? QUtil::GetString(kTextLeaderboard) : event->GetMilestoneViewDes());
}

// --- Collecting -------------------------------------------------------------------------------------------

void EventRankView::OnClaimRewardsClick() {
    if (collecting.isRunning() || !IsEventClosed()) return;
    SoundManager::PlayAudio2D(EffectID::N_Claim_Quest);
    // Collecting starts straight away if CollectRewardLeaderboard() returns true or the event is
    // local; otherwise the leaderboard's reward is claimed first and the callback starts the
    // milestones.
    if (EventShortTimeController::Instance()->CollectRewardLeaderboard() || LeaderboardPanel::IsLocalEvent())
        return StartCollectRewards();
    // The answer may come after the view is gone, so the lambda holds a handle and tests it
    // instead of relying on a bare pointer.
    leaderboardGroup->ClaimReward([view = Handle<EventRankView>(this)] {
        if (view) view->StartCollectRewards();
    });
}

void EventRankView::StartCollectRewards() {
    // The click handler leaves the claim button up while the leaderboard answers, so more than one
    // callback could arrive; a second routine would grant alongside the first.
    if (collecting.isRunning()) return;
    SelectTab(false);
    BtnClaim->object().setActive(false);
    collecting = start(CollectRewards());
}

// Rewards go strictly in order: with two collected, the card at index 2 is next. The first card
// that is not unlocked ends the collecting, whatever follows it.
bool EventRankView::HasMoreToCollect() const {
    const int next = EventShortTimeController::Instance()->EventCollected();
    return next < listEventShortTimeRewardItem.size() && listEventShortTimeRewardItem[next]->Unlocked;
}

Routine EventRankView::CollectRewards() {
    constexpr float kSecondsToScroll = 0.35f;
    // If nothing is unlocked the body is skipped, and the event still comes to its end below.
    while (HasMoreToCollect()) {
        // Read before Grant() raises the count. Afterwards the card is drawn again with index + 1
        // rewards collected, which turns it from ready to collected.
        const int index = EventShortTimeController::Instance()->EventCollected();
        const Handle<EventShortTimeRewardItem> item = listEventShortTimeRewardItem[index];
        ScrollToMiddle(scrollRect, *RewardItemContainer, item->object(), kSecondsToScroll);
        co_await seconds(kSecondsToScroll);
        item->PlayAnim();
        const std::function<bool()> isOver = [item] { return !item->IsPlaying(); };
        co_await until(isOver);
        Grant(*item->ConfigEventShortTimeMilestoneRecord, item->object().position());
        item->Init(index, item->ConfigEventShortTimeMilestoneRecord, true, index + 1);
        // Grant() may have opened a box over this screen; the next card waits until no more are
        // coming and this view is in front again.
        co_await until(
            [] { return GUIManager::IsCurrentView("Screen_EventRankView") && !OwedBoxes::AreComingUp(); });
    }
    EndCollectRewards();
}

/// With the mark that it was, in one save.
void EventRankView::Grant(const ConfigEventShortTimeMilestoneRecord& milestone, const Vector3& from) {
    // Lives to the end of the function, so it spans both the reward and the raised count.
    const OneSave oneSave;
    QSystem& system = *QSystem::instance();
    const Handle<EventShortTimeController> event = EventShortTimeController::Instance();
    const TradeOptions label{.itemId = toText(listEventShortTimeRewardItem.size() + 1)};
    switch (milestone.RewardType) {
        case EventShortTimeRewardType::Cash: {
            const int cash = EventShortTimeRewardItem::CashOf(milestone);
            system.money.AddGameMoney(cash, TradeFeature::EventShortTime, label);
            RewardReceivedManager::AddCash(cash, from, true);
            break;
        }
        case EventShortTimeRewardType::Gold:
            system.money.AddPayMoney(milestone.Amount, TradeFeature::EventShortTime, label);
            RewardReceivedManager::AddGold(milestone.Amount, from, true);
            break;
        case EventShortTimeRewardType::Card:
            BoxGachaManager::OnShowBoxGachaPopUp(
                BoxGachaManager::GenerateNewEventShortTimeCardReward_BoxData(milestone));
            break;
        case EventShortTimeRewardType::Box: {
            const auto box =
                BoxGachaManager::GenerateNewBoxData(milestone.RewardID, BoxEarnLocation::EVENTSHORTTIME);
            // Amount counts boxes here: 3 calls MultipleBox(3), while 1 leaves the box as it was
            // generated.
            if (milestone.Amount > 1) box->MultipleBox(milestone.Amount);
            BoxGachaManager::OnShowBoxGachaPopUp(box);
            break;
        }
        case EventShortTimeRewardType::HijackTicket:
            system.tickets.AddHijackTicket(milestone.Amount, false);
            break;
        case EventShortTimeRewardType::RaidBossTicket:
            system.tickets.AddRaidBossTicket(milestone.Amount, false);
            break;
        case EventShortTimeRewardType::LuckySpinnerTicket:
            system.tickets.AddLuckySpinnerTicket(milestone.Amount, false);
            break;
    }
    // Raised whatever the type, even for one without a case above, since CollectRewards() would
    // otherwise come back to the same card again and again.
    event->SetEventCollected(event->EventCollected() + 1);
    system.SaveGameLocal();
}

void EventRankView::EndCollectRewards() {
    const Handle<EventShortTimeController> event = EventShortTimeController::Instance();
    // The count is reported before the controller is told that collecting is over.
    AppsflyerEventTracking::TrackGetRewardsEventShortTime(event->EventCollected(),
                                                          GunInfoTracking::Of(BattleReport::AtStart()));
    event->OnEndCollectRewards();
    GUIManager::BackHandle(ViewLayerType::Topmost);
}

DESCRIBE(EventRankViewPrefabRef) {
    FIELDS(EventForm, SummaryPrefab, RewardItemPrefab);
}
DESCRIBE(EventRankView, View) {
    FIELDS(InEvent, BtnClaim, scrollRect, btnTabMilestoneRewards, btnTabLeaderBoard, selectMilestoneRewards,
           selectLeaderboard, milestoneRewardGroup, leaderboardGroup, txtCaption, RewardItemContainer,
           SummaryContainer, PrefabRefs);
    OPERATIONS(OnClaimRewardsClick, OnTabMileStoneRewardsClick, OnTabLeaderboardClick);
}

}  // namespace QProject
