#pragma once

namespace murkwell {

// A control of the settings that can show its setting anew, and tell everybody of it, after all settings were reset.
class ISettingsRefreshable {
public:
    virtual ~ISettingsRefreshable() = default;
    virtual void ForceRefresh() = 0;
};

} // namespace murkwell
