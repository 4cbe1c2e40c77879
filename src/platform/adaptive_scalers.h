#pragma once

#include "core/prelude.h"
#include "engine/services/adaptive_scaler.h"

// What the service for adaptive performance may take from the picture, level by level. How far each goes stands in the
// device's profile.
namespace murkwell {

// In steps of its own, not by scale.
class AdaptiveCustomFramerate final : public AdaptiveScaler {
public:
    AdaptiveCustomFramerate();

private:
    void OnEnabled() override;
    void OnDisabled() override;
    void OnLevelIncrease() override;
    void OnLevelDecrease() override;
    void TryFrameRate(int candidate) const;
};

class AdaptiveCustomLOD final : public AdaptiveScaler {
public:
    AdaptiveCustomLOD();
    static void SetLODBias(float newBias);

private:
    void OnEnabled() override;
    void OnDisabled() override { SetLODBias(m_DefaultLodBias); }
    void OnLevel() override;

    float m_DefaultLodBias = 1;
};

class AdaptiveAntiAliasing final : public AdaptiveScaler {
public:
    AdaptiveAntiAliasing();

private:
    void OnEnabled() override;
    void OnLevel() override;
};

// The player's own choice comes back when it is disabled.
class AdaptiveBloom final : public AdaptiveScaler {
public:
    AdaptiveBloom();

private:
    void OnEnabled() override;
    void OnDisabled() override;
    void OnLevel() override;

    int chosenBloom = 1;
};

class AdaptiveReflections final : public AdaptiveScaler {
public:
    AdaptiveReflections();

private:
    void OnLevel() override;
};

class AdaptiveRenderScale final : public AdaptiveScaler {
public:
    AdaptiveRenderScale();

private:
    void OnCreated() override;
    void OnEnabled() override;
    void OnLevel() override;
};

class AdaptiveViewDistance final : public AdaptiveScaler {
public:
    AdaptiveViewDistance();

private:
    void OnLevel() override;
};

void AddAdaptiveScalers();

} // namespace murkwell
