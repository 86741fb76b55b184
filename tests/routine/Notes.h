#pragma once

#include <string>
#include <utility>

#include "engine/session/Session.h"
#include "engine/time/Clock.h"

/// What the code under test reports, one word after the other. Each session starts without any.
struct Notes {
    std::string text;
};

inline void note(const std::string& word) {
    std::string& text = engine::sessionState<Notes>().text;
    text += (text.empty() ? "" : " ") + word;
}
/// The word with the number of the frame in which it was said.
inline void noteFrame(const std::string& word) {
    note(word + "@" + std::to_string(engine::clock().frameNumber()));
}
inline std::string notes() {
    return std::exchange(engine::sessionState<Notes>().text, {});
}

/// Reports its own end, as a scope guard would act then.
struct NotesEnd {
    std::string name;
    ~NotesEnd() { note("~" + name); }
};
