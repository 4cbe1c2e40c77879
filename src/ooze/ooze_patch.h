#pragma once

#include <string>

#include "core/prelude.h"
#include "engine/math/vectors.h"
#include "engine/objects/component.h"
#include "engine/render/material.h"
#include "engine/tweens/tween.h"

namespace engine {
class BoxCollider;
class MeshRenderer;
class RenderTexture;
} // namespace engine

namespace murkwell {

// A square of the sea that ooze covers. Whatever stays in its collider wipes it away, and the save keeps how much of it
// is left. Eyes and rules go by the same mask.
class OozePatch final : public Component {
public:
    std::string oozePatchId;
    float patchSize = 80;                  // metres along each side
    Asset<Texture> baseShapeDistanceField; // brightest where ooze goes last
    float startingFillProportion = 1;
    float renderTextureScale = 1;         // texels a metre
    float dataUpdateDistanceInterval = 2; // metres that are wiped before anybody looks at the mask again
    Asset<Material> oozeUpdateBlitMaterial;
    Asset<Material> oozeInitializeBlitMaterial;
    Ref<MeshRenderer> oozeMeshRenderer;
    Ref<BoxCollider> oozeCollider;

    // Makes the mask, unless there is one already; forced, it is made anew and a patch that was gone comes back.
    void InitialiseOoze(bool forceReinitialize);
    bool IsInitialised() const { return isInitialised; }
    void SetProportionFilled(float proportionFilled); // of the next mask
    float GetProportionFilled() const;
    float OozeAmountAtPosition(const Vector3& position) const; // from 0 to 1
    bool PositionIsWithinBounds(const Vector3& position) const;
    float CollectOoze(); // what was wiped away since the last call: a share of the mask times the patch's size

    void SaveOozeProportion() const;
    void AutoCleanPatch(); // the little that is left goes by itself
    void FadeOut(float seconds);
    void FadeIn(float seconds);
    void SetSize();

    static void Describe(TypeBuilder<OozePatch>& type);

private:
    void OnTriggerStayed(Collider& other) override;
    void OnTriggerLeft(Collider& other) override;
    void OnDestroyed() override { ReleaseTextures(); }

    void MakeTextures();
    void ReleaseTextures();
    void OozeDataTextureUpdate(); // asks for the mask, for the rules
    void TakeData(bool hasWorked);
    void FadeTo(float opacity, float seconds);
    float MeanRed() const { return dataTex.Average().r; }

    Asset<Material> localMaterialInstance;
    int renderTextureSize = 0;
    Asset<RenderTexture> renderTexture, renderTextureSwap; // the mask, and what it is drawn from
    Texture dataTex;                                       // the mask as the rules last saw it
    bool isRequestInProgress = false;
    Vector3 lastPositionAtDataUpdate{0, 0, 0};
    float oozeRemovedSinceLastCollection = 0;
    float totalOozeAmountLastCheck = 0; // share of the mask that had been wiped
    float baseOozeClearAmount = 0;      // share of it that had no ooze from the beginning
    bool isMeasured = false;            // the new mask has been looked at
    bool isInitialised = false;
    bool isEnabled = true;
    bool hasFadedOut = false;
    Tween fade;
};

} // namespace murkwell
