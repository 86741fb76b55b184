// Screens grow out of their place on the world map, and shrink back into it.

#include <array>

#include "core/definitions/GameState.h"
#include "core/system/QSystem.h"
#include "data/UserData.h"
#include "engine/input/Input.h"
#include "engine/object/World.h"
#include "engine/tween/Sequence.h"
#include "engine/ui/Canvases.h"
#include "engine/ui/Image.h"
#include "flow/map/ControlMapHelper.h"
#include "flow/map/ControlPointMap2DCtrl.h"
#include "ui/dialogs/BlockRayCast.h"
#include "ui/navigation/BaseView.h"
#include "ui/navigation/GUIManager.h"
#include "ui/navigation/UIState.h"
#include "ui/navigation/View.h"
#include "ui/navigation/state/MissionInfoData.h"
#include "ui/widgets/RenderToTexture.h"

namespace QProject {

namespace {

/// A screen and the map point from which it is opened, by what the point does.
struct Point {
    std::string_view screen;
    // In kPoints this is compared with a map point's funcName, in kIcons it is the class name of a
    // component. It has to match letter for letter, else no place is found and the screen opens
    // without growing.
    std::string_view function;
};
// Three screens share "TimingGift": a function may repeat, as the search goes by the screen. A
// screen listed twice would be answered by its first entry.
constexpr std::array kPoints = {
    Point{"Screen_WeaponShopView", "Shop"},     Point{"Screen_DailyQuestView", "Quest"},
    Point{"Screen_ShopBankView", "Payment"},    Point{"Screen_LuckySpinnerView", "TimingGift"},
    Point{"Screen_TowerInfoView", "TowerMode"}, Point{"Screen_RaidBossView", "RaidBoss"},
    Point{"Screen_CardInfoView", "CardSystem"}, Point{"Screen_EST_Wheel10SlotView", "TimingGift"},
    Point{"Screen_EventRankView", "EventRank"}, Point{"Screen_EST_SpinMachineView", "TimingGift"},
};

/// The others come from an icon of their own, which is the component of that class.
constexpr std::array kIcons = {
    Point{"Screen_EventLiveOpsView", "EventLiveOpsIconController"},
    Point{"Screen_SeasonPassView", "SeasonPassIcon"},
    Point{"Popup_HeadShotMasterView", "HeadShotMasterIcon"},
    Point{"Screen_BulletRushView", "BulletRushIcon"},
    Point{"Screen_SurvivalCupView", "SurvivalCupIcon"},
    Point{"Screen_UltimateStreakView", "UltimateStreakIcon"},
};

// A template because the two tables differ in length and so in type. An empty answer means that
// the screen is not listed, which sends FindPointInWorldMap on from the points to the icons.
template <class Table>
std::string_view FunctionOf(const Table& table, std::string_view screen) {
    for (const Point& point : table) {
        if (point.screen == screen) return point.function;
    }
    return {};
}

template <class Test>
Handle<SceneObject> PointWhere(Test test) {
    // Points that are switched off are searched as well. The first match decides: if it has no
    // picture the answer is none, even if a later point would match too.
    for (const auto& point : world().all<ControlPointMap2DCtrl>(Include::Inactive)) {
        if (test(*point)) return point->pic ? &point->pic->object() : nullptr;
    }
    return nullptr;
}

Handle<SceneObject> MissionPoint() {
    constexpr std::string_view kFarmMode = "Battle_FarmMode";
    if (QSystem::instance()->missiontype() == MissionType::FarmMode) {
        return PointWhere([&](const auto& point) { return point.funcName == kFarmMode; });
    }
    // Outside farm mode the way goes from the mark to its battle and from there to the point with
    // the same MissionInfoId. UIState has to exist by now.
    const int mark = GUIManager::UIState()->MissionInfoData->IdMark;
    const int battle = QSystem::instance()->userData.GetDicByBattleId(mark).battleInfoID;
    return PointWhere([&](const auto& point) { return point.MissionInfoId == battle; });
}

/// Where a place of the map lies on the panel, seen from its middle.
Vector3 PlaceOnPanel(const SceneObject& panel, const Vector3& place) {
    // Pixels become a share of the screen, then an offset from the middle of the panel. On a panel
    // 1000 wide, a place at three quarters of the screen's width gives (0.75 - 0.5) * 1000 = 250.
    const Vector2 pixels = canvases().toScreen({place.x, place.y});
    const Vector2 share = {pixels.x / input().screenSize().x, pixels.y / input().screenSize().y};
    const Vector2 size = panel.box() ? panel.box()->size() : Vector2();
    return {(share.x - 0.5f) * size.x, (share.y - 0.5f) * size.y, 0};
}

/// Afterwards the panel is as it was authored.
std::function<void()> Ending(Handle<SceneObject> panel, std::function<void()> done) {
    // The panel may be gone when the tween ends, but the blocker is lifted and done is called all
    // the same. Resetting the scale matters after hiding, which ends at 0 and would leave the
    // panel invisible the next time.
    return [panel, done = std::move(done)] {
        if (panel) {
            panel->setLocalScale(Vector3::one());
            panel->setLocalPosition({});
        }
        ControlMapHelper::ToggleTopBarBlocker(false);
        if (done) done();
    };
}

constexpr float kZoomSeconds = 0.25f;

}  // namespace

Handle<SceneObject> GUIManager::FindPointInWorldMap(std::string_view screen) {
    if (screen == "Screen_MissionInfoView") return MissionPoint();
    if (const auto function = FunctionOf(kPoints, screen); !function.empty()) {
        return PointWhere([function](const auto& point) { return point.funcName == function; });
    }
    const std::string_view icon = FunctionOf(kIcons, screen);
    const ClassInfo* kind = icon.empty() ? nullptr : ClassInfo::find(icon);
    if (!kind) return nullptr;
    // Compares the class itself, so a component of a derived class is not taken for the icon.
    for (const auto& component : world().all<Component>()) {
        if (&component->info() == kind) return component->object();
    }
    return nullptr;
}

Tween GUIManager::DoAnimShow(Handle<SceneObject> panel, const Vector3& from, std::function<void()> done) {
    ControlMapHelper::ToggleTopBarBlocker(true);
    BlockRayCast::Block(kZoomSeconds);
    // Position and scale are set before the sequence is built, so that the panel starts small at
    // its place on the map and does not flash up at full size.
    panel->setLocalPosition(PlaceOnPanel(*panel, from));
    panel->setLocalScale({});
    return Sequence(panel)
        .append(tweenScale(panel, 1, kZoomSeconds).ease(Easing::InCubic))
        .join(tweenLocalPosition(panel, {}, kZoomSeconds).ease(Easing::InCubic))
        .onComplete(Ending(panel, std::move(done)));
}

Tween GUIManager::DoAnimHide(Handle<SceneObject> panel, const Vector3& to, std::function<void()> done) {
    constexpr float kBlockSeconds = 0.35f;
    // The move ends 0.05 seconds before the shrinking does, so the last bit of the picture
    // vanishes on the spot. Touches stay blocked for 0.1 seconds beyond the zoom.
    constexpr float kMoveSeconds = 0.2f;
    ControlMapHelper::ToggleTopBarBlocker(true);
    BlockRayCast::Block(kBlockSeconds);
    return Sequence(panel)
        .append(tweenScale(panel, 0, kZoomSeconds).ease(Easing::OutCubic))
        .join(tweenLocalPosition(panel, PlaceOnPanel(*panel, to), kMoveSeconds).ease(Easing::OutCubic))
        .onComplete(Ending(panel, std::move(done)));
}

/// A picture of the screen shrinks in its place. Answers whether it does; else the screen just closes.
bool GUIManager::ShrinksIntoMap(BaseView& closed, const std::function<void()>& done) {
    const Handle<View> view = closed.QView();
    const Handle<SceneObject> point = FindPointInWorldMap(closed.TypeName());
    // On false nothing has been started and done is still the caller's to call. On true it belongs
    // to Shrink, and the caller must not call it too. The caller has also checked that the screen
    // has a view.
    if (!point || !view->Screenshot || !RenderToTexture::Instance()) return false;
    Instance()->start(Shrink(closed, point->position(), done));
    return true;
}

// The parameters are taken by value because the routine goes on after its caller has returned.
Routine GUIManager::Shrink(Handle<BaseView> closed, Vector3 to, std::function<void()> done) {
    co_await nextFrame();  // the picture is taken with this frame
    const Handle<View> view = closed ? closed->QView() : nullptr;
    // The screen may have gone during the wait. Nothing is left to shrink then, but done must
    // still run, as the closing is finished there.
    if (!view) {
        done();
        co_return;
    }
    // Only the picture is to shrink, so the real panel goes first, and not before the picture has
    // been taken.
    view->HidePanel();
    DoAnimHide(view->Screenshot->object(), to, std::move(done));
}

}  // namespace QProject
