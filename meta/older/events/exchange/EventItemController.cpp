/*
 * Shows one offer of an event and hands out its reward. UpdateValue fills the widgets from the
 * offer and from the user's eventItems, which hold two things: under an item's id how many were
 * collected, under an offer's vitualIDEventItem a 1 once it was taken. BtnChangeClick sets that
 * mark, gives the reward, saves, and then opens the owner's dialog, so UpdateValue has to come
 * before a click.
 */
#include "meta/older/events/exchange/EventItemController.h"

#include "core/definitions/BoostItems.h"
#include "core/definitions/TradeFeature.h"
#include "data/OneSave.h"
#include "data/Player.h"
#include "data/UserData.h"
#include "data/economy/Money.h"
#include "engine/object/Describe.h"
#include "engine/ui/Bar.h"
#include "engine/ui/Control.h"
#include "engine/ui/Label.h"
#include "meta/older/events/exchange/EventController.h"
#include "meta/older/events/exchange/EventDialog.h"
#include "ui/widgets/QImage.h"

namespace QProject {

namespace {

/// By eEventReward.
struct TradeReward {
    const char* picture;
    BoostItems boost = BoostItems::None;
};
// The order is that of eEventReward, whose value is the index: NoReload is 6 and finds the seventh
// row. A kind added to the enum needs its row at the same place.
constexpr TradeReward kRewards[] = {{"Icon_Gold0"},
                                    {"ItemAID"},
                                    {"ItemGra"},
                                    {"InfiBullet", BoostItems::NoLimitBullet},
                                    {"50Dam", BoostItems::IncreaseDamage50},
                                    {"DoubleCash", BoostItems::DoubleGold},
                                    {"NoReload", BoostItems::NeverReload},
                                    {"30Firerate", BoostItems::IncreaseFireSpeed30},
                                    {"DoubleFatal", BoostItems::DoubleFatalRate},
                                    {"NeverRepair", BoostItems::NeverRepair}};

const TradeReward* RewardOf(eEventReward kind) {
    const auto place = std::size_t(kind);
    // The kind is a number read from the event's text and may lie outside the table. A negative
    // one turns into a huge size_t, so one comparison covers both ends.
    return place < std::size(kRewards) ? &kRewards[place] : nullptr;
}

void Give(eEventReward kind, int amount) {
    constexpr auto kEvent = TradeFeature::EventF1F2;
    QSystem& system = *QSystem::instance();
    switch (kind) {
        case eEventReward::PayMoney:
            return system.money.AddPayMoney(amount, kEvent);
        case eEventReward::AidKit:
            return QSystem::UpdateAidKit(kEvent, amount, true);
        case eEventReward::Grenades:
            return QSystem::UpdateGrenades(kEvent, amount, true);
        default:
            if (const TradeReward* reward = RewardOf(kind))
                QSystem::AddBoostItems(kEvent, reward->boost, amount, true);
    }
}

}  // namespace

void EventItemController::UpdateValue(const Handle<EventController>& owner, const EventItemData& offer,
                                      const Handle<Sprite>& icon) {
    data = offer;
    eventController = owner;
    object().setActive(true);
    if (const TradeReward* reward = RewardOf(data.rewardType)) iconReward->SetSpriteName(reward->picture);
    numberEventItem->setText(std::to_string(data.numberEventItem));
    numberReward->setText(std::to_string(data.numberReward));
    if (icon) iconEventItem->setSprite(icon);

    const int collected = User().eventItems.get(data.idEventItem);
    // With 3 of 5 collected the bar is set to 0.6. An offer that needs 0 gets a full bar instead
    // of a division by zero, yet the button still asks for at least one collected item.
    progressBar->setValue(data.numberEventItem > 0 ? float(collected) / float(data.numberEventItem) : 1);
    progressBar->fill->object().setActive(collected > 0);
    buttonChange->interactable = collected > 0 && progressBar->value() >= 1;
    // Comes last, since it overrules the button state set just above.
    if (IsTaken()) ShowTaken();
}

bool EventItemController::IsTaken() const {
    return User().eventItems.get(data.vitualIDEventItem) == 1;
}

void EventItemController::ShowTaken() {
    buttonChange->interactable = false;
    buttonText->setText("received");
}

void EventItemController::BtnChangeClick() {
    if (IsTaken()) return;
    {
        const OneSave save;
        // The mark is set ahead of the reward and saved along with it; the count of collected
        // items isn't lowered here.
        User().eventItems.set(data.vitualIDEventItem, 1);
        Give(data.rewardType, data.numberReward);
        EventController::SaveItems();
        QSystem::instance()->SaveGameLocal();
    }
    const TradeReward* reward = RewardOf(data.rewardType);
    eventController->eventDialog->Show(reward ? reward->picture : "", std::to_string(data.numberReward));
    ShowTaken();
}

DESCRIBE(EventItemController, Component) {
    FIELDS(iconReward, numberReward, iconEventItem, numberEventItem, progressBar, buttonChange, buttonText);
    OPERATIONS(BtnChangeClick);
}

}  // namespace QProject
