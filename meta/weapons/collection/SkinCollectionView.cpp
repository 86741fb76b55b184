/*
 * Shows the collections of skins on two tabs that share one pool of cells, one scroll view and one
 * black fade. Show or a tab button sets a fading state; SetMyState then gathers the rows and Fill
 * binds, sorts and places the cells, while frame() lowers the fade and moves on to the settled
 * state. What must survive the screen, such as the collection to return to and the totals shown
 * last, is kept in the session state. Show has to read the cached tab before it changes state,
 * because filling the list ends by clearing it.
 */
#include "meta/weapons/collection/SkinCollectionView.h"

#include <algorithm>
#include <utility>
#include "data/weapons/OwnedSkins.h"
#include "engine/ui/Box.h"

#include "battle/hud/Shown.h"
#include "config/ConfigManager.h"
#include "config/skins/ConfigWeaponSkin.h"
#include "core/definitions/EffectID.h"
#include "core/sound/SoundManager.h"
#include "core/system/QSystem.h"
#include "engine/base/Easing.h"
#include "engine/base/Log.h"
#include "engine/drawing/ParticleSystem.h"
#include "engine/object/Describe.h"
#include "engine/object/SceneObject.h"
#include "engine/object/World.h"
#include "engine/routine/Timers.h"
#include "engine/session/Session.h"
#include "engine/time/Clock.h"
#include "engine/tween/Tweens.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "engine/ui/ScrollView.h"
#include "engine/ui/UiTweens.h"
#include "meta/weapons/collection/CountTo.h"
#include "meta/weapons/collection/SkinCollectionController.h"
#include "meta/weapons/collection/SkinCollectionItem.h"
#include "services/ads/native/NativeAdsDisplayObject.h"

