#pragma once

#include "meta/older/equipment/ExchangePopup.h"
#include "ui/navigation/state/PopupExchangeModuleData.h"
#include "ui/navigation/state/PopupNotEnoughModuleData.h"

namespace engine {
class Image;
}

namespace QProject {

class ModuleInventoryItem;
struct ModuleConvertPriceRecord;

/// The modules that the player has.
class ModuleInventoryView : public View {
public:
    List<Handle<ModuleInventoryItem>> items;  ///< copied from the first

    void PreRender() override;
    void ShowModules(const List<Shared<ModuleConvertPriceRecord>>& modules,
                     const std::function<int(int gun)>& amountOf);
};

/// Gives modules for tokens.
class PopupExchangeModule : public ExchangePopup {
public:
    Handle<Image> _picGun;

protected:
    void UpdateIcon() override;
    void TakeData() override;
    bool Pay(int tokens) override;
    void Give() override;
    std::string FailureText() const override;

private:
    PopupExchangeModuleData _data;
};

/// Gives tokens for modules.
class PopupConvertModule : public View {
public:
    // Set in the template.
    Handle<Image> _picGun;
    Handle<Label> _lbAmountToken, _lbAmountConvert;

    int _amount = 0;
    int _price = 0;   ///< tokens for one
    int _onwned = 0;  ///< modules that the player has

    void PreRender() override;
    void UpdateAmount();

    // The buttons.
    void Next1();
    void Next10() { SetAmount(_onwned); }
    void Pre1();
    void Pre10() { SetAmount(1); }
    void Convert();
    void Close();

private:
    void SetAmount(int amount);

    int itemId = 0;  ///< the gun
};

/// An upgrade needs more modules than the player has: tells where they come from.
class PopupNotEnoughModule : public View {
public:
    // Set in the template.
    Handle<SceneObject> _btnEndless;
    Handle<Label> _lbMessage;

    void GoToMission();
    void GoToEndless();
    void GoToModuleBoxs();
    void GoToModuleShop();
    void Close();

    void PreRender() override;
    void started() override;

private:
    PopupNotEnoughModuleData _data;
};

}  // namespace QProject
