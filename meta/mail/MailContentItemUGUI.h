#pragma once

#include "core/Game.h"
#include "engine/object/Component.h"

namespace engine {
class Button;
class Label;
}  // namespace engine

namespace QProject {

class MailBoxItemReward;
struct MailBoxData;

/// The open mail. Rewards of a mail with a link can be taken once that was opened.
class MailContentItemUGUI : public Component {
public:
    // Set in the template.
    Handle<Label> lbdate, lbtittle, lbcontent;
    Handle<SceneObject> reward_item_template, reward_big_template;
    Handle<Button> btnCopy, btnclaim, btnOpenLink;
    Handle<SceneObject> groupRewards;
    Handle<SceneObject> goNotice;      ///< asks to open the link first
    Handle<SceneObject> rewardNotice;  ///< the red dot

    void Show(Shared<MailBoxData> mail);  ///< from the next frame on
    void Hide() { object().setActive(false); }
    void Refresh();
    void UpdateRewards();
    void OnClaimRewards();
    void OpenLink();
    void CopyMailContent();
    void TongleOpenLinkAndClaim(bool showsLink);  ///< one of the two buttons
    // A cell that is not in use.
    Handle<MailBoxItemReward> GetNormalRewardItem() {
        return FreeCell(list_reward_normal_items, reward_item_template);
    }
    Handle<MailBoxItemReward> GetSkinRewardItem() {
        return FreeCell(list_reward_skin_items, reward_big_template);
    }

    void started() override;

private:
    using Cells = List<Handle<MailBoxItemReward>>;
    Handle<MailBoxItemReward> FreeCell(Cells& cells, Handle<SceneObject> pattern);

    Cells list_reward_normal_items, list_reward_skin_items;
    Shared<MailBoxData> _mail;
};

}  // namespace QProject
