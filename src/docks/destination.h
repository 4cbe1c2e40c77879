#pragma once

#include <string>
#include <vector>

#include "core/prelude.h"
#include "docks/highlight_condition.h"
#include "engine/audio/audio_clip.h"
#include "engine/localisation/localised_string.h"
#include "engine/objects/component.h"
#include "engine/render/texture.h"

namespace engine {
class VirtualCamera;
}

namespace murkwell {

class ConstructableDestinationData;
class SpeakerData;

// A place that the player can go to from a dock. Its class says which screen opens there.
class BaseDestination : public Component {
public:
    std::string id; // also the key of its label
    LocalisedString titleKey;
    bool alwaysShow = false; // or else once it was unlocked
    Ref<VirtualCamera> vCam;
    Asset<SpeakerData> speakerData; // speaks when it opens
    std::string speakerRootNodeOverride;
    AssetReference<AudioClip> visitSFX;
    Asset<AudioClip> loopSFX;
    bool isIndoors = false;
    Asset<Sprite> icon;
    std::vector<int> playerInventoryTabIndexesToShow;
    std::vector<HighlightCondition> highlightConditions;
    Ref<BaseDestination> useThisDestinationInsteadIfConstructed;

    // The button stays there, with a line to what it stands for, in place of following the destination.
    bool useFixedScreenPosition = false;
    Ref<Transform> transformToPointTo;
    Vector2 screenPosition{0};

    // Where the focus goes from its button: to the first one that is shown.
    std::vector<Ref<BaseDestination>> selectOnLeft;
    std::vector<Ref<BaseDestination>> selectOnRight;
    std::vector<Ref<BaseDestination>> selectOnUp;
    std::vector<Ref<BaseDestination>> selectOnDown;

    virtual bool AlwaysShow() const { return alwaysShow; }
    virtual bool IsAvailable() const; // whether its dock offers it: shown always, or unlocked
    bool ShouldHighlight() const;

    static void Describe(TypeBuilder<BaseDestination>& type);
};

class CharacterDestination final : public BaseDestination {
public:
    static void Describe(TypeBuilder<CharacterDestination>& type);
};

class StorageDestination final : public BaseDestination {
public:
    static void Describe(TypeBuilder<StorageDestination>& type);
};

// Shown while something lies in it.
class OverflowStorageDestination final : public BaseDestination {
public:
    bool AlwaysShow() const override;

    static void Describe(TypeBuilder<OverflowStorageDestination>& type);
};

class RestDestination final : public BaseDestination {
public:
    static void Describe(TypeBuilder<RestDestination>& type);
};

class ResearchDestination final : public BaseDestination {
public:
    static void Describe(TypeBuilder<ResearchDestination>& type);
};

class UpgradeDestination final : public BaseDestination {
public:
    bool allowHullTier5Content = false;

    static void Describe(TypeBuilder<UpgradeDestination>& type);
};

// Offered once the player can build it.
class ConstructableDestination final : public BaseDestination {
public:
    Asset<murkwell::ConstructableDestinationData> constructableDestinationData;

    bool IsAvailable() const override;

    static void Describe(TypeBuilder<ConstructableDestination>& type);
};

class UndockDestination final : public BaseDestination {
public:
    static void Describe(TypeBuilder<UndockDestination>& type);
};

// What a moored boat can do by itself.
class BoatActionsDestination final : public Component {
public:
    Ref<UndockDestination> undockDestination;
    Ref<RestDestination> restDestination;
    Ref<ResearchDestination> researchDestination;

    static void Describe(TypeBuilder<BoatActionsDestination>& type);
};

} // namespace murkwell
