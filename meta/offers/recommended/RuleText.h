#pragma once

#include <string_view>

#include "engine/assets/Assets.h"
#include "engine/assets/TextAsset.h"
#include "engine/base/Json.h"

namespace QProject {

/// The rules of the older offers lie in JSON files under Config/Recommend. Absent when there is none.
inline engine::Json ReadOfferRules(std::string_view path) {
    const engine::Handle<engine::TextAsset> file = engine::load<engine::TextAsset>(path);
    return file ? engine::Json::tryParse(file->text()) : engine::Json();
}

}  // namespace QProject
