#pragma once

#include <string>
#include <string_view>

#include "engine/base/Event.h"
#include "engine/base/Format.h"
#include "engine/base/List.h"
#include "engine/base/OrderedMap.h"
#include "ui/framework/Systems.h"

namespace engine {
class TextAsset;
}

namespace Wrenkit {

class Localization;
class ResourceSystem;

/// The framework's own texts by key, in the language that the user context names under "Language". Without a
/// language, or without a text, a key is its own text.
///
/// The texts of a language lie in an asset of their own, or in one table "texts" with a column for each
/// language; the game's settings say which.
class LocalizationSystem : public ISystem {
public:
    using Observer = std::function<void(const std::string& language)>;

    static engine::Handle<LocalizationSystem> Instance() { return Systems::Find<LocalizationSystem>(); }

    void Setup() override;
    bool IsReady() const override { return _isReady; }  ///< a table "texts" was read

    const std::string& CurLang() const { return _Lang; }  ///< empty before the first one
    /// The context tells texts of one key apart: the first one counts whose context ends with it.
    std::string GetText(const std::string& key, std::string_view context = {}) const;

    /// Texts hold their line breaks as a backslash and an n.
    static std::string WithLineBreaks(std::string_view text);

    /// Gets the present language at once, then each one when its texts are there.
    engine::EventToken Subscribe(Observer observer);
    void Unsubscribe(engine::EventToken token) { subjectLang.remove(token); }

    /// Adds a further table of the same form, which lasts through changes of the language. False when it
    /// can't be read now; it is tried again with the next language.
    bool LoadCDNTexts(const std::string& path, engine::Handle<engine::TextAsset> asset = nullptr);
    bool ReLoadCDNTexts(const std::string& path);  ///< reads it again

private:
    /// A table "texts" as seen in one language.
    struct TextTable {
        engine::List<std::string> langs;  ///< names of the columns; the first one holds the keys
        int langIndex = 0;
        engine::OrderedMap<std::string, std::string> texts;

        enum class Kind { Main, Further };
        void Add(std::string_view text, Kind kind);
    };

    void SetCurLang(const std::string& language);
    bool LoadTextTable(const std::string& language);
    bool LoadTableAsset(const std::string& language);
    template <class Kind>
    engine::Handle<Kind> Load(const std::string& path) const;
    bool AddFurther(engine::Handle<engine::TextAsset> asset, const std::string& path);

    engine::Handle<ResourceSystem> rs;
    engine::Event<const std::string&> subjectLang;
    std::string _Lang;
    engine::Handle<Localization> loc;
    TextTable table;
    engine::List<std::string> bundleTextPaths;
    bool _isReady = false;
};

/// Short ways to the installed localization system; without one, keys are their own texts.
struct LOC {
    static std::string GetText(const std::string& key);
    /// Fills the places {0}, {1} ... of the text.
    template <class... Values>
    static std::string GetText(const std::string& key, const Values&... values) {
        return engine::format(GetText(key), values...);
    }
    static bool LoadCDNTexts(const std::string& path, engine::Handle<engine::TextAsset> asset = nullptr);
};

}  // namespace Wrenkit
