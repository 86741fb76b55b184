/*
 * Lets the player pick a language by flag and finds a first one from the detected country. A click
 * goes through LangClick, which changes the user data at once and moves the mark; the first button
 * then closes the panel and stores the choice. ResetLang fills in a country just as long as none
 * is set, so it doesn't overrule a click.
 */
#include "core/system/OlderLanguageChoice.h"

#include "config/ConfigManager.h"
#include "config/texts/ConfigResourceString.h"
#include "core/definitions/CountryUseLanguages.h"
#include "core/system/FeatureState.h"
#include "core/system/QSystem.h"
#include "core/system/SystemState.h"
#include "core/util/QUtil.h"
#include "data/PlayerPrefs.h"
#include "data/UserData.h"
#include "engine/object/Describe.h"
#include "engine/tween/Tween.h"
#include "engine/ui/Graphic.h"
#include "meta/events/EventStatics.h"
#include "services/platform/AutoDetectCountry.h"

namespace QProject {

void OlderLanguageChoice::ChooseLangClick() {
    QSystem& system = *QSystem::instance();
    if (system.goLangChoose) system.goLangChoose->setActive(true);
    const int language = system.userData.langUse;
    // The saved number serves as an index into the buttons. One outside the list leaves the panel
    // open without a new mark.
    if (language >= 0 && language < arrLangOB.size()) LangClick(arrLangOB[language]);
    system.state.IsOnLanguageChooseState = true;
}

void OlderLanguageChoice::LangClick(Handle<SceneObject> clicked) {
    if (!clicked) return;
    QSystem& system = *QSystem::instance();
    if (clicked == arrLangOB.first()) {
        if (system.goLangChoose) system.goLangChoose->setActive(false);
        // Saved on closing, not at each click, so trying several flags writes the setting once.
        PlayerPrefs::SetString("Language", toText(system.langUseByCountry()));
        system.state.IsOnLanguageChooseState = false;
        return;
    }
    // Starts at 1, since 0 is the button that closes. The index itself becomes the language, so
    // the buttons in the scene must stand in the order of CountryUseLanguages.
    for (int i = 1; i < arrLangOB.size(); ++i) {
        const bool isChosen = arrLangOB[i] == clicked;
        if (isChosen) {
            system.ChangeLang(i);
            MoveOverSelect(clicked->position());
        }
        constexpr int kOverTheMark = 6, kBelowIt = 2;
        for (const char* part : {"Label", "Flag"}) {
            const Handle<SceneObject> shown = arrLangOB[i]->find(part);
            const Handle<Graphic> graphic = shown ? shown->component<Graphic>() : nullptr;
            // The loop goes on after the chosen button, because the one chosen before has to sink
            // from 6 back to 2.
            if (graphic) graphic->depth = isChosen ? kOverTheMark : kBelowIt;
        }
    }
}

void OlderLanguageChoice::MoveOverSelect(const Vector3& position) {
    constexpr float kSeconds = 0.1f;
    if (!goOver) return;
    // A move still under way is brought to its end first, so that two quick clicks don't leave two
    // tweens pulling at the mark.
    tweensOf(goOver).finish();
    tweenPosition(goOver, position, kSeconds).ease(Easing::Linear);
}

void OlderLanguageChoice::ResetLang() {
    QSystem& system = *QSystem::instance();
    UserData& user = system.userData;
    const bool isChoosing = system.goLangChoose && system.goLangChoose->isActive();
    // Waits until the country is loaded, and keeps away while the panel is open, so that the
    // language doesn't change under the player's hand.
    if (!system.features.isLoadedCountry || !AutoDetectCountry::instance()->isAutoCountry || isChoosing ||
        !user.countryCode.empty()) {
        return;
    }
    user.countryCode = system.features.countryAutoDetect;
    // If detection found no country, the code stays empty and the language number is left alone; a
    // later call can try again.
    if (!user.countryCode.empty()) user.langUse = int(QUtil::GetLangCountryByCode(user.countryCode));
}

void OlderLanguageChoice::ResetLangByPhoneLang() {
    QSystem::instance()->ChangeLang(int(CountryUseLanguages::US));
}

OlderLanguageChoice::LoadingTexts OlderLanguageChoice::LocalizeStaticText() {
    const auto table = ConfigManager::instance().configLocalizeStatic();
    const CountryUseLanguages language =
        QUtil::GetLangCountryByCode(QSystem::instance()->userData.countryCode);
    const auto localized = [&](std::string_view text) {
        // Without the table the texts are returned as they are written in the code.
        return table ? table->GetCurLocalizeText(std::string(text), true, language) : std::string(text);
    };
    LoadingTexts texts;
    for (const std::string_view text : EventStatics::staticTextLoadings) {
        texts.staticLoadingCDNTextLocalize.add(localized(text));
    }
    texts.downloadExtraDataLabel = localized("Downloading extra data");
    return texts;
}

DESCRIBE(OlderLanguageChoice, Component) {
    FIELDS(arrLangOB, goOver);
    OPERATIONS(ChooseLangClick, LangClick);
}

}  // namespace QProject
