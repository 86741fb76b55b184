#pragma once

#include "core/Game.h"
#include "engine/object/Component.h"

namespace engine {
class Label;
}

namespace QProject {

class QImage;

/// Tells about the glove of the event.
class GuiHandSkinInfo : public Component {
public:
    // Set in the template.
    Handle<SceneObject> _BaseDialog;
    Handle<Label> txtBtnOK, txtTitle, txtDes1, txtDes2, txtGunInfo;
    Handle<QImage> iconHand;

    void Show(bool isHandSkin);  ///< the player wears it
    void UpdateText(bool isHandSkin);
    void Hide();
    void OnBtnOk() { Hide(); }

private:
    bool isLoadDataUI = false;  ///< the picture was asked for
};

}  // namespace QProject
