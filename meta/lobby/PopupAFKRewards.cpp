/*
 * Turns the time since the last claim into rewards, shows them and pays them out. Each kind has
 * its own period, and the seconds short of a full one are stored per kind and count towards the
 * next claim. While the popup is open, frame refreshes the cells about once a second. A claim
 * works out the rewards, restarts the clock, pays, saves and refreshes, in this order, and a
 * routine on QSystem then presents what was paid.
 */
#include "meta/lobby/PopupAFKRewards.h"

#include <algorithm>
#include <array>

#include "config/ConfigManager.h"
#include "config/rewards/ConfigAFKRewards.h"
#include "config/rewards/RewardTypes.h"
#include "core/definitions/TradeFeature.h"
#include "core/system/QSystem.h"
#include "core/util/QUtil.h"
#include "data/Player.h"
#include "data/UserData.h"
#include "data/economy/Money.h"
#include "data/economy/Tickets.h"
#include "engine/base/Format.h"
#include "engine/base/Log.h"
#include "engine/base/Numbers.h"
#include "engine/math/Vector2.h"
#include "engine/object/Describe.h"
#include "engine/object/SceneObject.h"
#include "engine/object/World.h"
#include "engine/routine/Routine.h"
#include "engine/session/Session.h"
#include "engine/time/Clock.h"
#include "engine/ui/Control.h"
#include "engine/ui/Layout.h"
#include "flow/map/AFKIcon.h"
#include "meta/boxes/OwedBoxes.h"
#include "meta/cards/CardSystemController.h"
#include "meta/gifts/BoxGachaManager.h"
#include "meta/gifts/BoxItemData.h"
#include "meta/gifts/RewardReceivedManager.h"
#include "meta/lobby/PopupMoves.h"
#include "meta/offers/ServerConfigManager.h"
#include "meta/shorttime/EventShortTimeController.h"
#include "ui/navigation/GUIManager.h"
#include "ui/navigation/View.h"
#include "ui/widgets/badges/NotificationDot.h"
#include "ui/widgets/badges/Notifiers.h"
#include "ui/widgets/rewards/GameItemDisplay.h"

