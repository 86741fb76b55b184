#include "config/ConfigManager.h"
#include "config/texts/ConfigResourceString.h"
#include "core/definitions/CountryUseLanguages.h"
#include "core/system/QSystem.h"
#include "core/system/SystemState.h"
#include "engine/drawing/LineRenderer.h"
#include "engine/object/Describe.h"
#include "engine/ui/Label.h"
#include "services/platform/AutoDetectCountry.h"

// Things in a scene that look different by the player's country.

namespace QProject {

/// Gives a line other colours in Korea, where no blood is shown.
class Line_ChangeColor : public Component {
public:
    // Authored.
    Handle<LineRenderer> lineRenderer;
    Gradient gradientChange;
    Color colorChange;

    void created() override {
        gradient = lineRenderer->gradient;
        if (const Handle<Material> material = lineRenderer->sharedMaterial()) color = material->color(kColor);
        Apply();
    }
    void enabled() override { Apply(); }

private:
    static constexpr const char* kColor = "_Color0";

    void Apply() {
        const bool isChanged = AutoDetectCountry::IsKR();
        lineRenderer->gradient = isChanged ? gradientChange : gradient;
        if (lineRenderer->sharedMaterial())
            lineRenderer->ownMaterial()->set(kColor, isChanged ? colorChange : color);
    }

    Gradient gradient;  ///< the line's own
    Color color;
};

/// Looks the text of its object up among the fixed texts, whenever it is shown.
class QTextMesh : public Component {
public:
    CountryUseLanguages curLang = CountryUseLanguages::None;  ///< seen last

    void created() override { textMesh = object().component<Label>(); }
    void enabled() override {
        const Handle<QSystem> system = QSystem::instance();
        if (system && (curLang == CountryUseLanguages::None || system->state.isClickPlay))
            curLang = system->langUseByCountry();
        if (!textMesh || object().tag() == "ignoreTranslate") return;
        if (!Tables().configLocalizeStatic()) Tables().Init();
        if (const auto table = Tables().configLocalizeStatic())
            textMesh->setText(table->GetCurLocalizeText(textMesh->text(), false, CountryUseLanguages::None));
    }

private:
    Handle<Label> textMesh;
};

DESCRIBE(Line_ChangeColor, Component) {
    FIELDS(lineRenderer, gradientChange, colorChange);
}
DESCRIBE(QTextMesh, Component) {}

}  // namespace QProject
