#pragma once

#include <string_view>

#include "core/definitions/RovivuModel.h"

namespace QProject {

/// One of the numbers that the battle gives its boss, such as "3;0;1"; 0 for one that it leaves out.
int BossStringField(std::string_view text, int field);
/// Of the present battle; a raid borrows that of the campaign's battle against this kind.
int BossStringField(RovivuModel boss, int field);

}  // namespace QProject
