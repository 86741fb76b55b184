#include "ui/framework/script/Procedure.h"

#include "engine/base/Error.h"
#include "engine/base/Log.h"
#include "ui/framework/script/Action.h"
#include "ui/framework/script/CodeKeywords.h"
#include "ui/framework/script/CommandLine.h"

namespace Wrenkit::UI::Action {

Procedure::Procedure(std::string procedureName, Lines lines)
    : name(std::move(procedureName)), codes(std::make_shared<const Lines>(std::move(lines))), root(this) {}

Procedure::Procedure(const Procedure& owner, std::string procedureName, int entry)
    : name(std::move(procedureName)),
      codes(owner.codes),
      root(owner.root),
      depth(owner.depth + 1),
      pointer(entry) {
    constexpr int kDeepest = 100;  // a block that calls itself would fill the stack
    if (entry < 0) throw engine::ArgumentError("A script has no line " + std::to_string(entry) + ".");
    if (depth > kDeepest) throw engine::Error("'" + name + "' calls itself without end.");
}

void Procedure::UpdateProcedure() {
    if (IsError() || IsFinished()) return;
    if (codeState == CodeState::Build) return Build();
    try {
        if (!execution.Execute()) return;
    } catch (...) {
        engine::log::caught("UI script");
        Fail(codeState == CodeState::RunCommand
                 ? "Run proc: '" + name + "' error at: " + std::to_string(codeLine) + "-> " +
                       (*codes)[codeLine]
                 : "Run keyword from '" + name + "' error at: " + std::to_string(pointer));
    }
    execution = {};
    codeState = CodeState::Build;
}

bool Procedure::GoesOn() {
    UpdateProcedure();
    if (IsError()) throw engine::Error("'" + name + "' has failed.");
    return !IsFinished();
}

/// Reads the next line. What it asks for begins with the next step.
void Procedure::Build() {
    if (pointer >= codes->size()) {
        state = TaskState::Finished;
        return;
    }
    const std::string& line = (*codes)[pointer];
    if (line == kCodeBegin) {
        ++brace;
        ++pointer;
    } else if (line == kCodeEnd) {
        if (--brace == 0) {
            state = TaskState::Finished;
        } else {
            ++pointer;
        }
    } else if (CommandLine asked(line, *this); const Command command = asked.GetCommand()) {
        Begin(CodeState::RunCommand, command(std::move(asked)));
        ++pointer;
    } else if (const Keyword keyword = GetCodeKeyword(line)) {
        Begin(CodeState::RunKeyword, keyword(*this));
    } else {
        Fail("Run proc: '" + name + "' error! " + line);
    }
}

void Procedure::Begin(CodeState kind, Execution begun) {
    codeState = kind;
    codeLine = pointer;
    execution = std::move(begun);
}

void Procedure::Fail(const std::string& why) {
    state = TaskState::Error;
    engine::log::error(why);
}

void Procedure::SetCoroutineMode(bool waits) {
    if (IsError() || IsFinished()) return;
    state = waits ? TaskState::RunCoroutine : TaskState::Run;
}

void Procedure::Goto(int address) {
    if (address < 0 || address >= codes->size()) return;
    pointer = address;
    state = TaskState::Run;
}

void Procedure::SetVariable(const std::string& variable, ScriptValue value) {
    stackMemory.set(variable, std::move(value));
}

}  // namespace Wrenkit::UI::Action
