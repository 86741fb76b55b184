/*
 * Puts the file's name before error lines and turns references such as "@Boss" into loaded
 * templates.
 */
#include "engine/assets/FileContext.h"

#include "engine/assets/Assets.h"
#include "engine/base/Error.h"
#include "engine/base/Log.h"
#include "engine/object/SceneObject.h"

namespace engine {

void FileContext::error(std::string_view text) {
    log::error(file_ + ": " + std::string(text));
}

Object* FileContext::find(std::string_view reference) {
    // A reference without the leading @ counts as not found, so `resolve` throws for it and
    // `assign` never sees null.
    if (!reference.starts_with('@')) return nullptr;
    return assets().load(typeid(SceneObject), reference.substr(1));
}

void FileContext::resolve(std::string reference, void* value, void (*assign)(void* value, Object* found)) {
    Object* found = find(reference);
    if (!found) throw FormatError("there is no \"" + reference + "\"");
    assign(value, found);
}

}  // namespace engine
