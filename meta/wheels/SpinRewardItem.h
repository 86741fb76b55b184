#pragma once

#include <functional>

#include "config/rewards/ConfigMysteryReward.h"
#include "core/Game.h"
#include "core/assets/ObjectToPool.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"

namespace QProject {

/// What a reward of the mystery spin is.
enum class MysteryRewardType : std::int32_t {
    GameMoney,
    PayMoney,
    Grenade,
    Aidkit,
    Damage,
    Critical,
    FireRate,
    NoReloadLimited,
    InfityBulletLimited,
    EventToken,
    GunSkin,
    Gloves,
    CrossbowPiece,
    CrossbowArrow,
    CrossbowTicketf1,
    CrossbowTicketf2,
    CrossbowTicketf3,
    CrossbowTicketf4,
    Crossbow,
    RedDiamond,
    BattlePass,
    GunToken,
    None = 255
};

/// A reward with its place on the wheel.
struct SpinRewardItemData {
    Shared<ConfigMysteryRewardRecord> Record;
    float ScaleRatio = 1;
    Vector3 ShowPosition = {};
    Handle<SceneObject> Parent = {};
};

/// One reward on the wheel of the mystery spin.
class SpinRewardItem : public ObjectToPool {
public:
    using Callback = std::function<void(const Shared<ConfigMysteryRewardRecord>&)>;

    // Set in the template.
    Handle<Label> NameLbl;
    Handle<SceneObject> receivedObj;
    Handle<Image> iconSprt;

    Shared<ConfigMysteryRewardRecord> Record;

    void SetData(const SpinRewardItemData& data, Callback selected);
    virtual void UpdateUI();
    void SetReceived(bool isReceived);
    void Select();  ///< its button

private:
    bool SkinExists() const;
    void ShowSkin();

    Callback callback;
    float scaleRatio = 1;  ///< keeps the icon's proportions under a parent that is stretched
};

}  // namespace QProject
