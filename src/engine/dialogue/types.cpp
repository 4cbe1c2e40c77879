/*
 * Registers the dialogue types for reflection and has .talk files read by ReadDialogueScript.
 */
#include "engine/dialogue/types.h"

#include "engine/dialogue/dialogue_runner.h"
#include "engine/reflection/type_builder.h"

namespace engine {

void AddDialogueTypes() {
    Types::Add<DialogueRunner>();
    Types::Add<DialogueScript>();
    Assets::AddImporter(".talk", &ReadDialogueScript);
}

} // namespace engine
