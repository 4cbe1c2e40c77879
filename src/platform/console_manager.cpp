/*
 * Finishes the console setup at once, and updates a console each frame if one has been set.
 */
#include "platform/console_manager.h"

#include "core/custom_debug.h"
#include "engine/reflection/type_builder.h"

namespace murkwell {

Task<void> ConsoleManager::Init() {
    CustomDebug::Log("Started setup of console manager");
    CustomDebug::Log("Console manager setup exited early. Not needed on this platform");
    // Set before the coroutine ends, so whoever awaits Init finds it true.
    Initialized = true;
    co_return;
}

void ConsoleManager::OnFrame() {
    if (CurrentConsole) CurrentConsole->UpdateConsole();
}

void ConsoleManager::Describe(TypeBuilder<ConsoleManager>& type) {
    type.Base<Component>();
    type.Property<&ConsoleManager::Initialized>("Initialized");
}

} // namespace murkwell
