#pragma once

#include "meta/older/equipment/ExchangePopup.h"
#include "ui/navigation/state/PopupExchangeTechData.h"
#include "ui/navigation/state/PopupTechInfoData.h"

namespace QProject {

class TechItemDisplayUGUI;
class TechPropertyCtrl;

/// What a tech does at each of its levels.
class PopupTechInfo : public View {
public:
    // Set in the template.
    Handle<Label> _lbTechName;
    Handle<TechItemDisplayUGUI> _techItem;
    List<Handle<TechPropertyCtrl>> _properties;  ///< copied from the first

    void PreRender() override;
    void Close();

private:
    void Refresh(const PopupTechInfoData& data);
};

/// Gives techs for tokens.
class PopupExchangeTech : public ExchangePopup {
public:
    Handle<TechItemDisplayUGUI> _techItem;

protected:
    void UpdateIcon() override;
    void TakeData() override;
    bool Pay(int tokens) override;
    void Give() override;
    std::string FailureText() const override { return "Not enought items"; }

private:
    PopupExchangeTechData _data;
};

}  // namespace QProject
