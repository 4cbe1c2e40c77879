#pragma once

#include "core/prelude.h"
#include "engine/assets/asset.h"
#include "engine/objects/component.h"

namespace engine {
class Text;
}

namespace murkwell {

class StringValueAsset;

// Names the build in the title, as content calls it.
class BuildLabelUI final : public Component {
public:
    static void Describe(TypeBuilder<BuildLabelUI>& type);

private:
    void OnCreated() override;

    Ref<Text> textField;
    Asset<StringValueAsset> StringValueSO;
};

// Tells the build's version there.
class VersionLabelUI final : public Component {
public:
    static void Describe(TypeBuilder<VersionLabelUI>& type);

private:
    void OnCreated() override;

    Ref<Text> textField;
};

} // namespace murkwell
