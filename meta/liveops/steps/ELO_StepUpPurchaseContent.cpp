/*
 * Runs one card in a row of steps that are taken in turn, each free, for an ad, for gold or for a
 * purchase. Init ties the card to a step and an event; Refresh then reads the event's data and
 * sets rewards, price and state. The number of collected steps decides which card is next, and in
 * the form by day the event's start time also holds cards back. frame renews the card when a day
 * has passed, and the pay buttons ask MayPay before they do anything.
 */
#include "meta/liveops/steps/ELO_StepUpPurchaseContent.h"

#include <algorithm>

#include "config/rewards/ConfigGiftReward.h"
#include "config/skins/ConfigWeaponSkin.h"
#include "core/definitions/EffectID.h"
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
#include "engine/drawing/Sprite.h"
#include "engine/object/Describe.h"
#include "engine/object/SceneObject.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "meta/liveops/ELO_StepUpPurchaseObject.h"
#include "meta/liveops/EventLiveOpsController.h"
#include "meta/liveops/LiveOpsConfig.h"
#include "meta/liveops/LiveOpsScreens.h"
#include "meta/liveops/panels/ELO_GeneralSkinInfo.h"
#include "meta/liveops/panels/LiveReward.h"
#include "meta/liveops/steps/ELO_StepUpPurchaseView.h"
#include "meta/liveops/steps/ResourceContain.h"
#include "meta/offers/PackGun.h"
#include "meta/shop/PaymentController.h"
#include "net/RealTimeController.h"
#include "services/ads/AdsController.h"
#include "ui/dialogs/BubbleMessage.h"
#include "ui/navigation/GUIManager.h"
#include "ui/widgets/ShowCopies.h"

