#pragma once

#include "core/prelude.h"
#include "engine/assets/asset.h"
#include "engine/localisation/localised_text.h"
#include "engine/objects/component.h"
#include "engine/text/text.h"

namespace murkwell {

class DockData;

// The name of a dock on the map, once the player has been there.
class DockLabel final : public Component {
public:
    static void Describe(TypeBuilder<DockLabel>& type);

private:
    void OnEnabled() override;

    Asset<DockData> dockData;
    Ref<Text> textField;
    Ref<LocalisedText> localizedStringEvent;
};

// The name of a region.
class ZoneLabel final : public Component {
public:
    static void Describe(TypeBuilder<ZoneLabel>& type);

private:
    LocalisedString obscuredLabelKey; // for a region that nobody knows yet
    Ref<LocalisedText> localizedStringEvent;
};

} // namespace murkwell
