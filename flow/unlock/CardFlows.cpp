/*
 * Shows the cards' icon when its time has come, and plays two lessons: one on cards, one on the
 * first box of cards. The second is a chain that introduces the icon on the map, waits until the
 * shop is filled, points at the first box and goes on with the steps handed to it. Those steps
 * travel along, so a player who leaves the shop early gets the same rest of the lesson on the next
 * visit.
 */
#include "flow/unlock/CardFlows.h"

#include "config/ConfigManager.h"
#include "config/boxes/ConfigBoxDetail.h"
#include "config/cards/ConfigCard.h"
#include "core/system/QSystem.h"
#include "core/util/QUtil.h"
#include "data/Player.h"
#include "data/UserData.h"
#include "engine/base/Log.h"
#include "engine/object/Describe.h"
#include "engine/object/SceneObject.h"
#include "engine/time/Clock.h"
#include "engine/ui/Control.h"
#include "engine/ui/ScrollView.h"
#include "flow/map/ControlMapHelper.h"
#include "flow/raid/RaidBoss_QV2_View.h"
#include "meta/boxes/PopUpBoxGacha.h"
#include "meta/cards/CardSystemController.h"
#include "meta/gifts/BoxGachaManager.h"
#include "meta/shop/ShopBankView.h"
#include "meta/shop/cells/ShopBankItem.h"
#include "meta/shorttime/EventShortTimeController.h"
#include "tutorial/QV2TutorialNode.h"
#include "tutorial/QuickTutorial.h"
#include "ui/dialogs/BlockRayCast.h"
#include "ui/dialogs/GuiManager.h"
#include "ui/widgets/topbar/TopPersistentHUD.h"

