#pragma once

#include "meta/older/offers/dialogs/PackDialog.h"
#include "ui/framework/Parameters.h"

namespace QProject {

/// A dialog that ends when it closes: whoever shows it again gets a new one.
class PassingDialog : public PackDialog {
public:
    Handle<SceneObject> backHWMine;  ///< answers the back key; may be missing

    void ShowMe(const Wrenkit::UI::Parameters& parameters = {});
    void HideMe();
    void BtnLater() { HideMe(); }
    bool IsClosing() const { return isClosing; }

protected:
    virtual void Opening() {}
    virtual void Leaving() {}
    /// Its titles stand: everything comes in, and the cards follow.
    void Begin();

private:
    void HideDone();

    bool isStarted = false, isClosing = false;
};

}  // namespace QProject
