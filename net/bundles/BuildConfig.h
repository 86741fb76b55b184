#pragma once

#include "core/Game.h"
#include "ui/framework/build/BuildConfig.h"

namespace engine {
class TextAsset;
}

namespace QProject {

/// How this game is built for each store: the framework's settings, with its own name. Tools that build it
/// read them; the running game doesn't ask.
class BuildConfig : public Wrenkit::Build::Configuration::BuildConfig {
public:
    static constexpr const char* DEFAULT_BUILD_NAME = "Duskward2";

    BuildConfig() : Wrenkit::Build::Configuration::BuildConfig(DEFAULT_BUILD_NAME) {}

    using Wrenkit::Build::Configuration::BuildConfig::LoadConfig;
    void LoadConfig(const Handle<TextAsset>& file);

    /// The text of an element below the root. Without it, `text` stays as it is.
    static void ReadDataField(const XmlElement& document, std::string_view name, std::string& text);
};

}  // namespace QProject
