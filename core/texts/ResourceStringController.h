#pragma once

#include "core/Game.h"
#include "engine/object/Component.h"

namespace QProject {

/// The languages of the text tables.
enum class Language : std::int32_t {
    None = 0,
    English = 1,
    German = 2,
    Russian = 3,
    French = 4,
    Italian = 5,
    Japanese = 6,
    TraditionalChinese = 7,
    SimplifiedChinese = 8,
    Spanish = 9,
    Thai = 10,
    Korean = 11,
    Vietnamese = 12,
    BrazilianPortuguese = 13,
    Turkish = 14,
    Indonesian = 15
};

/// Every text that the game shows by number comes from the table of the chosen language.
class ResourceStringController : public Component {
public:
    static constexpr const char* BUNDLE = "ResourceString.qvobj";
    /// Set when the component is created; none before the first scene.
    static Handle<ResourceStringController> Instance();

    bool Loaded = false;  ///< a table can be read; off while another language loads

    Language language() const { return _language; }
    /// Also stores the choice. The texts change with the next load.
    void SetLanguage(Language language);
    /// Loads the table of the current language. A load that still runs is stopped: the last choice wins.
    void LoadBundleData();

    /// The text of a number; the fallback while there is none.
    static std::string GetLocalizedString(int id, const std::string& fallback = {});
    /// For a number written as text. One without a text gives the number itself.
    static std::string GetLocalizedString(const std::string& id, const std::string& fallback);

    void created() override;

private:
    Routine DoLoadBundleData();

    Language _language = Language::English;
    RoutineHandle load;
};

}  // namespace QProject
