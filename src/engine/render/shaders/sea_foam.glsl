// Where foam lies on the sea.
BETWEEN vec3 foamCover; // its place in the foam's mask, and how much lies there besides that of breakers
BETWEEN vec4 caps;      // the turns of both trains of breakers, and how well each breaks

#ifdef VERTEX
// How thick lies what is left of broken waves, which a storm draws out into streaks.
float Streaks(vec2 place) {
    vec2 along = AlongWind(place);
    float streak = sin(along.y * 0.43 + sin(along.x * 0.11) * 1.5) * sin(along.y * 0.17 + along.x * 0.07 + 1.0);
    return (0.1 + 0.2 * smoothstep(0.0, 0.9, streak)) * Roughness();
}

// They break on top of the swell.
vec4 Caps(Breakers breakers, float crest, float strength) {
    vec2 rough = breakers.strength + 0.6 * crest + 0.5 * min(_FoamAmount, 1.5);
    return vec4(breakers.turns + 0.09, smoothstep(1.05, 1.75, rough) * strength * smoothstep(0.15, 0.35, _FoamAmount));
}

// Lays the foam of breakers on a corner, and tells how much they raise it. strength is that of the waves.
float Break(vec2 place, float height, float strength) {
    float away = distance(place, cameraPosition.xz);
    Breakers breakers = BreakersAt(place);
    caps = Caps(breakers, Crest(height), strength * strength * Fade(150.0, 260.0, away));
    foamCover.z = max(foamCover.z, Streaks(place) * strength * Fade(50.0, 110.0, away));
    return 0.0 * HeightOf(breakers) * Roughness() * strength * smoothstep(20.0, 32.0, away) * Fade(90.0, 130.0, away);
}
#else
// Foam tumbles down the front of a breaker, and thins out behind it.
vec2 SeaFoam() {
    vec2 behind = fract(caps.xy), left = 1.0 - behind, lip = left * left;
    lip *= lip;
    vec2 fresh = (0.42 * left + 1.5 * lip * lip) * caps.zw, thick = min(fresh, behind * caps.zw * 14.0);
    fresh = thick.x > thick.y ? vec2(thick.x, fresh.x) : vec2(thick.y, fresh.y);
    fresh = max(fresh, foamCover.z);
    return Foam(foamCover.xy, fresh.x, fresh.y);
}
#endif
