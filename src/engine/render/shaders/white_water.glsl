#ifdef VERTEX
// What foam and spray show of the light around them.
vec3 WhiteWaterLight(vec3 position) {
    vec3 light = skyLight.rgb * (1.1 + 0.6 * lowLight.a) + // below dark clouds it is the brightest thing
                 sunColour.rgb * (0.3 + 0.5 * max(sunwards.y, 0.0));
    light += LampLight(position, vec3(0.0, 1.0, 0.0));
    float brightness = dot(light, vec3(0.3, 0.6, 0.1));
    float day = clamp(1.7 * brightness, 0.8 * lowLight.a, 1.0); // by night it hardly shines, but in storms it warns
    light = mix(light, vec3(brightness), 0.3 * day) * day;
    return mix(sqrt(min(light, 1.0)) * vec3(0.93, 0.97, 0.97), sqrt(fogColour.rgb), Fog(position));
}
#endif
