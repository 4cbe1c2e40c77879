// Thick smoke, as clouds are: light reaches far around its balls, and where it thins out it takes the colour of the sky
// behind.
// sides: both
// keywords: _FOGOFF
// include: placed
BETWEEN vec3 light;

#ifdef VERTEX
uniform vec4 _Color;

void main() {
    vec3 position = PlacedPosition();
    vec3 facing = PlacedNormal();
    vec3 own = vertexColour.rgb * _Color.rgb;
    vec3 ray = normalize(position - cameraPosition.xyz);
    float sunny = smoothstep(-0.3, 0.9, dot(facing, sunwards.xyz));
    float side = max(dot(facing.xz, sunwards.xz) * sideGlow.w * 0.7 + 0.3, 0.0);
    float rim = Square(1.0 - abs(dot(facing, ray))) * max(dot(ray, sunwards.xyz), 0.0); // through its edges
    light = mix(groundLight.rgb, skyLight.rgb, facing.y * 0.5 + 0.5) * 0.85;
    light += sunColour.rgb * (sunny * (0.6 + 2.0 * rim)) + sideGlow.rgb * (side * side * (1.0 + 2.0 * rim));
    light *= 1.0 - 0.35 * skyLight.a; // by night it is dark
    float below = Square(0.5 - 0.5 * facing.y); // where lamps and a burning horizon light it
    light += lowLight.rgb * (lowLight.a * below * 0.2) + LampLight(position, facing) * (below * below * 1.6);
    light *= own * own;
    light = mix(light, fogColour.rgb, Fog(position) * (1.0 - 2.5 * fog.w));
    ray.y = max(ray.y, 0.3); // not where the horizon burns
    light = sqrt(mix(SkyLight(ray), light, vertexColour.a));
    gl_Position = worldToClip * vec4(position, 1.0);
}
#else
void main() { shown = vec4(light, 1.0); }
#endif
