#include "ui/types.h"

#include "engine/reflection/type_builder.h"
#include "ui/language_manager.h"
#include "ui/ui_controller.h"

namespace murkwell {

void AddInterfaceTypes() {
    Types::Add<LanguageManager>();
    Types::Add<UIController>();
}

} // namespace murkwell