namespace QProject {

using Live = EventLiveOpsController;

namespace {

constexpr std::int64_t kSecondsPerDay = 86400;

}  // namespace

Shared<ELOConfigStepUpPurchase> ELO_StepUpPurchaseContent::Config() const {
    return Live::GetELOConfig(configEventLiveOpsRecord->EventName).as<ELOConfigStepUpPurchase>();
}
Shared<EventLiveOpsStepUpPurchaseData> ELO_StepUpPurchaseContent::Data() const {
    return Live::GetEventLiveOpsSingleData(configEventLiveOpsRecord->EventName)
        .as<EventLiveOpsStepUpPurchaseData>();
}
Shared<ConfigELOStepUpPurchaseItemsRecord> ELO_StepUpPurchaseContent::Step() const {
    // The index counts from 0 and is the row's place in the table, which is not the same as the
    // row's ID.
    return Config()->ConfigELOStepUpPurchaseItems->records[index];
}

// An untaken step is read anew each time, so a skin that the player has got elsewhere turns into
// gold here. Once the step is taken the list is kept, as the skin just won would otherwise turn
// into gold as well. A card first built after that shows what the table lists.
void ELO_StepUpPurchaseContent::ReadRewards() {
    const auto data = Data();
    // Steps are taken in order, so the count is also the index of the next one: with 3 collected,
    // 0 to 2 are taken and 3 is next.
    const bool isTaken = index < data->ListIDCollected.size();
    if (isTaken && !rewards.empty()) return;
    rewards.clear();
    for (const auto& row : Config()->ConfigELOStepUpPurchaseItemDetail->GetConfigById(Step()->ItemDetail)) {
        const LiveReward listed = LiveReward::Of(*data, row->Type, row->Val, row->Amount);
        rewards.add(isTaken ? listed : listed.AsGiven());
    }
}

// --- How it looks -----------------------------------------------------------------------------------------

void ELO_StepUpPurchaseContent::Init(int step, const Shared<ConfigEventLiveOpsRecord>& event) {
    // Without this, a card reused for a taken step would keep the rewards of its former step,
    // since ReadRewards leaves a filled list alone.
    if (index != step || configEventLiveOpsRecord != event) rewards.clear();
    index = step;
    configEventLiveOpsRecord = event;
    CurDays = 0;
    Refresh();
}

void ELO_StepUpPurchaseContent::Refresh() {
    const int taken = Data()->ListIDCollected.size();
    ShowRewards();
    ShowPrice();
    // With 3 steps taken, the effect lies on the card with index 3 and the message on the one with
    // index 4.
    MessageGO->setActive(index == taken + 1);
    EffectBG->setActive(index == taken);
    ShowState(taken);
    const ELO_SUPContainObject look =
        Config()->ELO_StepUpPurchaseObject->GetELO_SUPObjectByStyle(Step()->ELO_SUPContainObjectStyle);
    BG->setSprite(Live::GetSpriteRGBA(look.ItemBGSprite));
    titleText->color = look.ItemTextTitleColor;
}

void ELO_StepUpPurchaseContent::ShowRewards() {
    ReadRewards();
    // A copy, because the skin is still looked for in the full list below.
    List<LiveReward> counted = rewards;
    counted.removeWhere([](const LiveReward& reward) { return !ResourceContain::CanShow(reward); });
    const bool hasSkin = rewards.find([](const LiveReward& reward) { return IsGunOrSkin(reward.Type); });
    // With a gun or skin, it depends on whether anything else can be shown as a resource; without
    // one, the card has only the resource part.
    myType = !hasSkin ? MyType::Resource : counted.empty() ? MyType::Skin : MyType::SkinResource;

    SkinContain->setActive(myType != MyType::Resource);
    ResourceHolder->setActive(myType != MyType::Skin);
    // Has to come before the loop, which expects a ResourceContain for each counted reward.
    ShowCopies(resourceContains, counted.size());
    for (int i = 0; i < counted.size(); ++i) resourceContains[i]->Init(counted[i]);
    for (const LiveReward& reward : rewards) {
        const auto skin = reward.Type == ItemType::WEAPON_SKIN ? PackGun(reward.Val).SkinRow() : nullptr;
        if (!skin) continue;
        // Kept for the tooltip and the video button. If a step had several skins, the last one
        // would be shown.
        skinId = reward.Val;
        SkinName->setText(Capitals(skin->nameID));
        BtnVideo->setActive(!skin->videoBundle.empty());
        GUIManager::LoadSpriteGunOrSkin(SkinIcon, skinId, {}, true);
    }
}

void ELO_StepUpPurchaseContent::ShowPrice() {
    const auto row = Step();
    const ConfigELOStepUpPurchaseItemsRecord& step = *row;
    // The place in Collects is the value of ELO_SUPItemType, so the template's order must follow
    // that enum.
    for (int way = 0; way < Collects.size(); ++way)
        Collects[way]->setActive(way == int(step.ELO_SUPItemType));
    // Val names the product here, the same one that OnIAPCollectClick buys.
    if (step.ELO_SUPItemType == ELO_SUPItemType::IAP)
        IAPVal->setText(PaymentController::GetLocalizedPricing_SymbolAfter(step.Val, toText(step.Amount)));
    if (step.ELO_SUPItemType == ELO_SUPItemType::Gold) GoldVal->setText(format("{0:N0}", step.Amount));
}

bool ELO_StepUpPurchaseContent::IsByDay() const {
    return Config()->ELO_StepUpPurchaseObject->Form == ELO_SUPForm::Form2;
}

void ELO_StepUpPurchaseContent::ShowState(int taken) {
    constexpr int kTextDay = 5174;
    const std::int64_t now = RealTimeController::Instance()->RealTimestampSec();
    // Full days since the start: 90000 seconds after it, this is 1, which opens the step with
    // index 1.
    CurDays = (now - configEventLiveOpsRecord->EventStartTimeStamp) / kSecondsPerDay;
    // Only the day makes a step wait: on day 1 the step with index 2 waits, and the one with index
    // 1 doesn't.
    const bool isTaken = index < taken, waits = !isTaken && IsByDay() && CurDays < index;
    // A step whose day has come but whose predecessor isn't taken is locked too, only without a
    // countdown.
    myState = isTaken ? MyState::Collected : index == taken && !waits ? MyState::Avaliable : MyState::Lock;
    titleText->setText(IsByDay() ? format(QUtil::GetString(kTextDay), index + 1) : format("#{0}", index + 1));
    Selected->setActive(myState == MyState::Avaliable);
    Collected->setActive(isTaken);
    CollectsHolder->setActive(!isTaken);
    TimeAvailable->object().setActive(waits);
    for (const Handle<SceneObject>& lock : Locks) lock->setActive(myState == MyState::Lock);
    ShowCountdown(now);
}

void ELO_StepUpPurchaseContent::ShowCountdown(std::int64_t now) {
    constexpr int kTextOpensIn = 102516;
    // The step with index 2 opens 172800 seconds after the start, the same second in which CurDays
    // reaches 2.
    const std::int64_t opens = configEventLiveOpsRecord->EventStartTimeStamp + index * kSecondsPerDay;
    TimeAvailable->setText(
        format(QUtil::GetString(kTextOpensIn), QUtil::GetFormatClockFromSeconds(opens - now)));
}

void ELO_StepUpPurchaseContent::frame() {
    const std::int64_t now = RealTimeController::Instance()->RealTimestampSec();
    // The rest runs once for each new second, not in each frame, and not before Init has set the
    // event.
    if (!configEventLiveOpsRecord || std::exchange(CacheTimeSec, now) == now) return;
    // Refresh brings CurDays up to date through ShowState, so this comes true once for a new day
    // and not every second after it.
    if (CurDays < (now - configEventLiveOpsRecord->EventStartTimeStamp) / kSecondsPerDay) Refresh();
    if (TimeAvailable->object().isActiveSelf()) ShowCountdown(now);
}

// --- Paying -----------------------------------------------------------------------------------------------

/// It is the next step, and its day has come. A second touch finds it taken.
bool ELO_StepUpPurchaseContent::MayPay() const {
    // myState is only as fresh as the last Refresh, so the collected steps are counted again here.
    return myState == MyState::Avaliable && Data()->ListIDCollected.size() == index;
}

void ELO_StepUpPurchaseContent::CollectReward() {
    Live::GetStepUpPurchaseReward(Step()->ItemDetail, object().position());
}

void ELO_StepUpPurchaseContent::OnFreeCollectClick() {
    SoundManager::PlayAudio2D(EffectID::ClickNormal);
    if (MayPay()) CollectReward();
}

void ELO_StepUpPurchaseContent::OnWatchAdsCollectClick() {
    SoundManager::PlayAudio2D(EffectID::ClickNormal);
    if (!MayPay()) return;
    // Ads are told the ID of the row, not the index. Nothing is collected here; the ID travels
    // with the AdReward instead.
    const int step = Step()->ID;
    if (QSystem::instance()->isNetworkAvailable()) Live::OnStartWatchAds(step);
    AdsController::WatchForReward(SEGMENT_ID::elo_sup_reward, AdReward{eTypeLuckyGift::ELO_SUP_Reward, step});
}

void ELO_StepUpPurchaseContent::OnGoldCollectClick() {
    SoundManager::PlayAudio2D(EffectID::ClickNormal);
    const int price = int(Step()->Amount);
    if (!MayPay()) return;
    // The answer may come much later. By then the card may be gone, the step taken or the gold
    // spent, so all three are checked again. The handle has to come first, as MayPay runs on this
    // card.
    AskToSpendGold(price, [this, card = Handle<ELO_StepUpPurchaseContent>(this), price] {
        if (!card || !MayPay() || User().payMoney < price) return;
        // Lives until the end of the callback and so spans both the payment and the reward.
        const OneSave oneSave;
        QSystem::instance()->money.AddPayMoney(-price, TradeFeature::ELO_StepUpPurchase);
        CollectReward();
    });
}

void ELO_StepUpPurchaseContent::OnIAPCollectClick() {
    SoundManager::PlayAudio2D(EffectID::ClickNormal);
    if (!MayPay()) return;
    // Noted before the purchase starts, so that the event is already known whenever the answer
    // comes.
    Live::SetPendingPurchase(Live::CurEventName());
    PaymentController::Buy(Step()->Val);
}

// --- Explaining -------------------------------------------------------------------------------------------

void ELO_StepUpPurchaseContent::OnClickMe() {
    constexpr int kTextInTurn = 102520, kTextFirstDay = 102523, kTextByDay = 102524;
    if (myState != MyState::Lock) return;
    SoundManager::PlayAudio2D(EffectID::ClickNormal);
    // Steps without days only have to be taken in turn. By day, the text depends on whether the
    // player has taken any step yet.
    const int text = !IsByDay() ? kTextInTurn : Data()->ListIDCollected.empty() ? kTextFirstDay : kTextByDay;
    BubbleMessage::Show(QUtil::GetString(text));
}

void ELO_StepUpPurchaseContent::OnInfoClick() {
    // The view is the tooltip's parent and SkinInfo its target. If skinId has no skin row, nothing
    // appears.
    LiveReward::ShowToolTip(ELO_StepUpPurchaseView::Instance()->object(), SkinInfo, ItemType::WEAPON_SKIN,
                            skinId);
}

void ELO_StepUpPurchaseContent::OnBtnVideoClick() {
    ELO_GeneralSkinInfo::ShowVideo(skinId);
}

DESCRIBE(ELO_StepUpPurchaseContent, Component) {
    FIELDS(Selected, Collected, BG, titleText, TimeAvailable, Collects, CollectsHolder, GoldVal, IAPVal,
           Locks, MessageGO, EffectBG, SkinContain, SkinInfo, SkinIcon, SkinName, BtnVideo, ResourceHolder,
           resourceContains);
    OPERATIONS(OnFreeCollectClick, OnWatchAdsCollectClick, OnGoldCollectClick, OnIAPCollectClick, OnClickMe,
               OnInfoClick, OnBtnVideoClick);
}

}  // namespace QProject
