/*
 * Converts a command's arguments from their written text at each call, so nothing converted is
 * stored.
 */
#include "ui/framework/script/CmdBase.h"

#include "engine/base/Text.h"
#include "ui/framework/script/Procedure.h"

namespace Wrenkit::UI::Action {

void CmdBase::Reset() {
    isError = false;
    returnValue = {};
}

std::string CmdBase::Text(std::string_view argument) const {
    return DecodeString(Written(argument));
}

int CmdBase::Number(std::string_view argument) const {
    return engine::parse<int>(Written(argument));
}

ConstValueType CmdBase::Type(std::string_view argument) const {
    return ValueTypeNamed(Written(argument));
}

ViewLayerType CmdBase::Layer(std::string_view argument) const {
    return GetLayerTypeByString(Written(argument));
}

void CmdBase::Return(ScriptValue value) {
    // Kept in the command and handed to the procedure that runs it; the copy comes first because
    // the next line moves the value away.
    returnValue = value;
    proc->SetReturnObject(std::move(value));
}

}  // namespace Wrenkit::UI::Action