namespace QProject {

// --- The cards' icon --------------------------------------------------------------------------------------

void CardSystemFlow::UpdateActive() {
    // The opening mission is looked up once, when the watch starts, and kept for the later checks.
    Watch(
        [this, opensAt = ControlMapHelper::GetMissionUnlockByFunctionName("CardSystem")] { Check(opensAt); });
}

void CardSystemFlow::Check(int opensAt) {
    // Here the icon is shown whatever the progress, and the lesson isn't tried.
    if (EventShortTimeController::IsInSpecialSpace()) return object().setActive(true);
    object().setActive(User().battleCompleted.Max() >= opensAt && !RaidBoss_QV2_View::FirstShow);
    if (!object().isActiveSelf() || !FirstShow) return;
    const auto first = Tables().configBoxGachaGuarantee()->GetRecordByCardCount(1);
    if (!first) return log::error("Cannot read the table ConfigBoxGachaGuarantee");
    if (CheckOwnedCard(first->commonCardId) && CardSystemController::Unlocked() &&
        GuiManager::CheckOnWorldMap())
        RunTutorial();
}

/// It can be upgraded for the first time, or has been.
bool CardSystemFlow::CheckOwnedCard(int cardID) {
    const Shared<ConfigCard> cards = Tables().ConfigCard();
    const Shared<ConfigCardRecord> card = cards ? cards->GetConfigById(cardID) : nullptr;
    const CardInfo* owned = CardSystemController::DicActiveCard().find(cardID);
    // If GetCardUpgrade(1) is 10, a card at level 1 passes with 10 copies and fails with 9; at
    // level 2 it passes with none, as an upgrade may have used them up.
    return card && owned && (owned->Quantity >= card->GetCardUpgrade(1) || owned->Level > 1);
}

void CardSystemFlow::RunTutorial() {
    constexpr int kTextCards = 102681;
    Steps chain = Introduce(kTextCards, MapPointNode(), "CARD_UNLOCK");
    chain.wait(seconds(0.1f)).call([] { BlockRayCast::Block(1); });
    QuickTutorial::Push(chain, TutorialPriority::CardSystemUnlock, FirstShow);
}

// --- The first box ----------------------------------------------------------------------------------------

namespace {

/// The shop is open and filled.
bool HasBoxes() {
    const Handle<ShopBankView> shop = ShopBankView::Instance();
    if (!shop || !shop->IsInit()) return false;
    const ShopBankView::Cells& boxes = shop->Lst_ShopBankItemBox();
    return !boxes.empty() && boxes.first()->object().isActive();
}

// Needs HasBoxes to hold, since the shop and its first cell are used unchecked.
Handle<QV2TutorialNode> FirstBox() {
    return QV2TutorialNode::On(
        ShopBankView::Instance()->Lst_ShopBankItemBox().first()->FreeButton()->object());
}

void LetShopScroll(bool isAllowed) {
    if (const Handle<ShopBankView> shop = ShopBankView::Instance())
        shop->Rect_ScrollView()->setEnabled(isAllowed);
}

/// Other lessons and popups don't wait for that visit.
void ShowFirstBoxOnNextVisit(const Steps& next) {
    const auto begin = [next] {
        QuickTutorial::Push(GachaCardBoxFlow::ShowFirstBox(next), TutorialPriority::GachaCardBox);
    };
    // Bound to the game's system and not to the shop, which may be closed while this waits.
    Steps().wait(until(HasBoxes)).call(begin).play().boundTo(QSystem::instance());
}

// Takes `next` by value: the coroutine goes on after the caller has returned, and a reference
// could be left dangling.
Task<> PointAtFirstBox(Steps next) {
    constexpr float kLongestOpening = 3;  // seconds: nobody is held who went elsewhere
    BlockRayCast::Block(0.25f);
    const float latest = clock().realTime() + kLongestOpening;
    // Ends with a filled shop or after three seconds. If the boxes still aren't there, the check
    // further down leaves the lesson for the next visit.
    co_await until([latest] { return HasBoxes() || clock().realTime() > latest; });
    Steps pointing;
    pointing.wait(seconds(0.2f));
    pointing.call([] { ShopBankView::Instance()->JumpToCategory(ShopBankCategoryType::BOX, 0.1f); });
    pointing.call([] { LetShopScroll(false); }).add(QuickTutorial::ShowNode(FirstBox, false));
    pointing.endWhen([] { return !HasBoxes(); });
    co_await pointing.play();
    // Runs after an early end too; otherwise a shop left in the middle of the lesson could stay
    // unscrollable.
    LetShopScroll(true);
    if (!HasBoxes()) co_return ShowFirstBoxOnNextVisit(next);
    co_await next.play();
}

}  // namespace

Steps GachaCardBoxFlow::ShowFirstBox(const Steps& next) {
    return Steps().run([next] { return PointAtFirstBox(next); });
}

void GachaCardBoxFlow::RunTutorial() {
    constexpr int kTextBoxes = 102680;
    constexpr const char* kLocation = "GACHA CARD BOX";
    // Raises 0 to 1 and leaves a larger count alone, so the lesson has a box to open.
    if (BoxGachaManager::CurrentFreeBox() < 1) BoxGachaManager::SetCurrentFreeBox(1);
    Steps chain = Introduce(kTextBoxes, MapPointNode(), kLocation);
    // Put together before the popup exists, which is why the steps ask for its instance inside
    // functions.
    Steps opening = QuickTutorial::TrackData(3, kLocation);
    opening.wait(until([] { return bool(PopUpBoxGacha::Instance()); }));
    opening.add(QuickTutorial::ShowNode(
        [] { return QV2TutorialNode::On(PopUpBoxGacha::Instance()->btnOpen->object()); }, false));
    opening.add(QuickTutorial::TrackData(4, kLocation)).call([] {
        TopPersistentHUD::Instance()->TriggerTutorialBackWM();
    });
    QuickTutorial::Push(chain.add(ShowFirstBox(opening)), TutorialPriority::GachaCardBox, FirstShow);
}

DESCRIBE(CardSystemFlow, IconFlow) {
    OPERATIONS(RunTutorial);
}
DESCRIBE(GachaCardBoxFlow, IconFlow) {
    OPERATIONS(RunTutorial);
}
DESCRIBE(BankFlow, IconFlow) {}

}  // namespace QProject
