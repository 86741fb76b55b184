#pragma once

#include "core/Game.h"
#include "engine/ui/Label.h"
#include "meta/boxes/PopUpBoxGacha_InfoItem.h"
#include "ui/navigation/View.h"

namespace QProject {

/// What the shop's boxes hold now, and what they will hold at the next level.
class PopUpBoxGacha_InfoNextLevel : public View {
public:
    // Set in the template.
    List<Handle<PopUpBoxGacha_InfoItem>> items;  ///< one for each kind
    Handle<Label> txtLevel, txtNextLevel;

    void Show() override;
    void OnClickClose();
};

}  // namespace QProject
