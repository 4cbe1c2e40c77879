#pragma once

#include <string>
#include <vector>

#include "core/prelude.h"
#include "engine/objects/component.h"

namespace engine {
class Dropdown;
}

namespace murkwell {

class BasicButtonWrapper;

// Puts any item into the storage for testers without a keyboard: they press a kind, choose one of the list and add it.
class TouchDebugAddItemToStorage final : public Component {
public:
    struct Kind {
        Ref<BasicButtonWrapper> button;
        std::vector<std::string> beginnings; // of its items' ids

        static void Describe(TypeBuilder<Kind>& type);
    };

    Ref<BasicButtonWrapper> addItemButton;
    Ref<Dropdown> ItemListDropdown;
    std::vector<Kind> kinds;
    Ref<BasicButtonWrapper> fishButton;
    Ref<BasicButtonWrapper> miscButton;     // what is of no other kind
    Ref<BasicButtonWrapper> buildingButton; // these are built in place of being stored

    static void Describe(TypeBuilder<TouchDebugAddItemToStorage>& type);

private:
    void OnCreated() override;
    void OnEnabled() override;

    Ref<BasicButtonWrapper> ButtonFor(const std::string& itemId) const;
    void RepopulateDropdown(const std::vector<std::string>& ids);
    void AddSelectedItem();
};

} // namespace murkwell
