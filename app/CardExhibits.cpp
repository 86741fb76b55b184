/*
 * Builds the exhibits of the card screens, each a name with one function that opens it and one
 * that clears it away. Two helpers make these pairs: one opens a real view and returns what then
 * stands in front on a given layer, the other copies a sheet into the world and lets a callback
 * fill it. Both plant the same card collection before opening and put an empty one in its place on
 * closing. That collection and the box stage are shared by all of them, so one exhibit has to be
 * closed before the next is opened.
 */
#include "app/CardExhibits.h"

#include "config/ConfigManager.h"
#include "config/cards/ConfigCard.h"
#include "data/Player.h"
#include "data/UserData.h"
#include "engine/assets/Assets.h"
#include "engine/object/SceneObject.h"
#include "engine/object/World.h"
#include "engine/routine/Timers.h"
#include "engine/session/Session.h"
#include "engine/ui/Box.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/Image.h"
#include "flow/loading/LoadingCard.h"
#include "meta/cards/CardSystemController.h"
#include "meta/cards/opening/BoxGacha3DController.h"
#include "meta/cards/opening/GachaItemCardUI.h"
#include "meta/cards/screens/VideoView.h"
#include "ui/dialogs/GuiManager.h"
#include "ui/framework/View.h"
#include "ui/framework/ViewManager.h"
#include "ui/navigation/GUIManager.h"

using namespace QProject;

namespace {

constexpr const char* kCardSheet = "Card sheet";
constexpr int kFireWallCard = 22;

Shared<ConfigCardRecord> cardRow(int id) {
    return Tables().ConfigCard()->GetConfigById(id);
}

void collectCards() {
    constexpr int kMostFrames = 100;
    CardSystemController::Unlock();
    // Frames run only while the box controller has no instance: none if it is already there, and
    // at most 100 if it does not come.
    for (int i = 0; i < kMostFrames && !BoxGacha3DController::Instance(); ++i) Session::current().frame();
    CardSystemController::SetDicActiveCard({{1, {false, false, 7, 31}},
                                            {2, {false, false, 4, 12}},
                                            {3, {false, false, 12, 3}},
                                            {5, {false, true, 1, 1}},
                                            {7, {false, false, 2, 9}},
                                            {12, {false, false, 21, 40}},
                                            {20, {false, false, 4, 6}},
                                            {kFireWallCard, {false, false, 5, 4}}});
}

/// `open` shows a screen, which is then the one in front.
template <class Open>
WidgetExhibit cardScreen(const std::string& name, ViewLayerType layer, Open open) {
    // Holds the function and not its result, so the manager is asked for at each use and not when
    // the list is built.
    const auto views = Wrenkit::UI::ViewManager::GetInstance;
    return {name,
            [=] {
                collectCards();
                open();
                // Looked up only after open() has run. `layer` must be the one that the screen
                // lands on, or the exhibit would return some other view.
                return Handle<SceneObject>(views()->GetCurrentView(layer)->object());
            },
            [=] {
                GUIManager::BlockBack() = false;
                // Both layers are cleared whichever one the exhibit used, so the same closing
                // serves popups and main screens.
                views()->PopAllView(ViewLayerType::Topmost);
                views()->PopToView("Screen_WorldMapView", ViewLayerType::Main);
                GUIManager::ShowView("Screen_WorldMapView");
                CardSystemController::SetDicActiveCard({});
            }};
}

/// `fill` puts something on a dark sheet over the map.
template <class Fill>
WidgetExhibit cardSheet(const std::string& name, Fill fill) {
    return {name,
            [=] {
                collectCards();
                const Handle<SceneObject> sheet = world().copy(load<SceneObject>("Prefab/UI/Cards/Sheet"));
                // The closing function keeps no handle to the sheet and finds it again by this
                // name.
                sheet->setName(kCardSheet);
                fill(sheet);
                return sheet;
            },
            [] {
                destroy(world().find(kCardSheet));
                // The stage is no part of the sheet, which merely shows its texture, so destroying
                // the sheet does not put it away.
                BoxGacha3DController::Instance()->Hide();
                CardSystemController::SetDicActiveCard({});
            }};
}

Handle<GachaItemCardUI> drawnCard(const Handle<SceneObject>& parent, int id) {
    const auto cell = world()
                          .copy(load<SceneObject>("Prefab/UI/Cards/GachaItemCard"), parent)
                          ->component<GachaItemCardUI>();
    const Shared<ConfigCardRecord> card = cardRow(id);
    // The third value depends on the id alone and lies between 1 and 4, so each run gives the same
    // picture: card 22 gets 1 + 2 = 3, card 20 gets 1 + 0 = 1.
    cell->Init({id, card->CardRarity, 1 + id % 4, card->Name, card->Image});
    cell->OnShowAllCards();
    return cell;
}

// Lets the first picture below the sheet show what the stage renders, and returns the stage for
// the caller to play. It needs the controller's instance, for which collectCards has waited before
// any sheet is filled.
BoxGacha3DController& stageOn(const Handle<SceneObject>& sheet) {
    BoxGacha3DController& stage = *BoxGacha3DController::Instance();
    sheet->componentBelow<Picture>()->texture = stage.renderTexture;
    return stage;
}

void showFlyingCard(const Handle<SceneObject>& sheet) {
    BoxGacha3DController& stage = stageOn(sheet);
    const Handle<GachaItemCardUI> cell = drawnCard(sheet, kFireWallCard);
    cell->object().setActive(false);
    stage.Play(BoxType::LEGENDARY);
    // The card is handed over before the box opens. The 180 frames at the end pass before the
    // sheet is returned, so the exhibit starts that far into the flight.
    stage.SetCard(0, *cell);
    stage.OpenBox();
    Session::current().frames(180);
}

}  // namespace

