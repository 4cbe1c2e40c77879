// A billow of smoke, lit as clouds are. The thinner it is, the softer its edge, and it has much of the sky's colour.
// blend: alpha
// queue: 2600
// depth: read
// sides: both
// keywords: _FOGOFF
// include: placed
BETWEEN vec4 shade;  // a: its opacity
BETWEEN vec4 bright; // a: from -1 to 1 towards the light
BETWEEN vec2 fromMiddle;

#ifdef VERTEX
uniform vec4 _Color;

vec3 Shown(vec3 light, vec3 position) {
    vec3 way = position - cameraPosition, ray = normalize(way);
    float air = mix(0.2, 0.45, smoothstep(50.0, 900.0, length(way))) * (1.0 - 0.5 * darkClouds);
    light = mix(light, SkyLight(normalize(vec3(ray.x, max(ray.y, 0.0), ray.z))), air);
    return sqrt(mix(light, fogColour, Fog(position) * (1.0 - 2.5 * shownFarLand)));
}

void main() {
    vec3 position = PlacedPosition();
    vec4 own = vertexColour * _Color;
    vec3 around = mix(skyLight, fogColour, 0.15) * 0.85 + sunColour * 0.12;
    around += LampLight(position, vertexNormal) * 0.4;
    vec3 beside = sunColour * 0.4 + sideGlow * 0.45 + skyLight * 0.5 + lowLight * (darkClouds * 0.3);
    vec3 lit = normalize(mix(TowardsLight(), clearing, darkClouds) + vec3(0.0, 0.6, 0.0));
    shade = vec4(Shown(around * own.rgb * own.rgb, position), own.a);
    bright = vec4(Shown((around + beside) * own.rgb * own.rgb, position), 1.4 * dot(vertexNormal, lit));
    fromMiddle = vertexUv * 2.0 - 1.0;
    gl_Position = worldToClip * vec4(position, 1.0);
}
#else
// From 1 in its middle to 0 at its edge.
float Head(vec2 middle, float radius) {
    vec2 way = (fromMiddle - middle) / radius;
    return 1.0 - dot(way, way);
}

void main() {
    float heads = max(max(Head(vec2(0.45, 0.25), 0.5), Head(vec2(-0.15, 0.55), 0.42)),
                      max(Head(vec2(-0.5, -0.1), 0.48), Head(vec2(0.15, -0.5), 0.46)));
    float thick = max(heads, Head(vec2(0.0), 0.86));
    float opacity = shade.a * smoothstep(0.0, 1.25 - shade.a, thick);
    shown = vec4(mix(shade.rgb, bright.rgb, smoothstep(-0.9, 1.3, bright.a + 0.25 * heads)), opacity);
}
#endif
