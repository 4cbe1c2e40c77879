#pragma once

#include "engine/async/waits.h"
#include "engine/reflection/enum_table.h"

namespace engine {

enum class ServiceStatus { SUCCESS, NOT_SIGNED_IN, UNREACHABLE, REFUSED, FAILED };
inline EnumTable Describe(ServiceStatus) {
    return EnumTable::Of<ServiceStatus::SUCCESS, ServiceStatus::NOT_SIGNED_IN, ServiceStatus::UNREACHABLE,
                         ServiceStatus::REFUSED, ServiceStatus::FAILED>();
}

template <class T>
struct ServiceAnswer {
    ServiceStatus status = ServiceStatus::SUCCESS;
    T value{}; // only of a success

    bool IsSuccess() const { return status == ServiceStatus::SUCCESS; }
};

// Lets a test decide how the next calls of an operation go.
struct ServiceTrouble {
    enum Bytes { WHOLE, CUT, FOREIGN };

    int calls = 1; // that go so
    ServiceStatus status = ServiceStatus::SUCCESS;
    int framesLate = 0;
    bool neverAnswers = false;
    Bytes bytes = WHOLE;          // of what is read
    bool givesClosedSave = false; // in place of an open one
};

// Services answer in a later frame, never inside the call.
Wait LaterFrame(int framesLate = 0);

} // namespace engine
