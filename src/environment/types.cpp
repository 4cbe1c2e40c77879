/*
 * Adds the types of the environment to the type registry in one call: proxies for time and player,
 * controllers, floating objects, labels, and responders to time and darkness. It keeps no state
 * and returns nothing. A new environment type needs its own line here and its header among the
 * includes.
 */
#include "environment/types.h"

#include "engine/reflection/type_builder.h"
#include "environment/additional_wave_mask.h"
#include "environment/buoyant_object.h"
#include "environment/fog_controller.h"
#include "environment/ocean_mover.h"
#include "environment/particle_system_collection.h"
#include "environment/player_proxy.h"
#include "environment/simple_buoyant_object.h"
#include "environment/time_controller.h"
#include "environment/time_display.h"
#include "environment/time_proxy.h"
#include "environment/time_responders.h"
#include "environment/water_controller.h"
#include "environment/wave_controller.h"
#include "environment/weather_controller.h"
#include "environment/weather_data.h"

namespace murkwell {

// Nothing here remembers an earlier call, so a second one would hand the whole list to the
// registry again.
void AddEnvironmentTypes() {
    Types::Add<SaveDataTimeProxy>();
    Types::Add<DummyTimeProxy>();
    Types::Add<RealPlayerProxy>();
    Types::Add<DummyPlayerProxy>();
    Types::Add<TimeController>();
    Types::Add<WeatherController>();
    Types::Add<AdditionalWaveMask>();
    Types::Add<BuoyantObject>();
    Types::Add<DynamicSimpleBuoyantObject>();
    Types::Add<OceanMover>();
    Types::Add<SimpleBuoyantObject>();
    Types::Add<WaveController>();
    Types::Add<WeatherData>();
    Types::Add<ParticleSystemCollection>();
    Types::Add<TimeLabel>();
    Types::Add<DayLabel>();
    Types::Add<TimeOfDayUI>();
    Types::Add<TimePassScrimUI>();
    Types::Add<FogPropertyModifier>();
    Types::Add<FogController>();
    Types::Add<FogClearRequester>();
    Types::Add<WaterPropertyModifier>();
    Types::Add<WaterController>();
    Types::Add<SceneTimeResponder>();
    Types::Add<SceneDarknessResponder>();
    Types::Add<TimeOfDayParticles>();
}

} // namespace murkwell
