// The underside of one heavy cover of clouds.
// blend: alpha
// sides: both
// include: placed
flat BETWEEN vec4 colour;

#ifdef VERTEX
uniform float _CloudDarkness;
uniform float _Lightning;

const float side = 8800.0;

void main() {
    // How far it has drifted away from the eye.
    vec2 way = vertexUv + instanceRow0.xz;
    vec2 square = way - side * round(way / side);
    vec3 towards = vec3(vertexPosition.xz - vertexUv + square, vertexPosition.y + instanceRow0.y).xzy;
    gl_Position = worldToClip * vec4(cameraPosition.xyz + towards, 1.0);

    float hanging = vertexColour.r, chance = vertexColour.g * 2.0 - 1.0, away = length(towards.xz);
    vec3 ahead = normalize(towards), facing = vertexNormal;
    float sunny = 0.5 + 0.5 * dot(ahead.xz, sunwards.xz);
    float onward = dot(facing.xz, normalize(ahead.xz)); // faces that look at the light below the far edge
    float open = 1.0 - hanging;
    vec3 light = skyLight.rgb * max(0.75 + 0.9 * open * open + 1.4 * onward + 0.1 * chance, 0.35) + sunColour.rgb * 0.3;
    light *= 0.55 + 0.45 * smoothstep(0.05, 0.3, skyLight.b); // by night they are darker than the sky
    light *= mix(vec3(1.0), vec3(0.31, 0.3, 0.36), _CloudDarkness) * (0.6 + 0.5 * smoothstep(500.0, 3000.0, away));
    float under = smoothstep(300.0, 3800.0, away);
    light += lowLight.rgb * (lowLight.a * (0.12 + 0.88 * under) * max(onward * 1.2 + 0.1 * open, 0.0) * (0.25 + 0.75 * sunny));
    light += vec3(1.1, 1.25, 1.7) * (_Lightning * Square(open)); // a strike shines through where they are thin
    float haze = smoothstep(1500.0, 4600.0, away);
    light = mix(light, SkyLight(ahead), haze * 0.55);
    float torn = smoothstep(4300.0, 3900.0, away + 500.0 * chance - 900.0 * hanging);
    colour = vec4(sqrt(light), torn * clamp(zenith.w * 3.0 - 2.0 * (1.0 - hanging), 0.0, 1.0));
}
#else
void main() { shown = colour; }
#endif
