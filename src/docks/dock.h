#pragma once

#include <string>
#include <vector>

#include "core/prelude.h"
#include "engine/assets/asset.h"
#include "engine/math/dictionary.h"
#include "engine/objects/component.h"

namespace engine {
class VirtualCamera;
}

namespace murkwell {

class BaseDestination;
class BoatActionsDestination;
class DockData;

// Where the boat moors, with the places that can be visited from there.
class Dock : public Component {
public:
    Asset<DockData> dockData;
    Ref<BoatActionsDestination> boatActionsDestination;
    Ref<Transform> lookAtTarget;
    Dictionary<std::string, Ref<VirtualCamera>> speakerVCams; // by the speakers' names

    virtual std::vector<Ref<BaseDestination>> GetDestinations() const { return destinations; }
    virtual Ref<VirtualCamera> GetVCam() const { return dockVCam; }
    virtual void EnableVCam();
    virtual void DisableVCam();
    void RefreshVCams();

    static void Describe(TypeBuilder<Dock>& type);

private:
    Ref<VirtualCamera> dockVCam;
    std::vector<Ref<BaseDestination>> destinations;
};

struct ConditionalDockStruct {
    Ref<VirtualCamera> cam;
    std::vector<Ref<BaseDestination>> destinations;

    static void Describe(TypeBuilder<ConditionalDockStruct>& type);
};

// A dock that changes with the story: the last entry whose mark in the save is true counts, or else "default".
class ConditionalDock final : public Dock {
public:
    std::vector<Ref<BaseDestination>> GetDestinations() const override;
    Ref<VirtualCamera> GetVCam() const override;
    void EnableVCam() override;
    void DisableVCam() override;

    static void Describe(TypeBuilder<ConditionalDock>& type);

private:
    ConditionalDockStruct GetConditionalDockData() const;

    Dictionary<std::string, ConditionalDockStruct> conditionalData;
};

} // namespace murkwell
