#pragma once

#include <cstdint>

namespace QProject {

/// The choice of language by the phone.
enum class PermissionLanguage : std::int32_t {
    English,
    German,
    Russian,
    French,
    Italian,
    Japan,
    TChinese,
    SChinese,
    Spanish,
    Thai,
    Korean,
    Vietnam,
    Brazil,
    Turkish,
    Indonesia
};

}  // namespace QProject
