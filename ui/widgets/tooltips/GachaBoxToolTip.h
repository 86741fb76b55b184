#pragma once

#include <optional>

#include "ui/widgets/tooltips/ToolTipFormat.h"

namespace engine {
class Label;
}

namespace QProject {

class ItemCardInfo;
struct BoxItemData;

/// Shows which cards are certain in a box.
class GachaBoxToolTip : public ToolTipFormat {
public:
    Handle<engine::Label> txt_BoxName;
    Handle<engine::Image> img_boxIcon;
    Handle<ItemCardInfo> cardInfoTemplate;
    Handle<SceneObject> groupCardContain_Trans;  ///< holds the rows
    Handle<engine::Label> txt_TotalCardAmount;

    /// By the tables of the event, of the main missions, or of where the player is.
    void Refresh(int boxId, std::optional<bool> inEvent);
    void ShowBox(const BoxItemData& box, int totalCards);

private:
    List<Handle<ItemCardInfo>> lst_ItemCardInfo;
};

}  // namespace QProject
