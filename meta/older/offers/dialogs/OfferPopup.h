#pragma once

#include <utility>

#include "core/Game.h"
#include "meta/offers/recommended/RecommendPackMng.h"
#include "meta/older/offers/dialogs/PackDialog.h"
#include "ui/framework/Parameters.h"

namespace QProject {

/// An older offer that comes up by itself, one after the other. Who has paid before may refuse more of them
/// for now.
class OfferPopup : public PackDialog {
public:
    using TYPE = RecommendPackMng::TYPE;

    // Set in the template.
    Handle<SceneObject> btnLater;  ///< closes it; comes after a moment
    Handle<SceneObject> objSkipOption, objCheckBoxSkipOption;
    Handle<Label> lblSkipOptionText;

    void Init();
    /// With the kind of the packs, a TYPE as a number, and the offer's id.
    void ShowMe(const Wrenkit::UI::Parameters& parameters);
    void HideMe(bool isScale2Hide = true);
    virtual void BtnLater() = 0;
    void BtnSkipClick();

    static bool& IsDebug();  ///< for developers: it can't be hidden

    void frame() override;

protected:
    using Pack = RecommendPackRecord;

    void SetPackInfo(TYPE packType, int offer);
    virtual bool WaitsForPrices() const { return true; }
    Handle<PackCard> AddCard(const Pack& pack, const Vector3& place, TradeFeature location) override;

    RecommendPackMng::TableSet tables;  ///< of the kind that is shown
    TYPE curPackType = TYPE::OTHER;
    int currDisplayPackID = -1;  ///< the offer

private:
    void HideDone();
    Routine ShowButtonLater();
    /// What is in the pack, and its product, for the log.
    std::pair<std::string, std::string> GetLogFromPackResource() const;
    static void LogForDeveloper(std::string_view event);

    RoutineHandle laterButton;
    bool isShown = false;
    bool isStarted = false;     ///< an offer was found before
    bool isFirstPopup = false;  ///< it follows no other one, and takes its time to come in
};

}  // namespace QProject
