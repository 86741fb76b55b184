#pragma once

#include "core/Game.h"
#include "engine/object/Component.h"

namespace QProject {

class ELO_GeneralBoxInfo;
class ELO_GeneralCardInfo;
class ELO_GeneralResourceInfo;
class ELO_GeneralSkinInfo;
class ELO_GeneralTicketInfo;
enum class ItemType : std::int32_t;

/// The place beside a board of rewards where the chosen one is explained, by the panel that fits its kind.
/// It lies ready in "Prefab/UI/LiveOps/RewardInfoPanels".
class RewardInfoPanels : public Component {
public:
    // Set in the template.
    Handle<QProject::ELO_GeneralSkinInfo> ELO_SkinInfo;
    Handle<QProject::ELO_GeneralBoxInfo> ELO_BoxInfo;
    Handle<QProject::ELO_GeneralResourceInfo> ELO_ResourceInfo;
    Handle<QProject::ELO_GeneralCardInfo> ELO_CardInfo;
    Handle<QProject::ELO_GeneralTicketInfo> ELO_TicketInfo;

    /// `val` as in LiveReward. Types without a panel show none.
    void Show(ItemType type, const std::string& val, int amount);
    void Hide();
};

}  // namespace QProject
