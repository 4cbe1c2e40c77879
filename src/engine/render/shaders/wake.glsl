// Waves and churned water that a hull leaves on the sea.
// blend: alpha
// queue: 2460
// depth: read
// sides: both
// keywords: _FOGOFF _DLC1_WAVEMASK
// textures: _WaveMask _FoamMask
// include: placed water
BETWEEN vec4 foam;  // its light; a: how fast the hull was
BETWEEN vec2 state; // x: how fresh the wake is; y: 1 for a wave
BETWEEN vec2 place; // across from -1 to 1, and metres along

#ifdef VERTEX
void main() {
    vec3 position = PlacedPosition();
    position.y += Swell(position.xz).x * Chart(position.xz).x;
    position += normalize(cameraPosition.xyz - position) * 0.15; // none sinks into the sea's flat faces
    vec3 light = skyLight.rgb * 1.1 + sunColour.rgb * (0.3 + 0.5 * max(sunwards.y, 0.0));
    light += LampLight(position, vec3(0.0, 1.0, 0.0));
    float brightness = dot(light, vec3(0.3, 0.6, 0.1));
    float day = min(1.7 * brightness, 1.0); // by night foam hardly shines
    light = mix(light, vec3(brightness), 0.3 * day) * day;
    foam = vec4(sqrt(min(light, 1.0)) * vec3(0.93, 0.97, 0.97), vertexColour.a);
    foam.rgb = mix(foam.rgb, sqrt(fogColour.rgb), Fog(position));
    state = vertexColour.rg;
    place = vertexUv;
    gl_Position = worldToClip * vec4(position, 1.0);
}
#else
uniform sampler2D _FoamMask;

void main() {
    float fresh = state.x;
    // Foam tears open from its edges inwards; a wave's outer edge is the sharper one.
    float holes = texture(_FoamMask, place.yx * mix(vec2(0.22, 0.4), vec2(0.2, 0.3), state.y)).r;
    float clumps = texture(_FoamMask, place.yx * vec2(0.06, 0.1) + 0.4).r;
    float churn = 2.4 * fresh - 0.9 - 0.9 * place.x * place.x;
    float crest = 3.0 * fresh - 1.1 - max(place.x * 2.5, place.x * -1.8 * fresh * fresh);
    float thick = foam.a * mix(churn, crest, state.y) - 0.7 * clumps;
    float white = clamp((thick - holes) * 5.0, 0.0, 1.0) * min(fresh * 2.5 - 0.5, 1.0);
    float bubbles = clamp(thick - 0.5 * holes + 0.5, 0.0, 1.0) * 0.45 * min(3.0 - 3.0 * abs(place.x), 1.0);
    shown = vec4(foam.rgb * mix(vec3(0.5, 0.85, 0.9), vec3(1.0), white), max(white, bubbles) * min(fresh * 4.0, 1.0));
}
#endif
