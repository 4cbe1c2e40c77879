/*
 * Registers the feedback form and its element with the reflection's types.
 */
#include "engine/services/types.h"

#include "engine/reflection/type_builder.h"
#include "engine/services/feedback_form.h"

namespace engine {

void AddServiceTypes() {
    Types::Add<FeedbackForm>();
    Types::Add<FeedbackFormElement>();
}

} // namespace engine
