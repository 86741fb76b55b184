#pragma once

#include "core/Game.h"
#include "engine/object/Component.h"

namespace engine {
class Label;
}

namespace QProject {

enum class BoostType : std::int32_t;
enum class ConsumableType : std::int32_t;
struct ConfigShopBankBattleItemRecord;

/// Says what a boost or a consumable does. Each has a panel of its own, of which one is shown.
class BoostInfoToolTip : public Component {
public:
    Handle<SceneObject> _goBoostToxic, _goBoostExplosive, _goBoostPenetrating, _goBoostX2CashInfo,
        _goBoostX2PointInfo;
    Handle<SceneObject> _goConsumableGrenade, _goConsumableCryoBomb, _goConsumablePainkiller;
    Handle<engine::Label> _txtX2CashDes, _txtX2PointDes;

    void ShowBoostInfo(BoostType boostType);
    void ShowConsumableInfo(ConsumableType consumableType);

    /// Writes what the depot says of an item on the labels "Title" and "Text", where the panel has them.
    static void Tell(const SceneObject& panel, const Shared<ConfigShopBankBattleItemRecord>& item);

private:
    void ShowItem(const Handle<SceneObject>& panel, const Shared<ConfigShopBankBattleItemRecord>& item);
    void ShowOnly(Handle<SceneObject> panel);
};

}  // namespace QProject
