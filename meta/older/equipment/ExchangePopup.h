#pragma once

#include "core/Game.h"
#include "ui/navigation/View.h"

namespace engine {
class Button;
class Label;
}  // namespace engine

namespace QProject {

/// Base of the popups that give so many of one thing for tokens. The amount goes round between 1 and the
/// most.
class ExchangePopup : public View {
public:
    // Set in the template.
    Handle<Label> _lbAmount, _lbPrice;

    int _amount = 0;
    int _price = 0;  ///< of one
    int _max = 0;

    void PreRender() override;
    void UpdateAmount();

    // The buttons.
    void Next1() { SetAmount(_amount + 1 > _max ? 1 : _amount + 1); }
    void Next10();
    void Pre1() { SetAmount(_amount - 1 < 1 ? _max : _amount - 1); }
    void Pre10();
    void Exchange();
    void Close();

protected:
    static constexpr int kMost = 99;  ///< at once

    virtual void UpdateIcon() {}
    virtual void TakeData() {}  ///< the thing, its price and the amount at first
    virtual bool Pay(int /*tokens*/) { return false; }
    virtual void Give() {}
    virtual std::string FailureText() const { return {}; }

private:
    void SetAmount(int amount);
};

}  // namespace QProject
