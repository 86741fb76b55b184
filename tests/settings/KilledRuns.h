#pragma once

#include <gtest/gtest.h>
#include <signal.h>
#include <sys/wait.h>
#include <unistd.h>

#include <cerrno>
#include <random>
#include <system_error>

#include "engine/settings/Settings.h"

namespace engine {

/// Tells the pipe of a killed run which numbers are safe: a commit that finds the disk busy is tried again.
class SafeNumbers {
public:
    explicit SafeNumbers(int pipe) : pipe_(pipe) {
        settings().committed = [this] { isCommitted_ = true; };
    }
    void tell(int number) {
        while (!isCommitted_) settings().flush();
        isCommitted_ = false;
        if (write(pipe_, &number, sizeof(number)) != sizeof(number)) _exit(1);
    }

private:
    int pipe_;
    bool isCommitted_ = false;
};

/// Processes that are killed while they work, each at another moment.
class KilledRuns {
public:
    /// `work` gets a pipe for its `SafeNumbers`, and never returns. `safe` becomes the last of them. Every
    /// fourth run may die before it has told one.
    template <class Work>
    void next(int& safe, const Work& work) {
        int pipes[2];
        if (pipe(pipes) != 0) throw std::system_error(errno, std::generic_category(), "pipe");
        const pid_t child = fork();
        if (child < 0) throw std::system_error(errno, std::generic_category(), "fork");
        if (child == 0) {
            work(pipes[1]);
            _exit(1);
        }
        close(pipes[1]);
        const auto takeNumber = [&] { return read(pipes[0], &safe, sizeof(safe)) == sizeof(safe); };
        if (run_++ % 4 != 0) {
            EXPECT_TRUE(takeNumber());
        }
        usleep(random_() % 5000);
        kill(child, SIGKILL);
        waitpid(child, nullptr, 0);
        while (takeNumber()) {
        }
        close(pipes[0]);
    }

private:
    int run_ = 0;
    std::mt19937 random_{1};
};

}  // namespace engine
