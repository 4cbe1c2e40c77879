/*
 * Keeps the mask of one ooze patch and what the rules read from it. InitialiseOoze draws the mask,
 * and colliders that stay inside wipe it. Now and then it is read back into dataTex, from which
 * the share left, the amount at a place and the ooze collected are worked out. The first read-back
 * after a new mask is the baseline for the later ones, so until it arrives isMeasured is false and
 * the starting share stands in.
 */
#include "ooze/ooze_patch.h"

#include <algorithm>
#include <bit>
#include <cmath>
#include <glm/geometric.hpp>

#include "core/custom_debug.h"
#include "core/game_config_data.h"
#include "core/managers.h"
#include "engine/objects/scene_object.h"
#include "engine/physics/collider.h"
#include "engine/reflection/type_builder.h"
#include "engine/render/mesh_renderer.h"
#include "engine/render/render_texture.h"
#include "saves/save_data.h"

namespace murkwell {
namespace {

constexpr float patchFadeSeconds = 2;

// Takes a length already multiplied by the texels per metre and rounds it up to a power of two: 80
// becomes 128, 0 becomes 1, and anything above 2048 becomes 2048.
int TexelsFor(float metres) {
    const int texels = std::clamp(static_cast<int>(std::nearbyint(metres)), 0, 2048);
    return static_cast<int>(std::bit_ceil(static_cast<unsigned>(texels)));
}

} // namespace

void OozePatch::SetSize() { transform->SetLocalScale({patchSize, 1, patchSize}); }

void OozePatch::InitialiseOoze(bool forceReinitialize) {
    if (isInitialised && !forceReinitialize) {
        return CustomDebug::EditorLog(
            "[OozePatch] InitialiseOoze(False) patch is already initialized, and force reinitialize param is false. "
            "Returning.");
    }
    SetSize();
    localMaterialInstance = oozeMeshRenderer->OwnMaterial();
    MakeTextures();
    // Has to follow MakeTextures, which may have replaced the texture the material showed.
    localMaterialInstance->SetTexture("_RenderTexture", renderTexture);
    oozeInitializeBlitMaterial->SetFloat("_StartingOozeFill", startingFillProportion);
    renderTextureSwap->BlitFrom(*baseShapeDistanceField, *oozeInitializeBlitMaterial);
    // Both textures must start out the same, because the first wipe draws from the swap texture.
    renderTexture->CopyFrom(*renderTextureSwap);
    oozeRemovedSinceLastCollection = totalOozeAmountLastCheck = baseOozeClearAmount = 0;
    // Makes the next read-back the new baseline; the old one belonged to another mask.
    isMeasured = false;
    OozeDataTextureUpdate();
    if (hasFadedOut) FadeIn(patchFadeSeconds);
    isInitialised = true;
}

void OozePatch::MakeTextures() {
    const int size = TexelsFor(patchSize * renderTextureScale);
    // A mask of the right size is used again, so making it anew usually costs no new textures.
    if (renderTexture && size == renderTextureSize) return;
    ReleaseTextures();
    renderTextureSize = size;
    renderTexture = RenderTexture::Make(size, size, "Ooze " + oozePatchId);
    renderTextureSwap = RenderTexture::Make(size, size, "Ooze " + oozePatchId + " before");
    dataTex.SetSize(size, size);
}

void OozePatch::ReleaseTextures() {
    if (renderTexture) renderTexture->Release();
    if (renderTextureSwap) renderTextureSwap->Release();
    // Emptied so that a second release, or one before the textures were made, does nothing.
    renderTexture = renderTextureSwap = {};
}

void OozePatch::OnTriggerStayed(Collider& other) {
    if (!isInitialised || !isEnabled) return;
    // SetSize scales the patch by its length, so local places are shares of it: 20 metres along a
    // side of 80 from the middle is 0.25.
    const Vector3 place = transform->ToLocal(other.Position());
    oozeUpdateBlitMaterial->SetVector("_UVOffset", {place.x, place.z, 0, 0});
    oozeUpdateBlitMaterial->SetFloat("_Size", patchSize);
    renderTexture->BlitFrom(*renderTextureSwap, *oozeUpdateBlitMaterial);
    // Carries the wipe over to the next call, which would otherwise start from the mask before it.
    renderTextureSwap->CopyFrom(*renderTexture);

    // Wiping goes on at each call, but reading back and saving wait until the collider has moved
    // far enough from the last such place.
    if (glm::distance(other.Position(), lastPositionAtDataUpdate) <= dataUpdateDistanceInterval) return;
    OozeDataTextureUpdate();
    lastPositionAtDataUpdate = other.Position();
    SaveOozeProportion();
    // Needs a measured mask: until then the share is just the starting value and says nothing
    // about wiping.
    if (isMeasured && GetProportionFilled() < Config().oozePatchProportionMinimum) AutoCleanPatch();
}

void OozePatch::OnTriggerLeft(Collider& /*other*/) {
    if (isInitialised && isEnabled) SaveOozeProportion();
}

void OozePatch::OozeDataTextureUpdate() {
    // One request at a time. A call made while one is under way is dropped, and a later one picks
    // up the newer mask.
    if (isRequestInProgress) return;
    isRequestInProgress = true;
    renderTexture->ReadBackLater({this, &OozePatch::TakeData});
}

void OozePatch::TakeData(bool hasWorked) {
    // Cleared before the error test, so that a failed read-back doesn't block the next. The old
    // data stays in use.
    isRequestInProgress = false;
    if (!hasWorked) return CustomDebug::LogError("[OozePatch] OozeDataTextureUpdate() GPU readback error detected.");
    dataTex.Pixels() = renderTexture->Pixels();
    ++dataTex.version;
    if (!isMeasured) baseOozeClearAmount = MeanRed();
    isMeasured = true;
}

void OozePatch::SetProportionFilled(float proportionFilled) {
    // Remnants below the minimum count as none. GetProportionFilled scales by this value at once,
    // though the mask changes only at the next InitialiseOoze.
    startingFillProportion = proportionFilled < Config().oozePatchProportionMinimum ? 0 : proportionFilled;
}

float OozePatch::GetProportionFilled() const {
    if (!isMeasured) return startingFillProportion;
    const float everCovered = 1 - baseOozeClearAmount;
    // Counts wiping only against what was covered at first. With a start of 0.8, a baseline of 0.6
    // and a mean red of 0.7, 0.1 of 0.4 is gone, a quarter, which leaves 0.6. A mask with no ooze
    // at all must not divide by 0.
    const float cleared = everCovered > 0 ? std::clamp((MeanRed() - baseOozeClearAmount) / everCovered, 0.0f, 1.0f) : 0;
    return startingFillProportion * (1 - cleared);
}

bool OozePatch::PositionIsWithinBounds(const Vector3& position) const {
    // A patch that has faded out contains no position, so it also reports no ooze anywhere.
    return isEnabled && oozeCollider->Bounds().Contains(position);
}

float OozePatch::OozeAmountAtPosition(const Vector3& position) const {
    if (!isMeasured || !PositionIsWithinBounds(position)) return 0;
    const Vector3 place = transform->ToLocal(position);
    const auto texel = [this](float along) {
        // The same reversed mapping as in the ooze_clear operation: on 128 texels, 0.25 gives
        // 31.75 and so texel 32.
        return static_cast<int>(std::nearbyint((0.5f - along) * static_cast<float>(renderTextureSize - 1)));
    };
    return 1 - dataTex.Texel(texel(place.x), texel(place.z)).r;
}

float OozePatch::CollectOoze() {
    if (!isMeasured) return 0;
    const float wiped = MeanRed() - baseOozeClearAmount;
    // Adds just what is new since the last call: from 0.10 to 0.15 wiped on a patch of 80 gives 4.
    // Another call before new data arrives gives 0.
    oozeRemovedSinceLastCollection += (wiped - totalOozeAmountLastCheck) * patchSize;
    totalOozeAmountLastCheck = wiped;
    return std::exchange(oozeRemovedSinceLastCollection, 0.0f);
}

void OozePatch::SaveOozeProportion() const {
    const float left = GetProportionFilled();
    Record().SetOozePatchFillAmount(oozePatchId, left < Config().oozePatchProportionMinimum ? 0 : left);
}

void OozePatch::AutoCleanPatch() {
    // Written directly, since the mask still shows the remnant. FadeOut then disables the patch,
    // so the trigger handlers no longer save over it.
    Record().SetOozePatchFillAmount(oozePatchId, 0);
    FadeOut(patchFadeSeconds);
}

void OozePatch::FadeOut(float seconds) {
    FadeTo(0, seconds);
    hasFadedOut = true;
    // Takes effect at once, so the patch stops counting as ooze while it is still fading from
    // sight.
    isEnabled = false;
}

void OozePatch::FadeIn(float seconds) {
    FadeTo(1, seconds);
    hasFadedOut = false;
    isEnabled = true;
}

void OozePatch::FadeTo(float opacity, float seconds) {
    const auto get = [this] { return localMaterialInstance->GetFloat("_Opacity"); };
    const auto set = [this](float value) { localMaterialInstance->SetFloat("_Opacity", value); };
    // Two fades must not write the opacity together. The new one starts from the current value, so
    // a half-done fade turns round without a jump.
    fade.Kill();
    fade = TweenValue(*this, get, set, opacity, seconds);
}

void OozePatch::Describe(TypeBuilder<OozePatch>& type) {
    type.Base<Component>();
    type.Fields<&OozePatch::oozePatchId, &OozePatch::patchSize, &OozePatch::baseShapeDistanceField,
                &OozePatch::startingFillProportion, &OozePatch::renderTextureScale,
                &OozePatch::dataUpdateDistanceInterval, &OozePatch::oozeUpdateBlitMaterial,
                &OozePatch::oozeInitializeBlitMaterial, &OozePatch::oozeMeshRenderer, &OozePatch::oozeCollider>();
    type.Property<&OozePatch::GetProportionFilled>("proportionFilled");
}

} // namespace murkwell
