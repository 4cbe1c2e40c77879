#pragma once

#include "core/prelude.h"
#include "engine/objects/component.h"
#include "engine/reflection/enum_table.h"

namespace murkwell {

enum class NetType { REGULAR, SIPHON, MATERIAL };
inline EnumTable Describe(NetType) {
    using enum NetType;
    return EnumTable::Of<REGULAR, SIPHON, MATERIAL>();
}

// A trawl net on the model of the boat.
class Net final : public Component {
public:
    NetType netType = NetType::REGULAR;

    static void Describe(TypeBuilder<Net>& type);
};

} // namespace murkwell
