/*
 * Fills a row of pages with news about the running event and keeps a row of markers in step with
 * it. On opening, the event's form picks the list of news, pages and markers are rebuilt if the
 * form has changed, and the contents are set anew. Arrows and markers ask the scroller to move,
 * and the scroller's snap event then reports the page reached, from which the current page and the
 * look of the markers follow.
 */
#include "meta/lobby/PopupWhatsNew.h"

#include <utility>

#include "core/definitions/ESTForm.h"
#include "core/definitions/EffectID.h"
#include "core/sound/SoundManager.h"
#include "core/util/QUtil.h"
#include "engine/base/Log.h"
#include "engine/drawing/Sprite.h"
#include "engine/object/Describe.h"
#include "engine/object/SceneObject.h"
#include "engine/object/World.h"
#include "engine/session/Session.h"
#include "engine/ui/Control.h"
#include "engine/ui/Label.h"
#include "meta/cards/CardSystemController.h"
#include "meta/lobby/PopupMoves.h"
#include "meta/lobby/WhatsNewPage.h"
#include "meta/shorttime/EventShortTimeController.h"
#include "ui/navigation/GUIManager.h"
#include "ui/navigation/View.h"
#include "ui/widgets/scroll/SnapToClosestItem.h"

namespace QProject {

namespace {

struct NewsPage {
    Handle<Sprite> picture;
    int title, description;
    float scale = 0.9f;
};

// The order of the list is the order of the pages. Free spins and unknown forms return before the
// event is read; this matters because enabled() falls back to free spins when there is no event
// controller.
List<NewsPage> NewsOfForm(int form) {
    const NewsPage energy{GUIManager::GetSpriteBase("Icon_Energy"), 102376, 102381, 0.95f};
    if (form == ESTForm::FreeSpins) return {energy};
    if (form != ESTForm::Bosses && form != ESTForm::Tokens) return {};
    const Handle<EventShortTimeController> event = EventShortTimeController::Instance();
    const NewsPage boxes{CardSystemController::GetSpriteRGBA("BOX_EVENT_COMMON"), 102375, 102379, 1.2f};
    const NewsPage tasks{event->GetSpriteRGBA("Map_btn_dailytask_2"), 102378, 102383};
    if (form == ESTForm::Bosses) {
        return {energy,
                boxes,
                {GUIManager::GetSpriteRGBA("wheel_ticket_02"), 100129, 102380},
                {event->GetSpriteRGBA("Map_btn_spin_2"), 102377, 102382},
                tasks};
    }
    return {energy,
            boxes,
            {event->GetEventSpecialSprite(event->EST_COIN_SPRITE_NAME), 102567, 102568},
            {event->GetEventSpecialSprite(event->EST_TOKEN_SPRITE_NAME_THEME()), 102569, 102570},
            {event->GetEventSpecialSprite(event->EST_HIDDEN_OBJECT_NAME_THEME()), 102571, 102572},
            {event->GetSpriteRGBA("Map_btn_spin_3"), 102574, 102575},
            tasks};
}

}  // namespace

bool& PopupWhatsNew::Zoom() {
    struct Run {
        bool zooms = true;
    };
    return sessionState<Run>().zooms;
}

// Each snap, whether by drag or by button, comes back through MarkPage, so curPage has one source
// while the popup is open.
void PopupWhatsNew::created() {
    View::created();
    scrollSnap->OnStartSnapToItem.add(this, &PopupWhatsNew::MarkPage);
}

void PopupWhatsNew::enabled() {
    constexpr int kTextRuleWithBosses = 102340, kTextRule = 10695;
    const Handle<EventShortTimeController> event = EventShortTimeController::Instance();
    const int form = event ? event->EventForm() : ESTForm::FreeSpins;
    txtEventRule->setText(QUtil::GetString(form == ESTForm::Bosses ? kTextRuleWithBosses : kTextRule));
    const List<NewsPage> news = NewsOfForm(form);
    // Building is skipped when the form is the same as at the last opening. The new form is stored
    // in either case.
    if (std::exchange(curForm, form) != form) SetUpPages(news.size());
    const auto pages = scrollSnap->_scrollViewContentRoot->componentsBelow<WhatsNewPage>(Include::Inactive);
    // One page more exists than there is news, so the last is not touched: with free spins, page 0
    // gets the energy news and page 1 keeps its template.
    for (int i = 0; i < news.size(); ++i)
        pages[i]->SetContent(news[i].picture, news[i].title, news[i].description, news[i].scale);
    // Opening starts at the first page, so the markers and arrows are set for it here without
    // waiting for a snap.
    MarkPage(pages.first()->object());
    PopupMoves::ZoomIn(overlay, Zoom());
}

/// So many behind the first.
void PopupWhatsNew::SetUpPages(int count) {
    const Handle<SceneObject> pages = scrollSnap->_scrollViewContentRoot;
    // Runs from the end down to 1, so that removals don't shift the indices still to come. Child 0
    // stays in both rows, and for the markers it is the pattern to copy.
    for (int i = pages->childCount() - 1; i > 0; --i) {
        destroy(pages->child(i));
        destroy(markers->child(i));
    }
    for (int i = 0; i < count; ++i) {
        world().copy(markers->child(0), markers);
        world().copy(whatsNewPage, pages);
    }
    // Inclusive, because the first marker counts too: five pieces of news make markers 0 to 5. Old
    // handlers go first, or the kept marker would gain one more at each rebuild.
    for (int i = 0; i <= count; ++i) {
        const Handle<Toggle> marker = markers->child(i)->component<Toggle>();
        marker->changed.removeAll();
        // curPage is read at the touch, not here. On page 1, marker 4 asks for 3 pages on, which
        // TurnPages turns back into index 4.
        marker->changed.add(this, [this, i](bool) { TurnPages(i - curPage); });
    }
}

void PopupWhatsNew::MarkPage(Handle<SceneObject> page) {
    curPage = page->siblingIndex();
    const int count = markers->childCount();
    // Set silently, since a change that was announced would call TurnPages from within the snap.
    for (int i = 0; i < count; ++i) markers->child(i)->component<Toggle>()->setOnSilently(i == curPage);
    back->setActive(curPage > 0);
    forward->setActive(curPage < count - 1);
}

void PopupWhatsNew::TurnPages(int by) {
    scrollSnap->SnapToItemWithoutDragByIndex(curPage + by);
}

void PopupWhatsNew::OnButtonCloseClick() {
    SoundManager::PlayAudio2D(EffectID::N_Back);
    const auto close = [] { PopupMoves::Close("Popup_WhatsNewView"); };
    // Only the close that finds the flag set shrinks the panel; it clears the flag, so later ones
    // close directly until an opener sets it again.
    std::exchange(Zoom(), false) ? PopupMoves::Shrink(overlay, close) : close();
}

DESCRIBE(PopupWhatsNew, View) {
    FIELDS(overlay, txtEventRule, whatsNewPage, scrollSnap, markers, back, forward);
    OPERATIONS(OnButtonCloseClick, TurnPages);
}

}  // namespace QProject
