/*
 * Registers the manager with the game when it is created and hands it requests for light shows.
 */
#include "platform/chroma_manager.h"

#include "core/custom_debug.h"
#include "core/game_manager.h"
#include "engine/reflection/type_builder.h"

namespace murkwell {

void ChromaManager::OnCreated() { Game().ChromaManager = this; }

void ChromaManager::StopAllAnimations() { CustomDebug::EditorLog("[ChromaManager] StopAllAnimations()"); }

void ShowLights(MurkwellChromaAnimation animation) {
    // Without a registered manager the request is dropped, so callers need no check.
    if (const auto& lights = Game().ChromaManager) lights->PlayAnimation(animation);
}

void ChromaManager::Describe(TypeBuilder<ChromaManager>& type) { type.Base<Component>(); }

} // namespace murkwell
