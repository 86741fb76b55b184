#include "engine/object/Describe.h"
#include "zombies/thrown/OBThrowByRovivu.h"

namespace QProject {

/// Stands on the body of a thrown thing and tells that what it touches.
class RovivuThrowHelper : public Component {
public:
    Handle<QProject::OBThrowByRovivu> OBThrowByRovivu;  ///< authored

    void triggerEntered(Collider& other) override {
        if (OBThrowByRovivu) OBThrowByRovivu->triggerEntered(other);
    }
};

DESCRIBE(RovivuThrowHelper, Component) {
    FIELDS(OBThrowByRovivu);
}

}  // namespace QProject
