/*
 * Logs errors that nobody collected and joins several tasks into one.
 */
#include "engine/async/task.h"

#include "engine/console/log.h"

namespace engine {

void LogTaskFailure(std::exception_ptr error) {
    Guarded("A task failed", [&] { std::rethrow_exception(error); });
}

Task<void> WhenAll(std::vector<Task<void>> tasks) {
    std::exception_ptr firstError;
    // Each task has run since its creation, so waiting in turn delays none, and those after a
    // failed one are still awaited.
    for (const auto& task : tasks) {
        try {
            co_await task;
        } catch (...) {
            if (!firstError) firstError = std::current_exception();
        }
    }
    if (firstError) std::rethrow_exception(firstError);
}

} // namespace engine
