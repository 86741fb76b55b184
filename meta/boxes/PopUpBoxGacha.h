#pragma once

#include "core/Game.h"
#include "engine/routine/Routine.h"
#include "engine/session/Session.h"
#include "engine/ui/Control.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "engine/ui/ScrollView.h"
#include "meta/boxes/BoxExpBar.h"
#include "meta/boxes/BoxInfoPage.h"
#include "meta/boxes/BoxLevelUpInfo.h"
#include "meta/gifts/BoxGachaManager.h"
#include "ui/navigation/View.h"

namespace QProject {

class GachaItemCardUI;

enum class OpenBoxGachaState : std::int32_t {
    SHOW_BOXGACHA = 1,  ///< the closed box waits for a touch
    INGACHA_PROGRESS,
    SHOW_CARDGACHA,  ///< one card for each touch
    INSHOW_NEXTCARD,
    SHOW_All_CARDGACHA,
    SHOW_LEVEL_UP,
    DONE_SHOW
};

/// Shows the box that BoxGachaManager has in hand, sells it, and opens it card by card. The cards are given
/// and saved before anything of that is seen.
class PopUpBoxGacha : public View {
public:
    static Handle<PopUpBoxGacha> Instance() {
        return sessionState<Run>().instance;
    }  ///< none while it is closed

    // Set in the template.
    Handle<BoxInfoPage> infoPage;
    Handle<Button> btnOpen;
    Handle<SceneObject> groupOpening, groupAllCards;
    Handle<Image> imgBackground;
    Handle<Picture> rawImage;  ///< of the box's own camera
    Handle<Label> txtState, txtSkip;
    Handle<SceneObject> btnMain, btnSkip;  ///< the first fills the screen
    Handle<ScrollView> scrollAllCards;
    Handle<BoxExpBar> groupEXP;
    Handle<BoxLevelUpInfo> boxLevelUpInfo;

    OpenBoxGachaState openBoxGacha_CurrentState = OpenBoxGachaState::SHOW_BOXGACHA;
    List<Handle<GachaItemCardUI>> lst_ItemCardToShow;

    void ShowBoxInfo();
    void OpenBoxGacha();
    void ShowAllGachaCard();
    void Dispatch(const PopUpBoxGachaActionUIEvent& event);

    // The buttons.
    void OnClickOpenBoxGacha();
    void OnClickMainButtonOpenGacha();
    void OnClickSkipShowPerCard();
    void OnClickCloseOpenGacha();
    void OnClickClosePopUp();

    void created() override;
    void destroyed() override;
    void PreRender() override;
    void Show() override;
    void Hide() override;

private:
    struct Run {
        Handle<PopUpBoxGacha> instance;
    };

    void OpenForAd();
    void OpenForGold(const BoxItemData& box);
    void LeadToGold();
    void EnterOpening();
    void ChangePopUpState(OpenBoxGachaState state);
    Routine ShowCards();
    void FillCards();
    void ShowNextGachaCard();
    Routine ShowSummary();
    void HoldBackKey(bool holds);
    void EndOpening();

    int curIndexCard_Show = 0;
    Shared<BoxItemData> shownBox;  ///< the one in hand when the screen last began
    bool isOpening = false;        ///< from the draw until the cards are put away
    bool holdsBackKey = false;
    RoutineHandle showing;
};

}  // namespace QProject
