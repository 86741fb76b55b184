/*
 * Fills one milestone card from its config record and from how far the player has come. Init() has
 * to run first, since it stores the record that the other methods read; ShowReward() then picks
 * picture, place and amount, and ShowState() chooses between locked, reached and collected. The
 * same card can be initialised again, as EventRankView does after each reward it grants. That view
 * also plays the animation, waits on IsPlaying() and reads Unlocked to find the next reward.
 */
#include "meta/shorttime/map/EventShortTimeRewardItem.h"

#include <algorithm>

#include "config/ConfigManager.h"
#include "config/boxes/ConfigBoxDetail.h"
#include "config/cards/ConfigCardRarity.h"
#include "config/events/ShortTimeEventTables.h"
#include "config/shop/ConfigShopBank.h"
#include "core/util/NumberExtensions.h"
#include "core/util/QUtil.h"
#include "data/Player.h"
#include "data/UserData.h"
#include "engine/base/Format.h"
#include "engine/base/Numbers.h"
#include "engine/object/Describe.h"
#include "engine/object/SceneObject.h"
#include "engine/tween/TweenComponent.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "meta/cards/CardSystemController.h"
#include "meta/shorttime/EventShortTimeController.h"
#include "meta/shorttime/rank/EventRankView.h"
#include "ui/navigation/GUIManager.h"
#include "ui/widgets/tooltips/ToolTip.h"

namespace QProject {

// EventRankView::Grant() pays this same sum, so the card and the payment agree. A multiplier of
// 2.5 on an amount of 1000 gives 2500, which RoundToK() then rounds.
int EventShortTimeRewardItem::CashOf(const QProject::ConfigEventShortTimeMilestoneRecord& row) {
    const auto progress =
        Tables().ConfigShopBankCashProgression()->GetConfigById(User().battleCompleted.Max(), true);
    return toInt(FloatExtensions::RoundToK(progress->Multiplier * float(row.Amount)));
}

void EventShortTimeRewardItem::Init(int index,
                                    const Shared<QProject::ConfigEventShortTimeMilestoneRecord>& row,
                                    bool checkData, int eventCollected) {
    object().setActive(true);
    ConfigEventShortTimeMilestoneRecord = row;
    Rank->setText(format("#{0}", index + 1));
    ShowReward();
    ShowState(index, checkData, eventCollected);
}

void EventShortTimeRewardItem::ShowReward() {
    const auto& row = *ConfigEventShortTimeMilestoneRecord;
    // Starts from the default each time, so that a card which last showed a box with a place of
    // its own does not keep that place.
    Rect place = IconRewardDefaultRect;
    int amount = row.Amount;
    switch (row.RewardType) {
        case EventShortTimeRewardType::Cash:
            IconReward->setSprite(GUIManager::GetSpriteBase("Icon_Money3"));
            amount = CashOf(row);
            break;
        case EventShortTimeRewardType::Gold:
            IconReward->setSprite(GUIManager::GetSpriteBase("Icon_Gold3"));
            break;
        case EventShortTimeRewardType::Card:
            // For cards RewardID is a rarity, not the id of a single card; for boxes below it is
            // the id in ConfigBoxDetail.
            IconReward->setSprite(
                CardSystemController::GetSpriteRGBA(QUtil::GetCardInfoImage(CardRarity(row.RewardID))));
            amount = EventShortTimeController::GetMilestoneRewardMultipliedCardCount(amount);
            break;
        case EventShortTimeRewardType::Box: {
            const auto box = Tables().ConfigBoxDetail()->GetRecordById(row.RewardID);
            IconReward->setSprite(CardSystemController::GetSpriteRGBA(box->boxImage));
            const auto* own = rewardTypeIconRewardRects.find(
                [&](const BoxTypeIconRewardRect& each) { return each.boxType == box->BoxType; });
            // Box types without an entry in the list stay at the default place.
            if (own) place = own->rect;
            break;
        }
        case EventShortTimeRewardType::HijackTicket:
            IconReward->setSprite(GUIManager::GetSpriteRGBA("ticket_hijack"));
            break;
        case EventShortTimeRewardType::RaidBossTicket:
            IconReward->setSprite(GUIManager::GetSpriteRGBA("ticket_raidBoss"));
            break;
        case EventShortTimeRewardType::LuckySpinnerTicket:
            IconReward->setSprite(GUIManager::GetSpriteRGBA("ticket_luckySpinner"));
            break;
    }
    IconReward->box().setAnchoredPosition({place.x, place.y});
    IconReward->box().setSize(place.size());
    Number->setText(IntExtensions::ConvertNumericOutBattle(amount));
}

// Say a milestone asks for 10 and the player has 12. With two rewards collected, index 1 shows as
// collected and index 2 as ready to collect; had it asked for 20, it would be locked. Without
// checkData none of the three applies, and the card just says what is asked.
void EventShortTimeRewardItem::ShowState(int index, bool checkData, int eventCollected) {
    const Handle<EventShortTimeController> event = EventShortTimeController::Instance();
    const int asked = ConfigEventShortTimeMilestoneRecord->MissionFinished;
    Unlocked = checkData && event->GetMilestoneCount() >= asked;
    const bool isCollected = Unlocked && index < eventCollected;
    const bool isLocked = checkData && !Unlocked;
    Check->setAlpha(1);
    Check->object().setActive(Unlocked && !isCollected);
    Lock->setActive(isLocked);
    // The parent is switched, so whatever surrounds the text goes with it.
    Required->object().parent()->setActive(!Unlocked);
    Required->setText(format(event->GetMilestoneText(), asked, "+"));
    // In the event's other states a locked card shows its lock but is not darkened.
    Dark->setActive(isLocked && event->CurMyState == EventShortTimeController::MyState::CollectReward);
    Effect->object().setActive(isCollected);
    Collected->object().setActive(isCollected);
}

void EventShortTimeRewardItem::PlayAnim() {
    // Back to the start first, so that a repeated run plays in full.
    anim->reset();
    anim->playForward();
}
bool EventShortTimeRewardItem::IsPlaying() const {
    return anim->isEnabled();  // it switches itself off
}

void EventShortTimeRewardItem::OnToolTipTouchAreaPointerDown() {
    const Handle<EventRankView> screen = EventRankView::Instance();
    // The tooltip needs the rank view's RewardItemContainer, so a card on the introduction screen
    // does nothing here while that view does not exist.
    if (!screen || ConfigEventShortTimeMilestoneRecord->RewardType != EventShortTimeRewardType::Box) return;
    const Handle<ToolTip> tip = ToolTip::Instance();
    tip->InEvent = false;
    tip->ShowBoxToolTip(screen->RewardItemContainer, object(), ToolTip::BOX_REWARD_OFFSET,
                        ConfigEventShortTimeMilestoneRecord->RewardID);
}

using RewardRect = EventShortTimeRewardItem::BoxTypeIconRewardRect;
DESCRIBE(RewardRect) {
    FIELDS(boxType, rect);
}
DESCRIBE(EventShortTimeRewardItem, Component) {
    FIELDS(Effect, Rank, Number, Required, Collected, IconReward, Check, Lock, Dark, anim,
           IconRewardDefaultRect, rewardTypeIconRewardRects);
    OPERATIONS(OnToolTipTouchAreaPointerDown);
}

}  // namespace QProject
