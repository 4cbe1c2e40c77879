// Two trains of short, sharp waves that a strong wind drives over the swell. Here and there one rises and breaks.
const vec2 wind = vec2(0.91, 0.42);

vec2 AlongWind(vec2 place) { return vec2(dot(place, wind), place.y * wind.x - place.x * wind.y); }

#ifdef VERTEX
uniform float _FoamAmount;

struct Breakers {
    vec2 turns;    // of each train: whole ones on its crests, growing against the wind
    vec2 strength; // from 0 to 1
    vec2 peak;     // from 0 between crests to 1 on them
    vec2 slope;    // of both together
};

// From 0 to 1 in a storm.
float Roughness() { return smoothstep(0.5, 1.5, _FoamAmount); }

Breakers BreakersAt(vec2 place) {
    const vec2 towardsX = vec2(0.99, 0.6), towardsZ = vec2(0.14, 0.8), perMetre = vec2(0.42, 0.56);
    float time = cameraPosition.w;
    vec2 along = place.x * towardsX + place.y * towardsZ, across = place.y * towardsX - place.x * towardsZ;
    vec2 wide = across * vec2(0.15, 0.19) + along * vec2(0.07, -0.06), narrow = across * 0.37 - along * 0.11;
    vec2 phase = time * vec2(1.3, 1.45) - along * perMetre + 1.3 * sin(wide) + 0.4 * sin(narrow);
    vec2 squall = sin(across * vec2(0.13, 0.17) - along * 0.1 + time * 0.21) + sin(across * 0.21 + along * 0.15 - time * 0.33);
    Breakers breakers;
    breakers.turns = phase * 0.1591549;
    breakers.strength = smoothstep(-1.3, 1.5, squall);
    vec2 high = 0.5 + 0.5 * cos(phase), rising = breakers.strength * high * high * sin(phase) * perMetre * 1.5;
    breakers.peak = high * high * high;
    breakers.slope = vec2(dot(rising, towardsX), dot(rising, towardsZ));
    return breakers;
}

// From -0.6 to 1.4.
float HeightOf(Breakers breakers) { return dot(breakers.strength, breakers.peak - 0.31); }
#endif
