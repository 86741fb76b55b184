#pragma once

#include <cstdint>
#include <memory>
#include <string>

#include "engine/base/List.h"
#include "engine/base/OrderedMap.h"
#include "ui/framework/script/Execution.h"
#include "ui/framework/script/ScriptValue.h"

namespace Wrenkit::UI::Action {

enum class TaskState : std::int32_t {
    Run = 0,           ///< as many steps as it can in each frame
    RunCoroutine = 1,  ///< one step in each frame: it waits for something
    Error = 2,
    Finished = 3
};

/// One run of a script. It ends with the block that begins at its entry, else with the last line.
///
/// Conditions, branches, values and calls are runs inside of it over the same lines. They have variables of
/// their own, and each of their steps is one of hers.
class Procedure {
public:
    using Lines = engine::List<std::string>;

    Procedure(std::string procedureName, Lines lines);
    /// Inside of another one, beginning at a line of it.
    Procedure(const Procedure& owner, std::string procedureName, int entry);
    Procedure(const Procedure&) = delete;
    Procedure& operator=(const Procedure&) = delete;

    void UpdateProcedure();  ///< one step
    /// One step of a run inside of another one: whether more are to follow. Its failure is thrown, so that
    /// the other fails too.
    bool GoesOn();

    bool IsFinished() const { return state == TaskState::Finished; }
    bool IsError() const { return state == TaskState::Error; }
    void Kill() { state = TaskState::Error; }

    /// Waiting commands set it on the outermost run, see `Root`. No effect after the end.
    void SetCoroutineMode(bool waits);
    bool IsCoroutineMode() const { return state == TaskState::RunCoroutine; }

    /// Goes on at that line, even after its end. A line that isn't there changes nothing.
    void Goto(int address);
    int GetAddress() const { return pointer; }  ///< index of the line that is read next
    void SetAddress(int address) { pointer = address; }

    const std::string& GetName() const { return name; }
    const Lines& GetCodes() const { return *codes; }
    Procedure& Root() const { return *root; }

    /// What the last command that computes something has answered.
    const ScriptValue& GetReturnObject() const { return returnObject; }
    void SetReturnObject(ScriptValue value) { returnObject = std::move(value); }

    void SetVariable(const std::string& variable, ScriptValue value);
    ScriptValue GetVariable(std::string_view variable) const { return stackMemory.get(variable); }

    bool waitsForPlayer = false;  ///< on the outermost run: a box is open that he must be able to answer

private:
    enum class CodeState : std::int32_t { Build = 0, RunCommand = 1, RunKeyword = 2 };

    void Build();
    void Begin(CodeState kind, Execution begun);
    void Fail(const std::string& why);

    std::string name;  ///< for the log
    std::shared_ptr<const Lines> codes;
    Procedure* root;
    int depth = 0;  ///< how many others it runs inside of
    int pointer = 0;
    int brace = 0;  ///< how many blocks are open
    TaskState state = TaskState::Run;
    CodeState codeState = CodeState::Build;
    int codeLine = 0;  ///< index of the line that is carried out
    engine::OrderedMap<std::string, ScriptValue> stackMemory;
    ScriptValue returnObject;
    Execution execution;
};

}  // namespace Wrenkit::UI::Action
