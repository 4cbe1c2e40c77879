/*
 * Registers the sea's types with Types, from components such as TimeController to the weather's
 * data. AddSeaTypes() holds just the list; what reflection knows of a type's fields and base comes
 * from that type's own Describe(). A type added to the sea needs its header included here and a
 * line in the list.
 */
#include "sea/types.h"

#include "engine/reflection/type_builder.h"
#include "sea/additional_wave_mask.h"
#include "sea/buoyant_object.h"
#include "sea/fog_controller.h"
#include "sea/lightning.h"
#include "sea/ocean_mover.h"
#include "sea/particle_system_collection.h"
#include "sea/planar_reflections.h"
#include "sea/player_proxy.h"
#include "sea/sailing_boat.h"
#include "sea/sea_floor.h"
#include "sea/simple_buoyant_object.h"
#include "sea/time_controller.h"
#include "sea/time_display.h"
#include "sea/time_proxy.h"
#include "sea/time_responders.h"
#include "sea/water_controller.h"
#include "sea/wave_controller.h"
#include "sea/wave_rider.h"
#include "sea/weather_controller.h"
#include "sea/weather_data.h"
#include "sea/weather_trigger.h"

namespace murkwell {

void AddSeaTypes() {
    // TimeProxy itself isn't in the list: it is abstract and can't be created. The two kinds that
    // can be are added here and name it as their base in Describe().
    Types::Add<SaveDataTimeProxy>();
    Types::Add<DummyTimeProxy>();
    Types::Add<RealPlayerProxy>();
    Types::Add<DummyPlayerProxy>();
    Types::Add<TimeController>();
    Types::Add<WeatherController>();
    Types::Add<AdditionalWaveMask>();
    Types::Add<BuoyantObject>();
    Types::Add<DynamicSimpleBuoyantObject>();
    Types::Add<Lightning>();
    Types::Add<OceanMover>();
    Types::Add<PlanarReflections>();
    Types::Add<SailingBoat>();
    Types::Add<SeaFloor>();
    Types::Add<SimpleBuoyantObject>();
    Types::Add<WaveController>();
    Types::Add<WaveRider>();
    Types::Add<WeatherData>();
    Types::Add<WeatherParameters>();
    Types::Add<WeatherTrigger>();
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
