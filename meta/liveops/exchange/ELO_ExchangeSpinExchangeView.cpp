/*
 * Runs a shop that sells offers for crystals. Show gives each cell the offer whose id equals the
 * cell's index, along with callbacks that lead back here with an id. One callback fills the info
 * panel; the other checks stock and crystals and opens the exchange panel, which calls Refresh
 * after an attempt. The crystal counter is lent to the top bar and fetched back by both ways of
 * hiding.
 */
#include "meta/liveops/exchange/ELO_ExchangeSpinExchangeView.h"

#include "core/definitions/EffectID.h"
#include "core/sound/SoundManager.h"
#include "core/util/QUtil.h"
#include "engine/object/Describe.h"
#include "engine/object/SceneObject.h"
#include "engine/ui/Box.h"
#include "meta/liveops/LiveOpsConfig.h"
#include "meta/liveops/LiveOpsData.h"
#include "meta/liveops/exchange/ELOExchangeSpinController.h"
#include "meta/liveops/exchange/ELO_ExchangeSpinExchangeItem.h"
#include "meta/liveops/exchange/ELO_ExchangeSpinExchangePanel.h"
#include "meta/liveops/exchange/ExchangeReward.h"
#include "meta/liveops/panels/RewardInfoPanels.h"
#include "ui/dialogs/QMessageBox.h"
#include "ui/widgets/topbar/TopPersistentHUD.h"

namespace QProject {

namespace {

using Spins = ELOExchangeSpinController;

Spins::Offer OfferOf(int id) {
    return Spins::Config()->ConfigELOExchangeSpinExchangeRewards->GetConfigById(id);
}

void Tell(int title, int caption) {
    QMessageBox::Show(QMessageType::OKBtnOnly, QUtil::GetString(title), QUtil::GetString(caption),
                      QMessageBox::Hide);
}

}  // namespace

void ELO_ExchangeSpinExchangeView::Show() {
    View::Show();
    // Refresh and OfferOf dereference the event's data and config, so without them Show stops
    // here, before the counter is moved.
    if (!Spins::Data() || !Spins::Config()) return;
    for (int i = 0; i < _items.size(); ++i) {
        const Spins::Offer offer = OfferOf(i);
        _items[i]->object().setActive(bool(offer));
        if (offer)
            _items[i]->Init(
                offer, [this](int id) { OnContainClick(id); }, [this](int id) { OnClickExchange(id); });
    }
    // A panel left open from an earlier visit would still hold its old offer and count.
    _exchangePanel->Close();
    Refresh();
    OnContainClick(0);
    if (const auto bar = TopPersistentHUD::Instance())
        _crystalTopBar->setParent(bar->addtionContainer->object(), Keep::Local);
    _crystalTopBar->setLocalScale(Vector3::one());
    _crystalTopBar->setActive(true);
}

void ELO_ExchangeSpinExchangeView::Hide() {
    // Once it hangs under the top bar, the counter wouldn't vanish with this object, so it is
    // fetched first.
    TakeBackCounter();
    View::Hide();
}

void ELO_ExchangeSpinExchangeView::SetupHide() {
    TakeBackCounter();
    View::SetupHide();
}

void ELO_ExchangeSpinExchangeView::TakeBackCounter() {
    if (!_crystalTopBar) return;
    _crystalTopBar->setParent(object(), Keep::Local);
    _crystalTopBar->setActive(false);
}

void ELO_ExchangeSpinExchangeView::Refresh() {
    _currentCrystal->setText(QUtil::GetStringFormatNum(Spins::Data()->Crystal));
    for (const auto& item : _items) {
        // A cell is hidden when its id has no offer, so there is nothing to redraw.
        if (item->object().isActiveSelf()) item->Refresh();
    }
}

void ELO_ExchangeSpinExchangeView::OnContainClick(int id) {
    const Spins::Offer offer = OfferOf(id);
    const ExchangeReward reward(*offer);
    const bool isMoney = reward.Type == ItemType::GOLD || reward.Type == ItemType::CASH;
    _info->Show(reward.Type, isMoney ? reward.SpriteName : reward.RewardID, reward.Amount());
}

void ELO_ExchangeSpinExchangeView::OnClickExchange(int id) {
    constexpr int kTextTitle = 102645, kTextTooFew = 102646;
    const Spins::Offer offer = OfferOf(id);
    if (Spins::IsSoldOut(offer)) return;
    // An exact match is enough: at a cost of 50, 50 crystals open the panel and 49 bring the
    // message. This covers a single exchange; the panel limits larger counts.
    if (Spins::Data()->Crystal < offer->CrystalCost) return Tell(kTextTitle, kTextTooFew);
    _exchangePanel->Show(offer, [this] { Refresh(); });
}

void ELO_ExchangeSpinExchangeView::OnClickAddCrystal() {
    constexpr int kTextNotice = 5178, kTextWhere = 102662;
    SoundManager::PlayAudio2D(EffectID::ClickNormal);
    Tell(kTextNotice, kTextWhere);
}

DESCRIBE(ELO_ExchangeSpinExchangeView, View) {
    FIELDS(_items, _info, _exchangePanel, _crystalTopBar, _currentCrystal);
    OPERATIONS(OnClickAddCrystal);
}

}  // namespace QProject
