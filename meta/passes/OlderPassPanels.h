#pragma once

#include "core/Game.h"
#include "engine/object/Component.h"
#include "engine/ui/Box.h"
#include "engine/ui/Control.h"
#include "engine/ui/Label.h"
#include "engine/ui/ScrollView.h"

namespace QProject {

/// Holds the rewards of a pass that were collected at one go.
class BattlePassCollectAllCtrl : public Component {
public:
    Handle<SceneObject> containter;  ///< of the cells
    Handle<SceneObject> rewardTemplate;
    Handle<ScrollView> scrollRect;

    void Hide();  ///< the cells go with it
};

/// Marks the list in which a pass's rewards are redeemed.
class BattelPassRedeemScrollCtrl : public Component {};

/// The developers' menu of the passes. Its buttons have no effect.
class BattlePassCheatMenuCtrl : public Component {
public:
    Handle<Box> rectTransform;
    Handle<Label> lbcureventcode, lbogrinaleventcode, listbpbought;
    Handle<Button> nextevent, openBtn;
    bool isshow = false, haveforcenextevent = false;
};

}  // namespace QProject
