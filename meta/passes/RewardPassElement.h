#pragma once

#include <string_view>

#include "config/passes/RaidPassReward.h"
#include "core/Game.h"
#include "engine/object/Component.h"

namespace engine {
class Button;
class Label;
}  // namespace engine

namespace QProject {

class ItemDisplay;
class NotificationDot;
class SkinPreviewButton;
enum class PriceType : std::int32_t;

/// What the player can do with a reward.
enum class RewardStatus : std::int32_t { Available, Claimed, Locked };

/// The cell of a pass's reward: what it is, its lock or tick, and the button that claims it.
class RewardPassElement : public Component {
public:
    // Set in the template.
    Handle<ItemDisplay> itemDisplay;
    Handle<Label> TxtDesc;                 ///< in place of it, for what has no picture
    Handle<SkinPreviewButton> btnPreview;  ///< plays a skin's film
    Handle<SceneObject> GroupLock, GroupClaimed;
    Handle<Button> BtnClaim;
    Handle<NotificationDot> noti;  ///< on that button

    /// Several things are shown as a box. A reward of the kind "Description" is told by the texts whose
    /// numbers its item names. In the first and the last column the tooltip opens to the side.
    void SetRewardItems(const List<RaidPassReward>& items, bool isfirstorlast);
    void SetStatus(RewardStatus status);
    bool CanClaim() const;  ///< the button is there

    /// Picture of a boost or consumable by the kind of the reward; empty for other kinds.
    static std::string_view GetItemSpriteName(std::string_view item);
    /// The same for what is paid with, and for the points of events.
    static std::string_view GetItemSpriteName(PriceType item);

    void started() override;

private:
    bool hasReward = false;  ///< and it isn't only told of
};

}  // namespace QProject
