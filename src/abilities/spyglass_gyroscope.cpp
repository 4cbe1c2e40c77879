/*
 * Copies the camera's turn into the texture offsets of two images, so that they scroll as the view
 * moves. The creation step makes a material for either image and looks up the main camera; the
 * frame step reads the camera's angles and writes both offsets.
 */
#include "abilities/spyglass_gyroscope.h"

#include "engine/assets/asset.h"
#include "engine/cameras/camera.h"
#include "engine/objects/transform.h"
#include "engine/reflection/type_builder.h"

namespace murkwell {

void SpyglassGyroscope::OnCreated() {
    spyglassGyroscopeXAxisMat = GiveOwnMaterial(*XAxis);
    spyglassGyroscopeYAxisMat = GiveOwnMaterial(*YAxis);
    if (const auto camera = Camera::Main()) cam = camera->transform;
}

// The offset belongs to the material, so two images on one material would scroll together; hence a
// copy for either.
Asset<Material> SpyglassGyroscope::GiveOwnMaterial(Image& image) const {
    const auto material = Assets::CopyOf(spyglassGyroscopeMaterial);
    image.SetMaterial(material);
    return material;
}

void SpyglassGyroscope::OnFrame() {
    if (!cam) return;
    const Vector3 angles = cam->EulerAngles();
    // At -0.5 a heading of 90 gives an offset of -45. A full turn gives -180, a whole number, so
    // the jump from 360 back to 0 doesn't show on a repeating texture.
    spyglassGyroscopeXAxisMat->SetTextureOffset("_MainTex", {0, angles.y * sensitivity});
    spyglassGyroscopeYAxisMat->SetTextureOffset("_MainTex", {0, angles.x * sensitivity});
}

void SpyglassGyroscope::Describe(TypeBuilder<SpyglassGyroscope>& type) {
    using Me = SpyglassGyroscope;
    type.Base<Component>();
    type.Fields<&Me::sensitivity, &Me::spyglassGyroscopeMaterial, &Me::XAxis, &Me::YAxis>();
}

} // namespace murkwell
