// Any bytes are refused, or are a frame that is written the same again. Whatever is framed reads back.

// Sources: net/wire/Frame.cpp net/wire/Fhash.cpp

#include <cstdlib>

#include "net/wire/Frame.h"

extern "C" int LLVMFuzzerTestOneInput(const unsigned char* data, std::size_t size) {
    using QProject::Frame;
    constexpr int kKey = 77;
    const std::string bytes(reinterpret_cast<const char*>(data), size);
    if (const auto frame = Frame::Read(bytes, kKey); frame && frame->Write(kKey) != bytes) std::abort();

    const auto back = Frame::Read(Frame{-int(size), bytes}.Write(kKey), kKey);
    if (!back || back->cmdId != -int(size) || back->message != bytes) std::abort();
    return 0;
}
