#pragma once

#include <string>
#include <string_view>

#include "ui/framework/UIEvent.h"
#include "ui/framework/ViewLayerType.h"
#include "ui/framework/script/Execution.h"
#include "ui/framework/script/ICommand.h"

namespace Wrenkit::UI::Action {

/// Base of the commands: knows what its line says. By itself it does nothing.
class CmdBase : public ICommand, public IEventSender {
public:
    Procedure* proc = nullptr;
    Procedure* rootProc = nullptr;
    std::string function;
    Input input;
    bool isError = false;
    ScriptValue returnValue;

    const std::string& GetCommandName() const override { return function; }
    bool Execute() override { return true; }
    bool IsError() const override { return isError; }
    void Reset() override;
    void SetProcedure(Procedure& running) override { proc = &running; }
    void SetRootProcedure(Procedure& root) override { rootProc = &root; }
    void SetFunction(const std::string& word) override { function = word; }
    void SetInput(Input arguments) override { input = std::move(arguments); }
    ScriptValue GetReturnValue() const override { return returnValue; }

    // Its arguments.
    std::string Written(std::string_view argument) const { return input.get(argument); }  ///< or empty
    std::string Text(std::string_view argument) const;     ///< without its escapes
    int Number(std::string_view argument) const;           ///< throws when it is missing or no number
    ConstValueType Type(std::string_view argument) const;  ///< `String` unless it names another
    ViewLayerType Layer(std::string_view argument) const;  ///< `Main` unless it names another

    void Return(ScriptValue value);  ///< to the script
};

/// A command made of a function that does everything at once: `AtOnce<CmdGoto>`. What it throws fails the
/// script.
template <void (*kFunction)(CmdBase& line)>
class AtOnce : public CmdBase {
public:
    bool Execute() override {
        kFunction(*this);
        return true;
    }
};

/// A command made of a function that takes several steps: `InSteps<CmdCall>`.
template <Execution (*kFunction)(CmdBase& line)>
class InSteps : public CmdBase {
public:
    void Reset() override {
        CmdBase::Reset();
        execution = {};
    }
    bool Execute() override {
        if (!execution) execution = kFunction(*this);
        return execution.Execute();
    }

private:
    Execution execution;
};

}  // namespace Wrenkit::UI::Action
