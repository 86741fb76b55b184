/*
 * Runs the board on which the player buys pulls with gold. Refresh reads the event's record and
 * fills the slots, the price and the list of prizes still to be won; the other methods work from
 * these. A click on the button leads through the checks and perhaps a question to Pull, which
 * draws, takes the gold and records the prize before the board shows anything. GiveReward comes
 * after that and only hands over what is already owed. Calls that arrive later, such as answers to
 * questions, check the state anew.
 */
#include "meta/events/fortune/GoldenFortuneView.h"

#include <algorithm>

#include "config/events/ShortTimeEventTables.h"
#include "core/definitions/EffectID.h"
#include "core/definitions/PriceType.h"
#include "core/definitions/TradeFeature.h"
#include "core/sound/SoundManager.h"
#include "core/system/QSystem.h"
#include "core/texts/Capitals.h"
#include "core/util/QUtil.h"
#include "data/OneSave.h"
#include "data/Player.h"
#include "data/UserData.h"
#include "data/economy/Money.h"
#include "engine/base/Format.h"
#include "engine/base/Random.h"
#include "engine/drawing/Material.h"
#include "engine/object/Describe.h"
#include "engine/object/SceneObject.h"
#include "engine/routine/Timers.h"
#include "engine/ui/Box.h"
#include "engine/ui/Control.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "meta/boxes/OwedBoxes.h"
#include "meta/events/fortune/FortunePrize.h"
#include "meta/events/fortune/GoldenFortuneContent.h"
#include "meta/events/fortune/GoldenFortuneManager.h"
#include "meta/gifts/GiftRewardData.h"
#include "meta/liveops/panels/ELO_GeneralResourceInfo.h"
#include "meta/liveops/panels/RewardInfoPanels.h"
#include "meta/offers/BasicPacksPromotionSystem.h"
#include "meta/passes/PassSystem.h"
#include "meta/shorttime/EventShortTimeController.h"
#include "services/analytics/AppsflyerEventTracking.h"
#include "ui/dialogs/QMessageBox.h"
#include "ui/navigation/GUIManager.h"

