#pragma once

#include "core/prelude.h"
#include "engine/assets/object_template.h"
#include "engine/objects/component.h"

namespace murkwell {

class BasicButtonWrapper;

// Opens the credits over the title.
class CreditsButton final : public Component {
public:
    static void Describe(TypeBuilder<CreditsButton>& type);

private:
    void OnCreated() override;
    void OnClick();
    void OnCreditsCompleted();

    Ref<BasicButtonWrapper> button;
    AssetReference<ObjectTemplate> creditsTemplate;
    InstanceHandle _creditsTemplateHandle; // valid while they are open
};

} // namespace murkwell
