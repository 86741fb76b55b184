#pragma once

#include <stdexcept>
#include <string>

namespace engine {

/// Base of everything the layer and the game throw. One callback, handler or routine step that throws is
/// logged and ends there; the frame goes on.
class Error : public std::runtime_error {
public:
    using std::runtime_error::runtime_error;
};

/// Gives each kind of error a class of its own, so that callers can catch just that kind.
template <class Kind>
class ErrorOf : public Error {
public:
    using Error::Error;
};

using MissingReference = ErrorOf<struct MissingReferenceKind>;  ///< a handle to nothing or to a dead object
using WrongCast = ErrorOf<struct WrongCastKind>;
using IndexError = ErrorOf<struct IndexErrorKind>;
using MissingKey = ErrorOf<struct MissingKeyKind>;
using FormatError = ErrorOf<struct FormatErrorKind>;      ///< text that does not read as what it should be
using ArgumentError = ErrorOf<struct ArgumentErrorKind>;  ///< an argument out of its range, named in the text
using MissingElement = ErrorOf<struct MissingElementKind>;  ///< strict access to an absent JSON or XML node
using NotImplemented = ErrorOf<struct NotImplementedKind>;
using FileError = ErrorOf<struct FileErrorKind>;

}  // namespace engine
