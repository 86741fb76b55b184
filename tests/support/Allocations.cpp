/*
 * Counts requests for memory, through the hook of the address sanitizer where that is built in and
 * otherwise by replacing the global operators new and delete. The count is atomic, as any thread
 * may allocate, and it only grows, so the difference of two readings tells what happened between
 * them.
 */
#include "tests/support/Allocations.h"

#include <atomic>
#include <cstdlib>
#include <new>

namespace {
std::atomic<long> count = 0;
}

long allocations() {
    return count;
}

#if defined(__has_feature)  // clang's way to tell
#if __has_feature(address_sanitizer)
#define __SANITIZE_ADDRESS__
#endif
#endif

#ifdef __SANITIZE_ADDRESS__

// The address checks have operators of their own and tell of each call.
extern "C" int __sanitizer_install_malloc_and_free_hooks(void (*allocated)(const volatile void*, std::size_t),
                                                         void (*freed)(const volatile void*));

namespace {
const int kInstalled = __sanitizer_install_malloc_and_free_hooks(
    [](const volatile void*, std::size_t) { ++count; }, [](const volatile void*) {});
}

#else

void* operator new(std::size_t size) {
    ++count;
    // malloc may answer a size of zero with null, which would pass for a failure here.
    if (void* memory = std::malloc(size > 0 ? size : 1)) return memory;
    throw std::bad_alloc();
}
void operator delete(void* memory) noexcept {
    std::free(memory);
}
void operator delete(void* memory, std::size_t) noexcept {
    std::free(memory);
}

#endif
