/*
 * Times the graphics card with an OpenGL time query, never stopping to wait for the answer. One
 * query goes round three states: `begin` opens it when it is free, `end` closes it, and
 * `milliseconds` collects the result once it is there and frees the query again. Without calls to
 * `milliseconds` nothing new is measured after the first picture.
 */
#include "display/GpuClock.h"

#include <SDL.h>
#include <SDL_opengl.h>

namespace display {

namespace {

/// Functions of OpenGL 3.3 that have to be asked for.
struct TimeQueries {
    template <class Function>
    static Function find(const char* name) {
        return reinterpret_cast<Function>(SDL_GL_GetProcAddress(name));
    }
    PFNGLGENQUERIESPROC make = find<PFNGLGENQUERIESPROC>("glGenQueries");
    PFNGLDELETEQUERIESPROC drop = find<PFNGLDELETEQUERIESPROC>("glDeleteQueries");
    PFNGLBEGINQUERYPROC begin = find<PFNGLBEGINQUERYPROC>("glBeginQuery");
    PFNGLENDQUERYPROC end = find<PFNGLENDQUERYPROC>("glEndQuery");
    PFNGLGETQUERYOBJECTUIVPROC read = find<PFNGLGETQUERYOBJECTUIVPROC>("glGetQueryObjectuiv");
    PFNGLGETQUERYOBJECTUI64VPROC readTime = find<PFNGLGETQUERYOBJECTUI64VPROC>("glGetQueryObjectui64v");

    bool areThere() const { return make && drop && begin && end && read && readTime; }
};

// The functions are looked up at the first call, so an OpenGL context must be current by then;
// later clocks share the result.
const TimeQueries& gl() {
    static const TimeQueries queries;
    return queries;
}

}  // namespace

GpuClock::GpuClock() {
    if (gl().areThere()) gl().make(1, &query_);
}

GpuClock::~GpuClock() {
    if (query_ != 0) gl().drop(1, &query_);
}

void GpuClock::begin() {
    if (query_ == 0 || state_ != State::Free) return;
    gl().begin(GL_TIME_ELAPSED, query_);
    state_ = State::Measuring;
}

void GpuClock::end() {
    if (state_ != State::Measuring) return;
    gl().end(GL_TIME_ELAPSED);
    state_ = State::Asked;
}

bool GpuClock::isAnswered() const {
    GLuint isThere = 0;
    gl().read(query_, GL_QUERY_RESULT_AVAILABLE, &isThere);
    return isThere != 0;
}

float GpuClock::milliseconds() {
    constexpr float kNanosecond = 1e-6f;
    constexpr GLuint64 kMost = 10'000'000'000;  // some drivers begin with nonsense
    if (state_ == State::Asked && isAnswered()) {
        GLuint64 nanoseconds = 0;
        gl().readTime(query_, GL_QUERY_RESULT, &nanoseconds);
        // An answer of ten seconds or more is dropped and the former value stays; 16,600,000
        // nanoseconds become 16.6 milliseconds.
        if (nanoseconds < kMost) milliseconds_ = float(nanoseconds) * kNanosecond;
        state_ = State::Free;
    }
    return milliseconds_;
}

}  // namespace display
