#pragma once

#include "places/path_followers.h"

namespace murkwell {

// An animal that goes its rounds.
class PatrollingWildlife final : public Component {
public:
    Ref<SimplePathFollow> pathFollow;
    RouteConfig routeConfig;

    static void Describe(TypeBuilder<PatrollingWildlife>& type);

private:
    void OnCreated() override { pathFollow->Init(routeConfig); }
};

} // namespace murkwell
