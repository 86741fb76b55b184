/*
 * Sorts characters by their Unicode general category, as utf8proc reports it.
 */
#include "engine/base/WordCharacters.h"

#include <utf8proc.h>

namespace engine {

bool isWordCharacter(char32_t character) {
    const utf8proc_category_t kind = utf8proc_category(static_cast<utf8proc_int32_t>(character));
    // Lu, Ll, Lt, Lm and Lo have consecutive values.
    const bool isLetter = kind >= UTF8PROC_CATEGORY_LU && kind <= UTF8PROC_CATEGORY_LO;
    return isLetter || kind == UTF8PROC_CATEGORY_MN || kind == UTF8PROC_CATEGORY_ND ||
           kind == UTF8PROC_CATEGORY_PC;
}

}  // namespace engine
