/*
 * Keeps the text as it was given apart from the text on display, so that it can be looked up again
 * in another language. Both setText and enabled lead to ShowText, which translates, adjusts the
 * font style and hands the result to the base label.
 */
#include "ui/widgets/QLabel.h"

#include "config/ConfigManager.h"
#include "config/texts/ConfigResourceString.h"
#include "core/definitions/CountryUseLanguages.h"
#include "core/system/QSystem.h"
#include "core/system/SystemState.h"
#include "data/UserData.h"
#include "engine/object/Describe.h"
#include "engine/object/SceneObject.h"

namespace QProject {

CountryUseLanguages QLabel::PresentLanguage() {
    const Handle<QSystem> system = QSystem::instance();
    return system ? CountryUseLanguages(system->userData.langUse) : CountryUseLanguages::None;
}

void QLabel::setText(std::string text) {
    // The same text is still looked up again when the language is no longer the one noted in
    // curLang. hasText lets a first text through even if it is empty.
    if (hasText && text == orginalText && curLang == PresentLanguage()) return;
    orginalText = std::move(text);
    hasText = true;
    ShowText();
}

void QLabel::ShowText() {
    const CountryUseLanguages language = PresentLanguage();
    std::string shown = orginalText;
    // Templates are read before there is a game with tables.
    const bool hasTables = language != CountryUseLanguages::None;
    if (hasTables && object().tag() != "ignoreTranslate") {
        if (const auto texts = ConfigManager::instance().configLocalizeStatic()) {
            shown = texts->GetCurLocalizeText(shown, false, language);
        }
    }
    // Small signs of these scripts can't be read in bold.
    constexpr int kSmall = 30;
    const bool hasSigns = language == CountryUseLanguages::KR || language == CountryUseLanguages::JP ||
                          language == CountryUseLanguages::CNS || language == CountryUseLanguages::CNT;
    if (hasSigns && fontSize() <= kSmall) setFontStyle(FontStyle::Normal);
    // The base version is called by name; the override would store the translation as the original
    // and come back here.
    Label::setText(std::move(shown));
}

void QLabel::created() {
    Label::created();
    // The template's own text becomes the original only if none was given before.
    if (orginalText.empty()) orginalText = text();
}

void QLabel::enabled() {
    Label::enabled();
    const CountryUseLanguages language = PresentLanguage();
    if (curLang != CountryUseLanguages::None && curLang == language) return;
    if (!text().empty()) ShowText();
    // Until then the player may still choose another language.
    const Handle<QSystem> system = QSystem::instance();
    // While the language isn't noted, each enabling looks the text up again.
    if (system && system->state.isClickPlay) curLang = language;
}

DESCRIBE(QLabel, Label) {}

}  // namespace QProject
