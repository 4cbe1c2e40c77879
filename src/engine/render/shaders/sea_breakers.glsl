// Two trains of short, sharp waves that a strong wind drives over the swell. Here and there one rises and breaks. Only
// light and foam show them: the surface stays where things float.
BETWEEN vec3 foamCover; // its place in the foam's mask, and how much lies there besides that of breakers
BETWEEN vec4 caps;      // the turns of both trains, and how well each breaks

#ifdef VERTEX
uniform float _FoamAmount;

struct Breakers {
    vec2 turns;    // of each train: whole ones on its crests, growing against the wind
    vec2 strength; // from 0 to 1
    float height;  // of both together, from -0.6 to 1.4
    vec2 slope;
};

vec2 AlongWind(vec2 place) { return vec2(dot(place, downwind.xz), place.y * downwind.x - place.x * downwind.z); }

Breakers BreakersAt(vec2 place) {
    const vec2 perMetre = vec2(0.42, 0.56); // radians
    // One runs left of the wind, the other right of it.
    vec2 towardsX = downwind.x * vec2(0.96, 0.88) + downwind.z * vec2(0.28, -0.47);
    vec2 towardsZ = downwind.z * vec2(0.96, 0.88) - downwind.x * vec2(0.28, -0.47);
    vec2 along = place.x * towardsX + place.y * towardsZ, across = place.y * towardsX - place.x * towardsZ;
    vec2 bent = 1.3 * sin(across * vec2(0.15, 0.19) + along * vec2(0.07, -0.06));
    bent += 0.4 * sin(across * 0.37 - along * 0.11);
    vec2 phase = time * vec2(1.3, 1.45) - along * perMetre + bent;
    vec2 squall = sin(across * vec2(0.13, 0.17) - along * 0.1 + time * 0.21);
    squall += sin(across * 0.21 + along * 0.15 - time * 0.33);
    vec2 strength = smoothstep(-1.3, 1.5, squall), high = 0.5 + 0.5 * cos(phase);
    vec2 rising = strength * high * high * sin(phase) * perMetre * 1.5;
    return Breakers(phase * 0.1591549, strength, dot(strength, high * high * high - 0.31),
                    vec2(dot(rising, towardsX), dot(rising, towardsZ)));
}

// How thick lies what is left of broken waves, which a storm draws out into streaks.
float Streaks(vec2 place) {
    vec2 along = AlongWind(place);
    float streak = sin(along.y * 0.43 + sin(along.x * 0.11) * 1.5) * sin(along.y * 0.17 + along.x * 0.07 + 1.0);
    return (0.1 + 0.2 * smoothstep(0.0, 0.9, streak)) * roughness;
}

// They break on top of the swell. stirred is the foam that others have made there, strength that of the waves.
// How far away there are any, SurfaceCut knows too.
void PlaceFoam(vec3 position, float stirred, float strength) {
    foamCover = vec3(AlongWind(position.xz) * vec2(0.1, 0.15), stirred);
#ifndef CALM
    float away = distance(position.xz, cameraPosition.xz);
    foamCover.z = max(stirred, Streaks(position.xz) * strength * Fade(50.0, 110.0, away));
    Breakers breakers = BreakersAt(position.xz);
    vec2 rough = breakers.strength + 0.6 * Crest(position.y) + 0.5 * min(_FoamAmount, 1.5);
    float share = strength * strength * Fade(150.0, 260.0, away) * smoothstep(firstBreakers, 0.35, _FoamAmount);
    caps = vec4(breakers.turns + 0.09, smoothstep(1.05, 1.75, rough) * share);
#endif
}
#else
// Foam tumbles down the front of a breaker, and thins out behind it. From afar it has no form, and on dull water there is
// none then.
vec2 SeaFoam() {
#if defined(CALM) && defined(DULL)
    return vec2(0.0);
#elif defined(CALM)
    return vec2(0.35 * clamp(foamCover.z * 2.5 - 0.8, 0.0, 1.0), 0.0);
#else
    vec2 behind = fract(caps.xy), left = 1.0 - behind, lip = left * left;
    lip *= lip;
    vec2 fresh = (0.42 * left + 1.5 * lip * lip) * caps.zw, thick = min(fresh, behind * caps.zw * 14.0);
    vec2 thicker = max(thick.x > thick.y ? vec2(thick.x, fresh.x) : vec2(thick.y, fresh.y), foamCover.z);
    vec2 foam = Foam(foamCover.xy, thicker.x, thicker.y);
    // Between white breakers, what fish and creatures stir up shines green.
    return mix(foam, vec2(0.3 * foam.x, 0.8), roughness * clamp(foamCover.z * 4.0 - 1.3, 0.0, 1.0));
#endif
}
#endif
