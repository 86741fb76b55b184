#pragma once

#include "core/Game.h"
#include "engine/ui/Label.h"
#include "ui/navigation/View.h"

namespace QProject {

class ELO_ExchangeSpinExchangeItem;
class ELO_ExchangeSpinExchangePanel;
class RewardInfoPanels;

/// The shop of the exchange spin, which takes crystals. Beside its offers stands what the chosen one holds.
class ELO_ExchangeSpinExchangeView : public View {
public:
    // Set in the template.
    List<Handle<ELO_ExchangeSpinExchangeItem>> _items;  ///< each shows the offer with its number
    Handle<RewardInfoPanels> _info;
    Handle<ELO_ExchangeSpinExchangePanel> _exchangePanel;
    Handle<SceneObject> _crystalTopBar;  ///< waits in the top bar while the shop is open
    Handle<Label> _currentCrystal;

    void Refresh();
    void OnContainClick(int id);
    void OnClickExchange(int id);

    void OnClickAddCrystal();  ///< the counter's button

    void Show() override;
    void Hide() override;
    void SetupHide() override;

private:
    void TakeBackCounter();
};

}  // namespace QProject
