#pragma once

#include "core/Game.h"
#include "engine/object/Component.h"
#include "engine/ui/Label.h"
#include "meta/boxes/PopUpBoxGacha_InfoItem.h"

namespace QProject {

/// After an opening that has raised the box level: what the shop's boxes held before, and what they hold now.
class BoxLevelUpInfo : public Component {
public:
    // Set in the template.
    Handle<SceneObject> content;
    Handle<SceneObject> btn_CloseOuter;  ///< all around it; comes late, for the player is still tapping
    Handle<Label> txt_PrevLevel_Value, txt_CurretLevel_Value;
    List<Handle<PopUpBoxGacha_InfoItem>> rows;  ///< one for each kind

    void ShowLevelUp(bool isShow);
    void RefreshInfoBox();
    void OnClickClosePopUp();

    void enabled() override;
    void frame() override;

private:
    static constexpr float kZoomSeconds = 0.25f;
    float timeActivate_Btn_CloseOuter = 0;  ///< seconds still to wait
};

}  // namespace QProject
