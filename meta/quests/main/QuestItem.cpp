/*
 * Draws a main quest's cell for QuestView and supplies the motions that the completion in
 * MainQuestCell asks for. RefreshInfo fills the cell and calls CheckMyQuest2 when the bar has run;
 * if the quest is complete, that comes back to FlySkull, whose sequence ends in MoveOut. The
 * flight takes the skull to another parent and fades the rewards out, so a refresh puts them back
 * through BringBack.
 */
#include "meta/quests/main/QuestItem.h"

#include "core/GameDirector.h"
#include "core/definitions/PriceType.h"
#include "core/util/QUtil.h"
#include "engine/base/Format.h"
#include "engine/object/Describe.h"
#include "engine/tween/Sequence.h"
#include "engine/tween/Tween.h"
#include "engine/ui/UiTweens.h"
#include "meta/quests/QuestTexts.h"
#include "meta/quests/main/QuestView.h"
#include "tutorial/QTutorialManager.h"
#include "ui/dialogs/QMessageBox.h"
#include "ui/navigation/GUIManager.h"
#include "ui/screens/MessageBoxPopupOpenEvent.h"

namespace QProject {

namespace {

constexpr float kQuestFade = 0.3f;  ///< seconds

}  // namespace

void QuestItem::ItemQShow(int questId, Handle<QuestView> host) {
    parent = host;
    // A running completion loads the next quest itself, and a refresh from outside would exchange
    // questRecord in the middle of it.
    if (!RunningEffect()) RefreshInfo(questId);
}

void QuestItem::RefreshInfo(int questId) {
    constexpr float kBarSeconds = 0.5f;
    iconCheck->setActive(false);
    finishGO->setActive(true);
    if (!TakeQuest(questId)) return;
    // The check comes one second after the refresh: half a second of delay and half a second of
    // filling. After a slide in, CheckAgainLater brings a second check; the later of the two finds
    // runningEffect set while a completion lasts.
    tweenBar(progressBar, questData->GetDivCounter(), kBarSeconds).delay(kBarSeconds).onComplete([this] {
        CheckMyQuest2();
    });
    txtDesc->setText(QuestTexts::Of(*questRecord, *questData) + QuestTexts::Progress(*questData));
    txtTogo->setText("");
    ShowValues();
    BringBack();
    const bool hasBoost = questRecord->idBoost != 0;
    // Hidden by a scale of zero, so the object stays active and the later moves and fades treat it
    // like goCash.
    goBoost->object().setLocalScale(hasBoost ? Vector3::one() : Vector3());
    if (hasBoost) GUIManager::GetCDNImage(spBoost, "AllUI1", questRecord->iconBoost, false);
    tipGO->setActive(parent && parent->InitInfoTip(*questRecord));
}

/// What has left with the last reward returns to its place.
void QuestItem::BringBack() {
    // Places are noted on the first refresh, before a flight can have changed them: CheckMyQuest2
    // needs the records that RefreshInfo loads.
    if (!cacheParent) {
        cacheParent = skullSource->parent();
        cacheBoostPos = goBoost->object().localPosition();
        cacheCashPos = goCash->object().localPosition();
        cacheSkullPos = skullSource->localPosition();
    }
    goBoost->object().setLocalPosition(cacheBoostPos);
    goCash->object().setLocalPosition(cacheCashPos);
    // The parent comes first, because the noted place is local to it.
    skullSource->setParent(cacheParent);
    skullSource->setLocalPlace(cacheSkullPos, {}, Vector3::one());
    skullSource->setActive(true);
    for (const Handle<CanvasGroup>& group : {goBoost, goCash})
        tweenAlpha(group, 1, kQuestFade).delay(kQuestFade);
    for (const Handle<Graphic>& part :
         List<Handle<Graphic>>{lbNumSkull, lblReward, skullSource->component<Image>()})
        tweenAlpha(part, 1, kQuestFade).delay(kQuestFade);
}

void QuestItem::FlySkull() {
    constexpr float kLeg = 1, kRise = 0.5f, kRisenY = 70, kLargest = 2, kAtTheEnd = 1.8f;
    // Raised after GrantReward; QuestView answers by writing the reward of its cells anew.
    OnUpdate.raise();
    skullSource->setParent(tmpParent);
    // Two legs of one second, each moving and scaling together: size 2 at the first target, 1.8 at
    // the second, then MoveOut after two seconds. The targets' positions are read now, so the
    // skull doesn't follow them if they move.
    Sequence(this)
        .append(tweenPosition(skullSource, skullTarget1->position(), kLeg))
        .join(tweenScale(skullSource, kLargest, kLeg))
        .append(tweenPosition(skullSource, skullTarget2->position(), kLeg))
        .join(tweenScale(skullSource, kAtTheEnd, kLeg))
        .call([this] { MoveOut(); });
    // They rise for 0.5 seconds and then fade for 0.3, so they are gone at 0.8, well before the
    // skull arrives. The texts begin to fade at once.
    for (const Handle<CanvasGroup>& reward : {goBoost, goCash}) {
        tweenLocalPosition(reward->object(), {kSame, kRisenY, kSame}, kRise);
        tweenAlpha(reward, 0, kQuestFade).delay(kRise);
    }
    for (const Handle<Graphic> text : {lbNumSkull, lblReward}) tweenAlpha(text, 0, kQuestFade);
}

void QuestItem::MoveOut() {
    // BringBack makes it visible again for the next quest.
    skullSource->setActive(false);
    MainQuestCell::MoveOut();
}

void QuestItem::CheckAgainLater() {
    constexpr float kSeconds = 1.5f;
    callAfter(this, kSeconds, [this] { CheckMyQuest2(); });
}

/// Its yes takes nothing and finishes nothing: skipping is no longer offered for real.
void QuestItem::OfferSkip() {
    MessagePopupData message;
    message.HideOnYesAction = message.HideOnNoAction = true;
    message.YesAction = message.NoAction = [] {};
    // A completed quest can still stand here while its bar fills or its skull flies; it then gets
    // a notice without a price.
    if (questData->IsCompleted()) {
        message.MsgType = QMessageType::Information;
        message.Title = "information";
        message.Caption = "This object was finished.";
    } else {
        message.OpenType = MessageBoxOpen::ShowPrice;
        message.MsgType = QMessageType::QuestionBuyWithPrice_Simple;
        message.Title = "Confirm";
        message.Caption = format("Do you want to finish the quest? \n {0}",
                                 QUtil::GetColorText(QuestTexts::Of(*questRecord, *questData), "yellow"));
        message.price = questData->questSkipGold;
        message.priceType = PriceType::PriceTypePay;
    }
    GameDirector::Events().HandleEvent(MessageBoxPopupOpenEvent(message));
}

void QuestItem::ShowTip() {
    // The host sets the callback, and calling an empty std::function would throw, so it is tested
    // first. HideTip doesn't ask about the tutorial, so an open tip can still be closed during it.
    if (!QTutorialManager::isTutorialPlay() && OnShowTip && questRecord) OnShowTip(*questRecord);
}

void QuestItem::HideTip() {
    if (OnHideTip) OnHideTip();
}

DESCRIBE(QuestItem, MainQuestCell) {
    FIELDS(txtTogo, lblReward, spBoost, goBoost, goCash, tipGO, tmpParent);
    OPERATIONS(ShowTip, HideTip);
}

}  // namespace QProject
