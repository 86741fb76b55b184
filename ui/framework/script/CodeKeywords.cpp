/*
 * Runs the keywords that own blocks of lines: the "If" and the assignment. The first Execute
 * starts a coroutine and each call moves it on; the coroutine runs a block as a child procedure
 * and gives up control between the child's steps. The member `address` must end on the line after
 * the keyword's last block, since the script goes on there.
 */
#include "ui/framework/script/CodeKeywords.h"

#include "engine/base/Error.h"
#include "engine/base/Text.h"
#include "ui/framework/script/Action.h"
#include "ui/framework/script/Procedure.h"

namespace Wrenkit::UI::Action {

using engine::Shared;

namespace {

/// The line of a keyword outside of all blocks that begin on the way to it.
int GotoKeyword(const Procedure::Lines& codes, int from, std::string_view keyword) {
    const Action& action = Action::GetInstance();
    int depth = 0;
    for (int address = from; address < codes.size(); ++address) {
        const std::string& line = codes[address];
        // Tested at depth 0 only, so the "Then" of an "If" nested in a block is passed over.
        if (line == keyword && depth == 0) return address;
        if (line == action.CodeBegin) ++depth;
        if (line == action.CodeEnd) --depth;
    }
    throw engine::Error("An \"If\" without \"" + std::string(keyword) + "\".");
}

bool BeginsBlock(const Procedure::Lines& codes, int address) {
    return address < codes.size() && codes[address] == Action::GetInstance().CodeBegin;
}

std::string VariableName(std::string_view line) {
    return std::string(engine::trimmed(line.substr(0, line.find('='))));
}

}  // namespace

bool CodeBase::Execute(Procedure& proc, int entry) {
    if (!execution) {
        // Set before Run, which finds its blocks from here.
        address = entry;
        execution = Run(proc);
    }
    return execution.Execute();
}

Execution CodeIf::Run(Procedure& proc) {
    const Procedure::Lines& codes = proc.GetCodes();
    Procedure checkCondition = proc.CreateProcedure("If", ++address);
    // A comparison such as "AEqualB" reads these from the procedure it runs in, which is the
    // child.
    checkCondition.SetVariable("A", proc.GetVariable("A"));
    checkCondition.SetVariable("B", proc.GetVariable("B"));
    co_await kNextStep;
    while (checkCondition.GoesOn()) co_await kNextStep;

    address = checkCondition.GetAddress() + 1;
    const bool* holds = std::get_if<bool>(&checkCondition.GetReturnObject());
    if (!holds) throw engine::Error("The condition of an \"If\" answers no flag.");
    const char* branch = *holds ? "Then" : "Else";
    // For "Else" the search passes the "Then" line and its block, whose lines lie at depth 1.
    const int branchStart = GotoKeyword(codes, address, branch) + 1;
    if (BeginsBlock(codes, branchStart)) {
        Procedure runCondition = proc.CreateProcedure(branch, branchStart);
        co_await kNextStep;
        while (runCondition.GoesOn()) co_await kNextStep;
    }
    // Searched from behind the condition again, so both branches are passed whichever of them ran.
    address = GotoKeyword(codes, address, "End If") + 1;
}

bool CodeVar::CheckKeyword(std::string_view line) const {
    // Exactly one '=' with no space inside the name; the space before '=' is trimmed, so "gold ="
    // names "gold".
    return engine::split(line, '=').size() == 2 && !engine::contains(VariableName(line), " ");
}

Execution CodeVar::Run(Procedure& proc) {
    const std::string variableName = VariableName(proc.GetCodes()[address]);
    Procedure function = proc.CreateProcedure(variableName + "=", ++address);
    co_await kNextStep;
    while (function.GoesOn()) co_await kNextStep;
    proc.SetVariable(variableName, function.GetReturnObject());
    address = function.GetAddress() + 1;
}

Shared<CodeBase> GetCodeKeyword(std::string_view line) {
    // New ones at each call, because a keyword keeps its address and its steps; shared ones would
    // mix up scripts.
    const Shared<CodeBase> codeKeywords[] = {Shared<CodeIf>::make(), Shared<CodeVar>::make()};
    for (const Shared<CodeBase>& keyword : codeKeywords) {
        if (keyword->CheckKeyword(line)) return keyword;
    }
    return nullptr;
}

}  // namespace Wrenkit::UI::Action
