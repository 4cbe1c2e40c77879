#pragma once

#include <string>

#include "core/prelude.h"
#include "engine/objects/trackable.h"

namespace engine {
class VirtualCamera;
}

namespace murkwell {

// Something in the world with which the boat's inspect handler starts a talk.
class IConversationStarter {
public:
    virtual ~IConversationStarter() = default;

    virtual bool IsOneTimeOnly() const = 0; // no more once its node was visited
    virtual const std::string& ConversationNodeName() const = 0;
    virtual bool ReleaseCameraOnComplete() const = 0;
    virtual Ref<VirtualCamera> VCam() const = 0; // for the talk; there may be none
    virtual void OnConversationStarted() = 0;
    virtual void OnConversationCompleted() = 0;
};

} // namespace murkwell
