#pragma once

#include <string_view>

#include "ui/framework/script/Execution.h"

namespace Wrenkit::UI::Action {

class Procedure;

// What scripts are built from, each alone on its line.
inline constexpr std::string_view kCodeBegin = "{";
inline constexpr std::string_view kCodeEnd = "}";

/// Carries out the keyword at the procedure's present line, and sets the line after all that belongs to it.
using Keyword = Execution (*)(Procedure& proc);

/// Chooses between two blocks. The block after "If" answers a flag; both branches are needed, and one without
/// a block does nothing:
///
///     If
///     { ... }
///     Then
///     { ... }
///     Else
///     End If
Execution CodeIf(Procedure& proc);

/// Stores what the block after the line answers: "name =", "{", ..., "}".
Execution CodeVar(Procedure& proc);

/// Null when the line holds none.
Keyword GetCodeKeyword(std::string_view line);

}  // namespace Wrenkit::UI::Action
