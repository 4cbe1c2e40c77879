#pragma once

#include <vector>

#include "core/prelude.h"
#include "engine/console/console.h"
#include "engine/objects/component.h"

namespace murkwell {

// Draws into the picture what creatures go by, each kind as long as a tester wants it: their routes, what they feel and
// see, where the boat is safe, and the mesh that they move on.
class ShownLines final : public Component {
public:
    static void Describe(TypeBuilder<ShownLines>& type);

private:
    void OnCreated() override;
    void OnFrame() override;
    void Choose(const ConsoleArguments& arguments);

    std::vector<void (*)()> draws;
};

} // namespace murkwell
