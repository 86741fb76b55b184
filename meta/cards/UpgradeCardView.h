#pragma once

#include "ui/navigation/View.h"

namespace engine {
class Button;
}

namespace QProject {

class Upgrade1CardPanel;
class UpgradeAllCardPanel;
struct ConfigCardRecord;

/// Raises one card or many, and can't be left before it has shown that.
class UpgradeCardView : public View {
public:
    static Handle<UpgradeCardView> Instance();  ///< none unless it is open

    // Set in the template.
    Handle<Upgrade1CardPanel> upgrade1Card;
    Handle<UpgradeAllCardPanel> upgradeAllCards;
    Handle<Button> btnExit;

    std::function<void()> OnNext;  ///< when the player goes on

    void SetUpgrade(const Shared<ConfigCardRecord>& card);
    void SetUpgrade(const List<Shared<ConfigCardRecord>>& cards);
    bool blockClose() const { return isCloseBlocked; }
    void SetBlockClose(bool isBlocked);
    void OnCloseClick();

    void enabled() override;
    void disabled() override;

private:
    bool isCloseBlocked = false;
};

}  // namespace QProject
