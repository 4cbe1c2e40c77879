/*
 * Fills two text fields once, when their components are created; without build information both
 * stay empty.
 */
#include "start/build_labels.h"

#include "core/build_info.h"
#include "core/game_manager.h"
#include "engine/reflection/type_builder.h"
#include "engine/text/text.h"

namespace murkwell {

// The build information only decides whether anything is shown; the words come from the asset.
void BuildLabelUI::OnCreated() { textField->SetText(Game().BuildInfo ? StringValueSO->StringValue : ""); }

void BuildLabelUI::Describe(TypeBuilder<BuildLabelUI>& type) {
    type.Base<Component>();
    type.Fields<&BuildLabelUI::textField, &BuildLabelUI::StringValueSO>();
}

void VersionLabelUI::OnCreated() {
    textField->SetText("");
    const auto& build = Game().BuildInfo;
    if (!build) return;
    // Version 1, 4 and 2 with build number 310 reads "v1.4.2 prod | build 310".
    textField->SetText("v" + std::to_string(build->VersionMajor) + "." + std::to_string(build->VersionMinor) + "." +
                       std::to_string(build->VersionRevision) + " prod | build " + build->BuildNumber);
}

void VersionLabelUI::Describe(TypeBuilder<VersionLabelUI>& type) {
    type.Base<Component>();
    type.Fields<&VersionLabelUI::textField>();
}

} // namespace murkwell
