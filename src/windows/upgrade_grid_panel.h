#pragma once

#include "core/prelude.h"
#include "engine/assets/object_template.h"
#include "engine/audio/audio_clip.h"
#include "engine/math/decimal.h"
#include "story/quest_grid_panel.h"

namespace murkwell {

class BasicButtonWrapper;
class UpgradeData;

// Takes the materials of an upgrade, and sells it once all are there. What was laid in stays until then.
class UpgradeGridPanel final : public QuestGridPanel {
public:
    void Show(Asset<UpgradeData> newUpgradeData);
    void Hide() override;
    void OnStateChanged() override;

    static void Describe(TypeBuilder<UpgradeGridPanel>& type);

private:
    void OnPurchaseButtonClicked();
    void OnPlayerFundsChanged(Decimal total, Decimal change);

    AssetReference<AudioClip> upgradeCompleteSFX;
    Ref<BasicButtonWrapper> bottomButton;
    Ref<LocalisedText> localizedDescriptionField;
    Ref<SceneObject> materialIcons;
    Asset<ObjectTemplate> materialIconTemplate;
    Asset<UpgradeData> upgradeData;
};

} // namespace murkwell
