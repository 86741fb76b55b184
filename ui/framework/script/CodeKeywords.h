#pragma once

#include <string_view>

#include "engine/base/Shared.h"
#include "ui/framework/script/Execution.h"

namespace Wrenkit::UI::Action {

class Procedure;

/// A keyword: a line to which the blocks after it belong. What it throws fails the script.
class CodeBase {
public:
    virtual ~CodeBase() = default;
    virtual bool CheckKeyword(std::string_view line) const = 0;  ///< whether the line holds it

    /// Takes a step of the keyword at the line `entry`; true when it was the last one.
    bool Execute(Procedure& proc, int entry);
    int GetAddress() const { return address; }  ///< where the script goes on

protected:
    virtual Execution Run(Procedure& proc) = 0;
    int address = -1;  ///< how far it has read

private:
    Execution execution;
};

/// Chooses between two blocks. The block after "If" answers a flag; both branches are needed, and one without
/// a block does nothing:
///
///     If
///     { ... }
///     Then
///     { ... }
///     Else
///     End If
class CodeIf : public CodeBase {
public:
    bool CheckKeyword(std::string_view line) const override { return line == "If"; }

private:
    Execution Run(Procedure& proc) override;
};

/// Stores what the block after the line answers: "name =", "{", ..., "}".
class CodeVar : public CodeBase {
public:
    bool CheckKeyword(std::string_view line) const override;

private:
    Execution Run(Procedure& proc) override;
};

engine::Shared<CodeBase> GetCodeKeyword(std::string_view line);  ///< none when the line holds none

}  // namespace Wrenkit::UI::Action
