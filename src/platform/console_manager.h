#pragma once

#include <string>

#include "core/prelude.h"
#include "engine/async/task.h"
#include "engine/objects/component.h"
#include "engine/objects/shared.h"

namespace murkwell {

// The users of a game console.
class IConsoleManagementStrategy {
public:
    virtual ~IConsoleManagementStrategy() = default;

    virtual Task<void> InitConsole() = 0;
    virtual Task<void> LoginUser() = 0;
    virtual std::string GetUserName() const = 0;
    virtual void UpdateConsole() = 0;    // each frame
    virtual Task<bool> SwitchUser() = 0; // whether another one was picked
};

// Signs the user of a game console in before anything else starts. Other machines have no console to speak to.
class ConsoleManager final : public Component {
public:
    Shared<IConsoleManagementStrategy> CurrentConsole;
    bool Initialized = false;

    Task<void> Init();
    bool HasConsoleManager() const { return CurrentConsole != nullptr; }

    static void Describe(TypeBuilder<ConsoleManager>& type);

private:
    void OnFrame() override;
};

} // namespace murkwell
