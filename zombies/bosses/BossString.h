#pragma once

#include "core/definitions/RovivuModel.h"

namespace QProject {

/// One of the numbers that the battle gives its boss, such as "3;0;1"; 0 for one that it leaves out.
int BossStringField(RovivuModel boss, int field);

}  // namespace QProject
