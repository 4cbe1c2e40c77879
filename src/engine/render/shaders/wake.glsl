// Waves and churned water that a hull leaves on the sea.
// blend: alpha
// queue: 2460
// depth: read
// sides: both
// keywords: _FOGOFF _DLC1_WAVEMASK
// textures: _WaveMask _FoamMask
// include: placed water
BETWEEN vec4 foam;   // its light; a: how fast the hull was
BETWEEN vec3 facing; // how much a wave's outer side faces the eye; y: how fresh the wake is; z: 1 for a wave
BETWEEN vec2 place;  // across from -1 to 1, and metres along

#ifdef VERTEX
void main() {
    vec3 position = PlacedPosition();
    position.y += Swell(position.xz).x * Chart(position.xz).x;
    vec3 towardsEye = normalize(cameraPosition.xyz - position);
    position += towardsEye * 0.15; // none sinks into the sea's flat faces
    vec3 light = skyLight.rgb * 1.1 + sunColour.rgb * (0.3 + 0.5 * max(sunwards.y, 0.0));
    light += LampLight(position, vec3(0.0, 1.0, 0.0));
    foam = vec4(sqrt(min(light, 1.0)) * vec3(0.93, 0.97, 0.97), vertexColour.a);
    foam.rgb = mix(foam.rgb, sqrt(fogColour.rgb), Fog(position));
    facing = vec3(dot(vertexNormal, towardsEye), vertexColour.r, dot(vertexNormal, vertexNormal));
    place = vertexUv;
    gl_Position = worldToClip * vec4(position, 1.0);
}
#else
uniform sampler2D _FoamMask;

void main() {
    float aside = abs(place.x), fresh = facing.y;
    // Whole at the stern, it soon breaks into pieces. Of a wave the crest is white, and some of the side behind it.
    float churn = (0.3 * fresh + 0.9 * smoothstep(0.83, 1.0, fresh)) * (1.25 - aside * aside);
    float crest = 1.9 * fresh - 0.4 - max(place.x * 6.0, place.x * -2.4);
    float thick = foam.a * mix(churn, crest, facing.z);
    float piece = texture(_FoamMask, place.yx * mix(vec2(0.5, 0.4), vec2(0.3, 0.7), facing.z)).r;
    float white = clamp((thick - 1.0 + piece) * 6.0, 0.0, 1.0);
    // A side that faces the eye lets it look into the dark water, the other one mirrors the sky.
    float away = place.x > 0.0 ? -facing.x : facing.x;
    vec3 wave = away > 0.0 ? vec3(0.8, 0.92, 1.0) : vec3(0.0, 0.12, 0.25), bubbles = vec3(0.6, 0.9, 0.95);
    float waveCover = min(abs(away), 0.3) * min(6.0 - 6.0 * aside, 1.0), bubbleCover = 0.35 * (1.0 - aside);
    float cover = foam.a * fresh * mix(bubbleCover, waveCover, facing.z);
    shown = vec4(foam.rgb * mix(mix(bubbles, wave, facing.z), vec3(1.0), white), max(white, cover));
}
#endif
