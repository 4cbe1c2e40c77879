#pragma once

#include <string>

#include "core/prelude.h"
#include "engine/objects/component.h"

namespace murkwell {

// Gives its object an id that saves can name. Content should say it: without one, the object gets another one each
// time.
class UniqueId final : public Component {
public:
    static constexpr int order = -1500; // others ask for it when they are created

    std::string Id; // 32 hexadecimal digits in groups of 8, 4, 4, 4 and 12

    void GenerateGuid();

    static void Describe(TypeBuilder<UniqueId>& type);

private:
    void OnCreated() override;
};

} // namespace murkwell
