#include "engine/session/Session.h"

int main() {
    engine::Session session;
    session.frames(60);
    return 0;
}
