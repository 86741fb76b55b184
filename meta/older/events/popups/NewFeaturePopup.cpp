/*
 * Fills a popup about a newly opened feature from a fixed table of text ids and banner names. Show
 * looks the feature up through TextsOf and joins its description, and Hide closes the content
 * before the next popup gets its turn.
 */
#include "meta/older/events/popups/NewFeaturePopup.h"

#include "core/definitions/CountryUseLanguages.h"
#include "core/system/QSystem.h"
#include "core/util/QUtil.h"
#include "engine/object/Describe.h"
#include "engine/ui/Label.h"
#include "ui/dialogs/GuiManager.h"
#include "ui/dialogs/PopupController.h"
#include "ui/widgets/QImage.h"

namespace QProject {

namespace {

struct FeatureTexts {
    NewFeature feature;
    const char* go;  ///< none: as in the template
    int title;
    List<int> description;
    const char* banner;
};

// Answers null for a feature without a row. The table is static, so the pointer stays good after
// the call.
const FeatureTexts* TextsOf(NewFeature feature) {
    static const FeatureTexts kFeatures[] = {
        {NewFeature::GunTrial, nullptr, 5429, {5423, 5424, 5425}, "GunTrial"},
        {NewFeature::Endless, "Go", 5430, {5426, 5427, 5428}, "Endless"},
        {NewFeature::EventTrialMission, "Go", 100535, {100532, 100638}, "GunTrial"}};
    for (const FeatureTexts& texts : kFeatures) {
        if (texts.feature == feature) return &texts;
    }
    return nullptr;
}

}  // namespace

void NewFeaturePopup::ShowMe(const Parameters& parameters) {
    const NewFeature* feature = Wrenkit::UI::ParameterAs<NewFeature>(parameters, 0);
    if (feature) Show(*feature);
}

void NewFeaturePopup::Show(NewFeature feature) {
    growing.Open(goContent);
    const FeatureTexts* texts = TextsOf(feature);
    // The popup is already opening here; an unknown feature leaves its labels and banner as they
    // were.
    if (!texts) return;
    if (texts->go) lbGo->setText(texts->go);
    Tittle->setText(QUtil::GetString(texts->title));
    std::string description;
    // A blank line goes between the parts, not before the first: Endless joins 5426, 5427 and 5428
    // with two such gaps.
    for (const int id : texts->description)
        description += (description.empty() ? "" : "\n\n") + QUtil::GetString(id);
    Des->setText(description);
    Banner->SetSpriteName(texts->banner);
    // Whatever is added below this line runs for Thai only.
    if (QSystem::instance()->langUseByCountry() != CountryUseLanguages::TH) return;
    constexpr int kThaiSize = 20;  // its letters are high
    Des->setFontSize(kThaiSize);
    Des->setOverflow(TextOverflow::Clamp);
}

void NewFeaturePopup::Hide() {
    // The dialog is hidden and the next popup called from the callback, which growing gets along
    // with the content to close.
    growing.Close(goContent, [] {
        constexpr float kPause = 0.5f;
        GuiManager::Hide(OlderController<NewFeaturePopupController>());
        PopupController::Instance()->Pop(kPause);
    });
}

DESCRIBE(NewFeaturePopup, Component) {
    FIELDS(goContent, Tittle, Des, lbGo, Banner);
    OPERATIONS(Hide, Go);
}
DESCRIBE(NewFeaturePopupController, GuiController) {}

}  // namespace QProject
