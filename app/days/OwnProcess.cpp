/*
 * Runs work in forked children, which begin with a copy of the parent's memory and can't change
 * the parent's own. Begin turns the answer of the work into an exit code. InOwnProcess waits for
 * one child and takes its Json from shared memory; ShareOut starts several and gathers their exit
 * codes.
 */
#include "app/days/OwnProcess.h"

#include <sys/mman.h>
#include <sys/wait.h>
#include <unistd.h>

#include <algorithm>
#include <csignal>
#include <cstdio>
#include <cstring>
#include <memory>
#include <thread>

#include "core/Game.h"
#include "engine/base/Error.h"
#include "engine/base/Log.h"

namespace QProject {

namespace {

/// The number of a process that answers by its end whether the work went well.
pid_t Begin(const std::function<bool()>& work) {
    // Otherwise parent and child would both print what is still buffered.
    std::fflush(nullptr);
    const pid_t child = fork();
    if (child < 0) throw Error("no other process can be started");
    if (child > 0) return child;
    bool isFine = false;
    guarded("a run", [&] { isFine = work(); });
    std::fflush(nullptr);
    // Leaves without running the destructors and exit handlers copied from the parent, which would
    // clean up what it still uses.
    _exit(isFine ? 0 : 1);
}

}  // namespace

Json InOwnProcess(const std::function<Json()>& work, bool mayLogErrors) {
    constexpr std::size_t kMostText = 1 << 16;
    void* shared = mmap(nullptr, kMostText, PROT_READ | PROT_WRITE, MAP_SHARED | MAP_ANONYMOUS, -1, 0);
    if (shared == MAP_FAILED) throw Error("there is no memory to share with a run");
    const std::unique_ptr<void, void (*)(void*)> answer(shared, [](void* text) { munmap(text, kMostText); });
    const pid_t child = Begin([&] {
        const std::string text = work().write();
        // The text has to fit into 65536 bytes with its closing zero, by which the parent finds
        // its end.
        std::memcpy(shared, text.c_str(), std::min(text.size() + 1, kMostText));
        return mayLogErrors || log::theLog().count(Log::Level::Error) == 0;
    });
    int status = 0;
    waitpid(child, &status, 0);
    if (WIFSIGNALED(status) && WTERMSIG(status) == SIGKILL) return {};
    if (!WIFEXITED(status) || WEXITSTATUS(status) != 0) throw Error("a run ended in an error");
    return Json::parse(static_cast<const char*>(shared));
}

bool ShareOut(int pieces, const std::function<bool(int piece)>& work) {
    constexpr int kProcessors = 2;  // for each process: a piece may be shared out itself
    // 8 processors make 4 processes, but there are never more than pieces.
    const int processes = std::clamp(int(std::thread::hardware_concurrency()) / kProcessors, 1, pieces);
    std::vector<pid_t> children;
    for (int first = 0; first < processes; ++first) {
        children.push_back(Begin([&] {
            bool isFine = true;
            // Of 10 pieces among 4 processes, the second takes 1, 5 and 9. It goes on after a
            // failure.
            for (int piece = first; piece < pieces; piece += processes) isFine &= work(piece);
            return isFine;
        }));
    }
    bool isFine = true;
    for (const pid_t child : children) {
        int status = 0;
        waitpid(child, &status, 0);
        isFine &= WIFEXITED(status) && WEXITSTATUS(status) == 0;
    }
    return isFine;
}

}  // namespace QProject
