// The underside of one heavy cover of clouds.
// blend: alpha
// sides: both
// include: placed
flat BETWEEN vec4 colour;

#ifdef VERTEX
uniform float _CloudDarkness;

const float side = 8800.0;

void main() {
    // How far it has drifted away from the eye.
    vec2 way = vertexUv + instanceRow0.xz;
    vec2 square = way - side * round(way / side);
    vec3 towards = vec3(vertexPosition.xz - vertexUv + square, vertexPosition.y + instanceRow0.y).xzy;
    gl_Position = worldToClip * vec4(cameraPosition.xyz + towards, 1.0);

    float hanging = vertexColour.r, chance = vertexColour.g * 2.0 - 1.0, away = length(towards.xz);
    vec3 ahead = normalize(towards), facing = vertexNormal * -sign(vertexNormal.y);
    float sunny = 0.5 + 0.5 * dot(ahead.xz, sunwards.xz);
    vec2 sunSide = sunwards.xz / (length(sunwards.xz) + 0.01);
    float side = dot(facing.xz, ahead.xz) * 0.6 + dot(facing.xz, sunSide) * 0.4;
    vec3 light = skyLight.rgb * (1.1 - 0.75 * hanging + 0.6 * side + 0.08 * chance) + sunColour.rgb * 0.3;
    light *= mix(1.0, 0.3, _CloudDarkness);
    float under = smoothstep(600.0, 3800.0, away);
    light += lowLight.rgb * (lowLight.a * under * max(side * 1.1 + 0.12 * (1.0 - hanging), 0.0) * (0.25 + 0.75 * sunny));
    float haze = smoothstep(1500.0, 4600.0, away);
    light = mix(light, SkyLight(ahead), haze * 0.55);
    float torn = smoothstep(4300.0, 3900.0, away + 500.0 * chance - 900.0 * hanging);
    colour = vec4(sqrt(light), torn * clamp(zenith.w * 3.0 - 2.0 * (1.0 - hanging), 0.0, 1.0));
}
#else
void main() { shown = colour; }
#endif
