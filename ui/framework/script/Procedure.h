#pragma once

#include <cstdint>
#include <memory>
#include <string>

#include "engine/base/List.h"
#include "engine/base/OrderedMap.h"
#include "engine/base/Shared.h"
#include "ui/framework/script/CodeKeywords.h"
#include "ui/framework/script/ICommand.h"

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
    Procedure(const Procedure&) = delete;
    Procedure& operator=(const Procedure&) = delete;

    void UpdateProcedure();  ///< one step

    /// A run inside of this one, beginning at a line of it. Who creates it has it take its steps.
    Procedure CreateProcedure(std::string procedureName, int entry) const;
    /// One step of such a run: whether more are to follow. Its failure is thrown, so that the other fails
    /// too.
    bool GoesOn();

    bool IsFinished() const { return state == TaskState::Finished; }
    bool IsError() const { return state == TaskState::Error; }
    void Kill() { state = TaskState::Error; }

    /// Waiting commands set it on the outermost run. No effect after the end.
    void SetCoroutineMode(bool waits);
    bool IsCoroutineMode() const { return state == TaskState::RunCoroutine; }

    /// Goes on at that line, even after its end. A line that isn't there changes nothing.
    void Goto(int address);
    int GetAddress() const { return pointer; }  ///< index of the line that is read next

    const std::string& GetName() const { return name; }
    const Lines& GetCodes() const { return *codes; }

    /// What the last command that computes something has answered.
    const ScriptValue& GetReturnObject() const { return returnObject; }
    void SetReturnObject(ScriptValue value) { returnObject = std::move(value); }

    void SetVariable(const std::string& variable, ScriptValue value);
    ScriptValue GetVariable(std::string_view variable) const { return stackMemory.get(variable); }

    bool waitsForPlayer = false;  ///< on the outermost run: a box is open that he must be able to answer

private:
    enum class CodeState : std::int32_t { Build = 0, RunCommand = 1, RunKeyword = 2 };

    Procedure(const Procedure& owner, std::string procedureName, int entry);
    void Build();
    void RunCommand();
    void RunKeyword();
    void Fail(const std::string& why);

    std::string name;  ///< for the log
    std::shared_ptr<const Lines> codes;
    Procedure* root;
    int depth = 0;  ///< how many others it runs inside of
    int pointer = 0;
    int brace = 0;  ///< how many blocks are open
    TaskState state = TaskState::Run;
    CodeState codeState = CodeState::Build;
    int codeLine = 0;  ///< index of the command's line
    engine::Shared<ICommand> codeCommand;
    engine::Shared<CodeBase> codeKeyword;
    engine::OrderedMap<std::string, ScriptValue> stackMemory;
    ScriptValue returnObject;
};

}  // namespace Wrenkit::UI::Action
