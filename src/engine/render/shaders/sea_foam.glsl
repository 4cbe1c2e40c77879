// Where foam of waves lies on the sea.
BETWEEN vec3 foamCover; // its place in the foam's mask, and how much foam lies there besides that of waves
BETWEEN vec2 breaker;   // how far behind a crest it lies, in metres, and how well that breaks

const vec2 wind = vec2(0.91, 0.42);

vec2 AlongWind(vec2 place) { return vec2(dot(place, wind), place.y * wind.x - place.x * wind.y); }

#ifdef VERTEX
uniform float _FoamAmount;

// From -2 to 2: where squalls fall on the water.
float Gust(vec2 place) {
    vec2 along = AlongWind(place);
    return sin(along.y * 0.33 + along.x * 0.08) + sin(along.y * 0.57 - along.x * 0.13);
}

// How thick lies what is left of broken waves, which a storm draws out into streaks.
float Streaks(vec2 place) {
    vec2 along = AlongWind(place);
    float streak = sin(along.y * 0.9 + sin(along.x * 0.11) * 1.5) * sin(along.y * 0.37 + along.x * 0.07 + 1.0);
    return 0.37 * smoothstep(0.15, 0.9, streak) * smoothstep(0.7, 1.3, _FoamAmount);
}

// How far behind a crest a place lies, in metres, and how well the wave breaks there: high and sharp ones do, where
// squalls fall on them.
vec2 Breaker(vec2 place, vec3 swell) {
    float bend = 0.0; // of the surface along the wind
    for (int index = 0; index < 4; ++index) {
        float onward = dot(waves[index].xy, wind);
        bend += waves[index].w * onward * onward * sin(dot(place, waves[index].xy) + waves[index].z);
    }
    float sharp = bend / (0.4 * waves[0].w * dot(waves[0].xy, waves[0].xy) + 0.001);
    float rough = 0.6 * Crest(swell.x) + 0.35 * min(sharp, 2.0) + 0.5 * Gust(place) + 1.05 * _FoamAmount;
    vec2 along = AlongWind(place);
    float uneven = 0.8 * sin(along.y * 0.45 + along.x * 0.2) + 0.5 * sin(along.y * 1.1 - along.x * 0.3);
    float behind = clamp(dot(swell.yz, wind) / max(bend, 0.01) + uneven, -8.0, 8.0);
    return vec2(behind, smoothstep(1.65, 2.4, rough) * smoothstep(0.2, 0.6, sharp));
}
#else
// How thick foam lies: most along a crest that breaks, and soon less behind it, where patches stay for a while.
float FoamCover() {
    float left = max(0.9 - 0.25 * breaker.x, 0.3 - 0.035 * breaker.x);
    return max(foamCover.z, min(min(breaker.x + 1.2, left), 0.8) * breaker.y);
}
#endif
