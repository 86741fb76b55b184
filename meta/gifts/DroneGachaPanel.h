#pragma once

#include "config/raidboss/ConfigRaidboss.h"
#include "core/Game.h"
#include "engine/base/OrderedMap.h"
#include "engine/object/Component.h"

namespace QProject {

/// The older panel with the boxes of the raid boss. None of them is for sale any more.
class DroneGachaPanel : public Component {
public:
    static constexpr int lowest = int(RaidBossGachaBox::Normal);

    OrderedMap<RaidBossGachaBox, int> raidbossBox;  ///< how many of each kind
    Handle<SceneObject> cancelBtn, centerPanel;

    void Init();
    void Show();
    void BtnCancel();

    void BuyNormalBox() { BuyBox(RaidBossGachaBox::Normal); }
    void BuyHighBox() { BuyBox(RaidBossGachaBox::High); }
    void BuyVipBox() { BuyBox(RaidBossGachaBox::Vip); }
    void BuyBox(RaidBossGachaBox kind);  ///< only lists the kind
    void OpenBox(RaidBossGachaBox kind);

private:
    void OpenNext(RaidBossGachaBox kind, int quantity);
};

}  // namespace QProject
