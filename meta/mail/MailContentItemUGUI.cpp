/*
 * Fills the panel of one open mail and handles its copy, claim and link buttons. Show keeps the
 * mail and fills the panel at once, but makes it visible a frame later. Refresh works out the
 * buttons, notices and reward cells from the mail's fields, so the claim and link handlers first
 * let the mail change and then call Refresh. Reward cells are pooled: a cell's own active flag
 * says whether it is in use, and OnClaimRewards reads the rewards back from the active cells.
 */
#include "meta/mail/MailContentItemUGUI.h"

#include <algorithm>

#include "core/CDebug.h"
#include "core/EventManager.h"
#include "core/GameDirector.h"
#include "core/Query.h"
#include "core/definitions/EffectID.h"
#include "core/sound/SoundManager.h"
#include "engine/base/Format.h"
#include "engine/base/Text.h"
#include "engine/device/Device.h"
#include "engine/object/Component.h"
#include "engine/object/Describe.h"
#include "engine/object/SceneObject.h"
#include "engine/object/World.h"
#include "engine/routine/Timers.h"
#include "engine/ui/Control.h"
#include "engine/ui/Label.h"
#include "engine/ui/ScrollView.h"
#include "meta/mail/MailBoxController.h"
#include "meta/mail/MailBoxData.h"
#include "meta/mail/MailBoxEvents.h"
#include "meta/mail/MailBoxItemReward.h"

namespace QProject {

void MailContentItemUGUI::started() {
    btnCopy->clicked.add(this, &MailContentItemUGUI::CopyMailContent);
    btnclaim->clicked.add(this, &MailContentItemUGUI::OnClaimRewards);
    btnOpenLink->clicked.add(this, &MailContentItemUGUI::OpenLink);
}

void MailContentItemUGUI::Show(Shared<MailBoxData> mail) {
    _mail = mail;
    Refresh();
    after(this, nextFrame(), [this] {
        object().setActive(true);
        if (const auto text = lbcontent->object().componentUpwards<ScrollView>())
            text->setVerticalPosition(1);
    });
}

void MailContentItemUGUI::Refresh() {
    lbdate->setText(_mail->date.GetString());
    lbtittle->setText(_mail->tittle);
    lbcontent->setText(_mail->content);

    // Amounts of zero or less don't count: a mail with ids but amounts {0, 0} is treated as having
    // no rewards.
    const bool hasRewards =
        !_mail->listRewardIds.empty() && _mail->listRewardAmount.find([](int amount) { return amount > 0; });
    const bool hasLink = !_mail->urlLink.empty();
    const bool waits = hasRewards && !_mail->isclaimreward;
    // The claim button replaces the link button once the link was opened and rewards still wait.
    // With a link and unclaimed rewards, isOpenTheLink false gives true && !(true && false), so
    // the link shows; after OpenLink it gives false, so claim shows; after the claim, waits is
    // false and the link returns.
    TongleOpenLinkAndClaim(hasLink && !(waits && _mail->isOpenTheLink));
    // Must follow the toggle, which shows the claim button for a mail with neither link nor
    // rewards.
    if (!hasRewards) btnclaim->object().setActive(false);
    btnclaim->interactable = waits;
    goNotice->setActive(waits && hasLink && !_mail->isOpenTheLink);
    rewardNotice->setActive(waits && !hasLink);
    // Once claimed, the rewards stay in view for a mail without a link and are hidden for one with
    // a link.
    groupRewards->setActive(waits || (hasRewards && !hasLink));
    UpdateRewards();
}

void MailContentItemUGUI::TongleOpenLinkAndClaim(bool showsLink) {
    btnOpenLink->object().setActive(showsLink);
    btnclaim->object().setActive(!showsLink);
}

void MailContentItemUGUI::UpdateRewards() {
    // Frees the cells of the last fill. Without this, FreeCell would find none idle and add
    // copies, and a claim would count the old rewards again.
    for (const Handle<SceneObject>& cell : groupRewards->children()) cell->setActive(false);
    // Entries without a partner in the other list are ignored: three ids with amounts {10, 0} fill
    // one cell, since the second is skipped and the third is not reached.
    for (int i = 0; i < std::min(_mail->listRewardIds.size(), _mail->listRewardAmount.size()); ++i) {
        if (_mail->listRewardAmount[i] <= 0) continue;
        const Handle<MailBoxItemReward> cell = GetNormalRewardItem();
        // Activating the cell marks it as taken; otherwise the next round would get the same cell
        // again.
        cell->object().setActive(true);
        cell->SetReward(_mail->listRewardIds[i], _mail->listRewardAmount[i]);
    }
}

Handle<MailBoxItemReward> MailContentItemUGUI::FreeCell(Cells& cells, Handle<SceneObject> pattern) {
    // Tests the cell's own flag, not its visibility, so cells in use still count as taken while
    // groupRewards is hidden.
    if (const auto* idle = cells.find([](const auto& cell) { return !cell->object().isActiveSelf(); }))
        return *idle;
    return cells.add(world().copy(pattern, groupRewards)->component<MailBoxItemReward>());
}

/// Every reward has a cell in use.
void MailContentItemUGUI::OnClaimRewards() {
    SoundManager::PlayAudio2D(EffectID::ClickNormal);
    List<MailBoxController::Reward> rewards;
    for (const Handle<MailBoxItemReward>& cell : list_reward_normal_items) {
        if (cell->object().isActiveSelf()) rewards.add({cell->code, cell->num, cell->object().position()});
    }
    MailBoxController::Claim(*_mail, rewards);
    GameDirector::Events().HandleEvent(MailBoxUIActionEvent(Query::Create("RefrestCurMailItem")));
    // Comes after Claim, so that the buttons follow the mail as the claim has left it.
    Refresh();
}

void MailContentItemUGUI::OpenLink() {
    SoundManager::PlayAudio2D(EffectID::ClickNormal);
    if (!_mail->urlLink.empty()) device().open(_mail->urlLink);
    // This flag is what lets Refresh swap the link button for the claim button.
    if (!_mail->listRewardIds.empty()) _mail->isOpenTheLink = true;
    Refresh();
}

void MailContentItemUGUI::CopyMailContent() {
    SoundManager::PlayAudio2D(EffectID::ClickNormal);
    if (!_mail) return;
    // Closing tags go first, then the loop cuts each opening tag: "<color=#ff0000>Hi</color>"
    // becomes "<color=#ff0000>Hi", then 15 characters from position 0 are erased, leaving "Hi".
    std::string text = replaceAll(format("{0}\n\n{1}", _mail->tittle, _mail->content), "</color>", "");
    for (std::size_t start; (start = text.find("<color=#")) != text.npos;) {
        const std::size_t end = text.find('>', start);
        // A tag without its ">" stays in the text; without this exit the loop would find it again
        // forever.
        if (end == text.npos) break;
        text.erase(start, end + 1 - start);
    }
    CDebug::LogWarning(format("Mail content:{0}", text));
    device().copy(text);
}

DESCRIBE(MailContentItemUGUI, Component) {
    // The cell lists and _mail are left out because they are filled at run time, by FreeCell and
    // Show.
    FIELDS(lbdate, lbtittle, lbcontent, reward_item_template, reward_big_template, btnCopy, btnclaim,
           btnOpenLink);
    FIELDS(groupRewards, goNotice, rewardNotice);
}

}  // namespace QProject
