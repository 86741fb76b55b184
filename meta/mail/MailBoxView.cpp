/*
 * Runs the mailbox screen: a list of rows, the open mail beside them and the hint. Before it is
 * shown, the rows are built or redrawn from the controller's mails. Clicks in the rows come back
 * as events on the bus, which choose a row, mark its mail as read and open it. Closing the screen
 * updates the badge and sends the changes to the server.
 */
#include "meta/mail/MailBoxView.h"

#include "core/EventManager.h"
#include "core/GameDirector.h"
#include "core/Query.h"
#include "core/definitions/GameState.h"
#include "core/system/QSystem.h"
#include "engine/assets/Assets.h"
#include "engine/object/Describe.h"
#include "engine/object/SceneObject.h"
#include "engine/object/World.h"
#include "engine/session/Session.h"
#include "engine/ui/Box.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "meta/mail/MailBoxController.h"
#include "meta/mail/MailBoxEvents.h"
#include "meta/mail/MailBoxItemUGUI.h"
#include "meta/mail/MailContentItemUGUI.h"
#include "tutorial/TutorialHand.h"
#include "ui/navigation/View.h"

namespace QProject {

constexpr SubMapState MAP_STATE_MAIL_BOX{25};

void MailBoxView::created() {
    View::created();
    sessionState<Run>().instance = this;
    GameDirector::Events().AddEventHandler<&MailBoxView::Dispatch>(this);
}

void MailBoxView::destroyed() {
    // The bus belongs to GameDirector, which may already be gone when the game ends.
    if (GameDirector::IsValid()) GameDirector::Events().RemoveEventHandler<&MailBoxView::Dispatch>(this);
}

void MailBoxView::PreRender() {
    QSystem& system = *QSystem::instance();
    // The state is taken only when no other is set, and OnHideComplete gives it back only if it is
    // still this one.
    if (system.subMapState() == SubMapState::MAP_STATE_NONE) system.SetSubMapState(MAP_STATE_MAIL_BOX);
    // Rows are rebuilt only when the number of mails differs; otherwise they are redrawn and the
    // chosen mail stays open.
    mailitems.size() == MailBoxController::MailDatas().size() ? Refresh() : Init();
    constexpr float kBesideList = 320;
    hint->setText(mailitems.empty() ? "You have no mail." : "Choose a mail to read it.");
    hint->object().component<Box>()->setAnchoredX(mailitems.empty() ? 0 : kBesideList);
    HideHand();
}

void MailBoxView::Init() {
    grid_mails->destroyChildren();
    mailitems.clear();
    const List<MailBoxController::Mail>& maildatas = MailBoxController::MailDatas();
    // The controller keeps the oldest first, so walking backwards puts the newest on top: of three
    // mails, row 0 shows mail 2.
    for (int i = maildatas.size() - 1; i >= 0; --i) {
        const auto row =
            mailitems.add(world().copy(mail_box_item_template, grid_mails)->component<MailBoxItemUGUI>());
        row->SetUp(maildatas[i]);
        row->SetSelected(false);
    }
    cur_select_item = nullptr;
    mail_content->Hide();
}

void MailBoxView::Refresh() {
    for (const Handle<MailBoxItemUGUI>& row : mailitems) {
        row->Refresh();
        row->SetSelected(row == cur_select_item);
    }
    cur_select_item ? mail_content->Refresh() : mail_content->Hide();
}

void MailBoxView::Dispatch(const MailBoxUIActionEvent& action) {
    // The handler stays registered from creation to destruction, so events also arrive while the
    // screen is hidden.
    if (!object().isActive()) return;
    if (action.ActionType == MailBoxUiAction::RefrestCurMailItem) return RefrestCurMailItem();
    MailSelectChange(mailitems[Query::GetInt("index", action.QueryStr)]);
}

void MailBoxView::MailSelectChange(Handle<MailBoxItemUGUI> row) {
    // The old row loses its outline before the new one gets it, so choosing the same row twice
    // leaves it outlined.
    if (cur_select_item) cur_select_item->SetSelected(false);
    cur_select_item = row;
    if (!row) return;
    row->SetSelected(true);
    // Marking comes before the redraw, so that the row is drawn with its new status.
    MailBoxController::MarkRead(*row->GetMail());
    row->Refresh();
    mail_content->Show(row->GetMail());
}

void MailBoxView::RefrestCurMailItem() {
    if (cur_select_item) cur_select_item->Refresh();
}

void MailBoxView::OnHideComplete() {
    View::OnHideComplete();
    const Handle<QSystem> system = QSystem::instance();
    if (!system) return;  // the game ends
    // Done once on closing, so that all mails read in one visit are reported together.
    MailBoxController::RefreshMailCounter();
    MailBoxController::PushMailChangeToServer();
    if (system->subMapState() == MAP_STATE_MAIL_BOX) system->SetSubMapState(SubMapState::MAP_STATE_NONE);
    HideHand();
}

Handle<TutorialHand> MailBoxView::TutorialHand() {
    constexpr float kSize = 0.7f;
    // The method hides the type of the same name, hence the full qualification.
    if (!tutorialHand) tutorialHand = QProject::TutorialHand::Create(object(), kSize);
    return tutorialHand;
}

void MailBoxView::HideHand() {
    if (tutorialHand) tutorialHand->object().setActive(false);
}

DESCRIBE(MailBoxView, View) {
    FIELDS(mail_box_item_template, grid_mails, mail_content, hint);
}

}  // namespace QProject
