#include "ui/framework/script/CodeKeywords.h"

#include "engine/base/Error.h"
#include "engine/base/Text.h"
#include "ui/framework/script/Procedure.h"

namespace Wrenkit::UI::Action {

namespace {

/// The line of a keyword outside of all blocks that begin on the way to it.
int GotoKeyword(const Procedure::Lines& codes, int from, std::string_view keyword) {
    int depth = 0;
    for (int address = from; address < codes.size(); ++address) {
        const std::string& line = codes[address];
        if (line == keyword && depth == 0) return address;
        if (line == kCodeBegin) ++depth;
        if (line == kCodeEnd) --depth;
    }
    throw engine::Error("An \"If\" without \"" + std::string(keyword) + "\".");
}

bool BeginsBlock(const Procedure::Lines& codes, int address) {
    return address < codes.size() && codes[address] == kCodeBegin;
}

std::string VariableName(std::string_view line) {
    return std::string(engine::trimmed(line.substr(0, line.find('='))));
}

bool IsAssignment(std::string_view line) {
    return engine::split(line, '=').size() == 2 && !engine::contains(VariableName(line), " ");
}

}  // namespace

Execution CodeIf(Procedure& proc) {
    const Procedure::Lines& codes = proc.GetCodes();
    proc.SetAddress(proc.GetAddress() + 1);
    Procedure condition(proc, "If", proc.GetAddress());
    condition.SetVariable("A", proc.GetVariable("A"));
    condition.SetVariable("B", proc.GetVariable("B"));
    co_await kNextStep;
    while (condition.GoesOn()) co_await kNextStep;

    const int after = condition.GetAddress() + 1;
    proc.SetAddress(after);
    const bool* holds = std::get_if<bool>(&condition.GetReturnObject());
    if (!holds) throw engine::Error("The condition of an \"If\" answers no flag.");
    const char* branchName = *holds ? "Then" : "Else";
    const int branchStart = GotoKeyword(codes, after, branchName) + 1;
    if (BeginsBlock(codes, branchStart)) {
        Procedure branch(proc, branchName, branchStart);
        co_await kNextStep;
        while (branch.GoesOn()) co_await kNextStep;
    }
    proc.SetAddress(GotoKeyword(codes, after, "End If") + 1);
}

Execution CodeVar(Procedure& proc) {
    const std::string variable = VariableName(proc.GetCodes()[proc.GetAddress()]);
    proc.SetAddress(proc.GetAddress() + 1);
    Procedure value(proc, variable + "=", proc.GetAddress());
    co_await kNextStep;
    while (value.GoesOn()) co_await kNextStep;
    proc.SetVariable(variable, value.GetReturnObject());
    proc.SetAddress(value.GetAddress() + 1);
}

Keyword GetCodeKeyword(std::string_view line) {
    if (line == "If") return CodeIf;
    return IsAssignment(line) ? CodeVar : nullptr;
}

}  // namespace Wrenkit::UI::Action
