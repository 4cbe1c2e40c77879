/*
 * Declares the responders that carry the graphics settings to the renderer. A change arrives in
 * OnSettingChanged, which calls Refresh if the type is the responder's own. Camera, reflections,
 * material and volume profile are held by the responder that changes them, while sample count,
 * shadow size and render scale are global in Quality.
 */
#pragma once

#include <vector>

#include "engine/assets/asset.h"
#include "engine/cameras/camera.h"
#include "engine/console/console.h"
#include "engine/render/material.h"
#include "engine/render/volume.h"
#include "settings/setting_responder.h"

namespace murkwell {

class PlanarReflections;

// Smooths the edges in a camera's picture in the way that suits the device.
class AntiAliasingSettingResponder final : public SettingResponder {
public:
    // Has to be set before Refresh or an aa.on command runs, as both use it without a null check.
    Ref<Camera> cameraData;

    void OnSettingChanged(SettingType settingType) override;
    void Refresh() override;
    // Follows the state alone and neither reads nor stores the setting, so the next Refresh
    // overrides it.
    void EnableAntiAliasing(bool state);
    static bool TargetsOpenGL();
    static bool TargetsMetal();

    static void Describe(TypeBuilder<AntiAliasingSettingResponder>& type);

private:
    void OnEnabled() override { AddTerminalCommands(); }
    void AddTerminalCommands();
    void AAOn(const ConsoleArguments& arguments);
    void UseMultisampling(int quality);
    void UsePostProcessing(int quality);
    void PrintGraphicsType();
};

// Knows three sizes and keeps the present one until the settings have been read.
class ShadowQualitySettingResponder final : public SettingResponder {
public:
    void OnSettingChanged(SettingType settingType) override;
    void Refresh() override;

    static void Describe(TypeBuilder<ShadowQualitySettingResponder>& type);
};

// What the sea mirrors: all around it, or only the sky.
class ReflectionSettingResponder final : public SettingResponder {
public:
    Ref<PlanarReflections> reflectionsObject;
    Asset<Material> waterMat;

    void OnSettingChanged(SettingType settingType) override;
    void Refresh() override;

    static void Describe(TypeBuilder<ReflectionSettingResponder>& type);
};

class BloomSettingResponder final : public SettingResponder {
public:
    // May lack a bloom effect; then the setting changes nothing.
    Asset<VolumeProfile> volumeProfile;

    void OnSettingChanged(SettingType settingType) override;
    void Refresh() override;

    static void Describe(TypeBuilder<BloomSettingResponder>& type);
};

class RenderResolutionSettingResponder final : public SettingResponder {
public:
    // The stored choice is a place in this list, so reordering it changes what saved settings
    // mean. If it is empty, the render scale isn't touched.
    std::vector<float> renderResolutionOptions; // shares of the screen's width and height

    void OnSettingChanged(SettingType settingType) override;
    void Refresh() override;

    static void Describe(TypeBuilder<RenderResolutionSettingResponder>& type);
};

} // namespace murkwell
