/*
 * Carries out a script as a state machine: one step reads a line and finds its command or keyword,
 * later steps execute that until it is done, then reading goes on. Nested runs share the lines and
 * the outermost run with their owner, but have their own position, block count and variables. A
 * nested failure leaves `GoesOn` as an exception, which fails the owner's line in turn. After an
 * error or the end, steps do nothing until `Goto` sets the run going again.
 */
#include "ui/framework/script/Procedure.h"

#include "engine/base/Error.h"
#include "engine/base/Log.h"
#include "ui/framework/script/Action.h"

namespace Wrenkit::UI::Action {

Procedure::Procedure(std::string procedureName, Lines lines)
    : name(std::move(procedureName)), codes(std::make_shared<const Lines>(std::move(lines))), root(this) {}

// Holds a plain pointer to the outermost run, which therefore has to outlive this one.
Procedure::Procedure(const Procedure& owner, std::string procedureName, int entry)
    : name(std::move(procedureName)),
      codes(owner.codes),
      root(owner.root),
      depth(owner.depth + 1),
      pointer(entry) {
    constexpr int kDeepest = 100;  // a block that calls itself would fill the stack
    if (entry < 0) throw engine::ArgumentError("A script has no line " + std::to_string(entry) + ".");
    // The outermost run has depth 0, so the 100th level still runs and the 101st throws.
    if (depth > kDeepest) throw engine::Error("'" + name + "' calls itself without end.");
}

Procedure Procedure::CreateProcedure(std::string procedureName, int entry) const {
    return Procedure(*this, std::move(procedureName), entry);
}

void Procedure::UpdateProcedure() {
    if (IsError() || IsFinished()) return;
    switch (codeState) {
        case CodeState::Build:
            return Build();
        case CodeState::RunCommand:
            return RunCommand();
        case CodeState::RunKeyword:
            return RunKeyword();
    }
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
    const Action& action = Action::GetInstance();
    const std::string& line = (*codes)[pointer];
    if (line == action.CodeBegin) {
        ++brace;
        ++pointer;
    } else if (line == action.CodeEnd) {
        // With the lines begin, command, end, command the count goes 1, then 0 at index 2: the run
        // finishes there and index 3 is not read.
        if (--brace == 0) {
            state = TaskState::Finished;
        } else {
            ++pointer;
        }
    } else if ((codeCommand = action.GetCommand(*this, line, *root))) {
        codeState = CodeState::RunCommand;
        // Moves on before the command runs, so that a `Goto` made by the command stays in force;
        // `codeLine` keeps the index for the log.
        codeLine = pointer++;
    } else if ((codeKeyword = GetCodeKeyword(line))) {
        // The pointer stays on this line: the keyword receives it and later tells where to go on.
        codeState = CodeState::RunKeyword;
    } else {
        Fail("Run proc: '" + name + "' error! " + line);
    }
}

void Procedure::RunCommand() {
    bool isDone = true, isError = true;  // as when it throws
    engine::guarded("UI script", [&] {
        isDone = codeCommand->Execute();
        isError = isDone && codeCommand->IsError();
    });
    // The command is kept, and the next step executes it again.
    if (!isDone) return;
    if (isError) {
        Fail("Run proc: '" + name + "' error at: " + std::to_string(codeLine) + "-> " + (*codes)[codeLine]);
    }
    codeCommand = nullptr;
    codeState = CodeState::Build;
}

void Procedure::RunKeyword() {
    bool isDone = true, isError = true;  // as when it throws
    engine::guarded("UI script", [&] {
        isDone = codeKeyword->Execute(*this, pointer);
        isError = false;
    });
    if (!isDone) return;
    pointer = codeKeyword->GetAddress();
    if (isError) Fail("Run keyword from '" + name + "' error at: " + std::to_string(pointer));
    codeKeyword = nullptr;
    codeState = CodeState::Build;
}

void Procedure::Fail(const std::string& why) {
    state = TaskState::Error;
    engine::log::error(why);
}

void Procedure::SetCoroutineMode(bool waits) {
    // Without this, a waiting command could bring a failed or finished run back to life.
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
