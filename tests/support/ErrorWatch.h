#pragma once

#include <string>
#include <vector>

#include "engine/base/Error.h"
#include "engine/base/Log.h"

namespace engine {

/// While it lives, an error in the log that nobody expected fails the test. The layer logs what a callback
/// throws and goes on, so a test of the running game would pass over it otherwise. Every such test has one,
/// declared before its session.
class ErrorWatch {
public:
    /// What fails the test; the tests' `main` sets it. A benchmark just ends.
    static inline void (*fail)(const std::string& text) = [](const std::string& text) { throw Error(text); };

    ErrorWatch() {
        log::theLog().hook = [this](const Log::Line& line) { see(line); };
    }
    ErrorWatch(const ErrorWatch&) = delete;
    ~ErrorWatch() { log::theLog().hook = nullptr; }

    /// Errors that hold this text are part of the test.
    void expect(std::string text) { expected_.push_back(std::move(text)); }

private:
    static constexpr int kMostTold = 10;  // one error in each frame would fill the screen

    void see(const Log::Line& line) {
        if (line.level != Log::Level::Error) return;
        for (const std::string& text : expected_) {
            if (line.text.find(text) != std::string::npos) return;
        }
        if (++told_ <= kMostTold) fail("An error was logged: " + line.text);
    }

    std::vector<std::string> expected_;
    int told_ = 0;
};

}  // namespace engine
