#include "environment/types.h"

#include "engine/reflection/type_builder.h"
#include "environment/particle_system_collection.h"
#include "environment/player_proxy.h"
#include "environment/time_controller.h"
#include "environment/time_proxy.h"
#include "environment/weather_controller.h"
#include "environment/weather_data.h"

namespace murkwell {

void AddEnvironmentTypes() {
    Types::Add<SaveDataTimeProxy>();
    Types::Add<DummyTimeProxy>();
    Types::Add<RealPlayerProxy>();
    Types::Add<DummyPlayerProxy>();
    Types::Add<TimeController>();
    Types::Add<WeatherController>();
    Types::Add<WeatherData>();
    Types::Add<ParticleSystemCollection>();
}

} // namespace murkwell
