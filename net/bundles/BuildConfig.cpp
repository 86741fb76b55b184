/*
 * Adds two loaders to the framework's settings: LoadConfig reads the given file or falls back to
 * InitData, and ReadDataField copies one element's text, with a warning if it isn't there.
 */
#include "net/bundles/BuildConfig.h"

#include "engine/assets/TextAsset.h"
#include "engine/base/Format.h"
#include "engine/base/Log.h"
#include "engine/base/Xml.h"

namespace QProject {

void BuildConfig::LoadConfig(const Handle<TextAsset>& file) {
    file ? Read(file->name(), file->text()) : InitData();
}

void BuildConfig::ReadDataField(const XmlElement& document, std::string_view name, std::string& text) {
    if (const XmlElement* field = document.find(name)) {
        text = field->text;
    } else {
        log::warning(format("Field {0} not found!", name));
    }
}

}  // namespace QProject