namespace QProject {

namespace {

/// What outlives the screen.
struct CollectionScreen {
    Handle<SkinCollectionView> view;
    SkinCollectionView::MyState cacheMyState = SkinCollectionView::MyState::None;
    // Means something only while cacheMyState isn't None.
    int cacheID = 0;
    float curTotalVal = 0, curActivatedNumber = 0;  ///< as shown last
};

CollectionScreen& KeptOfScreen() {
    return sessionState<CollectionScreen>();
}

}  // namespace

Handle<SkinCollectionView> SkinCollectionView::Instance() {
    return KeptOfScreen().view;
}

void SkinCollectionView::created() {
    View::created();
    KeptOfScreen().view = this;
    SkinCollectionController::ListSkinActivatedChange().add(this,
                                                            &SkinCollectionView::ListSkinActivatedChange);
    NativeAdsDisplay->LeaveOutWhileInvisible(NativeAdsDisplay->object());
}

void SkinCollectionView::Show() {
    View::Show();
    const MyState cached = KeptOfScreen().cacheMyState;
    // Without this, a screen that was closed in mid-fade would find itself in the same state again
    // and SetMyState would skip the refill.
    myState = MyState::None;
    // A fresh opening fades in from black; a return from a skin shows the list at once.
    counter = cached == MyState::None ? 1 : 0;
    SetMyState(IsActivatedTab(cached) ? MyState::FadeToActivatedCombo : MyState::FadeToSkinCombo);
}

void SkinCollectionView::CachePosition(int id) {
    // May be a fading state too, which is why Show asks for the tab and not for the exact state.
    KeptOfScreen().cacheMyState = myState;
    KeptOfScreen().cacheID = id;
}

void SkinCollectionView::ResetCachePosition() {
    KeptOfScreen().cacheMyState = MyState::None;
}

// --- The tabs ---------------------------------------------------------------------------------------------

bool SkinCollectionView::IsActivatedTab(MyState state) {
    return state == MyState::FadeToActivatedCombo || state == MyState::ActivatedCombo;
}

void SkinCollectionView::OnBtnSkinComboClick() {
    OpenTab(MyState::FadeToSkinCombo);
}

void SkinCollectionView::OnBtnActivatedCombo() {
    OpenTab(MyState::FadeToActivatedCombo);
}

void SkinCollectionView::OpenTab(MyState fading) {
    SoundManager::PlayAudio2D(EffectID::N_Select_Tab_InShop);
    // Compares tabs, not states, so a touch on the open tab during its fade doesn't fill the list
    // again.
    if (IsActivatedTab(fading) == IsActivatedTab(myState)) return;
    // No black between tabs: the next frame() already settles the state.
    counter = 0;
    SetMyState(fading);
}

void SkinCollectionView::SetMyState(MyState state) {
    // The exchange has stored the new state by the time the old one is compared. Settled states
    // stop at the next line, as their list was filled when the fade began.
    if (std::exchange(myState, state) == state) return;
    if (state != MyState::FadeToSkinCombo && state != MyState::FadeToActivatedCombo) return;
    const bool isActivated = IsActivatedTab(state);
    Fade->color = {0, 0, 0, counter};
    AnimBtnSkinCombo->setActive(!isActivated);
    AnimBtnActivatedCombo->setActive(isActivated);
    const Shared<ConfigSkinCollection> table = Tables().ConfigSkinCollection();
    Rows rows;
    if (isActivated) {
        for (const int id : SkinCollectionController::ListSkinActivated()) rows.add(table->GetConfigById(id));
    } else {
        ListSkinActivatedChange();
        const auto isInShop = [](const std::string& skin) {
            return QSystem::instance()->skins.ShowInGunShop(skin);
        };
        for (const auto& row : table->records) {
            // One skin that the shop doesn't show keeps the whole collection off the list.
            if (std::ranges::all_of(row->SkinRequired, isInShop)) rows.add(row);
        }
    }
    Fill(rows, !isActivated);
}

void SkinCollectionView::frame() {
    constexpr float kSpeed = 2;  // it takes half a second
    constexpr float kAdvertScrolledAway = 200;
    if (NativeAdsDisplay)
        NativeAdsDisplay->HoldTouches(ScrollSkinCombo->content->anchoredPosition().y > kAdvertScrolledAway);
    if (myState != MyState::FadeToSkinCombo && myState != MyState::FadeToActivatedCombo) return;
    // Starting at 1, a frame of 0.1 seconds takes off 0.2, so the fade ends after five such
    // frames.
    counter = std::max(0.0f, counter - kSpeed * clock().deltaTime());
    Fade->color.a = counter;
    if (counter <= 0) SetMyState(IsActivatedTab(myState) ? MyState::ActivatedCombo : MyState::SkinCombo);
}

// --- The list ---------------------------------------------------------------------------------------------

void SkinCollectionView::Fill(const Rows& rows, bool isSorted) {
    SceneObject& content = ScrollSkinCombo->content->object();
    // With five cells and three rows, the last two stay hidden but remain in the pool for a longer
    // list.
    for (const auto& cell : ListSkinCombo) SetShown(cell, false);
    for (int i = 0; i < rows.size(); ++i) {
        if (i == ListSkinCombo.size()) {
            ListSkinCombo.add(
                world().copy(SkinCollectionItem, content)->component<QProject::SkinCollectionItem>());
        }
        ListSkinCombo[i]->Init(rows[i]);
    }
    CountListSkinCombo = rows.size();
    if (isSorted) {
        // Only those in use: the others still hold the rows of an earlier list.
        std::ranges::stable_sort(ListSkinCombo.begin(), ListSkinCombo.begin() + CountListSkinCombo, {},
                                 [](const auto& cell) {
                                     // Negated keys put the highest first: a complete collection
                                     // (-1, -1) comes before 3 of 4 skins (0, -0.75), and that
                                     // before 1 of 4 (0, -0.25). Equal ones go by ascending ID.
                                     return std::tuple(-int(cell->myState), -cell->CompleteRate(),
                                                       cell->ConfigSkinCollectionRecord->ID);
                                 });
    }
    // Sorting changes only the pool. Moving each cell to the back in turn gives the scene objects
    // the same order.
    for (const auto& cell : ListSkinCombo) cell->object().moveToBack();
    if (NativeAdsDisplay) {
        // Has to follow the loop above, which would otherwise leave the advert among the cells.
        NativeAdsDisplay->object().moveToFront();
        after(NativeAdsDisplay, nextFrame(),
              [this] { SkinCollectionItem::Unfold(NativeAdsDisplay->object()); });
    }
    NoCombo->setActive(rows.empty());
    // Comes last, since it measures the cells in their final order.
    ScrollToCached();
}

/// Brings that collection into the middle, as far as the ends of the list allow.
void SkinCollectionView::ScrollToCached() {
    // The heights and positions read below are out of date until the new order has been laid out.
    ScrollSkinCombo->content->layOutNow();
    const float window = RectScrollSkinCombo->height();
    const float hidden = ScrollSkinCombo->content->height() - window;
    float below = 0;
    for (int i = 0; i < CountListSkinCombo && KeptOfScreen().cacheMyState != MyState::None; ++i) {
        if (ListSkinCombo[i]->ConfigSkinCollectionRecord->ID != KeptOfScreen().cacheID) continue;
        // Cells lie at negative y. With a window of 800, content of 2800 and a cell at -1400, this
        // gives 1000.
        below = -ListSkinCombo[i]->object().localPosition().y - window / 2;
        break;
    }
    // Position 1 is the top and 0 the end: 1000 of 2000 hidden units gives 0.5. A cell near the
    // top yields a negative value, which is clamped to 1 here. A list that fits its window stays
    // at the top and avoids the division.
    ScrollSkinCombo->setVerticalPosition(hidden > 0 ? 1 - std::clamp(below / hidden, 0.0f, 1.0f) : 1);
    // The cached place serves one opening; the next starts at the top unless a skin was touched
    // again.
    ResetCachePosition();
}

void SkinCollectionView::PlayClaimEffectOn(SceneObject& cell) {
    fxClaimCollection->object().setParent(cell);
    // There is one effect for all cells; after the change of parent its offset is cleared so that
    // it sits on the new cell.
    fxClaimCollection->object().box()->setAnchoredPosition({});
    fxClaimCollection->play();
}

void SkinCollectionView::ListSkinActivatedChange() {
    constexpr float kSwell = 1.5f, kSeconds = 0.5f;
    constexpr int kThereAndBack = 2;
    CollectionScreen& kept = KeptOfScreen();
    // The numbers shown last come from the session state, so a newly made screen goes on from them
    // and not from 0.
    if (CountTo(TotalVal, kept.curTotalVal, SkinCollectionController::TotalBonus() * 100, "%")) {
        SoundManager::PlayAudio2D(EffectID::TitTitTit);
        // Two loops, there and back, bring the label to its former size; the colour below works
        // likewise.
        tweenScale(TotalVal->object(), kSwell, kSeconds)
            .loops(kThereAndBack, Loop::BackAndForth)
            .ease(Easing::OutQuad);
        tweenColor(TotalVal, {0, 1, 0, 1}, kSeconds)
            .loops(kThereAndBack, Loop::BackAndForth)
            .ease(Easing::OutQuad);
    }
    CountTo(TxtActivatedNumber, kept.curActivatedNumber,
            float(SkinCollectionController::ListSkinActivated().size()), "");
}

DESCRIBE(SkinCollectionView, View) {
    FIELDS(TotalVal, TxtActivatedNumber, AnimBtnSkinCombo, AnimBtnActivatedCombo, SkinCollectionItem,
           ScrollSkinCombo, RectScrollSkinCombo, Top, Bot, fxClaimCollection, NoCombo, Fade,
           NativeAdsDisplay);
    OPERATIONS(OnBtnSkinComboClick, OnBtnActivatedCombo);
}

}  // namespace QProject
