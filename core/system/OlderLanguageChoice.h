#pragma once

#include "core/Game.h"
#include "engine/math/Vector3.h"
#include "engine/object/Component.h"

namespace QProject {

/// A choice of language that a splash screen can hold: the panel `goLangChoose` of the game system with a
/// button for each CountryUseLanguages value, which has the children "Label" and "Flag". The first button
/// closes it.
class OlderLanguageChoice : public Component {
public:
    // Set in the scene.
    List<Handle<SceneObject>> arrLangOB;  ///< the buttons
    Handle<SceneObject> goOver;           ///< lies over the chosen one

    void ChooseLangClick();  ///< opens it
    void LangClick(Handle<SceneObject> clicked);
    void MoveOverSelect(const Vector3& position);

    /// The language of the country that the player was found in, as long as none was chosen.
    static void ResetLang();
    static void ResetLangByPhoneLang();  ///< English, whatever the phone speaks

    /// What the older screen of downloads tells meanwhile, in the player's language.
    struct LoadingTexts {
        List<std::string> staticLoadingCDNTextLocalize;
        std::string downloadExtraDataLabel;
    };
    static LoadingTexts LocalizeStaticText();
};

}  // namespace QProject
