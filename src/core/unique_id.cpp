#include "core/unique_id.h"

#include <random>

#include "engine/reflection/type_builder.h"

namespace murkwell {

void UniqueId::OnCreated() {
    if (Id.empty()) GenerateGuid();
}

// Not by the game's own chance: no two runs may make the same ids.
void UniqueId::GenerateGuid() {
    static std::random_device chance;
    Id = "xxxxxxxx-xxxx-4xxx-8xxx-xxxxxxxxxxxx";
    for (char& digit : Id) {
        if (digit == 'x') digit = "0123456789abcdef"[chance() % 16];
    }
}

void UniqueId::Describe(TypeBuilder<UniqueId>& type) {
    type.Base<Component>();
    type.Field<&UniqueId::Id>("id");
}

} // namespace murkwell
