// Foam and spray.
#ifdef VERTEX
// Below dark clouds white water is the brightest thing, and silver by night.
vec3 StormLight() {
    vec3 tone = mix(vec3(0.86, 1.0, 1.1), vec3(0.5, 0.95, 1.75), nightfall);
    return tone * (0.13 + 1.9 * skyLight.g - 0.06 * nightfall);
}

// What it shows of the light of sky and sun.
vec3 WhiteLight() {
    vec3 light = skyLight * (1.0 + vec3(0.6, 1.0, 0.5) * nightfall);
    light += sunColour * (0.3 + 0.5 * max(sunwards.y, 0.0));
    light = mix(light, vec3(dot(light, vec3(0.45, 0.45, 0.2))), 0.3 * (1.0 - nightfall)); // else it would be pink
    return mix(light, StormLight(), darkClouds);
}

// With that of lamps, as it is shown through the haze.
vec3 WhiteWaterLight(vec3 position) {
    vec3 light = WhiteLight(), lamps = LampLight(position, vec3(0.0, 1.0, 0.0));
    light += mix(lamps, vec3(lamps.g), 0.25) * 0.5; // else it would be brown
    return mix(sqrt(min(light, 1.0)) * vec3(0.93, 0.97, 0.97), sqrt(fogColour), Fog(position));
}
#else
uniform sampler2D _FoamMask; // g: how thick foam must lie to whiten a place

// Where foam thins out, holes open in it and grow until only threads are left, which fade with its freshness.
// x: how white it is; y: how much bubbles below the surface brighten the water.
vec2 Foam(vec2 inMask, float thick, float fresh) {
    float spare = thick - texture(_FoamMask, inMask).g;
    float covered = clamp(spare / (fwidth(spare) + 0.01) + 0.5, 0.0, 1.0);
    float white = covered * clamp(1.4 * fresh - 0.15, 0.0, 1.0) * clamp(7.0 * spare - 1.4, 0.72, 1.0);
    return vec2(white, thick * (0.25 * thick + 0.3 * covered));
}
#endif