namespace QProject {

namespace {

constexpr int kSecondsPerMinute = 60;

// Relies on the order of the enum: the kinds of cards and boxes must stay together between these
// two ends.
bool IsCardOrBox(SpinnerRewardType type) {
    return type >= SpinnerRewardType::CardCommon && type <= SpinnerRewardType::UltraBox;
}

// Expects a kind that passes IsCardOrBox. Cards go by their distance from CardCommon, which itself
// gives 0. Boxes pick their id by the distance from LootBox: LootBox gives 1, the next kind 5 and
// the one after it 7. Another kind of box would need a fourth id.
Shared<BoxItemData> BoxOfIdleReward(const GameItem& item) {
    using enum SpinnerRewardType;
    constexpr std::array kBoxIds = {1, 5, 7};
    if (item.ItemType <= CardLegendary)
        return BoxGachaManager::GenerateCardReward(int(item.ItemType) - int(CardCommon), item.Amount,
                                                   BoxEarnLocation::SPINNER);
    const auto box = BoxGachaManager::GenerateNewBoxData(
        kBoxIds[std::size_t(item.ItemType) - std::size_t(LootBox)], BoxEarnLocation::SPINNER);
    box->MultipleBox(item.Amount);
    return box;
}

/// Cards and boxes come once the player collects cards.
List<Shared<AFKRewardRecord>> OpenRows() {
    auto rows = Tables().configAFKRewards()->records;
    if (!CardSystemController::Unlocked())
        rows.removeWhere([](const auto& row) { return IsCardOrBox(row->RewardType); });
    return rows;
}

}  // namespace

// --- The clock --------------------------------------------------------------------------------------------

List<GameItem> PopupAFKRewards::GetCurrentRewards() {
    const int elapsed = std::min(AFKIcon::ElapsedSeconds(), AFKIcon::MAX_SECONDS_REWARD);
    List<GameItem> rewards;
    for (const Shared<AFKRewardRecord>& row : OpenRows()) {
        // Stored seconds are added per kind, and the sum is capped again, so that time carried
        // over cannot lift a reward above the maximum.
        const int time = std::min(elapsed + User().AFKRewardStored().get(int(row->RewardType)),
                                  AFKIcon::MAX_SECONDS_REWARD);
        // Only full periods pay. With 1500 seconds elapsed, 200 stored and a row of 10 minutes,
        // 1700 / 600 gives 2, and an Amount of 50 becomes 100, as long as the cap is not below
        // 1700.
        const int count = divide(time, row->Mins * kSecondsPerMinute);
        if (count >= 1) rewards.add({row->RewardType, row->Amount * count});
    }
    return rewards;
}

void PopupAFKRewards::ResetTime() {
    // Read once, before the start time moves at the end; all the sums below need the old span.
    const int elapsed = AFKIcon::ElapsedSeconds();
    OrderedMap<int, int> carried;
    // At the maximum the map stays empty, so the remainders are dropped. Below it each row keeps
    // what did not fill a period: 1700 seconds with a period of 600 leave 500.
    if (elapsed < AFKIcon::MAX_SECONDS_REWARD) {
        // Starting from the stored map keeps the entries of kinds that have no row in the table.
        carried = User().AFKRewardStored();
        for (const Shared<AFKRewardRecord>& row : Tables().configAFKRewards()->records) {
            const int kind = int(row->RewardType);
            carried.set(
                kind, remainder(elapsed + User().AFKRewardStored().get(kind), row->Mins * kSecondsPerMinute));
        }
    }
    if (EventShortTimeController::IsInSpecialSpace()) {
        // What only home pays goes on waiting there.
        for (int kind = 0; kind <= int(SpinnerRewardType::EST_Coin); ++kind) {
            const auto pays = [kind](const auto& row) { return int(row->RewardType) == kind; };
            const int time = elapsed + User().AFKRewardStored().get(kind);
            // A kind without a row here was not paid, so it keeps its whole time up to the cap,
            // not just a remainder. This also holds when the maximum was reached and the map above
            // stayed empty.
            if (Tables().configAFKRewards()->records.findIndex(pays) < 0)
                carried.set(kind, std::min(time, AFKIcon::MAX_SECONDS_REWARD));
        }
    }
    User().SetAFKRewardStored(carried);
    User().SetAFKStartTime(ServerConfigManager::lServerTime());
}

// --- Showing ----------------------------------------------------------------------------------------------

void PopupAFKRewards::created() {
    View::created();
    sessionState<Run>().instance = this;
    _btnExit->clicked.add(this, &PopupAFKRewards::OnExitBtnClick);
    _btnClaim->clicked.add(this, &PopupAFKRewards::OnClaimRewards);
    _noti->SetNotiContext<AFKRewardNotifier>();
    // The template is itself the first cell. UseCell copies the first one and so needs a list that
    // is not empty.
    _items.add(_itemRewardTemplate);
}

void PopupAFKRewards::enabled() {
    InitItemsPerMin();
    UpdateRewards();
}

void PopupAFKRewards::frame() {
    // UpdateRewards sets timeupdate to a second from now, so this runs about once a second, and a
    // refresh from elsewhere pushes the next one back.
    if (clock().time() > timeupdate) UpdateRewards();
}

// Grows the list by one cell at most, so callers must count up from 0 without gaps. Cells from
// earlier calls are used again and switched back on.
Handle<GameItemDisplay> PopupAFKRewards::UseCell(Cells& cells, int index) {
    SceneObject& first = cells.first()->object();
    if (index == cells.size()) cells.add(world().copy(first, first.parent())->component<GameItemDisplay>());
    cells[index]->object().setActive(true);
    return cells[index];
}

void PopupAFKRewards::InitItemsPerMin() {
    constexpr int kTextMinute = 102315, kTextMinutes = 102316;
    // All go off first, and UseCell switches on those that are needed. A shorter list thus leaves
    // no old cells behind.
    for (const auto& cell : _itemsPerMin) cell->object().setActive(false);
    int used = 0;
    for (const Shared<AFKRewardRecord>& row : OpenRows()) {
        // Such a row still pays; it is just not listed among the rates. The cell counter moves
        // only for listed rows, so there is no gap.
        if (row->show != 1) continue;
        const std::string unit = QUtil::GetString(row->Mins == 1 ? kTextMinute : kTextMinutes);
        UseCell(_itemsPerMin, used++)
            ->ShowItem(row->RewardType, row->Amount, format(strPerMin, row->Mins, unit));
    }
}

void PopupAFKRewards::UpdateRewards() {
    constexpr int kMostLargeCells = 6;
    timeupdate = clock().time() + 1;
    const List<GameItem> rewards = GetCurrentRewards();
    _goNone->setActive(rewards.empty());
    _goLight->setActive(!rewards.empty());
    _btnClaim->interactable = !rewards.empty();
    _inactiveBtnBG->setActive(rewards.empty());
    // Goes by the elapsed time alone. Stored seconds can fill a single kind earlier without this
    // sign coming up.
    _goFull->setActive(AFKIcon::ElapsedSeconds() >= AFKIcon::MAX_SECONDS_REWARD);

    for (int i = 0; i < rewards.size(); ++i)
        UseCell(_items, i)->ShowItem(rewards[i].ItemType, rewards[i].Amount);
    for (int i = rewards.size(); i < _items.size(); ++i) _items[i]->object().setActive(false);
    // Six rewards still get the large cells; the seventh makes all of them smaller.
    const bool isCrowded = rewards.size() > kMostLargeCells;
    _gridRewards->setCellSize(isCrowded ? Vector2{150, 150} : Vector2{200, 200});
    _gridRewards->setSpacing(isCrowded ? Vector2{20, 20} : Vector2{30, 30});
}

// Null if no cell has shown this kind, for instance when a reward came due after the last refresh.
Handle<GameItemDisplay> PopupAFKRewards::FindItemByType(SpinnerRewardType type) const {
    const auto* cell = _items.find([type](const auto& each) { return each->ItemType == type; });
    return cell ? *cell : nullptr;
}

void PopupAFKRewards::OnExitBtnClick() {
    PopupMoves::Shrink(
        panel, [] { PopupMoves::Close("Popup_AFKRewardView"); },
        clickPoint ? std::optional(clickPoint->position()) : std::nullopt);
}

// --- Claiming ---------------------------------------------------------------------------------------------

void PopupAFKRewards::OnClaimRewards() {
    // Has to come before ResetTime, which moves the start time and takes the full periods out of
    // the stored seconds.
    const List<GameItem> rewards = GetCurrentRewards();
    if (rewards.empty()) return;
    AFKIcon::WriteLastDayNoti();
    ResetTime();
    GiveRewards(rewards);
    QSystem::instance()->SaveGameLocal();
    // Comes after GiveRewards, which still needs the cells of the claimed rewards for their
    // positions.
    UpdateRewards();
}

void PopupAFKRewards::GiveRewards(const List<GameItem>& rewards) {
    QSystem& system = *QSystem::instance();
    for (const auto& [type, amount] : rewards) {
        const Handle<GameItemDisplay> cell = FindItemByType(type);
        // The first two tests are upper bounds on the enum, so their order matters: gold is
        // whatever lies above CashJackpot and up to GoldJackpot. A kind that no branch names is
        // not paid, so a new one in the table needs its own.
        if (type <= SpinnerRewardType::CashJackpot) {
            system.money.AddGameMoney(amount, TradeFeature::AFKReward);
            // The money is already booked above. Without a cell only this call with its position
            // is left out.
            if (cell) RewardReceivedManager::AddCash(amount, cell->object().position());
        } else if (type <= SpinnerRewardType::GoldJackpot) {
            system.money.AddPayMoney(amount, TradeFeature::AFKReward);
            if (cell) RewardReceivedManager::AddGold(amount, cell->object().position());
        } else if (type == SpinnerRewardType::WheelTicket) {
            system.tickets.AddWheelTicket(amount, false);
        } else if (type == SpinnerRewardType::EST_Coin) {
            system.tickets.AddESTCoin(amount, false);
        } else if (IsCardOrBox(type)) {
            const Shared<BoxItemData> box = BoxOfIdleReward({type, amount});
            OwedBoxes::Add(*box);
        }
    }
    system.start(Present(this, rewards));  // a box's screen switches this one off
}

/// Boxes come up by themselves.
Routine PopupAFKRewards::Present(Handle<PopupAFKRewards> popup, List<GameItem> rewards) {
    constexpr int kMillisecondsEach = 250, kFramesAfterBox = 30;
    bool delaysDisplay = false;
    // No leaving by the button until the last reward has been presented.
    popup->_btnExit->interactable = false;
    for (const GameItem& item : rewards) {
        // Stays set for the rest of the list. For cash, a box and gold, the cash waits 250
        // milliseconds, while the box and the gold each wait 30 frames more.
        if (IsCardOrBox(item.ItemType)) delaysDisplay = true;
        co_await milliseconds(kMillisecondsEach);
        while (GUIManager::IsLastestView("Popup_BoxGachaView")) co_await nextFrame();
        if (delaysDisplay) co_await frames(kFramesAfterBox);
        RewardReceivedManager::ShowReward();
    }
    // The popup may have been destroyed during the waits, so the handle is checked before it is
    // used again.
    if (popup) popup->_btnExit->interactable = true;
}

DESCRIBE(PopupAFKRewards, View) {
    FIELDS(_btnExit, _btnClaim, _itemRewardTemplate, _goNone, _goFull, _goLight, _inactiveBtnBG, _gridRewards,
           _noti, _itemsPerMin, strPerMin);
}

}  // namespace QProject