std::vector<WidgetExhibit> cardExhibits() {
    using Rows = List<Shared<ConfigCardRecord>>;
    constexpr ViewLayerType kPopup = ViewLayerType::Topmost;
    return {
        cardScreen("CardCollection", ViewLayerType::Main, GuiManager::ShowCardInfoView),
        cardScreen("CardUpgrade", kPopup, [] { GuiManager::ShowUpgradeCardView(1); }),
        cardScreen("CardUpgradeAll", kPopup,
                   [] {
                       // A list of rows selects the form for several cards, where the exhibit
                       // above passes a plain id. All four are among the cards that collectCards
                       // plants.
                       GuiManager::ShowUpgradeCardView(Rows{cardRow(1), cardRow(2), cardRow(7), cardRow(20)});
                       Session::current().frames(90);
                   }),
        cardScreen("CardUnlock", kPopup, [] { GuiManager::ShowUnlockCardView(cardRow(kFireWallCard)); }),
        cardScreen("CardVideo", kPopup,
                   [] {
                       GUIManager::ShowView("Screen_PreviewVideoView");
                       // Comes after ShowView because it is called on the view's own instance.
                       VideoView::Instance()->SetUpVideo(VideoView::MyType::Card,
                                                         std::to_string(kFireWallCard), "FIRE WALL");
                   }),
        cardSheet("CardsDrawn",
                  [](const Handle<SceneObject>& sheet) {
                      // Goes through the whole card table, not just the planted collection.
                      for (const auto& card : Tables().ConfigCard()->records)
                          drawnCard(sheet->find("Cells"), card->ID);
                  }),
        cardSheet("CardBox", [](const Handle<SceneObject>& sheet) { stageOn(sheet).Play(BoxType::PREMIUM); }),
        cardSheet("CardPack",
                  [](const Handle<SceneObject>& sheet) { stageOn(sheet).Play(CardRarity::Rare); }),
        cardSheet("CardFlight", showFlyingCard),
        cardSheet("LoadingCard", [](const Handle<SceneObject>& sheet) {
            const Shared<ConfigCardRecord> card = cardRow(kFireWallCard);
            world()
                .copy(load<SceneObject>("UI/Loading/Card"), sheet)
                ->componentBelow<LoadingCard>(Include::Inactive)
                ->Init(*card);
        })};
}
