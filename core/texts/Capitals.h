#pragma once

#include "core/util/QUtil.h"
#include "engine/base/Text.h"

namespace QProject {

/// The text of that number, in capital letters.
inline std::string Capitals(int text) {
    return toUpper(QUtil::GetString(text));
}

}  // namespace QProject