namespace QProject {

void GoldenFortuneView::created() {
    PrizeBoard::created();
    // Slots and the reward popup reach the board through this instance.
    sessionState<Run>().instance = this;
}

void GoldenFortuneView::started() {
    after(this, frames(1), [this] {
        // A slot that the player chose within that frame stays chosen.
        if (!Selected) OnContainClick(ListContent.first());
    });
}

// --- The board --------------------------------------------------------------------------------------------

void GoldenFortuneView::Refresh() {
    const GoldenFortuneData& fortune = GoldenFortuneManager::CurrentData();
    // The price row's ID is the number of pulls made: with 2 slots won, row 2 holds the next
    // price. When no row is left, the button has no price and the board shows that everything was
    // obtained.
    configGoldenFortunePriceRecord =
        fortune.IsValid() ? fortune.ConfigGoldenFortunePrice()->GetConfigById(fortune.ListIDCollected.size())
                          : nullptr;
    const bool canPull = bool(configGoldenFortunePriceRecord);
    Price->setText(canPull ? format("{0:N0}", configGoldenFortunePriceRecord->Price) : "");
    AllRewardObtained->setActive(!canPull);
    groupRate->setActive(canPull);

    AvailableRewards.clear();
    if (fortune.IsValid()) {
        auto slots = fortune.ConfigGoldenFortuneDetail()->records;
        slots.sort([](const auto& a, const auto& b) { return a->OrderID < b->OrderID; });
        // With 12 rows and 10 places, the last two rows by OrderID aren't shown, and they can't be
        // drawn either, because only slots that were filled here get into AvailableRewards.
        for (int i = 0; i < std::min(slots.size(), ListContent.size()); ++i) {
            if (ListContent[i]->Init(slots[i]))
                AvailableRewards.add({slots[i]->ID, slots[i]->Rarity, ListContent[i]->object().box()});
        }
    }
    // Chooses the same slot again, as its prize may have changed with the refresh and the info
    // panel would still show the old one.
    if (Selected) OnContainClick(Selected);
    ShowTimeLeft();
    UpdateRewardRate();
}

float GoldenFortuneView::InitRate(Rarity rarity) const {
    return GoldenFortuneManager::CurrentData().ConfigGoldenFortuneRate()->GetInitRate(rarity);
}

void GoldenFortuneView::ShowTimeLeft() {
    const GoldenFortuneData& fortune = GoldenFortuneManager::CurrentData();
    const Span left(fortune.RemainingTimeInTick());
    TxtTime->setText(QUtil::TimeToStringFull(left.ticks()));
    TxtTime->color =
        PassSystem::GetTimeRemainingColor(int(left.wholeMinutes()), std::max(fortune.DurationInMinute, 1));
}

bool GoldenFortuneView::IsOver() const {
    const GoldenFortuneData& fortune = GoldenFortuneManager::CurrentData();
    // An ended event isn't over for the screen while a popup hands over a prize or boxes are still
    // to come.
    return fortune.IsValid() && fortune.IsEnded() &&
           GoldenFortuneManager::CUR_REWARD_TYPE() == ItemType::NONE && !OwedBoxes::AreComingUp();
}

List<Handle<Button>> GoldenFortuneView::RestingButtons() const {
    return {BtnWatchVideo, BtnMainInfo, BtnEquipEffectInfo, BtnOwnerEffectInfo};
}

Shared<ConfigGoldenFortuneDetailRecord> GoldenFortuneView::SlotRow(int id) const {
    // Needs a running or ended event, as there is no table without one. An ID that isn't in the
    // table, such as the 0 of GetIDNextReward, gives no row, and Pull relies on that.
    return GoldenFortuneManager::CurrentData().ConfigGoldenFortuneDetail()->FirstWith(
        &ConfigGoldenFortuneDetailRecord::ID, id);
}

Shared<ConfigGoldenFortuneDetailRecord> GoldenFortuneView::GetCurConfigGoldenFortuneDetailRecord() const {
    return SlotRow(IDReward);
}

// --- Pulling ----------------------------------------------------------------------------------------------

void GoldenFortuneView::OnSpinClick() {
    constexpr int kTextConfirm = 3005, kTextSpend = 3008;
    SoundManager::PlayAudio2D(EffectID::ClickNormal);
    // A click does nothing while a pull is under way or when no price is left. Otherwise there are
    // three ways on: too little gold leads to the shop, a player who asked not to be asked pulls
    // at once, and the rest get the question.
    if (!configGoldenFortunePriceRecord || myState != MyState::None) return;
    const int price = configGoldenFortunePriceRecord->Price;
    if (User().payMoney < price) return AskForGold(price);
    if (GoldenFortuneManager::CurrentData().IsRemind) return Pull();
    // The question can outlive the board, so the handle is tested before use.
    const auto yes = [view = Handle<GoldenFortuneView>(this)] {
        QMessageBox::Hide();
        if (view) view->Pull();
    };
    const auto remind = [](bool isSure) {
        GoldenFortuneManager::CurrentData().IsRemind = isSure;
        GoldenFortuneManager::Save();
    };
    const auto gold = Shared<GiftRewardData>::make(GiftRewardType::PayMoney, price, price, std::string());
    QMessageBox::ShowSpeedGoldWithRemain(QUtil::GetString(kTextConfirm), QUtil::GetString(kTextSpend), yes,
                                         QMessageBox::Hide, remind, {gold});
}

void GoldenFortuneView::AskForGold(int price) {
    if (!EventShortTimeController::IsInSpecialSpace())
        BasicPacksPromotionSystem::CheckActivePack(PriceType::PriceTypePay);
    // Goes back to the click rather than to Pull, so price, gold and the player's consent are
    // looked at again after the purchase.
    const std::function<void()> again = [view = Handle<GoldenFortuneView>(this)] {
        if (view) view->OnSpinClick();
    };
    GUIManager::ShowView("Popup_QuickBuyResourceView", With(std::string("GoldenFortune"), ItemType::GOLD,
                                                            price, again, std::function<void()>()));
}

/// What is won is the player's from here on, whatever becomes of the screen. A question that was asked before
/// the event's end may be answered after it.
void GoldenFortuneView::Pull() {
    // The checks of OnSpinClick are repeated, because gold, price and time may have changed while
    // the question was open. A missing price row counts as 0, and a price of 0 or less is refused.
    const int price = configGoldenFortunePriceRecord ? configGoldenFortunePriceRecord->Price : 0;
    if (price <= 0 || myState != MyState::None || User().payMoney < price ||
        GoldenFortuneManager::CurrentData().IsEnded())
        return;
    // Drawn before paying: if no slot is open or its prize can't be given, the player keeps the
    // gold.
    const auto slot = SlotRow(GetIDNextReward());
    if (!slot || !FortunePrize::Of(*slot).CanBeGiven()) return;
    {
        // Lives until the closing brace, so the payment, the owed prize, the won slot and the save
        // all have to stay inside this block. Taking one out could leave gold spent without a
        // prize on record.
        const OneSave oneSave;
        QSystem::instance()->money.AddPayMoney(-price, TradeFeature::ELO_LuckyWheel);
        FortunePrize::Of(*slot).Owe();
        GoldenFortuneManager::GetGoldenFortuneReward(*slot);
        QSystem::instance()->SaveGameLocal();
    }
    // Kept for GiveReward, which reports the price of this pull; a Refresh moves the current row
    // on to the next one.
    paid = configGoldenFortunePriceRecord;
    Begin(slot->ID);
}

int GoldenFortuneView::GetIDNextReward() const {
    // A weighted draw among the slots that were open at the last Refresh. A slot with UnlockTurn 3
    // joins once 3 pulls have been made, and one without a positive weight never does.
    const int pulls = GoldenFortuneManager::CurrentData().ListIDCollected.size();
    List<Shared<ConfigGoldenFortuneDetailRecord>> open;
    int sum = 0;
    for (const Prize& prize : AvailableRewards) {
        const auto slot = SlotRow(prize.ID);
        if (slot->UnlockTurn > pulls || slot->Weight <= 0) continue;
        open.add(slot);
        sum += slot->Weight;
    }
    // With weights 50, 30 and 20 the sum is 100. A drawn 65 isn't below 50, so 15 remains; that is
    // below 30, and the second slot wins.
    int drawn = sum > 0 ? sharedRandom().below(sum) : 0;
    for (const auto& slot : open) {
        if (drawn < slot->Weight) return slot->ID;
        drawn -= slot->Weight;
    }
    // Reached only when no slot is open, since a drawn number is below the sum of the weights.
    return 0;
}

void GoldenFortuneView::GiveReward() {
    const auto slot = GetCurConfigGoldenFortuneDetailRecord();
    // The tickets are a range of the enum, so a type added between these two gets the popup as
    // well.
    const bool hasPopup =
        slot->Type == ItemType::CARD || slot->Type == ItemType::GACHABOX ||
        (slot->Type >= ItemType::HIJACK_TICKET && slot->Type <= ItemType::LUCKY_SPINNER_TICKET);
    if (hasPopup) {
        // The popup calls Settle itself when the player leaves it; doing it here too would settle
        // twice.
        GUIManager::ShowView("Popup_GoldenFortuneRewardView");
    } else {
        LiveReward::Settle(Border->object().position());
    }
    AppsflyerEventTracking::TrackGetRewardGoldenFortune(*slot, *paid);
}

// --- Explaining -------------------------------------------------------------------------------------------

void GoldenFortuneView::OnQuestionClick() {
    constexpr int kTextTitle = 102522, kTextRules = 102484, kMiddleLeft = 3;
    SoundManager::PlayAudio2D(EffectID::ClickNormal);
    QMessageBox::Show(QMessageType::OKBtnOnly, QUtil::GetString(kTextTitle), QUtil::GetString(kTextRules),
                      QMessageBox::Hide, {}, {}, kMiddleLeft);
}

namespace {

/// Text of what a counted prize is; 0: its number says it.
int TitleOf(ItemType type) {
    using enum ItemType;
    struct Title {
        ItemType type;
        int text;
    };
    // Timed boosts share their text with the plain ones; the minutes appear only in the count.
    static constexpr Title kTitles[] = {
        {GOLD, 5081},
        {CASH, 5172},
        {BOOST_TOXIC, 5000012},
        {BOOST_EXPLOSIVE, 5000014},
        {BOOST_PENETRATING, 5000010},
        {TBOOST_TOXIC, 5000012},
        {TBOOST_EXPLOSIVE, 5000014},
        {TBOOST_PENETRATING, 5000010},
        {CONSUM_GRENADE, 5000016},
        {CONSUM_CAPSULE, 5000018},
        {CONSUM_PAINKILLER, 5000020},
    };
    // A type that isn't listed, such as a card or a combo, gives 0.
    const Title* title = std::ranges::find(kTitles, type, &Title::type);
    return title != std::end(kTitles) ? title->text : 0;
}

/// "5", "30m", "5 each".
std::string CountOf(const LiveReward& prize) {
    constexpr int kTextOfEach = 5000039, kTextMinutesOfEach = 5000041;
    const std::string number = format("{0:N0}", prize.Amount);
    const bool isTimed = FortunePrize::IsTimed(prize.Type);
    // For combos the text is a pattern that takes the number.
    if (FortunePrize::IsPair(prize.Type))
        return format(QUtil::GetString(isTimed ? kTextMinutesOfEach : kTextOfEach), number);
    return isTimed ? number + "m" : number;
}

}  // namespace

void GoldenFortuneView::OnContainClick(const Handle<GoldenFortuneContent>& slot) {
    Selected = slot;
    Border->object().setActive(true);
    MoveFrameTo(slot->object().box());
    // An empty slot still gets the frame, but there is nothing to explain.
    if (!slot->ConfigGoldenFortuneDetailRecord) return infoPanels->Hide();
    const LiveReward prize = FortunePrize::Of(*slot->ConfigGoldenFortuneDetailRecord);
    infoPanels->Show(prize.Type, prize.Val, prize.Amount);
    const int title = TitleOf(prize.Type);
    // Gold has a title and goes on to show title and count. A card has none and keeps just what
    // Show set up. A combo has none either but goes on, with an empty title, because its count
    // needs explaining.
    if (title == 0 && !FortunePrize::IsPair(prize.Type)) return;
    infoPanels->ELO_ResourceInfo->object().setActive(true);
    infoPanels->ELO_ResourceInfo->Init(prize.Val, CountOf(prize), title != 0 ? Capitals(title) : "");
}

DESCRIBE(GoldenFortuneView, PrizeBoard) {
    FIELDS(ListContent, BtnWatchVideo, BtnMainInfo, BtnEquipEffectInfo, BtnOwnerEffectInfo, TxtTime, Price,
           infoPanels, AllRewardObtained, MythicalMat);
    OPERATIONS(OnSpinClick, OnQuestionClick);
}

}  // namespace QProject
