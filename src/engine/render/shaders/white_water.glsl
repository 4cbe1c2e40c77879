#ifdef VERTEX
// What foam and spray show of the light around them.
vec3 WhiteWaterLight(vec3 position) {
    vec3 light = skyLight.rgb * (1.0 + 0.6 * lowLight.a); // below dark clouds it is the brightest thing
    light *= 1.0 + vec3(-0.25, 0.25, 0.0) * lowLight.a * skyLight.a; // else stormy nights would turn it violet
    light += sunColour.rgb * (0.3 + 0.5 * max(sunwards.y, 0.0));
    light = mix(light, vec3(dot(light, vec3(0.3, 0.6, 0.1))), 0.25);
    vec3 lamps = LampLight(position, vec3(0.0, 1.0, 0.0));
    light += mix(lamps, vec3(lamps.g), 0.4) * 0.5; // else it would be brown
    return mix(sqrt(min(light, 1.0)) * vec3(0.93, 0.97, 0.97), sqrt(fogColour.rgb), Fog(position));
}
#endif
