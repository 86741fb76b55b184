#pragma once

#include "ui/navigation/View.h"

namespace engine {
class Label;
}

namespace QProject {

/// Advertises the growth fund and leads to it in the shop. It gives way to tutorials, and ends with the
/// offer.
class PopupGrowthFund : public View {
public:
    // Set in the template.
    Handle<Label> txt_Desc, txt_FirstRewardAmount, txt_TotalRewardAmount, txt_GoNow;
    Handle<SceneObject> obj_ExpireTime;
    Handle<Label> txt_Time;

    void OnClickClosePopUp();
    void OnClickGoNow();

    void frame() override;

protected:
    void OnShowComplete() override;

private:
    bool isOpen = false;  ///< it closes once, whatever else happens in that frame
};

}  // namespace QProject
